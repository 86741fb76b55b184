/*
 * Converts points between the scene and the screen, and shakes a camera by moving its object. The
 * conversions rest on `toViewport` and `fromViewport`, which share `halfViewAt`; the pixel forms
 * add the rectangle from `pixels`. A shake begins in `shake`, which notes the resting pose, is
 * carried on by `late`, and ends in `stopShake`. While enabled, a camera stands in the drawing's
 * list, where it is found by role.
 */
#include "engine/drawing/Camera.h"

#include <cmath>

#include "engine/base/Random.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Texture.h"
#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"

namespace engine {

DESCRIBE_ENUM(CameraRole, None, Main, Ui);
DESCRIBE(Camera, Component) {
    FIELDS(fieldOfView, nearDistance, farDistance, viewport, background, drawsSky, clearsBehind, layers,
           depth, role);
    FIELDS(isOrthographic, orthographicSize);
}

void Camera::enabled() {
    drawing().cameras().add(*this);
}

void Camera::disabled() {
    // Puts the object back to rest first, so that a camera disabled in mid-swing doesn't stay
    // displaced.
    stopShake();
    drawing().cameras().remove(*this);
}

namespace {

Handle<Camera> cameraOf(CameraRole role) {
    for (Camera* camera : drawing().cameras()) {
        if (camera->role == role) return *camera;
    }
    return nullptr;
}

}  // namespace

Handle<Camera> mainCamera() {
    return cameraOf(CameraRole::Main);
}
Handle<Camera> uiCamera() {
    return cameraOf(CameraRole::Ui);
}

// --- Between the scene and the screen ---------------------------------------------------------------------

Rect Camera::pixels() const {
    // A camera with its own texture fills all of it; `viewport` counts only on the screen.
    if (picture) return {0, 0, float(picture->width()), float(picture->height())};
    const Vector2 screen = input().screenSize();
    return {viewport.x * screen.x, viewport.y * screen.y, viewport.width * screen.x,
            viewport.height * screen.y};
}

float Camera::aspect() const {
    if (ownAspect_ > 0) return ownAspect_;
    const Rect picture = pixels();
    // An empty area gives 1 instead of a division by zero.
    return picture.width > 0 && picture.height > 0 ? picture.width / picture.height : 1;
}

// In perspective the view grows with distance: 60 degrees at distance 10 give a half height of
// 5.77, and 10.26 for the half width at 16:9. A negative distance gives negative halves, which
// mirrors points behind the camera. An orthographic view is the same at each distance.
Vector2 Camera::halfViewAt(float distance) const {
    const float half =
        isOrthographic ? orthographicSize : std::tan(fieldOfView * 0.5f * kRadiansPerDegree) * distance;
    return {half * aspect(), half};
}

Vector3 Camera::toViewport(const Vector3& worldPoint) const {
    // The scale of the object is left out: a camera under a scaled parent sees the same.
    const Vector3 seen = object().rotation().inverse() * (worldPoint - object().position());
    constexpr float kNearest = 1e-6f;  // a point beside the eye has no place on the screen
    // Replaces the depth for the division alone; the z that is returned stays the true one.
    const float depth = std::abs(seen.z) < kNearest ? kNearest : seen.z;
    const Vector2 half = halfViewAt(depth);
    // The middle of the picture is 0.5, and a point half a view to the right comes out as 1.
    return {0.5f + 0.5f * seen.x / half.x, 0.5f + 0.5f * seen.y / half.y, seen.z};
}

// Undoes `toViewport`: a share of 0.75 lies half of `half` from the middle. `point.z` is the
// distance in front of the camera, so in perspective a z of 0 gives the camera's own position.
Vector3 Camera::fromViewport(const Vector3& point) const {
    const Vector2 half = halfViewAt(point.z);
    const Vector3 seen{(point.x * 2 - 1) * half.x, (point.y * 2 - 1) * half.y, point.z};
    return object().position() + object().rotation() * seen;
}

Vector3 Camera::toScreen(const Vector3& worldPoint) const {
    const Vector3 share = toViewport(worldPoint);
    const Rect picture = pixels();
    return {picture.x + share.x * picture.width, picture.y + share.y * picture.height, share.z};
}

Vector3 Camera::fromScreen(const Vector3& point) const {
    const Rect picture = pixels();
    // There is no share of an empty picture, so the camera's position stands in.
    if (picture.width <= 0 || picture.height <= 0) return object().position();
    return fromViewport(
        {(point.x - picture.x) / picture.width, (point.y - picture.y) / picture.height, point.z});
}

// Starts on the near plane. The second point lies one unit deeper under the same pixel, so the
// difference gives the direction for both projections: spreading in perspective, parallel in an
// orthographic view.
ViewRay Camera::rayThrough(const Vector2& screenPoint) const {
    const Vector3 start = fromScreen({screenPoint.x, screenPoint.y, nearDistance});
    const Vector3 further = fromScreen({screenPoint.x, screenPoint.y, nearDistance + 1});
    return {start, (further - start).normalized()};
}

// The near and far distances aren't looked at.
bool Camera::isInView(const Vector3& worldPoint) const {
    const Vector3 share = toViewport(worldPoint);
    return share.z > 0 && share.x >= 0 && share.x <= 1 && share.y >= 0 && share.y <= 1;
}

// --- Shaking ----------------------------------------------------------------------------------------------

CameraShake CameraShake::byStrength(float strength, float duration, int swings, float randomness) {
    CameraShake shake;
    shake.position = Vector3::one() * strength;
    shake.duration = duration;
    // 10 swings in 2 seconds make 5 per second. The turn stays zero, so such a shake only moves
    // the camera.
    shake.frequency = duration > 0 ? float(swings) / duration : 0;
    shake.randomness = randomness;
    return shake;
}

bool Camera::shake(const CameraShake& shake) {
    if (isShaking_) return false;
    // Nothing to shake, and no refusal either: the camera stays as it is.
    if (shake.duration <= 0) return true;
    shake_ = shake;
    isShaking_ = true;
    shakeTime_ = 0;
    swingTime_ = swingLength();  // the first swing begins at once
    // The zero direction marks the first swing for `nextSwing`, and the zero `to` lets it start
    // from rest.
    position_ = rotation_ = {};
    restPosition_ = shakenPosition_ = object().localPosition();
    restRotation_ = shakenRotation_ = object().localRotation();
    return true;
}

void Camera::stopShake() {
    if (!isShaking_) return;
    isShaking_ = false;
    // Goes back only if the object still is exactly where the shake left it. If something else has
    // moved it since, that place is kept.
    if (sameBits(object().localPosition(), shakenPosition_)) object().setLocalPosition(restPosition_);
    if (sameBits(object().localRotation(), shakenRotation_)) object().setLocalRotation(restRotation_);
}

float Camera::swingLength() const {
    // Without a frequency, one swing takes the whole duration.
    return shake_.frequency > 0 ? 1 / shake_.frequency : shake_.duration;
}

/// Turns the last direction to the far side, missing it by a random angle.
void Camera::nextSwing(Swing& swing, const Vector3& reach, float strength) {
    const Vector3 any = sharedRandom().onUnitSphere();
    swing.direction = swing.direction == Vector3::zero()
                          ? any
                          : rotateTowards(-swing.direction, any, shake_.randomness * sharedRandom().unit());
    // Starts where the last swing ended, so the camera doesn't jump. With a `randomness` of 0 the
    // directions simply alternate.
    swing.from = swing.to;
    swing.to = scaled(swing.direction, reach) * strength;
}

void Camera::late() {
    if (!isShaking_) return;
    shakeTime_ += clock().deltaTime();
    if (!shake_.loops && shakeTime_ >= shake_.duration) {
        stopShake();
        return;
    }
    // Whoever else moved the camera meanwhile moved what it comes back to.
    if (!sameBits(object().localPosition(), shakenPosition_)) restPosition_ = object().localPosition();
    if (!sameBits(object().localRotation(), shakenRotation_)) restRotation_ = object().localRotation();

    swingTime_ += clock().deltaTime();
    if (swingTime_ >= swingLength()) {
        // Carries the rest over: at a length of 0.1, a time of 0.13 starts the next swing at 0.03.
        // A frame longer than several swings still begins just one.
        swingTime_ = repeat(swingTime_, swingLength());
        // The share wraps for loops: after 5 seconds of a 2-second shake it is 0.5 again.
        const float strength = shake_.strength.evaluate(repeat(shakeTime_ / shake_.duration, 1));
        nextSwing(position_, shake_.position, strength);
        nextSwing(rotation_, shake_.rotation, strength);
    }
    const float way = clamp01(swingTime_ / swingLength());
    // Worked out from the resting pose each time, so offsets don't add up over the frames.
    object().setLocalPosition(restPosition_ + mix(position_.from, position_.to, way));
    object().setLocalRotation(restRotation_ * Quaternion::euler(mix(rotation_.from, rotation_.to, way)));
    // Read back from the object, since the next frame compares bit by bit with what it returns.
    shakenPosition_ = object().localPosition();
    shakenRotation_ = object().localRotation();
}

}  // namespace engine
