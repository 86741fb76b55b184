/*
 * Moves and draws one ray of the beam gun and deals its harm. A wandering ray turns towards random
 * directions in UpdateDir and is drawn by FreeUpdate. On a zombie, RovivuUpdate picks a part,
 * bends the ray to it and on a damage frame hands it to Behit. Between such states StartTransition
 * notes where the ray ended, and DrawTransition slides it to its new place over the next frames.
 * All of them end in one of the two Draw methods, which also place the glow at the tip.
 */
#include "battle/weapons/special/beam/BrokenThorRayBase.h"

#include <algorithm>
#include <cmath>

#include "battle/player/PlayerController.h"
#include "battle/shots/FastCollider.h"
#include "battle/shots/Shot.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/special/BrokenThorController.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/QDefine.h"
#include "core/util/QUtil.h"
#include "engine/base/Random.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/object/World.h"
#include "engine/physics/Physics.h"
#include "engine/time/Clock.h"
#include "flow/battle/ControlResult.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/Materials.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {

// The effect must carry a LineRenderer and have the glow as its first child. The copy starts
// inactive and far away, so that it can't be seen before its first drawing.
BrokenThorRayBase::BrokenThorRayBase(BrokenThorController& owner, const Handle<SceneObject>& effect,
                                     float maxDist, const Handle<PlayerController>& player)
    : brokenThor(owner), player(player), obj(world().copy(effect, player->gun->object())), maxDist(maxDist) {
    constexpr float kOutOfSight = -1000;
    obj->setActive(false);
    obj->place(Vector3::one() * kOutOfSight, Quaternion::identity());
    lineRenderer = obj->component<LineRenderer>();
    pointGlow = obj->child(0);
}

void BrokenThorRayBase::SetActive(bool active) {
    // The object is touched only when the state changes, so this may be called in every frame.
    if (std::exchange(IsActive, active) != active && obj) obj->setActive(active);
}

void BrokenThorRayBase::Destroy() {
    destroy(obj);
}

void BrokenThorRayBase::UpdateWidth(float width) {
    lineRenderer->width = width;
}

// --- Wandering --------------------------------------------------------------------------------------------

void BrokenThorRayBase::FreeUpdate(const Vector3& start) {
    const Points points = GetPointData(start);
    Draw(start, points.middle, points.end);
    CollisionPoint = points.end;
}

/// The farther it has to turn, the faster it does.
void BrokenThorRayBase::UpdateDir(bool forced) {
    constexpr float kSpeed = 4.5f, kLeastAngle = 10, kArrived = 0.9999f;
    // The angle is in degrees: at 90 the ray turns 4.5 * 90 / 180 = 2.25 radians a second. The
    // floor of 10 keeps it at 0.25 or more, or it would creep ever more slowly and hardly arrive.
    const float radians = TimeScaleManager::ScaleDeltaTime() * kSpeed *
                          std::max(angle(firstDir, firstTargetDir), kLeastAngle) / 180;
    firstDir = rotateTowards(firstDir, firstTargetDir, radians * kDegreesPerRadian);
    // Within about 0.8 degrees it counts as arrived, snaps to the target and draws a new one.
    // `forced` does so at once from any angle.
    if (!forced && dot(firstDir, firstTargetDir) <= kArrived) return;
    firstDir = firstTargetDir;
    Randomize();
    lastOrigin.reset();
}

void BrokenThorRayBase::Aim(float pitch, float yaw) {
    const float roll = sharedRandom().range(-180.0f, 180.0f);
    firstTargetDir = TransformFirstDirectionToWorld(Quaternion::euler(pitch, yaw, 0) * Vector3::forward());
    // The roll spins a vector at right angles to forward, so the second direction can point to any
    // side.
    secondDir = TransformSecondDirectionToWorld(Quaternion::euler(0, 0, roll) * Vector3::down());
}

float BrokenThorRayBase::SignedAngle(float least, float most) {
    const float size = sharedRandom().range(least, most);
    // The sign is drawn apart from the size, so 20 to 40 gives 20 to 40 or -40 to -20 and nothing
    // near zero.
    return sharedRandom().below(2) == 1 ? size : -size;
}

