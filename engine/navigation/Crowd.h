#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/math/Vector3.h"

class dtObstacleAvoidanceQuery;

namespace engine {

class NavAgent;
class NavMesh;

/// Moves all agents together. The ways, the walls around an agent and the choice of a free direction are
/// Detour's; who yields to whom, how agents brake and when they search are rules of the game, which its ready
/// crowd doesn't know.
class Crowd {
public:
    Crowd();
    ~Crowd();

    void add(NavAgent& agent);
    void remove(NavAgent& agent);
    void leave(const NavMesh& mesh);                ///< takes all agents off it
    unsigned nextRequest() { return ++requests_; }  ///< searches are made in the order asked for

    void advance(float seconds);

private:
    /// An agent in the present step, with what the others look at side by side, in the frame of its mesh.
    struct Walker {
        NavAgent* agent;
        Vector3 point;
        Vector3 velocity;
        Vector3 wanted;  ///< where it would go if it were alone
        Vector3 chosen;  ///< and where it goes among the others
        float radius;
        float height;
        int priority;
        bool isCrossing;
        const NavMesh* side;  ///< the wall or ceiling that it is on; none on level ground

        float sight() const;  ///< how far around it looks for others and for walls
        bool heeds(const Walker& other, float sight) const;
    };
    struct Neighbour {
        const Walker* walker;
        float squaredDistance;
    };

    void gather();
    void search();
    bool searchAcross(NavAgent& agent);
    void plan(Walker& walker, float seconds);
    void cross(Walker& walker, float seconds);
    void avoidOthers(Walker& walker);
    bool isAnyInTheWay(const Walker& walker) const;
    std::span<const Neighbour> neighboursOf(const Walker& walker);
    Vector3 chooseWayRound(const Walker& walker);
    void pushApart();
    void land(Walker& walker, float seconds);

    std::vector<NavAgent*> agents_;  ///< by creation number
    std::vector<Walker> walkers_;
    std::vector<NavAgent*> searching_;
    std::vector<Neighbour> neighbours_;
    std::vector<Vector3> pushes_;
    std::vector<std::uint32_t> polygons_;
    std::unique_ptr<dtObstacleAvoidanceQuery> avoidance_;
    unsigned requests_ = 0;
    unsigned steps_ = 0;
};

}  // namespace engine
