/*
 * Builds small widget trees on a canvas, lets a frame or a direct call lay them out, and compares
 * where rows, columns and grids put their children. Positions go through one helper that measures
 * from the parent's top left corner, so the expected numbers can be added up by hand. Several
 * tests change a setting after a first layout and compare again, which also pins down which
 * changes cause a new layout and which don't.
 */
#include "engine/ui/Layout.h"

#include <gtest/gtest.h>

#include <cmath>

#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "tests/ui/Widgets.h"

namespace {

using namespace engine;

/// Left, top, width and height within the parent, whatever pivots and anchors are.
Rect place(const Component& child) {
    // Box rects are relative to their own pivot with y pointing up, so the child's local position
    // links the two. With a parent whose top is at 50 and a child at y 25 whose own top is at 20,
    // the result is 50 - (25 + 20) = 5 below the parent's top edge.
    const Box& box = *child.object().box();
    const Rect own = box.rect(), parent = box.parentBox()->rect();
    const Vector3& at = child.object().localPosition();
    return {at.x + own.x - parent.x, parent.max().y - (at.y + own.max().y), own.width, own.height};
}

TEST(Layout, rowsPlaceTheirActiveChildrenInOrder) {
    Session session;
    const Handle<Canvas> screen = makeScreen();
    const Handle<Row> row = makeWidget<Row>("Row", *screen, {500, 100});
    row->setMargins({10, 10, 5, 5});
    row->setSpacing(20);
    const Handle<Image> a = makeWidget<Image>("a", *row, {100, 40});
    const Handle<Image> b = makeWidget<Image>("b", *row, {50, 50});
    const Handle<Image> c = makeWidget<Image>("c", *row, {30, 20});
    const Handle<Image> free = makeWidget<Image>("free", *row, {9, 9}, {-77, 0});
    free->object().add<LayoutElement>()->setIgnoresLayout(true);
    session.frame();
    // Each x is the left margin plus the widths and gaps before it: 10, then 10 + 100 + 20 = 130,
    // then 130 + 50 + 20 = 200. The child that ignores the layout takes no room and keeps its own
    // position.
    EXPECT_EQ(place(*a), (Rect{10, 5, 100, 40}));
    EXPECT_EQ(place(*b), (Rect{130, 5, 50, 50}));
    EXPECT_EQ(place(*c), (Rect{200, 5, 30, 20}));
    EXPECT_EQ(free->box().anchoredPosition(), (Vector2{-77, 0}));

    b->object().setActive(false);
    c->object().moveToFront();
    row->setAlignment(Anchor::BottomRight);
    // With b inactive and c in front, the content is 30 + 20 + 100 = 150 wide and ends at 500 - 10
    // = 490, so c starts at 340 and a at 390. Their bottoms rest at 100 - 5 = 95.
    row->layOutNow();  // final in the next statement
    EXPECT_EQ(place(*c), (Rect{340, 75, 30, 20}));
    EXPECT_EQ(place(*a), (Rect{390, 55, 100, 40}));

    // Moving a child triggers nothing; a switched-off container leaves all as it is.
    a->box().setAnchoredX(0);
    session.frame();
    EXPECT_EQ(a->box().anchoredPosition().x, 0);
    row->setEnabled(false);
    // A new width would normally ask for a layout, which would move a away from 0. The disabled
    // row must not answer it.
    c->box().setWidth(300);
    session.frame();
    EXPECT_EQ(a->box().anchoredPosition().x, 0);
}

TEST(Layout, sizedChildrenShareTheRoom) {
    Session session;
    const Handle<Canvas> screen = makeScreen();
    const Handle<Row> row = makeWidget<Row>("Row", *screen, {400, 100});
    row->setSizesWidth(true);
    row->setSizesHeight(true);
    const auto make = [&](float minimum, float preferred) {
        const Handle<Image> image = makeWidget<Image>("Cell", *row, {1, 1});
        const Handle<LayoutElement> element = image->object().add<LayoutElement>();
        element->setMinimumSize({minimum, 10});
        element->setPreferredSize({preferred, 30});
        return image;
    };
    const Handle<Image> a = make(50, 100), b = make(100, 200);
    session.frame();
    // The preferred widths, 100 and 200, fit into 400, so both are granted and the last 100 units
    // stay empty.
    EXPECT_EQ(place(*a), (Rect{0, 0, 100, 30}));
    EXPECT_EQ(place(*b), (Rect{100, 0, 200, 30}));

    row->setFillsWidth(true);
    row->setFillsHeight(true);
    session.frame();
    // Filling splits the 100 spare units evenly, 50 for each child, and stretches both to the
    // row's full height.
    EXPECT_EQ(place(*a), (Rect{0, 0, 150, 100}));
    EXPECT_EQ(place(*b), (Rect{150, 0, 250, 100}));

    row->object().box()->setWidth(225);  // halfway between all minima and all preferred sizes
    session.frame();
    // The minima add up to 150 and the preferred widths to 300, so 225 grants each child half of
    // its own range: 50 + 25 = 75 and 100 + 50 = 150.
    EXPECT_EQ(place(*a), (Rect{0, 0, 75, 100}));
    EXPECT_EQ(place(*b), (Rect{75, 0, 150, 100}));
}

TEST(Layout, nestedFittersAreFinalAfterOneFrame) {
    Session session;
    const Handle<Canvas> screen = makeScreen();
    const Handle<Column> column = makeWidget<Column>("Column", *screen, {300, 10});
    column->setSizesWidth(true);
    column->setFillsWidth(true);
    column->object().add<SizeFitter>()->setHeight(FitTo::Preferred);
    const Handle<Label> text = makeWidget<Label>("Text", *column, {100, 10});
    text->object().add<SizeFitter>()->setHeight(FitTo::Preferred);
    text->setText("a text that is long enough to take more than one line in its column");
    const Handle<Image> below = makeWidget<Image>("Below", *column, {50, 50});
    session.frame();

    // Widths have to be settled before heights: the column first widens the text from 100 to 300,
    // the text wraps at that width, and its height then decides the column's. Any other order
    // would need a second frame.
    EXPECT_EQ(text->box().width(), 300);
    EXPECT_GT(text->box().height(), 60);  // two lines at least
    EXPECT_FLOAT_EQ(text->box().height(), text->preferredHeight());
    EXPECT_FLOAT_EQ(place(*below).y, text->box().height());
    EXPECT_FLOAT_EQ(column->object().box()->height(), text->box().height() + 50);

    text->setText("short");
    // No frame runs here, so the shorter text has to reach the column's height through this call
    // alone.
    canvases().layOut();
    EXPECT_FLOAT_EQ(column->object().box()->height(), text->preferredHeight() + 50);
}

TEST(Layout, gridsFillTheirCellsRowByRow) {
    Session session;
    const Handle<Canvas> screen = makeScreen();
    const Handle<Grid> grid = makeWidget<Grid>("Grid", *screen, {330, 10});
    grid->setCellSize({100, 60});
    grid->setSpacing({10, 5});
    grid->object().add<SizeFitter>()->setHeight(FitTo::Preferred);
    List<Handle<Image>> cells;
    for (int i = 0; i < 4; ++i) cells.add(makeWidget<Image>("Cell", *grid, {1, 1}));
    session.frame();
    // Three cells need 3 * 100 + 2 * 10 = 320 of the 330 units and a fourth doesn't fit. Four
    // cells thus make two rows, 60 + 5 + 60 = 125 high.
    EXPECT_EQ(grid->object().box()->height(), 125);
    EXPECT_EQ(place(*cells[2]), (Rect{220, 0, 100, 60}));
    EXPECT_EQ(place(*cells[3]), (Rect{0, 65, 100, 60}));

    grid->setColumns(2);
    grid->setStartCorner(Anchor::BottomRight);
    session.frame();
    // Filling now starts at the bottom right of a block two cells wide. The block itself stays at
    // the left, so the first cell lands at x 110 rather than at the grid's right edge.
    EXPECT_EQ(place(*cells[0]), (Rect{110, 65, 100, 60}));
    EXPECT_EQ(place(*cells[3]), (Rect{0, 0, 100, 60}));
}

/// Counts how often it is measured.
class Measured : public Graphic {
public:
    int times = 0;
    Wish wishedSize(Axis) override {
        ++times;
        return {10, 10};
    }
    void draw(DrawList&, const Color&) override {}
};
DESCRIBE(Measured, Graphic) {}

TEST(Layout, measuresNothingWhileNothingChanges) {
    Session session;
    const Handle<Row> row = makeWidget<Row>("Row", *makeScreen(), {500, 100});
    const Handle<Measured> child = makeWidget<Measured>("Child", *row, {10, 10});
    session.frames(2);
    // Taken after two frames, when the first layout is done. Colour and scale don't affect the
    // layout, so the count must stand still until the width changes.
    const int before = child->times;
    child->color = Color::red();
    child->object().setLocalScale({2, 2, 2});
    session.frames(50);
    EXPECT_EQ(child->times, before);
    child->box().setWidth(20);
    session.frame();
    EXPECT_GT(child->times, before);
}

TEST(Layout, canvasesOfOtherScalesShareOneSpace) {
    RunProfile profile;
    profile.screenWidth = 2560;
    profile.screenHeight = 1440;
    Session session(profile);
    const Handle<Canvas> screen = makeScreen();
    EXPECT_EQ(screen->size(), (Vector2{1920, 1080}));
    const Handle<Canvas> other = makeScreen();
    other->setScale({{1280, 800}, ScreenMatch::Blend, 0.5f});
    // A blend of 0.5 is the geometric mean of both ratios: the square root of 2 * 1.8, about
    // 1.897. The canvas is then about 1349 units wide.
    const float factor = std::sqrt(2560.0f / 1280 * 1440 / 800);
    EXPECT_NEAR(other->factor(), factor, 1e-5f);
    EXPECT_NEAR(other->size().x, 2560 / factor, 1e-3f);

    const Handle<Image> corner = makeWidget<Image>("Corner", *other, {10, 10});
    corner->box().setAnchor(Anchor::TopRight);
    EXPECT_NEAR(corner->object().position().x, 960, 1e-3f);  // in units of the main canvas
    EXPECT_NEAR(corner->object().position().y, 540, 1e-3f);
}

}  // namespace
