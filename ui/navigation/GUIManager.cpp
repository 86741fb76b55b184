/*
 * Turns events from the GameDirector bus into changes of the shared UI state and into screens that
 * open, close or draw anew. Data is written before a screen is shown or redrawn, so that the
 * drawing finds the new values. A redraw is a broadcast through the UI framework's event manager,
 * which BaseView answers for its own game view. InitData makes the state when the game reaches
 * Initialzing, and until then UIState gives null. The loading screen is held directly and follows
 * the changes of game state.
 */
#include "ui/navigation/GUIManager.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/loading/LoadingManager.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/Describe.h"
#include "flow/map/ControlMapHelper.h"
#include "ui/framework/EventManager.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIActionEvent.h"
#include "ui/navigation/SettingViewActionEvent.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/View.h"
#include "ui/navigation/state/LoadingData.h"
#include "ui/navigation/state/PopupDailyRewardsData.h"
#include "ui/screens/MessageBoxPopupOpenEvent.h"

namespace QProject {

namespace {
// Kept for the session and not in the manager, so BlockBack can be read and set even while no
// manager exists.
struct Only {
    Handle<GUIManager> manager;
    bool blockBack = false;
};
}  // namespace

Handle<GUIManager> GUIManager::Instance() {
    return sessionState<Only>().manager;
}

bool& GUIManager::BlockBack() {
    return sessionState<Only>().blockBack;
}

// The bus outlives this object and calls back into it, so each handler added here needs its
// counterpart in destroyed.
void GUIManager::created() {
    sessionState<Only>().manager = this;
    EventManager& events = GameDirector::Events();
    events.AddEventHandler<&GUIManager::Dispatch>(this);
    events.AddEventHandler<&GUIManager::OnGameStateChange>(this);
    events.AddEventHandler<&GUIManager::OnUserDataChange>(this);
    events.AddEventHandler<&GUIManager::OnSettingChange>(this);
    events.AddEventHandler<&GUIManager::OnMessageBoxOpen>(this);
}

void GUIManager::destroyed() {
    EventManager& events = GameDirector::Events();
    events.RemoveEventHandler<&GUIManager::Dispatch>(this);
    events.RemoveEventHandler<&GUIManager::OnGameStateChange>(this);
    events.RemoveEventHandler<&GUIManager::OnUserDataChange>(this);
    events.RemoveEventHandler<&GUIManager::OnSettingChange>(this);
    events.RemoveEventHandler<&GUIManager::OnMessageBoxOpen>(this);
}

// --- What the screens show ---------------------------------------------------------------------------------

Shared<UIState> GUIManager::UIState() {
    const Handle<GUIManager> manager = Instance();
    // Null also when the manager exists but InitData has not run yet.
    return manager ? manager->_uiState : nullptr;
}

bool GUIManager::IsGUIReady() const {
    return _uiState && Wrenkit::UI::ViewManager::GetInstance();
}

void GUIManager::InitData() {
    // A new state replaces the old one as a whole. Whoever still holds the earlier pointer goes on
    // seeing the old data.
    _uiState = Shared<QProject::UIState>::make();
    _uiState->PopupDailyRewardsData->Configs = ConfigManager::instance().configDailyBonus();
}

void GUIManager::Render() {
    // Type and name have to match what BaseView::OnEvent looks for; any other name would draw
    // nothing there.
    Wrenkit::UI::EventManager::GetInstance().PostEvent(
        {nullptr, Wrenkit::UI::UIEventType::UserEvent, "Render", {}});
}

void GUIManager::Dispatch(const GUIActionEvent& action) {
    // The state changes first, then every action ends in a redraw, even one that Reduce does
    // nothing for.
    Reduce(action);
    Render();
}

void GUIManager::Reduce(const GUIActionEvent& action) {
    switch (action.UIActionType) {
        case UIAction::Loading:
            return Loading(action.QueryStr);
        case UIAction::ShowLoadingTip:
            return ShowLoadingTip(action.QueryStr);
        case UIAction::HideLoading:
            return HideLoading();
        case UIAction::UpdateWMData:
            return _uiState->Init();
        case UIAction::ChangeEquipment:
            return ChangeEquipment(action.QueryStr);
        // Closes on the topmost layer, where the popups are, and leaves the screen below alone.
        case UIAction::CloseLast:
            CloseInner(ViewLayerType::Topmost);
            return;
        case UIAction::CloseAllHistory:
            return CloseAllHistory();
        default:  // the open screens draw anew, nothing else
            return;
    }
}

void GUIManager::ChangeEquipment(const std::string& query) {
    // The popup reads the chosen item from the state, so that is set before it opens.
    _uiState->UpdatePopupEquipment(Query::GetInt("changeItemId", query));
    ShowPopupInner("Popup_EquipmentView", {});
}

void GUIManager::OnUserDataChange(const OnUserDataChangeEvent&) {
    // Money can change before InitData has made the state. Nothing is lost by leaving then, as
    // there is no data to bring up to date.
    if (!_uiState) return;
    _uiState->UpdateWeaponShopData();
    _uiState->UpdateWorldMapViewData();
    _uiState->UpdateBattlePreparationData();
    Render();
}

void GUIManager::OnSettingChange(const SettingViewActionEvent& action) {
    // The store is optional; without one the change of setting goes no further from here.
    if (_settingStore) _settingStore(action);
}

void GUIManager::OnMessageBoxOpen(const MessageBoxPopupOpenEvent& event) {
    if (!_uiState) return;
    *_uiState->MessagePopupData = event.Data;
    ShowView("Popup_MessageView");
}

// --- The state of the game ---------------------------------------------------------------------------------

void GUIManager::OnGameStateChange(const CoreGameStateEvent& change) {
    // Entering Loading only brings up the loading screen. Each other state takes it down, unless
    // the loading manager waits for a touch, in which case it stays until something else hides it.
    if (change.State == CoreGameState::Loading) return ShowLoading();
    const Handle<LoadingManager> loading = LoadingManager::instance();
    if (loading && !loading->IsNeedTouchToPlay()) HideLoading();
    if (change.State == CoreGameState::Initialzing) {
        InitData();
    } else if (change.State == CoreGameState::WorldMap) {
        // The map is set up and the top bar switched on before the map's screen opens.
        ControlMapHelper::SetupAfterLoading();
        SetActivePersistent("Top_HUDView", true);
        ShowView("Screen_WorldMapView");
    }
}

// --- The loading screen ------------------------------------------------------------------------------------

void GUIManager::ShowLoading() {
    if (_loading && !_loading->IsActive()) _loading->Show();
}

void GUIManager::HideLoading() {
    // A loading screen that is already down ends the call here, so going back and OnTouchToPlay
    // happen once for each time it was shown.
    if (!_loading || !_loading->IsActive()) return;
    *_uiState->LoadingData = {};
    _loading->Hide();
    BackInner(ViewLayerType::Topmost);
    if (const auto manager = LoadingManager::instance()) manager->OnTouchToPlay();
}

void GUIManager::UpdateLoadingInner() {
    if (_loading && _loading->IsActive()) _loading->Render(_uiState);
}

void GUIManager::Loading(const std::string& query) {
    const int percent = Query::GetInt("percent", query);
    std::string message = Query::GetString("message", query);
    std::string caption = Query::GetString("caption", query);
    LoadingData& data = *_uiState->LoadingData;
    data.ProgressMessage = std::move(message);
    data.ProgressCaption = std::move(caption);
    // The bar stays within its ends: percent=130 is stored as 100 and percent=-5 as 0.
    data.ProgressValue = float(std::clamp(percent, 0, 100));
    // Draws the loading screen at once, without waiting for the redraw that Dispatch sends to the
    // open screens.
    UpdateLoadingInner();
}

void GUIManager::ShowLoadingTip(const std::string& query) {
    const int tip = Query::GetInt("id", query);
    const bool isRaidBoss = Query::GetBool("raidBoss", query);
    // Only stored here: unlike Loading, this does not draw the loading screen itself.
    _uiState->LoadingData->TipId = tip;
    _uiState->LoadingData->ShowRaidBoss = isRaidBoss;
}

DESCRIBE(GUIManager, Component) {
    FIELDS(_loading);
    FIELDS(AtlasBase, AtlasRGBA, AtlasRGB, AtlasLoading, AtlasCrunched, AtlasGunShop, AtlasRovivus,
           AtlasIngame);
    FIELDS(_uiCamera, _cameraCanvas, _overlayCanvas, _hintArrowObject);
}

}  // namespace QProject
