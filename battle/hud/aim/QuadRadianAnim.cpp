/*
 * Draws a rectangle that is wiped away clockwise, by swapping ready-made shapes into one mesh.
 * started() builds a shape for each whole degree, hands the mesh to the assets and the renderer,
 * and sets the first share; destroyed() unloads the mesh. Since the shapes are built only there,
 * later changes to length or height have no effect.
 */
#include "battle/hud/aim/QuadRadianAnim.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/assets/Assets.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/object/Describe.h"

namespace QProject {

void QuadRadianAnim::started() {
    constexpr int kFullTurn = 360;
    // Both ends are included, 361 shapes, so that share 0 finds its empty one at 360.
    for (int degrees = 0; degrees <= kFullTurn; ++degrees) cacheCircle.push_back(Sweep(degrees));
    newQuadMesh = static_cast<Mesh*>(&assets().keep(std::make_unique<Mesh>(cacheCircle.front()), "New Quad"));
    object().getOrAdd<MeshRenderer>()->mesh = newQuadMesh;
    setCircleAngle(value);
}

void QuadRadianAnim::destroyed() {
    if (newQuadMesh) assets().unload(newQuadMesh);
}

/// A fan of four triangles around the centre: those that the hand has passed are left out, and the one that
/// it is in begins at the hand.
MeshShape QuadRadianAnim::Sweep(int degrees) const {
    constexpr int kSide = 90, kSides = 4, kCentre = 2;
    constexpr std::array<std::uint32_t, kSides + 1> kRound = {0, 1, 3, 4, 5};  // corners, clockwise
    std::array<Vector2, 6> corners = {{{-1, 1}, {1, 1}, {0, 0}, {1, -1}, {-1, -1}, {-1, 1}}};
    // 360 / 90 would give a fifth side, so the full turn stays on the last one.
    const int side = std::min(degrees / kSide, kSides - 1);
    // The tangent turns the angle into a place along the edge: 30 degrees is -15 from the middle
    // of the top, tan gives -0.27, and the hand stands at x = -0.27.
    const float along = std::tan(float(degrees - side * kSide - kSide / 2) * kRadiansPerDegree);
    Vector2& hand = corners[kRound[std::size_t(side)]];
    hand = hand + (corners[kRound[std::size_t(side) + 1]] - hand) * ((along + 1) / 2);

    MeshShape shape;
    for (const Vector2& corner : corners) {
        MeshVertex& vertex = shape.vertices.emplace_back();
        vertex.position = {corner.x * length, corner.y * height, 0};
        vertex.normal = -Vector3::forward();
        // Taken from the moved corner, so the picture is cut off and not squeezed.
        vertex.picture = (corner + Vector2::one()) / 2;
    }
    for (std::size_t i = std::size_t(side); i < kSides; ++i)
        shape.indices.insert(shape.indices.end(), {kCentre, kRound[i], kRound[i + 1]});
    shape.parts.push_back({0, int(shape.indices.size())});
    shape.findBounds();
    return shape;
}

void QuadRadianAnim::setCircleAngle(float share) {
    const int degrees = int((1 - share) * 360);
    // Before started() the cache is empty, so such a call ends here too.
    if (degrees < 0 || degrees >= int(cacheCircle.size())) return;
    currentValue01 = share;
    newQuadMesh->setShape(cacheCircle[std::size_t(degrees)]);
}

DESCRIBE(QuadRadianAnim, Component) {
    FIELDS(length, height, value);
    OPERATIONS(setCircleAngle);
}

}  // namespace QProject
