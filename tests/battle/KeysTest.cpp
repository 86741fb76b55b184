/*
 * Feeds keys, wheel turns and changes of focus into a running battle and checks the game state,
 * the counters and the views that follow. Press injects a key's way down and up and then runs
 * frames, so that the game has reacted before the next check. The steps of a test build on each
 * other: Escape opens the pause menu from the fight and closes it from the menu, so one press more
 * or less turns the later expectations round.
 */
#include <gtest/gtest.h>

#include "battle/BattleEvent.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/screens/GuiMovingSettingEvent.h"
#include "battle/items/BattleItemManager.h"
#include "battle/player/InputManager.h"
#include "battle/weapons/GunController.h"
#include "core/definitions/ConsumableType.h"
#include "core/definitions/RovivuModel.h"
#include "data/UserData.h"
#include "data/quests/QuestRecords.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "flow/battle/ControlResult.h"
#include "flow/battle/PauseGameUI.h"
#include "tests/battle/LiveBattle.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/shells/QuickBuyShells.h"

namespace QProject {
namespace {

class KeysInBattle : public testing::Test {
protected:
    KeysInBattle() { battle.session.frames(120); }

    // Both events are injected before the first frame runs. The usual 30 frames are half a second;
    // tests give more where a reload, a throw or the way out of the pause takes longer, and fewer
    // to look before the next thing happens.
    void Press(Key key, int frames = 30) {
        input().injectKey(key, true);
        input().injectKey(key, false, 10);
        battle.session.frames(frames);
    }
    static int Grenades() { return BattleItemManager::GetConsumableQuantity(ConsumableType::FragGrenade); }

