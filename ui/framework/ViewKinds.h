#pragma once

#include "engine/base/Event.h"
#include "ui/framework/View.h"

namespace Wrenkit::UI {

/// A panel that takes all touches on its layer and below, as long as it is shown.
class BlockView : public View {
public:
    engine::Handle<engine::SceneObject> RaycastImage;  ///< what catches them

    const std::string& GetViewName() const override;
    ViewLayerType GetLayerType() const override { return ViewLayerType::Count; }
    UI::Controller* GetController() const override { return nullptr; }
    IEventReceiver* GetEventReceiver() override { return nullptr; }
    DataBindContext* GetDataBindContext() override { return nullptr; }
    engine::Handle<View> GetCurrentView(ViewLayerType) const override { return nullptr; }
    engine::Handle<View> GetParentView() const override { return nullptr; }
    engine::Handle<View> GetChildView(int) const override { return nullptr; }
    int GetChildViewCount() const override { return 0; }
    bool GoBack() override { return false; }
    bool GoBackHistory() override { return false; }
    bool GoNext() override { return false; }
    bool GoTop() override { return false; }
    bool GoBackground() override { return false; }
    bool Result(std::string_view) override { return false; }
    bool Action(std::string_view) override { return false; }
    void InitUI() override {}
    void StartView() override {}
    void UpdateView() override {}
};

/// A screen inside of another one. It leads nowhere itself.
class ChildView : public View {
public:
    void InitUI() override;
    bool GoBack() override { return false; }
    bool GoBackHistory() override { return false; }
    bool GoNext() override { return false; }
    bool GoTop() override { return false; }
    bool GoBackground() override { return false; }
};

/// Base of the framework's small boxes, which are answered once: the top screen of their layer closes, the
/// callbacks run, and the answer is posted as an event. Who asks adds his callback to the open box: one that
/// is kept and opened again has forgotten the earlier ones.
class AnsweredView : public View {
public:
    void started() override { StartView(); }
    void frame() override { UpdateView(); }
    void StartView() override;

protected:
    void Answer(engine::Event<>& callback, UIEventType type, std::string name);
};

class Message : public AnsweredView {
public:
    engine::Event<> OnOK;
    void InitUI() override;
    void OK() { Answer(OnOK, UIEventType::Message, "OK"); }
};

class Question : public AnsweredView {
public:
    engine::Event<> OnYes;
    engine::Event<> OnNo;
    void InitUI() override;
    void Yes() { Answer(OnYes, UIEventType::Question, "Yes"); }
    void No() { Answer(OnNo, UIEventType::Question, "No"); }
};

// Names that only authoring tools read.

class ViewAction : public engine::Component {
public:
    std::string Name = "OnAction";
};

class ViewActionList : public engine::Component {
public:
    engine::List<std::string> NameList;
};

class ViewResult : public engine::Component {
public:
    std::string Name = "OnResult";
};

}  // namespace Wrenkit::UI
