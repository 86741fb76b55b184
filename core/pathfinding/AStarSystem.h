#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "core/Game.h"

/// A* search over a graph of the caller's own nodes.
namespace AlgorithmFindPath {
using namespace engine;

/// A place of the caller's graph. Nodes belong to the caller and outlive the system that searches them.
class NodeBase {
public:
    virtual ~NodeBase() = default;
    /// Cost of the step from `pre` to the neighbour.
    virtual float DistanceToNode(const NodeBase* pre, const NodeBase* node) const = 0;
    /// Estimate of the way left from this node to the end; `pre` may be null.
    virtual float HeuristicToNode(const NodeBase* pre, const NodeBase* end) const = 0;
    virtual bool IsEmpty() const = 0;  ///< may be walked through
    virtual void InitChildren() = 0;   ///< fills `Children`; run before AStarSystem::Init

    List<NodeBase*> Children;  ///< neighbours
};

template <class T>
struct PathResult {
    List<T*> Path;        ///< from the start to the route's end
    bool Result = false;  ///< the route reaches the goal; else it ends at the place nearest to it
    float Distance = 0;
};

/// What is known of a node during a search.
struct Node;

/// A candidate way from the start.
struct Path {
    Node* CurrentNode = nullptr;  ///< where it ends
    std::vector<Node*> Nodes;
    float Distance = 0;
    float Heuristic = 0;
    float TotalDistance() const { return Distance + Heuristic; }
};

class AStarSystem {
public:
    AStarSystem();
    ~AStarSystem();

    /// Takes over a graph: every node with its neighbours.
    template <class T>
    void Init(const List<T*>& maps) {
        InitNodes({maps.begin(), maps.end()});
    }

    /// Reports before it returns. Both callbacks may be left out.
    template <class T>
    void FindPath(T* start, T* end, const std::function<void(const PathResult<T>&)>& onComplete,
                  const std::function<void(const std::string&)>& onError) {
        std::string error;
        PathResult<T> result;
        const Path route = Search(start, end, result.Result, error);
        if (!error.empty()) {
            if (onError) onError(error);
            return;
        }
        for (const Node* node : route.Nodes) result.Path.add(static_cast<T*>(BaseOf(*node)));
        result.Distance = route.Distance;
        if (onComplete) onComplete(result);
    }

private:
    void InitNodes(const std::vector<NodeBase*>& nodes);
    Path Search(const NodeBase* start, const NodeBase* end, bool& reached, std::string& error);
    static NodeBase* BaseOf(const Node& node);

    std::vector<std::unique_ptr<Node>> _maps;
};

}  // namespace AlgorithmFindPath
