/*
 * Checks drones in a running battle: upgrade rows, the deploy and rest cycle, guns, missile
 * volleys, UAVs and wind walls, and also how armour wears. The Drones fixture pins a zombie with
 * enormous health in place, so that damage can be read from what it has lost, and brings a drone
 * by equipping it and then ordering the player to deploy it. Tests advance the battle themselves,
 * so what is set before a run and how long the run lasts decide the outcome. EveryDrone works
 * without that fixture: it starts the whole game in its own session and lets the bot play a
 * mission with the drone given as parameter.
 */
#include <gtest/gtest.h>

#include "battle/Gameplay.h"
#include "battle/drones/CaterpillarBullet.h"
#include "battle/drones/CaterpillarDrone.h"
#include "battle/drones/DroneButton.h"
#include "battle/drones/DroneManager.h"
#include "battle/drones/Eff_Drone.h"
#include "battle/drones/NormalDrone.h"
#include "battle/drones/UAVExplosion.h"
#include "battle/drones/UAVFireScout.h"
#include "battle/player/ArmorController.h"
#include "config/ConfigManager.h"
#include "config/drones/ConfigDrone.h"
#include "config/drones/ConfigUpgradeDrone.h"
#include "core/TimeScaleManager.h"
#include "data/weapons/OwnedDrones.h"
#include "engine/assets/Assets.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/physics/Collider.h"
#include "engine/routine/Timers.h"
#include "engine/sound/SoundSource.h"
#include "engine/ui/Control.h"
#include "tests/drones/DroneBattle.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {
namespace {

// Both bases have a Run, since testing::Test declares a private one, so the using-declaration has
// to pick the one that advances the battle.
class Drones : public testing::Test, public KindBattle {
protected:
    using KindBattle::Run;
    static constexpr double kTough = 1e9;
    static constexpr int kSniper = 17;
    static constexpr double kOnHead = 1.5;  ///< what a zombie makes of a hit there

    // Gives a point at floor level, measured from the player's eye. The view direction is
    // flattened and normalised first, so looking up or down doesn't shorten the distance:
    // Ahead(14, 0.8f) lies 14 in front and 0.8 to the right.
    Vector3 Ahead(float way, float aside = 0) const {
        const SceneObject& eye = player()->object();
        return eye.position() + eye.forward().withY(0).normalized() * way + eye.right() * aside +
               Vector3::down() * PlayerController::PlayerStandHeight;
    }

    /// A zombie that stays where it is put, and that no drone can kill.
    Handle<RovivuBase> Stand(const Vector3& place) {
        const Handle<RovivuBase> zombie = Spawn(101);
        Run(1);
        const auto entry = Shared<RovivuSpawned>::make();  // drones look for their targets in the waves
        entry->rovivuBase = zombie;
        entry->rovivuTrans = zombie->object();
        battle().gamePlayWaves.first()->rovivuList.add(entry);
        // The place is set again late in each frame, which undoes whatever the zombie's own
        // movement did in that frame.
        each(zombie, Moment::Late, [zombie, place] { zombie->object().setPosition(place); });
        // Total, body and head health are raised together, as a low value left in one of them
        // could still let the zombie die. Lost counts down from the same number.
        zombie->totalHP = zombie->curBodyHP = zombie->curHeadHP = kTough;
        zombie->SetCurTotalHP(kTough);
        Run(0.1f);
        return zombie;
    }
    static double Lost(const Handle<RovivuBase>& zombie) { return kTough - zombie->CurTotalHP(); }

    Handle<BaseDrone> Deploy(int droneId) {
        const Handle<BaseDrone> drone = BringDrone(droneId);
        session.frames(2);
        player()->DroneAttack();
        return drone;
    }

