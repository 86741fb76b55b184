// The life of a short-time event, state by state, and what the player can do in each.

#include <utility>

#include "config/ConfigManager.h"
#include "config/events/ShortTimeEventTables.h"
#include "core/definitions/EffectID.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/Stored.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "engine/ui/Label.h"
#include "flow/map/ControlMapHelper.h"
#include "flow/map/ControlMapView.h"
#include "meta/cards/CardSystemController.h"
#include "meta/lobby/PopupWhatsNew.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/shorttime/map/EventShortTimeIconController.h"
#include "meta/shorttime/map/EventShortTimeInMapController.h"
#include "meta/shorttime/map/EventShortTimeMilestoneMini.h"
#include "meta/shorttime/map/EventShortTimeUIIntroduceController.h"
#include "meta/supply/SupplyBox.h"
#include "net/RealTimeController.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "tools/FastPlay.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/shells/EventShells.h"

namespace QProject {

namespace {

// Runs the event as a state machine. Once a second frame() calls CheckState, which works out the
// time left and moves on when it has run out; clicks on the icon and the panels ask for moves too.
// SetMyState hands the wanted state to Enter, which does the work of entering it, and then shows
// the result on the icon. The usual path leads from the normal space through the introduction into
// the special space, back again, and on to the rewards and the end, where the next event is
// requested. CurMyState, CurEvent and Remainingtime tie these steps together.
constexpr int kTextNotice = 5178;

void Tell(const std::string& text) {
    QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextNotice), text, QMessageBox::Hide);
}

// Fractions are cut off and a past time gives a negative number: 90.5 seconds ahead gives 90, half
// a second gives 0, three seconds ago gives -3. That is why the callers test for less than 1.
std::int64_t SecondsUntil(const Date& time) {
    return (time - RealTimeController::Instance()->Now()).ticks() / Span::kPerSecond;
}

}  // namespace

// --- Entering a state -------------------------------------------------------------------------------------

void EventShortTimeController::SetMyState(MyState state) {
    // Asking for the present state does nothing, so the work of entering it is not repeated.
    if (state == CurMyState) return;
    Enter(state);
    // Shows CurMyState and not the state asked for, because Enter may have gone further.
    // CollectReward with nothing earned passes through EndEvent and comes to None.
    if (EventIcon) EventIcon->SetData(CurMyState);
}

// SetMyState does not store the state, so each branch must set CurMyState itself or call something
// that does.
void EventShortTimeController::Enter(MyState state) {
    using enum MyState;
    switch (state) {
        case CheckingEvent:
            CurEvent = {};
            eventData.clear();
            CurMyState = state;
            return;
        case WaitingDownloadBundle:
            UpdateRemainingtime();
            CurMyState = state;
            return;
        case InNormalSpaceEvent:
            // From the introduction the player has not left the normal space, so there are no
            // tables to return and the state is simply set. From elsewhere LeaveSpecialSpace
            // decides whether there is anything to undo.
            if (CurMyState != ShowIntroduce) return LeaveSpecialSpace();
            CurMyState = state;
            OnStateChanged().raise();
            return;
        case ShowIntroduce:
            CurMyState = state;
            if (UIIntroduce) UIIntroduce->Init();
            return ShowAnim();
        case InSpecialSpaceEvent:
            return EnterSpecialSpace();
        case CollectReward:
            return EnterCollectReward();
        case EndEvent:
            return EnterEndEvent();
        default:
            // States such as None and WatingToNextEvent need no work on entering.
            CurMyState = state;
    }
}

/// Who has earned nothing has nothing to collect.
void EventShortTimeController::EnterCollectReward() {
    // CheckState takes this flag as a reason to leave the normal space for the rewards. Left set,
    // it would cut the next event short as well.
    newEvent = false;
    SetEventCollected(Stored<int>("EST_event_collected"));
    SetCollectRewardLeaderboard(Stored<bool>("EST_event_leaderboard_collected"));
    CurMyState = MyState::CollectReward;
    const auto milestones = Tables().ConfigEventShortTimeMilestone();
    // A missing or empty table counts as no milestone. Only the first record is compared, so it
    // must be the one with the lowest MissionFinished: if that is 3, a count of 2 is not enough
    // and 3 is.
    const bool hasMilestone = milestones && !milestones->isEmpty() &&
                              GetMilestoneCount() >= milestones->records.first()->MissionFinished;
    // One completed battle is enough to stay here, even without a milestone.
    if (!hasMilestone && User().EST_battleCompleted.Max() < 1) SetMyState(MyState::EndEvent);
}

/// Asks for the next event. The answer comes when this one's data are gone.
void EventShortTimeController::EnterEndEvent() {
    CurEvent = {};
    CurMyState = MyState::EndEvent;
    eventData.clear();
    start(TakeNextEvent());
    // CheckState does nothing in None, so the ticks that follow cannot act on the event being
    // cleared.
    SetMyState(MyState::None);
    ClearDataEvent();
    if (EventIcon) EventIcon->object().setActive(false);
}

