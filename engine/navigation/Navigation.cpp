/*
 * Finds the nearest ground and the ways on it, over one mesh or over links that join several. Each
 * mesh works in its own frame, so positions are turned into it on the way in and back to the world
 * on the way out. Obstacles, and links within one mesh, take effect in the next advance(), where
 * cutMeshes() runs before the crowd moves. Links between meshes are worked out anew for each
 * question that needs them.
 */
#include "engine/navigation/Navigation.h"

#include <algorithm>
#include <cmath>

#include "engine/navigation/Crowd.h"
#include "engine/navigation/NavLink.h"
#include "engine/navigation/NavObstacle.h"

namespace engine {

Navigation::Navigation() : crowd_(std::make_unique<Crowd>()) {}
// Stands here because the header only declares Crowd, and unique_ptr needs the whole class to
// delete it.
Navigation::~Navigation() = default;

// --- Questions --------------------------------------------------------------------------------------------

std::pair<NavMesh*, NavSpot> Navigation::nearest(const Vector3& position, float distance, int areas,
                                                 int agentType) const {
    std::pair<NavMesh*, NavSpot> best{nullptr, {}};
    for (const auto& mesh : meshes_) {
        if (mesh->agentType() != agentType) continue;
        const Vector3 own = mesh->frame().toOwn(position);
        const NavSpot spot = mesh->nearest(own, distance, areas);
        if (!spot) continue;
        best = {mesh.get(), spot};
        // Each hit narrows the search for the meshes that follow: after a spot 0.8 away the next
        // mesh is asked for ground within 0.8 only.
        distance = engine::distance(spot.point, own);
    }
    return best;
}

std::optional<Vector3> Navigation::nearestPoint(const Vector3& position, float distance, int areas,
                                                int agentType) const {
    const auto [mesh, spot] = nearest(position, distance, areas, agentType);
    return mesh ? std::optional(mesh->frame().toWorld(spot.point)) : std::nullopt;
}

NavPath Navigation::path(const Vector3& from, const Vector3& to, int areas, int agentType) const {
    // An end may be off the ground by the height of the agent, but by no less than 1: a type 0.5
    // high gets 1, a type 2 high gets 2.
    const float reach = std::max(1.0f, engine::agentType(agentType).height);
    NavPath path;
    path.agentType = agentType;
    const auto [mesh, start] = nearest(from, reach, areas, agentType);
    if (!mesh) return path;
    std::vector<NavLeg> legs = wayAcross(*mesh, start, to, reach, areas);
    // No way over links, or no need of one: a single leg on the mesh of the start, to the spot on
    // that same mesh nearest to the goal.
    if (legs.empty()) legs = {{mesh, start, mesh->nearest(mesh->frame().toOwn(to), reach, areas), nullptr}};
    // Without a spot near the goal the status stays Failed and there are no corners.
    if (!legs.back().to) return path;
    std::vector<Vector3> corners;
    for (NavLeg& leg : legs) {
        const bool isComplete = leg.mesh->findPath(leg.from, leg.to, areas, path.polygons);
        // The last leg decides. In a way over links the legs have already passed findPath() in
        // wayAcross().
        path.status = isComplete ? NavPath::Status::Complete : NavPath::Status::Partial;
        leg.mesh->findCorners(leg.from.point, leg.to.point, path.polygons, corners);
        for (const Vector3& corner : corners) path.corners.add(leg.mesh->frame().toWorld(corner));
    }
    // Polygons mean something on their own mesh only, so one list can't serve several legs.
    if (legs.size() > 1) path.polygons.clear();
    return path;
}

// --- From mesh to mesh ------------------------------------------------------------------------------------

std::vector<Navigation::Bridge> Navigation::bridges(int areas, int agentType) const {
    constexpr float kReach = 1;  // how far from its mesh an end may be
    std::vector<Bridge> found;
    for (const OpenLink& open : links_) {
        // The area picks a bit of the mask: area 3 passes with a mask of 8. add() has clamped the
        // area, so the shift is never negative.
        if (open.agentType != agentType || !((areas >> open.crossing.area) & 1)) continue;
        const auto start = nearest(open.crossing.start, kReach, areas, agentType);
        const auto end = nearest(open.crossing.end, kReach, areas, agentType);
        // With both ends on one mesh it is no bridge; cutMeshes() gives such a link to the mesh
        // itself.
        if (!start.first || !end.first || start.first == end.first) continue;
        found.push_back({open.link, start, end});
        if (open.crossing.isTwoWay) found.push_back({open.link, end, start});
    }
    return found;
}

/// The way with the fewest links; of those that lead on from a place the nearest is tried first.
std::vector<NavLeg> Navigation::wayAcross(NavMesh& mesh, const NavSpot& from, const Vector3& goal,
                                          float reach, int areas) const {
    std::vector<Bridge> unused = bridges(areas, mesh.agentType());
    if (unused.empty()) return {};
    const auto end = nearest(goal, reach, areas, mesh.agentType());
    std::vector<NavPolygon> polygons;
    // Searched breadth first: the list grows while it is read, and ways with one more link go to
    // its end, so the first to reach the goal has the fewest.
    std::vector<std::vector<NavLeg>> ways = {{{&mesh, from, {}, nullptr}}};  // the last leg of each is open
    for (std::size_t i = 0; i < ways.size(); ++i) {
        // A copy, since emplace_back() below may move the elements of the list while `leg` is
        // still in use.
        std::vector<NavLeg> way = ways[i];
        NavLeg& leg = way.back();
        const auto leadsTo = [&](const std::pair<NavMesh*, NavSpot>& place) {
            // Written even if the answer is no. That does no harm, as the next try overwrites it
            // and a way is copied only after a yes.
            leg.to = place.second;
            return place.first == leg.mesh && leg.mesh->findPath(leg.from, leg.to, areas, polygons);
        };
        // The first way has no link in it, so the empty result tells path() to stay on the mesh.
        if (leadsTo(end)) return i == 0 ? std::vector<NavLeg>() : way;
        std::ranges::stable_sort(unused, {}, [&](const Bridge& bridge) {
            return squaredDistance(bridge.from.second.point, leg.from.point);
        });
        // A bridge once taken is gone for all ways: one that came to it later would have at least
        // as many links. It also makes the search end, even where links form a ring.
        std::erase_if(unused, [&](const Bridge& bridge) {
            if (!leadsTo(bridge.from)) return false;
            leg.link = bridge.link;
            ways.emplace_back(way).push_back({bridge.to.first, bridge.to.second, {}, nullptr});
            return true;
        });
    }
    return {};
}

// --- Meshes, obstacles, links -----------------------------------------------------------------------------

NavMesh& Navigation::add(NavGround ground, const Vector3& up) {
    ++meshCount_;
    // Held by pointer, so the reference that is returned outlives any growth of the list.
    NavMesh& mesh = *meshes_.emplace_back(std::make_unique<NavMesh>(std::move(ground), NavFrame(up)));
    // The new ground has none of the present cuts and crossings yet; marking their places lets the
    // next cutMeshes() put them in.
    for (const Cut& cut : cuts_) {
        if (cut.isMade) mesh.noteChange(boundsOf(cut.shape));
    }
    for (const OpenLink& open : links_) mesh.noteChange({open.crossing.start, open.crossing.start});
    return mesh;
}

void Navigation::remove(NavMesh& mesh) {
    // Has to come before the erase, which destroys the mesh.
    crowd_->leave(mesh);
    std::erase_if(meshes_, [&](const auto& one) { return one.get() == &mesh; });
}

void Navigation::noteChange(const Bounds& place) {
    for (const auto& mesh : meshes_) mesh->noteChange(place);
}

void Navigation::add(NavObstacle& obstacle) {
    cuts_.push_back({&obstacle, false, {}});
}

void Navigation::remove(NavObstacle& obstacle) {
    const auto cut = std::ranges::find(cuts_, &obstacle, &Cut::obstacle);
    if (cut == cuts_.end()) return;
    // A cut that was never made has left no hole to close.
    if (cut->isMade) noteChange(boundsOf(cut->shape));
    cuts_.erase(cut);
}

void Navigation::add(NavLink& link) {
    // A link that lacks an end is not listed, so remove() may find nothing.
    if (!link.start || !link.end) return;
    // The positions are read once: ends that move later don't move the crossing until the link is
    // removed and added again.
    const NavCrossing crossing{static_cast<std::uint32_t>(link.number()), link.start->position(),
                               link.end->position(), std::clamp(link.area, 0, kLastArea), link.isTwoWay};
    links_.push_back({&link, link.agentType, crossing});
    noteChange({crossing.start, crossing.start});
}

void Navigation::remove(NavLink& link) {
    const auto open = std::ranges::find(links_, &link, &OpenLink::link);
    if (open == links_.end()) return;
    noteChange({open->crossing.start, open->crossing.start});
    links_.erase(open);
}

Handle<NavLink> Navigation::linkOf(std::uint32_t crossing) const {
    for (const OpenLink& open : links_) {
        if (open.crossing.number == crossing) return open.link;
    }
    return nullptr;
}

namespace {

Shape shapeOf(const NavObstacle& obstacle) {
    const SceneObject& object = obstacle.object();
    const Vector3 size = scaled(object.worldScale(), obstacle.size);
    // A mirrored object has a negative scale, but a box needs positive halves: -3 becomes 1.5.
    const Vector3 half = Vector3{std::abs(size.x), std::abs(size.y), std::abs(size.z)} * 0.5f;
    return Shape::box(object.toWorld(obstacle.center), half, object.rotation());
}

/// Near enough to leave the mesh as it is: building it anew costs more than the difference is worth.
bool isSamePlace(const Shape& a, const Shape& b) {
    constexpr float kMove = 0.05f;
    return distance(a.center, b.center) < kMove && distance(a.size, b.size) < kMove &&
           a.rotation == b.rotation;
}

}  // namespace

void Navigation::cutMeshes() {
    for (Cut& cut : cuts_) {
        // One that was just switched off still passes while its cut is made, so that its ground
        // comes back.
        if (!cut.obstacle->cuts && !cut.isMade) continue;
        const Shape now = shapeOf(*cut.obstacle);
        // Compared with the shape last cut, not with the last step, so slow drift adds up: at 0.02
        // a step the third, 0.06 away, cuts anew.
        if (cut.isMade && cut.obstacle->cuts && isSamePlace(now, cut.shape)) continue;
        // The old place regains its ground and the new one loses it, so both are marked.
        if (cut.isMade) noteChange(boundsOf(cut.shape));
        cut.shape = now;
        cut.isMade = cut.obstacle->cuts;
        if (cut.isMade) noteChange(boundsOf(now));
    }
    for (const auto& mesh : meshes_) {
        if (!mesh->hasChanges()) continue;
        std::vector<Shape> obstacles;
        for (const Cut& cut : cuts_) {
            if (cut.isMade) obstacles.push_back(cut.shape);
        }
        std::vector<NavCrossing> crossings;
        // Asked with all areas, so that no area mask decides whether a link counts as a bridge.
        const std::vector<Bridge> toOthers = bridges(kAllAreas, mesh->agentType());
        for (const OpenLink& open : links_) {
            const bool staysOnMesh = std::ranges::find(toOthers, open.link, &Bridge::link) == toOthers.end();
            if (open.agentType == mesh->agentType() && staysOnMesh) crossings.push_back(open.crossing);
        }
        mesh->applyChanges(obstacles, crossings);
    }
}

// --- The step ---------------------------------------------------------------------------------------------

void Navigation::advance(float seconds) {
    // Put this way round it also turns away NaN. Without time no cuts are made either.
    if (!(seconds > 0)) return;
    cutMeshes();
    crowd_->advance(seconds);
}

}  // namespace engine
