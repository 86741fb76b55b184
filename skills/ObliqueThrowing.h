#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class Path;
}

namespace QProject {

/// Throws its object in an arc that ends exactly at a place, facing along the way.
class ObliqueThrowing : public Component {
public:
    // Set in the template.
    Handle<Path> spline;  ///< on a child, with five nodes
    float angle = 45;     ///< of the launch, in degrees

    float timeJump = 0;  ///< seconds of the whole flight
    float counter = 0;   ///< and those flown
    Vector3 cachePosition, des;

    void CalculateJumpTo(const Vector3& from, const Vector3& to);  ///< lays the arc out, without flying
    void Play(const Vector3& from, const Vector3& to);             ///< it is enabled until it lands
    void Update(float step);
    float RemainTimeJump() const { return timeJump - counter; }
    Vector3 GetCurrentVelocity() const { return isEnabled() ? GetVelocityByTime(counter) : Vector3(); }
    Vector3 GetVelocityByTime(float time) const;
    void Despawn();  ///< takes the arc back

    void frame() override;

private:
    static constexpr float kGravity = 10;

    Vector3 LaunchVelocity() const;  ///< in the arc's own axes
    Vector3 PointAt(float time) const;
    float ShareOf(float time) const { return timeJump > 0 ? time / timeJump : 1; }
};

}  // namespace QProject
