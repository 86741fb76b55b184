/*
 * Finds where a jump from this marker lands and builds its curve. GetJumpPathInfo goes forward
 * from the marker, casts a ray down for ground, lifts the point out of walls and hands both ends
 * to JumpingCurveFactory. When started, the marker snaps to the ground before the curve is drawn,
 * because the curve begins at its position.
 */
#include "battle/scene/routes/RovivuWayPoint.h"

#include <cmath>
#include <utility>

#include "core/definitions/QDefine.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/navigation/Navigation.h"
#include "engine/object/Describe.h"
#include "engine/physics/Physics.h"

namespace QProject {

void RovivuWayPoint::started() {
    // The exchange clears the flag, so the marker is moved only once.
    if (std::exchange(Snap, false)) SnapToGround(object());
    if (DrawJumpPathGizmos && ActionType == 0) DrawJumpPath();
}

JumpPathInfo RovivuWayPoint::GetJumpPathInfo() const {
    constexpr float kTilted = 20, kLong = 10, kAlpha = 1.2f;
    const float way = UseJumpLen ? JumpRange : jumpRangeDefault;
    const Vector3 from = object().position(), forward = object().forward();
    const Vector3 takeOff = from + forward * way;
    const auto ground = physics().ray(takeOff, Vector3::down(), checkRange, layerMask1);
    const bool isTilted = ground && angle(ground->normal, Vector3::up()) > kTilted;
    // Without ground within checkRange the point ahead is itself the landing, and drop is 0 unless
    // a wall lifts it.
    const Vector3 landing = CheckJumpDesUnderground(ground ? ground->point : takeOff, isTilted);
    const float drop = std::abs(takeOff.y - landing.y);
    return {JumpingCurveFactory::GetJumpCurve(way > kLong, drop > kLong, forward, from, landing, kAlpha), way,
            drop};
}

Vector3 RovivuWayPoint::CheckJumpDesUnderground(Vector3 point, bool isGroundTilted) {
    constexpr float kStep = 0.05f;
    const float half = isGroundTilted ? 0.3f : 0.1f;
    // Room for one hit is enough, as only whether there is one matters.
    Handle<Collider> wall[1];
    while (physics().overlapBox(wall, point, {half, kStep, half}, QDefine::WallLayerMask) > 0)
        point.y += kStep;
    return point;
}

void RovivuWayPoint::SnapToGround(SceneObject& marker) {
    constexpr float kWithin = 100;
    // If no walkable point lies within reach, the marker stays where it is.
    if (const auto ground = navigation().nearestPoint(marker.position(), kWithin, areaNamed("Humanoid"))) {
        marker.setPosition(*ground);
    }
}

void RovivuWayPoint::DrawJumpPath() {
    const Color yellow = {1, 0.92156863f, 0.015686275f};
    const Handle<LineRenderer> line = object().getOrAdd<LineRenderer>();
    line->setColors(yellow, yellow);
    line->setPoints(
        JumpingCurveFactory::GetJumpPointsFromCurve(GetJumpPathInfo().jumpCurve, JumpPathDrawDetail));
}

DESCRIBE(RovivuWayPoint, Component) {
    FIELDS(Snap, JumpRange, ActionType, Target, UseJumpLen, DrawJumpPathGizmos, JumpPathDrawDetail,
           jumpRangeDefault, checkRange, layerMask1);
}

}  // namespace QProject
