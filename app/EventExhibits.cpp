/*
 * Brings the golden fortune board and the short-time event into chosen states, both for its own
 * exhibits and for screens that a caller opens by name. Two functions lay the ground by writing
 * missions, money or tokens into the shared player data, and the openers build on them and show a
 * view. The closers put the missions back to zero and leave the board or the city. For a screen
 * opened by name, the preparing and the leaving function must get the same name, so that what one
 * sets up the other takes down.
 */
#include "app/EventExhibits.h"

#include <algorithm>
#include <iterator>

#include "core/Game.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "flow/map/ControlMapView.h"
#include "meta/events/fortune/GoldenFortuneManager.h"
#include "meta/events/fortune/GoldenFortuneView.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/shorttime/machine/SpinMachineView.h"
#include "meta/shorttime/map/EventShortTimeIconController.h"
#include "meta/shorttime/map/EventShortTimeInMapController.h"
#include "meta/shorttime/map/EventShortTimeMilestoneMini.h"
#include "meta/shorttime/map/EventShortTimeUIIntroduceController.h"
#include "meta/shorttime/rank/EventRankView.h"
#include "net/standin/StandIn.h"
#include "ui/dialogs/PopupController.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"

using namespace QProject;

namespace {

constexpr int kMissionsWon = 40, kGold = 2500;

void clearTheMap() {
    // Cleared before the layer is emptied, so that none of the controller's popups is left to take
    // the place of one just closed.
    PopupController::Instance()->ClearPopup();
    Wrenkit::UI::ViewManager::GetInstance()->PopAllView(ViewLayerType::Topmost);
}

/// A player in the middle of the campaign, who has won these slots.
void beginFortune(const List<int>& won) {
    constexpr int kFirstBoard = 1, kDay = 1440;
    User().BattleCompletedVal().Init({1, kMissionsWon});
    QSystem::instance()->money.AddPayMoneyInvi(kGold, TradeFeature::Unknown);
    // Time is counted in minutes here: a day is 1440, so the third that is skipped below comes to
    // 480, or eight hours.
    GoldenFortuneData fortune(kFirstBoard, kDay, kDay, kMissionsWon);
    fortune.SkipTime(kDay / 3);
    fortune.IsShowed = true;
    fortune.ListIDCollected = won;
    // The data are moved away, so everything about the board must be set before this line and
    // `fortune` not used after it.
    GoldenFortuneManager::SetCurrentData(std::move(fortune));
    Session::current().frames(30);  // the cards' pictures open, and offers come up
    // Has to follow the frames above; done earlier, it would miss the offers that come up during
    // them.
    clearTheMap();
}

Handle<SceneObject> openBoard(const List<int>& won) {
    beginFortune(won);
    GUIManager::ShowView(GoldenFortuneView::kShell);
    return GoldenFortuneView::Instance()->object().parent();
}

void endFortune() {
    GoldenFortuneManager::SetCurrentData({});
    User().BattleCompletedVal().Init({1, 0});
    // Takes off the whole balance and not just the gold that was given, so it ends at zero
    // whatever was spent or earned meanwhile.
    QSystem::instance()->money.AddPayMoneyInvi(-User().payMoney, TradeFeature::Unknown);
}

void closeBoard() {
    endFortune();
    GUIManager::CloseAllHistory();
}

// --- The short-time event ---------------------------------------------------------------------------------

using EventState = EventShortTimeController::MyState;
// Used both for preparing and for leaving, so a screen added here is given the event's city and
// taken out of it again.
constexpr std::string_view kEventScreens[] = {"Screen_EST_SpinMachineView", "Screen_EventRankView",
                                              "Popup_EST_ExitView", "Popup_EST_EnergyView"};

EventShortTimeController& shortEvent() {
    return *EventShortTimeController::Instance();
}

/// Since two days, for a player who has done well in it.
void beginShortEvent() {
    constexpr int kMostFrames = 600, kDaysIntoIt = 2, kEventMissionsWon = 23, kTokens = 340, kCoins = 86;
    UserData& user = User();
    user.BattleCompletedVal().Init({1, kMissionsWon});
    // Runs frames until the event is under way, 600 at most. If it already is, the loop does
    // nothing and the clock stays where it was.
    for (int i = 0; i < kMostFrames && shortEvent().CurMyState != EventState::InNormalSpaceEvent; ++i) {
        const Date start = shortEvent().CurEvent.EventStartTimeStamp;
        if (shortEvent().CurMyState == EventState::WatingToNextEvent && StandIn::Now() < start)
            StandIn::MoveClock(start - StandIn::Now() + Span::fromDays(kDaysIntoIt));
        Session::current().frames(1);
    }
    // Written once the event is under way, so that its beginning cannot overwrite these values.
    user.EST_battleCompleted.Init({1, kEventMissionsWon});
    user.EST_currentToken = kTokens;
    // Twice what is left, 680 against 340, as if half of the tokens had been spent.
    user.EST_totalToken = 2 * kTokens;
    user.EST_coin = kCoins;
    user.EST_spinMachineLevel = 1;
    shortEvent().SetEventCollected(0);
    clearTheMap();
}

/// The player goes into the event's city.
void enterEventCity() {
    beginShortEvent();
    shortEvent().SetMyState(EventState::InSpecialSpaceEvent);
    // Closes the greeting at once, so that the exhibits show the city itself; openGreeting
    // switches it on again.
    shortEvent().OnCloseEventFirstShow();
    Session::current().frames(60);
    clearTheMap();
}

void leaveEventCity() {
    // The event goes on, and only the city is left. The next beginShortEvent can find the state it
    // waits for at once and leave the clock alone.
    shortEvent().SetMyState(EventState::InNormalSpaceEvent);
    User().BattleCompletedVal().Init({1, 0});
}

Handle<SceneObject> openEventIcon() {
    beginShortEvent();
    shortEvent().EventIcon->SetData(EventState::InNormalSpaceEvent);
    return ControlMapView::instance()->object();
}

Handle<SceneObject> openEventCity() {
    enterEventCity();
    return ControlMapView::instance()->object();
}

Handle<SceneObject> openIntroduction() {
    beginShortEvent();
    shortEvent().SetMyState(EventState::ShowIntroduce);
    return shortEvent().UIIntroduce->object();
}

Handle<SceneObject> openGreeting() {
    enterEventCity();
    shortEvent().EventFirstShow->setActive(true);
    return shortEvent().EventFirstShow;
}

Handle<SceneObject> openPlaces() {
    enterEventCity();
    GUIManager::ShowView("Screen_EventRankView");
    EventRankView::Instance()->OnTabLeaderboardClick();
    return EventRankView::Instance()->object().parent();
}

Handle<SceneObject> openPrizes() {
    enterEventCity();
    GUIManager::ShowView("Screen_EST_SpinMachineView");
    const auto machine = engine::world().first<SpinMachineView>();
    machine->ShowRewardPanel();
    return machine->object().parent();
}

/// After the end of the event.
Handle<SceneObject> openWaitingRewards() {
    beginShortEvent();
    // Assigned directly, where the other openers go through SetMyState, so the rank screen finds
    // this state without the steps of a regular change.
    shortEvent().CurMyState = EventState::CollectReward;
    GUIManager::ShowView("Screen_EventRankView");
    return EventRankView::Instance()->object().parent();
}

// One closer for all seven exhibits of the event, so some steps have nothing to close. The
// introduction goes through its own button handler, and the state is set back last.
void closeEvent() {
    if (shortEvent().CurMyState == EventState::ShowIntroduce) shortEvent().OnBtnCloseIntroduceClick();
    shortEvent().OnCloseEventFirstShow();
    clearTheMap();
    leaveEventCity();
}

}  // namespace

