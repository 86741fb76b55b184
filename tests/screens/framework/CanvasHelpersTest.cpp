/*
 * Checks helper components that fit canvases, boxes and images to the device. Each test builds a
 * small scene, changes the device or an object while the session runs, lets frames pass and
 * compares the place, size or touch result. The numbers follow from the screen size and the canvas
 * factor, which turns pixels into canvas units. The touch tests ask the canvases which widget lies
 * at a point, measured from the middle of the screen, where the button sits.
 */
#include <gtest/gtest.h>

#include "engine/device/Device.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Texture.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Image.h"
#include "ui/framework/CustomShapeImage.h"
#include "ui/framework/PinToSafeArea.h"
#include "ui/framework/ScreenSpaceCanvas.h"
#include "ui/framework/WorldSpaceCanvas.h"

namespace {

using namespace engine;
using Wrenkit::UI::CustomShapeImage;
using Wrenkit::UI::PinToSafeArea;
using Wrenkit::UI::ScreenSpaceCanvas;
using Wrenkit::UI::WorldSpaceCanvas;

RunProfile ScreenOf(int width, int height) {
    RunProfile profile;
    profile.screenWidth = width;
    profile.screenHeight = height;
    return profile;
}

ScreenPose Held(ScreenOrientation orientation, float left = 0, float bottom = 0, float right = 0,
                float top = 0) {
    ScreenPose pose;
    pose.orientation = orientation;
    pose.left = left, pose.bottom = bottom, pose.right = right, pose.top = top;
    return pose;
}

Handle<Camera> Eye(const Vector3& position) {
    const Handle<Camera> eye = create("Eye")->add<Camera>();
    eye->role = CameraRole::Main;
    // A turn of 90 degrees about y brings the forward direction from z to x, so depth in these
    // tests is a difference in x.
    eye->object().place(position, Quaternion::euler({0, 90, 0}));  // along x
    return eye;
}

TEST(ScreenSpaceCanvas, fillsTheViewOfAHeadMountedDisplay) {
    Session session(ScreenOf(2560, 1440));
    const Handle<Camera> eye = Eye({1, 2, 3});
    const Handle<SceneObject> screen = create("Screen");
    const Handle<Canvas> canvas = screen->add<Canvas>();
    canvas->setMode(CanvasMode::Overlay);
    // The screen is twice the reference in both directions, so the factor is 2 and the canvas
    // measures 1280 x 720 units.
    canvas->setScale({.reference = {1280, 720}});
    const auto helper = screen->add<ScreenSpaceCanvas>();
    helper->matchWidthOrHeight = 0.5f;
    helper->distance = 2;

    for (int times = 0; times < 2; ++times) {  // taken off and put on again
        session.frame();
        EXPECT_EQ(canvas->mode(), CanvasMode::Overlay);
        EXPECT_EQ(canvas->size(), Vector2(1280, 720));
        EXPECT_EQ(screen->position(), Vector3());

        // Naming a headset while the session runs is what makes the helper move the canvas into
        // the world.
        device().pose.headset = "Visor";
        session.frames(3);
        EXPECT_EQ(canvas->mode(), CanvasMode::World);
        EXPECT_NEAR(canvas->factor(), 2, 1e-5);
        // The eye is at (1, 2, 3) and looks along x; a distance of 2 gives (3, 2, 3).
        EXPECT_LT(distance(screen->position(), Vector3(3, 2, 3)), 1e-4);
        // Half of 1280 x 720 is the upper right corner of the canvas. It has to land on (1, 1) of
        // the viewport, which means that the canvas fills the view exactly.
        const Vector3 corner = eye->toViewport(screen->toWorld({640, 360, 0}));
        EXPECT_NEAR(corner.x, 1, 1e-4);
        EXPECT_NEAR(corner.y, 1, 1e-4);
        // The next round begins with the checks for the flat screen, so mode, size and position
        // have to be restored within one frame.
        device().pose.headset.clear();
    }
}

TEST(WorldSpaceCanvas, looksAsLargeFromFarAway) {
    Session session;
    const Handle<Camera> eye = Eye({});
    const auto sign = create("Sign")->add<WorldSpaceCanvas>();
    sign->scale = 0.01f;
    sign->object().setPosition({10, 3, 0});
    session.frame();
    // Depth along the view counts, not the straight distance: 0.01 * 10 = 0.1, whereas the
    // distance to (10, 3, 0) is about 10.44 and would give 0.104. At a depth of 20 the scale
    // doubles to 0.2.
    EXPECT_NEAR(sign->object().localScale().x, 0.1, 1e-5);
    EXPECT_LT(distance(sign->object().forward(), eye->object().forward()), 1e-4);
    sign->object().setPosition({20, 3, 0});
    session.frame();
    EXPECT_NEAR(sign->object().localScale().z, 0.2, 1e-5);
}

TEST(PinToSafeArea, followsTheCutOutsOfAPhone) {
    struct Case {
        const char* what;
        bool isUpright;
        ScreenPose pose;
        // Offsets of the two corners in canvas units: a cut-out of 90 pixels gives 90 / 2 = 45,
        // negative at the upper right because that corner moves inwards. Upright, the 90 pixels at
        // the top count only when left is set as well, and the 10 pixels of left are not applied
        // themselves.
        Vector2 lowerLeft, upperRight;
    };
    using enum ScreenOrientation;
    // The canvas has half as many units as the screen has pixels.
    for (const Case& one : {Case{"left", false, Held(LandscapeLeft, 90), {45, 0}, {}},
                            {"right", false, Held(LandscapeRight, 0, 0, 90), {}, {-45, 0}},
                            {"a desk", false, {}, {}, {}},
                            {"the top alone", true, Held(Portrait, 0, 0, 0, 90), {}, {}},
                            {"upright", true, Held(Portrait, 10, 0, 0, 90), {}, {0, -45}},
                            {"turned", true, Held(PortraitUpsideDown, 10, 90), {0, 45}, {}}}) {
        Session session(one.isUpright ? ScreenOf(1080, 1920) : ScreenOf(1920, 1080));
        const Handle<SceneObject> screen = create("Screen");
        screen->add<Canvas>()->setScale({.fixedFactor = 2});
        const Handle<SceneObject> content = create("Content", screen);
        content->add<Box>()->stretch();
        content->add<PinToSafeArea>();
        session.frame();
        // The pose changes after a first frame, so the component has to notice it while running
        // and not just when it starts.
        device().pose = one.pose;
        session.frames(2);
        EXPECT_EQ(content->box()->lowerLeftOffset(), one.lowerLeft) << one.what;
        EXPECT_EQ(content->box()->upperRightOffset(), one.upperRight) << one.what;
    }
}

TEST(PinToSafeArea, movesToTheOtherSideWithThePhone) {
    Session session;
    const Handle<SceneObject> screen = create("Screen");
    screen->add<Canvas>()->setScale({.fixedFactor = 1});
    const Handle<SceneObject> content = create("Content", screen);
    content->add<Box>()->stretch();
    content->add<PinToSafeArea>();
    device().pose = Held(ScreenOrientation::LandscapeLeft, 90, 0, 90);
    session.frames(2);
    // Both sides report 90 pixels, but only the left one is kept free: 1920 - 90 = 1830. If both
    // were used, the width would be 1740.
    EXPECT_EQ(content->box()->size(), Vector2(1830, 1080));
    // The insets stay as they are and only the orientation changes, which has to free the left
    // side and pin the right one.
    device().pose.orientation = ScreenOrientation::LandscapeRight;
    session.frames(2);
    EXPECT_EQ(content->box()->lowerLeftOffset(), Vector2());
    EXPECT_EQ(content->box()->upperRightOffset(), Vector2(-90, 0));
}

TEST(CustomShapeImage, letsTouchesPassWhereItIsTransparent) {
    Session session;
    const Handle<SceneObject> screen = create("Screen");
    screen->add<Canvas>()->setScale({.fixedFactor = 1});
    // Four pixels: the lower left one is nearly clear, the others can be seen.
    const Color32 clear(255, 255, 255, 20), seen(255, 255, 255, 30);
    Texture texture(2, 2, {clear, seen, seen, seen});
    Sprite sprite;
    sprite.texture = texture;
    sprite.area = {0, 0, 2, 2};

    const Handle<SceneObject> button = create("Button", screen);
    const Handle<Image> image = button->add<Image>();
    image->setSprite(sprite);
    image->box().setSize({400, 200});
    const auto touched = [&](Vector2 fromMiddle) {
        return canvases().widgetAt(input().screenSize() * 0.5f + fromMiddle) == button;
    };
    session.frame();
    // The button reaches 200 units to the side and 100 up and down, so this point lies in the
    // lower left quarter, over the nearly clear pixel. Without the component the whole box takes
    // touches.
    EXPECT_TRUE(touched({-90, -50}));
    button->add<CustomShapeImage>();
    EXPECT_FALSE(touched({-90, -50}));
    EXPECT_TRUE(touched({90, -50}));
    EXPECT_TRUE(touched({-90, 50}));
    // A square picture in a box of 400 x 200 shrinks to 200 x 200, so 90 still hits it and 110
    // misses, although both are inside the box.
    image->keepsAspect = true;  // it then ends 100 units from the middle
    EXPECT_TRUE(touched({90, 50}));
    EXPECT_FALSE(touched({110, 50}));
    image->setSprite(nullptr);  // what has no picture is whole
    EXPECT_TRUE(touched({-90, -50}));
}

TEST(CustomShapeImage, knowsTheBordersOfASlicedPicture) {
    Session session;
    const Handle<SceneObject> screen = create("Screen");
    screen->add<Canvas>()->setScale({.fixedFactor = 1});
    const Color32 clear(0, 0, 0, 0), seen(0, 0, 0);
    Texture texture(4, 1, {clear, seen, seen, clear});
    Sprite sprite;
    sprite.texture = texture;
    sprite.area = {0, 0, 4, 1};
    sprite.borders = {.left = 1, .right = 1};
    const Handle<Image> image = create("Button", screen)->add<Image>();
    image->setSprite(sprite);
    // Borders keep their width of one unit while the middle stretches, so only the outermost unit
    // at each end is clear: -49.5 lies in it and -48.5 doesn't. Stretched as a whole, each clear
    // pixel would be 25 units wide and both touches would pass.
    image->kind = ImageKind::Sliced;
    image->box().setSize({100, 10});
    image->object().add<CustomShapeImage>();
    const auto touched = [&](float x) {
        return bool(canvases().widgetAt(input().screenSize() * 0.5f + Vector2{x, 0}));
    };
    session.frame();
    EXPECT_FALSE(touched(-49.5f));
    EXPECT_TRUE(touched(-48.5f));
    EXPECT_TRUE(touched(48.5f));
    EXPECT_FALSE(touched(49.5f));
}

}  // namespace
