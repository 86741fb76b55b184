#include "battle/weapons/GunController.h"

#include "engine/base/Log.h"

namespace QProject {

void GunController::AutoAimEffectMove(const Shot&, const Handle<RovivuPartDetectOnHit>&, const Vector3&) {
    UNBUILT("GunController.AutoAimEffectMove");
}

void GunController::RocketLauncherBulletMove(const Shot&, const Handle<RovivuPartDetectOnHit>&,
                                             const Vector3&, float /*delay*/, int /*index*/) {
    UNBUILT("GunController.RocketLauncherBulletMove");
}

void GunController::LaserBulletMove(const Shot&, float /*angle*/) {
    UNBUILT("GunController.LaserBulletMove");
}

void GunController::SawMove(const Shot&) {
    UNBUILT("GunController.SawMove");
}

void GunController::ShockWaveEffectMove(const Shot&) {
    UNBUILT("GunController.ShockWaveEffectMove");
}

void GunController::FlameEffectMove(const Shot&) {
    UNBUILT("GunController.FlameEffectMove");
}

void GunController::BlasterFireDone(const Shot&) {
    UNBUILT("GunController.BlasterFireDone");
}

void GunController::BubbleBulletActive(const Vector3& /*des*/) {
    UNBUILT("GunController.BubbleBulletActive");
}

void GunController::SmokeTrailEffectMove(const Vector3& /*des*/) {
    UNBUILT("GunController.SmokeTrailEffectMove");
}

void GunController::BulletBurstEffect(const Vector3& /*des*/) {
    UNBUILT("GunController.BulletBurstEffect");
}

void GunController::Despawn(const Handle<SceneObject>& /*projectile*/, bool /*assignParent*/) {
    UNBUILT("GunController.Despawn");
}

void GunController::SniperZoomIn() {
    UNBUILT("GunController.SniperZoomIn");
}

void GunController::SniperZoomOut() {
    UNBUILT("GunController.SniperZoomOut");
}

void GunController::SpawnBloodSniper(const Vector3& /*position*/) {
    UNBUILT("GunController.SpawnBloodSniper");
}

void GunController::PlayEffectBloodPool(float /*delay*/) {
    UNBUILT("GunController.PlayEffectBloodPool");
}

void GunController::SpawnSniperBullet(const Vector3& /*des*/, const Handle<RovivuBase>& /*zombie*/) {
    UNBUILT("GunController.SpawnSniperBullet");
}

}  // namespace QProject
