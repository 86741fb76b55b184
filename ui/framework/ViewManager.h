#pragma once

#include <string>
#include <string_view>

#include "engine/base/List.h"
#include "engine/base/OrderedMap.h"
#include "engine/object/Component.h"
#include "ui/framework/Parameters.h"
#include "ui/framework/UIEvent.h"
#include "ui/framework/ViewLayer.h"
#include "ui/framework/ViewLayerType.h"
#include "ui/framework/ViewObject.h"

namespace engine {
class Camera;
}

namespace Wrenkit::UI {

class BlockView;
class Message;
class Question;
class View;
class ViewFlowData;

/// Hears of every screen that opens or closes.
class IViewStateListenser {
public:
    virtual ~IViewStateListenser() = default;
    virtual void OnPushView(View& view) = 0;
    virtual void OnPopView(View& view) = 0;  ///< also for the one that a change replaces; before it happens
    virtual void OnChangeView(View& view) = 0;
    virtual void OnRemoveView(View& view) = 0;
};

/// Opens, replaces and closes all screens. It stands in the first scene and holds the layers below its
/// object.
///
/// A screen's path names its template: "UI/Popup_Log/Popup_Log", or with "bundle/" before it one that lies in
/// a bundle. What can't be loaded opens nothing.
class ViewManager : public engine::Component, public IEventReceiver {
public:
    /// None before its first frame.
    static engine::Handle<ViewManager> GetInstance();

    // Set in the scene.
    engine::List<engine::Handle<engine::Camera>> UICamera;  ///< of the background, and of all else
    engine::Handle<engine::Camera> MainUICamera;            ///< of the game's own screens
    engine::Handle<ViewFlowData> FlowData;                  ///< may be missing
    int CanvasScaleWidth = 1280;  ///< the screen for which the blocking panels are made
    int CanvasScaleHeight = 800;

    // --- Opening and closing -------------------------------------------------------------------------------

    engine::Handle<View> PushView(const std::string& path, ViewLayerType layer, Parameters parameters = {});
    engine::Handle<View> ChangeView(const std::string& path, ViewLayerType layer, Parameters parameters = {});
    void PopView(ViewLayerType layer);
    void PopAllView(ViewLayerType layer);
    /// Until a screen of that class is on top, or none is left.
    void PopToView(std::string_view type, ViewLayerType layer);
    /// Closes it, but only if it is the top one.
    void PopToView(View& view, ViewLayerType layer);
    void RemoveView(View& view, ViewLayerType layer);
    bool GoBackHistory(ViewLayerType layer) { return GetViewLayer(layer)->GoBackHistory(); }
    void RemoveLastHistory(ViewLayerType layer) { GetViewLayer(layer)->RemoveLastHistory(); }

    /// A box with a text and its answers; none when the path leads to something else.
    engine::Handle<Question> PushQuestion(const std::string& messageKey, ViewLayerType layer,
                                          const std::string& path, Parameters parameters = {});
    engine::Handle<Message> PushMessage(const std::string& messageKey, ViewLayerType layer,
                                        const std::string& path, Parameters parameters = {});

    /// A further layer, in front of all others: its place is the number of those before it.
    void AddNewViewLayer(std::string name) { AddNewViewLayer(ViewLayerType::Count, std::move(name)); }
    void AddNewViewLayer(ViewLayerType type) { AddNewViewLayer(type, std::string(NameOf(type))); }

    // --- Queries -------------------------------------------------------------------------------------------

    engine::Handle<ViewLayer> GetViewLayer(ViewLayerType layer) const { return viewLayers[int(layer)]; }
    engine::Handle<View> GetCurrentView(ViewLayerType layer) const;
    int GetViewCount(ViewLayerType layer) const { return GetViewLayer(layer)->GetViewCount(); }
    engine::Handle<View> GetView(std::string_view type, ViewLayerType layer) const;
    /// By its place, 0 is the top one.
    engine::Handle<View> GetView(int position, ViewLayerType layer) const;
    /// The one right below it.
    engine::Handle<View> GetNearestView(const View& view, ViewLayerType layer) const;
    /// The same as screens of that kind. None when it is of another: a question may lie over any of them.
    template <class Kind>
    engine::Handle<Kind> GetCurrentViewAs(ViewLayerType layer) const {
        return GetCurrentView(layer).template as<Kind>();
    }
    template <class Kind>
    engine::Handle<Kind> GetNearestViewAs(const View& view, ViewLayerType layer) const {
        return GetNearestView(view, layer).template as<Kind>();
    }
    engine::List<std::string> GetHistory(ViewLayerType layer) const {
        return GetViewLayer(layer)->GetHistory();
    }

