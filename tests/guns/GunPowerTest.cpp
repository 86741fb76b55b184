/*
 * Compares what guns and drones do in play with what their numbers promise. StrengthOf fires whole
 * clips at a Dummy that can't be worn down and divides the loss per second by the computed power;
 * the other tests watch how boosters, the cursed mission and reloads change damage, rate and
 * health. The drone test first finds the gun that helps a drone most in a battle of its own, then
 * lets the drone fight a boss alone.
 */
#include <gtest/gtest.h>

#include "battle/drones/BaseDrone.h"
#include "battle/drones/DroneManager.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/shots/FastCollider.h"
#include "battle/weapons/special/BrokenThorController.h"
#include "battle/weapons/special/smoke/SmokeHorizonGun.h"
#include "config/ConfigManager.h"
#include "config/drones/ConfigDrone.h"
#include "config/drones/ConfigUpgradeDrone.h"
#include "config/missions/ConfigBattle.h"
#include "config/weapons/ConfigWeapon.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/weapons/GunSystem.h"
#include "data/weapons/PowerCalculate.h"
#include "engine/object/World.h"
#include "engine/routine/Timers.h"
#include "engine/time/Clock.h"
#include "flow/battle/ControlResult.h"
#include "flow/battle/Popup_ReviveView.h"
#include "tests/guns/EveryGun.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {
namespace {

// Far beyond what a test's fire can take, yet a double still keeps differences much smaller than 1
// at this size.
constexpr double kTough = 1e12;
constexpr int kMagnums = 3, kRifle = 10, kBeam = 23, kSpray = 24, kVulcan = 26, kBee = 27;

/// Stays there, whatever strikes it, and loses no limb.
Handle<RovivuBase> Dummy(GunBattle& battle, float away) {
    const Vector3 place = {0, 0, away};
    const Handle<RovivuBase> zombie = battle.Stand(place, kTough);
    // Limbs have hit points of their own, apart from the total that Stand sets.
    zombie->curLArmHP = zombie->curRArmHP = zombie->curLLegHP = zombie->curRLegHP = kTough;
    // Put back late in the frame, after the frame's pushes and steps, so the distance stays the
    // same for the whole measurement.
    each(zombie, Moment::Late, [zombie, place] { zombie->object().setPosition(place); });
    return zombie;
}

/// From a full clip to the next one. The beam gun has its heat for that.
bool FireOneTurn(GunBattle& battle) {
    // Limits each of the two waits, first for the clip to run out and then for the reload or
    // cooling to end. False means that one of them took longer.
    constexpr float kLongest = 20;
    GunController& gun = battle.gun();
    const auto isUsedUp = [&] {
        return gun.brokenThor ? gun.brokenThor->IsOverHeat : gun.handStatus == TwoHandStatus::Reloading;
    };
    return battle.RunUntil(isUsedUp, kLongest) && battle.RunUntil([&] { return !isUsedUp(); }, kLongest);
}

/// What a zombie loses in a second of steady fire, in parts of what the gun's power promises. No shot strays,
/// for that lies with the player.
double StrengthOf(GunBattle& battle, int gunId) {
    // Only whole turns are counted, so reloads weigh as they do in steady play. With turns of 6
    // seconds, the fourth starts at 18 and the measurement ends at 24.
    constexpr float kWhereTheyStrike = 3, kLeastTime = 20;
    GunBattle::TakeGun(gunId);
    battle.Run(1.5f);
    GunController& gun = battle.gun();
    // Hold isn't used here because it would also take away critical hits, which belong to the
    // gun's strength. Only spread and instant kills by head shots are removed.
    gun.maxRadius = gun.curRadius = 0;
    gun.gunConfig->instantKillOnHeadRate = 0;
    const Handle<RovivuBase> zombie = Dummy(battle, kWhereTheyStrike);
    battle.AimAt(*zombie);

    const double before = zombie->curTotalHP();
    const float start = clock().timeSinceSceneLoad();
    const auto time = [&] { return clock().timeSinceSceneLoad() - start; };
    battle.Trigger(true);
    while (time() < kLeastTime) {
        // An ASSERT can't stand in a function that returns a value; the exception fails the test
        // instead of looping on.
        if (!FireOneTurn(battle)) throw Error("the gun is never reloaded");
    }
    // A loss of 30000 in 24 seconds is 1250 a second. With a power of 1000 and a weight of 1.25
    // the result is 1, exactly what was promised.
    const double lost = (before - zombie->curTotalHP()) / double(time());
    return lost / GunSystem::Instance()->powerCalculate().GetFinalPower() /
           double(Tables().configItem()->GetConfigByID(gunId)->dpsWeight);
}

TEST_P(EveryGun, hurtsAsMuchAsItsPowerPromises) {
    GunBattle battle;
    const double strength = StrengthOf(battle, GetParam().id);
    // Half to double the promise is accepted, which leaves room for chance and for the different
    // ways guns fire.
    EXPECT_GT(strength, 0.5);
    EXPECT_LT(strength, 2);
}

TEST(GunPower, aSpinningSprayIsStrongerButNotTooStrong) {
    GunBattle battle;
    int step = 0;
    // Hooked in before StrengthOf takes the spray, so the cast skips the frames in which another
    // gun is held.
    each(battle.player(), Moment::Frame, [&] {
        // Turns a drag of length 100 by 50 degrees a frame, a full circle in a little over seven
        // frames.
        const Vector3 drag = Quaternion::euler(0, 0, float(++step) * -50) * Vector3(100, 0, 0);
        if (const auto spray = battle.gun().CurrentGun.as<SmokeHorizonGun>())
            spray->AnalogHandler(drag.xy(), false);
    });
    const double strength = StrengthOf(battle, kSpray);
    EXPECT_GT(strength, 1);
    EXPECT_LT(strength, 2);
}

TEST_P(EveryGun, countsNoMoreHeadShotsThanBullets) {
    GunBattle battle;
    battle.Hold(GetParam().id);
    const Handle<RovivuBase> zombie = Dummy(battle, 5);
    const Vector3 head = zombie->headPart->fastCollider->GetWorldCenter();
    battle.player()->SetPlayerRotation(Quaternion::lookRotation(head - battle.player()->object().position()));
    battle.Run(0.5f);
    battle.Trigger(true);
    battle.Run(3);
    battle.Trigger(false);
    // One bullet of this type may count up to seven head shots: 10 bullets allow 70, where other
    // guns are allowed 10.
    const int rays = battle.gun().CurrentGunType() == GunType::SmokingHorizon ? 7 : 1;
    EXPECT_LE(ControlResult::headshotCount(), ControlResult::shotBulletCount() * rays);
}

TEST_P(EveryGun, staysFasterAndWeakerAfterAReloadButNotAfterAChange) {
    GunBattle battle;
    GunBattle::TakeGun(GetParam().id);
    battle.Run(1.5f);
    GunController& gun = battle.gun();
    // Compares with the originals of whatever gun is held now, so the same check serves after the
    // change. The fire rate is cut to a whole number: 75 at a factor of 0.5 gives 37.
    const auto expect = [&](double factor) {
        EXPECT_EQ(gun.fireRate, int(gun.originalFirerate * factor));
        EXPECT_DOUBLE_EQ(gun.damage, gun.originalDamage * factor);
        EXPECT_FLOAT_EQ(gun.fatalPercent, gun.originalFatalPercent * float(factor));
    };
    expect(1);
    gun.UpdateFireRate(0.5);
    gun.UpdateFireDamage(0.5f);
    gun.UpdateCriticalRate(0.5f);
    EXPECT_TRUE(battle.FireOnce());
    // Called directly, so the factors are tested against the end of a reload without waiting for
    // one.
    gun.ReloadDone();
    battle.Run(0.5f);
    expect(0.5);
    MainUIEvent::instance()->BtnChangeGunOnClick();
    ASSERT_TRUE(battle.RunUntil([&] { return gun.gunID != GetParam().id; }, 5));
    expect(1);
}

TEST(GunPower, spraysAndBarrelsHurtAsFastAsTheyFire) {
    for (const int id : {kSpray, kVulcan}) {
        GunBattle battle;
        battle.Hold(id);
        const Handle<RovivuBase> zombie = Dummy(battle, 3);
        battle.AimAt(*zombie);
        // The first half second isn't measured, which gives the gun time to get up to speed. The
        // trigger isn't let go, so the second measurement continues the same fire.
        const auto lostInASecond = [&] {
            battle.Trigger(true);
            battle.Run(0.5f);
            const double before = zombie->curTotalHP();
            battle.Run(1);
            return before - zombie->curTotalHP();
        };
        const double plain = lostInASecond();
        // A smaller value means faster fire: half of it should about double the loss, and 1.5
        // times is the least accepted.
        battle.gun().UpdateFireRate(0.5);
        EXPECT_GT(lostInASecond(), 1.5 * plain) << id;
    }
}

TEST(GunPower, boostersMakeTheFlyingBeeStrongerToo) {
    GunBattle battle;
    battle.Hold(kBee);
    const Handle<RovivuBase> zombie = Dummy(battle, 3);
    battle.AimAt(*zombie);
    const auto lostByAShot = [&] {
        const double before = zombie->curTotalHP();
        EXPECT_TRUE(battle.FireOnce());
        // The shot needs time to fly to the zombie and strike.
        battle.Run(3);
        return before - zombie->curTotalHP();
    };
    const double plain = lostByAShot();
    battle.gun().DamageRate = 2;
    EXPECT_GT(lostByAShot(), 1.8 * plain);
}

/// "Each shot costs health, each reload gives it back."
TEST(GunPower, halfOfTheBulletsCostHalfOfTheHealth) {
    for (const int id : {kRifle, kMagnums}) {
        GunBattle battle;
        battle.Hold(id);
        GunController& gun = battle.gun();
        battle.battle().specialMissionType = SpecialMissionType::THE_CURSED_BOND;
        // A double gun has a second clip for the left hand; without it, half of the bullets would
        // be misjudged.
        const auto left = [&] { return gun.curBullet() + (gun.isDoubleGun() ? gun.curBulletLeft() : 0); };
        const int full = left();
        const double before = battle.damageTaken;
        battle.Trigger(true);
        ASSERT_TRUE(battle.RunUntil([&] { return left() <= full / 2; }, 20));
        // As a share of full health: when 15 of 30 bullets are gone, the loss must lie between
        // 0.44 and 0.56.
        const double lost = (battle.damageTaken - before) / battle.player()->maxHP();
        EXPECT_NEAR(lost, 0.5, 0.06) << id;
    }
}

TEST(GunPower, theBeamGivesTheHealthBackWhenItHasCooledFromOverheating) {
    GunBattle battle;
    battle.Hold(kBeam);
    GunController& gun = battle.gun();
    gun.ApplyTheCursedBondEffect(0.5);
    battle.Trigger(true);
    ASSERT_TRUE(battle.RunUntil([&] { return gun.brokenThor->IsOverHeat; }, 10));
    // Let go at the moment of overheating, so the gun can cool. It must not count as full yet, but
    // must within ten seconds.
    battle.Trigger(false);
    EXPECT_FALSE(gun.IsFullBullets());
    EXPECT_TRUE(battle.RunUntil([&] { return gun.IsFullBullets(); }, 10));
}

// --- Drones -----------------------------------------------------------------------------------------------

/// The gun whose bullets make it hurt most. Which one that is doesn't depend on the player's power.
int StrongestGunFor(int droneId) {
    GunBattle battle;
    User().equippedDrone = droneId;
    battle.player()->InitDrone();
    const auto level = DroneManager::Instance()->IngameUpgradeConfigs.get(battle.player()->playerId);
    std::pair<double, int> strongest;
    for (const auto& gun : Tables().configItem()->GetAllConfig()) {
        GunBattle::TakeGun(gun->idItem);
        battle.Run(0.1f);
        // Init is repeated for each gun, since the drone's damage is worked out there from the gun
        // then held.
        battle.player()->drone->Init(battle.player(), *level);
        // Pairs compare by damage first; at equal damage the higher id wins.
        strongest = std::max(strongest, {battle.player()->drone->dmg, gun->idItem});
    }
    return strongest.second;
}

TEST(GunPower, noDroneWinsAgainstABossWhileThePlayerOnlyStandsThere) {
    constexpr int kOldSalt = 45, kMostFrames = 60 * 180;
    for (const int droneId : {1, 2, 3}) {
        // Found before this round's own session is made; the battle used for it has ended by then.
        const int gun = StrongestGunFor(droneId);
        const ErrorWatch errors;
        const GunBattle::Quiet quiet;
        Session session;
        scenes().load("Splash");
        // An easy battle comes first, because the gun can only be taken with a player present.
        // Gun, power and drone are then in place when the boss battle begins.
        ASSERT_TRUE(GunBattle::Begin(session, 1));
        const auto row = QSystem::instance()->GetConfigByID(kOldSalt, MissionType::Normal);
        GunSystem::Instance()->ForcePowerNear(row->PowerAsked());
        GunBattle::TakeGun(gun);
        User().equippedDrone = droneId;
        ASSERT_TRUE(GunBattle::Begin(session, kOldSalt));
        const Handle<PlayerController> player = QSystem::instance()->state.player;
        const Handle<BaseDrone> drone = player->drone;
        ASSERT_TRUE(drone && player->gun->gunID == gun);
        const Handle<Gameplay> battle = Gameplay::instance();
        for (int frame = 0;
             frame < kMostFrames && !battle->HasOutcome() && !world().first<Popup_ReviveView>(); ++frame) {
            // The drone's attack is used whenever it is ready, which is the best it can do; the
            // trigger is never pressed.
            if (drone->smStatus.IsCurrentState(BaseDrone::STATE_DRONE_CAN_ACTIVATE)) player->DroneAttack();
            session.frame();
        }
        // Defeat, an offer to revive and running out of the 10800 frames all pass; only a win
        // fails.
        EXPECT_FALSE(battle->showwingame) << "drone " << droneId << " with gun " << gun;
    }
}

}  // namespace
}  // namespace QProject
