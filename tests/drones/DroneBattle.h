#pragma once

#include "battle/drones/BaseDrone.h"
#include "battle/weapons/GunController.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/pool/Pool.h"
#include "tests/zombies/kinds/KindBattle.h"

namespace QProject {

constexpr int kWatchdog = 1, kMastiff = 2, kHornet = 3;

/// Gives the main player a drone in the battle that runs, as its set-up would have.
inline Handle<BaseDrone> BringDrone(int droneId) {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    User().equippedDrone = droneId;
    player->InitDrone();
    return player->drone;
}

}  // namespace QProject
