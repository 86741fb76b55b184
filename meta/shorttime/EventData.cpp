// What the short-time event stores, and what the screens show of it.

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/events/SpecialSpaceTables.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/definitions/ESTForm.h"
#include "core/system/ChangeEvents.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/OneSave.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/Stored.h"
#include "data/UserData.h"
#include "data/weapons/GunSystem.h"
#include "data/weapons/PowerCalculate.h"
#include "engine/assets/Bundle.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/drawing/Sprite.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/shorttime/EventShortTimeEnergyController.h"
#include "meta/wheels/LuckyWheel.h"
#include "meta/wheels/WheelPrize.h"
#include "services/ads/AdsCallbacks.h"

namespace QProject {

namespace {

// These names are the keys of the stored values, so renaming one would lose what players already
// have under it.
constexpr Stored<int> kCollected{"EST_event_collected"};
constexpr Stored<bool> kCollectedLeaderboard{"EST_event_leaderboard_collected"};
constexpr Stored<int> kStartGachaLevel{"start_est_player_gacha_level", 1};
// The level above reads as 1 when nothing is stored. This flag tells a level that was really set
// to 1 from one that was never set.
constexpr Stored<bool> kHasStartGachaLevel{"start_est_player_gacha_level_inited"};

/// What ends with an event. Who reads such a value finds it as it is at the beginning.
constexpr const char* kKeysOfEvent[] = {
    "EST_event_name",
    "EST_event_first_time",
    "EST_owed_card_boxes",
    "EST_owed_energy_refills",
    "start_est_player_gacha_level",
    "cash_multiplier_begin_event",
    // Progress, money and guns
    "EST_dicMissionV2",
    "EST_BackupListDict",
    "EST_CompleteBattle",
    "EST_BattleCompleted",
    "EST_gameMoney",
    "EST_inventory",
    "EST_unlockinventory",
    "EST_equipedItems",
    "EST_ammoInventory",
    "EST_GunLevel",
    "EST_gunSkinInfo",
    "EST_gunSkinData",
    "EST_PowerCalculateNew",
    "EST_dic_active_card",
    "EST_dailyQuestData",
    "EST_currentToken",
    "EST_totalToken",
    "EST_coin",
    "EST_spinMachineLevel",
    "EST_activeTokenBoost",
    // Spinner and wheel
    "EST_remain_rewarded_ads_to_spin",
    "EST_remain_free_spin",
    "EST_last_time_recover_ads_spin",
    "EST_last_time_recover_free_spin",
    "EST_spin_count_free",
    "EST_spin_count_rewarded_ads",
    "EST_gold_today",
    "EST_last_time_recover_ads_spinV2",
    // Boxes, packs and boosters
    "EST_player_current_free_open",
    "EST_player_current_ads_open",
    "EST_player_total_free_box_open",
    "EST_player_free_box_open_time",
    "EST_player_ads_box_open_time",
    "EST_player_gacha_level",
    "EST_player_gacha_current_exp",
    "EST_list_promo_owned",
    "EST_dic_promo_unlocked",
    "EST_buff_num_today",
    "EST_new_day_checker_None",
    "EST_new_day_checker_Damage",
    "EST_new_day_checker_Ammo",
    "EST_new_day_checker_Cash",
};

/// Ads whose reward can only be given in the event.
constexpr SEGMENT_ID kAdsOfEvent[] = {
    SEGMENT_ID::battle_result_x2_event,      SEGMENT_ID::failed_battle_event,
    SEGMENT_ID::reward_support_fr_event,     SEGMENT_ID::reward_spinner_fr_event,
    SEGMENT_ID::reward_open_box_gacha_event,
};

/// The text that goes with the event's form.
std::string TextOfForm(int form, int withMissions, int withBosses, int withTokens) {
    // A form that is neither Bosses nor Tokens gets the mission text, even if its number is
    // unknown.
    return QUtil::GetString(form == ESTForm::Bosses   ? withBosses
                            : form == ESTForm::Tokens ? withTokens
                                                      : withMissions);
}

// The name "coin" becomes "coin_ice" under the theme "ice", and stays "coin" when the event has no
// theme.
std::string WithTheme(std::string_view name) {
    const std::string& theme = EventShortTimeController::EST_THEME();
    return std::string(name) + (theme.empty() ? "" : "_" + theme);
}

}  // namespace

// --- How far the player is --------------------------------------------------------------------------------

int EventShortTimeController::GetMilestoneCount() const {
    // The unit of progress follows the form: bosses killed, tokens in total rather than the
    // current balance, or else the maximum of the completed battles. Milestones compared with this
    // number have to be in the same unit.
    const UserData& user = User();
    if (EventForm() == ESTForm::Bosses) return user.EST_NumOfBossKill;
    return EventForm() == ESTForm::Tokens ? user.EST_totalToken : user.EST_battleCompleted.Max();
}

std::string EventShortTimeController::GetMilestoneText() const {
    constexpr int kMissions = 101813, kBosses = 102333;
    // Tokens need only the bare pattern and no translated text. They are handled before the call,
    // so the 0 passed as their text number is never looked up.
    return EventForm() == ESTForm::Tokens ? "{0}{1}" : TextOfForm(EventForm(), kMissions, kBosses, 0);
}
std::string EventShortTimeController::GetMissionCompleteText() const {
    constexpr int kMissions = 8013, kBosses = 102335, kTokens = 102565;
    return TextOfForm(EventForm(), kMissions, kBosses, kTokens);
}
std::string EventShortTimeController::GetMilestoneViewDes() const {
    constexpr int kMissions = 101823, kBosses = 102336, kTokens = 102566;
    return TextOfForm(EventForm(), kMissions, kBosses, kTokens);
}

bool EventShortTimeController::SpinAvailable() const {
    // Outside of the event's space the answer is no, whatever tickets or coins the player holds.
    if (!IsInSpecialSpace()) return false;
    if (EventForm() != ESTForm::Tokens) return User().EST_WheelTicket > 0;
    const auto machine = Tables().ConfigESTSpinMachineLevel();
    // The table may be missing, and the machine's level may have no row in it. Both end as null
    // here and make the answer no.
    const auto level = machine ? machine->GetConfigByMachineLevel(User().EST_spinMachineLevel) : nullptr;
    return level && level->SpinCost < User().EST_coin;
}

std::string EventShortTimeController::GetTokenBoosterDesString() {
    constexpr int kText = 102573;
    const auto boosters = Tables().ConfigESTTokenBooster();
    const auto bought = boosters ? boosters->GetTokenBoostConfig() : nullptr;
    // Halves are rounded to the even number, so 2.5 is shown as 2 and 3.5 as 4. Without the table
    // or a bought booster the text shows 0.
    return format(QUtil::GetString(kText), bought ? toInt(roundEven(bought->BoostValue)) : 0);
}

// --- What is stored ---------------------------------------------------------------------------------------

void EventShortTimeController::SetEventCollected(int value) {
    // The member and the stored value change together, so that readers of either one agree, and
    // the save follows at once.
    eventCollected = value;
    kCollected = value;
    PlayerPrefs::Save();
}
void EventShortTimeController::SetCollectRewardLeaderboard(bool value) {
    collectRewardLeaderboard = value;
    kCollectedLeaderboard = value;
    PlayerPrefs::Save();
}

// Copies the running event from memory into the stored values, and does nothing if there is no
// controller. Unlike the two setters above it doesn't call PlayerPrefs::Save itself.
void EventShortTimeController::SaveData() {
    const Handle<EventShortTimeController> event = Instance();
    if (!event) return;
    kStoredEvent = event->eventData;
    kCollected = event->eventCollected;
    kCollectedLeaderboard = event->collectRewardLeaderboard;
}

// Takes from the player all that belongs to the ending event. The order matters: prizes are
// settled first, the balances are noted, the fields are emptied, the losses are reported, and the
// stored keys are forgotten near the end.
void EventShortTimeController::ClearDataEvent() {
    // It has to live until the method returns, as it spans the saves made by the setters below as
    // well as the last one.
    OneSave save;
    // This comes before any clearing, while the event's data and balances are still there to
    // settle with.
    WheelPrize::SettleEvent();
    eventData.clear();
    SetStartEventPlayerGachaLevelInited(false);
    SetEventCollected(0);
    SetCollectRewardLeaderboard(false);

    UserData& user = User();
    // The amounts are copied before the fields go to 0, since the reports further down need what
    // was lost.
    const std::pair<std::string_view, std::int64_t> balances[] = {
        {"event cash", user.EST_gameMoney},
        {"event wheel tickets", user.EST_WheelTicket},
        {"event tokens", user.EST_currentToken},
        {"event coins", user.EST_coin}};
    user.EST_gameMoney = 0;
    user.EST_inventory = user.EST_unlockinventory = user.EST_equipedItems = user.EST_ammoInventory = {};
    user.EST_dicMission = {};
    user.EST_backupList = {};
    user.EST_completeBattle = {};
    user.EST_battleCompleted = {};
    // Gun levels go back to the default set and not to an empty one like the fields around them.
    user.EST_gunLevel = DataPlayerDefault::Default_LevelGun;
    user.EST_gunSkinInfo = {};
    user.EST_gunSkinData = {};
    user.EST_NumOfBossKill = user.EST_WheelTicket = 0;
    user.EST_dailyQuestData = {};
    user.EST_dailyQuestClaimedBigReward = user.EST_dailyQuestClaimedBigRewardX2 = false;
    user.EST_dailyQuestResetTime = 0;
    user.EST_currentToken = user.EST_totalToken = user.EST_coin = user.EST_spinMachineLevel = 0;
    user.EST_activeTokenBoost = false;
    for (const auto& [name, balance] : balances) {
        // Reported only after the user's fields are cleared, so a listener that looks at them
        // finds the new state. 250 coins are raised as "event coins" with -250, and an empty
        // balance isn't raised at all.
        if (balance != 0) QSystem::instance()->changes.Counted.raise(name, -balance);
    }
    user.BoosterManager.ForgetEvent();
    // The stored key goes in the loop below, but the copy in memory has to be dropped as well or
    // it would outlive the event.
    GunSystem::Instance()->powerCalculate().EST_powerCalculateData.reset();
    EventShortTimeEnergyController::Instance()->EndEvent();

    // The keys go after the assignments above, so that one written by an assignment is removed
    // too. A new value that ends with an event needs its key in this list.
    for (const char* key : kKeysOfEvent) StoredRecordBase(key).Forget();
    // This follows the loop because the loop forgets the wheel's keys, and a number set earlier
    // could be lost with them.
    LuckyWheel::SetRemainAdsToSpin(LuckyWheel::MAX_ADS);
    const std::optional<SEGMENT_ID> pendingAd = AdsCallbacks::AdsPending();
    // A pending ad is dropped only if its reward belongs to the event, such as
    // reward_spinner_fr_event. Any other ad stays pending, as its reward can still be given.
    if (pendingAd && std::ranges::find(kAdsOfEvent, *pendingAd) != std::end(kAdsOfEvent))
        AdsCallbacks::SetAdsPending(std::nullopt);
    PlayerPrefs::Save();
}

// --- Cards grow with the level of the boxes ---------------------------------------------------------------

int EventShortTimeController::GetMilestoneRewardMultipliedCardCount(int cards) {
    // Milestones count with the level kept for the start of the event, the spinner with the
    // present one. If the player began at level 3 and is now at 5, milestones pass 3 and the
    // spinner passes 5, so opening boxes during the event doesn't change the milestones' cards.
    return BoxGachaManager::GetMultipliedCardCount(cards, StartEventPlayerGachaLevel(), false);
}
int EventShortTimeController::GetSpinnerMultipliedCardCount(int cards) {
    return BoxGachaManager::GetMultipliedCardCount(cards, BoxGachaManager::PlayerGachaLevel(), true);
}

int EventShortTimeController::StartEventPlayerGachaLevel() {
    return kStartGachaLevel;
}
void EventShortTimeController::SetStartEventPlayerGachaLevel(int value) {
    // The flag isn't touched here, so whoever sets the level has to call
    // SetStartEventPlayerGachaLevelInited as well.
    kStartGachaLevel = value;
}
bool EventShortTimeController::StartEventPlayerGachaLevelInited() {
    return kHasStartGachaLevel;
}
void EventShortTimeController::SetStartEventPlayerGachaLevelInited(bool value) {
    // ClearDataEvent sets this to false, which lets the next event take a start level of its own.
    kHasStartGachaLevel = value;
}

// --- Pictures and objects of its own ----------------------------------------------------------------------

std::string EventShortTimeController::EST_TOKEN_SPRITE_NAME_THEME() {
    return WithTheme(EST_TOKEN_SPRITE_NAME);
}
std::string EventShortTimeController::EST_HIDDEN_OBJECT_NAME_THEME() {
    return WithTheme(EST_HIDDEN_OBJECT_NAME);
}

Handle<Sprite> EventShortTimeController::GetEventSpecialSprite(std::string_view name) const {
    if (!assetBundleConfig) return nullptr;
    // A picture that lies in the bundle by itself wins over one of the same name in an atlas.
    // After that the first atlas that knows the name decides.
    if (const Handle<Sprite> picture = assetBundleConfig->load<Sprite>(name)) return picture;
    for (const Handle<SpriteAtlas>& atlas : assetBundleConfig->loadAll<SpriteAtlas>()) {
        if (const Handle<Sprite> picture = atlas->sprite(name)) return picture;
    }
    // Null means that the event has no such picture, or above that it has no bundle, so callers
    // have to be ready for it.
    return nullptr;
}
Handle<SceneObject> EventShortTimeController::GetEventSpecialObject(std::string_view name) const {
    return assetBundleConfig ? assetBundleConfig->load<SceneObject>(name) : nullptr;
}
Handle<Sprite> EventShortTimeController::GetSpriteRGB(std::string_view name) const {
    // Only this one atlas is asked, and the bundle isn't searched. Without the atlas the result is
    // null, just as in the method below.
    return Event_RGB_Atlas ? Event_RGB_Atlas->sprite(name) : nullptr;
}
Handle<Sprite> EventShortTimeController::GetSpriteRGBA(std::string_view name) const {
    return Event_RGBA_Atlas ? Event_RGBA_Atlas->sprite(name) : nullptr;
}

}  // namespace QProject
