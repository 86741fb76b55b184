/*
 * Turns drags into a direction the player wants to face and lets the body follow it. A drag is
 * smoothed, scaled to degrees and added to destinationRot within the limits; a routine then turns
 * the object part of the way there each frame. Without StartRotate the drags change only the
 * wanted direction. While autoplay fights, drags are refused, and the routine turns the body only
 * when a switch of direction is asked for.
 */
#include <cmath>

#include "battle/bot/PlayerAutoPlay.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/CutSceneManager.h"
#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "core/device/DeviceInfo.h"
#include "core/device/ResolutionController.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/UserData.h"
#include "engine/device/Device.h"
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
    // 270 becomes -90, and 180 itself becomes -180.
    return repeat(angle + 180, 360) - 180;
}

/// The smoother kinds turn less for small movements, and more for wide ones.
Vector2 Smoothed(const Vector2& drag, SmoothType type) {
    constexpr float kStraightDrag = 10;  // pixels; at this length all curves meet
    const float bend = type == SmoothType::SMOOTH_TYPE_2 ? 1 : type == SmoothType::SMOOTH_TYPE_3 ? 0.75f : 0;
    // With a bend of 1, 5 pixels count as 2.5 and 20 as 40; a bend of 0 leaves them alone. The
    // sign survives because only the factor uses the absolute value.
    const auto curve = [&](float way) { return way * std::pow(std::abs(way) / kStraightDrag, bend); };
    return {curve(drag.x), curve(drag.y)};
}

/// Upwards is positive.
float PitchOf(const Vector3& angles) {
    // The engine's angle grows downwards: 350 is -10 after wrapping, and so 10 degrees up.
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

bool PlayerController::FollowsDrags() const {
    // Stricter than CanAim, which the turning routine asks: with LockMoveCam set, new drags are
    // refused but the body still finishes its turn.
    return CanAim() && !LockMoveCam && !(autoPlay && autoPlay->isAutoPlayBattle);
}

void PlayerController::NewUpdateCamera(const Vector2& touchDeltaPosition, SmoothType smType) {
    if (!FollowsDrags()) return;
    // Dividing by the resolution ratio makes each pixel count for more at a lower one: 0.5 doubles
    // the degrees.
    const float degrees = QSystem::instance()->userData.sensitivity * kDegreesPerPixel *
                          (gun ? gun->AimSlowdown() : 1) / ResolutionController::GetCurrentResolutionsRatio();
    // The length is that of the raw drag, so the smoothing doesn't alter how much accuracy is
    // lost.
    TurnAim(Smoothed(touchDeltaPosition, smType) * degrees, touchDeltaPosition.length());
}

void PlayerController::UpdateCamera(const Vector2& touchDeltaPosition, SmoothType smType) {
    constexpr float kDegreesOnFastDevices = 0.18f;
    if (!FollowsDrags() || QSystem::instance()->missiontype() == MissionType::AR) return;
    const bool isFast = DeviceInfo::instance().performanceLevel == DeviceInfo::PerformanceLevel::High;
    const float degrees = QSystem::instance()->userData.sensitivity * (gun ? gun->AimSlowdown() : 1) *
                          (isFast ? kDegreesOnFastDevices : kDegreesPerPixel);
    TurnAim(Smoothed(touchDeltaPosition, smType) * degrees, touchDeltaPosition.length());
}

void PlayerController::TurnAim(const Vector2& degrees, float drag) {
    // Starts from the wanted direction, not from where the body points now, so drags made during a
    // turn add up instead of being lost.
    const Vector3 aim = destinationRot.eulerAngles();
    rotationX = aim.y + degrees.x;
    rotationY = PitchOf(aim) + degrees.y;
    LockRotateX();
    if (!IsPitchFree()) rotationY = clamp(rotationY, minimumY, maximumY);
    destinationRot = Quaternion::euler(-rotationY, rotationX, 0);
    // A drag of 6 pixels widens by 15, one of 4 by nothing.
    if (drag > kWideningDrag && gun) gun->DescreaseAccuracyMoving(drag * kWidening);
}

void PlayerController::LockRotateX() {
    rotationX = ClampRotate(rotationX);
}

float PlayerController::ClampRotate(float angle) const {
    // The angle is first brought within half a turn of the middle, so limits may lie across 360.
    // With 300 to 420, an angle of 10 becomes 370 and is kept, where a plain clamp would throw it
    // to 300.
    const float middle = (minimumX_ + maximumX_) / 2;
    return clamp(middle + Wrapped(angle - middle), minimumX_, maximumX_);
}

void PlayerController::LockRotationAutoMode() {
    const Vector3 angles = object().eulerAngles();
    float down = Wrapped(angles.x);
    if (!IsPitchFree()) down = clamp(down, minimumY, maximumY);
    // This turns the object itself, not destinationRot, and takes out any roll.
    object().setEulerAngles({down, ClampRotate(angles.y), 0});
}

void PlayerController::StartRotate() {
    _turning.stop();  // two of them would turn twice as fast
    _turning = start(AlwaysRotateObject());
}

Routine PlayerController::AlwaysRotateObject() {
    // Once either condition fails the routine ends for good, and StartRotate has to be called
    // again.
    while (IsMain() && canBeRotated) {
        TurnToAim(TimeScaleManager::ScaleDeltaTime());
        co_await nextFrame();
    }
}

void PlayerController::TurnToAim(float delta) {
    const bool isBotAiming = autoPlay && autoPlay->isAutoPlayBattle;
    if (!CanAim() || (isBotAiming && !autoPlay->use_swicht_dir)) return;
    // A frame of 0.02 seconds covers 0.35 of the way left. The clamp keeps a frame longer than
    // about 0.057 seconds from turning past the aim.
    object().setRotation(lerp(object().rotation(), destinationRot, clamp01(delta * kTurnSpeed)));
    // Covering only a share each time, the turn gets ever slower near its end, so within one
    // degree counts as there and the flag is cleared.
    if (isBotAiming && angle(object().rotation(), destinationRot) < kSwitchedAngle) {
        autoPlay->use_swicht_dir = false;
    }
}

void PlayerController::UpdateRotVelocity() {
    const Vector3 angles = object().eulerAngles();
    // Wrapping keeps a step across north small: from 359 to 1 the difference is 358, which becomes
    // -2. The result is degrees since the last call, not per second.
    CurrentRotVelocity = {Wrapped(lastPlayerEuler.y - angles.y), Wrapped(lastPlayerEuler.x - angles.x)};
    lastPlayerEuler = angles;
}

void PlayerController::UpdateSafeAreaForCamera() {
    const ScreenOrientation orientation = device().orientation();
    if (orientation == lastOrientation || !mainCamera) return;
    const Rect area = device().safeArea();
    const auto width = float(device().screenWidth());
    // Without a margin nothing moves, and the orientation isn't noted, so the next call looks
    // again.
    if (area.x <= 0 && area.width >= width) return;
    lastOrientation = orientation;
    // The left margin is used if there is one, else the right: on a width of 2000, an area
    // starting at 100 gives 0.05, and so does one that starts at 0 and is 1900 wide.
    const float inset = (area.x > 0 ? area.x : width - area.width) / width;
    mainCamera->viewport.x = orientation == ScreenOrientation::LandscapeLeft ? inset : -inset;
}

bool PlayerController::IsAimOnRovivu() {
    return bool(QSystem::instance()->RovivuPool()->FindHitRovivu());
}

}  // namespace QProject
