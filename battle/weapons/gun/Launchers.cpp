#include "battle/effects/WeaponEffects.h"
#include "battle/player/PlayerController.h"
#include "battle/shots/Shot.h"
#include "battle/weapons/GunAnimEvent.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/projectiles/LaserBullet.h"
#include "battle/weapons/projectiles/MyTrail.h"
#include "battle/weapons/projectiles/RocketLauncherBullet.h"
#include "battle/weapons/projectiles/ShockWave.h"
#include "config/ConfigManager.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/util/QUtil.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/drawing/Camera.h"
#include "engine/physics/Physics.h"
#include "engine/pool/Pool.h"
#include "engine/tween/TweenComponent.h"
#include "meta/events/EventStatics.h"
#include "skills/EffectPoolManager.h"

namespace QProject {

// --- What all of them share -------------------------------------------------------------------------------

/// Each projectile has a roll of its own.
Payload GunController::LoadShot(const Shot& shot) {
    Payload load{.gun = this, .freezeBySkin = shot.freezeBySkin, .powerFirstBullet = shot.powerFirstBullet};
    load.damage = GetDamage(load.damType);
    return load;
}

/// From the muzzle of the firing side, the way that this points.
Handle<SceneObject> GunController::Launch(std::string_view effect) {
    const Handle<SceneObject> muzzle = OBFire();
    const Handle<SceneObject> projectile = muzzle ? EffectPoolManager::SpawnEff(effect) : nullptr;
    if (projectile) projectile->place(muzzle->position(), muzzle->rotation());
    return projectile;
}

void GunController::Despawn(const Handle<SceneObject>& projectile, bool assignParent) {
    QUtil::Despawn(spawnPool, projectile, assignParent);
}

// --- Projectiles ------------------------------------------------------------------------------------------

void GunController::AutoAimEffectMove(const Shot& shot, const Handle<RovivuPartDetectOnHit>& part,
                                      const Vector3& des) {
    const Handle<SceneObject> muzzle = OBFire();
    if (myTrail.empty() || !muzzle) return;
    const Handle<MyTrail> original =
        myTrail.size() > 1 ? myTrail[gameRandom().below(myTrail.size())] : myTrail.first();
    const Handle<SceneObject> trail = original ? PoolSpawn(original->object(), muzzle->position()) : nullptr;
    // The damage is rolled where it arrives.
    const Payload load{
        .gun = this, .freezeBySkin = shot.freezeBySkin, .powerFirstBullet = shot.powerFirstBullet};
    if (trail) trail->component<MyTrail>()->Init(load, part, des);
}

void GunController::RocketLauncherBulletMove(const Shot& shot, const Handle<RovivuPartDetectOnHit>& part,
                                             const Vector3& des, float delay, int index) {
    const Handle<SceneObject> rocket = Launch("Effects/EF_RocketLauncherBullet");
    const auto flight = rocket ? rocket->component<RocketLauncherBullet>() : nullptr;
    if (!flight) return;
    if (gunAnim) gunAnim->playeffRocketLaunch();
    if (!IsMains() && playerController->mainCamera) {
        const SceneObject& eye = playerController->mainCamera->object();
        rocket->place(eye.position(), eye.rotation());
    }
    if (!part) rocket->lookAt(des);
    flight->Init(LoadShot(shot), part, delay, index);
}

void GunController::LaserBulletMove(const Shot& shot, float angle) {
    const Handle<SceneObject> ray = Launch("Effects/EF_Laser_Bullet");
    const auto flight = ray ? ray->component<LaserBullet>() : nullptr;
    if (!flight) return;
    ray->lookAt(shot.toPoint);
    ray->turn({0, angle, 0});
    flight->Init(LoadShot(shot));
}

void GunController::ShockWaveEffectMove(const Shot& shot) {
    const Handle<SceneObject> wave = Launch(strEffectShockWave);
    const auto flight = wave ? wave->component<ShockWave>() : nullptr;
    if (flight) flight->Init(LoadShot(shot), shot.toPoint);
}

void GunController::BulletBurstEffect(const Vector3& des) {
    if (skinIndex <= 0) return;
    const std::string picName = ConfigManager::instance().configItem()->GetPicNameFromID(gunID);
    const std::string effect = EventStatics::BulletEffectInfo(picName, skinIndex);
    const Handle<SceneObject> burst = effect.empty() ? nullptr : Launch(effect);
    if (const auto flight = burst ? burst->component<Eff_BulletBurst_Skin>() : nullptr) flight->Init(des);
}

void GunController::SawMove(const Shot&) {
    UNBUILT("GunController.SawMove");
}

void GunController::FlameEffectMove(const Shot&) {
    UNBUILT("GunController.FlameEffectMove");
}

void GunController::BubbleBulletActive(const Vector3& /*des*/) {
    if (skin.hasBeerSkill) UNBUILT("GunController.BubbleBulletActive");
}

void GunController::SmokeTrailEffectMove(const Vector3& /*des*/) {
    UNBUILT("GunController.SmokeTrailEffectMove");
}

// --- The sniper -------------------------------------------------------------------------------------------

void GunController::SniperZoomIn() {
    if (handStatus != TwoHandStatus::Idle || isZoomIn || isZoomInSlider) return;
    Request(TwoHandStatus::SniperZoomIn);
    isZoomInSlider = true;
}

void GunController::SniperZoomOut() {
    if (handStatus != TwoHandStatus::SniperZoomIn || !isZoomIn || isZoomOutSlider) return;
    isZoomIn = false;
    Request(TwoHandStatus::SniperZoomOut);
    isZoomOutSlider = true;
}

void GunController::SpawnSniperBullet(const Vector3& /*des*/, const Handle<RovivuBase>& /*zombie*/) {
    UNBUILT("GunController.SpawnSniperBullet");
}

void GunController::SpawnBloodSniper(const Vector3& position) {
    if (!effectBlood) return;
    effectBlood->setPosition(position);
    effectBlood->setActive(true);
}

void GunController::PlayEffectBloodPool(float delay) {
    start(ShowBloodPool(delay));
}

Routine GunController::ShowBloodPool(float delay) {
    constexpr float kReach = 1;  ///< metres
    co_await seconds(delay);
    const Handle<SceneObject> pool = EffectPoolManager::SpawnEff("Effects/EF_Blood_Pool");
    if (!pool || !lastHitRovivuPart) co_return;
    const Vector3 place = lastHitRovivuPart->position();
    std::optional<RayHit> ground = physics().ray(place, Vector3::down(), kReach);
    if (!ground) ground = physics().ray(place, Vector3::up(), kReach);
    pool->setPosition(ground ? ground->point : place);
    pool->setLocalScale(Vector3::one());
    playTweens(*pool);
}

}  // namespace QProject
