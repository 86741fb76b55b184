#pragma once

#include "engine/math/Vector3.h"
#include "engine/session/Session.h"
#include "meta/liveops/LiveOpsData.h"

namespace engine {
class Sprite;
}

namespace QProject {

struct ConfigEventLiveOpsRecord;
struct ELOConfig;
enum class ItemType : std::int32_t;

/// Runs the live events: which there are, their bundles, and how the player stands in each. Any number of
/// them can run at once; their names tell them apart. What it knows lasts for the run.
///
/// Screens work on one event: they set `CurEventName` and ask for its data and tables.
class EventLiveOpsController {
public:
    enum class MyState : std::int32_t {
        None = 0,  ///< not asked yet
        DownloadFirstBundle = 1,
        CheckingEvent = 2,
        WaitingDownloadBundle = 3,  ///< the icon offers the download
        Activated = 4,              ///< some event runs
        EndEvent = 5,
        WatingToNextEvent = 6
    };
    enum class LuckyWheelRewardState : std::int32_t {
        PassedLuckyWheel = 0,
        CurLuckyWheel = 1,
        NextLuckyWheel = 2
    };
    using Events = List<Shared<ConfigEventLiveOpsRecord>>;

    static MyState CurMyState();
    static int& MissionUnlock();          ///< battles from which the server's events count
    static std::int64_t Remainingtime();  ///< seconds that the icon shows
    static bool IsUnlocked();             ///< some event runs, its bundles loaded or not
    static bool IsActivated() { return CurMyState() == MyState::Activated; }
    static bool IsWaitingForBundle() { return CurMyState() == MyState::WaitingDownloadBundle; }

    /// Looks anew for events. At every visit to the world map.
    static void FetchEvent();
    static void OnEventIconClick();
    static std::string OnCheatTime();  ///< the clock was changed; answers what came of it

    // --- The events that run ------------------------------------------------------------------------------

    static std::string& CurEventName();
    static const Events& ListEventLiveOpsActivated();
    static const Events& ListEventLuckyWheelActivated();
    static Shared<ConfigEventLiveOpsRecord> GetCurConfigEventLiveOpsRecord();
    static Shared<ConfigEventLiveOpsRecord> GetActivatedConfigEventLiveOpsRecord(EventID kind);  ///< or none
    static bool HasActivatedEvent(EventID kind) { return bool(GetActivatedConfigEventLiveOpsRecord(kind)); }
    static Handle<Sprite> GetSpriteRGBA(std::string_view name);

    /// Null when it isn't loaded.
    static Shared<ELOConfig> GetELOConfig(std::string_view eventName);
    static Shared<ELOConfig> GetCurELOConfig() { return GetELOConfig(CurEventName()); }
    /// The same as the tables of its kind; null when it is of another: `CurConfig<ELOConfigLuckyWheel>()`.
    template <class Config>
    static Shared<Config> CurConfig() {
        return GetCurELOConfig().as<Config>();
    }

    // --- How the player stands in them (LiveOpsRecords.cpp)
    // -------------------------------------------------

    static List<Shared<EventLiveOpsSingleData>>& eventLiveOpsData();
    static Shared<EventLiveOpsSingleData> GetEventLiveOpsSingleData(std::string_view eventName);
    static Shared<EventLiveOpsSingleData> GetCurEventLiveOpsSingleData() {
        return GetEventLiveOpsSingleData(CurEventName());
    }
    /// Null when the event is of another kind: `CurData<EventLiveOpsLuckyWheelData>()`.
    template <class Data>
    static Shared<Data> CurData() {
        return GetCurEventLiveOpsSingleData().as<Data>();
    }
    static List<Shared<EventLiveOpsSingleData>> GetEventLiveOpsSingleDataByEventType(EventID kind);
    static bool initData();  ///< they are loaded
    static void LoadData();
    static void Save();  ///< with the player's progress; nothing before they were loaded

    /// The event of a purchase in the store that has begun.
    static std::string PendingPurchase();
    static void SetPendingPurchase(const std::string& eventName);

    // --- Skins
    // ----------------------------------------------------------------------------------------------

    static List<std::string>&
    ExclusiveSkins();  ///< of events that are over; only the exclusive deal sells them
    static LuckyWheelRewardState GetLuckyWheelRewardState(std::string_view skinKey);

    // --- Grants (LiveOpsGrants.cpp)
    // -------------------------------------------------------------------------

    static void GetStepUpPurchaseReward(int step, const Vector3& from);
    static void OnStartWatchAds(int step);
    static void OnEndWatchAds();
    static void ReclaimWatchAds();
    /// False: nothing could be granted, and the purchase has to stay pending.
    static bool ClaimIAP(std::string_view sku);
};

}  // namespace QProject
