#pragma once

#include "core/Game.h"
#include "engine/drawing/Camera.h"
#include "engine/math/Curve.h"
#include "engine/math/Quaternion.h"
#include "engine/math/Vector3.h"
#include "engine/routine/Routine.h"

namespace QProject {

/// Moves a player's view towards the aim of some guns, and shakes it. Each gun controller has one.
class CameraController {
public:
    explicit CameraController(const Handle<Camera>& camera);

    float DefaultCameraFov() const { return _defaultCamFov; }
    void SetDefaultCam(float newDefaultFov) { _defaultCamFov = newDefaultFov; }
    const Vector3& DefaultCameraLocalPos() const { return _defaultCameraLocalPos; }
    const Quaternion& DefaultCameraLocalRot() const { return _defaultCameraLocalRot; }

    /// One step of the view on its way to another opening and place. At a weight of 0 it goes back to the
    /// usual ones, at 1 all the way.
    void UpdateFovShift(float weight, float targetCamFov, const Vector3& targetCameraLocal, float speed);

    /// How the view shakes. The curves run over the whole time, from 0 to 1.
    struct Shake {
        Vector3 position;  ///< to each side
        Vector3 rotation;  ///< in degrees
        float frequency = 1;
        float duration = 0;  ///< seconds
        bool loop = false;
        Curve amplitudeCurve = Curve::constant(1);
        Curve frequencyCurve = Curve::constant(1);
    };
    void StartShakeCameraV2(const Shake& shake);  ///< nothing while another one runs
    /// Up and down, to the sides, and a little roll.
    void StartShakeCamera(float frequency, float amplitude, float duration, const Curve& curveFre,
                          const Curve& curveAmp, bool loop);
    void StopShaking();

private:
    static Routine Run(Handle<Camera> camera, Quaternion rotation, Shake shake);

    Handle<Camera> _camera;
    float _defaultCamFov = 0;
    Vector3 _defaultCameraLocalPos;
    Quaternion _defaultCameraLocalRot;
    RoutineHandle shaking;
};

}  // namespace QProject
