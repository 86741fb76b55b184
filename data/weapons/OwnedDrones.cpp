/*
 * Keeps drone ownership in the same skin records that guns use, plus a single id for the drone
 * that is carried. Both changing methods flag the game data as changed.
 */
#include "data/weapons/OwnedDrones.h"

#include "config/drones/ConfigDrone.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"

namespace QProject {

namespace {
constexpr int kPlainLook = 0, kNone = -1;
}

bool OwnedDrones::IsShopOpen() {
    return User().battleCompleted.Max() >= DataPlayerDefault::Default_MissionGetDrone;
}

bool OwnedDrones::Has(const DroneConfig& drone) {
    const SkinData* looks = User().droneSkinData.find(drone.picName);
    return looks && looks->isOwnSkin(kPlainLook);
}

void OwnedDrones::Add(const DroneConfig& drone) {
    auto& all = User().droneSkinData;
    // An existing record is kept, so other looks in it survive and adding a drone twice changes
    // nothing more.
    if (!all.contains(drone.picName)) all.add(drone.picName, SkinData(drone.idItem));
    all.at(drone.picName).SetPart(kPlainLook, 1);
    QSystem::instance()->state.isGameResourceChanged = true;
}

void OwnedDrones::Carry(const DroneConfig& drone) {
    int& carried = User().equippedDrone;
    // Works as a toggle: with drone 3 carried, choosing 3 leaves -1, while choosing 4 replaces it.
    carried = carried == drone.idItem ? kNone : drone.idItem;
    QSystem::instance()->state.isGameResourceChanged = true;
}

}  // namespace QProject
