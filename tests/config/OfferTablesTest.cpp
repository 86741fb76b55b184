/*
 * Checks which offers a player gets to see. The answers come from two sides: rows or records
 * written in the test, and the player's own state, such as install time, purchases and the current
 * promotion repeat, which the fixture's User() lets a test set first. The same table can therefore
 * answer differently after one change to the player. The last two tests need no player and cover
 * how trigger parameters and JSON rules are read.
 */
#include <gtest/gtest.h>

#include "config/offers/ConfigDiamondDealer.h"
#include "config/offers/ConfigPromotionPacks.h"
#include "config/offers/ConfigRecommend.h"
#include "config/offers/ConfigTargetUserOffer.h"
#include "engine/time/Clock.h"
#include "tests/data/PlayerTest.h"

namespace {

using namespace QProject;

using OfferTables = PlayerTest;

TEST_F(OfferTables, aRuleHoldsWhenAllOfItsConditionsDo) {
    // Five and a half days count as 5 whole days, so install_day=5 holds and install_day>5
    // doesn't.
    User().firstStartTime = (engine::clock().now() - Span::fromDays(5.5)).ticks();
    User().purchasedCount = 2;
    // Two purchases for 10 average 5, which is above 4.99 but not below 5.
    User().purchasedmoney = 10;
    // The parts joined by & must all hold. A condition without an operator, or with a value that
    // isn't a number, is false rather than an error.
    const std::pair<const char*, bool> conditions[] = {
        {"install_day>=5", true},
        {"install_day=5&average_paid_amout>4.99", true},
        {"install_day>5", false},
        {"install_day<=4&average_paid_amout>4.99", false},
        {"last_purchased_day<1", true},
        {"average_paid_amout<5", false},
        {"install_day>=many", false},
        {"install_day", false},
        {"level>=1", false},
        {"", false},
    };
    for (const auto& [condition, holds] : conditions) {
        EXPECT_EQ(ConfigTargetUserOfferTrigger::IsValidCondition(condition), holds) << condition;
    }
    ConfigTargetUserOfferTrigger rules;
    // Row 1 is for another platform and row 2 for players who haven't paid, so row 3 gives pack
    // 12; its Android and Paid match despite their capitals.
    rules.LoadFromString(
        "\n"
        "1\tios\tpaid\tinstall_day>=0\t10\n"
        "2\tall\tfree\tinstall_day>=0\t11\n"
        "3\tAndroid\tPaid\tinstall_day>=3\t12\n");
    EXPECT_EQ(rules.GetPackidOffer(), 12);
    // Without a first start time even row 3 fails, and 0 means no offer.
    User().firstStartTime = 0;
    EXPECT_EQ(rules.GetPackidOffer(), 0);
}

TEST_F(OfferTables, aPromotionLivesAsLongAsItsRepeatSays) {
    RecommendRecord promotion;
    promotion.lifeTime_ = 100;
    promotion.repeat = 5;
    promotion.timePerRepeat = "3600;7200";
    EXPECT_EQ(promotion.lifeTime(), 100);
    // From here the time comes from timePerRepeat, 7200 at repeat 3, instead of the plain 100.
    User().curPromoRepeat_ = 3;
    EXPECT_EQ(promotion.lifeTime(), 7200);
    promotion.SetLifeTime(50);  // until the next repeat
    EXPECT_EQ(promotion.lifeTime(), 50);
    promotion.lifeTime_change = false;
    // Repeat 6 is past the 5 of this promotion, so the list isn't used and the 50 set above
    // stands.
    User().curPromoRepeat_ = 6;
    EXPECT_EQ(promotion.lifeTime(), 50);
}

TEST_F(OfferTables, aResultOffersTheHeaviestPackNotBoughtYet) {
    ConfigPromotionPacksEndBattle packs;
    // After a loss in mission 12 both late and early fit and have the same last number; early,
    // with the smaller second number, is taken. Its range ends at 15, which leaves mission 16 to
    // late, and 21 is outside every range.
    packs.LoadFromString(
        "\n"
        "late\t2\t10\t20\tAll\t5\n"
        "early\t1\t1\t15\tLose\t5\n"
        "win\t1\t10\t20\tWin\t9\n");
    EXPECT_EQ(packs.GetRecordByMission(12, false)->Sku, "early");
    EXPECT_EQ(packs.GetRecordByMission(12, true)->Sku, "win");
    EXPECT_EQ(packs.GetRecordByMission(16, false)->Sku, "late");
    EXPECT_FALSE(packs.GetRecordByMission(21, true));

    // A bought id alone hides nothing. The offer is passed over only once the table of promotion
    // packs has a pack with that sku, and then late is next.
    User().boughtSKUIDs = {{"win", 1}};
    EXPECT_EQ(packs.GetRecordByMission(12, true)->Sku, "win") << "no pack of that product";
    ConfigPromotionPacksRecord pack;
    pack.sku = "win";
    pack.strPackFormat = "format_2";
    Fill(ConfigManager::instance().configPromotionPacks(), {pack});
    EXPECT_EQ(packs.GetRecordByMission(12, true)->Sku, "late");
}

TEST(PromotionTriggers, readTheirParametersByTheirKind) {
    ConfigPromotionPacksTriggerRecord row;
    row.AdvUnlockLogic = "IV_COUNT";
    row.AdvUnlockParams = "5";
    row.AdvExpireLogic = "IAP_PURCHASE";
    // The kind decides the type: IV_COUNT reads a number, IAP_PURCHASE a list of names in which
    // the gap between two semicolons is dropped.
    row.AdvExpireParams = "sku.a;;sku.b";
    EXPECT_EQ(*row.UnlockParams(), TriggerParams{5});
    EXPECT_EQ(*row.ExpireParams(), (TriggerParams{"sku.a", "sku.b"}));

    ConfigPromotionPacksTriggerRecord broken;
    broken.AdvUnlockLogic = "IV_COUNT";
    broken.AdvUnlockParams = "many";
    EXPECT_FALSE(broken.UnlockParams());
    // Kinds are matched with their capitals, so this one is NONE. Its parameters are an empty
    // list, unlike the null that an unreadable number gives above.
    broken.AdvExpireLogic = "iv_count";
    EXPECT_EQ(broken.ExpireTrigger(), PromotionTrigger::NONE);
    EXPECT_TRUE(broken.ExpireParams()->empty());
}

TEST(DiamondDealerRules, comeAsJson) {
    EXPECT_TRUE(ConfigDiamondDealerRules("").GetListDiamondDealerEventPack().empty());
    const ConfigDiamondDealerRules rules(
        R"({"eventTitle": "Sale", "packinfos": [{"typeltv": "a", "packIds": "3,5", "extraValue": "x,y"}]})");
    EXPECT_EQ(rules.sEvenTitle(), "Sale");
    EXPECT_EQ(rules.GetListDiamondDealerEventPack().first().packIds, (List<int>{3, 5}));
}

}  // namespace
