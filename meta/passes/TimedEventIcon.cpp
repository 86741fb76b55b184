/*
 * Shows an event's state on its map icon and answers touches. Each frame reads the season's record
 * and settles on hidden, offline, JOIN or the time left; a season that ran out is handed to
 * TimedEvent::QueueEnd. New icons enter a map kept for the session, where TimedEvent looks them up
 * to switch them on. Subclasses supply the event and draw the player's standing.
 */
#include "meta/passes/TimedEventIcon.h"

#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "engine/ui/Label.h"
#include "flow/map/ControlMapView.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/passes/EventReminders.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/PopupSeasonPass.h"
#include "meta/passes/TimedEvent.h"
#include "meta/passes/screens/TimeLeft.h"
#include "tutorial/TutorialHand.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {
struct EventIcons {
    OrderedMap<EventID, Handle<TimedEventIcon>> byEvent;
};
}  // namespace

void TimedEventIcon::created() {
    // The constructor would be too early for this: Event() is pure in this class and is answered
    // by the subclass.
    sessionState<EventIcons>().byEvent.set(Event(), this);
}

Handle<TimedEventIcon> TimedEventIcon::Of(EventID event) {
    return sessionState<EventIcons>().byEvent.get(event);
}

void TimedEventIcon::ResetIconStatus() {
    EventReminders::PlanSeason(Event());
}

// --- Every frame ------------------------------------------------------------------------------------------

void TimedEventIcon::frame() {
    const SeasonData& season = *PassSystem::GetSeasonData(Event());
    if (season.startTimeInTick == 0 && !season.joinwaiting) return object().setActive(false);
    // OnIconClick goes by this value too, so a touch gets what the last frame found. An event that
    // TimedEvent::Check hasn't passed yet counts as offline even with a network.
    isnetworkavailable = QSystem::instance()->isNetworkAvailable() && ServerConfigManager::HaveServerTime() &&
                         PassSystem::Run(Event()).done_CheckDataEvent;
    // Called before the returns below, so that the subclass also hears of being offline or not
    // joined.
    ShowStanding(isnetworkavailable && !season.joinwaiting);
    if (!isnetworkavailable) return NoInternet();
    // An invited player has no running season yet. Were the time tested first, the icon would hide
    // instead of asking to join.
    if (season.joinwaiting) return Say("JOIN", {0, 1, 0});
    if (IsRunning()) return ShowTimeLeft(*txt_remaining_time, Event());
    object().setActive(false);
    // Calling this again does no harm, since ShowEnd lets the popup be queued once.
    TimedEvent::Of(Event()).QueueEnd();
}

bool TimedEventIcon::IsRunning() const {
    return PassSystem::RemainTime(Event()) > 0;
}

void TimedEventIcon::NoInternet() {
    Say("No Internet", {1, 0, 0});
}

void TimedEventIcon::Say(const std::string& text, const Color& color) {
    txt_remaining_time->setText(text);
    txt_remaining_time->color = color;
}

// --- Touched ----------------------------------------------------------------------------------------------

void TimedEventIcon::OnIconClick() {
    constexpr int kTextTitle = 5178, kTextOffline = 5230;
    // The map has one hand for its icons, so it is hidden only while it still hangs on this one.
    if (hand && hand->parent() == object()) hand->setActive(false);
    if (!isnetworkavailable)
        return QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextTitle),
                                 QUtil::GetString(kTextOffline), &QMessageBox::Hide);
    const TimedEvent& event = TimedEvent::Of(Event());
    // No `opened` is passed, because joinwaiting is already set.
    if (event.Data().joinwaiting) return event.QueuePopup(PopupSeasonPassType::Start);
    GUIManager::ShowView(event.view);
}

void TimedEventIcon::PointHere() {
    constexpr float kSize = 2;
    const Handle<ControlMapView> map = ControlMapView::instance();
    if (!map) return;
    map->TutorialHand()->PlayAnimX(object(), map->object(), false);
    hand = map->TutorialHand()->object();
    hand->setLocalScale(hand->localScale() * kSize);
}

DESCRIBE(TimedEventIcon, Component) {
    FIELDS(txt_remaining_time);
    OPERATIONS(OnIconClick);
}

}  // namespace QProject
