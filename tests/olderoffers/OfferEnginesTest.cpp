/*
 * Tests the rules behind the offers without their dialogs: which tables a kind of offer uses, when
 * an offer opens, rests and returns, what the vendor sells to whom, and when sales hold. The
 * managers are shared instances that can change as they are asked, so the order of calls within a
 * test matters. Progress is also kept as text in PlayerPrefs, and several tests read that text or
 * load it again. Time moves through Wait or by starting the session on another day.
 */
#include "battle/items/BattleItemManager.h"
#include "config/ConfigManager.h"
#include "config/offers/ConfigRecommend.h"
#include "core/definitions/GameState.h"
#include "core/util/QUtil.h"
#include "data/Segments.h"
#include "data/economy/Purchases.h"
#include "meta/offers/OlderServerOffers.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/offers/recommended/CustomOfferMng.h"
#include "meta/offers/recommended/RecommendPackMng.h"
#include "meta/offers/recommended/SaleOffOfferManager.h"
#include "meta/offers/vendor/StreetVendorMng.h"
#include "meta/older/offers/DroneSaleMng.h"
#include "meta/older/offers/TLWPromotionContent.h"
#include "meta/older/offers/TLWPromotionManager.h"
#include "tests/bank/BankGame.h"

namespace {

using namespace QProject;
using TYPE = RecommendPackMng::TYPE;

class OlderOffers : public BankGame {
protected:
    /// The game on another day, with what it had stored.
    void StartOn(int day) {
        profile.startDate = Date(2026, 1, day, 10, 0, 0, DateKind::Utc);
        session.reset();
        Begin();
    }
    static Shared<RecommendPackRecord> Pack(int offer, int product, float price = 1) {
        const auto pack = Shared<RecommendPackRecord>::make();
        pack->promoType = offer;
        pack->purchaseId = std::int16_t(product);
        pack->price = price;
        return pack;
    }
    static Shared<RecommendPackItemRecord> Item(int pack, const char* type, const char* item) {
        const auto row = Shared<RecommendPackItemRecord>::make();
        row->packID = pack;
        row->type = type;
        row->item = item;
        return row;
    }
};

// --- Tables and packs -------------------------------------------------------------------------------------

TEST_F(OlderOffers, eachKindHasItsThreeTables) {
    // Runs past both ends of the kinds, so values cast from outside must give three null tables
    // too. For the other kinds one table is enough to satisfy the check.
    for (int kind = -1; kind <= 42; ++kind) {
        const auto set = RecommendPackMng::GetConfigRecommendSet(TYPE(kind));
        const bool isWithout =
            kind < 1 || kind == 6 || kind == 7 || kind == 8 || kind == 22 || kind == 25 || kind > 38;
        EXPECT_EQ(!set.recommend && !set.packs && !set.items, isWithout) << kind;
    }
    EXPECT_EQ(RecommendPackMng::GetConfigRecommendSet(TYPE::DRONES).packs, Tables().configDroneShopPack());

    const auto skins = [] { return RecommendPackMng::GetConfigRecommendSet(TYPE::EVENT_SKIN).items; };
    EXPECT_EQ(skins(), Tables().configRecommendPackItem_EventSkin());
    ServerConfigManager::Offers().specEventSkinPackSaleOff = {engine::clock().now(), 60'000};
    EXPECT_EQ(skins(), Tables().configRecommendPackItem_EventSkinSaleOff());
}

TEST_F(OlderOffers, packsTellTheirGunsAndBoosts) {
    const auto guns = [](TYPE type, int offer) { return RecommendPackMng::GetGunIDFromPack(offer, type); };
    const auto boosts = [](TYPE type, int offer) {
        return RecommendPackMng::GetBoostIDFromPack(offer, type);
    };
    for (const TYPE type : {TYPE::STARTER, TYPE::TRIGGER, TYPE::PERMANENT}) {
        const auto set = RecommendPackMng::GetConfigRecommendSet(type);
        // Offer 5 has two packs, at index 1 and 2, and product 71 is on the first of them. The
        // index is what ties the items to their pack, hence the loop below.
        set.packs->records = {Pack(0, 1), Pack(5, 71), Pack(5, 2)};
        for (int place = 0; place < 3; ++place) set.packs->records[place]->index = place;
        set.items->records = {Item(0, "GUN", "AK47"),   Item(0, "BOOST", "NEVERREPAIR"),
                              Item(1, "GUN", "AK47"),   Item(1, "BOOST", "DOUBLECASH"),
                              Item(2, "GUN", "Magnum"), Item(2, "GUN", "Nothing")};
    }
    const int rifle = Game().purchases.GetGunID("AK47"), revolver = Game().purchases.GetGunID("Magnum");
    EXPECT_EQ(guns(TYPE::STARTER, 0), List<int>());
    EXPECT_EQ(boosts(TYPE::STARTER, 0), List<int>{7});
    // Both packs of offer 5 count, so the rifle of one and the revolver of the other are listed;
    // the item called Nothing names no gun and is dropped. For PERMANENT the pack with product 71
    // loses its gun, while its boost, 4, is still told.
    EXPECT_EQ(guns(TYPE::TRIGGER, 5), (List<int>{rifle, revolver}));
    EXPECT_EQ(guns(TYPE::PERMANENT, 5), List<int>{revolver}) << "its product is no longer listed";
    EXPECT_EQ(boosts(TYPE::PERMANENT, 5), List<int>{4});
    EXPECT_EQ(guns(TYPE::CHALLENGE, 5), List<int>());
}

TEST_F(OlderOffers, smallQuestionsAboutPacks) {
    EXPECT_EQ(RecommendPackMng::GetPackIndexWithLowestPrice({Pack(0, 1, 4), Pack(0, 2, 2), Pack(0, 3, 2)}),
              1);
    // Both numbers are raised by 1000 and joined, 5 and 2 giving 1005 and 1002, so small numbers
    // take four digits and can't run into each other.
    EXPECT_EQ(RecommendPackMng::GetUniqueID(TYPE::STARTER, 5, 2), "STARTER+10051002");
    EXPECT_EQ(RecommendPackMng::GetUniqueID(TYPE::TRIGGER, 0, 0), "TRIGGER+10001000");
    EXPECT_EQ(RecommendPackMng::GetInvalidBattlePack35Ids(1), (List<int>{200, 213}));
    EXPECT_EQ(RecommendPackMng::GetInvalidBattlePack35Ids(3), (List<int>{210, 213}));
    EXPECT_EQ(RecommendPackMng::GetInvalidBattlePackPlusIds(2), (List<int>{0, 1, 10, 11, 471, 472}));
    EXPECT_EQ(RecommendPackMng::GetRecommendPackForCheat(14).size(), Tables().configTechOffer()->count());
    EXPECT_TRUE(RecommendPackMng::GetRecommendPackForCheat(13).empty());
}

// --- Offers after battles ---------------------------------------------------------------------------------

TEST_F(OlderOffers, anOfferOpensRestsAndOpensAgainAfterDefeats) {
    CustomOfferMng& offers = CustomOfferMng::Instance();
    // Not a mere question: asking can open the offer or count a defeat, so the checks below depend
    // on their order.
    const auto after = [&](int mission, bool isWon) {
        return !offers.GetAllSegmentPackOffer(mission, isWon).empty();
    };
    // For missions 10 to 20: open for 10 seconds, 20 more of rest, then at the second defeat.
    offers.allOfferSegments = {{1, "free", 10, 20, 20, 10, 2, -1}};
    EXPECT_FALSE(after(9, false));
    EXPECT_FALSE(after(21, false));
    EXPECT_TRUE(after(10, true));
    EXPECT_TRUE(CustomOfferMng::IsOfferRunning(1));
    EXPECT_EQ(offers.GetTimelifePackOffer(1), engine::clock().now().ticks() + 10 * Span::kPerSecond);
    EXPECT_EQ(offers.GetTimelifePackOffer(2), -1);
    EXPECT_EQ(RecommendPackMng::GetFirstConversionOfferPack().size(), 1);
    EXPECT_FALSE(after(10, false)) << "it is open";
    Wait(11);
    EXPECT_FALSE(CustomOfferMng::IsOfferRunning(1));
    EXPECT_FALSE(after(10, false)) << "it rests";
    // 31 seconds have passed, more than 10 open and 20 of rest. The defeats met meanwhile didn't
    // count, nor does a victory: the first defeat from here is refused and the second opens the
    // offer.
    Wait(20);
    EXPECT_FALSE(after(10, true));
    EXPECT_FALSE(after(10, false));
    EXPECT_TRUE(after(10, false));
    User().purchasedCount = 1;
    Wait(31);
    EXPECT_FALSE(after(10, false)) << "the player has paid";

    // The last value is the weekday the offer is meant for, where -1 above leaves the day open. No
    // rest is set, and the group now fits the player who has paid.
    offers.allOfferSegments = {{1, "paid", 10, 20, 0, 10, 2, int(engine::clock().now().weekday())}};
    EXPECT_TRUE(after(10, true)) << "its day";

    OfferSegmentUserData stored;
    stored.LoadDataSegments(PlayerPrefs::GetString(CustomOfferMng::kKey));
    EXPECT_EQ(stored.ToRawData(), offers.GetRawDataCloud());
    // The progress is kept by the range of missions, so the opening for the paid group adds to the
    // two for the free one.
    EXPECT_EQ(stored.Of("10_20").iSegmentShowingCounter, 3);
    // An entry with too few fields keeps its range and falls back to 0_0_-1_-1, one without a
    // range is dropped, and a full entry comes back unchanged.
    stored.LoadDataSegments("1_2:7_1;nonsense;3_4:1_2_30_40");
    EXPECT_EQ(stored.ToRawData(), "1_2:0_0_-1_-1;3_4:1_2_30_40;");
}

// --- The street vendor ------------------------------------------------------------------------------------

constexpr const char* kVendorsRules =
    R"({"eventCode": 7, "eventTitle": "The \"cart\"", "intervalMission": 2, "packinfos": [
    {"id": 1, "oldpurchaseid": 1, "newsku": "cheap", "packtype": 34, "typeltv": "ALL", "crtprice": "1.99$"},
    {"id": 2, "oldpurchaseid": 1, "newsku": "dear", "packtype": 34, "typeltv": "free,cpi3", "crtprice": "4.99$"},
    {"id": 3, "oldpurchaseid": 2, "newsku": "large", "packtype": 34, "installday": 1, "typeltv": "all", "crtprice": "9"},
    {"id": 4, "oldpurchaseid": 12, "newsku": "whales", "packtype": 34, "typeltv": "whale30", "crtprice": "9$"}]})";

