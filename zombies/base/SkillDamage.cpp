/*
 * Takes in damage from skills, projectiles, fire and items, and decides what it does to a zombie.
 * BeHitSkill() is the main path: it logs the hit, turns it away or softens it, takes the rest from
 * the hit points, then either kills the zombie or applies effects, and at last tells the listeners
 * and starts skin skills. Each stage works on the damage that the one before left, so their order
 * decides the result. ReduceHPBySkill() and BeHitWithoutAnim() are shorter ways in that leave most
 * of these stages out.
 */
#include <algorithm>
#include <array>
#include <limits>

#include "battle/Gameplay.h"
#include "battle/drones/BaseDrone.h"
#include "battle/gameplay/Happening.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/feedback/Combo.h"
#include "battle/hud/feedback/ePopup.h"
#include "battle/items/BattleItemManager.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/projectiles/Blaster.h"
#include "battle/weapons/projectiles/Flame.h"
#include "battle/weapons/projectiles/ShockWave.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/weapons/DamageLog.h"
#include "engine/base/Random.h"
#include "skills/shots/SkinShots.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuBehitEvent.h"
#include "zombies/RovivuHurtEvent.h"
#include "zombies/base/Harm.h"
#include "zombies/base/Measures.h"
#include "zombies/body/Protector.h"
#include "zombies/body/RagdollEffect.h"
#include "zombies/body/WeakPoints.h"
#include "zombies/effects/RovivuSbApEffControl.h"
#include "zombies/equipment/EquipmentNew.h"
#include "zombies/equipment/RovivuEquipment.h"

