/*
 * Loads each battle scene and checks its spawn points, here called doors, against the player's
 * places from the config. Doors come in groups of six per place, in the order of the places;
 * further ones are matched by name. For each walking size a complete path must lead from a door to
 * just before the player. Checks that do not depend on size, free space and line of sight, run
 * once per door.
 */
#include "battle/Gameplay.h"
#include "battle/scene/markers/RovivuDestinationLimit.h"
#include "battle/scene/objects/ObstacleBase.h"
#include "config/ConfigManager.h"
#include "config/positions/ConfigPlayerPosition.h"
#include "core/definitions/GameState.h"
#include "engine/assets/Assets.h"
#include "engine/base/Format.h"
#include "engine/navigation/AgentTypes.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Scenes.h"
#include "tests/data/PlayerTest.h"

namespace QProject {

struct BattleScene {
    const char* name;
    SceneID id;  ///< names the folder of its ground
};

class BattleScenesTest : public PlayerTest, public testing::WithParamInterface<BattleScene> {
protected:
    /// The first door of the same place: "Yard tunnel" belongs to "Yard ahead".
    static int PlaceOf(const Gameplay& battle, int door) {
        // The last word is replaced, and the index of the door found leads to its place: the
        // caller divides by six, so index 12 means place 2.
        const std::string& name = battle.rovivuSpawnPoints[door]->name();
        const std::string first = name.substr(0, name.rfind(' ')) + " ahead";
        return battle.rovivuSpawnPoints.findIndex([&](const auto& point) { return point->name() == first; });
    }
    /// Those who throw from where they come in use these doors alone. A door that zombies break hides nobody
    /// for long.
    static bool IsSeen(const Vector3& place, const Vector3& eye) {
        constexpr float kHead = 1.6f, kRadius = 0.3f;
        constexpr LayerMask kScenery = maskOf({kLayerFence, kLayerGround, kLayerConsumable});
        const Vector3 way = place + Vector3::up() * kHead - eye;
        // Sweeps a ball from the eye to the head of whoever stands there. Whatever it touches on
        // these layers must belong to an ObstacleBase; touching nothing passes too.
        return std::ranges::all_of(
            physics().sphereCastAll(eye, kRadius, way, way.length(), kScenery),
            [](const RayHit& hit) { return bool(hit.object->componentUpwards<ObstacleBase>()); });
    }
};

TEST_P(BattleScenesTest, zombiesOfEverySizeReachThePlayerAtEveryPlace) {
    constexpr int kDoorsOfAPlace = 6;
    scenes().load(GetParam().name);
    session.frames(2);
    const Handle<Gameplay> battle = Gameplay::instance();
    ASSERT_TRUE(battle);
    const auto places = Tables().configPlayerPos()->GetConfigBySceneId(int(GetParam().id));
    ASSERT_GE(places.size(), 3);
    // Three places make 18. There may be more spawn points than that, but not more way points.
    const int plainDoors = places.size() * kDoorsOfAPlace;
    ASSERT_GE(battle->rovivuSpawnPoints.size(), plainDoors);
    ASSERT_EQ(battle->rovivuWayPoints.size(), plainDoors);
    ASSERT_TRUE(RovivuDestinationLimit::instance());

    for (int type = 0; type <= 4; ++type) {  // all but beetles, which climb
        // Type 0 walks on what the scene brought along. The other sizes need their own navigation
        // data, copied in before the first path is asked for.
        if (type > 0)
            world().copy(
                load<SceneObject>(format("NavMesh/Data/{0}/{1}", GetParam().id, agentType(type).name)));
        for (int door = 0; door < battle->rovivuSpawnPoints.size(); ++door) {
            const ConfigPlayerPositionRecord& place = *places[PlaceOf(*battle, door) / kDoorsOfAPlace];
            // The goal is 2.5 units in front of the player, in the direction that PlayerY turns
            // them, at ground height.
            const Vector3 before = Vector3{place.PosX, 0, place.PosZ} +
                                   Quaternion::euler(0, place.PlayerY, 0) * Vector3::forward() * 2.5f;
            const SceneObject& point = *battle->rovivuSpawnPoints[door];
            if (point.position().y > 1) continue;  // they stay up there, or leap down
            // Complete is demanded because a partial path would end short of the player.
            EXPECT_EQ(navigation().path(point.position(), before, kAllAreas, type).status,
                      NavPath::Status::Complete)
                << agentType(type).name << " from " << point.name();
            if (type > 0) continue;
            // The ball spans 0.7 to 1.3 above the point, so it finds things that a zombie would
            // appear in, but not the floor.
            EXPECT_TRUE(physics().overlapSphere(point.position() + Vector3::up(), 0.3f).empty())
                << point.name();
            if (point.name().ends_with(" ahead") || point.name().ends_with(" far")) {
                EXPECT_TRUE(IsSeen(point.position(), {place.PosX, place.PosY, place.PosZ})) << point.name();
            }
        }
    }
}

// Tests are named after the id because GoogleTest allows no spaces in such names, and one scene
// has a space in its own.
INSTANTIATE_TEST_SUITE_P(Content, BattleScenesTest,
                         testing::Values(BattleScene{"EVR_Hospital_001", SceneID::Hospital},
                                         BattleScene{"EVR_Bridge_0001", SceneID::Bridge},
                                         BattleScene{"EVR_Prison_001", SceneID::Prison},
                                         BattleScene{"EVR_TrainStation_001", SceneID::Subway_Station},
                                         BattleScene{"EVR_City Corner_001", SceneID::City_Corner}),
                         [](const auto& scene) { return format("{0}", scene.param.id); });

}  // namespace QProject
