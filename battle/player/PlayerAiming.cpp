#include "battle/bot/PlayerAutoPlay.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/CutSceneManager.h"
#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "core/device/ResolutionController.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/UserData.h"
#include "engine/math/Math.h"
#include "tutorial/QTutorialManager.h"
#include "tutorial/nodes/SimpleTutorial.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

namespace {

constexpr float kDegreesPerPixel = 0.2f;  // at the normal sensitivity
constexpr float kWideningDrag = 4;        // pixels; a longer one spoils the aim
constexpr float kWidening = 2.5f;         // for each pixel of it
constexpr float kTurnSpeed = 17.5f;       // part of the way in a second
constexpr float kSwitchedAngle = 1;       // degrees, at which a new direction counts as reached

/// -180 to 180 degrees.
float Wrapped(float angle) {
    return repeat(angle + 180, 360) - 180;
}

/// Upwards is positive.
float PitchOf(const Vector3& angles) {
    return -Wrapped(angles.x);
}

}  // namespace

/// Whether the player's own touches and keys turn the view now.
bool PlayerController::CanAim() const {
    return !LockRotation && !pow && !AlreadyDead() && !IsActiveSkillExplosiveTouch() &&
           !CutSceneManager::isPlayingCutScene() && !QTutorialManager::IsStopCameraInTutorial() &&
           !SimpleTutorialNode::isShow();
}

bool PlayerController::IsPitchFree() const {
    return QSystem::instance()->state.curSceneID == SceneID::RailRoad;
}

void PlayerController::NewUpdateCamera(const Vector2& touchDeltaPosition, SmoothType /*smType*/) {
    if (!CanAim() || LockMoveCam || (autoPlay && autoPlay->isAutoPlayBattle)) return;
    const float degrees = QSystem::instance()->userData.sensitivity * kDegreesPerPixel *
                          (gun ? gun->AimSlowdown() : 1) / ResolutionController::GetCurrentResolutionsRatio();
    const Vector3 aim = destinationRot.eulerAngles();
    rotationX = aim.y + touchDeltaPosition.x * degrees;
    rotationY = PitchOf(aim) + touchDeltaPosition.y * degrees;
    LockRotateX();
    if (!IsPitchFree()) rotationY = clamp(rotationY, minimumY, maximumY);
    destinationRot = Quaternion::euler(-rotationY, rotationX, 0);
    const float way = touchDeltaPosition.length();
    if (way > kWideningDrag && gun) gun->DescreaseAccuracyMoving(way * kWidening);
}

void PlayerController::LockRotateX() {
    rotationX = ClampRotate(rotationX);
}

float PlayerController::ClampRotate(float angle) const {
    const float middle = (minimumX_ + maximumX_) / 2;
    return clamp(middle + Wrapped(angle - middle), minimumX_, maximumX_);
}

void PlayerController::LockRotationAutoMode() {
    const Vector3 angles = object().eulerAngles();
    float down = Wrapped(angles.x);
    if (!IsPitchFree()) down = clamp(down, minimumY, maximumY);
    object().setEulerAngles({down, ClampRotate(angles.y), 0});
}

void PlayerController::StartRotate() {
    _turning.stop();  // two of them would turn twice as fast
    _turning = start(AlwaysRotateObject());
}

Routine PlayerController::AlwaysRotateObject() {
    while (IsMain() && canBeRotated) {
        TurnToAim(TimeScaleManager::ScaleDeltaTime());
        co_await nextFrame();
    }
}

void PlayerController::TurnToAim(float delta) {
    const bool isBotAiming = autoPlay && autoPlay->isAutoPlayBattle;
    if (!CanAim() || (isBotAiming && !autoPlay->use_swicht_dir)) return;
    object().setRotation(lerp(object().rotation(), destinationRot, clamp01(delta * kTurnSpeed)));
    if (isBotAiming && angle(object().rotation(), destinationRot) < kSwitchedAngle) {
        autoPlay->use_swicht_dir = false;
    }
}

void PlayerController::UpdateRotVelocity() {
    const Vector3 angles = object().eulerAngles();
    CurrentRotVelocity = {Wrapped(lastPlayerEuler.y - angles.y), Wrapped(lastPlayerEuler.x - angles.x)};
    lastPlayerEuler = angles;
}

bool PlayerController::IsAimOnRovivu() {
    return bool(QSystem::instance()->RovivuPool()->FindHitRovivu());
}

}  // namespace QProject
