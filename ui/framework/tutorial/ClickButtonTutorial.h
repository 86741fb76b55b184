#pragma once

#include <string>

#include "ui/framework/UIEvent.h"
#include "ui/framework/tutorial/TutorialFactory.h"
#include "ui/framework/tutorial/TutorialSteps.h"

namespace Wrenkit::UI {

class ViewPresenter;

enum class ClickTutorialState : std::int32_t {
    WaitView = 0,
    WaitDelayTime = 1,
    InitViewPresenter = 2,
    ShowBackground = 3,
    ShowIndicator = 4,
    WaitClick = 5,
    HideIndicator = 6,
    HideBackground = 7,
    HideFakeButton = 8,
    ButtonClick = 9,
    WaitAnimation = 10,  ///< then goes on with `nextState`
    End = 11
};

/// Has the player click one button, "Presenter", of a screen. A copy of it lies over everything else, so that
/// it is the only thing that takes touches; a touch of the copy clicks the real one.
class ClickButtonTutorial : public ViewTutorial, public IEventSender {
public:
    ClickButtonTutorial(TutorialManager& manager, engine::Shared<TutorialData> data);

    void Update() override;
    void Dispose() override;
    void Abort() override;

    /// Until its screen is there the player is free to go and open it.
    bool IsBlockUIEvent() const override;
    bool EnableDelayStart() const override { return false; }  ///< the delay begins with the screen

protected:
    virtual void InitViewPresenter();  ///< finds the button, in every frame until it is there
    virtual void InitTutorialPresenter(View& view, ViewPresenter& presenter);  ///< makes the copy

    void BlockEvent(bool block);

    std::string viewPresenterName;
    ClickTutorialState state = ClickTutorialState::WaitView;

private:
    void WaitDelayTime();
    void ShowBackground();
    void ShowIndicator();
    void HideIndicator();
    void HideBackground();
    void HideFakeButton();
    void ButtonClick();
    void OnClick();
    void ShowFakeButton();
    void RemoveFakeButton();
    bool WaitFor(ITutorialFactory::Wait wait, ClickTutorialState next);

    engine::Handle<ITutorialFactory> tutorialFactory;
    engine::Handle<ViewPresenter> viewPresenter;          ///< the real button
    engine::Handle<ViewPresenter> tutorialViewPresenter;  ///< its copy
    TutorialTarget target;                                ///< the copy, once it is shown
    ITutorialFactory::Wait animationWait;
    ClickTutorialState nextState = ClickTutorialState::WaitView;
    float delayTime = 0;
    bool isBlocking = false;  ///< nothing at all takes touches
};

/// The same with a button that only game code knows: it hears the event "EventName", whose sender is this
/// step, in every frame until it names the button.
class ClickCustomButtonTutorial : public ClickButtonTutorial {
public:
    ClickCustomButtonTutorial(TutorialManager& manager, engine::Shared<TutorialData> data);
    void SetPresenterButton(View& view, engine::Handle<ViewPresenter> presenter);

protected:
    void InitViewPresenter() override;

private:
    const std::string eventName;
};

}  // namespace Wrenkit::UI
