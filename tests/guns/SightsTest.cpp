/*
 * Measures two drawn effects by the geometry they produce: the filled share of a square by the
 * area of its triangles, and a lightning bolt by the points and colour of its line.
 */
#include <gtest/gtest.h>

#include "battle/effects/beams/ZeusChainEffect.h"
#include "battle/hud/aim/QuadRadianAnim.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "tests/support/ErrorWatch.h"

namespace QProject {
namespace {

// Adds half the length of the cross product for each triple of indices, so the index count must be
// a multiple of three, and overlapping triangles count twice.
float AreaOf(const MeshShape& shape) {
    float area = 0;
    for (std::size_t i = 0; i < shape.indices.size(); i += 3) {
        const auto corner = [&](std::size_t n) { return shape.vertices[shape.indices[i + n]].position; };
        area += cross(corner(1) - corner(0), corner(2) - corner(0)).length() / 2;
    }
    return area;
}

TEST(RadialFill, leavesThatShareOfItsSquare) {
    const ErrorWatch errors;
    Session session;
    const Handle<QuadRadianAnim> fill = create("Fill")->add<QuadRadianAnim>();
    session.frame();
    for (const float share : {1.0f, 0.875f, 0.5f, 0.0f, 0.25f}) {
        fill->setCircleAngle(share);
        EXPECT_NEAR(AreaOf(fill->newQuadMesh->shape()), 4 * share, 1e-4f) << share;
    }
    // Neither value is clamped to 1 or 0: the share set last, 0.25, stays.
    for (const float beyond : {1.2f, -0.1f}) fill->setCircleAngle(beyond);
    EXPECT_EQ(fill->currentValue01, 0.25f);
}

TEST(ChainBolt, isHalvedToTheEndWhateverItsFinestPieceAndFades) {
    const ErrorWatch errors;
    Session session;
    const Handle<ZeusChainEffect> bolt = create("Bolt")->add<ZeusChainEffect>();
    bolt->LightingMesh = bolt->object().add<LineRenderer>();
    bolt->TotalDisplace = 5;
    for (const float finest : {0.5f, 0.0f}) {
        bolt->DistanceOffet = finest;
        bolt->StartAction({}, {0, 0, 4});
        // Eight pieces have nine ends, and a finest length of 0 must neither change that nor keep
        // the halving from ending.
        EXPECT_EQ(bolt->LightingMesh->count(), 8 + 1);
    }
    session.frames(6);
    EXPECT_NEAR(bolt->LightingMesh->startColor().a, 0.5f, 0.01f);
}

}  // namespace
}  // namespace QProject
