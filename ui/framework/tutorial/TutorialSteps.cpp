/*
 * Implements the steps that run a script or follow a screen. The tutorial manager calls Execute
 * once and Update on each frame after the delay, and these only set isDone, which IsDone then
 * reports. A step about a screen's end is told by the view manager instead of asking.
 */
#include "ui/framework/tutorial/TutorialSteps.h"

#include "ui/framework/View.h"
#include "ui/framework/animation/AnimationControl.h"
#include "ui/framework/script/Procedure.h"
#include "ui/framework/tutorial/TutorialManager.h"

namespace Wrenkit::UI {

using engine::Handle;
using engine::Shared;

void ActionTutorial::Execute() {
    Tutorial::Execute();
    action = RunScript("Action");
}

void ActionTutorial::Update() {
    // Without a script named "Action" there is no procedure, and the step is done on its first
    // Update.
    isDone = !action || action->IsFinished() || action->IsError();
}

ViewTutorial::ViewTutorial(TutorialManager& manager, Shared<TutorialData> data)
    : Tutorial(manager, std::move(data)),
      viewPath(tutorialData->GetValue("View")),
      viewLayer(GetLayerTypeByString(tutorialData->GetValue("Layer"))) {}

Handle<View> ViewTutorial::ReadyView() const {
    const Handle<View> view = ViewManager::GetInstance()->GetCurrentView(viewLayer);
    if (!view || view->GetPath() != viewPath) return nullptr;
    // No wait at all counts as standing still.
    const IAnimationWait* moving = view->GetAnimationWait();
    return !moving || moving->IsFinish() ? view : nullptr;
}

WaitViewEndTutorial::WaitViewEndTutorial(TutorialManager& manager, Shared<TutorialData> data)
    : ViewTutorial(manager, std::move(data)) {
    // Listening begins when the step is made, not when it is executed, so a screen that closes
    // during the start delay counts too.
    ViewManager::GetInstance()->AddViewStateListener(*this);
}

WaitViewEndTutorial::~WaitViewEndTutorial() {
    if (const auto views = ViewManager::GetInstance()) views->RemoveViewStateListener(*this);
}

void WaitViewEndTutorial::OnPopView(View& view) {
    if (view.GetLayerType() == viewLayer && view.GetPath() == viewPath) isDone = true;
}

}  // namespace Wrenkit::UI