TEST_F(OlderOffers, theVendorSellsWhatSuitsThePlayerWhileHisEventLasts) {
    StreetVendorMng& vendor = StreetVendorMng::Instance();
    EXPECT_FALSE(StreetVendorMng::IsEventSVAvailable()) << "nobody has announced him";
    vendor.streetVendorCf = StreetVendorConfig(kVendorsRules);
    EXPECT_EQ(vendor.GetEventTitle(), "The \\cart\\");
    vendor.SetEventInfo(engine::clock().now().addSeconds(30).write("dd/MM/yyyy HH:mm:ss"), 7);
    StreetVendorMng::ValidateAllConditions();
    EXPECT_TRUE(StreetVendorMng::IsEventSVAvailable());
    // Stored are the event's code, the player's class and the products bought, none so far.
    EXPECT_EQ(PlayerPrefs::GetString("streetvendorudata"), "7|0|");
    // Rows 1 and 2 suit a new player and share product 1, so they make one pack. Row 3 asks for a
    // day since installing and row 4 for another class.
    ASSERT_EQ(vendor.allAvailablePacks.size(), 1);
    EXPECT_EQ(vendor.allAvailablePacks.first().aPackPurchaseIds, List<int>{1}) << "the player is new";
    ASSERT_EQ(vendor.listIAPAvailable.size(), 1);
    EXPECT_EQ(vendor.listIAPAvailable.first().sku, "dear");
    ASSERT_EQ(vendor.GetAllPacks().size(), 1);
    EXPECT_TRUE(vendor.GetSVItemDetailFromAvailablePacks(1, "cheap"));

    // Two days after the first start row 3 is allowed as well. Row 4 stays out in spite of the
    // money spent, since the class isn't worked out again during the event.
    User().firstStartTime = engine::clock().now().addDays(-2).ticks();
    User().purchasedmoney = 60;  // his class for the player stays
    StreetVendorMng::ValidateAllConditions();
    EXPECT_EQ(vendor.GetAllPacks().size(), 2);
    EXPECT_EQ(vendor.listIAPAvailable.size(), 1);
    // The bought products are stored as text, so 12 must be compared as a whole number; the packs
    // are computed anew to take a purchase into account.
    vendor.SetBoughtPack(12);
    StreetVendorMng::ComputeToGetAvailableSVPacks();
    EXPECT_EQ(vendor.GetAllPacks().size(), 2) << "12 is neither 1 nor 2";
    vendor.SetBoughtPack(1);
    StreetVendorMng::ComputeToGetAvailableSVPacks();
    EXPECT_EQ(vendor.GetAllPacks().size(), 1);
    EXPECT_EQ(PlayerPrefs::GetString("streetvendorudata"), "7|0|12,1,");

    // Asks first and counts afterwards: with an interval of 2 the answers after 0, 1 and 2 counted
    // battles are no, no and yes.
    for (const bool hasCome : {false, false, true}) {
        EXPECT_EQ(StreetVendorMng::IsValidPlayingBattleInterval(), hasCome);
        Game().segments.IncreasePlayingBattleCounter();
    }
    Wait(31);
    EXPECT_FALSE(StreetVendorMng::IsEventSVAvailable());
    // A new code empties the list of bought products and works out the class anew, which is now 9
    // instead of 0.
    vendor.streetVendorCf.iEventCode = 8;
    vendor.SetEventInfo("01/02/2030 00:00:00", 8);
    StreetVendorMng::ValidateAllConditions();
    EXPECT_EQ(vendor.ToUserRawData(), "8|9|") << "another event begins anew";
}

