#pragma once

#include <string_view>

#include "core/Game.h"
#include "core/definitions/GameState.h"
#include "engine/base/Date.h"
#include "engine/base/Log.h"
#include "engine/math/Vector3.h"

namespace QProject {

enum class PriceType : std::int32_t;
enum class TradeFeature : std::int32_t;
enum class VirtualCurrency : std::int32_t;
struct BattleReport;

/// Events for the service that finds out which campaigns bring players.
class AppsflyerEventTracking {
public:
    static void TrackEventDownloadStart(int, float, std::string_view) { UNBUILT("TrackEventDownloadStart"); }
    static void TrackEventDownloadEnd(int, float, std::string_view, std::string_view) {
        UNBUILT("TrackEventDownloadEnd");
    }
    // With the player's progress, money, gun level and power after it.
    static void TrackEventEarnVirtualCurrency(VirtualCurrency /*currency*/, int /*amount*/,
                                              TradeFeature /*location*/, const std::string& /*itemId*/) {
        UNBUILT("AppsflyerEventTracking.TrackEventEarnVirtualCurrency");
    }
    static void TrackEventSpendVirtualCurrency(VirtualCurrency /*currency*/, int /*amount*/,
                                               TradeFeature /*location*/, const std::string& /*itemId*/,
                                               int /*contentIdLevel*/) {
        UNBUILT("AppsflyerEventTracking.TrackEventSpendVirtualCurrency");
    }
    /// A pack that was bought where the player lacked money.
    struct ResourceSuggestion {
        int priceNeeded;
        std::string sku, localPrice, price;
        int amountBought;
        int place;  ///< among the packs that were offered, from 1
        int offered;
        std::string placement;
    };
    static void TrackEventPurchaseResourceSuggest(const ResourceSuggestion& /*purchase*/) {
        UNBUILT("AppsflyerEventTracking.TrackEventPurchaseResourceSuggest");
    }
    /// A zombie that nobody could reach.
    struct StuckRovivu {
        int IdRovivu = 0, RovivuSpawnPoint = 0;
        Vector3 CurPosition;
        int rovivu_total = 0, rovivu_remain = 0;  ///< in the battle
    };
    static void TrackStuckRovivu(const StuckRovivu& /*zombie*/) {
        UNBUILT("AppsflyerEventTracking.TrackStuckRovivu");
    }
    static void TrackEventBuyGun(std::string_view /*gun*/, int /*price*/, PriceType /*currency*/,
                                 std::string_view /*source*/, bool /*isOnSale*/) {
        UNBUILT("AppsflyerEventTracking.TrackEventBuyGun");
    }
    static void TrackEventEnterGame(int /*level*/) { UNBUILT("AppsflyerEventTracking.TrackEventEnterGame"); }
    static void TrackEventLoadingStart(std::string_view /*kind*/, int /*missionId*/, MissionType /*mode*/) {
        UNBUILT("AppsflyerEventTracking.TrackEventLoadingStart");
    }
    static void TrackEventLoadingEnd(std::string_view /*kind*/, int /*missionId*/, MissionType /*mode*/,
                                     std::string_view /*result*/) {
        UNBUILT("AppsflyerEventTracking.TrackEventLoadingEnd");
    }
    static void TrackEventFinishMainTutorial(int /*step*/, double /*startTime*/ = 0) {
        UNBUILT("AppsflyerEventTracking.TrackEventFinishMainTutorial");
    }
    static void TrackEventNotAllowNotification(const Date& /*now*/, int /*highestMission*/,
                                               int /*sessionsToday*/, int /*sessionId*/) {
        UNBUILT("AppsflyerEventTracking.TrackEventNotAllowNotification");
    }
    static void TrackEventSessionResult(int /*sessions*/, float /*seconds*/) {
        UNBUILT("AppsflyerEventTracking.TrackEventSessionResult");
    }
    static void TrackGPURanking(bool /*isRanked*/, std::string_view /*graphics*/, std::string_view /*type*/) {
        UNBUILT("AppsflyerEventTracking.TrackGPURanking");
    }
    static void TrackEventRatingGame(const std::string& /*userId*/, int /*missionId*/, int /*stars*/,
                                     int /*timesShown*/) {
        UNBUILT("AppsflyerEventTracking.TrackEventRatingGame");
    }
    static void TrackEventLoginFB() { UNBUILT("AppsflyerEventTracking.TrackEventLoginFB"); }
    static void TrackEventFirstLoadingTime(double /*seconds*/) {
        UNBUILT("AppsflyerEventTracking.TrackEventFirstLoadingTime");
    }
    static void TrackEventMissionAbandon(const BattleReport& /*battle*/) {
        UNBUILT("AppsflyerEventTracking.TrackEventMissionAbandon");
    }
    static void TrackEventBossAbandon(const BattleReport& /*battle*/) {
        UNBUILT("AppsflyerEventTracking.TrackEventBossAbandon");
    }
    /// What the player has pressed on the screen before a battle.
    static void TrackEventLobbyInteract(int /*battle*/, std::string_view /*action*/) {
        UNBUILT("AppsflyerEventTracking.TrackEventLobbyInteract");
    }
    static void TrackEventMissionStart(double /*loadingSeconds*/) {
        UNBUILT("AppsflyerEventTracking.TrackEventMissionStart");
    }
    static void TrackEventMissionComplete(const BattleReport& /*battle*/) {
        UNBUILT("AppsflyerEventTracking.TrackEventMissionComplete");
    }
    static void TrackEventMissionFail(const BattleReport& /*battle*/) {
        UNBUILT("AppsflyerEventTracking.TrackEventMissionFail");
    }
    static void TrackEventBossEnd(const BattleReport& /*battle*/) {
        UNBUILT("AppsflyerEventTracking.TrackEventBossEnd");
    }
    static void TrackEnterGoldenFortune() { UNBUILT("AppsflyerEventTracking.TrackEnterGoldenFortune"); }
    static void TrackEventBossStart(double /*loadingSeconds*/) {
        UNBUILT("AppsflyerEventTracking.TrackEventBossStart");
    }
};

}  // namespace QProject
