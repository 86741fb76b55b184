// Which live events there are: those that a new player goes through by their own calendar, and the server's.

#include "core/util/DateTimeExtensions.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/base/Error.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"
#include "meta/cards/CardSystemController.h"
#include "meta/liveops/LiveOps.h"
#include "net/RealTimeController.h"
#include "net/commands/Replies.h"
#include "net/commands/ServerCommands.h"

namespace QProject {

namespace {

// The last version counts as without: a player who began with 71 has no local events, one who
// began with 72 has.
constexpr int kLastVersionWithoutLocalEvents = 71;
constexpr const char* kWheelIntro = "ELO_LuckyWheelIntro_General.qvobj";

constexpr Stored<int> kHasLocalEvent{"is_has_local_elo", -1};  ///< below 0: not decided yet

/// The gacha boxes that every new player is to get once. Only the first of them exists so far.
constexpr StoredRecord<OrderedMap<std::string, bool>> HasGachaBoxEvent{"has_gacha_box_elo"};
// Each name is both the key of the stored flag and, once planned, the event's name, so a changed
// name would count as a new box.
constexpr std::array kGachaBoxes = {"Default_GachaBox_Gun_New_User_1", "Default_GachaBox_Skin_New_User_1",
                                    "Default_GachaBox_Skin_New_User_2", "Default_GachaBox_Skin_New_User_3"};

bool BeganWithLocalEvents() {
    return User().newUserVersion > kLastVersionWithoutLocalEvents;
}

// --- The new player's calendar ----------------------------------------------------------------------------

LiveEvent Planned(const ConfigEventLiveOpsLocalRecord& row, const Date& begin) {
    // Days may be fractions and count from the start of the kind's calendar, not from now: 1.5 is
    // 36 hours after begin.
    const auto at = [&](float days) { return DateTimeExtensions::ToUnixTimeStamp(begin.addDays(days)); };
    const LiveEvent event = LiveEvent::make();
    event->EventName = row.EventName;
    event->EventNameDes = row.EventNameDes;
    event->strEventType = row.strEventType;
    event->EventStartTimeStamp = at(row.DaysStart);
    event->EventEndTimeStamp = at(row.DaysEnd);
    event->BundleConfigName = row.BundleTemplate;
    event->BundleIntro = row.BundleIntro;
    event->EventLiveOpsType = row.EventType;
    // Puts the event before the server's when lucky wheels are sorted for their introduction.
    event->IsLocal = true;
    return event;
}

LiveEvent EndlessGachaBox(const std::string& name) {
    constexpr int kTextName = 102635;
    const LiveEvent event = LiveEvent::make();
    event->EventName = name;
    event->EventNameDes = kTextName;
    event->strEventType = enumName(EventID::EVENT_GACHA_BOX);
    event->EventStartTimeStamp = LiveOps::Now();
    // The largest date there is, so the box doesn't run out by time.
    event->EventEndTimeStamp = DateTimeExtensions::ToUnixTimeStamp(Date::largest());
    event->BundleConfigName = "ELO_GachaBox.qvobj";
    event->BundleIntro = kWheelIntro;
    event->EventLiveOpsType = EventID::EVENT_GACHA_BOX;
    event->IsLocal = true;
    return event;
}

/// The next event of a kind, unless one of them runs or is still to come.
void PlanKind(const ConfigEventLiveOpsLocal& schedule, EventID kind) {
    LiveEvents& planned = *EventLiveOpsController::LocalEventNewUser;
    const auto isOfKind = [kind](const LiveEvent& event) { return event->EventLiveOpsType == kind; };
    // Events that are over go first, so what the search below still finds is running or yet to
    // come, and the kind needs no new one.
    planned.removeWhere(
        [&](const LiveEvent& event) { return isOfKind(event) && event->IsPassed(LiveOps::Now()); });
    if (planned.find(isOfKind)) return;

    auto& since = *EventLiveOpsController::DateUnlockELO;
    const Date now = RealTimeController::Instance()->Now();
    const Date* begin = since.find(kind);
    // The row is chosen by the age of the kind's calendar: begun 5 days and 6 hours ago, it asks
    // for day 5.25. A kind without a start, or without a row for that age, takes its first event.
    auto row = begin ? schedule.GetConfigCurEvent(kind, (now - *begin).totalDays()) : nullptr;
    if (!row) row = schedule.GetConfigFirstEvent(kind);
    // The start is set when the kind is first planned and kept from then on, so that its later
    // events are counted from the same moment.
    planned.add(Planned(*row, begin ? *begin : since.set(kind, now)));
}

// --- The server's events ----------------------------------------------------------------------------------

std::int64_t SecondsOf(const std::string& text) {
    return Date::parse(text, clock().zone(), DateKind::Utc).toUnixSeconds(clock().zone());
}

LiveEvent Told(const QueryEventResponse& reply, EventID kind) {
    // The first name is the bundle with the tables, the second, if there is one, the introduction.
    // "A|B" gives A and B, while "A" alone gets the general introduction.
    const List<std::string> bundles = split(reply.useBundle, '|');
    const LiveEvent event = LiveEvent::make();
    event->EventName = reply.eventName;
    event->EventLiveOpsType = kind;
    event->EventStartTimeStamp = SecondsOf(reply.startTime);
    event->EventEndTimeStamp = SecondsOf(reply.endTime);
    event->BundleConfigName = bundles.first();
    event->BundleIntro = bundles.size() > 1 ? bundles[1] : kWheelIntro;
    event->EventNameDes = EventLiveOpsController::GetEventNameDesc(event->BundleConfigName);
    return event;
}

/// What follows on an event that can't be read is left out.
LiveEvents ReadReply(EventID kind, int code, const QueryAllEventResponse& reply) {
    // May be unset, and then only a missing name or an excluded version keeps an event out.
    const auto& excluded = LiveOps::Run().configEventLiveOpsExcludeOnLocal;
    const auto isWanted = [&](const QueryEventResponse& event) {
        return !event.eventName.empty() && !QUtil::IsExcludeThisVersion(event.excludeVersion) &&
               !(excluded && excluded->ListEventNameExclude.contains(event.eventName));
    };
    constexpr const char* kFailed = "Fail to get config event Lucky Wheel";
    LiveEvents events;
    // Both the request and the reply's own code have to be good. A failure gives an empty list,
    // which still counts as an answer in FetchServerEvents.
    if (code != kServerAnswered || reply.retCode != kServerAgrees) {
        log::warning(kFailed);
        return events;
    }
    // Events read before the error stay: if the second of three can't be read, the first is
    // returned alone.
    try {
        for (const QueryEventResponse& event : reply.eventData) {
            if (isWanted(event)) events.add(Told(event, kind));
        }
    } catch (const Error&) {
        log::warning(kFailed);
    }
    return events;
}

}  // namespace

// --- New players ------------------------------------------------------------------------------------------

bool EventLiveOpsController::HasLocalEvent() {
    // Decided at the first question and then stored, so later calls go by the stored number: a
    // player who began with version 72 gets 1.
    if (kHasLocalEvent < 0) SetHasLocalEvent(BeganWithLocalEvents());
    return kHasLocalEvent == 1;
}

void EventLiveOpsController::SetHasLocalEvent(bool has) {
    kHasLocalEvent = has;
}

bool EventLiveOpsController::IsExcludeEventLiveOps() {
    const auto& schedule = LiveOps::Run().configEventLiveOpsLocal;
    if (!schedule || !HasLocalEvent()) return false;
    const Date now = RealTimeController::Instance()->Now();
    // True while at least one kind isn't finished, be it that it hasn't begun or that its last
    // event hasn't ended. If a kind's last event ends on day 14, that kind counts until 14 days
    // after its start.
    return schedule->GetEventIDs().find([&](EventID kind) {
        const Date* begin = DateUnlockELO->find(kind);
        return !begin || now < begin->addDays(schedule->GetConfigFinalEvent(kind)->DaysEnd);
    });
}

void EventLiveOpsController::InitEventsLocal() {
    LiveOps& run = LiveOps::Run();
    // Happens only while nothing is stored. The Save below ends that, so a flag cleared once isn't
    // set again.
    if (!HasGachaBoxEvent.IsStored() && BeganWithLocalEvents()) {
        for (const char* name : kGachaBoxes) HasGachaBoxEvent->set(name, true);
    }
    if (HasLocalEvent() && MayPlan()) {
        for (const EventID kind : run.configEventLiveOpsLocal->GetEventIDs())
            PlanKind(*run.configEventLiveOpsLocal, kind);
        // The flag is cleared as the box is planned, and both are stored below. The box comes
        // once, and later runs find it among the stored local events.
        if (HasGachaBoxEvent->get(kGachaBoxes.front())) {
            LocalEventNewUser->add(EndlessGachaBox(kGachaBoxes.front()));
            HasGachaBoxEvent->set(kGachaBoxes.front(), false);
        }
        DateUnlockELO.Save();
    }
    // Also when nothing may be planned now, so events planned earlier still run.
    run.ListAllEventLiveOps.addRange(*LocalEventNewUser);
    HasGachaBoxEvent.Save();
    LocalEventNewUser.Save();
}

bool EventLiveOpsController::MayPlan() {
    return User().battleCompleted.Max() >= MissionUnlock() && CardSystemController::Unlocked();
}

// --- The server -------------------------------------------------------------------------------------------

/// The kinds are asked for at once. Those whose turn is the new player's own are left out.
Routine EventLiveOpsController::FetchServerEvents() {
    // Shared between this routine and the callbacks, which hold it by pointer, so that it lives
    // until the last reply is done with it.
    struct Answers {
        OrderedMap<EventID, LiveEvents> byKind;
    };
    constexpr std::array kAskedFor = {EventID::EVENT_LUCKY_WHEEL, EventID::EVENT_STEP_UP_PURCHASE,
                                      EventID::EVENT_WHEEL_OF_FORTUNE, EventID::EVENT_EXCHANGE_SPIN};
    const auto answers = std::make_shared<Answers>();
    const bool leavesOut = IsExcludeEventLiveOps();
    const auto excluded = LiveOps::Run().configEventLiveOpsExcludeOnLocal;
    for (const EventID kind : kAskedFor) {
        if (leavesOut && excluded && excluded->ListEventTypeExclude.contains(enumName(kind))) {
            // An empty answer stands in for the request. Without it the wait below would never
            // reach its count.
            answers->byKind.set(kind, {});
            continue;
        }
        QueryAllEventCommand(enumName(kind))
            .SendCommand([answers, kind](int code, const QueryAllEventResponse& reply) {
                answers->byKind.set(kind, ReadReply(kind, code, reply));
            });
    }
    // Waits for one entry per kind, with failed ones included as empty lists. If one of the four
    // kinds is left out, three replies are still awaited.
    const Wait all =
        until([answers, count = int(kAskedFor.size())] { return answers->byKind.size() == count; });
    co_await all;
    LiveEvents& known = LiveOps::Run().ListAllEventLiveOps;
    // Goes by the order of kAskedFor and not by the arrival of the replies, so the list comes out
    // the same each time. Of events with the same name the one already known stays, which favours
    // local events planned before.
    for (const EventID kind : kAskedFor) {
        for (const LiveEvent& event : answers->byKind.at(kind)) {
            if (!known.find([&](const LiveEvent& other) { return other->EventName == event->EventName; }))
                known.add(event);
        }
    }
}

int EventLiveOpsController::GetEventNameDesc(std::string_view bundleName) {
    constexpr int kFirstWheel = 102605, kSixthWheel = 102615, kWheels = 18, kTextAny = 102483;
    constexpr std::string_view kWheel = "ELO_LuckyWheel_";
    constexpr std::pair<std::string_view, int> kOthers[] = {
        {"ELO_StepUpPurchase_", 102521}, {"ELO_WheelOfFortune_", 102395}, {"ELO_ExchangeSpin_", 102648}};
    for (int number = 1; number <= kWheels; ++number) {
        // The whole name is compared, so wheel 1 isn't taken for wheel 10. The texts lie in two
        // runs: wheel 5 gives 102609, wheel 6 starts the second with 102615, and wheel 18 gives
        // 102627.
        if (bundleName == format("{0}{1}.qvobj", kWheel, number))
            return number < 6 ? kFirstWheel + number - 1 : kSixthWheel + number - 6;
    }
    for (const auto& [part, text] : kOthers) {
        // Here a part of the name is enough, whatever number follows it. A name that fits nowhere
        // gets the general text.
        if (bundleName.find(part) != std::string_view::npos) return text;
    }
    return kTextAny;
}

}  // namespace QProject