    std::string GetFlowData(std::string_view viewName, std::string_view key) const;
    engine::List<std::string> GetAction(std::string_view viewName, std::string_view key) const;
    bool CanBack(std::string_view viewName) const;

    // --- Blocking touches ----------------------------------------------------------------------------------

    void BlockEvent(bool block);
    void BlockEventForAction(bool block);  ///< the same for scripts, which `IsBlockEvent` doesn't tell
    bool IsBlockEvent() const { return isBlockEvent; }
    void EnableTutorialView(bool shown);
    void BlockEventForTutorial(bool block);
    bool IsBlockEventForTutorial() const { return isTutorialBlockEvent; }
    void BlockEventForTutorialAnimation(bool block);

    void EnableOSBackKey(bool on) { enableOSBackKey = on; }
    bool IsEnableOSBackKey() const { return enableOSBackKey; }
    void EnableBlockUIOnAnimation(bool on) { blockUIOnAnimation = on; }
    bool IsBlockUIOnAnimation() const { return blockUIOnAnimation; }
    void SetTutorialRun(bool runs) { isTutorialRun = runs; }
    bool IsTutorialRun() const { return isTutorialRun; }

    int GetNumberTutorialLayer() const { return tutorialLayer.size(); }
    const ViewObject& GetTutorialLayer(int index) const { return tutorialLayer[index]; }

    // --- Listeners -----------------------------------------------------------------------------------------

    void AddViewStateListener(IViewStateListenser& listener);  ///< one that is there already becomes the last
    void RemoveViewStateListener(IViewStateListenser& listener) { viewStateListener.remove(&listener); }

    /// To the top screen of each layer, from the front to the back, until one has done with it. Screens
    /// inside of a screen come first.
    bool OnEvent(const UIEvent& event) override;

    // --- Templates and closed screens ----------------------------------------------------------------------

    /// Makes a screen ahead of its first use and keeps it closed.
    void PreloadView(const std::string& path, Parameters parameters = {});
    void CacheAllViewTemplate();
    void ClearCacheViewTemplate() { cacheViewTemplate.clear(); }
    engine::Handle<engine::SceneObject> LoadViewTemplate(const std::string& path);
    /// Ends a screen, or puts it aside as its `CacheTime` says; `forceCache` always keeps it.
    void DisposeView(View& view, bool forceCache);

    engine::Handle<View> GetCacheViewInstance(const std::string& path);  ///< takes it out; may be none

    // For the layers.
    engine::Handle<View> TakeView(const std::string& path, bool& isReused);  ///< kept or made; may be none
    void StartNextFrame(engine::Handle<View> view);

    void created() override;
    void started() override;
    void frame() override;
    void destroyed() override;

private:
    void AddNewViewLayer(ViewLayerType type, std::string name);
    engine::Handle<BlockView> AddBlockLayer(ViewLayerType layer);
    void AddTutorialLayers(BlockView& panel);
    void ShowBlockLayer(ViewLayerType layer, bool shown);
    void FollowAction();
    void DropExpired();
    engine::Routine StartLater(engine::Handle<View> view);
    engine::Routine PutAside(engine::Handle<View> view);
    void Tell(void (IViewStateListenser::*told)(View&), const engine::Handle<View>& view);
    template <class Kind>
    engine::Handle<Kind> PushBox(const char* kind, const std::string& messageKey, ViewLayerType layer,
                                 const std::string& path, Parameters parameters);

    engine::List<engine::Handle<ViewLayer>> viewLayers;  ///< by type
    engine::List<ViewObject> tutorialLayer;
    bool isBlockEvent = false;
    bool isActionBlockEvent = false;  ///< a script holds the input
    bool isTutorialBlockEvent = false;
    bool enableOSBackKey = true;
    bool blockUIOnAnimation = false;
    bool isTutorialRun = false;
    engine::List<IViewStateListenser*> viewStateListener;
    /// Also what could not be loaded, so that it is tried once.
    engine::OrderedMap<std::string, engine::Handle<engine::SceneObject>> cacheViewTemplate;
    engine::OrderedMap<std::string, engine::Handle<View>> cacheViewInstance;  ///< one for each path
    engine::Handle<engine::SceneObject> cacheViewParent;
};

}  // namespace Wrenkit::UI
