/*
 * Lets the player die, by a direct call, a blow or too much health, and follows what comes after:
 * the offer of another life, then either the revival or the result and the way back to the map.
 * The views' handlers are called directly, with frames run between them so that the next view can
 * appear. NurturedBattle sets up the special rule on top of LiveBattle for the tests about health.
 */
#include <gtest/gtest.h>

#include "battle/hud/MainUIEvent.h"
#include "battle/player/ArmorController.h"
#include "battle/weapons/GunController.h"
#include "config/settings/ConfigParam.h"
#include "core/device/OptimizeController.h"
#include "core/loading/LoadingManager.h"
#include "data/UserData.h"
#include "engine/drawing/Drawing.h"
#include "engine/object/World.h"
#include "engine/ui/Label.h"
#include "flow/battle/ControlResult.h"
#include "flow/battle/Popup_ReviveView.h"
#include "tests/battle/LiveBattle.h"
#include "ui/framework/ViewManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {
namespace {

/// With all screens, as a player goes it who doesn't want another life.
TEST(LostBattle, leadsOverItsResultBackToTheMap) {
    LiveBattle battle(1);
    Session& session = battle.session;
    const Handle<QSystem> system = QSystem::instance();
    system->state.player->PlayerDead();
    session.frames(10);
    EXPECT_EQ(system->gameCurState(), GameState::GAME_STATE_IGM);
    using namespace Wrenkit::UI;
    const auto offer = ViewManager::GetInstance()->GetCurrentViewAs<Popup_ReviveView>(ViewLayerType::Topmost);
    ASSERT_TRUE(offer);
    offer->OnClick_GiveUp();
    session.frames(10);

    ASSERT_TRUE(ControlResult::Instance());
    // Giving up has already brought the result, so the menu button must no longer take the game
    // out of the action phase.
    MainUIEvent::instance()->IGMBtnOnClick();
    session.frames(10);
    EXPECT_EQ(system->gameCurState(), GameState::GAME_STATE_ACTION_PHRASE) << "it can't be paused any more";

    session.frames(600);
    const Handle<ControlResult> result = ControlResult::Instance();
    ASSERT_TRUE(result && result->goBtnQuit->isActive());
    result->OnCloseClick();
    // Loading may stop to wait for a touch, which is given here as soon as it is asked for. The
    // limit of 3000 frames makes a stuck load fail instead of hang.
    for (int i = 0; i < 3000 && system->gameCurState() != GameState::GAME_STATE_MAP; ++i) {
        const Handle<LoadingManager> loading = LoadingManager::instance();
        if (loading->touchToPlay && loading->touchToPlay->isActive()) loading->OnTouchToPlay();
        session.frame();
    }
    EXPECT_EQ(system->gameCurState(), GameState::GAME_STATE_MAP);
    EXPECT_FALSE(ControlResult::Instance());
}

TEST(LostBattle, aRevivalMakesRoomAndKeepsTheGraphics) {
    LiveBattle battle(3);
    Session& session = battle.session;
    const Handle<QSystem> system = QSystem::instance();
    PlayerController& player = *system->state.player;
    // With the lowest level the drawing is simple. It must stay so under the offer and after the
    // revival.
    OptimizeController::Instance()->SetCurIndexResoulution(int(PerformanceType::LOW));
    const List<Handle<RovivuBase>> crowd = system->RovivuPool()->GetLivingRovivu();
    ASSERT_EQ(crowd.size(), 3);
    // Two units in front of the player, close enough that the revival has to clear them away.
    for (const Handle<RovivuBase>& zombie : crowd)
        zombie->object().setPosition(player.object().toWorld({0, 0, 2}).withY(0));
    player.gun->SetCurBullet(0);
    player.SetCurHP(0);
    player.PlayerDead();
    session.frames(30);
    EXPECT_TRUE(drawing().isSimple()) << "the screen is drawn as the battle";

    system->userData.payMoney = 100;
    world().first<Popup_ReviveView>()->OnClick_ReviveByGold();
    session.frames(60);
    EXPECT_TRUE(drawing().isSimple());
    EXPECT_EQ(player.gun->curBullet(), player.gun->clipSize);
    // An empty handle counts as killed too, since a dead zombie may already be gone.
    for (const Handle<RovivuBase>& zombie : crowd) EXPECT_TRUE(!zombie || zombie->isDead());
    session.frames(6 * 60);
    // Seven seconds after the payment the protection must still last.
    EXPECT_EQ(player.GetCurrentState(), PlayerController::ePlayerState::Immortal);
}

/// The first battle under the rule that health never stops growing, and too much of it kills.
class NurturedBattle : public LiveBattle {
public:
    // The base has begun the battle before the references below are bound. The mission type is set
    // before RefreshHpAndMp so that health is worked out under it, which gives 1. LiveBattle's
    // lasting protection is taken back, or nothing could kill the player.
    NurturedBattle() : LiveBattle(1) {
        Gameplay::instance()->specialMissionType = SpecialMissionType::OVER_NURTURED;
        game.state.curBattleIDSelect = 49;
        game.userData.payMoney = 100;
        player.currentPlayerState = PlayerController::ePlayerState::Nomal;
        player.RefreshHpAndMp();
        player.SetCurShield(0);
    }
    /// Nobody comes near the player meanwhile.
    void Wait(float seconds) {
        for (int frame = 0; frame < int(seconds * 60); ++frame) {
            // Whoever is alive is killed before each frame, so health changes by the rule alone
            // and not by a bite.
            for (const Handle<RovivuBase>& zombie : game.RovivuPool()->GetLivingRovivu())
                zombie->DeadImmediately();
            session.frame();
        }
    }
    static Handle<Popup_ReviveView> Offer() { return world().first<Popup_ReviveView>(); }

