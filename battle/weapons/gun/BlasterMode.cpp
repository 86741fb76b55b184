#include "battle/weapons/GunController.h"

#include "engine/base/Log.h"

namespace QProject {

bool GunController::BlasterXdmgStatus() const {
    UNBUILT("GunController.BlasterXdmgStatus");
    return {};
}

void GunController::InitForSpecialGun() {
    UNBUILT("GunController.InitForSpecialGun");
}

void GunController::UpdateFovShiftTime() {
    UNBUILT("GunController.UpdateFovShiftTime");
}

void GunController::BlasterKillZb(const Handle<Blaster>& /*ball*/) {
    UNBUILT("GunController.BlasterKillZb");
}

void GunController::UpdateBlaster() {
    UNBUILT("GunController.UpdateBlaster");
}

void GunController::BlasterUpdateSpecialFxOnGun(bool /*isBlaster*/) {
    UNBUILT("GunController.BlasterUpdateSpecialFxOnGun");
}

void GunController::LoadGameObjBlasterNeeded() {
    UNBUILT("GunController.LoadGameObjBlasterNeeded");
}

void GunController::BlasterPlaySoundIdle(bool /*play*/) {
    UNBUILT("GunController.BlasterPlaySoundIdle");
}

Handle<SceneObject> GunController::PoolSpawn(const Handle<SceneObject>& /*effect*/, const Vector3& /*position*/) {
    UNBUILT("GunController.PoolSpawn");
    return {};
}

}  // namespace QProject
