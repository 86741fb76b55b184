#pragma once

#include "engine/math/Quaternion.h"
#include "engine/math/Vector3.h"

namespace engine {

/// The axes of a walkable mesh, turned so that its ground lies level in them, be it a wall or a ceiling. They
/// share the world's origin, so points and directions are taken over alike.
class NavFrame {
public:
    NavFrame() = default;
    explicit NavFrame(const Vector3& up)
        : turn_(Quaternion::fromTo(Vector3::up(), up)), isTurned_(up != Vector3::up()) {}

    bool isTurned() const { return isTurned_; }
    Vector3 up() const { return toWorld(Vector3::up()); }
    Vector3 toWorld(const Vector3& own) const { return isTurned_ ? turn_ * own : own; }
    Vector3 toOwn(const Vector3& world) const { return isTurned_ ? turn_.inverse() * world : world; }
    Quaternion toOwn(const Quaternion& world) const { return isTurned_ ? turn_.inverse() * world : world; }

private:
    Quaternion turn_;
    bool isTurned_ = false;
};

}  // namespace engine
