/*
 * Builds bodies out of points and of faces that refer to them by index: boxes, turned and extruded
 * shapes, flat sheets, fields and tubes. Each function lays its points down in a fixed order,
 * mostly ring by ring, and then works out the indices from that order, so the two have to change
 * together. The order of the corners in a face decides which way it looks; a box is corrected
 * afterwards, the others are built the right way round. Extrusions and sheets share the cutting of
 * outlines into triangles, lathes and tubes the joining of rings.
 */
#include "engine/drawing/Solid.h"

#include <algorithm>
#include <cmath>

#include "engine/drawing/SoftNoise.h"

namespace engine {

namespace {

/// The faces of a body that bulges nowhere inwards, all turned outwards.
void faceOutwards(Solid& solid) {
    for (auto& [a, b, c] : solid.faces) {
        const Vector3 first = solid.points[std::size_t(a)];
        const Vector3 normal =
            cross(solid.points[std::size_t(b)] - first, solid.points[std::size_t(c)] - first);
        // Works only with the origin inside the body: there an outward normal points the same way
        // as any point of its face. Swapping two corners turns the face over.
        if (dot(normal, first) < 0) std::swap(b, c);
    }
}

/// Joins rings of equally many points by faces, each ring to the next.
void joinRings(Solid& solid, int rings, int segments) {
    // Expects the points ring by ring. The last segment closes the circle: with 8 segments, ring 1
    // and i = 7 join the points 15, 23, 16 and 8.
    for (int ring = 0; ring + 1 < rings; ++ring) {
        for (int i = 0; i < segments; ++i) {
            const int next = (i + 1) % segments, low = ring * segments, high = low + segments;
            solid.face(low + i, high + i, high + next, low + next);
        }
    }
}

}  // namespace

Solid makeBox(const Vector3& size, float bevel) {
    const float half[3] = {size.x * 0.5f, size.y * 0.5f, size.z * 0.5f};
    // Less than half of the shortest side, so that the sides never shrink to nothing.
    const float cut = std::clamp(bevel, 0.0f, std::min({half[0], half[1], half[2]}) * 0.9f);
    Solid box;
    // Each of the eight corners has one point on each of its three sides.
    for (int corner = 0; corner < 8; ++corner) {
        // The bits of the corner's number are its signs: corner 5, binary 101, lies at +x, -y and
        // +z. Its point for a side reaches all the way out along that axis and is drawn back by
        // the cut on the other two.
        for (int side = 0; side < 3; ++side) {
            float at[3];
            for (int axis = 0; axis < 3; ++axis) {
                const float reach = axis == side ? half[axis] : half[axis] - cut;
                at[axis] = corner >> axis & 1 ? reach : -reach;
            }
            box.points.push_back({at[0], at[1], at[2]});
        }
    }
    const auto point = [](int corner, int side) { return corner * 3 + side; };
    for (int side = 0; side < 3; ++side) {
        // The bits of the two other axes: side 0 has 2 and 4. Starting from base 0 and from the
        // side's own bit gives the two opposite sides.
        const int right = 1 << (side + 1) % 3, up = 1 << (side + 2) % 3;
        for (const int base : {0, 1 << side}) {
            box.face(point(base, side), point(base | right, side), point(base | right | up, side),
                     point(base | up, side));
        }
        if (cut <= 0) continue;
        // The edges that run along this axis.
        const int one = (side + 1) % 3, other = (side + 2) % 3;
        // Four edges run along each axis. Each becomes a strip between the points that its two
        // neighbouring sides have there.
        for (const int base : {0, right, up, right | up}) {
            const int far = base | 1 << side;
            box.face(point(base, one), point(base, other), point(far, other), point(far, one));
        }
    }
    // The three points of a corner lie apart once there is a bevel, and a triangle closes the gap.
    for (int corner = 0; corner < 8 && cut > 0; ++corner) {
        box.face(point(corner, 0), point(corner, 1), point(corner, 2));
    }
    // The loops above pay no heed to direction (opposite sides go around the same way), so this
    // has to come last.
    faceOutwards(box);
    return box;
}

Solid makeLathe(const std::vector<Vector2>& profile, int segments) {
    Solid lathe;
    // x is the distance from the axis and y the height. A profile that runs upwards gets faces
    // that look away from the axis. Its ends stay open unless they lie on the axis.
    for (const Vector2& point : profile) {
        for (int i = 0; i < segments; ++i) {
            const float angle = 2 * kPi * float(i) / float(segments);
            lathe.points.push_back({point.x * std::cos(angle), point.y, point.x * std::sin(angle)});
        }
    }
    joinRings(lathe, int(profile.size()), segments);
    return lathe;
}

// --- Extrusion --------------------------------------------------------------------------------------------

namespace {

// Positive when b turns to the left of a, with y upwards.
float crossOf(Vector2 a, Vector2 b) {
    return a.x * b.y - a.y * b.x;
}

// The triangle has to run against the clock. Points on its border count as inside.
bool isInTriangle(Vector2 point, Vector2 a, Vector2 b, Vector2 c) {
    return crossOf(b - a, point - a) >= 0 && crossOf(c - b, point - b) >= 0 && crossOf(a - c, point - c) >= 0;
}

/// Cuts an outline into triangles, one ear after the other.
std::vector<std::array<int, 3>> cutEars(const std::vector<Vector2>& outline) {
    // The corners not cut off yet. Each round removes one, so an outline of 6 corners gives 4
    // triangles. It has to run against the clock, or the turns below are judged the wrong way
    // round.
    std::vector<int> rest(outline.size());
    for (std::size_t i = 0; i < rest.size(); ++i) rest[i] = int(i);
    const auto at = [&](int index) { return outline[std::size_t(index)]; };
    std::vector<std::array<int, 3>> ears;
    while (rest.size() >= 3) {
        std::size_t best = 0;
        bool isFound = false;
        for (std::size_t i = 0; i < rest.size() && !isFound; ++i) {
            const int before = rest[(i + rest.size() - 1) % rest.size()], here = rest[i],
                      after = rest[(i + 1) % rest.size()];
            // A corner that bends inwards or not at all can't be an ear.
            if (crossOf(at(here) - at(before), at(after) - at(here)) <= 0) continue;
            isFound = std::ranges::none_of(rest, [&](int other) {
                return other != before && other != here && other != after &&
                       isInTriangle(at(other), at(before), at(here), at(after));
            });
            if (isFound) best = i;
        }
        // An outline that crosses itself has no ear left: what remains is cut as it comes.
        ears.push_back(
            {rest[(best + rest.size() - 1) % rest.size()], rest[best], rest[(best + 1) % rest.size()]});
        rest.erase(rest.begin() + std::ptrdiff_t(best));
    }
    return ears;
}

/// The outline moved inwards by the same distance everywhere.
std::vector<Vector2> inset(const std::vector<Vector2>& outline, float distance) {
    std::vector<Vector2> inner;
    const std::size_t count = outline.size();
    for (std::size_t i = 0; i < count; ++i) {
        // The directions of the two edges that meet here. A quarter turn to the left makes them
        // point inwards, given an outline that runs against the clock.
        const Vector2 in = (outline[i] - outline[(i + count - 1) % count]).normalized();
        const Vector2 out = (outline[(i + 1) % count] - outline[i]).normalized();
        const Vector2 normal = (Vector2{-in.y, in.x} + Vector2{-out.y, out.x}).normalized();
        // A corner has to move further than its edges: at a right angle this is 0.707, so the
        // point goes 1.414 times the distance and both edges exactly once. The lower limit stops
        // it at 2.5 times.
        const float sharpness =
            std::max(0.4f, dot(normal, Vector2{-in.y, in.x}));  // pointed corners stay whole
        inner.push_back(outline[i] + normal * (distance / sharpness));
    }
    return inner;
}

}  // namespace

static bool runsWithTheClock(const std::vector<Vector2>& outline) {
    // Twice the area, with a sign: the square (0,0), (1,0), (1,1), (0,1) gives 2, and the same
    // points backwards give -2.
    float area = 0;
    for (std::size_t i = 0; i < outline.size(); ++i) {
        const Vector2 &a = outline[i], &b = outline[(i + 1) % outline.size()];
        area += a.x * b.y - b.x * a.y;
    }
    return area < 0;
}

Solid makeExtrusion(std::vector<Vector2> outline, float depth, float bevel) {
    const int count = int(outline.size());
    Solid solid;
    if (count < 3) return solid;
    // inset and cutEars count on this direction too.
    if (runsWithTheClock(outline)) std::ranges::reverse(outline);  // or all faces would look inwards
    const float half = depth * 0.5f, cut = std::clamp(bevel, 0.0f, half * 0.9f);
    const std::vector<Vector2> cap = cut > 0 ? inset(outline, cut) : outline;

    const auto addRing = [&](const std::vector<Vector2>& ring, float z) {
        for (const Vector2& point : ring) solid.points.push_back({point.x, point.y, z});
    };
    // Four rings from back to front. The faces below rely on this order: ring 0 is the back cap
    // and ring 3, from 3 * count on, the front one. Without a bevel the outer strips have no area.
    addRing(cap, -half);
    addRing(outline, -half + cut);
    addRing(outline, half - cut);
    addRing(cap, half);
    for (int ring = 0; ring < 3; ++ring) {
        for (int i = 0; i < count; ++i) {
            const int next = (i + 1) % count, low = ring * count, high = low + count;
            solid.face(low + i, low + next, high + next, high + i);
        }
    }
    for (const auto& [a, b, c] : cutEars(cap)) {
        // The back looks the other way, so its triangles run in reverse.
        solid.face(a, c, b);
        solid.face(3 * count + a, 3 * count + b, 3 * count + c);
    }
    return solid;
}

Solid makeSheet(const std::vector<Vector2>& outline) {
    Solid sheet;
    const int count = int(outline.size());
    // The sides keep apart by a hair, or they would become one surface with no normal.
    for (const float z : {-1e-4f, 1e-4f}) {
        for (const Vector2& point : outline) sheet.points.push_back({point.x, point.y, z});
    }
    // One cut serves both sides: the first `count` points are the back, with the corners reversed,
    // the next the front.
    for (const auto& [a, b, c] : cutEars(outline)) {
        sheet.face(a, c, b);
        sheet.face(count + a, count + b, count + c);
    }
    return sheet;
}

Solid makeField(Vector2 size, float cell) {
    constexpr float kMost = 256;  // cells on each side
    // Rounded down, so cells are rather larger than asked for: 10 units in cells of 3 make 3
    // columns of 3.33. The least cell size prevents a division by zero.
    const int columns = int(std::clamp(size.x / std::max(cell, 1e-3f), 1.0f, kMost));
    const int rows = int(std::clamp(size.y / std::max(cell, 1e-3f), 1.0f, kMost));
    Solid field;
    for (int row = 0; row <= rows; ++row) {
        for (int column = 0; column <= columns; ++column) {
            field.points.push_back({size.x * (float(column) / float(columns) - 0.5f), 0,
                                    size.y * (float(row) / float(rows) - 0.5f)});
        }
    }
    for (int row = 0; row < rows; ++row) {
        for (int column = 0; column < columns; ++column) {
            // A row has one point more than it has cells: with 3 columns, row 1 begins at point 4
            // and the row after it at 8.
            const int corner = row * (columns + 1) + column, above = corner + columns + 1;
            field.face(corner, above, above + 1, corner + 1);
        }
    }
    return field;
}

// --- Tube -------------------------------------------------------------------------------------------------

namespace {

struct TubeRing {
    Vector3 position;
    Vector2 radius;
    BoneShare bone;
};

/// A smooth curve through four values, between the second and the third.
template <class Value>
Value throughPoints(const Value& a, const Value& b, const Value& c, const Value& d, float t) {
    // At t = 0 this is exactly b and at t = 1 exactly c. The slope at b is half of c - a, which
    // the piece before ends with as well, so the pieces join without a kink.
    return (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) +
            (b * 3 - a - c * 3 + d) * (t * t * t)) *
           0.5f;
}

std::vector<TubeRing> ringsAlong(const std::vector<TubePoint>& way, int steps) {
    const int last = int(way.size()) - 1;
    // Asking beyond an end gives the end point again, which supplies the missing neighbours of the
    // first and last piece.
    const auto at = [&](int index) -> const TubePoint& {
        return way[std::size_t(std::clamp(index, 0, last))];
    };
    std::vector<TubeRing> rings;
    for (int i = 0; i < last; ++i) {
        // t never reaches 1, because the next piece begins there; the very last ring is added
        // after the loop. Three points in 4 steps make 9 rings.
        for (int step = 0; step < steps; ++step) {
            const float t = float(step) / float(steps);
            rings.push_back(
                {throughPoints(at(i - 1).position, at(i).position, at(i + 1).position, at(i + 2).position, t),
                 throughPoints(at(i - 1).radius, at(i).radius, at(i + 1).radius, at(i + 2).radius, t),
                 {at(i).bone, at(i + 1).bone, t}});
        }
    }
    rings.push_back({at(last).position, at(last).radius, {at(last).bone, at(last).bone, 0}});
    return rings;
}

/// Two more rings and a point close an end like half a ball.
void addRoundEnd(std::vector<TubeRing>& rings, const Vector3& outwards, bool atStart) {
    // A copy, because the insertions change which ring is the first or last.
    const TubeRing end = atStart ? rings.front() : rings.back();
    const float reach = std::min(end.radius.x, end.radius.y);
    for (const float angle : {35.0f, 65.0f, 90.0f}) {
        TubeRing ring = end;
        ring.position += outwards * (reach * std::sin(angle * kRadiansPerDegree));
        ring.radius = end.radius * std::cos(angle * kRadiansPerDegree);
        // At the start each new ring goes before the one just added, so the tip comes first there
        // and last at the other end.
        rings.insert(atStart ? rings.begin() : rings.end(), ring);
    }
}

void addFlatEnd(std::vector<TubeRing>& rings, bool atStart) {
    // In the same place but without a radius, so that the faces to its neighbour form a flat disc.
    TubeRing middle = atStart ? rings.front() : rings.back();
    middle.radius = Vector2::zero();
    rings.insert(atStart ? rings.begin() : rings.end(), middle);
}

}  // namespace

