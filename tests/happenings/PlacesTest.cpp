/*
 * Checks where battles take place and how the player rides from one place to another. It compares
 * the running scene with the position tables: the light and the routes that belong to a place, the
 * change of place between neighboring battles, and the end of a ride.
 */
#include "battle/scene/props/BattleStage.h"
#include "battle/scene/routes/FlyRouteManager.h"
#include "battle/scene/routes/QRoute.h"
#include "config/ConfigManager.h"
#include "config/positions/ConfigPlayerPosition.h"
#include "data/MissionList.h"
#include "engine/drawing/Light.h"
#include "engine/drawing/SceneSettings.h"
#include "engine/object/World.h"
#include "tests/happenings/SceneBattle.h"

namespace QProject {

using Places = SceneBattle;

TEST_F(Places, haveTheirOwnLightAndBringTheRoutesAlong) {
    Begin(18);  // before the prison's gate, looking east
    EXPECT_EQ(State().curSceneID, SceneID::Prison);
    EXPECT_LT(distance(Hero().position(), {4, 1.7f, -4}), 0.01f);
    // Exactly one, so no other place has left its light in the world.
    ASSERT_EQ(world().all<SceneSettings>().size(), 1);
    EXPECT_EQ(world().first<SceneSettings>()->object().name(), "Light of Gate");
    EXPECT_LT(distance(FlyRouteManager::instance()->GetRoute(0)->GetPositionOnRoute(1), {11, 3, -4}), 0.01f);
}

TEST_F(Places, differFromEachBattleToTheNext) {
    Begin(1);
    // Starts at 2 because each battle is compared with the one before it, up to 60 with 59.
    for (int battle = 2; battle <= 60; ++battle) {
        EXPECT_NE(QSystem::instance()->missions.GetMainMissionBattleConfigById(battle)->idPosition,
                  QSystem::instance()->missions.GetMainMissionBattleConfigById(battle - 1)->idPosition)
            << battle;
    }
}

class Rides : public SceneBattle, public testing::WithParamInterface<int> {};

// Reads the goal from the table, brings on the wave with the ride, and follows the player until he
// stops.
TEST_P(Rides, endAtTheOtherPlaceWithItsView) {
    Begin(GetParam());
    ASSERT_EQ(Battle().playerMovingRecords.size(), 1);
    const auto ride = Battle().playerMovingRecords.first();
    const auto goal =
        Tables().configPlayerPos()->GetConfigBySceneId(int(State().curSceneID), ride->PlayerPos);
    // The battle is already in its first wave, so a ride in wave 4 takes three calls.
    for (int wave = 1; wave < ride->Wave; ++wave) Battle().ShowGuiCooldown();
    ASSERT_LT(Until([] { return State().player->isMoving; }), 1);
    EXPECT_LT(Until([] { return !State().player->isMoving; }), 8);
    EXPECT_LT(distance(Hero().position(), {goal->PosX, goal->PosY, goal->PosZ}), 0.3f);
    // The view is given another second after the ride before its angle is compared.
    Wait(1);
    EXPECT_LT(std::abs(deltaAngle(Hero().eulerAngles().y, goal->PlayerY)), 15);
}

INSTANTIATE_TEST_SUITE_P(OneInEachScene, Rides, testing::Values(6, 13, 24, 28, 43));

}  // namespace QProject
