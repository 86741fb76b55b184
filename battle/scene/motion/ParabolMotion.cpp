/*
 * Moves an object along a chain of parabolas laid through the descendants of a root. Building the
 * chain sorts the points by name and makes room for the parabolas; RefreshTransforms then reads
 * the positions and works out the shapes and durations, so it has to run before a position is
 * asked for. FollowParabola does that and rewinds the clock. From then on frame() adds the time
 * passed, finds the parabola for that time and turns the share of its duration into a place on it.
 */
#include "battle/scene/motion/ParabolMotion.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"

namespace QProject {

namespace {

// Goes depth first, a parent before its children. That order is what decides between points of
// equal name later on.
void AddDescendants(const SceneObject& above, List<Handle<SceneObject>>& found) {
    for (SceneObject* child : above.childPointers()) {
        found.add(child);
        AddDescendants(*child, found);
    }
}

}  // namespace

// --- One parabola -----------------------------------------------------------------------------------------

ParabolMotion::Parabola2D::Parabola2D(float a, float b, float c, float length)
    : a(a), b(b), c(c), Length(length) {
    setMetadata();
}

ParabolMotion::Parabola2D::Parabola2D(Vector2 first, Vector2 second, Vector2 third) {
    constexpr float kNudge = 1e-5f;
    // The product is zero as soon as two of the x are equal, which would divide by zero below. The
    // three nudges differ, so that equal x move apart.
    if ((third.x - second.x) * (first.x - second.x) * (first.x - third.x) == 0) {
        first.x += kNudge;
        second.x += 2 * kNudge;
        third.x += 3 * kNudge;
    }
    // The slopes of the two chords give the coefficients. Through (0,0), (1,1), (2,0) they are 1
    // and -1, so a = -2 / 2 = -1, b = 1 + 1 = 2 and c = 0, with the vertex at (1,1).
    const float firstSlope = (second.y - first.y) / (second.x - first.x);
    const float secondSlope = (third.y - second.y) / (third.x - second.x);
    a = (secondSlope - firstSlope) / (third.x - first.x);
    b = firstSlope - a * (first.x + second.x);
    c = first.y - (a * first.x + b) * first.x;
    Length = distance(first, third);
    setMetadata();
}

void ParabolMotion::Parabola2D::setMetadata() {
    const float x = a != 0 ? -b / (2 * a) : 0;
    E = {x, f(x)};
}

void ParabolMotion::Parabola3D::Set(const Vector3& start, const Vector3& over, const Vector3& end) {
    constexpr float kAboveEachOther = 0.1f;
    A = start, B = over, C = end;
    // Heights are left out here, and both gaps must be small. If just one of them is, the points
    // still span a line over the ground and the usual case applies.
    tooClose = (A - B).withY(0).length() < kAboveEachOther && (B - C).withY(0).length() < kAboveEachOther;
    Length = distance(A, B) + distance(B, C);
    if (tooClose) {
        const auto upTo = [&](const Vector3& point) { return A.y <= point.y ? 1.0f : -1.0f; };
        // The profile runs over x from 0 to 2 here instead of over metres, which is why
        // GetPositionAtLength doubles the share in this case.
        parabola2D = {{0, 0}, {1, upTo(B) * distance((A + C) / 2, B)}, {2, upTo(C) * distance(A, C)}};
        h = Vector3::up();
    } else {
        // The profile is measured from the straight line A to C: zero at both ends, and at the
        // foot of B as high as B is away from the line. The arc therefore leans whichever way B
        // lies, not just upwards.
        const Vector3 foot = ClosestPointInLine(A, (C - A).normalized(), B);
        parabola2D = {{0, 0}, {distance(A, foot), distance(B, foot)}, {distance(A, C), 0}};
        h = (B - foot).normalized() * parabola2D.E.y;
    }
}

Vector3 ParabolMotion::Parabola3D::GetPositionAtLength(float length) const {
    const float share = Length > 0 ? length / Length : 0;
    // A place on the straight line plus the rise there; h gives just the direction. For A (0,0,0),
    // B (1,1,0), C (2,0,0) the Length is about 2.83; half of it is share 0.5, x = 1 and a rise of
    // 1, which is B.
    const Vector3 place =
        mix(A, C, share) + h.normalized() * parabola2D.f(share * (tooClose ? 2 : distance(A, C)));
    return tooClose ? A.withY(place.y) : place;
}

Vector3 ParabolMotion::Parabola3D::getHighestPoint() const {
    const float length = parabola2D.Length;
    const Parabola2D tilted(parabola2D.a, parabola2D.b + (C.y - A.y) / length, parabola2D.c + A.y - C.y,
                            length);
    return mix(A, C, tilted.E.x / length).withY(tilted.E.y);
}

// --- The chain --------------------------------------------------------------------------------------------

ParabolMotion::ParabolaFly::ParabolaFly(const SceneObject& root) {
    AddDescendants(root, Points);
    // Stable, so that points with equal names keep the order in which they were found.
    std::stable_sort(Points.begin(), Points.end(),
                     [](const auto& a, const auto& b) { return compareForPeople(a->name(), b->name()) < 0; });
    // Neighbours share a point: the end of one parabola is the start of the next. Five points give
    // two parabolas, 0-1-2 and 2-3-4. An empty root is refused here too, as zero is even.
    if (Points.size() % 2 == 0) throw std::invalid_argument("ParabolaRoot needs odd number of points");
    for (int i = 0; i < Points.size() / 2; ++i) {
        parabolas.add({});
        partDuration.add(0);
    }
}

void ParabolMotion::ParabolaFly::RefreshTransforms(float speed) {
    completeDuration = 0;
    for (int i = 0; i < parabolas.size(); ++i) {
        parabolas[i].Set(Points[2 * i]->position(), Points[2 * i + 1]->position(),
                         Points[2 * i + 2]->position());
        // A speed of zero or less counts as 1, which keeps the division valid. A Length of 6 at
        // speed 2 takes 3 seconds.
        partDuration[i] = parabolas[i].Length / (speed > 0 ? speed : 1);
        completeDuration += partDuration[i];
    }
}

// Takes off the durations one after another until the rest fits. With parts of 2 and 3 seconds,
// time 4 gives index 1 and 2 seconds inside it, while time 2 still belongs to index 0. The last
// parabola takes whatever is left, so the index stays in range.
ParabolMotion::ParabolaFly::Moment ParabolMotion::ParabolaFly::GetParabolaIndexAtTime(float time) const {
    Moment moment{0, time};
    while (moment.index < parabolas.size() - 1 && partDuration[moment.index] < moment.time) {
        moment.time -= partDuration[moment.index++];
    }
    return moment;
}

Vector3 ParabolMotion::ParabolaFly::GetPositionAtTime(float time) const {
    const auto [index, inside] = GetParabolaIndexAtTime(time);
    const float share = partDuration[index] > 0 ? inside / partDuration[index] : 0;
    return parabolas[index].GetPositionAtLength(share * parabolas[index].Length);
}

// --- Following it -----------------------------------------------------------------------------------------

void ParabolMotion::started() {
    // The set of points is fixed here. Their positions are read again at each FollowParabola, so
    // points may move between runs, but objects added below the root later are not taken in.
    parabolaFly.emplace(*ParabolaRoot);
    if (Autostart) FollowParabola();
}

void ParabolMotion::FollowParabola() {
    RefreshTransforms(Speed);
    animationTime = 0;
    object().setPosition(getPoints().first()->position());
    Animation = true;
}

void ParabolMotion::frame() {
    // Cleared before the early return, so the flag cannot outlast its frame when the motion stops.
    nextParbola = false;
    if (!Animation || !parabolaFly) return;
    if (animationTime < GetDuration()) {
        const int before = parabolaFly->GetParabolaIndexAtTime(animationTime).index;
        animationTime += clock().deltaTime();
        object().setPosition(GetPositionAtTime(animationTime));
        nextParbola = parabolaFly->GetParabolaIndexAtTime(animationTime).index != before;
    } else {
        // StopFollow sets this same time, so a stopped motion also lands here in its next frame
        // and Animation goes off then, not at once.
        animationTime = kOver;
        Animation = false;
    }
}

float ParabolMotion::DistanceToLine(const Vector3& origin, const Vector3& direction, const Vector3& point) {
    // The length of the cross product is the distance only for a direction of length 1; a
    // direction twice as long would double it.
    return cross(direction, point - origin).length();
}

Vector3 ParabolMotion::ClosestPointInLine(const Vector3& origin, const Vector3& direction,
                                          const Vector3& point) {
    return origin + direction * dot(point - origin, direction);
}

DESCRIBE(ParabolMotion, Component) {
    FIELDS(Speed, ParabolaRoot, Autostart, Animation);
    OPERATIONS(FollowParabola, StopFollow);
}

}  // namespace QProject
