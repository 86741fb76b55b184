/*
 * Drives a tutorial as a chain of steps, one at a time, from the per-frame callback. InitTutorial
 * picks and makes the step to begin with, StartTutorial lets frame work, and frame waits out the
 * delay, executes and updates the step and goes on to its successor once it is done. A run without
 * a step is over, and frame answers that by giving back touches and the back key.
 * MultiFlowTutorial starts such managers by number and is itself reached through the session
 * state.
 */
#include "ui/framework/tutorial/TutorialManager.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "ui/framework/ViewManager.h"

namespace Wrenkit::UI {

using engine::Handle;
using engine::Shared;

// --- From step to step -------------------------------------------------------------------------------------

void TutorialManager::InitTutorial() {
    tutorial = nullptr;  // of a run that was stopped
    if (!tutorialFlow) {
        isRun = false;
        isFinished = true;
        return;
    }
    Shared<TutorialData> first;
    // With steps A, B and C in a row and B as the last finished one, C is made. An unknown ID, or
    // a last step without a successor, makes none, and a run started then ends on its first frame.
    if (finishTutorial.empty()) {
        first = tutorialFlow->GetStartTutorial();
    } else if (const auto last = tutorialFlow->GetTutorialData(GetLastTutorialFinish())) {
        if (!last->NextTutorial.empty()) first = tutorialFlow->GetTutorialData(last->NextTutorial);
    }
    if (first) CreateTutorial(first);
}

Shared<Tutorial> TutorialManager::CreateTutorial(const Shared<TutorialData>& data) {
    tutorial = tutorialFactory->CreateTutorial(*this, data);
    OnAfterCreateTutorial(tutorial.get());
    delayTime = tutorial && tutorial->EnableDelayStart() ? data->DelayTime : 0;
    if (delayTime > 0) engine::log::info(engine::format("Delay tutorial {0} in {1}s", data->ID, delayTime));
    return tutorial;
}

void TutorialManager::StartTutorial() {
    if (isFinished) return;
    ViewManager::GetInstance()->SetTutorialRun(true);
    BlockUIEvent();
    isRun = true;
}

void TutorialManager::frame() {
    if (!isRun) return;
    // Keeps the step alive through this frame, since its own calls may drop or replace `tutorial`;
    // the comparison further down notices when they did.
    const Shared<Tutorial> step = tutorial;
    if (!step || !step->CheckStartCondition()) return EndRun();
    BlockInput(step->IsBlockUIEvent());
    // With 0.03 s left and frames of 0.02 s, the third frame is the first to execute the step.
    // Start condition, input block and IsDone are looked at during the delay too, so a step can
    // end without having been executed.
    if (delayTime > 0) {
        delayTime -= engine::clock().realDeltaTime();
    } else {
        if (!step->IsRun()) step->Execute();
        step->Update();
    }
    const bool isStopped = !isRun || tutorial != step;  // by what the step has called
    if (isStopped) return;
    if (step->IsDone()) FinishStep();
    if (isRun) ViewManager::GetInstance()->EnableOSBackKey(false);
}

void TutorialManager::FinishStep() {
    // The ID and the factory's call need the step, so both come before NextTutorialStep, which
    // disposes of it.
    finishTutorial.add(tutorial->GetID());
    tutorialFactory->OnFinishTutorial(*this, *tutorial);
    NextTutorialStep();
    if (tutorial) return;
    // isRun stays true when no step follows. The next frame finds none and lets EndRun return what
    // was held.
    isFinished = true;
    ViewManager::GetInstance()->SetTutorialRun(false);
}

void TutorialManager::NextTutorialStep() {
    if (!tutorial) return;
    const std::string next = tutorial->GetNextTutorialID();
    OnBeforeDisposeTutorial(*tutorial);
    tutorial->Dispose();
    tutorial = nullptr;
    const Shared<TutorialData> data = next.empty() ? nullptr : tutorialFlow->GetTutorialData(next);
    if (data) CreateTutorial(data);
}

// --- Ending ------------------------------------------------------------------------------------------------

void TutorialManager::BlockInput(bool block) {
    const Handle<ViewManager> views = ViewManager::GetInstance();
    if (views->IsBlockEventForTutorial() != block) views->BlockEventForTutorial(block);
}

/// Gives the player back what the tutorial held, however it has ended.
void TutorialManager::EndRun() {
    isRun = false;
    if (tutorial) tutorial->Abort();
    const Handle<ViewManager> views = ViewManager::GetInstance();
    if (!views) return;  // the whole game ends
    BlockInput(false);
    views->EnableOSBackKey(true);
    views->SetTutorialRun(false);
}

void TutorialManager::AbortCurrentTutorial() {
    // isRun is left as it is: a run in progress ends on its next frame, for want of a step.
    if (tutorial) tutorial->Abort();
    tutorial = nullptr;
    finishTutorial.clear();
}

void TutorialManager::SkipTutorial() {
    EndRun();
    tutorial = nullptr;
    // Makes StartTutorial return at once until Reset clears it.
    isFinished = true;
}

void TutorialManager::Reset() {
    // The aborted step stays in `tutorial` until InitTutorial replaces it, so that has to be
    // called before StartTutorial.
    EndRun();
    isFinished = false;
    finishTutorial.clear();
}

void TutorialManager::destroyed() {
    // Touch block and back key belong to the shared ViewManager, so a manager that is not running
    // leaves them alone.
    if (isRun) EndRun();
}

// --- Several tutorials -------------------------------------------------------------------------------------

namespace {
struct Flows {
    Handle<MultiFlowTutorial> instance;
};
}  // namespace

Handle<MultiFlowTutorial> MultiFlowTutorial::Instance() {
    return engine::sessionState<Flows>().instance;
}

void MultiFlowTutorial::started() {
    engine::sessionState<Flows>().instance = this;
    if (ListTutorialFlow.empty()) EnableTutorial = false;
}

// The flow is used directly as an index into ListTutorialFlow. A manager that already runs is not
// started over, and a blank lastFinished keeps the progress the manager has. The result is false
// as well when the run has begun but no step was found.
bool MultiFlowTutorial::StartTutorial(int flow, const std::string& lastFinished) {
    if (!EnableTutorial) return false;
    const Handle<TutorialManager> manager = GetTutorialFlow(flow);
    if (!manager->IsRunning()) {
        if (!engine::trimmed(lastFinished).empty()) manager->SetLastTutorialFinish(lastFinished);
        manager->InitTutorial();
        manager->StartTutorial();
    }
    return manager->IsRunning() && manager->GetCurrentTutorial();
}

void MultiFlowTutorial::InitTutorialFactory() {
    for (const Handle<TutorialManager>& manager : ListTutorialFlow) {
        // A manager without this component on its object keeps the factory it has. Steps made
        // before this call still come from the earlier factory.
        const auto factory = manager->object().component<DefaultTutorialFactory>();
        if (!factory) continue;
        manager->SetTutorialFactory(factory);
        factory->Init();
    }
}

int MultiFlowTutorial::GetTutorialFlowID(const TutorialManager& manager) const {
    return ListTutorialFlow.findIndex([&](const auto& flow) { return flow.get() == &manager; });
}

Handle<TutorialManager> MultiFlowTutorial::GetCurrentRunningTutorialManager() const {
    if (!EnableTutorial) return nullptr;
    for (const Handle<TutorialManager>& manager : ListTutorialFlow) {
        if (manager->IsRunning()) return manager;
    }
    return nullptr;
}

DESCRIBE(TutorialManager, engine::Component) {
    FIELDS(tutorialFlow);
}
DESCRIBE(MultiFlowTutorial, engine::Component) {
    FIELDS(EnableTutorial, ListTutorialFlow);
}

}  // namespace Wrenkit::UI
