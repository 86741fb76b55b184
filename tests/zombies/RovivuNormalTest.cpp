/*
 * Runs a walking zombie through real frames, with animator, navigation agent and arena working
 * together. TestRovivu replaces the search for a target, so a test sets the destination and the
 * distance, while the small state machine in kStates calls the handlers that move, strike and
 * jump. Come begins a life, session.frames lets time run at sixty frames to the second, and the
 * tests then read the position, the animator state or the strike counters. The last test does the
 * same with a zombie prefab of the game and its own animator.
 */
#include <gtest/gtest.h>

#include "battle/scene/objects/ObstacleBase.h"
#include "battle/scene/routes/RovivuWayPoint.h"
#include "config/ConfigManager.h"
#include "config/TableClass.h"
#include "config/zombies/ConfigRovivu.h"
#include "engine/animation/Animator.h"
#include "engine/animation/ControllerFile.h"
#include "engine/assets/Assets.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/navigation/NavAgent.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "tests/core/GameSystem.h"
#include "tests/navigation/Arena.h"
#include "zombies/normal/RovivuNormalNew.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

/// Goes where the test says and counts its strikes.
class TestRovivu : public RovivuNormalNew {
public:
    Vector3 goal;
    // Far enough that the target doesn't count as reached and the zombie walks. Tests lower it to
    // bring on an attack or an arrival.
    float farFromTarget = 50;
    int firstStrikes = 0, secondStrikes = 0;

    bool FindTargetPlayer() override { return false; }
    // The zombie is its own target, so code that needs a target object finds one although there is
    // no player.
    Handle<SceneObject> GetTarget() override { return object(); }
    Vector3 ShuffledDestination() override { return goal; }
    // Writes the test's value over the measured distance at each update, so a test must change
    // farFromTarget; setting curDistanceToTarget itself wouldn't last.
    void UpdateDistanceToTarget() override { curDistanceToTarget = farFromTarget; }
    // Counts instead of doing harm, split by whether this was the first attack. An override hides
    // the base's other functions of this name, and the using line below makes them visible again.
    void AttackDone() override { ++(isAttackFisrt ? firstStrikes : secondStrikes); }
    using RovivuNormalNew::AttackDone;
};
DESCRIBE(TestRovivu, RovivuNormalNew) {}

namespace {

constexpr int kDrifter = 101;

/// Clips are missing, so that each state lasts a second.
constexpr const char* kStates = R"({
    "bools": ["InBlockStep", "IsOnNavMesh", "IsTargetReached", "IsCanAttack", "IsCanMove", "IsBehit", "Jump",
              "AttackObjectInteraction", "IsAttacking"],
    "ints": ["AppearType"], "triggers": ["Appear"],
    "floats": {"MoveSuperType": 0, "AttackType": 0, "AnimFallingSpeed": 1, "AnimMoveMultiplier": 1},
    "states": {
        "Wait": {},
        "Appear": {"when": "Appear", "then": "Idle", "handlers": {"OnAppear": {}}},
        "Idle": {},
        "Walk": {"handlers": {"OnMove": {}}},
        "Run": {"handlers": {"OnMove": {}}},
        "Attack": {"then": "Idle", "handlers": {"OnAttack": {}}},
        "JumpStart": {"then": "Jump", "handlers": {"OnBeginJump": {}}},
        "Jump": {"then": "Idle", "handlers": {"OnJump": {}}}
    },
    "transitions": [
        {"from": "Idle", "to": "Attack", "when": "IsTargetReached, IsCanAttack"},
        {"from": "Idle", "to": "Walk", "when": "!IsTargetReached"},
        {"from": "Walk", "to": "Idle", "when": "IsTargetReached"},
        {"from": "Walk", "to": "Run", "when": "MoveSuperType > 1"},
        {"from": "Walk", "to": "JumpStart", "when": "Jump"}
    ]
})";

