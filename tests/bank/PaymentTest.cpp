/*
 * Runs the payment code from price text to reward, on a game that the BankGame fixture drives. The
 * currency checks need no game. ForeignStore writes a store catalogue and only then starts one,
 * while the other tests run on BankGame itself under the name Payments. Purchases and timers move
 * with game time, so a test calls Wait before it reads the outcome from User() or from the
 * recorded Calls.
 */
#include "config/ConfigManager.h"
#include "config/offers/ConfigPromotionPacks.h"
#include "core/definitions/PriceType.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/weapons/OwnedGuns.h"
#include "engine/base/Date.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "meta/offers/BasicPacksPromotionSystem.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/shop/PaymentController.h"
#include "meta/shop/ShopBankView.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "tests/bank/BankGame.h"
#include "ui/dialogs/QMessageBox.h"

namespace {

using namespace QProject;
using Payments = BankGame;

// The code may be in lower case. A code without a known sign, such as ZZZ, gets the bare number
// with two decimals. GetMinorUnit gives the count of decimal places, and an empty code falls back
// to 2.
TEST(Currencies, areWrittenAsAtHome) {
    EXPECT_EQ(PaymentController::FormatCurrency(1234.5, "usd"), "$1,234.50");
    EXPECT_EQ(PaymentController::FormatCurrency(109000, "VND"), "109.000 ₫");
    EXPECT_EQ(PaymentController::FormatCurrency(4.5, "ZZZ"), "4.50");
    for (const auto& [code, places] :
         {std::pair{"JPY", 0}, {"XAU", 0}, {"KWD", 3}, {"CLF", 4}, {"EUR", 2}, {"", 2}})
        EXPECT_EQ(PaymentController::GetMinorUnit(code), places) << code;
}

// The catalogue has to be written and named in the profile before Begin. Its folder is gone right
// after, so the prices must have been read by then.
class ForeignStore : public BankGame {
    void SetUp() override {
        const std::string folder = createTemporaryFolder();
        profile.services.catalogueFile = folder + "/products.json";
        writeFile(profile.services.catalogueFile, R"([
            {"id": "com.tessaline.002paymoney", "priceText": "2,30 €", "price": "2.3", "currency": "EUR"},
            {"id": "com.tessaline.template.10usd", "priceText": "10,99 €", "price": "10.99", "currency": "EUR"}])");
        Begin();
        removePath(folder);
    }
};

// A price from the store wins over the dollar amount passed in, which serves only for an id the
// store lacks.
TEST_F(ForeignStore, itsPricesGoBeforeTheTables) {
    EXPECT_EQ(PaymentController::GetLocalizedPricing(kSmallGold, 1.99f), "2,30 €");
    EXPECT_EQ(PaymentController::GetLocalizedPricing("unknown", 4.99f), "$4.99");
    // The id carries a store suffix that the catalogue's id does not have, and is still found: 2.3
    // EUR with two decimal places gives 230.
    EXPECT_EQ(PaymentController::GetLocalPricingWithMinorUnit("com.tessaline.002paymoney.appleappstore", 0),
              230);
    // $9.99 leads to the template for 10usd and takes its price. $9.95 has no template, so the
    // dollar amount comes back, with a space after the sign.
    EXPECT_EQ(PaymentController::GetLocalizedPriceBySearchingTemplate("$9.99"), "10,99 €");
    EXPECT_EQ(PaymentController::GetLocalizedPriceBySearchingTemplate("$9.95"), "$ 9.95");
}

