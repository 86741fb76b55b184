// The popup that introduces a lucky wheel: wheels take turns, and each comes twice a day at most.

#include <algorithm>

#include "core/system/QSystem.h"
#include "data/PlayerPrefs.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/assets/Bundle.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "flow/map/MapGreetings.h"
#include "meta/liveops/LiveOps.h"
#include "meta/liveops/PopUp_ELO_LuckyWheelIntro.h"
#include "meta/liveops/PopUp_ELO_LuckyWheelIntroObject.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "net/RealTimeController.h"
#include "net/bundles/DownloadManager.h"
#include "tutorial/QuickTutorial.h"
#include "ui/dialogs/PopupController.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

// Loaded as "Data" from the wheel's intro bundle, while the layout below comes as "PositionData"
// from the same one.
DESCRIBE(PopUp_ELO_LuckyWheelIntroObject, DataAsset) {
    FIELDS(BGSprite, TitleColorUp, TitleColorDown, DesColor, BGGunNameColor, TextGunNameColor);
}
DESCRIBE(ItemPositionData) {
    FIELDS(BGPosition, SkinPosition, SkinEulerRotation, SkinScale);
}
DESCRIBE(PopUp_ELO_LuckyWheelIntroObjectPosition, DataAsset) {
    FIELDS(BGSize, BGPosition, TitlePosition, DesPosition, ButtonMainSize, ButtonMainPosition,
           TwoItemPositions, ThreeItemPositions);
}

namespace {

/// The wheels' names in the order in which they come next, joined by bars.
constexpr Stored<std::string> kPopupQueue{"ELO_PopupQueue"};

/// It is for those who haven't won anything on it yet, and lack one of its skins.
bool IsWorthTelling(const std::string& wheel) {
    // A wheel without a record counts as one on which nothing was won.
    const auto data =
        EventLiveOpsController::GetEventLiveOpsSingleData(wheel).as<EventLiveOpsLuckyWheelData>();
    if (data && !data->ListIDCollected.empty()) return false;
    const auto tables = EventLiveOpsController::GetELOConfig(wheel).as<ELOConfigLuckyWheel>();
    // Without tables the skins can't be checked, and the wheel passes. With tables that list no
    // skins it doesn't, as any_of is false for an empty list.
    return !tables || std::ranges::any_of(
                          tables->ConfigELOLuckyWheelDetail->GetListSkins(),
                          [](const auto& skin) { return !QSystem::instance()->skins.isOwnedGunSkin(skin); });
}

}  // namespace

EventLiveOpsController::Intro& EventLiveOpsController::LuckyWheelIntro() {
    return LiveOps::Run().intro;
}

// Picks at most one wheel and leaves it in LuckyWheelIntro, where WaitToShowIntro finds its name.
void EventLiveOpsController::InitPopupLuckyWheelIntroData(LiveEvents wheels) {
    constexpr std::int64_t kSecondsOfRest = 12 * 60 * 60;
    wheels.removeWhere([](const LiveEvent& wheel) { return !IsWorthTelling(wheel->EventName); });
    // Local wheels come first because false sorts before true, then the earlier start wins: a
    // local wheel from 500 precedes a server's from 100.
    std::ranges::stable_sort(wheels, {}, [](const LiveEvent& wheel) {
        return std::pair(!wheel->IsLocal, wheel->EventStartTimeStamp);
    });
    const auto named = [&](const std::string& name) {
        const Event* wheel = wheels.find([&](const LiveEvent& wheel) { return wheel->EventName == name; });
        return wheel ? *wheel : nullptr;
    };
    List<std::string> queue = split(kPopupQueue.Get(), '|', EmptyPieces::Drop);
    // Names whose wheels are over or no longer worth telling leave the queue here.
    queue.removeWhere([&](const std::string& name) { return !named(name); });
    // One newcomer per call goes to the front. With wheels A, B, C and the queue "B", A is put in
    // and gives "A|B", while C waits for a later call.
    if (const Event* fresh =
            wheels.find([&](const LiveEvent& wheel) { return !queue.contains(wheel->EventName); }))
        queue.insert(0, (*fresh)->EventName);
    if (queue.empty()) return;

    const LiveEvent next = named(queue.first());
    const auto data = GetEventLiveOpsSingleData(next->EventName).as<EventLiveOpsLuckyWheelData>();
    const std::int64_t now = RealTimeController::Instance()->RealTimestampSec();
    // Just the head of the queue is looked at, and the wheels behind it wait while it rests.
    // Returning here stores nothing, so a newcomer is found afresh next time.
    if (!data || data->NextPopupTimer >= now) return;
    data->NextPopupTimer = now + kSecondsOfRest;
    // The head moves to the end: "A|B" becomes "B|A".
    queue.removeAt(0);
    queue.add(next->EventName);
    kPopupQueue = join(queue, "|");  // also without its bundle: the others have their turn
    Save();
    const Handle<Bundle> bundle = DownloadManager::GetWWW(next->BundleIntro);
    if (!bundle) return;
    LuckyWheelIntro() = {next->EventName, bundle->load<PopUp_ELO_LuckyWheelIntroObject>("Data"),
                         bundle->load<PopUp_ELO_LuckyWheelIntroObjectPosition>("PositionData")};
}

Routine EventLiveOpsController::WaitToShowIntro() {
    co_await whileHolds(
        [] { return EventShortTimeController::IsInSpecialSpace() || !MapGreetings::HasRoom(); });
    // Tested after the wait, since a tutorial may have begun or the introduction been shown in the
    // meantime.
    if (!QuickTutorial::currentStream().empty() || PopUp_ELO_LuckyWheelIntro::IntroShowed()) co_return;
    // The exchange marks the request and tells whether one was already waiting, so several of
    // these routines push no more than one.
    if (std::exchange(LuckyWheelIntro().IsQueued, true)) co_return;
    MapGreetings::Take();
    // Runs both when the popup's turn comes and when the request is dropped. If either path left
    // the mark set, no introduction could be queued again.
    const auto leaveQueue = [] { LuckyWheelIntro().IsQueued = false; };
    const auto show = [leaveQueue](const PopupController::Values&) {
        constexpr float kSecondsToNext = 0.5f;
        leaveQueue();
        // The request may have waited behind other popups while the player won on the wheel or got
        // its skins, so the conditions are tested again. If they fail, the turn passes on after
        // half a second.
        if (!QuickTutorial::currentStream().empty() || !IsWorthTelling(LuckyWheelIntro().EventName))
            return PopupController::Instance()->Pop(kSecondsToNext);
        GUIManager::ShowView("Popup_ELO_LuckyWheelIntroView");
    };
    PopupController::PopupObject request;
    request.CallPopup = show;
    request.PopupName = POPUP_NAME::GENERAL;
    request.Dropped = leaveQueue;
    PopupController::Instance()->Push(std::move(request));
}

}  // namespace QProject
