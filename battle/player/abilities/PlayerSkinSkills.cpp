#include "battle/player/PlayerController.h"

#include "battle/drones/BaseDrone.h"
#include "battle/drones/DroneButton.h"
#include "battle/drones/DroneManager.h"
#include "battle/weapons/GunController.h"
#include "engine/base/Log.h"
#include "skills/WindWall.h"
#include "skills/frame/SkinSkill.h"

namespace QProject {

void PlayerController::HideGhost() {
    UNBUILT("PlayerController.HideGhost");
}

void PlayerController::InitGhost() {
    UNBUILT("PlayerController.InitGhost");
}

void PlayerController::InitTrapperEff(const Handle<RovivuBase>& /*zombie*/, double /*damage*/) {
    UNBUILT("PlayerController.InitTrapperEff");
}

void PlayerController::StartSkinSkill(DamageType skill, const Handle<RovivuBase>& zombie, double damage,
                                      const Vector3& pointHit) {
    if (!gun) return;
    if (const SkinSkill* known = SkinSkill::Of(skill); known && known->start)
        return known->start({this, zombie, damage, pointHit});
    const SkinSkills& skin = gun->skin;
    switch (skill) {
        case DamageType::SunShine:
            return UseSunShine(damage, skin.SunShineStuneTime);
        case DamageType::Deer:
            return SpawnDeer(damage);
        case DamageType::DeathTimer:
            return UseDeathTimer(damage, skin.DeathTimerLifttime, skin.DeathTimerSlowRate);
        default:
            UNBUILT("PlayerController.StartSkinSkill");
    }
}

void PlayerController::BloodSeekerExplode(const Handle<RovivuBase>& /*zombie*/, double /*damage*/) {
    UNBUILT("PlayerController.BloodSeekerExplode");
}

void PlayerController::InitWindWallSkill() {
    UNBUILT("PlayerController.InitWindWallSkill");
}

void PlayerController::RemoveWindWallSkill() {
    UNBUILT("PlayerController.RemoveWindWallSkill");
}

void PlayerController::StartWindWallBuff() {
    UNBUILT("PlayerController.StartWindWallBuff");
}

void PlayerController::SetupWindWallSkill() {
    if (windWallSkill) windWallSkill->Setup();
}

void PlayerController::InitExterminatus() {
    UNBUILT("PlayerController.InitExterminatus");
}

void PlayerController::CheckInitSkill() {
    UNBUILT("PlayerController.CheckInitSkill");
}

void PlayerController::ActiveSkills() {
    UNBUILT("PlayerController.ActiveSkills");
}

void PlayerController::DeactiveSkills() {
    UNBUILT("PlayerController.DeactiveSkills");
}

void PlayerController::ActivateHologramEffect() {
    UNBUILT("PlayerController.ActivateHologramEffect");
}

void PlayerController::SpawnEquipedDrone() {
    if (drone || !DroneManager::IsEquipDrone(this)) return;
    drone = DroneManager::Instance()->SpawnDrone(this);
    if (drone && IsMain()) DroneButton::AddFor(this);
}

void PlayerController::DroneAttack() {
    if (drone) drone->UnlockAttack();
}

void PlayerController::DeactiveEquipedDrone() {
    if (drone) drone->Deactive();
}

void PlayerController::Clear() {
    UNBUILT("PlayerController.Clear");
}

}  // namespace QProject
