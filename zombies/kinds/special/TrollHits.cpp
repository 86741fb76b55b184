#include <algorithm>
#include <cmath>

#include "battle/BattleTypes.h"
#include "battle/hud/IngameNotification.h"
#include "battle/hud/feedback/Combo.h"
#include "battle/player/PlayerController.h"
#include "battle/player/abilities/SpAb.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/TechEffectData.h"
#include "battle/weapons/ammunition/SpecialBullet.h"
#include "battle/weapons/projectiles/Blaster.h"
#include "battle/weapons/projectiles/Flame.h"
#include "battle/weapons/projectiles/ShockWave.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/time/Clock.h"
#include "ui/older/GuiManager.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/equipment/RovivuEquipment.h"
#include "zombies/kinds/special/RovivuTroll.h"

namespace QProject {

// --- Armour -----------------------------------------------------------------------------------------------

bool RovivuTroll::IsProtected() const {
    const RovivuState state = _stateManager ? _stateManager->currentState : RovivuState::None;
    return state == RovivuState::Move || state == RovivuState::Howl || state == RovivuState::Run;
}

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
    if (currentBossState == eBossState::NoneArmor) {
        _stateManager->BeHit(RovivuPart::None, AnimSkill::Fire, false);
        SoundManager::PlayAudio2D(EffectID::TrollBehit);
        currentBossState = eBossState::None;
    }
    if (currentBossState != eBossState::HaveArmor || reducedamage <= 0) return;
    const double drained = (reducedamage + kLeastDrain * armor) * clock().stepLength();
    currentArmor -= drained;
    reducedamage -= drained;
    if (currentArmor > 0) return;
    currentArmor = reducedamage = 0;
    currentBossState = eBossState::NoneArmor;
}

void RovivuTroll::LowerLimb(LimbHP& limb, double hitDamage) {
    if (limb <= 0) return;
    limb = std::max(limb - hitDamage, 0.0);
    if (limb <= 0) ++numOfDeadPart;
}

void RovivuTroll::LowerTotal(double hitDamage) {
    SetCurTotalHP(std::max(curTotalHP() - hitDamage, 0.0));
    ShowOnBossBar(false);
}

// --- Shots ------------------------------------------------------------------------------------------------

void RovivuTroll::BeHit(const BulletDamage& hit) {
    constexpr double kForcedFactor = 10;
    if (livingState != RovivuLivingState::ROVIVU_LIVING) return;
    LogDamageGun(hit.damage, hit.gunDmg);
    LogTotalDamage(hit.damage);
    LastDamageDealer = hit.lastDamDealer;
    SkillDamage told;
    told.player = hit.player;
    told.part = hit.beHitPart;
    told.damage = hit.damage;
    told.pointHit = hit.pointHit;
    told.dir = hit.dir;
    told.damageType = hit.damageType;
    CheckZbBehit(told, false, hit.gunDmg, hit.lastDamDealer);
    CheckDroneSkills(told, false, hit.lastDamDealer);
    if (IsProtected() || (hit.gunDmg && hit.player && hit.player->IsActiveSkillExplosiveTouch())) return;

    double taken = GetMortisHitDamage(hit.player, hit.isForcedDead ? hit.damage * kForcedFactor : hit.damage);
    if (IsHealedBy(hit, taken)) return;
    taken = BehindArmour(taken);
    const bool showsTotal = HurtPart(hit, taken);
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

/// The rules of special missions.
bool RovivuTroll::IsHealedBy(const BulletDamage& hit, double hitDamage) {
    const Handle<PlayerController> main = QSystem::instance()->state.player;
    if (hit.specialMissionType == SpecialMissionType::INTOXICATED && main && main->CurrentHpRate() < 1) {
        IngameNotification::ShowIntoxicatedIcon(this);
    }
    if (hit.specialMissionType != SpecialMissionType::PLEASURE_FROM_PAIN ||
        hit.beHitPart == RovivuPart::Head) {
        return false;
    }
    SetCurTotalHP(std::min(curTotalHP() + hitDamage, totalHP));
    ShowOnBossBar(false);
    const Vector3 head = (headPart ? headPart->object() : object()).position();
    GuiManager::ShowDamage(hitDamage, DamageType::Normal, head, false, true, Handle<RovivuBase>(this), true);
    UpdateListHpShow();
    IngameNotification::ShowPleasureIcon(this);
    return true;
}

/// False when a hat has taken it, and shows its own bar.
bool RovivuTroll::HurtPart(const BulletDamage& hit, double& hitDamage) {
    using enum RovivuPart;
    const RovivuPart whole = WholeOf(hit.beHitPart);
    const Handle<RovivuEquipment> worn = rovivuEquipment;
    if (whole == Head && worn && worn->hasHat) {
        worn->BeHit(hitDamage, EquipType::Hat, hit.pointHit, hit.player);
        if (const auto hat = worn->HatEquip)
            listHpShow.add({float(hat->curHP / hat->totalHp), ShowHPType::Hat});
        return false;
    }
    if (whole == Shield && worn) worn->BeHit(hitDamage, EquipType::Shield, hit.pointHit, hit.player);

    if (whole == Head) {
        const Handle<GunController> gun = hit.player && hit.player->IsMain() ? hit.player->gun : nullptr;
        if (const auto* tech =
                gun ? gun->techEffects.find(TechEffectType::BOOST_DAMAGE_HEAD_SHOT) : nullptr) {
            hitDamage += hitDamage * (*tech)->firstParam / 100;
        }
        curHeadHP = std::max(curHeadHP - hitDamage, 0.0);
    } else if (whole == WholeOf(BodyUpper)) {
        curBodyHP = std::max(curBodyHP - hitDamage, 0.0);
    } else if (whole == WholeOf(LeftArmUpper) || whole == WholeOf(RightArmUpper)) {
        LowerLimb(whole == WholeOf(LeftArmUpper) ? curLArmHP : curRArmHP, hitDamage);
    } else if (whole == WholeOf(LeftLegUpper) || whole == WholeOf(RightLegUpper)) {
        LowerLimb(whole == WholeOf(LeftLegUpper) ? curLLegHP : curRLegHP, hitDamage);
    } else {
        return true;
    }
    LowerTotal(hitDamage);
    return true;
}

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
    if (hit.damageType == DamageType::Fire || hit.byFlameThrower) {
        SetRovivuOnFire(hit.player, hitDamage, RovivuPart::None);
    } else if (hit.freezeBySkin) {
        FreezeBySkin(hit.player, hit.pointHit);
    } else if (hit.player->gun && hit.player->gun->isToxicEffect()) {
        ToxicEffect(hit.player, hitDamage);
    }
    if (hit.damageType == DamageType::Trapper) hit.player->InitTrapperEff(this, hitDamage);
}

