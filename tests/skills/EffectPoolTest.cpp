/*
 * Runs an effect pool frame by frame and checks which object a spawn gives back and when it goes
 * inactive. The fixture builds the pool, then registers an inactive original under a path; the
 * tests spawn by that path and end the copies by hand, by timer, by scene event or by emptying the
 * pools. Spawned objects are compared by handle, since a returned copy is expected to come back as
 * the same object.
 */
#include <gtest/gtest.h>

#include "battle/effects/DestroyThisTimed.h"
#include "core/loading/LoadingManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/object/World.h"
#include "engine/pool/Pool.h"
#include "engine/session/Session.h"
#include "skills/EffectPoolManager.h"
#include "tests/core/GameSystem.h"

namespace QProject {
namespace {

class EffectPoolTest : public testing::Test {
protected:
    EffectPoolTest() {
        pool = create("EffectPoolManager")->add<Pool>();
        spark = create("Spark");
        spark->setActive(false);
        EffectPoolManager::AddToPool(spark, "Effects/Spark", 1);
    }
    // A second is 60 frames and the product is cut to a whole number, so Pass(0.4f) runs 24 frames
    // and Pass(0.2f) runs 12.
    void Pass(float seconds) { session.frames(int(seconds * 60)); }

    // Members are built in the order declared and destroyed in reverse, so the session exists
    // before MakeGameSystem() runs and outlives the handles below.
    Session session;
    Handle<QSystem> game = MakeGameSystem();
    Handle<Pool> pool;
    Handle<SceneObject> spark;
};

TEST_F(EffectPoolTest, copiesAreUsedAgain) {
    const Handle<SceneObject> effect = EffectPoolManager::SpawnEff("Effects/Spark");
    ASSERT_TRUE(effect);
    EXPECT_TRUE(effect->isActive());
    EffectPoolManager::DeSpawnEff(effect);
    EffectPoolManager::DeSpawnEff(effect);  // twice does no harm
    EXPECT_FALSE(effect->isActive());
    EXPECT_EQ(EffectPoolManager::SpawnEff("Effects/Spark"), effect);
    EXPECT_FALSE(EffectPoolManager::SpawnEff("Effects/Nothing"));

    // The pool never handed this object out, so it has no place to return to: it is destroyed, and
    // its handle turns empty.
    const Handle<SceneObject> stranger = create("Stranger");
    EffectPoolManager::DeSpawnEff(stranger);
    EXPECT_FALSE(stranger);
}

TEST_F(EffectPoolTest, aTimerEndsOnlyTheUseThatItWasMadeFor) {
    const Handle<SceneObject> effect = EffectPoolManager::SpawnEff("Effects/Spark");
    // This timer belongs to the first use. The same object is returned and spawned again before it
    // runs out, so the full second below must not end the second use.
    EffectPoolManager::DeSpawnEffByTime(effect, 0.5f);
    EffectPoolManager::DeSpawnEff(effect);
    ASSERT_EQ(EffectPoolManager::SpawnEff("Effects/Spark"), effect);
    Pass(1);
    EXPECT_TRUE(effect->isActive());
    EffectPoolManager::DeSpawnEffByTime(effect, 0.5f);
    Pass(0.4f);
    EXPECT_TRUE(effect->isActive());
    Pass(0.2f);
    EXPECT_FALSE(effect->isActive());
}

TEST_F(EffectPoolTest, theMapStartsWithoutEffects) {
    const Handle<SceneObject> effect = EffectPoolManager::SpawnEff("Effects/Spark");
    game->state.curSceneID = SceneID::RailRoad;
    // The event alone clears nothing; it takes the event with Map as the current scene.
    LoadingManager::LoadingSceneEnd().raise();
    EXPECT_TRUE(effect->isActive());
    game->state.curSceneID = SceneID::Map;
    LoadingManager::LoadingSceneEnd().raise();
    EXPECT_FALSE(effect->isActive());
}

TEST_F(EffectPoolTest, lowMemoryEndsAllButTheCommonOnes) {
    const Handle<SceneObject> effect = EffectPoolManager::SpawnEff("Effects/Spark");
    // Taken into the pool directly, without a path, this one outlives EmptyPools(), while the copy
    // spawned by path is destroyed. The path itself still works afterwards.
    const Handle<SceneObject> other = pool->take(create("Other"));
    EffectPoolManager::EmptyPools();
    EXPECT_FALSE(effect);
    EXPECT_TRUE(other);
    EXPECT_TRUE(EffectPoolManager::SpawnEff("Effects/Spark"));
}

TEST_F(EffectPoolTest, timedEffectsLeaveByThemselves) {
    const Handle<SceneObject> original = create("Smoke");
    original->setActive(false);
    original->add<DestroyThisTimed>()->destroyTime = 0.5f;
    EffectPoolManager::AddToPool(original, "Effects/Smoke", 0);
    const Handle<SceneObject> effect = EffectPoolManager::SpawnEff("Effects/Smoke");
    const auto timed = effect->component<DestroyThisTimed>();
    ASSERT_TRUE(timed);
    Pass(0.4f);
    EXPECT_TRUE(effect->isActive());
    // The time counts anew from this call: 24 frames have passed, so the end moves from frame 30
    // to frame 54. The effect is still there at frame 48 and gone at frame 60.
    timed->ChangeDestroyTime(0.5f);  // from now on
    Pass(0.4f);
    EXPECT_TRUE(effect->isActive());
    Pass(0.2f);
    EXPECT_FALSE(effect->isActive());

    ASSERT_EQ(EffectPoolManager::SpawnEff("Effects/Smoke"), effect);
    const Handle<SceneObject> owner = create("Owner");
    // With a target, the effect ends when its owner goes inactive. Single frames keep the half
    // second from running out first.
    timed->SetTarget(owner);
    session.frame();
    EXPECT_TRUE(effect->isActive());
    owner->setActive(false);
    session.frame();
    EXPECT_FALSE(effect->isActive());
}

}  // namespace
}  // namespace QProject
