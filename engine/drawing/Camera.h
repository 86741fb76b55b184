#pragma once

#include <cstdint>

#include "engine/math/Color.h"
#include "engine/math/Curve.h"
#include "engine/math/Matrix4.h"
#include "engine/math/Rect.h"
#include "engine/object/Component.h"
#include "engine/object/Layers.h"

namespace engine {

class Texture;

/// A half-line, for picking things in the scene.
struct ViewRay {
    Vector3 origin;
    Vector3 direction;
};

/// How a camera is shaken: it swings to one random side after the other, each nearly opposite to the last.
struct CameraShake {
    Vector3 position;                            ///< farthest way along each axis of the camera's parent
    Vector3 rotation;                            ///< farthest turn about each axis, in degrees
    float frequency = 10;                        ///< swings per second
    float duration = 1;                          ///< in scaled seconds
    float randomness = 90;                       ///< how many degrees a swing may miss the opposite side by
    Curve strength = Curve::linear(0, 1, 1, 0);  ///< over the share of the duration; fades out unless told
    bool loops = false;                          ///< until it is stopped

    /// By strength and number of swings alone.
    static CameraShake byStrength(float strength, float duration, int swings, float randomness = 90);
};

/// What a camera is found by.
enum class CameraRole : std::uint8_t { None, Main, Ui };

/// An eye in the scene. It looks along its object's forward axis.
class Camera : public Component {
public:
    float fieldOfView = 60;  ///< from bottom to top, in degrees
    float nearDistance = 0.1f;
    float farDistance = 1000;
    Rect viewport = {0, 0, 1, 1};  ///< the part of the screen that it fills, as shares from the lower left
    Color background = Color::black();
    bool drawsSky = true;           ///< where the scene has one; else the background colour
    bool clearsBehind = true;       ///< false: drawn over what earlier cameras drew
    LayerMask layers = kAllLayers;  ///< what it sees
    float depth = 0;                ///< cameras are drawn in ascending order
    CameraRole role = CameraRole::None;
    bool isOrthographic = false;
    float orthographicSize = 5;  ///< half the height of what it sees then
    /// Drawn into instead of the window, in its size, for screens that show it; fog stays out of it.
    Handle<Texture> picture;

    /// Width by height of its picture: that of the screen's part, unless code sets one. 0 goes back.
    float aspect() const;
    void setAspect(float aspect) { ownAspect_ = aspect; }

    // --- Between the scene and the screen -----------------------------------------------------------------
    // On the screen x and y count from the lower left corner, as shares of the picture or in pixels; z is the
    // distance in front of the camera. Behind it z is negative and x and y come out mirrored.

    Vector3 toViewport(const Vector3& worldPoint) const;
    Vector3 toScreen(const Vector3& worldPoint) const;
    Vector3 fromViewport(const Vector3& point) const;
    Vector3 fromScreen(const Vector3& point) const;
    ViewRay rayThrough(const Vector2& screenPoint) const;
    /// In front of the camera and inside its picture.
    bool isInView(const Vector3& worldPoint) const;

    // --- Shaking ------------------------------------------------------------------------------------------

    /// Refused, with false, while another shake runs: stop that first.
    bool shake(const CameraShake& shake);
    void stopShake();  ///< puts the camera back exactly
    bool isShaking() const { return isShaking_; }

    void enabled() override;
    void disabled() override;
    void late() override;

private:
    Rect pixels() const;                       ///< its picture on the screen
    Vector2 halfViewAt(float distance) const;  ///< half the size of what it sees there

    float ownAspect_ = 0;
    /// Where a shake moves one of position and rotation, and what it comes back to.
    struct Swing {
        Vector3 from, to, direction;
    };
    float swingLength() const;
    void nextSwing(Swing& swing, const Vector3& reach, float strength);

    CameraShake shake_;
    bool isShaking_ = false;
    float shakeTime_ = 0;
    float swingTime_ = 0;
    Swing position_, rotation_;
    Vector3 restPosition_, shakenPosition_;
    Quaternion restRotation_, shakenRotation_;
};

/// The first active camera of that role in the scene; none when there is none.
Handle<Camera> mainCamera();
Handle<Camera> uiCamera();

}  // namespace engine
