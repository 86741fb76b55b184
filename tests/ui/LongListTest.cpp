/*
 * Checks that a scrolled list of 200 text buttons costs nothing while it is idle: no memory
 * allocations and no text measuring. A label subclass adds each size request to a counter owned by
 * the test, which is reset between the phases.
 */
#include <gtest/gtest.h>

#include "engine/object/Describe.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "tests/support/Allocations.h"
#include "tests/ui/Widgets.h"

namespace {

using namespace engine;

/// Counts how often the layout asks for its size, for which it must measure its text.
class MeasuredLabel : public Label {
public:
    // Null until the test sets it, since the widget is created first; requests before that aren't
    // counted.
    int* measured = nullptr;
    Wish wishedSize(Axis axis) override {
        if (measured) ++*measured;
        return Label::wishedSize(axis);
    }
};
DESCRIBE(MeasuredLabel, Label) {}

TEST(LongList, restsWhileNothingHappens) {
    Session session;
    const Handle<Canvas> screen = makeScreen();
    const Handle<Image> window = makeWidget<Image>("Window", *screen, {800, 900});
    const Handle<ScrollView> view = window->object().add<ScrollView>();
    const Handle<Column> list = makeWidget<Column>("List", *window, {800, 0});
    list->setSizesHeight(true);
    list->object().add<SizeFitter>()->setHeight(FitTo::Preferred);
    view->content = list->object().box();
    int measured = 0;
    for (int i = 0; i < 200; ++i) {
        const Handle<MeasuredLabel> cell = makeWidget<MeasuredLabel>("Cell", *list, {800, 0});
        cell->measured = &measured;
        cell->setText("Crate " + std::to_string(i));
        cell->object().add<Button>();
    }
    session.frames(10);
    // Makes sure that the counter works at all, or the zeros below would prove nothing.
    EXPECT_GE(measured, 200);

    measured = 0;
    // Read after ten frames, so that what the first layout and drawing allocate isn't counted.
    const long before = allocations();
    session.frames(60);
    EXPECT_EQ(allocations() - before, 0);
    EXPECT_EQ(measured, 0);

    // One changed cell measures the list once more, and then it rests again.
    list->object().child(3)->component<Label>()->setText("Two\nlines");
    // The new text has two lines, so the cell's wish really changes. The label is found through
    // its base type, although the cell holds the subclass.
    session.frames(2);
    EXPECT_GT(measured, 0);
    measured = 0;
    session.frames(10);
    EXPECT_EQ(measured, 0);
}

}  // namespace
