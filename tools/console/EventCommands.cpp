// The golden fortune and the live events.

#include "engine/base/Date.h"
#include "engine/base/Format.h"
#include "meta/events/fortune/GoldenFortuneManager.h"
#include "meta/liveops/LiveOps.h"
#include "meta/offers/packs/PromotionIconController.h"
#include "tools/console/ConsoleCommand.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

/// On the world map, and while there is one.
bool CanChangeFortune() {
    // Both conditions guard the commands that go on to ChangeFortune, which takes the current data
    // without checking it again.
    return GUIManager::IsCurrentView("Screen_WorldMapView") && GoldenFortuneManager::CurrentData().IsValid();
}

// The shared path of the four fortune commands. The change is made in place on the current data,
// then saved, and the icons are refreshed last so that they show the new state. Call it only after
// CanChangeFortune has said yes.
template <class Change>
void ChangeFortune(Change change) {
    change(GoldenFortuneManager::CurrentData());
    GoldenFortuneManager::Save();
    PromotionIconController::RefreshShown();
}

std::string RestartFortune(const ConsoleWords&) {
    if (!CanChangeFortune()) return "Please reset Golden Fortune in WM!";
    ChangeFortune([](GoldenFortuneData& fortune) { fortune.Restart(); });
    return "Reset Golden Fortune success!";
}
std::string SkipFortuneTime(const ConsoleWords& words) {
    if (!CanChangeFortune()) return "Please cheat time end Golden Fortune in WM!";
    // Exactly one argument is accepted. A missing, extra or non-numeric word ends in the same
    // failure reply, before the fortune is touched.
    const std::optional<int> minutes = words.size() == 2 ? Required(words, 1) : std::nullopt;
    if (!minutes) return "Cheat time Golden Fortune fail!";
    ChangeFortune([&](GoldenFortuneData& fortune) { fortune.SkipTime(*minutes); });
    return "Cheat time Golden Fortune success!";
}
std::string EndFortune(const ConsoleWords&) {
    if (!CanChangeFortune()) return "Please force end Golden Fortune in WM!";
    ChangeFortune([](GoldenFortuneData& fortune) { fortune.ForceEnd(); });
    return "Golden Fortune ended!";
}
std::string PassFortune(const ConsoleWords&) {
    if (!CanChangeFortune()) return "Please force new Golden Fortune in WM!";
    ChangeFortune([](GoldenFortuneData& fortune) { fortune.ForcePass(); });
    return "Golden Fortune passed!";
}

/// He does not come any more.
std::string ResetDiamondDealer(const ConsoleWords&) {
    // Changes no data; the word is kept and still gives its reply.
    return "Reset Diamond Dealer Data Done!";
}

/// Makes an event of the new players' calendar begin now.
std::string BeginLocalEvent(const ConsoleWords& words) {
    constexpr double kSecondsAgo = 30;
    // The event name must be a single word, so a line with more or fewer words is ignored
    // silently.
    if (words.size() != 2) return {};
    const auto& schedule = LiveOps::Run().configEventLiveOpsLocal;
    if (!schedule) return "Invalid request, please unlock event";
    const auto row = schedule->GetConfigByEventName(words[1]);
    if (!row) return "Cannot find config " + words[1];
    // Events of this type that are already kept are dropped and the shorter list is saved, so that
    // the fetch at the end does not meet the old one.
    EventLiveOpsController::LocalEventNewUser->removeWhere(
        [&](const LiveEvent& event) { return event->EventLiveOpsType == row->EventType; });
    EventLiveOpsController::LocalEventNewUser.Save();
    const Date now = RealTimeController::Instance()->Now();
    // Dates the unlock back so that the start, DaysStart days after it, lies 30 seconds in the
    // past. With DaysStart 3 at noon, the unlock is set to 11:59:30 three days earlier, which puts
    // the start at 11:59:30 today.
    EventLiveOpsController::DateUnlockELO->set(row->EventType,
                                               now.addDays(-row->DaysStart).addSeconds(-kSecondsAgo));
    EventLiveOpsController::DateUnlockELO.Save();
    // Comes last because the unlock date and the shortened list must both be in place before
    // events are fetched.
    EventLiveOpsController::FetchEvent();
    return "Set event local: " + words[1];
}

const RegisterCommands kEventCommands = {{"-gfreset", RestartFortune},
                                         {"-gftime", SkipFortuneTime},
                                         {"-gfend", EndFortune},
                                         {"-gfnext", PassFortune},
                                         {"-ddealer_reset", ResetDiamondDealer},
                                         {"-set_elo_local", BeginLocalEvent}};

}  // namespace

}  // namespace QProject