void RovivuTroll::BeHitDelay(const Vector3& pointHit, const Vector3& dir, ShowHPType showHpType,
                             List<RovivuPart>& beHitPart) {
    if (!isDead()) {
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
    const double whole = std::clamp(std::trunc(taken.damage * ammo.HealthDmgRate), 0.0, totalHP + armor);
    taken.damage = GetMortisSkillDamage(hit.player, whole, hit.skillType);
    if (hit.skillType == Skill_Type::Fire) taken.damage = totalHP * kFireShare;
    taken.damage = BehindArmour(taken.damage);
    CalculatePlayerDamOnRovivu(taken.damage);

    if (rovivuEquipment && rovivuEquipment->hasHat) {
        rovivuEquipment->BeHit(taken.damage, EquipType::Hat, hit.pointHit, hit.player);
    } else {
        curHeadHP = std::max(curHeadHP - taken.damage, 0.0);
    }
    curBodyHP = std::max(curBodyHP - taken.damage, 0.0);
    for (LimbHP* limb : {&curLArmHP, &curRArmHP, &curLLegHP, &curRLegHP}) LowerLimb(*limb, taken.damage);
    LowerTotal(taken.damage);
    ShowDmgInfo(taken);
    HandleWeakpointV2BehitSkill(fromGun, hit.part, taken.damage);

    isDead() ? DieOfSkill(taken) : SufferSkill(taken);
    CheckZbBehit(taken, isGrenade, fromGun, nullptr);
    BehitSound(hit.blaster);
}

void RovivuTroll::DieOfSkill(const SkillDamage& hit) {
    const Handle<GunController> gun = hit.player ? hit.player->gun : nullptr;
    if (gun && (hit.flame || hit.shockWave) && gun->isToxicEffect()) ToxicEffect(hit.player, hit.damage);
    Dead(hit.blaster ? hit.part : RovivuPart::None, hit.skill, AnimStrength::Normal, hit.skillType);
    if (CheckMainPlayer()) Combo::PlusCombo();
    CheckDecimatorEffect(hit.player, hit.skillType);
    CheckVirusEffect(hit.skillType);
    if (gun && hit.blaster) gun->BlasterKillZb(hit.blaster);
}

void RovivuTroll::SufferSkill(const SkillDamage& hit) {
    if (!hit.player) return;
    if (hit.freezeBySkin && !beingFrozen) FreezeBySkin(hit.player, hit.pointHit);
    if (hit.flame || hit.damageType == DamageType::Fire)
        SetRovivuOnFire(hit.player, hit.damage, RovivuPart::None);
    const bool spreadsToxin = hit.flame || hit.shockWave || hit.skillType == Skill_Type::FireMiniGrenade;
    if (spreadsToxin && hit.player->gun && hit.player->gun->isToxicEffect())
        ToxicEffect(hit.player, hit.damage);
    if (hit.damageType == DamageType::Trapper) hit.player->InitTrapperEff(this, hit.damage);
}

}  // namespace QProject
