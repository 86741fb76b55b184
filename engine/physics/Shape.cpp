/*
 * Answers for one shape where a ray or a moving ball first meets it, which point of it is nearest
 * to another and what world box surrounds it, and for two shapes whether they overlap. The
 * functions at the end choose by kind: a round shape is a line grown by a radius, a box is tested
 * in its own axes, and a mesh is walked triangle by triangle in a frame that keeps the world's
 * lengths. The distance helpers answer infinity for a miss, so callers can take the smallest and
 * compare it once with the length left. Ray directions must have unit length, as distances are
 * read straight from dot products. Nothing is kept between calls.
 */
#include "engine/physics/Shape.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>
#include <span>

#include "engine/math/Segments.h"
#include "engine/physics/TriangleMesh.h"

namespace engine {

namespace {

/// Half sizes of the world-aligned box around a turned one.
Vector3 reachOf(const Vector3& halfSize, const Quaternion& rotation) {
    // Each turned half axis adds its part on every world axis. A cube with half sizes of 1, turned
    // 45 degrees about y, reaches 0.707 + 0.707 = 1.414 on x and z, and 1 on y. Negative half
    // sizes, as a mirrored mesh gives, come out the same.
    return absolute(rotation * Vector3{halfSize.x, 0, 0}) + absolute(rotation * Vector3{0, halfSize.y, 0}) +
           absolute(rotation * Vector3{0, 0, halfSize.z});
}

// --- Rays -------------------------------------------------------------------------------------------------

/// Counted from a point near the shape: over a long way the rounding would outgrow a thin one.
struct NearRay {
    // `reach` must cover the whole shape around `center`, grown by the ball's radius, or the jump
    // could land inside it. From x = -1000 towards a centre at 0 with a reach of 2, it skips 998
    // and starts at -2. Whoever uses the result has to add `skipped` back.
    NearRay(const Ray& ray, const Vector3& center, float reach)
        : skipped(std::max(0.0f, dot(center - ray.from, ray.direction) - reach)),
          from(ray.from + ray.direction * skipped),
          direction(ray.direction),
          length(ray.length - skipped) {}
    // Must stay the first member: members are initialised in the order of declaration, and `from`
    // and `length` are computed from it.
    float skipped;
    Vector3 from;
    Vector3 direction;
    // Negative when the shape lies wholly past the end of the ray; a distance of zero or more is
    // then too long, which makes it a miss.
    float length;
};

/// Distance to a ball that the start is outside of; infinite when it is missed.
float meetBall(const NearRay& ray, const Vector3& center, float radius) {
    // With the start 5 before the centre and 3 aside, and a radius of 5: `towards` is 5, `aside`
    // 9, `inside` 16, and the distance 5 - 4 = 1.
    constexpr float kMissed = std::numeric_limits<float>::infinity();
    const Vector3 from = ray.from - center;
    const float towards = -dot(from, ray.direction);
    // From outside, a ray whose closest approach is already behind it only moves away.
    if (towards <= 0) return kMissed;
    const float aside = (from + ray.direction * towards).squaredLength();
    const float inside = radius * radius - aside;
    return inside < 0 ? kMissed : towards - std::sqrt(inside);
}

/// The same for all within `radius` of a line.
float meetRound(const NearRay& ray, const Vector3& start, const Vector3& end, float radius) {
    // Solves the quadratic for an endless cylinder around the line, multiplied through by the
    // squared length of the line so that the line needs no normalizing. The result counts only if
    // it falls between the two ends; otherwise the balls at the ends decide.
    const Vector3 line = end - start;
    const float lineSquared = line.squaredLength();
    const float along = dot(line, ray.direction);
    const float across = lineSquared - along * along;  // of the ray against the line
    // A ray nearly parallel to the line, within about a thousandth of a radian, would divide by
    // almost nothing; it can be left to the end balls. A line of no length gives 0 > 0 and ends
    // there too, so a plain ball needs no case of its own.
    if (across > 1e-6f * lineSquared) {
        const Vector3 from = ray.from - start;
        const float fromAlong = dot(line, from);
        const float half = lineSquared * dot(from, ray.direction) - fromAlong * along;
        const float rest = lineSquared * (from.squaredLength() - radius * radius) - fromAlong * fromAlong;
        const float inside = half * half - across * rest;
        // Both end balls lie within the endless cylinder, so a ray that misses it misses them as
        // well.
        if (inside < 0) return std::numeric_limits<float>::infinity();
        const float distance = (-half - std::sqrt(inside)) / across;
        // Still multiplied by the line's length squared: 0 is the start and `lineSquared` the end.
        // On a line of length 2, a place of 2 out of 4 is the middle.
        const float place = fromAlong + distance * along;
        if (place > 0 && place < lineSquared) {
            // Entered before the start, yet the start is outside: the ray has already left the
            // shape for good.
            return distance >= 0 ? distance : std::numeric_limits<float>::infinity();
        }
    }
    return std::min(meetBall(ray, start, radius), meetBall(ray, end, radius));
}

// A ball moving against a round shape is the same as a point moving against that shape with both
// radii added.
bool meetRoundShape(const Shape& shape, const Ray& ray, float radius, Impact& impact) {
    const Vector3 start = shape.center - shape.axis;
    const Vector3 end = shape.center + shape.axis;
    const float whole = shape.radius + radius;
    // Leaves out a shape that the start touches or lies in, and so grants `meetBall` the outside
    // start it relies on.
    if (squaredDistance(closestPoint(start, end, ray.from), ray.from) <= whole * whole) return false;

    const NearRay near(ray, shape.center, shape.axis.length() + whole);
    const float distance = meetRound(near, start, end, whole);
    if (distance > near.length) return false;
    const Vector3 ball = near.from + ray.direction * distance;
    const Vector3 core = closestPoint(start, end, ball);
    impact.distance = near.skipped + distance;
    impact.normal = (ball - core).normalized();
    // On the shape's own surface, not the grown one: with radii of 1 and 0.5 the ball stops 1.5
    // from the core, and the point lies 1 from it.
    impact.point = core + impact.normal * shape.radius;
    return true;
}

/// Distance to a box around the origin of its own axes, and through which side; infinite when it is missed.
float meetSides(const Vector3& from, const Vector3& way, const Vector3& half, Vector3& normal) {
    // Each axis gives a stretch of the ray between two opposite sides. The ray is in the box from
    // the latest entry to the earliest exit, if the one comes before the other. From x = -3
    // towards a half size of 1, the stretch is 2 to 4, so it enters at 2.
    constexpr float kMissed = std::numeric_limits<float>::infinity();
    float in = -kMissed;
    float out = kMissed;
    const auto clip = [&](float start, float speed, float side, const Vector3& axis) {
        // Running along these sides, the ray either stays between them, which limits nothing, or
        // never gets there; an infinite entry then makes the whole a miss. This also avoids
        // dividing by zero.
        if (speed == 0) {
            if (start < -side || start > side) in = kMissed;
            return;
        }
        const float toward = speed > 0 ? -side : side;
        const float first = (toward - start) / speed;
        const float last = (-toward - start) / speed;
        // On a tie, as at an exact edge, the axis clipped first keeps the normal. It is written
        // even when the box turns out to be missed, so it means something only with a finite
        // answer.
        if (first > in) {
            in = first;
            normal = speed > 0 ? -axis : axis;
        }
        out = std::min(out, last);
    };
    clip(from.x, way.x, half.x, Vector3::right());
    clip(from.y, way.y, half.y, Vector3::up());
    clip(from.z, way.z, half.z, Vector3::forward());
    return in >= 0 && in <= out ? in : kMissed;
}

/// A ball that meets a box meets one of its sides moved outwards, or an edge grown round.
float meetGrownBox(const NearRay& ray, const Vector3& half, float radius) {
    // The grown box is taken as three boxes, each widened on one axis, and a round shape along
    // each edge, whose ends cover the corners. The first entry into any of them is the first into
    // the whole. `side` is thrown away, as the caller takes the normal from where the ball stops.
    Vector3 side;
    float nearest = std::numeric_limits<float>::infinity();
    const auto meets = [&](float distance) { nearest = std::min(nearest, distance); };
    meets(meetSides(ray.from, ray.direction, half + Vector3{radius, 0, 0}, side));
    meets(meetSides(ray.from, ray.direction, half + Vector3{0, radius, 0}, side));
    meets(meetSides(ray.from, ray.direction, half + Vector3{0, 0, radius}, side));
    // The two signs choose one of four parallel edges for each axis, twelve in all.
    for (const float u : {-1.0f, 1.0f}) {
        for (const float v : {-1.0f, 1.0f}) {
            const auto edge = [&](const Vector3& a, const Vector3& b) {
                meets(meetRound(ray, scaled(a, half), scaled(b, half), radius));
            };
            edge({-1, u, v}, {1, u, v});
            edge({u, -1, v}, {u, 1, v});
            edge({u, v, -1}, {u, v, 1});
        }
    }
    return nearest;
}

bool meetBox(const Shape& shape, const Ray& ray, float radius, Impact& impact) {
    // Turning and moving keep lengths, so distances found in the box's axes hold in the world
    // unchanged.
    const Quaternion toOwn = shape.rotation.inverse();
    const Vector3& half = shape.size;
    const Ray own{toOwn * (ray.from - shape.center), toOwn * ray.direction, ray.length};
    const Bounds box{-half, half};
    // For a thin ray the radius is 0, so this leaves out only a start in the box or on its
    // surface.
    if (squaredDistance(box.closestPoint(own.from), own.from) <= radius * radius) return false;

    const NearRay near(own, Vector3::zero(), half.length() + radius);
    Vector3 normal;
    const float distance =
        radius > 0 ? meetGrownBox(near, half, radius) : meetSides(near.from, near.direction, half, normal);
    if (distance > near.length) return false;
    const Vector3 ball = near.from + near.direction * distance;
    const Vector3 point = box.closestPoint(ball);
    // The centre of the stopped ball lies straight out from the point it touches, be that on a
    // side, an edge or a corner. A thin ray has both at the same place, so it keeps the normal of
    // the side it entered.
    if (radius > 0) normal = (ball - point).normalized();
    impact.distance = near.skipped + distance;
    impact.normal = shape.rotation * normal;
    impact.point = shape.center + shape.rotation * point;
    return true;
}

/// Whether the foot of a perpendicular through `point` lies on the triangle.
bool isAbove(const Triangle& triangle, const Vector3& normal, const Vector3& point) {
    // Only the sign counts, so the normal may have any length. Points straight above an edge count
    // as inside.
    const auto inside = [&](const Vector3& from, const Vector3& to) {
        return dot(cross(to - from, point - from), normal) >= 0;
    };
    return inside(triangle.a, triangle.b) && inside(triangle.b, triangle.c) && inside(triangle.c, triangle.a);
}

/// Distance to the front of a triangle; infinite when it is missed.
float meetTriangle(const Triangle& triangle, const Ray& ray) {
    constexpr float kMissed = std::numeric_limits<float>::infinity();
    const Vector3 normal = triangle.normal();
    // The normal isn't of unit length here, but the factor drops out in `height / speed`: with a
    // normal of length 2, a start 3 above and a ray straight down, that is 6 / 2 = 3.
    const float speed = -dot(ray.direction, normal);
    const float height = dot(ray.from - triangle.a, normal);
    // Lets only the front be met: the start must be before the plane and the ray must go towards
    // it.
    if (speed <= 0 || height <= 0) return kMissed;
    // The side of an edge comes out the same for both triangles that share it, so no ray slips between them.
    const Vector3 a = triangle.a - ray.from;
    const Vector3 b = triangle.b - ray.from;
    const Vector3 c = triangle.c - ray.from;
    const bool passes = dot(ray.direction, cross(a, b)) <= 0 && dot(ray.direction, cross(b, c)) <= 0 &&
                        dot(ray.direction, cross(c, a)) <= 0;
    return passes ? height / speed : kMissed;
}

/// The same for a ball that doesn't touch it yet: it meets the face or an edge.
float meetTriangle(const Triangle& triangle, const Ray& whole, float radius) {
    constexpr float kMissed = std::numeric_limits<float>::infinity();
    Bounds box{triangle.a, triangle.a};
    box.include(triangle.b);
    box.include(triangle.c);
    const NearRay ray(whole, box.center(), box.halfSize().length() + radius);
    const Vector3 normal = triangle.normal().normalized();
    const float speed = -dot(ray.direction, normal);
    const float height = dot(ray.from - triangle.a, normal);
    // Unlike for a thin ray, a start level with the plane goes on: a ball beside the triangle can
    // still meet an edge.
    if (speed <= 0 || height < 0) return kMissed;
    // Here the ball first touches the plane. From a height of 5 with a radius of 1 that is 4
    // straight down, or 8 when the ray sinks only 0.5 for each unit of its way.
    const float distance = (height - radius) / speed;
    // A negative distance means that the ball already cuts the plane beside the triangle, so only
    // an edge is left to meet.
    if (distance >= 0 && isAbove(triangle, normal, ray.from + ray.direction * distance)) {
        return ray.skipped + distance;
    }
    // Infinity plus `skipped` stays infinity. The length isn't checked here; `meetMesh` compares
    // the answer with its nearest so far.
    return ray.skipped + std::min({meetRound(ray, triangle.a, triangle.b, radius),
                                   meetRound(ray, triangle.b, triangle.c, radius),
                                   meetRound(ray, triangle.c, triangle.a, radius)});
}

// --- Triangles --------------------------------------------------------------------------------------------

Vector3 closestPoint(const Triangle& triangle, const Vector3& point) {
    const Vector3 normal = triangle.normal().normalized();
    if (isAbove(triangle, normal, point)) return point - normal * dot(point - triangle.a, normal);
    // Just a start for the comparison: the nearest point on the first edge is never farther than
    // this corner.
    Vector3 nearest = triangle.a;
    for (const Vector3& onEdge :
         {closestPoint(triangle.a, triangle.b, point), closestPoint(triangle.b, triangle.c, point),
          closestPoint(triangle.c, triangle.a, point)}) {
        if (squaredDistance(onEdge, point) < squaredDistance(nearest, point)) nearest = onEdge;
    }
    return nearest;
}

bool crosses(const Triangle& triangle, const Vector3& start, const Vector3& end) {
    const Vector3 normal = triangle.normal();
    const float before = dot(start - triangle.a, normal);
    const float after = dot(end - triangle.a, normal);
    // Exactly one end must be in front. That also keeps `before - after` from being zero below:
    // with 3 before and -1 after, the crossing is at 3 / 4 of the way.
    if ((before > 0) == (after > 0)) return false;
    return isAbove(triangle, normal, mix(start, end, before / (before - after)));
}

// If a line and a triangle don't cross, their nearest points include an end of the line or lie on
// an edge of the triangle, so these tests cover each case. The same point for `start` and `end`
// makes the test one for a ball.
bool isWithin(const Triangle& triangle, const Vector3& start, const Vector3& end, float distance) {
    const float limit = distance * distance;
    const auto edgeIsNear = [&](const Vector3& a, const Vector3& b) {
        return closestPoints(a, b, start, end).squaredDistance <= limit;
    };
    return squaredDistance(closestPoint(triangle, start), start) <= limit ||
           squaredDistance(closestPoint(triangle, end), end) <= limit || edgeIsNear(triangle.a, triangle.b) ||
           edgeIsNear(triangle.b, triangle.c) || edgeIsNear(triangle.c, triangle.a) ||
           crosses(triangle, start, end);
}

/// A mesh shape in a frame with the mesh's axes and the world's lengths.
class MeshFrame {
public:
    // An odd number of negative sizes mirrors the mesh, and two of them only turn it: (-1, 1, 1)
    // is mirrored, (-1, -1, 1) is not.
    explicit MeshFrame(const Shape& shape)
        : shape_(shape), mirrored_(shape.size.x * shape.size.y * shape.size.z < 0) {}