    // Starts a UAV by itself, without equipping it, and returns its explosion part. The scout sits
    // on the same object, so a test can get it from there. The upgrade row is the one for drone 1
    // at level 1, whichever model is named.
    Handle<UAVExplosion> LaunchUav(const std::string& name, float duration) {
        // The duration and damage rate belong to the skin of the gun in hand, so they are set
        // before the scout is initialised. A test that wants another gun has to call Hold first.
        player()->gun->skin.UAVFireScoutShootDuration = duration;
        player()->gun->skin.UAVFireScoutDamageRate = 2.5f;
        const auto scout = world().copy(load<SceneObject>("Drones/" + name))->component<UAVFireScout>();
        const Shared<UpgradeDroneRecord> row = Tables().configUpgradeDrone()->GetConfigByIdLevel(1, 1);
        Handle<BaseDrone>(scout)->Init(player(), *row);
        scout->Restart(Vector3::up() * 0.25f);
        return scout->object().component<UAVExplosion>();
    }

    void Wall(const Vector3& place) {
        const Handle<SceneObject> wall = create("Wall");
        wall->setLayer(kLayerWall);
        // The wall is turned to face the player and is only 0.02 deep, so the given place is
        // practically its distance, while its 30 by 30 face leaves no short way round.
        wall->place(place, Quaternion::lookRotation(player()->object().forward().withY(0)));
        wall->add<BoxCollider>()->setSize({30, 30, 0.02f});
    }
    // The gun has to be in the inventory and in slot 0 before the first slot is loaded. The run
    // afterwards gives the change of weapon time to finish.
    void Hold(int gunId) {
        User().Inventory().set(gunId, 1);
        User().EquipedItems().set(0, gunId);
        player()->gun->LoadAndInitGunFirstSlot();
        Run(1.5f);
    }
    static int MissilesOut() { return world().all<CaterpillarBullet>().size(); }
};

TEST_F(Drones, levelsWithoutARowAreWorkedOutFromTheHighest) {
    ConfigUpgradeDrone upgrades;
    // The columns that all rows share. Only the drone, the level and the damage differ, which
    // keeps the sums below easy to follow.
    const std::string same = "\t0\t0\t0\t0\t0\t1\t5\t9\t9\tx\t100\t3\t0\t1\t10\t20\n";
    upgrades.LoadFromString("head\n1\t1\t5" + same + "1\t10\t50" + same + "2\t10\t50" + same + "3\t1\t5" +
                            same);
    Tables().configUpgradeDroneLoopInfi()->LoadFromString(
        "head\n1\t10\t2\t0\t1\t1.5\t-2\t1\t0\t0\t0\n2\t2000000000\t0\t0\t0\t-30\t0\t0\t0\t0\t0\n");

    // Level 13 is three steps above the highest row, level 10: price 100 + 3 * 10 = 130, normal
    // parts 3 + 3 * 2 = 9, damage 50 + 3 * 1.5 = 54.5.
    const Shared<UpgradeDroneRecord> beyond = upgrades.GetConfigByIdLevel(1, 13);
    EXPECT_EQ(std::tuple(beyond->level, beyond->price, beyond->normalPart, beyond->specialPart),
              std::tuple(13, 130, 9, 4));
    EXPECT_EQ(std::tuple(beyond->damage, beyond->delayTime, beyond->deployTime),
              std::tuple(54.5f, 5.0f, 23.0f));
    // A row that was worked out is kept, so asking again gives the same object.
    EXPECT_EQ(upgrades.GetConfigByIdLevel(1, 13), beyond);
    // A gap below the highest row is filled by stepping down from it, not by interpolating: 50 - 8
    // * 1.5 = 38, although level 1 has 5.
    EXPECT_EQ(upgrades.GetConfigByIdLevel(1, 2)->damage, 38);
    // 100 + 3 * 2,000,000,000 doesn't fit an int and is held at its maximum.
    EXPECT_EQ(upgrades.GetConfigByIdLevel(2, 13)->price, 2'147'483'647);
    // 50 - 3 * 30 is negative, and the result is the int maximum here too, which a float rounds up
    // to 2,147,483,648.
    EXPECT_EQ(upgrades.GetConfigByIdLevel(2, 13)->damage, 2'147'483'648.0f);
    // Drone 3 does have a row for level 1 but no step values, so its level 2 can't be worked out.
    // The other two ids have no rows at all.
    for (const int withoutRows : {0, 3, 9}) EXPECT_FALSE(upgrades.GetConfigByIdLevel(withoutRows, 2));
}

TEST_F(Drones, nobodyHasOneUnlessItIsEquipped) {
    EXPECT_FALSE(player()->drone);
    EXPECT_FALSE(world().first<DroneButton>(Include::Inactive));
    // An id without a drone gives an empty handle.
    EXPECT_FALSE(BringDrone(77));
}

TEST_F(Drones, itsKeyDeploysItAndAfterItsTimeItRestsOutOfSight) {
    const Handle<BaseDrone> drone = BringDrone(kWatchdog);
    // Four seconds of action and ten of rest: the drone is out until second 4 and can be called
    // again after second 14.
    drone->droneActiveTime = 4;
    drone->droneCooldownTime = 10;
    const auto press = [&] {
        input().injectKey(Key::E, true);
        input().injectKey(Key::E, false, 1);
        session.frames(3);
    };
    session.frames(3);
    EXPECT_EQ(drone->object().position(), BaseDrone::HIDDEN_PLACE);
    press();
    ASSERT_EQ(drone->smStatus.cur_state, BaseDrone::STATE_DRONE_ACTIVATED);
    Run(3.8f);
    EXPECT_TRUE(drone->canAttack);
    EXPECT_LT(distance(drone->object().position(), player()->object().position()), 5);
    // About 9.8 seconds after the first press the drone is still resting, so the key must have no
    // effect. The 4.3 seconds that follow lead past second 14.
    Run(6);
    press();
    EXPECT_EQ(drone->smStatus.cur_state, BaseDrone::STATE_DRONE_COOLDOWN);
    EXPECT_EQ(drone->object().position(), BaseDrone::HIDDEN_PLACE) << "it doesn't creep back";
    Run(4.3f);
    press();
    EXPECT_EQ(drone->smStatus.cur_state, BaseDrone::STATE_DRONE_ACTIVATED);
}

TEST_F(Drones, theGunFiresAtItsRateWithinItsRangeAndStopsWhenThePlayerDies) {
    const Handle<RovivuBase> zombie = Stand(Ahead(11));
    const Handle<BaseDrone> drone = Deploy(kWatchdog);
    EXPECT_DOUBLE_EQ(drone->dmg, player()->gun->damage * 1.005) << "half a percent at the player's level 2";
    // The zombie stands about 11 away, so nothing is in range. The timer runs past the delay
    // without being reset.
    drone->AttackRange = 1;
    drone->delayPerShot = 0.5f;
    Run(4);
    EXPECT_EQ(Lost(zombie), 0);
    EXPECT_GT(drone->timerGun, 1) << "the shot stays due";

    drone->AttackRange = 20;
    int shots = 0;
    // The condition only counts and then yields false, so the run lasts its full 2.9 seconds. A
    // frame in which the timer stands at 0 is one in which a shot was fired.
    RunUntil([&] { return shots += drone->timerGun == 0, false; }, 2.9f);
    // The shot that was due goes off at once and the others follow every half second: 0, 0.5, 1,
    // 1.5, 2 and 2.5.
    EXPECT_EQ(shots, 6);
    // Half of the six shots must do full damage; the rest may miss.
    EXPECT_GE(Lost(zombie), 3 * drone->dmg);
    EXPECT_EQ(zombie->LastDamageDealer.id(), drone.id());

    player()->DeactiveEquipedDrone();
    const double lost = Lost(zombie);
    Run(2);
    EXPECT_EQ(Lost(zombie), lost);
    EXPECT_TRUE(drone->smoke->isActive());
}

TEST_F(Drones, onlyASlowGunsHeavyBulletsAreLessenedForThem) {
    constexpr int kShotgun = 7, kBees = 27;
    // The drone's damage comes from the gun in hand, so the gun is changed before the drone is
    // brought anew.
    for (const int gun : {kSniper, kShotgun, kBees}) {
        Hold(gun);
        const double ofItsDamage = BringDrone(kWatchdog)->dmg / player()->gun->damage;
        EXPECT_EQ(ofItsDamage < 1, gun == kSniper) << gun;
    }
}

TEST_F(Drones, aWallPullsThePatrolPointsIn) {
    const Handle<BaseDrone> drone = Deploy(kWatchdog);
    // The difference of two floor points leaves just the flat unit vector of the view, so the dot
    // product below is a distance along it.
    const Vector3 eye = player()->object().position(), ahead = (Ahead(1) - Ahead(0));
    Wall(eye + ahead * 0.5f);
    drone->PrepairPatrolPos();
    // With a wall half a unit in front, each patrol point has to lie more than 0.3 behind the
    // player.
    for (const Vector3& point : drone->patrolPos) EXPECT_LT(dot(point - eye, ahead), -0.3f);
}

TEST_F(Drones, aVolleyHasSixMissilesForEachSpineAndEachDoesItsDamage) {
    const Handle<RovivuBase> zombie = Stand(Ahead(10));
    const Handle<BaseDrone> drone = Deploy(kHornet);
    ASSERT_TRUE(RunUntil([] { return MissilesOut() > 0; }, 8));
    // Six missiles from each of two spines.
    EXPECT_EQ(MissilesOut(), 12);
    // Stops the drone, so that no second volley mixes with the first while the missiles land.
    player()->DeactiveEquipedDrone();
    Run(4);
    // Works out the number of head hits. Twelve hits do 12 times the damage, and one on the head
    // adds half as much again: a loss of 13 times the damage means two head hits. The result must
    // be a whole number from 0 to 5.
    const double atHead = (Lost(zombie) / drone->dmg - 12) / (kOnHead - 1);
    EXPECT_NEAR(atHead, std::clamp(std::round(atHead), 0.0, 5.0), 0.001);
    // After the volley no copy from the gun's pool may still be out.
    EXPECT_EQ(player()->gun->spawnPool->copiesOut().size(), 0);
}

TEST_F(Drones, missilesBurstAtAWallWithoutHarm) {
    const Handle<RovivuBase> zombie = Stand(Ahead(12));
    Deploy(kHornet);
    ASSERT_TRUE(RunUntil([] { return MissilesOut() > 0; }, 8));
    // Raised only once the missiles are in the air, between the player and the zombie at 12, so
    // they already have a target behind the wall.
    Wall(Ahead(9));
    Run(2.5f);
    EXPECT_EQ(MissilesOut(), 0);
    EXPECT_EQ(Lost(zombie), 0);
}

TEST_F(Drones, theUavScoutsThenStrikesAllAroundOnceAndCanBeLaunchedAgain) {
    // Two zombies stand close enough together for one blast to reach both; the third stands well
    // short of them and to the side.
    const Handle<RovivuBase> target = Stand(Ahead(14)), beside = Stand(Ahead(14, 0.8f));
    const Handle<RovivuBase> apart = Stand(Ahead(8, 2));
    Hold(kSniper);
    // The fraction is cut off before the head bonus applies: a gun damage of 101 would give 252.5,
    // then 252, then 378.
    const double strike = std::trunc(player()->gun->damage * 2.5) * kOnHead;
    const Handle<UAVExplosion> uav = LaunchUav("UAV_Normal", 3);
    const Handle<UAVFireScout> scout = uav->object().component<UAVFireScout>();
    ASSERT_TRUE(RunUntil([&] { return uav->isFire; }, 3.1f));
    EXPECT_GT(Lost(target) + Lost(beside) + Lost(apart), 0) << "its gun has fired";
    // Noted once the gun phase has ended, so that the strike can be measured apart from the shots.
    const double before[] = {Lost(target), Lost(beside), Lost(apart)};

    TimeScaleManager::SetTimeScale(0);
    // One frame goes by before the position is noted, so that the new time scale has taken hold.
    session.frame();
    const Vector3 paused = uav->object().position();
    session.frames(10);
    EXPECT_EQ(uav->object().position(), paused);
    TimeScaleManager::SetTimeScale(1);

    ASSERT_TRUE(RunUntil([&] { return !uav->object().isActive(); }, 5));
    EXPECT_EQ(Lost(target) - before[0], strike);
    EXPECT_EQ(Lost(beside) - before[1], strike);
    EXPECT_EQ(Lost(apart), before[2]);
    EXPECT_FALSE(uav->audioSrc1->isPlaying());

    // A UAV that has exploded is inactive and without its mesh. Both have to come back when the
    // same object is launched again.
    uav->object().setActive(true);
    scout->Restart({});
    EXPECT_TRUE(uav->mesh->isActive());
    EXPECT_TRUE(RunUntil([&] { return uav->hasDoDmg; }, 8));
}

TEST_F(Drones, aUavWithoutZombiesHoversAndExplodesThreeAndAHalfSecondsLater) {
    const Handle<UAVExplosion> uav = LaunchUav("UAV_Caterpillar", 0.5f);
    uav->rangeRotation = 0.4f;  // or it may touch the ceiling
    // Half a second of scouting and 3.5 more make 4: nothing yet at 3.9, done at 4.1.
    Run(3.9f);
    EXPECT_FALSE(uav->hasDoDmg);
    Run(0.2f);
    EXPECT_TRUE(uav->hasDoDmg);
}

TEST_F(Drones, theTinyDroneExplodesAtItsZombieAndGoesBackToThePool) {
    const Handle<RovivuBase> zombie = Stand(Ahead(8));
    const Handle<SceneObject> tiny =
        player()->gun->PoolSpawn(load<SceneObject>("Drones/Eff_Drone"), player()->object().position());
    tiny->component<Eff_Drone>()->StartFly(player()->gun, zombie, 500, DamageType::PAW);
    // Still on its way after 0.4 seconds. The damage must come on arrival, not at launch.
    Run(0.4f);
    EXPECT_EQ(Lost(zombie), 0);
    Run(1);
    EXPECT_GT(Lost(zombie), 0);
    EXPECT_FALSE(tiny->isActive());
}

TEST_F(Drones, anOwnedDroneRaisesAWindWallThatHurts) {
    const Handle<RovivuBase> zombie = Stand(Ahead(4));
    EXPECT_EQ(DroneManager::Instance()->DroneSkills.windWallRate, 0);
    const Shared<DroneConfig> mastiff = Tables().configDrone()->GetConfigByID(kMastiff);
    // The wind wall rate stays at 0 until the drone is owned and brought. The drone isn't sent to
    // attack here, so the loss comes from the wind wall.
    OwnedDrones::Add(*mastiff);
    BringDrone(kMastiff);
    EXPECT_GT(DroneManager::Instance()->DroneSkills.windWallRate, 0);
    player()->StartSkinSkill(DamageType::WindWall, zombie, 10, zombie->object().position());
    Run(8);
    EXPECT_GT(Lost(zombie), 0);
}

TEST_F(Drones, aRuleThatFillsTheArmourWearsNothingDown) {
    User().armor.set(1, {1, 90});
    const Handle<ArmorController> armour = create("Worn")->add<ArmorController>();
    armour->Init(1);
    armour->ReduceDame(50);
    // 12% of 50 is 6, which takes the durability from 90 to 84.
    EXPECT_EQ(User().armor.at(1).durability, 84) << "12% of the hit";
    Gameplay::instance()->specialMissionType = SpecialMissionType::OVER_NURTURED;
    armour->Init(1);
    // Armour is lowered to 30 so that the next hit would have something to wear down, yet under
    // this mission rule the stored 84 stays.
    armour->SetCurrentArmor(30);
    armour->ReduceDame(50);
    EXPECT_EQ(User().armor.at(1).durability, 84);
}

TEST_F(Drones, gunAndDroneShareTheWaitOfTheirWindWalls) {
    DroneManager::DroneSkill& skill = DroneManager::Instance()->DroneSkills;
    // With a rate of 0 there is no wind wall and no wait begins, so the next call can succeed at
    // once. That success starts the wait which makes the following call fail, as no time passes in
    // between.
    EXPECT_FALSE(skill.HasWindWallSkill());
    skill.windWallRate = 100;
    skill.windWallDelayMin = 5;
    EXPECT_TRUE(skill.HasWindWallSkill());
    EXPECT_FALSE(skill.HasWindWallSkill());
    // Once the gun has a rate of its own, the wait is kept on the gun's timer, which is still free
    // here. The drone's delay of 5 seconds is then put on it.
    player()->gun->skin.WindWallRate = 1;
    EXPECT_TRUE(skill.HasWindWallSkill());
    EXPECT_EQ(player()->gun->windWallTimerCount, TimeScaleManager::ScaledTime() + 5);
}

class EveryDrone : public testing::TestWithParam<int> {};

TEST_P(EveryDrone, theBotWinsWithItsHelpAndNothingStaysBehind) {
    ErrorWatch errors;
    Session session;
    const auto runUntil = [&](const std::function<bool()>& done) {
        // The frame limit turns a game that hangs into a failed assertion instead of an endless
        // loop.
        for (int frame = 0; frame < 20'000 && !done(); ++frame) session.frame();
        return done();
    };
    scenes().load("Splash");
    const auto& bot = PlayerAutoPlay::ofMainPlayer();
    bot->isAutoPlayBattle = bot->isAutoProcessMission = true;
    ASSERT_TRUE(runUntil([&] {
        // Set again in each frame from the moment the system exists, because the drone has to be
        // equipped before the battle sets up its player.
        if (QSystem::instance()) User().equippedDrone = GetParam();
        return bool(world().first<BaseDrone>());
    }));

    const Handle<BaseDrone> drone = world().first<BaseDrone>();
    bool hasHit = false;
    ASSERT_TRUE(runUntil([&] {
        // Only the last dealer of damage is kept on a zombie, and others overwrite it, so it is
        // looked at after each frame and a match is remembered.
        for (const Handle<RovivuBase>& zombie : world().all<RovivuBase>())
            hasHit = hasHit || zombie->LastDamageDealer.id() == drone.id();
        return Gameplay::instance()->HasOutcome();
    }));
    EXPECT_TRUE(Gameplay::instance()->showwingame);
    EXPECT_TRUE(hasHit);

    const Handle<SceneObject> ofScene = world().find("Battle");
    // The handle turns false when the object is destroyed, which shows that the scene has gone.
    // Inactive objects count in the checks below, so pooled missiles may not remain either.
    ASSERT_TRUE(ofScene && runUntil([&] { return !ofScene; })) << "the scene is left";
    EXPECT_FALSE(drone);
    EXPECT_FALSE(world().first<CaterpillarBullet>(Include::Inactive));
    EXPECT_FALSE(world().first<DroneButton>(Include::Inactive));
    EXPECT_FALSE(world().first<DroneManager>(Include::Inactive));
}

INSTANTIATE_TEST_SUITE_P(Shipped, EveryDrone, testing::Values(kWatchdog, kMastiff, kHornet));

}  // namespace
}  // namespace QProject
