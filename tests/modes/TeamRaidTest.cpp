/*
 * Drives the team raid in a running session: how hit points are split, how points rank the team,
 * how the lobby counts down, how a bot fights and returns, and how the offers and results around a
 * lost battle behave. The TeamRaid fixture starts a game, registers raid players through Join and
 * hangs a prefab on a canvas of its own through Put. Much of what is checked is shared state, such
 * as RaidBossController's totals, the game state and the config tables, so the order of calls
 * inside a test matters. The tests on ModeGame start the game themselves, and the last two do
 * without a fixture.
 */
#include "battle/Gameplay.h"
#include "battle/bot/PlayerAutoPlay.h"
#include "battle/hud/raid/ControlBotPlayerInfo.h"
#include "battle/hud/raid/MainUIRaidboss.h"
#include "battle/hud/raid/PlayerNameUI.h"
#include "battle/hud/raid/ReviveRaidbossUI.h"
#include "battle/hud/raid/ReviveUIController.h"
#include "battle/player/BotController.h"
#include "battle/player/RaidbossPlayerInfo.h"
#include "config/ConfigManager.h"
#include "config/raidboss/ConfigRaidboss.h"
#include "config/weapons/ConfigUpgradeWeapon.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/animation/TwoBoneReach.h"
#include "engine/assets/Assets.h"
#include "engine/object/World.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TextField.h"
#include "flow/battle/BattleReward.h"
#include "flow/battle/ControlResult.h"
#include "flow/battle/ReviveUI.h"
#include "flow/battle/RewardEndBattleUI.h"
#include "flow/battle/extras/ControlResult_Scroll.h"
#include "flow/battle/extras/EndBattleItemAlignment.h"
#include "flow/battle/extras/EndBattleVideoAdsPopup.h"
#include "flow/map/ControlMapHelper.h"
#include "tests/modes/EveryMode.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/widgets/QLabel.h"
#include "zombies/RovivuBase.h"
#include "zombies/bosses/RaidBossController.h"
#include "zombies/equipment/Equipment.h"
#include "zombies/equipment/RovivuEquipment.h"

namespace QProject {

namespace {

/// The older raid, which has no way in from the map.
class TeamRaid : public ModeGame {
protected:
    static constexpr int kPistol = 2;
    void SetUp() override { StartAfter(5); }

