/*
 * Manages the older dialogs and gives other code static ways to open screens. Show and Hide work
 * on GuiControllers, which build their screens on demand, while the shortcuts further down open
 * newer views by name or send events through GameDirector. After a load of the map it carries out
 * one pending reopening, counted down in frame(). It also works out where health and damage
 * displays go and keeps a list of shown popups. Its single instance sits in session state and
 * survives scene changes.
 */
#include "ui/dialogs/GuiManager.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "battle/bot/PlayerAutoPlay.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/feedback/ShowDamageController.h"
#include "battle/hud/feedback/ShowTokenDropController.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/AutoEnableUIPanel.h"
#include "config/ConfigManager.h"
#include "config/cards/ConfigCard.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/definitions/DamageType.h"
#include "core/definitions/ESTForm.h"
#include "core/loading/LoadingManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/drawing/Camera.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/ui/Canvases.h"
#include "flow/battle/BattlePreparationUIActionEvent.h"
#include "flow/battle/RaidbossSelectionUIActionEvent.h"
#include "flow/battle/TowerInfoView.h"
#include "flow/map/ControlMapHelper.h"
#include "flow/map/ControlMapView.h"
#include "flow/unlock/TowerModeFlow.h"
#include "meta/cards/UnlockCardView.h"
#include "meta/cards/UpgradeCardView.h"
#include "meta/quests/NoticeControl.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/shorttime/map/EventShortTimeUIIntroduceController.h"
#include "net/bundles/DownloadManager.h"
#include "ui/dialogs/GuiController.h"
#include "ui/dialogs/IShowDmgTarget.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/dialogs/SharedBox.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/BaseView.h"
#include "ui/navigation/GUIActionEvent.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/widgets/layout/ManualScale.h"

