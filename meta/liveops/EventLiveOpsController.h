#pragma once

#include "data/Stored.h"
#include "engine/base/Date.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "engine/session/Session.h"
#include "meta/liveops/LiveOpsData.h"

namespace engine {
class Bundle;
class Sprite;
}  // namespace engine

namespace QProject {

class EventLiveOpsIconController;
class PopUp_ELO_LuckyWheelIntroObject;
class PopUp_ELO_LuckyWheelIntroObjectPosition;
class RealTimeController;
struct ConfigELOLuckyWheelDetailRecord;
struct ConfigEventLiveOpsRecord;
struct ELOConfig;

/// Runs the live events: which there are, their bundles, and how the player stands in each. Any number of
/// them can run at once; their names tell them apart. What it knows lasts for the run; the component lets the
/// time pass, from the first look for events on.
///
/// Screens work on one event: they set `CurEventName` and ask for its data and tables.
class EventLiveOpsController : public Component {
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
    using Event = Shared<ConfigEventLiveOpsRecord>;
    using Events = List<Event>;

    static constexpr const char* FIRSTBUNDLE = "EventLiveOpsFirst.qvobj";  ///< the new players' schedule
    static constexpr const char* BUNDLEDATA = "EventLiveOpsData.qvobj";    ///< pictures that all events share

    static Handle<EventLiveOpsController> Instance();

    static MyState CurMyState();
    static int& MissionUnlock();          ///< battles from which events are planned
    static std::int64_t Remainingtime();  ///< seconds that the icon shows
    static bool IsUnlocked();             ///< some event runs, its bundles loaded or not
    static bool IsActivated() { return CurMyState() == MyState::Activated; }
    static bool IsWaitingForBundle() { return CurMyState() == MyState::WaitingDownloadBundle; }

    /// Looks anew for events. At every visit to the world map.
    static void FetchEvent();
    static bool IsChecking();  ///< it is still looking, or loading what it has found
    static void OnEventIconClick();
    static void OnCheatTime();  ///< a developer has moved the clock
    /// On the world map; none before that was shown.
    static Handle<EventLiveOpsIconController>& EventIcon();

    // --- The events that run ------------------------------------------------------------------------------

    static std::string& CurEventName();
    static const Events& ListAllEventLiveOps();  ///< also those that are over or still to come
    static const Events& ListEventLiveOpsActivated();
    static const Events& ListEventLuckyWheelActivated();
    static Event GetCurConfigEventLiveOpsRecord();
    static Event GetActivatedConfigEventLiveOpsRecord(EventID kind);  ///< or none
    static bool HasActivatedEvent(EventID kind) { return bool(GetActivatedConfigEventLiveOpsRecord(kind)); }
    // The pictures that all live events share: small ones, and large ones without clear parts.
    static Handle<Sprite> GetSpriteRGBA(std::string_view name);
    static Handle<Sprite> GetSpriteRGB(std::string_view name);

    /// Null when it isn't loaded.
    static Shared<ELOConfig> GetELOConfig(std::string_view eventName);
    static Shared<ELOConfig> GetCurELOConfig() { return GetELOConfig(CurEventName()); }
    /// The same as the tables of its kind; null when it is of another: `CurConfig<ELOConfigLuckyWheel>()`.
    template <class Config>
    static Shared<Config> CurConfig() {
        return GetCurELOConfig().as<Config>();
    }

    // --- How the player stands in them (LiveOpsRecords.cpp) -----------------------------------------------
    // Who changes something calls Save. Hold no record across frames: a restored cloud save replaces them.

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
    static void LoadData();  ///< if they aren't, and adds those of events that are new
    static void Save();      ///< with the player's progress; nothing before they were loaded

    /// The event of a purchase in the store that has begun.
    static std::string PendingPurchase();
    static void SetPendingPurchase(const std::string& eventName);

    // --- Skins (LiveOpsBundles.cpp) -----------------------------------------------------------------------

    /// Of events that are over; only the exclusive deal sells them.
    static List<std::string>& ExclusiveSkins();
    static LuckyWheelRewardState GetLuckyWheelRewardState(std::string_view skinKey);

    // --- Grants (LiveOpsGrants.cpp) -----------------------------------------------------------------------

    /// Notes the slot as won. Its goods are the screen's matter.
    static void GetLuckyWheelReward(const ConfigELOLuckyWheelDetailRecord& slot);
    /// Gives what is in a step and notes it as taken. False: its event isn't loaded, and nothing happened.
    static bool GetStepUpPurchaseReward(int step, const Vector3& from);
    static void OnStartWatchAds(int step);
    static void OnEndWatchAds();
    static void ReclaimWatchAds();
    /// False: nothing could be granted, and the purchase has to stay pending.
    static bool ClaimIAP(std::string_view sku);

    // --- The schedule (LiveOpsSchedule.cpp) ---------------------------------------------------------------

    /// Since when each kind's days count for a new player.
    static constexpr StoredRecord<OrderedMap<EventID, Date>> DateUnlockELO{"date_unlock_elo"};
    /// The new player's own events: one of each kind, running or still to come, and the gacha box.
    static constexpr StoredRecord<Events> LocalEventNewUser{"local_elo_new_user"};
    /// The player began with a version that has events for new players.
    static bool HasLocalEvent();
    static void SetHasLocalEvent(bool has);
    static bool
    IsExcludeEventLiveOps();  ///< the new player's events aren't over: some kinds aren't asked for
    static int GetEventNameDesc(std::string_view bundleName);  ///< text number of a server's event

    // --- The introduction of lucky wheels (LiveOpsIntro.cpp) ----------------------------------------------

    /// What its popup shows.
    struct Intro {
        std::string EventName;  ///< empty: there is none to show
        Handle<PopUp_ELO_LuckyWheelIntroObject> Look;
        Handle<PopUp_ELO_LuckyWheelIntroObjectPosition> Places;
        bool IsQueued = false;  ///< it waits for its turn among the popups
    };
    static Intro& LuckyWheelIntro();

    void created() override;
    void frame() override;
    void destroyed() override;
    void applicationPaused(bool paused) override;
    void applicationQuits() override { Save(); }

private:
    static void SetMyState(MyState state);
    static bool MayPlan();
    static void InitEventsLocal();
    static void InitPopupLuckyWheelIntroData(Events wheels);

    Routine Check();
    Routine ActivateWhenLoaded();
    static Routine LoadFirstBundle();
    static Routine FetchServerEvents();
    Routine Load();
    static Routine LoadEvent(Event event);
    static Routine WaitToShowIntro();
    void LoadBundle();
    static bool HasArrived(const std::string& bundle);
    static void RememberDebts();
    static Event EventWithDebts();  ///< may be over; none before the first payment
    static void SettleDebts();
    static Vector3 StepPosition(int step);
    static bool GrantProduct(std::string_view sku);
    static void ListEvents();
    static void ChooseCounted();
    static void RemoveEnded(std::int64_t now);
    void OnDataRestored();

    RoutineHandle checking, loading, showIntro;
    Handle<RealTimeController> clock;
    std::int64_t CacheTimeSec = 0;  ///< the second that was dealt with last
};

}  // namespace QProject
