/*
 * Checks what the canvases draw, in which order, and what they leave out. Widgets, effects and
 * texts get red values of their own, so the order can be read from the vertices of a draw list as
 * a string such as "10 11 ". Tests build a tree, let frames run where something has to move first,
 * and compare that string before and after changes.
 */
#include <gtest/gtest.h>

#include "engine/drawing/Camera.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/drawing/Shader.h"
#include "engine/ui/Image.h"
#include "engine/ui/SceneText.h"
#include "tests/ui/Widgets.h"

namespace {

using namespace engine;

/// Red parts of what is drawn, in its order; each widget below has its own.
std::string drawnReds() {
    DrawList list;
    canvases().draw(list);
    std::string reds;
    for (const DrawVertex& vertex : list.vertices()) {
        const std::string red = std::to_string(vertex.color.r) + " ";
        if (!reds.ends_with(red)) reds += red;
    }
    return reds;
}

Handle<Image> makeColored(const Component& parent, int red, Vector2 size = {100, 100},
                          Vector2 position = {}) {
    const Handle<Image> image = makeWidget<Image>("Image", parent, size, position);
    image->color = Color::fromBytes(red, 0, 0);
    return image;
}

TEST(DrawingOrder, followsTheTreeWithEffectsInTheirPlace) {
    Session session;
    const Handle<Canvas> screen = makeScreen();
    const Handle<Image> panel = makeColored(*screen, 10);
    makeColored(*panel, 11);
    const Handle<SceneObject> effect = create("Effect", panel->object());
    const Handle<ParticleSystem> sparks = effect->add<ParticleSystem>();
    Material plain(drawing().shaders().find("Mobile/Particles/Additive"));
    sparks->setMaterial(plain);
    // Both colours are the same, so that every particle has red 12; without speed they stay within
    // the panel.
    sparks->color = sparks->color2 = Color::fromBytes(12, 0, 0);
    sparks->speed = 0;
    sparks->size = 20;
    makeColored(*screen, 13);
    const Handle<Image> cover = makeColored(*screen, 14);

    drawing().setMovesParticles(true);
    // Gives the system time to have particles at all; without any, 12 would be missing.
    session.frames(30);
    EXPECT_EQ(drawnReds(), "10 11 12 13 14 ");
    EXPECT_TRUE(drawing().renderers().empty());  // the scene doesn't draw them again

    // Moved to the front of the children, the cover is drawn first and so lies below the others. A
    // panel of no width takes its child and the effect along.
    cover->object().moveToFront();
    panel->object().setLocalScale({0, 1, 1});
    EXPECT_EQ(drawnReds(), "14 13 ");
}

TEST(DrawingOrder, leavesOutWhatNobodySees) {
    Session session;
    const Handle<Canvas> screen = makeScreen();
    const Handle<Image> window = makeColored(*screen, 10);
    window->box().clipsChildren = true;
    // It spans 10 to 110 and the window ends at 50, so a part of it shows. The next one starts at
    // 70.
    makeColored(*window, 11, {100, 100}, {60, 0});
    makeColored(*window, 12, {100, 100}, {120, 0});   // beyond the window
    makeColored(*screen, 13, {100, 100}, {5000, 0});  // parked off the screen
    const Handle<Image> faded = makeColored(*screen, 14);
    faded->setAlpha(3.5f);  // fades in faster: limited when drawn
    const Handle<CanvasGroup> group = faded->object().add<CanvasGroup>();
    group->alpha = 0.5f;
    EXPECT_EQ(drawnReds(), "10 11 14 ");
    DrawList list;
    canvases().draw(list);
    // The image's own alpha is limited to 1 before the group's 0.5 is multiplied in, which gives
    // about 128. Limiting only the product, 1.75, would give 255.
    EXPECT_NEAR(list.vertices().back().color.a, 128, 1);
    EXPECT_EQ(faded->alpha(), 3.5f);
    group->alpha = 0;
    EXPECT_EQ(drawnReds(), "10 11 ");
}

TEST(DrawingOrder, putsTextsOfTheSceneWhereTheCameraSeesThem) {
    Session session;
    const Handle<Camera> camera = create("Camera")->add<Camera>();
    camera->role = CameraRole::Main;
    const Handle<SceneText> text = create("Damage")->add<SceneText>();
    text->setText("125");
    text->color = Color::fromBytes(20, 0, 0);
    text->object().setPosition({0, 0, 10});
    makeColored(*makeScreen(-1000), 10);
    session.frame();
    EXPECT_EQ(drawnReds(), "20 10 ");  // below all screens

    Vector2 marker;
    // The point is right of the camera's axis and level with it, so the marker lies right of the
    // middle at height 0.
    EXPECT_TRUE(canvases().fromScene({1, 0, 10}, marker));
    EXPECT_GT(marker.x, 10);
    EXPECT_NEAR(marker.y, 0, 0.01f);
    text->object().setPosition({0, 0, -10});  // behind the camera
    EXPECT_EQ(drawnReds(), "10 ");
    // A point behind the camera has no place on the screen, which the return value tells.
    EXPECT_FALSE(canvases().fromScene({0, 0, -10}, marker));
}

}  // namespace
