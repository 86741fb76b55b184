#include "flow/unlock/EventFlows.h"

#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/liveops/EventLiveOpsIconController.h"
#include "net/RealTimeController.h"
#include "tutorial/QV2TutorialNode.h"

namespace QProject {

DESCRIBE(TimedEventFlow, IconFlow) {}
DESCRIBE(EventLiveOpsFlow, TimedEventFlow) {}

void TimedEventFlow::UpdateActive() {
    Watch([this] {
        if (IsDue()) RunTutorial();
    });
}

bool TimedEventFlow::IsDue() const {
    return IsIconShown() && GetIntroduction().firstShow && User().battleCompleted.Max() >= MissionUnlock() &&
           IsOnFreeMap();
}

void TimedEventFlow::RunTutorial() {
    const Introduction told = GetIntroduction();
    const Handle<QV2TutorialNode> node = QV2TutorialNode::On(object());
    QuickTutorial::Push(Introduce(told.text, node, told.location), told.priority);
    if (IsWaitingForBundle()) FocusAfterDownload(told.download, node, told.location, told.priority);
    told.firstShow = false;
}

// --- Live events ------------------------------------------------------------------------------------------

namespace {

struct LiveEventsFocus {
    bool isEnded = false;
};

}  // namespace

void EventLiveOpsFlow::EndFocus() {
    sessionState<LiveEventsFocus>().isEnded = true;
}

TimedEventFlow::Introduction EventLiveOpsFlow::GetIntroduction() const {
    constexpr int kText = 102683;
    return {FirstShow,
            kText,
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

/// From now on the days of all kinds of events count for the player, also of those still to come.
void EventLiveOpsFlow::RunTutorial() {
    sessionState<LiveEventsFocus>().isEnded = false;
    TimedEventFlow::RunTutorial();
    auto& since = *EventLiveOpsController::DateUnlockELO;
    const Date now = RealTimeController::Instance()->Now();
    for (int kind = int(EventID::NONE); kind <= int(EventID::GOLDEN_FORTUNE); ++kind) {
        if (!since.contains(EventID(kind))) since.set(EventID(kind), now);
    }
    EventLiveOpsController::DateUnlockELO.Save();
}

}  // namespace QProject
