#include "core/definitions/VirtualCurrency.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/weapons/GunSystem.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "services/analytics/AttributionEvent.h"

namespace QProject {

void AppsflyerEventTracking::TrackEventLuckyWheel(std::string_view spinType, VirtualCurrency result,
                                                  int amount) {
    AttributionEvent("af_casino_spin")
        .Add("af_mission_id", QSystem::instance()->GetHighestMissionID())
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

void AppsflyerEventTracking::TrackEventSupplyBox(std::string_view appearance) {
    AttributionEvent("af_boost_ads_offer")
        .Add("af_mission_id", QSystem::instance()->GetHighestMissionID())
        .Add("af_session_count", User().session_Perday)
        .Add("af_playing_time", int(clock().runningSeconds()))
        .Add("af_current_gun_level", User().GunLevel())
        .Add("af_current_power", GunSystem::Instance()->GetTrackingFirePower())
        .Add("af_available_box", User().supplyBox_Count_PerDay)
        .Add("af_available_box_by", appearance)
        .Add("af_available_boost", User().BoosterManager.ToString())
        .Send();
}

}  // namespace QProject
