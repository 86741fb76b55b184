/*
 * Checks solids, kneaded clay, meshes built from JSON text and skins that follow bones. Many cases
 * measure the enclosed volume, because one signed number reveals both a wrong size and faces that
 * look inwards. The build helper takes text through the parser, the bone reader and the mesh
 * builder, as a file would go. The skin cases load a small figure with one mirrored arm from a
 * content folder and bind it to objects found by name.
 */
#include "engine/drawing/Mesh.h"

#include <gtest/gtest.h>

#include <map>

#include "engine/assets/Assets.h"
#include "engine/base/Error.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/drawing/Clay.h"
#include "engine/drawing/MeshBuilder.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Solid.h"
#include "engine/object/World.h"
#include "tests/assets/ContentFolder.h"

namespace {

using namespace engine;

/// What the triangles enclose; negative when they look inwards.
float volumeOf(const Solid& solid) {
    // Each triangle forms a tetrahedron with the origin, whose signed volume is a · (b × c) / 6;
    // the corners (1,0,0), (0,1,0) and (0,0,1) give 1/6. For a closed surface the parts outside
    // cancel out, so the origin may lie anywhere. An open surface would give a number without
    // meaning.
    float volume = 0;
    for (const auto& [a, b, c] : solid.faces) {
        volume += dot(solid.points[std::size_t(a)],
                      cross(solid.points[std::size_t(b)], solid.points[std::size_t(c)])) /
                  6;
    }
    return volume;
}

// Vertices that share a place do no harm here, since only positions enter the sum. The indices are
// read in threes.
float volumeOf(const MeshShape& shape) {
    Solid solid;
    for (const MeshVertex& vertex : shape.vertices) solid.points.push_back(vertex.position);
    for (std::size_t i = 0; i < shape.indices.size(); i += 3) {
        solid.face(int(shape.indices[i]), int(shape.indices[i + 1]), int(shape.indices[i + 2]));
    }
    return volumeOf(solid);
}

TEST(SolidTest, everyKindLooksOutwards) {
    EXPECT_NEAR(volumeOf(makeBox({1, 2, 3}, 0)), 6, 1e-4f);
    // Bevelled edges take a little away from the full 6, so a range from 5.8 to 6 is accepted.
    EXPECT_NEAR(volumeOf(makeBox({1, 2, 3}, 0.1f)), 5.9f, 0.1f);
    // The outline turns into a cylinder of radius 1 and height 2. With 64 sides it holds about
    // 6.27 instead of 6.28, which the tolerance allows for.
    EXPECT_NEAR(volumeOf(makeLathe({{0, 0}, {1, 0}, {1, 2}, {0, 2}}, 64)), 2 * kPi, 0.05f);
    // An L shape: a square of 4 less a corner of 1 leaves 3, and a depth of 0.5 makes 1.5. Its
    // inner corner also tests outlines that are not convex.
    const std::vector<Vector2> corner = {{0, 0}, {2, 0}, {2, 1}, {1, 1}, {1, 2}, {0, 2}};
    EXPECT_NEAR(volumeOf(makeExtrusion(corner, 0.5f, 0)), 1.5f, 1e-4f);
    EXPECT_NEAR(volumeOf(makeExtrusion(corner, 0.5f, 0.02f)), 1.5f, 0.05f);
    // The same outline run the other way round must still look outwards, so the caller need not
    // care about its direction.
    EXPECT_NEAR(volumeOf(makeExtrusion({corner.rbegin(), corner.rend()}, 0.5f, 0)), 1.5f, 1e-4f);
    for (const Vector3& way : {Vector3::up(), Vector3::down(), Vector3::forward(), Vector3::right()}) {
        TubeStyle style;
        style.segments = 48;
        // With flat ends the tube is a plain cylinder: π · 0.5² · 2 = 0.5π.
        style.roundEnds = false;
        EXPECT_NEAR(volumeOf(makeTube({{{}, {0.5f, 0.5f}}, {way * 2, {0.5f, 0.5f}}}, style)), 0.5f * kPi,
                    0.02f);
    }
}

TEST(SolidTest, clayRunsTogether) {
    ClayLump ball;
    ball.size = Vector3::one() * 0.5f;
    const float one = volumeOf(knead({ball}, 0.05f).solid);
    // The expected volume is that of a ball with radius 0.5, so a lump's size is measured from its
    // middle to its edge.
    EXPECT_NEAR(one, 4.0f / 3 * kPi * 0.125f, 0.01f);
    ClayLump hole = ball;
    hole.position = {0.5f, 0, 0};
    hole.carves = true;
    // Two balls of radius 0.5 whose middles lie 0.5 apart share about 31 percent of their volume,
    // so roughly 69 percent remains, well below the limit of 80.
    EXPECT_LT(volumeOf(knead({ball, hole}, 0.05f).solid), one * 0.8f);

    ClayLump far = ball;
    far.position = {3, 0, 0};
    far.bone = {2, 2, 0};
    const ClayFigure both = knead({ball, far}, 0.1f);
    for (std::size_t i = 0; i < both.solid.points.size(); ++i) {
        // The lumps lie at 0 and 3, so 1.5 is halfway between them and each point must carry the
        // bone of the lump it belongs to.
        EXPECT_EQ(both.solid.bones[i].first, both.solid.points[i].x > 1.5f ? 2 : 0);
    }
    EXPECT_TRUE(knead({}, 0.1f).solid.faces.empty());
}

MeshShape build(const std::string& text) {
    const Json file = Json::parse(text);
    return buildMesh(file, readBones(file), "test");
}

TEST(MeshBuilderTest, placesMirrorsAndRows) {
    const MeshShape plain =
        build(R"({"shapes": [{"box": 1, "at": [5, 0, 0], "turn": [0, 90, 0], "scale": [1, 2, 1]}]})");
    EXPECT_NEAR(volumeOf(plain), 2, 1e-3f);
    EXPECT_NEAR(plain.bounds.max.x, 5.5f, 1e-4f);

    // Three boxes in a row and their mirror images make six, with 36 indices for each box.
    // Mirroring turns triangles inside out, so without a reversed order the two halves would
    // cancel to 0 instead of adding up to 6. The row stands at z = 0, 2 and 4, and half a box more
    // gives 4.5.
    const MeshShape twins = build(R"({"shapes": [{"box": 1, "at": [5, 0, 0], "mirror": true,
        "repeat": {"count": 3, "at": [0, 0, 2]}}]})");
    EXPECT_NEAR(volumeOf(twins), 6, 1e-3f);  // mirrored ones look outwards as well
    EXPECT_NEAR(twins.bounds.min.x, -5.5f, 1e-4f);
    EXPECT_NEAR(twins.bounds.max.z, 4.5f, 1e-4f);
    EXPECT_EQ(twins.indices.size(), 6u * 36);

    // The box was stretched to twice its height, and its normals must have length 1 all the same.
    for (const MeshVertex& vertex : plain.vertices) EXPECT_NEAR(vertex.normal.length(), 1, 1e-3f);
}

