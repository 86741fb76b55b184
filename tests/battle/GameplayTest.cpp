/*
 * Plays battles in simulated time and checks how table rows become waves, when zombies enter and
 * what decides the outcome. A typical test calls Load with its rows, FillPool to have zombies at
 * hand and Begin to start, in that order; Seconds then moves the time on while the test hits,
 * kills or removes whoever OnField lists. The tables, the battle and the system state are shared,
 * so a test changes its table rows before the Load that has to see them. Later tests cover level
 * designs, rewards and the notice of a completed wave.
 */
#include "battle/Gameplay.h"
#include "battle/hud/screens/BattleScreenControllers.h"
#include "battle/scene/markers/BatAreaManager.h"
#include "battle/scene/markers/JumperManager.h"
#include "battle/scene/markers/NavMeshLinkManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/positions/ConfigMissionBeacon.h"
#include "config/raidboss/ConfigRaidboss.h"

#include "config/rewards/ConfigGiftReward.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Shader.h"
#include "flow/battle/ControlResult.h"
#include "tests/battle/BattleTest.h"
#include "tests/battle/LiveBattle.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace {

using namespace QProject;

class GameplayTest : public BattleTest {
protected:
    GameplayTest() { QSystem::Events().AddEventHandler<&GameplayTest::OnBattleEvent>(this); }

    // The battle's own flag and the system's state are set separately, so both have to say won,
    // and the losing flag must have stayed off.
    bool IsWon() const { return battle->showwingame && system->state.isWin && !battle->Showlosegame; }

    /// Lets the battle run and treats each zombie that comes in the same way.
    template <class Fate>
    void FightFor(float seconds, Fate fate) {
        // Time moves in steps of a tenth of a second, so 40 seconds are 400 steps. The field is
        // read anew after each step, which lets zombies that came in the meantime meet their fate
        // too.
        for (int i = 0; i < int(seconds * 10); ++i) {
            Seconds(0.1f);
            for (const Handle<Dummy>& zombie : OnField()) fate(zombie);
        }
    }
};

TEST_F(GameplayTest, rowsBecomeWaves) {
    Load({{.wave = 1, .number = 3, .time = 4, .every = 1.5f, .position = 2, .most = 30},
          {.wave = 2, .number = 12, .position = 9, .most = 12},
          {.wave = 2, .time = 5, .most = 6}});
    const GPWave& first = *battle->gamePlayWaves[0];
    // The row asks for 30 at a time, but a wave is held to 20.
    EXPECT_EQ(first.maxRovivus, 20);
    EXPECT_EQ(first.remainRovivu, 3);
    EXPECT_EQ(first.zombies[2].spawnPoint, 2);
    // The third zombie comes after the row's time and two intervals: 4 + 2 * 1.5 = 7.
    EXPECT_FLOAT_EQ(first.zombies[2].delayTime, 7);
    const GPWave& second = *battle->gamePlayWaves[1];
    EXPECT_EQ(second.maxRovivus, 6) << "the last row decides";
    EXPECT_EQ(second.zombies[0].spawnPoint, 0) << "there is no tenth point";
    // Indices run on through the whole battle from 0. The first wave has 3 zombies, the second 12
    // + 1 since a row without a number brings one, so the last of the 16 has index 15.
    EXPECT_EQ(second.rovivuIndexList.last(), 15);
    EXPECT_EQ(battle->MaxRovivuSpawnInBattle(int(RovivuModel::Homeless)), 8);
    EXPECT_EQ(battle->totalRovivu, 16);
    // The sums of health are kept by wave number, counted from 1, while gamePlayWaves counts from
    // 0. Thirteen zombies of 100 each make 1300.
    EXPECT_EQ(battle->_totalHpPerWave.at(2), 1300);
}

