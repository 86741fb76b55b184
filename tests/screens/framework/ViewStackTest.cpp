/*
 * Checks how screens are stacked, reopened, told of events and animated. The fixture writes small
 * page templates, starts a session on them and creates the view manager, through which the tests
 * push, change and pop pages. PageView appends what it is told to a log in the session state,
 * which the tests take and empty between steps. The animation tests at the end advance frame by
 * frame and compare positions and input locks with the expected timing.
 */
#include <gtest/gtest.h>

#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "tests/assets/ContentFolder.h"
#include "ui/framework/EventManager.h"
#include "ui/framework/ViewFlowData.h"
#include "ui/framework/ViewKinds.h"
#include "ui/framework/ViewManager.h"
#include "ui/framework/animation/AnimationBehavior.h"

namespace {

using namespace engine;
using namespace Wrenkit::UI;
using Layer = Wrenkit::UI::ViewLayerType;

struct Heard {
    std::string text;
};

/// Writes down what it is told.
class PageView : public Wrenkit::UI::View {
public:
    // Returned from OnEvent: true ends the event's way through the screens, false lets it go on.
    bool takesEvents = false;

    void started() override { StartView(); }
    void frame() override { UpdateView(); }
    // The base class goes first and the object is activated before the note is written, so a page
    // that logged "start" is already active.
    void StartView() override {
        View::StartView();
        object().setActive(true);
        Note("start");
    }
    void OnActive() override { Note("active"); }
    bool OnEvent(const UIEvent& event) override {
        Note(event.name.c_str());
        return takesEvents;
    }

private:
    // Each entry is path, colon, word and a trailing space, which is why the expected strings end
    // in a space.
    void Note(const char* what) { sessionState<Heard>().text += GetPath() + ":" + what + " "; }
};
// Makes the class and its field known by name, so templates can ask for "PageView". CacheTime is
// not listed here; it comes with the base class.
DESCRIBE(PageView, Wrenkit::UI::View) {
    FIELDS(takesEvents);
}

class ViewStack : public testing::Test {
protected:
    ViewStack() {
        for (const char* page : {"A", "B", "C"})
            content.write(Page(page), R"({"Canvas": {}, "PageView": {}})");
        // CacheTime is in seconds; -1 keeps a closed screen for good and -2 does not keep it at
        // all, as keepsClosedScreensAsLongAsTheyWish checks.
        content.write(Page("Kept"), R"({"Canvas": {}, "PageView": {"CacheTime": -1}})");
        content.write(Page("KeptAWhile"), R"({"Canvas": {}, "PageView": {"CacheTime": 2}})");
        content.write(Page("NotKept"), R"({"Canvas": {}, "PageView": {"CacheTime": -2}})");
        content.write(Page("Ask"), R"({"Canvas": {}, "Question": {"CacheTime": -1}, "children": [
            {"name": "Text", "Label": {}, "BindLabel": {"key": "message"}}]})");
        session.emplace(content.profile());
        manager = create("Views")->add<ViewManager>();
        session->frame();
    }

    static std::string Page(const std::string& name) { return name + ".template.json"; }
    // Returns the log and empties it in one go, so each check sees only what came after the
    // previous one.
    std::string TakeHeard() { return std::exchange(sessionState<Heard>().text, {}); }

    /// Paths of the open screens, the top one first.
    std::string Open(Layer layer = Layer::Main) const {
        std::string paths;
        // Position 0 is the top screen, so "BA" means that B lies over A.
        for (int i = 0; i < manager->GetViewCount(layer); ++i) paths += manager->GetView(i, layer)->GetPath();
        return paths;
    }
    // Lists the newest entry first and, unlike Open, includes screens that were replaced.
    std::string History() const {
        std::string paths;
        for (const std::string& path : manager->GetHistory(Layer::Main)) paths += path;
        return paths;
    }

    ContentFolder content;
    std::optional<engine::Session> session;
    Handle<ViewManager> manager;
};

TEST_F(ViewStack, goesBackStepByStep) {
    manager->PushView("A", Layer::Main);
    manager->PushView("B", Layer::Main);
    // Replaces B instead of covering it: the stack goes from BA to CA, while the history still
    // remembers B.
    manager->ChangeView("C", Layer::Main);
    EXPECT_EQ(Open(), "CA");
    EXPECT_EQ(History(), "CBA");

    EXPECT_TRUE(manager->GoBackHistory(Layer::Main));  // the change
    EXPECT_EQ(Open(), "BA");
    manager->PopView(Layer::Main);
    EXPECT_EQ(Open(), "A");
    EXPECT_TRUE(manager->GoBackHistory(Layer::Main));  // the closing
    EXPECT_EQ(Open(), "BA");
    // A page without a template gives an empty handle and must leave the stack as it was.
    EXPECT_FALSE(manager->PushView("Nowhere", Layer::Main));
    EXPECT_EQ(Open(), "BA");
}

