#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/object/Component.h"
#include "ui/framework/Controller.h"
#include "ui/framework/Parameters.h"
#include "ui/framework/UIEvent.h"
#include "ui/framework/ViewLayerType.h"
#include "ui/framework/binding/DataBindContext.h"

namespace Wrenkit::UI {

class AnimationControl;
class IAnimationControl;
class IAnimationWait;
class UISystem;

/// A screen, popup or panel: the root of a template that the layers open and close.
///
/// Its life: `InitRelativeView`, `InitUI`, then in its first frame `StartView`, `UpdateView` in every frame,
/// `OnDispose`. A closed one may be kept and started again. Derived classes call `StartView` and `UpdateView`
/// from their callbacks.
class View : public engine::Component, public IEventReceiver, public IEventSender {
public:
    // Set in the template.
    std::string ViewName;                            ///< in the flow data
    engine::Handle<AnimationControl> UIAnimationIn;  ///< plays when it starts
    engine::Handle<AnimationControl> UIAnimationOut;
    engine::Handle<AnimationControl> UIAnimationIdle;  ///< after the first one
    float CacheTime = 0;  ///< seconds for which it is kept when closed; 0: not at all, -1: for good

    /// Its kind, by which others find it: "Screen_WorldMapView".
    virtual std::string_view TypeName() const { return info().name; }

    // --- Ways to other screens, by the flow data; true when one was gone -----------------------------------

    virtual bool GoBack();
    virtual bool GoBackHistory();
    virtual bool GoNext();
    virtual bool GoTop();
    virtual bool GoBackground();
    virtual bool Result(std::string_view name);
    virtual bool Action(std::string_view name);  ///< runs the script of that name

    // --- Its life ------------------------------------------------------------------------------------------

    virtual void InitUI();
    virtual void StartView();
    virtual void UpdateView();
    virtual void OnDispose();
    virtual void OnActive();  ///< it is on top again
    virtual void OnDeactive();
    virtual void OnOSBackKey() {}
    /// Starts a routine that ends with the screen.
    virtual engine::RoutineHandle RunRoutine(engine::Routine routine) { return start(std::move(routine)); }
    /// Links the screens and widgets inside of it with the nearest screen above them.
    void InitRelativeView();
    void DisposeView();  ///< the active screens inside first
    void UpdateAnimation();

    // --- Animations ----------------------------------------------------------------------------------------

    /// The animation to wait for; none when nothing plays.
    virtual engine::Handle<AnimationControl> PlayOutAnimation();
    /// Plays it with the input blocked, where the view manager says so.
    virtual void PlayAndBlockEvent(engine::Handle<AnimationControl> animation);
    virtual const IAnimationWait* GetAnimationWait() const;  ///< the way in or out; null when there is none

    // --- Queries -------------------------------------------------------------------------------------------

    virtual const std::string& GetViewName() const { return ViewName; }
    const std::string& GetPath() const { return viewPath; }
    void SetPath(std::string path) { viewPath = std::move(path); }
    const Parameters& GetData() const { return viewData; }
    void SetData(Parameters data) { viewData = std::move(data); }
    virtual ViewLayerType GetLayerType() const { return layerType; }
    void SetLayerType(ViewLayerType layer) { layerType = layer; }
    virtual engine::List<std::string> GetHistory() const;
    virtual bool HasOSBackKeyButton() const;  ///< one of its buttons answers the back key
    virtual UI::Controller* GetController() const { return Controller.get(); }
    virtual IEventReceiver* GetEventReceiver() { return this; }
    virtual DataBindContext* GetDataBindContext() { return &dataBindContext; }
    virtual engine::Handle<View> GetCurrentView(ViewLayerType layer) const;
    virtual engine::Handle<View> GetParentView() const { return parent; }
    virtual int GetChildViewCount() const { return childrens.size(); }
    virtual engine::Handle<View> GetChildView(int index) const { return childrens[index]; }
    UISystem& GetSystem() const;

    /// Through that camera of the view manager's; without it the screen lies over everything.
    void RenderInUICamera(bool inCamera, int camera);

    bool OnEvent(const UIEvent&) override { return false; }

protected:
    std::unique_ptr<UI::Controller> Controller;  ///< made by the derived class, if it has one
    Parameters viewData;

private:
    friend class ViewManager;
    enum class EAnimationState : std::int32_t { AnimIn = 0, AnimIdle = 1, None = 2, AnimOut = 3, End = 4 };

    bool ChangeTo(std::string_view key);
    bool OpenIn(ViewLayerType layer, std::string_view key);
    void WaitForAnimation(engine::Handle<AnimationControl> animation);
    void OnInOutFinish(IAnimationControl& animation);
    void OnAnimationFinish(IAnimationControl& animation);
    engine::List<engine::Handle<View>> ActiveViewsInside() const;

    std::string viewPath;
    float cacheTimer = 0;  ///< seconds left in the cache; -1: for good
    ViewLayerType layerType = ViewLayerType::None;
    engine::Handle<View> parent;
    engine::List<engine::Handle<View>> childrens;
    DataBindContext dataBindContext{*this};
    engine::Handle<AnimationControl> currentInOutAnim;
    engine::List<engine::Handle<AnimationControl>> playingAnimations;
    EAnimationState currentAnimationState = EAnimationState::AnimIn;
};

}  // namespace Wrenkit::UI
