/*
 * Ties one HUD button to a player's drone. Setting it up finds or makes the button and hands it
 * the owner; from then on the frame step keeps its ring and its clickability in line with the
 * drone's state machine. A press and the auto-play both go through the same readiness test.
 */
#include "battle/drones/DroneButton.h"

#include "battle/bot/PlayerAutoPlay.h"
#include "battle/drones/BaseDrone.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/player/PlayerController.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "engine/assets/Assets.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"

namespace QProject {

void DroneButton::AddFor(const Handle<PlayerController>& owner) {
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    const Handle<SceneObject> controls = hud ? hud->object().findDeep("Controls") : nullptr;
    if (!controls) return;
    // Inactive ones count too, so a hidden button is taken over instead of getting a twin.
    Handle<DroneButton> present = controls->componentBelow<DroneButton>(Include::Inactive);
    if (!present) {
        const Handle<SceneObject> widget = world().copy(load<SceneObject>("Drones/DroneButton"), controls);
        widget->setName("Drone");  // by which its key finds it
        present = widget->component<DroneButton>();
    }
    present->player = owner;
}

bool DroneButton::IsReady() const {
    const QSystem& system = *QSystem::instance();
    return player && player->drone && !player->isDead() && !system.IsGameEnd() &&
           system.gameCurState() == GameState::GAME_STATE_ACTION_PHRASE &&
           player->drone->smStatus.IsCurrentState(BaseDrone::STATE_DRONE_CAN_ACTIVATE);
}

void DroneButton::Deploy() {
    if (IsReady()) player->DroneAttack();
}

float DroneButton::RingShare() const {
    // Needs a player with a drone, which the frame step has checked before it asks.
    const BaseDrone& drone = *player->drone;
    // With an active time of 10 and the timer at 4, the ring is 0.6 full and empties as the timer
    // grows. Resting runs the other way: 5 of 20 gives 0.25.
    if (drone.smStatus.IsCurrentState(BaseDrone::STATE_DRONE_ACTIVATED))
        return 1 - inverseLerp(0, drone.droneActiveTime, drone.droneTimer);
    if (drone.smStatus.IsCurrentState(BaseDrone::STATE_DRONE_COOLDOWN))
        return inverseLerp(0, drone.droneCooldownTime, drone.droneTimer);
    return 1;
}

void DroneButton::frame() {
    if (!player || !player->drone) return;
    // Comes before the two lines below so that they show the state after a deployment.
    if (PlayerAutoPlay::ofMainPlayer()->isAutoPlayBattle) Deploy();  // the bot never saves it for later
    button->interactable = IsReady();
    ring->setFillAmount(RingShare());
}

DESCRIBE(DroneButton, Component) {
    FIELDS(button, ring);
    OPERATIONS(Deploy);
}

}  // namespace QProject
