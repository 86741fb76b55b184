/*
 * Wears skin skills on a gun, sets them off against spawned zombies and checks in simulated time
 * when they strike, how hard, and what they leave behind. The two tables pair a skill's spec with
 * a step that runs on the battle; Run moves one clock on, so the times in a step add up and its
 * lines can't be reordered. The fixture after them starts skills directly on a chosen zombie, for
 * what the tables don't reach: rage, death, other kinds of zombie and many skills at once.
 */
#include <algorithm>
#include <cmath>

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "engine/object/World.h"
#include "skills/strikes/SkinStrike.h"
#include "tests/skinskills/EverySkill.h"
#include "zombies/RovivuBase.h"
#include "zombies/base/Harm.h"

namespace QProject {
namespace {

using Five = SkillRow::Crowd;

// Hits marked fromGun are left out, so the shot that set a skill off can't pass for the skill's
// own strike.
int CountOn(const SkillBattle& field, const Handle<RovivuBase>& zombie, DamageType type) {
    int count = 0;
    for (const SkillBattle::Hit& hit : field.HitsOf(type)) count += hit.zombie == zombie && !hit.fromGun;
    return count;
}

/// The first zombie is hit by nothing until just before that moment, and so often soon after it.
SkillRow::Step StrikesAt(DamageType type, float moment, int times, bool isHeld = false) {
    // Times count from the start of the step. For a moment of 2 it looks at 1.85 and at 2.15
    // seconds, so the strikes may fall anywhere between, and a caller that goes on continues from
    // 2.15. The captures are copies, as the step outlives this call.
    return [=](SkillBattle& field, const Five& crowd) {
        field.Run(moment - 0.15f);
        EXPECT_EQ(CountOn(field, crowd.first(), type), 0);
        // The lock is looked at before the strike; what becomes of it afterwards is left to the
        // caller.
        EXPECT_EQ(crowd.first()->beLocked, isHeld);
        field.Run(0.3f);
        EXPECT_EQ(CountOn(field, crowd.first(), type), times);
    };
}

/// After so many seconds the first zombie has taken these multiples of the gun's damage.
SkillRow::Step Deals(DamageType type, float seconds, List<double> shares) {
    return [=](SkillBattle& field, const Five& crowd) {
        field.Run(seconds);
        List<double> dealt;
        for (const SkillBattle::Hit& hit : field.HitsOf(type)) {
            // One decimal absorbs small deviations: 1.52 times the gun's damage counts as 1.5,
            // while 1.56 becomes 1.6 and fails.
            if (hit.zombie == crowd.first() && !hit.fromGun)
                dealt.add(std::round(hit.damage / field.GunDamage() * 10) / 10);
        }
        // Order and length count too, so an extra or missing hit fails even when the amounts are
        // right.
        EXPECT_EQ(dealt, shares);
    };
}

// Matches the beginning of the name, so objects with something appended to the effect's name are
// counted as well.
int CountShown(std::string_view name) {
    int count = 0;
    for (const Handle<SkillObject>& skill : world().all<SkillObject>())
        count += skill->object().name().starts_with(name);
    return count;
}

// Used as the last field of a row. The lock comes before the shot, so that skills which strike a
// place still find the crowd standing there; it lasts 3.5 seconds, longer than the checks on
// falling buses and bombs need.
void StandStill(SkillBattle& field, const Five& crowd) {
    for (const Handle<RovivuBase>& zombie : crowd)
        zombie->LockRovivuInDuration(3.5f, nullptr, false, nullptr);
    EXPECT_TRUE(field.ShootAt(*crowd.first()));
}

EVERY_SKILL(Traps,
            SkillRow{"DeathRose", "rose:100:3:0.5:2", DamageType::DeathRoseSaw, 3, 1, 0,
                     StrikesAt(DamageType::DeathRoseSaw, 2, 1, true)},
            SkillRow{"ChainLink", "chainlink:100:4:0.5", DamageType::ChainLinkExplode, 4, 1, 0,
                     [](SkillBattle& field, const Five& crowd) {
                         // Read before time runs, because the pull moves the zombies and the
                         // distance must be taken from where the first one stood.
                         const Vector3 centre = crowd.first()->object().position();
                         StrikesAt(DamageType::ChainLinkExplode, 4, 1, true)(field, crowd);
                         EXPECT_LT(distance(crowd.last()->object().position(), centre), 1.3f) << "hauled in";
                     }},
            SkillRow{"BouncingBetty", "betty:100:2:0.5", DamageType::BouncingBetty, 2, 2, 0,
                     StrikesAt(DamageType::BouncingBetty, 0.5f + 1.75f + 0.28f, 2)},
            SkillRow{"Octopus", "octopus:100:4:0.5:2", DamageType::OctopusExplode, 4, 2.5f, 0,
                     [](SkillBattle& field, const Five& crowd) {
                         // Slowed at once but free until the blast: StrikesAt wants no lock at
                         // 2.65 seconds, and the line after it wants one at 2.95.
                         EXPECT_TRUE(crowd.first()->beingSlow);
                         StrikesAt(DamageType::OctopusExplode, 2.8f, 1)(field, crowd);
                         EXPECT_TRUE(crowd.first()->beLocked);
                     }},
            SkillRow{"HellBeckon", "hellbeckons:100:4:0.5", DamageType::HellBeckon, 4, 5, 0,
                     [](SkillBattle& field, const Five& crowd) {
                         StrikesAt(DamageType::HellBeckon, 4, 1, true)(field, crowd);
                         EXPECT_EQ(CountShown("FX_HellBeckon"), crowd.size())
                             << "they stand more than a metre apart";
                     }},
            SkillRow{"SummonShadow", "shadow:100:2:0.5", DamageType::SummonShadow, 0, 3, 0,
                     [](SkillBattle& field, const Five& crowd) {
                         // With this at zero the blows can be compared with plain multiples of the
                         // gun's damage.
                         field.gun().fatalPercent = 0;
                         field.Run(1.2f);
                         EXPECT_TRUE(crowd.last()->beLocked);
                         field.Run(4.5f);
                         const List<SkillBattle::Hit> blows = field.HitsOf(DamageType::SummonShadow);
                         // Four blows for each zombie, growing from 2 to 10 times the gun's
                         // damage. It has to stop here on a wrong count, since first() and last()
                         // need a blow to read.
                         ASSERT_EQ(blows.size(), 4 * crowd.size());
                         EXPECT_NEAR(blows.first().damage, 2 * field.gun().damage, 1);
                         EXPECT_NEAR(blows.last().damage, 10 * field.gun().damage, 1);
                     }},
            SkillRow{"Incendiary", "incendiary:100:5:0.5:1.5:3", DamageType::Incendiary, 1.5, 1, 0,
                     [](SkillBattle& field, const Five& crowd) {
                         // The explosion of 5 falls between the burns of 1.5, as the third of four
                         // hits. In the next row the spec ends in 1 instead of 3: the explosion
                         // doesn't come and only two burns are left.
                         Deals(DamageType::Incendiary, 5, {1.5, 1.5, 5, 1.5})(field, crowd);
                         EXPECT_EQ(CountShown("EF_Incendiary"), 0) << "gone after its last burn";
                     }},
            SkillRow{"Incendiary_TooShortToExplode", "incendiary:100:5:0.5:1.5:1", DamageType::Incendiary,
                     1.5, 1, 0, Deals(DamageType::Incendiary, 5, {1.5, 1.5})},
            SkillRow{"TrickOrTreat", "trick", DamageType::TrickTreat, 7, 1, 0,
                     StrikesAt(DamageType::TrickTreat, 5, 1, true)},
            SkillRow{"TrickOrTreat_Shot", "trick:100:2:3:9:1", DamageType::TrickTreat, 3, 3, 0,
                     [](SkillBattle& field, const Five& crowd) {
                         // Kept before the zombie is pushed away, since the player aims at this
                         // spot later, 0.3 above where the zombie stood.
                         const Vector3 pumpkin = crowd.first()->object().position() + Vector3::up() * 0.3f;
                         field.Run(1.05f);
                         // Otherwise the zombie would still stand at the spot that is aimed at.
                         crowd.first()->object().move(Vector3::forward(), Axes::World);
                         field.player()->SetPlayerRotation(
                             Quaternion::lookRotation(pumpkin - field.player()->object().position()));
                         // Time between the turn and the single shot. The pumpkin must be gone 0.2
                         // seconds after it, 1.65 seconds into the step.
                         field.Run(0.4f);
                         field.FireOnce();
                         field.Run(0.2f);
                         EXPECT_EQ(CountShown("EF_TrickTreat"), 0);
                     }},
            SkillRow{"WhirlPool", "whirlpool:100:2:5:0.5:0", DamageType::WhirlPool, 2, 1, 0,
                     Deals(DamageType::WhirlPool, 5.3f, {2, 2, 2, 2, 2}), StandStill});

EVERY_SKILL(Strikes,
            SkillRow{"HeartDrop", "heartdrop:100:3:0.5", DamageType::HeartDrop, 3, 1, 0,
                     [](SkillBattle& field, const Five& crowd) {
                         // Leaves the clock at 2.3 seconds, so the freezing is looked at after
                         // 5.9.
                         StrikesAt(DamageType::HeartDrop, 2.15f, 1)(field, crowd);
                         field.Run(3.6f);
                         // Ends the step on failure, because the next lines reach through
                         // stune_eff, which belongs to a zombie that is held.
                         ASSERT_TRUE(crowd.first()->beingFrozen);
                         EXPECT_LT(distance(crowd.first()->stune_eff->position(), HeadOf(*crowd.first())), 1);
                         EXPECT_TRUE(crowd.first()->stune_eff->isActive());
                     }},
            SkillRow{"LuniSolar", "lunisolar:100:3:0.5:0.5:1:2", DamageType::LuniSolar, 3, 1, 0,
                     [](SkillBattle& field, const Five& crowd) {
                         // The last zombie is taken out of the group and locked anew, so that it
                         // stays at its distance while the skill strikes.
                         crowd.last()->LockRovivuInDuration(2, nullptr, false, nullptr);
                         crowd.last()->object().setPosition({0, 0, 16});
                         Deals(DamageType::LuniSolar, 5.1f, {3, 0.5, 0.5, 0.5})(field, crowd);
                         // The first round hits each zombie once, so this index is its closing
                         // hit, on the distant one: twice the gun's damage, where the first zombie
                         // took three times as much.
                         EXPECT_NEAR(field.HitsOf(DamageType::LuniSolar)[crowd.size() - 1].damage,
                                     2 * field.GunDamage(), 1)
                             << "far away";
                     },
                     StandStill},
            SkillRow{"NavalMine", "naval:100:5:0.5", DamageType::NavalMine, 5, 4, 0,
                     StrikesAt(DamageType::NavalMine, 0.6f, 1, true), StandStill},
            SkillRow{"VoidCall", "voidcall:100:2:0.5:0.5:2.5", DamageType::VoidCall, 2, 2, 0,
                     Deals(DamageType::VoidCall, 5, {2, 0.5, 0.5, 0.5})},
            SkillRow{"HeatWave", "heatwave:100:0.5:0.5", DamageType::HeatWave, 1, 6, 0,
                     [](SkillBattle& field, const Five&) {
                         field.Run(0.3f);
                         EXPECT_EQ(field.HitsOf(DamageType::HeatWave).size(), 2);
                         // The gun must not offer the skill again while the heat it has started is
                         // still at work.
                         EXPECT_FALSE(field.gun().HasSkinSkill(DamageType::HeatWave)) << "while it burns";
                     }},
            SkillRow{"Spartan", "spartan:100:3:0.5", DamageType::Spartan, 3, 4, 0,
                     [](SkillBattle&, const Five&) { EXPECT_EQ(CountShown("FX_SpartanSpear"), 16); },
                     StandStill},
            SkillRow{"RainingArrow", "arrow:100:2:0.5", DamageType::Spartan, 2, 4, 0,
                     [](SkillBattle& field, const Five&) {
                         // At 5.9 seconds the third volley is in the air; at 7.5 its arrows must
                         // have been cleared away.
                         field.Run(5.9f);
                         EXPECT_EQ(CountShown("FX_RainingArrow"), 16) << "the third volley";
                         field.Run(1.6f);
                         EXPECT_EQ(CountShown("FX_RainingArrow"), 0);
                     }},
            SkillRow{"Bus_Falling", "Bus:100:10:6:0.5", DamageType::Normal, 0, 2, 0,
                     Deals(DamageType::Normal, 2.2f, {10}), StandStill},
            SkillRow{"Bus_TwoCrashing", "Bus:0:10:6:0.5", DamageType::Normal, 0, 2, 0,
                     [](SkillBattle& field, const Five& crowd) {
                         // The spec starts with 0 here and with 100 in the row before. That one
                         // drops a bus for 10 times the gun's damage, this one sends two for 6
                         // times; both numbers stand in the spec.
                         EXPECT_EQ(CountShown("FX_BusBase"), 2);
                         Deals(DamageType::Normal, 2.2f, {6})(field, crowd);
                     },
                     StandStill},
            SkillRow{"BombCarpet", "bomb:100:2:8:0.5", DamageType::Bomb, 0, 3, 0,
                     [](SkillBattle& field, const Five& crowd) {
                         // Health is watched rather than hits: nothing may be lost in the first
                         // 1.5 seconds, and something must be by 3.
                         const double before = crowd.first()->curTotalHP();
                         field.Run(1.5f);
                         EXPECT_EQ(crowd.first()->curTotalHP(), before);
                         field.Run(1.5f);
                         EXPECT_LT(crowd.first()->curTotalHP(), before);
                         // Eight explosions, the 8 of the spec.
                         const List<std::string> out = field.EffectsOut();
                         EXPECT_EQ(std::count_if(out.begin(), out.end(),
                                                 [](const std::string& name) {
                                                     return name.starts_with("FX_BombExplode");
                                                 }),
                                   8);
                     },
                     StandStill},
            SkillRow{"Lava", "lava", DamageType::Normal, 0, 5, 0,
                     [](SkillBattle& field, const Five& crowd) {
                         Deals(DamageType::Normal, 1, {3})(field, crowd);
                         EXPECT_TRUE(crowd.first()->harm.beingFire);
                         // Read again after the first hit, so that only the following second of
                         // burning counts. It must take more than a quarter of the gun's damage.
                         const double before = crowd.first()->curTotalHP();
                         field.Run(1);
                         EXPECT_GT(before - crowd.first()->curTotalHP(), field.GunDamage() / 4);
                     },
                     StandStill},
            SkillRow{"Ascended", "ascended:100:2:0.5", DamageType::Ascended, 2, 2, 0,
                     [](SkillBattle& field, const Five& crowd) {
                         // No time runs in this step: one hit for each zombie must already be
                         // there when it begins.
                         EXPECT_EQ(field.HitsOf(DamageType::Ascended).size(), crowd.size());
                     }});

// testing::Test has a private Run of its own, so without the using line a plain Run would be
// ambiguous between the two bases.
class SkinStrikes : public testing::Test, public SkillBattle {
public:
    using KindBattle::Run;

