/*
 * Runs the world map: it takes commands, decides when offers and greetings may open, and keeps the
 * weather and the hand up to date. created subscribes to the changes of missions, the bus and the
 * drag control; from then on Dispatch turns commands into calls or flags. enabled starts
 * WhenEnabled, which lets the map settle before it opens offers, while Show does the work of a
 * visit in a fixed order. Flags that don't belong to one map object lie in Run, in the session;
 * isFirstTimeWorldMap and ShowWorldMap in SystemState decide what a visit includes.
 */
#include "flow/map/ControlMapView.h"

#include <algorithm>
#include <utility>

#include "battle/effects/ambient/MapDressing.h"
#include "battle/room/RoomMission.h"
#include "config/ConfigManager.h"
#include "config/skins/ConfigSkinForSale.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/BoostItems.h"
#include "core/system/AdFreeOffer.h"
#include "core/system/ChangeEvents.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/MissionList.h"
#include "data/MissionsAtHome.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "data/economy/Items.h"
#include "data/economy/Properties.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/object/Describe.h"
#include "engine/routine/Timers.h"
#include "engine/services/Notifications.h"
#include "engine/services/Services.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "flow/battle/BuffDependedUI.h"
#include "flow/map/CityMap.h"
#include "flow/map/ControlMapDragCtrl.h"
#include "flow/map/ControlMapEvent.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "flow/map/MapGreetings.h"
#include "flow/map/StartBattleNotification.h"
#include "meta/boxes/ComboCardBoxSystem.h"
#include "meta/boxes/OwedBoxes.h"
#include "meta/gifts/DailyBonusManager.h"
#include "meta/liveops/EventStatusController.h"
#include "meta/liveops/panels/LiveReward.h"
#include "meta/offers/GrowthFundSystem.h"
#include "meta/offers/OneTimeOfferController.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/offers/packs/PromotionIconController.h"
#include "meta/offers/sales/GunSales.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/RaidPassLeftovers.h"
#include "meta/passes/TimedEvent.h"
#include "meta/passes/banners/BattlePassBannerManager.h"
#include "meta/passes/competition/Competitions.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/shorttime/map/EventShortTimeIconController.h"
#include "meta/weapons/WeaponShopView.h"
#include "meta/weapons/skins/WeaponSkinView.h"
#include "meta/wheels/WheelPrize.h"
#include "services/ads/AdsCallbacks.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "services/analytics/FirebaseManager.h"
#include "services/platform/NotificationManager.h"
#include "services/platform/QAppLinkManager.h"
#include "tutorial/QTutorialManager.h"
#include "tutorial/QV2TutorialController.h"
#include "tutorial/QuickTutorial.h"
#include "tutorial/TutorialHand.h"
#include "tutorial/nodes/TutorialNode.h"
#include "ui/dialogs/BlockRayCast.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/PopupController.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/widgets/topbar/TopHubActionEvent.h"

