/*
 * Decides before each trigger whether the two guns fire together, take turns or empty themselves.
 * HandleShotting leaves flags and a shot interval on the gun controller, while UltimateShooting
 * starts one delayed routine for each shot of the burst.
 */
#include "battle/weapons/special/DoubleMagnum.h"

#include "core/TimeScaleManager.h"
#include "engine/base/Random.h"

namespace QProject {

namespace {

Routine FireDelay(Handle<GunController> gun, bool isRight, float delay) {
    co_await seconds(delay);
    gun->FireSide(isRight);
}

}  // namespace

void DoubleMagnum::HandleShotting() {
    constexpr float kPause = 1;       // seconds after which both fire
    constexpr double kBothTakes = 2;  // as long until the next shot
    constexpr float kJitter = 0.1f;
    GunController& gun = *gunController;
    const float now = TimeScaleManager::ScaledTime();
    const float sinceLast = now - lasttimeshot;
    lasttimeshot = now;
    gun.isTweenShooting = false;
    // The flag stays set until a later trigger reaches the last branch, and meanwhile it bars
    // firing both together.
    if (gun.curBullet() == 1 && gun.curBulletLeft() == 1) {
        gun.isUltimateShooting = true;
        return;
    }
    if (sinceLast > kPause && gun.curBullet() > 1 && gun.curBulletLeft() > 1 && !gun.isUltimateShooting) {
        gun.isTweenShooting = true;
        gun.SetShotInterval(kBothTakes);
        return;
    }
    gun.isUltimateShooting = false;
    DoubleGunBase::HandleShotting();
    gun.SetShotInterval(1 + sharedRandom().range(-kJitter, kJitter));
}

void DoubleMagnum::UltimateShooting() {
    // Both lists count from the same moment, so the sides interleave: right at 0, left at 0.05,
    // right at 0.15.
    for (const float delay : rightgunultimatetrigger)
        gunController->start(FireDelay(gunController, true, delay));
    for (const float delay : leftgunultimatetrigger)
        gunController->start(FireDelay(gunController, false, delay));
}

}  // namespace QProject
