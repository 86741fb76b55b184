/*
 * Prices steps between grid places in space for the path search, and estimates the way left by the
 * straight line.
 */
#include "core/pathfinding/Node3D.h"

namespace QProject {

using namespace engine;

namespace {

// The cast is unchecked: every node of such a graph must be a Node3D.
const Vector3& PointOf(const AlgorithmFindPath::NodeBase* node) {
    return static_cast<const Node3D*>(node)->Point;
}

}  // namespace

float Node3D::DistanceToNode(const NodeBase* pre, const NodeBase* node) const {
    constexpr float kLevel = 0.1f;  // metres
    const Vector3& next = PointOf(node);
    float cost = distance(Point, next) + static_cast<const Node3D*>(node)->BonusDistance;
    // With D at 1, a step straight up from height 0 to 1 costs 1 + 2 = 3 before bonus and turn.
    if (next.y > Point.y + kLevel) cost += 2 * float(D);
    constexpr float kStraight = 0.1f;  // degrees
    const bool turns = pre && angle(next - PointOf(pre), Point - PointOf(pre)) > kStraight;
    if (turns && Point.y < next.y + kLevel) cost += float(D);
    return cost;
}

float Node3D::HeuristicToNode(const NodeBase* /*pre*/, const NodeBase* end) const {
    return distance(Point, PointOf(end));
}

void Node3D::InitChildren() {
    Children.clear();
    for (Node3D* neighbour : Dependencies) Children.add(neighbour);
}

}  // namespace QProject
