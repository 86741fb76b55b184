#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

/// A capsule that rides on a bone.
class FastColliderNode {
public:
    Handle<SceneObject> transform;                     ///< the bone, set by the collider
    Vector3 firstPt = {1, 0, 0}, lastPt = {-1, 0, 0};  ///< ends of its axis, as the bone sees them
    float radius = 0.5f;                               ///< of an unscaled bone

    Vector3 GetWorldFirstPt() const;
    Vector3 GetWorldLastPt() const;
    Vector3 GetWorldCenter() const;
    float GetWorldRadius() const;  ///< follows the bone's scale along x alone

    bool IsLineSegmentIntersect(const Vector3& lineStart, const Vector3& lineEnd, Vector3& intersectPt) const;
    bool IsSphereOverlapped(const Vector3& origin, float otherRadius) const;
    bool IsCylindricalIntersect(const Vector3& lineStart, const Vector3& lineEnd, float lineRadius,
                                Vector3& intersectPt, Vector3& ptCollider) const;

private:
    void PlaceForFrame() const;

    // Where it stands in this frame; thick shots ask many times.
    mutable Vector3 wFirstPt, wLastPt;
    mutable float wRadius = 0;
    mutable int curFrame = -1;
};

/// The capsules of a body part, which shots test without asking physics. The first one that is met counts,
/// even when a later one lies nearer.
class FastCollider : public Component {
public:
    List<FastColliderNode> colliderNodes;
    bool isActive = true;  ///< false: nothing hits it
    bool isWall = false;   ///< thick shots are thin ones for it

    /// Where a thin shot comes nearest to the part that it hits.
    virtual bool IsLineSegmentIntersect(const Vector3& lineStart, const Vector3& lineEnd,
                                        Vector3& intersectPt) const;
    /// The same for a thick one; `ptCollider` lies on the part's own axis. Both points are moved back towards
    /// the start, out of the body.
    virtual bool IsCylindricalIntersect(const Vector3& lineStart, const Vector3& lineEnd, float radius,
                                        Vector3& intersectPt, Vector3& ptCollider) const;
    bool IsSphereOverlapped(const Vector3& origin, float radius) const;
    Vector3 GetWorldCenter() const;  ///< the middle of its capsules

    void created() override;

private:
    bool CanBeHit() const;
};

}  // namespace QProject