    /// Flattened to nothing on an axis, a mesh has no surface to meet.
    bool isFlat() const { return shape_.size.x == 0 || shape_.size.y == 0 || shape_.size.z == 0; }

    // Leaves the scale in, so that radii and distances need no conversion.
    Vector3 toFrame(const Vector3& point) const {
        return shape_.rotation.inverse() * (point - shape_.center);
    }
    Vector3 toWorld(const Vector3& point) const { return shape_.center + shape_.rotation * point; }

    // Mirroring reverses the order of the corners, which would point the normals inwards; swapping
    // two of them turns the fronts outwards again.
    Triangle scaledUp(const Triangle& triangle) const {
        const Vector3 b = scaled(triangle.b, shape_.size);
        const Vector3 c = scaled(triangle.c, shape_.size);
        return {scaled(triangle.a, shape_.size), mirrored_ ? c : b, mirrored_ ? b : c};
    }
    // Divides by the size, so `isFlat` has to be ruled out first.
    Vector3 unscaled(const Vector3& a) const {
        return {a.x / shape_.size.x, a.y / shape_.size.y, a.z / shape_.size.z};
    }

    /// Calls `visit(triangle)` for those near a box of the frame until one answers true.
    template <class Visit>
    bool any(const Bounds& box, Visit&& visit) const {
        if (isFlat()) return false;
        // A negative size swaps the ends: with a size of -2, the stretch from 2 to 6 becomes -1 to
        // -3, so both corners are sorted again.
        const Vector3 one = unscaled(box.min);
        const Vector3 other = unscaled(box.max);
        bool found = false;
        shape_.mesh->overlapping({min(one, other), max(one, other)}, [&](const Triangle& triangle) {
            // The callback can't end the walk, but once something is found `visit` isn't called
            // again.
            found = found || visit(scaledUp(triangle));
        });
        return found;
    }

