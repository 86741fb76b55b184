#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "engine/math/Bounds.h"
#include "engine/navigation/NavFrame.h"
#include "engine/navigation/NavGround.h"
#include "engine/physics/Shape.h"

class dtNavMesh;
class dtNavMeshQuery;
class dtQueryFilter;

namespace engine {

/// A number of Detour's for a piece of ground. It goes out of use when its tile is built anew.
using NavPolygon = std::uint32_t;

/// A point on a walkable mesh, or none.
struct NavSpot {
    NavPolygon polygon = 0;
    Vector3 point;
    explicit operator bool() const { return polygon != 0; }
};

/// A way from one mesh point to another without ground.
struct NavCrossing {
    std::uint32_t number;  ///< tells them apart
    Vector3 start;
    Vector3 end;
    int area;
    bool isTwoWay;
};

/// The walkable mesh of one agent type. Detour holds the polygons; heights come from the grid that they were
/// made from, which is exact where a polygon is only flat. Points are in its own frame; what changes it is
/// given in the world's.
class NavMesh {
public:
    static constexpr int kMostPolygons = 256;  ///< on one way

    NavMesh(NavGround ground, const NavFrame& frame);
    ~NavMesh();

    int agentType() const { return ground_.agentType; }
    const NavFrame& frame() const { return frame_; }

    bool isValid(NavPolygon polygon) const;
    /// The nearest point in a ball.
    NavSpot nearest(const Vector3& point, float distance, int areas) const;
    /// The point moved up or down to the ground of its polygon.
    Vector3 grounded(NavPolygon polygon, const Vector3& point) const;

    /// Polygons from one spot to another; false when the way ends before, and `to` is then where it does.
    bool findPath(const NavSpot& from, NavSpot& to, int areas, std::vector<NavPolygon>& polygons) const;
    /// The turning points of such a way, both ends included.
    void findCorners(const Vector3& from, const Vector3& to, std::span<const NavPolygon> polygons,
                     std::vector<Vector3>& corners) const;

    /// The number of the crossing that a polygon stands for.
    std::uint32_t crossingAt(NavPolygon polygon) const;

    /// What lies there is to be built anew.
    void noteChange(const Bounds& place);
    bool hasChanges() const { return hasStale_; }
    /// Builds the noted tiles with what cuts them and the crossings that are open.
    void applyChanges(std::span<const Shape> obstacles, std::span<const NavCrossing> crossings);
    /// Grows whenever polygons go out of use.
    int version() const { return version_; }

    // --- For the crowd ------------------------------------------------------------------------------------

    dtNavMeshQuery& query() const { return *query_; }
    const dtQueryFilter& filter(int areas) const;

private:
    Vector3 cellCenter(const NavGround::Level& level, int x, int z) const;
    Bounds boundsOf(const NavGround::Level& level) const;
    void build(std::size_t level, std::span<const Shape> obstacles, std::span<const NavCrossing> crossings);
    void cut(const NavGround::Level& level, const Shape& obstacle, std::vector<std::uint8_t>& areas) const;

    NavGround ground_;
    NavFrame frame_;
    std::unique_ptr<dtNavMesh> mesh_;
    std::unique_ptr<dtNavMeshQuery> query_;
    std::unique_ptr<dtQueryFilter> filter_;
    std::vector<std::uint32_t> tiles_;  ///< Detour's number for each level, 0 without any polygon
    std::vector<bool> isStale_;         ///< for each level
    bool hasStale_ = false;
    int version_ = 0;
};

}  // namespace engine
