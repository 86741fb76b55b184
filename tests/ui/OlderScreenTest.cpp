/*
 * Covers screens whose touches go to special touch areas and arrive as named operations instead of
 * handler interfaces. The root canvas accepts touch areas only, so pictures on top let fingers
 * through. The tests inject touches at pixel positions, run frames, and then read what a recording
 * component has noted or which widget lies on top. Further tests cover drawing order by panel
 * depth, scrolling by moving a clipped panel, and sprites looked up by name.
 */
#include <gtest/gtest.h>

#include "engine/drawing/DrawList.h"
#include "engine/drawing/Texture.h"
#include "engine/object/Describe.h"
#include "engine/ui/AtlasImage.h"
#include "engine/ui/Panel.h"
#include "engine/ui/TouchArea.h"
#include "tests/ui/Widgets.h"

namespace {

using namespace engine;

class OldScreen : public Component {
public:
    std::string told;
    // Reached through the operations declared in DESCRIBE, without a handler interface. One
    // operation serves both ends of a press and tells them apart by its argument.
    void OnPress(bool down) { told += down ? "press " : "release "; }
    // Reads the touched widget without a check, which holds just while a touch is being delivered.
    // The test below finds the handle empty once the frames have run.
    void OnClick() { told += "click:" + canvases().touchedWidget->name() + " "; }
};
DESCRIBE(OldScreen, Component) {
    OPERATIONS(OnPress, OnClick);
}

class Carousel : public OldScreen {
public:
    Vector2 way;
    void OnDrag(Vector2 movement) { way += movement; }
    void OnDragEnd() { told += "dragged "; }
};
DESCRIBE(Carousel, OldScreen) {
    // Lists the added operations alone; press and release still arrive through the base class's
    // description.
    OPERATIONS(OnDrag, OnDragEnd);
}

Handle<Canvas> makeRoot() {
    const Handle<Canvas> root = makeScreen();
    root->touchAreasOnly = true;
    return root;
}

TEST(OlderScreen, sendsMessagesToTheTouchedObject) {
    Session session;
    const Handle<Canvas> root = makeRoot();
    const Handle<TouchArea> area = makeWidget<TouchArea>("Chest", *root, {100, 100});
    const Handle<OldScreen> screen = area->object().add<OldScreen>();
    makeWidget<AtlasImage>("Cover", *root, {500, 500});  // pictures let touches pass here

    tapAt(session, pixels(0, 0));
    EXPECT_EQ(screen->told, "press release click:Chest ");
    EXPECT_FALSE(canvases().touchedWidget);

    // Nobody hears of drags here, so a finger that slips a little still clicks.
    screen->told.clear();
    input().injectTouch(pixels(0, 0));
    input().injectTouch(pixels(30, 0), 0, 1);
    input().injectLift(0, 2);
    session.frames(4);
    EXPECT_EQ(screen->told, "press release click:Chest ");

    area->followsBox = false;
    area->size = {10, 10};
    // The area no longer uses its 100 unit box but its own 10 by 10 size, so a point 20 units from
    // the middle misses it.
    EXPECT_FALSE(canvases().widgetAt(pixels(20, 0)));
    area->setEnabled(false);
    EXPECT_FALSE(canvases().widgetAt(pixels(0, 0)));
}

TEST(OlderScreen, dragsReachAnOperationWithTheirMovement) {
    Session session;
    const Handle<TouchArea> area = makeWidget<TouchArea>("Gun", *makeRoot(), {100, 100});
    const Handle<Carousel> carousel = area->object().add<Carousel>();
    input().injectTouch(pixels(0, 0));
    input().injectTouch(pixels(30, 5), 0, 1);
    input().injectTouch(pixels(70, 5), 0, 2);
    input().injectLift(0, 2);
    session.frames(5);
    // The movements of both moves add up to the finger's whole way, (30, 5) + (40, 0). Once it
    // counts as a drag, no click follows, and the release is told before the drag's end.
    EXPECT_EQ(carousel->way, (Vector2{70, 5}));
    EXPECT_EQ(carousel->told, "press release dragged ");
}

TEST(OlderScreen, drawsByThePanelsDepthThenByTheWidgets) {
    Session session;
    const Handle<Canvas> root = makeRoot();
    const auto makePanel = [&](int depth) {
        const Handle<Panel> panel = makeWidget<Panel>("Panel", *root, {100, 100});
        panel->depth = depth;
        return panel;
    };
    const Handle<Panel> high = makePanel(7), low = makePanel(1);
    const Handle<TouchArea> a = makeWidget<TouchArea>("a", *high, {50, 50});
    makeWidget<TouchArea>("b", *high, {50, 50});
    makeWidget<TouchArea>("c", *low, {50, 50})->depth = 100;
    const auto top = [] { return canvases().widgetAt(pixels(0, 0))->name(); };
    // Both widgets have the same depth, so the one created later wins. The widget of depth 100
    // loses, because its panel's depth of 1 is compared first with 7.
    EXPECT_EQ(top(), "b");
    a->depth = 5;
    EXPECT_EQ(top(), "a");
    high->setEnabled(false);
    EXPECT_EQ(top(), "c");
    // A disabled panel still counts among the world's components.
    EXPECT_EQ(world().all<Panel>().size(), 2);
}

TEST(OlderScreen, aScrolledPanelMovesBelowItsRegion) {
    Session session;
    const Handle<Panel> panel = makeWidget<Panel>("List", *makeRoot(), {0, 0});
    panel->clips = true;
    panel->region = {-100, -100, 200, 200};
    // Row centres run from 50 down to -450, so the content reaches from 100 to -500. The region
    // shows just 100 to -100, which hides the row at -150 from touches.
    for (int i = 0; i < 6; ++i) makeWidget<TouchArea>("Row", *panel, {200, 100}, {0, 50 - 100.0f * float(i)});
    const Handle<ScrollPanel> scroll = panel->object().add<ScrollPanel>();
    panel->object().child(0)->add<DragArea>()->view = Handle<ScrollView>(scroll);

    EXPECT_FLOAT_EQ(scroll->verticalPosition(), 1);
    EXPECT_FALSE(canvases().widgetAt(pixels(0, -150)));
    input().injectTouch(pixels(0, 20));
    input().injectTouch(pixels(0, 90), 0, 1);
    // The finger rests from frame 1 to frame 20 before it lifts, so the panel doesn't glide on
    // past the 70 units of the drag.
    input().injectLift(0, 20);
    session.frames(25);
    EXPECT_NEAR(panel->object().localPosition().y, 70, 5);
    // Moving the panel would carry its clip region along. The offset goes the opposite way by the
    // same amount, so the visible window stays in place.
    EXPECT_NEAR(panel->clipOffset.y, -70, 5);
    scroll->resetPosition();
    EXPECT_NEAR(panel->object().localPosition().y, 0, 0.01f);
}

TEST(OlderScreen, aSpriteAppearsOnceItsAtlasHasIt) {
    Session session;
    const Handle<AtlasImage> image = makeWidget<AtlasImage>("Gun", *makeRoot(), {30, 30});
    SpriteAtlas atlas;
    Texture texture(64, 64, std::vector<Color32>(64 * 64));
    image->atlas = atlas;
    image->spriteName = "rifle";
    const auto isDrawn = [] {
        DrawList list;
        canvases().draw(list);
        return !list.vertices().empty();
    };
    EXPECT_FALSE(isDrawn());
    // Without a sprite there is no size to take over, so the width must stay at 30.
    image->fitToPicture();
    EXPECT_EQ(image->width(), 30);

    auto sprite = std::make_unique<Sprite>();
    sprite->setName("rifle");
    sprite->texture = texture;
    sprite->area = {0, 0, 40, 20};
    atlas.add(std::move(sprite));
    // The image's name and atlas were set long before the sprite was added and aren't set again,
    // so the lookup can't be settled once and for all at that time.
    EXPECT_TRUE(isDrawn());
    image->fitToPicture();
    EXPECT_EQ(image->width(), 40);
    EXPECT_EQ(image->height(), 20);
}

}  // namespace
