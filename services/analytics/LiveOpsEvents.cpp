/*
 * Reports what players do in the limited-time events: lucky wheel, step-up purchase, wheel of
 * fortune, gacha box and exchange spin. Each report starts in OfEvent, which names it and attaches
 * the name of the event running at that moment, then gains its own parameters and is sent.
 * Entering mostly goes through TrackEnter, which adds mission range and session count; rewards,
 * quests and milestones carry their own details instead. Nothing is kept between calls, so a
 * tracker has to be called while its event is still the current one.
 */
#include "config/events/LiveOpsTables.h"
#include "engine/base/Json.h"
#include "engine/object/Describe.h"
#include "meta/liveops/ELO_StepUpPurchaseObject.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/liveops/LiveOpsConfig.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "services/analytics/AttributionEvent.h"

namespace QProject {

namespace {

// Starts a report with the current event's name under idKey. The key differs from feature to
// feature, but has to be the same for the reports of one feature, so that entering and rewards can
// be matched.
AttributionEvent OfEvent(std::string name, std::string idKey) {
    AttributionEvent event(std::move(name));
    event.Add(std::move(idKey), EventLiveOpsController::CurEventName());
    return event;
}

// For features whose entry needs nothing beyond the common parameters. The step-up event builds
// its own chain, as it also reports its form.
void TrackEnter(std::string name, std::string idKey) {
    OfEvent(std::move(name), std::move(idKey)).MissionRange().SessionCount().Send();
}

// Gives the form of the running step-up event as text. If there is no current configuration, or it
// has no purchase object yet, the answer is Form1, so the parameter is still sent.
std::string FormOfSteps() {
    const auto config = EventLiveOpsController::CurConfig<ELOConfigStepUpPurchase>();
    // The order matters: config is tested before its member is read.
    const bool isLoaded = config && config->ELO_StepUpPurchaseObject;
    return enumName(isLoaded ? config->ELO_StepUpPurchaseObject->Form : ELO_SUPForm::Form1);
}

}  // namespace

// --- Lucky wheel and steps --------------------------------------------------------------------------------

void AppsflyerEventTracking::TrackEnterEventSpin() {
    TrackEnter("af_enter_spin_event", "af_spin_event_id");
}

// The slot's ID tells which prize was won; the rarity goes out as the enum's name rather than its
// number.
void AppsflyerEventTracking::TrackGetRewardEventSpin(const ConfigELOLuckyWheelDetailRecord& slot) {
    OfEvent("af_spin_event_reward", "af_spin_event_id")
        .Add("af_spin_event_reward_id", slot.ID)
        .Add("af_spin_event_reward_rarity", enumName(slot.Rarity))
        .Send();
}

void AppsflyerEventTracking::TrackEnterEventSUP() {
    OfEvent("af_enter_stu_event", "af_stu_event_id")
        .MissionRange()
        .SessionCount()
        .Add("af_stu_event_form", FormOfSteps())
        .Send();
}

// Sends the form along with the step, by the same rule as on entering, so rewards can be split by
// form in the same way as entries.
void AppsflyerEventTracking::TrackGetRewardEventSUP(const ConfigELOStepUpPurchaseItemsRecord& step) {
    OfEvent("af_stu_event_reward", "af_stu_event_id")
        .Add("af_stu_event_form", FormOfSteps())
        .Add("af_stu_event_reward_id", step.ID)
        .Add("af_stu_event_reward_type", enumName(step.ELO_SUPItemType))
        .Send();
}

// --- Wheel of fortune -------------------------------------------------------------------------------------

void AppsflyerEventTracking::TrackEnterEventWheelOfFortune() {
    TrackEnter("af_enter_spin_f2_event", "af_spin_f2_id");
}

// Type and rarity arrive as finished texts and are passed on unchanged, so the caller decides
// their spelling in the reports.
void AppsflyerEventTracking::TrackGetSpinF2Reward(int spins, std::string_view type, std::string_view rarity,
                                                  int times, int amount) {
    OfEvent("af_spin_f2_reward", "af_spin_f2_id")
        .Add("af_num_of_spin", spins)
        .Add("af_spin_f2_reward_type", type)
        .Add("af_spin_f2_reward_rarity", rarity)
        .Add("af_spin_f2_reward_times", times)
        .Add("af_spin_f2_reward_amount", amount)
        .Send();
}

// Type, step and objective are plain numbers here; no names are looked up for them.
void AppsflyerEventTracking::TrackSpinF2Quest(int questType, int step, int objective) {
    OfEvent("af_spin_f2_quest", "af_spin_f2_id")
        .Add("af_spin_f2_quest_type", questType)
        .Add("af_spin_f2_quest_step", step)
        .Add("af_spin_f2_quest_objective", objective)
        .Send();
}

// --- Gacha box --------------------------------------------------------------------------------------------

void AppsflyerEventTracking::TrackEnterEventGachaBox() {
    TrackEnter("af_enter_gacha_event", "af_gacha_event_id");
}

// The price is reported as af_gacha_cost, beside the step it was paid for and the reward as text.
void AppsflyerEventTracking::TrackGetGachaBoxReward(int step, int price, std::string_view reward) {
    OfEvent("af_event_gacha_reward", "af_gacha_event_id")
        .Add("af_gacha_step", step)
        .Add("af_gacha_cost", price)
        .Add("af_gacha_reward", reward)
        .Send();
}

// --- Exchange spin ----------------------------------------------------------------------------------------

void AppsflyerEventTracking::TrackEnterEventExchangeSpin() {
    TrackEnter("af_enter_spin_f3_event", "af_spin_f3_id");
}

// Both numbers travel in a single parameter, as JSON text. Milestone 2 at 50 spins becomes an
// object with milestone_no 2 and milestone_spin_require 50.
void AppsflyerEventTracking::TrackClaimMilestoneEventExchangeSpin(int milestone, int spinsRequired) {
    const Json detail = Json().set("milestone_no", milestone).set("milestone_spin_require", spinsRequired);
    OfEvent("af_spin_f3_milestone", "af_spin_f3_id")
        .Add("af_spin_f3_milestone_detail", detail.write())
        .Send();
}

// The caller builds the list of rewards; here it is only written as text into one parameter.
void AppsflyerEventTracking::TrackSpinRewardEventExchangeSpin(int times, const Json& rewards) {
    OfEvent("af_spin_f3_reward", "af_spin_f3_id")
        .Add("af_spin_f3_spintype", times == 1 ? "1 TIME" : "10 TIMES")
        .Add("af_spin_f3_reward_detail", rewards.write())
        .Send();
}

// Describes one exchange as JSON text in a single parameter. Amount and cost are passed on as
// given and not multiplied by times, so the caller settles whether they stand for one exchange or
// for the sum.
void AppsflyerEventTracking::TrackExchangeRewardEventExchangeSpin(int slot, int times, ItemType reward,
                                                                  int amount, int cost) {
    const Json detail = Json()
                            .set("exchange_slot", slot)
                            .set("exchange_times", times)
                            .set("exchange_reward_type", enumName(reward))
                            .set("exchange_reward_amount", amount)
                            .set("exchange_reward_cost", cost);
    OfEvent("af_spin_f3_exchange", "af_spin_f3_id").Add("af_spin_f3_exchange_detail", detail.write()).Send();
}

}  // namespace QProject
