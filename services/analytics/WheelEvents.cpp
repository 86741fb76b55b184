/*
 * Reports what the player does at the lucky wheel and in the golden fortune event. The lucky wheel
 * builds its event in full on the spot, while the two fortune events start from a common base with
 * the player's lobby data, session count and playing time. Balances and levels are read at the
 * moment of the call, so the place of the call in the spin decides what they show.
 */
#include "config/events/ShortTimeEventTables.h"
#include "core/definitions/VirtualCurrency.h"
#include "core/system/QSystem.h"
#include "data/MissionList.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/weapons/GunSystem.h"
#include "engine/base/Numbers.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"
#include "meta/events/fortune/GoldenFortuneManager.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "services/analytics/AttributionEvent.h"
#include "services/analytics/TrackingRecords.h"

namespace QProject {

void AppsflyerEventTracking::TrackEventLuckyWheel(std::string_view spinType, VirtualCurrency result,
                                                  int amount) {
    // Cash and gold are the balances at this moment; whether they include the cost and the prize
    // depends on what was booked before the call.
    AttributionEvent("af_casino_spin")
        .Add("af_mission_id", QSystem::instance()->missions.GetHighestMissionID())
        .Add("af_casino_spin_type", spinType)
        .Add("af_casino_resource", amount)
        .Add("af_current_power", GunSystem::Instance()->GetTrackingFirePower())
        .Add("af_current_gun_level", User().GunLevel())
        .Add("af_cash_remain", User().GameMoney())
        .Add("af_gold_remain", User().payMoney)
        .Add("af_spin_result_type", enumName(result))
        .Add("af_spin_result_amount", amount)
        .Send();
}

namespace {

/// These two round the time that others cut.
AttributionEvent OfFortune(std::string name) {
    // The event comes back unsent: the caller adds its own fields and must call Send, or nothing
    // is reported. The time is rounded to the nearest whole number with halves going to the even
    // one, so 2.5 gives 2, 3.5 gives 4 and 3.7 gives 4.
    AttributionEvent event(std::move(name));
    event.AddRecord("af_user_info", UserInfoTracking::InLobby()).SessionCount();
    event.PlayingTime(roundEven(clock().realTime()));
    return event;
}

}  // namespace

void AppsflyerEventTracking::TrackEnterGoldenFortune() {
    OfFortune("af_event_lucky_wheel_engage").Send();
}

void AppsflyerEventTracking::TrackGetRewardGoldenFortune(const ConfigGoldenFortuneDetailRecord& slot,
                                                         const ConfigGoldenFortunePriceRecord& price) {
    // The gold is read here, so the price must have been taken before this call for the field to
    // hold what its name says. Turns are sent one above the price record's ID: ID 0 is turn 1.
    OfFortune("af_event_lucky_wheel_spin")
        .Add("af_gold_remain_after_spin", User().payMoney)
        .Add("af_set_id", GoldenFortuneManager::CurrentData().ID)
        .Add("af_turn", price.ID + 1)
        .Add("af_turn_price", price.Price)
        .Add("af_reward_slot_id", slot.ID)
        .AddRecord("af_reward_info", GoldenFortuneRewardTracking{slot.strType, slot.Val, slot.Amount})
        .Send();
}

}  // namespace QProject
