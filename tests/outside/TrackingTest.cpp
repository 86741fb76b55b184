/*
 * Runs the analytics trackers inside a started game and checks the exact names, fields and texts
 * of what they send. A tracker is called or a game state changed, and the result is read back
 * through LastEvent or Calls, which show the outgoing traffic. Records that have to outlast a run
 * or a batch sit in PlayerPrefs, so several tests read or plant those keys themselves. Time is
 * moved by Wait, by the clock's time scale or by shifting stored times, and Start() comes before
 * any tracking call.
 */
#include "config/missions/ConfigBattle.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/ServiceHooks.h"
#include "data/economy/Money.h"
#include "engine/services/Attribution.h"
#include "engine/web/Web.h"
#include "flow/battle/BattleReport.h"
#include "meta/events/EventStatics.h"
#include "services/analytics/AppsFlyerManager.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "services/analytics/TrackingManager.h"
#include "services/analytics/TrackingRecords.h"
#include "services/analytics/TrackingSessionClient.h"
#include "services/analytics/UAConversionDataMng.h"
#include "services/social/FacebookEventManager.h"
#include "tests/outside/Outside.h"

namespace QProject {
namespace {

using Tracking = Outside;

TEST_F(Tracking, battleEventsHaveTheirKeysInOrder) {
    Start();
    Game().state.curBattleIDSelect = 1;
    BattleReport battle = BattleReport::Gather();
    // The duration is rounded to whole seconds and grouped by thousands, so 1234.6 becomes "1,235"
    // below.
    battle.duration = 1234.6f;
    battle.difficulty = 3;
    battle.rankLevel = -3;
    battle.loadingTime = 1.5;
    AppsflyerEventTracking::TrackEventMissionComplete(battle);
    const Json event = LastEvent("af_mission_complete");
    // The keys are joined in their order, so a missing, renamed or moved one fails. Taking out
    // "af_" everywhere only shortens the expected text.
    EXPECT_EQ(
        replaceAll(join(event.members().keys(), " "), "af_", ""),
        "mission_info gun_info user_info fps local_time playing_time session_count retry_time card_info "
        "loading_time total_cash_earn total_gold_earn total_cash_spend total_gold_spend free_mem "
        "device_profile init_cash changegun_count power_ratio booster consumable dmg_tracking revive "
        "angerboost biasHP_increase ab_test_info app_version device_model cnd_version");
    EXPECT_EQ(event["af_mission_info"].asText(),
              R"({"af_mission_id":1,"af_mission_type":"MAIN","rovivu_kill":0,"headshot_count":0,)"
              R"("headshot_rate":"0","accuracy":"0","duration":"1,235","battleDiff":"Hard"})");
    // The report was given a rank of -3, and a negative rank goes out as "0".
    EXPECT_EQ(Json::parse(event["af_user_info"].asText())["current_rank_level"].asText(), "0");
    EXPECT_EQ(event["af_loading_time"].asText(), "1.50");

    // The same report under number 2 lacks af_init_cash, while the one for battle 1 above carried
    // it.
    battle.battle = 2;
    AppsflyerEventTracking::TrackEventMissionComplete(battle);
    EXPECT_TRUE(LastEvent("af_mission_complete")["af_init_cash"].isAbsent());

    battle.battle = 9;  // not the one that is selected
    // The power is four times what battle 9 suggests. A ratio of "4" shows that the config is
    // looked up by the report's own battle and not by the selected one, which is still 1.
    battle.power = 4 * Game().GetConfigByID(9)->suggestGunPower;
    AppsflyerEventTracking::TrackEventMissionComplete(battle);
    EXPECT_EQ(LastEvent("af_mission_complete")["af_power_ratio"].asText(), "4");

    AppsflyerEventTracking::TrackStuckRovivu(battle, {7, 2, {1.5f, 2.5f, 3.5f}});
    EXPECT_EQ(LastEvent("af_mision_stuck_info")["af_rovivu_stuck_info"].asText(),
              R"({"IdRovivu":7,"RovivuSpawnPoint":2,"CurPosition":{"x":1.5,"y":2.5,"z":3.5}})");
}

TEST_F(Tracking, aLoadingThatNeverEndedIsReportedOnceByTheNextRun) {
    Start();
    AppsflyerEventTracking::TrackEventLoadingStart(4, MissionType::FarmMode, "START BATTLE");
    // The record of the started loading is carried over by hand: copied here and written back by
    // the beforeScene hook, so that the second Start() meets a loading that was begun and never
    // ended.
    const std::string left = PlayerPrefs::GetString("start_loading_info");
    beforeScene = [&] { PlayerPrefs::SetString("start_loading_info", left); };
    Start();
    // Only the beginning of the event is compared, which leaves the fields after the state free.
    // FarmMode is written as "HIJACK" and the number 4 as a text.
    EXPECT_TRUE(
        LastEvent("af_loading_end")
            .write()
            .starts_with(
                R"({"af_mission_id":"4","af_mission_type":"HIJACK","af_loading_end_type":"START BATTLE",)"
                R"("af_loading_end_state":"FAIL")"));
    // The record is gone once it has been reported, otherwise each later run would report the same
    // failure again.
    EXPECT_FALSE(PlayerPrefs::HasKey("start_loading_info"));
}

TEST_F(Tracking, aDownloadTellsItsWholeLength) {
    Start();
    AppsflyerEventTracking::TrackEventDownloadStart(12, 0, "EVENT");
    Wait(75.5f);
    // The first end reports 75, as the half second of 75.5 is dropped. The second has no start of
    // its own, since the first end used it up, and so reports 0.
    for (const char* seconds : {"75", "0"}) {
        AppsflyerEventTracking::TrackEventDownloadEnd(12, 0, "EVENT", "3 MB");
        EXPECT_EQ(LastEvent("af_download_end")["af_dowload_time"].asText(), seconds);
    }
    EXPECT_EQ(LastEvent("af_download_end")["af_mission_id"].asText(), "-1");
}

TEST_F(Tracking, queuedEventsLeaveOneASecondAndNotDuringAPause) {
    Start();
    // Both events are queued with an outdated app_version. Sending puts the running version in its
    // place, while the entry still waiting keeps "old".
    for (const char* name : {"a", "b"}) AppsFlyerManager::cacheRichEvent(name, {{"app_version", "old"}});
    // Two frames are enough for the first event but far less than the second that must pass before
    // the next, so "b" is still stored.
    session->frames(2);
    EXPECT_EQ(LastEvent("a")["app_version"].asText(), "1.0.0");
    EXPECT_EQ(PlayerPrefs::GetString("appsflyer_cached_events"),
              R"([{"Item1":"b","Item2":{"app_version":"old"}}])");
    // With the time scale at 0 the gap between two events doesn't run down, so three seconds of
    // waiting leave "b" in the queue. Once the scale is 1 again, 1.1 seconds are just over the
    // gap.
    clock().setTimeScale(0);
    Wait(3);
    EXPECT_EQ(AppsFlyerManager::CachedEvents().size(), 1);
    clock().setTimeScale(1);
    Wait(1.1f);
    EXPECT_EQ(PlayerPrefs::GetString("appsflyer_cached_events"), "[]");
}

TEST_F(Tracking, conversionDataIsSummedUpAndKeptOnlyWithACampaign) {
    Start();
    // The rows differ in what is missing: text that isn't JSON gives "n/a", an organic user has -1
    // for a campaign, and a non-organic one without a campaign gets "nil".
    for (const auto& [told, summary] :
         {std::pair{"garbage", "n/a"},
          {R"({"af_status":"Organic"})", "organic-user;-1"},
          {R"({"af_status":"Non-organic"})", "non-organic-user;nil"},
          {R"({"af_status":"Non-organic","campaign_id":123})", "non-organic-user;123"}}) {
        services().attribution->converted.raise(told);
        EXPECT_EQ(LastEvent("fba_appsflyer_conversion_data", "analytics")["fba_ua_rawdata"].asText(),
                  summary);
    }
    UAConversionDataMng& conversion = UAConversionDataMng::Instance();
    // A media source alone doesn't mark the user, because the campaign is null.
    conversion.Callback4ConversionData(Json::parse(R"({"mediasource":"net","campaign":null})"));
    EXPECT_FALSE(conversion.IsAppsflyerMarkedUser());
    conversion.Callback4ConversionData(
        Json::parse(R"({"mediasource":"net","campaign":"9","afcostvalue":"2"})"));
    // The campaign from the server came first, so this later one from the SDK changes nothing: the
    // summary keeps "net" and 9, with the cost value 2 as cpi and an empty site.
    conversion.CheckingAppsflyerConversionDataBySDKCallback({"other", "10", "", ""});
    EXPECT_EQ(conversion.debug_SignalFromServer, "msource:net;campaign:9;site:;cpi:2");
    EXPECT_EQ(Calls("analytics.setProperty target_user ").last(), "non-organic");
}

TEST_F(Tracking, theServerIsAskedForTheCampaignUntilItIsKnown) {
    profile.device.userId = "this device";
    Start();
    int requests = 0;
    // The first reply is empty and the second names the campaign, so the loop sees "", "9" and
    // "9". Its third call finds the campaign known and sends nothing, which leaves the count at 2.
    web().setStandIn("campaigns.invalid", [&](const WebRequest& request) {
        EXPECT_EQ(Json::parse(request.body)["appsflyer_id"].asText(), "this device");
        return LocalReply{200, ++requests == 1 ? "{}" : R"({"mediasource":"net","campaign":"9"})"};
    });
    EventStatics::Servers() = {"campaigns.invalid", "80", "", ""};
    for (const char* campaign : {"", "9", "9"}) {
        Game().services.CheckingAppsflyerConversionData();
        Wait(4);
        EXPECT_EQ(User().appsflyerCampaignID, campaign);
    }
    EXPECT_EQ(requests, 2);
}

TEST_F(Tracking, spendingTellsWhatIsLeftAndTheLevelThatIsPaidFor) {
    Start();
    EXPECT_EQ(Calls("analytics.setProperty user_type ").last(), "free");
    EXPECT_TRUE(Calls("analytics.setProperty last_purchased_days").empty());
    User().payMoney = 1200;
    User().gameMoney = 53500;
    // Guns stored with the value 3 are reported as level 4, the level that the money is spent on.
    for (auto& gun : User().inventory) gun.value = 3;
    // The change is negative, but the event gives the amount as 500. The resources are those after
    // the payment: 53500 - 500 = 53000 cash.
    Game().money.AddGameMoney(-500, TradeFeature::UpgradeWeapon);
    const Json event = LastEvent("spend_virtual_currency", "analytics");
    EXPECT_EQ(event["value"].asInteger(), 500);
    EXPECT_EQ(event["current_resource"].asText(), R"({"gold":"1200", "cash":"53000", "diamond":"0"})");
    EXPECT_EQ(Json::parse(event["gun_information"].asText())["gun_level"].asInteger(), 4);
}

TEST_F(Tracking, adRevenueIsAddedUpUntilItIsWorthAReport) {
    Start();
    EXPECT_EQ(Calls("friends.event Start game 1").size(), 1);
    // The "0" and the unreadable "much" add nothing, so the sum is 0.0625 + 0.0625 = 0.125. These
    // fractions are exact in binary, which lets the test compare texts.
    for (const char* revenue : {"0.0625", "0", "much", "0.0625"})
        FacebookEventManager::LogPurchase(revenue, "USD", "unit", true);
    EXPECT_EQ(PlayerPrefs::GetString("_adrevsumvalue"), "0.125");
    // This brings the sum to 0.25, which is enough: one purchase goes out for the whole of it, and
    // the stored sum is removed so that it can't be reported twice.
    FacebookEventManager::LogPurchase("0.125", "USD", "unit", true);
    ASSERT_EQ(Calls("friends.purchase ").size(), 1);
    EXPECT_EQ(Calls("friends.purchase 0.25 USD").size(), 1);
    EXPECT_FALSE(PlayerPrefs::HasKey("_adrevsumvalue"));
}

TEST_F(Tracking, aSessionEndsAfterMoreThanHalfAnHourAway) {
    Start();
    TrackingSessionClient& sessions = *world().first<TrackingSessionClient>();
    const int first = sessions.countNumSession();
    // Exactly 1800 seconds away still belong to the old session, and 1801 begin a new one.
    for (const auto& [away, more] : {std::pair{1800, 0}, {1801, 1}}) {
        sessions.applicationPaused(true);
        // Both stored times are moved back between the pause and the return, so the return sees an
        // absence of that length without any waiting.
        User().session_TimeLastOff -= away;
        User().session_TimeStart -= away;
        sessions.applicationPaused(false);
        EXPECT_EQ(sessions.countNumSession(), first + more);
    }
    EXPECT_EQ(sessions.timeStartSession(), sessions.curTime());
}

}  // namespace
}  // namespace QProject
