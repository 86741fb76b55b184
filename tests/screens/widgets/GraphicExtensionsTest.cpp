/*
 * Checks that images are resized without losing their proportions, and that list items are swapped
 * in place. The image test walks one image through a plain square, a sprite of 200 by 50 and no
 * shape at all.
 */
#include "ui/widgets/GraphicExtensions.h"

#include <gtest/gtest.h>

#include "core/util/ListExtensions.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/ui/Image.h"

namespace {

using namespace QProject;

TEST(GraphicExtensions, keepTheShapeOfAPicture) {
    engine::Session session;
    const Handle<Image> image = create("Reward")->add<Image>();
    GraphicExtensions::SetNativeSizeScaleByWidth(*image, 50);  // a square so far
    EXPECT_EQ(image->box().size(), Vector2(50, 50));

    Sprite sprite;
    sprite.area = {0, 0, 200, 50};
    image->setSprite(sprite);
    GraphicExtensions::SetNativeSizeScaleByWidth(*image, 100);
    // The height follows the sprite: 100 * 50 / 200 = 25. By height it is 100 * 200 / 50 = 400.
    EXPECT_EQ(image->box().size(), Vector2(100, 25));
    GraphicExtensions::SetNativeSizeScaleByHeight(*image, 100);
    EXPECT_EQ(image->box().size(), Vector2(400, 100));
    image->box().setSize({0, 40});
    image->setSprite(nullptr);
    GraphicExtensions::SetNativeSizeScaleByWidth(*image, 100);
    EXPECT_EQ(image->box().size(), Vector2(0, 40));  // it has no shape to keep
}

TEST(ListExtensions, swapWhatIsThere) {
    List<int> numbers = {1, 2, 3};
    ListExtensions::Swap(numbers, 0, 2);
    // An index below zero or past the end leaves the list as it was.
    ListExtensions::Swap(numbers, -1, 1);
    ListExtensions::Swap(numbers, 1, 3);
    EXPECT_EQ(numbers, (List<int>{3, 2, 1}));
}

}  // namespace
