#pragma once

#include <optional>
#include <string_view>

#include "core/Game.h"
#include "core/definitions/GameState.h"
#include "engine/base/Date.h"
#include "engine/base/Log.h"
#include "services/analytics/QAFInAppEvents.h"

namespace engine {
class Json;
}

namespace QProject {

enum class EventID : std::int32_t;
enum class ItemType : std::int32_t;
enum class PriceType : std::int32_t;
enum class TradeFeature : std::int32_t;
enum class TutorialNodeType : std::int32_t;
enum class TutorialTriggerType : std::int32_t;
enum class VirtualCurrency : std::int32_t;
struct BattleReport;
struct BoxInfoTracking;
struct ConfigELOLuckyWheelDetailRecord;
struct ConfigELOStepUpPurchaseItemsRecord;
struct ConfigGoldenFortuneDetailRecord;
struct ConfigGoldenFortunePriceRecord;
struct GunInfoTracking;
struct RovivuStuckInfoTracking;
struct SkinCollectionTracking;

/// The screen whose buttons are being followed.
enum class VIEW_SUB_ACTION : std::int32_t { NOT_TRACK = -1, NONE = 0, MISSION = 1, GUN = 2, BANK = 3 };
/// What was done on it.
enum class TRACKING_SUB_ACTION_TYPE : std::int32_t { NONE, BUY, UPGRADE, GACHA, IAP, FIRE, CHANGE_GUN };

/// Events for the service that finds out which campaigns bring players. Callers pass what only they know; the
/// player's sessions, missions and times are added here.
class AppsflyerEventTracking : QAFInAppEvents {
public:
    static constexpr std::string_view kTimePattern = "yyyy-MM-dd hh:mm:ss";  ///< the service wants 12 hours

    // --- Ads (SessionEvents.cpp) --------------------------------------------------------------------------

    static void TrackEventAdsStart(std::string_view placement, std::string_view network,
                                   std::string_view unit);
    static void TrackEventAdsComplete(std::string_view placement, std::optional<double> revenue,
                                      std::string_view network, std::string_view unit);
    static void TrackEventWatchVideoAds(std::string_view location);
    static void TrackEventNativeAds(float revenue, std::string_view eventId, std::string_view placement,
                                    std::string_view unit, std::string_view currency = "USD");
    static void TrackEventAdsView(std::string_view location, std::string_view rewardReceived);

    // --- Tutorials (SessionEvents.cpp) --------------------------------------------------------------------

    static void TrackEventStartTutorial(int step);
    static void TrackEventCompleteTutorial(int step);
    /// Without a time it is now; without a description the step has its own.
    static void TrackEventFinishMainTutorial(int step, std::optional<double> playingTime = {},
                                             std::string_view description = {});
    /// For a step of the tutorial's table; most of them aren't reported.
    static void TrackEventFinishMainTutorial(TutorialNodeType node, TutorialTriggerType trigger);
    static void TrackEventFinishQuickTutorial(std::string_view featureLocation, int step,
                                              std::string_view description);

    // --- The session (SessionEvents.cpp) ------------------------------------------------------------------

    static void TrackEventEnterGame();
    static void TrackEventRankUp();
    static void TrackEventSessionResult(int sessionCount, float seconds);
    static void TrackEventFirstLoadingTime(double seconds);
    static void TrackGPURanking(bool isRanked, std::string_view graphics, std::string_view performance);
    static void TrackEventRatingGame(const std::string& userId, int missionId, int stars, int timesShown);
    static void TrackEnterGameFromNotificationEvent(std::string_view notificationType, int maxMission);
    static void TrackEventNotAllowNotification(const Date& now, int missionId, int sessionsToday,
                                               int sessionsInAll);
    static void TrackEventOpenNotification(std::string_view message);
    static void TrackEventLoginFB();
    static void TrackEventLoginRewards(int dayLogin, std::string_view rewardName, int rewardValue);
    static void TrackEventInvite(int invites);
    static void TrackEventPlayGameFromInvite();
    static void TrackEventPlayEvent(std::string_view eventName, int form);
    static void TrackEventABC(std::int64_t amount, std::string_view description);

    // --- Loadings and downloads (SessionEvents.cpp) -------------------------------------------------------

    /// A start stays in the store under this key until its end, so that the next run can report a loading
    /// that never ended.
    static constexpr std::string_view kOpenLoading = "start_loading_info";
    static void TrackEventLoadingStart(int missionId, MissionType mode, std::string_view kind);
    static void TrackEventLoadingEnd(int missionId, MissionType mode, std::string_view kind,
                                     std::string_view state);
    static void TrackEventLoadingEnd(int missionId, std::string_view modeName, std::string_view kind,
                                     std::string_view state);
    static void TrackEventDownloadStart(int missionId, float playingTime, std::string_view feature);
    static void TrackEventDownloadEnd(int missionId, float playingTime, std::string_view feature,
                                      std::string_view size);

    // --- Battles and cards (BattleEvents.cpp) -------------------------------------------------------------

    static void TrackEventMissionStart(const BattleReport& battle);
    static void TrackEventMissionComplete(const BattleReport& battle);
    static void TrackEventMissionFail(const BattleReport& battle, int failReason = 0);
    static void TrackEventMissionAbandon(const BattleReport& battle);
    static void TrackEventBossStart(const BattleReport& battle);
    static void TrackEventBossEnd(const BattleReport& battle);
    static void TrackEventBossAbandon(const BattleReport& battle);
    static void TrackStuckRovivu(const BattleReport& battle, const RovivuStuckInfoTracking& zombie);
    // The cards as a JSON text.
    static void TrackCardEarn(std::string_view earned, const BoxInfoTracking& box);
    static void TrackCardSpend(std::string_view spent);
    static void TrackEventSkinCollection(const SkinCollectionTracking& collection);

