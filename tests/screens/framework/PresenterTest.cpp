/*
 * Opens screens from JSON templates and checks what their widgets show and which events their
 * buttons send. A test pushes a screen through the ViewManager, sets values in its data context or
 * injects input, and then steps frames, because effects arrive as frames pass. Events come back
 * through a Listener registered with the shared EventManager.
 */
#include <gtest/gtest.h>

#include <memory>
#include <optional>
#include <utility>

#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "tests/assets/ContentFolder.h"
#include "ui/framework/Button.h"
#include "ui/framework/EventManager.h"
#include "ui/framework/PresenterKinds.h"
#include "ui/framework/ViewFlowData.h"
#include "ui/framework/ViewKinds.h"
#include "ui/framework/ViewManager.h"
#include "ui/framework/animation/ValueAnimations.h"

namespace {

namespace UI = Wrenkit::UI;
using engine::Handle;
using engine::SceneObject;
using Layer = UI::ViewLayerType;

/// Writes down the names of the events, and closes the front popup if it is told to.
struct Listener : UI::IEventReceiver {
    std::string heard;
    bool closesPopup = false;

    bool OnEvent(const UI::UIEvent& event) override {
        heard += event.name + " ";
        // The popup goes while its own event is still being delivered, so the page behind it is
        // already in front when its button has its turn in the same press.
        if (closesPopup) UI::ViewManager::GetInstance()->PopView(Layer::Topmost);
        return false;
    }
    // Emptying the text on reading lets a test check just the events since its last look.
    std::string Take() { return std::exchange(heard, {}); }
};

class Presenters : public testing::Test {
protected:
    // The manager needs a running session, and gets one frame to start before a screen is pushed.
    Presenters() {
        session.emplace(content.profile());
        manager = engine::create("Views")->add<UI::ViewManager>();
        session->frame();
        UI::EventManager::GetInstance().RegisterEventReceiver(listener);
    }

    /// Opens a screen with these widgets.
    Handle<UI::View> Open(const std::string& name, const std::string& children, Layer layer = Layer::Main) {
        // The file name and ViewName are the same, so flow data can refer to the screen by the
        // name it is opened with. Two frames pass before the view is handed out.
        content.write(name + ".template.json", R"({"Canvas": {}, "AnimationControl": {},
            "Message": {"ViewName": ")" + name + R"("}, "children": [)" +
                                                   children + "]}");
        const Handle<UI::View> view = manager->PushView(name, layer);
        session->frames(2);
        return view;
    }
    void PressBack() {
        engine::input().injectKey(engine::Key::Escape, true);
        // The release comes one step after the press, and the frames that follow take in both.
        engine::input().injectKey(engine::Key::Escape, false, 1);
        session->frames(3);
    }

    engine::ContentFolder content;
    // Declared behind the folder, so that it is destroyed first, while the folder whose profile it
    // was given still exists.
    std::optional<engine::Session> session;
    Listener listener;
    Handle<UI::ViewManager> manager;
};

TEST_F(Presenters, widgetsShowTheValuesOfTheirScreen) {
    const Handle<UI::View> view = Open("Page", R"(
        {"name": "Tint", "Image": {}, "BindColor": {"key": "tint"}},
        {"name": "Slider", "Slider": {}, "BindSlider": {"key": "share"}},
        {"name": "Hint", "active": false, "BindVisible": {"key": "isNew"}},
        {"name": "Old", "BindVisible": {"key": "isNew", "inverseVisible": true}},
        {"name": "Inner", "Message": {}, "BindVisible": {"key": "inner"}, "children": [
            {"name": "Deep", "BindVisible": {"key": "inner"}}]})");
    UI::DataBindContext& values = *view->GetDataBindContext();
    // Asks for the object's own state: "Deep" lies inside a hidden object and would otherwise
    // count as hidden too.
    const auto shown = [&](const char* path) { return view->object().find(path)->isActiveSelf(); };

    values.Set("tint", engine::Color{1, 0, 0});
    // A value that does not fit leaves the widget at the last good one. An empty value does not
    // even replace the stored one, so "isNew" stays true.
    values.Set("tint", 5);  // no colour
    values.Set("share", "0.25");
    values.Set("share", "much");  // no number
    values.Set("isNew", true);
    values.Set("isNew", UI::BindValue());  // nothing
    values.Set("inner", false);
    EXPECT_EQ(view->object().find("Tint")->component<engine::Image>()->color, (engine::Color{1, 0, 0}));
    EXPECT_EQ(view->object().find("Slider")->component<engine::Slider>()->value(), 0.25f);
    EXPECT_TRUE(shown("Hint"));
    EXPECT_FALSE(shown("Old"));
    EXPECT_FALSE(shown("Inner"));
    EXPECT_TRUE(shown("Inner/Deep"));  // has a screen of its own
    EXPECT_EQ(std::get<bool>(*values.Get("isNew")), true);
    EXPECT_FALSE(values.Get("other"));
}

TEST_F(Presenters, aBoundBarGlidesToItsValue) {
    const Handle<UI::View> view = Open("Page", R"({"name": "Bar", "Image": {"kind": "Filled"},
        "Wrenkit.UI.ProgressBar": {"ImageProgressBar": "."}, "BindProgressBar": {"key": "done"}})");
    const Handle<engine::Image> image = view->object().find("Bar")->component<engine::Image>();
    EXPECT_EQ(image->fillAmount(), 0);
    view->GetDataBindContext()->Set("done", 1.7);
    session->frame();
    // The bar moves by 4 per second, which is 4/60 in one frame, and 1.7 is cut to 1. On the way
    // back one frame leaves about 0.93.
    EXPECT_NEAR(image->fillAmount(), 4 / 60.0f, 1e-4f);
    session->frames(120);
    EXPECT_EQ(image->fillAmount(), 1);
    view->GetDataBindContext()->Set("done", 0);  // and back
    session->frame();
    EXPECT_GT(image->fillAmount(), 0.9f);
}

