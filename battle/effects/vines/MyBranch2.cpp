/*
 * A vine is built by laying control points from the start to the path, along it and on to the end,
 * and winding each branch's nodes around the Bezier curve they define. Init() has to come first,
 * as it sets the path and makes the branches. After BeginMove() the branches grow by themselves,
 * while frame() reads the growth of the first one to place the tip, and reports the arrival once
 * it is complete.
 */
#include "battle/effects/vines/MyBranch2.h"

#include <cmath>

#include "engine/base/Random.h"
#include "engine/drawing/Material.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/path/Path.h"

namespace QProject {

// --- Building ---------------------------------------------------------------------------------------------

void MyBranch2::Init(int index, int /*number*/, float speedMove, const Handle<Path>& goLine,
                     const Vector3& start, const Vector3& end) {
    if (std::exchange(init, true)) return;
    Index = index;
    spline = goLine;
    // Only the size is settled here; the node positions are first read in CheckSplineChange().
    cacheSpinePos = List<Vector3>::filled(spline->nodeCount());
    const List<Vector3> way = ControlPoints(start, end);
    Random random(object().number());  // of its own: no other draw shall depend on a vine
    // The branches draw from one generator in turn, so each is strewn differently.
    for (int i = 0; i < Number; ++i) AddBranch(Coil(way, random), speedMove);
}

List<Vector3> MyBranch2::ControlPoints(const Vector3& start, const Vector3& end) const {
    const int steps = Steps();
    // With a resolution of 0.05 there are 20 steps; a start and end 10 apart give a stride of 0.5.
    const float stride = distance(start, end) / float(steps);
    List<Vector3> points = {start};
    const auto walkTowards = [&](const Vector3& goal) {
        constexpr float kShortest = 0.001f;  // with less it would never arrive
        while (stride > kShortest && distance(points.last(), goal) > stride)
            points.add(moveTowards(points.last(), goal, stride));
    };
    walkTowards(spline->positionAt(0));
    // With 20 steps this adds 18 points, from 0 to 17/18, and the path's end follows on its own.
    // With 2 steps the loop does not run, so nothing is divided by zero.
    for (int i = 0; i < steps - 2; ++i) points.add(spline->positionAt(float(i) / float(steps - 2)));
    points.add(spline->positionAt(1));
    walkTowards(end);
    points.add(end);
    return points;
}

List<IvyNode> MyBranch2::Coil(const List<Vector3>& way, Random& random) const {
    constexpr float kStraightShare = 0.45f, kJitter = 0.15f;
    // One rotation for all nodes: the coil's circles face along the straight line from first to
    // last point, even where the path bends.
    const Quaternion ahead = Quaternion::lookRotation(way.last() - way.first());
    List<IvyNode> coil;
    for (int j = 0; j < Steps(); ++j) {
        const float t = float(j) / float(Steps());
        // Halfway, with vivesTwist 5 and a flat curve of 1, this is 5 pi: two and a half turns.
        const float turn = 2 * kPi * t * curveTwist.evaluate(t) * vivesTwist + starAngle;
        const float strewn = animationCurve.evaluate(float(j) / float(std::max(spline->nodeCount(), 1)));
        // At a resolution of 0.05 the last node is at 0.95, a little short of the end.
        Vector3 position = CalculateBezierPoint(way, resolution * float(j));
        if (random.unit() > kStraightShare) position += random.insideUnitSphere() * kJitter;
        position +=
            ahead * Vector3{std::cos(turn), std::sin(turn), 0} * (radius * animationCurve.evaluate(t));
        position += random.insideUnitSphere() * (strewn * radius);
        coil.add({position, Vector3::up()});
    }
    return coil;
}

void MyBranch2::AddBranch(List<IvyNode> through, float speed) {
    const Handle<Branch> newBranch = branches.add(create("Branch ", &object())->add<Branch>());
    if (!branch) {
        branch = newBranch;
        nodes = through;
        for (const IvyNode& node : nodes) pos.add(node.position);
    }
    // The branch wants its nodes in its own space. The world positions have been copied above,
    // because the tip is computed from them.
    for (IvyNode& node : through) node.position = newBranch->object().toLocal(node.position);
    newBranch->Init(through, branchRadius, branchMaterial, remapSpeedCurve, speed);
    newBranch->SetCurrentAmount(Branch::MIN);
}

// Blends neighbours until one point is left: 0, 10, 20 at 0.5 become 5, 15 and then 10. The list
// is taken by value because it is overwritten. The work grows with the square of the number of
// points.
Vector3 MyBranch2::CalculateBezierPoint(List<Vector3> points, float t) {
    for (int left = points.size(); left > 1; --left) {
        for (int i = 0; i + 1 < left; ++i) points[i] = lerp(points[i], points[i + 1], t);
    }
    return points.empty() ? Vector3() : points.first();
}

bool MyBranch2::CheckSplineChange() {
    constexpr float kMovedSquared = 0.05f;
    bool hasChanged = cacheSpinePos.size() != spline->nodeCount();
    if (hasChanged) cacheSpinePos = List<Vector3>::filled(spline->nodeCount());
    for (int i = 0; i < cacheSpinePos.size(); ++i) {
        const Vector3 now = spline->nodePosition(i);
        // The limit is squared, so a node must move about 0.22 between two calls. Every node is
        // stored anew even after a change was found, so slow drift below the limit goes
        // unreported.
        if (squaredDistance(std::exchange(cacheSpinePos[i], now), now) > kMovedSquared) hasChanged = true;
    }
    return hasChanged;
}

// --- Moving -----------------------------------------------------------------------------------------------

void MyBranch2::BeginMove(float speed) {
    for (const Handle<Branch>& one : branches) {
        if (one) one->BeginMove(speed);
    }
    moving = true;
    if (!pos.empty()) SimulateMovingPoint = pos.first();
}

void MyBranch2::CancelMove() {
    // Without this, frame() could still announce an arrival while the branches draw back.
    moving = false;
    for (const Handle<Branch>& one : branches) {
        if (one) one->Retract();
    }
}

void MyBranch2::Hide() {
    for (const Handle<Branch>& one : branches) {
        if (one) one->Hide();
    }
}

/// One that has lost its branch arrives at once, so that nobody waits for it.
void MyBranch2::frame() {
    if (!moving) return;
    if (branch) SimulateMovingPoint = CalculateBezierPoint(pos, branch->PercentageMove());
    if (branch && branch->PercentageMove() < 1) return;
    // Cleared before the event, so a listener that asks IsMoving() gets false. The branches are
    // hidden after the listeners have run.
    moving = false;
    FinishedMove.raise(Index);
    Hide();
}

DESCRIBE(MyBranch2, Component) {
    FIELDS(Index, Number, branchRadius, branchMaterial, resolution, radius, vivesTwist, starAngle,
           animationCurve, curveTwist, remapSpeedCurve);
}

}  // namespace QProject