    // --- Wheels and boosters (WheelEvents.cpp) ------------------------------------------------------------

    static void TrackEventLuckyWheel(std::string_view spinType, VirtualCurrency result, int amount);
    static void TrackEnterGoldenFortune();
    /// A pull: what was won, and what it cost.
    static void TrackGetRewardGoldenFortune(const ConfigGoldenFortuneDetailRecord& slot,
                                            const ConfigGoldenFortunePriceRecord& price);

    // --- Lobby and economy (EconomyEvents.cpp) ------------------------------------------------------------

    /// Where the player moves outside of battles.
    struct Lobby {
        std::string current_MapInt_Name;  ///< area of the last press
        VIEW_SUB_ACTION current_View_Track_Sub_Action = VIEW_SUB_ACTION::NONE;
        bool track_SubAction = false;
    };
    static Lobby& lobby();

    /// A place of the map was pressed, or a button on its screen. Once the bank, the guns or a mission was
    /// opened only that screen's buttons count, until the map is shown again.
    static void TrackEventLobbyInteract(std::string_view place, int missionId,
                                        TRACKING_SUB_ACTION_TYPE action = TRACKING_SUB_ACTION_TYPE::NONE,
                                        VIEW_SUB_ACTION view = VIEW_SUB_ACTION::NONE);
    /// The same with the selected mission.
    static void TrackSubAction(std::string_view place, TRACKING_SUB_ACTION_TYPE action, VIEW_SUB_ACTION view);
    static void FollowView(VIEW_SUB_ACTION view);  ///< a screen opens; an earlier one goes first

    // With the player's progress, money, gun level and power after it.
    static void TrackEventEarnVirtualCurrency(VirtualCurrency currency, int amount, TradeFeature location,
                                              const std::string& itemId);
    static void TrackEventSpendVirtualCurrency(VirtualCurrency currency, int amount, TradeFeature location,
                                               const std::string& itemId, int contentIdLevel);

    static void TrackEventPurchaseBankSucceed_QV2(std::string_view sku, std::string_view price,
                                                  std::string_view currency);
    static void TrackEventPurchaseBankFail_QV2(std::string_view sku, std::string_view price,
                                               std::string_view currency, std::string_view failReason);
    static void TrackEventFirstPurchase(std::string_view value, std::string_view currency,
                                        std::string_view sku, bool isSuccess, std::string_view failReason);
    static void TrackEventPurchaseFail(std::string_view value, std::string_view currency,
                                       std::string_view sku, std::string_view failReason);
    /// A pack that was bought where the player lacked money.
    struct ResourceSuggestion {
        int priceNeeded;
        std::string sku, localPrice, price;
        int amountBought;
        int place;  ///< among the packs that were offered, from 1
        int offered;
        std::string placement;
    };
    static void TrackEventPurchaseResourceSuggest(const ResourceSuggestion& purchase);

    /// The price of a gun that only the store sells is in cents.
    static void TrackEventBuyGun(std::string_view gun, int price, PriceType currency, std::string_view source,
                                 bool isOnSale, std::string_view packId = {});
    static void TrackEventPressBuyGoldWhenShopGun(std::string_view gun);
    static void TrackEventShopOpen();
    static void TrackEventTimeInShop(float time);  ///< in seconds
    static void TrackActionLobbyOffer(std::string_view sku, std::string_view price, std::string_view action);
    static void TrackEventDailyGift(int day);  ///< only some days are reported
    static void TrackEventABTest(std::string_view campaign, std::string_view type);
    static void TrackEventTargetingUserOfferCampaign(std::string_view campaign, std::string_view pack,
                                                     float price);
    static void TrackEventSupplyBox(int boxes, std::string_view appearance, std::string_view boost);

    // --- Passes and events (PassEvents.cpp) ---------------------------------------------------------------

    static void TrackEventEnterPass(EventID pass, int season);
    static void TrackEventEndPass(EventID pass, int season,
                                  int tier);  ///< under the same name; it has a tier
    /// A season of a timed event, and what its start gave.
    static void TrackStartHB4Event(std::string_view event, int season, std::string_view reward);
    struct EndedSeason {
        std::string_view event;
        int season;
        std::string_view reward;
        int milestone;
        int goldChests = 0;
        bool hasPass = false;
    };
    static void TrackEndHB4Event(const EndedSeason& ended);
    // The short-time event that runs now.
    static void TrackEnterEventShortTime();
    static void TrackGetRewardsEventShortTime(int milestone, const GunInfoTracking& guns);

    // --- Live events (LiveOpsEvents.cpp): of the current one -----------------------------------------------

    static void TrackEnterEventSpin();  ///< a lucky wheel
    static void TrackGetRewardEventSpin(const ConfigELOLuckyWheelDetailRecord& slot);
    static void TrackEnterEventSUP();  ///< steps
    static void TrackGetRewardEventSUP(const ConfigELOStepUpPurchaseItemsRecord& step);
    static void TrackEnterEventWheelOfFortune();
    static void TrackGetSpinF2Reward(int spins, std::string_view type, std::string_view rarity, int times,
                                     int amount);
    static void TrackSpinF2Quest(int questType, int step, int objective);
    static void TrackEnterEventGachaBox();
    static void TrackGetGachaBoxReward(int step, int price, std::string_view reward);
    static void TrackEnterEventExchangeSpin();
    static void TrackClaimMilestoneEventExchangeSpin(int milestone, int spinsRequired);
    /// The rewards as a list of objects.
    static void TrackSpinRewardEventExchangeSpin(int times, const Json& rewards);
    static void TrackExchangeRewardEventExchangeSpin(int slot, int times, ItemType reward, int amount,
                                                     int cost);
};

}  // namespace QProject
