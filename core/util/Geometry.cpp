/*
 * Computes points, directions and tests in space for effects, movement and the screen. The curve
 * functions evaluate Bezier points and find control points beside a line; the placement functions
 * turn a level forward vector around the up axis or step sideways to form a row. Others draw
 * random directions, ask physics for obstacles or snap a position to a grid. Random choices use
 * the shared generator, except in RandomPosition, where the seed and the scaled time decide the
 * result.
 */
#include <algorithm>
#include <array>
#include <cmath>

#include "core/TimeScaleManager.h"
#include "core/definitions/QDefine.h"
#include "core/util/MeshRaycast.h"
#include "core/util/QUtil.h"
#include "engine/base/Random.h"
#include "engine/device/Device.h"
#include "engine/drawing/Camera.h"
#include "engine/math/Math.h"
#include "engine/math/Noise.h"
#include "engine/physics/Physics.h"

namespace QProject {

// --- Curves -----------------------------------------------------------------------------------------------

Vector3 QUtil::CalculateCubicBezierPoint(float t, const Vector3& p0, const Vector3& p1, const Vector3& p2,
                                         const Vector3& p3) {
    // The four weights add up to 1: at t = 0.5 they are 1/8, 3/8, 3/8 and 1/8. The curve starts in
    // p0 at 0 and ends in p3 at 1; t isn't clamped, so values outside run past the ends.
    const float u = 1 - t;
    return u * u * u * p0 + 3 * u * u * t * p1 + 3 * u * t * t * p2 + t * t * t * p3;
}

Vector3 QUtil::CalculateQuadraticBezierPoint(float t, const Vector3& p0, const Vector3& p1,
                                             const Vector3& p2) {
    // At t = 0.5 the weights are 1/4, 1/2 and 1/4, so the curve is drawn towards p1 without
    // reaching it.
    const float u = 1 - t;
    return u * u * p0 + 2 * u * t * p1 + t * t * p2;
}

namespace {

/// Halfway to a point just short of the end.
Vector3 MiddleOf(const Vector3& origin, const Vector3& endPoint) {
    constexpr float kShort = 0.1f;
    // For an end 10 units away the result lies 4.95 units from the origin, (10 - 0.1) / 2.
    return (origin + endPoint - kShort * (endPoint - origin).normalized()) / 2;
}

}  // namespace

Vector3 QUtil::CalMidPointRight(const Vector3& origin, const Vector3& endPoint, float height) {
    // Crossing with down instead of up only flips the sign, so CalMidPointLeft lands equally far
    // on the opposite side. The line must not be vertical, since the cross product is then zero
    // and there is no side to go to.
    return MiddleOf(origin, endPoint) + height * cross(endPoint - origin, Vector3::down()).normalized();
}
Vector3 QUtil::CalMidPointLeft(const Vector3& origin, const Vector3& endPoint, float height) {
    return MiddleOf(origin, endPoint) + height * cross(endPoint - origin, Vector3::up()).normalized();
}

Vector3 QUtil::CalMidPoint(const Vector3& origin, const Vector3& endPoint, const Vector3& normal,
                           float height) {
    const Vector3 direction = (endPoint - origin).normalized();
    // The inner product is at right angles to the line and the normal, and the outer one turns it
    // back into their plane. So `side` is perpendicular to the line even if the normal is slanted,
    // and turning it keeps it so. The offset is exactly `height` long for a unit normal at right
    // angles to the line.
    const Vector3 side = cross(direction, cross(direction, normal));
    const float turn = float(sharedRandom().below(360));
    return MiddleOf(origin, endPoint) + height * GetRotatedVectorByAxis(side, direction, turn);
}

// --- Places around the player and in rows -----------------------------------------------------------------

namespace {

Vector3 PlaceAround(const Vector3& origin, const Vector3& forward, float distance, float yaw, float height) {
    // Flattened first, so that looking up or down doesn't lift the place; the turn around the up
    // axis keeps it level, and `height` then counts from the origin. The full distance needs a
    // level forward vector of length 1.
    const Vector3 way = QUtil::GetRotatedVectorByAxis(forward.withY(0) * distance, Vector3::up(), yaw);
    return origin + way.withY(height);
}

}  // namespace

List<Vector3> QUtil::TwoPosAppearInfrontPlayer(const Vector3& originPos, const Vector3& playerForwardVec,
                                               float distance, float angleFromPlayerForward, float height) {
    // The place at the negative angle comes first, the one at the positive angle second.
    return {PlaceAround(originPos, playerForwardVec, distance, -angleFromPlayerForward, height),
            PlaceAround(originPos, playerForwardVec, distance, angleFromPlayerForward, height)};
}

Vector3 QUtil::PointBehindPlayer(const Vector3& originPos, const Vector3& playerForwardVec, float distance,
                                 float angleFromPlayerForward, float height) {
    // With the forward vector reversed, an angle of 0 means straight behind.
    return PlaceAround(originPos, -playerForwardVec, distance, angleFromPlayerForward, height);
}

List<Vector3> QUtil::PositionWithSameDistance(const Vector3& beginPos, const Vector3& dir, int numberItem,
                                              float distancePerObject) {
    const Vector3 step = cross(dir, Vector3::up()).normalized() * distancePerObject;
    const bool isOdd = numberItem % 2 != 0;
    const float shift = isOdd ? 0 : 0.5f;  // an even row has no item in the middle
    List<Vector3> row;
    // Four items 2 apart stand at 1 and 3, then at -1 and -3; three stand at 2, -2 and 0. The list
    // therefore runs outwards on one side, then on the other, with the middle last, and not along
    // the row.
    for (const float side : {1.0f, -1.0f}) {
        for (int i = 1; i <= numberItem / 2; ++i) row.add(beginPos + step * (side * (float(i) - shift)));
    }
    // A negative odd count also leaves a remainder that isn't 0, so the second test keeps the list
    // empty for it.
    if (isOdd && numberItem > 0) row.add(beginPos);
    return row;
}

// --- Directions -------------------------------------------------------------------------------------------

Vector3 QUtil::GetRotatedVectorByAxis(const Vector3& source, const Vector3& axis, float angle) {
    return Quaternion::angleAxis(angle, axis) * source;
}

Vector3 QUtil::RandomVectorInCone(const Vector3& coneDirection, float coneAngle) {
    if (coneAngle <= 0) return coneDirection;
    // Drawn inside the cone itself, evenly: throwing away what falls outside takes for ever in a narrow one.
    const float lowestCosine = std::cos(std::min(coneAngle, 180.0f) * kRadiansPerDegree);
    // Equal steps of the cosine cover equal areas of a sphere, while an evenly drawn angle would
    // crowd the directions around the axis. The angle counts from the axis to the edge: 60 degrees
    // gives cosines from 0.5 to 1.
    const float cosine = mix(lowestCosine, 1.0f, sharedRandom().unit());
    // Rounding must not push the value below 0, where the root would be NaN.
    const float sine = std::sqrt(std::max(1 - cosine * cosine, 0.0f));
    const float turn = sharedRandom().unit() * 2 * kPi;
    // Volume grows with the cube of the radius, so the cube root fills the cone evenly: a draw of
    // 0.125 gives a length of 0.5. The result is thus not a unit vector.
    const float length = std::cbrt(sharedRandom().unit());
    const Vector3 aroundForward = {sine * std::cos(turn), sine * std::sin(turn), cosine};
    return Quaternion::fromTo(Vector3::forward(), coneDirection) * aroundForward * length;
}

Vector3 QUtil::RandomPosition(int seed, float frequency, float amplitude) {
    Random random{std::uint64_t(std::uint32_t(seed))};  // of its own: rewards come from the shared one
    const float passed = TimeScaleManager::ScaledTime() * frequency;
    const auto swing = [&](int axis) {
        // A noise of 0, 0.5 or 1 becomes -amplitude, 0 or amplitude. Each axis begins at its own
        // place drawn from the seed and moves on with the scaled time.
        return (2 * smoothNoise(axis, random.unit() + passed) - 1) * amplitude;
    };
    // Each swing takes the next number of the generator, so another order of the axes would change
    // the path that belongs to a seed.
    const float x = swing(0), y = swing(1), z = swing(2);
    return {x, y, z};
}

// --- Walls and meshes -------------------------------------------------------------------------------------

bool QUtil::WallBlockDir(const Vector3& origin, const Vector3& dir, float dist) {
    return physics().ray(origin, dir, dist, QDefine::BlockMoveLayer).has_value();
}

bool QUtil::IsBlockDir(const Vector3& from, const Vector3& to, LayerMask mask, int mincast) {
    std::array<RayHit, 10> hits;
    // The ray ends at `to`, so nothing behind it counts. `mincast` hits are let through: with 0
    // the first one blocks, with 1 the second.
    return physics().rayAll(hits, from, to - from, distance(from, to), mask) > mincast;
}

std::optional<Vector3> QUtil::MeshRaycast(const ViewRay& ray, const Handle<Mesh>& mesh,
                                          const Handle<SceneObject>& transform) {
    return QProject::MeshRaycast::Raycast(ray, mesh, transform);
}

// --- For effects and the screen ---------------------------------------------------------------------------

float QUtil::RemapClamp(float s, float a1, float a2, float b1, float b2) {
    // b1 may be greater than b2 for a falling range, but std::clamp needs its lower bound first.
    return std::clamp(Remap(s, a1, a2, b1, b2), std::min(b1, b2), std::max(b1, b2));
}

Vector3 QUtil::GetPosPixelPerfect(const Vector3& curpos) {
    // A fixed point of the screen serves as the origin of the grid, so the steps are counted from
    // it and not from the world's origin.
    const Vector3 corner = uiCamera()->fromScreen({10, 10, 0});
    const float pixel = 1 / float(device().screenHeight());
    const auto snapped = [&](float value, float from) {
        // trunc drops the broken part of a step towards the corner on both sides: with steps of
        // 0.01, 0.057 beyond it becomes 0.05 and -0.057 becomes -0.05.
        return from + pixel * std::trunc((value - from) / pixel);
    };
    return {snapped(curpos.x, corner.x), snapped(curpos.y, corner.y), curpos.z};
}

}  // namespace QProject
