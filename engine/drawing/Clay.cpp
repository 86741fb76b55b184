/*
 * Models a figure from lumps and turns its surface into a mesh. Each lump gives a signed distance;
 * blended in list order they form one field, which `ClayGrid` samples at the corners of a grid.
 * `knead` puts one point into each cell where the sign changes, moves it onto the surface, has
 * `paint` add its colour, style and bones, and then joins the points of neighbouring cells into
 * faces.
 */
#include "engine/drawing/Clay.h"

#include <algorithm>
#include <cmath>

#include "engine/math/Bounds.h"

namespace engine {

namespace {

/// Distance from the surface, negative inside. Near enough to the truth for what follows.
float distanceTo(const ClayLump& lump, const Vector3& point) {
    switch (lump.kind) {
        // Scales space so that the ball has radius 1, then divides by the steepness of that
        // scaling to get back to true lengths. Exact for a round ball: radius 2 at distance 3
        // gives 1.5 * 0.5 / 0.75 = 1. In the very middle the slope is zero, and the smallest
        // radius is taken.
        case ClayLump::Kind::Ball: {
            const Vector3 from = lump.rotation.inverse() * (point - lump.position);
            const Vector3 near{from.x / lump.size.x, from.y / lump.size.y, from.z / lump.size.z};
            const Vector3 slope{near.x / lump.size.x, near.y / lump.size.y, near.z / lump.size.z};
            const float depth = near.length(), steepness = slope.length();
            const float smallest = std::min({lump.size.x, lump.size.y, lump.size.z});
            return steepness > 0 ? depth * (depth - 1) / steepness : -smallest;
        }
        case ClayLump::Kind::Limb: {
            const Vector3 way = lump.end - lump.position, from = point - lump.position;
            const float length = way.squaredLength();
            // The nearest place on the axis, from 0 at `position` to 1 at `end`; the radius goes
            // from `size.x` to `size.y` along it. When both ends coincide the share is 0, which
            // leaves a ball of radius `size.x`.
            const float share = length > 0 ? clamp01(dot(from, way) / length) : 0;
            return (from - way * share).length() - mix(lump.size.x, lump.size.y, share);
        }
        case ClayLump::Kind::Block: {
            // `size` is half the block's extent. The block is first shrunk by the rounding and
            // then grown by it, so its flat sides stay in place. With half sizes of 1 and a
            // rounding of 0.3, a point at x = 2 has 1.3 beyond the core, less 0.3: distance 1.
            const float round = std::min({lump.size.x, lump.size.y, lump.size.z}) * 0.3f;
            const Vector3 from = lump.rotation.inverse() * (point - lump.position);
            const Vector3 beyond{std::abs(from.x) - lump.size.x + round,
                                 std::abs(from.y) - lump.size.y + round,
                                 std::abs(from.z) - lump.size.z + round};
            return max(beyond, Vector3::zero()).length() +
                   std::min(std::max({beyond.x, beyond.y, beyond.z}), 0.0f) - round;
        }
    }
    return 0;
}

/// The smaller of two distances, with a soft passage where they are alike.
float softMin(float a, float b, float softness) {
    // The passage is as wide as `softness`. Two equal distances of 1 with a softness of 0.4 give
    // 0.9, a quarter of it lower; if they differ by 0.4 or more, the plain minimum remains. The
    // lower limit of the divisor avoids 0 / 0 for a sharp joint.
    const float overlap = std::max(softness - std::abs(a - b), 0.0f) / std::max(softness, 1e-6f);
    return std::min(a, b) - overlap * overlap * softness * 0.25f;
}

using Lumps = std::vector<const ClayLump*>;

float distanceTo(const Lumps& lumps, const Vector3& point) {
    // Starts far outside, which is also the answer for no lumps. The order counts: a carving lump
    // cuts into what came before it, and later lumps can fill the hole again.
    float distance = 1e3f;
    for (const ClayLump* lump : lumps) {
        const float own = distanceTo(*lump, point);
        // Carving takes the larger of the figure's distance and the lump's negated one. Without
        // softness, a point at -0.5 in the figure and -0.2 in the carver comes to 0.2, so it is
        // outside.
        distance =
            lump->carves ? -softMin(-distance, own, lump->softness) : softMin(distance, own, lump->softness);
    }
    return distance;
}

// Compares the field on both sides of the point along each axis. The result points outwards, to
// where the distance grows.
Vector3 slopeAt(const Lumps& lumps, const Vector3& point, float step) {
    const auto along = [&](const Vector3& axis) {
        return distanceTo(lumps, point + axis * step) - distanceTo(lumps, point - axis * step);
    };
    return Vector3{along(Vector3::right()), along(Vector3::up()), along(Vector3::forward())}.normalized();
}

Bounds boundsOf(const std::vector<ClayLump>& lumps) {
    Bounds bounds = Bounds::empty();
    for (const ClayLump& lump : lumps) {
        // Carving only takes away, so it can't widen the figure.
        if (lump.carves) continue;
        // The length of `size` reaches to the corner of a block, so the bounds hold however the
        // lump is turned. A limb needs its thicker radius around both ends.
        const float reach =
            lump.kind == ClayLump::Kind::Limb ? std::max(lump.size.x, lump.size.y) : lump.size.length();
        bounds.include(Bounds::around(lump.position, Vector3::one() * reach * 2));
        if (lump.kind == ClayLump::Kind::Limb)
            bounds.include(Bounds::around(lump.end, Vector3::one() * reach * 2));
    }
    return bounds;
}

/// Distances at the corners of a grid around the figure. Only those near its surface are worked out, and from
/// the lumps nearby alone.
class ClayGrid {
public:
    ClayGrid(const std::vector<ClayLump>& lumps, float cell) : cell_(cell) {
        Bounds bounds = boundsOf(lumps);
        // Leaves a border of cells around the lumps, as `knead` makes no faces along the grid's
        // outermost edges.
        bounds.grow(cell * 2);
        start_ = bounds.min;
        const Vector3 size = bounds.size() / cell;
        for (int axis = 0; axis < 3; ++axis) {
            const float length = axis == 0 ? size.x : axis == 1 ? size.y : size.z;
            // Rounds up to whole blocks: a length of 10 cells makes 3 blocks, 12 cells and 13
            // corners.
            blocks_[axis] = int(length) / kBlock + 1;
            count_[axis] = blocks_[axis] * kBlock + 1;  // one corner more than cells
        }
        distances_.assign(std::size_t(count_[0]) * std::size_t(count_[1]) * std::size_t(count_[2]), 1e3f);
        for (const ClayLump& lump : lumps) {
            all_.push_back(&lump);
            softest_ = std::max(softest_, lump.softness);
        }
        lumpsOf_.resize(std::size_t(blocks_[0]) * std::size_t(blocks_[1]) * std::size_t(blocks_[2]));
        // This pass must be through before the next begins. A far block writes its rough distance
        // to the corners that it shares with its neighbours, and the second pass puts the exact
        // values over them.
        forBlocks([&](int x, int y, int z) { lookAround(x, y, z); });
        std::vector<bool> isDone(distances_.size());
        forBlocks([&](int x, int y, int z) {
            if (lumpsOf_[block(x, y, z)].empty()) return;
            forCorners(x, y, z, [&](int i, int j, int k) {
                if (isDone[index(i, j, k)]) return;  // by the block beside this one
                isDone[index(i, j, k)] = true;
                at(i, j, k) = distanceTo(lumpsOf_[block(x, y, z)], place(i, j, k));
            });
        });
    }