constexpr const char* kBackButton =
    R"({"name": "Back", "Button": {}, "Wrenkit.UI.Button": {"ButtonEventName": "%", "OSBackKey": true}})";
std::string BackButton(const std::string& event) {
    return engine::replaceAll(kBackButton, "%", event);
}

TEST_F(Presenters, aPressOfTheBackKeyIsForTheFrontScreenOnly) {
    Open("Popup", BackButton("popup"), Layer::Topmost);
    Open("Page", BackButton("page"));  // its button has its turn after the popup's
    // A press during the block is dropped, not kept for later: the next one brings "popup " just
    // once.
    manager->BlockEvent(true);
    PressBack();
    EXPECT_EQ(listener.Take(), "");
    manager->BlockEvent(false);

    listener.closesPopup = true;
    PressBack();
    EXPECT_EQ(listener.Take(), "popup ");
    PressBack();
    EXPECT_EQ(listener.Take(), "page ");
}

TEST_F(Presenters, aButtonWaitsForItsScreenToGoOut) {
    content.write("Next.template.json", R"({"Canvas": {}, "Message": {}})");
    const Handle<UI::View> view = Open("Page", R"({"name": "Onward", "Button": {},
        "ChangeViewButton": {"ButtonEventName": "onward", "PlayOutAnimation": true}})");
    UI::ViewFlowData flow;
    // The entry is spelled like the button's object, not like its event "onward".
    flow.CreateGetView("Page")->SetData("Onward", "Next");
    manager->FlowData = flow;
    // The way out takes half a second, about 30 frames. After 10 frames nothing has been sent;
    // after 40 the event has come once, although the button was clicked twice.
    view->UIAnimationOut = view->object().component<UI::AnimationControl>();
    view->UIAnimationOut->Add(UI::TransformAnimation::Position(
        std::make_unique<UI::SceneTransform>(engine::create("Box")), {10, 0, 0},
        {0.5f, UI::EasingFunctionAnimation(UI::EasingFunction::Ease::Linear)}));

    const Handle<engine::Button> button = view->object().find("Onward")->component<engine::Button>();
    button->click();
    button->click();
    session->frames(10);
    EXPECT_EQ(listener.Take(), "");
    session->frames(30);
    EXPECT_EQ(listener.Take(), "onward ");
    EXPECT_EQ(manager->GetCurrentView(Layer::Main)->GetPath(), "Next");
}

TEST_F(Presenters, anEmbeddedScreenJoinsTheOneAroundIt) {
    // The piece has no canvas of its own. It takes the width of its slot, and its back button
    // answers as part of the page in front.
    content.write("Piece.template.json", R"({"Message": {}, "Box": {}, "children": [
        {"name": "Grip", "Image": {}, "DragEventTrigger": {}},
        {"name": "Back", "Wrenkit.UI.Button": {"ButtonEventName": "back", "OSBackKey": true}}]})");
    const Handle<UI::View> view = Open("Page", R"({"name": "Slot", "Box": {"extraSize": [300, 200]},
        "BindView": {"viewTemplate": "@Piece"}})");
    ASSERT_EQ(view->GetChildViewCount(), 1);
    const Handle<UI::View> piece = view->GetChildView(0);
    EXPECT_EQ(piece->object().box()->width(), 300);
    PressBack();
    EXPECT_EQ(listener.Take(), "back ");

    const engine::Vector2 middle = engine::canvases().toScreen({0, 0});
    // Four touches, each 20 further right, and then a lift make up a drag that starts on "Grip" in
    // the middle. How many drag events follow is left open; two are enough.
    for (int i = 0; i < 4; ++i) engine::input().injectTouch({middle.x + 20 * float(i), middle.y}, 0, i);
    engine::input().injectLift(0, 4);
    session->frames(6);
    EXPECT_TRUE(listener.heard.starts_with("Grip Grip ")) << listener.heard;
}

}  // namespace
