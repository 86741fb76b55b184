/*
 * Introduces the icons of timed events. The base class holds the course: a watched check asks
 * whether the icon is shown, the lesson is new, the player has come far enough and the map is
 * free, then queues the lesson and, if the event's files are still on their way, a second focus
 * for when they arrive. The two kinds of events supply the answers and texts. Live events also
 * keep a flag for the session that can call that focus off, and note from which date the kinds of
 * events count.
 */
#include "flow/unlock/EventFlows.h"

#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/liveops/EventLiveOpsIconController.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/shorttime/map/EventShortTimeIconController.h"
#include "net/RealTimeController.h"
#include "tutorial/QV2TutorialNode.h"

namespace QProject {

DESCRIBE(TimedEventFlow, IconFlow) {}
DESCRIBE(EventLiveOpsFlow, TimedEventFlow) {}
DESCRIBE(EventShortTimeFlow, TimedEventFlow) {}

void TimedEventFlow::UpdateActive() {
    Watch([this] {
        if (IsDue()) RunTutorial();
    });
}

bool TimedEventFlow::IsDue() const {
    // IsIconShown comes first because it finds out whether the event exists at all; the short-time
    // flow's MissionUnlock uses the controller unchecked.
    return IsIconShown() && IsNew() && User().battleCompleted.Max() >= MissionUnlock() && IsOnFreeMap();
}

void TimedEventFlow::RunTutorial() {
    const Introduction told = GetIntroduction();
    const Handle<QV2TutorialNode> node = Node();
    QuickTutorial::Push(Introduce(told.text, node, told.location), told.priority, IsNew());
    if (IsWaitingForBundle()) FocusAfterDownload(told.download, node, told.location, told.priority);
}

Handle<QV2TutorialNode> TimedEventFlow::Node() const {
    return MapPointNode();
}

// --- Live events ------------------------------------------------------------------------------------------

namespace {

struct LiveEventsFocus {
    bool isEnded = false;
};

}  // namespace

// The flag is read through isDropped whenever that is asked, so this reaches a focus that was set
// up earlier.
void EventLiveOpsFlow::EndFocus() {
    sessionState<LiveEventsFocus>().isEnded = true;
}

TimedEventFlow::Introduction EventLiveOpsFlow::GetIntroduction() const {
    constexpr int kText = 102683;
    return {kText,
            "EVENT LIVE OPS",
            TutorialPriority::EventLiveOps,
            {.isDone = EventLiveOpsController::IsActivated,
             .remember = {},
             .waitText = "ELO wait download done",
             .isDropped = [] { return sessionState<LiveEventsFocus>().isEnded; },
             .endsFocus = true}};
}

int EventLiveOpsFlow::MissionUnlock() const {
    return EventLiveOpsController::MissionUnlock();
}
bool EventLiveOpsFlow::IsIconShown() const {
    const Handle<EventLiveOpsIconController>& icon = EventLiveOpsController::EventIcon();
    return icon && icon->icon->isActive();
}
bool EventLiveOpsFlow::IsWaitingForBundle() const {
    return EventLiveOpsController::IsWaitingForBundle();
}

/// On the icon itself: when the events end in the middle of the lesson, it is hidden, and the lesson is over.
Handle<QV2TutorialNode> EventLiveOpsFlow::Node() const {
    // Needs the icon to exist, as IsDue has made sure before it starts the lesson.
    return QV2TutorialNode::On(*EventLiveOpsController::EventIcon()->icon);
}

/// From now on the days of all kinds of events count for the player, also of those still to come.
void EventLiveOpsFlow::RunTutorial() {
    // Cleared first, or an EndFocus from earlier in the session would drop the focus that is about
    // to be set up.
    sessionState<LiveEventsFocus>().isEnded = false;
    TimedEventFlow::RunTutorial();
    auto& since = *EventLiveOpsController::DateUnlockELO;
    const Date now = RealTimeController::Instance()->Now();
    // Runs over the numbers from NONE to GOLDEN_FORTUNE, both included; a kind numbered beyond
    // that gets no date here.
    for (int kind = int(EventID::NONE); kind <= int(EventID::GOLDEN_FORTUNE); ++kind) {
        // A kind that has a date keeps it, so a repeated lesson doesn't move the start.
        if (!since.contains(EventID(kind))) since.set(EventID(kind), now);
    }
    EventLiveOpsController::DateUnlockELO.Save();
}

// --- The short-time event ---------------------------------------------------------------------------------

TimedEventFlow::Introduction EventShortTimeFlow::GetIntroduction() const {
    constexpr int kText = 102679;
    // Tells when the wait for the download is over: in InNormalSpaceEvent, and not in just any
    // state other than the WaitingDownloadBundle that IsWaitingForBundle looks for.
    const auto isReady = [] {
        using enum EventShortTimeController::MyState;
        return EventShortTimeController::Instance()->CurMyState == InNormalSpaceEvent;
    };
    return {kText,
            "EVENT SHORT TIME",
            TutorialPriority::EventShortTime,
            {.isDone = isReady, .remember = {}, .waitText = "EST wait download done"}};
}

int EventShortTimeFlow::MissionUnlock() const {
    return EventShortTimeController::Instance()->EST_MissionUnlockEvent;
}
bool EventShortTimeFlow::IsIconShown() const {
    const Handle<EventShortTimeController> event = EventShortTimeController::Instance();
    return event && event->EventIcon && event->EventIcon->object().isActive();
}
bool EventShortTimeFlow::IsWaitingForBundle() const {
    using enum EventShortTimeController::MyState;
    return EventShortTimeController::Instance()->CurMyState == WaitingDownloadBundle;
}

}  // namespace QProject
