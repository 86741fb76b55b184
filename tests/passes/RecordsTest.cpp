/*
 * Checks the rules by which the passes count seasons, gain tiers and give rewards, mostly on the
 * data records without their screens. A test puts a record into a state by writing its fields or
 * by CheckDataEvent, acts through PassSystem or the record, and compares the player's money, skins
 * and items. The records, the player and the config tables are shared by the whole game, so a
 * table changed in place is what the next claim reads. Tiers count from 1 and lists from 0: tier 2
 * is records[1] and list_ClaimedReward[1].
 */
#include "battle/items/BattleItemManager.h"
#include "config/passes/ConfigRaidPass.h"
#include "config/passes/ConfigSeasonPass.h"
#include "config/passes/ConfigSeasonPassSkinReward.h"
#include "config/passes/ConfigTowerPass.h"
#include "data/weapons/OwnedSkins.h"
#include "flow/map/MapGreetings.h"
#include "meta/passes/TowerPassController.h"
#include "meta/shop/PaymentController.h"
#include "tests/passes/PassGame.h"

namespace {

using namespace QProject;

class PassRecords : public PassGame {
protected:
    // Returns the live record by reference, so assigning {} to it resets the game's own state and
    // not a copy.
    static UserSeasonPassData& Season() { return PassSystem::SeasonPassData(); }
    static UserHeadShotMasterData& HeadShots() { return PassSystem::HeadShotMasterData(); }
};

TEST_F(PassRecords, theRaidPassCountsItsSeasonsAndTheirPauses) {
    struct Case {
        double daysAgo;
        int season;
        bool isRunning;
    };
    // One cycle is 7 days of play and 3 of pause. Day 8 is still season 1 but in its pause; day
    // 17.5 is 7.5 days into season 2, so again in the pause.
    for (const auto& [daysAgo, season, isRunning] :
         {Case{0.5, 1, true}, Case{8, 1, false}, Case{10.5, 2, true}, Case{17.5, 2, false}}) {
        Raid().CheckDataEvent(RaidPassSince(daysAgo));
        EXPECT_EQ(Raid().seasonId, season) << daysAgo;
        EXPECT_EQ(PassSystem::RemainTime_RaidPass() > 0, isRunning) << daysAgo;
    }
}

TEST_F(PassRecords, aPassBoughtBeforeTheFirstSeasonStays) {
    const QueryEventResponse reply = RaidPassSince(-1);
    Raid().CheckDataEvent(reply);
    PassSystem::BuyPass(PassPremiumType::Premium, EventID::BATTLEPASS_RAIDBOSS);
    // Asking for the remaining time before the start must not count as the end of a season and
    // take the pass away.
    PassSystem::RemainTime_RaidPass();
    Raid().CheckDataEvent(reply);
    EXPECT_TRUE(Raid().HasPass());
}

TEST_F(PassRecords, aPassBoughtAfterItsSeasonCountsForTheNextOne) {
    constexpr double kSeason = 10;  // with its pause
    // Bought on day 1, during play, the pass belongs to season 1 and is gone on day 11.
    Raid().CheckDataEvent(RaidPassSince(1));
    PassSystem::BuyPass(PassPremiumType::Premium, EventID::BATTLEPASS_RAIDBOSS);
    Raid().CheckDataEvent(RaidPassSince(1 + kSeason));
    EXPECT_FALSE(Raid().HasPass()) << "it was bought in time";

    // Day 18 is the pause of season 2, so this pass waits for season 3, which day 21 opens. The
    // new season starts at tier 1 and Premium Plus adds five, hence tier 6. On day 31 it is used
    // up.
    Raid().CheckDataEvent(RaidPassSince(8 + kSeason));
    PassSystem::BuyPass(PassPremiumType::Premium_Plus, EventID::BATTLEPASS_RAIDBOSS);
    Raid().CheckDataEvent(RaidPassSince(1 + 2 * kSeason));
    EXPECT_TRUE(Raid().HasPremiumPlus());
    EXPECT_EQ(Raid().passTier, 6);
    Raid().CheckDataEvent(RaidPassSince(1 + 3 * kSeason));
    EXPECT_FALSE(Raid().HasPass()) << "it counts once";
}

TEST_F(PassRecords, eachGainOfEXPBringsOneTierAtMost) {
    Raid().CheckDataEvent(RaidPassSince(0.5));
    const int needed = Tables().configRaidPass()->GetConfigByTier(2)->exp;
    // Points for five tiers come in one gain, yet one tier is taken and its cost subtracted: 5 - 1
    // = 4 times the need stays as currentEXP.
    Raid().IncreaseEXP(5 * needed);
    EXPECT_EQ(Raid().passTier, 2);
    EXPECT_EQ(Raid().currentEXP, 4 * needed);
    Raid().CheckDataEvent(RaidPassSince(8));  // the pause
    // Enough points for the next tier are already in hand, so the tier staying at 2 shows that the
    // pause blocks the gain.
    Raid().IncreaseEXP(needed);
    EXPECT_EQ(Raid().passTier, 2);
}

TEST_F(PassRecords, aRewardIsTakenOnceAndStoredUnderItsNames) {
    Raid().CheckDataEvent(RaidPassSince(0.5));
    const auto tiers = Tables().configRaidPass();
    // Gives tier 2 a known free reward. The third argument of ClaimReward chooses the side: 1 is
    // free with Reward1, 2 is premium with Reward2.
    tiers->records[1]->Reward1 = "Gold";
    tiers->records[1]->Value1 = 7;
    const auto gold = User().payMoney;
    for (int i = 0; i < 2; ++i) PassSystem::ClaimReward(EventID::BATTLEPASS_RAIDBOSS, 2, 1, {});
    EXPECT_EQ(User().payMoney, gold + 7);

    const Json stored = Json::parse(PlayerPrefs::GetString("raid_pass_data"));
    // The two sides are stored as Item1 and Item2, although the fields are called free and
    // premium. Saves depend on these names, so renaming the fields must not change them.
    EXPECT_EQ(stored["list_ClaimedReward"][1].write(), R"({"Item1":true,"Item2":false})");
    EXPECT_EQ(stored["passTier"].asInteger(), 1);
}

TEST_F(PassRecords, aSkinThatIsNotThereLeavesItsRewardUnclaimed) {
    Raid().CheckDataEvent(RaidPassSince(0.5));
    const auto tier = Tables().configRaidPass()->records[1];
    tier->Reward2 = "Skin";
    // A skin is written as gun, underscore and index. The failed claim logs an error and leaves
    // the side open, so the same claim succeeds once the item names a skin that exists.
    tier->ItemId2 = "AK47_99";
    errors.expect("A pass rewards the skin");
    PassSystem::ClaimReward(EventID::BATTLEPASS_RAIDBOSS, 2, 2, {});
    EXPECT_FALSE(Raid().list_ClaimedReward[1].premium);
    tier->ItemId2 = "AK47_9";
    PassSystem::ClaimReward(EventID::BATTLEPASS_RAIDBOSS, 2, 2, {});
    EXPECT_TRUE(Raid().list_ClaimedReward[1].premium);
    EXPECT_TRUE(Game().skins.isOwnedGunSkin("AK47", 9));
}

TEST_F(PassRecords, eachKindOfRewardIsGranted) {
    using Items = BattleItemManager;
    // Grants a reward directly, with no tier or claim involved, so each kind can be tried alone.
    const auto give = [](std::string_view kind, int amount, std::string_view item = {}) {
        PassSystem::GivePassReward(kind, amount, item, {});
    };
    const auto cash = User().gameMoney, gold = User().payMoney;
    const int toxic = Items::GetBoostQuantity(BoostType::Toxic);
    const int grenades = Items::GetConsumableQuantity(ConsumableType::FragGrenade);
    give("Cash", 500);
    // The case of the letters does not matter, as GOLD and toxic_TIME show.
    give("GOLD", 3);
    give("Toxic", 2);
    give("FragGrenade", 4);
    // The amount of a timed boost is in minutes: 30 give 1800 seconds. The check below allows 2
    // seconds for time that passes meanwhile.
    give("toxic_TIME", 30);
    give("Skin", 1, "P90_2");
    errors.expect("A pass rewards the skin");
    // Without an index the item names no skin, which is reported as an error.
    give("Skin", 1, "P90");
    give("Description", 1);
    EXPECT_EQ(User().gameMoney, cash + 500);
    EXPECT_EQ(User().payMoney, gold + 3);
    EXPECT_EQ(Items::GetBoostQuantity(BoostType::Toxic), toxic + 2);
    EXPECT_EQ(Items::GetConsumableQuantity(ConsumableType::FragGrenade), grenades + 4);
    EXPECT_NEAR(Span(Items::GetBoostTimeInTick(BoostType::Toxic)).totalSeconds(), 1800, 2);
    EXPECT_TRUE(Game().skins.isOwnedGunSkin("P90", 2));
}

TEST_F(PassRecords, aBoughtPassBringsItsTiers) {
    struct Case {
        EventID pass;
        int tier;
        PassPremiumType bought;
        int after, expAfter;
    };
    const int raidEnd = Tables().configRaidPass()->GetConfigHighestTier()->level;
    const int dailyEnd = Tables().configQuestPass()->GetConfigHighestTier()->level;
    using enum PassPremiumType;
    // Premium leaves the tier alone. Premium Plus adds 5 tiers to the raid pass, 3 to 8, and 10 to
    // the daily pass, 5 to 15, and stops at the last tier. The points stay at 9 except where the
    // daily pass reaches its end, where they become 0.
    for (const auto& [event, tier, bought, after, expAfter] :
         {Case{EventID::BATTLEPASS_RAIDBOSS, 3, Premium, 3, 9},
          Case{EventID::BATTLEPASS_RAIDBOSS, 3, Premium_Plus, 8, 9},
          Case{EventID::BATTLEPASS_RAIDBOSS, raidEnd - 3, Premium_Plus, raidEnd, 9},
          Case{EventID::BATTLEPASS_DAILY, 5, Premium_Plus, 15, 9},
          Case{EventID::BATTLEPASS_DAILY, dailyEnd - 5, Premium_Plus, dailyEnd, 0}}) {
        UserPassData& pass = *PassSystem::GetUserPassData(event);
        // All sides start unclaimed, so a premium flag on tier 1 afterwards comes from the
        // purchase itself. The raid pass sets it and the daily pass does not.
        pass.ClearClaimedRewards(30);
        pass.passTier = tier;
        pass.currentEXP = 9;
        PassSystem::BuyPass(bought, event);
        EXPECT_EQ(pass.passTier, after);
        EXPECT_EQ(pass.currentEXP, expAfter);
        EXPECT_EQ(pass.passPremium_Type, int(bought));
        EXPECT_EQ(pass.list_ClaimedReward.first().premium, event == EventID::BATTLEPASS_RAIDBOSS);
    }
}

TEST_F(PassRecords, rewardsAreToldByTheirKinds) {
    // The kind is the key, so two rewards of one kind are not added up: the later 50 replaces the
    // 100.
    EXPECT_EQ(Json::parse(PassSystem::RewardsToString({{"gold", 100, {}, {}}, {"gold", 50, {}, {}}})).write(),
              R"({"gold":50})");
}

// --- Season pass and head-shot master ---------------------------------------------------------------------

TEST_F(PassRecords, theSeasonPassStartsWithItsPictures) {
    PassSystem::HasPassEvent(EventID::BATTLEPASS_SEASONPASS);
    Wait(0.5f);
    EXPECT_GT(PassSystem::RemainTime_SeasonPass(), 0);
    for (const std::string_view name :
         {PassSystem::SEASON_PASS_NAME_SPRITE, PassSystem::SEASON_PASS_POPUP_BG_SPRITE,
          PassSystem::SEASON_PASS_VIEW_BG_SPRITE, PassSystem::SEASON_PASS_PACK_ICON_SPRITE})
        EXPECT_TRUE(PassSystem::GetSeasonPassSprite(name)) << name;
}

TEST_F(PassRecords, theSeasonPassSkipsSeasonsWhoseSkinsThePlayerHas) {
    Game().skins.UnlockGunSkinOnly("P90", 2, false);
    const auto seasons = Tables().configSeasonPassSkinReward();
    const auto first = seasons->records.first(), second = seasons->records[1];
    // Season 1 has all four of its skins owned and is passed over. Season 2 has just its first one
    // owned, so it begins, with that skin turned into gold and the second left as a skin.
    for (const auto& [gun, skin] :
         {std::pair(first->picname, first->skinindex), std::pair(first->picname2, first->skinindex2),
          std::pair(first->picname3, first->skinindex3), std::pair(first->picname4, first->skinindex4),
          std::pair(second->picname, second->skinindex)})
        Game().skins.UnlockGunSkinOnly(gun, skin, false);
    Season() = {};
    Season().CheckDataEvent();
    EXPECT_EQ(Season().seasonId, 2);
    EXPECT_EQ(Season().lastSeasonId, 1);
    EXPECT_EQ(Season().passTier, 1);
    EXPECT_GT(Season().skinRewardToGold, 0) << "the skin that the player has is paid in gold";
    EXPECT_EQ(Season().skinRewardToGold2, 0);
    // Holds just after the start, when no whole minute has yet gone by.
    EXPECT_EQ(Span(PassSystem::RemainTime_SeasonPass()).wholeMinutes(), Season().durationInMinutes);
    EXPECT_EQ(LastEvent("af_start_hb4_event")["af_event_name"].asText(), "SeasonPassS2");
}

TEST_F(PassRecords, afterTheLastTierEXPFillsTheGoldChest) {
    Season() = {};
    Season().CheckDataEvent();
    Season().passTier = Tables().configSeasonPass()->GetConfigHighestTier()->level;
    const int each = Season().GoldChestEXPPerMilestone();
    // As with tiers, one gain fills one chest level at most: of 2 * each + 1 points, each + 1
    // remain.
    Season().IncreaseEXP(2 * each + 1);
    EXPECT_EQ(Season().goldChestLevel, 1);
    EXPECT_EQ(Season().currentEXP, each + 1);
    EXPECT_EQ(PassSystem::goldChestAmountAdd(), Season().GoldChestGoldPerMilestone());

    // With every chest level reached, further score is not even counted.
    Season().goldChestLevel = Season().GoldChestTotalMilestone();
    Season().IncreaseScore(100);
    EXPECT_EQ(Season().Score, 0) << "there is nothing more to reach";
}

TEST_F(PassRecords, whatWasNeverClaimedIsGivenAtTheEndOnce) {
    Season() = {};
    Season().CheckDataEvent();
    const auto tiers = Tables().configSeasonPass();
    // Empties the whole table first, so that the totals below come from the rewards set here and
    // from nothing else.
    for (const auto& tier : tiers->records) tier->listFreeRewards = tier->listPremiumRewards = {};
    tiers->records[0]->listFreeRewards = {{"Cash", 100, {}, {}}, {"Skin", 1, "P90_3", {}}};
    tiers->records[1]->listFreeRewards = {{"Cash", 200, {}, {}}, {"Skin", 1, "P90_4", {}}};
    tiers->records[1]->listPremiumRewards = {{"Gold", 1000, {}, {}}};
    // Tier 3 lies above the reached tier 2, so its 4000 must not appear in the sum 100 + 200 =
    // 300.
    tiers->records[2]->listFreeRewards = {{"Cash", 4000, {}, {}}};
    Season().passTier = 2;
    Season().goldChestLevel = 3;  // only for who has bought the pass

    const auto totals = Season().GetUnclaimRewards();
    EXPECT_EQ(totals.at("Cash").value, 300);
    // The totals are keyed by kind, so of two skins the later one is shown. Giving works from the
    // single rewards, which is why both skins are owned in the end.
    EXPECT_EQ(totals.at("Skin").itemid, "P90_4");
    // Neither the premium reward nor the chest levels count without the pass.
    EXPECT_FALSE(totals.contains("Gold"));

    const auto cash = User().gameMoney;
    // The result tells whether anything was given, and the second call finds every reward already
    // marked.
    EXPECT_TRUE(Season().GiveUnclaimReward());
    EXPECT_FALSE(Season().GiveUnclaimReward());
    EXPECT_EQ(User().gameMoney, cash + 300);
    EXPECT_TRUE(Game().skins.isOwnedGunSkin("P90", 3));
    EXPECT_TRUE(Game().skins.isOwnedGunSkin("P90", 4));
}

TEST_F(PassRecords, eachSeasonOfTheHeadShotMasterHasItsOwnTiers) {
    // A start time of zero makes CheckDataEvent open a season. The reward is read after that,
    // because the tier table belongs to the season then running.
    const auto begin = [] {
        MapGreetings::BeginVisit();
        HeadShots().startTimeInTick = 0;
        HeadShots().CheckDataEvent();
        return Tables().configHeadShotMaster()->records.first()->listFreeRewards.first().value;
    };
    const int early = begin();
    // This pass begins at tier 0, unlike the season pass, which begins at 1.
    EXPECT_EQ(HeadShots().passTier, 0);
    EXPECT_EQ(HeadShots().seasonId, 1);
    EXPECT_EQ(HeadShots().list_ClaimedReward.size(), Tables().configHeadShotMaster()->count());
    HeadShots().lastSeasonId = 1;
    Game().features.backupLastOneMissionId = 70;
    EXPECT_GT(begin(), early);
    EXPECT_EQ(HeadShots().seasonId, 2);
}

// --- Daily pass -------------------------------------------------------------------------------------------

TEST_F(PassRecords, aSeasonOfTheDailyPassFollowsTheLast) {
    UserDailyPassData& pass = PassSystem::DailyPassData();
    pass.CheckDataEvent();
    EXPECT_EQ(pass.seasonId, 1);
    pass.seasonId = 3;
    // The end lies 30 days back, longer than two seasons of 14 days, yet the next season is number
    // 4: missed time skips none. It runs its full 14 days from now.
    pass.endTimeInTick = Now() - 30 * Span::kPerDay;
    // Taken before the season changes, to compare with what the record then keeps as the last
    // season.
    const List<std::string> ended = pass.GetAllSkinsOfSeason(3);
    Game().skins.UnlockGunSkinOnly("XM1014", 4, false);  // one of them

    PassSystem::HasPassEvent(EventID::BATTLEPASS_DAILY);
    EXPECT_EQ(pass.seasonId, 4);
    EXPECT_EQ(pass.endTimeInTick - Now(), 14 * Span::kPerDay);
    EXPECT_EQ(pass.PastPremiumPassSkin, pass.GetAllSkinsOfSeason(2));
    EXPECT_EQ(pass.LastSeasonPremiumPassSkin, ended);
    // The pack depends on how many skins of the ended season are still missing. One is owned, so
    // the product for two is offered.
    EXPECT_EQ(PassSystem::GetCurrentDailyPassEndSeasonSkinPackSKU(), "com.tessaline.promo.dailypass.2skin");
    EXPECT_EQ(PassSystem::GetCurrentDailyPassEndSeasonSkinPackItems().size(), 2);
    PaymentController::ApplyPurchase("com.tessaline.promo.dailypass.2skin");
    EXPECT_TRUE(pass.boughtLastSeasonEndSeasonSkinPack);
    for (const std::string& skin : ended) EXPECT_TRUE(Game().skins.isOwnedGunSkin(skin)) << skin;
    EXPECT_TRUE(pass.IsGunSkinAppeared(ended.first()));
    EXPECT_FALSE(pass.IsGunSkinOfCurrentSeason(ended.first()));
}

TEST_F(PassRecords, afterItsOwnSeasonsTheDailyPassPicksSkinsFromTheShop) {
    UserDailyPassData& pass = PassSystem::DailyPassData();
    pass.CheckDataEvent();
    pass.seasonId = UserDailyPassData::FINAL_CUSTOM_SEASON();
    // An end one tick in the past is enough for HasPassEvent to move on, here beyond the last
    // season with skins of its own.
    pass.endTimeInTick = Now() - 1;
    PassSystem::HasPassEvent(EventID::BATTLEPASS_DAILY);
    const List<std::string> skins = pass.GetAllSkinsOfCurrentSeason();
    ASSERT_EQ(skins.size(), 3);
    EXPECT_EQ(skins, pass.CurrentLoopSeasonPremiumPassSkin);
    // The premium side of tier 5 gives the first of the three skins, and that of tier 15 the
    // second.
    PassSystem::ClaimReward(EventID::BATTLEPASS_DAILY, 5, 2, {});
    EXPECT_TRUE(Game().skins.isOwnedGunSkin(skins.first()));

    // An entry of this form stands in place of a skin and pays the number after the underscore in
    // gold.
    pass.CurrentLoopSeasonPremiumPassSkin[1] = "convertgold_300";
    const auto gold = User().payMoney;
    PassSystem::ClaimReward(EventID::BATTLEPASS_DAILY, 15, 2, {});
    EXPECT_EQ(User().payMoney, gold + 300);
    EXPECT_EQ(PassSystem::GetCurrentDailyPassEndSeasonSkinPackSKU(), "com.tessaline.promo.dailypass.3skin");
}

TEST_F(PassRecords, cashOfTheDailyPassGrowsAndIsRounded) {
    UserDailyPassData& pass = PassSystem::DailyPassData();
    pass.CheckDataEvent();
    const auto tier = Tables().configQuestPass()->records[1];
    tier->Reward1 = "Cash";
    tier->Value1 = 1234;
    // The scaled sum is cut down, not rounded to the nearest: 1234 * 1.5 = 1851 pays 1000, and
    // 1234 * 0.5 = 617 pays 600.
    for (const auto& [scale, paid] : {std::pair(1.5f, 1000), {0.5f, 600}}) {
        pass.CashScale = scale;
        // Opens the same reward again, or the second round would pay nothing.
        pass.list_ClaimedReward[1].free = false;
        const auto cash = User().gameMoney;
        PassSystem::ClaimReward(EventID::BATTLEPASS_DAILY, 2, 1, {});
        EXPECT_EQ(User().gameMoney, cash + paid);
    }
}

// --- Tower pass -------------------------------------------------------------------------------------------

TEST_F(PassRecords, eachRewardOfAFloorIsTakenByItself) {
    using Tower = TowerPassController;
    // A shorter list is filled up, here from 50 floors to 100, so an old save still has an entry
    // for every floor.
    Tower::SetClaimedRewards(List<Tower::ClaimedStage>::filled(50));
    EXPECT_EQ(Tower::ClaimedRewards().size(), 100);
    const auto floor = Tables().ConfigTowerPass()->GetConfigAtLevel(25);
    const auto cash = User().gameMoney;
    // Floor 25 is entry 24. The repeated claim pays once, and side 4 does not exist and changes
    // nothing, so the third side stays unclaimed.
    for (int i = 0; i < 2; ++i) Tower::Claim(25, 1, {});
    Tower::Claim(25, 2, {});
    Tower::Claim(25, 4, {});
    EXPECT_EQ(User().gameMoney, cash + floor->Value1);
    EXPECT_TRUE(Game().skins.isOwnedGunSkin(floor->Reward2));
    EXPECT_EQ(Json::parse(PlayerPrefs::GetString("tower_pass_claimed_reward"))[24].write(),
              R"({"Item1":true,"Item2":true,"Item3":false})");
    // The first argument is the phase of the tower, and 0 asks about both phases together.
    EXPECT_TRUE(Tower::IsRewardTowerPass(1, floor->Reward2));
    EXPECT_FALSE(Tower::IsRewardTowerPass(2, floor->Reward2));
    EXPECT_TRUE(Tower::IsRewardTowerPass(0, floor->Reward2));
    // There is no phase 3, so this purchase unlocks neither of the two.
    Tower::PurchaseTowerPass3Stars(3);
    EXPECT_FALSE(Tower::Unlock3Stars() || Tower::Unlock3StarsPhase2());
}

}  // namespace
