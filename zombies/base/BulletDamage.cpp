/*
 * Takes a bullet's hit from its raw damage down to lost hit points, side effects or a kill. BeHit
 * leads the way: it adjusts the damage step by step, lets protector and energy shield take theirs,
 * and has TakeFromPart charge the part or the equipment that was struck. Then KilledByBullet or
 * BulletHitRovivu follows. LastShotPlayer is stored early because later steps credit and reward
 * through it, and fields such as _beHitPart and _pointHit are left behind for the reaction. The
 * remaining methods sort damage into the log and prepare the numbers and words that appear on
 * screen.
 */
#include <algorithm>
#include <array>

#include "battle/Gameplay.h"
#include "battle/drones/BaseDrone.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/feedback/ePopup.h"
#include "battle/items/BattleItemManager.h"
#include "battle/player/PlayerController.h"
#include "battle/player/RaidbossPlayerInfo.h"
#include "battle/player/abilities/BuffModifierController.h"
#include "battle/player/abilities/SpAb.h"
#include "battle/scene/objects/TeleportBlocker.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/GunSkinManager.h"
#include "battle/weapons/TechEffectData.h"
#include "battle/weapons/projectiles/Blaster.h"
#include "battle/weapons/projectiles/Flame.h"
#include "battle/weapons/projectiles/ShockWave.h"
#include "battle/weapons/special/BrokenThorController.h"
#include "config/effects/ConfigSkillSpAb.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/definitions/GameState.h"
#include "core/definitions/QDefine.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Queries.h"
#include "data/weapons/DamageLog.h"
#include "engine/base/Random.h"
#include "skills/EffectPoolManager.h"
#include "skills/HologramSkill.h"
#include "skills/shots/SkinShots.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuHurtEvent.h"
#include "zombies/base/Harm.h"
#include "zombies/body/Protector.h"
#include "zombies/body/RovivuModelData.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/body/WeakPoints.h"
#include "zombies/effects/RovivuEffect.h"
#include "zombies/effects/RovivuSbApEffControl.h"
#include "zombies/equipment/RovivuEquipment.h"

