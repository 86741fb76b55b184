/*
 * Plays fingers and keys into a running session and checks which widget hears what, and in which
 * order. Touches are queued with a delay in frames and take effect as frames run; listeners append
 * a word for each event to a string, so one comparison covers both content and order. The tests go
 * from finding the topmost widget over telling clicks from drags to blocked touches and double
 * clicks, and end with a whole shop screen.
 */
#include <gtest/gtest.h>

#include "engine/object/Describe.h"
#include "engine/ui/BackKey.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "tests/ui/Widgets.h"

namespace {

using namespace engine;

constexpr int kLongerThanADoubleClick = 20;  // frames

/// Writes down what it is told.
class TouchListener : public Component,
                      public PointerDownHandler,
                      public PointerUpHandler,
                      public PointerExitHandler,
                      public ClickHandler {
public:
    std::string told;
    // The sum of all reported movements, not the last one.
    Vector2 last;
    void pointerDown(const PointerEvent&) override { told += "down "; }
    void pointerUp(const PointerEvent&) override { told += "up "; }
    void pointerExit(const PointerEvent&) override { told += "exit "; }
    void pointerClick(const PointerEvent&) override { told += "click "; }
};
DESCRIBE(TouchListener, Component) {}

class DragListener : public TouchListener,
                     public DragHandler,
                     public BeginDragHandler,
                     public EndDragHandler {
public:
    void beginDrag(const PointerEvent&) override { told += "begin "; }
    void drag(const PointerEvent& event) override {
        told += "drag ";
        last += event.movement;
    }
    void endDrag(const PointerEvent&) override { told += "end "; }
};
DESCRIBE(DragListener, TouchListener) {}

TEST(Touches, goToTheTopmostWidgetAndFromThereUpwards) {
    Session session;
    const Handle<Canvas> screen = makeScreen();
    const Handle<Image> below = makeWidget<Image>("Below", *screen, {400, 400});
    const Handle<TouchListener> belowHears = below->object().add<TouchListener>();
    const Handle<Image> button = makeWidget<Image>("Button", *screen, {200, 200});
    const Handle<TouchListener> buttonHears = button->object().add<TouchListener>();
    const Handle<Image> icon = makeWidget<Image>("Icon", *button, {50, 50});

    tapAt(session, pixels(0, 0));  // on the icon, which leaves it to the button
    // The icon has no listener, so the touch climbs to its parent, the button. The picture below
    // is merely covered and not an ancestor, so it hears nothing.
    EXPECT_EQ(buttonHears->told, "down up click ");
    EXPECT_EQ(belowHears->told, "");

    icon->takesTouches = button->takesTouches = false;
    // Without this pause the next tap could count as the second half of a double click, which
    // presses nothing that has just been uncovered.
    session.frames(kLongerThanADoubleClick);
    tapAt(session, pixels(0, 0));
    EXPECT_EQ(belowHears->told, "down up click ");

    // Fully transparent pictures still catch touches; what is scaled to nothing does not.
    button->takesTouches = true;
    button->setAlpha(0);
    // Shrinks the button to 0.2 units in width. The test point still lies in its middle, so it is
    // the tiny size that rules it out.
    button->object().setLocalScale({0.001f, 1, 1});
    EXPECT_EQ(canvases().widgetAt(pixels(0, 0))->name(), "Below");
    button->object().setLocalScale(Vector3::one());
    EXPECT_EQ(canvases().widgetAt(pixels(0, 0))->name(), "Button");
    // Turned by 90 degrees about the vertical axis, the button is seen edge on and covers no area.
    button->object().setEulerAngles({0, 90, 0});
    EXPECT_EQ(canvases().widgetAt(pixels(0, 0))->name(), "Below");
    EXPECT_FALSE(canvases().widgetAt(pixels(500, 0)));
}

TEST(Touches, theCanvasDrawnLastComesFirst) {
    Session session;
    const auto cover = [](const char* name, CanvasMode mode, int order) {
        const Handle<Canvas> canvas = makeScreen(order);
        canvas->setMode(mode);
        return makeWidget<Image>(name, *canvas, {100, 100});
    };
    const Handle<Image> overlay = cover("overlay", CanvasMode::Overlay, 0);
    const Handle<Image> high = cover("high", CanvasMode::Camera, 7);
    const Handle<Image> low = cover("low", CanvasMode::Camera, -1000);
    // A part of the low screen that sorts by itself.
    const Handle<Image> hand = makeWidget<Image>("hand", *low, {100, 100});
    const Handle<Canvas> own = hand->object().add<Canvas>();
    own->order = 109;

    const auto top = [] { return canvases().widgetAt(pixels(0, 0))->name(); };
    // The mode counts before the order: an overlay of order 0 beats a camera canvas of order 7.
    EXPECT_EQ(top(), "overlay");
    overlay->object().setActive(false);
    EXPECT_EQ(top(), "high");
    // The nested canvas's order of 109 has no effect until this is set; before, its picture sorts
    // with the screen of order -1000.
    own->overridesOrder = true;
    EXPECT_EQ(top(), "hand");
    own->takesTouches = false;
    EXPECT_EQ(top(), "high");
    high->object().parent()->component<Canvas>()->setEnabled(false);
    EXPECT_EQ(top(), "low");
    // The nested canvas already refuses touches, so once the group lets them pass as well, nothing
    // is left under the finger.
    low->object().add<CanvasGroup>()->blocksTouches = false;
    EXPECT_FALSE(canvases().widgetAt(pixels(0, 0)));
}

TEST(Touches, aDragTakesTheClickAway) {
    Session session;
    const Handle<Canvas> screen = makeScreen();
    const Handle<Image> area = makeWidget<Image>("Area", *screen, {600, 600});
    const Handle<DragListener> areaHears = area->object().add<DragListener>();
    const Handle<Image> button = makeWidget<Image>("Button", *area, {200, 200});
    const Handle<TouchListener> buttonHears = button->object().add<TouchListener>();

    input().injectTouch(pixels(0, 0));
    input().injectTouch(pixels(5, 0), 0, 1);  // still a press
    input().injectTouch(pixels(40, 0), 0, 2);
    input().injectTouch(pixels(45, 0), 0, 3);
    input().injectLift(0, 3);
    // Two frames play delays 0 and 1, the press and the move by 5 pixels. The rest stays queued,
    // so the state in the middle of the press can be checked.
    session.frames(2);
    EXPECT_EQ(buttonHears->told, "down ");
    EXPECT_TRUE(canvases().isOnUi(0));
    session.frames(4);
    // The button doesn't listen to drags, so its parent takes the gesture over. The button still
    // gets an exit and an up, so that it can return to its normal look, but no click.
    EXPECT_EQ(buttonHears->told, "down exit up ");
    EXPECT_EQ(areaHears->told, "begin drag drag end ");
    // The first 5 pixels, made before the drag began, aren't handed in later: 35 + 5 = 40,
    // although the finger moved 45.
    EXPECT_EQ(areaHears->last, (Vector2{40, 0}));
}

/// Units shrink with the window, and the slip of a hand doesn't.
TEST(Touches, aClickMaySlipButADragBeginsAtOnce) {
    constexpr struct {
        Vector2 screen;
        // A slip must still click and a drag must not, so the limit lies between the two. Scaled
        // by width alone, 19 to 21 pixels at 1920 would be less than 10 at 900, yet there a slip
        // of 11 still clicks.
        float slip, drag;  ///< pixels
    } kRows[] = {{{1920, 1080}, 19, 21}, {{1280, 720}, 13, 15}, {{900, 600}, 11, 13}};
    for (const auto& row : kRows) {
        Session session;
        // The new size takes effect in a frame, which has to run before the canvas is made and
        // positions are turned into pixels.
        input().inject({.kind = RawInput::Kind::Resized, .position = row.screen});
        session.frame();
        const Handle<Canvas> screen = makeScreen();
        const Handle<Image> list = makeWidget<Image>("List", *screen, {900, 900});
        const Handle<DragListener> listHears = list->object().add<DragListener>();
        const Handle<Image> button = makeWidget<Image>("Button", *list, {200, 200});
        const Handle<TouchListener> buttonHears = button->object().add<TouchListener>();
        const auto pull = [&](Vector2 from, float way) {
            // Both records start empty for each pull, so the expected strings cover a single
            // gesture.
            listHears->told = buttonHears->told = "";
            input().injectTouch(from);
            input().injectTouch(from + Vector2{0, way}, 0, 1);
            input().injectLift(0, 2);
            session.frames(3);
        };
        pull(pixels(0, 0), row.slip);
        EXPECT_EQ(buttonHears->told, "down up click ");
        pull(pixels(0, 0), row.drag);
        EXPECT_EQ(buttonHears->told, "down exit up ");
        EXPECT_EQ(listHears->told, "begin drag end ");
        // The list hears drags itself, so there is no button's click to protect and half the
        // distance is enough. At 1920 that is 10.5 pixels, which on the button would still be a
        // click.
        pull(pixels(0, 300), row.drag / 2);  // beside the button
        EXPECT_EQ(listHears->told, "down begin drag up end ");
    }
}

TEST(Touches, aWidgetThatIsHiddenWhilePressedSwallowsTheRest) {
    Session session;
    const Handle<Canvas> screen = makeScreen();
    const Handle<Image> back = makeWidget<Image>("Back", *screen, {600, 600});
    const Handle<TouchListener> backHears = back->object().add<TouchListener>();
    const Handle<Image> popup = makeWidget<Image>("Popup", *screen, {200, 200});
    const Handle<TouchListener> popupHears = popup->object().add<TouchListener>();
    input().injectTouch(pixels(0, 0));
    session.frame();
    // Hidden between the press and the rest of the gesture. The move and the lift must not pass to
    // the picture behind, which never saw the finger go down, and the popup itself hears no more
    // either.
    popup->object().setActive(false);
    input().injectTouch(pixels(20, 0));
    input().injectLift(0, 1);
    session.frames(3);
    EXPECT_EQ(popupHears->told, "down ");
    EXPECT_EQ(backHears->told, "");
}

TEST(Touches, canBeBlockedForATime) {
    Session session;
    const Handle<Canvas> screen = makeScreen();
    const Handle<Image> image = makeWidget<Image>("Button", *screen, {200, 200});
    const Handle<Button> button = image->object().add<Button>();
    int clicks = 0;
    button->clicked.add([&] { ++clicks; });

    canvases().blockTouches(0.5f);
    canvases().blockTouches(0.1f);  // ends earlier: changes nothing
    session.frames(20);
    // If the second call had replaced the first, the block would be over after these 20 frames and
    // the tap would succeed.
    EXPECT_FALSE(canvases().tap(image->object()));
    input().injectTouch(pixels(0, 0));
    session.frame();
    EXPECT_TRUE(canvases().isOnUi(0));  // the scene doesn't get it either
    input().injectLift();
    session.frames(20);
    // The block has ended by now, but a touch that began during it stays without effect.
    EXPECT_EQ(clicks, 0);
    EXPECT_TRUE(canvases().tap(image->object()));
    session.frames(3);
    EXPECT_EQ(clicks, 1);
}

/// OK lies on the button that has opened its message.
TEST(Touches, aDoubleClickPressesNothingThatItsFirstHalfHasOpenedOrUncovered) {
    constexpr int kMoment = 5;
    Session session;
    const Handle<Canvas> screen = makeScreen();
    const Handle<Button> open = makeWidget<Image>("Open", *screen, {200, 100})->object().add<Button>();
    const Handle<Button> next =
        makeWidget<Image>("Next", *screen, {60, 60}, {130, 0})->object().add<Button>();
    const Handle<Button> ok = makeWidget<Image>("Ok", *screen, {200, 100})->object().add<Button>();
    ok->object().setActive(false);
    std::string told;
    open->clicked.add([&] {
        told += "open ";
        ok->object().setActive(true);
    });
    ok->clicked.add([&] {
        told += "ok ";
        ok->object().setActive(false);
    });
    next->clicked.add([&] { told += "next "; });
    // Returns the clicks of both taps. The second finger goes down 8 frames after the first, and
    // the long wait at the end keeps the next call from being taken for a third tap.
    const auto doubleClick = [&](Vector2 first, Vector2 second) {
        told.clear();
        tapAt(session, first);
        session.frames(kMoment);
        tapAt(session, second);
        session.frames(kLongerThanADoubleClick);
        return told;
    };
    // The first tap opens the message, which puts OK under the finger; the second tap must not
    // press it.
    EXPECT_EQ(doubleClick(pixels(0, 0), pixels(5, 0)), "open ");
    // The reverse case: OK hides itself and uncovers the button that opens the message. The
    // message is still open from the call before, so the order of these checks matters.
    EXPECT_EQ(doubleClick(pixels(0, 0), pixels(5, 0)), "ok ");
    // The point lies beside the message, whose right edge is at 100. The widget was there before
    // the first tap, so both halves count.
    EXPECT_EQ(doubleClick(pixels(110, 0), pixels(115, 0)), "next next ");
}

// A small shop, driven by fingers and the back key alone.
TEST(Touches, driveAWholeScreen) {
    Session session;
    const Handle<Canvas> map = makeScreen(100);
    const Handle<Button> open = makeWidget<Image>("Open", *map, {300, 100})->object().add<Button>();
    const Handle<Canvas> shop = makeScreen(400);
    shop->object().setActive(false);
    open->clicked.add([&] { shop->object().setActive(true); });

    const Handle<Image> window = makeWidget<Image>("Window", *shop, {600, 400});
    const Handle<ScrollView> scroll = window->object().add<ScrollView>();
    const Handle<Column> list = makeWidget<Column>("List", *window, {600, 100});
    list->object().box()->setAnchor(Anchor::StretchTop);
    list->object().box()->setExtraSize({0, 0});
    // With the pivot at its top edge, the list grows downwards when the fitter sets its height,
    // and the first row stays at the top of the window.
    list->object().box()->setPivot({0.5f, 1});
    list->object().add<SizeFitter>()->setHeight(FitTo::Preferred);
    scroll->content = list->object().box();
    scroll->scrollsHorizontally = false;
    int bought = -1;
    for (int i = 0; i < 10; ++i) {
        const Handle<Image> row = makeWidget<Image>("Row", *list, {500, 100});
        // The index is captured by value, since the loop variable is gone when the click comes.
        row->object().add<Button>()->clicked.add([&bought, i] { bought = i; });
    }
    const Handle<Button> close =
        makeWidget<Image>("Close", *shop, {80, 80}, {500, 300})->object().add<Button>();
    close->clicked.add([&] { shop->object().setActive(false); });
    close->object().add<BackKeyHandler>();

    tapAt(session, pixels(0, 0));
    ASSERT_TRUE(shop->object().isActive());
    EXPECT_EQ(list->object().box()->height(), 1000);
    EXPECT_FLOAT_EQ(scroll->verticalPosition(), 1);

    // This tap follows the opening one at once, but 150 units away, so it isn't taken for the
    // second half of a double click and may press what has just appeared.
    tapAt(session, pixels(0, 150));  // the first row lies at the top of the window
    EXPECT_EQ(bought, 0);

    // Moves up by 20 steps of 15, 300 units in all. The list follows the finger, so the finger
    // ends on the same row that it pressed, and only the drag keeps that row from being bought.
    for (int i = 0; i <= 20; ++i) input().injectTouch(pixels(0, float(-150 + 15 * i)), 0, i);
    input().injectLift(0, 40);  // rests first, so nothing glides on
    session.frames(80);
    EXPECT_EQ(bought, 0);  // dragging bought nothing
    EXPECT_NEAR(list->object().box()->anchoredPosition().y, 300, 20);
    tapAt(session, pixels(0, 150));
    // Scrolled by 300, three rows of 100 have left at the top, so the fourth, with index 3, lies
    // where the first one was.
    EXPECT_EQ(bought, 3);
    EXPECT_FALSE(canvases().widgetAt(pixels(0, 250)));  // rows above the window are cut off

    // The handler sits on the close button, so the key does what a click on it would do.
    input().injectKey(Key::Escape, true);
    input().injectKey(Key::Escape, false, 1);
    session.frames(3);
    EXPECT_FALSE(shop->object().isActive());
}

}  // namespace