    int count(int axis) const { return count_[axis]; }
    Vector3 place(int x, int y, int z) const {
        return start_ + Vector3{float(x), float(y), float(z)} * cell_;
    }
    // The place in a flat array where x runs fastest, then y, then z. `knead` numbers its cells in
    // the same way, by their lowest corner.
    std::size_t index(int x, int y, int z) const {
        return std::size_t(x) +
               std::size_t(count_[0]) * (std::size_t(y) + std::size_t(count_[1]) * std::size_t(z));
    }
    float& at(int x, int y, int z) { return distances_[index(x, y, z)]; }

    /// Those that shape the surface in a cell.
    const Lumps& lumpsAt(int x, int y, int z) const {
        // A block far from the surface has no list of its own. All lumps stand in, since `paint`
        // needs at least one.
        const Lumps& near = lumpsOf_[block(x, y, z)];
        return near.empty() ? all_ : near;
    }

private:
    static constexpr int kBlock = 4;

    // Expects a cell, not the last corner of an axis: with 12 cells in 3 blocks, corner 12 would
    // belong to a fourth.
    std::size_t block(int x, int y, int z) const {
        return std::size_t(x / kBlock) +
               std::size_t(blocks_[0]) *
                   (std::size_t(y / kBlock) + std::size_t(blocks_[1]) * std::size_t(z / kBlock));
    }

