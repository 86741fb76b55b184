/*
 * Decides by chance which extra effects a gun's skin sets off, and carries out those that follow a
 * hit. Outcomes that must outlast a roll stay in the controller: armedSkills, SNSkillActive,
 * GodSkillActive and one god timer in skillTimers that all god skills share. CheckSpecialSkill
 * takes a hit first to lightning or fire, then to Hades and Zeus. The rest counts plain hits
 * towards a timed cyber effect and colours the bullet trails during a howl.
 */
#include <algorithm>
#include <cmath>

#include "battle/effects/Eff_BulletTrail.h"
#include "battle/gameplay/Happening.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/special/GunBase.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/GUNID.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/base/Random.h"
#include "skills/EffectPoolManager.h"
#include "skills/shots/ElectricEffect.h"
#include "skills/shots/SkinShots.h"
#include "tools/FastPlay.h"
#include "zombies/RovivuBase.h"

namespace QProject {

// --- Rolls ------------------------------------------------------------------------------------------------

bool GunController::HasSkinSkill(DamageType skill) {
    using enum DamageType;
    constexpr DamageType kRemembered[] = {Trapper, Spartan, Bus1, Lava, Bomb, Ascended};
    const SkinSkill* known = SkinSkill::Of(skill);
    const bool comes = known && known->roll(*this, skill);
    // The old mark goes before the new result is stored, so a failed roll also disarms a skill
    // that an earlier roll had armed.
    if (!armedSkills.empty()) armedSkills.remove(skill);
    if (comes && std::ranges::count(kRemembered, skill) > 0) armedSkills.add(skill);
    // The god roll is tried only when RainingArrow's own roll has failed, so a success of its own
    // doesn't start the god cooldown.
    if (!comes && !(skill == RainingArrow && ActiveGodSkill(GodSkill::Rain))) return false;
    Happening::Tell(HappeningKind::Skill, enumName(skill));
    return true;
}

// Rolls Trapper for the side effect: the outcome stays in armedSkills until the next roll or
// ForceRemoveTrapperSkill.
void GunController::CheckAvailableSkills() {
    HasSkinSkill(DamageType::Trapper);
}

void GunController::ForceRemoveTrapperSkill() {
    armedSkills.remove(DamageType::Trapper);
}

/// Each element has a roll of its own, so the later ones come more rarely than their share.
bool GunController::ActiveSNSkill() {
    if (skin.SNRate <= 0) return false;
    // Cleared before the roll, so that a failed one doesn't leave the last element active for
    // CheckIfLightOrFlameDamage.
    SNSkillActive = SNSkill::None;
    if (!SkinShots::Chance(skin.SNRate * 100)) return false;
    // The first threshold that beats its own draw gives the index. If none does, max turns the
    // negative result into 0: with thresholds 30 and 60 that is 0.7 * 0.4, or 28 percent of the
    // cases.
    SNSkillActive = SNSkill(
        std::max(SNSkillThreshole.findIndex([](int below) { return gameRandom().below(100) < below; }), 0));
    return true;
}

// Asks for one particular god skill. The timer is set only when every step has passed, so a failed
// request starts no cooldown.
bool GunController::ActiveGodSkill(GodSkill checkSkill) {
    const float rate = skin.GodRate * 100;
    if (rate <= 0 || skillTimers.get(DamageType::God) >= SkinShots::Now()) return false;
    // Both rolls must pass, which squares the odds: at 50 percent each, about a quarter get
    // through.
    if (!SkinShots::Chance(rate) || !SkinShots::Chance(rate)) return false;
    // One number is held against all thresholds, so they must ascend. With 25, 50 and 75, a draw
    // of 30 picks index 1.
    const int drawn = gameRandom().below(100);
    if (GodSkill(GodSkillThreshole.findIndex([drawn](int below) { return drawn < below; })) != checkSkill)
        return false;
    GodSkillActive = checkSkill;
    SkinShots::ShowName(DamageType::God);
    skillTimers.set(DamageType::God, SkinShots::Now() + skin.GodDelayMin);
    return true;
}

// A HadesRate of its own goes around the god roll, and so neither waits for the god cooldown nor
// starts it. ActiveZeusSkill works alike.
bool GunController::ActiveHadesSkill() {
    return skin.HadesRate > 0 ? SkinShots::Chance(skin.HadesRate * 100) : ActiveGodSkill(GodSkill::Hades);
}

bool GunController::ActiveZeusSkill() {
    return skin.ZeusRate > 0 ? SkinShots::Chance(skin.ZeusRate * 100) : ActiveGodSkill(GodSkill::Zues);
}

float GunController::VirusDmg() const {
    const List<float>& range = skin.virusDamageRange;
    return range.size() < 2 ? 0 : range[0] + sharedRandom().range(0.0f, std::abs(range[1] - range[0]));
}

// The result grows in whole steps of the holding time: with a threshold of 0.5, a rate of 0.1 and
// a time of 1.7, int(3.4) is 3, so 100 gun damage gives 30. The capped time is written back to the
// field.
double GunController::GetAristocratDamageV1(double gunDamage) {
    if (skin.aristocratThresholdTime <= 0) return 0;
    holdingFireTime = std::min(holdingFireTime, skin.aristocratLastTimeMax);
    return gunDamage * int(holdingFireTime / skin.aristocratThresholdTime) * double(skin.aristocratDmgRate);
}

// --- After a hit ------------------------------------------------------------------------------------------

namespace {

bool IsOffTheGround(const RovivuBase& zombie) {
    using enum RovivuModel;
    return SkinShots::IsKind(zombie, {Desmodus, CrawlCeiling, Bat, Jumper, Raven});
}

/// For chances that are finer than one percent.
bool ComesByFraction(float rate) {
    if (rate <= 0) return false;
    if (QSystem::instance()->state.isUseCheat && FastPlay::IsCheatSkin()) return SkinShots::Chance(rate);
    // The draw stays below one, so a rate of 1 comes every time and 0.005 about once in 200.
    return sharedRandom().unitBelowOne() < rate;
}

}  // namespace

// The order matters: a Poseidon that comes in the first step sets the cooldown that god rolls for
// Hades and Zeus then meet in the second.
void GunController::CheckSpecialSkill(const Handle<RovivuBase>& zom, double hitDamage) {
    CheckIfLightOrFlameDamage(zom, hitDamage);
    CheckIfSpecialSkill(zom, hitDamage);
}

void GunController::CheckIfLightOrFlameDamage(const Handle<RovivuBase>& zom, double hitDamage) {
    constexpr float kLightningRange = 3.5f, kFireRange = 2;
    constexpr double kFireDamage = 4;
    if (!zom) return;
    const Vector3 place = zom->object().position();
    // Lightning ends the method, so one call never brings both lightning and fire.
    if (ActiveGodSkill(GodSkill::Poseidon) || ComesByFraction(skin.lightingDamageRate)) {
        Happening::Tell(HappeningKind::Skill, enumName(DamageType::Lightning));
        return playerController->UseLightning(place, kLightningRange,
                                              double(skin.lightingDamageDamageRate) * hitDamage, true, false);
    }
    // An active Flame needs no draw: each hit counts as fire while SNSkillActive keeps that value.
    const bool isFire =
        (skin.hasFireDamageRate && ComesByFraction(skin.fireDamageRate)) || SNSkillActive == SNSkill::Flame;
    if (!isFire || IsOffTheGround(*zom) || zom->GetRovivuType() == RovivuModel::JumperElite) return;
    Happening::Tell(HappeningKind::Skill, enumName(DamageType::Fire));
    playerController->UseHellFire(place, kFireRange, kFireDamage * hitDamage);
}

void GunController::CheckIfSpecialSkill(const Handle<RovivuBase>& zom, double /*hitDamage*/) {
    if (!zom) return;
    // The roll stands before the look at the zombie, so a god roll that succeeds starts its
    // cooldown even if the zombie is off the ground.
    if (ActiveHadesSkill() && !IsOffTheGround(*zom)) playerController->UseHadesSkill(zom);
    if (ActiveZeusSkill()) playerController->UseZeusSkill(zom, zom->object().position());
}

void GunController::DoFxOnRovivu(const Vector3& position) {
    if (CurrentGun) CurrentGun->DoFxBehitOnRovivu(position);
}

void GunController::CreateElectricEffect_Tesla(const Handle<RovivuBase>& zombie) {
    if (gunID == GUNID::Laser) ElectricEffect::Show("Effects/EF_ElectricEffect_Tesla", zombie, *this, false);
}

// --- Cybernetik: after so many hits that weren't critical, all are for a while ----------------------------

void GunController::BulletHitRovivu() {
    if (!skin.hasCyberDamage) return;
    const bool isOwnCritical = lastDamageType == DamageType::Critical && !critDamageByCard;
    // With cyberNonCritHit at 5, the fifth plain hit in a row starts the effect. A critical from a
    // card counts as plain; the gun's own sends the count back to 0.
    cyberNonCritHitCount = activeCyberDamage || isOwnCritical ? 0 : cyberNonCritHitCount + 1;
    if (activeCyberDamage || cyberNonCritHitCount < skin.cyberNonCritHit) return;
    activeCyberDamage = true;
    cyberActiveTimeCount = skin.cyberActiveDuration;
}

// Judges a volley as a whole: one critical in it resets the count, several plain hits add just
// one, and a volley that hits nothing leaves the count alone.
void GunController::FireDoneEnd() {
    if (!skin.hasCyberDamage) return;
    if (activeCyberDamage || shotRecordDamageType.contains(DamageType::Critical)) {
        cyberNonCritHitCount = 0;
    } else if (hasHitRovivu) {
        ++cyberNonCritHitCount;
    }
    hasHitRovivu = false;  // or a miss after a critical volley would count
    shotRecordDamageType.clear();
    if (activeCyberDamage || cyberNonCritHitCount < skin.cyberNonCritHit) return;
    activeCyberDamage = true;
    cyberActiveTimeCount = skin.cyberActiveDuration;
    cyberNonCritHitCount = 0;
}

void GunController::UpdateCyberTime() {
    if (!activeCyberDamage || (cyberActiveTimeCount -= TimeScaleManager::ScaleDeltaTime()) > 0) return;
    activeCyberDamage = false;
    cyberNonCritHitCount = 0;
}

// --- Howl -------------------------------------------------------------------------------------------------

void GunController::GunHowl() {
    _isHowl = true;
    Happening::Tell(HappeningKind::Rage);
    SetBulletTrailColor(Color::red(), false);
}

void GunController::GunUnHowl() {
    _isHowl = false;
    RestoreBulletTrailColor(false);
}

void GunController::PlayGunHowlEffect() {
    gunHowlEff = EffectPoolManager::SpawnEff(QUtil::GetPathEffByID(EffectID::Gun_Howl_Skill));
    UpdateGunHowlEffect();
}

void GunController::UpdateGunHowlEffect() {
    const Handle<SceneObject> muzzle = OBFire();
    if (!gunHowlEff || !muzzle) return;
    gunHowlEff->setPosition(muzzle->position());
    gunHowlEff->setLocalRotation(muzzle->localRotation());
}

void GunController::SetBulletTrailColor(const Color& color, bool isDefault) {
    // The main trail decides for both: without it, bulletTrailL isn't coloured either.
    if (!bulletTrail) return;
    for (const Handle<Eff_BulletTrail>& trail : {bulletTrail, bulletTrailL}) {
        if (trail) isDefault ? trail->SetDefaultColor() : trail->SetColor(color);
    }
}

void GunController::RestoreBulletTrailColor(bool isDefault) {
    if (!bulletTrail) return;
    for (const Handle<Eff_BulletTrail>& trail : {bulletTrail, bulletTrailL}) {
        if (trail) isDefault ? trail->SetDefaultColor() : trail->RestoreColor();
    }
}

}  // namespace QProject
