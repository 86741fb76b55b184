#pragma once

#include <string>

#include "engine/base/List.h"
#include "engine/object/Component.h"
#include "ui/framework/tutorial/TutorialFactory.h"
#include "ui/framework/tutorial/TutorialFlowData.h"

namespace Wrenkit::UI {

/// Runs one tutorial, step by step. While it runs, the back key is off and only the tutorial's own layers
/// take touches where a step asks for that; however it ends, both are given back.
class TutorialManager : public engine::Component {
public:
    engine::Handle<TutorialFlowData> tutorialFlow;  ///< set in the scene

    /// Makes the first step, or the one after the last finished one.
    void InitTutorial();
    void StartTutorial();
    void NextTutorialStep();
    engine::Shared<Tutorial> CreateTutorial(const engine::Shared<TutorialData>& data);

    void AbortCurrentTutorial();  ///< drops the step and all progress
    void SkipTutorial();          ///< counts as finished from now on
    void Reset();                 ///< stops it, so that it can be started again

    bool IsRunning() const { return isRun; }
    bool IsFinished() const { return isFinished; }
    engine::Shared<Tutorial> GetCurrentTutorial() const { return tutorial; }  ///< or none
    engine::Handle<ITutorialFactory> GetTutorialFactory() const { return tutorialFactory; }
    void SetTutorialFactory(engine::Handle<ITutorialFactory> factory) { tutorialFactory = factory; }

    /// IDs of the finished steps. Who stores the last one can go on from there in another run.
    const engine::List<std::string>& GetListTutorialFinished() const { return finishTutorial; }
    int GetNumFinishTutorial() const { return finishTutorial.size(); }
    std::string GetLastTutorialFinish() const { return finishTutorial.empty() ? "" : finishTutorial.last(); }
    void SetLastTutorialFinish(const std::string& id) { finishTutorial = {id}; }

    void BlockUIEvent() { BlockInput(true); }
    void UnBlockUIEvent() { BlockInput(false); }

    void frame() override;
    void destroyed() override;

protected:
    virtual void OnAfterCreateTutorial(Tutorial* /*step*/) {}  ///< null: its kind is unknown
    virtual void OnBeforeDisposeTutorial(Tutorial& /*step*/) {}

private:
    static void BlockInput(bool block);
    void EndRun();
    void FinishStep();

    engine::Shared<Tutorial> tutorial;
    LogicTutorialFactory logicFactory;
    engine::Handle<ITutorialFactory> tutorialFactory = logicFactory;
    bool isRun = false;
    bool isFinished = false;
    float delayTime = 0;  ///< seconds until the step starts
    engine::List<std::string> finishTutorial;
};

/// The tutorials of a scene by number.
class MultiFlowTutorial : public engine::Component {
public:
    static engine::Handle<MultiFlowTutorial> Instance();

    bool EnableTutorial = true;
    engine::List<engine::Handle<TutorialManager>> ListTutorialFlow;  ///< set in the scene

    /// Begins after the given step, or at the start. True: there is a step to be done.
    bool StartTutorial(int flow, const std::string& lastFinished = {});
    void InitTutorialFactory();  ///< lets tutorials show what their scene has for them

    int GetNumTutorialFlow() const { return ListTutorialFlow.size(); }
    engine::Handle<TutorialManager> GetTutorialFlow(int flow) const { return ListTutorialFlow[flow]; }
    int GetTutorialFlowID(const TutorialManager& manager) const;  ///< -1: none of these
    bool HasRunningTutorial() const { return bool(GetCurrentRunningTutorialManager()); }
    engine::Handle<TutorialManager> GetCurrentRunningTutorialManager() const;

    void started() override;
};

}  // namespace Wrenkit::UI
