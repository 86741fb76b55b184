// How the game learns of a short-time event, and gets what it needs to play it.

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigMission.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/ESTForm.h"
#include "core/definitions/GameState.h"
#include "core/system/BattleDownloads.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/Stored.h"
#include "data/UserData.h"
#include "engine/assets/Bundle.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/Describe.h"
#include "flow/map/ControlMapView.h"
#include "flow/tower/ModeBundles.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/shorttime/map/EventShortTimeIconController.h"
#include "net/RealTimeController.h"
#include "net/bundles/AtlasLoader.h"
#include "net/bundles/DownloadManager.h"
#include "net/commands/ServerCommands.h"

namespace QProject {

DESCRIBE(ConfigEventShortTimeFirstRecord) {
    FIELDS(EventName, EventForm, EventStartTimeStamp, EventEndTimeStamp, BundleConfigName, Is4D, Theme);
}

using EventRecord = ConfigEventShortTimeFirstRecord;

namespace {

// True while the game's own events still wait for their dates; InitLocalEvent() clears it.
constexpr Stored<bool> kHasLocalEvent{"has_local_est"};
constexpr StoredRecord<List<EventRecord>> kLocalEvents{"local_est_new_user"};

Date Now() {
    return RealTimeController::Instance()->Now();
}

// --- The server's schedule --------------------------------------------------------------------------------

/// What came of a question.
struct Answer {
    bool hasArrived = false;
    bool isSound = false;     ///< the server knows an event, and its dates can be read
    bool isExcluded = false;  ///< not for this version of the game
    EventRecord event;
};

// Compares whole entries of a list such as "1.2|1.3", so "1.2" doesn't exclude version "1.20".
bool IsExcluded(const std::string& versions) {
    return split(versions, '|').contains(device().application().version);
}

/// A form that is no number stands in the name of the bundle.
int FormOf(const QueryEventResponse& reply) {
    int form = 0;
    if (tryParse(reply.eventForm, form)) return form;
    const auto names = [&](std::string_view part) { return reply.useBundle.find(part) != std::string::npos; };
    // For example, "EventShortTimeForm2Config2D.qvobj" gives Bosses. A name with neither part
    // falls to FreeSpins.
    return names("Form2") ? ESTForm::Bosses : names("Form3") ? ESTForm::Tokens : ESTForm::FreeSpins;
}

// Fills the record even from a failed reply, so callers have to look at `isSound` before they use
// the event.
void Read(Answer& answer, int code, const QueryEventResponse& reply) {
    answer.hasArrived = true;
    answer.isExcluded = !reply.excludeVersion.empty() && IsExcluded(reply.excludeVersion);
    EventRecord& event = answer.event;
    event.EventName = reply.eventName;
    event.BundleConfigName = reply.useBundle;
    event.Is4D = reply.useBundle.find("4D") != std::string::npos;
    event.EventForm = FormOf(reply);
    event.Theme = reply.eventTheme;
    // The dates are parsed only after both codes agree. An empty event name doesn't make the
    // answer unsound; GetNewEvent() and SyncEvent() check for it themselves.
    answer.isSound = code == kServerAnswered && reply.retCode == kServerAgrees &&
                     Date::tryParse(reply.startTime, event.EventStartTimeStamp, Span()) &&
                     Date::tryParse(reply.endTime, event.EventEndTimeStamp, Span());
}

std::shared_ptr<Answer> AskForEvent() {
    const auto answer = std::make_shared<Answer>();
    // The callback shares ownership of the answer, so a reply that comes after the asking routine
    // is gone still has a place to be written to.
    QueryEventCommand("EVENT_SHORT_TIME").SendCommand([answer](int code, const QueryEventResponse& reply) {
        Read(*answer, code, reply);
    });
    return answer;
}

Wait Arrival(const std::shared_ptr<Answer>& answer) {
    // There is no time limit: the wait ends when the command calls back, with whatever code.
    return until([answer] { return answer->hasArrived; });
}

}  // namespace

// --- The start --------------------------------------------------------------------------------------------

void EventShortTimeController::started() {
    if (EventIcon) EventIcon->object().setActive(false);
    if (isScheduled) start(Begin());
}

Routine EventShortTimeController::Begin() {
    co_await until(DownloadManager::ConfigLoaded);
    // Until enough battles are won the state is set to None in each frame, and the event stays out
    // of sight.
    while (User().battleCompleted.Max() < EST_MissionUnlockIcon) {
        SetMyState(MyState::None);
        co_await nextFrame();
    }
    // Has to come before the wait for the icon below: CheckIconAvailableOnMap() doesn't go on
    // while the state is None, and this routine would wait for itself.
    SetMyState(MyState::DownloadFirstBundle);
    if (EventIcon) EventIcon->object().setActive(false);
    // The dates of the game's own events are counted from Now(), and all later comparisons use it
    // too, so the clock has to be verified first.
    co_await until([] { return RealTimeController::Instance()->Verified(); });
    co_await until([] {
        const Handle<ControlMapView> map = ControlMapView::instance();
        return map && map->object().isActive();
    });
    co_await CheckIconAvailableOnMap();
    // Holds back only players whose own events are not scheduled yet; for the others the server's
    // event is looked up without this second threshold.
    while (HasLocalEvent() && User().battleCompleted.Max() < EST_MissionUnlockEvent) {
        SetMyState(MyState::WaitingEventLocal);
        co_await nextFrame();
    }
    // Before the check, because GetNewEvent() looks at the local events first and asks the server
    // only when none is left.
    InitLocalEvent();
    start(CoroutineCheckingEvent());
}

void EventShortTimeController::TransferIcon() {
    start(CheckIconAvailableOnMap());
}

Routine EventShortTimeController::CheckIconAvailableOnMap() {
    co_await until([this] { return CurMyState != MyState::None; });
    const Handle<ControlMapView> map = ControlMapView::instance();
    if (!EventIcon || !map) co_return;
    // The fixed slots take precedence; the list of positions is searched only when they lack the
    // place.
    Handle<SceneObject> place = map->fixedSlots ? map->fixedSlots->find(PosInMap) : nullptr;
    if (!place && map->obListPos) place = map->obListPos->find(PosInMap);
    if (!place) co_return log::warning("The world map has no place for the icon of the short-time event.");
    // Comes before setParent(), while the icon still hangs on its old parent.
    EventIcon->BackupParrent();
    SceneObject& icon = EventIcon->object();
    icon.setParent(place);
    // The offset from the old parent would otherwise carry over; reset, the icon sits exactly on
    // its place.
    icon.setLocalPosition({});
    icon.setLocalRotation({});
    icon.setLocalScale(Vector3::one());
}

// --- Events of the game's own, for new players ------------------------------------------------------------

bool EventShortTimeController::HasLocalEvent() {
    // A missing key is written as false, so a player for whom it was never set gets no local
    // events.
    if (!PlayerPrefs::HasKey(kHasLocalEvent.key)) kHasLocalEvent = false;
    return kHasLocalEvent;
}
void EventShortTimeController::SetHasLocalEvent(bool value) {
    kHasLocalEvent = value;
}

const List<EventRecord>& EventShortTimeController::LocalEventNewUser() {
    return *kLocalEvents;
}

// The name alone decides. SyncEvent() doesn't compare such an event with the server's schedule,
// where another name would end it early.
bool EventShortTimeController::IsLocal(const EventRecord& event) {
    return LocalEventNewUser().find(
        [&](const EventRecord& local) { return local.EventName == event.EventName; });
}

/// They are scheduled once.
void EventShortTimeController::InitLocalEvent() {
    if (!HasLocalEvent()) return;
    const Date now = Now();
    // Counted in days from now, the first event runs from 0 to 2 and the second from 2.5 to 6.5,
    // with half a day between them.
    kLocalEvents.Set({{"Default_EventShortTime_New_User_1", ESTForm::Bosses, now, now.addDays(2),
                       "EventShortTimeForm2Config2D.qvobj", false, ""},
                      {"Default_EventShortTime_New_User_2", ESTForm::Bosses, now.addDays(2.5),
                       now.addDays(6.5), "EventShortTimeForm2Config4D.qvobj", true, ""}});
    // Cleared after the dates are stored, so a later start of the game doesn't schedule them anew
    // and move them.
    SetHasLocalEvent(false);
}

// --- Bundles ----------------------------------------------------------------------------------------------

List<std::string> EventShortTimeController::GetBundlesMission() const {
    // Reads the battle and mission tables that LoadConfigs() stores, so it has to run after that.
    // Without them the loop is skipped, and only the bundles of the guns are listed.
    QSystem& system = *QSystem::instance();
    const auto battles = Tables().Held<ConfigBattle>("EST_configBattle");
    const auto waves = Tables().Held<ConfigMission>("EST_configMissionV2");
    ModeBundles missing;
    for (int id = 1; id <= EST_NumberMissionDownload && battles && waves; ++id) {
        const Shared<BattleConfig> battle = battles->GetConfigByID(id, false, MissionType::Normal);
        // Battle numbers start at 1 and may have gaps.
        if (!battle) continue;
        List<std::string> cached;
        for (const std::string& zombies :
             system.battleDownloads.GetRovivuBunldeNeedDownload(battle, waves, cached, false))
            ModeBundles::AddIfMissing(missing.zombies, zombies);
        ModeBundles::AddIfMissing(missing.scenes, ModeBundles::SceneAt(battle->idPosition));
    }
    const auto guns = Tables().configItem();
    for (const Shared<ItemConfig>& gun : *guns) missing.AddGun(gun->idItem);
    return missing.All();
}

void EventShortTimeController::CollectBundles() {
    if (!HasEnded()) BUNDLES().addRange(GetBundlesMission());  // rewards are collected without battles
    // The event's own bundle is needed even after the end, because the rewards are read from its
    // tables.
    BUNDLES().add(CurEvent.BundleConfigName);
}

bool EventShortTimeController::AreBundlesHere() {
    // An empty list counts as complete, so CollectBundles() has to come first.
    return std::ranges::all_of(BUNDLES(), DownloadManager::IsBundleCached);
}

// Waits for the collected bundles, then takes the atlases and tables from them. It starts no
// download of the listed ones itself; OpenAfterDownload() and the other callers hand the list to
// the icon before.
Routine EventShortTimeController::LoadBundle() {
    for (const std::string& bundle : BUNDLES().values()) {
        // The name is copied, so the wait doesn't depend on the list staying as it is.
        const std::function<bool()> isHere = [bundle] { return DownloadManager::IsBundleCached(bundle); };
        co_await until(isHere);
    }
    co_await DownloadManager::WaitDownload(BUNDLEDATA);
    const Handle<Bundle> data = DownloadManager::GetWWW(BUNDLEDATA);
    if (!data) co_return;
    Event_RGB_Atlas = data->load<SpriteAtlas>("Event_RGB_Atlas");
    Event_RGBA_Atlas = data->load<SpriteAtlas>("Event_RGBA_Atlas");
    AtlasLoader::CacheAtlasCDN(Event_RGB_Atlas);
    AtlasLoader::CacheAtlasCDN(Event_RGBA_Atlas);
    co_await LoadConfigs();
    // The event is remembered only now that its files are here. The next start of the game reads
    // it back in CoroutineCheckingEvent().
    kStoredEvent = eventData;
    const std::string ownToken = format("{0}_{1}", EST_TOKEN_SPRITE_NAME, CurEvent.Theme);
    // A theme counts only if it brings a token sprite of its own, named after the token and the
    // theme; otherwise the theme is left empty.
    EST_THEME() = GetEventSpecialSprite(ownToken) ? CurEvent.Theme : "";
}

Routine EventShortTimeController::OpenAfterDownload() {
    if (EventIcon) EventIcon->DownloadBundle(BUNDLES().values());
    co_await start(LoadBundle());
    EnterLoadedEvent();
}

// --- Which event there is ---------------------------------------------------------------------------------

bool EventShortTimeController::HasBegun() const {
    return Now() >= CurEvent.EventStartTimeStamp;
}
bool EventShortTimeController::HasEnded() const {
    // The last second still belongs to the event: at exactly the end time it has not ended.
    return Now() > CurEvent.EventEndTimeStamp;
}

// Decides how the event goes on after the start of the game. A stored event comes first, checked
// by SyncEvent(); only without one is a new event fetched. A stored event whose files are missing
// waits for them, and one with all its files is loaded and entered.
Routine EventShortTimeController::CoroutineCheckingEvent() {
    SetMyState(MyState::CheckingEvent);
    eventData = kStoredEvent;
    if (!eventData.empty()) co_await SyncEvent();
    // The name is also empty when the stored text could not be read; what is left of it is then
    // cleared before asking anew.
    if (CurEvent.EventName.empty()) {
        ClearDataEvent();
        co_await GetNewEvent();
        co_return;
    }
    // An ended event still needs its bundle for the rewards, so it gets one more chance to arrive
    // before the check below.
    if (HasEnded()) co_await DownloadManager::WaitDownload(CurEvent.BundleConfigName);
    if (HasEnded() && !DownloadManager::IsBundleCached(CurEvent.BundleConfigName)) {
        // It was restored on this device. Its rewards wait for its files, but not for ever.
        SetMyState(newEvent ? MyState::EndEvent : MyState::None);
        co_return;
    }
    // Has to precede CollectBundles(), which works out the list from these tables.
    co_await LoadConfigs();
    CollectBundles();
    if (!AreBundlesHere()) {
        SetMyState(HasBegun() ? MyState::WaitingDownloadBundle : MyState::WatingToNextEvent);
        if (!HasBegun()) SaveData();
        co_return;
    }
    if (EventIcon) EventIcon->DownloadBundle(BUNDLES().values());
    co_await start(LoadBundle());
    EnterLoadedEvent();
}

/// The end of a stored event is told by its rewards, even when the next one is running already.
void EventShortTimeController::EnterLoadedEvent() {
    // `newEvent` means that the server's schedule has moved on, so the stored event goes to its
    // rewards even if its own dates still run.
    if (newEvent || HasEnded()) {
        SetMyState(MyState::CollectReward);
    } else if (!HasBegun()) {
        SetMyState(MyState::WatingToNextEvent);
        SaveData();
    } else {
        SetMyState(MyState::InNormalSpaceEvent);
    }
    // Cleared only after the choice above has read it, so that it counts once.
    newEvent = false;
}

/// Compares the stored event with the server's schedule. It stays as it is: its rewards come first.
Routine EventShortTimeController::SyncEvent() {
    newEvent = false;
    if (!Json::tryParse(eventData).isObject()) {
        log::warning("Cannot fetch event");
        // CurEvent isn't filled from such a text, and the caller, finding no name, turns to
        // GetNewEvent().
        newEvent = true;
        co_return;
    }
    CurEvent = StoredRecord<EventRecord>(kStoredEvent.key).Load();
    if (IsLocal(CurEvent)) co_return;
    const std::shared_ptr<Answer> answer = AskForEvent();
    co_await Arrival(answer);
    // Without a usable answer `newEvent` stays false, and the stored event goes on by its own
    // dates.
    if (!answer->isSound || answer->isExcluded) co_return log::warning("Fail to get config event short time");
    const EventRecord& present = answer->event;
    if (present.EventName.empty()) co_return;
    // Any difference counts, not only the name: an event whose end the server has moved by a day
    // is taken for another one.
    newEvent = present.EventName != CurEvent.EventName ||
               present.BundleConfigName != CurEvent.BundleConfigName ||
               present.EventStartTimeStamp != CurEvent.EventStartTimeStamp ||
               present.EventEndTimeStamp != CurEvent.EventEndTimeStamp;
}

Routine EventShortTimeController::GetNewEvent() {
    constexpr float kSecondsBetweenQuestions = 30;
    // Takes the first local event that hasn't ended. On day 3 after scheduling, the first one
    // (until day 2) is passed over and the second (2.5 to 6.5) is chosen, without asking the
    // server.
    const EventRecord* local = LocalEventNewUser().find(
        [now = Now()](const EventRecord& event) { return event.EventEndTimeStamp > now; });
    EventRecord next = local ? *local : EventRecord();
    while (!local) {
        const std::shared_ptr<Answer> answer = AskForEvent();
        co_await Arrival(answer);
        if (answer->isSound) {
            if (!answer->isExcluded) next = answer->event;
            // One sound answer ends the questions, even if this version is excluded; `next` then
            // stays empty and the state becomes None below.
            break;
        }
        log::warning("Null event response");
        // Real seconds, so that the pause between questions doesn't stretch or shrink with the
        // speed of the game.
        co_await realSeconds(kSecondsBetweenQuestions);
    }
    if (next.EventName.empty()) {
        SetMyState(MyState::None);
        eventData.clear();
        SaveData();
        co_return;
    }
    CurEvent = next;
    // Kept in step with CurEvent, because LoadBundle() stores this text and not the record.
    eventData = toJsonText(CurEvent);
    if (!HasBegun()) {
        SetMyState(MyState::WatingToNextEvent);
        SaveData();
        co_return;
    }
    co_await LoadConfigs();
    CollectBundles();
    if (AreBundlesHere()) {
        if (EventIcon) EventIcon->DownloadBundle(BUNDLES().values());
        co_await start(LoadBundle());
        // The start was checked above, so the event can be entered without the choice that
        // EnterLoadedEvent() makes.
        SetMyState(MyState::InNormalSpaceEvent);
    } else {
        SetMyState(MyState::WaitingDownloadBundle);
    }
    SaveData();
}

/// After the end of an event.
Routine EventShortTimeController::TakeNextEvent() {
    const std::shared_ptr<Answer> answer = AskForEvent();
    co_await Arrival(answer);
    // Asks once and doesn't repeat, unlike GetNewEvent(). On failure the finished event stays as
    // CurEvent.
    if (!answer->isSound) co_return log::warning("Fail to get config Event Short Time");
    // Keeps the event that has just ended from being taken again while the server still names it.
    if (answer->isExcluded || Now() >= answer->event.EventEndTimeStamp) co_return;
    CurEvent = answer->event;
    eventData = toJsonText(CurEvent);
    SetMyState(MyState::WatingToNextEvent);
}

}  // namespace QProject