TEST_F(OlderOffers, theVendorsPicturesAreFetchedAndGoWithTheGame) {
    StreetVendorMng& vendor = StreetVendorMng::Instance();
    // The request returns before the pictures are there: after two seconds there are none, after
    // four there are. Whoever draws with them must expect an empty atlas in between.
    vendor.RequestLoadAtlas();
    Wait(2);
    EXPECT_FALSE(vendor.atlasStreetVendor());
    Wait(2);
    EXPECT_TRUE(vendor.atlasStreetVendor());
    vendor.UnloadAtlas();
    EXPECT_FALSE(vendor.atlasStreetVendor());
}

// --- Sales ------------------------------------------------------------------------------------------------

TEST_F(OlderOffers, salesAreForTheirPlayers) {
    constexpr SaleOffType kPass = SaleOffType::BattlePassFirst;
    const SaleOffOfferSegment everybody(kPass, USER_TYPE::all, 3), paying(kPass, USER_TYPE::paid, 0);
    // The 3 is the least number of days, and day 3 itself counts. The next two fail for one reason
    // each: too few days, then the wrong group.
    EXPECT_TRUE(everybody.IsValidOffer({kPass, USER_TYPE::free, 3}));
    EXPECT_FALSE(everybody.IsValidOffer({kPass, USER_TYPE::paid, 2}));
    EXPECT_FALSE(paying.IsValidOffer({kPass, USER_TYPE::free, 9}));
    EXPECT_FALSE(SaleOffOfferManager::Instance().IsValidOffer(RecommendPackMng::GetUserSegment(kPass)));
    User().firstStartTime = engine::clock().now().addDays(-4).ticks();
    EXPECT_TRUE(SaleOffOfferManager::Instance().IsValidOffer(RecommendPackMng::GetUserSegment(kPass)));
    EXPECT_FALSE(SaleOffOfferManager::Instance().IsValidOffer({SaleOffType::Undefined, USER_TYPE::free, 9}));

    SaleOffOfferData bought;
    bought.PurchaseSaleOff(kPass);
    bought.WriteData();
    EXPECT_EQ(PlayerPrefs::GetString("SaleOffPurchase"), "0:1;");
    SaleOffOfferData again;
    again.LoadData();
    EXPECT_TRUE(again.IsPurchasedSaleOff(kPass));
}