    // Fills both gun slots with the same pistol at the same level, so players who join at equal
    // levels differ by their id alone. The inner call has to be qualified: a plain Join(player)
    // would find this helper and not compile.
    static Shared<RaidbossPlayerInfo> Join(int id, int level = 1) {
        const auto player = Shared<RaidbossPlayerInfo>::make();
        player->playerId = id;
        player->mainGunId = player->subGunId = kPistol;
        player->gundLv = player->subGundLv = level;
        RaidbossPlayerInfo::Join(player);
        return player;
    }
    // Copies a raid prefab onto a fresh canvas and returns the first matching component below the
    // copy. The name is the prefab's path below Prefab/UI/Raid/, and Widget has to be a component
    // the prefab carries.
    template <class Widget>
    static Handle<Widget> Put(const std::string& name) {
        const Handle<SceneObject> sheet = create("Sheet");
        sheet->add<Canvas>();
        return world().copy(load<SceneObject>("Prefab/UI/Raid/" + name), sheet)->componentBelow<Widget>();
    }
};

TEST_F(TeamRaid, hitPointsAreSharedBetweenBossAndWaves) {
    // The expected values fit a total that is cut to whole hundreds first: 199 counts as 100, of
    // which the boss gets 90. The tenth left for the wave is cut the same way, so 450 becomes 400
    // and a drifter gets 400 * 100 / 450 = 88, while a tenth of 10 becomes 0.
    const struct {
        double total, boss, drifter;
    } cases[] = {
        // The first wave has four drifters of 100 points and a runner of 50.
        {4500, 4050, 88},  // 400 * 100 / 450
        {199, 90, 0},
        {9e12, 8.1e12, 200000000000},  // far beyond an int
    };
    for (const auto& [total, boss, drifter] : cases) {
        // The total has to be set before InitRovivuHP, which divides it between the boss and the
        // wave.
        RaidBossController::SetTotalHP(total);
        RaidBossController::InitRovivuHP(1);
        EXPECT_EQ(RaidBossController::GetHPBossRaidBossMode(), boss);
        EXPECT_DOUBLE_EQ(RaidBossController::GetGrenadeRaidBossDmg(), boss / 20);
        EXPECT_EQ(RaidBossController::GetRovivuRaidBossHP(101, -1), drifter);
    }
    // With 7 in place of -1 the drifter has its plain 100 points, although the huge total of the
    // last case is still set.
    EXPECT_EQ(RaidBossController::GetRovivuRaidBossHP(101, 7), 100);
    // Nobody has joined in this test, so once the set total is dropped there is nothing left to
    // derive a new one from.
    RaidBossController::Reset();
    EXPECT_EQ(RaidBossController::TotalHP(), 0) << "without players";
}

TEST_F(TeamRaid, pointsRankTheTeamAndThePanelFollows) {
    const auto player = Join(0), mate = Join(1);
    const auto panel = Put<ReviveUI>("ReviveUI")->raidbossUI;
    panel->Show(true);
    panel->Show(false);
    // The mate's victim wears a hat and a shield, the player's wears nothing. That alone makes the
    // same kill worth 50 instead of 37.5 and puts the mate in front.
    const auto gear = create("Gear")->add<RovivuEquipment>();
    gear->hasHat = gear->hasShield = true;
    gear->HatEquip = create("Hat")->add<Equipment>();
    gear->ShieldEquip = create("Shield")->add<Equipment>();
    gear->HatEquip->equipmentType = EquipmentType::EventHat1;
    gear->ShieldEquip->equipmentType = EquipmentType::WoodenShield;

    player->CalKill(RovivuModel(1), nullptr);
    mate->CalKill(RovivuModel(1), gear);
    EXPECT_EQ(player->TotalPoint(), 37.5);
    EXPECT_EQ(mate->TotalPoint(), 50);
    EXPECT_EQ(panel->playerElements[1]->pointLb->text(), "50");
    // The player's own row stands at 30 while he is second.
    EXPECT_EQ(panel->playerElements[0]->object().localPosition().y, 30);

    // With the flag false, 1000 points of damage must add nothing; otherwise the player would pass
    // the mate's 50 here.
    player->CalcDam(1000, false);
    EXPECT_EQ(player->rank, 1) << "servants count only while there is a boss";
    // After Clear the panel no longer follows the ranking: the player moves up to rank 0, yet his
    // row stays at 30.
    panel->Clear();
    player->CalcDam(100, true);
    EXPECT_EQ(player->rank, 0);
    EXPECT_EQ(panel->playerElements[0]->object().localPosition().y, 30);
}

TEST_F(TeamRaid, theLobbyCountsDownOnceAllHaveJoined) {
    const auto lobby = Put<ControlBotPlayerInfo>("Lobby");
    int starts = 0;
    lobby->Init();
    lobby->OnReady.add([&] { ++starts; });
    Join(0);
    // Ids 1 and 2 join beside player 0, which makes three of the four the countdown waits for.
    for (int id = 1; id < 3; ++id) lobby->AddPlayer(id, 50, false, false);
    lobby->start(lobby->ShowSync());
    Wait(15);
    EXPECT_EQ(starts, 0) << "one is missing";

    const auto bot = lobby->AddPlayer(3, 50, false, false);
    EXPECT_FALSE(bot->name.empty());
    EXPECT_NE(bot->mainGunId, bot->subGunId);
    // ShowSync is started again for the complete team. The label reads GO 1.7 seconds after the
    // fourth has joined, and OnReady fires a moment later, before 1.9 seconds are over. The two
    // checks fix that order.
    lobby->start(lobby->ShowSync());
    ASSERT_TRUE(WaitUntil([&] { return lobby->numberOfJoinedPlayer == 4; }, 15));
    Wait(1.7f);
    EXPECT_EQ(lobby->coundownLabel->text(), "GO");
    EXPECT_EQ(starts, 0);
    Wait(0.2f);
    EXPECT_EQ(starts, 1);
}

TEST_F(TeamRaid, aBotFightsBesideThePlayerAndComesBackAfterItsDeath) {
    constexpr int kTeamBattle = 6, kLevel = 30;
    // Changes the shared table record, so it has to come before the battle, whose boss takes its
    // strength from the guns of those who joined.
    Tables().configUpgradeItem()->GetConfigByIdLevel(kPistol, kLevel)->dps = 5000;
    const auto own = Join(0, kLevel), info = Join(1, kLevel);
    Game().state.raidbossInfo = Tables().configRaidboss()->GetRecordById(1);
    Game().state.raidbossInfo->battleId = kTeamBattle;
    Game().state.raidbossInfo->bossId = 2901;
    Game().SetMissiontype(MissionType::RaidBoss);
    Game().state.curBattleIDSelect = 6;  // on the bridge
    // If this leftover total survived the start of the battle, the boss could not reach the value
    // expected below.
    RaidBossController::SetTotalHP(1);   // of an earlier raid
    ControlMapHelper::ShowBattleNotification();
    WaitForBattle();
    // Two players of 5000 damage per second times 90 make 900,000, and the boss's nine tenths are
    // 810,000.
    EXPECT_EQ(Game().boss()->totalHP, 2 * 5000 * 90 * 0.9);
    EXPECT_FALSE(RaidBossController::Instance().waveinfos.empty());

    const Handle<PlayerController> player = Game().state.player;
    const auto bot = world()
                         .copy(load<SceneObject>("Prefab/Player/Bot"),
                               player->object().position() + Vector3{1.5f, 0, 0}, player->object().rotation())
                         ->component<BotController>();
    // The bot enters the list of players and lives through one frame before Init is called on it.
    Game().state.players.add(bot);
    session->frame();
    bot->Init();
    // Keeps the player alive through the long waits, since his death would end what the test
    // watches.
    player->Immortal(1000);
    // The bot's points arrive at the info with id 1. The player's own info stays at 0 and so drops
    // to rank 1.
    EXPECT_TRUE(WaitUntil([&] { return info->TotalPoint() > 0; }, 30));
    Wait(15);
    EXPECT_EQ(own->TotalPoint(), 0) << "the player has done nothing";
    EXPECT_EQ(own->rank, 1);

    // While the bot is paused its countdown stands still, so the full 10 seconds can be read after
    // the deadly hit.
    bot->isPaused = true;
    const int bars = bot->listHpShow.size();
    bot->BeHit(1e6, RovivuModel(1), nullptr, true);
    // The second hit meets a dead bot and must not add another bar; the count grows by one for two
    // hits.
    bot->BeHit(1, RovivuModel(1), nullptr, true);
    EXPECT_EQ(bot->listHpShow.size(), bars + 1) << "none for the dead";
    EXPECT_EQ(bot->respawnCountdownTime, 10);
    // The countdown runs from here: after 9.8 seconds the bot is still dead, after 10.2 it is back
    // behind its shield.
    bot->isPaused = false;
    Wait(9.8f);
    EXPECT_TRUE(bot->isDead());
    Wait(0.4f);
    EXPECT_FALSE(bot->isDead());
    EXPECT_TRUE(bot->ShieldFx->isActive());
    // The next wait is a second longer than the first one of 10.
    EXPECT_FLOAT_EQ(info->CalcRespawnTime(), 11);

    RaidBossController::Surrender();
    EXPECT_TRUE(ControlResult::Instance());
    EXPECT_FALSE(Game().state.isWin);
}

// Names of 3 to 12 characters pass, and characters are counted, not bytes: "Zoë Müllerin" has 12
// characters but 14 bytes in UTF-8. "Al" with 2 and "Thirteen long" with 13 fall just outside.
TEST_F(TeamRaid, namesHaveTheirLengths) {
    const auto entry = Put<PlayerNameUI>("PlayerName");
    for (const auto& [name, fits] : {std::pair{"", false},
                                     {"Al", false},
                                     {"Ida", true},
                                     {"Zoë Müllerin", true},
                                     {"Thirteen long", false}}) {
        entry->input->presetText(name);
        EXPECT_EQ(entry->CheckName(), fits) << name;
        // A name is stored when it fits and not otherwise. The test for *name keeps the empty one
        // from counting as stored when the player has no name yet.
        EXPECT_EQ(User().playerName == name && *name, fits);
    }
}

TEST_F(TeamRaid, theResultsExtrasPlaceTheirIcons) {
    const auto result = GuiManager::Instance()->uiResultControl->Init()->component<ControlResult>();
    const auto item = result->totalitem;
    // The other places are measured against this one, so the test does not depend on where the
    // layout starts.
    const float plain = item->Align(eTypeLuckyGift::Boost, 7);
    EXPECT_FLOAT_EQ(item->Align(eTypeLuckyGift::Boost, 3), plain - 16);
    EXPECT_FLOAT_EQ(item->Align(eTypeLuckyGift::Piece, 0), plain - 20 - 5);

    const auto offer = Put<EndBattleVideoAdsPopup>("VideoOffer");
    offer->ShowLostVideoAdsPopup(0, 700);
    // An amount of 0 hides the gold, and the holder of the cash moves to 25.
    EXPECT_FALSE(offer->lbgold->object().isActive());
    EXPECT_EQ(offer->lbcash->object().parent()->localPosition().x, 25);
}

TEST_F(ModeGame, aResultWithSixRewardsScrollsByItsBar) {
    StartAfter(5);
    const auto result = GuiManager::Instance()->uiResultControl->Init()->component<ControlResult>();
    result->goMain->setActive(true);
    RewardEndBattleUI& panel = *result->rewardEndBattleUI;
    BattleReward reward;
    reward.cash = reward.gold = 5;
    // Cash, gold and three events make five rewards, which still fit without a bar.
    panel.ShowReward(reward, {{EventID::BATTLEPASS_SEASONPASS, 1},
                              {EventID::BATTLEPASS_HEADSHOT_MASTER, 1},
                              {EventID::BULLET_RUSH, 1}});
    EXPECT_FALSE(panel.scroll->object().isActive());
    // One more event makes six when the earlier ones stay, and the bar is there to be touched. A
    // touch at its middle scrolls the list to about a half.
    panel.ShowReward(reward, {{EventID::SURVIVAL_CUP, 1}});
    Wait(0.5f);
    Touch(panel.scroll->object());
    EXPECT_NEAR(panel.scroll->ItemList->component<ScrollView>()->horizontalPosition(), 0.5f, 0.02f);
}

TEST_F(ModeGame, theOlderOfferSellsOneLifeAndGivesUpWhenItsTimeIsOver) {
    StartAfter(5);
    Game().SetMissiontype(MissionType::Normal);
    Game().state.curBattleIDSelect = 6;
    ControlMapHelper::ShowBattleNotification();
    WaitForBattle();
    const Handle<PlayerController> player = Game().state.player;
    const auto controller = GuiManager::Instance()->object().componentBelow<ReviveUIController>();
    GuiManager::Show(controller);
    ReviveUI& offer = *controller->reviveUI;
    // Repeats what leads to the offer: the player at zero, the zombies halted, the countdown on.
    const auto fall = [&] {
        player->SetCurHP(0);
        ReviveUI::PauseAllRovivu();
        offer.SetAutoDie(true);
    };
    fall();
    Wait(2.5f);
    // Of 10 seconds 7.5 are left: the label rounds up to 8 and the bar keeps three quarters of its
    // 649.
    EXPECT_EQ(offer.lbTime->text(), "8");
    EXPECT_NEAR(offer.timeBack->box().width(), 649 * 0.75f, 3);

    User().payMoney = 25;
    Touch(offer.goBtnOk, 0.2f);
    // A second click right after the touch must not pay again: 25 falls to 15, not to 5, and one
    // revival is counted.
    offer.OkClick();
    EXPECT_FALSE(player->isDead());
    EXPECT_EQ(User().payMoney, 15);
    EXPECT_EQ(Gameplay::instance()->reviveInBattle, 1);

    // One short of the price of 10, so the click brings up a message instead of a revival.
    User().payMoney = 9;
    fall();
    offer.OkClick();
    Wait(1);
    EXPECT_FALSE(offer.isCheckAutoDie) << "while the message is read";
    // Closes the message; the countdown is then switched on again and runs out into the result.
    PressBackKey();
    offer.SetAutoDie(true);
    EXPECT_TRUE(player->isDead());
    EXPECT_TRUE(WaitUntil([] { return bool(ControlResult::Instance()); }, 8));
    EXPECT_EQ(offer.deadCound, 1);
}

// The values fit a bar of six layers, with the colour of the layer below as background. At 0.9 the
// bar is at 5.4 and still in the sixth layer, so nothing has changed. At 0.25 it is at 1.5: the
// second layer is half full and colour 1 lies behind it.
TEST(RaidBossHP, namesColoursOnlyForANewBar) {
    RaidBossHP health;
    const RaidBossHP::Look full = health.GetColor(1);
    EXPECT_EQ(full.realPercent, 1);
    EXPECT_EQ(full.foregroundColor, RaidBossHP::colorList[6]);
    EXPECT_FALSE(health.GetColor(0.9f).hasChanged);
    const RaidBossHP::Look low = health.GetColor(0.25f);
    EXPECT_EQ(low.realPercent, 0.5f);
    EXPECT_EQ(low.backgroundColor, RaidBossHP::colorList[1]);
}

TEST(TwoBoneReach, putsTheHandOnItsTargetOrStretchesTowardsIt) {
    // There is no fixture here, so the session has to exist before the first object is created.
    Session session;
    const auto arm = create("Arm")->add<TwoBoneReach>();
    arm->root = arm->object();
    arm->mid = create("Elbow", arm->root);
    arm->tip = create("Hand", arm->mid);
    arm->target = create("Grip");
    // Both bones are 1 long, so the hand reaches 2 from the shoulder at the origin.
    arm->mid->setLocalPosition({0, -1, 0});
    arm->tip->setLocalPosition({0, 0, 1});
    // The first target is about 1.41 away and is met exactly. The second is 5 away, so the arm
    // stretches along x and the hand stops at 2.
    for (const auto& [target, hand] :
         {std::pair<Vector3, Vector3>{{1, 0, 1}, {1, 0, 1}}, {{5, 0, 0}, {2, 0, 0}}}) {
        arm->target->setPosition(target);
        session.frames(2);
        EXPECT_NEAR(distance(arm->tip->position(), hand), 0, 0.01f);
    }
}

}  // namespace

}  // namespace QProject
