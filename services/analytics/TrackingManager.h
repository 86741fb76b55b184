#pragma once

#include <array>
#include <functional>
#include <utility>

#include "core/Game.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/routine/Routine.h"

namespace QProject {

enum class TradeFeature : std::int32_t;
enum class VirtualCurrency : std::int32_t;
struct ConfigGiftRewardRecord;
struct UpgradeWeaponRecord;

/// All that the analytics service is told of the player, and what is counted for it during a run.
class TrackingManager {
public:
    /// The service knows them by these names.
    enum class FirebaseUserProperties : std::int32_t {
        user_type,
        install_days,
        install_days_2,
        current_rank,
        max_mission,
        max_mission_2,
        paid_times,
        total_spend,
        average_paid_amout,
        average_paid_amout_2,
        last_purchased_days,
        last_purchased_days_2,
        new_user_version,
        current_gun,
        target_media_source,
        target_campaign_id,
        target_site_id,
        target_cpi,
        target_user,
        appsflyer_id,
        user_type_ltv,
        number_of_transaction,
        last_active_day
    };
    /// Steps of a player through the game.
    enum class FirstPlayType : std::int32_t {
        None,
        load_into_game,
        load_into_mission,
        load_back_to_map,
        open_mission,
        mission_start,
        mission_win,
        mission_lose,
        mission_abandon,
        open_bank,
        pack_buy,
        open_gun,
        gun_select,
        gun_buy,
        gun_upgrade,
        gun_equip,
        open_skin,
        skin_select,
        skin_buy,
        skin_equip,
        open_quest,
        quest_go,
        quest_claim
    };
    enum class SpinningCost : std::int32_t { FREE, GOLD, VIDEO };
    enum class WeaponAction : std::int32_t { UNLOCK, BUY, UPGRADE };
    /// Where gold has come from. Some sources share their number.
    enum class GoldReceivedSource : std::int32_t {
        CASINO = 100,
        NORMAL_MISSION_WIN = 1000,
        NORMAL_MISSION_LOSE = 1000,
        ENDLESS_MISSION = 500,
        DAILY_QUEST = 5,
        DAILY_QUEST_BIGREWARDS = 15,
        RANK_UP = 50,
        PROMO_PACK = 12000,
        LOGIN_BONUS = 30,
        FREE_GOLDS = 1500,
        INVITE_FRIENDS = 300,
        LIKE_FACEBOOK = 10,
        SHARE_FACEBOOK = 10,
        ACHIEVEMENT = 30,
        RECALL_USER = 500,
        GIFT_CODE = 5000,
        WATCH_VIDEOS = 5,
        DAILY_IAP_PACK = 300,
        FIRST_PURCHASE_PACK = 0,
        IAP = 20000,
        IAP_EVENT_PACK = 30000,
        SPECIAL_OFFERS = 2000
    };

    // --- Events (TrackingManager.cpp) ---------------------------------------------------------------------

    static void LogFirebase_PushLog(const std::string& eventName, const Json& parameters = {});
    static Routine LogFirebase_DelayEvent(float delay, std::function<void()> callback);

    static void LogFirebase_ShopOpen();
    static void LogFirebase_PressBuyGoldWhenShopGun(std::string_view gunName);
    // In seconds.
    static void LogFirebase_TimeInShop(float time);
    static void LogFirebase_StayInShopOver10Seconds(float time);
    static void LogFirebase_StayInShopOver20Seconds(float time);

    /// A product of the store, with its price as the store has it.
    struct Checkout {
        std::string currency, value, sku;
    };
    static void LogFirebase_InitiatedCheckout(const Checkout& product, int timelifesuccess);
    static void LogFirebase_FirstPurchase(const Checkout& product, bool isSuccess,
                                          std::string_view description);
    static void LogFirebase_PurchaseFail(const Checkout& product, std::string_view description);
    static void LogFirebase_RealPurchase(const Checkout& product);

    static void LogFirebase_AdsView(std::string_view location, std::string_view adType);
    static void LogFirebase_PreAppsflyerConversionData(std::string_view data);

    // With what the player has after it.
    static void LogFirebase_ReceiveVirtualCurrency(VirtualCurrency currency, int value, TradeFeature location,
                                                   std::string_view itemName = {});
    static void LogFirebase_SpendVirtualCurrency(VirtualCurrency currency, int value, TradeFeature location,
                                                 std::string_view itemName = {});
    // Lines for the developer console.
    static void SourceSink4Debug(VirtualCurrency currency, std::int64_t value, std::string_view location,
                                 std::string_view itemName);
    static void LogSoureSinkConsoleInit();

    // --- Properties of the player (TrackingManager.cpp) ---------------------------------------------------

    static void LogFirebase_SetProperty(FirebaseUserProperties property, const FormatArg& value);
    static void LogFirebase_SetAllProperties();
    static void LogFirebase_PropertiesAdvance();
    static void LogFirebase_SetProperties_PurchaseSuccess();

    // --- What is counted (TrackingCounters.cpp). Nothing of it is saved -----------------------------------

