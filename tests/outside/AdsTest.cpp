#include "battle/items/BattleItemManager.h"
#include "battle/items/FreeBoostCountdown.h"
#include "config/ConfigManager.h"
#include "config/ads/ConfigSponsorTV.h"
#include "config/rewards/ConfigGiftReward.h"
#include "core/util/QUtil.h"
#include "engine/object/ClassInfo.h"
#include "engine/services/Adverts.h"
#include "flow/battle/RaidBossManager_QV2.h"
#include "flow/farm/PopUpSweep.h"
#include "flow/map/ControlMapView.h"
#include "flow/raid/RaidBoss_QV2_View.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/quests/DailyQuestManager.h"
#include "meta/quests/screen/DailyQuestPanel.h"
#include "meta/supply/SupplyBox.h"
#include "services/StandInScreens.h"
#include "services/ads/AdsCallbacks.h"
#include "services/ads/AdsRemoteConfig.h"
#include "services/ads/AdsRule.h"
#include "services/ads/AdsSegment.h"
#include "tests/core/GameSystem.h"
#include "tests/outside/Outside.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {
namespace {

/// A service whose notices the test raises itself.
struct ScriptedAdverts : Adverts {
    // Loads are only counted; as isLoaded answers true throughout, the count is the one trace of a
    // request for another ad.
    void load(const std::string&) override { ++loads; }
    bool isLoaded(const std::string&) const override { return true; }
    void show(const std::string&, const std::string&) override {}
    int loads = 0;
};

class Ads : public Outside {
protected:
    static constexpr SEGMENT_ID kPlace = SEGMENT_ID::free_boost_missioninfo;  // three a day, from mission 5
    int paid = 0;

    void StartFarOn() {
        Start();
        // Ten won battles take the player past the mission from which this place offers ads.
        for (int battle = 1; battle <= 10; ++battle) User().battleCompleted.Add(battle);
    }
    // The callback counts payouts, so paid can differ from the number of ads shown.
    void Watch() {
        AdsController::WatchForReward(kPlace, AdReward{eTypeLuckyGift::Boost_Explosive, 2},
                                      [this] { ++paid; });
    }
    static bool IsPanelShown() { return world().first<StandInScreens>()->advertPanel->isActive(); }