namespace QProject {

namespace {

// A missing player gives a missing gun, so callers need a single test for both.
Handle<GunController> GunOf(const Handle<PlayerController>& player) {
    return player ? player->gun : nullptr;
}

// Falls back to the zombie itself when it has no body part.
Vector3 PlaceOfNumber(const RovivuBase& zombie) {
    return (zombie.bodyPart ? zombie.bodyPart->object() : zombie.object()).position();
}

// Tells the gun's own damage from other skills by the pair of animation and skill. The burning
// animations count only together with FireEnvir, the pair that SetOnFireByHit builds for a zombie
// that can burn.
bool IsGunDamage(AnimSkill anim, Skill_Type kind) {
    switch (anim) {
        case AnimSkill::None:
            return kind == Skill_Type::None;
        case AnimSkill::Fire:
            return kind == Skill_Type::None || kind == Skill_Type::FireMiniGrenade;
        case AnimSkill::OnFire1:
        case AnimSkill::OnFire2:
        case AnimSkill::OnFire3:
            return kind == Skill_Type::FireEnvir;
        default:
            return false;
    }
}

/// Skills that show no words of their own.
bool IsSilent(Skill_Type kind) {
    return kind == Skill_Type::Zeus || kind == Skill_Type::ZeusChain || kind == Skill_Type::BeerRush ||
           kind == Skill_Type::Boat || kind == Skill_Type::CrystalElectric;
}

/// The name of the skill that a hit has started.
void ShowWords(RovivuBase& zombie, const Handle<PlayerController>& player, DamageType kind) {
    if (kind == DamageType::Normal || kind == DamageType::Trapper || zombie.isDead()) return;
    // The aristocrat's words wait until the timer in SetShowAristocratDamage has run out;
    // otherwise a fast gun would repeat them with each hit.
    if (kind == DamageType::Aristocrat) {
        if (zombie.showAristocratDamage()) return;
        zombie.SetShowAristocratDamage(true);
    }
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    // The player must not be null here; CheckShowDamageInfo makes sure of that before it calls.
    if (hud && player->IsRelatingToMain()) hud->ShotPopupByDamageType(kind, ePopup::None);
}

}  // namespace

// --- The whole intake -------------------------------------------------------------------------------------

void RovivuBase::BeHit(const BulletDamage& hit) {
    // BulletHitRovivu sets it again near its end, so after a hit it is true only if the zombie
    // lived on and got the bullet's effects.
    checkEffectOnZb = false;
    if (IsInPortal()) return;
    bool isPierced = false;
    // Damage that is not the gun's own skips the piercing rule and keeps its full amount.
    double damage = hit.gunDmg ? PierceDamage(hit.player, hit.damage, isPierced) : hit.damage;
    // The log is written before the tests below, so shots at dead or immune zombies are counted
    // too. A pierced hit goes to the boost's account and not to the gun's.
    if (isPierced) {
        QSystem::instance()->damageLog.LogDamageBoost(BoostType::Penetrating, damage);
    } else {
        LogDamageGun(damage, hit.gunDmg);
    }
    LogTotalDamage(damage);
    // The last condition stops only the gun's own damage while the player's explosive touch is
    // active; other hits pass.
    if (IsRovivuActivatedParasite() || isDead() || !CanCauseDamageOn(hit.beHitPart, hit.pointHit, damage) ||
        isImmune() || livingState != RovivuLivingState::ROVIVU_LIVING ||
        (hit.gunDmg && hit.player && hit.player->IsActiveSkillExplosiveTouch())) {
        return;
    }

    // Stored only once the hit counts, so a rejected shot cannot claim the kill. Credit in raids,
    // dropped equipment and the explosions at a death go by this player.
    LastShotPlayer = hit.player;
    LastDamageDealer = hit.lastDamDealer;
    SkillDamage told;  // to all who wait for hits, with the damage before armour
    told.player = hit.player;
    told.part = hit.beHitPart;
    // Copied now, because the steps below change the damage again and again.
    told.damage = damage;
    told.pointHit = hit.pointHit;
    told.dir = hit.dir;
    told.damageType = hit.damageType;

    // A forced death only raises the damage to the full hit points. The hit still runs through the
    // steps below, so protector and shields can take their share of it.
    if (hit.isForcedDead && MayDieAtOnce()) {
        damage = totalHP;
        _instantKill = true;
    }
    // Belongs to this hit alone; SubHeadHP sets it when the shot at the head is the one that
    // kills.
    _deadbyHead = false;
    // Comes before the buff, so the number that ShowMortis puts on screen does not include the
    // buff.
    damage = GetMortisHitDamage(hit.player, damage);
    damage = BuffModifierController::instance()->ApplyBuff(BuffModifierController::BuffType::Damage, damage);
    ReceiveDmg(damage);
    HandleProtectedPart(damage, damage, hit.beHitPart, false);
    HandleWeakpointV2Behit(hit.gunDmg, hit.beHitPart, damage);
    // Must come before TakeFromPart, because it limits the credit to the hit points that are still
    // left.
    CalculatePlayerDamOnRovivu(damage);
    const SpecialBullet& ammo = CheckSpecialBullet(hit.player, hit.gunDmg);
    if (protector) damage = protector->Take(damage * ammo.EnergyShieldDmgRate, hit.beHitPart, false);
    // While an energy shield is worn it takes the whole hit, even one that breaks it. Nothing is
    // passed on to the body, and listeners hear of a hit on the shield without damage.
    if (CheckDamOnEnergyShield(hit.pointHit, damage * ammo.EnergyShieldDmgRate, hit.player)) {
        ReceivedDmg = 0;
        TellHurt({.player = hit.player, .part = RovivuPart::Shield});
        return;
    }
    // Health and armour have rates of their own, so the value before either is kept. With 100
    // unscaled, a health rate of 1.5 and an armour rate of 0.5, a body loses 150 but a hat 50.
    const double unscaled = damage;
    damage *= ammo.HealthDmgRate;
    ReceivedDmg = damage;
    // Nothing got through, but those who wait for hits are still told. The zombie reacts visibly
    // only if the bullet insists on it.
    if (damage <= 0) {
        CheckZbBehit(told, false, hit.gunDmg, hit.lastDamDealer);
        if (hit.forceBehitAnim) _beHitPart.add(hit.beHitPart);
        return;
    }

    // Changes `damage` in place, so the event, the poison and the fire below work with what the
    // part was really charged.
    const ShowHPType bar = TakeFromPart(hit, ammo, unscaled, damage);
    TellHurt({.player = hit.player,
              .damage = damage,
              .part = hit.beHitPart,
              .isShot = hit.damageType != DamageType::Skill,
              .fromGun = hit.gunDmg});
    OnHpDecreased.raise(hit.beHitPart, damage);
    if (_deadbyHead && isDead()) {
        start(SoundHeadshotDelay());
        start(HeadshotEffectDelay());
    }
    _showHpType = bar;
    _pointHit = hit.pointHit;
    _dir = hit.dir;
    // A hit on shield or hat makes no part of the body flinch, and neither does the steady stream
    // of a flame thrower.
    const bool isWorn = hit.beHitPart == RovivuPart::Shield || hit.beHitPart == RovivuPart::Hat;
    if (!isWorn && !hit.byFlameThrower) _beHitPart.add(hit.beHitPart);

    if (isDead()) {
        KilledByBullet(hit);
    } else {
        const RovivuModel kind = ROVIVU_TYPE();
        if (hit.gunDmg && !IsBoss() && kind != RovivuModel::Queen2024 && kind != RovivuModel::Queen) {
            CheckBrokenThorElectricEffect();
            CheckTeslaElectricEffect();
        }
        // The hit itself is constant, so a copy carries the final damage to the effects, which
        // scale with it.
        BulletDamage taken = hit;
        taken.damage = damage;
        // Tested again after the arcs: a zombie that is dead by now must not get the effects meant
        // for a living one.
        if (!isDead()) BulletHitRovivu(taken);
    }
    CheckZbBehit(told, false, hit.gunDmg, hit.lastDamDealer);
    BehitDone(damage);
}

bool RovivuBase::IsInPortal() {
    // Without a battle or a teleport there is nothing that could protect the zombie.
    const Handle<Gameplay> battle = Gameplay::instance();
    return battle && battle->baseTeleport && battle->baseTeleport->IsProtectedZb(this);
}

/// A shot that the boost sends through several zombies does less to each further one. `isPierced`: this is
/// one of those. A beam counts only while all its rays meet; a bolt that jumps on to others pierces nobody.
double RovivuBase::PierceDamage(const Handle<PlayerController>& player, double hitDamage,
                                bool& isPierced) const {
    const Handle<GunController> gun = GunOf(player);
    const bool jumps = gun && gun->CurrentGunType() == GunType::Lightning;
    // Returns without touching isPierced, so the caller has to start it at false.
    if (jumps || !BattleItemManager::IsBoostActive(BoostType::Penetrating)) return hitDamage;
    int pierceIndex = 0;
    const double damage = BattleItemManager::CalculatePierceDamage(player, hitDamage, pierceIndex);
    const bool isLooseBeam =
        gun && gun->CurrentGunType() == GunType::BrokenThor && !(gun->brokenThor && gun->brokenThor->isFocus);
    // An index of 0 stands for a zombie that was not reached through another and is logged as a
    // plain gun hit. A loose beam still deals the calculated damage but is not logged as piercing.
    isPierced = pierceIndex >= 1 && !isLooseBeam;
    return damage;
}

// Returns a reference to the gun's own bullet, or to the shared None() when there is no gun, so
// callers can multiply by its rates without a test. The debuff is applied only for the gun's own
// damage, yet the rates hold for other hits of that player as well.
const SpecialBullet& RovivuBase::CheckSpecialBullet(const Handle<PlayerController>& player, bool gunDmg) {
    const Handle<GunController> gun = GunOf(player);
    if (!gun) return SpecialBullet::None();
    if (gunDmg) gun->specialBullet.CheckDebuff(this);
    return gun->specialBullet;
}

// Reads isDead() for the event, so call it after the hit points have been taken, or a kill would
// be reported as a mere hit.
void RovivuBase::TellHurt(const RovivuHurt& hurt) {
    RovivuHurtEvent event;
    static_cast<RovivuHurt&>(event) = hurt;
    event.rovivu = this;
    event.isKill = isDead();
    QSystem::Events().HandleEvent(event);
}

// --- Whose hit points it takes ----------------------------------------------------------------------------

ShowHPType RovivuBase::TakeFromPart(const BulletDamage& hit, const SpecialBullet& ammo, double unscaled,
                                    double& hitDamage) {
    using enum RovivuPart;
    const RovivuPart part = hit.beHitPart;
    // Comparing whole limbs lets hits on different pieces of one arm or leg draw on the same hit
    // points.
    const RovivuPart whole = WholeOf(part);
    // Leaves before LoseHP, so a hit on equipment does not touch the zombie's total here, even
    // when the piece has less left than the hit takes.
    if (part == Shield || part == Hat) {
        hitDamage = ReceivedDmg = unscaled * ammo.ArmorDmgRate;
        return TakeFromEquipment(hit, hitDamage);
    }
    if (part == Head) {
        if (hit.headFactor != 1) {
            hitDamage *= hit.headFactor;
            ReceivedDmg = hitDamage / HeadShotModifer;
        }
        _deadbyHead = SubHeadHP(hitDamage, hit.gunDmg, _deadbyHead, hit.player);
        ReceiveDmgToHp(hitDamage);
        return ShowHPType::Total;
    }

    ePopup popup = ePopup::ArmShot;
    if (whole == WholeOf(BodyUpper)) {
        if (curBodyHP > 0) {
            curBodyHP -= hitDamage;
            // The torso normally drops to 0. In a special state or against a crossbow it keeps 1
            // point, so it does not count as lost, while the total below still falls by the full
            // hit.
            if (curBodyHP <= 0) curBodyHP = isSpecicalState() || hitByArrow() ? 1 : 0;
        }
        popup = ePopup::BodyShot;
    } else if (whole == WholeOf(LeftArmUpper)) {
        HurtLimb(curLArmHP, hitDamage);
    } else if (whole == WholeOf(RightArmUpper)) {
        HurtLimb(curRArmHP, hitDamage);
    } else if (whole == WholeOf(LeftLegUpper)) {
        HurtLimb(curLLegHP, hitDamage);
        popup = ePopup::LegShot;
    } else if (whole == WholeOf(RightLegUpper)) {
        HurtLimb(curRLegHP, hitDamage);
        popup = ePopup::LegShot;
    } else {
        return ShowHPType::Total;  // nothing that could lose hit points
    }
    // The total loses the whole hit even where the limb had less left: an arm with 30 points that
    // is hit for 50 costs the zombie 50.
    ReceiveDmgToHp(hitDamage);
    LoseHP(hitDamage);
    AddShotEffectForSniper(popup);
    return ShowHPType::Total;
}

/// The piece takes all of it.
ShowHPType RovivuBase::TakeFromEquipment(const BulletDamage& hit, double hitDamage) {
    const bool isShield = hit.beHitPart == RovivuPart::Shield;
    if (!rovivuEquipment) return ShowHPType::Total;
    // A reference to the handle and not a copy, because the piece may be gone after BeHit and the
    // tests below must notice.
    Handle<Equipment>& piece = isShield ? rovivuEquipment->ShieldEquip : rovivuEquipment->HatEquip;
    if (!piece) return ShowHPType::Total;
    piece->BeHit(hitDamage, hit.pointHit, hit.player);
    const ShowHPType bar = isShield ? ShowHPType::Shield : ShowHPType::Hat;
    if (piece) listHpShow.add({float(piece->curHP / piece->totalHp), bar});
    // A shield that has just broken still shows its own bar; after a broken hat the zombie's total
    // is shown.
    return piece || isShield ? bar : ShowHPType::Total;
}

// An arm with 30 points hit for 50 goes to 0 and numOfDeadPart rises by one. Further hits return
// at once, so a limb is counted as lost only once. A limb held at 1 can be hit again and stays at
// 1.
void RovivuBase::HurtLimb(LimbHP& limb, double hitDamage) {
    if (limb <= 0) return;
    const double left = limb - hitDamage;
    if (left > 0) {
        limb = left;
    } else if (isSpecicalState() || hitByArrow()) {
        limb = 1;  // it stays on
    } else {
        limb = 0;
        ++numOfDeadPart;
    }
}

void RovivuBase::LoseHP(double hitDamage) {
    // Stops at zero, so an oversized hit leaves no negative total behind.
    SetCurTotalHP(std::max(_curTotalHP - hitDamage, 0.0));
}

bool RovivuBase::SubHeadHP(double hitDamage, bool /*gunDmg*/, bool deadByHead,
                           const Handle<PlayerController>& player) {
    // Noted before the loss, so that only the shot that takes the last hit points counts as a
    // death by the head.
    const bool wasDead = isDead();
    hitDamage = WithHeadshotTech(player, hitDamage);
    if (curHeadHP > 0) {
        curHeadHP -= hitDamage;
        // The torso and limbs are also kept on against a crossbow; the head is kept only in a
        // special state.
        if (curHeadHP <= 0) curHeadHP = isSpecicalState() ? 1 : 0;
    }
    // The head loses the plain damage, the total a multiple of it. With a tech of 10 percent and a
    // modifier of 2, a hit of 100 takes 110 from the head and 220 from the total.
    LoseHP(HeadShotModifer * hitDamage);
    return deadByHead || (!wasDead && isDead());
}

// Adds a percentage for the main player alone: 25 percent on a hit of 80 gives 100. Without the
// gun or the tech the damage comes back unchanged.
double RovivuBase::WithHeadshotTech(const Handle<PlayerController>& player, double hitDamage) const {
    const Handle<GunController> gun = player && player->IsMain() ? player->gun : nullptr;
    const auto* tech = gun ? gun->techEffects.find(TechEffectType::BOOST_DAMAGE_HEAD_SHOT) : nullptr;
    return tech ? hitDamage + (*tech)->firstParam / 100 * hitDamage : hitDamage;
}

bool RovivuBase::CheckDamOnEnergyShield(const Vector3& pointHit, double hitDamage,
                                        const Handle<PlayerController>& player) {
    if (!rovivuEquipment || !rovivuEquipment->EnergyShieldEquip) return false;
    rovivuEquipment->EnergyShieldEquip->BeHit(hitDamage, pointHit, player);
    // Read again after the hit, since the shield may be gone by now; its bar then drops to 0. The
    // result is true all the same, because this hit has been used up.
    const Equipment* const left = rovivuEquipment->EnergyShieldEquip.get();
    listHpShow.add({left ? float(left->curHP / left->totalHp) : 0, ShowHPType::EnergyShield});
    return true;
}

double RovivuBase::GetMortisHitDamage(const Handle<PlayerController>& player, double hitDamage) {
    const Handle<GunController> gun = GunOf(player);
    // Works only on a zombie frozen by ice. One that is held by a stun also has a freezeReason,
    // but takes the normal damage.
    if (!beingFrozen || freezeReason != "ice" || !gun || !gun->HasSkinSkill(DamageType::Mortis)) {
        return hitDamage;
    }
    return ShowMortis(player, hitDamage * gun->skin.mortisDamageRate);
}

double RovivuBase::ShowMortis(const Handle<PlayerController>& player, double hitDamage) {
    GuiManager::ShowDamage(hitDamage, DamageType::Mortis, PlaceOfNumber(*this), false, false, this, true);
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    if (hud && player->IsRelatingToMain()) hud->ShotPopupByDamageType(DamageType::Mortis, ePopup::None);
    // Handed back unchanged so that the caller can show and return the damage in one expression.
    return hitDamage;
}

void RovivuBase::CalculatePlayerDamOnRovivu(double hitDamage) {
    if (QSystem::instance()->missiontype() != MissionType::RaidBoss || !LastShotPlayer || isDead()) return;
    // A hologram fights for its owner, so the owner's record gets the damage.
    const Handle<PlayerController> owner =
        LastShotPlayer->isHologram ? HologramSkill::OwnerOf(*LastShotPlayer) : LastShotPlayer;
    const Shared<RaidbossPlayerInfo> record = owner ? RaidbossPlayerInfo::Of(owner->playerId) : nullptr;
    // With 30 hit points left, a hit of 100 is credited as 30. Otherwise the records would add up
    // to more than the zombie had.
    if (record) record->CalcDam(std::min(_curTotalHP, hitDamage), IsBoss() || IsRaidbossBossWalk());
}

// --- What a hit does besides ------------------------------------------------------------------------------

void RovivuBase::BulletHitRovivu(const BulletDamage& hit) {
    OnBeHit(hit.beHitPart, hit.pointHit, hit.damage);
    const Handle<GunController> gun = GunOf(hit.player);
    // One reaction per hit, and the first that matches wins. A burning bullet from a freezing skin
    // therefore sets the zombie on fire, and the roots come only when neither fire, ice nor poison
    // applies.
    if (hit.damageType == DamageType::Fire || hit.byFlameThrower) {
        SetOnFireByHit(hit);
    } else if (hit.freezeBySkin) {
        FreezeBySkin(hit.player, hit.pointHit);
    } else if (gun && gun->isToxicEffect()) {
        harm.ToxicEffect(hit.player, hit.damage);
    } else if (gun && gun->HasSkinSkill(DamageType::WildLotus)) {
        WildLotusEffect(hit.player, hit.damage, gun->skin.wildLotusExplodeDelay);
    } else {
        PushByHit(hit);
    }
    // Comes on top of the reaction above, but not while an earlier trapper effect is still there.
    if (hit.damageType == DamageType::Trapper && !eff_Trapper && hit.player) {
        hit.player->InitTrapperEff(this, hit.damage);
    }
    checkEffectOnZb = true;
    if (!gun) return;
    if (hit.powerFirstBullet) gun->TriggerPowerFirstBullet(this);
    gun->TriggerIceBullet(this);
}

void RovivuBase::SetOnFireByHit(const BulletDamage& hit) {
    constexpr std::array kBurning = {AnimSkill::OnFire1, AnimSkill::OnFire2, AnimSkill::OnFire3};
    RovivuEffect::PlayAristocratEffectOnRovivu(hit.player, nullptr, this, true);
    SkillDamage fire;
    fire.player = hit.player;
    // A zombie that flames can affect gets one of three burning animations at random; others get
    // the plain fire reaction.
    fire.skill = CanEffectByFlame() ? gameRandom().pick(kBurning) : AnimSkill::Fire;
    fire.damage = hit.damage;
    fire.pointHit = fire.dir = object().position();
    fire.skillType = Skill_Type::FireEnvir;
    fire.freezeBySkin = hit.freezeBySkin;
    fire.gunDmg = true;
    fire.specialMissionType = hit.specialMissionType;
    // The burn goes on through the intake for skills and is marked as the gun's own damage.
    BeHitSkill(fire);
}

void RovivuBase::FreezeBySkin(const Handle<PlayerController>& player, const Vector3& pointHit) {
    const Handle<GunController> gun = GunOf(player);
    // The freezing time depends on the gun, so without one nothing is frozen.
    if (!rovivuSbApEffControl || !gun) return;
    AbilityStart ice;
    ice.player = player;
    ice.config = QSystem::instance()->queries.GetTotalIceSkill();
    ice.pointHit = pointHit;
    ice.skillType = Skill_Type::Ice;
    ice.isRagdoll = true;
    ice.freezeTime = GunSkinManager::GetFreezeTime(gun->gunID);
    rovivuSbApEffControl->InitializeSpAb(ice);
}

// --- A kill -----------------------------------------------------------------------------------------------

/// The death itself follows with the next frame's reaction, unless the zombie is frozen.
void RovivuBase::KilledByBullet(const BulletDamage& hit) {
    const Handle<GunController> gun = GunOf(hit.player);
    if (hit.damageType == DamageType::BrutalBeast && gun) gun->UpdatetBrutalBeastKill();
    AddFinalBehit();
    // A frozen zombie plays no further reaction that could bring its death, so it dies right here.
    if (beingFrozen) DieFrozen(hit.beHitPart);
    if (gun && gun->isToxicEffect()) deadByToxic = true;
    // Skill_Type::None is not on the list of explosions, so a kill by a bullet may set off both
    // effects.
    CheckDecimatorEffect(hit.player, Skill_Type::None);
    CheckVirusEffect(Skill_Type::None);

    skillRagdollForce = hit.skillRagdollForce;
    // Looks for a word anywhere in the text, but the first match below wins:
    // "pushback,skip_ragdoll" sets deadbyexplosion and leaves skip_ragdoll alone.
    const auto asks = [&](const char* effect) { return hit.extraeffect.find(effect) != std::string::npos; };
    if (asks("pushback")) {
        deadbyexplosion = true;
    } else if (asks("deer_effect")) {
        dead_force_ragdoll = true;
    } else if (asks("skip_ragdoll")) {
        skip_ragdoll = true;
    }
    CutInTwo(hit);
}

void RovivuBase::DieFrozen(RovivuPart part) {
    // With a sleeping parasite inside, the body does not burst: Dead below may hand it over to the
    // parasite instead.
    if (!hasDeactivateParasite()) {
        if (freezeReason == "ice") {
            isDeadByIceExplosion = true;
            if (rovivuSbApEffControl) rovivuSbApEffControl->DeActiveEffect();
            RovivuEffect::PlayEffectIceExplosionRovivu(object().position(), LastShotPlayer);
        } else if (freezeReason == "stun" && stune_eff) {
            EffectPoolManager::DeSpawnEff(stune_eff);
            // The effect is back in its pool and may be reused, so the zombie must let go of it.
            stune_eff = nullptr;
        }
    }
    Dead(part, AnimSkill::None, AnimStrength::Normal);
}

void RovivuBase::CutInTwo(const BulletDamage& hit) {
    using enum RovivuPart;
    const bool isSawn = (hit.player && hit.player->lastAct == LastAction::ChainSaw) ||
                        hit.damageType == DamageType::DeathRoseSaw ||
                        hit.damageType == DamageType::OctopusExplode ||
                        hit.damageType == DamageType::SwordMaster;
    if (!isSawn) return;
    // A hit on head, torso or arms costs the upper body; any other part costs the legs.
    const bool isAbove = HasAny(Head | BodyUpper | LeftArmUpper | RightArmUpper, hit.beHitPart);
    isAbove ? ForcedLostBody() : ForcedLostLegs();
    const auto kind = RovivuModel(rovivuConfig->rovivuType);
    const auto& cutable = QDefine::CutAbleRovivu;
    // The loss above is noted for all kinds, but only those on the list have their model cut, and
    // not while they carry a sleeping parasite.
    if (std::ranges::find(cutable, kind) == cutable.end() || IsRovivuWearingUnActivatedParasite()) return;
    const ModelStatus status = isAbove ? ModelStatus::Uppper_Body : ModelStatus::Legs;
    RovivuModelData::ActivateModel(status, this);
    Saw_DropPart(hit.player, status);
}

// --- Logs and numbers -------------------------------------------------------------------------------------

void RovivuBase::LogDamageGun(double hitDamage, bool gunDmg) {
    if (gunDmg) QSystem::instance()->damageLog.LogDamageGun(hitDamage);
}

void RovivuBase::LogDamageGun(AnimSkill anim, Skill_Type skillType, double hitDamage, bool gunDmg) {
    QSystem& system = *QSystem::instance();
    if (gunDmg) {
        // Gun damage with a pair that IsGunDamage rejects is not logged at all, since the boosts
        // and grenades below are reached only without gunDmg.
        if (IsGunDamage(anim, skillType)) system.damageLog.LogDamageGun(hitDamage);
    } else if (skillType == Skill_Type::ExplosiveBoost) {
        system.damageLog.LogDamageBoost(BoostType::Explosive, hitDamage);
    } else if (skillType == Skill_Type::FragGrenade) {
        system.damageLog.LogDamageConsumable(ConsumableType::FragGrenade, hitDamage);
    } else if (skillType == Skill_Type::CryoCapsule) {
        system.damageLog.LogDamageConsumable(ConsumableType::CryoCapsule, hitDamage);
    }
}

void RovivuBase::ShowDmgInfo(const SkillDamage& hit) {
    if (!hit.player || !hit.player->IsRelatingToMain()) return;
    // The number appears at the head if there is one, then at the body, and last at the zombie's
    // own position.
    const Handle<RovivuPartDetectOnHit> above = headPart ? headPart : bodyPart;
    const Vector3 place = (above ? above->object() : object()).position();
    double damage = hit.damage;
    DamageType kind = hit.damageType;
    if (hit.blaster &&
        HasAny(RovivuPart::Head | RovivuPart::Hat | RovivuPart::Pumpkin, hit.blaster->hitPart)) {
        // A critical hit keeps its rank: on the head it becomes CritHeadshot, while the other
        // types become a plain Headshot.
        kind = kind == DamageType::Critical ? DamageType::CritHeadshot : DamageType::Headshot;
    }
    if (hit.flame) {
        damage = hit.flame->damage;
    } else if (hit.shockWave) {
        damage = hit.shockWave->damage;
    }
    // The skill has the last word, so lightning that came with a blaster on the head is still
    // shown as lightning.
    switch (hit.skillType) {
        case Skill_Type::Lightning:
            kind = DamageType::Lightning;
            break;
        case Skill_Type::WildLotusExplode:
            kind = DamageType::WildLotus;
            break;
        case Skill_Type::SunShine:
            kind = DamageType::SunShine;
            break;
        case Skill_Type::Bomb:
            kind = DamageType::Bomb;
            break;
        default:
            break;
    }
    GuiManager::ShowDamage(damage, kind, place, false, false, this, true);
}

void RovivuBase::CheckShowDamageInfo(SkillDamage& hit) {
    if (!hit.player) return;
    const bool isProjectile = hit.flame || hit.shockWave || hit.blaster;
    if (hit.blaster) hit.damageType = hit.blaster->damType;
    if (hit.shockWave) hit.damageType = hit.shockWave->damType;
    // The flame is read last and so decides the type if a hit carries several projectiles.
    if (hit.flame) hit.damageType = hit.flame->damType;
    // Shown before the type is overwritten below, so the words name what the projectile brought.
    if (isProjectile) ShowWords(*this, hit.player, hit.damageType);
    if (IsSilent(hit.skillType)) {
        hit.damageType = DamageType::Normal;
    } else if (hit.skillType == Skill_Type::Hades) {
        hit.damageType = DamageType::Fire;
    } else if (hit.skillType == Skill_Type::FireMiniGrenade && !isProjectile) {
        // Only for a small grenade without a projectile; with one, the words have been shown
        // already.
        RollMiniGrenade(hit);
        ShowWords(*this, hit.player, hit.damageType);
    }
}

/// Small grenades do at least as much as a shot of the gun in the hands.
void RovivuBase::RollMiniGrenade(SkillDamage& hit) {
    const Handle<GunController> gun = GunOf(hit.player);
    // A grenade of 40 from a gun whose shot gives 55 deals 55. The gun's own blasts are exempt and
    // keep their damage.
    if (gun && !SkinShots::IsOwnBlast(hit)) hit.damage = std::max(hit.damage, gun->GetDamage(hit.damageType));
    if (!hit.spab || hit.spab->GunId == SpAb::kNoGun) return;
    if (hit.spab->dealsTotalDamage && hit.spab->fireSpABConfig) {
        // The ability's total replaces the larger of the two values above, even if it is smaller.
        hit.damage = hit.spab->fireSpABConfig->totalDam;
    }
    LogDamageGun(hit.damage, true);
    LogTotalDamage(hit.damage);
}

// A hit counts for the zombie's general weak point and also for the one on the part, if these
// exist. Damage that is not the gun's leaves both alone.
void RovivuBase::HandleWeakpointV2Behit(bool isGungDmg, RovivuPart hitpart, double dmg) {
    if (!isGungDmg) return;
    if (_weakpoint) _weakpoint->RecordDmg(hitpart, dmg);
    if (const auto* points = _weakpoints.find(hitpart); points && *points) (*points)->RecordDmg(hitpart, dmg);
}

bool RovivuBase::hitByArrow() const {
    // Goes by the gun that the state's player holds at this moment, not by the hit.
    const Handle<GunController> gun = GunOf(QSystem::instance()->state.player);
    return gun && gun->CurrentGunType() == GunType::Crossbow;
}

// Outside raids each kill counts for the main player; in a raid only if the last shot was theirs.
bool RovivuBase::CheckMainPlayer() const {
    return QSystem::instance()->missiontype() != MissionType::RaidBoss ||
           (LastShotPlayer && LastShotPlayer->IsMain());
}

}  // namespace QProject
