/*
 * Checks the skills that come in levels by what they do to a crowd at given moments. Rows pair a
 * skill type and level with a check, which lets the battle run, then reads recorded hits, zombie
 * state and active skill objects. Times inside a check add up, because its Run calls continue one
 * battle. The fixture tests below the rows skip the shot and start a skill straight from its
 * template, which lets them overlap starts, change a template or pick the exact frame. Expected
 * damage is stated as a share of the gun's damage, so it follows the gun and not a fixed number.
 */
#include <algorithm>
#include <cmath>
#include <set>

#include "battle/weapons/GunController.h"
#include "battle/weapons/ammunition/AmmoDebuff.h"
#include "core/TimeScaleManager.h"
#include "engine/base/Format.h"
#include "engine/object/World.h"
#include "skills/SkillManager.h"
#include "skills/items/AncestorSpiritFreezeZone.h"
#include "tests/skinskills/EverySkill.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuBehitEvent.h"
#include "zombies/base/Harm.h"

namespace QProject {
namespace with_levels {

using Crowd = SkillRow::Crowd;
using Type = DamageType;
constexpr int kThree = 3, kWholeSet = 5;

// Fills SkillRow by position, so the order here must stay that of its fields; the step that sets
// the skill off and the gun keep their defaults. A level above 0 adds a suffix such as _Of5 to the
// name, which keeps two rows of one type apart.
SkillRow Row(Type type, double share, float lasts, int level, SkillRow::Step check) {
    return {format(level > 0 ? "{0}_Of{1}" : "{0}", type, level),
            format("{0}:100:1:0.5", type),
            type,
            share,
            lasts,
            level,
            std::move(check)};
}

// Keeps the order of HitsOf, which the ivy checks rely on when they take last() for the closing
// blast.
List<double> HitsOn(const SkillBattle& field, const Handle<RovivuBase>& zombie, Type type) {
    List<double> found;
    for (const SkillBattle::Hit& hit : field.HitsOf(type)) {
        if (hit.zombie == zombie) found.add(hit.damage);
    }
    return found;
}

/// Hits with that share of the gun's damage.
int CountOf(const SkillBattle& field, const Handle<RovivuBase>& zombie, Type type, double share) {
    // The share is taken of GunDamage() at the time of this call, so a check that changes the
    // gun's damage after the hits must not count this way.
    const List<double> hits = HitsOn(field, zombie, type);
    return int(std::count_if(hits.begin(), hits.end(),
                             [&](double hit) { return std::abs(hit - field.GunDamage() * share) < 0.01; }));
}

// Counts active skill objects whose name begins with the given text. Inactive ones are left out,
// so an object that is merely switched off counts as gone.
int Shown(std::string_view name) {
    int count = 0;
    for (const Handle<SkillObject>& one : world().all<SkillObject>())
        count += one->IsActive && one->object().name().starts_with(name);
    return count;
}

// Follows one run in order: nothing is hit for 2.1 seconds, a second shot in that time brings no
// second deer, then three zones slow the crowd and at last turn someone to ice. The final wait
// accepts any zombie, as it need not be the first that freezes.
void CheckAncestorSpirit(SkillBattle& field, const Crowd& crowd) {
    field.Run(2.1f);
    EXPECT_TRUE(field.HitsOf(Type::AncestorSpirit).empty()) << "the deer is in the air";
    field.ShootAt(*crowd.first());
    EXPECT_EQ(Shown("AncestorDeer"), 1) << "one run at a time";
    field.Run(0.4f);
    EXPECT_EQ(world().all<AncestorSpiritFreezeZone>().size(), 3);
    EXPECT_EQ(crowd.first()->slowRateEffect, 0.5f);
    EXPECT_TRUE(field.RunUntil(
        [&] {
            return crowd.find([](const auto& zombie) { return zombie->freezeReason == "ice"; }) != nullptr;
        },
        3));
}

// One hit by 1.6 seconds, and a fire whose damage is a tenth of the gun's: 10 for a gun of 100.
void CheckApollo(SkillBattle& field, const Crowd& crowd) {
    field.Run(1.6f);
    EXPECT_EQ(HitsOn(field, crowd.first(), Type::ApolloDescent).size(), 1);
    EXPECT_TRUE(crowd.first()->harm.beingFire);
    EXPECT_NEAR(crowd.first()->harm.onFireDamage, field.GunDamage() * 0.1, 0.01);
}

// The number of hits must equal the size of the crowd. The last zombie is frozen but not burning
// at 2.1 seconds and free again by 2.6, so the freeze has to end in that half second.
void CheckAtomic(SkillBattle& field, const Crowd& crowd) {
    field.Run(2.1f);
    EXPECT_EQ(field.HitsOf(Type::AtomicStrike).size(), crowd.size());
    EXPECT_TRUE(crowd.last()->beingFrozen);
    EXPECT_FALSE(crowd.last()->harm.beingFire);
    field.Run(0.5f);
    EXPECT_FALSE(crowd.last()->beingFrozen);
}

// The three shares tell the sources apart. The big barrel hits once for 1.5, its ground then ticks
// for 0.2, and the small barrels hit for half of the big one, 0.75. Six ticks fit into 2 seconds
// since 6 * 0.3 = 1.8, while a seventh would need 2.1.
void CheckBarrel(SkillBattle& field, const Crowd& crowd) {
    field.Run(5);
    EXPECT_EQ(CountOf(field, crowd.first(), Type::BeerRushRework, 1.5), 1);
    EXPECT_EQ(CountOf(field, crowd.first(), Type::BeerRushRework, 0.2), 6) << "every 0.3 of 2 seconds";
    EXPECT_EQ(CountOf(field, crowd.first(), Type::BeerRushRework, 0.75), 2) << "the small ones";
}

// With the whole set the small barrels split once more and the share halves again: two hits of
// 0.75, then 2 * 2 = 4 hits of 0.375.
void CheckBarrelsChildren(SkillBattle& field, const Crowd& crowd) {
    field.Run(5);
    EXPECT_EQ(CountOf(field, crowd.first(), Type::BeerRushRework, 0.75), 2);
    EXPECT_EQ(CountOf(field, crowd.first(), Type::BeerRushRework, 0.375), 4);
}

// The damage is doubled after the skill has started, and the hit must use the new value: a gun of
// 100 becomes 200 and the hit 1200, where a value kept from the start would give 600. Comparing
// whole lists also demands exactly one hit.
void CheckDeathsGlass(SkillBattle& field, const Crowd& crowd) {
    field.gun().damage *= 2;  // while it falls
    field.Run(2.4f);
    EXPECT_EQ(HitsOn(field, crowd.first(), Type::FinalJudgement), List<double>{field.gun().damage * 6});
    EXPECT_TRUE(crowd.first()->beingFrozen);
    field.Run(0.5f);
    EXPECT_FALSE(crowd.first()->beingFrozen);
}

// The mark kills whoever is below a limit when it ends. Life at 29 and 31 percent encloses that
// limit from both sides, so the second zombie dies and the third lives. Life is set after the
// first 0.3 seconds, so it is the state at the end that counts.
void CheckNecromancer(SkillBattle& field, const Crowd& crowd) {
    field.Run(0.3f);
    EXPECT_EQ(crowd[1]->slowRateEffect, 0.6f);
    EXPECT_TRUE(crowd[1]->harm.beingFire);
    crowd[1]->SetCurTotalHP(crowd[1]->totalHP * 0.29);
    crowd[2]->SetCurTotalHP(crowd[2]->totalHP * 0.31);
    field.Run(4.6f);
    EXPECT_TRUE(crowd[1]->isDead());
    EXPECT_FALSE(crowd[2]->isDead());
    EXPECT_EQ(Shown("NecromancerMark"), 0);
}

// The slow has to be gone, its rate back at 1, by the time the blast has hit. The size is asserted
// and not merely expected, because first() on the next line needs a hit to read.
void CheckPlague(SkillBattle& field, const Crowd& crowd) {
    field.Run(2.2f);
    EXPECT_EQ(crowd.first()->slowRateEffect, 0.5f);
    field.Run(0.5f);
    EXPECT_EQ(crowd.first()->slowRateEffect, 1);
    ASSERT_EQ(field.HitsOf(Type::PlagueChain).size(), crowd.size());
    EXPECT_NEAR(field.HitsOf(Type::PlagueChain).first().damage, field.gun().damage * 2, 0.01);
    EXPECT_TRUE(crowd.first()->harm.beingFire);
}

// The pull holds the last zombie until the burst, which hits it once and lets it go. The burst's
// damage loses its fraction: a gun of 33 gives 82.5, so 82 is expected.
void CheckGraviton(SkillBattle& field, const Crowd& crowd) {
    field.Run(1.2f);
    EXPECT_TRUE(crowd.last()->beingFrozen);
    field.Run(0.6f);
    EXPECT_FALSE(crowd.last()->beingFrozen);
    EXPECT_EQ(HitsOn(field, crowd.last(), Type::GravitonSurge),
              List<double>{std::trunc(field.gun().damage * 2.5)});
}

void CheckSandstorm(SkillBattle& field, const Crowd& crowd) {
    EXPECT_EQ(Shown("SandWhirl"), 2);
    field.Run(1);
    EXPECT_EQ(crowd.first()->slowRateEffect, 0.5f);
    const double before = crowd.first()->curTotalHP();
    field.Run(1);
    const double tick = std::trunc(field.GunDamage() * 0.3f),
                 ticks = (before - crowd.first()->curTotalHP()) / tick;
    EXPECT_TRUE(ticks == 4 || ticks == 8) << ticks << ": four each second, of one whirl or both";
}

// Three ticks and one closing blast make the four hits. The size is asserted first, so that last()
// is known to be the blast of 1.5 times the gun's damage.
void CheckIvy(SkillBattle& field, const Crowd& crowd) {
    field.Run(1);
    EXPECT_EQ(crowd.last()->slowRateEffect, 0.6f);
    field.Run(2.6f);
    const List<double> hits = HitsOn(field, crowd.last(), Type::PoisonIvy);
    ASSERT_EQ(hits.size(), 3 + 1);
    EXPECT_NEAR(hits.last(), field.GunDamage() * 1.5, 1);
}

// The whole set ticks twice as often before its blast, six times and not three, and the blast
// grows from 1.5 to 4 times the gun's damage. The bloom must outlive the blast while its slow
// lasts.
void CheckIvysExplosion(SkillBattle& field, const Crowd& crowd) {
    field.Run(4.8f);
    const List<double> hits = HitsOn(field, crowd.last(), Type::PoisonIvy);
    ASSERT_EQ(hits.size(), 6 + 1);
    EXPECT_NEAR(hits.last(), field.GunDamage() * 4, 1);
    EXPECT_EQ(Shown("IvyBloom"), 1) << "it waits for the end of its slow";
}

// Arguments of a row are type, share, how long it lasts, level and check. A type that appears
// twice does so at different levels, because the set changes its numbers or adds a stage. The
// whole-set Sandstorm has no check of its own.
EVERY_SKILL(WithLevels, Row(Type::AncestorSpirit, 2, 8, 0, CheckAncestorSpirit),
            Row(Type::ApolloDescent, 2.5, 3, 0, CheckApollo), Row(Type::AtomicStrike, 6, 3, 0, CheckAtomic),
            Row(Type::BeerRushRework, 1.5, 6, 0, CheckBarrel),
            Row(Type::BeerRushRework, 1.5, 3, kWholeSet, CheckBarrelsChildren),
            Row(Type::FinalJudgement, 0, 4, kWholeSet, CheckDeathsGlass),
            Row(Type::Muertos, 0, 12, 0,
                [](SkillBattle& field, const Crowd&) {
                    field.Run(2);
                    EXPECT_EQ(Shown("MuertosSpirit"), 5);
                    ASSERT_FALSE(field.HitsOf(Type::Muertos).empty());
                    // Either share may apply, so the measured one chooses which value it is held
                    // to: 0.2 when it is below 0.3, otherwise 0.4. Anything else, such as 0.25,
                    // fails against the nearer of the two.
                    const double share = field.HitsOf(Type::Muertos).first().damage / field.GunDamage();
                    EXPECT_NEAR(share, share < 0.3 ? 0.2 : 0.4, 1e-6) << "its own row, or that of `All`";
                    field.Run(3);
                    EXPECT_EQ(Shown("MuertosSpirit"), 0);
                }),
            Row(Type::Muertos, 0, 14, kWholeSet,
                [](SkillBattle& field, const Crowd&) {
                    field.Run(2.4f);
                    EXPECT_EQ(Shown("MuertosSpirit"), 20);
                }),
            Row(Type::Necromancer, 0, 3, 0, CheckNecromancer),
            Row(Type::HolySanctuary, 1.2, 2, kThree,
                [](SkillBattle& field, const Crowd& crowd) {
                    // Three pulses have fallen by now. A freeze counted from the first pulse might
                    // already have run out, so being frozen here shows that later pulses renew it.
                    field.Run(2.1f);
                    EXPECT_EQ(HitsOn(field, crowd.last(), Type::HolySanctuary).size(), 3);
                    EXPECT_TRUE(crowd.last()->beingFrozen) << "counted from the last pulse";
                }),
            Row(Type::HolySanctuary, 0.6, 8, 0,
                [](SkillBattle& field, const Crowd& crowd) {
                    field.Run(2.8f);
                    EXPECT_TRUE(crowd.first()->beingFrozen);
                    field.Run(5);
                    EXPECT_EQ(HitsOn(field, crowd.first(), Type::HolySanctuary).size(), 2 * 3);
                }),
            Row(Type::PlagueChain, 0, 6, 0, CheckPlague), Row(Type::GravitonSurge, 0, 2, 0, CheckGraviton),
            Row(Type::Sandstorm, 0, 3, 0, CheckSandstorm), Row(Type::Sandstorm, 3, 5, kWholeSet, nullptr),
            Row(Type::PoisonIvy, 1.2, 2, 0, CheckIvy),
            Row(Type::PoisonIvy, 1.2, 2, kWholeSet, CheckIvysExplosion));

// Starts skills by hand on top of the battle. The using declaration is needed because
// testing::Test has a Run of its own, which would make the bare name ambiguous.
class SkillsWithLevels : public testing::Test, public SkillBattle {
public:
    using KindBattle::Run;
    // Hands the skill a made-up hit of 100 damage in place of a shot, so results that scale with
    // the hit are easy to predict.
    void SetOff(const Handle<RovivuBase>& zombie, Type type) {
        RovivuBehitEvent hit;
        hit.player = player();
        hit.rovivu = zombie;
        hit.damage = 100;
        SkillManager::LoadSkillTemplate(type)->CreateSkill(*player()->skillMng, hit);
    }
    int Out(std::string_view name) {
        const List<std::string> out = EffectsOut();
        return int(
            std::count_if(out.begin(), out.end(), [&](const auto& one) { return one.starts_with(name); }));
    }
};

TEST_F(SkillsWithLevels, aSecondStartTakesTheFirstEffectAway) {
    const Handle<RovivuBase> zombie = Crowd().first();
    for (const auto& [type, effect] : {std::pair(Type::AtomicStrike, "AtomicCloud"),
                                       {Type::PlagueChain, "PlagueBall"},
                                       {Type::GravitonSurge, "GravitonWell"}}) {
        // The second start comes 0.2 seconds after the first, while the first effect is still out.
        // Two effects would mean that the old one was left behind.
        SetOff(zombie, type);
        Run(0.2f);
        SetOff(zombie, type);
        EXPECT_EQ(Out(effect), 1) << effect;
    }
}

TEST_F(SkillsWithLevels, zonesWithoutDeerRiseAtOnceAndLetGoWhenTheirSkillEnds) {
    const auto crowd = Crowd();
    const auto skill = SkillManager::LoadSkillTemplate(Type::AncestorSpirit).as<AncestorSpiritSkill>();
    // SetOff loads the template again, so the test counts on getting this same object there. With
    // no deer described in the set, the zones have nothing to wait for.
    skill->_skillSets = {{.AreaDamageMultiplier = 1, .AreaLifetime = 9, .AreaSlowMultiplier = 0.25f}};
    for (int run = 0; run < 2; ++run) {
        SetOff(crowd.first(), Type::AncestorSpirit);
        // Life is read after the start, so the loss is that of the zones alone: 100 damage a
        // second for a tenth of a second is 10, times three zones is 30.
        const double before = crowd.first()->curTotalHP();
        Run(0.16f);
        EXPECT_EQ(crowd.first()->slowRateEffect, 0.25f);
        EXPECT_EQ(before - crowd.first()->curTotalHP(), 3 * 10) << "a tenth of a second in three zones";
        // The zones would live for 9 seconds, so the slow can end here only through the skill. The
        // second round shows that a new start works after that.
        world().first<AncestorSpiritSkill>()->Despawn();
        EXPECT_EQ(WhatHolds(*crowd.first()), "");
    }
}

TEST_F(SkillsWithLevels, aMarkJudgesAfterTheExplosionThoughBothFallIntoOneFrame) {
    const Handle<RovivuBase> zombie = Crowd()[1];
    gun().damage = zombie->totalHP / 100;  // so the explosion takes 1.5 percent
    // Two frames at this scale add next to no game time, about 0.0003 seconds. At 1.3 each frame
    // then covers 1.3 / 60 seconds, a step long enough for explosion and judgement to share one.
    TimeScaleManager::SetTimeScale(0.01f);
    SetOff(zombie, Type::Necromancer);
    session.frames(2);
    TimeScaleManager::SetTimeScale(1.3f);
    session.frames(210);  // 4.55 of its 4.7 seconds
    // 31 percent is above the mark's limit, and the explosion brings it down to 29.5. The zombie
    // dies only if the explosion comes first; judged before it, it would live.
    zombie->SetCurTotalHP(zombie->totalHP * 0.31);
    session.frames(20);
    EXPECT_EQ(HitsOn(*this, zombie, Type::Necromancer).size(), 1);
    EXPECT_TRUE(zombie->isDead());
}

TEST_F(SkillsWithLevels, spiritsBurstIntoAllFourKindsOfAmmunition) {
    OwnSet(Type::Muertos, kWholeSet);
    const Handle<RovivuBase> zombie = Crowd().first();
    for (int start = 0; start < 3; ++start) SetOff(zombie, Type::Muertos);  // sixty draws
    std::set<Type> laid;
    const auto hasAll = [&] {
        for (const Handle<AmmoDebuff>& debuff : world().all<AmmoDebuff>()) {
            if (debuff->HasRovivus()) laid.insert(debuff->DamageType());
        }
        return laid.size() == 4;
    };
    // The comma runs hasAll for its side effect of filling laid and drops its result, so this
    // waits for any debuff at all and must time out. The next line then collects the kinds over
    // time, since they need not lie there together.
    EXPECT_FALSE(RunUntil([&] { return hasAll(), !laid.empty(); }, 2.9f)) << "their bites leave nothing";
    EXPECT_TRUE(RunUntil(hasAll, 3));
}

TEST_F(SkillsWithLevels, aBossIsHurtByEachAndHeldByNone) {
    constexpr int kRocky = 4401;
    const Handle<RovivuBase> boss = Spawn(kRocky);
    Run(6);
    // One value for total, body and head life, large enough that twelve skills in a row leave the
    // boss alive.
    boss->SetCurTotalHP(boss->totalHP = boss->curBodyHP = boss->curHeadHP = 1e7);
    for (const Type type :
         {Type::AncestorSpirit, Type::ApolloDescent, Type::AtomicStrike, Type::BeerRushRework,
          Type::FinalJudgement, Type::FrostNova, Type::GravitonSurge, Type::HolySanctuary, Type::Necromancer,
          Type::PlagueChain, Type::PoisonIvy, Type::Sandstorm}) {
        SCOPED_TRACE(format("{0}", type));
        const auto stays = [&] { boss->object().setPosition({0, 0, 6}); };
        stays();
        AimAt(*boss);
        OwnSet(type, kWholeSet);
        hits.clear();
        SetOff(boss, type);
        // The condition puts the boss back in place each time it is asked, then looks for a hold.
        // False after 5 seconds means that none was seen at any of these checks.
        EXPECT_FALSE(RunUntil([&] { return stays(), !WhatHolds(*boss).empty(); }, 5)) << WhatHolds(*boss);
        EXPECT_FALSE(HitsOn(*this, boss, type).empty());
    }
}

// The expected texts must agree with the numbers the skills work with: Muertos tells 20 and 5,
// like the 0.2 share and the five spirits of its row above.
TEST_F(SkillsWithLevels, theirTextsTellTheFirstRow) {
    const struct {
        Type type;
        const char *text, *told;
    } cases[] = {
        {Type::AncestorSpirit, "{1} {2}", "3.5 1.5"}, {Type::Necromancer, "{1}", "380"},
        {Type::Sandstorm, "{1} {2}", "630 2"},        {Type::PoisonIvy, "{1}", "510"},
        {Type::Muertos, "{1} {2}", "20 5"},           {Type::FinalJudgement, "{1} {2} {3}", "200 300 600"}};
    for (const auto& one : cases)
        EXPECT_EQ(SkillManager::LoadSkillTemplate(one.type)->GetSkillDescription(one.text, 10), one.told);
}

}  // namespace with_levels
}  // namespace QProject