    template <class Visit>
    void forBlocks(Visit&& visit) {
        // Visits each block by its lowest corner, not by its number: 0, 4 and 8 for 13 corners.
        for (int z = 0; z + 1 < count_[2]; z += kBlock) {
            for (int y = 0; y + 1 < count_[1]; y += kBlock) {
                for (int x = 0; x + 1 < count_[0]; x += kBlock) visit(x, y, z);
            }
        }
    }
    template <class Visit>
    void forCorners(int x, int y, int z, Visit&& visit) {
        // Includes the far side, so a block has 5 corners along each axis and shares the outer
        // ones with its neighbours.
        for (int k = z; k <= z + kBlock; ++k) {
            for (int j = y; j <= y + kBlock; ++j) {
                for (int i = x; i <= x + kBlock; ++i) visit(i, j, k);
            }
        }
    }

    /// Fills a block far from the surface with one distance; any other gets the lumps that matter in it.
    void lookAround(int x, int y, int z) {
        // In cells this is 3.6, while the middle of a block is 3.46 from its corners. Beyond that
        // distance the surface can't pass through the block, and a single value with the right
        // sign is enough.
        const float reach = cell_ * kBlock * 0.9f;  // a little more than from its middle to a corner
        const Vector3 middle = place(x, y, z) + Vector3::one() * (cell_ * kBlock * 0.5f);
        const float distance = distanceTo(all_, middle);
        if (distance > reach || distance < -2 * reach) {  // inside of flat balls it is less exact
            forCorners(x, y, z, [&](int i, int j, int k) { at(i, j, k) = distance; });
            return;
        }
        for (const ClayLump* lump : all_) {
            // On the way from the middle to a corner the lump can come nearer by `reach` while the
            // figure's surface recedes by as much, hence twice. `softest_` adds the width in which
            // blending still has an effect. The lumps keep their order, on which carving depends.
            const bool matters = distanceTo(*lump, middle) < std::abs(distance) + softest_ + 2 * reach;
            if (matters) lumpsOf_[block(x, y, z)].push_back(lump);
        }
    }

