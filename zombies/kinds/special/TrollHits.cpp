/*
 * Works out what shots and skills do to the troll. A hit is first turned away if the troll is
 * protected, then scaled, lessened by the armour, and only then dealt to its parts and weak
 * points; what is left of it also feeds the burning, toxic and trapper effects. Absorbed hits pile
 * up in reducedamage, which DrainArmour, called from Act, turns into lost armour frame by frame.
 * When the armour is gone the troll staggers and takes hits in full until the next round.
 */
#include <algorithm>
#include <cmath>

#include "battle/BattleTypes.h"
#include "battle/hud/feedback/Combo.h"
#include "battle/player/PlayerController.h"
#include "battle/player/abilities/SpAb.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/ammunition/SpecialBullet.h"
#include "battle/weapons/projectiles/Blaster.h"
#include "battle/weapons/projectiles/Flame.h"
#include "battle/weapons/projectiles/ShockWave.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/time/Clock.h"
#include "zombies/base/Harm.h"
#include "zombies/body/OlderBossIntake.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/kinds/special/RovivuTroll.h"

namespace QProject {

// --- Armour -----------------------------------------------------------------------------------------------

bool RovivuTroll::IsProtected() const {
    const RovivuState state = _stateManager ? _stateManager->currentState : RovivuState::None;
    return state == RovivuState::Move || state == RovivuState::Howl || state == RovivuState::Run;
}

// Notes the whole hit, even the part beyond the armour, but returns only what the armour can hold.
// With 100 armour left, a hit of 150 adds 150 to reducedamage and returns 100, so BehindArmour
// lets 50 through.
double RovivuTroll::ReduceDamage(double hitDamage) {
    reducedamage += hitDamage;
    return std::min(hitDamage, currentArmor);
}

double RovivuTroll::BehindArmour(double hitDamage) {
    return currentBossState == eBossState::HaveArmor ? hitDamage - ReduceDamage(hitDamage) : hitDamage;
}

/// Hits don't lower the armour themselves: it runs out over the next frames.
void RovivuTroll::DrainArmour() {
    constexpr double kLeastDrain = 0.5;  // of the full armour, in a second
    // NoneArmor lasts from the call in which the armour ran out to the next one. Moving on to None
    // makes the stagger and its sound happen once.
    if (currentBossState == eBossState::NoneArmor) {
        _stateManager->BeHit(RovivuPart::None, AnimSkill::Fire, false);
        SoundManager::PlayAudio2D(EffectID::TrollBehit);
        currentBossState = eBossState::None;
    }
    if (currentBossState != eBossState::HaveArmor || reducedamage <= 0) return;
    // The pace grows with the damage waiting, on top of half the full armour a second. With armour
    // 1000, 200 waiting and a step of 0.02 seconds, (200 + 500) * 0.02 = 14 is taken from both.
    // Draining pauses once nothing is waiting.
    const double drained = (reducedamage + kLeastDrain * armor) * clock().stepLength();
    currentArmor -= drained;
    reducedamage -= drained;
    if (currentArmor > 0) return;
    currentArmor = reducedamage = 0;
    currentBossState = eBossState::NoneArmor;
}

// --- Shots ------------------------------------------------------------------------------------------------

void RovivuTroll::BeHit(const BulletDamage& hit) {
    constexpr double kForcedFactor = 10;
    if (livingState != RovivuLivingState::ROVIVU_LIVING) return;
    LogDamageGun(hit.damage, hit.gunDmg);
    LogTotalDamage(hit.damage);
    LastDamageDealer = hit.lastDamDealer;
    SkillDamage told = OlderBossIntake::Report(hit, hit.damage);
    CheckZbBehit(told, false, hit.gunDmg, hit.lastDamDealer);
    CheckDroneSkills(told, false, hit.lastDamDealer);
    if (IsProtected() || (hit.gunDmg && hit.player && hit.player->IsActiveSkillExplosiveTouch())) return;

    double taken = GetMortisHitDamage(hit.player, hit.isForcedDead ? hit.damage * kForcedFactor : hit.damage);
    if (OlderBossIntake::IsHealedBy(*this, hit, taken)) return;
    // The armour comes after the tenfold factor for forced deaths: a shot of 40 meets it as 400,
    // not as 40.
    taken = BehindArmour(taken);
    const bool showsTotal = OlderBossIntake::HurtPart(*this, hit, taken);
    // The weak points get what passed the armour, so a shot that is wholly absorbed brings them 0.
    HandleWeakpointV2Behit(hit.gunDmg, hit.beHitPart, taken);
    if (isDead()) {
        DieOfShot(hit, showsTotal);
    } else {
        LastShotPlayer = hit.player;
        CheckBrokenThorElectricEffect();
        if (showsTotal) UpdateListHpShow();
        SufferShot(hit, taken);
    }
    told.damage = taken;
    CheckZbBehit(told, false, hit.gunDmg, hit.lastDamDealer);
    saveOldHPBulletHit = curTotalHP();
}

// A shotgun's push goes first. Otherwise the body gets the plain push if it falls in this way, or
// none. As the direction is normalised, the plain push has a strength of 3000, or 30 while slowed,
// whatever the length of dir.
void RovivuTroll::DieOfShot(const BulletDamage& hit, bool showsTotal) {
    constexpr float kPlainPush = 3000, kSlowedPush = 30;
    const Vector3 plain = hit.dir.normalized() * (beingSlow ? kSlowedPush : kPlainPush);
    PreparePush(
        ShotgunPush(hit.player, hit.dir).value_or(FallsAt(RagdollState::DeadNormally) ? plain : Vector3()),
        hit.pointHit);
    if (showsTotal && !isDeadAlready) AddFinalBehit();
    Dead(hit.beHitPart, AnimSkill::None, AnimStrength::Normal);
    CheckDecimatorEffect(hit.player, Skill_Type::None);
    VirusEffect();
}

void RovivuTroll::SufferShot(const BulletDamage& hit, double hitDamage) {
    if (!hit.player) return;
    // Fire, freezing and toxin exclude one another in this order, so a burning shot from a toxic
    // gun only burns. The trapper effect is checked apart and can join any of them.
    if (hit.damageType == DamageType::Fire || hit.byFlameThrower) {
        harm.SetRovivuOnFire(hit.player, hitDamage, RovivuPart::None);
    } else if (hit.freezeBySkin) {
        FreezeBySkin(hit.player, hit.pointHit);
    } else if (hit.player->gun && hit.player->gun->isToxicEffect()) {
        harm.ToxicEffect(hit.player, hitDamage);
    }
    if (hit.damageType == DamageType::Trapper) hit.player->InitTrapperEff(this, hitDamage);
}

void RovivuTroll::BeHitDelay(const Vector3& pointHit, const Vector3& dir, ShowHPType showHpType,
                             List<RovivuPart>& beHitPart) {
    if (!isDead()) {
        // While frozen, the parts stay in the caller's list instead of being cleared, so their
        // reactions are not lost and a later call can still play them.
        if (!beingFrozen) {
            for (const RovivuPart part : beHitPart)
                _stateManager->BeHit(part, AnimSkill::None, isExplode(part));
            beHitPart.clear();
        }
        if (showHpType == ShowHPType::Total && !beingFrozen) UpdateListHpShow();
    } else if (!isDeadByIceExplosion) {
        DieOfHits(pointHit, dir, showHpType, beHitPart, 1);
    }
    saveOldHPBulletHit = curTotalHP();
}

// --- Skills -----------------------------------------------------------------------------------------------

void RovivuTroll::BeHitSkill(const SkillDamage& hit) {
    constexpr int kGunsOfAbilities[] = {13, 19};  // whose abilities count as shots
    constexpr double kFireShare = 0.2;            // of its hit points
    const bool fromGun =
        hit.gunDmg || (hit.spab && std::ranges::count(kGunsOfAbilities, hit.spab->GunId) > 0);
    if (livingState != RovivuLivingState::ROVIVU_LIVING) return;
    // Unlike in BeHit, this comes before the logs, so such a hit leaves no trace in them.
    if (fromGun && hit.player && hit.player->IsActiveSkillExplosiveTouch()) return;
    LogDamageGun(hit.skill, hit.skillType, hit.damage, fromGun);
    LogTotalDamage(hit.damage);
    const SpecialBullet& ammo = CheckSpecialBullet(hit.player, fromGun);
    const bool isGrenade = QUtil::IsGrenade(hit.skillType);
    SkillDamage taken = hit;
    taken.fromSpab = false;
    if (IsProtected()) return CheckZbBehit(taken, isGrenade, fromGun, nullptr);

    if (!isDead()) LastShotPlayer = hit.player;
    CheckShowDamageInfo(taken);
    // Drops the fraction and keeps the result between 0 and full health plus full armour: 10.7 at
    // a rate of 1.5 gives 16.05, hence 16.
    const double whole = std::clamp(std::trunc(taken.damage * ammo.HealthDmgRate), 0.0, totalHP + armor);
    taken.damage = GetMortisSkillDamage(hit.player, whole, hit.skillType);
    // Replaces the amount worked out so far, so neither the ammunition nor the hit's own damage
    // matters for this skill: with totalHP at 5000 it is 1000. The armour still takes its share
    // afterwards.
    if (hit.skillType == Skill_Type::Fire) taken.damage = totalHP * kFireShare;
    taken.damage = BehindArmour(taken.damage);
    CalculatePlayerDamOnRovivu(taken.damage);

    OlderBossIntake::HurtAllParts(*this, taken);
    ShowDmgInfo(taken);
    HandleWeakpointV2BehitSkill(fromGun, hit.part, taken.damage);

    // Asked only after the parts have been hurt, so the hit that kills goes to DieOfSkill. Both
    // get the reduced damage, and their effects build on that.
    isDead() ? DieOfSkill(taken) : SufferSkill(taken);
    CheckZbBehit(taken, isGrenade, fromGun, nullptr);
    BehitSound(hit.blaster);
}

// Only a blaster passes on the part it struck; other skills kill with no part named.
void RovivuTroll::DieOfSkill(const SkillDamage& hit) {
    const Handle<GunController> gun = hit.player ? hit.player->gun : nullptr;
    if (gun && (hit.flame || hit.shockWave) && gun->isToxicEffect()) harm.ToxicEffect(hit.player, hit.damage);
    Dead(hit.blaster ? hit.part : RovivuPart::None, hit.skill, AnimStrength::Normal, hit.skillType);
    if (CheckMainPlayer()) Combo::PlusCombo();
    CheckDecimatorEffect(hit.player, hit.skillType);
    CheckVirusEffect(hit.skillType);
    if (gun && hit.blaster) gun->BlasterKillZb(hit.blaster);
}

// These checks are independent, unlike those for shots: a flame from a toxic gun both burns and
// poisons. Freezing is skipped if the troll is already frozen.
void RovivuTroll::SufferSkill(const SkillDamage& hit) {
    if (!hit.player) return;
    if (hit.freezeBySkin && !beingFrozen) FreezeBySkin(hit.player, hit.pointHit);
    if (hit.flame || hit.damageType == DamageType::Fire)
        harm.SetRovivuOnFire(hit.player, hit.damage, RovivuPart::None);
    const bool spreadsToxin = hit.flame || hit.shockWave || hit.skillType == Skill_Type::FireMiniGrenade;
    if (spreadsToxin && hit.player->gun && hit.player->gun->isToxicEffect())
        harm.ToxicEffect(hit.player, hit.damage);
    if (hit.damageType == DamageType::Trapper) hit.player->InitTrapperEff(this, hit.damage);
}

}  // namespace QProject
