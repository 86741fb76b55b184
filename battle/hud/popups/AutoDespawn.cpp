/*
 * Counts the life of a popup and hands it back to its owner. When timeAlive is reached the state
 * turns to Dead, and the frame after that despawns. The state goes to None before the call, so
 * each Init leads to one Despawn at most.
 */
#include "battle/hud/popups/AutoDespawn.h"

#include "battle/hud/feedback/ShotPopup.h"
#include "core/TimeScaleManager.h"
#include "engine/object/Describe.h"

namespace QProject {

void AutoDespawn::Init(const Handle<ShotPopup>& owner) {
    shotPopup = owner;
    currentState = state::Alive;
    // A reused popup still carries the time of its last life.
    time = 0;
}

void AutoDespawn::frame() {
    if (currentState == state::Alive) {
        time += TimeScaleManager::ScaleDeltaTime();
        if (time >= timeAlive) currentState = state::Dead;
    } else if (currentState == state::Dead) {
        currentState = state::None;
        if (shotPopup) shotPopup->Despawn(&object());
    }
}

DESCRIBE(AutoDespawn, Component) {
    FIELDS(timeAlive);
}

}  // namespace QProject
