/*
 * Takes a timed event from its offer to its end, the same way for each. Check, run on a map visit,
 * either offers a season, shows the icon of one that goes on, or queues the end of one that ran
 * out. The season's record says where the event stands: a start time of 0 means none has begun,
 * and joinwaiting means invited. The flags in PassSystem::Run keep a popup from being queued
 * twice. Callbacks hold the event's id and fetch the record when they run, as it may have been
 * replaced by then.
 */
#include "meta/passes/TimedEvent.h"

#include <algorithm>
#include <array>

#include "config/ConfigManager.h"
#include "config/passes/ConfigEventDefine.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/routine/Timers.h"
#include "engine/session/Session.h"
#include "flow/map/MapGreetings.h"
#include "meta/liveops/EventStatusController.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/offers/packs/PromotionIconController.h"
#include "meta/passes/PopupSeasonPass.h"
#include "meta/passes/TimedEventIcon.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "tutorial/QuickTutorial.h"
#include "ui/dialogs/PopupController.h"
#include "ui/navigation/GUIManager.h"
#include "ui/shells/PassShells.h"

namespace QProject {

namespace {
// NextEnd takes the first match, so this order decides whose end is told first when several wait.
constexpr std::array kTimedEvents = {
    TimedEvent{EventID::BATTLEPASS_SEASONPASS, PassSystem::EVENT_NAME_SEASON_PASS, "Screen_SeasonPassView",
               true},
    TimedEvent{EventID::BATTLEPASS_HEADSHOT_MASTER, PassSystem::EVENT_NAME_HEADSHOT_MASTER,
               "Popup_HeadShotMasterView", true},
    TimedEvent{EventID::BULLET_RUSH, PassSystem::EVENT_NAME_BULLET_RUSH, "Screen_BulletRushView"},
    TimedEvent{EventID::SURVIVAL_CUP, PassSystem::EVENT_NAME_SURVIVAL_CUP, "Screen_SurvivalCupView"},
    TimedEvent{EventID::ULTIMATE_STREAK, PassSystem::EVENT_NAME_ULTIMATE_STREAK,
               "Screen_UltimateStreakView"}};

/// Nothing begins, ends or is explained in the short-time event's city.
bool IsAtHome() {
    return !EventShortTimeController::IsInSpecialSpace();
}

}  // namespace

std::span<const TimedEvent> TimedEvent::All() {
    return kTimedEvents;
}

const TimedEvent& TimedEvent::Of(EventID id) {
    // The id must be one of the table's: the result of the search is dereferenced without a check.
    return *std::ranges::find(kTimedEvents, id, &TimedEvent::id);
}

Shared<SeasonPassDefineRecord> TimedEvent::Define() const {
    // Null both while the table is absent and when it has no entry of this name.
    const auto table = Tables().configEventDefine();
    return table ? table->GetConfig(name) : nullptr;
}

bool TimedEvent::HasEndToTell() {
    if (!ServerConfigManager::HaveServerTime() || !QSystem::instance()->isNetworkAvailable() || !IsAtHome())
        return false;
    const std::int64_t now = ServerConfigManager::Now().ticks();
    return std::ranges::any_of(kTimedEvents, [now](const TimedEvent& event) {
        // An end time equal to now already counts as over.
        return event.Data().startTimeInTick != 0 && event.Data().endTimeInTick <= now;
    });
}

const TimedEvent* TimedEvent::NextEnd() {
    const auto isNext = [](const TimedEvent& event) {
        // QueueEnd sets ShowEnd; SeasonEnd::Settle and a dropped popup clear it.
        return event.Data().startTimeInTick != 0 && PassSystem::Run(event.id).ShowEnd;
    };
    const auto* next = std::ranges::find_if(kTimedEvents, isNext);
    return next == kTimedEvents.end() ? nullptr : next;
}

bool TimedEvent::MayBegin() const {
    const auto define = Define();
    // The table entry is tested before its missionUnlock is read. With missionUnlock 10, a player
    // whose highest completed battle is 9 has to wait, and one at 10 may begin.
    return Data().startTimeInTick == 0 && !Data().joinwaiting && define &&
           EventStatusController::IsEnableAndCanPlay(id) &&
           User().battleCompleted.Max() >= define->missionUnlock && IsAtHome();
}

void TimedEvent::Check(const std::function<void(bool greets)>& offer,
                       const std::function<bool()>& isDue) const {
    if (!ServerConfigManager::HaveServerTime() || !QSystem::instance()->isNetworkAvailable()) return;
    const bool isBegun = Data().startTimeInTick != 0;
    // One that began, or was offered, while the clock was ahead goes on once that is right.
    const bool isKept = isBegun || Data().joinwaiting;
    // The moment itself is still too early: with a next start at tick 1000, the check goes on from
    // 1001. A record that never had a season holds 0 and passes.
    if (!isKept && ServerConfigManager::Now().ticks() <= Data().nextStartInTick) return;
    // A running season isn't held up by isDue, but an invitation that is still open is.
    if (!isBegun && isDue && !isDue()) return;
    PassSystem::EventRun& run = PassSystem::Run(id);
    // TimedEventIcon shows itself as offline until this is set, so it must come after the returns
    // above.
    run.done_CheckDataEvent = true;

    // The first season comes with the popup that explains it. There is one such popup on a visit.
    const bool isKnown = User().listTutorialHandEvent.contains(int(id));
    if (MayBegin()) {
        // A known event is offered even if this visit's popup is already taken, just without a
        // greeting. An unknown one needs the popup; if it can't have it, `offer` isn't called and
        // a later visit tries again.
        const bool greets = isKnown ? MapGreetings::Take() : MapGreetings::TakeBesidePrizes();
        if (isKnown || greets) return offer(greets);
    }

    // RemainTime is read right below and has to reflect the record as it is now.
    PassSystem::RecalculateRemainingTime(id);
    if (PassSystem::RemainTime(id) > 0 || Data().joinwaiting) {
        const bool hasLostPopup = isPass && !isKnown;  // by a battle or the game's end before its turn came
        if (hasLostPopup && IsAtHome() && MapGreetings::TakeBesidePrizes())
            QueuePopup(PopupSeasonPassType::Start);
        return ShowIcon();
    }
    // No time is left here. A season that had begun is over; without one there is nothing to tell.
    if (Data().startTimeInTick != 0) QueueEnd();
}

void TimedEvent::QueueEnd() const {
    // The place is tested first, so that a call from the special city doesn't set ShowEnd and
    // block the later one at home. Setting and testing the flag in one step lets the icon call
    // this repeatedly.
    if (!IsAtHome() || std::exchange(PassSystem::Run(id).ShowEnd, true)) return;
    MapGreetings::TakeForPrize();
    QueuePopup(PopupSeasonPassType::End);
}

void TimedEvent::Invite(bool greets, std::function<bool()> isReady) const {
    // Runs when the invitation is really shown, or would have been. Until then joinwaiting isn't
    // saved, so an invitation lost before its turn can be made again.
    const auto note = [event = id] {
        if (Of(event).Data().startTimeInTick != 0) return;  // joined before the server has answered
        Of(event).Data().joinwaiting = true;
        PassSystem::SaveData(event);
        Of(event).ShowIcon();
    };
    if (greets) return QueuePopup(PopupSeasonPassType::Start, note, std::move(isReady));
    // No popup is queued on this path, so the flag is set by hand. IsInviting then answers true
    // while the servers are awaited, and a start popup asked for meanwhile is turned away.
    // `isReady` must hold a function here.
    IsPopupWaiting(PopupSeasonPassType::Start) = true;
    const auto isReadyAtHome = [isReady = std::move(isReady)] { return IsAtHome() && isReady(); };
    once(QSystem::instance(), Moment::Step, isReadyAtHome, [note, event = id] {
        Of(event).IsPopupWaiting(PopupSeasonPassType::Start) = false;
        note();
    });
}

bool TimedEvent::IsInviting() const {
    return IsPopupWaiting(PopupSeasonPassType::Start);
}

bool& TimedEvent::IsPopupWaiting(PopupSeasonPassType type) const {
    return PassSystem::Run(id).isPopupWaiting[std::size_t(type)];
}

void TimedEvent::QueuePopup(PopupSeasonPassType type, std::function<void()> opened,
                            std::function<bool()> isReady) const {
    const auto isWaiting = [event = id, type]() -> bool& { return Of(event).IsPopupWaiting(type); };
    // The flag stays set from here until the popup's turn comes or it is dropped, which covers
    // both the wait for isFree and the time in the queue.
    if (std::exchange(isWaiting(), true)) return;
    const auto isFree = [isReady = std::move(isReady)] {
        return IsAtHome() && QuickTutorial::currentStream().empty() && (!isReady || isReady());
    };
    PopupController::PopupObject request;
    request.PopupName = POPUP_NAME::BATTLEPASSBANNER;
    request.CallPopup = [=, event = id, isPass = isPass](const PopupController::Values&) {
        isWaiting() = false;
        // The request may have waited long, so the season is looked at again before anything is
        // shown.
        const bool isInSeason = Of(event).Data().startTimeInTick != 0;
        const bool isSettled = type == PopupSeasonPassType::End && !isInSeason;  // on the event's own screen
        // A pass is left out, because its season has already begun when its start popup appears.
        const bool isJoined = type == PopupSeasonPassType::Start && !isPass && isInSeason;
        if (isSettled || isJoined) return PopupController::Instance()->Pop();
        if (opened) opened();
        // ShowView gets just the name, so the popup learns its type and event from these two,
        // which must be set before it.
        Popup_SeasonPassView::popupType() = type;
        Popup_SeasonPassView::eventType() = event;
        GUIManager::ShowView("Popup_SeasonPassView");
    };
    // Another visit to the map queues it again.
    request.Dropped = [=, event = id] {
        isWaiting() = false;
        // With ShowEnd still set, QueueEnd would return at once and the prizes would stay unpaid.
        if (type == PopupSeasonPassType::End) PassSystem::Run(event).ShowEnd = false;
    };
    once(QSystem::instance(), Moment::EndOfFrame, isFree,
         [request] { PopupController::Instance()->Push(request); });
}

void TimedEvent::ShowIcon() const {
    // The icon registers itself when it is created, which may be after this call, so the wait is
    // for its handle.
    const auto hasIcon = [event = id] { return bool(TimedEventIcon::Of(event)); };
    once(QSystem::instance(), Moment::Step, hasIcon, [event = id] {
        const Handle<TimedEventIcon> icon = TimedEventIcon::Of(event);
        icon->object().setActive(true);
        icon->ResetIconStatus();
        // Its season has a pack of skins.
        if (event == EventID::BATTLEPASS_SEASONPASS) PromotionIconController::RefreshShown();
    });
}

void TimedEvent::BeginSeason() const {
    SeasonData& season = Data();
    season.joinwaiting = false;
    season.startTimeInTick = ServerConfigManager::Now().ticks();
    season.interValTime = 0;
    // The event must have a table entry, as MayBegin makes sure of; it is not tested again here.
    season.durationInMinutes = Define()->duration;
    // A duration of 1440 minutes puts the end exactly one day after the start.
    season.endTimeInTick = season.startTimeInTick + season.durationInMinutes * Span::kPerMinute;
    PassSystem::RecalculateRemainingTime(id);
}

void TimedEvent::PrepareNext(SeasonData& next, int endedSeason, int waitingMinutes) {
    // Check compares with this time. A wait of 30 holds the next season back for half an hour, and
    // 0 lets it begin from the next tick.
    next.nextStartInTick = ServerConfigManager::Now().ticks() + waitingMinutes * Span::kPerMinute;
    next.lastSeasonId = endedSeason;
}

}  // namespace QProject
