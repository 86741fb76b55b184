#pragma once

#include "ui/framework/ViewLayerType.h"
#include "ui/framework/ViewManager.h"
#include "ui/framework/tutorial/Tutorial.h"

namespace Wrenkit::UI {

/// Runs the script "Action" and ends with it, however that ends.
class ActionTutorial : public Tutorial {
public:
    using Tutorial::Tutorial;
    void Execute() override;
    void Update() override;
    bool IsDone() const override { return isDone; }

private:
    engine::Shared<Action::Procedure> action;
    bool isDone = false;
};

/// Base of the steps that are about one screen: "View" is its path, "Layer" the name of its layer.
class ViewTutorial : public Tutorial {
public:
    ViewTutorial(TutorialManager& manager, engine::Shared<TutorialData> data);
    bool IsDone() const override { return isDone; }

protected:
    /// The screen, once it is on top of its layer and stands still.
    engine::Handle<View> ReadyView() const;

    const std::string viewPath;
    const ViewLayerType viewLayer;
    bool isDone = false;
};

/// Waits until a screen is there.
class WaitViewTutorial : public ViewTutorial {
public:
    using ViewTutorial::ViewTutorial;
    void Update() override { isDone = viewPath.empty() || ReadyView(); }
};

/// Waits until a screen closes, or another takes its place.
class WaitViewEndTutorial : public ViewTutorial, public IViewStateListenser {
public:
    WaitViewEndTutorial(TutorialManager& manager, engine::Shared<TutorialData> data);
    ~WaitViewEndTutorial() override;
    void Update() override { isDone = isDone || viewPath.empty(); }

    void OnPushView(View&) override {}
    void OnPopView(View& view) override;
    void OnChangeView(View&) override {}
    void OnRemoveView(View&) override {}
};

/// Waits for whoever calls `Done`.
class DoNothingTutorial : public Tutorial {
public:
    using Tutorial::Tutorial;
    void Done() { isDone = true; }
    bool IsDone() const override { return isDone; }

private:
    bool isDone = false;
};

}  // namespace Wrenkit::UI
