// The tower: its screen, its floors and the player's guns.

#include "battle/Gameplay.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/beacons/BeaconController.h"
#include "battle/scene/objects/BeaconManager.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/rewards/ConfigGiftReward.h"
#include "core/definitions/GameState.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/weapons/OwnedGuns.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/World.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "flow/battle/ControlResult.h"
#include "flow/battle/TowerInfoView.h"
#include "flow/map/ControlMapView.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "flow/tower/TowerNode.h"
#include "meta/weapons/PopupIncreasePower.h"
#include "tests/modes/EveryMode.h"
#include "ui/navigation/GUIManager.h"
#include "zombies/RovivuBase.h"

namespace QProject {

namespace {

// The guns are given by their ids. Floor 5 gives the MP5 and floor 21 asks for the AK47, which the
// tests below rely on.
constexpr int kTowerOpensAt = 22, kPistol = 2, kP90 = 4, kMP5 = 1, kAK47 = 10;

// The floor has to be set before the point is touched, because the screen opens on the current
// one.
void EnterFloor(ModeGame& game, int floor) {
    TowerInfoView::SetCurTower(floor);
    game.TouchPoint("TowerMode");
    game.Touch(TowerInfoView::Instance()->btnStart->object(), 0);
}

// Describes one floor for the tests that run in every mode. The lambdas hold the floor by value,
// since they are called long after this function has returned. Floor 5, for example, is played
// with 22 + 5 = 27 missions won.
ModeRow FloorRow(const char* name, int floor) {
    ModeRow row;
    row.name = name;
    row.missions = kTowerOpensAt + floor;
    row.enter = [floor](ModeGame& game) { EnterFloor(game, floor); };
    // Worked out when it is called, because the second part of a win's cash is known to Gameplay
    // only then. Any other outcome pays nothing.
    row.cash = [floor](Outcome outcome) {
        return outcome == Outcome::Won
                   ? QSystem::instance()->GetConfigByID(floor, MissionType::Extreme)->gamemoney +
                         Gameplay::instance()->GetRewardAmount(eTypeLuckyGift::GameMoney)
                   : 0;
    };
    row.screenAfter = "Screen_TowerInfoView";
    row.check = [floor](ModeGame&, Outcome outcome) {
        // The comparison adds 1 after a win, so floor 5 leads to 6 and a lost floor stays the
        // current one.
        EXPECT_EQ(TowerInfoView::CurTower(), floor + (outcome == Outcome::Won));
        EXPECT_EQ(User().Inventory().contains(kMP5), floor == 5 && outcome == Outcome::Won);
    };
    return row;
}

/// Who only watches loses the beacon.
ModeRow BeaconRow() {
    ModeRow row = FloorRow("Beacon", 4);
    // Replaces the usual way to lose: nobody acts, and within 200 seconds the result has to appear
    // with the beacon dead and the player still alive.
    row.lose = [](ModeGame& game) {
        game.WaitUntil([] { return bool(ControlResult::Instance()); }, 200);
        EXPECT_TRUE(BeaconManager::instance()->Beacons.first()->isDead());
        EXPECT_FALSE(QSystem::instance()->state.player->isDead());
    };
    return row;
}

}  // namespace

EVERY_MODE(Tower, FloorRow("WithGift", 5), BeaconRow());

// Tests of the tower's screen and rules that need more than a plain won or lost floor.
class Tower : public ModeGame {
protected:
    static TowerInfoView& Screen() { return *TowerInfoView::Instance(); }
    static List<int> Guns() { return User().EquipedItems().values(); }
    static bool IsOnMap() { return Game().gameCurState() == GameState::GAME_STATE_MAP; }
    // Stops at the open screen, so that a test can still change the player or the game state
    // before it touches the start button.
    void Open(int floor, int missions = kTowerOpensAt) {
        StartAfter(missions);
        TowerInfoView::SetCurTower(floor);
        TouchPoint("TowerMode");
    }
};

TEST_F(Tower, andFarmAppearWithTheirMissions) {
    // One mission short of the tower, so its point cannot be touched yet.
    StartAfter(kTowerOpensAt - 1);
    EXPECT_THROW(TouchPoint("TowerMode"), Error);
    User().HighestMissionWonId() = kTowerOpensAt;
    // Gives the map time to notice the new count. The farm's point has to stay away at 22
    // missions.
    Wait(1);
    EXPECT_THROW(TouchPoint("Battle_FarmMode"), Error);
    TouchPoint("TowerMode");
    EXPECT_TRUE(GUIManager::IsCurrentView("Screen_TowerInfoView"));
    // The default of 1 would show through if the key had not been written, so 0 proves that it
    // was.
    EXPECT_EQ(PlayerPrefs::GetInt("first_time_unlock_tower_mode", 1), 0);
    EXPECT_FALSE(PlayerPrefs::HasKey("first_time_download_tower"));
}

TEST_F(Tower, showsTwentyFloorsOfWhichOnlyTheNextStarts) {
    Open(23);
    // The screen shows the block of twenty floors that holds the current one: for 23 it starts at
    // 21, which makes 23 the third node.
    const auto nodes = Screen().mapHolder->componentsBelow<TowerNode>();
    ASSERT_EQ(nodes.size(), 20);
    EXPECT_EQ(nodes.first()->txtLevel->text(), "21");
    EXPECT_EQ(Screen().selectedNode, nodes[2]);
    EXPECT_NEAR(Screen().infiniteScroll->horizontalPosition(), 0.09, 1e-3);
    Touch(nodes[3]->object());
    EXPECT_EQ(Screen().txtArea->text(), "TOWER 24");
    // The description appears letter by letter, so it is compared after a pause.
    Wait(5);
    EXPECT_EQ(Screen().lbspecialmissiondes->text(), QUtil::GetString(8404)) << "it is decoded by then";
    // Floor 24 is still locked: its button is visible but cannot be pressed. Floor 22 is done: the
    // button is gone and the mark of a claimed floor stands there.
    EXPECT_TRUE(Screen().btnStart->object().isActive() && !Screen().btnStart->interactable);
    Touch(nodes[1]->object());
    EXPECT_TRUE(!Screen().btnStart->object().isActive() && Screen().goClaimeds.first()->isActive());
}

TEST_F(Tower, asksForItsGunAndThenForPower) {
    Open(21);
    // The gun costs 20,000, which leaves 5,000. Without it the first touch on start leads to the
    // offer to buy it, not to the floor.
    User().gameMoney = 25'000;
    Touch(Screen().btnStart->object());
    Touch(QMessageBox::instance()->cashButton);
    EXPECT_TRUE(User().Inventory().contains(kAK47));
    EXPECT_EQ(User().GameMoney(), 5'000);
    PressBackKey();  // the offer to carry it
    // The gun is there now, so the same button asks for more power instead, and the game stays on
    // the map.
    Touch(Screen().btnStart->object());
    EXPECT_TRUE(world().first<PopupIncreasePower>());
    EXPECT_TRUE(IsOnMap());
}

TEST_F(Tower, keepsThePlayersGunsInTheStoreWhileItLendsItsOwn) {
    Open(1);
    // Has to happen before the start, which is when the player's own guns are put away.
    Game().guns.EquipedItems(1, kP90);
    Touch(Screen().btnStart->object(), 0);
    EXPECT_EQ(Guns(), (List<int>{kP90, kPistol}));
    // The stored gun is the pistol, while the guns carried in the floor begin with the P90, so the
    // two are kept apart.
    EXPECT_EQ(PlayerPrefs::GetInt("tower_own_gun_1", 0), kPistol);
}

TEST_F(Tower, givesTheGunsBackAfterTheGameEndedInAFloor) {
    // Leaves the store as a game that ended inside a floor would. The hook has to be set before
    // Start, because the guns are given back while the game starts up.
    beforeScene = [] {
        PlayerPrefs::SetInt("tower_own_gun_1", kP90);
        PlayerPrefs::SetInt("tower_own_gun_2", kPistol);
    };
    Start();
    EXPECT_EQ(Guns(), (List<int>{kP90, kPistol}));
    EXPECT_TRUE(GUIManager::IsCurrentView("Screen_WorldMapView"));
}

TEST_F(Tower, givesNoGunThatThePlayerHasAndLeavesItsSkinOn) {
    constexpr int kSkin = 2;
    StartAfter(30);
    // The gun and its skin have to be there before the screen opens, which then offers money in
    // place of the gift.
    Game().guns.InventoryUpdate(kMP5, User().GunLevel(), true);
    Game().skins.UnlockGunSkinOnly("MP5", kSkin, true);
    TowerInfoView::SetCurTower(5);
    TouchPoint("TowerMode");
    EXPECT_FALSE(Screen().panelGift->isActive());
    EXPECT_EQ(Screen().selectedNode->imgReward->sprite()->name(), "Icon_Money1");
    Touch(Screen().btnStart->object(), 0);
    WaitForBattle();
    // Ends the fight at once as a win; what counts is that the reward leaves the chosen skin as it
    // was.
    Gameplay::instance()->WinMarked();
    EXPECT_EQ(TowerInfoView::CurTower(), 6);
    EXPECT_EQ(User().GunSkinData().at("MP5").CurrentIndex, kSkin);
}

TEST_F(Tower, hasABossFloorWithoutTheBeaconsOfAnEarlierOne) {
    Open(20, 40);
    // Set after the screen is open and before the start, so the start itself has to clear it.
    Game().state.SubMissionType = SubMissionType::Pylon;
    Touch(Screen().btnStart->object(), 0);
    WaitForBattle();
    EXPECT_FALSE(Game().IsBeaconMode());
    LetBotWin();
    EXPECT_EQ(TowerInfoView::CurTower(), 21);
}

TEST_F(Tower, itsZombiesGrowWithThePlayersLead) {
    Open(1);
    User().GunLevel() = 60;
    Touch(Screen().btnStart->object(), 0);
    WaitForBattle();
    const auto zombie = [] { return world().first<RovivuBase>(); };
    // The health is read once a zombie has hit points. The lambda looks one up anew at each use,
    // as an earlier one may be gone by then.
    ASSERT_TRUE(WaitUntil([&] { return zombie() && zombie()->totalHP > 0; }, 20));
    EXPECT_GT(zombie()->biashealth, 3 * Game().GetConfigByID(1, MissionType::Extreme)->biasHealthRovivu);
}

TEST_F(Tower, goesOnBeyondItsWrittenFloors) {
    Start();
    const auto floor = [](int number) { return Game().GetConfigByID(number, MissionType::Extreme); };
    // Floor 31 repeats the mission of floor 16, fifteen floors earlier.
    EXPECT_EQ(floor(31)->missionID, floor(16)->missionID);
    const int written = Tables().configTowerMode()->records.last()->gamemoney;
    // The money is that of the last table record raised by 15 percent, with room for rounding. The
    // power asked for grows by 8 percent, from 2409.8 to about 2602.6.
    EXPECT_NEAR(floor(31)->gamemoney, written * 1.15, 200);  // of middle difficulty
    EXPECT_NEAR(floor(31)->PowerAsked(), 2409.8 * 1.08, 1);
}

}  // namespace QProject
