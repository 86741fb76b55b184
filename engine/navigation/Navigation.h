#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/base/List.h"
#include "engine/math/Vector3.h"
#include "engine/navigation/AgentTypes.h"
#include "engine/navigation/NavMesh.h"
#include "engine/object/Handle.h"

namespace engine {

class Crowd;
class NavLink;
class NavObstacle;

/// A way over the walkable mesh.
struct NavPath {
    enum class Status {
        Failed,   ///< one end is nowhere near the mesh
        Partial,  ///< leads to the reachable point nearest to the goal
        Complete,
    };
    Status status = Status::Failed;
    List<Vector3> corners;  ///< from start to end

    // What an agent needs to walk it.
    int agentType = 0;
    std::vector<std::uint32_t> polygons;  ///< none when it leads over several meshes
};

/// The part of a way that lies on one mesh.
struct NavLeg {
    NavMesh* mesh = nullptr;
    NavSpot from, to;
    Handle<NavLink> link;  ///< that leads on to the next
};

/// Walkable meshes and the agents that move on them.
class Navigation {
public:
    Navigation();
    ~Navigation();

    /// The nearest point of the mesh within a distance, in whatever direction; none when there is no ground.
    std::optional<Vector3> nearestPoint(const Vector3& position, float distance, int areas = kAllAreas,
                                        int agentType = 0) const;
    /// Found at once.
    NavPath path(const Vector3& from, const Vector3& to, int areas = kAllAreas, int agentType = 0) const;

    // --- For the session and the layer's own components ---------------------------------------------------

    void advance(float seconds);

    NavMesh& add(NavGround ground, const Vector3& up = Vector3::up());
    void remove(NavMesh& mesh);
    /// The nearest spot, in the frame of the mesh that it is on, and that mesh.
    std::pair<NavMesh*, NavSpot> nearest(const Vector3& position, float distance, int areas,
                                         int agentType) const;
    /// Over links between meshes, to the spot nearest to a goal. Empty when there is no such way, or no need.
    std::vector<NavLeg> wayAcross(NavMesh& mesh, const NavSpot& from, const Vector3& goal, float reach,
                                  int areas) const;
    int meshCount() const { return meshCount_; }  ///< grows with each mesh that is added

    void add(NavObstacle& obstacle);
    void remove(NavObstacle& obstacle);
    void add(NavLink& link);
    void remove(NavLink& link);
    Handle<NavLink> linkOf(std::uint32_t crossing) const;
    Crowd& crowd() { return *crowd_; }

private:
    void cutMeshes();
    void noteChange(const Bounds& place);

    struct Cut {
        NavObstacle* obstacle;
        bool isMade = false;
        Shape shape;  ///< as the meshes know it
    };
    std::vector<std::unique_ptr<NavMesh>> meshes_;
    int meshCount_ = 0;
    std::vector<Cut> cuts_;
    struct OpenLink {
        NavLink* link;
        int agentType;
        NavCrossing crossing;
    };
    std::vector<OpenLink> links_;
    /// One direction of a link between two meshes.
    struct Bridge {
        NavLink* link;
        std::pair<NavMesh*, NavSpot> from, to;
    };
    std::vector<Bridge> bridges(int areas, int agentType) const;
    std::unique_ptr<Crowd> crowd_;
};

Navigation& navigation();

}  // namespace engine
