/*
 * Moves the gun in the hands by the numbers of its stat row: noise and kicks while it fires, lag
 * and breathing while it is calm. The shake, the lag and the breathing are called in turn in each
 * frame, so the later of two that write the same position or rotation wins. The kicks are tweens
 * that Fire starts after it has put the gun back in its neutral pose. Their lengths come from
 * fireRate, the milliseconds between two shots.
 */
#include <algorithm>

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/GunInfos.h"
#include "config/weapons/ConfigGunTransform.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/GUNID.h"
#include "engine/base/Easing.h"
#include "engine/base/Random.h"
#include "engine/drawing/Camera.h"
#include "engine/math/Noise.h"

namespace QProject {

namespace {

constexpr float kMilliseconds = 1000;

/// -1 to 1, and smooth.
float Sway(double row, double place) {
    return 2 * smoothNoise(row, place) - 1;
}

}  // namespace

// --- While it fires ---------------------------------------------------------------------------------------

/// Takes the length of a shot to begin, and as long to come to rest.
void GunController::DoShakeLocalPosition() {
    if (!IsMains() || !newGunStat || !playerController->mainCamera) return;
    const GunReworkNewStatRecord& row = *newGunStat;
    if (row.isShakeOverride == 0 && row.isSmoothShootIdle == 0) return;
    const bool isAtRest = playerController->firingData.IsEnd();
    // A change between firing and rest starts the blend again from 0. Once it is full at rest, the
    // gun and the camera are left alone.
    if (isAtRest != shotShake_.isAtRest) shotShake_ = {.isAtRest = isAtRest, .share = 0};
    if (isAtRest && shotShake_.share >= 1) return;
    const float interval = float(fireRate) / kMilliseconds;
    const float delta = TimeScaleManager::ScaleDeltaTime();
    // With a fireRate of 100 the interval is 0.1 s, so a frame of 0.02 s adds 0.2 and five frames
    // fill the blend. An interval of 0 counts as full, which avoids the division.
    shotShake_.share = interval > 0 ? std::min(shotShake_.share + delta / interval, 1.0f) : 1;
    const float share = ease(isAtRest ? Easing::OutQuad : Easing::InOutSine, shotShake_.share);

    constexpr float kCameraDegrees = 100;  ///< for each metre that the gun moves
    constexpr float kNoisePlaces = 60;
    Vector3 offset;
    if (!isAtRest) {
        const double now = TimeScaleManager::ScaledTime(), pace = row.shakeOverrideFrequency;
        // Sets the axes on different noise rows, so that they don't sway in step: a pace of 10 and
        // a fireRate of 120 give 20, hence rows 0, 20 and 40.
        const double shots = pace * fireRate / kNoisePlaces;
        offset = Vector3{Sway(0, now * pace), Sway(shots, now * shots), Sway(2 * shots, now * shots)} *
                 row.shakeOverrideAmplitude;
    }
    if (row.isSmoothShootIdle == 0) {
        const Vector3 goal = offset * row.GunShakeMultiple;
        object().setLocalPosition(lerp(object().localPosition(), goal, share));
    }
    SceneObject& camera = playerController->mainCamera->object();
    const Quaternion goal = Quaternion::euler(Vector3{0, 180, 0} + offset * kCameraDegrees);
    // The noise is smooth by itself and is set outright; only the way back to rest is blended,
    // from wherever the camera stands.
    camera.setLocalRotation(isAtRest ? slerp(camera.localRotation(), goal, share) : goal);
}

void GunController::DoOverridePunchShotAnim() {
    if (newGunStat->isShakeOverride == 1 || !playerController || !playerController->mainCamera) return;
    const auto direction = [] { return gameRandom().insideUnitSphere().normalized(); };
    const float seconds = float(fireRate) / kMilliseconds;
    const bool isSpringy = gunID == GUNID::RocketLauncher;
    const int vibrations = isSpringy ? 6 : 0;
    const float elasticity = isSpringy ? 0.2f : 0;
    const Vector3 turn = direction() * newGunStat->rotationAccuracy;
    const Vector3 back = object().directionToLocal(playerController->mainCamera->object().forward());
    // Despite its name, back points along the view. Taken off twice, it outweighs the random half,
    // so the gun is pushed against the view by 1.5 to 2.5 times positionAccuracy.
    const Vector3 push = (direction() * 0.5f - back * 2) * newGunStat->positionAccuracy;
    kickRotation(&object(), turn, seconds, vibrations, elasticity);
    kickPosition(&object(), push, seconds, vibrations, elasticity);
}

/// Back into the shoulder and up, then slowly down again.
void GunController::DoOverridePunchShotgunShotAnim() {
    // A fireRate of 900 gives 0.3 s up, 0.3 s down and 0.3 s of rest before the next shot.
    constexpr float kPartsOfInterval = 3;
    const float seconds = float(fireRate) / kMilliseconds / kPartsOfInterval;
    Random& random = gameRandom();
    const float back = random.range(-0.3f, -0.25f);
    const Vector3 up = {random.range(-4.0f, -3.0f), 0, random.range(-0.5f, 0.5f)};
    const Handle<SceneObject> gun = &object();
    tweenLocalPosition(gun, {kSame, kSame, back}, seconds).ease(Easing::OutCirc);
    tweenLocalPosition(gun, {kSame, kSame, 0}, seconds).ease(Easing::InSine).delay(seconds);
    tweenLocalRotation(gun, up, seconds).ease(Easing::OutCirc);
    tweenLocalRotation(gun, {}, seconds).ease(Easing::InSine).delay(seconds);
}

// --- While it doesn't -------------------------------------------------------------------------------------

/// A heavy gun lags behind a quick turn.
void GunController::DoRotateDelay() {
    constexpr float kCatchesUp = 5;  ///< per second
    if (!IsMains() || handStatus != TwoHandStatus::Idle || !newGunRotationDelay) return;
    const Vector2 turn = playerController->CurrentRotVelocity * newGunRotationDelay->weight;
    const Quaternion goal = Quaternion::lookRotation({turn.x, -0.1f * turn.y, 1});
    const float share = kCatchesUp * TimeScaleManager::ScaleDeltaTime();
    // A frame of 0.02 s covers a tenth of the way. Frames longer than 0.2 s would overshoot
    // without the clamp.
    object().setLocalRotation(slerp(object().localRotation(), goal, clamp01(share)));
}

/// It breathes with its owner.
void GunController::IdleAnimOverride() {
    if (!IsMains() || !newGunStat || newGunStat->isIdle == 0) return;
    const bool isCalm =
        gunID == GUNID::Minigun ? handStatus != TwoHandStatus::ShootIdle : handStatus == TwoHandStatus::Idle;
    if (!isCalm) return;
    const double now = TimeScaleManager::ScaledTime();
    const float slow = Sway(2, now / 2), quick = Sway(2, now);
    // The squares keep the height between 0 and 0.016, so the gun rises from its resting place and
    // doesn't sink below it; sideways it stays within 0.008.
    object().setLocalPosition(
        {Sway(1, now / 2) * 0.003f + Sway(1, now) * 0.005f, slow * slow * 0.006f + quick * quick * 0.01f, 0});
}

}  // namespace QProject