TEST_F(ViewStack, theTopScreenIsToldWhenItComesBack) {
    manager->PushView("A", Layer::Main);
    manager->PushView("B", Layer::Main);
    session->frame();
    EXPECT_EQ(TakeHeard(), "A:start B:start ");
    // Undoes the push of B. A was only covered, so it hears "active" and not a second "start".
    manager->GoBackHistory(Layer::Main);
    EXPECT_EQ(TakeHeard(), "A:active ");
}

TEST_F(ViewStack, closingDoesNotReopenWhatWasClosedBefore) {
    manager->PushView("A", Layer::Main);
    const Handle<Wrenkit::UI::View> b = manager->PushView("B", Layer::Main);
    manager->PushView("C", Layer::Main);
    manager->PopView(Layer::Main);
    // C has already been closed, leaving BA. Closing B must only remove B; if it stepped back
    // through the history instead, C would return.
    manager->GetViewLayer(Layer::Main)->CloseView(*b);
    EXPECT_EQ(Open(), "A");
}

TEST_F(ViewStack, laterScreensLieOverEarlierOnes) {
    for (const char* page : {"A", "B", "C"}) manager->PushView(page, Layer::Topmost);
    const auto orderOf = [&](int position) {
        return manager->GetView(position, Layer::Topmost)->object().component<Canvas>()->order;
    };
    // Three screens get the orders 400, 420 and the one between them, rising by 10 from the bottom
    // to the top.
    EXPECT_EQ(orderOf(0), 420);
    EXPECT_EQ(orderOf(2), 400);
    // Takes A from the bottom to the top. The orders are dealt out anew, so the top screen has 420
    // again and not a value beyond it.
    manager->GetViewLayer(Layer::Topmost)->ChangeViewLayer(*manager->GetView(2, Layer::Topmost));
    EXPECT_EQ(Open(Layer::Topmost), "ACB");
    EXPECT_EQ(orderOf(0), 420);
}

TEST_F(ViewStack, canvasesInsideComeToTheFrontWithTheirScreen) {
    content.write(Page("Shell"), R"({"Canvas": {}, "BaseView": {}, "children": [
        {"name": "Inner", "Canvas": {"overridesOrder": true, "order": 5}}]})");
    const Handle<Wrenkit::UI::View> shell = manager->PushView("Shell", Layer::Main);
    ASSERT_TRUE(shell);
    manager->PushView("A", Layer::Main);
    // Shell was opened first and lies below A, so showing it again has to lift it from order 100
    // to 110.
    shell->InitUI();  // as when it is shown again
    shell->StartView();
    EXPECT_EQ(Open(), "ShellA");
    EXPECT_EQ(shell->object().component<Canvas>()->order, 110);
    // The inner canvas keeps its own 5 on top of its screen's order: 110 + 5 = 115. Adding to a
    // value that was already shifted would drift further with each InitUI.
    EXPECT_EQ(shell->object().find("Inner")->component<Canvas>()->order, 115);
}

TEST_F(ViewStack, keepsClosedScreensAsLongAsTheyWish) {
    struct Case {
        const char* page;
        int framesClosed;
        bool isTheSame;
    };
    // At 60 frames a second, 100 frames are about 1.7 s and fall within the 2 s of KeptAWhile,
    // while 130 frames are about 2.2 s and exceed them.
    for (const Case& c : {Case{"A", 1, false}, Case{"Kept", 600, true}, Case{"KeptAWhile", 100, true},
                          Case{"KeptAWhile", 130, false}, Case{"NotKept", 1, false}}) {
        // Only the id is remembered, since the object itself may be gone by the time of the
        // comparison.
        const ObjectId first = manager->PushView(c.page, Layer::Main).id();
        session->frames(2);
        manager->PopView(Layer::Main);
        session->frames(c.framesClosed);
        const Handle<Wrenkit::UI::View> again = manager->PushView(c.page, Layer::Main);
        EXPECT_EQ(again.id() == first, c.isTheSame) << c.page << " after " << c.framesClosed;
        // Lets two frames pass, so that a late effect of the earlier closing on a reused screen
        // would show up.
        session->frames(2);
        EXPECT_TRUE(again->object().isActive()) << c.page;
        manager->PopView(Layer::Main);
    }
}

