#include "battle/weapons/GunController.h"

#include "engine/base/Log.h"

namespace QProject {

void GunController::PlayFireEffect(const std::string& /*flash*/) {
    UNBUILT("GunController.PlayFireEffect");
}

void GunController::SetLightFx(bool /*active*/) {
    UNBUILT("GunController.SetLightFx");
}

float GunController::LightFXDuration() const {
    UNBUILT("GunController.LightFXDuration");
    return {};
}

float GunController::LightFXDelay() const {
    UNBUILT("GunController.LightFXDelay");
    return {};
}

void GunController::SetEFShootColor(const std::string& /*color*/) {
    UNBUILT("GunController.SetEFShootColor");
}

void GunController::CameraShakeOverride(float /*strength*/, float /*time*/, int /*vibrato*/) {
    UNBUILT("GunController.CameraShakeOverride");
}

void GunController::PlaySoundShoot() {
    UNBUILT("GunController.PlaySoundShoot");
}

void GunController::PlaySoundShootStart() {
    UNBUILT("GunController.PlaySoundShootStart");
}

void GunController::PlaySoundShootEnd() {
    UNBUILT("GunController.PlaySoundShootEnd");
}

void GunController::PlayReloadSound() {
    UNBUILT("GunController.PlayReloadSound");
}

void GunController::PlayLoadSound() {
    UNBUILT("GunController.PlayLoadSound");
}

void GunController::PlayMinigunOverheat() {
    UNBUILT("GunController.PlayMinigunOverheat");
}

void GunController::SimulateFire() {
    UNBUILT("GunController.SimulateFire");
}

Routine GunController::SetVisibleDirection(float /*delay*/, bool /*visible*/) {
    UNBUILT("GunController.SetVisibleDirection");
    co_return;
}

}  // namespace QProject
