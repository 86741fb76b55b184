/*
 * Opens screens, hides what they cover, and leads back from the top one to the one below. ShowView
 * goes by the layer of the shell: full screens may grow out of the world map, popups hide the
 * popup beneath them, and the rest are simply pushed. BackHandle decides whether the player may
 * leave, then BackInner has CloseInner close the top screen and shows the next one. The order of
 * the screens is kept by ViewManager, not here, so the queries ask it afresh and find nothing
 * while there is no manager.
 */
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "flow/battle/TowerInfoView.h"
#include "flow/map/ControlMapHelper.h"
#include "ui/dialogs/BubbleMessage.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/BaseView.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/View.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace QProject {

using Wrenkit::UI::ViewManager;

namespace {

constexpr std::string_view kWorldMap = "Screen_WorldMapView";
constexpr std::string_view kTopBar = "Top_HUDView";

constexpr int kTextBusy = 10714;

Handle<BaseView> TopOf(ViewLayerType layer) {
    const Handle<ViewManager> manager = ViewManager::GetInstance();
    return manager ? manager->GetCurrentViewAs<BaseView>(layer) : nullptr;
}

// Looks in the view's own layer only. The manager is not checked, since a view from TopOf means
// there is one.
Handle<BaseView> Below(const Handle<BaseView>& view) {
    if (!view) return nullptr;
    return ViewManager::GetInstance()->GetNearestViewAs<BaseView>(*view, view->GetLayerType());
}

// None stands for a name without a shell. ShowView then just passes it on, IsLastestView says no,
// and RemoveHistory does nothing.
ViewLayerType LayerOf(std::string_view screen) {
    const Shell* shell = Shells::Find(screen);
    return shell ? shell->layer : ViewLayerType::None;
}

bool IsWorldMap(const Handle<BaseView>& view) {
    return view && view->TypeName() == kWorldMap;
}

/// Back from a battle of that mode, its screen is simply there again.
bool IsSkipShowTransition(std::string_view screen) {
    const SystemState& state = QSystem::instance()->state;
    // CloseInner lowers this count when the tower screen closes onto the map. From 0 it falls to
    // -1, and the next opening may grow out of the map again.
    if (screen == "Screen_TowerInfoView") return TowerInfoView::stackPopup() >= 0;
    if (screen == "Screen_RaidBossView") return state.playedRaidBoss;
    if (screen == "Screen_MissionInfoView") return state.playedFarmMode;
    return false;
}

}  // namespace

// --- Showing -----------------------------------------------------------------------------------------------

void GUIManager::ShowView(std::string_view screen, Parameters parameters) {
    switch (LayerOf(screen)) {
        case ViewLayerType::Main:
            return ShowViewInner(screen, std::move(parameters));
        case ViewLayerType::Topmost:
            return ShowPopupInner(screen, std::move(parameters));
        default:
            return Shells::Show(screen, ShowType::Push, std::move(parameters));
    }
}

void GUIManager::ShowViewInner(std::string_view screen, Parameters parameters) {
    const bool isSkipped = IsSkipShowTransition(screen);
    // Has to be asked before the screen is shown, since afterwards it would be the current one in
    // any case.
    const bool wasCurrent = IsCurrentView(screen);
    Shells::Show(screen, ShowType::Push, std::move(parameters));
    const Handle<BaseView> shown = TopOf(ViewLayerType::Main);
    // A screen that was already in front has only taken its new parameters, with nothing beneath
    // it to hide. If another screen is on top after all, its neighbours are left alone.
    if (wasCurrent || !shown || shown->TypeName() != screen) return;
    const Handle<BaseView> previous = Below(shown);
    const bool leadsBack = screen != kWorldMap;
    const auto complete = [previous, leadsBack] {
        // Runs when the zoom has ended, so the map stays visible around the growing panel until it
        // is covered.
        if (previous) previous->Hide({}, true);
        if (leadsBack) ActiveUGUIUIAction();
    };
    const Handle<View> view = shown->QView();
    // Only a screen opened straight from the map grows out of it. From any other screen, or after
    // a battle that skips the transition, it is there at once.
    const Handle<SceneObject> point =
        view && !isSkipped && IsWorldMap(previous) ? FindPointInWorldMap(screen) : nullptr;
    // A point is only looked for when there is a view, so view can be used here once point is
    // known to be set.
    if (!point || !view->panel) return complete();
    view->IsShowAnimPlaying = true;
    DoAnimShow(view->panel, point->position(), [complete, view] {
        // The previous screen must be hidden even if the new view has gone meanwhile; only the
        // flag needs the view.
        complete();
        if (view) view->IsShowAnimPlaying = false;
    });
}

