/*
 * Runs the tweens of widget values side by side and checks that each ends exactly on its goal,
 * then that a tween dies with its widget. Time passes in session frames: a first check falls into
 * the middle of the half second, a second one after it.
 */
#include "engine/ui/UiTweens.h"

#include <gtest/gtest.h>

#include "engine/ui/Bar.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "tests/ui/Widgets.h"

namespace {

using namespace engine;

TEST(UiTweens, leadEachValueOfAWidgetToItsGoal) {
    Session session;
    const Handle<Canvas> screen = makeScreen();
    const Handle<Image> image = makeWidget<Image>("Image", *screen, {100, 100}, {5, 7});
    const Handle<CanvasGroup> group = image->object().add<CanvasGroup>();
    const Handle<ProgressBar> bar = makeWidget<ProgressBar>("Bar", *screen, {100, 10});
    const Handle<Label> label = makeWidget<Label>("Text", *screen, {100, 10});
    const Handle<ScrollView> view = makeWidget<ScrollView>("View", *screen, {100, 100});
    view->content = makeWidget<Image>("Content", *view, {300, 100})->object().box();

    const Handle<Box> box = image->object().box();
    // A component given as kSame keeps its value, so x stays at 5 here while y goes from 7 to 50;
    // the size and scroll tweens below leave out one axis likewise.
    tweenAnchored(box, {kSame, 50}, 0.5f);
    tweenSize(box, {200, kSame}, 0.5f);
    tweenColor(image, Color::red(), 0.5f);
    tweenFill(image, 0.25f, 0.5f);
    tweenAlpha(group, 0.5f, 0.5f);
    tweenBar(bar, 0.75f, 0.5f);
    tweenScroll(view, {1, kSame}, 0.5f);
    tweenText(label, "<b>abc</b>", 0.5f);
    session.frames(10);
    // Both bounds keep a distance from the start and the goal, so they hold without fixing the
    // exact curve of the motion.
    EXPECT_GT(box->anchoredPosition().y, 10);
    EXPECT_LT(box->anchoredPosition().y, 49);
    session.frames(25);
    EXPECT_EQ(box->anchoredPosition(), (Vector2{5, 50}));
    EXPECT_EQ(box->size(), (Vector2{200, 100}));
    EXPECT_EQ(image->color, Color::red());
    EXPECT_EQ(image->fillAmount(), 0.25f);
    EXPECT_EQ(group->alpha, 0.5f);
    EXPECT_EQ(bar->value(), 0.75f);
    EXPECT_FLOAT_EQ(view->horizontalPosition(), 1);
    // Whatever is shown on the way, the final text has to be the given one with its tags whole.
    EXPECT_EQ(label->text(), "<b>abc</b>");
}

TEST(UiTweens, endSilentlyWithTheirWidget) {
    Session session;
    const Handle<Image> image = makeWidget<Image>("Image", *makeScreen(), {100, 100});
    bool ended = false;
    const Tween tween = tweenAlpha(Handle<Graphic>(image), 0, 1).onEnd([&] { ended = true; });
    session.frames(3);
    // The tween was meant to last a second and has run for three frames. Its end callback must not
    // fire, since the goal was not reached and the widget is gone.
    destroy(Handle<SceneObject>(image->object()));
    session.frames(3);
    EXPECT_FALSE(tween.isActive());
    EXPECT_FALSE(ended);
}

}  // namespace
