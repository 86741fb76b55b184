// Going into the short-time event's own map and economy, and out again.

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/shop/ConfigShopBank.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/SaveForms.h"
#include "data/Stored.h"
#include "data/UserData.h"
#include "data/weapons/GunSystem.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "flow/map/ControlMapHelper.h"
#include "flow/map/ControlMapView.h"
#include "meta/boxes/OwedBoxes.h"
#include "meta/cards/screens/CardInfoView.h"
#include "meta/liveops/panels/LiveReward.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/offers/packs/PromotionIconController.h"
#include "meta/passes/RaidPassLeftovers.h"
#include "meta/quests/DailyQuestManager.h"
#include "meta/shop/PaymentController.h"
#include "meta/shop/ShopBankView.h"
#include "meta/shorttime/EventShortTimeBattleController.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/shorttime/map/EventShortTimeIconController.h"
#include "meta/shorttime/map/EventShortTimeInMapController.h"
#include "meta/shorttime/map/EventShortTimeUIIntroduceController.h"
#include "meta/wheels/WheelPrize.h"
#include "services/ads/AdsCallbacks.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "ui/dialogs/PopupController.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"

namespace QProject {

namespace {

/// What belongs to the class, for the whole run.
struct SpecialSpace {
    // Set in created() and null before that, so whoever reads it through Instance() must check it
    // first, as IsInSpecialSpace does.
    Handle<EventShortTimeController> instance;
    // While this is true, IsInSpecialSpace answers false even though CurMyState still says the
    // player is in the event.
    bool isNormalForced = false;
    Event<> OnStateChanged;
    OrderedSet<std::string> BUNDLES{EventShortTimeController::BUNDLEDATA, "CardSystem.qvobj",
                                    "CardAwakenSystem.qvobj"};
    std::string EST_THEME;
};
SpecialSpace& It() {
    return sessionState<SpecialSpace>();
}

// Without an in-map controller there is nothing to fade, and the change of space goes on without
// it.
void Fade(EventShortTimeInMapController::MyState state) {
    if (const auto map = EventShortTimeInMapController::Instance()) map->SetMyState(state);
}

}  // namespace

using EventState = EventShortTimeController::MyState;
DESCRIBE_ENUM(EventState, None, DownloadFirstBundle, CheckingEvent, WaitingDownloadBundle, InNormalSpaceEvent,
              ShowIntroduce, InSpecialSpaceEvent, CollectReward, EndEvent, WatingToNextEvent,
              WaitingEventLocal);

DESCRIBE(EventShortTimeController, Component) {
    FIELDS(isScheduled, EventIcon, UIIntroduce, EventFirstShow, EST_numberGunUpgradeAvailablePerGun,
           EST_MissionUnlockIcon, EST_MissionUnlockEvent, EST_NumberMissionDownload);
    OPERATIONS(OnCloseEventFirstShow, OnEventIconClick, TransferIcon, BackToWorldMap);
}

// --- Which space the player is in -------------------------------------------------------------------------

void EventShortTimeController::created() {
    It().instance = this;
}
Handle<EventShortTimeController> EventShortTimeController::Instance() {
    return It().instance;
}

// Needs three things at once: a controller, its own InSpecialSpace(), and no forced normal space.
// StoredTwins asks this at every read and write, so the answer decides which of its two keys is
// touched.
bool EventShortTimeController::IsInSpecialSpace() {
    const SpecialSpace& space = It();
    const EventShortTimeController* event = space.instance.get();
    return event && event->InSpecialSpace() && !space.isNormalForced;
}
// Hands out the flag itself, so a caller switches it by assignment and has to set it back. Until
// then StoredTwins reads and writes the normal keys.
bool& EventShortTimeController::ForceNormalSpace() {
    return It().isNormalForced;
}

Event<>& EventShortTimeController::OnStateChanged() {
    return It().OnStateChanged;
}
OrderedSet<std::string>& EventShortTimeController::BUNDLES() {
    return It().BUNDLES;
}
std::string& EventShortTimeController::EST_THEME() {
    return It().EST_THEME;
}

// --- In ---------------------------------------------------------------------------------------------------

void EventShortTimeController::EnterSpecialSpace() {
    GunSystem& guns = *GunSystem::Instance();
    QSystem::instance()->SetMissiontype(MissionType::EventShortTime);
    // Kept while CurMyState and the tables are still those of the normal space. The
    // ReCalculatePower further down already works with the event's.
    guns.NormalSpaceFirePower = guns.GetFirePowerUI();
    // Assigned directly: SetMyState would call Enter, which leads back into this method, and with
    // the old state still in place that would never end.
    CurMyState = MyState::InSpecialSpaceEvent;
    LoadOwnTables();
    PopupController::Instance()->ClearPopup();
    // A missing key counts as true, so the first visit is greeted. The flag is cleared before the
    // greeting, which keeps later visits out of this branch. The promotion checks are left out
    // here because OnCloseEventFirstShow makes them once the greeting is closed.
    if (Stored<bool> isFirstTime("EST_event_first_time", true); isFirstTime) {
        isFirstTime = false;
        GreetPlayer();
    } else {
        PromotionSystem::CheckUnlockPromotionPacks();
        PromotionSystem::CheckShowPromotionPacks();
    }
    GiveDefaultGuns();
    LoadSomeUserData();
    UpdateRemainingtime();
    RefreshScreens();
    // Listeners find the state, tables, guns and daily quests of the event in place, but the
    // battle controller's Init comes only after them.
    OnStateChanged().raise();
    EventShortTimeBattleController::Instance().Init();
    Fade(EventShortTimeInMapController::MyState::FadingSpecialSpace);
    // Has to follow GiveDefaultGuns, or the power would be worked out without the guns just handed
    // out.
    guns.ReCalculatePower();
    // What the game owes the player here, because it ended too early.
    PaymentController::GrantOpenReceipts();
    if (AdsCallbacks::AdsPending()) AdsController::OnReclaimWhenStartGame();
    WheelPrize::Settle();
    OwedBoxes::ShowInTurn();
}

/// The event's rewards go by how far the player is in the normal game now.
void EventShortTimeController::GreetPlayer() {
    // Read by its own key. CurMyState has already changed when this runs, so a StoredTwins would
    // choose the event's key instead.
    constexpr Stored<int> kNormalGachaLevel{"player_gacha_level", 1};
    constexpr Stored<float> CashMultiplierBeginEvent{"cash_multiplier_begin_event"};
    AppsflyerEventTracking::TrackEnterEventShortTime();
    if (EventFirstShow) OpenOverMap(EventFirstShow);
    // The starting level is taken once. The flag keeps a further greeting from overwriting it with
    // a level reached later.
    if (!StartEventPlayerGachaLevelInited()) {
        SetStartEventPlayerGachaLevel(kNormalGachaLevel);
        SetStartEventPlayerGachaLevelInited(true);
    }
    const auto progression = Tables().ConfigShopBankCashProgression();
    // Uses battleCompleted, the normal game's progress, and not EST_battleCompleted. The result is
    // stored, so battles completed at home afterwards do not shift the multiplier by themselves.
    CashMultiplierBeginEvent = progression->GetConfigById(User().battleCompleted.Max(), true)->Multiplier;
}

/// At the first visit the player begins with these alone; later ones only fill up their ammunition.
void EventShortTimeController::GiveDefaultGuns() {
    using Default = DataPlayerDefault;
    UserData& user = User();
    const auto defaultGuns = Tables().configItem()->GetAllConfigDefault();
    for (const Shared<ItemConfig>& gun : defaultGuns) {
        const int id = gun->idItem;
        user.EST_inventory.set(id, user.GunLevel());
        user.EST_unlockinventory.set(id, Default::Default_Level);
        // Tops up and never takes away: if the default were 100, a stock of 40 would become 100
        // and one of 250 would stay 250.
        user.EST_ammoInventory.set(id, std::max(user.EST_ammoInventory.get(id), Default::Default_Ammo));
    }
    // Anything equipped means the slots are already in use, and the player's choice is left alone.
    // Otherwise the guns fill the slots from 0 in the order of the table.
    if (!user.EST_equipedItems.empty()) return;
    for (int slot = 0; slot < defaultGuns.size(); ++slot)
        user.EST_equipedItems.set(slot, defaultGuns[slot]->idItem);
}

void EventShortTimeController::LoadSomeUserData() {
    constexpr int kMinutesToNewQuests = 15;
    UserData& user = User();
    // The text has three parts divided by colons: "1:0:" followed by the quests means the big
    // reward is claimed and the X2 one is not. With any other number of parts, as when nothing is
    // saved, the values in memory stay. The quest text itself must therefore hold no colon.
    const List<std::string> parts = split(PlayerPrefs::GetString("EST_dailyQuestData"), ':');
    if (parts.size() == 3) {
        user.EST_dailyQuestClaimedBigReward = parts[0] == "1";
        user.EST_dailyQuestClaimedBigRewardX2 = parts[1] == "1";
        user.EST_dailyQuestData = ConvertDailyQuestDataFromSaveString(parts[2]);
    }
    // Zero means that no reset is planned. A time set on an earlier visit is kept, so coming back
    // does not push the new quests further away.
    if (user.EST_dailyQuestResetTime != 0) return;
    user.EST_dailyQuestResetTime =
        ServerConfigManager::lServerTime() + kMinutesToNewQuests * Span::kPerMinute;
    DailyQuestManager::Init(true);
}

// --- Out --------------------------------------------------------------------------------------------------

void EventShortTimeController::LeaveSpecialSpace() {
    UpdateRemainingtime();
    if (!InSpecialSpace()) {  // the event has just begun, and nothing is to be given back
        CurMyState = MyState::InNormalSpaceEvent;
        return OnStateChanged().raise();
    }
    QSystem& system = *QSystem::instance();
    // Changed only if it is still the event's, so that a mission type set by something else
    // survives.
    if (system.missiontype() == MissionType::EventShortTime) system.SetMissiontype(MissionType::Normal);
    ReturnTables();
    Fade(EventShortTimeInMapController::MyState::FadingNormalSpace);
    // The tables are back and the state is changed before the promotions, screens and listeners
    // below run. They would otherwise still work with the event's.
    CurMyState = MyState::InNormalSpaceEvent;
    PromotionSystem::CheckUnlockPromotionPacks();
    PromotionSystem::CheckShowPromotionPacks();
    PromotionIconController::RefreshShown();
    RefreshScreens();
    // Undoes the Init of EnterSpecialSpace, and does so before the listeners hear of the change.
    EventShortTimeBattleController::Instance().Dispose();
    OnStateChanged().raise();
    GunSystem::Instance()->ReCalculatePower();
    // What waits at home.
    LiveReward::Settle();  // paid for while the player was here
    OwedBoxes::ShowInTurn();
    RaidPassLeftovers::Tell();
}

/// What they show is that of the other space now.
void EventShortTimeController::RefreshScreens() {
    GUIManager::UIState()->UpdateWeaponShopData();
    const Handle<ControlMapView> map = ControlMapView::instance();
    // The map view may exist while the game is in another state, so it is refreshed only when the
    // map is what the player is on.
    if (map && QSystem::instance()->gameCurState() == GameState::GAME_STATE_MAP) map->Refresh();
    ControlMapHelper::UpdateGoldAndCash();
    ShopBankView::Refresh();
    // The selection was made in the space just left, so it is dropped and not carried over.
    if (const auto cards = CardInfoView::Instance()) cards->SelectedCard = nullptr;
}

}  // namespace QProject
