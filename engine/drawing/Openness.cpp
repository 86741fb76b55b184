/*
 * Darkens mesh corners that have other surfaces close by. The triangles are first marked in a
 * coarse grid; then rays leave each corner on the side its normal faces and walk through that grid
 * until they hit something or run out of steps. The bounds and unit-length normals have to be up
 * to date beforehand, since the first lay out the grid and the second weigh the rays.
 */
#include "engine/drawing/Openness.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

constexpr int kLongestSide = 56;  ///< of the grid, in cells

/// A coarse grid that knows which places the mesh fills.
class FilledGrid {
public:
    explicit FilledGrid(const MeshShape& shape) {
        const Vector3 size = shape.bounds.size();
        cell_ = std::max({size.x, size.y, size.z}) / kLongestSide;
        if (cell_ <= 0) cell_ = 1;
        start_ = shape.bounds.min - Vector3::one() * cell_;
        for (int axis = 0; axis < 3; ++axis) {
            // Leaves a margin of one cell on both sides: a side of 56 cells gets 59 and its
            // corners fall into cells 1 to 57, so fill() can do without a range check.
            count_[axis] = int((axis == 0 ? size.x : axis == 1 ? size.y : size.z) / cell_) + 3;
        }
        filled_.assign(std::size_t(count_[0]) * std::size_t(count_[1]) * std::size_t(count_[2]), false);
        for (std::size_t i = 0; i + 2 < shape.indices.size(); i += 3) {
            fill(shape.vertices[shape.indices[i]].position, shape.vertices[shape.indices[i + 1]].position,
                 shape.vertices[shape.indices[i + 2]].position);
        }
    }

    float cell() const { return cell_; }
    bool isFilled(const Vector3& place) const {
        const Vector3 inside = (place - start_) / cell_;
        // Comes before the cast, because int() cuts towards zero and would take -0.5 for cell 0.
        if (inside.x < 0 || inside.y < 0 || inside.z < 0) return false;
        const int x = int(inside.x), y = int(inside.y), z = int(inside.z);
        return x < count_[0] && y < count_[1] && z < count_[2] && filled_[index(x, y, z)];
    }

private:
    std::size_t index(int x, int y, int z) const {
        return std::size_t(x) +
               std::size_t(count_[0]) * (std::size_t(y) + std::size_t(count_[1]) * std::size_t(z));
    }

    /// Points closer than a cell all over the triangle.
    void fill(const Vector3& a, const Vector3& b, const Vector3& c) {
        const float longest = std::max((b - a).length(), (c - a).length());
        // An edge 2 cells long gives int(2.86) + 1 = 3 steps, so its points lie 0.67 of a cell
        // apart.
        const int steps = int(longest / (cell_ * 0.7f)) + 1;
        for (int i = 0; i <= steps; ++i) {
            for (int j = 0; j + i <= steps; ++j) {
                const Vector3 point =
                    a + (b - a) * (float(i) / float(steps)) + (c - a) * (float(j) / float(steps));
                const Vector3 inside = (point - start_) / cell_;
                filled_[index(int(inside.x), int(inside.y), int(inside.z))] = true;
            }
        }
    }

    float cell_;
    Vector3 start_;
    int count_[3];
    std::vector<bool> filled_;
};

/// Directions spread evenly over the ball.
std::vector<Vector3> directionsAround(int count) {
    std::vector<Vector3> directions;
    constexpr float kGoldenTurn = 2.39996323f;
    for (int i = 0; i < count; ++i) {
        // Equal steps in height cover equal areas of a ball; the half keeps the directions off the
        // poles.
        const float height = 1 - 2 * (float(i) + 0.5f) / float(count);
        const float radius = std::sqrt(1 - height * height), angle = kGoldenTurn * float(i);
        directions.push_back({std::cos(angle) * radius, height, std::sin(angle) * radius});
    }
    return directions;
}

}  // namespace

void findOpenness(MeshShape& shape, bool standsOnGround) {
    constexpr int kRays = 32, kSteps = 9;
    constexpr float kDarkest = 0.25f;
    const FilledGrid grid(shape);
    const std::vector<Vector3> directions = directionsAround(kRays);
    for (MeshVertex& vertex : shape.vertices) {
        // Starts off the surface, or the cells filled by the corner's own triangles would stop the
        // rays at once.
        const Vector3 start = vertex.position + vertex.normal * (grid.cell() * 1.8f);
        float open = 0, total = 0;
        for (const Vector3& direction : directions) {
            const float slope = dot(direction, vertex.normal);
            if (slope < 0.15f) continue;  // along the surface the coarse grid would see the surface itself
            float light = 1;
            float way = 0;
            for (int step = 0; step < kSteps; ++step) {
                // Steps grow from 1 cell to 3.8, so nine of them reach 21.6 cells: fine close by,
                // coarse far off.
                way += grid.cell() * (1 + 0.35f * float(step));
                const Vector3 place = start + direction * way;
                const bool isUnderground = standsOnGround && place.y < 0;
                if (!isUnderground && !grid.isFilled(place)) continue;
                // A hit at the first step lets nothing through, one at the last 0.53; a ray
                // without a hit keeps 1.
                light = 0.6f * float(step) / kSteps;  // what is further away takes less
                break;
            }
            open += light * slope;
            total += slope;
        }
        // A zero normal leaves no ray to count, and the corner is then taken as fully open.
        const float share = total > 0 ? open / total : 1;
        // Share 0 is stored as 63, 0.5 as 159 and 1 as 255.
        vertex.openness = std::uint8_t(255 * mix(kDarkest, 1, share));
    }
}

}  // namespace engine