TEST_F(OlderOffers, dronesAreOnSaleFromFridayToSunday) {
    const struct {
        int day;
        bool isOnSale;
    } days[] = {{5, false}, {9, true}, {10, true}, {11, true}};
    for (const auto& [day, isOnSale] : days) {
        StartOn(day);
        DroneSaleMng sale;
        EXPECT_EQ(sale.isActiveSaleOff, isOnSale) << day;
        if (!isOnSale) continue;
        const Date end = ServerConfigManager::FromFileTime(sale.GetEndTime());
        // The end is the last second of Sunday whichever of the three days the game starts on, so
        // a late start has a shorter sale.
        EXPECT_EQ(end.write("yyyy-MM-dd HH:mm:ss"), "2026-01-11 23:59:59") << day;
    }
    EXPECT_EQ(DroneSaleMng::GetPacks().size(), 2);
    Tables().configDroneShopPack()->records.first()->fakePrice = "";
    EXPECT_EQ(DroneSaleMng::GetPacks().size(), 1);
}

// --- Mails from other games -------------------------------------------------------------------------------

TEST_F(OlderOffers, promotionsWriteTheirMails) {
    const auto text = [](int id) { return QUtil::GetString(id); };
    EXPECT_EQ(TLWPromotionContent::GetNormalContent("5 boxes"),
              "You have earned 5 boxes in another game of ours.\n\n" + text(10588) + "\n\n" + text(10589));
    const std::string pass = TLWPromotionContent::GetBattlePassContent("Battle Pass Plus", "Harvest");
    EXPECT_NE(pass.find("\n - Press \"Download Events\" on the map.\n - " + text(10586) +
                        "\n - Open the Battle Pass \"Harvest\".\nYour Battle Pass Plus"),
              pass.npos);
    EXPECT_TRUE(create("Promotions")->add<TLWPromotionManager>()->_rewardClaimed.empty());
    // Stored before the component is added, as the new component has to find it. The closing bar
    // adds no empty third entry.
    PlayerPrefs::SetString("_rewardClaimed", "a|b|");
    EXPECT_EQ(create("Promotions")->add<TLWPromotionManager>()->_rewardClaimed,
              (List<std::string>{"a", "b"}));
}

}  // namespace
