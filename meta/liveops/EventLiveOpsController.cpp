/*
 * Finds out which live events run, gets their bundles and keeps the state that the icon and
 * screens go by. Check is the main path: it waits until events may be looked for, builds the list
 * of events, then loads their bundles and activates, or stops to wait for a tap on the icon if
 * bundles are missing. After that frame drives things by the clock, removing ended events and
 * starting a new check when none is left or the next one begins. The lists, the state and the
 * current event name live in LiveOps::Run, and state changes go through SetMyState.
 */
#include "meta/liveops/EventLiveOpsController.h"

#include <algorithm>
#include <tuple>

#include "config/ConfigLoader.h"
#include "core/system/ChangeEvents.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/assets/Bundle.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/Single.h"
#include "engine/ui/Label.h"
#include "meta/cards/CardSystemController.h"
#include "meta/liveops/EventLiveOpsIconController.h"
#include "meta/liveops/LiveOps.h"
#include "meta/liveops/PopUp_ELO_LuckyWheelIntro.h"
#include "net/RealTimeController.h"
#include "net/bundles/DownloadManager.h"
#include "tools/FastPlay.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

DESCRIBE(EventLiveOpsController, Component) {
    single(SingleLife::Persistent, SecondInstance::Ignored);
}
using LiveOpsState = EventLiveOpsController::MyState;
DESCRIBE_ENUM(LiveOpsState, None, DownloadFirstBundle, CheckingEvent, WaitingDownloadBundle, Activated,
              EndEvent, WatingToNextEvent);

namespace {

bool IsOnMap() {
    // QSystem may not exist, which counts as not being on the map.
    const Handle<QSystem> system = QSystem::instance();
    return system && system->IsWorldMapEnable();
}

/// Before that nothing is known of events, nor asked.
bool MayCheck() {
    constexpr int kFewestBattles = 10;
    // Check polls this, so all of it must hold at the same moment: configs loaded, time verified,
    // ten battles in at least one of the counts, and the map showing.
    return DownloadManager::ConfigLoaded() && RealTimeController::Instance()->Verified() &&
           User().battleCompleted.Max() >= kFewestBattles && IsOnMap();
}

// An event without end is marked by an end time at or beyond the largest date.
bool IsEndless(const LiveEvent& event) {
    return event->EventEndTimeStamp >= Date::largest().toReadingSeconds();
}

/// How the events stand once the clock was changed.
Routine TellConsole() {
    co_await nextFrame();
    const Handle<FastPlay> console = FastPlay::instance();
    if (!console) co_return;
    const Handle<Label> response = console->commandRespStatus;
    response->setText(response->text() + format("{0} {1}\n", EventLiveOpsController::CurMyState(),
                                                EventLiveOpsController::Remainingtime()));
}

}  // namespace

// --- What it knows ----------------------------------------------------------------------------------------

Handle<EventLiveOpsController> EventLiveOpsController::Instance() {
    Handle<EventLiveOpsController>& instance = LiveOps::Run().Instance;
    // The handle is looked up again when it is empty, though created normally sets it first.
    if (!instance) instance = single<EventLiveOpsController>();
    return instance;
}
Handle<EventLiveOpsIconController>& EventLiveOpsController::EventIcon() {
    return LiveOps::Run().EventIcon;
}
LiveOpsState EventLiveOpsController::CurMyState() {
    return LiveOps::Run().CurMyState;
}
int& EventLiveOpsController::MissionUnlock() {
    return LiveOps::Run().MissionUnlock;
}
std::int64_t EventLiveOpsController::Remainingtime() {
    return LiveOps::Run().Remainingtime;
}
bool EventLiveOpsController::IsUnlocked() {
    // Waiting for bundles counts too: events are known to run by then, even if they can't be
    // opened yet.
    return IsWaitingForBundle() || IsActivated();
}
// Gives a reference on purpose: cards and purchases write the name through it.
std::string& EventLiveOpsController::CurEventName() {
    return LiveOps::Run().CurEventName;
}
const EventLiveOpsController::Events& EventLiveOpsController::ListAllEventLiveOps() {
    return LiveOps::Run().ListAllEventLiveOps;
}
const EventLiveOpsController::Events& EventLiveOpsController::ListEventLiveOpsActivated() {
    return LiveOps::Run().ListEventLiveOpsActivated;
}
const EventLiveOpsController::Events& EventLiveOpsController::ListEventLuckyWheelActivated() {
    return LiveOps::Run().ListEventLuckyWheelActivated;
}

