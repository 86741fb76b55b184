/*
 * Draws the part of a focused ray that a wall throws back. `Reflect` stores the wall's normal and,
 * if the ray is hidden, shows and aims it; `Update` then slides it, lays it on a zombie or lets it
 * wander. A wandering ray is computed from `lastOrigin`, an anchor that stays put while the
 * reflection point moves a little, so its end holds still until the drift grows too large.
 */
#include "battle/weapons/special/beam/BrokenThorSub.h"

#include "battle/player/PlayerController.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Random.h"
#include "engine/drawing/LineRenderer.h"
#include "zombies/RovivuBase.h"

namespace QProject {

void BrokenThorSub::Reflect(bool mayTransition, const Vector3& wallNormal, const Vector3& mainEnd) {
    normal = wallNormal;
    quat = Quaternion::fromTo(Vector3::forward(), normal);
    // A ray already shown takes over the new normal but keeps its aim and its slide.
    if (IsActive) return;
    Activate();
    // Zero tells `Randomize` to skip its turn limit, as there is no earlier direction to turn
    // from.
    firstDir = {};
    Randomize();
    firstDir = firstTargetDir;
    if (mayTransition) StartTransition(mainEnd);
    // Makes `GetPointData` anchor the ray at the new reflection point.
    lastOrigin.reset();
}

void BrokenThorSub::Update(const Vector3& firePoint, const Vector3& origin) {
    constexpr float kUnseen = 5, kFullySeen = 20;  // near the player it would dazzle
    const bool isDamageFrame = CanCauseDmg();
    // Fades by distance from the player: 0 at 5, one half at 12.5, full at 20.
    const float seen = inverseLerp(kUnseen, kFullySeen,
                                   distance(QSystem::instance()->state.player->object().position(), origin));
    const Color color = {seen, seen, seen, seen};
    lineRenderer->setColors(color, color);
    if (isTransition) {
        DrawTransition(firePoint, origin);
    } else if (rovivu) {
        RovivuUpdate(origin, isDamageFrame);
    } else {
        FreeUpdate(origin);
    }
}

void BrokenThorSub::Randomize() {
    constexpr float kLeast = 10, kMost = 80, kWidestTurn = 30;
    constexpr int kLeastBack = 10, kMostBack = 59;
    dist = AnyLength();
    const float pitch = SignedAngle(kLeast, kMost);
    Aim(pitch, SignedAngle(kLeast, kMost));
    // Keeps the new target within `kWidestTurn` of the present direction, so a wandering ray
    // doesn't whip around.
    if (firstDir != Vector3::zero()) firstTargetDir = rotateTowards(firstDir, firstTargetDir, kWidestTurn);
    reflAngle = sharedRandom().range(kLeastBack, kMostBack + 1);
}

BrokenThorSub::Points BrokenThorSub::Legs(const Vector3& from) const {
    constexpr float kSecondLeg = 4, kLastLeg = 10;
    if (const auto hit = Probe(from, firstDir, dist)) return {(from + *hit) / 2, *hit};
    const Vector3 middle = from + firstDir * dist;
    if (const auto hit = Probe(middle, secondDir, kSecondLeg)) return {(from + *hit) / 2, *hit};
    // Heads back to the wall: the reversed normal, tilted by `reflAngle` in the plane of the first
    // leg and the normal.
    const Vector3 back = Quaternion::angleAxis(float(reflAngle), cross(firstDir, normal)) * -normal;
    return {middle, Probe(middle, back, kLastLeg).value_or(middle + back * kLastLeg)};
}

BrokenThorSub::Points BrokenThorSub::GetPointData(const Vector3& start) {
    constexpr float kStretch = 1.25f, kMostDrift = 2, kLongest = 5;
    if (!lastOrigin) lastOrigin = start;
    const Vector3 from = *lastOrigin;
    UpdateDir(false);
    Points points = Legs(from);
    // With a `dist` of 4, an end more than 5 from the start is pulled in to 4 and the middle to 2,
    // each along its own direction.
    if (distance(start, points.end) > kStretch * dist) {
        points.end = start + (points.end - start).normalized() * dist;
        points.middle = start + (points.middle - start).normalized() * (dist / 2);
    }
    // Aims anew once the reflection point has drifted more than 2 from the anchor or the end is
    // over 5 away. This frame still draws the old points.
    if (distance(start, from) > kMostDrift || distance(start, points.end) > kLongest) UpdateDir(true);
    return points;
}

}  // namespace QProject
