#pragma once

#include <memory>

#include "engine/navigation/AgentTypes.h"
#include "engine/object/Component.h"

class dtLocalBoundary;
class dtPathCorridor;

namespace engine {

class NavLink;
class NavMesh;
struct NavPath;
struct NavSpot;

/// Walks its object over the walkable mesh. All settings can change on the way.
///
/// The object can be moved by others at any time, every frame too: the agent goes on to its destination from
/// there. Off the mesh, or switched off, its operations do nothing.
class NavAgent : public Component {
public:
    NavAgent();
    ~NavAgent() override;

    int agentType = 0;
    int areaMask = kAllAreas;
    float speed = 3.5f;
    float acceleration = 8;
    float angularSpeed = 120;  ///< degrees in a second
    float radius = 0.5f;       ///< towards other agents; the mesh has its own
    float height = 2;
    float baseOffset = 0;  ///< how far the object stands above the ground
    float stoppingDistance = 0;
    /// 0 to 99; others are taken as the nearest of these. The lower one goes first. 0 and 1 yield to nobody.
    int priority = 50;

    // What it writes to its object.
    bool updatesPosition = true;
    bool updatesRotation = true;
    bool updatesUpAxis = true;  ///< keeps it upright on its mesh, which may be a wall

    Vector3 velocity;

    /// Starts a search that ends in one of the next frames; the present way is followed until then. False
    /// when there is no ground near the point. The same point again changes nothing while its way holds or
    /// the agent stands at its end.
    bool setDestination(const Vector3& point);
    /// The reachable point that it walks to; its own place when there is none.
    Vector3 destination();
    bool hasPath();  ///< until it has arrived
    bool isPathPending();
    bool isPathPartial() const { return isPartial_; }
    List<Vector3> corners();  ///< of the rest of the way on this mesh, its own place first

    /// Takes a way that was found for its type, from where it stands. False when the mesh has changed since.
    bool setPath(const NavPath& path);
    void clearPath();

    void stop();  ///< brakes; keeps path and destination
    void resume();
    bool isStopped() const { return isStopped_; }

    /// Puts it on the mesh near the point, without a path. False when there is no ground.
    bool warp(const Vector3& point);

    bool isOnMesh();                                ///< also while it crosses a link
    Handle<NavLink> link() const { return link_; }  ///< that it is crossing
    Vector3 nextPosition();  ///< where it walks, also when it doesn't update its object

    void enabled() override;
    void disabled() override;

private:
    friend class Crowd;
    /// A goal off the mesh is taken to its nearest point, from as far as this.
    static constexpr float kGoalReach = 100;

    /// Brings the agent in line with its object and the meshes. False when it is not on the mesh.
    bool settle();
    bool slide(const Vector3& ground);
    void standAt(NavMesh& mesh, const NavSpot& spot);
    void leaveMesh();
    void changeMesh();      ///< at the end of a link between two
    Vector3 place() const;  ///< of its object, while it is on a mesh
    void searchAgain();
    float reach() const;  ///< from how far it finds the mesh

    NavMesh* mesh_ = nullptr;
    std::unique_ptr<dtPathCorridor> corridor_;
    std::unique_ptr<dtLocalBoundary> walls_;
    Vector3 point_;          ///< on the mesh, in the frame of that
    Vector3 seenAt_;         ///< where the object was last seen
    bool isInLine_ = false;  ///< it stood where the agent did
    int seenVersion_ = -1;   ///< of the mesh, or while there is none of their number
    int seenType_ = -1;

    Vector3 requested_;
    Vector3 destination_;
    std::uint32_t goalPolygon_ = 0;
    unsigned requestNumber_ = 0;  ///< 0: no search is waiting
    bool hasRequest_ = false;     ///< a destination is set
    bool hasPath_ = false;
    bool isPartial_ = false;
    bool isStopped_ = false;

    Handle<NavLink> link_;
    bool isCrossing_ = false;
    Vector3 crossingTo_;
    Handle<NavLink> nextLink_;  ///< to another mesh, at the end of its way on this one
    Vector3 landing_;           ///< the far end of that

    bool isAvoiding_ = false;  ///< somebody is in its way
    Vector3 wayRound_;         ///< the velocity that it chose then
};

}  // namespace engine
