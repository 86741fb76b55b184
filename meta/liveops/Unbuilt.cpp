// What the controller's header promises and nobody has written yet.
#include "engine/base/Log.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/liveops/LiveOpsConfig.h"

namespace QProject {

namespace {
// What the working accessors below hand out by reference, kept in the session state. A caller that
// writes through a non-const reference changes it for later callers as well.
struct LiveOps {
    int missionUnlock = 32;
    std::string curEventName;
    EventLiveOpsController::Events running;
    List<Shared<EventLiveOpsSingleData>> data;
    List<std::string> exclusiveSkins;
};
}  // namespace

// Defines a member that passes its own name to UNBUILT and then runs the given answer. #Call turns
// the whole signature into text, parameters included. Void members leave the answer empty, but the
// comma before it has to stay.
#define LIVE(Result, Call, answer)                \
    Result EventLiveOpsController::Call {         \
        UNBUILT("EventLiveOpsController." #Call); \
        answer;                                   \
    }
// The result type is spelled with its class because it stands ahead of the qualified member name,
// outside the class scope.
LIVE(EventLiveOpsController::MyState, CurMyState(), return {})
int& EventLiveOpsController::MissionUnlock() {
    return sessionState<LiveOps>().missionUnlock;
}
LIVE(std::int64_t, Remainingtime(), return 0)
LIVE(bool, IsUnlocked(), return false)
LIVE(void, FetchEvent(), )
LIVE(void, OnEventIconClick(), )
LIVE(std::string, OnCheatTime(), return {})
std::string& EventLiveOpsController::CurEventName() {
    return sessionState<LiveOps>().curEventName;
}
const EventLiveOpsController::Events& EventLiveOpsController::ListEventLiveOpsActivated() {
    return sessionState<LiveOps>().running;
}
// Hands out the same list as ListEventLiveOpsActivated, so a caller can't take its entries for
// lucky wheels without looking.
const EventLiveOpsController::Events& EventLiveOpsController::ListEventLuckyWheelActivated() {
    return sessionState<LiveOps>().running;
}
// An empty record makes IsEventOver answer true.
LIVE(Shared<ConfigEventLiveOpsRecord>, GetCurConfigEventLiveOpsRecord(), return {})
LIVE(Shared<ConfigEventLiveOpsRecord>, GetActivatedConfigEventLiveOpsRecord(EventID), return {})
LIVE(Handle<Sprite>, GetSpriteRGBA(std::string_view), return {})
LIVE(Shared<ELOConfig>, GetELOConfig(std::string_view), return {})
List<Shared<EventLiveOpsSingleData>>& EventLiveOpsController::eventLiveOpsData() {
    return sessionState<LiveOps>().data;
}
// An empty result makes the answer handler of AskToSpendGold return without saving.
LIVE(Shared<EventLiveOpsSingleData>, GetEventLiveOpsSingleData(std::string_view), return {})
LIVE(List<Shared<EventLiveOpsSingleData>>, GetEventLiveOpsSingleDataByEventType(EventID), return {})
LIVE(bool, initData(), return false)
LIVE(void, LoadData(), )
LIVE(void, Save(), )
LIVE(std::string, PendingPurchase(), return {})
LIVE(void, SetPendingPurchase(const std::string&), )
List<std::string>& EventLiveOpsController::ExclusiveSkins() {
    return sessionState<LiveOps>().exclusiveSkins;
}
// Inside the body the enum needs no class name, as class scope applies there.
LIVE(EventLiveOpsController::LuckyWheelRewardState, GetLuckyWheelRewardState(std::string_view),
     return LuckyWheelRewardState::NextLuckyWheel)
LIVE(void, GetStepUpPurchaseReward(int, const Vector3&), )
LIVE(void, OnStartWatchAds(int), )
LIVE(void, OnEndWatchAds(), )
LIVE(void, ReclaimWatchAds(), )
LIVE(bool, ClaimIAP(std::string_view), return false)

}  // namespace QProject