void GUIManager::ShowPopupInner(std::string_view screen, Parameters parameters) {
    Shells::Show(screen, ShowType::Push, std::move(parameters));
    // Only the popup beneath is hidden. The full screen behind them is not touched, and the first
    // popup has nothing below it.
    if (const Handle<BaseView> below = Below(TopOf(ViewLayerType::Topmost))) below->Hide({}, true);
}

void GUIManager::SetActivePersistent(std::string_view screen, bool isActive) {
    isActive ? Shells::Show(screen, ShowType::Push) : Shells::Hide(screen);
}

void GUIManager::RefreshView(std::string_view screen) {
    if (IsCurrentView(screen)) Shells::Show(screen, ShowType::Change);
}

void GUIManager::ShowPopupRating() {
    ShowPopupInner("Popup_RatingView", {});
}

void GUIManager::HidePopupRating() {
    // Goes straight to BackInner, so neither BlockBack nor a warning of the popup holds it up.
    BackInner(ViewLayerType::Topmost);
}

// --- Closing -----------------------------------------------------------------------------------------------

/// The map stays open; everything else closes.
void GUIManager::HideClosed(Handle<BaseView> view) {
    // After a shrink this runs some frames later than the request to close, so the view may be
    // gone.
    if (!view) return;
    if (const auto content = view->QView()) content->Release();
    const ViewLayerType layer = view->GetLayerType();
    // On any other layer the content is released, but the view is not closed here.
    const bool canClose =
        layer == ViewLayerType::Main || layer == ViewLayerType::Top || layer == ViewLayerType::Topmost;
    if (IsWorldMap(view)) {
        view->Hide({}, true);
    } else if (canClose) {
        ViewManager::GetInstance()->GetViewLayer(layer)->CloseView(*view);
    }
}

/// Answers which screen lies below. An empty layer has nothing to close, and leaves the others alone.
std::string_view GUIManager::CloseInner(ViewLayerType layer) {
    const Handle<BaseView> closed = TopOf(layer);
    if (!closed) return {};
    // Has to be looked up while the closed screen is still in its layer, as the search starts from
    // it.
    const Handle<BaseView> below = Below(closed);
    const std::string_view next = below ? below->TypeName() : std::string_view();
    const auto complete = [closed] {
        // The layer is read before HideClosed, which may take the view away. The full screen
        // behind a popup draws anew, since the popup may have changed what it shows.
        const bool wasPopup = closed && closed->GetLayerType() == ViewLayerType::Topmost;
        HideClosed(closed);
        const Handle<BaseView> main = wasPopup ? TopOf(ViewLayerType::Main) : nullptr;
        if (main && main->object().isActive()) main->Refresh();
    };
    const Handle<View> view = closed->QView();
    if (view) view->SetupHide();
    if (view && layer == ViewLayerType::Main) {
        // ShrinksIntoMap is only tried when the map lies directly below. The tower's count goes
        // down whether the screen shrinks or just closes.
        const bool shrinks = IsWorldMap(below) && ShrinksIntoMap(*closed, complete);
        const bool leavesTower = IsWorldMap(below) && closed->TypeName() == "Screen_TowerInfoView";
        if (leavesTower) --TowerInfoView::stackPopup();
        GuiManager::HideHide();
        // Shrink calls complete at its end. Calling it here too would close the screen before its
        // picture is taken. The caller gets the next screen at once and shows it beneath the
        // shrinking picture.
        if (shrinks) return next;
    }
    complete();
    return next;
}

void GUIManager::BackInner(ViewLayerType layer) {
    const std::string_view next = CloseInner(layer);
    Shells::Show(next, ShowType::Change);
    const Handle<SceneObject> back = next == kWorldMap ? backUGUI() : nullptr;
    if (back) back->setActive(false);
}

