/*
 * Gives one zombie what the shooter's gun, its techs and its skin add to plain damage: poison on
 * sight, a bonus against zombies at full health, roots, explosions at a death, arcs and drone
 * skills. The methods test their conditions here and leave the effect itself to a controller of
 * the player, the gun or the abilities. Flags on the zombie keep poison and roots from starting
 * twice, while the number of zombies at full health is shared through common(). The checks on
 * deaths and arcs read LastShotPlayer, so the hit must have stored it before they run.
 */
#include <algorithm>

#include "battle/drones/BaseDrone.h"
#include "battle/drones/DroneManager.h"
#include "battle/gameplay/Happening.h"
#include "battle/hud/IngameNotification.h"
#include "battle/hud/TechHudActionEvent.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/TechEffectData.h"
#include "battle/weapons/special/BrokenThorController.h"
#include "config/effects/ConfigSkillSpAb.h"
#include "core/GameDirector.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/GUNID.h"
#include "core/device/DeviceInfo.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/Queries.h"
#include "engine/drawing/Camera.h"
#include "engine/object/SceneObject.h"
#include "zombies/RovivuBase.h"
#include "zombies/base/Harm.h"
#include "zombies/base/Measures.h"
#include "zombies/effects/RovivuSbApEffControl.h"

namespace QProject {

namespace {

constexpr TechEffectType kPoisonsWhoAppears = TechEffectType::REDUCE_ROVIVU_HEALTH_ROVIVU_WHEN_APPEAR;
constexpr TechEffectType kOnFullHealth = TechEffectType::BOOST_DAMAGE_ON_FULL_HEALTH_ROVIVU;

// The display shows the sum over the zombies counted: a firstParam of 5 with three of them reads
// +15.
void TellOfFullHealth(const TechEffectData& tech, int zombies) {
    GameDirector::Events().HandleEvent(
        TechHudActionEvent::Active(tech, "ATTACK", "+", tech.firstParam * float(zombies)));
}

}  // namespace

// --- Techs of the gun -------------------------------------------------------------------------------------

/// Poisons those whom the player can see nearby, until the player takes another gun.
void RovivuBase::CheckTechReduceHPWhenAppear() {
    constexpr float kBetweenChecks = 0.25f, kUntilItDies = 1000, kIconPops = 0.25f;  // seconds
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (IsBossType() || !player || !player->gun) return;
    const Shared<TechEffectData> tech = player->gun->techEffects.get(kPoisonsWhoAppears);
    if (!tech) {
        // The flag limits the clean-up to one pass after the tech is gone; without it the event
        // would go out at each call.
        if (!IsCounterByTechDecreaseHPWhenAppear) return;
        IsCounterByTechDecreaseHPWhenAppear = false;
        harm.CrystalToxicEffect(player, 0, 0, 0);
        GameDirector::Events().HandleEvent(TechHudActionEvent::Disabled(kPoisonsWhoAppears));
        return;
    }

    const float now = TimeScaleManager::ScaledTime();
    if (IsCounterByTechDecreaseHPWhenAppear || now <= lastTimeCheckTechReduceHPWhenAppear) return;
    // Despite its name the field holds the time of the next check: at 10 s it becomes 10.25 s. It
    // is set before the wall and distance tests, so a failed look waits as well.
    lastTimeCheckTechReduceHPWhenAppear = now + kBetweenChecks;
    if (!player->mainCamera || isBehindWall(player->mainCamera->object().position())) return;
    if (distance(object().position(), player->object().position()) > tech->secondParam) return;
    // firstParam is a percentage, so 5 is passed on as 0.05.
    harm.CrystalToxicEffect(player, 0, kUntilItDies, tech->firstParam / 100);
    IngameNotification::ShowIconTech(this, tech->effectType, tech->techid, tech->techrare, true, kIconPops);
    // From here on the check above returns early, so the poison is applied once and stays until
    // the tech is missing from the gun in hand.
    IsCounterByTechDecreaseHPWhenAppear = true;
    GameDirector::Events().HandleEvent(TechHudActionEvent::Active(*tech, "HP/S", "-", tech->firstParam));
}

// The count goes up before the display is told, so this zombie is included. A firstParam of 20
// raises the gun's rate by 0.2. The player must hold a gun, and the method below has to get the
// same firstParam to undo this.
void RovivuBase::IncreaseDamageTechEffectFullHealthRovivu(const Handle<PlayerController>& player,
                                                          const TechEffectData& effData) {
    IsCounterByTechLowHealthRovivu = true;
    TellOfFullHealth(effData, ++common().rovivuFullHealthCounter);
    player->gun->IncreaseDamageRate(effData.firstParam / 100);
}

void RovivuBase::DecreaseDamageTechEffectFullHealthRovivu(const Handle<PlayerController>& player,
                                                          const TechEffectData& effData) {
    IsCounterByTechLowHealthRovivu = false;
    const int left = --common().rovivuFullHealthCounter;
    if (left < 0) {
        GameDirector::Events().HandleEvent(TechHudActionEvent::Disabled(kOnFullHealth));
    } else {
        TellOfFullHealth(effData, left);
    }
    IngameNotification::HideIconTech(kOnFullHealth, this);
    // Takes back what the increase gave by adding the negative share, -0.2 for a firstParam of 20.
    player->gun->IncreaseDamageRate(-effData.firstParam / 100);
}

// Clears the shared count, but the flag and icon of this zombie alone. The gun's damage rate is
// not touched.
void RovivuBase::ResetTechEffectFullHealthRovivu() {
    common().rovivuFullHealthCounter = 0;
    IsCounterByTechLowHealthRovivu = false;
    GameDirector::Events().HandleEvent(TechHudActionEvent::Disabled(kOnFullHealth));
    IngameNotification::HideIconTech(kOnFullHealth, this);
}

// --- Poison and roots of the gun's skin -------------------------------------------------------------------

void RovivuBase::WildLotusEffect(const Handle<PlayerController>& player, double hitDamage, float delay) {
    const Shared<SkillSpAbConfig> skill = QSystem::instance()->queries.GetTotalWildLotusSkill();
    if (CCImmune() || !CanEffectByRoot() || beingRoot || !rovivuSbApEffControl || !skill) return;
    // Set before the ability starts, so a further hit on a rooted zombie stops at the test above.
    beingRoot = true;
    AbilityStart lotus;
    lotus.player = player;
    lotus.config = Shared<SkillSpAbConfig>::make(*skill);  // the player's own keeps its damage
    // The hit that plants the lotus decides its damage, which is why the configuration has to be a
    // copy.
    lotus.config->totalDam = hitDamage;
    lotus.skillType = Skill_Type::WildLotus;
    lotus.rootTime = delay;
    if (player && player->gun) lotus.burstRate = float(player->gun->skin.wildLotusExplodeDamageRate);
    rovivuSbApEffControl->InitializeSpAb(lotus);
}

// --- What a death sets off --------------------------------------------------------------------------------

void RovivuBase::CheckDecimatorEffect(const Handle<PlayerController>& player, Skill_Type skillType) {
    // An explosion of this kind must not set off the next one, or a single kill could run through
    // a whole crowd. Deaths by fire and ice are left out too.
    const bool isOfExplosion = skillType == Skill_Type::Fire || skillType == Skill_Type::Ice ||
                               skillType == Skill_Type::DecimatorExplode;
    if (!isOfExplosion && player && player->gun && player->gun->skin.decimatorRate > 0) DecimatorEffect();
}

void RovivuBase::DecimatorEffect() {
    if (isDead() && LastShotPlayer) LastShotPlayer->UseDecimatorExplosion(this);
}

void RovivuBase::CheckVirusEffect(Skill_Type skillType) {
    const bool isOfExplosion = skillType == Skill_Type::Fire || skillType == Skill_Type::Ice ||
                               skillType == Skill_Type::VirusExplode;
    if (!isOfExplosion) VirusEffect();
}

void RovivuBase::VirusEffect() {
    const Handle<GunController> gun = LastShotPlayer ? LastShotPlayer->gun : nullptr;
    // The test for the gun also proves that LastShotPlayer is not null, which the next line relies
    // on. The skin is tested here, whereas the decimator's is tested in its Check method.
    if (!isDead() || !gun || !gun->HasSkinSkill(DamageType::Virus)) return;
    LastShotPlayer->UseVirusExplosion(object().position());
}

// --- Arcs and drones --------------------------------------------------------------------------------------

void RovivuBase::CheckTeslaElectricEffect() {
    const Handle<GunController> gun = LastShotPlayer ? LastShotPlayer->gun : nullptr;
    if (gun && gun->gunID == GUNID::Laser) gun->CreateElectricEffect_Tesla(this);
}

void RovivuBase::CheckBrokenThorElectricEffect() {
    const Handle<GunController> gun = LastShotPlayer ? LastShotPlayer->gun : nullptr;
    if (gun && gun->brokenThor && gun->brokenThor->isActive) gun->brokenThor->CreateElectricEffect(this);
}

void RovivuBase::CheckDroneSkills(const SkillDamage& hit, bool isGrenade,
                                  const Handle<IDealDamage>& lastDamDealer) {
    constexpr float kReach = 10;
    if (!hit.player || isGrenade || !lastDamDealer.as<BaseDrone>()) return;
    // The reach is exclusive: at a distance of exactly 10 the skill does not start.
    if (!QUtil::IsNormalDamageType(hit.damageType) || WayBetween(*this, *hit.player) >= kReach) return;
    if (!DroneManager::Instance()->DroneSkills.HasWindWallSkill()) return;
    hit.player->StartSkinSkill(DamageType::WindWall, this, hit.damage, hit.pointHit);
}

// --- The aristocrat's marks -------------------------------------------------------------------------------

bool RovivuBase::CanAddAristocratEff() const {
    const bool isWeak = DeviceInfo::IsLowProfile();
    // On a weak device bosses get the same limit as the others; elsewhere they may carry twice as
    // many marks.
    const int most = isWeak ? NUM_ARISTOCRAT_EFF_LOW : NUM_ARISTOCRAT_EFF * (IsBossType() ? 2 : 1);
    return countAristocratEff < most;
}

// Does not test the limit itself, so ask CanAddAristocratEff first. Despawn sets the count to zero
// while timers may still be waiting; the tests in the timer keep it from falling below zero then.
void RovivuBase::AddAristocratEff() {
    constexpr float kStays = 6;
    ++countAristocratEff;
    start(After(kStays, [this] {
        if (livingState == RovivuLivingState::ROVIVU_LIVING && countAristocratEff > 0) --countAristocratEff;
    }));
}

bool RovivuBase::showAristocratDamage() const {
    return _showAristocratDamage;
}

// Switching it on also starts the timer that switches it off. ShowWords turns it on only while it
// is off, so its words appear once per span.
void RovivuBase::SetShowAristocratDamage(bool value) {
    _showAristocratDamage = value;
    if (value) start(After(_resetAristocratDamageTime, [this] { _showAristocratDamage = false; }));
}

}  // namespace QProject
