/*
 * Finds the cheapest way through a graph, or the way to the place nearest the goal when the goal
 * can't be reached. InitNodes wraps the caller's places in Node objects and links them; Search
 * looks up both ends and lets a short-lived AStar grow routes from the start. The wrappers outlast
 * a search and carry its open and closed marks, so two searches must not overlap on one system.
 */
#include "core/pathfinding/AStarSystem.h"

#include <algorithm>
#include <unordered_map>

namespace AlgorithmFindPath {

struct Node {
    NodeBase* base = nullptr;
    std::vector<Node*> Children;
    // A node that is open but not closed has exactly one route in `Opens`; CheckAdd relies on it.
    bool IsOpened = false;
    bool IsClosed = false;
};

namespace {

/// One search. Open routes are compared by their total distance; of equal ones the earlier leads.
class AStar {
public:
    AStar(Node& start, Node& end) : End(end) {
        AddOpen(nullptr, start, 0, start.base->HeuristicToNode(nullptr, end.base));
    }

    Path Run(bool& reached) {
        while (!Opens.empty()) {
            // The route is taken out of `Opens` by value, so the growth of that list further down
            // can't pull it away.
            const Path route = GetLowestPath();
            if (route.CurrentNode == &End) {
                reached = true;
                return route;
            }
            CheckPathForNode(route);
        }
        return MinHeuristicClosePath;
    }

private:
    Path GetLowestPath() {
        const auto lowest = std::ranges::min_element(Opens, {}, &Path::TotalDistance);
        Path route = std::move(*lowest);
        Opens.erase(lowest);
        return route;
    }

    void CheckPathForNode(const Path& route) {
        if (!MinHeuristicClosePath.CurrentNode || MinHeuristicClosePath.Heuristic > route.Heuristic)
            MinHeuristicClosePath = route;
        Node& pre = *route.CurrentNode;
        // A closed node isn't opened again: the first route followed through it stands.
        pre.IsClosed = true;
        for (Node* node : pre.Children) {
            if (!node->base->IsEmpty() || node->IsClosed) continue;
            const float distance = route.Distance + pre.base->DistanceToNode(pre.base, node->base);
            const float heuristic = node->base->HeuristicToNode(pre.base, End.base);
            node->IsOpened ? CheckAdd(route, *node, distance, heuristic)
                           : AddOpen(&route, *node, distance, heuristic);
        }
    }

    void AddOpen(const Path* currentPath, Node& next, float distance, float heuristic) {
        Path path{&next, currentPath ? currentPath->Nodes : std::vector<Node*>(), distance, heuristic};
        path.Nodes.push_back(&next);
        next.IsOpened = true;
        Opens.push_back(std::move(path));
    }

    /// Another way to an open node: it counts only when it is better.
    void CheckAdd(const Path& currentPath, Node& next, float distance, float heuristic) {
        const auto known = std::ranges::find(Opens, &next, &Path::CurrentNode);
        // Equal totals keep the older route. With 4 + 3 known, a new 3 + 3 replaces it, for 6 is
        // below 7.
        if (known->TotalDistance() <= distance + heuristic) return;
        Opens.erase(known);
        AddOpen(&currentPath, next, distance, heuristic);
    }

    Node& End;
    std::vector<Path> Opens;
    Path MinHeuristicClosePath;  ///< of the routes that were followed, the one that came closest
};

}  // namespace

// Defined here, where Node is complete; the header only declares it, and unique_ptr needs the
// whole type to delete one.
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
        // Of a place listed twice the first wrapper is linked, and Search finds that one too.
        wrapped.emplace(base, &node);
    }
    for (const auto& node : _maps) {
        for (const NodeBase* child : node->base->Children) {
            const auto found = wrapped.find(child);
            // Neighbours outside the given list are dropped.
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
    // Marks left standing would make the next search skip these nodes.
    for (const auto& node : _maps) node->IsOpened = node->IsClosed = false;
    return path;
}

}  // namespace AlgorithmFindPath
