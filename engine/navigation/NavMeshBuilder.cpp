/*
 * Builds walkable meshes from the solid things in the world and saves them. The colliders become
 * one list of triangles, which buildNavGround() turns so that `up` is upwards and cuts into square
 * tiles. For each tile TileBuilder has Recast mark the cells that are filled, strike out those an
 * agent can't stand on, and split the rest into levels, which are collected in the NavGround. It
 * stops at the grid and leaves polygons to NavMesh, which makes them after cutting obstacles out.
 */
#include "engine/navigation/NavMeshBuilder.h"

#include <Recast.h>

#include <algorithm>
#include <cmath>
#include <memory>
#include <utility>

#include "engine/assets/Assets.h"
#include "engine/base/Error.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/math/Math.h"
#include "engine/navigation/AgentTypes.h"
#include "engine/navigation/NavFrame.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/object/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"

namespace engine {

namespace {

/// Owns what Recast allocates.
template <class T, void (*Free)(T*)>
struct Freed {
    void operator()(T* thing) const { Free(thing); }
};
using Heightfield = std::unique_ptr<rcHeightfield, Freed<rcHeightfield, rcFreeHeightField>>;
using CompactHeightfield =
    std::unique_ptr<rcCompactHeightfield, Freed<rcCompactHeightfield, rcFreeCompactHeightfield>>;
using LayerSet =
    std::unique_ptr<rcHeightfieldLayerSet, Freed<rcHeightfieldLayerSet, rcFreeHeightfieldLayerSet>>;

/// Corners whose skin is the shape; round ones get flat sides.
std::vector<Vector3> cornersOf(const Shape& shape) {
    std::vector<Vector3> corners;
    if (shape.kind == Shape::Kind::Box) {
        for (int i = 0; i < 8; ++i) {
            const Vector3 sign{i & 1 ? 1.0f : -1.0f, i & 2 ? 1.0f : -1.0f, i & 4 ? 1.0f : -1.0f};
            corners.push_back(shape.center + shape.rotation * scaled(sign, shape.size));
        }
        return corners;
    }
    constexpr int kSteps = 12;
    // Rises go from -90 to 90 degrees in steps of 30, for twelve turns: 84 directions, each used
    // at both ends of the axis. Points that coincide, as at the poles, are left to hullOf().
    for (int turn = 0; turn < kSteps; ++turn) {
        for (int rise = 0; rise <= kSteps / 2; ++rise) {
            const Quaternion way = Quaternion::euler(rise * 360.0f / kSteps - 90, turn * 360.0f / kSteps, 0);
            const Vector3 out = way * Vector3::forward() * shape.radius;
            corners.push_back(shape.center + shape.axis + out);
            corners.push_back(shape.center - shape.axis + out);
        }
    }
    return corners;
}

void addTriangles(const Shape& shape, std::vector<Triangle>& solid) {
    if (shape.kind != Shape::Kind::Mesh) {
        const TriangleMesh skin = TriangleMesh::hullOf(cornersOf(shape));
        solid.insert(solid.end(), skin.triangles().begin(), skin.triangles().end());
        return;
    }
    // A mirrored scale, with one or three negative factors, turns triangles inside out. Swapping
    // two corners turns them back, which matters because rasterize() tells ground by the direction
    // of the normal.
    const bool isMirrored = shape.size.x * shape.size.y * shape.size.z < 0;
    const auto placed = [&](const Vector3& point) {
        return shape.center + shape.rotation * scaled(point, shape.size);
    };
    for (const Triangle& own : shape.mesh->triangles()) {
        Triangle triangle{placed(own.a), placed(own.b), placed(own.c)};
        if (isMirrored) std::swap(triangle.b, triangle.c);
        solid.push_back(triangle);
    }
}

/// Builds the levels of one tile after another with the same settings.
class TileBuilder {
public:
    TileBuilder(NavGround& ground, const std::vector<Triangle>& solid)
        : ground_(ground), type_(agentType(ground.agentType)), solid_(solid) {}

