/*
 * Checks the arithmetic of boxes: a size is the anchored span of the parent plus an extra size,
 * and a place is a point of that span plus the anchored position. The helpers create their objects
 * in the world, so a test starts its Session before calling them. Values are written one way and
 * read back another, with no frame in between.
 */
#include "engine/ui/Box.h"

#include <gtest/gtest.h>

#include <array>

#include "engine/object/World.h"
#include "engine/session/Session.h"

namespace {

using namespace engine;

/// A parent of 400 x 200 whose pivot is its lower left corner.
Handle<Box> makeParent() {
    const Handle<Box> parent = create("Parent")->add<Box>();
    parent->setPivot({0, 0});
    parent->setExtraSize({400, 200});
    return parent;
}

Handle<Box> makeChild(const Handle<Box>& parent) {
    return create("Child", Handle<SceneObject>(parent->object()))->add<Box>();
}

// Where the box's pivot is, counted from the parent's pivot; for makeParent that is its lower left
// corner.
Vector2 local(const Handle<Box>& box) {
    return {box->object().localPosition().x, box->object().localPosition().y};
}

TEST(Box, everyWriteIsRightInTheNextStatement) {
    Session session;
    const Handle<Box> parent = makeParent();
    const Handle<Box> child = makeChild(parent);
    EXPECT_EQ(local(child), (Vector2{200, 100}));  // the middle of the parent

    child->setAnchorMin({0, 0});
    child->setAnchorMax({1, 0.5f});
    child->setPivot({0, 1});
    child->setExtraSize({-20, 10});
    child->setAnchoredPosition({5, -3});
    // The anchors span 400 x 100 of the parent; adding -20 and 10 gives 380 x 110. The pivot
    // belongs to the span's upper left corner (0, 100), and (5, -3) moves it to (5, 97).
    EXPECT_EQ(child->size(), (Vector2{380, 110}));
    EXPECT_EQ(local(child), (Vector2{5, 97}));
    // The box reaches 110 down from its pivot at 97, so its lower edge is at -13.
    EXPECT_EQ(child->lowerLeftOffset(), (Vector2{5, -13}));
    EXPECT_EQ(child->upperRightOffset(), (Vector2{-15, -3}));

    parent->setExtraSize({600, 400});
    // The span has become 600 x 200, and the child follows without being written to: 200 - 3 =
    // 197.
    EXPECT_EQ(child->size(), (Vector2{580, 210}));
    EXPECT_EQ(local(child), (Vector2{5, 197}));

    child->setLowerLeftOffset({10, 20});
    child->setUpperRightOffset({-30, 40});
    EXPECT_EQ(child->lowerLeftOffset(), (Vector2{10, 20}));
    EXPECT_EQ(child->upperRightOffset(), (Vector2{-30, 40}));
    // Both offsets together set the size: 600 - 10 - 30 = 560 and 200 - 20 + 40 = 220.
    EXPECT_EQ(child->size(), (Vector2{560, 220}));

    child->setWidth(77);
    EXPECT_EQ(child->size(), (Vector2{77, 220}));
}

TEST(Box, aWrittenPlaceAndTheAnchoredPositionFollowEachOther) {
    Session session;
    const Handle<Box> parent = makeParent();
    const Handle<Box> child = makeChild(parent);
    child->setAnchor(Anchor::TopRight, {-10, -20});
    EXPECT_EQ(local(child), (Vector2{390, 180}));

    child->object().setLocalPosition({100, 50, 7});
    // The anchor is the parent's corner at (400, 200), which gives 100 - 400 and 50 - 200. Writing
    // x alone must then leave y and z as they are.
    EXPECT_EQ(child->anchoredPosition(), (Vector2{-300, -150}));
    child->setAnchoredX(0);
    EXPECT_EQ(child->object().localPosition(), (Vector3{400, 50, 7}));
    child->object().setLocalScale({-1, 1, 1});
    EXPECT_EQ(child->anchoredPosition(), (Vector2{0, -150}));

    // A picture that changes its pivot in place stays where it is.
    std::array<Vector3, 4> before, after;
    child->worldCorners(before);
    child->movePivot({1, 0});
    child->worldCorners(after);
    for (int i = 0; i < 4; ++i) EXPECT_EQ(before[std::size_t(i)], after[std::size_t(i)]);
}

TEST(Box, aNewParentKeepsThePlaceInTheWorldOrTheAnchoredPosition) {
    Session session;
    const Handle<Box> parent = makeParent();
    const Handle<Box> other = makeParent();
    other->object().setPosition({1000, 0, 0});
    const Handle<Box> child = makeChild(parent);
    child->setAnchor(Anchor::TopRight, {-10, -20});
    const Vector3 place = child->object().position();

    child->object().setParent(Handle<SceneObject>(other->object()));
    EXPECT_EQ(child->object().position(), place);
    // The child stays at (390, 180) in the world, which is (-610, 180) under the other parent;
    // less the corner (400, 200) that is (-1010, -20).
    EXPECT_EQ(child->anchoredPosition(), (Vector2{-1010, -20}));

    // Keep::Local keeps the anchored position and lets the place in the world change: 400 - 1010 =
    // -610.
    child->object().setParent(Handle<SceneObject>(parent->object()), Keep::Local);
    EXPECT_EQ(child->anchoredPosition(), (Vector2{-1010, -20}));
    EXPECT_EQ(local(child), (Vector2{-610, 180}));

    // Without a rectangle above it counts from the parent's origin.
    child->object().setParent(create("Plain"), Keep::Local);
    EXPECT_EQ(local(child), (Vector2{-1010, -20}));
}

TEST(Box, copiesAreTheSameWhateverTheOrderOfTheComponents) {
    Session session;
    const Handle<Box> parent = makeParent();
    const Handle<Box> child = makeChild(parent);
    child->setAnchor(Anchor::Stretch);
    child->setAnchoredPosition({3, 4});
    child->setExtraSize({-8, -6});
    const Handle<SceneObject> copy = world().copy(Handle<SceneObject>(parent->object()));
    const Box& twin = *copy->child(0)->box();
    EXPECT_EQ(twin.size(), child->size());
    EXPECT_EQ(twin.object().localPosition(), child->object().localPosition());
    EXPECT_EQ(twin.anchor(), Anchor::Stretch);
}

}  // namespace