TEST_F(GameplayTest, zombiesComeInTimeAndNeverTooMany) {
    Load({{.number = 2, .time = 2, .every = 0, .most = 2}, {.number = 1, .time = 5, .most = 2}});
    FillPool();
    Begin();
    // One second of rest and the row's 2 seconds make 3: at 2.9 nobody is there, at 3.1 both are,
    // since an interval of 0 brings them together.
    Seconds(2.9f);
    EXPECT_TRUE(OnField().empty()) << "a second of rest goes before";
    Seconds(0.2f);
    EXPECT_EQ(OnField().size(), 2);
    EXPECT_EQ(OnField().first()->object().position(), Vector3(0, 0, 20));
    EXPECT_EQ(OnField().first()->rovivuRotateY, 180);
    Seconds(20);
    EXPECT_EQ(OnField().size(), 2) << "the third waits for a place";
    Kill(OnField().first());
    // The third zombie was due long ago and is held back only by the limit of 2. It takes the free
    // place within these 4 seconds.
    Seconds(4);
    EXPECT_EQ(OnField().size(), 2);
}

/// Whatever becomes of the zombies, the battle is won, and once.
TEST_F(GameplayTest, everyBattleEnds) {
    struct Case {
        const char* what;
        bool hasPool;
        void (*fate)(GameplayTest&, const Handle<Dummy>&);
    };
    // Function pointers can't carry captures, so each fate gets the test itself as an argument.
    // Only the first and the last fate report a death through Kill; the others check that the
    // battle ends without one for each zombie.
    const Case cases[] = {
        {"killed", true, [](GameplayTest& test, const Handle<Dummy>& zombie) { test.Kill(zombie); }},
        {"gone alive", true, [](GameplayTest& test, const Handle<Dummy>& zombie) { test.Leave(zombie); }},
        {"destroyed unnoticed", true,
         [](GameplayTest&, const Handle<Dummy>& zombie) { destroy(&zombie->object()); }},
        {"never there", false, [](GameplayTest&, const Handle<Dummy>&) {}},
        {"spawning stopped", true,
         [](GameplayTest& test, const Handle<Dummy>& zombie) {
             test.battle->SkipAllUnspawnedRovivusCurrentWave();
             test.Kill(zombie);
         }},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.what);
        // All cases run on the same fixture, so the count of endings has to start again, or the
        // second case would see 2.
        ends = 0;
        // The third wave is empty; some come with the opening of the battle or belong to another mode.
        Load({{.wave = 1, .number = 4, .most = 2},
              {.wave = 1, .immediately = true},
              {.wave = 2, .number = 2, .immediately = true},
              {.wave = 2, .bonus = true},
              {.wave = 4, .number = 3, .position = 1}});
        // Without zombies in the pool nothing can enter, and the battle still has to get through
        // its waves and end.
        if (each.hasPool) FillPool();
        Begin();
        FightFor(40, [&](const Handle<Dummy>& zombie) { each.fate(*this, zombie); });
        EXPECT_TRUE(IsWon());
        EXPECT_EQ(ends, 1);
        EXPECT_EQ(battle->currRovivuActive, 0);
    }
}

TEST_F(GameplayTest, zombiesThatNobodyCanReachDontHoldItUp) {
    Load({{.wave = 1, .number = 2}, {.wave = 2}});
    FillPool();
    Begin();
    // Both zombies of the first wave are left alone. As long as they hold the battle up, the one
    // of the second wave stays away and the field shows 2, not 3.
    Seconds(100);
    EXPECT_EQ(OnField().size(), 2);
    battle->NoteFight();  // one was hit
    Seconds(100);
    EXPECT_EQ(OnField().size(), 2);
    // NoteFight started the waiting anew, so 100 seconds after it nothing had changed. After 300
    // seconds without a further hit both waves have been given up, and the battle counts as won.
    Seconds(200);
    EXPECT_TRUE(IsWon());
}

