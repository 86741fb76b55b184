/*
 * Takes a way from the navigation and bends it into points left and right of it, for a walker to
 * visit in turn. The public generators do nothing while a path is held, so a new way needs
 * ClearPath or the forced variant first. GenerateZigZagPath thins out the corners and Weave fills
 * each stretch between those that remain. The walker then steps through the points by index, which
 * requires a path that is not empty.
 */
#include "battle/scene/motion/ZigZagPathHelper.h"

#include <algorithm>

#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/object/Describe.h"

namespace QProject {

void ZigZagPathHelper::GenZigZagPath(const Handle<SceneObject>& newTarget) {
    if (!zigZagPath.empty()) return;
    target = newTarget;
    GenZigZagPath(target->position());
}

void ZigZagPathHelper::GenZigZagPath(const Vector3& destination) {
    if (!zigZagPath.empty()) return;
    const NavPath way = navigation().path(object().position(), destination, kAllAreas, AgentType());
    if (!way.corners.empty()) GenerateZigZagPath(way.corners);
    indexZigZagPath = 0;
}

void ZigZagPathHelper::ForcedGenZigZagPath(const Handle<SceneObject>& newTarget) {
    ClearPath();
    GenZigZagPath(newTarget);
}

void ZigZagPathHelper::GenWholeWay(const Vector3& destination) {
    if (!zigZagPath.empty()) return;
    GenZigZagPath(destination);
    // The last corner may have been dropped as too close to the one before, or no way was found at
    // all; in both cases the destination is added.
    if (zigZagPath.empty() || zigZagPath.last() != destination) zigZagPath.add(destination);
}

void ZigZagPathHelper::GenerateZigZagPath(List<Vector3> corners) {
    zigZagPath = {corners.first()};
    // Backwards, so that a removal does not shift corners still to be looked at. Corners at 0, 2
    // and 10 metres with a length of 3 become 0 and 10. Two corners or fewer are left alone, and
    // the first one is never removed.
    for (int i = corners.size() > 2 ? corners.size() - 1 : 0; i > 0; --i) {
        if (distance(corners[i], corners[i - 1]) < zigZagSegmentLength) corners.removeAt(i);
    }
    for (int i = 1; i < corners.size(); ++i) {
        Weave(corners[i - 1], corners[i]);
        zigZagPath.add(corners[i]);
    }
}

void ZigZagPathHelper::Weave(const Vector3& from, const Vector3& to) {
    constexpr float kHalfTurn = 180;
    const float spacing = zigZagSegmentLength;
    const Vector3 ahead = (to - from).normalized();
    // At least one point, however short the stretch; none for a spacing of zero or less, which
    // could not be divided by. Ten metres at spacing 3 give three points, based at 2.5, 5 and 7.5
    // metres.
    const int count = spacing > 0 ? std::max(int(distance(from, to) / spacing), 1) : 0;
    float side = 1;
    for (int i = 1; i <= count; ++i) {
        // On the negative side the leg is also reversed below, so 150 degrees ends up as -30. Both
        // sides thus lean forward: with 30 degrees and width 2 a point lies about 1.73 ahead and 1
        // aside.
        const Vector3 leg = Quaternion::euler(0, side > 0 ? zigZagAngle : kHalfTurn - zigZagAngle, 0) * ahead;
        Vector3 point = mix(from, to, float(i) / float(count + 1)) + leg * (side * zigZagWidth);
        point = navigation().nearestPoint(point, spacing, kAllAreas, AgentType()).value_or(point);
        // Skipped points do not switch the side, so the points that are kept still alternate.
        if (distance(point, from) <= spacing || distance(point, to) <= spacing) continue;
        zigZagPath.add(point);
        side = -side;
    }
}

Vector3 ZigZagPathHelper::GetNextZigZagPoint() {
    if (!IsAtLastPoint()) ++indexZigZagPath;
    return GetCurZigZagPointByIndex();
}

int ZigZagPathHelper::AgentType() const {
    return navMeshAgent ? navMeshAgent->agentType : 0;
}

DESCRIBE(ZigZagPathHelper, Component) {
    FIELDS(navMeshAgent, target, zigZagAngle, zigZagWidth, zigZagSegmentLength);
}

}  // namespace QProject
