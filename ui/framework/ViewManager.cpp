/*
 * Keeps one stack of screens per layer and decides how each screen comes to life and where it goes
 * when closed. Startup builds the layers in enum order, since a layer is found by its value as an
 * index, and puts invisible panels into three of them that swallow touches while active. Opening
 * takes a kept instance or copies a cached template; closing destroys the screen or parks it by
 * path in the instance cache. Each frame advances the running script, sweeps that cache and then
 * updates the event manager, while incoming events walk the layers from front to back.
 */
#include "ui/framework/ViewManager.h"

#include <algorithm>
#include <array>

#include "engine/assets/Assets.h"
#include "engine/base/Text.h"
#include "engine/drawing/Camera.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "ui/framework/EventManager.h"
#include "ui/framework/LocalizationSystem.h"
#include "ui/framework/ResourceSystem.h"
#include "ui/framework/UIUtilities.h"
#include "ui/framework/ViewFlowData.h"
#include "ui/framework/ViewKinds.h"
#include "ui/framework/script/Action.h"

namespace Wrenkit::UI {

using engine::Handle;
using engine::List;
using engine::SceneObject;

namespace {

struct Instance {
    Handle<ViewManager> manager;
};

// The position is the enum value, so this order must follow ViewLayerType. A new layer without a
// name here still compiles and leaves an empty entry at the end.
constexpr std::array<std::string_view, int(ViewLayerType::Count)> kLayerNames = {
    "Background", "Main",          "Navigation", "Top",    "Topmost",
    "Tutorial",   "TutorialBlock", "BlockEvent", "Highest"};

// A marker in cacheTimer, not a duration. A screen whose own CacheTime is -1 is kept for good in
// the same way.
constexpr float kKeepForGood = -1;

}  // namespace

std::string_view NameOf(ViewLayerType layer) {
    // at() throws for values outside the table: Count is 9, one past the end, and None turns from
    // -1 into a huge index.
    return kLayerNames.at(std::size_t(layer));
}

ViewLayerType GetLayerTypeByString(std::string_view name) {
    for (std::size_t i = 0; i < kLayerNames.size(); ++i) {
        if (kLayerNames[i] == name) return ViewLayerType(i);
    }
    return ViewLayerType::Main;
}

Handle<ViewManager> ViewManager::GetInstance() {
    return engine::sessionState<Instance>().manager;
}

// --- Start -------------------------------------------------------------------------------------------------

void ViewManager::created() {
    // Closed and preloaded screens hang below this object, and TakeView() makes its copies there.
    cacheViewParent = engine::create("_Cache", object());
}

// The order matters: layers must exist before panels can be pushed into them, panels before they
// can be switched, and all of it before the start view opens.
void ViewManager::started() {
    engine::sessionState<Instance>().manager = this;
    EventManager::GetInstance().RegisterEventReceiver(*this);
    // GetViewLayer() uses the enum value as an index into viewLayers, so these must be added first
    // and without gaps: Background at 0 up to Highest at 8.
    for (int layer = 0; layer < int(ViewLayerType::Count); ++layer) AddNewViewLayer(ViewLayerType(layer));
    const Handle<BlockView> tutorialPanel = AddBlockLayer(ViewLayerType::Tutorial);
    AddBlockLayer(ViewLayerType::TutorialBlock);
    AddBlockLayer(ViewLayerType::BlockEvent);
    // The tutorial panel is shown from the start but lets touches through. The other two panels
    // stay inactive until something blocks.
    EnableTutorialView(true);
    BlockEventForTutorial(false);
    AddTutorialLayers(*tutorialPanel);
    if (FlowData && !FlowData->GetStartView().empty()) {
        PushView(FlowData->GetStartView(), FlowData->GetStartLayerType());
    }
}

// Lookup goes by the place in viewLayers, not by layerType. The first layer added by name after
// startup carries Count, which is 9, and also lands at index 9.
void ViewManager::AddNewViewLayer(ViewLayerType type, std::string name) {
    const Handle<ViewLayer> layer = engine::create(std::move(name), object())->add<ViewLayer>();
    layer->layerType = type;
    viewLayers.add(layer);
}

// Builds a full-screen panel whose image is transparent but can take touches. It is pushed as an
// ordinary view, so ShowBlockLayer() can find it as the top of its layer, and it is left inactive.
Handle<BlockView> ViewManager::AddBlockLayer(ViewLayerType layer) {
    const Handle<SceneObject> panel = engine::create("BlockLayer", object());
    const Handle<engine::Canvas> canvas = panel->add<engine::Canvas>();
    canvas->setMode(engine::CanvasMode::Overlay);
    canvas->setScale({.reference = {float(CanvasScaleWidth), float(CanvasScaleHeight)}});
    const Handle<BlockView> view = panel->add<BlockView>();
    view->RaycastImage = engine::create("RaycastImage", panel);
    const Handle<engine::Image> image = view->RaycastImage->add<engine::Image>();
    image->color = engine::Color::clear();
    UIUtilities::StretchRectTransform(*view->RaycastImage);
    GetViewLayer(layer)->PushView(*view);
    panel->setActive(false);
    return view;
}

void ViewManager::AddTutorialLayers(BlockView& panel) {
    constexpr int kTutorialLayers = 3;
    for (int i = 0; i < kTutorialLayers; ++i) {
        const Handle<SceneObject> layer = engine::create("Layer " + std::to_string(i), panel.object());
        layer->add<engine::Box>();
        UIUtilities::StretchRectTransform(*layer);
        tutorialLayer.add(ViewObject(layer));
    }
    // Index 1 exists only with two or more cameras. Otherwise the panel keeps the overlay mode
    // that AddBlockLayer() gave it.
    if (UICamera.size() > 1) panel.RenderInUICamera(true, 1);
}

void ViewManager::destroyed() {
    EventManager::GetInstance().UnRegisterEventReceiver(*this);
}

// --- Opening and closing -----------------------------------------------------------------------------------

void ViewManager::Tell(void (IViewStateListenser::*told)(View&), const Handle<View>& view) {
    // Empty when a screen could not be opened or the layer had none; then there is nothing to
    // tell.
    if (!view) return;
    // The loop runs over a list of its own, so a listener may add or remove listeners during the
    // call. One removed meanwhile is still called in this round.
    const List<IViewStateListenser*> listeners = viewStateListener;
    for (IViewStateListenser* listener : listeners) (listener->*told)(*view);
}

// Only the pointer is stored. The listener stays owned by its caller and must be removed before it
// dies.
void ViewManager::AddViewStateListener(IViewStateListenser& listener) {
    viewStateListener.remove(&listener);
    viewStateListener.add(&listener);
}

Handle<View> ViewManager::PushView(const std::string& path, ViewLayerType layer, Parameters parameters) {
    const Handle<View> view = GetViewLayer(layer)->PushView(path, std::move(parameters));
    Tell(&IViewStateListenser::OnPushView, view);
    return view;
}

Handle<View> ViewManager::ChangeView(const std::string& path, ViewLayerType layer, Parameters parameters) {
    // Listeners receive a reference, so the old screen has to be announced while it still exists.
    Tell(&IViewStateListenser::OnPopView, GetCurrentView(layer));
    const Handle<View> view = GetViewLayer(layer)->ChangeView(path, std::move(parameters));
    Tell(&IViewStateListenser::OnChangeView, view);
    return view;
}

void ViewManager::PopView(ViewLayerType layer) {
    Tell(&IViewStateListenser::OnPopView, GetCurrentView(layer));
    GetViewLayer(layer)->PopView();
}

// Pops one at a time through PopView(), so that listeners hear of each screen, the top one first.
void ViewManager::PopAllView(ViewLayerType layer) {
    while (GetViewCount(layer) > 0) PopView(layer);
}

// With Popup, Shop and Home from the top down, asking for "Shop" closes only Popup. A type that
// isn't in the layer empties it.
void ViewManager::PopToView(std::string_view type, ViewLayerType layer) {
    while (GetViewCount(layer) > 0) {
        const Handle<View> view = GetCurrentView(layer);
        // The class name must match exactly. An entry whose screen is gone has an empty handle,
        // never matches and is popped as well.
        if (view && view->TypeName() == type) return;
        PopView(layer);
    }
}

void ViewManager::PopToView(View& view, ViewLayerType layer) {
    if (GetCurrentView(layer).get() == &view) PopView(layer);
}

void ViewManager::RemoveView(View& view, ViewLayerType layer) {
    // Checked first, so that listeners don't hear of the removal of a screen that isn't in this
    // layer.
    if (GetViewLayer(layer)->GetViewIndex(view) < 0) return;
    Tell(&IViewStateListenser::OnRemoveView, view);
    GetViewLayer(layer)->RemoveView(view);
}

// The cast to Kind decides whether the screen fits; the kind string only serves the log text.
template <class Kind>
Handle<Kind> ViewManager::PushBox(const char* kind, const std::string& messageKey, ViewLayerType layer,
                                  const std::string& path, Parameters parameters) {
    if (path.empty()) return nullptr;
    const Handle<View> view = GetViewLayer(layer)->PushView(path, std::move(parameters));
    if (!view) return nullptr;
    const Handle<Kind> box = view.as<Kind>();
    if (!box) {
        engine::log::error(std::string(kind) + " '" + path + "' must inherit " + kind);
        // The screen was already opened before its class could be checked, so it is taken off
        // again.
        GetViewLayer(layer)->PopView();
        return nullptr;
    }
    // The caller passes a key, not the text. What it resolves to is stored under "message" in the
    // data context of the box.
    box->GetDataBindContext()->Set("message", LOC::GetText(messageKey));
    return box;
}

Handle<Question> ViewManager::PushQuestion(const std::string& messageKey, ViewLayerType layer,
                                           const std::string& path, Parameters parameters) {
    return PushBox<Question>("Question", messageKey, layer, path, std::move(parameters));
}

Handle<Message> ViewManager::PushMessage(const std::string& messageKey, ViewLayerType layer,
                                         const std::string& path, Parameters parameters) {
    return PushBox<Message>("Message", messageKey, layer, path, std::move(parameters));
}

// --- Queries -----------------------------------------------------------------------------------------------

Handle<View> ViewManager::GetCurrentView(ViewLayerType layer) const {
    return GetViewLayer(layer)->GetCurrentView();
}

Handle<View> ViewManager::GetView(std::string_view type, ViewLayerType layer) const {
    return GetViewLayer(layer)->GetView(type);
}

Handle<View> ViewManager::GetView(int position, ViewLayerType layer) const {
    return GetViewLayer(layer)->GetView(position);
}

Handle<View> ViewManager::GetNearestView(const View& view, ViewLayerType layer) const {
    // Place 0 is the top, so the next one below is index + 1. In a layer of three, place 1 gives
    // 2, and place 2 gives 3, which is out of range. A view that isn't here has -1, which becomes
    // 0 and fails the first test.
    const int below = GetViewLayer(layer)->GetViewIndex(view) + 1;
    return below > 0 && below < GetViewCount(layer) ? GetView(below, layer) : nullptr;
}

// An empty result may mean no flow data, an unknown view or an empty value; callers can't tell
// these apart.
std::string ViewManager::GetFlowData(std::string_view viewName, std::string_view key) const {
    const engine::Shared<ViewData> data = FlowData ? FlowData->GetView(viewName) : nullptr;
    return data ? data->GetValue(key) : std::string();
}

List<std::string> ViewManager::GetAction(std::string_view viewName, std::string_view key) const {
    const engine::Shared<ViewData> data = FlowData ? FlowData->GetView(viewName) : nullptr;
    return data ? data->GetListValue(key) : List<std::string>();
}

bool ViewManager::CanBack(std::string_view viewName) const {
    const engine::Shared<ViewData> data = FlowData ? FlowData->GetView(viewName) : nullptr;
    // A view without flow data may go back; only an entry can forbid it.
    return !data || data->CanBack;
}

// --- Blocking touches --------------------------------------------------------------------------------------

void ViewManager::ShowBlockLayer(ViewLayerType layer, bool shown) {
    // Switches whatever is on top of the layer, so nothing else should lie above the panel in a
    // blocking layer.
    if (const Handle<View> panel = GetCurrentView(layer)) panel->object().setActive(shown);
}

void ViewManager::BlockEvent(bool block) {
    ShowBlockLayer(ViewLayerType::BlockEvent, block);
    // While this is set, FollowAction() leaves the panel alone. After it is cleared, a script that
    // still runs applies its own state in the next frame.
    isBlockEvent = block;
}

void ViewManager::BlockEventForAction(bool block) {
    ShowBlockLayer(ViewLayerType::BlockEvent, block);
}

void ViewManager::EnableTutorialView(bool shown) {
    ShowBlockLayer(ViewLayerType::Tutorial, shown);
}

void ViewManager::BlockEventForTutorial(bool block) {
    const Handle<BlockView> panel = GetCurrentView(ViewLayerType::Tutorial).as<BlockView>();
    // Here the panel stays active and only its image stops or starts taking touches, so the
    // tutorial layers on it remain visible.
    if (panel) panel->RaycastImage->component<engine::Image>()->takesTouches = block;
    isTutorialBlockEvent = block;
}

void ViewManager::BlockEventForTutorialAnimation(bool block) {
    ShowBlockLayer(ViewLayerType::TutorialBlock, block);
}

// --- Events ------------------------------------------------------------------------------------------------

namespace {

// Depth first: children in index order, each with its own children before itself, then the view's
// own receiver. The first that returns true ends the search, and an inactive child is skipped with
// all below it.
bool ForwardEventToView(View& view, const UIEvent& event) {
    for (int i = 0; i < view.GetChildViewCount(); ++i) {
        const Handle<View> child = view.GetChildView(i);
        if (child && child->isActiveAndEnabled() && ForwardEventToView(*child, event)) return true;
    }
    IEventReceiver* receiver = view.GetEventReceiver();
    return receiver && receiver->OnEvent(event);
}

}  // namespace

bool ViewManager::OnEvent(const UIEvent& event) {
    for (int layer = viewLayers.size() - 1; layer >= 0; --layer) {
        const Handle<View> view = viewLayers[layer]->GetCurrentView();
        // Only the top screen of a layer is asked. If it declines, the event goes to the next
        // layer, not to the screen beneath it. Inactive ones, such as a hidden blocking panel, are
        // passed over.
        if (view && view->isActiveAndEnabled() && ForwardEventToView(*view, event)) return true;
    }
    return false;
}

// --- Each frame --------------------------------------------------------------------------------------------

void ViewManager::frame() {
    // Scripts go first, so a block they set or lift is in place before the event manager updates.
    FollowAction();
    DropExpired();
    EventManager::GetInstance().Update();
}

/// The input stands still while a script runs, unless somebody else holds it.
void ViewManager::FollowAction() {
    Action::Action& action = Action::Action::GetInstance();
    action.UpdateAction();
    // Returns if BlockEvent() holds the input, or if no script runs and none has left a block.
    // When a blocking script ends, isActionBlockEvent is still true, so one more pass gets through
    // and lifts the block.
    if (isBlockEvent || (!action.IsRun() && !isActionBlockEvent)) return;
    isActionBlockEvent = action.IsRun() && action.IsBlockEvent();
    BlockEventForAction(isActionBlockEvent);
}

void ViewManager::DropExpired() {
    // Paths are collected first, because removing entries inside the loop would disturb the map
    // being walked.
    List<std::string> expired;  // none in nearly every frame
    for (const auto& [path, view] : cacheViewInstance) {
        if (!view || (view->cacheTimer <= 0 && view->cacheTimer != kKeepForGood)) {
            expired.add(path);
        } else if (view->cacheTimer > 0) {
            // Stopping at 0 keeps a countdown from ever landing on the -1 marker. With 0.01 left
            // and a frame of 0.016 the timer becomes 0, and the screen is dropped in the next
            // frame.
            view->cacheTimer = std::max(view->cacheTimer - engine::clock().deltaTime(), 0.0f);
        }
    }
    for (const std::string& path : expired) {
        const Handle<View> view = cacheViewInstance.get(path);
        cacheViewInstance.remove(path);
        // An entry whose screen was already destroyed elsewhere only needs to leave the map.
        if (view) engine::destroy(Handle<SceneObject>(view->object()));
    }
}

// --- Templates and closed screens --------------------------------------------------------------------------

namespace {

/// "shop/Page": through the framework's resource system, which the game may not have.
Handle<SceneObject> LoadFromBundle(const std::string& name) {
    const Handle<ResourceSystem> resources = ResourceSystem::Instance();
    return resources ? resources->Load<SceneObject>(name) : engine::loadFrom<SceneObject>("", name);
}

}  // namespace

Handle<SceneObject> ViewManager::LoadViewTemplate(const std::string& path) {
    const Handle<SceneObject>* known = cacheViewTemplate.find(path);
    // A handle with an id that tests false was loaded once and has gone since, so it is loaded
    // anew. An id of 0 means that loading failed, and that empty result is returned without
    // another try.
    const bool wasUnloaded = known && known->id() != 0 && !*known;
    if (known && !wasUnloaded) return *known;
    constexpr std::string_view kInBundle = "bundle/";
    return cacheViewTemplate.set(path, path.starts_with(kInBundle)
                                           ? LoadFromBundle(engine::replaceAll(path, kInBundle, ""))
                                           : engine::load<SceneObject>(path));
}

void ViewManager::CacheAllViewTemplate() {
    if (!FlowData) return;
    // Clearing first also forgets failed loads, so each listed path is really tried again.
    ClearCacheViewTemplate();
    for (const engine::Shared<ViewData>& view : FlowData->views) LoadViewTemplate(view->Path);
}

Handle<View> ViewManager::GetCacheViewInstance(const std::string& path) {
    const Handle<View> kept = cacheViewInstance.get(path);
    // Taken out so that the same instance can't be opened twice and DropExpired() no longer counts
    // it down.
    cacheViewInstance.remove(path);
    return kept;
}

// Prefers the kept instance and copies the template only if there is none or it has been destroyed
// meanwhile. isReused tells the caller which of the two it got.
Handle<View> ViewManager::TakeView(const std::string& path, bool& isReused) {
    const Handle<View> kept = GetCacheViewInstance(path);
    isReused = bool(kept);
    if (kept) return kept;
    const Handle<SceneObject> made = engine::world().copy(LoadViewTemplate(path), cacheViewParent);
    const Handle<View> view = made ? made->component<View>() : nullptr;
    if (made && !view) engine::destroy(made);  // no screen at all
    return view;
}

void ViewManager::DisposeView(View& view, bool forceCache) {
    // The call below may end the screen itself, so a handle is taken first and tested before the
    // view is touched again.
    const Handle<View> handle = view;
    view.DisposeView();
    if (!handle) return;
    if (view.CacheTime == 0 && !forceCache) return engine::destroy(Handle<SceneObject>(view.object()));
    // A CacheTime of 30 gives DropExpired() 30 seconds to count down, while forceCache keeps even
    // a screen whose CacheTime is 0.
    view.cacheTimer = forceCache ? kKeepForGood : view.CacheTime;
    view.object().setActive(false);
    view.object().setParent(cacheViewParent);
    const Handle<View> displaced = cacheViewInstance.get(view.GetPath());
    // There is one place per path, so an older instance closed earlier gives way. The comparison
    // spares a screen that is already kept and is disposed of again.
    if (displaced && displaced != handle) engine::destroy(Handle<SceneObject>(displaced->object()));
    cacheViewInstance.set(view.GetPath(), handle);
}

void ViewManager::StartNextFrame(Handle<View> view) {
    start(StartLater(view));
}

// The handle is passed by value, because the routine outlives the call and the screen may be
// destroyed while it waits.
engine::Routine ViewManager::StartLater(Handle<View> view) {
    co_await engine::nextFrame();
    // It may have been closed again, or another full screen was opened above it in the same moment.
    const ViewLayerType layer = view ? view->GetLayerType() : ViewLayerType::None;
    // None must be ruled out before GetViewLayer(), since its value of -1 is no valid index.
    if (layer == ViewLayerType::None || GetViewLayer(layer)->GetViewIndex(*view) < 0) co_return;
    // If A and then B are opened in Main within one frame, only B starts here. In the other layers
    // a covered screen starts too.
    if (layer != ViewLayerType::Main || GetCurrentView(layer) == view) view->StartView();
}

void ViewManager::PreloadView(const std::string& path, Parameters parameters) {
    bool isReused = false;
    const Handle<View> view = TakeView(path, isReused);
    if (!view) return;
    constexpr int kBehindEverything = -1000;
    // The screen stays active until PutAside() runs, so it is drawn behind the others meanwhile.
    if (const auto canvas = view->object().component<engine::Canvas>()) canvas->order = kBehindEverything;
    view->object().setParent(cacheViewParent);
    // DisposeView() files the screen under this path, so it has to be set before PutAside() gets
    // there.
    view->SetPath(path);
    view->SetData(std::move(parameters));
    // None marks the screen as not opened; PutAside() parks it only if that still holds.
    view->SetLayerType(ViewLayerType::None);
    view->InitUI();
    if (isReused) view->StartView();
    start(PutAside(view));
}

engine::Routine ViewManager::PutAside(Handle<View> view) {
    // Waits for the next frame and then for its end, so the new screen lives through one whole
    // frame before it is switched off.
    co_await engine::nextFrame();
    co_await engine::endOfFrame();
    // Meanwhile it may have been opened, or ended.
    if (view && view->GetLayerType() == ViewLayerType::None) DisposeView(*view, true);
}

DESCRIBE(ViewManager, engine::Component) {
    FIELDS(UICamera, MainUICamera, FlowData, CanvasScaleWidth, CanvasScaleHeight);
}

}  // namespace Wrenkit::UI