TEST_F(GameplayTest, aBeatenWaveCallsTheNextOne) {
    Load({{.wave = 1, .number = 4, .every = 60}, {.wave = 2, .number = 2}});
    FillPool();
    Begin();
    Seconds(2);
    ASSERT_EQ(OnField().size(), 1);
    const Handle<Dummy> first = OnField().first();
    // The wave has 4 zombies of 100 health, 400 together. 280 is exactly 70 percent and calls
    // nobody; one more point does. What counts is the damage reported, not the deaths, so a single
    // zombie can take it all here.
    battle->RovivuBeHit(first, 280);
    EXPECT_EQ(OnField().size(), 1) << "exactly the share isn't enough";
    battle->RovivuBeHit(first, 1);
    EXPECT_EQ(OnField().size(), 4) << "the rest comes at once";
    battle->RovivuBeHit(first, 100);
    // Index 1 is the second wave. Damage beyond the share must not push the battle on to yet
    // another one.
    EXPECT_EQ(battle->currWaveBattle, 1) << "it happens once";

    Seconds(5);
    EXPECT_EQ(OnField().size(), 6);
    EXPECT_EQ(battle->currRovivuActive, 6);
    // Four minutes would be long enough for the battle to give up on these zombies, so each minute
    // notes a fight to keep them on the field.
    for (int minute = 0; minute < 4; ++minute) {
        Seconds(60);
        battle->NoteFight();
    }
    for (const Handle<Dummy>& zombie : OnField()) {
        // Being called early must not start a zombie twice. The outcome has to stay open until the
        // last of the six is dead.
        EXPECT_EQ(zombie->started, 1);
        EXPECT_FALSE(battle->HasOutcome());
        Kill(zombie);
    }
    EXPECT_TRUE(IsWon());
}

TEST_F(GameplayTest, theKillThatWinsIsCountedBeforeTheBattleIsSettled) {
    Load({{.number = 1}});
    FillPool();
    Begin();
    Seconds(2);
    struct {
        // -1 stands for an event that never came, which a count of 0 kills would hide.
        int kills = -1;
        void OnBattleEvent(const BattleEvent&) { kills = ControlResult::rovivuKilled(); }
    } end;
    using End = decltype(end);
    QSystem::Events().AddEventHandler<&End::OnBattleEvent>(&end);
    OnField().first()->Dead(RovivuPart::Head, AnimSkill::None, AnimStrength::Normal, Skill_Type::None);
    // The handler points to a local object, so it has to be taken out before that object goes out
    // of scope.
    QSystem::Events().RemoveEventHandler<&End::OnBattleEvent>(&end);
    EXPECT_TRUE(IsWon());
    EXPECT_EQ(end.kills, 1);
}

TEST_F(GameplayTest, theFirstOutcomeStands) {
    Load({{.number = 1}});
    FillPool();
    Begin();
    Seconds(2);
    // The battle is lost while the last zombie still stands. Its death afterwards would win an
    // open battle, but here it changes neither the flags nor the number of endings.
    battle->Lose();
    Kill(OnField().first());  // it still burned
    Seconds(3);
    EXPECT_TRUE(battle->Showlosegame);
    EXPECT_FALSE(battle->showwingame);
    EXPECT_FALSE(system->state.isWin);
    EXPECT_EQ(ends, 1);

    // Load opens the outcome again. Win then makes the second ending, and the Lose after it adds
    // no third.
    Load({{.number = 1}});
    battle->Win();
    battle->Lose();
    EXPECT_FALSE(battle->Showlosegame);
    EXPECT_EQ(ends, 2);
}

TEST_F(GameplayTest, canBePlayedAgain) {
    for (int round = 0; round < 2; ++round) {
        Load({{.wave = 1, .number = 2}, {.wave = 2, .number = 2}});
        FillPool();
        Begin();
        Seconds(1.5f);
        EXPECT_EQ(battle->currWaveBattle, 0);
        // Two zombies of 100 each. A sum carried over from the first round would show 400 in the
        // second.
        EXPECT_EQ(battle->_totalHpPerWave.at(1), 200);
        Kill(OnField().first());
        EXPECT_FALSE(battle->HasOutcome());
        FightFor(10, [&](const Handle<Dummy>& zombie) { Kill(zombie); });
        EXPECT_TRUE(IsWon());
    }
    battle->Replay();
    EXPECT_FALSE(battle->HasOutcome());
    EXPECT_FALSE(system->state.isWin);
    EXPECT_EQ(battle->currWaveBattle, 0);
}

