/*
 * Starts the skills of gun skins, looks after the player's drone and returns the player to an idle
 * state. Clear does not touch the drone, which has to be stopped through DeactiveEquipedDrone.
 */
#include "battle/player/PlayerController.h"

#include "battle/Gameplay.h"
#include "battle/drones/BaseDrone.h"
#include "battle/drones/DroneButton.h"
#include "battle/drones/DroneManager.h"
#include "battle/weapons/GunController.h"
#include "core/system/QSystem.h"
#include "engine/pool/Pool.h"
#include "skills/HologramSkill.h"
#include "skills/SkillManager.h"
#include "skills/frame/SkinSkill.h"

namespace QProject {

void PlayerController::StartSkinSkill(DamageType skill, const Handle<RovivuBase>& zombie, double damage,
                                      const Vector3& pointHit) {
    // Damage types without a skin skill are ignored, so callers may pass any.
    const SkinSkill* known = SkinSkill::Of(skill);
    if (gun && known && known->start) known->start({this, zombie, damage, pointHit});
}

void PlayerController::SpawnEquipedDrone() {
    // One drone at most: while the handle is set, further calls do nothing.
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
    // The member is emptied before the skill is cleared, so code reached from there no longer
    // finds it.
    if (HologramSkill) std::exchange(HologramSkill, nullptr)->Clear();
    if (skillMng) skillMng->Clear();
    if (gun) gun->Clear();
    isMoving = false;
    currentPlayerState = ePlayerState::Nomal;
    if (!explorer) return;
    if (const Handle<Pool> pool = QSystem::instance()->explorerPool) pool->giveBack(explorer);
    std::exchange(explorer, nullptr)->setPosition(Gameplay::ROVIVU_HIDDEN_PLACE);
}

}  // namespace QProject
