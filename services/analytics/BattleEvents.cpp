/*
 * Reports to the attribution service how missions and raid bosses begin and end, which zombies are
 * stuck, and what happens to cards and skins. A battle's sender wraps its BattleReport in a
 * BattleAttribution, calls the groups of keys it wants and ends with Send. Some groups read the
 * report, others take live values from the user's data, the gun system or the device at the moment
 * of the call. Card events start from CardEvent instead.
 */
#include "battle/items/BattleItemManager.h"
#include "battle/player/PlayerController.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/progression/ConfigRankUp.h"
#include "core/CDebug.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/device/OptimizeController.h"
#include "core/system/SystemState.h"
#include "data/MissionList.h"
#include "data/Player.h"
#include "data/SuggestedPower.h"
#include "data/UserData.h"
#include "data/weapons/GunSystem.h"
#include "engine/base/Numbers.h"
#include "flow/battle/BattleReport.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "services/analytics/AttributionEvent.h"
#include "services/analytics/TrackingRecords.h"

namespace QProject {

namespace {

/// An event about a battle: the groups of keys that several of them share.
class BattleAttribution : public AttributionEvent {
public:
    // The groups answer BattleAttribution, but the inherited Add, SessionCount, MissionRange and
    // time calls answer the base type. After one of those a chain can't reach the groups any more,
    // which is why the senders below start again from event.
    BattleAttribution(std::string name, const BattleReport& battle)
        : AttributionEvent(std::move(name)), battle(battle) {}

    BattleAttribution& Mission() { return Record<MissionInfoTracking>("af_mission_info"); }
    BattleAttribution& Boss() { return Record<BossInfoTracking>("af_boss_info"); }
    BattleAttribution& Player() { return Record<UserInfoTracking>("af_user_info"); }
    BattleAttribution& Guns() { return Record<GunInfoTracking>("af_gun_info"); }
    BattleAttribution& Rovivus() { return Record<RovivuInfoTracking>("af_rovivu_info"); }
    BattleAttribution& FrameRate() { return Record<FPSInfoTracking>("af_fps"); }

    BattleAttribution& Cards() {
        AddRecord("af_card_info", CardInfoTracking::Active());
        return *this;
    }
    BattleAttribution& Loading() {
        LoadingTime(battle.loadingTime);
        return *this;
    }
    /// When a battle begins, or a raid ends.
    BattleAttribution& Moment() {
        SessionCount().LocalTime().PlayingTime();
        return *this;
    }
    /// When a mission ends, and at which try.
    BattleAttribution& Attempt() {
        LocalTime().PlayingTime().SessionCount().Add("af_retry_time", User().retryTime);
        return *this;
    }
    BattleAttribution& Totals() {
        Add("af_total_cash_earn", User().totalCashEarn).Add("af_total_gold_earn", User().totalGoldEarn);
        Add("af_total_cash_spend", User().totalCashSpend).Add("af_total_gold_spend", User().totalGoldSpend);
        return *this;
    }
    BattleAttribution& Memory() {
        // Divides by 1,048,576, so a reading of 314,572,800 goes out as 300.
        constexpr int kMebibyte = 1 << 20;
        Add("af_free_mem", QSystem::GetFreeMemory() / kMebibyte);
        return *this;
    }
    BattleAttribution& Profile() {
        // The controller may be absent; the key is then still sent, with an empty text.
        const Handle<OptimizeController> optimize = OptimizeController::Instance();
        Add("af_device_profile", optimize ? optimize->GetStructTrackingPerformance() : "");
        return *this;
    }
    BattleAttribution& GunChanges() {
        Add("af_changegun_count", battle.gunChanges);
        return *this;
    }
    /// What the player has gone into it with. The map may have moved on to the next battle by now.
    BattleAttribution& Strength() {
        const Shared<BattleConfig> row = QSystem::instance()->GetConfigByID(battle.battle);
        // Without a row, or with nothing asked, the ratio is 0, which also avoids dividing by
        // zero. A power of 900 against 1200 asked gives 0.75.
        const double asked = row ? SuggestedPower(*row) : 0;  // a raid asks for none
        Add("af_power_ratio", asked > 0 ? battle.power / asked : 0);
        Add("af_booster", battle.boostsUsed).Add("af_consumable", battle.consumablesUsed);
        return *this;
    }
    /// What has dealt the damage, and what has helped.
    BattleAttribution& Course() {
        const std::string damage = DamageInfoTracking::Of(battle).ToString();
        CDebug::LogW("af_dmg_tracking:" + damage);
        // Without a player object the revives go out as 0.
        const Handle<PlayerController> player = QSystem::instance()->state.player;
        Add("af_dmg_tracking", damage).Add("af_revive", player ? player->NumOfRevive : 0);
        Add("af_angerboost", battle.angerRate);
        return *this;
    }
    /// Zombies are tougher for a player who is too weak.
    BattleAttribution& HealthBias() {
        const double rate =
            GunSystem::Instance()->GetFirePowerUI() / QSystem::instance()->missions.GetCurrentPowerSuggest();
        const auto table = ConfigManager::instance().ConfigLimitWinRate();
        // The table is asked with the power rate and the battle's number, and its answer is sent
        // as a percentage: 0.25 becomes 25.
        Add("af_biasHP_increase", table->GetBiasHPIncreaseByPowerRate(float(rate), battle.battle) * 100);
        return *this;
    }

private:
    // Tracking appears in no parameter, so the caller must name it. It needs a static Of that
    // takes the report; AddRecord writes the result as JSON.
    template <class Tracking>
    BattleAttribution& Record(std::string key) {
        AddRecord(std::move(key), Tracking::Of(battle));
        return *this;
    }