TEST_F(GameplayTest, theDeadPlayerMeetsNoNewZombies) {
    Load({{.number = 3}});
    FillPool();
    Begin();
    Seconds(1.1f);
    EXPECT_EQ(OnField().size(), 1);
    // The state holds the player by a more general type, and Die belongs to TestPlayer. Two of the
    // three zombies are still due at this moment and must stay away.
    static_cast<TestPlayer&>(*system->state.player).Die();
    Seconds(10);
    EXPECT_EQ(OnField().size(), 1);
}

/// The boss and all around him have to go, in any order.
TEST_F(GameplayTest, battlesOfBossesEnd) {
    constexpr int kBoss = 102;
    constexpr int kEscort = 2;
    const RovivuRecord walker = *ConfigManager::instance().configRovivu()->records.first();
    RovivuRecord rocky = walker;
    rocky.rovivuId = kBoss;
    rocky.rovivuType = std::uint16_t(RovivuModel::Rocky);
    Fill(ConfigManager::instance().configRovivu(), {walker, rocky});
    ConfigManager::instance().configBattle()->records.first()->bossID = kBoss;

    Handle<Dummy> boss;
    const auto begin = [&](bool hasBoss) {
        Load({{.number = kEscort, .every = 0}});
        FillPool();
        // Load makes this slot from the battle's bossID, but leaves it without a body. The body
        // has to be put in before Begin, or the battle starts without its boss.
        const Shared<RovivuSpawned>& waiting = battle->gamePlayWaves[0]->zombileBoss;
        ASSERT_TRUE(waiting);
        EXPECT_EQ(waiting->rovivuId, kBoss);
        if (hasBoss) {
            boss = create("Boss")->add<Dummy>();
            boss->isBoss = true;
            waiting->rovivuBase = boss;
        }
        Begin();
        Seconds(4);
    };
    // The boss dies before his escort, after it, or disappears without a death being reported. In
    // each case the outcome stays open while one of the escort still stands.
    for (const char* fate : {"first", "last", "destroyed"}) {
        SCOPED_TRACE(fate);
        begin(true);
        ASSERT_EQ(OnField().size(), 1 + kEscort);
        if (std::string_view(fate) == "first") Kill(boss);
        if (std::string_view(fate) == "destroyed") destroy(&boss->object());
        for (const Handle<Dummy>& zombie : OnField()) {
            Seconds(0.1f);
            EXPECT_FALSE(battle->HasOutcome());
            // A destroyed zombie leaves an empty handle, and the boss is passed over so that in
            // the second case he is the last to go.
            if (zombie && zombie != boss) Kill(zombie);
        }
        if (boss) Kill(boss);
        Seconds(1);
        EXPECT_TRUE(IsWon());
    }
    // The slot for the boss stays empty this time. The test kills nobody, yet the battle is won.
    begin(false);
    Seconds(1);
    EXPECT_TRUE(IsWon()) << "nobody to fight";
}

TEST_F(GameplayTest, theRaidDecidesWhoIsFought) {
    system->SetMissiontype(MissionType::RaidBoss);
    system->state.raidbossInfo = Shared<RaidbossRecord>::make();
    system->state.raidbossInfo->bossId = 901;
    system->state.raidbossInfo->battleId = system->state.curBattleIDSelect;
    // The raid table gets a copy of the ordinary battle, in which this test sets no boss. 901 can
    // therefore only come from raidbossInfo, which has to keep it.
    Fill(Tables().configBattleRaidBoss(), {*Tables().configBattle()->records.first()});
    battle->InitBattleData();
    EXPECT_EQ(battle->currBattle->bossID, 901);
    EXPECT_EQ(system->state.raidbossInfo->bossId, 901);
}

