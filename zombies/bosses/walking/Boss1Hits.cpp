// The stone thrower's armour, and how shots and skills reach him.

#include <algorithm>

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/ammunition/SpecialBullet.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "zombies/base/Harm.h"
#include "zombies/body/OlderBossIntake.h"
#include "zombies/body/RagdollEffect.h"
#include "zombies/bosses/walking/RovivuBoss1.h"

namespace QProject {

// --- Armour -----------------------------------------------------------------------------------------------

void RovivuBoss1::UpdateArmour(float delta) {
    // Absorbed damage drains over time, not at once. With a full armour of 1000, 100 absorbed and
    // a delta of 0.02, this step takes (100 + 500) * 0.02 = 12, which leaves 88 to drain. The
    // constant share keeps the drain from slowing to a crawl as the rest gets small.
    constexpr double kLeastDrain = 0.5;  // of the full armour, in a second
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (currentBossState == eBossState::HaveArmor && reducedamage > 0) {
        const double drained = (reducedamage + kLeastDrain * armor) * delta;
        currentArmor -= drained;
        reducedamage -= drained;
        if (currentArmor > 0) return;
        // Clearing the absorbed rest as well means that the next armour starts without a debt from
        // this one.
        currentArmor = reducedamage = 0;
        currentBossState = eBossState::NoneArmor;
    } else if (currentBossState == eBossState::NoneArmor) {
        // This state lasts a single step, so he staggers once for each broken armour. The old
        // direction is cleared first, because a locked boss or one in a raid skips the stagger and
        // must not keep it.
        drewBack = {};
        if (!beLocked && !IsInRaid())
            Stagger((object().position() - GetTargetPosition()).normalized().withY(0));
        // Growth pauses while the player's pow is set. Until the armour is full again the state
        // stays RegenArmor, and BehindArmour lets hits through whole, however much has grown back.
        currentBossState = eBossState::RegenArmor;
    } else if (currentBossState == eBossState::RegenArmor && !(player && player->pow)) {
        currentArmor = std::min(currentArmor + speedRegenArmor * delta, armor);
        if (currentArmor >= armor) currentBossState = eBossState::HaveArmor;
    }
}

void RovivuBoss1::Stagger(const Vector3& direction) {
    // The state manager plays the hit, and StateBeHit then moves him along this direction in the
    // steps that follow. A zero direction makes him flinch on the spot.
    _stateManager->BeHit(RovivuPart::None, AnimSkill::Fire, false);
    drewBack = direction;
}

double RovivuBoss1::BehindArmour(double hitDamage) {
    if (currentBossState != eBossState::HaveArmor) return hitDamage;
    // The whole hit is booked as absorbed, also the part that gets through. With 500 armour a hit
    // of 2000 returns 1500 and books 2000, so that the armour drains faster. currentArmor itself
    // falls only in UpdateArmour, and hits between two steps all meet the same value.
    reducedamage += hitDamage;
    return hitDamage - std::min(hitDamage, currentArmor);
}

// --- Shots ------------------------------------------------------------------------------------------------

void RovivuBoss1::BeHit(const BulletDamage& hit) {
    constexpr double kForcedFactor = 10;
    if (livingState != RovivuLivingState::ROVIVU_LIVING) return;
    if (hit.gunDmg && hit.player && hit.player->IsActiveSkillExplosiveTouch()) return;
    // The logs take the damage as it was dealt, before the forced factor, healing and armour
    // change it.
    LogDamageGun(hit.damage, hit.gunDmg);
    LogTotalDamage(hit.damage);
    LastDamageDealer = hit.lastDamDealer;
    // A forced kill counts tenfold but still has to pass the armour: 200 becomes 2000 before
    // GetMortisHitDamage has its say.
    double taken = GetMortisHitDamage(hit.player, hit.isForcedDead ? hit.damage * kForcedFactor : hit.damage);
    // A hit that heals him ends here, before it can wear down the armour or be credited to a
    // player.
    if (OlderBossIntake::IsHealedBy(*this, hit, taken)) return;
    taken = BehindArmour(taken);
    // Asked before the hit lands, so the killing shot is still credited. CountDownToBlast later
    // uses LastShotPlayer for the blast and the raid kill.
    if (!isDead()) {
        LastShotPlayer = hit.player;
        CalculatePlayerDamOnRovivu(taken);
    }
    // From here on isDead answers for the state after this hit, which decides between dying and
    // suffering.
    const bool showsTotal = OlderBossIntake::HurtPart(*this, hit, taken);
    if (isDead()) {
        DieOfShot(hit, showsTotal);
    } else {
        CheckBrokenThorElectricEffect();
        if (showsTotal) UpdateListHpShow();
        SufferShot(hit, taken);
    }
    CheckZbBehit(OlderBossIntake::Report(hit, taken), false, hit.gunDmg, hit.lastDamDealer);
    // Taken last, so that it holds the hit points that this shot has left him.
    saveOldHPBulletHit = curTotalHP();
}

void RovivuBoss1::DieOfShot(const BulletDamage& hit, bool showsTotal) {
    constexpr float kPlainPush = 3000, kInSlowMotion = 0.01f;
    // myRagdollState is a set of bits, and one shared bit is enough.
    const auto fallsAt = [this](RagdollState death) { return (int(myRagdollState) & int(death)) != 0; };
    const UpgradeWeaponRecord* const gun =
        hit.player && hit.player->gun ? hit.player->gun->gunConfig.get() : nullptr;
    // The gun is tested before its fields are read, so wherever isBlownAway holds, gun is not null
    // and its ragdollForce can be used below.
    const bool isBlownAway =
        fallsAt(RagdollState::DeadByShortGun) && gun && GunType(gun->gunType) == GunType::ShotGun &&
        distance(hit.player->object().position(), object().position()) <= gun->ragdollDistance;
    if (isBlownAway || fallsAt(RagdollState::DeadNormally)) {
        // In slow motion the push is a hundredth, 30 instead of 3000 for the plain one.
        const float force = (isBlownAway ? gun->ragdollForce : kPlainPush) * (beingSlow ? kInSlowMotion : 1);
        myRagdollEff = Shared<RagdollEffect>::make();
        myRagdollEff->SetForceEffect(hit.dir.normalized() * force, hit.pointHit);
    }
    // Has to come before Dead, while isDeadAlready still tells whether an earlier hit had finished
    // him.
    if (showsTotal && !isDeadAlready) AddFinalBehit();
    Dead(hit.beHitPart, AnimSkill::None, AnimStrength::Normal);
    CheckDecimatorEffect(hit.player, Skill_Type::None);
    CheckVirusEffect(Skill_Type::None);
}

void RovivuBoss1::SufferShot(const BulletDamage& hit, double hitDamage) {
    if (!hit.player) return;
    const Handle<GunController> gun = hit.player->gun;
    // The first branch that fits wins, so a burning shot from a toxic gun only burns, and he is
    // pushed only when no other effect applies. The Trapper effect stands apart and comes on top.
    if (hit.damageType == DamageType::Fire || hit.byFlameThrower) {
        harm.SetRovivuOnFire(hit.player, hitDamage, RovivuPart::None);
    } else if (hit.freezeBySkin) {
        FreezeBySkin(hit.player, hit.pointHit);
    } else if (gun && gun->isToxicEffect()) {
        harm.ToxicEffect(hit.player, hitDamage);
    } else if (gun && gun->HasSkinSkill(DamageType::WildLotus)) {
        WildLotusEffect(hit.player, hitDamage, gun->skin.wildLotusExplodeDelay);
    } else {
        PushByHit(hit);
    }
    if (hit.damageType == DamageType::Trapper) hit.player->InitTrapperEff(this, hitDamage);
}

// --- Skills -----------------------------------------------------------------------------------------------

void RovivuBoss1::BeHitSkill(const SkillDamage& hit) {
    constexpr double kFireShare = 0.2;  // of his hit points
    if (livingState != RovivuLivingState::ROVIVU_LIVING) return;
    if (hit.gunDmg && hit.player && hit.player->IsActiveSkillExplosiveTouch()) return;
    LogDamageGun(hit.skill, hit.skillType, hit.damage, hit.gunDmg);
    LogTotalDamage(hit.damage);
    if (!isDead()) LastShotPlayer = hit.player;
    // The ammunition's rate scales the skill's damage before GetMortisSkillDamage sees it.
    const SpecialBullet& ammo = CheckSpecialBullet(hit.player, hit.gunDmg);
    // The hit is copied because its damage changes on the way, and the steps below need the
    // changed value together with the other fields.
    SkillDamage taken = hit;
    CheckShowDamageInfo(taken);
    taken.damage = GetMortisSkillDamage(hit.player, taken.damage * ammo.HealthDmgRate, hit.skillType);
    // Fire replaces the damage worked out above instead of adding to it: with a totalHP of 10000
    // it deals 2000, whatever the skill brought.
    if (hit.skillType == Skill_Type::Fire) taken.damage = totalHP * kFireShare;
    // BoneCorpse goes past the armour and doesn't drain it either. Fire does meet it, so 500
    // armour would leave 1500 of those 2000.
    if (hit.skillType != Skill_Type::BoneCorpse) taken.damage = BehindArmour(taken.damage);
    CalculatePlayerDamOnRovivu(taken.damage);
    OlderBossIntake::HurtAllParts(*this, taken);
    ShowDmgInfo(taken);
    // HurtAllParts has already taken the damage off, so a skill that kills goes to DieOfSkill in
    // the same call.
    isDead() ? DieOfSkill(taken) : SufferSkill(taken);
    CheckZbBehit(taken, QUtil::IsGrenade(hit.skillType), hit.gunDmg, nullptr);
    BehitSound(hit.blaster);
}

void RovivuBoss1::DieOfSkill(const SkillDamage& hit) {
    const Handle<GunController> gun = hit.player ? hit.player->gun : nullptr;
    ApplyRagdoll(hit.player, hit.pointHit, hit.dir, hit.isRagdoll, nullptr);
    if (gun && (hit.flame || hit.shockWave) && gun->isToxicEffect()) harm.ToxicEffect(hit.player, hit.damage);
    // Only a blaster hit passes on the part it struck. Other skills kill without naming one.
    Dead(hit.blaster ? hit.part : RovivuPart::None, hit.skill, AnimStrength::Normal, hit.skillType);
    CheckDecimatorEffect(hit.player, hit.skillType);
    CheckVirusEffect(hit.skillType);
    if (gun && hit.blaster) gun->BlasterKillZb(hit.blaster);
}

void RovivuBoss1::SufferSkill(const SkillDamage& hit) {
    if (!hit.player) return;
    if (hit.freezeBySkin && !beingFrozen) FreezeBySkin(hit.player, hit.pointHit);
    if (hit.flame || hit.damageType == DamageType::Fire)
        harm.SetRovivuOnFire(hit.player, hit.damage, RovivuPart::None);
    const Handle<GunController> gun = hit.player->gun;
    // What follows needs a gun and one of these three kinds of hit. Other skills end here, after
    // any freezing or burning.
    if (!gun || !(hit.flame || hit.shockWave || hit.skillType == Skill_Type::FireMiniGrenade)) return;
    if (gun->isToxicEffect()) {
        if (hit.freezeBySkin && !beingFrozen) FreezeBySkin(hit.player, hit.pointHit);
        harm.ToxicEffect(hit.player, hit.damage);
    } else if (gun->HasSkinSkill(DamageType::WildLotus)) {
        WildLotusEffect(hit.player, hit.damage, gun->skin.wildLotusExplodeDelay);
    }
    if (hit.damageType == DamageType::Trapper) hit.player->InitTrapperEff(this, hit.damage);
}

void RovivuBoss1::ReduceHPBySkill(AnimSkill skill, double hitDamage) {
    if (isThrow) RovivuWalkingBase::ReduceHPBySkill(skill, hitDamage);
}

}  // namespace QProject
