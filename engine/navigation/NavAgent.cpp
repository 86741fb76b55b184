/*
 * Keeps an agent's place on a mesh, its way and its goal in line with an object that others may
 * move, while Crowd does the walking. Queries and orders such as setDestination first call settle,
 * which returns early if nothing has changed and otherwise slides the agent along, puts it on a
 * mesh with standAt or takes it off. A way comes from a numbered request that Crowd serves in a
 * later step, or at once from setPath.
 */
#include "engine/navigation/NavAgent.h"

#include <DetourLocalBoundary.h>
#include <DetourPathCorridor.h>

#include <algorithm>

#include "engine/navigation/Crowd.h"
#include "engine/navigation/NavLink.h"
#include "engine/navigation/Navigation.h"
#include "engine/object/Describe.h"
#include "engine/object/Parked.h"

namespace engine {

DESCRIBE(NavAgent, Component) {
    FIELDS(agentType, areaMask, speed, acceleration, angularSpeed, radius, height, baseOffset);
    FIELDS(stoppingDistance, priority, updatesPosition, updatesRotation, updatesUpAxis);
}

namespace {

/// Moved by no more than this, an agent slides along and keeps its way.
constexpr float kSlide = 0.5f;

}  // namespace

NavAgent::NavAgent()
    : corridor_(std::make_unique<dtPathCorridor>()), walls_(std::make_unique<dtLocalBoundary>()) {
    // Detour's movePosition can add polygons at the front of a corridor, so it has room beyond
    // kMostPolygons.
    constexpr int kRoomToSlide = 32;
    corridor_->init(NavMesh::kMostPolygons + kRoomToSlide);
}
NavAgent::~NavAgent() = default;

float NavAgent::reach() const {
    return std::max(1.0f, height);
}

// --- On the mesh ------------------------------------------------------------------------------------------

void NavAgent::enabled() {
    navigation().crowd().add(*this);
    // Switched off and on again it goes on, but not from wherever a pool has put it meanwhile.
    if (distance(object().position(), seenAt_) > reach()) clearPath();
    seenVersion_ = -1;
    settle();
}

void NavAgent::disabled() {
    navigation().crowd().remove(*this);
    leaveMesh();
}

void NavAgent::leaveMesh() {
    // The path flags are kept, so standAt can ask for a new way once the agent is on a mesh again.
    mesh_ = nullptr;
    isCrossing_ = false;
    link_ = nullptr;
    velocity = Vector3::zero();
}

void NavAgent::standAt(NavMesh& mesh, const NavSpot& spot) {
    if (mesh_ != &mesh) goalPolygon_ = 0;
    mesh_ = &mesh;
    point_ = spot.point;
    seenVersion_ = mesh.version();
    corridor_->reset(spot.polygon, &spot.point.x);
    walls_->reset();
    isCrossing_ = false;
    link_ = nullptr;
    // reset has left the corridor with one polygon, so the old way is gone.
    if (hasPath_) searchAgain();
}

void NavAgent::changeMesh() {
    nextLink_ = nullptr;
    const auto [mesh, spot] =
        navigation().nearest(mesh_->frame().toWorld(point_), reach(), areaMask, agentType);
    // With no mesh in reach the agent stays on the old one, so land can still read the frame of
    // mesh_.
    if (mesh) standAt(*mesh, spot);
}

Vector3 NavAgent::place() const {
    return mesh_->frame().toWorld(point_ + Vector3::up() * baseOffset);
}

void NavAgent::searchAgain() {
    hasPath_ = false;
    goalPolygon_ = 0;
    // A request that is already waiting keeps its number and so its turn.
    if (requestNumber_ == 0) requestNumber_ = navigation().crowd().nextRequest();
}

/// Takes a small move over without losing the way.
bool NavAgent::slide(const Vector3& ground) {
    if (isCrossing_ || distance(ground, point_) > kSlide) return false;
    corridor_->movePosition(&ground.x, &mesh_->query(), &mesh_->filter(areaMask));
    Vector3 reached;
    std::copy_n(corridor_->getPos(), 3, &reached.x);
    constexpr float kSame = 0.01f;
    // Detour stops at the edge of the mesh. Ending more than a centimetre beside the point means
    // that the object isn't over ground it could slide to; point_ is then unchanged and settle
    // looks for a mesh anew.
    if (distance(reached.withY(0), ground.withY(0)) > kSame) return false;
    point_ = mesh_->grounded(corridor_->getFirstPoly(), reached);
    return true;
}

bool NavAgent::settle() {
    if (!isActiveAndEnabled()) return false;
    if (isParked(object())) {
        clearPath();
        leaveMesh();
        return false;
    }
    const Vector3 at = object().position();
    // With updatesPosition off, an agent on a mesh ignores where its object is.
    const bool isMoved = (updatesPosition || !mesh_) && !(isInLine_ && sameBits(at, seenAt_));
    // Off the mesh the number of meshes stands in for a version, so an agent that stays put
    // searches again only when that number changes or its type does.
    const int version = mesh_ ? mesh_->version() : navigation().meshCount();
    const bool isSameType = seenType_ == agentType;
    if (!isMoved && version == seenVersion_ && isSameType) return mesh_ != nullptr;

    // seenVersion_ isn't updated here, so the change of the mesh is looked at after the landing.
    if (isCrossing_ && !isMoved && isSameType) return true;  // it lands first
    const NavFrame frame = mesh_ ? mesh_->frame() : NavFrame();
    const Vector3 ground = isMoved || !mesh_ ? at - frame.up() * baseOffset : frame.toWorld(point_);
    seenAt_ = at;
    if (isMoved || !mesh_) isInLine_ = true;
    seenType_ = agentType;
    if (mesh_ && isSameType) {
        // A changed mesh alone doesn't cost the agent its way: it is kept if its polygons are
        // still valid.
        const bool holds =
            version == seenVersion_ ||
            corridor_->isValid(NavMesh::kMostPolygons, &mesh_->query(), &mesh_->filter(areaMask));
        seenVersion_ = version;
        if (holds && (!isMoved || slide(frame.toOwn(ground)))) return true;
    }
    const auto [mesh, spot] = navigation().nearest(ground, reach(), areaMask, agentType);
    if (mesh) {
        standAt(*mesh, spot);
    } else {
        leaveMesh();
        seenVersion_ = navigation().meshCount();
    }
    return mesh_ != nullptr;
}

bool NavAgent::isOnMesh() {
    return settle();
}

Vector3 NavAgent::nextPosition() {
    return settle() ? place() : object().position();
}

bool NavAgent::warp(const Vector3& point) {
    if (!isActiveAndEnabled()) return false;
    const auto [mesh, spot] = navigation().nearest(point, reach(), areaMask, agentType);
    if (!mesh) return false;
    // Cleared before standAt, which would otherwise ask for a new search.
    clearPath();
    velocity = Vector3::zero();
    standAt(*mesh, spot);
    seenType_ = agentType;
    if (updatesPosition) object().setPosition(place());
    seenAt_ = object().position();
    isInLine_ = updatesPosition;
    return true;
}

// --- Ways -------------------------------------------------------------------------------------------------

bool NavAgent::setDestination(const Vector3& point) {
    if (!settle()) return false;
    const NavFrame& frame = mesh_->frame();
    const bool isThere =
        hasRequest_ && distance(frame.toWorld(point_), destination_) <= std::max(stoppingDistance, 0.1f);
    // Asking for the same point in every frame thus costs no search while the way holds, one is
    // waiting or the agent has arrived.
    if (hasRequest_ && point == requested_ && (hasPath_ || requestNumber_ != 0 || isThere)) return true;
    const NavSpot goal = mesh_->nearest(frame.toOwn(point), kGoalReach, areaMask);
    // Nothing has been changed yet, so after a refusal the agent keeps its earlier goal and way.
    if (!goal) return false;
    hasRequest_ = true;
    requested_ = point;
    destination_ = frame.toWorld(goal.point);
    goalPolygon_ = goal.polygon;
    requestNumber_ = navigation().crowd().nextRequest();
    return true;
}

Vector3 NavAgent::destination() {
    return settle() && hasRequest_ ? destination_ : nextPosition();
}

bool NavAgent::hasPath() {
    return settle() && hasPath_;
}

bool NavAgent::isPathPending() {
    return settle() && requestNumber_ != 0;
}

List<Vector3> NavAgent::corners() {
    List<Vector3> corners;
    if (!hasPath()) return corners;
    std::vector<Vector3> found;
    const float* end = corridor_->getTarget();
    mesh_->findCorners(point_, {end[0], end[1], end[2]},
                       {corridor_->getPath(), std::size_t(corridor_->getPathCount())}, found);
    for (const Vector3& corner : found) corners.add(mesh_->frame().toWorld(corner));
    return corners;
}

bool NavAgent::setPath(const NavPath& path) {
    if (!settle() || path.agentType != agentType || path.polygons.empty() || path.corners.empty())
        return false;
    NavMesh& mesh = *mesh_;
    const Vector3 end = mesh.frame().toOwn(path.corners.last());
    // It begins where the agent stands, up to what it has walked since the search.
    if (!slide(point_)) return false;
    const auto start = std::ranges::find(path.polygons, corridor_->getFirstPoly());
    if (start == path.polygons.end()) return false;
    // What lies behind the agent is cut off: of polygons 7, 8, 9 with the agent on 8, the last two
    // remain.
    const int count = static_cast<int>(path.polygons.end() - start);
    corridor_->setCorridor(&end.x, &*start, count);
    if (!corridor_->isValid(count, &mesh.query(), &mesh.filter(areaMask))) {
        // The old way has been overwritten, so the corridor goes back to the polygon under the
        // agent.
        corridor_->reset(*start, &point_.x);
        return false;
    }
    hasRequest_ = hasPath_ = true;
    requested_ = destination_ = path.corners.last();
    nextLink_ = nullptr;
    goalPolygon_ = path.polygons.back();
    isPartial_ = path.status != NavPath::Status::Complete;
    // A search still waiting would replace this way.
    requestNumber_ = 0;
    return true;
}

void NavAgent::clearPath() {
    // A crossing isn't broken off by this; plan goes on with it without a path.
    hasPath_ = hasRequest_ = isPartial_ = false;
    requestNumber_ = 0;
}

void NavAgent::stop() {
    // plan then leaves wanted at zero, but a crossing that has begun is finished first.
    if (settle()) isStopped_ = true;
}

void NavAgent::resume() {
    if (settle()) isStopped_ = false;
}

}  // namespace engine