TEST_F(GameplayTest, theNearestBattleOfABossIsFound) {
    RovivuRecord rocky = *Tables().configRovivu()->records.first();
    rocky.rovivuId = 901;
    rocky.rovivuType = std::uint16_t(RovivuModel::Rocky);
    Fill(Tables().configRovivu(), {rocky});
    const auto against = [](int id, const char* text) {
        BattleConfig row;
        row.battleInfoID = id;
        row.bossID = 901;
        row.bossStr = text;
        return row;
    };
    Fill(Tables().configBattle(),
         {against(5, ""), against(10, "1;a"), against(20, "2;b"), against(30, "3;c")});
    // With 7 and 29 completed the answer is the last battle of this boss before them, 5 and 20,
    // even though 30 is nearer to 29. With 1 completed there is none before, and the answer is 10,
    // not 5. Completed battles add up from round to round, so the numbers have to rise.
    for (const auto& [won, nearest, text] : {std::tuple(1, 10, "1;a"), {7, 5, ""}, {29, 20, "2;b"}}) {
        User().battleCompleted.Add(won);
        EXPECT_EQ(Gameplay::GetBattleIdClosestWithZbType(RovivuModel::Rocky).battleInfoID, nearest);
        EXPECT_EQ(Gameplay::GetRaidBossStri(RovivuModel::Rocky), text);
    }
    // No row leads to a boss of this kind: the battle's id is then -1 and the text is null.
    EXPECT_EQ(Gameplay::GetBattleIdClosestWithZbType(RovivuModel::Troll).battleInfoID, -1);
    EXPECT_FALSE(Gameplay::GetRaidBossStri(RovivuModel::Troll));
}

/// Missions can bring their own places. The scene's come back when the battle is set up again.
TEST_F(GameplayTest, theLevelDesignMakesPlaces) {
    ConfigLevelInfoRecord level;
    level.Mission = 1;
    // Parts are divided by bars, each with a name before the colon and its entries behind it. Lost
    // names an object that isn't in the scene and has to be passed over.
    level.ExtentData =
        "ChangeShader:Floor,0;Lost,3|JumperPos:1,2,3;4,5,6|NavMeshLink:0,0,0,0,0,0_0,3,2,0,90,0";
    Fill(ConfigManager::instance().ConfigLevelInfo(), {level});
    ConfigLevelDesignPositionRecord jumper, walker, bat;
    jumper.ID = 1;
    walker.ID = 2;
    bat.ID = 3;
    jumper.Mission = walker.Mission = bat.Mission = 1;
    jumper.SpawnPoint = "1;2;3;90";
    jumper.JumpPoint = "4;2;3;45";
    jumper.AppearType = std::uint16_t(AppearanceType::Jump_Any_Height);
    jumper.ExtentData = "JumpAnyHeight:5,6,7;Summon:2,1";
    walker.SpawnPoint = "-1;0;8;180";
    bat.FlyingPath = "0;5;0|0;5;9|3;5;9";
    bat.ExtentData = "BoxArea:a*2,4,6*0,5,10";
    Fill(ConfigManager::instance().configLevelDesignPosition(), {jumper, walker, bat});
    ConfigManager::instance().configBattle()->records.first()->SpawnV2 = 2;

    Material plain(drawing().shaders().find("Legacy Shaders/Diffuse"));
    Mesh flat;
    List<Handle<MeshRenderer>> floors;
    for (const char* name : {"Floor", "Wall"}) {
        floors.add(create(name)->add<MeshRenderer>());
        floors.last()->mesh = flat;
        floors.last()->setMaterial(plain);
    }

    Load({});
    EXPECT_EQ(floors[0]->sharedMaterial()->shader(),
              drawing().shaders().find("Legacy Shaders/Diffuse - Hole"));
    EXPECT_EQ(floors[0]->sharedMaterial()->queue(), 2050);
    // ChangeShader names only Floor, so Wall keeps the material that both were given.
    EXPECT_EQ(floors[1]->sharedMaterial(), Handle<Material>(plain));
    // The jumper and the walker make a spawn point each. The bat has only a flying path and makes
    // none.
    ASSERT_EQ(battle->rovivuSpawnPoints.size(), 2);
    EXPECT_EQ(battle->GetSpawnPosition(1), Vector3(-1, 0, 8));
    const SpawnEntry entry = battle->getPositionComing(0, false, nullptr);
    EXPECT_EQ(entry.appearance, AppearanceType::Jump_Any_Height);
    // The fourth number of SpawnPoint is the angle, the first three are the place. JumpPoint has
    // the same form and becomes the way point, which the walker lacks.
    EXPECT_EQ(entry.rotate, 90);
    EXPECT_EQ(entry.wayPoint->position(), Vector3(4, 2, 3));
    EXPECT_FALSE(battle->getPositionComing(1, false, nullptr).wayPoint);
    EXPECT_EQ(battle->rovivuSpawnPoints[0]->component<RovivuPlacement>()->AppearJumpDistance, 6);
    EXPECT_EQ(JumperManager::Instance()->jumperPos.size(), 2);
    EXPECT_EQ(NavMeshLinkManager::Instance()->myNavMeshLinks.size(), 1);
    EXPECT_EQ(BatAreaManager::Instance()->GetBatAttackAreaPosWithIndex(1)->Size, Vector3(2, 4, 6));

    ConfigManager::instance().configBattle()->records.first()->SpawnV2 = 0;
    Load({});
    EXPECT_EQ(battle->rovivuSpawnPoints.size(), 3);
}

