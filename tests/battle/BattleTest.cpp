/*
 * Builds a small battle out of hand-made tables and drives it step by step. The constructor
 * prepares the content folder, the config records and a Gameplay object with its spawn points.
 * Load then replaces the mission's rows and has the battle build its waves; it comes before
 * FillPool, which walks those waves to give their zombies bodies. Begin starts the spawning, and
 * OnField, Kill and Leave observe and remove what has appeared.
 */
#include "tests/battle/BattleTest.h"

#include "config/missions/ConfigBattle.h"
#include "config/weapons/ConfigUpgradeDPS.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"

namespace QProject {

DESCRIBE(Dummy, Component) {}
DESCRIBE(TestPlayer, Component) {}

namespace {

constexpr int kBattle = 7;
constexpr int kZombie = 101;

RunProfile WithPlayer(const std::string& folder) {
    createFolder(folder + "/Prefab/Player");
    // The template names TestPlayer, so a player loaded from this content is the test's own class.
    writeFile(folder + "/Prefab/Player/Player.template.json", R"({ "name": "Player", "TestPlayer": {} })");
    RunProfile profile;
    profile.contentFolder = folder;
    return profile;
}

}  // namespace

// WithPlayer runs before the base is constructed, so the template is on disk when the session
// starts. The argument is the parameter, since the member of the same name is not set until the
// base is done.
BattleTest::BattleTest(const std::string& folder) : PlayerTest(WithPlayer(folder)), folder(folder) {
    create("RovivuPoolManager", create("System"))->add<RovivuPoolManager>();
    RovivuRecord zombie;
    zombie.rovivuId = kZombie;
    zombie.rovivuType = std::uint16_t(RovivuModel::Homeless);
    zombie.totalHP = 100;
    zombie.assetDatabasePath = "Assets/Resources/Rovivus/Dummy.prefab";
    Fill(ConfigManager::instance().configRovivu(), {zombie});
    Fill(ConfigManager::instance().configUpgradeDPS(), {{User().GunLevel(), 10, 0}});
    BattleConfig row;
    row.battleInfoID = kBattle;
    row.difficultInfo = std::uint8_t(BattleDifficulty::Easy);
    row.missionID = 1;
    row.biasReward = 1;
    row.biasHealthRovivu = 1;
    row.timeRelaxPerWave = 1;
    Fill(ConfigManager::instance().configBattle(), {row});
    User().dicMission.set(1, {kBattle, 0, 1});
    system->state.curBattleIDSelect = kBattle;
    system->state.isGameStarted = true;

    const Handle<SceneObject> object = create("Gameplay");
    // Kept inactive until the spawn points are in its list, so that the battle does not start
    // without them.
    object->setActive(false);
    battle = object->add<Gameplay>();
    for (int i = 0; i < 3; ++i) {
        const Handle<SceneObject> point = create("Point", object);
        // At x = 0, 1 and 2, twenty units out; the placement turns zombies by 180 degrees.
        point->setPosition({float(i), 0, 20});
        point->add<RovivuPlacement>()->rovivuRotate = 180;
        battle->rovivuSpawnPoints.add(point);
    }
    object->setActive(true);
}

void BattleTest::Load(std::initializer_list<Row> rows) {
    const Shared<ConfigMission> table = ConfigManager::instance().GetConfigMission(0);
    // Emptied first, so a second Load replaces the mission instead of extending it.
    Fill(table, {});
    for (const Row& row : rows) {
        auto record = Shared<ConfigMissionRecord>::make();
        // Taken before the record is added, so ids run 1, 2, 3.
        record->ID = table->records.size() + 1;
        record->Mission = 1;
        record->Wave = row.wave;
        record->IDRovivu = kZombie;
        // Stored in one byte, as is maxRovivus: 300 would become 44, so rows must stay at 255 or
        // below.
        record->Number = std::uint8_t(row.number);
        record->Position = std::uint16_t(row.position);
        record->Speed = 1;
        record->timeWaitingSpawn = row.time;
        record->timeDelay = row.every;
        record->maxRovivus = std::uint8_t(row.most);
        record->spawnImmediately = row.immediately;
        record->bonusForAR = row.bonus;
        record->baseScore = 1;
        table->records.add(record);
    }
    // The waves are built from the table, so the rows have to be in it by now.
    battle->InitBattleData();
    battle->InitRovivuWaves();
    battle->StartInitBattle();
}

void BattleTest::Begin() {
    battle->SpawnRovivuImmediately();
    battle->ShowGuiCooldown();
}

void BattleTest::FillPool() {
    for (int wave = 0; wave < battle->gamePlayWaves.size(); ++wave) {
        for (const Shared<RovivuSpawned>& zombie : battle->gamePlayWaves[wave]->rovivuList) {
            zombie->rovivuTrans = create("Dummy");
            const Handle<Dummy> body = zombie->rovivuTrans->add<Dummy>();
            body->rovivuConfig = ConfigManager::instance().configRovivu()->GetRovivuRecord(kZombie);
            // Counted from 1 on the zombie, but from 0 in gamePlayWaves.
            body->rovivu_WaveInBattle = wave + 1;
            zombie->rovivuBase = body;
        }
    }
}

List<Handle<Dummy>> BattleTest::OnField() const {
    List<Handle<Dummy>> found = world().all<Dummy>();
    // FillPool creates all bodies at once, so those still waiting must be left out along with
    // those that are gone.
    found.removeWhere([](const Handle<Dummy>& zombie) {
        return zombie->GetLivingState() != RovivuLivingState::ROVIVU_LIVING;
    });
    found.sort([](const Handle<Dummy>& a, const Handle<Dummy>& b) { return a->startTime < b->startTime; });
    return found;
}

void BattleTest::Kill(const Handle<Dummy>& zombie) {
    // The battle hears of the death while the zombie still counts as living; Leave changes that
    // afterwards.
    battle->ReallyDead(zombie);
    battle->RovivuDead(zombie);
    Leave(zombie);
}

void BattleTest::Leave(const Handle<Dummy>& zombie) {
    // Set before the battle is told, so whatever it does in response already finds the zombie
    // gone.
    zombie->livingState = RovivuLivingState::ROVIVU_DESPAWNED;
    battle->RovivuDestroyed(zombie);
}

}  // namespace QProject