    // Inside a convex mesh means in front of none of its faces; a point on a face counts as
    // inside. Meshes that aren't convex are treated as mere surfaces, and one without triangles
    // holds nothing.
    bool holds(const Vector3& framePoint) const {
        if (!shape_.mesh->isConvex() || isFlat()) return false;
        for (const Triangle& triangle : shape_.mesh->triangles()) {
            const Triangle side = scaledUp(triangle);
            if (dot(framePoint - side.a, side.normal()) > 0) return false;
        }
        return !shape_.mesh->triangles().empty();
    }

private:
    // Only referred to, so the shape must outlive the frame.
    const Shape& shape_;
    const bool mirrored_;
};

bool meetMesh(const Shape& shape, const Ray& ray, float radius, Impact& impact) {
    const MeshFrame frame(shape);
    if (frame.isFlat()) return false;
    const Vector3 from = frame.toFrame(ray.from);
    const Vector3 way = shape.rotation.inverse() * ray.direction;
    const Ray own{from, way, ray.length};
    if (radius > 0) {
        const Bounds start = Bounds::around(from, Vector3::one() * (2 * radius));
        // A ball that touches any triangle at its start leaves out the whole mesh, not just that
        // triangle.
        if (frame.any(start, [&](const Triangle& near) { return isWithin(near, from, from, radius); })) {
            return false;
        }
    }
    Triangle met;
    float nearest = ray.length;
    bool found = false;
    // The direction is divided but not made unit length again, so the same distance names the same
    // place in both frames. With a size of 2, going 4 along (0.5, 0, 0) covers 2 in the mesh,
    // which is 4 in the world.
    const Ray inMesh{frame.unscaled(from), frame.unscaled(way), ray.length};
    // The radius in the mesh's own measure, different on each axis: 1 with sizes of (2, 1, -4)
    // becomes (0.5, 1, 0.25).
    const Vector3 reach = absolute(frame.unscaled(Vector3::one() * radius));
    shape.mesh->along(inMesh, reach, [&](const Triangle& unscaled) {
        const Triangle triangle = frame.scaledUp(unscaled);
        const float distance = radius > 0 ? meetTriangle(triangle, own, radius) : meetTriangle(triangle, own);
        // The search starts at the ray's full length, so the second condition lets a triangle
        // exactly at the end count. Later ties keep the first one found.
        if (distance < nearest || (distance == nearest && !found)) {
            nearest = distance;
            met = triangle;
            found = true;
        }
        return nearest;
    });
    if (!found) return false;
    const Vector3 ball = from + way * nearest;
    const Vector3 point = radius > 0 ? closestPoint(met, ball) : ball;
    // Taken from the ball's centre, the normal is right on edges too. Neither choice has unit
    // length, hence the normalizing below.
    const Vector3 normal = radius > 0 ? ball - point : met.normal();
    impact.distance = nearest;
    impact.point = frame.toWorld(point);
    impact.normal = shape.rotation * normal.normalized();
    return true;
}

// --- Overlaps ---------------------------------------------------------------------------------------------

/// How far `value` lies outside of -side to side, with its sign.
float beyond(float value, float side) {
    // With a side of 1: 1.5 gives 0.5, -3 gives -2, and 0.4 gives 0.
    return value > side ? value - side : value < -side ? value + side : 0;
}

/// Where on a line it comes nearest to a box around the origin. The squared distance has a single valley, so
/// its slope is followed to the bottom.
Vector3 nearestToBox(const Vector3& start, const Vector3& end, const Vector3& half) {
    const Vector3 line = end - start;
    const auto rises = [&](float t) {
        const Vector3 point = start + line * t;
        const Vector3 gap{beyond(point.x, half.x), beyond(point.y, half.y), beyond(point.z, half.z)};
        // The slope of the squared distance is twice this product; its sign alone tells on which
        // side of `t` the bottom lies.
        return dot(gap, line) > 0;
    };
    constexpr int kHalvings = 20;  // to a millionth of the line
    float low = 0;
    float high = 1;
    for (int i = 0; i < kHalvings; ++i) {
        const float middle = (low + high) * 0.5f;
        (rises(middle) ? high : low) = middle;
    }
    // The halving only closes in on 0 and never tries it, so the start is asked for by itself. If
    // the distance rises nowhere, `high` is still 1 and the answer is the very end.
    return start + line * (rises(0) ? 0 : high);
}

/// Flat-sided things overlap unless some direction shows them apart.
struct Flat {
    // Only the first `cornerCount` corners and `normalCount` normals are filled; loops must stop
    // there.
    Vector3 corners[8];
    int cornerCount;
    Vector3 normals[4];
    int normalCount;
    Vector3 edges[3];