    LiveBattle battle{1};
    QSystem& system = *QSystem::instance();
};

// Without a grenade in stock, G brings the offer to buy one, and buying asks a question on top of
// it. Escape must leave the state alone while the question is open; once it is answered with no,
// the same key leads back to the fight.
TEST_F(KeysInBattle, theBackKeyDoesNotReachBelowAQuestion) {
    system.userData.payMoney = 1000;
    system.userData.consumables.set(int(ConsumableType::FragGrenade), 0);
    Press(Key::G);
    const Handle<QuickBuyView> offer = world().first<QuickBuyView>();
    ASSERT_TRUE(offer);
    offer->OnBuyClick();
    Press(Key::Escape);
    EXPECT_EQ(system.gameCurState(), GameState::GAME_STATE_IGM);
    QMessageBox::instance()->OnBtnNo();
    Press(Key::Escape);
    EXPECT_EQ(system.gameCurState(), GameState::GAME_STATE_ACTION_PHRASE);
}

TEST_F(KeysInBattle, nothingFiresInThePause) {
    Press(Key::N);
    // A copy of the count, to be compared after the pause. It has to be above zero first, or the
    // test would also pass if N never fired.
    const int shots = ControlResult::shotBulletCount();
    EXPECT_GT(shots, 0);
    Press(Key::Escape);
    ASSERT_EQ(system.gameCurState(), GameState::GAME_STATE_IGM);
    Press(Key::N);
    // The shots are counted a second after the fight goes on, so one that was merely held back
    // during the pause would show as well.
    Press(Key::Escape, 60);
    EXPECT_EQ(system.gameCurState(), GameState::GAME_STATE_ACTION_PHRASE);
    EXPECT_EQ(ControlResult::shotBulletCount(), shots);
}

TEST_F(KeysInBattle, theMousesAimIsSmoothedFromThePause) {
    Press(Key::Escape);
    world().first<PauseGameUI>()->OnButtonAimClick();
    battle.session.frames(30);
    EXPECT_EQ(system.gameCurState(), GameState::GAME_STATE_IGM);
    const auto choice = world().first<GuiMovingSettingEvent>();
    ASSERT_TRUE(choice);
    EXPECT_TRUE(choice->cbType1->isOn()) << "as it is now";
    choice->cbType2->setOnSilently(true);
    choice->OnClick("Type2");
    Press(Key::Escape);  // as its button
    // The handle turns empty when its view is gone, so this tells that Escape has closed the
    // choice.
    EXPECT_FALSE(choice);
    EXPECT_EQ(system.gameCurState(), GameState::GAME_STATE_IGM) << "back in the menu, not in the fight";
    Press(Key::Escape, 60);
    EXPECT_EQ(system.gameCurState(), GameState::GAME_STATE_ACTION_PHRASE);

    world().first<InputManager>()->started();  // as in the next battle
    EXPECT_EQ(world().first<InputManager>()->smoothType, SmoothType::SMOOTH_TYPE_2);
    PlayerController& player = *system.state.player;
    // Returns the angle between the aim before and after one movement, so it doesn't matter where
    // the turn before has left the player.
    const auto turn = [&](float pixels) {
        const Quaternion before = player.destinationRot;
        player.NewUpdateCamera({pixels, 0}, world().first<InputManager>()->smoothType);
        return angle(before, player.destinationRot);
    };
    const float slow = turn(5);
    // Four times the pixels must turn the player about 4 * 4 = 16 times as far; an even response
    // would give 4.
    EXPECT_NEAR(turn(20) / slow, 16, 0.5) << "a wide movement turns more than its share";
}

// Losing the focus pauses the battle, but getting it back must not resume it. That takes the
// player's own key.
TEST_F(KeysInBattle, whoLooksElsewhereFindsItInItsMenu) {
    input().inject({.kind = RawInput::Kind::FocusLost});
    battle.session.frames(30);
    EXPECT_EQ(system.gameCurState(), GameState::GAME_STATE_IGM);
    input().inject({.kind = RawInput::Kind::FocusGained});
    battle.session.frames(30);
    EXPECT_EQ(system.gameCurState(), GameState::GAME_STATE_IGM);
    Press(Key::Escape);
    EXPECT_EQ(system.gameCurState(), GameState::GAME_STATE_ACTION_PHRASE);
}

TEST_F(KeysInBattle, aLongTurnOfTheWheelChangesTheGunOnce) {
    constexpr int kRifle = 2;
    // The second gun gives the change something to change to.
    system.userData.EquipedItems().set(1, kRifle);
    MainUIEvent::instance()->btnChangeGun->setActive(true);
    const auto turnWheel = [&](int frames) {
        for (int i = 0; i < frames; ++i) {
            // A small step in every frame, as one long turn of the wheel arrives.
            input().inject({.kind = RawInput::Kind::Wheel, .movement = {0, -0.2f}});
            battle.session.frame();
        }
    };
    // Bound by reference, so the later lines read the current count and not the one from here.
    const int& changes = ControlResult::changeGunCount();
    const Handle<GunController> gun = system.state.player->gun;
    input().injectKey(Key::N, true);
    // N is held until the hands have left Idle, for 60 frames at most, so that the next turn of
    // the wheel comes in the middle of a shot.
    for (int i = 0; i < 60 && gun->handStatus == TwoHandStatus::Idle; ++i) battle.session.frame();
    input().injectKey(Key::N, false);
    turnWheel(1);
    ASSERT_EQ(changes, 0) << "it fires";
    // The wheel keeps turning until the change is accepted. The refused steps must not count as
    // the one change this turn is allowed.
    for (int i = 0; i < 60 && changes == 0; ++i) turnWheel(1);
    EXPECT_EQ(changes, 1) << "what was refused used nothing up";
    turnWheel(180);
    EXPECT_EQ(changes, 1);
    // Twenty frames without the wheel end the turn, so the next step counts as a new one and
    // changes the gun again.
    battle.session.frames(20);
    turnWheel(1);
    EXPECT_EQ(changes, 2);
}

TEST_F(KeysInBattle, theGunIsReloadedWithoutItsButton) {
    GunController& gun = *system.state.player->gun;
    MainUIEvent::instance()->btnReload->setActive(false);
    gun.SetCurBullet(1);
    // 300 frames give the reload five seconds to fill the clip from its single bullet.
    Press(Key::R, 300);
    EXPECT_EQ(gun.curBullet(), gun.clipSize);
}

TEST_F(KeysInBattle, aThrownGrenadeCountsForItsDailyOrder) {
    const auto order = Shared<DailyQuestData>::make();
    order->questType = DailyQuestType::UseGrenade;
    // One throw makes 1 of 3, so the order stays open and its counter can be read afterwards.
    order->counterObjective = 3;
    system.userData.dailyQuestData() = {order};
    system.userData.consumables.set(int(ConsumableType::FragGrenade), 1);
    Press(Key::G, 300);
    EXPECT_EQ(Grenades(), 0);
    EXPECT_EQ(order->curCounter, 1);
}

// Writes down the events in the order they arrive, so a wrong order, a missing event or a repeated
// one all change the text.
struct EndOfBattle {
    void Stopped(const GameEndEvent&) { heard += "stopped "; }
    void Over(const OnBattleEndEvent&) { heard += "over "; }
    void Shown(const ShowResultEvent& event) { heard += event.IsWin ? "won" : "lost"; }
    std::string heard;
};

TEST_F(KeysInBattle, afterTheWinTheyOnlyLeaveTheResult) {
    EXPECT_EQ(system.state.AllZbTypeInBattle.first(),
              RovivuModel(Gameplay::instance()->gamePlayWaves.first()->rovivuList.first()->rovivuType));
    EndOfBattle end;
    QSystem::Events().AddEventHandler<&EndOfBattle::Stopped>(&end);
    QSystem::Events().AddEventHandler<&EndOfBattle::Over>(&end);
    QSystem::Events().AddEventHandler<&EndOfBattle::Shown>(&end);
    system.userData.consumables.set(int(ConsumableType::FragGrenade), 2);
    Gameplay::instance()->DoWin();
    // Five frames are few enough that just the first event has been heard. The throw comes after
    // the win and must cost nothing, which the count of 2 shows at the end.
    Press(Key::G, 5);
    EXPECT_EQ(end.heard, "stopped ");
    battle.session.frames(20 * 60);
    EXPECT_EQ(end.heard, "stopped over won");
    EXPECT_EQ(Grenades(), 2);

    ASSERT_TRUE(ControlResult::Instance()->goBtnQuit->isActive());
    // Shift must not leave the result, while Escape then asks for the way to the map.
    Press(Key::Shift, 20);
    EXPECT_EQ(system.gameCurState(), GameState::GAME_STATE_ACTION_PHRASE);
    Press(Key::Escape);
    EXPECT_EQ(system.state.gameNextState, GameState::GAME_STATE_LOADING_MAP);
}

TEST_F(KeysInBattle, aNoticeIsSeenAndFades) {
    const Handle<CanvasGroup> plate = system.lbNotify->object().componentUpwards<CanvasGroup>();
    system.ShowNotify("Hold the bridge");
    Press(Key::Escape);
    // Half a second into the pause the notice must still be nearly opaque, and two seconds later
    // wholly gone.
    EXPECT_GT(plate->alpha, 0.9f);
    battle.session.frames(120);
    EXPECT_EQ(plate->alpha, 0) << "also in the pause";
}

}  // namespace
}  // namespace QProject