void prepareEventScreen(std::string_view shell) {
    constexpr int kBox = 3;
    if (shell == GoldenFortuneView::kShell) beginFortune({2, 7, 10});
    if (shell == "Popup_GoldenFortuneRewardView") {
        // The popup gets its slot from the board's instance, so the board has to be open before
        // it. Slot 3 is not among the three already won.
        openBoard({2, 7, 10});
        GoldenFortuneView::Instance()->IDReward = kBox;
    }
    if (std::ranges::find(kEventScreens, shell) != std::end(kEventScreens)) enterEventCity();
}

Parameters subjectOfEventScreen(std::string_view shell) {
    // Only the exit popup takes parameters. The rest reads the city's controller, so
    // prepareEventScreen must have entered the city before.
    if (shell != "Popup_EST_ExitView") return {};
    const Handle<EventShortTimeInMapController> city = EventShortTimeInMapController::Instance();
    return With(std::function<void()>(),
                Handle<SceneObject>(city->EventShortTimeMilestoneController->object()),
                city->MilestoneMiniPanel);
}

void leaveEventScreen(std::string_view shell) {
    // The names must match those in prepareEventScreen; both fortune screens have begun the same
    // data there and end them the same way.
    if (shell == GoldenFortuneView::kShell || shell == "Popup_GoldenFortuneRewardView") endFortune();
    if (std::ranges::find(kEventScreens, shell) != std::end(kEventScreens)) leaveEventCity();
}

std::vector<WidgetExhibit> eventExhibits() {
    // Wrapped because an opener takes no arguments. The list names slots 1 to 12, so the board has
    // nothing left to win.
    const auto openWonBoard = [] { return openBoard({1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12}); };
    return {{"FortuneAllWon", openWonBoard, closeBoard},
            {"EventIcon", openEventIcon, closeEvent},
            {"EventIntroduction", openIntroduction, closeEvent},
            {"EventGreeting", openGreeting, closeEvent},
            {"EventCity", openEventCity, closeEvent},
            {"EventPlaces", openPlaces, closeEvent},
            {"EventPrizes", openPrizes, closeEvent},
            {"EventRewardsWaiting", openWaitingRewards, closeEvent}};
}