    QSystem& game = *QSystem::instance();
    PlayerController& player = *game.state.player;
};

// From 97 health the offer must not be there after 1.5 seconds but must be after 4.5. Armour of 3
// moves both by three seconds, to 4.5 and 7.5. The armour is set once for both lives, so the
// second must get the same delay as the first.
TEST(TooMuchHealth, leavesEachPaidLifeItsTime) {
    constexpr float kProtected = 12, kPlays = 5;  // seconds, with a reload
    for (const double armour : {0, 3}) {
        NurturedBattle battle;
        EXPECT_EQ(battle.player.curHP(), 1);
        battle.player.armor->totalArmor = armour;
        for (const int life : {1, 2}) {
            battle.player.SetCurHP(97);
            battle.Wait(float(armour) + 1.5f);
            EXPECT_FALSE(battle.Offer()) << "armour of " << armour << ", life " << life;
            battle.Wait(3);
            ASSERT_TRUE(battle.Offer()) << "armour of " << armour << ", life " << life;
            battle.Offer()->OnClick_ReviveByGold();
            // Seventeen seconds go through the protection and a while of play. Health above 50 and
            // below 60 then shows that the new life is still far from the deadly amount.
            battle.Wait(kProtected + kPlays);
            EXPECT_FALSE(battle.Offer()) << "armour of " << armour << ", life " << life;
            EXPECT_GT(battle.player.curHP(), 50);
            EXPECT_LT(battle.player.curHP(), 60);
        }
    }
}

TEST(TooMuchHealth, comesFromNoHeal) {
    NurturedBattle battle;
    constexpr struct {
        double before, heal, after;
    } cases[] = {{1, 5, 6}, {1, 99, 50}, {48, 5, 50}, {70, 5, 70}};
    for (const auto& one : cases) {
        battle.player.SetCurHP(one.before);
        battle.player.PlusHeath(one.heal);
        EXPECT_EQ(battle.player.curHP(), one.after) << one.before << " and " << one.heal;
    }
}

TEST(TooMuchHealth, killsNobodyWhoHasWon) {
    NurturedBattle battle;
    battle.player.SetCurHP(90);
    // Health stands at 90 and the battle runs on for 30 seconds, but after the win the result must
    // come and no offer.
    Gameplay::instance()->WinMarked();
    battle.Wait(30);
    EXPECT_TRUE(ControlResult::Instance());
    EXPECT_FALSE(battle.Offer());
}

TEST(TooMuchHealth, isBlamedOnlyWhereItHasKilled) {
    for (const bool isHit : {true, false}) {
        NurturedBattle battle;
        // With 20 health the blow of 30 kills; with 99 and no blow it is the growth.
        battle.player.SetCurHP(isHit ? 20 : 99);
        if (isHit) battle.player.BeHit(30, RovivuModel::None, nullptr, true);
        battle.Wait(2);
        ASSERT_TRUE(battle.Offer());
        battle.Offer()->OnClick_GiveUp();
        battle.Wait(10);
        const std::string told = ControlResult::Instance()->lbAdvice->text();
        // The sentence must be missing after the blow and present after the growth, so its absence
        // has to equal isHit.
        EXPECT_EQ(told.find("too much of it kills") == std::string::npos, isHit) << told;
    }
}

}  // namespace
}  // namespace QProject
