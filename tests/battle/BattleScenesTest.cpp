#include "battle/Gameplay.h"
#include "battle/scene/markers/RovivuDestinationLimit.h"
#include "engine/assets/Assets.h"
#include "engine/navigation/AgentTypes.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/Scenes.h"
#include "tests/data/PlayerTest.h"

namespace QProject {

struct BattleScene {
    const char* name;
    const char* ground;
};

class BattleScenesTest : public PlayerTest, public testing::WithParamInterface<BattleScene> {};

constexpr Vector3 kStands[] = {{0, 0, 0}, {0, 0, 3}};  // where the player fights, on the ground

TEST_P(BattleScenesTest, zombiesOfEverySizeReachThePlayer) {
    scenes().load(GetParam().name);
    session.frames(2);
    const Handle<Gameplay> battle = Gameplay::instance();
    ASSERT_TRUE(battle);
    ASSERT_EQ(battle->rovivuSpawnPoints.size(), 6);
    ASSERT_EQ(battle->rovivuWayPoints.size(), 6);
    ASSERT_TRUE(RovivuDestinationLimit::instance());

    for (int type = 0; type <= 4; ++type) {  // all but beetles, which climb
        if (type > 0) {
            const std::string path =
                std::string("NavMesh/Data/") + GetParam().ground + "/" + std::string(agentType(type).name);
            world().copy(load<SceneObject>(path));
        }
        for (const Vector3& stand : kStands) {
            const Vector3 before = stand + Vector3::forward() * 2.5f;
            for (const Handle<SceneObject>& point : battle->rovivuSpawnPoints) {
                const NavPath path = navigation().path(point->position(), before, kAllAreas, type);
                EXPECT_EQ(path.status, NavPath::Status::Complete)
                    << agentType(type).name << " from " << point->name();
            }
        }
    }
}

INSTANTIATE_TEST_SUITE_P(Content, BattleScenesTest,
                         testing::Values(BattleScene{"EVR_Hospital_001", "Hospital"},
                                         BattleScene{"EVR_Bridge_0001", "Bridge"}),
                         [](const auto& scene) { return std::string(scene.param.ground); });

}  // namespace QProject
