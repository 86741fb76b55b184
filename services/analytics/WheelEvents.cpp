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

}  // namespace QProject