// Members are built in the order of their declaration and before the constructor's body, which
// relies on it: the session, the game system, the arena and the controller exist by the time the
// zombie is put together.
class RovivuNormalTest : public testing::Test {
protected:
    RovivuNormalTest() {
        RovivuRecord row;
        row.rovivuId = kDrifter;
        row.totalHP = 100;
        row.level = 1;
        row.damage = 8;
        row.firstdamage = 20;
        row.attackSpeed = 1600;
        row.strLocalScale = "1;1;1";
        row.assetDatabasePath = "Assets/Resources/Zombies/Drifter.template.json";
        const Shared<ConfigRovivu> table = ConfigManager::instance().configRovivu();
        // Replaces all rows, so no other kind is known here. The two load calls must follow, so
        // that the table takes in the new list.
        table->records = {Shared<RovivuRecord>::make(row)};
        table->BeginLoadAppend();
        table->EndLoadAppend();
        create("RovivuPoolManager", create("System"))->add<RovivuPoolManager>();

        const Handle<SceneObject> body = create("Zombie");
        // Stays inactive until Come, so that the animator and both agents are in place when the
        // zombie first wakes.
        body->setActive(false);
        zombie = body->add<TestRovivu>();
        zombie->animator = body->add<Animator>();
        zombie->animator->setController(*controller);
        zombie->NewAgent = body->add<NavAgent>();
        zombie->CheckAgent = create("CheckAgent", body)->add<NavAgent>();
        zombie->CheckAgent->setEnabled(false);
    }

    void Come(const Vector3& place, const Vector3& goal, float speed = 1.5f) {
        zombie->object().setActive(true);
        zombie->Init(kDrifter, 1, nullptr, 0);
        zombie->goal = goal;
        // Set after Init and before StartAction, so that the life begins with the test's speed and
        // not with one that Init left behind.
        zombie->originalSpeed = speed;
        zombie->StartAction(kDrifter, AppearanceType::Normal, place, 0, 0);
    }
    Vector3 Place() const { return zombie->object().position(); }

    Session session;
    const Handle<QSystem> game = MakeGameSystem();
    const Arena arena;
    const std::unique_ptr<AnimatorController> controller = readController(Json::parse(kStates), "Test");
    Handle<TestRovivu> zombie;
};

TEST_F(RovivuNormalTest, walksToItsDestinationAndKeepsGoingWhenItStartsToRun) {
    Come({0, 0, -10}, {8, 0, -10});
    EXPECT_EQ(zombie->moveSuperType, MoveSuperType::Walk);
    session.frames(60 * 4);
    const float walked = Place().x;
    EXPECT_GT(walked, 2) << "after its appearance";
    // Above 1, which is what the transition from Walk to Run asks for. Walk ends and Run begins in
    // one change, and the end of the one must not halt the agent that the other needs.
    zombie->animator->setFloat("MoveSuperType", 2);
    session.frames(60);
    EXPECT_EQ(zombie->animator->stateName(), "Run");
    // A second at speed 1.5 covers about 1.5 metres, so more than 1 means that there was no real
    // stop.
    EXPECT_GT(Place().x, walked + 1) << "the end of the walk doesn't stop the run";
    session.frames(60 * 4);
    EXPECT_NEAR(Place().x, 8, 0.3f);
    EXPECT_NEAR(zombie->object().forward().x, 1, 0.05f);
}

TEST_F(RovivuNormalTest, itsGaitFollowsItsSpeed) {
    Come({0, 0, -10}, {});
    // 1.9 is still a fast walk and the smallest step above it a run, so that border belongs to the
    // slower gait.
    for (const auto& [speed, gait] : {std::pair(1.6f, MoveSuperType::Walk),
                                      {1.9f, MoveSuperType::WalkFast},
                                      {1.9001f, MoveSuperType::Run}}) {
        zombie->originalSpeed = speed;
        zombie->CalcularMoveSpeed();
        EXPECT_EQ(zombie->moveSuperType, gait) << speed;
        EXPECT_EQ(zombie->NewAgent->speed, speed);
    }
}