TEST(MeshBuilderTest, neighbouringPointsOfLargeFieldsStayApart) {
    const MeshShape field = build(R"({"shapes": [{"field": [90, 90], "cell": 0.9, "dents": 0.1}]})");
    for (std::size_t i = 0; i < field.indices.size(); i += 3) {
        const auto at = [&](std::size_t k) { return field.vertices[field.indices[i + k]].position; };
        // The sides of a cell measure 0.9 and its diagonal about 1.27, before small dents. An edge
        // of 2 or more would mean that a triangle has picked up a point from elsewhere.
        ASSERT_LT(distance(at(0), at(1)), 2);
    }
}

TEST(MeshBuilderTest, eachMaterialHasItsPart) {
    const MeshShape shape =
        build(R"({"shapes": [{"box": 1, "part": 1}, {"sphere": 1}, {"box": 1, "part": 1}]})");
    ASSERT_EQ(shape.parts.size(), 2u);
    // The two boxes of part 1 stand on either side of the sphere in the file, yet their 2 · 36
    // indices must come together in one part.
    EXPECT_EQ(shape.parts[1].indexCount, 72);
    EXPECT_EQ(shape.parts[0].indexCount + shape.parts[1].indexCount, int(shape.indices.size()));
}

TEST(MeshBuilderTest, whatIsWrongIsNamedAndTheRestBuilt) {
    const std::map<std::string, std::string> cases = {
        {R"({"boxx": 1})", "boxx"},
        {R"({"box": 1, "stuff": "cheese"})", "cheese"},
        {R"({"box": 1, "color": "greenish"})", "greenish"},
        {R"({"box": 1, "bone": "Tail"})", "Tail"},
    };
    // A sound box follows each faulty shape. Exactly 36 indices show that the faulty one was left
    // out entirely and that the rest was still built.
    for (const auto& [shape, problem] : cases) {
        log::theLog().clear();
        EXPECT_EQ(build(R"({"shapes": [)" + shape + R"(, {"box": 1}]})").indices.size(), 36u) << shape;
        EXPECT_TRUE(log::theLog().contains(problem)) << shape;
    }
    // A bone with an unknown parent is not skipped like a shape; it makes the file as a whole
    // unusable.
    EXPECT_THROW(build(R"({"bones": [{"name": "A", "parent": "B"}]})"), FormatError);
}