    /// A step with its moment, in ticks or in seconds since, and what the caller has added.
    using FirstPlay = std::pair<std::int64_t, int>;
    struct Counters {
        Counters();

        std::string userId = "Unknown_User";
        std::string sessionId;                                                   ///< new in every run
        OrderedMap<int, int> ammountsOfPurchasedAmmo, timesOfPurchasingAmmo;     ///< by gun
        int timesOfUsingGrenade = 0, timesOfUsingAidKit = 0, timesOfRevive = 0;  ///< in this battle
        List<Shared<ConfigGiftRewardRecord>> receivedGifts;
        std::array<SpinningCost, 3> spinningCosts = {};  ///< of the last spin, by slot
        OrderedMap<FirstPlayType, FirstPlay> FirstPlayDic;
        List<FirstPlayType> ConditionalTrackCache;  ///< steps whose first time is noted, once they have come
        OrderedMap<std::string, int> endlessStats;
    };
    static Counters& counters();

    static void SetUserId(std::string id) { counters().userId = std::move(id); }
    static const std::string& GetUserId() { return counters().userId; }
    static constexpr bool isMissionGunTrain() { return false; }

    static void AmmoPurchased(const Shared<UpgradeWeaponRecord>& gun);
    static void GrenadeUsed() { ++counters().timesOfUsingGrenade; }
    static void AidKitUsed() { ++counters().timesOfUsingAidKit; }
    static void ReviveIncrease() { ++counters().timesOfRevive; }
    static void ResetTrackingVariable();  ///< the last three
    static void GiftReceived(Shared<ConfigGiftRewardRecord> gift) {
        counters().receivedGifts.add(std::move(gift));
    }
    static void StartSpining(int slot, SpinningCost cost) { counters().spinningCosts.at(slot) = cost; }

    static void SetFirstPlayData(FirstPlayType type, std::int64_t moment, int detail = 0);
    static FirstPlay GetFirstPlayData(FirstPlayType type);  ///< zeros when it hasn't come

    // Of an endless battle. Only what its beginning has set is counted on.
    static void RecordBeginBattleEndless();
    static void RecordEndlessStat(std::string_view key, int value);
    static void RecordCrtWaveRespawnByAds(int wave) {
        RecordEndlessStat(endless_key_wave_respawn_by_ads, wave);
    }
    static void RecordCrtWaveRespawnByGold(int wave) {
        RecordEndlessStat(endless_key_wave_respawn_by_gold, wave);
    }
    static void RecordIncreaseGrenadeUsed() { RaiseEndlessStat(endless_key_grenade_used, 1); }
    static void RecordIncreaseAidkitUsed() { RaiseEndlessStat(endless_key_aidkit_used, 1); }
    static void RecordIncreaseRageUsed() { RaiseEndlessStat(endless_key_rage_used, 1); }
    static void RecordIncreaseDroneDamage(int delta) { RaiseEndlessStat(endless_key_drone_damage, delta); }
    static int GetEndlessStats(std::string_view key) { return counters().endlessStats.get(key); }

    static constexpr std::string_view endless_key_duration = "duration";
    static constexpr std::string_view endless_key_wave_respawn_by_ads = "adsrewpawn";
    static constexpr std::string_view endless_key_wave_respawn_by_gold = "goldrewpawn";
    static constexpr std::string_view endless_key_grenade_used = "grenadeused";
    static constexpr std::string_view endless_key_aidkit_used = "aidkitused";
    static constexpr std::string_view endless_key_rage_used = "rageused";
    static constexpr std::string_view endless_key_drone_damage = "dronedamage";

    // --- Values for events (TrackingCounters.cpp) ---------------------------------------------------------

    /// What the gun in a slot has done in this battle.
    struct GunDmgInfo {
        int gunId = 0, gunLevel = 0;
        double totalDamage = 0;
        int skinId = 0, shots = 0, headShots = 0;
    };
    static GunDmgInfo GetGunDmgInfo(int slot);
    static std::string GetCurMissionList();  ///< "12,15"
    static std::string_view GetDemoTrialType(int type) {
        return type == 2 ? "Video" : type == 1 ? "Image" : "Play";
    }
    static double convertVirtualItemToRealMoney(double amount, double divisor) {
        return amount * 1000 / divisor;
    }
    static bool IsTimeFromServer();
    static std::string GetNow();  ///< as the server has last told it, else the device's

    // --- Moments that are no longer reported --------------------------------------------------------------

#define NOT_REPORTED(Name) \
    static void Name(const auto&...) {}
#include "services/analytics/NotReported.inc"
#undef NOT_REPORTED

private:
    static void RaiseEndlessStat(std::string_view key, int by);
    static void LogVirtualCurrency(const std::string& eventName, VirtualCurrency currency, std::int64_t value,
                                   TradeFeature location, std::string_view itemName);
    static void SetPaymentProperties();
};

/// A stopwatch in real time.
struct DurationEvent {
    void StartTracking();
    void PauseTracking();
    void ResumeTracking();
    void EndTracking();

    float startTime = 0;  ///< seconds since the start of the game
    float msDuration = 0;
};

}  // namespace QProject
