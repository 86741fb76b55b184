/*
 * Draws one ray from the muzzle in two modes. While the gun is idle, `Update(origin)` lets it
 * slide, wander or lie on a zombie; while the rays are focused, the other `Update` draws it to the
 * common point or along a slide path. Both take the damage tick first and only then choose what to
 * draw. A sub ray serves as its reflection off a wall. `CollisionPoint`, here and in the sub ray,
 * links the modes: it is stored while a ray lies on something and read when its end has to slide
 * elsewhere.
 */
#include "battle/weapons/special/beam/BrokenThorRayMain.h"

#include "battle/player/PlayerController.h"
#include "battle/weapons/special/BrokenThorController.h"
#include "core/TimeScaleManager.h"
#include "engine/base/Random.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {

BrokenThorRayMain::BrokenThorRayMain(BrokenThorController& owner, const Handle<SceneObject>& effect,
                                     float maxDist, const Handle<PlayerController>& player)
    : BrokenThorRayBase(owner, effect, maxDist, player), sub(owner, effect, maxDist, player) {
    // The virtual `Randomize` already resolves to this class here, since the base and `sub` are
    // built before the body runs.
    Reset();
}

void BrokenThorRayMain::Reset() {
    StopTransition();
    Randomize();
    // `Randomize` picks the direction to turn to; copying it lets the ray start there instead of
    // swinging over from an old one.
    firstDir = firstTargetDir;
}

// --- Idle -------------------------------------------------------------------------------------------------

void BrokenThorRayMain::Update(const Vector3& origin) {
    // Asked before branching, so a tick that falls into a slide or a free frame is used up and
    // doesn't hurt a zombie late.
    const bool isDamageFrame = CanCauseDmg();
    if (isTransition) {
        DrawTransition(origin, origin);
        sub.Deactivate();
    } else if (!rovivu) {
        FreeUpdate(origin);
    } else if (const auto part = RovivuUpdate(origin, isDamageFrame)) {
        // `SetupTransition` starts from the sub ray's end, so a ray that lets go of a zombie
        // slides away from that zombie.
        sub.CollisionPoint = part->object().position();
    }
}

Vector3 BrokenThorRayMain::TransformFirstDirectionToWorld(const Vector3& direction) const {
    return player->object().directionToWorld(direction);
}

Vector3 BrokenThorRayMain::TransformSecondDirectionToWorld(const Vector3& direction) const {
    // Takes only the player's yaw, so the second leg doesn't tilt when the player looks up or
    // down; the first leg does.
    return Quaternion::euler(0, player->object().eulerAngles().y, 0) * direction;
}

bool BrokenThorRayMain::CheckDist() const {
    constexpr float kMargin = 2;
    // With a `maxDist` of 10, an object nearer than 12 counts as a wall ahead.
    return brokenThor.DistanceToNearObject < maxDist + kMargin;
}

bool BrokenThorRayMain::CheckRandomizeCond() const {
    constexpr float kAhead = 0.96f;
    const Vector3& forward = brokenThor.PlayerForward;
    // A cosine of 0.96 is about 16 degrees. Both the present and the target direction have to stay
    // within that of the player's forward; close to a wall the test is off.
    return !CheckDist() && (dot(firstTargetDir, forward) < kAhead || dot(firstDir, forward) < kAhead);
}

/// Nearly level; before a wall shorter, and far up and down.
void BrokenThorRayMain::Randomize() {
    constexpr float kShareToWall = 0.6f, kWidestYaw = 45;
    // A wall 5 away gives a first leg of 3, so the bend lies in front of it.
    dist = CheckDist() ? brokenThor.DistanceToNearObject * kShareToWall : AnyLength();
    const float pitch = CheckDist() ? SignedAngle(0, 70) : SignedAngle(3, 4);
    Aim(pitch, sharedRandom().range(-kWidestYaw, kWidestYaw));
}

// Tries three probes in turn: along the first leg, up to 4 on from its end, then up to 10 straight
// down. If the first one hits, the middle is halfway to the hit; if none does, the ray ends in the
// air.
BrokenThorRayMain::Points BrokenThorRayMain::Legs() {
    constexpr float kSecondLeg = 4, kLastLeg = 10;
    const Vector3& from = brokenThor.PlayerPos;
    if (const auto hit = Probe(from, firstDir, dist)) return {(from + *hit) / 2, *hit};
    const Vector3 middle = from + firstDir * dist;
    if (const auto hit = Probe(middle, secondDir, kSecondLeg)) return {middle, *hit};
    // Stored in the member, so later frames probe downwards from the middle until the ray is aimed
    // anew.
    secondDir = Vector3::down();
    return {middle, Probe(middle, secondDir, kLastLeg).value_or(middle + secondDir * kLastLeg)};
}

