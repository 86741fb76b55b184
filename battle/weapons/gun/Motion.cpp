#include "battle/weapons/GunController.h"

#include "engine/base/Log.h"

namespace QProject {

void GunController::DoShakeLocalPosition() {
    UNBUILT("GunController.DoShakeLocalPosition");
}

void GunController::DoRotateDelay() {
    UNBUILT("GunController.DoRotateDelay");
}

void GunController::IdleAnimOverride() {
    UNBUILT("GunController.IdleAnimOverride");
}

void GunController::DoOverridePunchShotAnim() {
    UNBUILT("GunController.DoOverridePunchShotAnim");
}

void GunController::DoOverridePunchShotgunShotAnim() {
    UNBUILT("GunController.DoOverridePunchShotgunShotAnim");
}

}  // namespace QProject