    explicit Flat(const Triangle& triangle) : cornerCount(3), normalCount(4) {
        corners[0] = triangle.a, corners[1] = triangle.b, corners[2] = triangle.c;
        edges[0] = triangle.b - triangle.a, edges[1] = triangle.c - triangle.b,
        edges[2] = triangle.a - triangle.c;
        normals[3] = triangle.normal();
        // Normals of the edges within the triangle's own plane. They are needed for two flat
        // things in one plane, where all crossed edges point along the same normal and can't show
        // a gap beside it.
        for (int i = 0; i < 3; ++i) normals[i] = cross(edges[i], normals[3]);
    }
    Flat(const Vector3& center, const Vector3& half, const Quaternion& rotation)
        : cornerCount(8), normalCount(3) {
        // Opposite sides share a direction, so three do for a box. Edges serve as directions only,
        // and their length doesn't matter.
        edges[0] = normals[0] = rotation * Vector3::right();
        edges[1] = normals[1] = rotation * Vector3::up();
        edges[2] = normals[2] = rotation * Vector3::forward();
        // The bits of `i` choose the signs: 5, or 101 in binary, is +x, -y, +z.
        for (int i = 0; i < 8; ++i) {
            corners[i] = center + edges[0] * (i & 1 ? half.x : -half.x) +
                         edges[1] * (i & 2 ? half.y : -half.y) + edges[2] * (i & 4 ? half.z : -half.z);
        }
    }

