/*
 * Makes Detour polygons from the grid of a NavGround, rebuilds them tile by tile when obstacles or
 * crossings change, and answers questions about points and paths. A change is first noted, which
 * marks the levels it can touch; applyChanges() then builds these from the stored grid, minus what
 * obstacles cover, through contours to polygons. Queries run on Detour's flat polygons, after
 * which grounded() takes the height from the grid. A rebuild puts the old polygon numbers of a
 * tile out of use, so those kept by callers must be checked with isValid() or against version().
 */
#include "engine/navigation/NavMesh.h"

#include <DetourCommon.h>
#include <DetourNavMesh.h>
#include <DetourNavMeshBuilder.h>
#include <DetourNavMeshQuery.h>
#include <DetourTileCacheBuilder.h>

#include <algorithm>
#include <bit>
#include <cmath>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/navigation/AgentTypes.h"

namespace engine {

static_assert(std::is_same_v<NavPolygon, dtPolyRef> && std::is_same_v<std::uint32_t, dtTileRef>);

namespace {

constexpr int kTileCells = NavGround::kTileCells;

constexpr std::size_t cellAt(int x, int z) {
    return std::size_t(z) * kTileCells + std::size_t(x);
}

/// Polygons are found by their areas, one flag for each.
unsigned short flagOf(int area) {
    // Area 3 gives 8. The flags have 16 bits, so area numbers must stay below 16; the `areas`
    // masks of the queries are made of the same bits.
    return static_cast<unsigned short>(1 << area);
}

/// The flat pieces that a level's ground is made of.
class Polygons {
public:
    /// `areas` is the ground that is left after all cuts. Broken up too much it gives nothing.
    Polygons(const NavGround::Level& level, std::vector<std::uint8_t> areas, int climb) {
        std::vector<std::uint8_t> heights = level.heights;
        std::vector<std::uint8_t> ways = level.ways;
        std::vector<std::uint8_t> regions(areas.size());
        dtTileCacheLayerHeader header{};
        header.width = header.height = kTileCells;
        dtTileCacheLayer layer{&header, 0, heights.data(), areas.data(), ways.data(), regions.data()};
        constexpr float kRounding = 1.3f;   // how many cells an edge may lie beside the ground's
        constexpr int kMostRegions = 0xf8;  // Detour takes later numbers for ways to the next tile
        if (dtStatusFailed(dtBuildTileCacheRegions(&memory_, layer, climb)) ||
            layer.regCount > kMostRegions ||
            dtStatusFailed(dtBuildTileCacheContours(&memory_, layer, climb, kRounding, *outlines_)) ||
            dtStatusFailed(buildFromOutlines())) {
            log::warning("a tile of the walkable mesh is too broken up and was left out");
            // A failed step may leave a half-filled mesh; without polygons it counts as empty and
            // build() adds no tile.
            mesh_->npolys = 0;
        }
        // Grid areas are one higher than their number, since 0 means no ground. From here on the
        // true number counts: a cell value of 1 becomes area 0 with flag 1.
        for (int i = 0; i < mesh_->npolys; ++i) {
            --mesh_->areas[i];
            mesh_->flags[i] = flagOf(mesh_->areas[i]);
        }
    }
    ~Polygons() {
        dtFreeTileCachePolyMesh(&memory_, mesh_);
        dtFreeTileCacheContourSet(&memory_, outlines_);
    }
    Polygons(const Polygons&) = delete;

    bool isEmpty() const { return mesh_->npolys == 0; }

    void fill(dtNavMeshCreateParams& params) const {
        // These are pointers, not copies: the Polygons must live until dtCreateNavMeshData has
        // run.
        params.verts = mesh_->verts;
        params.vertCount = mesh_->nverts;
        params.polys = mesh_->polys;
        params.polyAreas = mesh_->areas;
        params.polyFlags = mesh_->flags;
        params.polyCount = mesh_->npolys;
        params.nvp = DT_VERTS_PER_POLYGON;
    }

private:
    /// Keeps the corners that Detour would take out again: where many polygons meet it writes past its array.
    dtStatus buildFromOutlines() {
        constexpr unsigned char kNeedless = 0x80;  // set in the fourth byte of such a corner
        for (int i = 0; i < outlines_->nconts; ++i) {
            const dtTileCacheContour& outline = outlines_->conts[i];
            for (int corner = 0; corner < outline.nverts; ++corner) outline.verts[corner * 4 + 3] &= ~kNeedless;
        }
        return dtBuildTileCachePolyMesh(&memory_, *outlines_, *mesh_);
    }