float BrokenThorRayBase::AnyLength() const {
    constexpr float kShortest = 0.6f;
    // A maxDist of 5 gives lengths from 3 to 5.
    return maxDist * sharedRandom().range(kShortest, 1.0f);
}

std::optional<Vector3> BrokenThorRayBase::Probe(const Vector3& from, const Vector3& direction, float length) {
    // Only walls stop the ray; no value means that the way is free for the whole length.
    const auto hit = physics().ray(from, direction, length, QDefine::WallLayerMask);
    return hit ? std::optional(hit->point) : std::nullopt;
}

// --- On a zombie ------------------------------------------------------------------------------------------

void BrokenThorRayBase::SetupDamTime(float offset) {
    // The offset shifts this ray's first harm, so that several rays need not strike in the same
    // frame.
    nextTimeCauseDmg = clock().timeSinceSceneLoad() + brokenThor.FireRate() + offset;
}

bool BrokenThorRayBase::CanCauseDmg() {
    if (clock().timeSinceSceneLoad() <= nextTimeCauseDmg) return false;
    // A true answer starts the next wait, counted from now, so ask only when the harm will follow.
    SetupDamTime(0);
    return true;
}

/// Any that can be hit; the zombie's last collider only when there is no other.
Handle<RovivuPartDetectOnHit> BrokenThorRayBase::PickPart() const {
    Handle<RovivuPartDetectOnHit> picked;
    int usable = 0;
    for (const Handle<FastCollider>& collider : rovivu->fastColliders) {
        if (!collider || !collider->object().isActive()) continue;
        if (usable > 0 && collider == rovivu->fastColliders.last()) break;
        const auto part = collider->object().component<RovivuPartDetectOnHit>();
        // Picks evenly in one pass without a list: the first part is taken for certain, the second
        // replaces it with a chance of 1/2, the third with 1/3. Each of three thus ends with 1/3.
        if (part && sharedRandom().below(++usable) == 0) picked = part;
    }
    return picked;
}

Handle<RovivuPartDetectOnHit> BrokenThorRayBase::RovivuUpdate(const Vector3& origin, bool isDamageFrame) {
    constexpr float kLongest = 100, kHeight = 0.75f;
    // A part is picked anew on every call, which makes the ray leap about the body. With no part,
    // or one more than 100 away, the ray shrinks to its origin; the part is still returned and can
    // still be harmed.
    const Handle<RovivuPartDetectOnHit> part = rovivu->CanAffect() ? PickPart() : nullptr;
    Vector3 end = part ? part->object().position() : origin;
    if (distance(origin, end) > kLongest) end = origin;
    Draw(origin, CalMidPoint(origin, end, kHeight), end);
    if (isDamageFrame) Behit(origin, part, false, false);
    return part;
}

void BrokenThorRayBase::Behit(const Vector3& origin, const Handle<RovivuPartDetectOnHit>& part, bool isFocus,
                              bool powerFirstBullet) {
    constexpr float kLift = 25, kAside = 0.25f;
    constexpr Color kScorched = {0.745f, 0.2328125f, 0, 1};
    const Handle<RovivuBase> zombie = part ? part->rovivuBase : nullptr;
    // Nothing is counted or played for a missing part or a zombie that is already dead.
    if (!zombie || zombie->isDead()) return;
    const Vector3 point = part->object().position();
    const Vector3 level = (origin - point).withY(0).normalized();
    // The direction points from the part back to the gun, level at first, then tilted up by 25
    // degrees and nudged to a random side.
    const Vector3 lifted = Quaternion::angleAxis(kLift, cross(level, Vector3::up())) * level;
    const float aside = sharedRandom().unit() < 0.5f ? kAside : -kAside;
    ++ControlResult::hitBulletCount();
    Shot shot;
    shot.player = player;
    shot.gunType = GunType::BrokenThor;
    shot.powerFirstBullet = powerFirstBullet;
    shot.dameDealer = player->gun;
    part->BeHit(shot, point, (lifted + cross(lifted, Vector3::up()) * aside).normalized());
    brokenThor.PlayRovivuBehitSound(zombie, isFocus);
    // It was alive above, so being dead here means that it died during this hit.
    if (zombie->isDead()) zombie->materials.SetColor(kScorched);
}

// --- Transitions ------------------------------------------------------------------------------------------