    float cell_;
    // The largest softness of all lumps; set before `lookAround` uses it.
    float softest_ = 0;
    Vector3 start_;
    int blocks_[3];
    int count_[3];
    // Points into the caller's lumps, which must outlive the grid.
    Lumps all_;
    std::vector<Lumps> lumpsOf_;  ///< of each block; none far from the surface
    std::vector<float> distances_;
};

/// Colours and bones of a point, from the lumps around it by their nearness.
void paint(const Lumps& lumps, const Vector3& point, ClayFigure& figure) {
    // Needs at least one lump. It adds one entry each to the colours, styles and bones, so it must
    // be called once for each point, in their order.
    Color color = Color::clear();
    float total = 0, nearest = 1e3f, second = 1e3f;
    const ClayLump* closest = lumps.front();
    const ClayLump* next = nullptr;
    for (const ClayLump* one : lumps) {
        const ClayLump& lump = *one;
        // The walls of what was carved out show that lump's colour.
        const float distance = std::abs(distanceTo(lump, point));
        // The weight falls off over 0.3 of the softness: at 0.1, a lump 0.03 away counts 0.37. The
        // lower limit avoids a division by zero for sharp lumps.
        const float weight = std::exp(-distance / std::max(lump.softness * 0.3f, 1e-4f));
        color = color + lump.color * weight;
        total += weight;
        if (distance < nearest) {
            // The former nearest lump becomes the second only if it hangs on another bone. A
            // nearer lump of the same bone leaves the second as it was, so `next` stays null while
            // all lumps share one bone.
            if (closest->bone.first != lump.bone.first) {
                second = nearest;
                next = closest;
            }
            nearest = distance;
            closest = &lump;
        } else if (distance < second && lump.bone.first != closest->bone.first) {
            second = distance;
            next = &lump;
        }
    }
    // Far from all lumps the weights vanish, and dividing by their sum would be useless; the
    // closest lump's colour is taken whole.
    figure.colors.push_back(total > 1e-6f ? color * (1 / total) : closest->color);
    figure.styles.push_back(closest->style);
    BoneShare bone = closest->bone;
    if (next) {
        // Half and half where both are equally near, all one where the other is a joint's width away.
        constexpr float kJoint = 0.05f;
        // The last value is the share of the second bone: 0.5 for equal distances, 0.25 when they
        // differ by 0.025, and 0 from 0.05 on.
        bone = {closest->bone.first, next->bone.first, 0.5f * clamp01(1 - (second - nearest) / kJoint)};
    }
    figure.solid.bones.push_back(bone);
}

}  // namespace

ClayFigure knead(const std::vector<ClayLump>& lumps, float cell) {
    ClayFigure figure;
    // Without lumps there are no bounds to lay a grid in, and the grid divides by `cell`. Both
    // cases give an empty figure.
    if (lumps.empty() || cell <= 0) return figure;
    ClayGrid grid(lumps, cell);
    const int width = grid.count(0), height = grid.count(1), depth = grid.count(2);
    // The number of each cell's point; -1 where the surface doesn't pass.
    std::vector<int> pointOf(std::size_t(width) * std::size_t(height) * std::size_t(depth), -1);

    // Each cell that the surface crosses gets one point, in the middle of where it crosses the cell's edges.
    for (int z = 0; z + 1 < depth; ++z) {
        for (int y = 0; y + 1 < height; ++y) {
            for (int x = 0; x + 1 < width; ++x) {
                Vector3 sum;
                int crossings = 0;
                for (int corner = 0; corner < 8; ++corner) {
                    // The bits of `corner` say on which side it lies along x, y and z: 5 is binary
                    // 101, so x + 1, y, z + 1.
                    const int i = x + (corner & 1), j = y + (corner >> 1 & 1), k = z + (corner >> 2);
                    for (int axis = 0; axis < 3; ++axis) {
                        // Edges are followed from their lower end only, so each of the cell's 12
                        // edges is looked at once.
                        if (corner >> axis & 1) continue;
                        const int i2 = i + (axis == 0), j2 = j + (axis == 1), k2 = k + (axis == 2);
                        const float a = grid.at(i, j, k), b = grid.at(i2, j2, k2);
                        // A distance of 0 counts as outside. Past this line one value is negative
                        // and the other isn't, so `a - b` can't be 0. With -1 and 3 the crossing
                        // lies at -1 / -4, a quarter of the way.
                        if ((a < 0) == (b < 0)) continue;
                        sum += mix(grid.place(i, j, k), grid.place(i2, j2, k2), a / (a - b));
                        ++crossings;
                    }
                }
                if (crossings == 0) continue;
                const Lumps& near = grid.lumpsAt(x, y, z);
                Vector3 point = sum / float(crossings);
                // The mean of the crossings lies only near the surface. One step against the
                // slope, as long as the distance there, brings it closer; inside, the negative
                // distance turns the step outwards.
                point -= slopeAt(near, point, cell * 0.2f) * distanceTo(near, point);  // onto the surface
                // Taken before the point is added, so the size is the new point's number.
                pointOf[grid.index(x, y, z)] = int(figure.solid.points.size());
                figure.solid.points.push_back(point);
                paint(near, point, figure);
            }
        }
    }

    // Each edge that the surface crosses joins the points of the four cells around it.
    const auto join = [&](std::size_t a, std::size_t b, std::size_t c, std::size_t d, bool isInsideFirst) {
        const int points[4] = {pointOf[a], pointOf[b], pointOf[c], pointOf[d]};
        if (std::ranges::count(points, -1) > 0) return;
        if (isInsideFirst) {
            figure.solid.face(points[0], points[1], points[2], points[3]);
        } else {
            // The surface faces the other way when the edge's first corner is outside. The
            // reversed order keeps the front of each face on the outside.
            figure.solid.face(points[0], points[3], points[2], points[1]);
        }
    };
    // Starts at 1 because `cellAt` goes back by one cell, which would leave the grid at 0.
    for (int z = 1; z + 1 < depth; ++z) {
        for (int y = 1; y + 1 < height; ++y) {
            for (int x = 1; x + 1 < width; ++x) {
                const float here = grid.at(x, y, z);
                const auto cellAt = [&](int i, int j, int k) { return grid.index(x - i, y - j, z - k); };
                if ((here < 0) != (grid.at(x + 1, y, z) < 0)) {
                    // The edge along x lies between the cells at y - 1 and y, and at z - 1 and z.
                    // The four are named in a circle around it, as a face needs them; the other
                    // two axes follow the same pattern.
                    join(cellAt(0, 1, 1), cellAt(0, 0, 1), cellAt(0, 0, 0), cellAt(0, 1, 0), here < 0);
                }
                if ((here < 0) != (grid.at(x, y + 1, z) < 0)) {
                    join(cellAt(1, 0, 1), cellAt(1, 0, 0), cellAt(0, 0, 0), cellAt(0, 0, 1), here < 0);
                }
                if ((here < 0) != (grid.at(x, y, z + 1) < 0)) {
                    join(cellAt(1, 1, 0), cellAt(0, 1, 0), cellAt(0, 0, 0), cellAt(1, 0, 0), here < 0);
                }
            }
        }
    }
    return figure;
}

}  // namespace engine