void EventShortTimeController::OnEndCollectRewards() {
    SetMyState(MyState::EndEvent);
}

// --- Once a second ----------------------------------------------------------------------------------------

void EventShortTimeController::frame() {
    const std::int64_t now = RealTimeController::Instance()->RealTimestampSec();
    // Many frames fall within one second, and only the first of them goes on: at 100.1 and 100.9
    // the timestamp is 100 both times.
    if (now == CacheTimeSec) return;
    CacheTimeSec = now;
    CheckState();
}

void EventShortTimeController::CheckState() {
    using enum MyState;
    switch (CurMyState) {
        case CheckingEvent:
        case WaitingDownloadBundle:
        case CollectReward:
            return UpdateRemainingtime();
        case InNormalSpaceEvent:
            UpdateRemainingtime();
            // A waiting new event ends this one even if it has time left.
            if (Remainingtime < 1 || newEvent) SetMyState(CollectReward);
            return;
        case ShowIntroduce:
            UpdateRemainingtime();
            if (Remainingtime < 1) SetMyState(CollectReward);
            return;
        case InSpecialSpaceEvent:
            UpdateRemainingtime();
            // EndVisit may put the end off, and then it is tried again a second later. It leads to
            // the normal space and not to the rewards, so the tables are given back first; the
            // next check there finds no time left and goes on to CollectReward.
            if (Remainingtime < 1) EndVisit();
            return;
        case WatingToNextEvent:
            if (CurEvent.EventName.empty()) return;
            // While waiting, Remainingtime counts down to the start of the event. In the other
            // states it counts to the end.
            Remainingtime = SecondsUntil(CurEvent.EventStartTimeStamp);
            if (HasBegun() && !HasEnded()) start(CoroutineCheckingEvent());
            return;
        default:
            return;
    }
}

/// The event is over, but a battle may be played to its end, and a box opened. What else lies over its map
/// would go on selling and asking at home.
void EventShortTimeController::EndVisit() {
    constexpr int kTextOver = 10697;
    // Returning without a change of state is enough to wait, since CheckState calls again every
    // second.
    if (QSystem::instance()->gameCurState() != GameState::GAME_STATE_MAP ||
        GUIManager::IsLastestView("Popup_BoxGachaView"))
        return;
    Wrenkit::UI::ViewManager::GetInstance()->PopAllView(ViewLayerType::Topmost);
    ControlMapHelper::ToggleTopBarBlocker(false);  // one may have been on its way
    // OpenOverMap collects these panels. A handle may be empty by now, hence the check.
    for (const Handle<SceneObject>& panel : GuiManager::Instance()->panelsOverMap) {
        if (panel) panel->setActive(false);
    }
    Tell(QUtil::GetString(kTextOver));
    // Comes last because LeaveSpecialSpace may show rewards and boxes of its own, which the
    // clearing above would close again.
    SetMyState(MyState::InNormalSpaceEvent);
}

void EventShortTimeController::UpdateRemainingtime() {
    // With no event named there is no end to count to, and the last value stays.
    if (!CurEvent.EventName.empty()) Remainingtime = SecondsUntil(CurEvent.EventEndTimeStamp);
}

// --- The icon ---------------------------------------------------------------------------------------------

bool EventShortTimeController::IsUnlocked() const {
    // Counts progress in the normal game, the limit included: with a limit of 5, a highest battle
    // of 5 unlocks the event and 4 does not.
    return User().battleCompleted.Max() >= EST_MissionUnlockEvent;
}

void EventShortTimeController::ShowUnlockMessage() const {
    constexpr int kText = 101917;
    // The inner call builds the coloured number, such as "5+", and the outer one puts it into the
    // translated sentence.
    Tell(format(QUtil::GetString(kText), format("<color=#F9B229>{0}+</color>", EST_MissionUnlockEvent)));
}

void EventShortTimeController::OnEventIconClick() {
    using enum MyState;
    AppsflyerEventTracking::TrackEventLobbyInteract("Event", -1);
    switch (CurMyState) {
        case WaitingDownloadBundle:
            if (!IsUnlocked()) return ShowUnlockMessage();
            // The routine is kept in a member so that further clicks do not start a second one
            // while it runs.
            if (!opening.isRunning()) opening = start(OpenAfterDownload());
            return;
        case InNormalSpaceEvent:
            if (!IsUnlocked()) return ShowUnlockMessage();
            CardSystemController::Unlock();
            return SetMyState(ShowIntroduce);
        case InSpecialSpaceEvent:
            if (const auto map = EventShortTimeInMapController::Instance())
                map->ShowPopupExit([this] {
                    // The answer may come after the time has run out and EndVisit has sent the
                    // player home. Without this check a late yes could pull the event back from
                    // CollectReward to the normal space.
                    if (InSpecialSpace()) SetMyState(InNormalSpaceEvent);
                });
            return;
        case CollectReward:
            if (const auto map = ControlMapView::instance()) map->EventRank();
            return;
        case WaitingEventLocal:
            return ShowUnlockMessage();
        default:
            return;
    }
}