namespace QProject {

namespace {

/// Skills of skins that a hit can start, in the order in which they are tried.
constexpr std::array kSkinSkills = {DamageType::Ascended,     DamageType::Bus1,
                                    DamageType::Spartan,      DamageType::Bomb,
                                    DamageType::Lava,         DamageType::DeathRose,
                                    DamageType::NavalMine,    DamageType::TrickTreat,
                                    DamageType::VoidCall,     DamageType::TornadoStrike,
                                    DamageType::RoyalFlush,   DamageType::BoucingBubble,
                                    DamageType::WindWall,     DamageType::BloodSeeker,
                                    DamageType::UAVFireScout, DamageType::SnowMan,
                                    DamageType::HeartDrop,    DamageType::HellBeckon,
                                    DamageType::Spear,        DamageType::WhirlingSaw,
                                    DamageType::Shuriken,     DamageType::LuniSolar,
                                    DamageType::HeatWave,     DamageType::BouncingBetty,
                                    DamageType::RainingArrow, DamageType::SummonShadow,
                                    DamageType::Octopus,      DamageType::Incendiary,
                                    DamageType::ChainLink,    DamageType::WhirlPool,
                                    DamageType::Exterminatus, DamageType::ExterminatusPre,
                                    DamageType::RisingPhoenix};

constexpr float kWindWallReach = 10;

}  // namespace

// --- The whole intake -------------------------------------------------------------------------------------

void RovivuBase::BeHitSkill(const SkillDamage& hit) {
    // In a portal the hit is dropped before anything is logged or told.
    if (IsInPortal()) return;
    bool isPierced = false;
    // Only gun damage can pierce. PierceDamage() reports it through isPierced, which decides below
    // whether the boost or the gun is credited in the log.
    double damage = hit.gunDmg ? PierceDamage(hit.player, hit.damage, isPierced) : hit.damage;

    const bool isProjectile = hit.blaster || hit.flame;
    // fromGun is wider than hit.gunDmg: projectiles and both kinds of fire count as gun hits for
    // protection, ammunition, weak points and skin skills. Later tests of hit.gunDmg still mean
    // the narrow case.
    bool fromGun = hit.gunDmg, isShot = false;
    if (isProjectile || hit.skillType == Skill_Type::Fire || hit.skillType == Skill_Type::FireMiniGrenade) {
        fromGun = isShot = true;
    }
    if (isPierced) {
        QSystem::instance()->damageLog.LogDamageBoost(BoostType::Penetrating, damage);
    } else {
        LogDamageGun(hit.skill, hit.skillType, damage, fromGun);
    }
    // Logged before the checks below, so the total also includes hits that are then turned away.
    LogTotalDamage(damage);
    // The order matters, because IsKnockedBare() changes the equipment: a zombie that is protected
    // from the hit keeps what it wears.
    if (IsProtectedFrom(hit, fromGun) || IsKnockedBare(hit)) return;

    damage = DamageBehindEquipment(hit, damage);
    const bool isThrown = !hit.gunDmg && !isProjectile;
    const Handle<Gameplay> battle = Gameplay::instance();
    // One thrown fire can take only a share of a boss's full hit points: with 10000 and a share of
    // 0.05, a hit of 800 becomes 500. Projectiles and gun hits aren't capped.
    if (battle && isThrown && hit.skillType == Skill_Type::Fire && hit.skill == AnimSkill::Fire &&
        IsBossType()) {
        damage = std::min(damage, totalHP * battle->MaxDmgFromGrenade());
    }
    // A hit on a body must not change who shot last, since KilledBySkill() reads LastShotPlayer
    // for the combo.
    if (!isDead()) {
        LastShotPlayer = hit.player;
        CalculatePlayerDamOnRovivu(damage);
    }
    // A copy that carries the reduced damage to the later stages, while hit stays as it came in.
    SkillDamage taken = hit;
    taken.damage = damage;
    ReceiveDmg(damage);
    HandleProtectedPart(damage, damage, hit.part, true);
    HandleWeakpointV2BehitSkill(fromGun, hit.part, damage);
    ReceiveDmgToHp(damage);
    const SpecialBullet& ammo = CheckSpecialBullet(hit.player, fromGun);
    // The protector takes its share first, and the ammunition's rate then applies only to what is
    // left.
    if (protector) damage = protector->Take(damage, hit.part, false);
    const bool isGrenade = QUtil::IsGrenade(hit.skillType);
    // A grenade interrupts standing up even if the protector took all of its damage.
    if (isGrenade) StopStandUpAction();
    damage *= ammo.HealthDmgRate;
    // Checked only here, so a zombie that is no longer living still has its protector and weak
    // points handled, but loses no health and sends no event.
    if (livingState != RovivuLivingState::ROVIVU_LIVING) return;
    // Nothing reached the body, but the hit is still told. At this point taken holds the damage
    // from before the protector, not 0.
    if (damage <= 0) {
        CheckZbBehit(taken, isGrenade, fromGun, nullptr);
        return;
    }

    const bool hasWords = hit.skillType != Skill_Type::ZeusChain && hit.skillType != Skill_Type::Boat &&
                          hit.damageType != DamageType::BabyPumpkin;
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    if (hud && hasWords) hud->ShotPopupByDamageType(hit.damageType, ePopup::None);
    // The headshot bonus comes after the protector, which therefore isn't charged for it. The
    // Mortis rate then multiplies the raised value.
    if (hit.part == RovivuPart::Head) damage = WithHeadshotTech(hit.player, damage);
    damage = GetMortisSkillDamage(hit.player, damage, hit.skillType);
    // Set at each hit that gets this far, also to null, so it doesn't keep the flame of an earlier
    // one.
    harm.currentflame = hit.flame;
    if (hit.flame) {
        hit.flame->damType = DamageType::Normal;
    } else {
        curHeadHP = std::max(curHeadHP - damage, 0.0);  // flames never burn a head off
    }
    // The body loses the full amount whatever part was hit, and so does the head unless it was a
    // flame. A blast of 300 on a leg thus empties a head of 200, which is enough for isDead().
    // Limbs aren't reduced here.
    curBodyHP = std::max(curBodyHP - damage, 0.0);
    LoseHP(damage);
    const bool isOfGrenade = hit.skillType == Skill_Type::FireMiniGrenade && !SkinShots::IsOwnBlast(hit);
    TellHurt({.player = hit.player,
              .damage = damage,
              .isShot = isShot,
              .fromGun = fromGun,
              .isOnBody = (hit.gunDmg || isOfGrenade) && hit.part != RovivuPart::Head});
    // From here on taken holds the final damage, which the display, the kill, the effects and the
    // events read.
    taken.damage = damage;
    ShowDmgInfo(taken);

    // A zombie that a parasite has taken over isn't dead by isDead(), so fire has to be let
    // through to the kill by name. Hits of other kinds were already refused in IsProtectedFrom().
    if (isDead() || (hit.skillType == Skill_Type::Fire && IsRovivuActivatedParasite())) {
        KilledBySkill(taken);
    } else {
        ApplySpecialEffect(taken, fromGun);
        UpdateListHpShow();
    }
    // Told after a kill as well, so a deadly hit can also start skin skills.
    CheckZbBehit(taken, isGrenade, fromGun, nullptr);
    if (!hit.player || !hit.player->gun) return;
    if (hit.powerFirstBullet) hit.player->gun->TriggerPowerFirstBullet(this);
    hit.player->gun->TriggerIceBullet(this);
}

/// A parasite is only burnt: while it creeps out, and when it has taken the body over.
bool RovivuBase::IsProtectedFrom(const SkillDamage& hit, bool fromGun) {
    // Fire passes the parasite checks, but not the immunity below.
    if (hit.skillType != Skill_Type::Fire) {
        if (hasDeactivateParasite() && curAppearType == AnimAppearType::CreepOut) return true;
        if (IsRovivuActivatedParasite()) return true;
    }
    // While the player's explosive touch is active, hits that count as coming from the gun do
    // nothing here.
    return isImmune() || (fromGun && hit.player && hit.player->IsActiveSkillExplosiveTouch());
}

/// The bone corpse strips a zombie that wears everything, and does no other harm to it.
bool RovivuBase::IsKnockedBare(const SkillDamage& hit) {
    if (hit.skillType != Skill_Type::BoneCorpse || !rovivuEquipment) return false;
    RovivuEquipment& worn = *rovivuEquipment;
    // If one of the three is missing, nothing is stripped and the hit goes on as normal damage.
    if (!worn.hasHat || !worn.hasShield || !worn.hasEventHat) return false;
    for (const EquipType slot : {EquipType::Hat, EquipType::Shield, EquipType::Pumpkin}) {
        worn.BehitForce(slot, hit.pointHit);
    }
    return true;
}

/// Pieces of the newer equipment take their hit, and soften the blasts of items.
double RovivuBase::DamageBehindEquipment(const SkillDamage& hit, double hitDamage) {
    // Without newer equipment the damage passes unchanged, even if it comes from an item.
    if (!rovivuEquipmentNew) return hitDamage;
    float bias = 0;
    if (hit.fromSpab && hit.skillType == Skill_Type::FragGrenade) {
        bias = BattleItemManager::BlastBias(ConsumableType::FragGrenade);
    } else if (hit.fromSpab && hit.skillType == Skill_Type::ExplosiveBoost) {
        bias = BattleItemManager::BlastBias(BoostType::Explosive);
    }
    // The pieces are hit with the full damage, before the body's share is reduced.
    rovivuEquipmentNew->BehitSkill(hitDamage, hit.powerFirstBullet, bias);
    // The ratio is read after the pieces took their hit. With 200 damage, a bias of 0.5 and a
    // ratio of 1, 200 * 0.5 * 1/2 leaves 50. A bias of 0 means that no item blast was involved,
    // and nothing is softened.
    return bias > 0 ? hitDamage * bias * (1 / (1 + rovivuEquipmentNew->GetTotalDamageRatioAllEquipment()))
                    : hitDamage;
}

void RovivuBase::KilledBySkill(const SkillDamage& hit) {
    // A death by flame leaves the running effect on.
    if (!hit.flame && rovivuSbApEffControl) rovivuSbApEffControl->DeActiveEffect();
    ApplyRagdoll(hit.player, hit.pointHit, hit.dir, hit.isRagdoll, hit.blaster);
    // Must be asked before Dead(), so that a body which is hit again doesn't add its total once
    // more.
    if (!isDeadAlready) AddFinalBehit();
    // With a ragdoll only a blaster names the part that was hit. Other deaths, except by a
    // trapper, pick a random part, or the lower body for flames.
    if (hit.isRagdoll) {
        Dead(hit.blaster ? hit.part : RovivuPart::None, hit.skill, AnimStrength::Normal, hit.skillType);
    } else if (hit.skillType == Skill_Type::Trapper) {
        Dead(RovivuPart::None, AnimSkill::None, AnimStrength::Normal, hit.skillType);
    } else {
        const RovivuPart any = hit.flame ? RovivuPart::BodyBelow : RandomPart();
        Dead(any, AnimSkill::None, AnimStrength::Normal, hit.skillType);
    }
    const Handle<RovivuBase> boss = QSystem::instance()->boss();
    const bool bossLives = boss && !boss->isDead();
    // Outside raids each kill counts for the combo. In a raid the last shooter must belong to the
    // main player and the boss must still be alive.
    if (QSystem::instance()->missiontype() != MissionType::RaidBoss ||
        (LastShotPlayer && LastShotPlayer->IsRelatingToMain() && bossLives)) {
        Combo::PlusCombo();
    }
    if (hit.blaster) hit.blaster->AddKill();
    if (hit.shockWave) hit.shockWave->AddKill();
    if (hit.flame) hit.flame->AddKill();

    // Null both without a player and without a gun, so one test of gun covers both below.
    const Handle<GunController> gun = hit.player ? hit.player->gun : nullptr;
    if (gun && (hit.flame || hit.shockWave) && gun->isToxicEffect()) {
        harm.ToxicEffect(hit.player, hit.damage);
        Dead(RovivuPart::None, AnimSkill::None, AnimStrength::Normal);
    }
    CheckDecimatorEffect(hit.player, hit.skillType);
    CheckVirusEffect(hit.skillType);
    if (gun && hit.blaster) gun->BlasterKillZb(hit.blaster);
}

RovivuPart RovivuBase::RandomPart() {
    constexpr int kFirst = 1, kLast = 10;  // from the upper body to the lower right leg
    // Parts are single bits and the upper bound is exclusive, hence kLast + 1. Drawing 1 gives 2
    // and drawing 10 gives 1024; bit 0 isn't drawn.
    return RovivuPart(1 << gameRandom().range(kFirst, kLast + 1));
}

double RovivuBase::GetMortisSkillDamage(const Handle<PlayerController>& player, double hitDamage,
                                        Skill_Type skillType) {
    const Handle<GunController> gun = player ? player->gun : nullptr;
    // Only a frozen zombie takes the extra damage, and neither fire nor ice brings it about.
    if ((!beingFrozen && !cacheFrozen) || skillType == Skill_Type::Fire || skillType == Skill_Type::Ice ||
        !gun || !gun->HasSkinSkill(DamageType::Mortis)) {
        return hitDamage;
    }
    // The remembered freeze is used up by one hit, while beingFrozen lets later ones count too. At
    // a rate of 1.5, 200 damage goes on to ShowMortis() as 300.
    cacheFrozen = false;
    return ShowMortis(player, hitDamage * gun->skin.mortisDamageRate);
}

void RovivuBase::HandleWeakpointV2BehitSkill(bool isGungDmg, RovivuPart /*hitpart*/, double dmg) {
    // Receives the wide fromGun, so fire counts too. All weak points then record the same damage,
    // whichever part was hit.
    if (!isGungDmg) return;
    if (_weakpoint) _weakpoint->RecordAoeDmg(dmg);
    for (const auto& [part, points] : _weakpoints) {
        if (points) points->RecordAoeDmg(dmg);
    }
}

// --- Who hears of a hit -----------------------------------------------------------------------------------

void RovivuBase::CheckZbBehit(const SkillDamage& hit, bool isGrenade, bool fromGun,
                              const Handle<IDealDamage>& lastDamDealer) {
    // The event goes out even without a player; everything after it needs one.
    FireEventZbBehit(hit, isGrenade, fromGun);
    if (!hit.player) return;
    CheckDroneSkills(hit, false, lastDamDealer);
    if (lastDamDealer.as<BaseDrone>()) Happening::Tell(HappeningKind::Drone);
    // Grenades, drones and hits on stone or surroundings start no skin skills and no toxic boost.
    // Drone hits have been reported by then.
    if (isGrenade || HasAny(RovivuPart::Stone | RovivuPart::Enviroment, hit.part) ||
        lastDamDealer.as<BaseDrone>()) {
        return;
    }
    if (hit.player->gun) StartSkinSkills(hit, fromGun);
    // The toxic boost also works for explosive blasts that come from an item, though these don't
    // count as gun hits.
    const bool isBlast = hit.skillType == Skill_Type::ExplosiveBoost && hit.fromSpab;
    if ((fromGun || isBlast) && BattleItemManager::IsBoostActive(BoostType::Toxic)) {
        harm.ToxicBoostEffect(hit.player, hit.damage);
    }
}

void RovivuBase::StartSkinSkills(const SkillDamage& hit, bool fromGun) {
    // The caller has checked that both the player and the gun exist.
    GunController& gun = *hit.player->gun;
    // The loop doesn't stop at the first match, so one hit can start several skills, in table
    // order.
    for (const DamageType skill : kSkinSkills) {
        // Lava doesn't start from item hits, and the wind wall needs the player within 10 metres,
        // measured on the ground.
        const bool isInPlace = skill == DamageType::Lava ? !hit.fromSpab
                               : skill == DamageType::WindWall
                                   ? WayBetween(*this, *hit.player) < kWindWallReach
                                   : true;
        if (fromGun && isInPlace && gun.HasSkinSkill(skill)) {
            hit.player->StartSkinSkill(skill, this, hit.damage, hit.pointHit);
        } else if (skill == DamageType::BloodSeeker && gun.bloodSeekerEnable) {
            hit.player->BloodSeekerExplode(this, hit.damage);
        }
    }
}

void RovivuBase::FireEventZbBehit(const SkillDamage& hit, bool isGrenade, bool fromGun) {
    RovivuBehitEvent event;
    event.player = hit.player;
    event.rovivu = this;
    event.damage = hit.damage;
    event.beHitPart = hit.part;
    event.pointHit = hit.pointHit;
    event.dir = hit.dir;
    event.damageType = hit.damageType;
    event.isGrenade = isGrenade;
    event.fromSpab = hit.fromSpab;
    event.fromGun = fromGun;
    QSystem::Events().HandleEvent(event);
}

// --- Damage without a reaction ----------------------------------------------------------------------------

void RovivuBase::ReduceHPBySkill(AnimSkill skill, double hitDamage) {
    // A hat takes the head's share, so the head loses nothing while it is worn.
    if (rovivuEquipment && rovivuEquipment->hasHat) {
        rovivuEquipment->BeHit(hitDamage, EquipType::Hat, Gameplay::ROVIVU_HIDDEN_PLACE, nullptr);
    } else {
        curHeadHP = std::max(curHeadHP - hitDamage, 0.0);
    }
    curBodyHP = std::max(curBodyHP - hitDamage, 0.0);
    for (LimbHP* limb : {&curLArmHP, &curRArmHP, &curLLegHP, &curRLegHP}) {
        // Limbs that are already gone are skipped, or they would be counted in numOfDeadPart
        // again. With 50 damage, arms of 40 and legs of 60, both arms go and the count rises by
        // two, one short of death.
        if (*limb <= 0) continue;
        *limb = std::max(*limb - hitDamage, 0.0);
        if (*limb <= 0) ++numOfDeadPart;
    }
    LoseHP(hitDamage);
    if (!isDead()) return;

    if (rovivuSbApEffControl) rovivuSbApEffControl->DeActiveEffect();
    // The state is tested as a bit mask. A zombie that dies in its special state gets a fresh
    // ragdoll effect with an empty force; otherwise the old effect is dropped, unless the ragdoll
    // state is None.
    const bool staysInState = int(myRagdollState) & int(RagdollState::DeadSpecialState) && isSpecicalState();
    if (staysInState) {
        myRagdollEff = Shared<RagdollEffect>::make();
        myRagdollEff->SetForceEffect({}, object().position());
    } else if (myRagdollState != RagdollState::None) {
        myRagdollEff = nullptr;
    }
    Dead(RovivuPart::None, skill, AnimStrength::Normal);
}

bool RovivuBase::BeHitWithoutAnim(const Handle<PlayerController>& player, double dmg, float ragdollForce) {
    // False means that the zombie took nothing: it was dead or immune, or the energy shield below
    // stopped the hit.
    if (isDead() || isImmune()) return false;
    const Vector3 place = object().position();
    if (CheckDamOnEnergyShield(place, dmg, player)) return false;
    if (protector) dmg = protector->Take(dmg, RovivuPart::None, false);
    // Exactly as much damage as there are points left counts as a kill: 100 from 100 doesn't come
    // in here.
    if (_curTotalHP - dmg > 0) {
        SetCurTotalHP(_curTotalHP - dmg);
        UpdateListHpShow();
        TellHurt({.player = player, .damage = dmg});
        return true;
    }
    // A kill has to be counted like any other.
    SetCurTotalHP(1);
    // One point is left so that the total alone doesn't make the zombie dead before BeHit() gets
    // there and carries out the kill.
    BulletDamage kill;
    kill.player = player;
    kill.damage = dmg;
    kill.beHitPart = RovivuPart::BodyUpper;
    kill.pointHit = place;
    kill.damageType = DamageType::Skill;
    kill.skillRagdollForce = ragdollForce;
    BeHit(kill);
    return true;
}

// --- Small questions --------------------------------------------------------------------------------------

void RovivuBase::AddFinalBehit() {
    const PosShowHP last = {0, ShowHPType::Total};
    // Asked first so that the list holds this entry only once.
    if (!listHpShow.contains(last)) listHpShow.add(last);
}

void RovivuBase::LogTotalDamage(double hitDamage) {
    QSystem::instance()->damageLog.LogTotalDamageGun(hitDamage);
}

// Upper and lower pieces share the points of their whole limb. Parts without points of their own
// get the largest double, so isExplode() doesn't take them for destroyed.
double RovivuBase::HPOf(RovivuPart part) const {
    const RovivuPart whole = WholeOf(part);
    if (whole == RovivuPart::Head) return curHeadHP;
    if (whole == WholeOf(RovivuPart::BodyUpper)) return curBodyHP;
    if (whole == WholeOf(RovivuPart::LeftArmUpper)) return curLArmHP;
    if (whole == WholeOf(RovivuPart::RightArmUpper)) return curRArmHP;
    if (whole == WholeOf(RovivuPart::LeftLegUpper)) return curLLegHP;
    if (whole == WholeOf(RovivuPart::RightLegUpper)) return curRLegHP;
    return std::numeric_limits<double>::max();
}

bool RovivuBase::isExplode(RovivuPart part) const {
    // HPOf() has no points for the shield, so the equipment is asked. A zombie without equipment
    // counts as having lost it.
    if (part == RovivuPart::Shield) return !rovivuEquipment || !rovivuEquipment->hasShield;
    return HPOf(part) <= 0;
}

bool RovivuBase::IsAffectedByHologram() {
    // The mission's own boss is the one exception.
    return QSystem::instance()->boss() != Handle<RovivuBase>(this);
}

bool RovivuBase::CheckReward() {
    const MissionType mission = QSystem::instance()->missiontype();
    return mission != MissionType::RaidBoss && mission != MissionType::P2P;
}

}  // namespace QProject
