#pragma once

#include <string>

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

enum class RovivuPart : std::int32_t;

/// A capsule that rides on a bone.
class FastColliderNode {
public:
    Handle<SceneObject> transform;                     ///< the bone, set by the collider
    std::string name;                                  ///< for the eye alone
    Vector3 firstPt = {1, 0, 0}, lastPt = {-1, 0, 0};  ///< ends of its axis, as the bone sees them
    float radius = 0.5f;                               ///< of an unscaled bone

    void Init(std::string called, const Handle<SceneObject>& bone);

    Vector3 GetWorldFirstPt() const;
    Vector3 GetWorldLastPt() const;
    Vector3 GetWorldCenter() const;
    float GetWorldRadius() const;  ///< follows the bone's scale along x alone

    bool IsLineSegmentIntersect(const Vector3& lineStart, const Vector3& lineEnd, Vector3& intersectPt) const;
    bool IsSphereOverlapped(const Vector3& origin, float otherRadius) const;
    bool IsCylindricalIntersect(const Vector3& lineStart, const Vector3& lineEnd, float lineRadius,
                                Vector3& intersectPt, Vector3& ptCollider) const;
    /// The same where the bone stands now, though it may have moved in this frame.
    bool SimulateIsCylindricalIntersect(const Vector3& lineStart, const Vector3& lineEnd, float lineRadius,
                                        Vector3& intersectPt, Vector3& ptCollider) const;

private:
    void PlaceForFrame() const;
    void Place() const;
    bool MeetsThickLine(const Vector3& lineStart, const Vector3& lineEnd, float lineRadius,
                        Vector3& intersectPt, Vector3& ptCollider) const;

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

    // For `AddColliderFast`, on the zombie's own object.
    bool isPart = true;  ///< false: the whole body counts as its lower half
    float radiusLeg = 0.07f, radiusArm = 0.05f, radiusHead = 0.1090137f;
    float radiusBody = 0.08f;        ///< at least; the build measures the trunk
    Handle<SceneObject> rovivuRoot;  ///< whose skeleton was covered

    /// Where a thin shot comes nearest to the part that it hits.
    virtual bool IsLineSegmentIntersect(const Vector3& lineStart, const Vector3& lineEnd,
                                        Vector3& intersectPt) const;
    /// The same for a thick one; `ptCollider` lies on the part's own axis. Both points are moved back towards
    /// the start, out of the body.
    virtual bool IsCylindricalIntersect(const Vector3& lineStart, const Vector3& lineEnd, float radius,
                                        Vector3& intersectPt, Vector3& ptCollider) const;
    /// Tests every capsule where it stands now, and answers false.
    bool SimulateIsCylindricalIntersect(const Vector3& lineStart, const Vector3& lineEnd, float radius,
                                        Vector3& intersectPt, Vector3& ptCollider) const;
    bool IsSphereOverlapped(const Vector3& origin, float radius) const;
    Vector3 GetWorldCenter() const;  ///< the middle of its capsules

    /// Covers the skeleton of the zombie on whose object it stands with capsules and body parts, in place of
    /// those that it had. For templates (battle/shots/SkeletonColliders.cpp).
    void AddColliderFast();

    void created() override;

private:
    bool CanBeHit() const;
    void Cover(const Handle<SceneObject>& bone, const Vector3& first, const Vector3& last, float radius,
               RovivuPart part);

    int countNode = 0;  ///< numbers the capsules of a skeleton
};

}  // namespace QProject