LiveEvent EventLiveOpsController::GetCurConfigEventLiveOpsRecord() {
    // Only running events are searched, so an event that has ended gives null even while its name
    // is still the current one.
    const Event* event = ListEventLiveOpsActivated().find(
        [](const LiveEvent& event) { return event->EventName == CurEventName(); });
    return event ? *event : nullptr;
}

LiveEvent EventLiveOpsController::GetActivatedConfigEventLiveOpsRecord(EventID kind) {
    // Of several events of one kind, the order made by ListEvents decides: a local one comes
    // first, then the one that started earliest.
    const Event* event = ListEventLiveOpsActivated().find(
        [kind](const LiveEvent& event) { return event->EventLiveOpsType == kind; });
    return event ? *event : nullptr;
}

// --- Looking for events -----------------------------------------------------------------------------------

void EventLiveOpsController::FetchEvent() {
    EventLiveOpsController& self = *Instance();
    // An earlier check, or a wait begun by a tap on the icon, is stopped first, so that two
    // routines don't change the lists and the state at once.
    self.checking.stop();
    self.checking = self.start(self.Check());
}

bool EventLiveOpsController::IsChecking() {
    return Instance()->checking.isRunning();
}

Routine EventLiveOpsController::Check() {
    LiveOps& run = LiveOps::Run();
    co_await until(MayCheck);
    // The schedule is loaded once and kept; if that failed, the next check tries again.
    if (!run.configEventLiveOpsLocal) co_await LoadFirstBundle();
    SetMyState(MyState::CheckingEvent);
    // The list is rebuilt from nothing, so events that are no longer planned drop out. Without a
    // schedule it stays empty.
    run.ListAllEventLiveOps.clear();
    if (run.configEventLiveOpsLocal) {
        InitEventsLocal();
        if (MayPlan()) co_await FetchServerEvents();
    }
    ListEvents();
    const bool isRunning = !run.ListEventLiveOpsActivated.empty();
    const List<std::string> bundles = run.BUNDLES.values();
    // Missing bundles aren't fetched unasked while an event runs. The check ends here, and
    // OnEventIconClick takes over when the player taps the icon.
    if (isRunning && !std::ranges::all_of(bundles, HasArrived)) {
        SetMyState(MyState::WaitingDownloadBundle);
        co_return;
    }
    // Reached when everything is there, or when no event runs yet and the bundles can be fetched
    // ahead of time.
    if (const auto icon = EventIcon()) icon->DownloadBundle(bundles);
    LoadBundle();
    // Activation has to wait for the loading that LoadBundle began, as the screens need the
    // configs from the bundles.
    co_await loading;
    if (isRunning) SetMyState(MyState::Activated);
    // With neither a running nor a coming event the state stays at CheckingEvent.
    if (!isRunning && run.EventLiveOpsCounting) SetMyState(MyState::WatingToNextEvent);
    SettleDebts();
}

Routine EventLiveOpsController::LoadFirstBundle() {
    constexpr const char *kSchedule = "ConfigEventLiveOpsLocal",
                         *kExcluded = "ConfigEventLiveOpsExcludeOnLocal";
    co_await DownloadManager::WaitDownload(FIRSTBUNDLE);
    const Handle<Bundle> bundle = DownloadManager::GetWWW(FIRSTBUNDLE);
    // Without the bundle the schedule stays unset, and Check goes on with an empty list.
    if (!bundle) co_return;
    HeldTable schedule;
    ConfigLoader::LoadConfigDirect(schedule, kSchedule, bundle, kSchedule);
    LiveOps& run = LiveOps::Run();
    // The cast is unchecked and relies on the table loaded under this name being of this type.
    run.configEventLiveOpsLocal = std::static_pointer_cast<ConfigEventLiveOpsLocal>(schedule.typed);
    run.configEventLiveOpsExcludeOnLocal = bundle->load<ConfigEventLiveOpsExcludeOnLocal>(kExcluded);
}

