/*
 * Opens the dialogs that give rewards or sell packs, drives them with button calls and game time,
 * and compares what they show with the player's balances, stored values and shared offer state.
 * Tables, features and managers are prepared before the opening; some dialogs are shown through a
 * controller, others are placed directly with Put. Waits then let countdowns run out, so the
 * length given to an offer and the waits after it belong together.
 */
#include "config/ConfigManager.h"
#include "config/offers/ConfigRecommend.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/util/QUtil.h"
#include "data/economy/Properties.h"
#include "engine/object/SceneObject.h"
#include "meta/offers/OlderServerOffers.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/offers/recommended/CustomOfferMng.h"
#include "meta/offers/sales/SaleUI.h"
#include "meta/offers/vendor/StreetVendorMng.h"
#include "meta/older/offers/DroneSaleMng.h"
#include "meta/older/offers/OfferTimes.h"
#include "meta/older/offers/dialogs/DialogCustomOffer.h"
#include "meta/older/offers/dialogs/DialogFlashSale.h"
#include "meta/older/offers/dialogs/DialogLoginReward.h"
#include "meta/older/offers/dialogs/DialogNotEnough.h"
#include "meta/older/offers/dialogs/DialogSpecialOffer.h"
#include "meta/older/offers/dialogs/GuiRecommendPackEvent.h"
#include "meta/older/offers/sales/SaleoffEventController.h"
#include "meta/wheels/SpinActionEvent.h"
#include "tests/oldershop/OlderShopGame.h"
#include "ui/dialogs/GuiManager.h"