    // Must stay above the other two, which are allocated from it while the members are set up in
    // this order, and freed through it in the destructor.
    dtTileCacheAlloc memory_;
    dtTileCacheContourSet* outlines_ = dtAllocTileCacheContourSet(&memory_);
    dtTileCachePolyMesh* mesh_ = dtAllocTileCachePolyMesh(&memory_);
};

/// The crossings with an array for each of their properties.
class Crossings {
public:
    Crossings(std::span<const NavCrossing> crossings, const NavFrame& frame) {
        constexpr float kReach = 1;  // how far from the mesh an end may be
        for (const NavCrossing& one : crossings) {
            const Vector3 start = frame.toOwn(one.start), end = frame.toOwn(one.end);
            ends_.insert(ends_.end(), {start.x, start.y, start.z, end.x, end.y, end.z});
            reaches_.push_back(kReach);
            flags_.push_back(flagOf(one.area));
            areas_.push_back(static_cast<unsigned char>(one.area));
            directions_.push_back(one.isTwoWay ? DT_OFFMESH_CON_BIDIR : 0);
            numbers_.push_back(one.number);
        }
    }

    /// Detour picks those that begin in the tile.
    void fill(dtNavMeshCreateParams& params) const {
        params.offMeshConVerts = ends_.data();
        params.offMeshConRad = reaches_.data();
        params.offMeshConFlags = flags_.data();
        params.offMeshConAreas = areas_.data();
        params.offMeshConDir = directions_.data();
        params.offMeshConUserID = numbers_.data();
        params.offMeshConCount = static_cast<int>(numbers_.size());
    }

private:
    std::vector<float> ends_;
    std::vector<float> reaches_;
    std::vector<unsigned short> flags_;
    std::vector<unsigned char> areas_;
    std::vector<unsigned char> directions_;
    std::vector<unsigned int> numbers_;
};

}  // namespace

NavMesh::NavMesh(NavGround ground, const NavFrame& frame)
    : ground_(std::move(ground)),
      frame_(frame),
      mesh_(std::make_unique<dtNavMesh>()),
      query_(std::make_unique<dtNavMeshQuery>()),
      filter_(std::make_unique<dtQueryFilter>()),
      tiles_(ground_.levels.size()),
      isStale_(ground_.levels.size(), true),
      hasStale_(true) {
    // Detour packs tile, polygon and a count of rebuilds into one number.
    constexpr int kBits = 21;
    // Tile numbers take whole bits, hence the power of two. 100 levels make 128 tiles, or 7 bits,
    // which leaves 14 of the 21 for 16384 polygons a tile; at 4096 levels it is 512. The other 11
    // bits of the 32 count rebuilds.
    const auto tiles = std::bit_ceil(std::max<std::size_t>(ground_.levels.size(), 1));
    dtNavMeshParams params{};
    // Detour reads three floats from the address of x, here and in the calls below, so Vector3
    // must keep x, y and z side by side.
    dtVcopy(params.orig, &ground_.corner.x);
    params.tileWidth = params.tileHeight = ground_.tileSize();
    params.maxTiles = static_cast<int>(tiles);
    params.maxPolys = (1 << kBits) / params.maxTiles;
    constexpr int kSearchNodes = 8192;
    if (dtStatusFailed(mesh_->init(&params)) || dtStatusFailed(query_->init(mesh_.get(), kSearchNodes))) {
        throw Error("the walkable mesh cannot be held");
    }
    // All levels start out stale, so this builds the whole mesh once, without obstacles or
    // crossings, and version() begins at 1.
    applyChanges({}, {});
}

NavMesh::~NavMesh() = default;

const dtQueryFilter& NavMesh::filter(int areas) const {
    // There is one filter for all callers: the reference holds the areas of the latest call, so
    // use it before asking for another.
    filter_->setIncludeFlags(static_cast<unsigned short>(areas));
    return *filter_;
}

// --- Building ---------------------------------------------------------------------------------------------

Vector3 NavMesh::cellCenter(const NavGround::Level& level, int x, int z) const {
    const float size = ground_.cellSize;
    return {ground_.corner.x + (float(level.tileX * kTileCells + x) + 0.5f) * size,
            level.bottom + float(level.heights[cellAt(x, z)]) * ground_.cellHeight,
            ground_.corner.z + (float(level.tileZ * kTileCells + z) + 0.5f) * size};
}

Bounds NavMesh::boundsOf(const NavGround::Level& level) const {
    // A height is one byte, so 256 steps hold every cell: 12.8 units with steps of 0.05.
    const float size = ground_.tileSize();
    const Vector3 low{ground_.corner.x + size * float(level.tileX), level.bottom,
                      ground_.corner.z + size * float(level.tileZ)};
    return {low, low + Vector3{size, 256 * ground_.cellHeight, size}};
}

void NavMesh::noteChange(const Bounds& place) {
    const AgentType& type = engine::agentType(agentType());
    Bounds reach = Bounds::empty();
    // A turned box is no longer level in the mesh's own axes, so its eight corners are boxed anew.
    // The bits of i choose them: 5 takes the largest x, the smallest y and the largest z.
    for (int i = 0; i < 8; ++i) {
        reach.include(
            frame_.toOwn(Vector3{(i & 1 ? place.max : place.min).x, (i & 2 ? place.max : place.min).y,
                                 (i & 4 ? place.max : place.min).z}));
    }
    // An agent is touched from a radius away and from below by its head. cut() reaches equally
    // far; if this reached less, ground that should be cut would stay.
    reach.grow(type.radius);
    reach.min.y -= type.height;
    for (std::size_t i = 0; i < ground_.levels.size(); ++i) {
        if (boundsOf(ground_.levels[i]).overlaps(reach)) hasStale_ = isStale_[i] = true;
    }
}

// Both lists must be complete, not just what is new: a stale level starts again from its stored
// grid and forgets earlier cuts and crossings. The version rises once, however many levels are
// built; without stale ones nothing happens.
void NavMesh::applyChanges(std::span<const Shape> obstacles, std::span<const NavCrossing> crossings) {
    if (!hasStale_) return;
    for (std::size_t i = 0; i < ground_.levels.size(); ++i) {
        if (isStale_[i]) build(i, obstacles, crossings);
        isStale_[i] = false;
    }
    hasStale_ = false;
    ++version_;
}

/// Takes away the ground where an agent's body would touch the obstacle.
void NavMesh::cut(const NavGround::Level& level, const Shape& obstacle,
                  std::vector<std::uint8_t>& areas) const {
    const AgentType& type = engine::agentType(agentType());
    Bounds reach = engine::boundsOf(obstacle);
    reach.grow(type.radius);
    const Bounds tile = boundsOf(level);
    const auto cell = [&](float place, float from) {
        // Places beyond the tile land on its outermost cells, so the loops below stay inside the
        // grid.
        return std::clamp(static_cast<int>(std::floor((place - from) / ground_.cellSize)), 0, kTileCells - 1);
    };
    if (!tile.overlaps({reach.min - Vector3::up() * type.height, reach.max})) return;
    // Half the straight part of the agent's capsule. With height 2 and radius 0.5 it is 0.5; the
    // centre sits 1 above the ground and the body reaches from 0 to 2. An agent no taller than it
    // is wide becomes a ball.
    const float upright = std::max(0.0f, type.height * 0.5f - type.radius);
    for (int z = cell(reach.min.z, tile.min.z); z <= cell(reach.max.z, tile.min.z); ++z) {
        for (int x = cell(reach.min.x, tile.min.x); x <= cell(reach.max.x, tile.min.x); ++x) {
            if (areas[cellAt(x, z)] == 0) continue;
            Shape body =
                Shape::ball(cellCenter(level, x, z) + Vector3::up() * (upright + type.radius), type.radius);
            body.axis = Vector3::up() * upright;
            if (overlap(body, obstacle)) areas[cellAt(x, z)] = 0;
        }
    }
}

void NavMesh::build(std::size_t index, std::span<const Shape> obstacles,
                    std::span<const NavCrossing> crossings) {
    // The old tile has to go first, as Detour refuses a second one in the same place. If nothing
    // is added below, 0 stays as the mark for a level without polygons.
    if (tiles_[index]) mesh_->removeTile(tiles_[index], nullptr, nullptr);
    tiles_[index] = 0;

    const NavGround::Level& level = ground_.levels[index];
    // Cut a copy, so that ground comes back when an obstacle has gone.
    std::vector<std::uint8_t> areas = level.areas;
    for (Shape obstacle : obstacles) {
        obstacle.center = frame_.toOwn(obstacle.center);
        obstacle.rotation = frame_.toOwn(obstacle.rotation);
        cut(level, obstacle, areas);
    }
    const AgentType& type = engine::agentType(agentType());
    const Polygons polygons(level, std::move(areas), static_cast<int>(type.climb / ground_.cellHeight));
    if (polygons.isEmpty()) return;

    const Crossings links(crossings, frame_);
    const Bounds tile = boundsOf(level);
    dtNavMeshCreateParams params{};
    polygons.fill(params);
    links.fill(params);
    // grounded() finds the level of a polygon by this index.
    params.userId = static_cast<unsigned int>(index);
    params.tileX = level.tileX;
    params.tileY = level.tileZ;
    params.tileLayer = level.number;
    dtVcopy(params.bmin, &tile.min.x);
    dtVcopy(params.bmax, &tile.max.x);
    params.walkableHeight = type.height;
    params.walkableRadius = type.radius;
    // Tiles are joined where their edges come this close; a long edge is straight and may lie off the ground.
    params.walkableClimb = type.height * 0.75f;
    params.cs = ground_.cellSize;
    params.ch = ground_.cellHeight;
    unsigned char* data = nullptr;
    int size = 0;
    // Once added, the data belongs to the mesh, which frees it along with the tile. If either call
    // fails it is freed here; when none was made, data is still null, which dtFree accepts.
    if (!dtCreateNavMeshData(&params, &data, &size) ||
        dtStatusFailed(mesh_->addTile(data, size, DT_TILE_FREE_DATA, 0, &tiles_[index]))) {
        dtFree(data);
        log::warning("a tile of the walkable mesh has too many pieces and was left out");
    }
}

std::uint32_t NavMesh::crossingAt(NavPolygon polygon) const {
    const dtOffMeshConnection* crossing = mesh_->getOffMeshConnectionByRef(polygon);
    // Ordinary polygons give 0, so no crossing may have the number 0 if it is to be recognised.
    return crossing ? crossing->userId : 0;
}

// --- Points -----------------------------------------------------------------------------------------------

bool NavMesh::isValid(NavPolygon polygon) const {
    return mesh_->isValidPolyRef(polygon);
}

Vector3 NavMesh::grounded(NavPolygon polygon, const Vector3& point) const {
    const dtMeshTile* tile = nullptr;
    const dtPoly* unused = nullptr;
    if (dtStatusFailed(mesh_->getTileAndPolyByRef(polygon, &tile, &unused))) return point;
    const NavGround::Level& level = ground_.levels[tile->header->userId];

    // Between the middles of four cells, of which those without ground don't count.
    const float x = (point.x - ground_.corner.x) / ground_.cellSize - float(level.tileX * kTileCells) - 0.5f;
    const float z = (point.z - ground_.corner.z) / ground_.cellSize - float(level.tileZ * kTileCells) - 0.5f;
    // x and z are whole at the middles of cells. 0.45 from the tile's edge with cells of 0.15 is 3
    // - 0.5 = 2.5, halfway between cells 2 and 3.
    const int lowX = static_cast<int>(std::floor(x));
    const int lowZ = static_cast<int>(std::floor(z));
    float height = 0;
    float weight = 0;
    const auto add = [&](int cellX, int cellZ, float share) {
        if (cellX < 0 || cellZ < 0 || cellX >= kTileCells || cellZ >= kTileCells) return;
        const std::size_t cell = cellAt(cellX, cellZ);
        // Reads the stored areas, not the cut ones, so heights under an obstacle still count.
        if (level.areas[cell] == 0) return;
        height += share * float(level.heights[cell]);
        weight += share;
    };
    const float partX = x - float(lowX);
    const float partZ = z - float(lowZ);
    // The four shares add up to 1: parts of 0.25 and 0.5 give 0.375, 0.125, 0.375 and 0.125.
    // Dividing by the collected weight makes up for cells that were left out.
    add(lowX, lowZ, (1 - partX) * (1 - partZ));
    add(lowX + 1, lowZ, partX * (1 - partZ));
    add(lowX, lowZ + 1, (1 - partX) * partZ);
    add(lowX + 1, lowZ + 1, partX * partZ);
    // The rounded edge of a polygon can lie a little beside its ground.
    for (int reach = 1; reach <= 3 && weight < 0.01f; ++reach) {
        height = weight = 0;
        for (int dz = -reach; dz <= reach; ++dz) {
            for (int dx = -reach; dx <= reach; ++dx) {
                add(static_cast<int>(std::lround(x)) + dx, static_cast<int>(std::lround(z)) + dz, 1);
            }
        }
    }
    if (weight == 0) {
        // With no ground around, the polygon's own height has to do; where Detour finds none
        // either, the point keeps its y.
        float flat = point.y;
        query_->getPolyHeight(polygon, &point.x, &flat);
        return point.withY(flat);
    }
    return point.withY(level.bottom + height / weight * ground_.cellHeight);
}

namespace {

/// Looks at all polygons near a point.
class NearestSearch : public dtPolyQuery {
public:
    NearestSearch(const NavMesh& mesh, const Vector3& point) : mesh_(mesh), point_(point) {}