BrokenThorRayMain::Points BrokenThorRayMain::GetPointData(const Vector3& /*start*/) {
    constexpr float kLeftBehind = 0.85f;  // by a player who turns
    UpdateDir(false);
    const Points points = Legs();
    const Vector3 heading = (points.middle - brokenThor.PlayerPos).withY(0).normalized();
    // Compared without height, so only turning counts: 0.85 is about 32 degrees. The new aim shows
    // from the next frame, as this frame's points are already found.
    if (dot(heading, brokenThor.PlayerForward.withY(0).normalized()) < kLeftBehind) UpdateDir(true);
    return points;
}

// --- Focused ----------------------------------------------------------------------------------------------

void BrokenThorRayMain::Update(const Focus& focus, const List<Vector3>& slidePath, int index) {
    constexpr float kOneAfterOther = 1.0f / 80;
    const bool isStraight = brokenThor.IsStraight();
    if (focus.mayTransition && !isTransition && isStraight) {
        isTransition = true;
        // Staggers the rays: index 0 starts at once, index 4 at -0.05 and so waits until its time
        // has risen to 0.
        transitionTime = -float(index) * kOneAfterOther;
        easeAction = Easing::InCirc;
    }
    const bool isDamageFrame = CanCauseDmg();
    isStraight ? DrawStraight(focus, index) : Draw(slidePath);
    // During a straight slide the ray does no harm, and `CollisionPoint` has to stay as it is
    // because `DrawStraight` mixes from it.
    if (!focus.part || (isStraight && isTransition)) return;
    if (isDamageFrame) Behit(focus.origin, focus.part, true, focus.powerFirstBullet);
    if (focus.part) CollisionPoint = focus.part->object().position();
}

void BrokenThorRayMain::DrawStraight(const Focus& focus, int index) {
    constexpr float kTwist = 20, kAround = 0.1f, kHeight = 0.5f;
    Vector3 end = focus.des;
    if (isTransition) {
        end = mix(CollisionPoint, end, TransitionShare());
        // May end the slide, which is why `isTransition` is tested again below.
        AdvanceTransition();
    }
    if (isTransition) return Draw(focus.origin, Ahead(focus.origin, end), end);
    // Spreads the rays around the beam. With 10 rays, index 5 and a scaled frame time of 0.02 this
    // is 36 * 5 * 0.02 * 20 = 72 degrees.
    const float degrees =
        360.0f / float(brokenThor.NumOfRay) * float(index) * TimeScaleManager::ScaleDeltaTime() * kTwist;
    const Vector3 around = Quaternion::angleAxis(degrees, brokenThor.PlayerForward) * Vector3::down();
    const float height = sharedRandom().range(-kHeight, kHeight);
    Draw(focus.origin, CalMidPoint(focus.origin + around * kAround, end, height), end);
}

void BrokenThorRayMain::Reflect(bool mayTransition, const Vector3& normal) {
    if (!isTransition) sub.Reflect(mayTransition, normal, CollisionPoint);
}

void BrokenThorRayMain::UpdateSub(const Vector3& firePoint, const Vector3& reflectPoint) {
    if (sub.IsActive) sub.Update(firePoint, reflectPoint);
}

void BrokenThorRayMain::RemoveReflect(bool immediately) {
    // The sub ray stays shown on this path; the idle `Update` hides it when it draws the slide.
    if (!immediately) return SetupTransition();
    sub.StopTransition();
    sub.Deactivate();
}

void BrokenThorRayMain::SetupTransition() {
    StartTransition(sub.CollisionPoint);
    easeAction = Easing::OutCirc;
}

void BrokenThorRayMain::SetupTransitionFromRovivu() {
    SetupTransition();
    sub.Deactivate();
    // Replaces the start that `SetupTransition` chose with the zombie's present place. Without a
    // zombie or part the last `CollisionPoint` serves.
    if (const auto part = rovivu ? PickPart() : nullptr) CollisionPoint = part->object().position();
    StartTransition(CollisionPoint);
}

}  // namespace QProject