    // Public because the list of kinds outside the class needs it too.
    static constexpr int kOlderWalker = 151;
    /// One that has come and begun to act.
    Handle<RovivuBase> Meet(int id, int place = 0) {
        const Handle<RovivuBase> zombie = Spawn(id, place);
        // Places are to be read after this, since the zombie may have moved while it came.
        Run(4.5f);
        return zombie;
    }
    // Goes straight to the player, so no shot takes part and the damage is the caller's own: tiny
    // to keep the zombie alive, huge to kill it.
    void SetOff(DamageType skill, const Handle<RovivuBase>& zombie, double damage) {
        player()->StartSkinSkill(skill, zombie, damage, zombie->object().position());
    }
};

TEST_F(SkinStrikes, aTrapThatEndsInTheRageLetsGoAfterIt) {
    Wear("rose:100:3:60:2");
    const Handle<RovivuBase> zombie = Crowd().first();
    SetOff(DamageType::DeathRose, zombie, 1);
    // The rage begins before the trap strikes, which the same last number puts at 2 seconds in the
    // table, so the trap ends while the rage lasts.
    player()->PlayerPow();
    Run(2.5f);
    // At 2.5 seconds the strike is past, yet the victim stays locked. Only the end of the rage
    // frees it, within a tenth of a second.
    EXPECT_TRUE(zombie->beLocked);
    player()->PlayerUnPow();
    Run(0.1f);
    EXPECT_EQ(WhatHolds(*zombie), "");
}

TEST_F(SkinStrikes, theWhirlpoolPullsAnOlderWalkerWhoThenWalksOn) {
    Wear("whirlpool:100:1:5:60:0");
    const Handle<RovivuBase> walker = Meet(kOlderWalker);
    const Vector3 centre = walker->object().position();
    // The damage is next to nothing, since the walker has to live to walk on.
    SetOff(DamageType::WhirlPool, walker, 0.01);
    Run(1.1f);
    EXPECT_TRUE(walker->IsMoveToPosition);
    Run(3.9f);
    // Taken five seconds in and used twice: 0.3 seconds later the walker must be close to it, and
    // after two more seconds away from it, which tells walking on from being thrown back.
    const Vector3 held = walker->object().position();
    EXPECT_LT(distance(held, centre), 0.85f);
    Run(0.3f);
    EXPECT_LT(distance(walker->object().position(), held), 0.5f) << "it doesn't jump back";
    Run(2);
    EXPECT_GT(distance(walker->object().position(), held), 0.5f);
}

TEST_F(SkinStrikes, hellDragsItsDeadIntoTheGround) {
    Wear("hellbeckons:100:4:60");
    const Handle<RovivuBase> walker = Meet(kOlderWalker);
    // The height is compared with the walker's own ground: 1.3 below it at 4.9 seconds, and 0.9
    // deeper a second later, so the body goes on sinking after death.
    const float ground = walker->object().position().y;
    SetOff(DamageType::HellBeckon, walker, 1e6);
    Run(4.9f);
    ASSERT_TRUE(walker->isDead());
    EXPECT_NEAR(walker->object().position().y, ground - 1.3f, 0.05f);
    Run(1);
    EXPECT_NEAR(walker->object().position().y, ground - 1.3f - 0.9f, 0.1f);
}

// The name becomes part of the test's name, so it must be unique and hold nothing but letters,
// digits and underscores.
struct OtherKind {
    const char* name;
    int id, place = 0;
};

class SkinStrikesOn : public SkinStrikes, public testing::WithParamInterface<OtherKind> {};

TEST_P(SkinStrikesOn, allAtOnceHurtItAndLetItGo) {
    using enum DamageType;
    Wear("rose:100:1:60:2");
    SkinSkills& skin = gun().skin;
    // Two seconds each, so that these effects run out well within the 8 seconds of the test.
    skin.OctopusStunDuration = skin.IncendiaryFireDuration = skin.LuniSolarBurnInterval = 2;
    gun().damage = gun().originalDamage = 0.001;  // of the shadow's blows
    const Handle<RovivuBase> zombie = Meet(GetParam().id, GetParam().place);
    // All start at the same moment on one zombie, with so little damage that it outlives them; a
    // dead one would show nothing about being let go.
    for (const DamageType skill : {DeathRose, ChainLink, BouncingBetty, Octopus, HellBeckon, SummonShadow,
                                   Incendiary, TrickTreat, WhirlPool, HeartDrop, LuniSolar, NavalMine,
                                   VoidCall, HeatWave, Spartan, Bus1, Bomb, Lava, Ascended})
        SetOff(skill, zombie, 0.001);
    Run(8);
    // Proves that something did happen, since a run in which no skill worked would pass the checks
    // that follow.
    EXPECT_FALSE(HitsOf(SummonShadow).empty());
    ASSERT_FALSE(zombie->isDead());
    EXPECT_EQ(WhatHolds(*zombie), "");
    EXPECT_EQ(Errors(), "");
}

INSTANTIATE_TEST_SUITE_P(Kinds, SkinStrikesOn,
                         testing::Values(OtherKind{"OlderWalker", SkinStrikes::kOlderWalker},
                                         OtherKind{"StoneThrower", 901}, OtherKind{"Sailor", 4301},
                                         OtherKind{"Troll", 1901}, OtherKind{"CeilingCrawler", 601, 1},
                                         OtherKind{"Vampire", 1501}),
                         [](const auto& kind) { return kind.param.name; });

TEST_F(SkinStrikes, theSharkKillsThoseInTheMiddle) {
    Wear("whirlpool:100:1:5:60:100");
    const auto crowd = Crowd();
    // Held without a duration, so that nobody walks out of place before the shark comes.
    for (const Handle<RovivuBase>& zombie : crowd) zombie->LockRovivu(false, nullptr);
    ASSERT_TRUE(ShootAt(*crowd.first()));
    Run(5.3f);
    // The bite falls between 5.3 and 5.7 seconds and takes the zombie at the centre, but not the
    // last of the crowd.
    EXPECT_FALSE(crowd.first()->isDeadAlready);
    Run(0.4f);
    EXPECT_TRUE(crowd.first()->isDeadAlready);
    EXPECT_FALSE(crowd.last()->isDeadAlready);
}

TEST_F(SkinStrikes, heatJumpsFromTheDeadAndDoubles) {
    Wear("heatwave:100:1:60");
    const auto crowd = Crowd();
    ASSERT_TRUE(ShootAt(*crowd.first()));
    // The heat must have taken hold before the kill, as it jumps from a zombie that dies with it.
    Run(0.2f);
    // Being of type Skill, the deadly blow stays out of the HeatWave hits counted later.
    BulletDamage deadly = SkillHitOn(*crowd.first(), player(), 1e9, DamageType::Skill);
    crowd.first()->BeHit(deadly);
    Run(0.3f);
    const List<Hit> ticks = HitsOf(DamageType::HeatWave);
    // The second tick carries twice the gun's damage and the fourth four times, so the heat
    // doubles again as it goes on.
    ASSERT_EQ(ticks.size(), 4);
    EXPECT_NEAR(ticks[1].damage, 2 * GunDamage(), 1);
    EXPECT_NEAR(ticks[3].damage, 4 * GunDamage(), 1);
}

TEST_F(SkinStrikes, aZombiesNextLifeIsNotTheOneThatWasMet) {
    const Handle<RovivuBase> zombie = Crowd().first();
    MetRovivus met;
    EXPECT_TRUE(met.Add(zombie));
    EXPECT_FALSE(met.Add(zombie));
    // Stands for the same object coming back as a new zombie. The handle is unchanged, but the
    // earlier meeting no longer counts: Present leaves it out and Add accepts it again.
    ++zombie->uuid;
    EXPECT_TRUE(met.Present().empty());
    EXPECT_TRUE(met.Add(zombie));
}

}  // namespace
}  // namespace QProject
