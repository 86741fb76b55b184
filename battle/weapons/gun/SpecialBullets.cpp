#include "battle/weapons/GunController.h"
#include "engine/base/Log.h"

namespace QProject {

void GunController::InitCrystal() {
    UNBUILT("GunController.InitCrystal");
}

void GunController::InitFruit() {
    UNBUILT("GunController.InitFruit");
}

void GunController::UpdateCrystalObject() {
    UNBUILT("GunController.UpdateCrystalObject");
}

void GunController::UpdateFruitObject() {
    UNBUILT("GunController.UpdateFruitObject");
}

void GunController::UpdateSpecialBulletTime() {
    UNBUILT("GunController.UpdateSpecialBulletTime");
}

void GunController::ResetSpecialBullet() {
    UNBUILT("GunController.ResetSpecialBullet");
}

void GunController::RemoveSpecialBullet() {
    UNBUILT("GunController.RemoveSpecialBullet");
}

}  // namespace QProject
