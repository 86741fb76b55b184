/*
 * Tests the player's health, protection, death and view without a gun or a HUD. The fixture starts
 * a session and a game system, sets the battle to number 30 and registers the player as the one of
 * this device, which gives it 100 health. Health depends on the battle's number, so RefreshHpAndMp
 * has to follow each change of it. The tests then send hits through BeHit or turn the view,
 * directly or by injected mouse input, and read the player's state.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "battle/player/ArmorController.h"
#include "battle/player/InputManager.h"
#include "battle/player/PlayerController.h"
#include "config/ConfigManager.h"
#include "config/TableClass.h"
#include "config/battleitems/ConfigRevive.h"
#include "config/progression/ConfigPlayerArmor.h"
#include "core/definitions/GameState.h"
#include "core/definitions/RovivuModel.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/UserData.h"
#include "engine/input/Input.h"
#include "engine/session/Session.h"
#include "tests/core/GameSystem.h"

namespace QProject {
namespace {

/// The player of this device in a running battle, without a gun.
class PlayerControllerTest : public testing::Test {
protected:
    PlayerControllerTest() {
        session.frame();  // the game starts in it
        // Current and next state are set together, so that no change of state is left pending.
        game->state.gameState = game->state.gameNextState = GameState::GAME_STATE_ACTION_PHRASE;
        game->state.curBattleIDSelect = 30;
        player = AddPlayer();
        game->state.player = player;
        player->RefreshHpAndMp();
        // Without rows in the revive table no battle protects the player from dying; the test
        // about the first battles adds its own row.
        ConfigManager::instance().ConfigRevive()->records.clear();
    }

    static Handle<PlayerController> AddPlayer() { return create("Player")->add<PlayerController>(); }

    void Hit(double damage) { player->BeHit(damage, RovivuModel::None, nullptr, false); }

    // Must stay the first member: members are built in the order of their declaration and
    // destroyed in reverse, so the game system is created inside a living session and goes before
    // it.
    Session session;
    Handle<QSystem> game = MakeGameSystem();
    Handle<PlayerController> player;
};

TEST_F(PlayerControllerTest, healthFallsWithTheBattlesNumber) {
    // The values sit on the edges of the steps: 10 is the last battle with 200 health, 11 the
    // first with 150, 20 the last with 150 and 21 the first with 100.
    for (const auto& [battle, health] :
         {std::pair(3, 1000.0), {10, 200.0}, {11, 150.0}, {20, 150.0}, {21, 100.0}}) {
        game->state.curBattleIDSelect = battle;
        player->RefreshHpAndMp();
        EXPECT_EQ(player->maxHP(), health) << battle;
        EXPECT_EQ(player->curHP(), health) << battle;
    }
}

TEST_F(PlayerControllerTest, inRaidAndHighwayItFallsWithTheMissionsWon) {
    // This left-over selection must have no influence in the two modes below.
    game->state.curBattleIDSelect = 4;  // a floor of the tower that was looked at before
    for (const MissionType mode : {MissionType::RaidBoss_QV2, MissionType::FarmMode}) {
        game->SetMissiontype(mode);
        // The steps are the same as for battle numbers, counted for the mission after the last one
        // won: 9 won means the tenth, with 200, and 10 won means the eleventh, with 150.
        for (const auto& [won, health] : {std::pair(9, 200.0), {10, 150.0}, {20, 100.0}}) {
            game->userData.highestMissionWonId = won;
            player->RefreshHpAndMp();
            EXPECT_EQ(player->maxHP(), health) << won;
        }
    }
}

TEST_F(PlayerControllerTest, armourAndShieldTakeTheirShare) {
    player->armor = player->object().add<ArmorController>();
    auto upgrades = Shared<ConfigUpgradeArmor>::make();
    upgrades->BeginLoadAppend();
    upgrades->records.add(Shared<ConfigUpgradeArmorRecord>::make());
    upgrades->records[0]->level = 1;
    upgrades->records[0]->percentReduce = 20;
    upgrades->EndLoadAppend();
    ConfigManager::instance().Store("_configUpgradeArmor", Hold(upgrades));
    auto armours = Shared<ConfigPlayerArmor>::make();
    armours->BeginLoadAppend();
    armours->records.add(Shared<ConfigPlayerArmorRecord>::make());
    armours->records[0]->ID = 7;
    armours->records[0]->armor = 50;
    armours->EndLoadAppend();
    ConfigManager::instance().Store("_configPlayerArmor", Hold(armours));
    // Level 1 picks the row with 20 percent from the upgrade table, and 30 is the durability left
    // of the 50. Init comes after both tables and this entry are in place.
    game->userData.armor.set(7, {1, 30});
    player->armor->Init(7);
    player->SetCurShield(10);

    // The armour takes 20 percent of the full hit, 10, and falls from 30 to 20. The shield takes
    // its 10, and the remaining 30 come off the health. Taking the shield off first would leave
    // 32.
    Hit(50);
    EXPECT_EQ(player->armor->currentArmor, 20);
    EXPECT_EQ(game->userData.armor.at(7).durability, 20) << "worn down for the next battle too";
    EXPECT_EQ(player->CurShield(), 0);
    EXPECT_EQ(player->curHP(), 100 - 30);
    player->armor->SetCurrentArmor(5);
    // The armour's share would again be 10, but only 5 are left. It drops to 0 and the whole 50
    // reach the health, 70 - 50 = 20.
    Hit(50);
    EXPECT_EQ(player->armor->currentArmor, 0);
    EXPECT_EQ(player->curHP(), 20) << "the hit that breaks it is not weakened";
}

TEST_F(PlayerControllerTest, nobodyDiesInTheFirstBattles) {
    auto row = Shared<ConfigReviveRecord>::make();
    // The fixture's battle is number 30 too, so the limit itself still counts as protected.
    row->numOfFirstInvincibleMission = 30;
    ConfigManager::instance().ConfigRevive()->records.add(row);
    // A loss of 70 would leave 30, but health is held at 40 of 100, and no later hit gets below
    // that, however strong.
    Hit(70);
    EXPECT_EQ(player->curHP(), 40);
    Hit(5000);
    EXPECT_EQ(player->curHP(), 40);
}

TEST_F(PlayerControllerTest, anImmortalPlayerCountsHits) {
    player->Immortal(100, 2);
    session.frame();
    // Two hits are used up without harm, as the second argument of Immortal allows, and the third
    // costs its 30.
    for (double health : {100, 100, 70}) {
        Hit(30);
        EXPECT_EQ(player->curHP(), health);
    }
}

TEST_F(PlayerControllerTest, onlyTheOwnDeathEndsTheBattle) {
    // The mate is a full PlayerController but isn't registered as state.player, and that is what
    // separates its death from the player's own.
    const Handle<PlayerController> mate = AddPlayer();
    mate->RefreshHpAndMp();
    mate->BeHit(1000, RovivuModel::None, nullptr, false);
    EXPECT_TRUE(mate->AlreadyDead());
    EXPECT_FALSE(player->LockRotation);

    Hit(1000);
    EXPECT_TRUE(player->AlreadyDead()) << "nothing can ask for a revive here";
    EXPECT_TRUE(player->LockRotation) << "the view of a loss";
}

TEST_F(PlayerControllerTest, theViewStaysWithinItsLimits) {
    struct Case {
        float minimum, maximum, yaw, held;
    };
    // Limits may pass a full circle or be negative: 300 to 420 means 60 degrees to either side of
    // 0, so 100 is held at 420, which is 60. With -75 to 75, a yaw of 280 is -80 and is held at
    // 285. A range from -360 to 360 holds nothing back.
    for (const Case& limit :
         {Case{300, 420, 100, 60}, Case{300, 420, 250, 300}, Case{300, 420, 30, 30}, Case{10, 100, 120, 100},
          Case{-75, 75, 350, 350}, Case{-75, 75, 280, 285}, Case{-360, 360, 200, 200}}) {
        player->minimumX_ = limit.minimum;
        player->maximumX_ = limit.maximum;
        const float held = player->ClampRotate(limit.yaw);
        // The remainder by 360 makes equal directions compare as equal, such as 420 and 60.
        EXPECT_NEAR(std::remainder(held - limit.held, 360), 0, 1e-3) << limit.minimum << " " << limit.yaw;
    }
}

TEST_F(PlayerControllerTest, theMouseTurnsTheView) {
    InputManager::SetPlayer(player);
    player->canBeRotated = true;
    player->StartRotate();
    session.frame();
    EXPECT_TRUE(input().isCursorLocked());
    // At 800 points to the inch, 12 centimetres are about 3780 points. A tenth of that has to turn
    // the view by 18 degrees, so the full 12 centimetres are half a circle.
    constexpr float kPointsOf12Centimetres = 800 * 12 / 2.54f;
    input().inject(
        {.kind = RawInput::Kind::MouseMoved, .movement = Vector2{1, -1} * (kPointsOf12Centimetres / 10)});
    // Two seconds let the view reach its goal before the angles are read.
    for (int i = 0; i < 120; ++i) session.frame();
    const Vector3 angles = player->object().eulerAngles();
    EXPECT_NEAR(angles.y, 18, 0.1f);
    EXPECT_NEAR(angles.x, 18, 0.1f) << "downwards";

    // A dead player gives the cursor back in the next frame.
    player->SetCurHP(0);
    session.frame();
    EXPECT_FALSE(input().isCursorLocked());
}

TEST_F(PlayerControllerTest, longDragsTurnFarther) {
    player->canBeRotated = true;
    player->StartRotate();
    // Starts each drag from no rotation, so results don't add up. The remainder turns a yaw such
    // as 350 into -10, which keeps the sign of a drag to the left.
    const auto turn = [&](float drag, SmoothType curve) {
        player->SetPlayerRotation({});
        player->UpdateCamera({drag, 0}, curve);
        return std::remainder(player->destinationRot.eulerAngles().y, 360.0f);
    };
    const float plain = turn(10, SmoothType::SMOOTH_TYPE_1);
    // The curves agree at a drag of 10 and differ in their exponent beyond it. Twice the drag
    // gives 2 times the turn for the first, 2 squared = 4 for the second and 2 to the power 1.75,
    // about 3.36, for the third.
    EXPECT_GT(plain, 1);
    for (const auto& [curve, factor] : {std::pair(SmoothType::SMOOTH_TYPE_1, 2.0f),
                                        {SmoothType::SMOOTH_TYPE_2, 4.0f},
                                        {SmoothType::SMOOTH_TYPE_3, 2 * std::pow(2.0f, 0.75f)}}) {
        EXPECT_NEAR(turn(10, curve), plain, 1e-3f) << "where all curves meet";
        EXPECT_NEAR(turn(20, curve), plain * factor, 1e-2f);
        EXPECT_NEAR(turn(-20, curve), -plain * factor, 1e-2f);
    }
    player->LockMoveCam = true;
    EXPECT_EQ(turn(10, SmoothType::SMOOTH_TYPE_1), 0);
}

TEST_F(PlayerControllerTest, thingsAreMovedInTheirTime) {
    const Handle<SceneObject> thing = create("Thing");
    const PlayerController::Pose from = {{0, 0, 0}, {}}, to = {{0, 0, 4}, Quaternion::euler(0, 90, 0)};
    player->start(player->MoveAndRotateObject(thing, from, to, 1));
    // Half of the one second should be half the way. The tolerances allow for one frame more or
    // less, which moves the thing by 0.07 and turns it by 1.5 degrees.
    session.frames(30);
    EXPECT_NEAR(thing->position().z, 2, 0.1f);
    EXPECT_NEAR(thing->eulerAngles().y, 45, 2);
    session.frames(35);
    // The position is compared exactly: the movement has to end on its goal and not just near it.
    EXPECT_EQ(thing->position(), to.position);
}

}  // namespace
}  // namespace QProject