    /// Without scenes; only the ads are started.
    ScriptedAdverts& StartScripted() {
        profile.network.isReachable = true;
        session.emplace(profile);
        // The scripted service must be in place before InitSdk, so that the controller starts with
        // it and hears the notices that the tests raise.
        services().rewardedAdverts = std::make_unique<ScriptedAdverts>();
        MakeGameSystem()->SetIsNetworkAvailable(true);
        Game().features.isUserConsentRequested = true;
        Game().features.isUserConsentGathered = false;
        for (int battle = 1; battle <= 10; ++battle) User().battleCompleted.Add(battle);
        AdsController::InitSdk();
        session->frames(10);
        // The service belongs to the session's services, so the reference is good only until the
        // next StartScripted replaces both.
        return static_cast<ScriptedAdverts&>(*services().rewardedAdverts);
    }
};

TEST_F(Ads, aWatchedAdIsPendingWhileItsPanelShowsAndPaysOnce) {
    StartFarOn();
    Watch();
    // The panel is still up after 1.9 seconds and nothing is paid; after 3.9 it has closed and
    // paid.
    Wait(1.9f);
    EXPECT_TRUE(IsPanelShown());
    // These keys are what lets a later start pay for an ad that was cut off.
    EXPECT_EQ(PlayerPrefs::GetString("ads_pending"), "free_boost_missioninfo");
    EXPECT_EQ(PlayerPrefs::GetString("cache_rewarded_ads_type"), "Boost_Explosive");
    EXPECT_EQ(paid, 0);
    Wait(2);
    EXPECT_FALSE(IsPanelShown());
    EXPECT_FALSE(AdsCallbacks::AdsPending());
    EXPECT_EQ(paid, 1);
    // The semicolons on both sides keep a longer name or a count such as 10 from matching.
    EXPECT_TRUE(contains(PlayerPrefs::GetString("adWatchCounterTimes"), ";free_boost_missioninfo:1;"));
    EXPECT_EQ(LastEvent("af_ad_complete")["af_ad_placement"].asText(), "free_boost_missioninfo");
    EXPECT_EQ(LastEvent("fba_ad_view", "analytics")["fba_adrev_ad_type"].asText(), "REWARDED_VIDEO");
}

TEST_F(Ads, theMissionScreenTellsWhenTheyPayBoostsAgain) {
    StartFarOn();
    ControlMapView::instance()->Battle(11);
    Wait(2);
    const auto text = world().first<FreeBoostCountdown>()->text;
    EXPECT_FALSE(text->object().isActive());
    // The counter is raised directly, which uses up the three ads of the day without watching any.
    for (int i = 0; i < 3; ++i) AdsController::IncreaseClaimRewardAdsCounter(kPlace);
    Wait(0.1f);
    EXPECT_TRUE(text->object().isActive());
    // The run begins at noon and some seconds have passed, so a little less than twelve hours are
    // left to midnight.
    EXPECT_TRUE(text->text().starts_with("Free boosts again in 11:59")) << text->text();
}

TEST_F(Ads, beyondTheDaysLimitItPaysWithoutAnAdOnceInNinetySeconds) {
    StartFarOn();
    // With the three ads of the day used up, the next request pays at once and shows no panel.
    for (int i = 0; i < 3; ++i) AdsController::IncreaseClaimRewardAdsCounter(kPlace);
    Watch();
    Wait(0.5f);
    EXPECT_EQ(paid, 1);
    EXPECT_FALSE(IsPanelShown());
    Watch();  // within the same second
    EXPECT_EQ(TakeMessage(), QUtil::GetString(101924));
    // Together with the half second above, about 29.5 of the ninety seconds have gone, and the
    // message names 60.
    Wait(29);
    Watch();
    EXPECT_EQ(TakeMessage(), QUtil::ParseString(101925, 60));
    // This brings the time since the payout to about 90.5 seconds, just past the wait.
    Wait(61);
    Watch();
    Wait(0.1f);
    EXPECT_EQ(paid, 2);

    // Without a network the request ends in a message of its own.
    Game().SetIsNetworkAvailable(false);
    Watch();
    EXPECT_EQ(TakeMessage(), QUtil::GetString(5233));
}

TEST_F(Ads, theRewardOfAnAdThatWasCutOffIsGivenOnceAtTheNextStart) {
    StartFarOn();
    const int before = BattleItemManager::GetBoostQuantity(BoostType::Explosive);
    Watch();
    // One second is short enough for the ad to be still on its panel, so the keys of the pending
    // reward are there to be copied.
    Wait(1);
    List<std::pair<std::string, std::string>> texts;
    for (const char* key : {"ads_pending", "cache_rewarded_ads_type"})
        texts.add({key, PlayerPrefs::GetString(key)});
    const int amount = PlayerPrefs::GetInt("cache_rewarded_ads_value");

    // A run without a window writes no settings, so the next one is handed them.
    beforeScene = [&] {
        for (const auto& [key, text] : texts) PlayerPrefs::SetString(key, text);
        PlayerPrefs::SetInt("cache_rewarded_ads_value", amount);
    };
    // Start replaces the running session, and this is what cuts the ad off.
    Start();
    ASSERT_TRUE(QMessageBox::isMessageBoxShowing());
    EXPECT_EQ(QMessageBox::instance()->txtItem->text(), "2");
    QMessageBox::instance()->OnBtnBack();
    // Asking a second time must find nothing pending. The boosts rise by 2 and not by 4, and the
    // day counts one ad.
    AdsController::OnReclaimWhenStartGame();
    Wait(1);
    EXPECT_FALSE(QMessageBox::isMessageBoxShowing());
    EXPECT_EQ(BattleItemManager::GetBoostQuantity(BoostType::Explosive), before + 2);
    EXPECT_EQ(AdsController::GetVideoAdsWatchPerDay(kPlace), 1);
}

/// The player has what it promised, and all that the new day gives for nothing.
TEST_F(Ads, anAdThatOutlastsMidnightPaysAndLeavesTheNewDayAlone) {
    using Raid = RaidBossManager_QV2;
    StartFarOn();
    // A new day grants two free raids and one by ad. If the old ad were charged to the new day,
    // one of these numbers would be lower.
    const auto isRaidOfNewDay = [] {
        const auto& record = Raid::current_SaveData_RaidBoss_QV2();
        return record.raidBoss_Limit_Perday == 2 && record.raidBoss_Limit_Ads_Perday == 1;
    };
    const auto openRaid = [] {
        GUIManager::ShowView(RaidBoss_QV2_View::kScreen);
        // Adding the negative of what is left brings the free raids to 0, so that only the ad
        // remains: with 2 left it adds -2.
        Raid::CheatAddLimitPerDay(-Raid::current_SaveData_RaidBoss_QV2().raidBoss_Limit_Perday);
    };
    const auto openQuests = [this] {
        GUIManager::ShowView("Screen_DailyQuestView");
        Wait(1);
        // Finished quests make the big reward ready to be claimed.
        for (const auto& quest : User().dailyQuestData()) quest->status = DailyQuestStatus::DONE;
    };
    const auto booster = []() -> Booster& {
        return User().BoosterManager.DicBooster().at(BoosterType::Ammo);
    };
    const auto gold = [] { return User().payMoney; };
    int goldBefore = 0;

    // For each offer, open prepares it before midnight, watch asks for the ad, and isPaid checks
    // the payout, mostly together with what the new day must still have.
    const struct {
        const char* what;
        std::function<void()> open, watch;
        std::function<bool()> isPaid;
    } ads[] = {
        {"the day's big reward, doubled", openQuests,
         [] { DailyQuestPanel::Instance()->OnButtonClaimAllX2Click(false); },
         [&] { return gold() == goldBefore + 20 && !User().dailyQuestClaimedBigReward(); }},
        {"its second half",
         [&] {
             openQuests();
             // The first half is claimed before goldBefore is taken, so only the 10 of the second
             // half are expected.
             DailyQuestManager::ClaimBigReward();
         },
         [] { DailyQuestPanel::Instance()->OnButtonClaimAllX2Click(true); },
         [&] { return gold() == goldBefore + 10 && !User().dailyQuestClaimedBigRewardX2(); }},
        {"a booster",
         [&] {
             // No free booster is left on the old day. Afterwards the ad has given one item, and
             // the new day has brought the free one back.
             booster().RemainFree = 0;
             SupplyBox::Instance()->Show();
         },
         [] { SupplyBox::Instance()->boosters[1]->OnButtonWatchAdsClick(); },
         [&] { return booster().RemainItems == 1 && booster().RemainFree == 1; }},
        {"a sweep", openRaid, [] { RaidBoss_QV2_View::Instance()->OnClickSweepByAds(); },
         [&] { return isRaidOfNewDay() && PopUpSweep::instance(); }},
        {"a raid", openRaid, [] { RaidBoss_QV2_View::Instance()->OnClickPlayByAds(); },
         [&] { return isRaidOfNewDay() && Game().state.playedRaidBoss; }},
    };
    for (const auto& [what, open, watch, isPaid] : ads) {
        SCOPED_TRACE(what);
        // Each round leaves the clock on the next day, so the date is read anew every time.
        const Date tomorrow = ServerConfigManager::Now().date().addDays(1);
        open();
        // Taken after open, which may itself pay gold.
        goldBefore = gold();
        // One second before midnight: after 1.5 seconds the date has changed while the ad is still
        // pending, and 3 more let it end.
        ServerConfigManager::SetServerTime(tomorrow.addSeconds(-1));
        watch();
        Wait(1.5f);
        EXPECT_TRUE(AdsCallbacks::AdsPending());
        EXPECT_EQ(ServerConfigManager::Now().date(), tomorrow);
        Wait(3);
        EXPECT_TRUE(isPaid());
        // A box or view left open would stand in the way of the next offer.
        TakeMessage();
        GUIManager::CloseAllHistory();
    }
}

TEST_F(Ads, anInterstitialWaitsForItsBattlesAndSparesThoseWhoPay) {
    // Set before the start, so that the game finds it when it reads the remote values. The unknown
    // key must not spoil the rest.
    profile.services.remoteValues.set(
        "interstitial_ads_flow",
        R"({"iv_enableRC":true,"iv_enable":true,"iv_show_onboarding_finish_levels":3,"unknown":1})");
    StartFarOn();
    // Counts a battle as played and ended, then asks for the ad as on the return to the map.
    const auto afterBattle = [&] {
        AdsController::IncreasePlayingBattleCounter();
        AdsController::adsRemoteConfig().CountEndBattle();
        AdsController::ShowInterstitialAdsWorldMap();
        Wait(1);
        return IsPanelShown();
    };
    EXPECT_FALSE(afterBattle());
    EXPECT_FALSE(afterBattle());
    // By now three battles are counted, so the purchase is the only thing that holds the ad back.
    // Once it is taken away, the next battle shows one.
    User().purchasedCount = 1;
    User().purchasedmoney = 5;
    EXPECT_FALSE(afterBattle());
    User().purchasedCount = 0;
    User().purchasedmoney = 0;
    EXPECT_TRUE(afterBattle());
    Wait(2);
    EXPECT_EQ(PlayerPrefs::GetString("intersWatchCounterTimes"),
              "MISSION_ICON:0;END_BATTLE:1;SUPPLY_DEPOT:0;REWARD_CLAIMED:0;replaced_rewarded:0;5:0;");
    // An interstitial has a counter of its own and does not add to the rewarded ads of the day.
    EXPECT_EQ(AdsController::GetVideoAdsWatchPerDay(SEGMENT_ID::INTERSTITIAL), 1);
    EXPECT_EQ(AdsController::GetAllRewaredAdsViewToDay(), 0);
    EXPECT_FALSE(AdsController::IsInterstitialAdsAvailable());
    Wait(3);
    EXPECT_TRUE(AdsController::IsInterstitialAdsAvailable());
    // An ad is available again, but the interval since the last one has not passed, as the log
    // tells.
    EXPECT_FALSE(afterBattle());
    EXPECT_TRUE(log::theLog().contains("Invalid interval Time"));
}

TEST_F(Ads, howAnAdEndsDecidesWhetherItPaysAndCounts) {
    // Each case gives how long the ad lasts, whether it appeared, whether the reward notice comes
    // after the close, and the payouts and counts expected.
    const struct {
        const char* name;
        float seconds;
        bool isShown, isRewardLate;
        int pays, counts;
    } cases[] = {{"never shown", 30, false, false, 0, 0},
                 {"closed early", 10, true, false, 0, 1},
                 {"reward never told", 26, true, false, 1, 1},
                 {"reward told after the close", 1, true, true, 1, 1}};
    for (const auto& one : cases) {
        SCOPED_TRACE(one.name);
        // Every case gets a new session, so counters and loads begin from zero.
        ScriptedAdverts& service = StartScripted();
        paid = 0;
        Watch();
        (one.isShown ? service.displayed : service.displayFailed).raise({});
        // The time on show stands in for a missing reward notice: 26 seconds pay without one, 10
        // do not, though both count as watched.
        Wait(one.seconds);
        if (one.isShown) service.hidden.raise({});
        // A frame between the two notices makes the reward truly arrive after the close.
        session->frame();
        if (one.isRewardLate) service.rewarded.raise({});
        session->frames(5);
        EXPECT_EQ(paid, one.pays);
        EXPECT_EQ(AdsController::GetVideoAdsWatchPerDay(kPlace), one.counts);
        EXPECT_FALSE(AdsCallbacks::AdsPending());
        // The number of loads is the same in each case, so an ad that never appeared is followed
        // by a new load as well.
        EXPECT_EQ(service.loads, 2);
    }
}

TEST_F(Ads, failedLoadsWaitTwiceAsLongEachTime) {
    ScriptedAdverts& service = StartScripted();
    EXPECT_EQ(Calls("mediation.setDataProcessing ").last(), "[LDU] 1 1000");
    // The wait doubles from 2 seconds up to 64 and then stays there, as the repeated last value
    // shows.
    for (const float wait : {2, 4, 8, 16, 32, 64, 64}) {
        const int before = service.loads;
        service.loadFailed.raise({});
        // The new load must fall between a tenth of a second before the wait is over and a tenth
        // after.
        Wait(wait - 0.1f);
        EXPECT_EQ(service.loads, before) << wait;
        Wait(0.2f);
        EXPECT_EQ(service.loads, before + 1) << wait;
    }
}

TEST(AdCounters, aPayoutBeforeTheAdsHaveStartedKeepsWhatIsStored) {
    Session session;
    MakeGameSystem();
    // Besides one good entry the text holds an unknown place, an empty piece, a place without a
    // number and a number that cannot be read.
    PlayerPrefs::SetString("adWatchCounterTimes", "WINGAME:3;nowhere:4;;revive;SPIN:x;");
    AdsController::IncreaseClaimRewardAdsCounter(SEGMENT_ID::failed_battle);
    // The stored 3 survives and the new payout is added beside it; the unreadable count becomes 0,
    // and places that were not stored appear with 0.
    EXPECT_TRUE(PlayerPrefs::GetString("adWatchCounterTimes")
                    .starts_with("INTERSTITIAL:0;WINGAME:3;failed_battle:1;SPIN:0;"));

    AdsController::ResetNewDay();
    // Splitting at ":0;" counts the places whose value is 0. One with another value would run into
    // its neighbour and lower the 42.
    EXPECT_EQ(split(PlayerPrefs::GetString("adIntervalTimes"), ":0;", EmptyPieces::Drop).size(), 42);
    EXPECT_EQ(AdsController::GetVideoAdsWatchPerDay(SEGMENT_ID::failed_battle), 0);
    // The new day clears the count of the day but not that of the session.
    EXPECT_EQ(AdsController::GetVideoAdsWatchPerSession(SEGMENT_ID::failed_battle), 1);
}

TEST(AdRules, segmentsAreReadWithTheirGapsAndUnknownPlacesLeftOut) {
    Session session;
    // The first entry names an unknown place and the second none, so only the third is kept. Its
    // place is matched whatever the case of its letters.
    const List<AdsSegment> segments = AdsSegment::LoadAdsSegment(
        enumOf<SEGMENT_ID>(), Json::parse(R"({"root":[{"type":"nowhere"},{"interval":1},
            {"type":"WinGame","usertype":"free","interval":"60","maxperday":3,"maxperss":""}]})"));
    ASSERT_EQ(segments.size(), 1);
    // The interval is read as a number though it was given as text, while the empty session limit
    // and the missing daily one become -1.
    EXPECT_EQ(
        segments[0].ToString(),
        "[PellAds][wingame][free] : Delay 0; Interval 60; IntervalMission -1; MinMission 0; MaxPerDay 3; "
        "MaxPerDayNoAds -1; MaxAdsPerSession -1; ForceStopAt ");
}

