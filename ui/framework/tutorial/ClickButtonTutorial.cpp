#include "ui/framework/tutorial/ClickButtonTutorial.h"

#include <utility>

#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "ui/framework/Button.h"
#include "ui/framework/EventManager.h"
#include "ui/framework/LocalizationSystem.h"
#include "ui/framework/View.h"
#include "ui/framework/tutorial/TutorialManager.h"

namespace Wrenkit::UI {

using engine::Handle;
using engine::SceneObject;
using engine::Shared;
using State = ClickTutorialState;

ClickButtonTutorial::ClickButtonTutorial(TutorialManager& manager, Shared<TutorialData> data)
    : ViewTutorial(manager, std::move(data)),
      viewPresenterName(tutorialData->GetValue("Presenter")),
      tutorialFactory(manager.GetTutorialFactory()) {}

bool ClickButtonTutorial::IsBlockUIEvent() const {
    return state != State::WaitView && ViewTutorial::IsBlockUIEvent();
}

void ClickButtonTutorial::Update() {
    if (viewPath.empty() || viewPresenterName.empty()) {
        isDone = true;
        return;
    }
    switch (state) {
        case State::WaitView:
            if (!ReadyView()) return;
            delayTime = tutorialData->DelayTime;
            state = delayTime != 0 ? State::WaitDelayTime : State::InitViewPresenter;
            return;
        case State::WaitDelayTime:
            return WaitDelayTime();
        case State::InitViewPresenter:
            return InitViewPresenter();
        case State::ShowBackground:
            return ShowBackground();
        case State::ShowIndicator:
            return ShowIndicator();
        case State::WaitClick:
            return BlockEvent(false);
        case State::HideIndicator:
            return HideIndicator();
        case State::HideBackground:
            return HideBackground();
        case State::HideFakeButton:
            return HideFakeButton();
        case State::ButtonClick:
            return ButtonClick();
        case State::WaitAnimation:
            if (!animationWait || !animationWait->IsPlaying()) state = nextState;
            return;
        case State::End:
            BlockEvent(false);
            isDone = true;
            return;
    }
}

void ClickButtonTutorial::WaitDelayTime() {
    delayTime -= engine::clock().realDeltaTime();
    if (delayTime < 0) state = State::InitViewPresenter;
}

// --- The copy ----------------------------------------------------------------------------------------------

void ClickButtonTutorial::InitViewPresenter() {
    const Handle<View> view = ReadyView();
    if (!view) {  // it was left during the delay
        state = State::WaitView;
        return;
    }
    for (const Handle<ViewPresenter>& presenter : view->object().componentsBelow<ViewPresenter>()) {
        if (presenter->object().name() != viewPresenterName) continue;
        InitTutorialPresenter(*view, *presenter);
        BlockEvent(true);
        state = State::ShowBackground;
        return;
    }
    engine::log::warning("Tutorial Warning: " + viewPresenterName + " is invisible");
}

void ClickButtonTutorial::InitTutorialPresenter(View& view, ViewPresenter& presenter) {
    RemoveFakeButton();
    viewPresenter = presenter;
    target.rect = presenter.object().box()->rect();

    const Handle<ViewManager> views = ViewManager::GetInstance();
    const auto canvas = views->GetCurrentView(ViewLayerType::Tutorial)->object().component<engine::Canvas>();
    const auto original = view.object().component<engine::Canvas>();
    if (canvas && original) canvas->setScale(original->scale());  // the copy is as large as the real one

    constexpr int kButtonLayer = 1;
    const Handle<SceneObject> copy =
        engine::world().copy(presenter.object(), views->GetTutorialLayer(kButtonLayer).GetObject());
    copy->setActive(false);  // its widgets were created first: they would take the click back later
    tutorialViewPresenter = copy->component<ViewPresenter>();
    tutorialViewPresenter->originalTransform = presenter.object().box();
    if (const auto button = copy->component<engine::Button>()) {
        button->clicked.removeAll();
        button->clicked.switchBound(false);
        button->clicked.add([this] { OnClick(); });
    }
}

/// In the frame after it was made, when the real button has its final place.
void ClickButtonTutorial::ShowFakeButton() {
    tutorialViewPresenter->ViewPresenter::frame();  // takes the place of the real one
    tutorialViewPresenter->object().setActive(true);
    if (const auto button = viewPresenter->object().component<engine::Button>()) button->interactable = false;
    target.object = tutorialViewPresenter->object();
}

void ClickButtonTutorial::RemoveFakeButton() {
    if (tutorialViewPresenter) engine::destroy(Handle<SceneObject>(tutorialViewPresenter->object()));
    tutorialViewPresenter = nullptr;
    target.object = nullptr;
    if (!viewPresenter) return;
    if (const auto button = viewPresenter->object().component<engine::Button>()) button->interactable = true;
}

// --- From the copy's first frame to the click --------------------------------------------------------------

bool ClickButtonTutorial::WaitFor(ITutorialFactory::Wait wait, State next) {
    if (!wait) return false;
    animationWait = wait;
    state = State::WaitAnimation;
    nextState = next;
    return true;
}

void ClickButtonTutorial::ShowBackground() {
    if (!viewPresenter) return Abort();  // its screen is gone
    if (!target.object) ShowFakeButton();
    if (!WaitFor(tutorialFactory->ShowBackground(*this, target), State::ShowIndicator)) ShowIndicator();
}

void ClickButtonTutorial::ShowIndicator() {
    const auto shown = Shared<MultiAnimationWait>::make();
    shown->Add(tutorialFactory->ShowIndicator(*this, target));
    shown->Add(tutorialFactory->ShowMessage(*this, target, LOC::GetText(GetMessage())));
    WaitFor(shown, State::WaitClick);
}

void ClickButtonTutorial::OnClick() {
    if (state != State::WaitClick) return;
    BlockEvent(true);
    state = State::HideIndicator;
}

void ClickButtonTutorial::HideIndicator() {
    const ITutorialFactory::Wait indicator = tutorialFactory->HideIndicator();
    const ITutorialFactory::Wait message = tutorialFactory->HideMessage();
    if (message && message->IsPlaying()) {
        WaitFor(message, State::HideBackground);
    } else if (!WaitFor(tutorialFactory->HideBackground(), State::HideFakeButton) &&
               !WaitFor(indicator, State::HideFakeButton)) {
        state = State::HideFakeButton;
    }
}

void ClickButtonTutorial::HideBackground() {
    if (!WaitFor(tutorialFactory->HideBackground(), State::HideFakeButton)) state = State::HideFakeButton;
}

void ClickButtonTutorial::HideFakeButton() {
    RemoveFakeButton();
    state = State::ButtonClick;
}

void ClickButtonTutorial::ButtonClick() {
    state = State::End;
    // Its click may switch the button off for good: the end of the step leaves that alone.
    const Handle<ViewPresenter> clicked = std::exchange(viewPresenter, nullptr);
    if (const auto button = clicked.as<Button>()) button->InvokeEngineEvent();
}

// --- Ending ------------------------------------------------------------------------------------------------

void ClickButtonTutorial::BlockEvent(bool block) {
    const Handle<ViewManager> views = ViewManager::GetInstance();
    if (views->IsBlockEvent() != block) views->BlockEvent(block);
    isBlocking = block;
}

void ClickButtonTutorial::Abort() {
    if (target.object) {
        tutorialFactory->HideIndicator();
        tutorialFactory->HideMessage();
        tutorialFactory->HideBackground();
    }
    RemoveFakeButton();
    if (isBlocking && ViewManager::GetInstance()) BlockEvent(false);
    state = State::WaitView;
}

void ClickButtonTutorial::Dispose() {
    Abort();
    ViewTutorial::Dispose();
}

// --- Buttons that only game code knows ---------------------------------------------------------------------

ClickCustomButtonTutorial::ClickCustomButtonTutorial(TutorialManager& manager, Shared<TutorialData> data)
    : ClickButtonTutorial(manager, std::move(data)), eventName(tutorialData->GetValue("EventName")) {
    viewPresenterName = "Custom";
}

void ClickCustomButtonTutorial::InitViewPresenter() {
    BlockEvent(true);
    if (!eventName.empty()) {
        EventManager::GetInstance().PostEvent({this, UIEventType::Tutorial, eventName, {}});
    }
}

void ClickCustomButtonTutorial::SetPresenterButton(View& view, Handle<ViewPresenter> presenter) {
    if (!presenter) return;  // asked again in the next frame
    InitTutorialPresenter(view, *presenter);
    state = ClickTutorialState::ShowBackground;
}

}  // namespace Wrenkit::UI