void GUIManager::BackHandle(ViewLayerType layer) {
    const Handle<BaseView> popup = TopOf(ViewLayerType::Topmost);
    // With a popup open, going back from the full screen behind it does nothing, and without a
    // message. The two popups named here are the exceptions.
    const bool isBehindPopup = layer == ViewLayerType::Main && popup &&
                               popup->TypeName() != "Popup_ChangeNameView" &&
                               popup->TypeName() != "Popup_PromotionPackView";
    if (isBehindPopup) return;
    if (BlockBack()) return BubbleMessage::Show(QUtil::GetString(kTextBusy));

    // Asked for Topmost with no popup open, this goes on with Main, so the same button works in
    // both places.
    if (!TopOf(layer)) layer = ViewLayerType::Main;  // a close button on a full screen
    const Handle<BaseView> shown = TopOf(layer);
    if (!shown || IsWorldMap(shown)) return;  // nothing lies behind the map
    const Handle<View> view = shown->QView();
    // An empty warning lets the player go at once, CAN_NOT_BACK refuses silently, and any other
    // text becomes the question.
    const std::string warning = view ? view->GetBackWarning() : std::string();
    if (warning == View::CAN_NOT_BACK) return;
    if (warning.empty()) return BackInner(layer);
    // The layer is copied into the answer, because the player replies long after this call has
    // returned. Refusing only hides the box.
    QMessageBox::Show(
        QMessageType::Question, "Notice", warning,
        [layer] {
            QMessageBox::Hide();
            BackInner(layer);
        },
        QMessageBox::Hide);
}

void GUIManager::CloseAllHistory() {
    const Handle<ViewManager> manager = ViewManager::GetInstance();
    if (!manager) return;
    // The map stays as the last full screen, while the other two layers are emptied.
    manager->PopToView(kWorldMap, ViewLayerType::Main);
    manager->PopAllView(ViewLayerType::Top);
    manager->PopAllView(ViewLayerType::Topmost);
    ControlMapHelper::ToggleTopBarBlocker(false);  // a closed screen may have been on its way
    Shells::Hide(kWorldMap);
}

void GUIManager::RemoveHistory(std::string_view screen) {
    const ViewLayerType layer = LayerOf(screen);
    const Handle<ViewManager> manager = ViewManager::GetInstance();
    if (layer == ViewLayerType::None || !manager) return;
    // Takes the screen out wherever it lies in its layer, without SetupHide and without showing
    // another. One that is not open is passed over.
    if (const auto view = manager->GetView(screen, layer)) manager->RemoveView(*view, layer);
}

// --- Queries -----------------------------------------------------------------------------------------------

Handle<View> GUIManager::GetCurrentView() {
    const Handle<BaseView> shown = TopOf(ViewLayerType::Main);
    return shown ? shown->QView() : nullptr;
}

bool GUIManager::IsCurrentView(std::string_view screen) {
    // The order matters: only when IsLastestView holds is it certain that TopOf gives a view to
    // ask.
    return IsLastestView(screen) && TopOf(LayerOf(screen))->object().isActive();
}

bool GUIManager::IsLastestView(std::string_view screen) {
    const ViewLayerType layer = LayerOf(screen);
    const Handle<BaseView> top = layer == ViewLayerType::None ? nullptr : TopOf(layer);
    return top && top->TypeName() == screen;
}

std::string_view GUIManager::GetViewTypeByMissionMode(MissionType mode) {
    return mode == MissionType::RaidBoss_QV2 ? "Screen_RaidBossView" : "Screen_MissionInfoView";
}

bool GUIManager::IsHUBActive() {
    const Handle<ViewManager> manager = ViewManager::GetInstance();
    // Asks whether the bar is open in its layer, not whether it is visible.
    return manager && manager->GetView(kTopBar, ViewLayerType::Top);
}

Handle<SceneObject> GUIManager::backUGUI() {
    // Any missing link, from the manager to the bar's content, gives none, so callers have to
    // check the answer.
    if (!IsHUBActive()) return nullptr;
    const Handle<BaseView> bar =
        ViewManager::GetInstance()->GetView(kTopBar, ViewLayerType::Top).as<BaseView>();
    const Handle<TopPersistentHUD> content = bar ? bar->QView().as<TopPersistentHUD>() : nullptr;
    return content ? content->backUGUI : nullptr;
}

void GUIManager::ActiveUGUIUIAction() {
    if (const auto back = backUGUI()) back->setActive(true);
}

void GUIManager::DeActiveUGUIUIAction(bool forced) {
    // Without forced this does nothing at all.
    const Handle<SceneObject> back = forced ? backUGUI() : nullptr;
    if (back) back->setActive(false);
}

}  // namespace QProject
