#pragma once

#include "core/pathfinding/AStarSystem.h"
#include "engine/math/Vector3.h"

namespace QProject {

/// A place of a grid in space. Steps upwards and turns cost extra.
class Node3D : public AlgorithmFindPath::NodeBase {
public:
    engine::List<Node3D*> Dependencies;  ///< neighbours
    engine::Vector3 Point;
    int X = 0, Z = 0, Y = 0;  ///< in the grid
    int D = 1;                ///< what a turn costs; half of what a step upwards does
    float BonusDistance = 0;  ///< what entering it costs besides

    float DistanceToNode(const NodeBase* pre, const NodeBase* node) const override;
    float HeuristicToNode(const NodeBase* pre, const NodeBase* end) const override;
    bool IsEmpty() const override { return _isEmpty; }
    void SetEmpty(bool value) { _isEmpty = value; }
    void InitChildren() override;

private:
    bool _isEmpty = true;
};

}  // namespace QProject
