/*
 * Follows a single zombie from spawn through death and despawn into its next life, and checks that
 * nothing of the old life reaches the new one. The tests steer it by hand: Spawn starts a life,
 * Pass lets time run, and SetCurTotalHP together with Dead or a skill hit ends it. Later tests
 * leave the life cycle and check what the tables decide, such as hit points by row and mission or
 * the prefab path of a piece of equipment, and how a list is sorted by distance.
 */
#include <gtest/gtest.h>

#include <limits>

#include "config/ConfigManager.h"
#include "config/zombies/ConfigEquipment.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "tests/zombies/RovivuTest.h"
#include "zombies/RovivuUtils.h"
#include "zombies/base/Harm.h"
#include "zombies/body/RovivuHelper.h"

namespace QProject {

DESCRIBE(PlainRovivu, RovivuBase) {}

namespace {

// The largest double stands for hit points that don't run out. It is a real number, so the tests
// can still divide by it.
constexpr double kUnlimited = std::numeric_limits<double>::max();

using RovivuLifeTest = RovivuTest;

TEST_F(RovivuLifeTest, livesAndDiesAndLivesAnew) {
    zombie->Init(kDrifter, 1, nullptr, 1);
    const int firstLife = zombie->uuid;
    // A start that comes too early is refused but not forgotten: willStartAction keeps the wish
    // until the zombie is ready.
    EXPECT_FALSE(zombie->StartAction(kDrifter, AppearanceType::Normal, {1, 0, 2}, 4, 0)) << "not ready yet";
    EXPECT_TRUE(zombie->willStartAction);
    Spawn();
    EXPECT_EQ(zombie->livingState, RovivuLivingState::ROVIVU_LIVING);
    EXPECT_EQ(zombie->zbLevel, 3);

    int told = 0;
    zombie->OnDead = [&] { ++told; };
    zombie->SetCurTotalHP(0);
    zombie->Dead(RovivuPart::Head, AnimSkill::None, AnimStrength::Normal);
    // Two hits may both report the death. The second call must change nothing, or the deaths, the
    // callback and the 1000 lost hit points would be counted twice.
    zombie->Dead(RovivuPart::Head, AnimSkill::None, AnimStrength::Normal);
    EXPECT_EQ(deaths, 1);
    EXPECT_EQ(told, 1);
    EXPECT_EQ(game->state.totalRovivu_HPLost, 1000);

    // The body stays longer than the 0.5 passed here: after 1.2 seconds it is still dying, after
    // 1.4 it is gone.
    zombie->DeadDone(0.5f);
    Pass(1.2f);
    EXPECT_EQ(zombie->livingState, RovivuLivingState::ROVIVU_DYING);
    Pass(0.2f);
    EXPECT_EQ(zombie->livingState, RovivuLivingState::ROVIVU_DESPAWNED);

    Spawn();
    // Each life gets a higher uuid, so whoever kept the old number can tell that this is no longer
    // the same zombie.
    EXPECT_GT(zombie->uuid, firstLife);
    EXPECT_FALSE(zombie->isDead());
    EXPECT_EQ(zombie->CurTotalHP(), 1000);
    Pass(1);
    EXPECT_EQ(zombie->livingState, RovivuLivingState::ROVIVU_LIVING)
        << "nothing of the last life ends this one";
    // OnDead serves one death. It isn't set again for this life, so told stays at 1 while deaths
    // goes up to 2.
    zombie->Dead(RovivuPart::None, AnimSkill::None, AnimStrength::Normal);
    EXPECT_EQ(deaths, 2);
    EXPECT_EQ(told, 1) << "who asked for the last death isn't told of this one";
}

/// Nobody may fire at the rest while the list names a dead boss.
TEST_F(RovivuLifeTest, anOrdinaryKindThatLedTheMissionIsNoBossOnceDead) {
    // Death by shot and death by skill are reported in different ways, and both must take the
    // zombie off the boss list.
    for (const bool byShot : {true, false}) {
        Spawn();
        game->state.listBosses.add(Handle<RovivuBase>(zombie));
        if (byShot) {
            zombie->SetCurTotalHP(0);
            zombie->Dead(RovivuPart::Head, AnimSkill::None, AnimStrength::Normal);
        } else {
            SkillDamage blast;
            // Twice the 1000 hit points of the drifter, so that one blast is enough to kill.
            blast.damage = 2000;
            zombie->BeHitSkill(blast);
        }
        EXPECT_TRUE(zombie->isDeadAlready);
        EXPECT_FALSE(game->boss()) << byShot;
        zombie->DoDespawn();
    }
}

TEST_F(RovivuLifeTest, neverStaysOnTheFieldWithoutHitPoints) {
    Spawn();
    // Dead isn't called here. The zombie's own update has to notice that its hit points are below
    // zero and start the death itself.
    zombie->SetCurTotalHP(-5);  // poison that tells nobody
    Pass(0.1f);
    EXPECT_EQ(deaths, 1);
    Pass(4.5f);  // no animation ever reports its end
    EXPECT_EQ(zombie->livingState, RovivuLivingState::ROVIVU_DESPAWNED);
}

TEST_F(RovivuLifeTest, harmsEndWithTheLifeThatTheyHurt) {
    Spawn();
    zombie->harm.beingFire = zombie->harm.beingToxic = zombie->harm.beingToxicBoost = true;
    // Times far longer than the second that passes later: a harm that outlived DoDespawn would
    // still be running and would show in the hit points.
    zombie->harm.onFireTime = zombie->harm.onToxicTime = zombie->harm.onToxicBoostTime = 60;
    zombie->harm.onFireDamage = zombie->harm.onToxicDamage = zombie->harm.onToxicBoostDamage = 50;
    zombie->DoDespawn();
    Spawn();
    Pass(1);
    EXPECT_EQ(zombie->CurTotalHP(), 1000);
}

TEST_F(RovivuLifeTest, anUnknownZombieIsRefused) {
    // Emptied first, so that the message found below can only come from this spawn.
    log::theLog().clear();
    Spawn(4711);
    EXPECT_TRUE(zombie->isDespawned);
    EXPECT_FALSE(zombie->isStartedAction);
    EXPECT_TRUE(log::theLog().contains("There is no zombie 4711"));
}

TEST_F(RovivuLifeTest, hitPointsFollowTheRowAndTheMission) {
    struct Case {
        int id;
        MissionType mission;
        double total, head, body, limb;
    };
    // The mission changes the total alone: the mannequin goes from unlimited to 1 in a side
    // mission, while its head, body and limbs stay unlimited.
    for (const Case& expected :
         {Case{kDrifter, MissionType::Normal, 1000, 800, kUnlimited, 400},
          Case{kMannequin, MissionType::Normal, kUnlimited, kUnlimited, kUnlimited, kUnlimited},
          Case{kMannequin, MissionType::SideMission, 1, kUnlimited, kUnlimited, kUnlimited},
          Case{kFeather, MissionType::SideMission, 3, kUnlimited, kUnlimited, kUnlimited}}) {
        game->state.missionType = expected.mission;
        zombie->Init(expected.id, 1, nullptr, 0);
        // Compared as a ratio, since one fixed tolerance can't suit both a total of 1 and the
        // largest double.
        EXPECT_NEAR(zombie->totalHP / expected.total, 1, 1e-6);
        EXPECT_EQ(zombie->CurTotalHP(), zombie->totalHP);
        EXPECT_NEAR(zombie->curHeadHP / expected.head, 1, 1e-6);
        EXPECT_EQ(zombie->curBodyHP, expected.body);
        EXPECT_NEAR(zombie->curRLegHP / expected.limb, 1, 1e-6);
    }
}

TEST_F(RovivuLifeTest, theBarGetsItsLastEntryOnce) {
    Spawn();
    // Entries are shares of the total: 500 of 1000 gives 0.5 and 0 gives 0. At -3 the bar is
    // already empty, so no third entry follows.
    for (double left : {500.0, 0.0, -3.0}) {
        zombie->SetCurTotalHP(left);
        zombie->UpdateListHpShow();
    }
    ASSERT_EQ(zombie->listHpShow.size(), 2);
    EXPECT_EQ(zombie->listHpShow[0].value, 0.5f);
    EXPECT_EQ(zombie->listHpShow[1].value, 0);
}

TEST_F(RovivuLifeTest, equipmentLiesWhereItsKindSays) {
    auto equipment = Shared<ConfigEquipment>::make();
    // Rows 3 and 9 differ in their id alone, yet 9 is expected to be the pumpkin: for that one the
    // id outranks the type and source in its row. Id 77 has no row and yields the type None.
    equipment->LoadFromString(
        "EquipmentId\tEquipmentType\tSourceName\tHp\tDamage\tApplyBiasHealth\tIsImmortal\n"
        "3\t4\tDoor\t0\t0\t0\t0\n"
        "4\t5\tHelmet\t0\t0\t0\t0\n"
        "9\t4\tDoor\t0\t0\t0\t0\n");
    ConfigManager::instance().Store("_configEquipment", Hold(equipment));
    struct Case {
        std::uint16_t id;
        const char* path;
        EquipmentType type;
    };
    for (const Case& expected :
         {Case{3, "Prefab/Equipment/Shield/Door", EquipmentType::WoodenShield},
          Case{4, "Assets/AssetBundles/Equipments/Helmet", EquipmentType::ImmortalHat},
          Case{9, "Prefab/Equipment/Pumpkin/Rovivu_pumpkin_001", EquipmentType::EventHalloweenPumpkin},
          Case{77, "", EquipmentType::None}}) {
        const EquipmentSource source = RovivuHelper::GetEquipmentSourcePath(expected.id);
        EXPECT_EQ(source.path, expected.path);
        EXPECT_EQ(source.type, expected.type);
    }
}

TEST_F(RovivuLifeTest, sortsByDistance) {
    List<Handle<RovivuBase>> zombies;
    for (float way : {3.0f, 1.0f, 2.0f}) {
        zombies.add(create("Zombie")->add<PlainRovivu>());
        zombies.last()->object().setPosition({0, 0, way});
    }
    // The sort reorders the list in place, so the order of creation is kept here to name the
    // expected result.
    const List<Handle<RovivuBase>> given = zombies;
    // With false the farthest comes first: 3, 2, 1.
    RovivuUtils::SortRovivuByDistance(zombies, game->object(), false);
    EXPECT_EQ(zombies, (List<Handle<RovivuBase>>{given[0], given[2], given[1]}));
}

}  // namespace
}  // namespace QProject
