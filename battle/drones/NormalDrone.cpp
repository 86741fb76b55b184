/*
 * Fires a drone's gun at its target's head once it is aimed, and forces a new search when the main
 * player is hit.
 */
#include "battle/drones/NormalDrone.h"

#include "battle/player/PlayerController.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"

namespace QProject {

void NormalDrone::Init() {
    if (!player->IsMain()) return;
    // Calls the earlier handler too, and checks the handle because the drone may be gone by then.
    player->OnMainBeHit = [drone = Handle<NormalDrone>(this), others = player->OnMainBeHit] {
        if (others) others();
        if (drone) drone->FindTargets(true);
    };
}

void NormalDrone::AttackState(StateMachine& machine) {
    if (Aim(*this, machine.deltaTime, {.cone = 45, .bossesFromAfar = true})) Shoot(*this, TargetHead());
}

DESCRIBE(NormalDrone, BaseDrone) {
    FIELDS(gunOb, gun, flash);
}

}  // namespace QProject
