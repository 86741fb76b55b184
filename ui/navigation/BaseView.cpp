/*
 * Ties a screen's life in the view layers to the game's own view below it. InitUI prepares canvas,
 * layer, sorting and cut-outs; StartView hands over the data and shows the game's view; OnDispose
 * hides it and readies the animations for another opening. Hide may first play the animations
 * backwards and finish later, with touches blocked meanwhile. Opening, disposing and a new Hide
 * all begin by cancelling such a pending end, so that it cannot switch off a screen that is in use
 * again.
 */
#include "ui/navigation/BaseView.h"

#include <algorithm>
#include <utility>

#include "engine/assets/Assets.h"
#include "engine/device/Device.h"
#include "engine/object/Describe.h"
#include "engine/object/Layers.h"
#include "engine/object/World.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "ui/dialogs/PopupController.h"
#include "ui/framework/PinToSafeArea.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/View.h"
#include "ui/shells/Shells.h"

namespace QProject {

using Wrenkit::UI::PinToSafeArea;
using Wrenkit::UI::UIEvent;
using Wrenkit::UI::UIEventType;
using Wrenkit::UI::ViewManager;

namespace {

/// How a popup opens unless its template says otherwise.
List<Handle<TweenComponent>> GrowingPanel(const SceneObject& popup) {
    constexpr float kSmall = 0.9f, kSeconds = 0.15f;
    const Handle<SceneObject> panel = popup.findDeep("Panel");
    // A panel that brings a tween of its own keeps it, and none is added beside it. That also
    // stops a second growth from being added to the same panel.
    if (!panel || panel->component<TweenComponent>()) return {};
    const Vector3 size = panel->localScale();
    const Handle<TweenComponent> growth = panel->add<TweenComponent>();
    growth->property = TweenedProperty::Scale;
    // A panel authored at scale 1 grows from 0.9 to 1 in 0.15 s, one at scale 2 from 1.8 to 2.
    // Depth keeps its scale.
    growth->from = {size.x * kSmall, size.y * kSmall, size.z, 0};
    growth->to = {size.x, size.y, size.z, 0};
    growth->duration = kSeconds;
    growth->curve = Curve::easeInOut(0, 0, 1, 1);
    growth->reset();
    return {growth};
}

}  // namespace

// The name comes from the shell registered for the path, so one class can serve many screens.
// InitUI and StartView compare against these names to pick out special screens.
std::string_view BaseView::TypeName() const {
    const Shell* shell = Shells::FindByPath(GetPath());
    return shell ? shell->name : Wrenkit::UI::View::TypeName();
}

Handle<QProject::View> BaseView::QView() {
    // Inactive objects are searched as well, since the game's view may be switched off before it
    // is shown. A miss is not remembered, so the next call looks again.
    if (!dview) dview = object().componentBelow<QProject::View>(Include::Inactive);
    return dview;
}

// --- Opening -----------------------------------------------------------------------------------------------

void BaseView::InitUI() {
    Wrenkit::UI::View::InitUI();
    mainCanvas = object().component<engine::Canvas>();
    // A root without a canvas gets none of the steps below, neither the sorting nor the growing
    // panel.
    if (!mainCanvas) return;
    mainCanvas->camera = ViewManager::GetInstance()->MainUICamera;
    // Loading screens lie over everything else.
    const bool isStatic = TypeName().starts_with("Static_");
    if (!isStatic) mainCanvas->setMode(engine::CanvasMode::Camera);
    // A screen authored for another layer keeps it; only the default one is exchanged.
    if (object().layer() == kLayerDefault) {
        object().setLayer(kLayerUi);
        if (const auto safeArea = object().find("SafeArea")) safeArea->setLayer(kLayerUi);
    }
    SetSortingOrder();
    KeepClearOfCutOuts();
    if (GetLayerType() == ViewLayerType::Topmost && animations.empty()) animations = GrowingPanel(object());
}

/// Canvases inside that sort by themselves keep their place among each other, and lie over the screen.
void BaseView::SetSortingOrder() {
    // The authored orders are read a single time, because the loop below overwrites them. Reading
    // them again would add the shift on top of the earlier one.
    if (!hasChildLayerOrders) {
        hasChildLayerOrders = true;
        for (const auto& canvas : object().componentsBelow<engine::Canvas>(Include::Inactive)) {
            const bool sortsItself = canvas != mainCanvas && canvas->isEnabled() && canvas->overridesOrder;
            if (sortsItself) childLayerOrders.push_back({canvas, canvas->order});
        }
    }
    if (childLayerOrders.empty()) return;
    const auto [lowest, highest] = std::ranges::minmax(childLayerOrders, {}, &ChildOrder::order);
    // For children authored at 3 and 5 in a screen at 10, room is 2 and they end at 15 and 17.
    // When the screen moves to 20 they become 25 and 27, whatever they were before.
    const int room = highest.order - lowest.order;
    for (const ChildOrder& child : childLayerOrders) {
        if (!child.canvas) continue;
        child.canvas->drawLayer = 0;
        child.canvas->order = room + child.order + mainCanvas->order;
    }
}

void BaseView::KeepClearOfCutOuts() {
    const Handle<SceneObject> content = object().find("SafeArea");
    const Rect area = device().safeArea();
    // Only the horizontal direction counts: on a screen 2400 wide, an area starting at 100 or one
    // 2300 wide means a cut-out, while a strip missing at the top alone does not.
    const bool hasCutOut = area.x > 0 || area.width < float(device().screenWidth());
    if (!content || !hasCutOut) return;
    content->getOrAdd<PinToSafeArea>()->Enable = true;
    constexpr const char* kOutside = "OutSide";  // fills the room beside the content
    // An object of this name is taken for the filling of an earlier pass, so a screen set up again
    // does not get a second one.
    if (content->find("OutSide(Clone)")) return;
    const Handle<SceneObject> outside = world().copy(load<SceneObject>(kOutside), content);
    if (outside) outside->moveToBack();
}

void BaseView::StartView() {
    // Cancelling comes first: the end of a Hide still under way would otherwise switch the screen
    // off after it was opened.
    StopHiding();
    PlayBackIn();
    Wrenkit::UI::View::StartView();
    // The map stays below what was opened from it.
    if (GetLayerType() == ViewLayerType::Main && TypeName() != "Screen_WorldMapView") {
        // The children's orders are computed from mainCanvas->order, so they are set anew after
        // the change of layer.
        ViewManager::GetInstance()->GetViewLayer(ViewLayerType::Main)->ChangeViewLayer(*this);
        if (mainCanvas) SetSortingOrder();  // the canvases inside come along
    }
    object().setActive(true);
    if (const auto view = QView()) {
        // Data and title must be in place before Show, which makes use of the view.
        view->SetData(GetData());
        if (GetLayerType() == ViewLayerType::Topmost) KeepTitle(*view);
        view->Show();
    }
}

/// The top bar names the screen below a popup, unless that has a title of its own.
void BaseView::KeepTitle(QProject::View& popup) {
    constexpr int kAsItWas = -2;
    for (int* title : {&popup._localizeTitleId, &popup._localizeTitleIdInEvent}) {
        // A title of 0 becomes -2, while any other value stays, so a second pass changes nothing.
        if (*title == 0) *title = kAsItWas;
    }
}

void BaseView::OpenScreen(const std::string& screen) {
    GUIManager::ShowView(screen);
}

void BaseView::Refresh() {
    if (const auto view = QView()) view->Show();
}

void BaseView::Render() {
    const auto view = QView();
    // A view that is off is not drawn; Refresh, by contrast, shows it whether it was active or
    // not.
    if (view && view->IsActive()) view->Render();
}

bool BaseView::OnEvent(const UIEvent& event) {
    if (event.type == UIEventType::UserEvent) {
        if (event.name == "Render") Render();
        if (event.name == "Refresh") Refresh();
    }
    return Wrenkit::UI::View::OnEvent(event);
}

// --- Closing -----------------------------------------------------------------------------------------------

void BaseView::OnDispose() {
    StopHiding();
    Wrenkit::UI::View::OnDispose();
    object().setActive(false);
    // With the flag cleared, PlayBackIn does nothing at the next opening; the loop below already
    // turns the animations forward.
    hasPlayedOut = false;
    for (const Handle<TweenComponent>& animation : animations) {  // it may be opened again
        if (!animation) continue;
        animation->playForward();
        animation->reset();
    }
    if (const auto view = QView()) {
        view->Hide();
        view->CanPlayIntroAnim = true;
    }
}

void BaseView::OnCloseClick() {
    if (const auto queue = PopupController::Instance()) queue->Pop(0);
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

float BaseView::GetAnimInEndTime() const {
    float end = 0;
    for (const Handle<TweenComponent>& animation : animations) {
        if (animation && animation->isEnabled()) end = std::max(end, animation->delay + animation->duration);
    }
    return end;
}

void BaseView::Hide(std::function<void()> callBack, bool playAnimOut, bool useBackHistory) {
    // A Hide that was still waiting is dropped here, and its callBack with it.
    StopHiding();
    float end = 0;
    if (playAnimOut) {
        for (const Handle<TweenComponent>& animation : animations) {
            if (!animation) continue;
            animation->playBackward();
            hasPlayedOut = true;
            end = std::max(end, animation->delay + animation->duration);
        }
    }
    // The end is 0 when no way out was asked for, when no animation is left or when they take no
    // time. The screen then closes within this call and touches need no blocking.
    if (end == 0) return FinishHiding(callBack, useBackHistory);
    BlockTouches();
    hiding = callAfter(Handle<Object>(object()), end, [this, callBack = std::move(callBack), useBackHistory] {
        StopHiding();
        FinishHiding(callBack, useBackHistory);
    });
}

void BaseView::FinishHiding(const std::function<void()>& callBack, bool useBackHistory) {
    const std::function<void()> kept = callBack;  // the screen may end here
    // Fetched before the close, for the same reason as the copy of the callback: nothing below
    // CloseView reads a member of this object.
    const Handle<QProject::View> view = QView();
    if (useBackHistory) {
        ViewManager::GetInstance()->GetViewLayer(GetLayerType())->CloseView(*this);
    } else {
        object().setActive(false);
    }
    if (view) view->Hide();
    if (kept) kept();
}

void BaseView::BlockTouches() {
    lockView = create("LockView", object());
    const Handle<Image> image = lockView->add<Image>();
    // The image is there for touches only, so it is fully transparent and stretched over the whole
    // screen.
    image->color = Color::clear();
    image->box().stretch();
}

/// Whoever shows or closes the screen meanwhile has the last word.
void BaseView::StopHiding() {
    hiding.stop();
    destroy(lockView);
}

/// Without this, a screen that left with an animation would stay where that took it.
void BaseView::PlayBackIn() {
    // The exchange reads and clears the flag in one go, so the animations are turned forward once
    // for each way out, and not at all after a Hide without animation.
    if (!std::exchange(hasPlayedOut, false)) return;
    for (const Handle<TweenComponent>& animation : animations) {
        if (animation) animation->playForward();
    }
}

DESCRIBE(BaseView, Wrenkit::UI::View) {
    FIELDS(animations);
    OPERATIONS(OnCloseClick, OpenScreen, Refresh);
}

}  // namespace QProject