/// Which of the known events run, and what they need.
void EventLiveOpsController::ListEvents() {
    LiveOps& run = LiveOps::Run();
    run.ListEventLiveOpsActivated.clear();
    for (const LiveEvent& event : run.ListAllEventLiveOps) {
        if (event->IsActivated(LiveOps::Now())) run.ListEventLiveOpsActivated.add(event);
        // Coming events are included as well as running ones, so their bundles can be fetched
        // before they start. An event may lack either bundle, and empty names are left out.
        for (const std::string& bundle : {event->BundleConfigName, event->BundleIntro}) {
            if (!bundle.empty()) run.BUNDLES.add(bundle);
        }
    }
    run.ListEventLiveOpsActivated.sort([](const LiveEvent& a, const LiveEvent& b) {
        const auto place = [](const LiveEvent& event) {
            // The order is by kind, then local before others, as false sorts before true, then by
            // the earlier start.
            return std::tuple(event->EventLiveOpsType, !event->IsLocal, event->EventStartTimeStamp);
        };
        return place(a) < place(b);
    });
    ChooseCounted();
}

/// The icon counts down to the end of the last event that runs, or else to the next start. An event without
/// end would stand there for ever, so it is chosen only when it is alone.
void EventLiveOpsController::ChooseCounted() {
    LiveOps& run = LiveOps::Run();
    // This is a reference to the shared field, so each assignment below changes the choice itself.
    LiveEvent& counted = run.EventLiveOpsCounting = nullptr;
    for (const LiveEvent& event : run.ListEventLiveOpsActivated) {
        // An endless event gives way to whichever comes next, and otherwise the later end wins.
        // For an endless event followed by ends at 100 and 300, the choice moves from the endless
        // one to 100 and then to 300.
        if (!counted || IsEndless(counted) ||
            (!IsEndless(event) && event->EventEndTimeStamp > counted->EventEndTimeStamp))
            counted = event;
    }
    if (counted) return;
    // Nothing runs, so the nearest start is taken: at time 50, with starts at 40, 90 and 70, that
    // is 70.
    for (const LiveEvent& event : run.ListAllEventLiveOps) {
        const bool isComing = event->EventStartTimeStamp > LiveOps::Now();
        if (isComing && (!counted || event->EventStartTimeStamp < counted->EventStartTimeStamp))
            counted = event;
    }
}

// --- States -----------------------------------------------------------------------------------------------

void EventLiveOpsController::SetMyState(MyState state) {
    LiveOps& run = LiveOps::Run();
    // Setting the same state again does nothing, so data isn't loaded twice and the intro isn't
    // started twice.
    if (std::exchange(run.CurMyState, state) == state) return;
    EventLiveOpsController& self = *Instance();
    self.CacheTimeSec = 0;  // the time left is another one now
    // The end of the last event leads straight into a new check, which may find the next one.
    if (state == MyState::EndEvent) FetchEvent();
    if (state == MyState::Activated) {
        // The players' data comes first, so that the intro and whatever follows activation can use
        // it.
        LoadData();
        if (!PopUp_ELO_LuckyWheelIntro::IntroShowed()) {
            InitPopupLuckyWheelIntroData(run.ListEventLuckyWheelActivated);
            self.showIntro.stop();
            // An empty name means that no event has an intro to show.
            if (!run.intro.EventName.empty()) self.showIntro = self.start(WaitToShowIntro());
        }
    }
    // The icon may not exist at the moment; the state is kept in LiveOps::Run either way.
    if (const auto icon = EventIcon()) icon->SetData(state);
}