// --- The introduction, and the greeting in the special space ----------------------------------------------

void EventShortTimeController::OpenOverMap(const Handle<SceneObject>& panel) {
    List<Handle<SceneObject>>& covers = GuiManager::Instance()->panelsOverMap;
    // Being on this list is what lets EndVisit close the panel when time runs out. A panel opened
    // again is not added twice.
    if (!covers.contains(panel)) covers.add(panel);
    panel->setActive(true);
}

void EventShortTimeController::ShowAnim() {
    if (!UIIntroduce) return;
    OpenOverMap(UIIntroduce->object());
    GUIManager::DoAnimShow(UIIntroduce->Panel, EventIcon->object().position(), {});
}

void EventShortTimeController::HideAnim() {
    if (!UIIntroduce) return;
    // The object is switched off in the callback and not at once, so that the hiding can still be
    // seen. The callback keeps its own handle and does not depend on this controller.
    GUIManager::DoAnimHide(UIIntroduce->Panel, EventIcon->object().position(),
                           [introduction = UIIntroduce] { introduction->object().setActive(false); });
}

void EventShortTimeController::OnBtnExploreClick() {
    // Without the event's own tables there is nothing to play with over there, so the button then
    // does the same as closing the introduction.
    SetMyState(HasOwnTables() ? MyState::InSpecialSpaceEvent : MyState::InNormalSpaceEvent);
    HideAnim();
}

void EventShortTimeController::OnBtnCloseIntroduceClick() {
    SetMyState(MyState::InNormalSpaceEvent);
    HideAnim();
}

void EventShortTimeController::OnCloseEventFirstShow() {
    // EnterSpecialSpace left these checks out on the first visit, so that they wait until the
    // greeting is closed.
    PromotionSystem::CheckUnlockPromotionPacks();
    PromotionSystem::CheckShowPromotionPacks();
    EventFirstShow->setActive(false);
    // Set before the view is opened, so that it is already in place when the view appears.
    PopupWhatsNew::Zoom() = true;
    GUIManager::ShowView("Popup_WhatsNewView");
}

// --- The ways back ----------------------------------------------------------------------------------------

bool EventShortTimeController::IsHaveBackkey() {
    const Handle<EventShortTimeController> event = Instance();
    // These are the two situations in which OnBackUGUI has something of the event's to close or to
    // ask.
    return event && (event->CurMyState == MyState::ShowIntroduce || event->InSpecialSpace());
}

void EventShortTimeController::OnBackUGUI(ViewLayerType layer) {
    constexpr const char* kExit = "Popup_EST_ExitView";
    if (CurMyState == MyState::ShowIntroduce) {
        if (UIIntroduce) UIIntroduce->OnBackUGUI();
        return;
    }
    const Handle<EventShortTimeInMapController> map = EventShortTimeInMapController::Instance();
    if (!GuiManager::IsWorldMapActive()) {
        GUIManager::BackHandle(layer);
        // The player came from the question whether to leave: it is asked again.
        if (std::exchange(EventShortTimeMilestoneMini::NeedBackToExitPopup(), false) && map)
            map->OnBackBtnClick();
    } else if (GUIManager::IsCurrentView(kExit)) {
        // The question is already open, so going back closes it and does not ask a second time.
        const auto exit = Wrenkit::UI::ViewManager::GetInstance()->GetView(kExit, ViewLayerType::Topmost);
        exit.as<Popup_EST_ExitView>()->Hide();
    } else if (map) {
        map->OnBackBtnClick();
    }
}

void EventShortTimeController::BackToWorldMap() {
    start(CoroutineBackToWorldMap());
}

Routine EventShortTimeController::CoroutineBackToWorldMap() {
    constexpr const char* kMap = "Screen_WorldMapView";
    // Closes one view per frame, so that each check sees the effect of the last step. The world
    // map must be among the views below, because nothing else ends the loop.
    while (!GUIManager::IsLastestView(kMap)) {
        GUIManager::BackHandle(ViewLayerType::Topmost);
        co_await nextFrame();
    }
    if (const auto supplies = SupplyBox::Instance(); supplies && supplies->object().isActive())
        supplies->object().setActive(false);
}

void EventShortTimeController::OnCheatTime() {
    // Routines begun under the old time are stopped first. Setting the cached second to 0 then
    // makes frame() check the state at once, even within the same second.
    stopRoutines();
    CacheTimeSec = 0;
    frame();
    start(BeginAnew());
}

Routine EventShortTimeController::BeginAnew() {
    // The report has to wait for this, or it would show the state from before the new start. It
    // adds a line such as "InNormalSpaceEvent 3600" to what the console already shows.
    co_await Begin();
    const Handle<FastPlay> console = FastPlay::instance();
    if (!console) co_return;
    const Handle<Label> response = console->commandRespStatus;
    response->setText(response->text() + format("{0} {1}\n", toText(CurMyState), Remainingtime));
}

}  // namespace QProject
