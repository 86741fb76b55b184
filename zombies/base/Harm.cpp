/*
 * Keeps three lasting harms running on one zombie: fire, poison and the boost's poison. A hit sets
 * a flag, a source player, a time and a damage; the update methods then spend that time frame by
 * frame and take the damage in ticks paced by IsTickDue. Fire hurts through the zombie's burning
 * parts, while both poisons share TakePoison. When a tick leaves no hit points, DieOfHarm turns it
 * into a skill hit. Begin and End frame one life of the zombie, since leftovers of the last life
 * would otherwise act on the next.
 */
#include "zombies/base/Harm.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "battle/gameplay/Happening.h"
#include "battle/items/BattleItemManager.h"
#include "battle/items/ToxicBulletEffect.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "config/ConfigManager.h"
#include "config/battleitems/ConfigBattleItems.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/BoostType.h"
#include "core/definitions/GUNID.h"
#include "core/system/QSystem.h"
#include "data/weapons/DamageLog.h"
#include "data/weapons/GunSystem.h"
#include "engine/object/Describe.h"
#include "skills/EffectPoolManager.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuHurtEvent.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/effects/RovivuSbApEffControl.h"

namespace QProject {

// A time of -1 reads as run out in the updates, and a zero toxicDamageDependOnCurHP makes
// UpdateToxic use the flat damage.
void RovivuHarm::Begin() {
    onFireTime = onToxicTime = -1;
    onFireDamage = onToxicDamage = toxicDamageDependOnCurHP = 0;
    currentflame = nullptr;
}

void RovivuHarm::End() {
    onFireParts.clear();
    beingFire = beingToxic = beingToxicBoost = false;
    // The cloud leaves a dead zombie by itself, and may hang on another one by now.
    const Handle<SceneObject> cloud = std::exchange(onToxicBoostEffObj, nullptr);
    // The handle is emptied before this test, so the cloud is forgotten even when it now belongs
    // elsewhere and is left alone. The test on the cloud comes first because the handle may be
    // null.
    const bool isOwn = cloud && cloud->isChildOf(zombie.object());
    if (const auto effect = isOwn ? cloud->component<ToxicBulletEffect>() : nullptr) effect->DeSpawn();
}

// Burn worked out from a hit: 5% of it per tick for 5 seconds, so a hit of 200 starts at 10 per
// tick.
void RovivuHarm::SetRovivuOnFire(const Handle<PlayerController>& player, double dmg, RovivuPart part) {
    constexpr double kOfTheHit = 0.05;
    constexpr float kBurns = 5;
    // Its flames are fire enough.
    const bool hasOwnFire = player && player->gun && player->gun->gunID == GUNID::FlameThrower;
    SetRovivuOnFire(player, dmg * kOfTheHit, kBurns, !hasOwnFire, part);
}

// A new burn overwrites damage, time and source, so growth gathered by the old one is lost. The
// delay to the next tick is left as it is, so repeated hits can't hold the damage off.
void RovivuHarm::SetRovivuOnFire(const Handle<PlayerController>& player, double dmg, float time,
                                 bool usingDefaultFx, RovivuPart part) {
    fireSourcePlayer = player;
    onFireTime = time;
    onFireDamage = dmg;
    beingFire = true;
    // Parts add up over several burns, once each; None means no particular part and is not stored.
    if (part != RovivuPart::None && !onFireParts.contains(part)) onFireParts.add(part);
    if (usingDefaultFx && zombie.rovivuSbApEffControl)
        zombie.rovivuSbApEffControl->ActiveEffect(Skill_Type::FireEnvir, part);
}

/// Counts the time of a lasting harm down; true when it hurts in this frame.
bool RovivuHarm::IsTickDue(float& timeLeft, float& delay, float interval) const {
    const float delta = TimeScaleManager::ScaleDeltaTime();
    timeLeft -= delta;
    if (zombie.isDeadAlready) return false;
    if (delay > 0) {
        delay -= delta;
        return false;
    }
    delay = interval;
    return true;
}

/// A harm that has taken the last hit points hands the death to the skills, which count it.
void RovivuHarm::DieOfHarm(const Handle<PlayerController>& player, AnimSkill skill, double damage) {
    SkillDamage last;
    last.player = player;
    last.skill = skill;
    last.damage = damage;
    last.pointHit = last.dir = zombie.object().position();
    if (skill == AnimSkill::Fire) last.flame = currentflame;
    zombie.BeHitSkill(last);
}

void RovivuHarm::UpdateFire() {
    constexpr float kInterval = 0.2f;
    constexpr double kGrowth = 1.1;
    // A zombie that counts as dead does not take this way out, so its effect isn't switched off
    // here; IsTickDue then decides by isDeadAlready.
    if (onFireTime <= 0 && !zombie.isDead()) {
        beingFire = false;
        onFireParts.clear();
        if (zombie.rovivuSbApEffControl) zombie.rovivuSbApEffControl->DeActiveEffect(Skill_Type::FireEnvir);
        return;
    }
    if (!IsTickDue(onFireTime, onFireTakeDamageDelay, kInterval)) return;
    // The floor also gives the growth below something to multiply, since a burn of 0 would stay 0.
    onFireDamage = std::max(onFireDamage, 1.0);
    zombie.HandleFireDamage(onFireDamage, onFireParts);
    QSystem::instance()->damageLog.LogBurnDamage(onFireDamage);
    zombie.LogTotalDamage(onFireDamage);
    zombie.TellHurt({.player = fireSourcePlayer, .damage = onFireDamage});
    // Burning gets worse with time: a burn of 10 takes 10, then 11, then 12.1, until a new burn
    // sets it back.
    onFireDamage *= kGrowth;
    const SceneObject& place = zombie.headPart ? zombie.headPart->object() : zombie.object();
    GuiManager::ShowDamage(onFireDamage, DamageType::Fire, place.position(), false, false, &zombie, true);
    // Health is read after the damage has been dealt. A survivor gets its health display refreshed
    // and the tick ends; otherwise the death follows.
    if (zombie.curTotalHP() > 0) return zombie.UpdateListHpShow();
    QSystem::instance()->damageLog.LogBurnDamage(onFireDamage);
    DieOfHarm(fireSourcePlayer, AnimSkill::Fire, onFireDamage);
}

void RovivuHarm::UpdateToxic() {
    constexpr float kInterval = 0.5f;
    if (onToxicTime <= 0 && !zombie.isDead()) {
        beingToxic = false;
        if (zombie.rovivuSbApEffControl) zombie.rovivuSbApEffControl->DeActiveEffect(Skill_Type::Toxic);
        return;
    }
    if (!IsTickDue(onToxicTime, onToxicTakeDamageDelay, kInterval)) return;
    double damage = onToxicDamage;
    // With a share set, the tick follows the health left at that moment: a share of 0.1 at 1000
    // hit points takes 1000 * 0.5 * 0.1 = 50, and the next tick 47.5 of the remaining 950. The
    // flat damage is ignored meanwhile.
    if (toxicDamageDependOnCurHP > 0) {
        damage = zombie.curTotalHP() * kInterval * toxicDamageDependOnCurHP;
        if (damage <= 0) damage = 1;
    }
    if (!TakePoison(damage)) return;
    // Set before DieOfHarm so that it already holds while BeHitSkill deals with the death.
    zombie.deadByToxic = true;
    DieOfHarm(toxicPlayer, AnimSkill::Toxic, damage);
}

void RovivuHarm::UpdateToxicBoost() {
    if (onToxicBoostTime <= 0 && !zombie.isDead()) {
        beingToxicBoost = false;
        // The handle is emptied as the cloud is taken, so a later End has nothing left to despawn.
        const Handle<SceneObject> cloud = std::exchange(onToxicBoostEffObj, nullptr);
        if (const auto effect = cloud ? cloud->component<ToxicBulletEffect>() : nullptr) effect->DeSpawn();
        if (zombie.rovivuSbApEffControl) zombie.rovivuSbApEffControl->DeActiveEffect(Skill_Type::ToxicBoost);
        return;
    }
    const float interval = BattleItemManager::ToxicBoostInterval();
    if (!IsTickDue(onToxicBoostTime, onToxicBoostTakeDamageDelay, interval)) return;
    QSystem::instance()->damageLog.LogDamageBoost(BoostType::Toxic, onToxicBoostDamage);
    if (TakePoison(onToxicBoostDamage)) {
        DieOfHarm(toxicBoostPlayer, AnimSkill::ToxicBoost, onToxicBoostDamage);
    }
}

/// True when it was the last that it could take.
bool RovivuHarm::TakePoison(double damage) {
    GuiManager::ShowDamage(damage, DamageType::AmmoCorrosiveDebuff, zombie.object().position(), false, false,
                           &zombie, true);
    zombie.LoseHP(damage);
    if (zombie.curTotalHP() <= 0) return true;
    zombie.UpdateListHpShow();
    return false;
}

// Needs a player with a gun, as both are dereferenced unchecked; StartSkinEffect is reached after
// that test. Half the rate goes into a tick because UpdateToxic ticks about every half second: a
// rate of 0.2 on a hit of 100 gives 10 per tick, nominally 20 per second.
void RovivuHarm::ToxicEffect(const Handle<PlayerController>& player, double hitDamage) {
    constexpr double kOfTheHit = 0.5;
    const SkinSkills& skin = player->gun->skin;
    Poison(player, skin.toxicDamageRate * hitDamage * kOfTheHit, skin.toxicTime);
    Happening::Tell(HappeningKind::Skill, enumName(Skill_Type::Toxic));
}

// The flat damage counts when damagePerSecByCurHP is 0 or less; above that the share replaces it.
void RovivuHarm::CrystalToxicEffect(const Handle<PlayerController>& player, double dmg, float duration,
                                    double damagePerSecByCurHP) {
    toxicDamageDependOnCurHP = damagePerSecByCurHP;
    Poison(player, dmg, duration);
}

/// Poison always hurts; a new one replaces the last.
void RovivuHarm::Poison(const Handle<PlayerController>& player, double damage, float duration) {
    beingToxic = true;
    toxicPlayer = player;
    onToxicTime = duration;
    onToxicDamage = damage == 0 ? 1 : damage;
    if (zombie.rovivuSbApEffControl) zombie.rovivuSbApEffControl->ActiveEffect(Skill_Type::Toxic);
}

void RovivuHarm::ToxicBoostEffect(const Handle<PlayerController>& player, double hitDamage) {
    const auto row = ConfigManager::instance().ConfigBoostToxic()->GetConfig();
    const double power = GunSystem::Instance()->GetFirePower();
    if (beingToxicBoost) {
        onToxicBoostStackDamage += hitDamage;
        // Damage gathers until it reaches a multiple of the fire power. With power 100 and a bias
        // of 2, hits of 150 and 60 make 210, which passes 200 and adds a stack; the surplus 10 is
        // dropped.
        const bool isEnough = onToxicBoostStackDamage >= power * row->stackTriggerDamageBias;
        if (isEnough && onToxicBoostStack < row->maxStack) {
            onToxicBoostStackDamage = 0;
            ++onToxicBoostStack;
            // Time is renewed by a new stack, not by a plain hit, so at maxStack the poison runs
            // out however often the zombie is hit.
            onToxicBoostTime = row->effectDuration;
        }
    } else {
        // The first hit starts at stack 0 and its damage doesn't count towards the next one. Its
        // player stays the source while the poison lasts.
        beingToxicBoost = true;
        toxicBoostPlayer = player;
        onToxicBoostTime = row->effectDuration;
        onToxicBoostStackDamage = 0;
        onToxicBoostStack = 0;
        if (const Handle<SceneObject> effect =
                EffectPoolManager::SpawnEff(BattleItemManager::ToxicEffectBoostPrefab)) {
            // The cloud hangs on the lower body, else the upper, else the zombie itself. If none
            // could be spawned, the poison still works without it.
            Handle<RovivuPartDetectOnHit> part = zombie.GetPart(RovivuPart::BodyBelow);
            if (!part) part = zombie.GetPart(RovivuPart::BodyUpper);
            effect->setParent(part ? Handle<SceneObject>(part->object())
                                   : Handle<SceneObject>(zombie.object()));
            // Position and scale are set after the parent, as they are relative to it.
            effect->setLocalPosition({});
            effect->setLocalScale(Vector3::one());
            if (const auto cloud = effect->component<ToxicBulletEffect>()) cloud->SetTarget(&zombie);
            onToxicBoostEffObj = effect;
        }
    }
    // Worked out anew on each call, so it follows both stack and fire power: power 100, biases 0.5
    // and 0.1 and two stacks give 100 * (0.5 + 0.2) = 70 per tick.
    onToxicBoostDamage = power * (row->damageBias + row->stackDamageBias * float(onToxicBoostStack));
    if (onToxicBoostDamage == 0) onToxicBoostDamage = 1;
    if (zombie.rovivuSbApEffControl) zombie.rovivuSbApEffControl->ActiveEffect(Skill_Type::ToxicBoost);
}

void RovivuHarm::BeHitTechPoison(const Handle<PlayerController>& player, double dmg) {
    beingToxic = true;
    toxicPlayer = player;
    // Infinity less a frame's time is still infinity, so UpdateToxic doesn't end this poison by
    // time; a later Poison or Begin puts a finite time back.
    onToxicTime = std::numeric_limits<float>::infinity();
    onToxicDamage = 0;
    if (zombie.rovivuSbApEffControl) zombie.rovivuSbApEffControl->ActiveEffect(Skill_Type::Toxic);
    // The damage is taken at once, which is why the flat tick damage above is 0. Death is not
    // tested here: a due tick in UpdateToxic finds the health used up, even with 0 damage.
    zombie.LoseHP(dmg);
    zombie.UpdateListHpShow();
}

}  // namespace QProject