namespace QProject {

namespace {
struct Only {
    Handle<GuiManager> manager;
};
}  // namespace

Handle<GuiManager> GuiManager::Instance() {
    // Must stay a reference: created() of the copied object fills this same field, and the next
    // check then sees whether the prefab brought a manager.
    const Handle<GuiManager>& manager = sessionState<Only>().manager;
    if (!manager) world().copy(load<SceneObject>("Prefab/UI/GuiManager/GuiManager"));
    if (!manager) create("GuiManager")->add<GuiManager>();  // a missing file costs its screens, not the game
    return manager;
}

void GuiManager::created() {
    // Instance() reads this back as soon as the object is made, so created() must set it.
    sessionState<Only>().manager = this;
    world().keepAcrossScenes(object());
    LoadingManager::LoadingSceneStart().add(this, &GuiManager::LoadingSceneStart);
    LoadingManager::LoadingSceneEnd().add(this, &GuiManager::LoadingSceneEnd);
}

// --- Older screens -----------------------------------------------------------------------------------------

namespace {

/// The controls of a battle are turned edge-on instead of shrunk.
bool IsTurnedAway(const GuiController& controller) {
    // Compares addresses, so this holds for the one controller set as mainUIController and not for
    // others of its class.
    return GuiManager::Instance()->mainUIController.get() == &controller;
}

}  // namespace

void GuiManager::Show(const Handle<GuiController>& controller, const Parameters& parameters) {
    // An empty controller is ignored. Init runs when there is no screen, which is the case at
    // first and again after DestroyThisUI; if it makes none, isShown stays as it was.
    if (!controller || (!controller->guiObject && !controller->Init())) return;
    if (IsTurnedAway(*controller)) {
        controller->guiObject->setLocalRotation({});
    } else {
        controller->guiObject->setLocalScale(Vector3::one());
    }
    controller->isShown = true;
    controller->Show(parameters);
}

void GuiManager::Hide(const Handle<GuiController>& controller, const Parameters& parameters) {
    if (!controller) return;
    // Noted even when there is no screen yet, so that Toggle knows what was last asked.
    controller->isShown = false;
    if (!controller->guiObject) return;
    if (IsTurnedAway(*controller)) {
        // A quarter turn about the y axis puts the flat controls edge-on to the view; Show sets
        // the rotation back to none.
        controller->guiObject->setLocalEulerAngles({0, 90, 0});
        controller->Hide(With());
    } else {
        // Scaled to zero instead of switched off: the object stays active, and Show has just to
        // restore the scale.
        controller->guiObject->setLocalScale({});
    }
    controller->Hide(parameters);
}

void GuiManager::Toggle(const Handle<GuiController>& controller) {
    // isShown has three states: true hides, false shows, and empty, meaning never asked for, does
    // nothing.
    if (!controller || !controller->isShown) return;
    *controller->isShown ? Hide(controller) : Show(controller);
}

void GuiManager::ShowBattleControllers() {
    // Show skips controllers that are not set in the template, so a missing one does not hold up
    // the others.
    const GuiManager& gui = *Instance();
    Show(gui.mainUIController);
    Show(gui.playerBehitController);
    Show(gui.shotPopupController);
    Show(gui.comboController);
    Show(gui.radaController);
}

void GuiManager::HideMainControls() {
    Hide(Instance()->mainUIController);
}

void GuiManager::Preload_UIResultControl() {
    // Loads ahead of the first Show, which then has just the copy to make.
    if (const auto result = Instance()->uiResultControl) result->Preload();
}

// --- The world map -----------------------------------------------------------------------------------------

bool GuiManager::IsWorldMapActive() {
    return GUIManager::IsCurrentView("Screen_WorldMapView");
}

namespace {

/// The short-time event presents itself on the map.
bool IsEventIntroduced() {
    const Handle<EventShortTimeController> event = EventShortTimeController::Instance();
    return event && event->UIIntroduce && event->UIIntroduce->object().isActive();
}

}  // namespace

// True when the map is in front and nothing lies over it: no message box, tower popup, event
// introduction, topmost view or open panel.
bool GuiManager::CheckOnWorldMap() {
    const Handle<ControlMapView> map = ControlMapView::instance();
    // The map can be up in two ways, as the current view or as the older dialog noted in
    // curDialogShow; either will do.
    if (!map || (!IsWorldMapActive() && Instance()->curDialogShow != &map->object())) return false;
    const bool isTowerComing = TowerInfoView::Instance() && TowerInfoView::stackPopup() >= 0;
    if (QMessageBox::isMessageBoxShowing() || isTowerComing || IsEventIntroduced()) return false;
    return Wrenkit::UI::ViewManager::GetInstance()->GetViewCount(ViewLayerType::Topmost) == 0 &&
           !IsPanelOverMap();
}

bool GuiManager::IsPanelOverMap() {
    // Tolerates empty entries in the list, which count as closed.
    const auto isOpen = [](const Handle<SceneObject>& panel) { return panel && panel->isActive(); };
    return std::ranges::any_of(Instance()->panelsOverMap, isOpen);
}

void GuiManager::ResetHistory() {
    Instance()->curDialogShow = nullptr;
    GameDirector::Events().HandleEvent(GUIActionEvent(Query::Create("CloseAllHistory")));
}

void GuiManager::HideHide() {
    ControlMapView::UpdateCountFrameClick();
}

namespace {

/// In the order in which they have their turn.
struct Reopening {
    // Two stages of one request: autoShow waits for the map to load, then LoadingSceneEnd clears
    // it and sets delayShow, which ReopenScreen counts down.
    bool GuiManager::*autoShow;
    bool GuiManager::*delayShow;
};
// One entry is served per load of the map. With autoShowQ and autoShowView both set, the first
// arrival takes autoShowQ and the other waits for the next.
constexpr auto kReopenings = std::to_array<Reopening>({
    {&GuiManager::autoShowQ, &GuiManager::delayShowQ},
    {&GuiManager::autoShowMonkeyEvent, &GuiManager::delayShowMonkeyEvent},
    {&GuiManager::autoShowBossChallengeEvent, &GuiManager::delayShowBossChallengeEvent},
    {&GuiManager::autoShowTrialMissionEvent, &GuiManager::delayShowTrialMissionEvent},
    {&GuiManager::autoShowView, &GuiManager::delayShowView},
});

}  // namespace

bool GuiManager::HasPendingPopup() {
    const GuiManager& gui = *Instance();
    return std::ranges::any_of(kReopenings, [&gui](const Reopening& reopening) {
        // A held delayShowView does not count as pending, although autoShowView does before the
        // map has loaded.
        const bool isHeld = gui.*reopening.delayShow && reopening.delayShow != &GuiManager::delayShowView;
        return gui.*reopening.autoShow || isHeld;
    });
}

void GuiManager::LoadingSceneStart() {
    if (QSystem::instance()->state.curSceneID == SceneID::Map) AutoEnableUIPanel::Undo();
}

void GuiManager::LoadingSceneEnd() {
    // Away from the map nothing is reopened; the autoShow flags stay set until a load ends there.
    if (QSystem::instance()->state.curSceneID != SceneID::Map) return AutoEnableUIPanel::DisableAllUIPanel();
    AutoEnableUIPanel::Undo();
    for (const auto& [autoShow, delayShow] : kReopenings) {
        if (!(this->*autoShow)) continue;
        this->*autoShow = false;
        this->*delayShow = true;
        ControlMapHelper::SetWaitingbackfromquest(true);
        // All entries share this counter, so it must start anew for the one just chosen.
        curCountFrame = 0;
        return;
    }
}

void GuiManager::frame() {
    ReopenScreen();
    PlayerAutoPlay::UpdateFrame();
}

// Called once a frame. The counter goes from 0 to 5 in the first five calls, and the sixth call
// clears the flag. For delayShowQ that call also opens the quest screen; for the others the flag
// just runs out.
void GuiManager::ReopenScreen() {
    constexpr int kFramesHeld = 5;
    for (const auto& [autoShow, delayShow] : kReopenings) {
        if (!(this->*delayShow)) continue;
        if (curCountFrame >= kFramesHeld) {
            this->*delayShow = false;
            if (delayShow == &GuiManager::delayShowQ) ControlMapHelper::ShowQuest2();
        }
        ++curCountFrame;
        // The first flag that is set uses up this frame, so entries are counted down one after
        // another in table order.
        return;
    }
}

// --- Over the battle ---------------------------------------------------------------------------------------

bool GuiManager::IsDamageShown(double damage, DamageType damType, bool toxic, bool recover) {
    // The values of userData.showDamageType. With 0, normal damage of 50 is hidden but toxic
    // damage of 50 is shown; with 2 both are shown; with 1 neither is.
    enum Wanted { Special = 0, Never = 1, Always = 2 };
    const int wanted = QSystem::instance()->userData.showDamageType;
    const bool isSpecial = damType != DamageType::Normal || toxic || recover;
    // Damage of zero or less is hidden under every setting.
    return damage > 0 && (wanted == Always || (wanted == Special && isSpecial));
}

void GuiManager::ShowDamage(double damage, DamageType damType, const Vector3& pos, bool toxic, bool recover,
                            const Handle<IShowDmgTarget>& zb, bool isMain) {
    if (!IsDamageShown(damage, damType, toxic, recover)) return;
    ShowDamageController::ShowDamage(damage, damType, pos, toxic, recover, zb, isMain);
}

void GuiManager::ShowTokenDrop(int amount, const Handle<Sprite>& sprite, const Vector3& position) {
    ShowTokenDropController::ShowTokenDrop(amount, sprite, position);
}

namespace {

// Stands for "not visible": callers get a place far away instead of a flag to test.
constexpr Vector3 kOutsideOfScreen = {-1000, -1000, -1000};

/// The unit of the older screens, in those of all canvases.
float HalfScreen() {
    // Offsets given in half screen heights become canvas units here: with a reference height of
    // 1080, an offset of 0.1 is 54 units.
    return canvases().mainScale().reference.y / 2;
}

}  // namespace

Vector3 GuiManager::GetHPUIPosition(const Vector3& worldPosition) {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    Vector2 point;
    // Without a player there is no main camera to name, and an empty one is passed on.
    const bool isSeen = canvases().fromScene(worldPosition, point, player ? player->mainCamera : nullptr);
    return isSeen ? Vector3{point.x, point.y, 0} : kOutsideOfScreen;
}

Vector3 GuiManager::GetHPUIPosition(const Handle<IShowDmgTarget>& target, Vector3& cacheOriginPos,
                                    bool forceOnRovivuHead) {
    // Reset first, so it stays zero unless an ordinary target, or one forced to its head, has a
    // head to measure from.
    cacheOriginPos = {};
    // showHpUIPosition keeps the last place worked out; it is the answer whenever there is no
    // target, or neither bar nor head to go by.
    if (!target) return showHpUIPosition;
    const Handle<SceneObject> head = target->ShowDmgTrans();
    // A big target has its health in the battle controls, so the place is that of the boss bar.
    // When the bar is absent the head serves instead, here without the test for being in front.
    if (target->BigTarget() && !forceOnRovivuHead) {
        const Handle<MainUIEvent> controls = MainUIEvent::instance();
        const Handle<SceneObject> bar = controls ? controls->bossHP() : nullptr;
        if (bar) {
            const Vector3 place = bar->position();
            showHpUIPosition = {place.x, place.y, 0};
        } else if (head) {
            showHpUIPosition = GetHPUIPosition(head->position());
        }
    } else if (head) {
        cacheOriginPos = head->position();
        // A target behind the player could still project onto the screen, so it is sent outside
        // explicitly.
        showHpUIPosition = IsFrontofPlayer(head) ? GetHPUIPosition(cacheOriginPos) : kOutsideOfScreen;
    }
    return showHpUIPosition;
}

bool GuiManager::IsFrontofPlayer(const Handle<SceneObject>& target) {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (!target || !player) return false;
    const Vector3 way = target->position() - player->object().position();
    const Vector3 forward = player->object().forward();
    // Dot product on the ground plane, so height plays no part. With forward (0, 0, 1), a target 3
    // ahead and 10 up gives 3 and is in front; one exactly to the side gives 0 and is not.
    return way.x * forward.x + way.z * forward.z > 0;
}

// Finds the place along a health bar that matches the health left. offsetX is written for ordinary
// targets only; for a big target or none it keeps the caller's value, so callers must set it
// beforehand.
Vector3 GuiManager::GetHPUIPosRatio(const Handle<IShowDmgTarget>& target, float& offsetX) {
    if (!target) return {};
    Vector3 origin;
    if (target->BigTarget()) {
        constexpr float kBarWidth = 300;
        const bool isExtreme = QSystem::instance()->missiontype() == MissionType::Extreme;
        const float width = kBarWidth * sizeMultiBoss * (isExtreme ? target->ScaleRate() : 1);
        // The bar is centred on its position, hence the minus 0.5: with a width of 300 and a ratio
        // of 0.75 the place is 75 to the right of the middle.
        return GetHPUIPosition(target, origin) +
               Vector3{(BossRatio() - 0.5f) * width, appearOffsetYBoss * HalfScreen(), 0};
    }
    const auto share = [&](double health, float last) {
        // Negative health or a total of zero keeps the last share, which also avoids a division by
        // zero.
        return health >= 0 && target->TotalHP() > 0 ? float(health / target->TotalHP()) : last;
    };
    hpSliderTemp = share(target->CurTotalHP(), hpSliderTemp);
    // Unlike the current health, an old value below zero is raised to 0 and so gives an empty
    // share instead of the last one.
    oldHpSliderTemp = share(std::max(target->OldCurTotalHP(), 0.0), oldHpSliderTemp);
    // Aims at the middle of the piece just lost: shares of 0.5 now and 0.7 before average 0.6,
    // which is 0.1 of the bar's width right of its centre.
    offsetX = sizeMulti * HalfScreen() * ((hpSliderTemp + oldHpSliderTemp) / 2 - 0.5f);
    return GetHPUIPosition(target, origin) + Vector3{offsetX, appearOffsetY * HalfScreen(), 0};
}

/// How full the front one of the boss's stacked bars is; 1 as long as it has lost nothing.
float GuiManager::BossRatio() {
    const Handle<IShowDmgTarget> boss = QSystem::instance()->state.BigTargetHp;
    if (!boss || boss->TotalHP() <= 0) return 1;
    const double health = std::clamp(boss->CurTotalHP(), 0.0, boss->TotalHP());
    // Compares the clamped health with the old value; when they are equal, no loss is in progress
    // and the front bar counts as full.
    if (health == boss->OldCurTotalHP()) return 1;
    const Handle<MainUIEvent> controls = MainUIEvent::instance();
    // At least one bar, since the total is divided by this number below.
    const int bars = controls ? std::max(controls->GetHPBossMul(), 1) : 1;
    // With a total of 1000 in 4 bars, each holds 250: health of 600 leaves 100 in the front one, a
    // ratio of 0.4. At 500 the remainder is 0, which means a front bar that is still full, hence
    // the 1.
    const double rest = std::fmod(health, boss->TotalHP() / bars);
    return rest > 0 ? float(rest / (boss->TotalHP() / bars)) : 1;
}

// --- Which older popups were shown -------------------------------------------------------------------------

void GuiManager::TrackShowPopup(const Component& popup) {
    GuiManager& gui = *Instance();
    const std::string& name = popup.info().fullName;
    const bool comesFromSale =
        !gui.listShowedPopup.empty() && gui.listShowedPopup.last().find("SaleUI") != std::string::npos;
    // The flag is used up by the first shop that follows a sale; from then on such a shop is
    // listed like any other popup.
    if (gui.ignore1stTimeSale && comesFromSale && name.find("ControlShop") != std::string::npos) {
        gui.ignore1stTimeSale = false;  // the sale has led there, not the player
        return;
    }
    log::info(" add " + name);
    gui.listShowedPopup.add(name);
}

void GuiManager::RemoveTrackShowPopup(const Component& popup) {
    List<std::string>& shown = Instance()->listShowedPopup;
    // Searches from the back and removes one entry, so a popup listed twice keeps its older one:
    // A, B, A becomes A, B.
    for (int i = shown.size() - 1; i >= 0; --i) {
        if (shown[i] == popup.info().fullName) return shown.removeAt(i);
    }
}

// Reads the newest entry without removing it; that is left to RemoveTrackShowPopup. The answer is
// empty both for an empty list and for a popup without a short name. It points into the constant
// table, so it stays valid when the list changes.
std::string_view GuiManager::PopLastShowedPopup() {
    struct ShortName {
        std::string_view part, name;
    };
    static constexpr ShortName kShortNames[] = {
        {"ControlShop", "ShopGun"},
        {"GuiPayment", "PackShop"},
        {"DialogPromoPack", "Offer"},
        {"SaleUI", "OfferGunTrial"},
        {"NewChallengeModeComponent", "ShopChallengeMode"},
        {"MysteryEvent", "EventSpin"},
        {"BattlePassEvent", "BattlePass"},
        {"BattlePassRedeem", "BattlePassRedeem"},
    };
    const List<std::string>& shown = Instance()->listShowedPopup;
    if (shown.empty()) return {};
    // The first matching part wins, so of two parts that could occur in one class name the more
    // specific must stand first.
    for (const auto& [part, name] : kShortNames) {
        if (shown.last().find(part) != std::string::npos) return name;
    }
    return {};
}

// --- Short ways to other screens ---------------------------------------------------------------------------

void GuiManager::ShowWeaponShop() {
    GUIManager::ShowView("Screen_WeaponShopView", With());
}

void GuiManager::ShowWeaponShop(int gunid, bool showChallengTutor) {
    // Stored before the view opens, because the view is given no parameters and this is the way
    // the gun id travels.
    GUIManager::UIState()->UpdateWeaponShopData(gunid, showChallengTutor);
    ShowWeaponShop();
}

void GuiManager::ShowSupplyDepot() {
    const int form =
        EventShortTimeController::IsInSpecialSpace() ? EventShortTimeController::Instance()->EventForm() : 0;
    GUIManager::ShowView(form == ESTForm::Bosses   ? "Screen_EST_Wheel10SlotView"
                         : form == ESTForm::Tokens ? "Screen_EST_SpinMachineView"
                                                   : "Screen_LuckySpinnerView",
                         With());
}

void GuiManager::ShowTowerPassView() {
    GUIManager::ShowView("Screen_TowerPassView", With());
}

void GuiManager::ShowTowerInfoView() {
    const List<std::string> needed = TowerModeFlow::GetMainBundleToDownload();
    const auto isHere = [](const std::string& bundle) { return DownloadManager::IsBundleCached(bundle); };
    // Opens only when all needed bundles are cached, and otherwise does nothing. An empty list
    // passes, as nothing is needed then.
    if (std::ranges::all_of(needed, isHere)) GUIManager::ShowView("Screen_TowerInfoView", With());
}

void GuiManager::ShowCardInfoView() {
    GUIManager::ShowView("Screen_CardInfoView", With());
}

void GuiManager::ShowQuest() {
    GUIManager::ShowView("Screen_DailyQuestView", With());
}

void GuiManager::ShowRaidBoss() {
    GUIManager::ShowView("Screen_RaidBossView", With());
}

void GuiManager::ShowShopBank() {
    GUIManager::ShowView("Screen_ShopBankView", With());
}

void GuiManager::ShowEventLiveOps() {
    GUIManager::ShowView("Screen_EventLiveOpsView", With());
}

void GuiManager::ShowNotice() {
    if (const auto notice = SharedBox<NoticeControl>("Prefab/UI/Notice")) notice->ShowMe();
}

namespace {

/// Opens a popup and answers its content; none when it is not of that class.
template <class Content>
Handle<Content> OpenPopup(std::string_view shell) {
    GUIManager::ShowView(shell, With());
    // Looked up right after ShowView, so the popup must already be on the Topmost layer by then;
    // if it is not, the answer is empty and callers have to check for that.
    const auto view = Wrenkit::UI::ViewManager::GetInstance()->GetView(shell, ViewLayerType::Topmost);
    const Handle<BaseView> root = view.as<BaseView>();
    return root ? root->QView().as<Content>() : nullptr;
}

// One body for a single record and for a list; SetUpgrade must accept both.
template <class Cards>
void ShowUpgrade(const Cards& cards, GuiManager::Next onNext) {
    const auto popup = OpenPopup<UpgradeCardView>("Popup_UpgradeCardView");
    if (!popup) return;
    // Set before the cards are handed over, so the callback is in place whatever SetUpgrade
    // starts.
    popup->OnNext = std::move(onNext);
    popup->SetUpgrade(cards);
}

}  // namespace

void GuiManager::ShowUnlockCardView(const Shared<ConfigCardRecord>& configCard, Next onNext) {
    const auto popup = OpenPopup<UnlockCardView>("Popup_UnlockCardView");
    if (!popup) {  // what follows must not wait for it
        if (onNext) onNext();
        return;
    }
    // The callback has to be in place before Init fills the popup.
    popup->OnNext = std::move(onNext);
    popup->Init(configCard);
}

void GuiManager::ShowUpgradeCardView(const Shared<ConfigCardRecord>& configCard, Next onNext) {
    ShowUpgrade(configCard, std::move(onNext));
}

void GuiManager::ShowUpgradeCardView(const List<Shared<ConfigCardRecord>>& configCards, Next onNext) {
    ShowUpgrade(configCards, std::move(onNext));
}

void GuiManager::ShowUpgradeCardView(int idCard, Next onNext) {
    ShowUpgrade(ConfigManager::instance().ConfigCard()->GetConfigById(idCard), std::move(onNext));
}

namespace {
// These requests go over the event bus, so the callers need no handle to the preparation screen.
void Tell(BattlePreparationUIAction action) {
    GameDirector::Events().HandleEvent(BattlePreparationUIActionEvent(action));
}
}  // namespace

void GuiManager::RaidbossBoss_Refresh() {
    GameDirector::Events().HandleEvent(RaidbossSelectionUIActionEvent(RaidbossSelectionUIAction::Refresh));
}

void GuiManager::BattleEquipmentEnterBattle() {
    Tell(BattlePreparationUIAction::EnterBattle);
}

void GuiManager::BattleEquipmentUpdateRBTicket() {
    Tell(BattlePreparationUIAction::UpdateRBTicket);
}

void GuiManager::BattleEquipmentShowBoostBonus() {
    Tell(BattlePreparationUIAction::ShowBoostBonus);
}

void GuiManager::BattleEquipmentOnPlayClick() {
    Tell(BattlePreparationUIAction::OnPlayClick);
}

void GuiManager::BattleEquipmentRemoveDroneNotice() {
    constexpr int kTimesShown = 3;
    UserData& user = QSystem::instance()->userData;
    user.notiNewDroneOwned = false;
    // Sessions up to and including 3 go on to remove the notice; from 4 on, clearing the flag
    // above is all that happens.
    if (user.currentDroneSession > kTimesShown) return;
    Tell(BattlePreparationUIAction::RemoveDroneNotice);
    user.RemoveNewDroneNotification();
}

void GuiManager::DeactiveObject(const Handle<SceneObject>& obj) {
    // Runs as a routine of the manager, which is kept across scenes, so the wait does not depend
    // on the caller.
    start(SwitchOffLater(obj));
}

// The handle is taken by value because the routine outlives the call; a reference could dangle
// after the wait.
Routine GuiManager::SwitchOffLater(Handle<SceneObject> object) {
    co_await seconds(1);
    // Checked after the wait, since the object may have been destroyed within that second.
    if (object) object->setActiveOfAll(false);
}

DESCRIBE(GuiManager, Component) {
    FIELDS(_UIcamera, mainUIController, playerBehitController, shotPopupController, comboController,
           radaController, uiPlayerSettingController, uiResultControl, manualScale, panelsOverMap,
           curDialogShow);
}

}  // namespace QProject