TEST_F(RovivuNormalTest, strikesOnceInEachAttackAndWithTheArmsItHas) {
    Come({0, 0, -10}, {});
    zombie->farFromTarget = 2;
    zombie->curLArmHP = 0;
    // Two and a half seconds cover the appearance and one attack. The attack state lasts many
    // frames, but its strike may land only once.
    session.frames(150);  // the next attack comes later
    EXPECT_EQ(zombie->firstStrikes, 1);
    EXPECT_EQ(zombie->secondStrikes, 0);

    for (int i = 0; i < 20; ++i) {
        // Chooses the attack type and returns numbers for its strike. The range check below relies
        // on the right-hand types lying next to each other in the enum.
        zombie->SetAnimAttack();
        EXPECT_GE(zombie->attackType, AttackType::RightHandDown);
        EXPECT_LE(zombie->attackType, AttackType::RightHandUp);
    }
    zombie->curRArmHP = 0;
    EXPECT_EQ(zombie->SetAnimAttack().x, 0.56f);
    EXPECT_EQ(zombie->attackType, AttackType::Head);
    zombie->bodyState = BodyState::LostLeg;
    EXPECT_EQ(zombie->SetAnimAttack().x, 0) << "neither arms nor legs: it never lands a strike";
    // The zombie still has no arms and only a lost leg to show, yet the knives give it a strike:
    // equipment is looked at before the body.
    zombie->equipmentState = EquipmentState::Twin_Knives;
    EXPECT_EQ(zombie->SetAnimAttack(), (Vector2{0.15f, 0.37f}));
}

TEST_F(RovivuNormalTest, jumpsWhereItsWayPointSays) {
    const Handle<SceneObject> edge = create("Edge");
    edge->setPosition({4, 0, -10});
    edge->setEulerAngles({0, 90, 0});
    edge->add<RovivuWayPoint>();
    edge->add<WayPointPath>()->AutoGenerateNode({4, 0, -10}, {7, 0, -10}, {}, {});
    // Given before the life starts, so Init and StartAction must leave it in place. Until the jump
    // is done it takes precedence over the goal at 12.
    zombie->SetWayPoint(edge);
    Come({2, 0, -10}, {12, 0, -10});
    EXPECT_EQ(zombie->GetDestination(), edge->position());

    float highest = 0;
    // Landing clears WayPointPath and ends the loop; eight seconds are the limit if it never
    // lands.
    for (int i = 0; i < 60 * 8 && zombie->WayPointPath; ++i) {
        // The distance to the edge is fed in anew for each frame, since the override would
        // otherwise report 50 and the zombie would never seem to arrive.
        zombie->farFromTarget = distance(Place(), edge->position());
        session.frame();
        highest = std::max(highest, Place().y);
    }
    ASSERT_FALSE(zombie->WayPointPath) << "it has landed";
    EXPECT_GT(highest, 0.3f);
    EXPECT_NEAR(Place().x, 7, 0.2f);
    // Back to far away, or the zombie would take its target for reached and stand still after
    // landing.
    zombie->farFromTarget = 50;
    session.frames(60 * 3);
    EXPECT_GT(Place().x, 8) << "and walks on";
}

TEST_F(RovivuNormalTest, aWayPointWithoutAJumpDoesNotHoldIt) {
    const Handle<SceneObject> point = create("Point");
    // This kind has no landing that could clear the way point, so arriving has to do it. Otherwise
    // the point would remain the destination for good.
    point->add<WayPointPath>()->myType = WayPointPath::MyType::AttackNow;
    zombie->SetWayPoint(point);
    Come({0, 0, -10}, {});
    zombie->farFromTarget = 0.1f;
    session.frames(60 * 2);
    EXPECT_FALSE(zombie->WayPointPath);
}

