/*
 * Tests shots and spheres against the capsules of a body part by plain geometry. FastCollider
 * walks its nodes and stops at the first that is met; a node brings its axis from the bone into
 * the world, finds where the two segments come closest and compares that gap with the radii. Thick
 * shots use a placement kept for the frame, thin shots and spheres read the bone each time. A node
 * needs its bone before any test, and created() supplies it.
 */
#include "battle/shots/FastCollider.h"

#include "engine/math/Segments.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/time/Clock.h"

namespace QProject {

namespace {

constexpr float square(float value) {
    return value * value;
}

// Pulls a point towards the start: one at 10 with a `way` of 0.4 ends at 9.6. A point on the start
// itself stays, which avoids a division by zero; a `way` longer than the line ends behind the
// start.
void MoveBack(Vector3& point, const Vector3& start, float way) {
    const Vector3 line = point - start;
    const float length = line.length();
    if (length > 0) point = start + line * (1 - way / length);
}

}  // namespace

// --- One capsule ------------------------------------------------------------------------------------------

void FastColliderNode::Init(std::string called, const Handle<SceneObject>& bone) {
    *this = {};
    // The reset above also sets `curFrame` back to -1, so a placement taken from an earlier bone
    // is not used again.
    name = std::move(called);
    transform = bone;
}

Vector3 FastColliderNode::GetWorldFirstPt() const {
    return transform->toWorld(firstPt);
}

Vector3 FastColliderNode::GetWorldLastPt() const {
    return transform->toWorld(lastPt);
}

Vector3 FastColliderNode::GetWorldCenter() const {
    return transform->toWorld(mix(firstPt, lastPt, 0.5f));
}

float FastColliderNode::GetWorldRadius() const {
    return radius * transform->worldScale().x;
}

bool FastColliderNode::IsLineSegmentIntersect(const Vector3& lineStart, const Vector3& lineEnd,
                                              Vector3& intersectPt) const {
    const SegmentGap gap = closestPoints(lineStart, lineEnd, GetWorldFirstPt(), GetWorldLastPt());
    // Lies on the shot, not on the capsule's surface, and is written even when the answer is
    // false.
    intersectPt = gap.onFirst;
    // Squares spare the root. A shot that just touches the surface misses.
    return gap.squaredDistance < square(GetWorldRadius());
}

bool FastColliderNode::IsSphereOverlapped(const Vector3& origin, float otherRadius) const {
    const Vector3 nearest = closestPoint(GetWorldFirstPt(), GetWorldLastPt(), origin);
    return squaredDistance(nearest, origin) < square(GetWorldRadius() + otherRadius);
}

bool FastColliderNode::IsCylindricalIntersect(const Vector3& lineStart, const Vector3& lineEnd,
                                              float lineRadius, Vector3& intersectPt,
                                              Vector3& ptCollider) const {
    PlaceForFrame();
    return MeetsThickLine(lineStart, lineEnd, lineRadius, intersectPt, ptCollider);
}

bool FastColliderNode::SimulateIsCylindricalIntersect(const Vector3& lineStart, const Vector3& lineEnd,
                                                      float lineRadius, Vector3& intersectPt,
                                                      Vector3& ptCollider) const {
    // Refreshes the kept placement without marking the frame, so thick tests later in a frame that
    // was already marked use this newer position.
    Place();
    return MeetsThickLine(lineStart, lineEnd, lineRadius, intersectPt, ptCollider);
}

bool FastColliderNode::MeetsThickLine(const Vector3& lineStart, const Vector3& lineEnd, float lineRadius,
                                      Vector3& intersectPt, Vector3& ptCollider) const {
    const SegmentGap gap = closestPoints(lineStart, lineEnd, wFirstPt, wLastPt);
    intersectPt = gap.onFirst;
    ptCollider = gap.onSecond;
    // The radii add up: a capsule of 0.1 and a shot of 0.2 meet when their axes are less than 0.3
    // apart. On a miss both points stay where they were found, not moved back.
    if (gap.squaredDistance >= square(wRadius + lineRadius)) return false;
    MoveBack(intersectPt, lineStart, 2 * wRadius);
    MoveBack(ptCollider, lineStart, 2 * wRadius);
    return true;
}

void FastColliderNode::PlaceForFrame() const {
    const int now = clock().frameNumber();
    // A bone that moves after the first thick test of a frame is seen at its old place until the
    // next frame.
    if (curFrame == now) return;
    curFrame = now;
    Place();
}

void FastColliderNode::Place() const {
    wFirstPt = GetWorldFirstPt();
    wLastPt = GetWorldLastPt();
    wRadius = GetWorldRadius();
}

// --- A body part ------------------------------------------------------------------------------------------

void FastCollider::created() {
    // Puts every capsule on this object, replacing any bone set before.
    for (FastColliderNode& node : colliderNodes) node.transform = object();
}

/// A part that was never shown hangs on no bone yet.
bool FastCollider::CanBeHit() const {
    // Looks at the first capsule only and takes it to speak for the rest, which holds when
    // created() has set them all.
    return isActive && !colliderNodes.empty() && colliderNodes[0].transform;
}

bool FastCollider::IsLineSegmentIntersect(const Vector3& lineStart, const Vector3& lineEnd,
                                          Vector3& intersectPt) const {
    if (CanBeHit()) {
        for (const FastColliderNode& node : colliderNodes) {
            if (node.IsLineSegmentIntersect(lineStart, lineEnd, intersectPt)) return true;
        }
    }
    // Nodes write the point even when they miss, so it is cleared again here.
    intersectPt = {};
    return false;
}

bool FastCollider::IsCylindricalIntersect(const Vector3& lineStart, const Vector3& lineEnd, float radius,
                                          Vector3& intersectPt, Vector3& ptCollider) const {
    // After a miss the points may hold what the last capsule wrote, so they mean something only
    // when the answer is true.
    intersectPt = ptCollider = {};
    if (!CanBeHit()) return false;
    // The capsule's own radius still counts, and so does the moving back.
    if (isWall) radius = 0;
    for (const FastColliderNode& node : colliderNodes) {
        if (node.IsCylindricalIntersect(lineStart, lineEnd, radius, intersectPt, ptCollider)) return true;
    }
    return false;
}

bool FastCollider::SimulateIsCylindricalIntersect(const Vector3& lineStart, const Vector3& lineEnd,
                                                  float radius, Vector3& intersectPt,
                                                  Vector3& ptCollider) const {
    intersectPt = ptCollider = {};
    for (const FastColliderNode& node : colliderNodes) {
        // Checks each bone by itself and heeds neither `isActive` nor `isWall`. Later capsules
        // overwrite the points, so those of the last one remain.
        if (node.transform)
            node.SimulateIsCylindricalIntersect(lineStart, lineEnd, radius, intersectPt, ptCollider);
    }
    return false;
}

bool FastCollider::IsSphereOverlapped(const Vector3& origin, float radius) const {
    if (!CanBeHit()) return false;
    for (const FastColliderNode& node : colliderNodes) {
        if (node.IsSphereOverlapped(origin, radius)) return true;
    }
    return false;
}

Vector3 FastCollider::GetWorldCenter() const {
    // Without capsules the division below would be by zero.
    if (colliderNodes.empty()) return object().position();
    Vector3 sum;
    for (const FastColliderNode& node : colliderNodes) sum += node.GetWorldCenter();
    return sum / float(colliderNodes.size());
}

DESCRIBE(FastColliderNode) {
    // The bone and the kept placement are left out, as they are set while running.
    FIELDS(name, firstPt, lastPt, radius);
}

DESCRIBE(FastCollider, Component) {
    FIELDS(colliderNodes, isActive, isWall, isPart, radiusLeg, radiusArm, radiusHead, radiusBody);
}

}  // namespace QProject
