/*
 * Turns taps, the back key and clicks by code into one path that ends in a posted event. Taps and
 * the back key meet in `PlayAnimAndOnClick`, which may first let the screen's closing animation
 * run and go on in `OnAnimationFinish`. `OnClick` then posts the event, and the derived buttons
 * add their own step after it. The buttons of a session share one `BackKeyPress`, so that one
 * press of the back key serves one screen.
 */
#include "ui/framework/Button.h"

#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "engine/ui/Control.h"
#include "ui/framework/EventManager.h"
#include "ui/framework/View.h"
#include "ui/framework/ViewManager.h"
#include "ui/framework/animation/AnimationControl.h"

namespace Wrenkit::UI {

using engine::Handle;

namespace {

/// The frontmost screen with a button for the back key. Layers above the popups have none.
Handle<View> BackKeyTarget(const ViewManager& manager) {
    for (int layer = int(ViewLayerType::Topmost); layer >= int(ViewLayerType::Background); --layer) {
        // A screen without such a button is passed over, so the press can reach a lower layer.
        const Handle<View> view = manager.GetCurrentView(ViewLayerType(layer));
        if (view && view->HasOSBackKeyButton()) return view;
    }
    return nullptr;
}

/// Whom the present press of the back key is for. It stays the same for all buttons of a frame: else the
/// screen below would take the press that has just closed the one above.
struct BackKeyPress {
    int frame = 0;
    Handle<View> target;
};

}  // namespace

void Button::created() {
    const Handle<engine::Button> button = object().component<engine::Button>();
    // With `ExternalEventButton` the engine's button is left untouched, and no tap handler is
    // added here.
    if (ExternalEventButton || !button) return;
    button->clicked.removeAll();
    button->clicked.add(this, &Button::PlayAnimAndOnClick);
}

// The object must carry an `engine::Button`.
void Button::SetPersistentListener(bool on) {
    object().component<engine::Button>()->clicked.switchBound(on);
}

void Button::frame() {
    ViewPresenter::frame();
    if (OSBackKey && IsBackKeyPressed()) PlayAnimAndOnClick();
}

bool Button::IsBackKeyPressed() const {
    const Handle<ViewManager> manager = ViewManager::GetInstance();
    if (!manager || !engine::input().wentUp(engine::Key::Escape)) return false;
    BackKeyPress& press = engine::sessionState<BackKeyPress>();
    const int frame = engine::clock().frameNumber();
    // The first button that asks in a frame settles the target, before its own click can change
    // the screens. This is stored even if the manager blocks events at the time.
    if (press.frame != frame) press = {frame, BackKeyTarget(*manager)};
    // The null test matters: without a target, a button that has no root screen would otherwise
    // match.
    return press.target && press.target == RootView() && manager->IsEnableOSBackKey() &&
           !manager->IsBlockEvent() && !manager->IsBlockEventForTutorial();
}

void Button::PlayAnimAndOnClick() {
    const Handle<ViewManager> manager = ViewManager::GetInstance();
    if (PlayOutAnimation && parentView) {
        // The animation belongs to the current screen of the layer, which need not be the button's
        // own. If there is none, or it doesn't play, the click goes ahead at once.
        const Handle<View> current = manager->GetCurrentView(parentView->GetLayerType());
        const Handle<AnimationControl> animation = current ? current->PlayOutAnimation() : nullptr;
        if (animation && animation->IsPlaying()) {
            animation->OnFinish.remove(this, &Button::OnAnimationFinish);  // two taps are one click
            animation->OnFinish.add(this, &Button::OnAnimationFinish);
            return;
        }
    }
    // Taps come through here as well as the back key, so the screen hears of both. The target is
    // looked up afresh, since a tap has no stored press.
    if (OSBackKey && parentView && BackKeyTarget(*manager) == RootView()) parentView->OnOSBackKey();
    OnClick();
}

void Button::OnAnimationFinish(IAnimationControl& animation) {
    // Leaves the animation first, so that a later run of it doesn't click again.
    animation.OnFinish.remove(this, &Button::OnAnimationFinish);
    if (!InvokeEngineButtonEvent) OnClick();
}

void Button::InvokeEngineEvent() {
    if (InvokeEngineButtonEvent) {
        object().component<engine::Button>()->click();
    } else {
        PlayAnimAndOnClick();
    }
}

void Button::OnClick() {
    // Receivers are told before this returns, so what a derived button does next comes after their
    // work.
    EventManager::GetInstance().PostEvent({this, UIEventType::ButtonClicked, ButtonEventName, EventParams});
}

// Whoever hears of the click may close the screen, and the button with it.

void ActionButton::OnClick() {
    // View and name are copied to the stack because the button may be gone after
    // `Button::OnClick`; nothing below that call may touch a member. The handle is tested again
    // and is null if the screen has gone.
    const Handle<View> view = parentView;
    if (!view) return;
    const std::string name = object().name();
    Button::OnClick();
    if (view) view->Action(name);
}

void ChangeViewButton::OnClick() {
    const Handle<View> view = parentView;
    if (!view) return;
    const std::string name = object().name();
    Button::OnClick();
    if (!view) return;
    ViewManager& manager = *ViewManager::GetInstance();
    const std::string path = manager.GetFlowData(view->GetViewName(), name);
    // An empty path means that the flow data leads nowhere from here, and the event was all.
    if (!path.empty()) manager.ChangeView(path, view->GetLayerType());
}

DESCRIBE(Button, ViewPresenter) {
    FIELDS(ButtonEventName, EventParams, OSBackKey, PlayOutAnimation, InvokeEngineButtonEvent,
           ExternalEventButton);
    OPERATIONS(PlayAnimAndOnClick, InvokeEngineEvent);
}
DESCRIBE(ActionButton, Button) {}
DESCRIBE(ChangeViewButton, Button) {}

}  // namespace Wrenkit::UI