    // Only borrowed: the report must outlive the event. The senders keep to this by sending before
    // they return.
    const BattleReport& battle;
};

// Answers the event unsent and by value, so that each caller can add its own keys before Send.
AttributionEvent CardEvent(std::string name) {
    AttributionEvent event(std::move(name));
    event.AddRecord("af_user_info", UserInfoTracking::InLobby()).SessionCount().MissionRange();
    event.AddRecord("af_card_info", CardInfoTracking::Active());
    return event;
}

}  // namespace

// --- Missions ---------------------------------------------------------------------------------------------

void AppsflyerEventTracking::TrackEventMissionStart(const BattleReport& battle) {
    // Send has to stand last: it hands over the keys gathered so far, and a group called after it
    // would not reach the service.
    BattleAttribution event("af_mission_start", battle);
    event.Mission().Moment().Player().Cards().Loading();
    event.Totals().Memory().Profile().Strength().HealthBias().Send();
}

void AppsflyerEventTracking::TrackEventMissionComplete(const BattleReport& battle) {
    BattleAttribution event("af_mission_complete", battle);
    event.Mission().Guns().Player().FrameRate().Attempt().Cards().Loading().Totals().Memory().Profile();
    // The starting money goes only with battle 1 or a lower number; from battle 2 on the key is
    // absent, not 0.
    if (battle.battle <= 1) event.Add("af_init_cash", DataPlayerDefault::Default_GameMoney);
    event.GunChanges().Strength().Course().HealthBias().Send();
}

void AppsflyerEventTracking::TrackEventMissionFail(const BattleReport& battle, int failReason) {
    BattleAttribution event("af_mission_fail", battle);
    event.Mission().Guns().Player().Rovivus().FrameRate().Add("af_mission_fail_reason", failReason);
    event.Attempt().Cards().Loading().Totals().Memory().Profile();
    event.GunChanges().Strength().Add("af_rovivu_in_attack", battle.attackers);
    event.Course().HealthBias().Send();
}

// Carries no loading time, unlike the complete and fail events, but adds the result of the last
// mission played, read from the user's data at the time of the call.
void AppsflyerEventTracking::TrackEventMissionAbandon(const BattleReport& battle) {
    BattleAttribution event("af_mission_abandon", battle);
    event.Mission().Guns().Player().Rovivus().FrameRate().Attempt().Cards();
    event.Totals().Add("af_last_mission_result", User().lastPlayedMissionResult);
    event.Memory().Profile().GunChanges().Strength().Course().HealthBias().Send();
}

void AppsflyerEventTracking::TrackStuckRovivu(const BattleReport& battle,
                                              const RovivuStuckInfoTracking& zombie) {
    BattleAttribution event("af_mision_stuck_info", battle);
    // Sends the bare battle number where the mission events send the whole mission record.
    event.Add("af_current_mission_id", battle.battle).SessionCount();
    event.Player().Guns().Add("af_rovivu_stuck_info", zombie.ToString());
    event.Rovivus().Cards().Send();
}

// --- Raid bosses ------------------------------------------------------------------------------------------

void AppsflyerEventTracking::TrackEventBossStart(const BattleReport& battle) {
    BattleAttribution event("af_boss_start", battle);
    event.Mission().Moment().Player().Boss().Cards().MissionRange();
    event.Loading().Totals().Memory().Send();
}

void AppsflyerEventTracking::TrackEventBossEnd(const BattleReport& battle) {
    BattleAttribution event("af_boss_end", battle);
    // Uses Moment rather than Attempt, so the end of a raid carries no count of tries.
    event.Guns().Player().Moment().Boss().Cards().MissionRange();
    event.Loading().Totals().Memory().Send();
}

void AppsflyerEventTracking::TrackEventBossAbandon(const BattleReport& battle) {
    BattleAttribution event("af_boss_abandon", battle);
    event.Guns().Player().Moment().Boss().Cards().MissionRange();
    event.FrameRate().Totals().Memory().Send();
}

// --- Cards and skins --------------------------------------------------------------------------------------

void AppsflyerEventTracking::TrackCardEarn(std::string_view earned, const BoxInfoTracking& box) {
    // The event from CardEvent is a temporary that lives until the end of the statement, so the
    // whole chain up to Send can work on it.
    CardEvent("af_card_earn").Add("af_card_earn", earned).AddRecord("af_box_info", box).Send();
}

void AppsflyerEventTracking::TrackCardSpend(std::string_view spent) {
    CardEvent("af_card_spend").Add("af_card_spend", spent).Send();
}

void AppsflyerEventTracking::TrackEventSkinCollection(const SkinCollectionTracking& collection) {
    AttributionEvent event("af_skin_collection_details");
    event.MissionRange()
        .SessionCount()
        .LocalTime()
        .PlayingTime()
        .AddRecord("af_collection_info", collection)
        .Send();
}

}  // namespace QProject
