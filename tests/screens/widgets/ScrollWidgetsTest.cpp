/*
 * Plays touches and calls into a horizontal row of cards and checks where the row comes to rest
 * and which cards were announced on the way. Make builds the scene and joins the names from
 * OnSnapToItem to arrived, so a string such as "121" is the history of stops; Swipe then feeds a
 * whole gesture and runs frames until it has settled. Make has to come first, because view and
 * snap are empty until then. The last two tests build their own scenes, for centring an item in a
 * list and for a scrollbar knob that hides itself.
 */
#include <gtest/gtest.h>

#include "engine/ui/Bar.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "tests/ui/Widgets.h"
#include "ui/widgets/scroll/ScrollRectExtensions.h"
#include "ui/widgets/scroll/ScrollRectLoop.h"
#include "ui/widgets/scroll/ScrollbarAutoHide.h"
#include "ui/widgets/scroll/SnapToClosestItem.h"

namespace {

using namespace QProject;

/// A row of cards that come to rest in the middle of the window, which is as wide as three of them.
class SnapList : public testing::Test {
protected:
    Session session;
    Handle<ScrollView> view;
    Handle<SnapToClosestItem> snap;
    std::string arrived;

    static constexpr float kCard = 200;

    void Make(int cards) {
        const Handle<Canvas> screen = makeScreen();
        const Handle<Image> window = makeWidget<Image>("Window", *screen, {kCard * 3, 200});
        view = window->object().add<ScrollView>();
        view->scrollsVertically = false;
        const Handle<Row> row = makeWidget<Row>("Row", *window, {0, 200});
        // With five cards the row is 5 * 200 + 2 * 200 = 1400 wide in a window of 600, which
        // leaves 800 to scroll: four steps of one card.
        row->setMargins({kCard, kCard, 0, 0});  // so that the first and the last card reach the middle
        row->object().add<SizeFitter>()->setWidth(FitTo::Preferred);
        row->object().box()->setPivot({0, 0.5f});
        row->object().box()->setAnchor(Anchor::Left);
        view->content = row->object().box();
        for (int i = 0; i < cards; ++i) {
            makeWidget<Image>(std::to_string(i).c_str(), *row, {kCard, 200});
        }
        snap = window->object().add<SnapToClosestItem>();
        snap->_scrollViewContentRoot = row->object();
        const Handle<Box> middle = makeWidget<Image>("Middle", *window, {0, 0})->object().box();
        middle->setAnchor(Anchor::Left, {kCard * 1.5f, 0});
        snap->_snapTargets = {middle};
        snap->OnSnapToItem.add([this](Handle<SceneObject> card) { arrived += card->name(); });
        session.frames(2);
    }

