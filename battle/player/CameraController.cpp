/*
 * Remembers how the camera stood when this was built and moves the view between that rest and a
 * gun's aim. A shake runs beside it as a routine on the camera, one at a time. Both change the
 * local position, so the shake adds and takes back only its own offset, whereas it sets the
 * rotation outright from the one at rest. The camera should therefore be at rest when the
 * controller is made.
 */
#include "battle/player/CameraController.h"

#include <algorithm>

#include "battle/hud/MainUIEvent.h"
#include "engine/math/Noise.h"
#include "engine/object/SceneObject.h"
#include "engine/time/Clock.h"

namespace QProject {

namespace {

constexpr float kDegreesPerRadian = 57.29578f;

/// What a shake does to the view. Its end, whatever the reason, takes that back.
class Displacement {
public:
    Displacement(const Handle<Camera>& camera, const Quaternion& rotation)
        : camera(camera), rotation(rotation) {}
    ~Displacement() {
        // The camera may be gone before its shake. Otherwise zeros remove the last offset and
        // bring back the plain rotation.
        if (camera) Set({}, {});
    }
    void Set(const Vector3& position, const Vector3& angles) {
        SceneObject& view = camera->object();
        // If the last offset was 0.1 and the view has since been moved to 1.5, a new offset of 0.3
        // gives 1.7: the place without the shake stays 1.4.
        view.setLocalPosition(view.localPosition() - offset + position);  // others may move it meanwhile
        view.setLocalRotation(rotation * Quaternion::euler(angles));
        offset = position;
    }

private:
    Handle<Camera> camera;
    Quaternion rotation;
    Vector3 offset;
};

}  // namespace

CameraController::CameraController(const Handle<Camera>& camera) : _camera(camera) {
    if (!camera) return;
    _defaultCamFov = camera->fieldOfView;
    _defaultCameraLocalPos = camera->object().localPosition();
    _defaultCameraLocalRot = camera->object().localRotation();
}

void CameraController::UpdateFovShift(float weight, float targetCamFov, const Vector3& targetCameraLocal,
                                      float speed) {
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    // While the HUD's controls are hidden, the view stays where it is.
    if (!_camera || (hud && hud->controllUI && !hud->controllUI->isActive())) return;
    weight = std::clamp(weight, 0.0f, 1.0f);
    const float fov = _defaultCamFov + weight * (targetCamFov - _defaultCamFov);
    // The speed is a share of the way left, taken at each call. From 60 towards 50, a speed of 0.2
    // gives 58 and then 56.4. The place moves four times as fast and arrives at once from 0.25 on.
    _camera->fieldOfView += std::clamp(speed, 0.0f, 1.0f) * (fov - _camera->fieldOfView);
    SceneObject& view = _camera->object();
    const Vector3 place = _defaultCameraLocalPos + weight * (targetCameraLocal - _defaultCameraLocalPos);
    view.setLocalPosition(view.localPosition() +
                          std::clamp(4 * speed, 0.0f, 1.0f) * (place - view.localPosition()));
}

void CameraController::StartShakeCameraV2(const Shake& shake) {
    // Even a looping shake needs a duration above zero, because Run divides by it.
    if (_camera && shake.duration > 0 && !shaking.isRunning())
        shaking = _camera->start(Run(_camera, _defaultCameraLocalRot, shake));
}

void CameraController::StartShakeCamera(float frequency, float amplitude, float duration,
                                        const Curve& curveFre, const Curve& curveAmp, bool loop) {
    // An amplitude of 0.4 moves the view by up to 0.2 each way and rolls it by 0.1 radians, about
    // 5.7 degrees.
    StartShakeCameraV2({.position = {amplitude / 2, amplitude / 2, 0},
                        .rotation = {0, 0, amplitude / 4 * kDegreesPerRadian},
                        .frequency = frequency,
                        .duration = duration,
                        .loop = loop,
                        .amplitudeCurve = curveAmp,
                        .frequencyCurve = curveFre});
}

void CameraController::StopShaking() {
    shaking.stop();
}

// The arguments are taken by value, since the routine goes on after its caller has returned and
// references could dangle.
Routine CameraController::Run(Handle<Camera> camera, Quaternion rotation, Shake shake) {
    Displacement displacement(camera, rotation);
    for (float elapsed = 0; shake.loop || elapsed < shake.duration; elapsed += clock().deltaTime()) {
        // Once a looping shake has passed its duration, the share stays at 1 and the curves hold
        // their last values.
        const float share = std::min(elapsed / shake.duration, 1.0f);
        const float amplitude = shake.amplitudeCurve.evaluate(share);
        // Multiplied as doubles, because a float gets coarse with a long running time: near 250000
        // its steps are 1/64, and the noise would jerk.
        const double place =
            double(shake.frequencyCurve.evaluate(share) * shake.frequency) * double(clock().time());
        // Noise of 0.5 means no displacement, and 0.75 at an amplitude of 2 gives 1. Each axis
        // reads its own row, so the three don't move in step.
        const auto swing = [&](int row) { return amplitude * (2 * smoothNoise(row, place) - 1); };
        const float x = swing(0), y = swing(1), z = swing(2);
        displacement.Set({x * shake.position.x, y * shake.position.y, z * shake.position.z},
                         {x * shake.rotation.x, y * shake.rotation.y, z * shake.rotation.z});
        co_await nextFrame();
    }
}

}  // namespace QProject
