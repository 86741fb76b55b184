#pragma once

#include "battle/effects/vines/Branch.h"
#include "engine/base/Event.h"

namespace engine {
class Path;
class Random;
}  // namespace engine

namespace QProject {

/// A vine that creeps along a path to its goal: branches that coil around the way, and a tip that somebody
/// can follow. Built once, it can grow and draw back any number of times.
class MyBranch2 : public Component {
public:
    // Authored.
    int Number = 1;  ///< of branches
    float branchRadius = 0.1f;
    Handle<Material> branchMaterial;
    float resolution = 0.05f;  ///< share of the way from one node to the next
    float radius = 2;          ///< of the coil
    float vivesTwist = 5;      ///< its turns
    float starAngle = 0;       ///< where it begins, in radians
    // Over the length, from 0 to 1.
    Curve animationCurve;  ///< width of the coil, and how far nodes are strewn
    Curve curveTwist = Curve::constant(1);
    Curve remapSpeedCurve = Curve::constant(1);

    int Index = 0;
    Event<int> FinishedMove;      ///< with its index, when the tip arrives
    Vector3 SimulateMovingPoint;  ///< the tip, in the world
    List<Handle<Branch>> branches;
    Handle<Branch> branch;  ///< the first, whose growth moves the tip
    List<IvyNode> nodes;    ///< of the first, in the world

    /// From the start to the path, along it, and on to the end. A second call does nothing.
    void Init(int index, int number, float speedMove, const Handle<Path>& goLine, const Vector3& start,
              const Vector3& end);
    void BeginMove(float speed);
    void CancelMove();  ///< draws back from where it is
    void Hide();
    bool IsMoving() const { return moving; }

    bool CheckSplineChange();  ///< since it was last asked
    static Vector3 CalculateBezierPoint(List<Vector3> points, float t);
    static float map(float s, float a1, float a2, float b1, float b2) {
        return (s - a1) * (b2 - b1) / (a2 - a1) + b1;
    }

    void frame() override;

private:
    int Steps() const { return int(1 / resolution); }
    List<Vector3> ControlPoints(const Vector3& start, const Vector3& end) const;
    List<IvyNode> Coil(const List<Vector3>& way, Random& random) const;
    void AddBranch(List<IvyNode> through, float speed);

    Handle<Path> spline;
    List<Vector3> cacheSpinePos;
    List<Vector3> pos;  ///< the tip's way
    bool init = false, moving = false;
};

}  // namespace QProject