TEST_F(ViewStack, aPreloadedScreenWaitsForItsUse) {
    manager->PreloadView("A");
    session->frames(3);
    // Inactive objects have to be included explicitly, as the preloaded page is not shown yet.
    const Handle<PageView> waiting = world().first<PageView>(Include::Inactive);
    ASSERT_TRUE(waiting);
    EXPECT_FALSE(waiting->object().isActive());
    // The same id proves that the push used the waiting object and did not build a second one.
    EXPECT_EQ(manager->PushView("A", Layer::Main).id(), waiting.id());
}

TEST_F(ViewStack, eventsGoFromFrontToBackUntilTaken) {
    manager->PushView("A", Layer::Main);
    manager->PushView("B", Layer::Main);
    const Handle<PageView> popup = manager->PushView("C", Layer::Topmost).as<PageView>();
    session->frame();
    // Throws away the start notes, so that the checks below see only the posted events.
    TakeHeard();
    const auto post = [](const char* name) {
        Wrenkit::UI::EventManager::GetInstance().PostEvent({nullptr, UIEventType::UserEvent, name, {}});
    };
    post("hello");
    // The topmost layer is asked before the main one. A hears nothing although nobody took the
    // event, because B covers it in the same layer.
    EXPECT_EQ(TakeHeard(), "C:hello B:hello ");
    popup->takesEvents = true;
    post("again");
    EXPECT_EQ(TakeHeard(), "C:again ");
}

TEST_F(ViewStack, aQuestionClosesWithItsAnswer) {
    const Handle<Question> question = manager->PushQuestion("sure?", Layer::Topmost, "Ask");
    ASSERT_TRUE(question);
    int answers = 0;
    EXPECT_EQ(question->object().find("Text")->component<Label>()->text(), "sure?");
    // Two listeners are added and a single answer has to call both, hence the 2 below.
    for (int i = 0; i < 2; ++i) question->OnYes.add([&] { ++answers; });
    question->Yes();
    EXPECT_EQ(answers, 2);
    EXPECT_EQ(manager->GetViewCount(Layer::Topmost), 0);
    // The same box, asked by somebody else.
    const Handle<Question> again = manager->PushQuestion("again?", Layer::Topmost, "Ask");
    session->frames(2);
    EXPECT_TRUE(again->object().isActive());
    again->Yes();
    // The box is kept after closing and used again, so the listeners of the first question must
    // have been dropped; otherwise this would be 4.
    EXPECT_EQ(answers, 2);
    // Page A opens but holds no Question, so the result is empty and the page must not stay on the
    // layer.
    EXPECT_FALSE(manager->PushQuestion("sure?", Layer::Topmost, "A"));  // is none
    EXPECT_EQ(manager->GetViewCount(Layer::Topmost), 0);
}

TEST_F(ViewStack, theFlowDataLeadsOn) {
    ViewFlowData flow;
    flow.CreateGetView("first")->SetData("next", "B");
    // The second call for "first" finds the entry made above, so both destinations belong to one
    // screen.
    flow.CreateGetView("first")->SetData("top", "C");
    flow.CreateGetView("last")->CanBack = false;
    manager->FlowData = flow;
    const Handle<Wrenkit::UI::View> view = manager->PushView("A", Layer::Main);
    // The flow data is looked up by ViewName and not by the template's path, which lets page A
    // play the part of "first".
    view->ViewName = "first";
    EXPECT_TRUE(view->GoTop());
    EXPECT_EQ(Open(Layer::Top), "C");
    EXPECT_FALSE(view->GoBack());  // leads nowhere
    EXPECT_TRUE(view->GoNext());
    EXPECT_EQ(Open(), "B");
    EXPECT_FALSE(manager->CanBack("last"));
    // A name without an entry may go back; only an entry can forbid it.
    EXPECT_TRUE(manager->CanBack("unknown"));
}

// --- Animations -------------------------------------------------------------------------------------------

/// A box that fades for so many seconds.
AnimationControl::Child Fade(const Handle<SceneObject>& object, float seconds, float delay = 0) {
    // Moves the object evenly to x = 10, so its position tells how much of the time has passed:
    // halfway through it reads 5.
    return TransformAnimation::Position(
        std::make_unique<SceneTransform>(object), {10, 0, 0},
        {seconds, EasingFunctionAnimation(EasingFunction::Ease::Linear), delay});
}