void EventLiveOpsController::OnEventIconClick() {
    if (IsActivated()) return GUIManager::ShowView("Screen_EventLiveOpsView");
    // In the remaining states there is nothing to open or load, so the tap is ignored.
    if (!IsWaitingForBundle()) return;
    EventLiveOpsController& self = *Instance();
    if (const auto icon = EventIcon()) icon->DownloadBundle(LiveOps::Run().BUNDLES.values());
    self.LoadBundle();
    // The slot for the running check is reused, so IsChecking is true during this wait and
    // FetchEvent can cancel it.
    self.checking.stop();
    self.checking = self.start(self.ActivateWhenLoaded());
}

Routine EventLiveOpsController::ActivateWhenLoaded() {
    co_await loading;
    SetMyState(MyState::Activated);
    // Debts come after the state change, because entering Activated is what loads the event data.
    SettleDebts();
}

void EventLiveOpsController::OnCheatTime() {
    EventLiveOpsController& self = *Instance();
    // Noted before stopRoutines, which ends the check as well; it is started again below if it was
    // running.
    const bool wasChecking = self.checking.isRunning();
    self.stopRoutines();
    // Forgetting the last second makes the next call of frame do its work even if the clock shows
    // the same second.
    self.CacheTimeSec = 0;
    self.frame();
    if (wasChecking) FetchEvent();
    self.start(TellConsole());
}

// --- Time passes ------------------------------------------------------------------------------------------

void EventLiveOpsController::created() {
    LiveOps::Run().Instance = this;
    clock = RealTimeController::Instance();
    QSystem::instance()->changes.DataRestored.add(this, &EventLiveOpsController::OnDataRestored);
}

void EventLiveOpsController::destroyed() {
    // QSystem can be gone already when this object is destroyed, and then there is nothing to
    // unregister from.
    if (const auto system = QSystem::instance())
        system->changes.DataRestored.remove(this, &EventLiveOpsController::OnDataRestored);
}

/// Everything here happens once a second at most.
void EventLiveOpsController::frame() {
    // Until the time is verified nothing ends or starts, so a wrong device clock can't move
    // events.
    if (!clock || !clock->Verified()) return;
    const std::int64_t now = clock->RealTimestampSec();
    if (std::exchange(CacheTimeSec, now) == now) return;
    LiveOps& run = LiveOps::Run();
    // A skin is added once its end time has passed, and the check for it keeps later seconds from
    // adding it again.
    for (const auto& [skin, end] : run.NextExclusiveSkins) {
        if (end < now && !run.ExclusiveSkins.contains(skin)) run.ExclusiveSkins.add(skin);
    }
    if (IsActivated() && IsOnMap()) RemoveEnded(now);
    const LiveEvent& counted = run.EventLiveOpsCounting;
    if (!counted) return;
    // Read before FetchEvent, which may change the state, so that the time left below is still
    // measured from the right end.
    const bool isComing = run.CurMyState == MyState::WatingToNextEvent;
    if (isComing && counted->IsActivated(now)) FetchEvent();
    // Counts to the start while waiting and to the end while running: at 1000, an event that
    // starts at 1600 has 600 seconds left.
    run.Remainingtime = run.CurMyState == MyState::EndEvent
                            ? 0
                            : (isComing ? counted->EventStartTimeStamp : counted->EventEndTimeStamp) - now;
}

/// Not while a screen is open: it goes on working with its event.
void EventLiveOpsController::RemoveEnded(std::int64_t now) {
    LiveOps& run = LiveOps::Run();
    const auto hasEnded = [now](const LiveEvent& event) { return !event->IsActivated(now); };
    // Most seconds end nothing, and then the lists and the choice stay untouched.
    if (!run.ListEventLiveOpsActivated.find(hasEnded)) return;
    run.ListEventLiveOpsActivated.removeWhere(hasEnded);
    // Both lists hold the same events and must lose them together, or the lucky wheel list would
    // still offer one that is over.
    run.ListEventLuckyWheelActivated.removeWhere(hasEnded);
    if (run.ListEventLiveOpsActivated.empty()) return SetMyState(MyState::EndEvent);
    // The counted event may be among those removed, so the choice is made again from what still
    // runs.
    ChooseCounted();
}

void EventLiveOpsController::applicationPaused(bool paused) {
    // A paused app can be ended by the system without further notice, so progress is saved now.
    if (paused) Save();
}

}  // namespace QProject