    void build(int tileX, int tileZ) {
        rasterize(tileX, tileZ);
        if (!heightfield_) return;
        // Both are rounded against the agent: a climb of 0.42 with steps of 0.05 gives 8 cells, a
        // height of 1.83 gives 37.
        const int climb = static_cast<int>(type_.climb / ground_.cellHeight);
        const int height = static_cast<int>(std::ceil(type_.height / ground_.cellHeight));
        // The order matters: the first filter adds low steps to the ground, and the next two take
        // away what lies at a drop or under too low a ceiling.
        rcFilterLowHangingWalkableObstacles(&context_, climb, *heightfield_);
        rcFilterLedgeSpans(&context_, height, climb, *heightfield_);
        rcFilterWalkableLowHeightSpans(&context_, height, *heightfield_);

        const CompactHeightfield open(rcAllocCompactHeightfield());
        const LayerSet layers(rcAllocHeightfieldLayerSet());
        // The ground shrinks by the agent's radius, so its centre can follow the edge without the
        // body touching a wall.
        if (!rcBuildCompactHeightfield(&context_, height, climb, *heightfield_, *open) ||
            !rcErodeWalkableArea(&context_, radiusCells(), *open) ||
            !rcBuildHeightfieldLayers(&context_, *open, border(), height, *layers)) {
            throw Error("no walkable mesh could be built");
        }
        // Layers without ground are skipped by add() but still use up their number, so a tile's
        // numbers can have gaps.
        for (int i = 0; i < layers->nlayers; ++i) add(layers->layers[i], tileX, tileZ, i);
    }

private:
    // The 0.01 takes up rounding errors: a radius of 0.45 with cells of 0.15 may come out just
    // above 3 and would otherwise become 4 cells.
    int radiusCells() const { return static_cast<int>(std::ceil(type_.radius / ground_.cellSize - 0.01f)); }
    /// Walls beyond the edge of a tile keep agents away too.
    int border() const { return radiusCells() + 3; }

    void rasterize(int tileX, int tileZ) {
        const float size = ground_.tileSize();
        const float margin = static_cast<float>(border()) * ground_.cellSize;
        Bounds tile{ground_.corner + Vector3{size * float(tileX) - margin, 0, size * float(tileZ) - margin},
                    {}};
        tile.max = tile.min + Vector3{size + 2 * margin, 0, size + 2 * margin};
        std::vector<float> corners;
        std::vector<unsigned char> areas;
        Bounds heights = Bounds::empty();
        // The height of the ground isn't known yet, so triangles at any height are taken; the real
        // range is set below from their corners.
        tile.min.y = -std::numeric_limits<float>::max();
        tile.max.y = std::numeric_limits<float>::max();
        solid_.overlapping(tile, [&](const Triangle& triangle) {
            for (const Vector3& corner : {triangle.a, triangle.b, triangle.c}) {
                corners.insert(corners.end(), {corner.x, corner.y, corner.z});
                heights.include(corner);
            }
            // A slope of 45 degrees needs a normal with y of at least 0.707. Steeper triangles are
            // rasterized too, as walls that block, but with no area.
            const float steepest = std::cos(type_.slope * kRadiansPerDegree);
            const bool isGround = triangle.normal().normalized().y >= steepest;
            areas.push_back(isGround ? static_cast<unsigned char>(type_.area + 1) : RC_NULL_AREA);
        });
        // Reset before the early return, or build() would go on with the tile before.
        heightfield_.reset();
        if (areas.empty()) return;

        // Heights are rounded up to the next cell. With the cells half a step lower, and the result put back
        // by as much, floors on a whole step come out exactly and all others as near as can be.
        const float step = ground_.cellHeight;
        // With the lowest corner at 0 and a step of 0.05 the cells begin at -0.025. A floor at 0
        // then lies half a cell up, is rounded to one cell, 0.025, and add() takes the 0.025 off
        // again.
        tile.min.y = (std::floor(heights.min.y / step) - 0.5f) * step;
        tile.max.y = heights.max.y + type_.height + step;
        // A radius of 3 cells makes a border of 6 and a grid of 76 cells a side; Recast drops the
        // border from its layers, so 64 remain, as add() expects.
        const int cells = NavGround::kTileCells + 2 * border();
        heightfield_.reset(rcAllocHeightfield());
        const int climb = static_cast<int>(type_.climb / step);
        if (!rcCreateHeightfield(&context_, *heightfield_, cells, cells, &tile.min.x, &tile.max.x,
                                 ground_.cellSize, step) ||
            !rcRasterizeTriangles(&context_, corners.data(), areas.data(), static_cast<int>(areas.size()),
                                  *heightfield_, climb)) {
            throw Error("no walkable mesh could be built");
        }
    }