    void process(const dtMeshTile*, dtPoly**, dtPolyRef* polygons, int count) override {
        // Detour hands over the polygons in batches, so the best so far is kept in the fields. The
        // gap is measured after grounding, since a flat polygon can lie well off its ground and
        // another may really be nearer.
        for (int i = 0; i < count; ++i) {
            Vector3 candidate;
            mesh_.query().closestPointOnPoly(polygons[i], &point_.x, &candidate.x, nullptr);
            candidate = mesh_.grounded(polygons[i], candidate);
            const float gap = squaredDistance(candidate, point_);
            if (gap < squaredGap) {
                squaredGap = gap;
                nearest = {polygons[i], candidate};
            }
        }
    }

    NavSpot nearest;
    float squaredGap = std::numeric_limits<float>::max();

private:
    const NavMesh& mesh_;
    const Vector3 point_;
};

}  // namespace

NavSpot NavMesh::nearest(const Vector3& point, float distance, int areas) const {
    if (!point.isFinite() || !(distance > 0)) return {};
    // Most answers lie close by; a wide search looks at far more polygons.
    for (float reach = std::min(distance, 2.0f);; reach = std::min(distance, reach * 4)) {
        // A polygon can lie above or below its ground by as much as a level is high.
        const Vector3 box{reach, reach + 256 * ground_.cellHeight, reach};
        NearestSearch search(*this, point);
        query_->queryPolygons(&point.x, &box.x, &filter(areas), &search);
        // Something farther off than the reach may be beaten by a polygon outside the box, so it
        // doesn't count yet. A distance of 20 is searched with 2, 8 and 20.
        if (search.squaredGap <= reach * reach) return search.nearest;
        if (reach >= distance) return {};
    }
}

// --- Ways -------------------------------------------------------------------------------------------------

bool NavMesh::findPath(const NavSpot& from, NavSpot& to, int areas, std::vector<NavPolygon>& polygons) const {
    polygons.resize(kMostPolygons);
    int count = 0;
    query_->findPath(from.polygon, to.polygon, &from.point.x, &to.point.x, &filter(areas), polygons.data(),
                     &count, kMostPolygons);
    // The status isn't needed: a failed search gives no polygons, and one that falls short gives
    // the way to the polygon closest to the goal.
    polygons.resize(std::size_t(std::max(count, 0)));
    if (polygons.empty()) {
        to = from;
        return false;
    }
    if (polygons.back() == to.polygon) return true;
    Vector3 end;
    query_->closestPointOnPoly(polygons.back(), &to.point.x, &end.x, nullptr);
    to = {polygons.back(), grounded(polygons.back(), end)};
    return false;
}

void NavMesh::findCorners(const Vector3& from, const Vector3& to, std::span<const NavPolygon> polygons,
                          std::vector<Vector3>& corners) const {
    corners.resize(kMostPolygons);
    NavPolygon entered[kMostPolygons];
    int count = 0;
    query_->findStraightPath(&from.x, &to.x, polygons.data(), static_cast<int>(polygons.size()),
                             &corners[0].x, nullptr, entered, &count, kMostPolygons);
    corners.resize(std::size_t(count));
    // Detour's corners lie on flat polygons. The inner ones are grounded by the polygon entered
    // there; the first is left as it is. Writing i + 1 keeps the test right for an empty list,
    // where size() - 1 would wrap round.
    for (std::size_t i = 1; i + 1 < corners.size(); ++i) corners[i] = grounded(entered[i], corners[i]);
    if (!corners.empty()) corners.back() = to;
}

}  // namespace engine
