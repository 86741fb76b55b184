/*
 * Finds the ways that ravens fly and fits the end of each way in to its circle. At its start a
 * RavenAppearPath may lay its last nodes on the circle, evenly spaced, so that a raven can pass
 * from one to the other without a jump. The manager gathers both kinds of ways when it is created
 * and hands them out by index.
 */
#include "zombies/kinds/animals/RavenSplineManager.h"

#include <algorithm>
#include <utility>

#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/path/Path.h"

namespace QProject {

namespace {

template <class Way>
Handle<Way> WayOrFirst(const List<Handle<Way>>& ways, int index) {
    if (ways.empty()) return nullptr;
    return index >= 0 && index < ways.size() ? ways[index] : ways.first();
}

}  // namespace

void RavenAppearPath::started() {
    if (std::exchange(RUN, false)) Calculate();
}

void RavenAppearPath::Calculate() {
    const int first = appearSpline->nodeCount() - numEndNodes;
    // With 3 nodes and 4 end nodes, first is -1: the nodes take places 1 to 3, so the last one
    // still ends where GetStartNormalizedMoveOnEnd says.
    for (int node = std::max(first, 0); node < appearSpline->nodeCount(); ++node) {
        appearSpline->object().child(node)->setPosition(
            moveSpline->positionAt(FractionOfEndNode(node - first)));
    }
}

float RavenAppearPath::FractionOfEndNode(int node) const {
    const float length = moveSpline->length();
    // On a circle of 40 metres, with val 0.95 and alpha 2, node 3 is at 0.95 + 0.15 = 1.1, which
    // wraps to 0.1.
    return length > 0 ? repeat(val + alpha / length * float(node), 1) : 0;
}

Handle<RavenSplineManager> RavenSplineManager::Instance() {
    return world().first<RavenSplineManager>();
}

void RavenSplineManager::created() {
    ravenAppearPaths = object().componentsBelow<RavenAppearPath>();
    if (object().childCount() > 1) ravenMovePaths = object().child(1)->componentsBelow<Path>();
}

Handle<RavenAppearPath> RavenSplineManager::GetRavenAppearPathByIndex(int index) const {
    return WayOrFirst(ravenAppearPaths, index);
}

Handle<Path> RavenSplineManager::GetRavenMovePathByIndex(int index) const {
    return WayOrFirst(ravenMovePaths, index);
}

DESCRIBE(RavenAppearPath, Component) {
    FIELDS(appearSpline, moveSpline, numEndNodes, val, alpha, RUN);
}
DESCRIBE(RavenSplineManager, Component) {}

}  // namespace QProject
