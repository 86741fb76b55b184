// Walkable meshes come with downloaded content: whatever a file says, it is refused or gives a mesh that can
// be searched and cut.

#include <algorithm>
#include <cstdlib>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/navigation/NavMesh.h"

namespace {

using namespace engine;

void walkAbout(const NavGround& ground) {
    NavMesh mesh(ground, NavFrame());
    std::vector<NavPolygon> polygons;
    std::vector<Vector3> corners;
    const Vector3 start = ground.corner + Vector3{1, 0, 1};
    for (const float way : {0.5f, 5.0f, 20.0f}) {
        const NavSpot from = mesh.nearest(start, 50, -1);
        NavSpot to = mesh.nearest(start + Vector3{way, 0, way}, 50, -1);
        if (!from || !to) continue;
        mesh.findPath(from, to, -1, polygons);
        mesh.findCorners(from.point, to.point, polygons, corners);
        const Shape obstacle = Shape::box(to.point, {way / 4, 2, 1});
        mesh.noteChange(boundsOf(obstacle));
        const NavCrossing crossing{1, from.point, to.point, 0, true};
        mesh.applyChanges({&obstacle, 1}, {&crossing, 1});
    }
}

void check(const std::vector<std::uint8_t>& bytes) {
    try {
        const NavGround ground = NavGround::read(bytes);
        if (NavGround::read(ground.write()).write() != ground.write()) std::abort();
        // A mesh takes a millisecond for each tile.
        if (ground.levels.size() <= 4) walkAbout(ground);
    } catch (const Error&) {
    }
}

/// A file whose frame is right and whose cells are the input over and over: few changes of a real file get
/// past the checks of its frame.
std::vector<std::uint8_t> filledWith(const unsigned char* data, std::size_t size) {
    constexpr int kSide = NavGround::kTileCells;
    NavGround ground;
    ground.levels.resize(2);
    ground.levels[1].tileX = data[0] & 1;
    ground.levels[1].number = 1 - (data[0] & 1);
    std::size_t next = 0;
    for (NavGround::Level& level : ground.levels) {
        for (int i = 0; i < kSide * kSide; ++i) {
            const auto take = [&] { return data[next++ % size]; };
            level.heights.push_back(take());
            level.areas.push_back(take() % 3);
            const int x = i % kSide;
            const int z = i / kSide;
            const int off =
                (x == 0 ? 1 : 0) | (z == kSide - 1 ? 2 : 0) | (x == kSide - 1 ? 4 : 0) | (z == 0 ? 8 : 0);
            level.ways.push_back(static_cast<std::uint8_t>(take() & ~off));
        }
    }
    return ground.write();
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
    log::theLog().setPrinting(false);
    check({data, data + size});
    if (size > 0) check(filledWith(data, size));
    return 0;
}
