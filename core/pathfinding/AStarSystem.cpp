#include "core/pathfinding/AStarSystem.h"

#include <algorithm>
#include <unordered_map>

namespace AlgorithmFindPath {

struct Node {
    NodeBase* base = nullptr;
    std::vector<Node*> Children;
    bool IsOpened = false;
    bool IsClosed = false;
};

namespace {

/// One search. Open ways are compared by their total distance; of equal ones the earlier leads.
class AStar {
public:
    AStar(Node& start, Node& end) : end_(end) {
        Open(nullptr, start, 0, start.base->HeuristicToNode(nullptr, end.base));
    }

    Path Run(bool& reached) {
        while (!opens_.empty()) {
            const auto lowest = std::ranges::min_element(opens_, {}, &Path::TotalDistance);
            const Path route = std::move(*lowest);
            opens_.erase(lowest);
            if (route.CurrentNode == &end_) {
                reached = true;
                return route;
            }
            Expand(route);
            if (!nearest_.CurrentNode || nearest_.Heuristic > route.Heuristic) nearest_ = route;
        }
        return nearest_;
    }

private:
    void Expand(const Path& route) {
        Node& pre = *route.CurrentNode;
        pre.IsClosed = true;
        for (Node* node : pre.Children) {
            if (!node->base->IsEmpty() || node->IsClosed) continue;
            const float distance = route.Distance + pre.base->DistanceToNode(pre.base, node->base);
            const float heuristic = node->base->HeuristicToNode(pre.base, end_.base);
            if (node->IsOpened) {
                const auto known = std::ranges::find(opens_, node, &Path::CurrentNode);
                if (known->TotalDistance() <= distance + heuristic) continue;
                opens_.erase(known);
            }
            Open(&route, *node, distance, heuristic);
        }
    }

    void Open(const Path* before, Node& next, float distance, float heuristic) {
        Path path{&next, before ? before->Nodes : std::vector<Node*>(), distance, heuristic};
        path.Nodes.push_back(&next);
        next.IsOpened = true;
        opens_.push_back(std::move(path));
    }

    Node& end_;
    std::vector<Path> opens_;
    Path nearest_;  ///< of the ways that were followed, the one that came closest
};

}  // namespace

AStarSystem::AStarSystem() = default;
AStarSystem::~AStarSystem() = default;

NodeBase* AStarSystem::BaseOf(const Node& node) {
    return node.base;
}

void AStarSystem::InitNodes(const std::vector<NodeBase*>& nodes) {
    _maps.clear();
    std::unordered_map<const NodeBase*, Node*> wrapped;
    for (NodeBase* base : nodes) {
        Node& node = *_maps.emplace_back(std::make_unique<Node>());
        node.base = base;
        wrapped.emplace(base, &node);
    }
    for (const auto& node : _maps) {
        for (const NodeBase* child : node->base->Children) {
            const auto found = wrapped.find(child);
            if (found != wrapped.end()) node->Children.push_back(found->second);
        }
    }
}

Path AStarSystem::Search(const NodeBase* start, const NodeBase* end, bool& reached, std::string& error) {
    if (_maps.empty()) {
        error = "Have no Maps";
        return {};
    }
    const auto find = [&](const NodeBase* base) {
        const auto found = std::ranges::find(_maps, base, [](const auto& node) { return node->base; });
        return found == _maps.end() ? nullptr : found->get();
    };
    Node* first = find(start);
    Node* last = find(end);
    if (!first || !last) {
        error = "Can't find Node Start or Node End";
        return {};
    }
    const Path path = AStar(*first, *last).Run(reached);
    for (const auto& node : _maps) node->IsOpened = node->IsClosed = false;
    return path;
}

}  // namespace AlgorithmFindPath