    std::span<const Vector3> sides() const { return {normals, std::size_t(normalCount)}; }
};

bool areApart(const Flat& a, const Flat& b, const Vector3& direction) {
    const auto extent = [&](const Flat& flat, float& low, float& high) {
        low = high = dot(flat.corners[0], direction);
        for (int i = 1; i < flat.cornerCount; ++i) {
            const float place = dot(flat.corners[i], direction);
            low = std::min(low, place);
            high = std::max(high, place);
        }
    };
    float lowA, highA, lowB, highB;
    extent(a, lowA, highA);
    extent(b, lowB, highB);
    // Touching isn't apart. A zero direction, from crossing parallel edges, puts everything at 0
    // and so shows nothing apart, which makes it harmless to try.
    return highA < lowB || highB < lowA;
}

// For two convex things it is enough to try the normals of both and each pair of edges crossed: 3
// + 4 + 9 = 16 directions for a box and a triangle.
bool overlap(const Flat& a, const Flat& b) {
    for (const Vector3& side : a.sides()) {
        if (areApart(a, b, side)) return false;
    }
    for (const Vector3& side : b.sides()) {
        if (areApart(a, b, side)) return false;
    }
    for (const Vector3& edge : a.edges) {
        for (const Vector3& other : b.edges) {
            if (areApart(a, b, cross(edge, other))) return false;
        }
    }
    return true;
}

/// The same for two boxes, which reach equally far to both sides of their centres.
bool overlapsAsBoxes(const Shape& a, const Shape& b) {
    // Neighbours in a crowd are mostly so near that the balls inside the boxes meet.
    const auto thinnest = [](const Shape& box) { return std::min({box.size.x, box.size.y, box.size.z}); };
    // Can only answer yes early: two cubes with half sizes of 0.5 surely overlap when their
    // centres are 0.9 apart, as 0.9 is below 1. Beyond that the directions decide.
    const float inside = thinnest(a) + thinnest(b);
    if (squaredDistance(a.center, b.center) <= inside * inside) return true;

    const std::array sidesA = {a.rotation * Vector3::right(), a.rotation * Vector3::up(),
                               a.rotation * Vector3::forward()};
    const std::array sidesB = {b.rotation * Vector3::right(), b.rotation * Vector3::up(),
                               b.rotation * Vector3::forward()};
    const std::array halves = {sidesA[0] * a.size.x, sidesA[1] * a.size.y, sidesA[2] * a.size.z,
                               sidesB[0] * b.size.x, sidesB[1] * b.size.y, sidesB[2] * b.size.z};
    const Vector3 gap = b.center - a.center;
    const auto showsApart = [&](const Vector3& direction) {
        float reach = 0;
        // Both boxes' reaches along the direction, added up. With half sizes of 1 and 2 along x
        // and centres 3.5 apart, the reach of 3 falls short and the boxes are apart.
        for (const Vector3& half : halves) reach += std::abs(dot(half, direction));
        return std::abs(dot(gap, direction)) > reach;
    };
    if (std::ranges::any_of(sidesA, showsApart) || std::ranges::any_of(sidesB, showsApart)) return false;
    for (const Vector3& side : sidesA) {
        for (const Vector3& other : sidesB) {
            if (showsApart(cross(side, other))) return false;
        }
    }
    return true;
}

bool overlapsMesh(const Shape& shape, const Shape& mesh) {
    const MeshFrame frame(mesh);
    const Quaternion toFrame = mesh.rotation.inverse();
    // A copy moved into the mesh's frame; radius, size and kind stay as they are, since the frame
    // keeps the world's lengths.
    Shape own = shape;
    own.center = frame.toFrame(shape.center);
    own.axis = toFrame * shape.axis;
    own.rotation = toFrame * shape.rotation;
    // A shape deep inside a convex mesh may touch none of its triangles, so its centre is asked
    // about first.
    if (frame.holds(own.center)) return true;
    const Bounds box = boundsOf(own);

    if (shape.kind == Shape::Kind::Round) {
        const Vector3 start = own.center - own.axis;
        const Vector3 end = own.center + own.axis;
        return frame.any(
            box, [&](const Triangle& triangle) { return isWithin(triangle, start, end, own.radius); });
    }
    if (shape.kind == Shape::Kind::Box) {
        const Flat flat(own.center, own.size, own.rotation);
        return frame.any(box, [&](const Triangle& triangle) { return overlap(flat, Flat(triangle)); });
    }
    // Built from the moved copy, so its `toFrame` leads from the first mesh's frame into the
    // second's. Each triangle of the one near the other is then boxed and tried against those it
    // may touch.
    const MeshFrame other(own);
    return frame.any(box, [&](const Triangle& triangle) {
        const Triangle inOther{other.toFrame(triangle.a), other.toFrame(triangle.b),
                               other.toFrame(triangle.c)};
        Bounds around{inOther.a, inOther.a};
        around.include(inOther.b);
        around.include(inOther.c);
        const Flat flat(inOther);
        return other.any(around, [&](const Triangle& near) { return overlap(flat, Flat(near)); });
    });
}

bool overlapsBox(const Shape& round, const Shape& box) {
    const Quaternion toOwn = box.rotation.inverse();
    const Vector3 center = toOwn * (round.center - box.center);
    const Vector3 axis = toOwn * round.axis;
    // The round shape overlaps if its core line comes within its radius of the box; a line that
    // enters the box has a distance of about zero.
    const Vector3 nearest = nearestToBox(center - axis, center + axis, box.size);
    const Vector3 onBox = Bounds{-box.size, box.size}.closestPoint(nearest);
    return squaredDistance(nearest, onBox) <= round.radius * round.radius;
}

}  // namespace

Bounds boundsOf(const Shape& shape) {
    switch (shape.kind) {
        case Shape::Kind::Round: {
            const Vector3 reach = absolute(shape.axis) + Vector3::one() * shape.radius;
            return {shape.center - reach, shape.center + reach};
        }
        case Shape::Kind::Box: {
            const Vector3 reach = reachOf(shape.size, shape.rotation);
            return {shape.center - reach, shape.center + reach};
        }
        case Shape::Kind::Mesh:
            break;
    }
    // Surrounds the mesh's scaled and turned box, not its triangles, so it may be larger than the
    // mesh but never smaller.
    const Bounds& own = shape.mesh->bounds();
    const Vector3 center = shape.center + shape.rotation * scaled(own.center(), shape.size);
    const Vector3 reach = reachOf(scaled(own.halfSize(), shape.size), shape.rotation);
    return {center - reach, center + reach};
}

// A radius of 0 is a thin ray. `impact` is written only when the answer is true.
bool meet(const Shape& shape, const Ray& ray, float radius, Impact& impact) {
    switch (shape.kind) {
        case Shape::Kind::Round:
            return meetRoundShape(shape, ray, radius, impact);
        case Shape::Kind::Box:
            return meetBox(shape, ray, radius, impact);
        case Shape::Kind::Mesh:
            return meetMesh(shape, ray, radius, impact);
    }
    return false;
}

bool overlap(const Shape& a, const Shape& b) {
    using Kind = Shape::Kind;
    // Meshes come first because `overlapsMesh` takes each kind as its other shape. Overlapping
    // works both ways, so the arguments may be swapped to suit the helper.
    if (b.kind == Kind::Mesh) return overlapsMesh(a, b);
    if (a.kind == Kind::Mesh) return overlapsMesh(b, a);
    if (a.kind == Kind::Box && b.kind == Kind::Box) return overlapsAsBoxes(a, b);
    if (b.kind == Kind::Box) return overlapsBox(a, b);
    if (a.kind == Kind::Box) return overlapsBox(b, a);
    const float reach = a.radius + b.radius;
    return closestPoints(a.center - a.axis, a.center + a.axis, b.center - b.axis, b.center + b.axis)
               .squaredDistance <= reach * reach;
}

Vector3 closestPoint(const Shape& shape, const Vector3& point) {
    switch (shape.kind) {
        case Shape::Kind::Round: {
            const Vector3 core = closestPoint(shape.center - shape.axis, shape.center + shape.axis, point);
            const Vector3 way = point - core;
            // A point inside is its own nearest point, here and for the other solid kinds.
            return way.squaredLength() <= shape.radius * shape.radius
                       ? point
                       : core + way.normalized() * shape.radius;
        }
        case Shape::Kind::Box: {
            const Vector3 own = shape.rotation.inverse() * (point - shape.center);
            const Vector3 nearest = Bounds{-shape.size, shape.size}.closestPoint(own);
            // Unchanged by the clamping means inside. The point is then handed back as it came,
            // without the rounding of turning it there and back.
            return sameBits(nearest, own) ? point : shape.center + shape.rotation * nearest;
        }
        case Shape::Kind::Mesh:
            break;
    }
    const MeshFrame frame(shape);
    const Vector3 own = frame.toFrame(point);
    if (frame.holds(own)) return point;
    // For a mesh without triangles this stays, and the answer is the shape's centre.
    Vector3 nearest = Vector3::zero();
    float gap = std::numeric_limits<float>::infinity();
    // Goes through every triangle, so the cost grows with the size of the mesh. A point enclosed
    // by a mesh that isn't convex gets the nearest place on its surface.
    for (const Triangle& triangle : shape.mesh->triangles()) {
        const Vector3 candidate = closestPoint(frame.scaledUp(triangle), own);
        const float distance = squaredDistance(candidate, own);
        if (distance < gap) gap = distance, nearest = candidate;
    }
    return frame.toWorld(nearest);
}

}  // namespace engine