void BrokenThorRayBase::StartTransition(const Vector3& fromEnd) {
    isTransition = true;
    transitionTime = 0;
    endPointTransitionStart = fromEnd;
    // Clearing the target makes the first DrawTransition work out a new one.
    endPointTransitionEnd.reset();
}

void BrokenThorRayBase::StopTransition() {
    isTransition = false;
    transitionTime = 0;
}

float BrokenThorRayBase::TransitionShare() const {
    // The inner clamp is for a time that has run past 1, the outer one for curves that overshoot.
    return clamp01(ease(easeAction, clamp01(transitionTime)));
}

void BrokenThorRayBase::AdvanceTransition() {
    constexpr float kSpeed = 5;
    // The check comes before the step, so the frame after the time passes 1 is still drawn at the
    // full share. At speed 5 the slide takes about 0.2 scaled seconds.
    if (transitionTime >= 1) isTransition = false;
    transitionTime += TimeScaleManager::ScaleDeltaTime() * kSpeed;
}

void BrokenThorRayBase::DrawTransition(const Vector3& firstStart, const Vector3& secondStart) {
    // The target end is worked out once and then held, while both starts may follow the moving
    // gun.
    if (!endPointTransitionEnd) endPointTransitionEnd = GetPointData(secondStart).end;
    const float share = TransitionShare();
    const Vector3 start = mix(firstStart, secondStart, share);
    const Vector3 end = mix(endPointTransitionStart, *endPointTransitionEnd, share);
    Draw(start, Ahead(start, end), end);
    AdvanceTransition();
}

Vector3 BrokenThorRayBase::Ahead(const Vector3& start, const Vector3& end) const {
    // The middle point lies straight ahead of the start, as far on as the end: with forward along
    // z and the end at (3, 0, 10) from the start, it is (0, 0, 10). The ray so leaves the muzzle
    // straight and bends later.
    return start + projectOnLine(end - start, brokenThor.PlayerForward);
}

// --- Drawing ----------------------------------------------------------------------------------------------

Vector3 BrokenThorRayBase::Jitter(float size) {
    Random& random = sharedRandom();
    const float x = random.range(-size, size), y = random.range(-size, size), z = random.range(-size, size);
    return {x, y, z};
}

/// Calm at both ends, wildest in the middle.
void BrokenThorRayBase::Draw(const Vector3& origin, const Vector3& middle, const Vector3& end) {
    constexpr int kPoints = 20;
    constexpr float kLast = kPoints - 1, kJitter = 0.01f;
    lineRenderer->setCount(kPoints);
    for (int i = 0; i < kPoints; ++i) {
        const Vector3 point = QUtil::CalculateQuadraticBezierPoint(float(i) / kLast, origin, middle, end);
        // Points 0 and 19 stay exact, while 9 and 10 move by up to 0.09 on each axis.
        lineRenderer->setPoint(i, point + Jitter(kJitter * std::min(float(i), kLast - float(i))));
    }
    pointGlow->setPosition(end);
}

void BrokenThorRayBase::Draw(const List<Vector3>& path) {
    constexpr float kJitter = 0.05f, kAtTheEnd = 0.75f;
    lineRenderer->setCount(path.size());
    Vector3 point;
    for (int i = 0; i < path.size(); ++i) {
        // The first point stays on the muzzle, and the last one trembles less than those between.
        point = path[i] + Jitter(kJitter * (i == path.size() - 1 ? kAtTheEnd : i == 0 ? 0 : 1));
        lineRenderer->setPoint(i, point);
    }
    // The glow takes the last point with its jitter, so that it stays on the drawn tip.
    pointGlow->setPosition(point);
}

Vector3 BrokenThorRayBase::CalMidPoint(const Vector3& origin, const Vector3& end, float height) {
    constexpr float kBeforeEnd = 0.1f;
    const Vector3 along = (end - origin).normalized();
    // The vector is at right angles to the ray and is spun about it by a random angle, so the bow
    // goes to any side. It is shorter the steeper the ray: a level one bows by the whole height, a
    // vertical one not at all.
    const Vector3 aside = Quaternion::angleAxis(float(sharedRandom().below(360)), along) *
                          cross(along, cross(along, Vector3::up()));
    return (origin + end - along * kBeforeEnd) / 2 + aside * height;
}

}  // namespace QProject
