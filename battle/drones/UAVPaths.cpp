/*
 * Shapes the flight of a drone towards bulletDes: a curved path with a limited height, a detour
 * when the flight is redirected, and the closing move on the target. ResetTarget2 fixes originPos
 * and moveDur, which the path and tween functions read later, so it has to run before them.
 * CalMapHeight measures the room overhead into maxHeight, CalMulOffsetYClampByMapHeight turns that
 * into tmpOffsetYMul, and InterpolateMovePoint scales its curve by it. UpdateBulletMove does the
 * frame-by-frame work near the target.
 */
#include "battle/drones/UAVExplosion.h"

#include <algorithm>

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "engine/physics/Physics.h"

namespace QProject {

/// The approach begins anew from here.
void UAVExplosion::ResetTarget2(float speedRate) {
    constexpr float minMoveDur = 1, maxMoveDur = 5;
    originPos = object().position();
    tmpSpeed = startBulletSpeed * speedRate;
    // A way of 60 at speed 20 takes 3; a way of 10 would take 0.5 and is raised to 1. The limits
    // change the duration and leave tmpSpeed as it is.
    moveDur = std::clamp(distance(originPos, bulletDes) / tmpSpeed, minMoveDur, maxMoveDur);
}

UAVExplosion::MovePoints UAVExplosion::InterpolateMovePoint(bool useFirstPoint) {
    const Vector3 from = useFirstPoint ? FirstPhasePos() : originPos;
    // The distance part is measured from originPos even when the path starts at FirstPhasePos, so
    // both kinds of path get the same height.
    const float height = tmpOffsetYMul * CalMulOffsetYClampByDistance();
    MovePoints points = {from};
    // With the first point in use, points[0] stays exactly at the raised position; otherwise it is
    // computed too and takes the curve's value at 0.
    for (std::size_t i = useFirstPoint ? 1 : 0; i < points.size(); ++i) {
        const float share = float(i) / NumMovePoint;
        points[i] = mix(from, bulletDes, share) + Vector3::up() * (curveOffsetY.evaluate(share) * height);
    }
    return points;
}

UAVExplosion::MovePoints UAVExplosion::InterpolateMovePointAppend(const Vector3& point1,
                                                                  const Vector3& point2) const {
    MovePoints points = {point1, point2};
    // Shares are counted from point2 and begin at 2 / NumMovePoint, so the step out of point2 is
    // twice as long as those that follow.
    for (std::size_t i = 2; i < points.size(); ++i)
        points[i] = mix(point2, bulletDes, float(i) / NumMovePoint);
    return points;
}

void UAVExplosion::AppendMoveToTarget() {
    constexpr float nextPointLen = 5;
    // A flight that has ended or not begun is left alone. The new tween gets the whole moveDur
    // again, not what was left of the old one.
    if (!moveTween.isPlaying()) return;
    moveTween.stop();
    // The first point lies 5 straight ahead, so the drone keeps its heading before it swerves to a
    // random point 5 away from there.
    const Vector3 ahead = object().position() + object().forward() * nextPointLen;
    const MovePoints points = InterpolateMovePointAppend(ahead, ahead + strays.onUnitSphere() * nextPointLen);
    moveTween = tweenPath(object(), List<Vector3>(points.begin(), points.end()), moveDur);
}

// --- Heights ----------------------------------------------------------------------------------------------

/// The way that the player looks, 45 degrees up.
Vector3 UAVExplosion::RisingView() const {
    const SceneObject& camera = gun->playerController->mainCamera->object();
    // Dropping the y of the camera's forward makes the rise the same whether the player looks up
    // or down.
    return Quaternion::angleAxis(-45, camera.right()) * camera.forward().withY(0).normalized();
}

Vector3 UAVExplosion::FirstPhasePos() const {
    return object().position() + RisingView() * firstPhaseDistance;
}

float UAVExplosion::CalMulOffsetYClampByDistance() const {
    constexpr float MinDistanceOffsetY = 1, MaxDistanceOffsetY = 50;
    // Gives 0.02 to 1: a distance of 25 gives 0.5, and beyond 50 the curve grows no higher.
    return std::clamp(distance(originPos, bulletDes), MinDistanceOffsetY, MaxDistanceOffsetY) /
           MaxDistanceOffsetY;
}

float UAVExplosion::CalMapHeight() {
    constexpr float MapCheckCastLen = 80, kProbe = 0.1f, kBelowCeiling = 0.5f, kOpenSky = 50;
    const std::optional<RayHit> hit =
        physics().sphereCast(gun->playerController->object().position(), kProbe, RisingView(),
                             MapCheckCastLen, maskOf({kLayerGround}));
    // The result is a world height, while maxHeight is relative to the player: a ceiling hit at 12
    // with playerPos.y at 2 returns 11.5 and stores 9.5.
    const float height = hit ? hit->point.y - kBelowCeiling : playerPos.y + kOpenSky;
    maxHeight = height - playerPos.y;
    return height;
}

void UAVExplosion::CalMulOffsetYClampByMapHeight() {
    // Needs the maxHeight of an earlier CalMapHeight: an offsetYMul of 20 under 9.5 of free height
    // becomes 9.5.
    tmpOffsetYMul = std::min(offsetYMul, maxHeight);
}

void UAVExplosion::DebugMaxy() {
    moveMaxY = std::max(moveMaxY, object().position().y);
}

// --- The last approach ------------------------------------------------------------------------------------

void UAVExplosion::UpdateBulletMove() {
    UpdateBulletPosition();
    UpdateRotation();
}

void UAVExplosion::UpdateBulletPosition() {
    if (distance(object().position(), bulletDes) > attackDistance) return;
    bullet->lookAt(bulletDes);
    bulletBackTimeCount += TimeScaleManager::ScaleDeltaTime();
    // The lerp starts from where the bullet is now, not from a stored start, while its share
    // grows, so the bullet closes in faster than a straight count would give.
    bullet->setLocalPosition(lerp(bullet->localPosition(), Vector3(), bulletBackTimeCount / bulletBackTime));
}

void UAVExplosion::UpdateRotation() {
    constexpr float kNear = 2, kCloseEnough = 2, kTurnRate = 1.25f;
    const Vector3 way = bulletDes - object().position();
    // Turns within the last 2 units alone, and stops once the heading is within 2 degrees.
    if (way.length() > kNear || angle(object().forward(), way) <= kCloseEnough) return;
    object().setRotation(slerp(object().rotation(), Quaternion::lookRotation(way),
                               kTurnRate * TimeScaleManager::ScaleDeltaTime()));
}

void UAVExplosion::OnChildStopzoneTriggerEnter() {
    constexpr float kEvades = 4;
    // Measured from stopPoint, not from the current bulletDes, so repeated triggers don't carry
    // the goal further and further away.
    bulletDes = stopPoint + strays.onUnitSphere() * kEvades;
}

}  // namespace QProject