namespace QProject {

// Set in created, so before the first map there is none and callers have to check.
Handle<ControlMapView> ControlMapView::instance() {
    return sessionState<Run>().instance;
}

// --- Clicks and popups ------------------------------------------------------------------------------------

void ControlMapView::UpdateCountFrameClick() {
    // A call in frame 100 sets the count to 105. TakesClicks asks for a smaller number than the
    // current frame, so clicks count again from frame 106.
    constexpr int kFrames = 5;
    countFrameClick() = clock().frameNumber() + kFrames;
}
void ControlMapView::FixCountFrameClick() {
    // One less than the current frame is already in the past, so TakesClicks is true within this
    // frame.
    countFrameClick() = clock().frameNumber() - 1;
}
bool ControlMapView::TakesClicks() {
    return countFrameClick() < clock().frameNumber();
}

// Whatever opens by itself can ask here first. The flags are set by commands in Dispatch, and a
// click that has just closed something holds popups back as well.
bool ControlMapView::HoldsPopups() {
    const Run& run = sessionState<Run>();
    return !TakesClicks() || run.isOpenningRateAppDialog || run.waitingbackfromquest ||
           run.waitForPopupLoadData;
}

// --- Creation ---------------------------------------------------------------------------------------------

void ControlMapView::created() {
    View::created();
    sessionState<Run>().instance = this;
    // The session may still hold a true from an earlier map, which would keep popups back on this
    // one.
    sessionState<Run>().waitForPopupLoadData = false;
    system = QSystem::instance();
    system->features.listCurPosMission = system->userData.DicMission().keys();
    system->changes.DicMissionChange.add(this, &ControlMapView::OnMissionsChange);
    GameDirector::Events().AddEventHandler<&ControlMapView::Dispatch>(this);
    // The drag control comes from the template and may be absent; then the map doesn't move by
    // fingers.
    if (dragCtrl) {
        dragCtrl->OnDragAction.add(this, &ControlMapView::OnMapDrag);
        dragCtrl->OnScaleAction.add(this, &ControlMapView::OnPinch);
    }
    system->items.FixedWrongEquipWeapon();
    InitTemplatePoints();
    // Waits for the next frame, so it runs after the Refresh below.
    after(this, nextFrame(), [this] { InstanceHB4Items(); });
    Refresh();
    // Started on the system and not on the map, unlike WhenEnabled, so that the check isn't tied
    // to this object.
    sessionState<Run>().CheckUpdateGameCoroutine = system->start(CheckForceUpdate());
}

/// The icon of the short-time event is older than the map, and outlives it.
void ControlMapView::destroyed() {
    const auto event = EventShortTimeController::Instance();
    // Gives the icon back before the map goes, or it would be destroyed with its parent.
    if (event && event->EventIcon) event->EventIcon->RevertParrent();
}

// --- Commands ---------------------------------------------------------------------------------------------

void ControlMapView::Dispatch(const ControlMapEvent& command) {
    Run& run = sessionState<Run>();
    // Parameters are read only by the cases that need them, since most commands don't carry both.
    const auto flag = [&] { return Query::GetBool("value", command.QueryStr); };
    const auto mark = [&] { return Query::GetInt("idMark", command.QueryStr); };
    switch (command.ActionType) {
        case ControlMapAction::LevelChange:
            // A new level takes the same way as a change of missions, so it too is ignored outside
            // the map.
            return OnMissionsChange();
        case ControlMapAction::SetupAfterLoading:
            // Only noted here; the next Show uses it up and counts the arrival.
            isAfterLoading = true;
            return;
        case ControlMapAction::SetMapActive:
            return object().setActive(flag());
        case ControlMapAction::WaitForPopupLoadData:
            run.waitForPopupLoadData = flag();
            return;
        case ControlMapAction::IsOpenningRateAppDialog:
            run.isOpenningRateAppDialog = flag();
            return;
        case ControlMapAction::Waitingbackfromquest:
            run.waitingbackfromquest = flag();
            return;

        case ControlMapAction::Battle:
            return Battle(mark());
        case ControlMapAction::QuickPlay:
            return QuickPlay();
        case ControlMapAction::ShowBattleNotification:
            return StartBattleNotification::ShowMe();
        case ControlMapAction::OpenShop:
            return OpenShop();
        case ControlMapAction::Shop:
            return Shop(mark());
        case ControlMapAction::Payment:
            return Payment(mark());
        case ControlMapAction::AddMoreClickCash:
            return AddMoreClickCash();
        case ControlMapAction::AddMoreClickGold:
            return AddMoreClickGold();
        case ControlMapAction::ShowBoostInfo:
            return ShowBoostInfo(BoostItems(Query::GetInt("item", command.QueryStr)));
        case ControlMapAction::ShowRecommend:
            // The cast drops the routine that start gives back, as Dispatch returns nothing.
            return void(system->start(ShowRecommend()));
        case ControlMapAction::ShowQuest2:
            return GuiManager::ShowQuest();

        case ControlMapAction::ReloadPromoPackageBinary:
            return ReloadPromoPackageBinary();
        case ControlMapAction::LoadPromoPackageBinary:
            return LoadPromoPackageBinary();
        case ControlMapAction::TryOpenRecommendPackNoAdsOffer:
            return TryOpenRecommendPackNoAdsOffer();
        case ControlMapAction::HideFirstPurchasePackBtn:
            return HideFirstPurchasePackBtn();
        case ControlMapAction::CancelPopupSpecialOfferRunning:
            return CancelPopupSpecialOfferRunning();
        case ControlMapAction::OpenARMission:
            return RoomMission::Begin();
        case ControlMapAction::OpenSale:
            return RecommendPackOpenDialog();
        // Opens the same dialog as a recommended pack; there is no separate screen for a sale
        // here.
        default:
            // Actions without a case end here silently. A new enumerator therefore compiles and
            // does nothing until it gets a case above.
            return;
    }
}

/// During a battle its result still needs the icon of the mission; the map looks again when it comes back.
void ControlMapView::OnMissionsChange() {
    if (GameDirector::Instance()->GameState == CoreGameState::WorldMap) Refresh();
}

// --- Showing ----------------------------------------------------------------------------------------------

void ControlMapView::enabled() {
    constexpr float kSecondsWithoutTouch = 0.37f;
    constexpr float kSecondsToHand = 0.1f;
    // Touches are kept off for 0.37 seconds, which is over before WhenEnabled opens anything after
    // 0.5.
    BlockRayCast::Block(kSecondsWithoutTouch);
    for (auto& [booster, isShown] : BuffDependedUI::ShowIngame()) isShown = false;
    if (const auto shop = WeaponShopView::Instance()) shop->KeepHand = false;
    if (const auto skins = WeaponSkinView::Instance()) skins->KeepHand = false;
    // On the first visit the time for the hand is left to WhenEnabled, which sets it in any case.
    if (!QSystem::instance()->state.isFirstTimeWorldMap)
        timeTargetMission = clock().realTime() + kSecondsToHand;
    start(WhenEnabled());
}

void ControlMapView::disabled() {
    // The next time the map is enabled the offers are looked at again.
    doneShowPopUp = false;
    if (hand) hand->object().setActive(false);
}

/// What opens by itself waits until the map stands still.
Routine ControlMapView::WhenEnabled() {
    constexpr float kSeconds = 0.5f;
    constexpr float kSecondsToHand = 0.1f;
    constexpr int kForEver = 999999;  // days
    // All that follows runs half a second after the map was enabled, so it must not rely on what
    // was true at the start.
    co_await seconds(kSeconds);
    // From here on the way back from a battle no longer holds popups back.
    sessionState<Run>().waitingbackfromquest = false;
    timeTargetMission = clock().realTime() + kSecondsToHand;
    if (PromotionSystem::IsSubscriptionAdsForever()) {
        // The bought freedom from ads is registered again at each return to the map, for a span of
        // days that no player will see the end of.
        system->adFree.SubscriptionAdsOffer_Register(kForEver);
        PromotionSystem::current_ads_sku = PromotionSystem::CurrentForeverAdsSKU();
    }
    // Packs aren't activated while the player is in the space of a short-time event.
    if (!EventShortTimeController::IsInSpecialSpace()) ComboCardBoxSystem::CheckActivatePack();
    PromotionSystem::CheckUnlockPromotionPacks();
    PromotionIconController::RefreshShown();

    const bool isInTutorial = QV2TutorialController::IsRunning() || !QuickTutorial::currentStream().empty();
    // Leaves doneShowPopUp false, so the offers stay due for the next time the map is enabled.
    if (isInTutorial || system->gameCurState() != GameState::GAME_STATE_MAP || !GuiManager::CheckOnWorldMap())
        co_return;
    if (!doneShowPopUp) {
        const bool isInEvent = EventShortTimeController::IsInSpecialSpace();
        // The order matters: the banner is asked for only outside an event and while there is
        // room, and the place is taken only when the banner says yes.
        if (!isInEvent && MapGreetings::HasRoom() && BattlePassBannerManager::CheckShowBanner())
            MapGreetings::Take();
        PromotionSystem::CheckShowPromotionPacks();
        GrowthFundSystem::CheckShowPopUp_GrowthFund();
        GunSales::Check();
    }
    doneShowPopUp = true;
}

void ControlMapView::Show() {
    constexpr int kControlOfMap = 34;
    View::Show();
    AppsflyerEventTracking::lobby().current_View_Track_Sub_Action = VIEW_SUB_ACTION::NONE;
    AppsflyerEventTracking::lobby().track_SubAction = false;
    // Points can be destroyed while the map keeps its handles to them; the empty ones go before
    // the rest of the visit.
    mapPoints.removeWhere([](const Point& point) { return !point; });
    SystemState& state = system->state;
    // An open message box still needs its entry for the back key.
    if (!QMessageBox::isMessageBoxShowing()) state.listBtnBack.clear();
    // Reads the flag and clears it in one step, so one loading counts once, however often the map
    // is shown afterwards.
    if (std::exchange(isAfterLoading, false)) {
        UserData& user = system->userData;
        QUtil::CheckFirstSession();
        // A new player's first arrival isn't counted, as the highest mission is at most 1 and the
        // flag is still false. The flag is set below, so the next arrival counts. With a higher
        // mission each loading counts at once.
        if (system->missions.GetHighestMissionID() > 1 || user.hasCountedBattlePlayed) {
            user.battlePlayedCount += 1;
            if (const auto popups = PopupController::Instance()) popups->ClearPopup();
        }
        user.hasCountedBattlePlayed = true;
    }
    system->SetSubMapState(SubMapState::MAP_STATE_NONE);
    showHandTutorialDone = false;
    QTutorialManager::AddIDNpcNext(kControlOfMap);
    // Comes before the test of ShowWorldMap, so on the first visit its setup is done before
    // VisitFromBattle runs.
    if (state.isFirstTimeWorldMap) VisitFirstTime();
    if (PassSystem::randomNames().empty()) PassSystem::RandomPlayerName();
    if (AdsCallbacks::AdsPending()) AdsController::OnReclaimWhenStartGame();
    ComboCardBoxSystem::CheckOpeningBoxesOnStartGame();
    WheelPrize::Settle();
    LiveReward::Settle();
    OwedBoxes::ShowInTurn();
    // A new visit has to begin before the greetings below ask for room. VisitFromBattle clears
    // ShowWorldMap at its end, which is why this test and the later one still agree.
    if (state.ShowWorldMap) MapGreetings::BeginVisit();
    RaidPassLeftovers::Tell();
    CallDailyBonusOpenDialog();  // goes before all other greetings
    if (state.ShowWorldMap) VisitFromBattle();
    // Belongs to the system, so it doesn't depend on the map still being there a second later.
    after(system, seconds(1), [] { QAppLinkManager::instance()->UpdateWaitingListen(); });
    ConfigManager::instance().configSkinForSale()->InitStatusAll();
    OneTimeOfferController::CheckShowOneTimeOffer();
}

/// It goes on below the screens that are opened from it.
void ControlMapView::Hide() {
    // The group is hidden but the object isn't switched off here, so disabled isn't called for and
    // doneShowPopUp keeps its value.
    HideGroup(*CanvasGroup());
}

/// The next loading frees what it can, once there is something to keep.
void ControlMapView::OnMemoryLow() {
    constexpr int kFirstMission = 11;
    Wrenkit::Vendors::FirebaseManager::CrashlyticsLog("tq9r: low memory");
    log::warning("Low memory!");
    // Below 11 missions won at home the warning is only logged.
    if (MissionsWonAtHome() >= kFirstMission) system->state.TriggerLowMemory = true;
}

/// In this run of the game.
void ControlMapView::VisitFirstTime() {
    // isFirstTimeWorldMap is cleared further down, so this handler isn't added again at every
    // visit.
    device().memoryLow.add(this, &ControlMapView::OnMemoryLow);
    PromotionSystem::FirstTimeCheckPromo();
    system->CheckNewDayLocal();
    if (ServerConfigManager::IsEnableMailBox())
        GameDirector::Events().HandleEvent(TopHubActionEvent(Query::Create("BeginVisibleOnWorldMap")));
    // The result isn't used; the call is made for what it does.
    PassSystem::HasPassEvent(EventID::BATTLEPASS_RAIDBOSS);
    system->features.isReadyToHandleChallengeMode = true;
    system->properties.CallDoneToLoadGameData();
    system->state.isFirstTimeWorldMap = false;
    // Takes the server's time, whatever the name says. Without it the old value stays.
    if (ServerConfigManager::HaveServerTime())
        system->features.lastplayinglocaltime = ServerConfigManager::Now().ticks();
    // Empty unless the game was opened from a notification, so a normal start isn't tracked here.
    if (const std::optional<int> id = services().notifications->openedFrom()) {
        AppsflyerEventTracking::TrackEnterGameFromNotificationEvent(toText(NotificationID(*id)),
                                                                    system->userData.battleCompleted.Max());
    }
    CheckLoadingFailedLastSession();
}

/// The game has just come to the map: from the start, or from a battle.
void ControlMapView::VisitFromBattle() {
    UserData& user = system->userData;
    GrowthFundSystem::CheckNotification();
    if (system->features.IsNewDay) {
        // Cleared both in the data in memory and in the stored preferences, so that the two agree
        // after the next start.
        user.haveStartBulletRushReward = user.haveStartSurvivalCupReward = false;
        PlayerPrefs::SetInt("haveStartBulletRushReward", 0);
        PlayerPrefs::SetInt("haveStartSurvivalCupReward", 0);
    }
    // Asks for the status first, because the wait in StartEventsWhenKnown ends only when
    // IsCheckStatusDone is true.
    EventStatusController::GetEventStatus();
    StartEventsWhenKnown();
    Refresh();
    // Cleared last: until something sets it again, further calls of Show skip this method.
    system->state.ShowWorldMap = false;
}

/// Passes and competitions begin only with the server's time and its switches. Offers don't wait for those,
/// so the end of a season has its place among the greetings beforehand.
void ControlMapView::StartEventsWhenKnown() {
    // Stands before the early return, so the place is reserved even while an earlier wait is still
    // running.
    if (TimedEvent::HasEndToTell()) MapGreetings::TakeForPrize();
    // The exchange gives back the old value: if a wait is already running this call ends here, and
    // the events aren't started twice.
    if (std::exchange(checkingstartevent, true)) return;
    // Both are needed: the time tells whether an event runs, and the status whether it is switched
    // on.
    const auto isKnown = [] {
        return ServerConfigManager::HaveServerTime() && EventStatusController::IsCheckStatusDone();
    };
    once(this, Moment::Step, isKnown, [this] {
        // The wait is over, so a later visit may start a new one.
        checkingstartevent = false;
        PassSystem::HasPassEvent(EventID::BATTLEPASS_SEASONPASS);
        PassSystem::HasPassEvent(EventID::BATTLEPASS_HEADSHOT_MASTER);
        PassSystem::ultimateStreakData().CheckStartEvent();
        PassSystem::bulletRushData().CheckStartEvent();
        PassSystem::survivalCupData().CheckStartEvent();
    });
}

// --- Every frame ------------------------------------------------------------------------------------------

void ControlMapView::frame() {
    constexpr float kSecondsBetweenLooks = 0.25f;
    // Moving the map and looking for a new day happen in each frame; the rest below can wait for
    // the next look.
    UpdateMap();
    DailyBonusManager::Instance().CheckNewDay();
    PromotionSystem::CheckShowDoubleReward();
    if (clock().realTime() < timerupdate) return;
    // A look at 10.0 seconds puts the next one at 10.25 or in the first frame after it.
    timerupdate = clock().realTime() + kSecondsBetweenLooks;
    UpdateHand();
    UpdateWeather();
    float& packPause = system->features.timeToCheckSkipPromoPack;
    packPause = std::max(0.f, packPause - TimeScaleManager::UnScaleDeltaTime());
}

void ControlMapView::UpdateWeather() {
    const FeatureState& features = system->features;
    // Each weather needs its own switch and the scene of the map, so all of them go off when
    // another scene is current.
    const bool isOnMap = system->state.curSceneID == SceneID::Map;
    const auto show = [&](const Handle<SceneObject>& weather, bool isOn) {
        // setActive is called only when the state really changes. A weather that the template
        // leaves out is skipped.
        if (weather && weather->isActiveSelf() != (isOn && isOnMap)) weather->setActive(isOn && isOnMap);
    };
    show(Enviroments_Flame, features.useMapEffect_Flame);
    show(Enviroments_Snow, features.useMapEffect_Snow);
    show(Enviroments_Cloud, features.useMapEffect_Cloud);
}

DESCRIBE(ControlMapView, View) {
    // Filled from the template; the code above checks the objects that may be missing, such as
    // dragCtrl and the weathers.
    FIELDS(obListPos, fixedSlots, city, root, map, dragCtrl, Enviroments_Flame, Enviroments_Snow,
           Enviroments_Cloud, unlock2MissionAt, unlock3MissionAt, mapScaleMin, mapScaleMax, mapScaleOffset,
           tutorialNode12, tutorialNode40, firstPurchaseBtn, botexture);
    // These methods are listed by name, so one that is renamed in the class has to be renamed here
    // too.
    OPERATIONS(Battle, PlayNextMission, RaidBoss, Battle_FarmMode, TowerMode, CardSystem, Shop, OpenShop,
               Payment, OpenStore, AddMoreClickCash, AddMoreClickGold, OpenQuest, Quest, TimingGift, Buff,
               GiftCode, EventRank, Underconstruction, QuitBtnClick, OpenUserProfile, AfkIconClick);
}

}  // namespace QProject
