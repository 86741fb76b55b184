/*
 * Moves agents together, one step at a time. advance copies those that stand on a mesh into
 * walkers_, serves a limited number of waiting searches and takes the walkers through phases: a
 * wanted velocity along the way, another where somebody blocks it, movement, and the pushing apart
 * of overlaps. Each phase ends for all walkers before the next begins, because they read each
 * other's points and velocities. Both stay in the frame of the walker's mesh until land holds the
 * walker on it and writes the result to agent and object.
 */
#include "engine/navigation/Crowd.h"

#include <DetourCommon.h>
#include <DetourLocalBoundary.h>
#include <DetourObstacleAvoidance.h>
#include <DetourPathCorridor.h>

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavLink.h"
#include "engine/navigation/Navigation.h"

namespace engine {

namespace {

constexpr int kNearest = 6;      ///< others that an agent heeds at a time
constexpr float kLookAhead = 1;  ///< seconds
constexpr float kArrived = 0.01f;
constexpr float kLinkReach = 0.3f;  ///< how near to its end an agent steps onto a link

Vector3 flat(const Vector3& a) {
    return a.withY(0);
}

/// Part of an overlap that an agent gives way by; the rest is the other's.
float yielding(int priority, int other) {
    // The shares of a pair add up to 1, unless both priorities are 0 or 1: then both shares are 0
    // and the overlap stays. 50 against 50 gives half each; 25 against 75 gives 0.25 and 0.75, so
    // the lower number moves less.
    constexpr int kYieldsToNobody = 1;
    if (priority <= kYieldsToNobody) return 0;
    if (other <= kYieldsToNobody) return 1;
    return float(priority) / float(priority + other);
}

/// Whether two discs that keep their speeds meet soon.
bool willMeet(const Vector3& gap, const Vector3& approach, float reach) {
    const Vector3 way = flat(gap);
    const Vector3 speed = flat(approach);
    const float closing = dot(way, speed);
    // Standing or moving apart, they don't meet, even if they overlap. Past this line squared is
    // above zero.
    if (closing <= 0) return false;
    const float now = way.squaredLength() - reach * reach;
    if (now <= 0) return true;
    const float squared = speed.squaredLength();
    // The distance shrinks to reach at (closing - sqrt(inside)) / squared seconds; the test is
    // multiplied by squared to spare the division. For a gap of 3, a reach of 1 and an approach of
    // 2.5, closing is 7.5, now is 8, squared and inside are 6.25. 7.5 - 2.5 = 5 is below 6.25, so
    // they meet, after 0.8 seconds.
    const float inside = closing * closing - squared * now;
    return inside > 0 && closing - std::sqrt(inside) < kLookAhead * squared;
}

/// Choosing a way round is the most costly part of a crowd, and a good choice holds for a moment. Who only
/// shuffles along in a queue, as most of a large crowd do, keeps it for a hand's breadth.
unsigned stepsOfAChoice(const Vector3& velocity) {
    constexpr float kShuffling = 0.6f;  // metres in a second
    constexpr unsigned kWhileWalking = 3, kWhileShuffling = 9;
    return velocity.squaredLength() < kShuffling * kShuffling ? kWhileShuffling : kWhileWalking;
}

}  // namespace

Crowd::Crowd() : avoidance_(std::make_unique<dtObstacleAvoidanceQuery>()) {
    constexpr int kWalls = 8;
    avoidance_->init(kNearest, kWalls);
    // One more than is kept, since neighboursOf inserts before it drops the farthest.
    neighbours_.reserve(kNearest + 1);
}
Crowd::~Crowd() = default;

void Crowd::add(NavAgent& agent) {
    const auto isOlder = [](const NavAgent* a, const NavAgent* b) { return a->id() < b->id(); };
    // The binary search needs the list sorted by id. That order also gives the walkers their
    // places and so the order of pairs in pushApart.
    agents_.insert(std::ranges::lower_bound(agents_, &agent, isOlder), &agent);
}

void Crowd::remove(NavAgent& agent) {
    std::erase(agents_, &agent);
}

void Crowd::leave(const NavMesh& mesh) {
    for (NavAgent* agent : agents_) {
        if (agent->mesh_ == &mesh) agent->leaveMesh();
    }
}

// seconds must be above zero, since cross divides by it.
void Crowd::advance(float seconds) {
    ++steps_;
    gather();
    search();
    // Every wanted velocity must be known before the first walker avoids others, because
    // chooseWayRound reads those of its neighbours. Likewise all choose before the first one walks
    // on, so that they judge by the same places.
    for (Walker& walker : walkers_) plan(walker, seconds);
    for (Walker& walker : walkers_) avoidOthers(walker);
    for (Walker& walker : walkers_) {
        // cross has already moved these, within plan.
        if (walker.isCrossing) continue;
        // With an acceleration of 8 and 0.02 seconds, velocity changes by at most 0.16. For a
        // walker without a way chosen is zero, so the same lines brake it.
        const float change = walker.agent->acceleration * seconds;
        walker.velocity = moveTowards(walker.velocity, walker.chosen, change);
        walker.point += walker.velocity * seconds;
    }
    pushApart();
    for (Walker& walker : walkers_) land(walker, seconds);
}

void Crowd::gather() {
    walkers_.clear();
    searching_.clear();
    for (NavAgent* agent : agents_) {
        // settle comes first: it may put the agent on another mesh and ask for a search, which the
        // next line then sees. When it returns true, mesh_ is set, as the lines below need.
        if (!agent->settle()) continue;
        if (agent->requestNumber_ != 0) searching_.push_back(agent);
        const NavFrame& frame = agent->mesh_->frame();
        // Anyone can write velocity. One part that isn't finite would spread into the point, so
        // such a value counts as standing still.
        const Vector3 velocity =
            agent->velocity.isFinite() ? flat(frame.toOwn(agent->velocity)) : Vector3::zero();
        // The last value is null on meshes that aren't turned, so walkers on two different level
        // meshes still heed each other.
        walkers_.push_back({agent,
                            agent->point_,
                            velocity,
                            {},
                            {},
                            agent->radius,
                            agent->height,
                            std::clamp(agent->priority, 0, 99),
                            agent->isCrossing_,
                            frame.isTurned() ? agent->mesh_ : nullptr});
    }
}

// --- Ways -------------------------------------------------------------------------------------------------

/// A search costs as much as moving several agents, so a whole wave that starts at once is spread out.
void Crowd::search() {
    constexpr std::size_t kSearches = 24;  // in one step
    std::ranges::sort(searching_, {}, &NavAgent::requestNumber_);
    // Those cut off keep their numbers and, being older, come before later requests in the next
    // step. Of 60 made at once, with nobody crossing, 24 are served, then 24, then 12.
    if (searching_.size() > kSearches) searching_.resize(kSearches);
    for (NavAgent* agent : searching_) {
        // The number is kept, so the search waits until the agent has landed and starts from
        // there.
        if (agent->isCrossing_) continue;
        const NavMesh& mesh = *agent->mesh_;
        // Cleared before the outcome is known, so a search that fails isn't repeated in every
        // step.
        agent->requestNumber_ = 0;
        if (searchAcross(*agent)) continue;
        const NavFrame& frame = mesh.frame();
        NavSpot to{agent->goalPolygon_, frame.toOwn(agent->destination_)};
        // The polygon is 0 or outdated after a change of mesh. The goal is then looked up from the
        // point that was asked for, not from destination_, which may be some way off it.
        if (!mesh.isValid(to.polygon))
            to = mesh.nearest(frame.toOwn(agent->requested_), NavAgent::kGoalReach, agent->areaMask);
        if (!to) {
            agent->clearPath();
            continue;
        }
        const NavSpot from{agent->corridor_->getFirstPoly(), agent->point_};
        agent->isPartial_ = !mesh.findPath(from, to, agent->areaMask, polygons_);
        agent->destination_ = frame.toWorld(to.point);
        agent->goalPolygon_ = to.polygon;
        agent->hasPath_ = !polygons_.empty();
        if (agent->hasPath_) {
            agent->corridor_->setCorridor(&to.point.x, polygons_.data(), static_cast<int>(polygons_.size()));
        }
    }
}

/// Sends it to the first link, when its goal lies on another mesh that links lead to.
bool Crowd::searchAcross(NavAgent& agent) {
    // Cleared first, or plan would step onto an old link at the end of a way that stays on this
    // mesh.
    agent.nextLink_ = nullptr;
    const NavSpot from{agent.corridor_->getFirstPoly(), agent.point_};
    std::vector<NavLeg> legs =
        navigation().wayAcross(*agent.mesh_, from, agent.requested_, NavAgent::kGoalReach, agent.areaMask);
    if (legs.empty()) return false;
    // The corridor gets only the first leg, up to the near end of the link; the rest is searched
    // for after changeMesh. legs[1] is read below, so an answer that isn't empty must have at
    // least two legs.
    NavLeg& first = legs.front();
    first.mesh->findPath(from, first.to, agent.areaMask, polygons_);
    agent.corridor_->setCorridor(&first.to.point.x, polygons_.data(), static_cast<int>(polygons_.size()));
    agent.nextLink_ = first.link;
    agent.landing_ = legs[1].mesh->frame().toWorld(legs[1].from.point);
    agent.destination_ = legs.back().mesh->frame().toWorld(legs.back().to.point);
    // The goal's polygon belongs to another mesh and means nothing on this one; 0 makes a later
    // search look it up.
    agent.goalPolygon_ = 0;
    agent.hasPath_ = true;
    agent.isPartial_ = false;
    return true;
}

void Crowd::plan(Walker& walker, float seconds) {
    NavAgent& agent = *walker.agent;
    if (walker.isCrossing) {
        cross(walker, seconds);
        return;
    }
    // wanted stays zero, so advance brakes the walker.
    if (!agent.hasPath_ || agent.isStopped_) return;
    const NavMesh& mesh = *agent.mesh_;
    const dtQueryFilter& filter = mesh.filter(agent.areaMask);

    constexpr int kCorners = 4;
    Vector3 corners[kCorners];
    unsigned char marks[kCorners];
    dtPolyRef polygons[kCorners];
    const int count =
        agent.corridor_->findCorners(&corners[0].x, marks, polygons, kCorners, &mesh.query(), &filter);
    const auto length = [&] {
        float sum = 0;
        Vector3 from = walker.point;
        for (int i = 0; i < count; ++i) {
            sum += distance(flat(from), flat(corners[i]));
            from = corners[i];
        }
        return sum;
    };
    const bool seesEnd = count == 0 || (marks[count - 1] & DT_STRAIGHTPATH_END);
    // If the link is switched off on the way, its near end becomes an ordinary goal and the agent
    // stops there.
    const bool goesOn = agent.nextLink_ && agent.nextLink_->isActiveAndEnabled();
    if (goesOn && seesEnd && length() < kLinkReach) {
        // The walker's flag keeps it out of the rest of this step; the agent's makes the next plan
        // call cross. The landing is turned into the frame of the present mesh, which holds for
        // the whole crossing.
        agent.isCrossing_ = walker.isCrossing = true;
        agent.link_ = agent.nextLink_;
        agent.crossingTo_ = mesh.frame().toOwn(agent.landing_);
        return;
    }
    const float left =
        seesEnd && !goesOn ? length() - agent.stoppingDistance : std::numeric_limits<float>::max();
    // Without corners length() is 0, so with a stoppingDistance of zero or more the method ends
    // here. The lines below need that, as they read corners[0] and corners[count - 1].
    if (left <= kArrived) {
        agent.hasPath_ = false;
        return;
    }
    // Detour ends the corners at the start of a connection within the mesh.
    // moveOverOffmeshConnection already puts the corridor at the far end, so after crossing the
    // agent simply follows the rest of it.
    if ((marks[count - 1] & DT_STRAIGHTPATH_OFFMESH_CONNECTION) && length() < kLinkReach) {
        dtPolyRef around[2];
        Vector3 start;
        if (agent.corridor_->moveOverOffmeshConnection(polygons[count - 1], around, &start.x,
                                                       &agent.crossingTo_.x, &mesh.query())) {
            agent.isCrossing_ = walker.isCrossing = true;
            agent.link_ = navigation().linkOf(mesh.crossingAt(polygons[count - 1]));
            return;
        }
    }
    // Pushed about, an agent may see a shorter way; it looks for one now and then.
    constexpr unsigned kLookEvery = 30;
    constexpr float kSight = 15;
    if ((steps_ + unsigned(agent.number())) % kLookEvery == 0) {
        agent.corridor_->optimizePathVisibility(&corners[0].x, kSight, &mesh.query(), &filter);
    }
    // Slow enough to stop at the end, and never beyond it.
    const float speed =
        std::min({agent.speed, std::sqrt(2 * agent.acceleration * std::max(left, 0.0f)), left / seconds});
    walker.wanted = flat(corners[0] - walker.point).normalized() * speed;
    // advance changes velocity only gradually, so a walker that is too fast near the end is cut
    // down at once.
    if (seesEnd) walker.velocity = clampLength(walker.velocity, std::max(speed, agent.speed * 0.01f));
}

/// Straight over to the other end.
void Crowd::cross(Walker& walker, float seconds) {
    NavAgent& agent = *walker.agent;
    const Vector3 before = walker.point;
    // Height is part of this way, and acceleration isn't: it crosses at full speed from the first
    // step.
    walker.point = moveTowards(before, agent.crossingTo_, agent.speed * seconds);
    walker.velocity = flat(walker.point - before) / seconds;
    // This relies on moveTowards giving exactly the target once that is within a step. Only the
    // agent's flag is cleared; the walker's stays, so land still treats this step as a crossing.
    if (!(walker.point == agent.crossingTo_)) return;
    agent.isCrossing_ = false;
    agent.link_ = nullptr;
}

// --- The others -------------------------------------------------------------------------------------------

float Crowd::Walker::sight() const {
    return radius + wanted.length() * kLookAhead;
}

/// Whether the other is near, on the same floor, and not going to yield.
bool Crowd::Walker::heeds(const Walker& other, float sight) const {
    const Vector3 gap = other.point - point;
    const float squared = gap.x * gap.x + gap.z * gap.z;
    const float reach = sight + other.radius;
    // A higher number yields by itself and is left out; equals heed each other. The last two tests
    // leave out those whose feet are above the other's head.
    if (squared > reach * reach || &other == this || other.priority > priority || other.isCrossing ||
        other.side != side || gap.y > height || -gap.y > other.height) {
        return false;
    }
    const float touch = radius + other.radius;
    // With radii of 0.5 this holds up to about 1.05 apart, for others beside or behind the wanted
    // direction.
    const bool isAtItsHeels = squared < 1.1f * touch * touch && dot(flat(gap), wanted) <= 0;
    return !isAtItsHeels;  // fleeing each other, both would only slow down
}

/// Chooses another velocity than the wanted one when it would lead into somebody who doesn't yield.
void Crowd::avoidOthers(Walker& walker) {
    NavAgent& agent = *walker.agent;
    // Set again below only if somebody is in the way now, so a choice from an earlier encounter
    // isn't taken up again.
    const bool wasAvoiding = std::exchange(agent.isAvoiding_, false);
    walker.chosen = walker.wanted;
    const float speed = walker.wanted.length();
    if (walker.isCrossing || speed < 0.01f || walker.priority <= 1 || !isAnyInTheWay(walker)) return;
    agent.isAvoiding_ = true;
    // A choice is renewed every third step, or every ninth at a shuffle, in steps that depend on
    // the agent's number. In between it is shortened to the wanted speed, which braking may have
    // lowered.
    if (wasAvoiding && (steps_ + unsigned(agent.number())) % stepsOfAChoice(agent.wayRound_) != 0) {
        walker.chosen = clampLength(agent.wayRound_, speed);
    } else {
        walker.chosen = agent.wayRound_ = chooseWayRound(walker);
    }
}

bool Crowd::isAnyInTheWay(const Walker& walker) const {
    const float sight = walker.sight();
    return std::ranges::any_of(walkers_, [&](const Walker& other) {
        return walker.heeds(other, sight) &&
               willMeet(other.point - walker.point, walker.wanted - other.velocity,
                        walker.radius + other.radius);
    });
}

/// The nearest of those that the walker heeds, the nearest first.
std::span<const Crowd::Neighbour> Crowd::neighboursOf(const Walker& walker) {
    const float sight = walker.sight();
    // The result points into walkers_ and lasts until the next call.
    neighbours_.clear();
    for (const Walker& other : walkers_) {
        if (!walker.heeds(other, sight)) continue;
        const float squared = flat(other.point - walker.point).squaredLength();
        neighbours_.insert(std::ranges::upper_bound(neighbours_, squared, {}, &Neighbour::squaredDistance),
                           {&other, squared});
        if (neighbours_.size() > kNearest) neighbours_.pop_back();
    }
    return neighbours_;
}

Vector3 Crowd::chooseWayRound(const Walker& walker) {
    NavAgent& agent = *walker.agent;
    const float sight = walker.sight();
    const NavMesh& mesh = *agent.mesh_;
    const dtQueryFilter& filter = mesh.filter(agent.areaMask);
    dtLocalBoundary& walls = *agent.walls_;
    const Vector3 lookedFrom{walls.getCenter()[0], walls.getCenter()[1], walls.getCenter()[2]};
    // 16 is 4 squared: walls are collected anew once the walker is a quarter of its sight away,
    // with a sight of 4 after 1 metre, or when their polygons no longer hold.
    if (squaredDistance(flat(lookedFrom), flat(walker.point)) > sight * sight / 16 ||
        !walls.isValid(&mesh.query(), &filter)) {
        walls.update(agent.corridor_->getFirstPoly(), &walker.point.x, sight, &mesh.query(), &filter);
    }
    avoidance_->reset();
    for (const Neighbour& neighbour : neighboursOf(walker)) {
        const Walker& other = *neighbour.walker;
        avoidance_->addCircle(&other.point.x, other.radius, &other.velocity.x, &other.wanted.x);
    }
    for (int i = 0; i < walls.getSegmentCount(); ++i) {
        const float* wall = walls.getSegment(i);
        // Walls that face away from the walker are left out.
        if (dtTriArea2D(&walker.point.x, wall, wall + 3) >= 0) avoidance_->addSegment(wall, wall + 3);
    }
    // The weights were tried out on a stream, a door and two groups that cross: nobody dawdles, few touch.
    constexpr dtObstacleAvoidanceParams kChoice{.velBias = 0.5f,
                                                .weightDesVel = 2.0f,
                                                .weightCurVel = 0.75f,
                                                .weightSide = 0.75f,
                                                .weightToi = 1.5f,
                                                .horizTime = kLookAhead,
                                                .gridSize = 33,
                                                .adaptiveDivs = 5,
                                                .adaptiveRings = 2,
                                                .adaptiveDepth = 2};
    Vector3 chosen;
    avoidance_->sampleVelocityAdaptive(&walker.point.x, walker.radius, walker.wanted.length(),
                                       &walker.velocity.x, &walker.wanted.x, &chosen.x, &kChoice);
    return flat(chosen);
}

void Crowd::pushApart() {
    // Pushes are summed up first and applied after all pairs, so no pair sees a point that another
    // has already moved.
    pushes_.assign(walkers_.size(), Vector3::zero());
    bool isAnyPushed = false;
    for (std::size_t i = 0; i < walkers_.size(); ++i) {
        const Walker& one = walkers_[i];
        for (std::size_t j = i + 1; j < walkers_.size(); ++j) {
            const Walker& other = walkers_[j];
            const float reach = one.radius + other.radius;
            const Vector3 gap = one.point - other.point;
            const float squared = gap.x * gap.x + gap.z * gap.z;
            if (squared >= reach * reach || one.isCrossing || other.isCrossing || one.side != other.side ||
                gap.y > other.height || -gap.y > one.height) {
                continue;
            }
            isAnyPushed = true;
            const float apart = std::sqrt(squared);
            // Exactly in one place they part sideways, each pair in a direction of its own.
            const Vector3 away = apart > 1e-4f
                                     ? flat(gap) / apart
                                     : Quaternion::euler(0, float(i * 40 + j * 70), 0) * Vector3::right();
            // Radii of 0.5 at a distance of 0.8 overlap by 0.2, of which 0.1 is taken back: 0.05
            // by each at equal priority.
            constexpr float kSoftness = 0.5f;  // of an overlap is taken back in one step
            const Vector3 push = away * ((reach - apart) * kSoftness);
            pushes_[i] += push * yielding(one.priority, other.priority);
            pushes_[j] -= push * yielding(other.priority, one.priority);
        }
    }
    if (!isAnyPushed) return;
    // Only points move, by at most 0.25 for a radius of 0.5; velocities stay. A point may now lie
    // off the mesh, and land brings it back.
    for (std::size_t i = 0; i < walkers_.size(); ++i) {
        // In a dense crowd the pushes add up; a walker still isn't thrown.
        walkers_[i].point += clampLength(pushes_[i], walkers_[i].radius * 0.5f);
    }
}

/// Holds the walker on the mesh and writes what has come of the step.
void Crowd::land(Walker& walker, float seconds) {
    NavAgent& agent = *walker.agent;
    // This comes before changeMesh, since walker.velocity is in the frame of the mesh that the
    // agent leaves.
    agent.velocity = agent.mesh_->frame().toWorld(walker.velocity);
    if (walker.isCrossing) {
        agent.point_ = walker.point;
        if (!agent.isCrossing_ && agent.nextLink_) agent.changeMesh();
    } else if (!sameBits(walker.point, agent.point_)) {
        const NavMesh& mesh = *agent.mesh_;
        agent.corridor_->movePosition(&walker.point.x, &mesh.query(), &mesh.filter(agent.areaMask));
        const float* reached = agent.corridor_->getPos();
        agent.point_ = mesh.grounded(agent.corridor_->getFirstPoly(), {reached[0], reached[1], reached[2]});
    }

    SceneObject& object = agent.object();
    if (agent.updatesPosition) {
        const Vector3 place = agent.place();
        if (!sameBits(place, object.position())) object.setPosition(place);
    }
    const NavFrame& frame = agent.mesh_->frame();
    if (agent.updatesRotation && agent.updatesUpAxis && frame.isTurned()) {
        object.setRotation(Quaternion::fromTo(object.up(), frame.up()) * object.rotation());
    }
    constexpr float kTurnsFrom = 0.05f;  // standing agents keep their direction
    if (agent.updatesRotation && walker.velocity.length() > kTurnsFrom) {
        const Vector3 up = agent.updatesUpAxis ? frame.up() : object.up();
        const Quaternion goal = Quaternion::lookRotation(agent.velocity, up);
        object.setRotation(rotateTowards(object.rotation(), goal, agent.angularSpeed * seconds));
    }
    // Read back after writing, so that settle, which compares bits, doesn't take the crowd's own
    // move for somebody else's. While updatesPosition is off isInLine_ is false, so switching it
    // on takes the agent to its object.
    agent.seenAt_ = object.position();
    agent.isInLine_ = agent.updatesPosition;
}

}  // namespace engine
