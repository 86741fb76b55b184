#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "engine/math/Vector3.h"

namespace engine {

/// What a point of a figure follows: one bone, or two with a share between them. 0 is none.
struct BoneShare {
    int first = 0;
    int second = 0;
    float toSecond = 0;
};

/// A surface before it gets normals and colours: points and the triangles between them. Seen from outside,
/// cross(second - first, third - first) points at the viewer.
struct Solid {
    std::vector<Vector3> points;
    std::vector<std::array<int, 3>> faces;
    std::vector<BoneShare> bones;  ///< one for each point, or none at all

    void face(int a, int b, int c) { faces.push_back({a, b, c}); }
    void face(int a, int b, int c, int d) {
        face(a, b, c);
        face(a, c, d);
    }
};

/// A point on the way of a tube, with its half width and half depth there.
struct TubePoint {
    Vector3 position;
    Vector2 radius;
    int bone = 0;
};

/// Around the origin, its edges cut off by `bevel`.
Solid makeBox(const Vector3& size, float bevel);
/// Turns points of radius and height about the y axis; from below to above gives an outer side.
Solid makeLathe(const std::vector<Vector2>& profile, int segments);
/// Draws an outline out along z, half to each side. Its points may run either way round.
Solid makeExtrusion(std::vector<Vector2> outline, float depth, float bevel);
/// A flat piece in the plane of x and y, seen from both sides.
Solid makeSheet(const std::vector<Vector2>& outline);
/// Level ground around the origin, in cells that dents and stains can shape.
Solid makeField(Vector2 size, float cell);
/// A skin around a smooth way through the points; its ends are round, or flat. `squareness` 0 is an ellipse,
/// 1 nearly a box. Each piece of the way gets `steps` rings.
struct TubeStyle {
    int segments = 10;
    int steps = 3;
    float squareness = 0;
    bool roundEnds = true;
    bool isClosed = true;  ///< false leaves the ends open, as sleeves are
    float torn = 0;        ///< how far the last ring frays
};
Solid makeTube(const std::vector<TubePoint>& way, const TubeStyle& style);

}  // namespace engine