TEST_F(RovivuNormalTest, isFreeAgainWhenAnotherKnocksTheObstacleDown) {
    Come({0, 0, -10}, {});
    session.frames(60 * 2);
    const Handle<ObstacleBase> fence = create("Fence")->add<ObstacleBase>();
    zombie->AttackObstacle(fence);
    session.frames(2);
    EXPECT_TRUE(zombie->animator->getBool("IsTargetReached")) << "far from its target it strikes the fence";
    // The blow doesn't come from this zombie, so the fence itself has to release those who are
    // attacking it.
    fence->AttackByRovivu(1);
    EXPECT_EQ(fence->State, ObstacleState::Down);
    EXPECT_FALSE(zombie->curObs);
    EXPECT_FALSE(zombie->IsAtObstacle()) << "else its strikes would never reach the player";
    // The animator learns of the change with the next updates, not at the moment the fence falls.
    session.frames(2);
    EXPECT_FALSE(zombie->animator->getBool("IsTargetReached"));
}

TEST_F(RovivuNormalTest, aFrozenOneWalksOnAfterTheThaw) {
    Come({0, 0, -10}, {10, 0, -10});
    session.frames(60 * 3);
    // Flag and call belong together, both here and at the thaw, and UnfreezeRovivu gets the same
    // name that FreezeRovivu was given.
    zombie->beingFrozen = true;
    zombie->FreezeRovivu("ice", nullptr);
    const float frozenAt = Place().x;
    session.frames(30);
    EXPECT_NEAR(Place().x, frozenAt, 0.05f);
    zombie->beingFrozen = false;
    zombie->UnfreezeRovivu("ice");
    session.frames(60);
    EXPECT_GT(Place().x, frozenAt + 0.5f);
}

TEST_F(RovivuNormalTest, oneThatWasThrownUpWalksOn) {
    Come({0, 0, -10}, {8, 0, -10});
    session.frames(60 * 2);
    // Two seconds are enough to come down again. Five seconds in all at 1.5 make at most 7.5
    // metres, so the goal at 8 is still ahead and the last second must show movement.
    zombie->ThrowUp(1);
    session.frames(60 * 2);
    const float landed = Place().x;
    session.frames(60);
    EXPECT_GT(Place().x, landed + 1);
}

TEST_F(RovivuNormalTest, aNewLifeStartsClean) {
    Come({0, 0, -10}, {});
    // Three traces that a life can leave behind, set by hand. Dead also switches off the animator
    // and the agent, and the next start has to undo all of it.
    zombie->bodyState = BodyState::LostLeg;
    zombie->animator->speed = 0;  // died frozen
    zombie->IsSpecicalState = true;
    zombie->Dead(RovivuPart::None, AnimSkill::None, AnimStrength::Normal);
    EXPECT_FALSE(zombie->animator->isEnabled());
    EXPECT_FALSE(zombie->NewAgent->isEnabled());

    Come({0, 0, -10}, {5, 0, -10});
    EXPECT_EQ(zombie->livingState, RovivuLivingState::ROVIVU_LIVING);
    EXPECT_EQ(zombie->bodyState, BodyState::Full);
    EXPECT_FALSE(zombie->isSpecicalState());
    // With an animator speed of 0 the appearance would never end, so moving at all proves that the
    // speed was restored.
    session.frames(60 * 3);
    EXPECT_GT(Place().x, 1);
}

TEST_F(RovivuNormalTest, thoseOfTheGameWalkToo) {
    const Handle<SceneObject> body = world().copy(load<SceneObject>("Prefabs/Zombies/Homeless"));
    const auto homeless = body->component<RovivuNormalNew>();
    homeless->Init(kDrifter, 1, nullptr, 0);
    homeless->originalSpeed = 1.5f;
    homeless->StartAction(kDrifter, AppearanceType::Normal, {0, 0, -10}, 0, 0);
    // This zombie has no test override, so its destination is set directly, and only after
    // StartAction, so that the start can't replace it.
    homeless->DesPosition = {8, 0, -10};
    session.frames(60 * 8);
    EXPECT_GT(body->position().x, 5);
    // Its speed of 1.5 lies below the 1.6 that still counts as a walk, so it must not have begun
    // to run.
    EXPECT_EQ(homeless->animator->stateName(), "Walk");
}

}  // namespace
}  // namespace QProject