TEST_F(Payments, areCountedAndReported) {
    for (const char* name : {"002", "005", "010", "020"}) {
        PaymentController::Buy(format("com.tessaline.{0}paymoney", name));
        Wait(0.2f);
    }
    Wait(4);
    // Prices are kept in cents. 4.99 counts as 498, as a float product just below 499 does when
    // its fraction is cut off.
    EXPECT_EQ(User().boughtMoneyCount, (List<int>{199, 498, 999, 1999}));
    EXPECT_EQ(User().purchasedmoney, 37);
    EXPECT_EQ(User().lifeIAPCounter, 4);
    EXPECT_EQ(User().boughtSKUIDs.get(kSmallGold), 1);
    // Four packs were bought, yet the average covers the first three, about 5.66; the newest, at
    // 19.99, is not in it.
    EXPECT_FLOAT_EQ(PaymentController::GetAveragePriceOfTheLast3SKU(), (1.99f + 4.99f + 9.99f) / 3);
    EXPECT_EQ(Calls("attribution.event af_purchase_bank_succeed").size(), 4);
    EXPECT_EQ(Calls("attribution.event af_purchase_first_time").size(), 1);
    EXPECT_FALSE(QMessageBox::isMessageBoxShowing());
}

// Rewrites the first pack in the loaded tables so that it holds one gun. The first purchase hands
// the gun over; the second finds it owned and pays convertGold, 300, instead. The gold is noted
// between the two, so only the second purchase is measured.
TEST_F(Payments, aGunThatIsOwnedIsPaidOut) {
    const auto pack = Tables().configPromotionPacks()->records.first();
    const auto gun = Shared<ConfigPromotionPacksItemsRecord>::make();
    gun->sku = pack->sku;
    gun->gunPic = "AK47";
    gun->convertGold = 300;
    gun->itemType = ItemType::WEAPON;
    pack->items = {gun};
    EXPECT_EQ(PaymentController::ApplyPurchase(pack->sku).first().Id, "AK47");
    EXPECT_TRUE(Game().guns.isOwnedGun("AK47"));
    const std::int64_t gold = User().payMoney;
    EXPECT_EQ(PaymentController::ApplyPurchase(pack->sku).first().Type, PurchaseRewardType::Gold);
    EXPECT_EQ(User().payMoney, gold + 300);
}

// A shortage of one currency starts the promotion, and its time is then read through the other. It
// ends one second before midnight: started at 10:00:00, it has 50,399 seconds left.
TEST_F(Payments, aShortageStartsOnePromotionUntilMidnight) {
    const Date now = ServerConfigManager::Now();
    BasicPacksPromotionSystem::CheckActivePack(PriceType::PriceTypeGame);
    const Span left(BasicPacksPromotionSystem::RemainingTime(PriceType::PriceTypePay));
    EXPECT_EQ(left.wholeSeconds(), (now.date().addDays(1) - now).wholeSeconds() - 1);
    EXPECT_TRUE(BasicPacksPromotionSystem::CashPackPromotionData().ActiveOnceToday());
    BasicPacksPromotionSystem::SetCheatRemainingTime(2 * Span::kPerSecond);
    Wait(2.5f);
    EXPECT_FALSE(BasicPacksPromotionSystem::CashPackPromotionData().ActiveOnceToday());
}

TEST_F(Payments, anOpenScreenKeepsOtherLobbyEventsOut) {
    const auto sent = [] { return Calls("attribution.event af_lobby_int").size(); };
    AppsflyerEventTracking::TrackEventLobbyInteract("Pylon", -1);
    // write() gives JSON text, hence the inner quotes. The event reports "Pylon" under the name
    // "Tower".
    EXPECT_EQ(LastEvent("af_lobby_int")["af_map_int"].write(), "\"Tower\"");
    AppsflyerEventTracking::TrackEventLobbyInteract("Shop", -1);
    AppsflyerEventTracking::TrackEventLobbyInteract("Quest", -1);
    ShopBankView::TrackSubAction(TRACKING_SUB_ACTION_TYPE::BUY);
    // Four calls have been made by now, but only two events went out.
    EXPECT_EQ(sent(), 2);
    AppsflyerEventTracking::TrackSubAction("Shop", TRACKING_SUB_ACTION_TYPE::UPGRADE, VIEW_SUB_ACTION::GUN);
    EXPECT_EQ(LastEvent("af_lobby_int")["af_map_int_action"].write(), "\"UPGRADE\"");
}

}  // namespace