    void add(const rcHeightfieldLayer& layer, int tileX, int tileZ, int number) {
        constexpr std::size_t kCells = std::size_t(NavGround::kTileCells) * NavGround::kTileCells;
        if (std::none_of(layer.areas, layer.areas + kCells, [](unsigned char area) { return area != 0; }))
            return;
        NavGround::Level level;
        level.tileX = tileX;
        level.tileZ = tileZ;
        level.number = number;
        level.bottom = layer.bmin[1] - ground_.cellHeight * 0.5f;
        level.heights.assign(layer.heights, layer.heights + kCells);
        level.areas.assign(layer.areas, layer.areas + kCells);
        level.ways.assign(layer.cons, layer.cons + kCells);
        // Where there is no ground the grid holds a mark that would only make the file larger.
        for (std::size_t i = 0; i < kCells; ++i) {
            if (level.areas[i] == 0) level.heights[i] = level.ways[i] = 0;
        }
        ground_.levels.push_back(std::move(level));
    }

    NavGround& ground_;
    const AgentType& type_;
    const TriangleMesh solid_;
    Heightfield heightfield_;
    rcContext context_{false};
};

}  // namespace

std::vector<Triangle> solidTriangles() {
    std::vector<Triangle> solid;
    for (const Handle<Collider>& collider : world().all<Collider>()) {
        if (collider->isTrigger() || !collider->isActiveAndEnabled() || collider->body()) continue;
        // Obstacles are cut out of the finished mesh instead. Built in here, their ground would be
        // missing for good.
        if (collider->object().componentUpwards<NavObstacle>()) continue;
        addTriangles(collider->shape(), solid);
    }
    return solid;
}

NavGround buildNavGround(int agentType, std::vector<Triangle> solid, const Vector3& up) {
    const NavFrame frame(up);
    // The list is a copy, so turning it leaves the caller's triangles in world axes for the next
    // side.
    for (Triangle& one : solid) one = {frame.toOwn(one.a), frame.toOwn(one.b), frame.toOwn(one.c)};
    NavGround ground;
    ground.agentType = agentType;
    Bounds whole = Bounds::empty();
    for (const Triangle& triangle : solid) {
        for (const Vector3& corner : {triangle.a, triangle.b, triangle.c}) whole.include(corner);
    }
    if (solid.empty()) return ground;
    ground.corner = whole.min;
    // Rounded down plus one: 20 units with tiles of 9.6 need 3.
    const int tilesX = static_cast<int>(whole.size().x / ground.tileSize()) + 1;
    const int tilesZ = static_cast<int>(whole.size().z / ground.tileSize()) + 1;
    if (tilesX * tilesZ > NavGround::kMostTiles) throw Error("the ground is too wide for a walkable mesh");

    // The builder looks up the agent type at once and measures tiles from the corner, so both must
    // be set by now.
    TileBuilder builder(ground, solid);
    for (int z = 0; z < tilesZ; ++z) {
        for (int x = 0; x < tilesX; ++x) builder.build(x, z);
    }
    return ground;
}

void saveNavMesh(const std::string& scene, int agentType) {
    const std::string folder = "NavMesh/Data/" + scene;
    const std::string path = folder + "/" + std::string(engine::agentType(agentType).name);
    createFolder(contentFolder() + "/" + folder);
    const std::vector<Triangle> solid = solidTriangles();
    // Returns the component's text without its closing bracket, so that a side can still add its
    // `up`.
    const auto save = [&](const std::string& file, const Vector3& up) {
        writeFile(contentFolder() + "/" + file + ".navmesh", buildNavGround(agentType, solid, up).write());
        return "\"NavMeshData\": { \"mesh\": \"" + file + "\"";
    };
    std::string text = "{ " + save(path, Vector3::up()) + " }";
    if (engine::agentType(agentType).area == kAreaWall) {
        // `up` points out of the surface into the room, so for the ceiling it is down.
        constexpr std::pair<const char*, Vector3> kSides[] = {{"East", {1, 0, 0}},
                                                              {"West", {-1, 0, 0}},
                                                              {"North", {0, 0, 1}},
                                                              {"South", {0, 0, -1}},
                                                              {"Ceiling", {0, -1, 0}}};
        const char* before = ", \"children\": [";
        for (const auto& [side, up] : kSides) {
            text += std::exchange(before, ",");
            text += std::string("\n    { \"name\": \"") + side + "\", " + save(path + side, up) +
                    format(", \"up\": [{0}, {1}, {2}]", int(up.x), int(up.y), int(up.z)) + " } }";
        }
        text += "\n]";
    }
    writeFile(contentFolder() + "/" + path + ".template.json", text + " }\n");
}

}  // namespace engine