TEST_F(GameplayTest, equalRewardsAreAddedUp) {
    const auto gift = [](eTypeLuckyGift kind, int amount) {
        auto record = Shared<ConfigLuckyMissionGiftRecord>::make();
        record->typeGift = kind;
        record->number = amount;
        return record;
    };
    battle->AddTotalReward(gift(eTypeLuckyGift::GameMoney, 100));
    battle->AddTotalReward(gift(eTypeLuckyGift::PayMoney, 3));
    battle->AddTotalReward(gift(eTypeLuckyGift::GameMoney, 50));
    EXPECT_EQ(battle->totalReward.size(), 2);
    EXPECT_EQ(battle->GetRewardAmount(eTypeLuckyGift::GameMoney), 150);
    EXPECT_EQ(battle->GetRewardAmount(eTypeLuckyGift::Card), 0);

    // The limit looks at itemDrops and not at totalReward, which already holds 150. It may be
    // reached but not passed: 70 + 30 fits, 70 + 31 doesn't. Other kinds aren't held to it.
    battle->cashLimit = 100;
    EXPECT_FALSE(battle->CanAddItemDrop(eTypeGiftReward::GameMoney, 120));
    battle->itemDrops.add(gift(eTypeLuckyGift::GameMoney, 70));
    EXPECT_TRUE(battle->CanAddItemDrop(eTypeGiftReward::GameMoney, 30));
    EXPECT_FALSE(battle->CanAddItemDrop(eTypeGiftReward::GameMoney, 31));
    EXPECT_TRUE(battle->CanAddItemDrop(eTypeGiftReward::PayMoney, 1000));
}

TEST(CompletedWave, isToldOnceNobodyStands) {
    const LiveBattle live(2);
    Gameplay& battle = *Gameplay::instance();
    battle.SkipAllUnspawnedRovivusCurrentWave();
    const auto isTold = [] {
        // The notice is looked up at each call, since it may not exist before it is first shown.
        // Missing counts as not told.
        const auto notice = world().first<GuiWaveCompletedController>();
        return notice && notice->isShown.value_or(false);
    };
    int standing = 0;
    for (const Handle<RovivuBase>& zombie : QSystem::instance()->RovivuPool()->zombiesSpawned)
        standing += zombie && zombie->livingState == zombie->StateOnField();
    ASSERT_EQ(standing, 2);
    for (const Handle<RovivuBase>& zombie : QSystem::instance()->RovivuPool()->zombiesSpawned) {
        if (!zombie || zombie->livingState != zombie->StateOnField()) continue;
        // Asked before each death, so after the first of the two the wave must still count as
        // open.
        EXPECT_FALSE(isTold());
        battle.ReallyDead(zombie);
    }
    EXPECT_TRUE(isTold());
}

}  // namespace