    /// Moves by so many pixels in each of ten frames; rests before it lets go unless it is a flick.
    void Swipe(float step, bool isFlick) {
        for (int i = 0; i <= 10; ++i) input().injectTouch(pixels(step * float(i), 0), 0, i);
        // A flick lifts in the frame after the last move, while the row still has speed; otherwise
        // the finger lies still from frame 10 to 20 and the distance alone counts.
        input().injectLift(0, isFlick ? 11 : 20);
        session.frames(60);
    }
    std::string InTheMiddle() {
        const Handle<SceneObject> card = canvases().widgetAt(pixels(0, 50));
        return card ? card->name() : "";
    }
};

TEST_F(SnapList, settlesOnTheClosestCard) {
    Make(5);
    Swipe(-13, false);  // more than half a card
    EXPECT_EQ(InTheMiddle(), "1");
    EXPECT_NEAR(view->content->object().child(1)->position().x, 0, 0.01f);
    Swipe(-6, false);  // less than half
    // After a move of 60 the row goes back to card 1 and announces it a second time.
    EXPECT_EQ(arrived, "11");
    EXPECT_NEAR(view->content->object().child(1)->position().x, 0, 0.01f);
}

TEST_F(SnapList, aFlickGoesOnToTheNeighbour) {
    Make(3);
    snap->_flickInertia = 400;
    // A move of 75 is less than half a card, so it is the speed above _flickInertia that carries
    // the row on: 7.5 * 60 = 450 against 400.
    Swipe(-7.5f, true);  // 450 pixels per second
    Swipe(-7.5f, true);
    Swipe(-7.5f, true);  // nothing comes after the last
    Swipe(7.5f, true);
    EXPECT_EQ(arrived, "1221");
}

TEST_F(SnapList, buttonsStepThroughIt) {
    Make(3);
    // 1 steps forwards and 0 backwards: from card 0 the stops are 1, 2, back to 1, then 0, and
    // round to 2.
    for (int direction : {1, 1, 1, 0, 0}) {  // at the last one it turns back, before the first it goes round
        snap->SnapToItemWithoutDrag(direction);
        session.frames(30);
    }
    EXPECT_EQ(arrived, "12102");
    // The cards are 0 to 2, so 7 and -1 are out of range and add no stop.
    for (int index : {1, 7, -1}) {
        snap->SnapToItemWithoutDragByIndex(index);
        session.frames(30);
    }
    EXPECT_EQ(arrived, "121021");
}

TEST_F(SnapList, aSingleCardStaysWhereItIs) {
    Make(1);
    snap->SnapToItemWithoutDrag(1);
    Swipe(-13, true);
    EXPECT_EQ(arrived, "");
    EXPECT_FALSE(view->scrollsHorizontally);
}

TEST_F(SnapList, withoutCardsNothingHappens) {
    Make(0);
    Swipe(-13, true);
    snap->SnapToItemWithoutDrag(1);
    EXPECT_EQ(arrived, "");
}

TEST_F(SnapList, goesRoundWithoutEnd) {
    Make(6);
    snap->_isSnapOnDrag = false;
    const Handle<ScrollRectLoop> loop = snap->object().add<ScrollRectLoop>();
    loop->_scrollRect = view;
    loop->_scrollViewContentRoot = view->content->object();
    Swipe(4, false);
    EXPECT_EQ(view->content->object().child(0)->name(), "5");
    // With MaxItemLoop above the six cards nothing is moved round; otherwise the same swipe would
    // bring card 4 to the front.
    loop->MaxItemLoop = 7;
    view->setHorizontalPosition(0);
    Swipe(4, false);
    EXPECT_EQ(view->content->object().child(0)->name(), "5");
}

TEST(ScrollWidgets, bringAnItemIntoTheMiddle) {
    Session session;
    const Handle<Canvas> screen = makeScreen();
    const Handle<Image> window = makeWidget<Image>("Window", *screen, {400, 300});
    const Handle<ScrollView> view = window->object().add<ScrollView>();
    const Handle<Column> list = makeWidget<Column>("List", *window, {400, 1000});
    view->content = list->object().box();
    List<Handle<Box>> rows;
    for (int i = 0; i < 10; ++i) rows.add(makeWidget<Image>("Row", *list, {400, 100})->object().box());

    // Row 4 has its centre 450 below the top of the list and the window has its own at 150, so the
    // list scrolls by 300 of the possible 700.
    ScrollRectExtensions::ScrollToCenter(*view, rows[4]);
    EXPECT_NEAR(rows[4]->object().position().y, 0, 0.01f);
    ScrollRectExtensions::ScrollToCenter(*view, rows[0]);  // as far as the view can scroll
    EXPECT_FLOAT_EQ(view->verticalPosition(), 1);
    ScrollRectExtensions::ScrollToCenter(*view, rows[0], 0);  // as wide as the window
    EXPECT_FLOAT_EQ(view->content->object().position().x, 0);
    EXPECT_THROW(ScrollRectExtensions::NormalizeScrollDistance(*view, 3, 1), Error);
}

TEST(ScrollWidgets, theKnobIsSeenForAWhile) {
    Session session;
    const Handle<Canvas> screen = makeScreen();
    const Handle<ScrollView> view =
        makeWidget<Image>("Window", *screen, {400, 300})->object().add<ScrollView>();
    const Handle<Image> knob = makeWidget<Image>("Knob", *screen, {10, 10});
    knob->setAlpha(0.8f);
    const Handle<SceneObject> object = create("Bar", screen->object());
    object->setActive(false);
    const Handle<ScrollbarAutoHide> bar = object->add<ScrollbarAutoHide>();
    bar->scrollRect = view;
    bar->slider = makeWidget<Slider>("Slider", *screen, {10, 300});
    bar->handle = knob;
    // Switched on after its parts are set; from then on the knob's alpha is 0, and its 0.8 comes
    // back while it is shown.
    object->setActive(true);
    EXPECT_EQ(knob->alpha(), 0);
    bar->ShowInSeconds(1);
    // 30 frames are half a second, within the one asked for; 60 more make 1.5 seconds, past its
    // end.
    session.frames(30);
    EXPECT_FLOAT_EQ(knob->alpha(), 0.8f);
    session.frames(60);
    EXPECT_EQ(knob->alpha(), 0);
}

}  // namespace