TEST_F(ViewStack, inputWaitsForTheLastAnimation) {
    manager->EnableBlockUIOnAnimation(true);
    Handle<AnimationControl> controls[2];
    const char* pages[] = {"A", "B"};
    for (int i = 0; i < 2; ++i) {
        const Handle<Wrenkit::UI::View> view = manager->PushView(pages[i], Layer::Main);
        controls[i] = view->object().add<AnimationControl>();
        // The animations take 0.1 s and 0.5 s. After 15 frames (0.25 s) the first is over and the
        // second still holds the input; after 35 frames (0.58 s) both are done. A plain flag
        // cleared by the first to finish would fail here.
        controls[i]->Add(Fade(create("Box"), i == 0 ? 0.1f : 0.5f));
        view->PlayAndBlockEvent(controls[i]);
    }
    session->frames(15);
    EXPECT_FALSE(controls[0]->IsPlaying());
    EXPECT_TRUE(manager->IsBlockEvent());
    session->frames(20);
    EXPECT_FALSE(manager->IsBlockEvent());
}

TEST_F(ViewStack, aResetAnimationLetsTheInputGo) {
    manager->EnableBlockUIOnAnimation(true);
    const Handle<Wrenkit::UI::View> view = manager->PushView("A", Layer::Main);
    const Handle<AnimationControl> control = view->object().add<AnimationControl>();
    control->Add(Fade(create("Box"), 1));
    view->PlayAndBlockEvent(control);
    EXPECT_TRUE(manager->IsBlockEvent());
    // No frame runs in between, so the reset itself has to release the lock, long before the
    // animation's full second is over.
    control->ResetAll();
    EXPECT_FALSE(manager->IsBlockEvent());
}

TEST_F(ViewStack, animationsRunInRealTime) {
    // With game time standing still, only an animation that follows real time can move at all.
    engine::clock().setTimeScale(0);
    const Handle<SceneObject> box = create("Box");
    const AnimationControl::Child fade = Fade(box, 0.3f, 0.1f);
    fade->Play();
    const auto run = [&](int frames) {
        for (int i = 0; i < frames; ++i) {
            session->frame();
            // This animation belongs to no control, so it has to be updated by hand after each
            // frame.
            fade->Update();
        }
        return box->localPosition().x;
    };
    EXPECT_EQ(run(5), 0);
    // Fifteen frames are 0.25 s; less the 0.1 s delay, 0.15 of 0.3 s have passed, so x is half of
    // 10. Ten frames more reach 0.42 s, beyond the end at 0.4 s.
    EXPECT_NEAR(run(10), 5, 0.1f);
    EXPECT_EQ(run(10), 10);
    EXPECT_FALSE(fade->IsPlaying());
}

TEST_F(ViewStack, authoredAnimationsStartOneAfterTheOther) {
    const Handle<SceneObject> panel = create("Panel");
    const Handle<AnimationControl> control = panel->add<AnimationControl>();
    const Handle<PositionAnimation> moves = panel->add<PositionAnimation>();
    const Handle<SceneObject> first = create("First", panel), second = create("Second", panel);
    // FromPos sets each box to -200 and brings it back to its own place at 0. The order of the
    // list is the order of the starts.
    moves->entities = {{first, PositionAnimationType::FromPos, {0, -200}},
                       {second, PositionAnimationType::FromPos, {0, -200}}};
    // The second round shows that playing again begins at -200 and still ends at 0.
    for (int round = 0; round < 2; ++round) {
        control->Play();
        EXPECT_LT(first->localPosition().y, -150);
        session->frames(5);
        EXPECT_GT(first->localPosition().y, -100);
        // The second box is already at its starting point but waits there until its turn comes.
        EXPECT_EQ(second->localPosition().y, -200);
        session->frames(30);
        EXPECT_EQ(first->localPosition().y, 0);
        EXPECT_EQ(second->localPosition().y, 0);
    }
    for (const bool isReset : {false, true}) {  // in the middle
        control->Play();
        session->frames(5);
        if (isReset) control->ResetAll();
        // Starts again while the boxes are on their way, once with a reset and once without. If
        // Play took the current position for the resting place, they would settle somewhere below
        // 0.
        control->Play();
        session->frames(35);
        EXPECT_EQ(first->localPosition().y, 0);
        EXPECT_EQ(second->localPosition().y, 0);
    }
}

}  // namespace
