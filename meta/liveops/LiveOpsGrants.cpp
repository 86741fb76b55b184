// What the live events give: a step's content, and what the store has sold for them.

#include <algorithm>

#include "core/Query.h"
#include "core/system/QSystem.h"
#include "data/OneSave.h"
#include "data/Stored.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/ui/Box.h"
#include "meta/liveops/ELOWheelOfFortuneController.h"
#include "meta/liveops/EventLiveOpsIconController.h"
#include "meta/liveops/LiveOps.h"
#include "meta/liveops/exchange/ELOExchangeSpinController.h"
#include "meta/liveops/panels/LiveReward.h"
#include "meta/liveops/steps/ELO_StepUpPurchaseContent.h"
#include "meta/liveops/steps/ELO_StepUpPurchaseView.h"
#include "meta/shop/PaymentController.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace QProject {

namespace {

using StepUp = Shared<EventLiveOpsStepUpPurchaseData>;

/// An ad was watched for a step whose event wasn't loaded yet.
constexpr Stored<bool> kOwesWatchedStep{"elo_owes_watched_step"};

}  // namespace

void EventLiveOpsController::GetLuckyWheelReward(const ConfigELOLuckyWheelDetailRecord& slot) {
    const auto wheel = CurData<EventLiveOpsLuckyWheelData>();
    if (!wheel || wheel->ListIDCollected.contains(slot.ID)) return;
    AppsflyerEventTracking::TrackGetRewardEventSpin(slot);
    wheel->ListIDCollected.add(slot.ID);
    Save();
}

// --- Steps ------------------------------------------------------------------------------------------------

bool EventLiveOpsController::GetStepUpPurchaseReward(int step, const Vector3& from) {
    const auto config = CurConfig<ELOConfigStepUpPurchase>();
    const StepUp data = CurData<EventLiveOpsStepUpPurchaseData>();
    if (!config || !data) return false;
    const OneSave oneSave;
    for (const auto& row : config->ConfigELOStepUpPurchaseItemDetail->GetConfigById(step))
        LiveReward::Of(*data, row->Type, row->Val, row->Amount).Grant(from);
    if (!data->ListIDCollected.contains(step)) {
        if (const auto item = config->ConfigELOStepUpPurchaseItems->GetConfigById(step))
            AppsflyerEventTracking::TrackGetRewardEventSUP(*item);
        data->ListIDCollected.add(step);
    }
    Save();
    if (const auto screen = ELO_StepUpPurchaseView::Instance()) screen->Refresh();
    return true;
}

void EventLiveOpsController::OnStartWatchAds(int step) {
    const StepUp data = CurData<EventLiveOpsStepUpPurchaseData>();
    if (!data) return;
    data->IDRewardAds = step;
    RememberDebts();
    Save();
}

/// The step stays due until it could be given.
void EventLiveOpsController::OnEndWatchAds() {
    const StepUp data = CurData<EventLiveOpsStepUpPurchaseData>();
    if (!data || data->IDRewardAds == -1) return;
    const OneSave oneSave;
    const int step = std::exchange(data->IDRewardAds, -1);
    if (GetStepUpPurchaseReward(step, StepPosition(step))) return;
    data->IDRewardAds = step;
    kOwesWatchedStep = true;
    Save();
}

/// Also for ads of the last run; their events may still be loading, and are then paid once they are there.
void EventLiveOpsController::ReclaimWatchAds() {
    const OneSave oneSave;
    bool isOwing = !initData();
    for (const auto& data : eventLiveOpsData()) {
        const StepUp steps = data.as<EventLiveOpsStepUpPurchaseData>();
        if (!steps || steps->IDRewardAds == -1) continue;
        CurEventName() = steps->EventName;
        const int step = std::exchange(steps->IDRewardAds, -1);
        const auto bar = TopPersistentHUD::Instance();
        if (GetStepUpPurchaseReward(step, bar ? bar->object().position() : Vector3())) continue;
        steps->IDRewardAds = step;
        isOwing = true;
    }
    kOwesWatchedStep = isOwing;
    Save();
}

void EventLiveOpsController::SettleDebts() {
    if (kOwesWatchedStep) ReclaimWatchAds();
    ELOExchangeSpinController::SettleEndedEvents();
    PaymentController::GrantOpenReceipts();
}

/// Of its card, while that is on the screen.
Vector3 EventLiveOpsController::StepPosition(int step) {
    const auto screen = ELO_StepUpPurchaseView::Instance();
    if (screen && step >= 0 && step < screen->ListELO_StepUpPurchaseContent.size())
        return screen->ListELO_StepUpPurchaseContent[step]->object().position();
    const Handle<EventLiveOpsIconController> icon = EventIcon();
    return icon ? icon->object().position() : Vector3();
}

// --- Purchases in the store -------------------------------------------------------------------------------

bool EventLiveOpsController::ClaimIAP(std::string_view sku) {
    if (!initData()) LoadData();
    const std::string before = CurEventName();
    // The player may be in another event by now, or back in a save from before he opened any.
    List<std::string> events = {before, PendingPurchase()};
    for (const auto& data : eventLiveOpsData()) events.add(data->EventName);
    const bool isGranted = std::ranges::any_of(events, [&](const std::string& event) {
        CurEventName() = event;
        return GrantProduct(sku);
    });
    // The receipt stays open until the events are loaded.
    if (!isGranted && before.empty() && PendingPurchase().empty())
        log::warning("Claim IAP Step Up Purchase CurEventName null or empty");
    CurEventName() = before;
    return isGranted;
}

/// By the current event, when it sells the product.
bool EventLiveOpsController::GrantProduct(std::string_view sku) {
    if (CurConfig<ELOConfigWheelOfFortune>()) return ELOWheelOfFortuneController::PurchaseTicketPack(sku);
    const auto config = CurConfig<ELOConfigStepUpPurchase>();
    const auto step = config ? config->ConfigELOStepUpPurchaseItems->GetConfigBySKU(sku) : nullptr;
    if (!step) return false;
    log::info(format("Claim IAP Step Up Purchase {0}", sku));
    return GetStepUpPurchaseReward(step->ID, StepPosition(step->ID));
}

}  // namespace QProject
