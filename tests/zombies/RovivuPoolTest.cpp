/*
 * Checks how the pool of zombies hands out bodies, takes them back and forgets them. The fixture
 * writes a small template, points one row of the table at it and loads a battle. The tests then
 * load the templates, let a frame pass and ask the pool for bodies; before that loading it has
 * none to give. What is out is read from zombiesSpawned, and comparing handles tells a body used
 * again from a new one.
 */
#include "core/loading/LoadingManager.h"
#include "engine/pool/Pool.h"
#include "tests/battle/BattleTest.h"

namespace QProject {
namespace {

constexpr int kZombie = 101;

class RovivuPoolTest : public BattleTest {
protected:
    RovivuPoolTest() {
        writeFile(folder + "/Homeless.template.json", R"({ "name": "Homeless", "Dummy": {} })");
        // Written through the shared row of the table itself, so the pool finds this path when it
        // loads the templates.
        Zombie()->resourcesPath = "Homeless";
        Load({{.number = 2}});
    }
    static Shared<RovivuRecord> Zombie() {
        return ConfigManager::instance().configRovivu()->GetRovivuRecord(kZombie);
    }
    // With needInit false the pool still gives a body, but doesn't enter it in zombiesSpawned.
    Handle<SceneObject> Spawn(int id = kZombie, bool needInit = true) {
        return pool->SpawnRovivuType(RovivuModel::Homeless, id, {1, 2, 3}, needInit, 1, nullptr, 0);
    }

    const Handle<RovivuPoolManager> pool = system->RovivuPool();
};

TEST_F(RovivuPoolTest, usesZombiesAgain) {
    EXPECT_FALSE(Spawn()) << "not loaded yet";
    pool->LoadRovivuPrefabs();
    session.frame();
    const Handle<SceneObject> first = Spawn(), second = Spawn();
    ASSERT_TRUE(first && second);
    EXPECT_NE(first, second);
    EXPECT_EQ(first->position(), (Vector3{1, 2, 3}));
    EXPECT_EQ(pool->zombiesSpawned.size(), 2);

    const Handle<RovivuBase> zombie = first->component<RovivuBase>();
    zombie->DoDespawn();
    EXPECT_FALSE(first->isActive());
    EXPECT_EQ(pool->zombiesSpawned.size(), 1);
    // One body is still out and one has come back, so the pool has to prefer the returned one to a
    // third copy.
    EXPECT_EQ(Spawn(), first);
    EXPECT_FALSE(zombie->isDespawned);

    pool->DeSpawnAll();
    EXPECT_TRUE(pool->zombiesSpawned.empty());
    // Both handles are empty, the one of the waiting body too: DeSpawnAll gives up the copies,
    // where DoDespawn keeps them for later.
    EXPECT_FALSE(first || second);
    EXPECT_TRUE(Spawn()) << "the template stays";
}

TEST_F(RovivuPoolTest, keepsTemplatesForTheNextBattleOnly) {
    EXPECT_FALSE(pool->CacheRovivuType(RovivuModel::Homeless, kZombie, {}, true, 1));
    pool->LoadRovivuPrefabs();
    session.frame();
    // The battle still lists this kind in maxSpawnRovivu, so its template survives. Once that list
    // is emptied below, the same call drops it.
    pool->ClearRovivuPrefabsBattle();
    const Handle<SceneObject> zombie = pool->CacheRovivuType(RovivuModel::Homeless, kZombie, {}, true, 1);
    ASSERT_TRUE(zombie) << "this battle brings it";
    // Unlike DeSpawnAll, this keeps the body for the next Spawn.
    pool->DeSpawnAllRovivu();
    EXPECT_TRUE(pool->zombiesSpawned.empty());
    EXPECT_EQ(Spawn(), zombie) << "used again";

    Gameplay::instance()->maxSpawnRovivu.clear();
    pool->ClearRovivuPrefabsBattle();
    EXPECT_FALSE(Spawn()) << "the next one doesn't";
}

TEST_F(RovivuPoolTest, refusesWhomNobodyKnows) {
    pool->LoadRovivuPrefabs();
    session.frame();
    // Here the model is known and the id has no row; two lines below it is the other way round.
    // Either is enough for a refusal.
    EXPECT_FALSE(Spawn(4711));
    // A refused spawn must not leave a copy checked out.
    EXPECT_TRUE(pool->Pool->copiesOut().empty());
    EXPECT_FALSE(pool->SpawnRovivuType(RovivuModel(99), kZombie, {}, true, 1, nullptr, 0));
    EXPECT_TRUE(Spawn(kZombie, false));
    EXPECT_TRUE(pool->zombiesSpawned.empty()) << "a mere body";
}

TEST_F(RovivuPoolTest, aMissingModelDoesNotHoldTheLoading) {
    const Handle<LoadingManager> loading = create("Loading")->add<LoadingManager>();
    loading->loadingStep = 61;
    Zombie()->resourcesPath = "Nowhere";
    pool->LoadRovivuPrefabs();
    session.frame();
    // Loading waits for its step to move on, so a template that can't be found has to count as
    // done too.
    EXPECT_GT(loading->loadingStep, 61);
    EXPECT_TRUE(log::theLog().contains("Cannot find zombie Homeless"));
}

}  // namespace
}  // namespace QProject
