/*
 * Checks what cast skills do in the seconds after they start, by the damage on each zombie, the
 * state of gun and player, and the effects still out. Each row of `Casts` names a check that is
 * called right after the skill was set off, so the times in a check count from there and add up
 * from one `Run` to the next. Two further tests build their own battles: one is lost in the middle
 * of a sweep, the other pits skill after skill against a boss.
 */
#include "battle/player/PlayerController.h"
#include "core/TimeScaleManager.h"
#include "engine/object/World.h"
#include "skills/SkillManager.h"
#include "skills/frame/BaseSkill.h"
#include "tests/skinskills/EverySkill.h"
#include "zombies/RovivuBase.h"
#include "zombies/base/Harm.h"

namespace QProject {
namespace CastTests {

using Crowd = SkillRow::Crowd;

List<double> DamageOn(const SkillBattle& field, DamageType type, const Handle<RovivuBase>& zombie) {
    List<double> found;
    for (const SkillBattle::Hit& hit : field.HitsOf(type)) {
        if (hit.zombie == zombie) found.add(hit.damage);
    }
    return found;
}

int Lent(const std::string& name) {
    List<std::string> effects = SkillBattle::EffectsOut();
    // Matches by prefix: `PlasmaFlareB` also counts every `PlasmaFlareBomb`.
    effects.removeWhere([&](const std::string& effect) { return !effect.starts_with(name); });
    return effects.size();
}

void OpensAndSavesOnce(SkillBattle& field, const Crowd& crowd) {
    SkillManager& manager = *field.player()->skillMng;
    EXPECT_FALSE(manager.OnPlayerDead()) << "it still counts down";
    // The time scale shows how far the skill is: it falls to 0.25, then returns to 1. The rescue
    // is refused before that and granted after it.
    ASSERT_TRUE(field.RunUntil([] { return TimeScaleManager::TimeScale() == 0.25f; }, 11));
    ASSERT_TRUE(field.RunUntil([] { return TimeScaleManager::TimeScale() == 1; }, 5));
    EXPECT_EQ(DamageOn(field, DamageType::SpaceControl, crowd.first()).size(), 1);
    EXPECT_EQ(crowd.first()->slowRateEffect, 0.5f);
    // The first death is turned down and leaves 1 health, the second is not. Health is then
    // refilled, so that the player lasts until the skill ends.
    EXPECT_TRUE(manager.OnPlayerDead());
    EXPECT_EQ(field.player()->curHP(), 1);
    EXPECT_FALSE(manager.OnPlayerDead());
    field.player()->SetCurHP(field.player()->maxHP());
    EXPECT_TRUE(field.RunUntil([&] { return !manager.Running(DamageType::SpaceControl); }, 10));
    EXPECT_EQ(TimeScaleManager::TimeScale(), 1);
}

void FiveSheetsStrengthenTheGun(SkillBattle& field, const Crowd&) {
    const GunController& gun = field.gun();
    EXPECT_EQ(Lent("RockStarSheet"), 5);
    // A lower `fireRate` is a faster gun. Which of the two gains the sheets bring is left open.
    EXPECT_TRUE(gun.damage > gun.originalDamage || gun.fireRate < gun.originalFirerate);
    field.Run(3.2f);
    EXPECT_EQ(gun.damage, gun.originalDamage);
}

void StrikesTwoAndEndsOnAll(SkillBattle& field, const Crowd& crowd) {
    field.Run(3.3f);
    List<SkillBattle::Hit> last = field.HitsOf(DamageType::TempestWrath);
    // The final blow is worth 5 times the gun, the number that ends the row; 4.9 leaves room for
    // rounding and still shuts out the ordinary strikes of 2.
    last.removeWhere([&](const auto& hit) { return hit.damage < field.GunDamage() * 4.9; });
    EXPECT_EQ(last.size(), crowd.size());
    // Three seconds hold six half-second beats of two strikes, 12 in all, and the final blow adds
    // one for each of the five zombies: 17 at most.
    EXPECT_LE(field.HitsOf(DamageType::TempestWrath).size(), 2 * 6 + crowd.size()) << "two every half second";
}

void SwordsSlashUntilTheirTimeIsUp(SkillBattle& field, const Crowd&) {
    field.Run(6);
    const int slashes = field.HitsOf(DamageType::SwordMaster).size();
    EXPECT_GE(slashes, 8) << "each of four at least twice";
    field.Run(4);
    EXPECT_EQ(field.HitsOf(DamageType::SwordMaster).size(), slashes);
}

void BeamsTwoAfterASecond(SkillBattle& field, const Crowd& crowd) {
    List<double> before;
    for (const auto& zombie : crowd) before.add(zombie->curTotalHP());
    // Compares health with that at the start, so it counts zombies and not blows.
    const auto hurt = [&] {
        int count = 0;
        for (int i = 0; i < crowd.size(); ++i) count += crowd[i]->curTotalHP() < before[i];
        return count;
    };
    field.Run(0.8f);
    EXPECT_EQ(hurt(), 0);
    field.Run(1);
    EXPECT_EQ(hurt(), 2);
    // The prism is found under `Normal`, not under `Prism`, and is itself a target that can be
    // hit. Ten blows of 1e9 must not end it, yet by 3.9 seconds it has to be gone.
    const auto prism = field.player()->skillMng->Running(DamageType::Normal).as<IEnemyTarget>();
    for (int blow = 0; blow < 10; ++blow) {
        EXPECT_FALSE(prism->isDead());
        prism->BeHit(1e9, RovivuModel::None, nullptr, false);
    }
    field.Run(2.1f);
    EXPECT_EQ(Lent("PrismSkill"), 0);
}

void ChargesTwice(SkillBattle& field, const Crowd& crowd) {
    field.Run(0.2f);
    EXPECT_TRUE(crowd.first()->beLocked);
    field.Run(2.5f);
    const double gun = field.gun().damage;
    // Exact values in order: the first charge deals 4 times the gun, the second once. A blow too
    // many or too few would change the length.
    EXPECT_EQ(DamageOn(field, DamageType::BrutalBeast, crowd.first()), List<double>({4 * gun, gun}));
}

void StabsAndHeals(SkillBattle& field, const Crowd& crowd) {
    field.player()->SetCurHP(10);
    field.Run(1);
    // From 10, at least one point for each of the five zombies, so 15 or more.
    EXPECT_GE(field.player()->curHP(), 10 + crowd.size());
    field.Run(1.3f);
    const double gun = field.gun().damage;
    EXPECT_EQ(DamageOn(field, DamageType::SweetEmbrace, crowd.first()),
              List<double>({gun, 2 * gun, 3 * gun}));
    field.player()->SetCurHP(field.player()->maxHP());
}

void PulsesSixTimes(SkillBattle& field, const Crowd& crowd) {
    field.Run(3);
    EXPECT_EQ(DamageOn(field, DamageType::PulseCannon, crowd.first()).size(), 6);
}

void SecondBeamReplacesTheFirstAndSlows(SkillBattle& field, const Crowd& crowd) {
    // Past the 1.5 seconds of this row, so that the next shot can bring a second beam; a single
    // effect out then means that the first has gone.
    field.Run(1.6f);
    field.ShootAt(*crowd.first());
    EXPECT_EQ(Lent("PulseCannonBeam"), 1);
    field.Run(0.2f);
    field.ShootAt(*crowd.first());
    field.Run(3);
    // `ShootAt` is content with any zombie, so the one that the gun really hit first is looked up.
    // A `slowRateEffect` of 1 means not slowed.
    EXPECT_EQ(
        field.hits[field.hits.findIndex([](const auto& hit) { return hit.fromGun; })].zombie->slowRateEffect,
        0.5f);
    EXPECT_EQ(crowd.last()->slowRateEffect, 1);
}

void SweepsThenFinishesOffTheWeak(SkillBattle& field, const Crowd& crowd) {
    // A tenth of its health is below the 0.2 that ends the row, so it is due to be finished off,
    // while the first zombie stays far above.
    crowd.last()->SetCurTotalHP(crowd.last()->totalHP / 10);
    const int bullets = field.gun().curBullet();
    const double health = crowd.first()->curTotalHP();
    EXPECT_TRUE(field.player()->IsActiveSkillExplosiveTouch());
    EXPECT_TRUE(field.RunUntil([&] { return !field.player()->IsActiveSkillExplosiveTouch(); }, 1.3f));
    // The sweep itself spends no bullets and does not hurt the first zombie; the killing comes
    // after it.
    EXPECT_EQ(field.gun().curBullet(), bullets);
    EXPECT_EQ(crowd.first()->curTotalHP(), health);
    field.Run(1.4f);
    EXPECT_TRUE(crowd.last()->isDead());
    EXPECT_FALSE(crowd.first()->isDead());
}

void CursesEachOnce(SkillBattle& field, const Crowd& crowd) {
    field.Run(2);
    EXPECT_EQ(field.HitsOf(DamageType::AncientCurses).size(), crowd.size());
    EXPECT_TRUE(crowd.last()->beLocked && crowd.last()->harm.beingToxic);
    EXPECT_EQ(crowd.last()->slowRateEffect, 0.5f);
}

void BulletsStopAtTheLimitAndBombsFollow(SkillBattle& field, const Crowd& crowd) {
    field.Run(2.4f);
    for (const auto& zombie : crowd) EXPECT_LE(DamageOn(field, DamageType::PlasmaFlare, zombie).size(), 2);
    EXPECT_GT(Lent("PlasmaFlareBomb"), 0);
    field.Run(1.5f);
    // By 3.9 seconds the latest hit is a bomb's, at 3 times the gun, as the row's last number
    // says.
    EXPECT_NEAR(field.HitsOf(DamageType::PlasmaFlare).last().damage, field.gun().damage * 3, 0.01);
    field.Run(3);
    EXPECT_EQ(Lent("PlasmaFlareB"), 0);
}

EVERY_SKILL(
    Casts,
    SkillRow{"SpaceControl", "SpaceControl:100:1:0.5", DamageType::SpaceControl, 0, 1, 0, OpensAndSavesOnce},
    SkillRow{"RockStar", "RockStar:100:2:0.5", DamageType::RockStar, 2, 12, 0, FiveSheetsStrengthenTheGun},
    SkillRow{"TempestWrath", "TempestWrath:100:2:0.5:3:2:5", DamageType::TempestWrath, 2, 4, 0,
             StrikesTwoAndEndsOnAll},
    SkillRow{"SwordMaster", "SwordMaster:100:2:0.5:4", DamageType::SwordMaster, 2, 1, 0,
             SwordsSlashUntilTheirTimeIsUp},
    SkillRow{"Prism", "prism:1:0:4:2", DamageType::Prism, 0, 3, 0, BeamsTwoAfterASecond},
    SkillRow{"BrutalBeast", "brutalbeast:2:0.5:1:0.5", DamageType::BrutalBeast, 0, 2, 0, ChargesTwice},
    SkillRow{"SweetEmbrace", "SweetEmbrace:100:1:0.5", DamageType::SweetEmbrace, 0, 4, 0, StabsAndHeals},
    SkillRow{"PulseCannon", "PulseCannon:100:1:0.5", DamageType::PulseCannon, 0.75, 2, 0, PulsesSixTimes},
    SkillRow{"PulseCannon_Slows", "PulseCannon:100:1:1.5", DamageType::PulseCannon, 0.75, 5, 0,
             SecondBeamReplacesTheFirstAndSlows},
    SkillRow{"ExplosiveTouch", "ExplosiveTouch:100:2:0.5:0.2", DamageType::ExplosiveTouch, 2, 2, 0,
             SweepsThenFinishesOffTheWeak},
    SkillRow{"AncientCurses", "AncientCurses:100:1:0.5:1", DamageType::AncientCurses, 1, 7, 0,
             CursesEachOnce},
    SkillRow{"PlasmaFlare", "PlasmaFlare:100:1:0.5:1.5:1.5:3", DamageType::PlasmaFlare, 0, 2, 0,
             BulletsStopAtTheLimitAndBombsFollow});

TEST(ExplosiveTouch, aSweepThatTheBattleCutsOffLeavesTheGunAsItWas) {
    SkillBattle field;
    field.Wear("ExplosiveTouch:100:2:60:0.2");
    const auto fireRate = field.gun().fireRate;
    field.ShootAt(*field.Crowd().first());
    // Waits for the lowered `fireRate`, the sign that the sweep is under way, before the battle is
    // lost.
    ASSERT_TRUE(field.RunUntil([&] { return field.gun().fireRate < fireRate; }, 1));
    field.battle().Lose();
    field.session.frames(5);
    EXPECT_FALSE(field.player()->IsActiveSkillExplosiveTouch());
    EXPECT_EQ(field.gun().fireRate, fireRate);
}

TEST(CastSkills, hurtABossAndLetItGoAgain) {
    constexpr int kButcher = 2101;
    const std::pair<const char*, DamageType> skills[] = {
        {"RockStar:100:2:60", DamageType::RockStar},
        {"TempestWrath:100:2:60:6:2:5", DamageType::TempestWrath},
        {"SwordMaster:100:2:60:4", DamageType::SwordMaster},
        {"SweetEmbrace:100:1:60", DamageType::SweetEmbrace},
        {"PulseCannon:100:1:60", DamageType::PulseCannon},
        {"ExplosiveTouch:100:2:60:2", DamageType::ExplosiveTouch},  // it would finish off any other
        {"AncientCurses:100:1:60:1", DamageType::AncientCurses},
        {"PlasmaFlare:100:1:60:1.5:1.5:3", DamageType::PlasmaFlare}};
    for (const auto& [extend, type] : skills) {
        SCOPED_TRACE(extend);
        // A fresh battle for each skill, so that none leaves an effect on the next one's boss.
        SkillBattle field;
        field.OwnSet(type, 5);
        field.Wear(extend);
        const Handle<RovivuBase> boss = field.Spawn(kButcher);
        // The first hit the player takes shows that the boss has joined the fight; its health is
        // raised only then.
        ASSERT_TRUE(field.RunUntil([&] { return field.hitsTaken > 0; }, 40));
        boss->totalHP = 1e7;
        boss->SetCurTotalHP(boss->totalHP);
        ASSERT_TRUE(field.ShootAt(*boss));
        // Eight seconds are well short of the delay of 60, so the skill runs once and has to let
        // go within them.
        field.Run(8);
        EXPECT_FALSE(field.HitsOf(type).empty());
        EXPECT_FALSE(boss->isDead());
        EXPECT_EQ(field.WhatHolds(*boss), "");
        EXPECT_EQ(field.Errors(), "");
    }
}

}  // namespace CastTests
}  // namespace QProject