class SkinTest : public testing::Test {
protected:
    SkinTest() {
        // Mirroring LeftArm also yields RightArm, so two written bones become three, and the
        // mirrored block belongs to the mirrored arm.
        content.write("Meshes/Man.mesh.json", R"({
            "bones": [{"name": "Hips", "at": [0, 1, 0]}, {"name": "LeftArm", "parent": "Hips", "at": [-1, 0.5, 0], "mirror": true}],
            "shapes": [{"box": 0.2, "bone": "LeftArm", "at": [0, 0.1, 0], "mirror": true}]})");
        session.emplace(content.profile());
        man = create("Man");
    }
    Handle<SkinnedRenderer> addSkin(Handle<SceneObject> parent) {
        const Handle<SceneObject> body = create("Body", parent);
        // The body is inactive until it has its mesh, so that activation finds the mesh in place
        // when bones are looked up.
        body->setActive(false);
        const Handle<SkinnedRenderer> skin = body->add<SkinnedRenderer>();
        skin->mesh = load<Mesh>("Meshes/Man");
        body->setActive(true);
        return skin;
    }

    ContentFolder content;
    std::optional<Session> session;
    Handle<SceneObject> man;
};

TEST_F(SkinTest, bonesAreFoundByNameAndMissingOnesMade) {
    const Handle<SceneObject> hips = create("Hips", man);
    // The file puts the hips at height 1. The object that is already there stands at 2 and must
    // keep its place, while the arms are made below it.
    hips->setLocalPosition({0, 2, 0});
    const Handle<SkinnedRenderer> skin = addSkin(man);
    ASSERT_EQ(skin->bones.size(), 3);
    EXPECT_EQ(skin->bones[0], hips);
    EXPECT_EQ(hips->localPosition(), (Vector3{0, 2, 0}));  // where the template has it
    const Handle<SceneObject> right = man->find("Hips/RightArm");
    ASSERT_TRUE(right);
    EXPECT_EQ(right->localPosition(), (Vector3{1, 0.5f, 0}));

    const MeshShape& shape = skin->mesh->shape();
    for (const MeshVertex& vertex : shape.vertices) {
        EXPECT_EQ(vertex.bones[0], vertex.position.x < 0 ? 2 : 3);  // counted from 1
        // The blocks are 0.2 wide around x = -1 and 1, so their corners lie at a distance of 0.9
        // or 1.1 from the middle.
        EXPECT_NEAR(std::abs(vertex.position.x), 1, 0.11f);
    }
}

TEST_F(SkinTest, thePosedMeshFollowsTheBones) {
    const Handle<SkinnedRenderer> skin = addSkin(man);
    man->place({5, 0, 0}, Quaternion::euler(0, 90, 0));
    const Bounds rest = skin->posed().bounds;
    EXPECT_NEAR(rest.min.x, -1.1f, 1e-4f);  // in its own space the man's turn makes no difference
    // The shoulder is at 1 + 0.5 = 1.5 and the block reaches from there to 1.7. Half a turn about
    // x makes it reach down to 1.3. The right arm, scaled to nothing, collapses into its shoulder
    // at x = 1.
    man->find("Hips/LeftArm")->setLocalEulerAngles({180, 0, 0});
    man->find("Hips/RightArm")->setLocalScale(Vector3::zero());
    const Bounds posed = skin->posed().bounds;
    EXPECT_NEAR(posed.min.y, 1.3f, 1e-4f);  // the block above the shoulder hangs below it now
    EXPECT_NEAR(posed.max.x, 1, 1e-4f);     // and the other one has shrunk into it
}

TEST_F(SkinTest, aPieceOfEquipmentTakesOtherBones) {
    addSkin(man);
    const Handle<SceneObject> other = create("Other");
    const Handle<SkinnedRenderer> vest = addSkin(other);
    // This skeleton has no right arm. Binding to it reports the two bones it found and leaves the
    // third empty instead of making it, unlike the activation above.
    create("LeftArm", create("Hips", create("Third")));
    EXPECT_EQ(vest->bindTo(world().find("Third")), 2);
    EXPECT_EQ(vest->bones[1], world().find("Third/Hips/LeftArm"));
    EXPECT_FALSE(vest->bones[2]);
}

}  // namespace
