/*
 * Checks skills that throw something into the crowd and skills that stay with the player or the
 * gun. The checks run from `EverySkill` rows in two groups; they move or lock zombies, let time
 * pass and often compare the sequence of hits from `SharesOn`. A check that changes a rate of the
 * skin puts it back before it ends. The separate tests below drive one mechanism each, such as a
 * body in the whirl or the rhythm of a buff, with numbers chosen to show it.
 */
#include "battle/Gameplay.h"
#include "battle/drones/UAVExplosion.h"
#include "battle/drones/UAVFireScout.h"
#include "battle/effects/Eff_MoneyBurst.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/panels/SkillButtonUI.h"
#include "battle/weapons/GunController.h"
#include "engine/assets/Assets.h"
#include "engine/object/World.h"
#include "skills/HologramSkill.h"
#include "skills/standing/SkillBuff.h"
#include "tests/drones/DroneBattle.h"
#include "tests/skinskills/EverySkill.h"
#include "zombies/RovivuBase.h"
#include "zombies/base/Harm.h"

namespace QProject {
namespace {

using CastCrowd = SkillRow::Crowd;

/// What one zombie took from a skill, hit by hit, as multiples of the gun's damage.
List<double> SharesOn(const SkillBattle& field, const Handle<RovivuBase>& zombie, DamageType type) {
    List<double> shares;
    for (const SkillBattle::Hit& hit : field.HitsOf(type)) {
        // Rounded to the nearest quarter, so that small differences do not fail a test: 26 from a
        // gun of 10 is 2.6 and counts as 2.5. The gun must have hit before, as its damage is the
        // divisor.
        if (hit.zombie == zombie) shares.add(std::round(hit.damage / field.GunDamage() * 4) / 4);
    }
    return shares;
}

void HoldStill(const CastCrowd& crowd) {
    for (const Handle<RovivuBase>& zombie : crowd)
        zombie->LockRovivuInDuration(3.5f, nullptr, false, nullptr);
}

void CheckTornado(SkillBattle& field, const CastCrowd& crowd) {
    crowd.last()->object().setPosition({0, 0, 11});
    field.Run(1);
    EXPECT_LT(crowd.last()->object().position().z, 8) << "pulled in";
    field.Run(2);
    // The row's 2.5 seconds hold two whole ticks of 1 after the first blow of 2.
    EXPECT_EQ(SharesOn(field, crowd.first(), DamageType::TornadoStrike), (List<double>{2, 1, 1}))
        << "2.5 ticks are 2";
}

void CheckCards(SkillBattle& field, const CastCrowd& crowd) {
    HoldStill(crowd);
    field.Run(3.4f);
    // Order matters: the strongest hit, the 4 that ends the row, has to come last.
    EXPECT_EQ(SharesOn(field, crowd.first(), DamageType::RoyalFlush), (List<double>{2, 2, 1, 2, 4}))
        << "no rain after the ace";
}

void CheckBubbles(SkillBattle& field, const CastCrowd& crowd) {
    HoldStill({crowd.last()});
    crowd.last()->object().setPosition({0, 0, 10});  // where the first small one lands
    field.Run(1.6f);
    // Half speed now and full speed 4 seconds later: the slowing must undo itself. The small
    // bubble deals 2, half of the row's 4.
    EXPECT_FLOAT_EQ(crowd.first()->moveSpeed, crowd.first()->originalSpeed / 2);
    EXPECT_EQ(SharesOn(field, crowd.last(), DamageType::BoucingBubble), List<double>{2});
    field.Run(4);
    EXPECT_FLOAT_EQ(crowd.first()->moveSpeed, crowd.first()->originalSpeed);
}

void CheckSpears(SkillBattle& field, const CastCrowd& crowd) {
    field.Run(3);
    EXPECT_TRUE(field.HitsOf(DamageType::Spear).empty());
    field.Run(0.4f);
    EXPECT_EQ(SharesOn(field, crowd.first(), DamageType::Spear), (List<double>{3, 3}));
}

void CheckSaws(SkillBattle& field, const CastCrowd& crowd) {
    field.Run(3);
    EXPECT_EQ(SharesOn(field, crowd.first(), DamageType::WhirlingSaw), (List<double>{3, 3}));
}

void CheckSnowman(SkillBattle& field, const CastCrowd& crowd) {
    crowd.last()->object().setPosition({0, 0, 14});
    field.Run(4.9f);
    // So far off, it takes the 0.5 that ends the row and not the 3 of the first hit. It thaws
    // between 4.9 and 5.3 seconds.
    EXPECT_EQ(SharesOn(field, crowd.last(), DamageType::SnowMan), List<double>{0.5});
    EXPECT_TRUE(crowd.last()->beingFrozen);
    field.Run(0.4f);
    EXPECT_FALSE(crowd.last()->beingFrozen);
}

void CheckShurikens(SkillBattle& field, const CastCrowd& crowd) {
    HoldStill(crowd);
    field.Run(1.6f);
    // Each hit on the same zombie is worth half the one before.
    EXPECT_EQ(SharesOn(field, crowd.first(), DamageType::Shuriken), (List<double>{4, 2, 1}));
}

void CheckWindWall(SkillBattle& field, const CastCrowd& crowd) {
    // Behind the player, where the wall neither freezes it nor stops its attack.
    crowd.last()->object().setPosition({0, 0, -4});
    field.Run(1);
    EXPECT_TRUE(crowd.first()->beingFrozen);
    EXPECT_FALSE(crowd.last()->beingFrozen);
    EXPECT_TRUE(field.player()->CheckDefenceSkills(crowd.first()));
    EXPECT_FALSE(field.player()->CheckDefenceSkills(crowd.last()));
    field.Run(4.6f);
    EXPECT_EQ(SharesOn(field, crowd.first(), DamageType::WindWall), List<double>{3});
    field.gun().skin.WindWallRate = 0;  // or each attack would raise the next
    field.Run(2);
    // With the rate back at 100 the question itself starts a new wall, which is why the attacker
    // from behind is now stopped as well.
    field.gun().skin.WindWallRate = 100;
    EXPECT_FALSE(crowd.first()->beingFrozen);
    EXPECT_TRUE(field.player()->CheckDefenceSkills(crowd.last())) << "the attack raises a wall";
    field.gun().skin.WindWallRate = 0;
    // Lets the second wall run out while the rate is 0, then puts back the rate of the row.
    field.Run(7.5f);
    field.gun().skin.WindWallRate = 100;
}

void CheckBloodSeeker(SkillBattle& field, const CastCrowd& crowd) {
    // Two more shots must not start the skill again, so the single share of 2 stems from the one
    // that set it off.
    field.gun().skin.BloodSeekerRate = 0;
    field.ShootAt(*crowd.first());
    field.ShootAt(*crowd.first());
    EXPECT_EQ(SharesOn(field, crowd.first(), DamageType::BloodSeeker), List<double>{2});

    PlayerController& player = *field.player();
    for (const Handle<RovivuBase>& zombie : crowd)
        zombie->LockRovivuInDuration(2.5f, nullptr, false, nullptr);
    // Without regeneration and from half health, the skill is what heals: one kill gives back the
    // 0.25 that ends the row, and 0.5 + 0.25 is 0.75.
    player.SetRegHP(0);
    player.SetCurHP(player.maxHP() / 2);
    crowd.last()->SetCurTotalHP(1);
    player.BloodSeekerExplode(crowd.last(), 0);
    field.session.frames(132);  // `Run` would heal
    EXPECT_NEAR(player.CurrentHpRate(), 0.75, 0.02);
    field.gun().skin.BloodSeekerRate = 100;
}

void CheckBlade(SkillBattle& field, const CastCrowd& crowd) {
    ASSERT_TRUE(field.RunUntil([&] { return !field.HitsOf(DamageType::Exterminatus).empty(); }, 8));
    for (const Handle<RovivuBase>& zombie : crowd) {
        EXPECT_EQ(SharesOn(field, zombie, DamageType::Exterminatus), List<double>{3});
        EXPECT_FLOAT_EQ(zombie->moveSpeed, zombie->originalSpeed);
    }
}

void CheckBurningBlade(SkillBattle& field, const CastCrowd& crowd) {
    field.Run(1);
    EXPECT_TRUE(crowd.first()->beLocked && crowd.first()->harm.beingFire);
    // Starting afresh has to release at once whom the running blade holds; no time passes before
    // the next line.
    field.player()->InitExterminatus();  // as a change of guns does
    EXPECT_FALSE(crowd.first()->beLocked);
    field.Run(1);
    field.ShootAt(*crowd.first());
}

void CheckPhoenix(SkillBattle& field, const CastCrowd& crowd) {
    // Half the `fireRate` is twice the speed.
    EXPECT_EQ(field.gun().fireRate, field.gun().originalFirerate / 2);
    const double before = crowd.last()->curTotalHP();
    field.Run(3.2f);
    EXPECT_NEAR(before - crowd.last()->curTotalHP(), field.gun().damage * 2, 1);
}

void CheckFireScout(SkillBattle& field, const CastCrowd&) {
    const Handle<UAVExplosion> uav = world().first<UAVExplosion>();
    ASSERT_TRUE(uav);
    EXPECT_NEAR(uav->object().position().x, 1.5f, 0.3f) << "at the player's right";
    EXPECT_TRUE(field.RunUntil([&] { return uav->hasDoDmg; }, 8));
    // Inactive objects are counted too, so a hidden spare would show up.
    EXPECT_EQ(world().all<UAVExplosion>(Include::Inactive).size(), 1) << "no second one without a drone";
}

void SendDecoy(SkillBattle& field, const CastCrowd&) {
    // The decoy is sent by a button and not by a shot, so the skill must exist before the click.
    if (!field.player()->HologramSkill) field.player()->CheckHologramSkill();
    MainUIEvent::instance()->BtnHologramOnClick();
}

void CheckDecoy(SkillBattle& field, const CastCrowd& crowd) {
    HologramSkill& skill = *field.player()->HologramSkill;
    EXPECT_TRUE(MainUIEvent::instance()->hologramBtnUI->object().isActive());
    field.Run(1);
    ASSERT_TRUE(skill.IsActivated);
    EXPECT_NEAR(skill.bot->object().position().y, 0.35f, 0.01f);
    EXPECT_TRUE(field.RunUntil([&] { return field.GunDamage() > 0; }, 4)) << "it fires";
    EXPECT_TRUE(field.RunUntil([&] { return skill.bot->CurrentHpRate() < 1; }, 4)) << "it draws the zombies";
    EXPECT_EQ(field.player()->CurrentHpRate(), 1);
    EXPECT_EQ(Gameplay::instance()->CountPlayerBehit, 0);

    // The decoy's own position is 0.35 up; that is taken off again, so the zombie stands on the
    // floor, 2 metres away and within reach of the nova.
    crowd.last()->object().setPosition(skill.bot->object().position() + Vector3{0, -0.35f, 2});
    skill.bot->SetCurHP(0);
    field.Run(1.3f);
    EXPECT_FALSE(skill.IsActivated);
    EXPECT_TRUE(crowd.last()->beingFrozen) << "its nova";
    EXPECT_EQ(crowd.first()->targetPlayer, Handle<IEnemyTarget>(field.player())) << "they come back";
    skill.Activate();
    field.Run(1);
    EXPECT_FALSE(skill.IsActivated) << "it cools down";
}

EVERY_SKILL(
    Flung, SkillRow{"Tornado", "tornado:100:2:0.5:1:1:2.5", DamageType::TornadoStrike, 2, 2, 0, CheckTornado},
    SkillRow{"RoyalFlush", "royal:100:1:0.5:1.45:2:4", DamageType::RoyalFlush, 2, 3, 0, CheckCards},
    SkillRow{"BouncingBubble", "boucingBubble:100:4:0.5", DamageType::BoucingBubble, 4, 2, 0, CheckBubbles},
    SkillRow{"Spear", "spear:100:3:0.5", DamageType::Spear, 3, 2, 0, CheckSpears},
    SkillRow{"WhirlingSaw", "whirlingsaw:100:3:0.5", DamageType::WhirlingSaw, 3, 2, 0, CheckSaws},
    SkillRow{"SnowMan", "snowman:100:3:0.5:0.5", DamageType::SnowMan, 3, 4, 0, CheckSnowman},
    SkillRow{"Shuriken", "shuriken:100:4:0.5", DamageType::Shuriken, 4, 4, 0, CheckShurikens});

// `CheckWindWall` sees both walls out by itself, so its row allows just 0.02 seconds. The
// hologram's row ends with `SendDecoy`, which replaces the usual shot.
EVERY_SKILL(
    Standing, SkillRow{"WindWall", "windWall:100:3:0.5", DamageType::WindWall, 3, 0.02f, 0, CheckWindWall},
    SkillRow{"BloodSeeker", "bloodseeker:100:2:0.5:5:0.25", DamageType::BloodSeeker, 2, 4, 0,
             CheckBloodSeeker},
    SkillRow{"Exterminatus", "Exterminatus:100:3:0.5", DamageType::Exterminatus, 3, 4, 0, CheckBlade},
    SkillRow{"ExterminatusPremium", "ExterminatusPremium:100:4:0.5:1:2", DamageType::Exterminatus, 4, 8, 0,
             CheckBurningBlade},
    SkillRow{"RisingPhoenix", "phoenix:100:2:3:0:1:1", DamageType::RisingPhoenix, 0, 2, 0, CheckPhoenix},
    SkillRow{"FireScout", "uavfirescout:100:3:0.5:2", DamageType::UAVFireScout, 0, 8, 0, CheckFireScout},
    SkillRow{"Hologram", "holo:8:5:1", DamageType::Normal, 0, 6, 0, CheckDecoy, SendDecoy});

TEST(Tornado, whirlsABodyUpAndFlingsItAtItsTop) {
    SkillBattle field;
    // The last number is 5 here against 2.5 in the `Flung` row, so the tornado still stands at 3.5
    // seconds.
    field.Wear("tornado:100:2:0.5:1:1:5");
    const CastCrowd crowd = field.Crowd();
    const Handle<RovivuBase> victim = crowd.first();
    // With 1 health left the first blow kills, and the body is what gets carried: after 2 seconds,
    // 6 metres up and 1 aside.
    victim->SetCurTotalHP(1);
    field.player()->StartSkinSkill(DamageType::TornadoStrike, victim, 10, {});
    ASSERT_TRUE(victim->isDead());
    const Vector3 foot = victim->object().position();
    field.Run(2);
    const Vector3 carried = victim->object().position() - foot;
    EXPECT_NEAR(carried.y, 6, 0.15f);
    EXPECT_NEAR(carried.withY(0).length(), 1, 0.1f);
    field.Run(1.5f);
    EXPECT_LT(victim->object().position().y - foot.y, 8.5f) << "carried no further";
}

TEST(WindWallBuff, speedsTheGunUpAtIntervalsUntilTheWallGoes) {
    SkillBattle field;
    field.Wear("windWall:100:3:0.5");
    GunController& gun = field.gun();
    // The buff's numbers are set between the removal and `InitWindWallSkill`, so that the new
    // skill starts with them.
    field.player()->RemoveWindWallSkill();
    gun.skin.WindWallBuffDuration = 1;
    gun.skin.WindWallBuffInterval = 2;
    gun.skin.WindWallFireRateBuff = 0.5f;
    field.player()->InitWindWallSkill();
    field.player()->StartWindWallBuff();
    // On for 1 second, off for 2: at 0 `fireRate` is halved, at 1.1 and 2.2 it is normal, and by
    // 3.3 the next buff has begun.
    for (const float share : {0.5f, 1.0f, 1.0f}) {
        EXPECT_FLOAT_EQ(gun.fireRate, gun.originalFirerate * share);
        field.Run(1.1f);
    }
    EXPECT_FLOAT_EQ(gun.fireRate, gun.originalFirerate / 2);
    // Removed in the middle of a buff, which must not leave the gun sped up.
    field.player()->RemoveWindWallSkill();
    EXPECT_FLOAT_EQ(gun.fireRate, gun.originalFirerate);
}

TEST(FireScouts, aDroneAddsASecondOneAndBothAreUsedAgain) {
    SkillBattle field;
    field.Wear("uavfirescout:100:3:0.5:2");
    const CastCrowd crowd = field.Crowd();
    ASSERT_TRUE(BringDrone(3));
    for (int launch = 0; launch < 2; ++launch) {
        field.player()->StartSkinSkill(DamageType::UAVFireScout, crowd.first(), 10, {});
        const auto scouts = world().all<UAVFireScout>(Include::Inactive);
        // Still two at the second launch: the first pair is used again.
        ASSERT_EQ(scouts.size(), 2);
        EXPECT_NEAR(scouts.last()->object().position().x, -1.5f, 0.3f) << "at the player's left";
        field.Run(1);
    }
}

TEST(GunBuffRhythm, isOnAndOffInTurnUntilItsEnd) {
    std::string calls;
    SkillBuff buff(
        nullptr, {}, {}, 3, 5, [&] { calls += '+'; }, [&] { calls += '-'; });
    // Before `Start`, passing time has no effect.
    buff.Update(10);
    buff.Start();
    // On for 3, off for 5: 2 + 1 switches it off, 4 is too short, and 9 more switches it on. The
    // surplus is dropped, or the next 2 would switch it off again. Calling `Start` while it runs
    // or waits does nothing.
    for (const float deltaTime : {2.0f, 1.0f, 4.0f, 9.0f, 2.0f}) {
        buff.Update(deltaTime);
        buff.Start();
        calls += '.';
    }
    // Comes while the buff is on, so the last `-` is written here.
    buff.Despawn();
    EXPECT_EQ(calls, "+.-..+..-");
}

TEST(MoneyBurst, keepsFewerPiecesThanItsLimit) {
    SkillBattle field;
    const Handle<Eff_MoneyBurst> burst = world().create("Money")->add<Eff_MoneyBurst>();
    burst->_moneyModelPrefab = load<SceneObject>("Prefabs/Zombies/Bills")->component<MoneyBurstCash>();
    burst->object().setPosition({0, 1, 5});
    // Equal bounds leave nothing to chance in the force.
    burst->minForce = burst->maxForce = 250;
    burst->limit = 10;
    burst->explodeLimit = 50;
    burst->Emit(-1);
    EXPECT_EQ(burst->shootDir, Vector3::up());
    field.Run(0.2f);
    EXPECT_GT(burst->spawnedMoney.first()->position().y, 1.4f);
    burst->OnHumveeExplode();
    // A limit of 10 keeps 9 pieces, and neither the explosion nor another `Emit` may push past
    // that.
    EXPECT_EQ(burst->spawnedMoney.size(), 9);
    burst->Emit(-1);
    EXPECT_EQ(burst->spawnedMoney.size(), 9);
}

}  // namespace
}  // namespace QProject