Solid makeTube(const std::vector<TubePoint>& way, const TubeStyle& style) {
    Solid tube;
    if (way.size() < 2) return tube;
    std::vector<TubeRing> rings = ringsAlong(way, std::max(style.steps, 1));
    // Both directions point out of the tube. They are taken before the ends are added, as a flat
    // end repeats a position and would leave no direction.
    const Vector3 start = (rings[0].position - rings[1].position).normalized();
    const Vector3 end = (rings.back().position - rings[rings.size() - 2].position).normalized();
    if (style.isClosed) {
        style.roundEnds ? addRoundEnd(rings, start, true) : addFlatEnd(rings, true);
        style.roundEnds ? addRoundEnd(rings, end, false) : addFlatEnd(rings, false);
    }

    // The depth points forward where it can, and follows the bends of the way without a twist.
    const float exponent = mix(1, 0.35f, clamp01(style.squareness));
    const auto squared = [&](float value) {
        // A negative number has no power with a broken exponent, so the sign is put back
        // afterwards.
        return std::copysign(std::pow(std::abs(value), exponent), value);
    };
    Vector3 depth = std::abs(start.z) > 0.9f ? Vector3::up() : Vector3::forward();
    Vector3 along = -start;
    for (std::size_t i = 0; i < rings.size(); ++i) {
        const Vector3 toNext =
            rings[std::min(i + 1, rings.size() - 1)].position - rings[i > 0 ? i - 1 : 0].position;
        // At a flat end two rings lie in one place, and the last direction goes on. Before the
        // first ring that is the one in which the tube starts.
        if (toNext.length() > 1e-4f) along = toNext.normalized();
        // Carried over from ring to ring and only straightened against the new direction, which is
        // what keeps the tube from twisting.
        depth = projectOnPlane(depth, along).normalized();
        const Vector3 side = cross(along, depth);
        for (int segment = 0; segment < style.segments; ++segment) {
            const float angle = 2 * kPi * float(segment) / float(style.segments);
            Vector3 point = rings[i].position + side * (rings[i].radius.x * squared(std::cos(angle))) +
                            depth * (rings[i].radius.y * squared(std::sin(angle)));
            // Only the last ring is frayed, by up to `torn`. The noise depends on the place alone,
            // so the same tube always tears the same way.
            if (style.torn > 0 && i + 1 == rings.size())
                point += along * (style.torn * softNoise(point * 40));
            tube.points.push_back(point);
            // Each point has one entry here, in the same order; the inner points below keep to
            // that.
            tube.bones.push_back(rings[i].bone);
        }
    }
    joinRings(tube, int(rings.size()), style.segments);
    if (style.isClosed) return tube;

    // An open tube is seen from inside too.
    const int outer = int(tube.points.size());
    // Counted beforehand, since the loop below adds to the same list.
    const std::size_t faces = tube.faces.size();
    for (int i = 0; i < outer; ++i) {
        const Vector3 middle = rings[std::size_t(i / style.segments)].position;
        // Drawn 4% towards the middle of its ring, so that the two walls don't coincide.
        tube.points.push_back(mix(tube.points[std::size_t(i)], middle, 0.04f));
        tube.bones.push_back(tube.bones[std::size_t(i)]);
    }
    for (std::size_t i = 0; i < faces; ++i) {
        // Copies, not references: adding a face may move the list in memory.
        const auto [a, b, c] = tube.faces[i];
        tube.face(outer + a, outer + c, outer + b);
    }
    return tube;
}

}  // namespace engine