TEST(AdRules, theFiftiethRewardBeginsACooldown) {
    Session session;
    AdsRemoteConfig flow;
    flow.LoadRewardedAdsConfig("");
    for (int i = 0; i < 49; ++i) flow.CountShowRewardedAds();
    EXPECT_TRUE(flow.IsHasRewardedAdsToShow());
    flow.CountShowRewardedAds();
    session.frame();
    // Each Update counts one frame's time. After 299 seconds the pause still holds, and after 301
    // it is over.
    for (int i = 0; i < 299 * kFramesPerSecond; ++i) flow.Update();
    EXPECT_FALSE(flow.IsHasRewardedAdsToShow());
    for (int i = 0; i < 2 * kFramesPerSecond; ++i) flow.Update();
    EXPECT_TRUE(flow.IsHasRewardedAdsToShow());
}

TEST(AdRules, theLastRuleThatIsMetGivesTheCoefficient) {
    Session session;
    // A time of 2 meets no rule and returns the given 7, 4 gives the 2 of the first rule, and 8
    // the 3 of the second. The text without thresholds gives no coefficient.
    AdsController::adsRewardRules() = {AdsRule("3,4;2"), AdsRule("8;3"), AdsRule("no thresholds")};
    for (const auto& [time, coefficient] : {std::pair{2, 7}, {4, 2}, {8, 3}})
        EXPECT_EQ(AdsController::GetAdsRewardCoefficient(time, 7), coefficient);
}

}  // namespace
}  // namespace QProject