namespace QProject {

namespace {

using TYPE = RecommendPackMng::TYPE;

class OfferDialogs : public OlderShopGame {
protected:
    template <class Controller>
    static auto Show(const Parameters& parameters = With()) {
        GuiManager::Show(OlderController<Controller>(), parameters);
        return OlderController<Controller>()->dialog;
    }
    static Shared<RecommendPackRecord> Pack(const char* background, int width = 0) {
        const auto row = Shared<RecommendPackRecord>::make();
        row->name = "Pack";
        row->bgExt = background;
        row->sizeX = width;
        row->purchaseId = 1;
        return row;
    }
    static List<float> PlacesOf(const SceneObject& cards) {
        List<float> places;
        for (const Handle<SceneObject>& card : cards.children()) places.add(card->localPosition().x);
        return places;
    }
};

// --- Gifts and sales --------------------------------------------------------------------------------------

TEST_F(OfferDialogs, theGiftForLoggingInIsGivenOnce) {
    User().level = 12;
    const std::int64_t cash = User().GameMoney(), gold = User().payMoney;
    auto gift = Show<DialogLoginRewardController>();
    gift->ShowEventBossChallenge();
    EXPECT_EQ(gift->moneyAmount->text(), "36000");
    // Three claims through two methods may pay once: the balances rise by 36000 cash and 10 gold,
    // not by a multiple.
    gift->ClaimRewards();
    gift->ClaimRewards();
    gift->ClaimRewardsDaily();
    EXPECT_EQ(User().GameMoney(), cash + 36000);
    EXPECT_EQ(User().payMoney, gold + 10);
    // The dialog after the restart is a new one, so the claim has to be remembered with the saved
    // player and not in the dialog.
    KillAndRestart();
    Show<DialogLoginRewardController>()->ClaimRewardsDaily();
    EXPECT_EQ(User().GameMoney(), cash + 36000);
}

TEST_F(OfferDialogs, aGunIsOnSaleForAnHour) {
    const Shared<ItemConfig> gun = Tables().configItem()->GetConfigByID(kRifle);
    // The saving is 667 of 1000, that is 66.7 percent, and the label says 66: the fraction is cut,
    // not rounded.
    gun->priceUnlock = 1000;
    gun->priceSale = 333;
    Game().properties.SetIdGunSale(0);
    GuiManager::Show(OlderController<SaleUIController>(), With(kRifle, true));
    SaleUI& sale = *OlderController<SaleUIController>()->saleUI;
    EXPECT_EQ(sale.percent->text(), "SALE 66%");
    const std::int64_t end = User().timeSaleEnd;
    Wait(2);
    sale.ShowSale(kRifle, true);
    EXPECT_EQ(User().timeSaleEnd, end) << "it is on sale already";

    // Moves the end relative to the present second and runs one frame by hand. With 0 the sale
    // still holds; at -1 the end has passed, DisBuyGO appears and the time label changes.
    const auto endsIn = [&](int seconds) {
        User().timeSaleEnd = QUtil::GetNumberOfSecondsFromMilestone() + seconds;
        sale.frame();
        return sale.DisBuyGO->isActive();
    };
    EXPECT_FALSE(endsIn(0));
    EXPECT_TRUE(endsIn(-1));
    EXPECT_EQ(sale.remainTime->text(), "Time Out.");
}

TEST_F(OfferDialogs, theSummerSaleHasItsDaysAndCountries) {
    auto& event = SaleoffEventController::event();
    event.m_dStartEventTime = clock().now();
    event.m_dEndEventTime = clock().now().addSeconds(5);
    EXPECT_TRUE(SaleoffEventController::IsValidEventTime());
    // The start belongs to the period and the end does not: with both at the present moment,
    // nothing is left of it.
    event.m_dEndEventTime = clock().now();
    EXPECT_FALSE(SaleoffEventController::IsValidEventTime());
    Game().features.countryAutoDetect = "id";
    EXPECT_FALSE(SaleoffEventController::isValidCountries());
    Game().features.countryAutoDetect = "ID";
    EXPECT_TRUE(SaleoffEventController::isValidCountries());
}

// --- Offers with an end -----------------------------------------------------------------------------------

TEST_F(OfferDialogs, eachSpecialOfferHasItsTurnUntilTheTimeIsOver) {
    Tables().LoadSpecialOffers("Loop1");
    OlderServerOffers& server = ServerConfigManager::Offers();
    server.hasSpecialOfferFromServer = true;
    server.specialOffer = {clock().now(), 8000};
    int& current = Game().features.specialOfferCurrentId;
    current = -1;
    auto offer = Show<DialogSpecialOfferController>();
    Wait(2);
    EXPECT_EQ(current, 0);
    EXPECT_GT(offer->packsPos->childCount(), 0);
    offer->BtnLater();
    // The repeated press must not use up another offer: the index goes from 0 to 1, not to 2.
    offer->BtnLater();
    EXPECT_EQ(current, 1) << "only one had its turn";
    Wait(1);
    EXPECT_FALSE(offer);

    offer = Show<DialogSpecialOfferController>();
    EXPECT_TRUE(offer) << "a new dialog";
    // With the three seconds before, ten have passed, more than the 8000 milliseconds the offer
    // was given. Its end closes the dialog and also clears the server's flag.
    Wait(7);
    EXPECT_FALSE(offer);
    EXPECT_EQ(current, 2);
    EXPECT_FALSE(server.hasSpecialOfferFromServer);
}

TEST_F(OfferDialogs, anOfferAfterABattleClosesWithItsTime) {
    CustomOfferMng& offers = CustomOfferMng::Instance();
    // Missions 1 to 99, four seconds open, on whatever day. The call below is made for its effect:
    // it starts offer 1, which the dialog is then opened for.
    offers.allOfferSegments = {{1, "free", 1, 99, 20, 4, 2, -1}};
    offers.GetAllSegmentPackOffer(8, true);
    const auto offer = Show<DialogCustomOfferController>(With(int(TYPE::FIRST_CONVERSION), 1));
    EXPECT_FALSE(offer->btnLater->isActive()) << "its button comes later";
    Wait(2.5f);
    EXPECT_TRUE(offer->btnLater->isActive());
    EXPECT_GT(offer->packsPos->childCount(), 0);
    // Of the four seconds 2.5 are gone; the 1.5 left are shown as 1. Three more seconds pass the
    // end, so the dialog closes and drops its cards.
    EXPECT_EQ(offer->countDownTimeLbl->text(), "00 : 01");
    Wait(3);
    EXPECT_FALSE(offer->IsShown());
    EXPECT_EQ(offer->packsPos->childCount(), 0);
}

TEST_F(OfferDialogs, whoHasPaidMayRefuseMoreOffers) {
    Game().features.timeToCheckSkipPromoPack = 1;
    const Parameters shown = With(int(TYPE::FIRST_CONVERSION), 1);
    const auto offer = Show<DialogCustomOfferController>(shown);
    EXPECT_EQ(offer->objSkipOption->localScale().x, 0) << "a free player can't";
    offer->HideMe(false);
    User().purchasedCount = 1;
    offer->ShowMe(shown);
    EXPECT_EQ(offer->objSkipOption->localScale().x, 1);
    offer->BtnSkipClick();
    offer->HideMe(false);
    offer->ShowMe(shown);
    EXPECT_FALSE(offer->IsShown());
}

TEST_F(OfferDialogs, aFreePackStaysUntilTheEndOfTheDay) {
    const std::int64_t sinceMidnight = (clock().now() - clock().now().date()).ticks();
    // The day ends one second before midnight: at 10:00:00 the pack has 13:59:59 left.
    EXPECT_EQ(TicksLeftToday(), Span::kPerDay - Span::kPerSecond - sinceMidnight);
}

// --- Rows of cards ----------------------------------------------------------------------------------------

TEST_F(OfferDialogs, theDronesOnSaleStandSideBySide) {
    auto& packs = Tables().configDroneShopPack()->records;
    packs = {Pack("bg1"), Pack("bg2"), Pack("event_bg", 500)};
    // DroneSaleMng leaves out a pack with an empty price text, and Pack sets none.
    for (const auto& pack : packs) pack->fakePrice = "$9";
    const auto sale = Put<DialogDroneSale>("Older/Offers/DroneSale");
    // Set before the showing; the waits below add up to 7.2 seconds and so run past these six.
    DroneSaleMng::Instance().timeEndSaleOff = ServerConfigManager::lServerTime() + 6 * Span::kPerSecond;
    sale->ShowMe();
    Wait(2);
    EXPECT_EQ(PlacesOf(*sale->packsPos), (List<float>{-255, 195, 745}));

    // Changes the live table, but the three cards stay until a purchase event names DRONES; the
    // event for OTHER leaves them alone.
    packs = {packs[0]};
    GameDirector::Events().HandleEvent(
        IAPActionEvent(Query::Create("IAPSuccessful", {"recommendtype=OTHER"})));
    Wait(0.1f);
    EXPECT_EQ(sale->packsPos->childCount(), 3);
    GameDirector::Events().HandleEvent(
        IAPActionEvent(Query::Create("IAPSuccessful", {"recommendtype=DRONES"})));
    Wait(0.1f);
    EXPECT_EQ(sale->packsPos->childCount(), 1);
    Wait(5);
    EXPECT_EQ(sale->countDownTimeLbl->text(), "Ended");
    EXPECT_FALSE(sale->goScale->isActive());
}

TEST_F(OfferDialogs, theStreetVendorCountsHisVisits) {
    StreetVendorMng::Instance().streetVendorCf.iLogBundleShowed = 3;
    // With a limit of 3 the third visit puts the count back to 0, and the fourth starts again at
    // 1.
    for (const int counted : {1, 2, 0, 1}) {
        Show<DialogStreetVendorController>()->HideMe();
        EXPECT_EQ(PlayerPrefs::GetInt("streetvendor_bundleshowed"), counted);
    }
}

TEST_F(OfferDialogs, ticketsComeInPairs) {
    const auto dialog = Put<DialogNotEnough>("Older/Offers/NotEnough");
    auto& packs = Tables().configRecommendPack_MonkeyEvent()->records;
    packs.clear();
    for (int i = 0; i < 5; ++i) packs.add(Pack("bg1"));
    for (const auto& pack : packs) pack->promoType = 9;
    // All five packs match promotion 9, yet two cards are placed, at equal distances from the
    // middle.
    dialog->showTicketBuyPromo(9);
    EXPECT_EQ(PlacesOf(*dialog->ticketitem), (List<float>{-165, 165}));
}

TEST_F(OfferDialogs, nothingIsRecommended) {
    const auto screen = Show<GuiRecommendPackController>();
    screen->Show();
    // With nothing to offer, the screen shrinks to 0 and leaves the map's state free, so the map
    // isn't held by a screen nobody sees.
    EXPECT_EQ(screen->object().localScale().x, 0);
    EXPECT_EQ(Game().subMapState(), SubMapState::MAP_STATE_NONE);
}

}  // namespace

}  // namespace QProject
