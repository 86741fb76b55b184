/*
 * Exercises the older banks: single rows for cash and gold, the visit that wraps them, the pages
 * and recommended packs, and the shop for skins. Helpers build the table rows by hand, so prices
 * and limits are known, and clicks then go through the questions, the store and the player's data.
 * Purchases for real money answer after a while and need a Wait; those for gold need SayYes. The
 * player is shared, so balances are set just before the click they are to explain.
 */
#include "config/ConfigManager.h"
#include "config/offers/ConfigBasicGamePack.h"
#include "config/skins/ConfigSkinForSale.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "core/GameDirector.h"
#include "data/weapons/OwnedGuns.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/services/LocalServices.h"
#include "engine/services/Purchases.h"
#include "engine/services/Services.h"
#include "flow/battle/BattlePreparationUIActionEvent.h"
#include "meta/older/shop/bank/GuiPayment.h"
#include "meta/older/shop/bank/GuiPaymentItem.h"
#include "meta/older/shop/bank/PackTypeBrowser.h"
#include "meta/older/shop/bank/PaymentView.h"
#include "meta/older/shop/bank/RecommendedPacks.h"
#include "meta/older/shop/skins/BankSkinItem.h"
#include "meta/older/shop/skins/BankSkinSellPack.h"
#include "meta/older/shop/skins/BankSkinUI.h"
#include "tests/oldershop/OlderShopGame.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

class OlderBanks : public OlderShopGame {
protected:
    // A price in real money is stored as 0 whatever the value of PriceIAP; the other currencies
    // keep their own number. A product of -1 means that none is given.
    static Shared<PackConfig> Pack(int item, int value, float price, PriceType currency, int product = -1) {
        const auto pack = Shared<PackConfig>::make();
        pack->typeA = std::uint8_t(item);
        pack->value = value;
        pack->Price = price;
        pack->priceType = std::uint8_t(currency == PriceType::PriceIAP ? 0 : int(currency));
        pack->paymentIdx = std::int16_t(product);
        pack->icon = "Icon_Gold1";
        return pack;
    }
    Handle<GuiPaymentItem> Row(const Shared<PackConfig>& pack) {
        const auto row = Put<GuiPaymentItem>("PaymentGuiItem");
        row->SetUp(pack);
        return row;
    }
    Handle<BankSkinSellPack> Card(int price, int reduced) {
        const auto sale = Shared<SkinForSaleRecord>::make();
        sale->picName = "AK47";
        sale->skinIndex = 2;
        sale->price = price;
        sale->pricesaleoff = reduced;
        sale->group = "A";
        const auto card = Put<BankSkinSellPack>("Older/Shop/SkinCard");
        card->Init(sale);
        return card;
    }
};

constexpr int kCash = 0, kGold = 1;

// --- Packs ------------------------------------------------------------------------------------------------

TEST_F(OlderBanks, aPackForRealMoneyIsBoughtInTheStoreUntilItIsSoldOut) {
    const auto pack = Pack(kGold, 200, 1.99f, PriceType::PriceIAP, 1);
    // Sets a limit of two purchases, which gives the two rounds below: one left, then none.
    pack->paymentType = 1;
    pack->paymentParam = 2;
    const auto row = Row(pack);
    EXPECT_EQ(row->lbPrice->text(), "$1.99");
    for (const char* left : {"1 left for you", ""}) {
        User().payMoney = 0;
        row->OnClick();
        Wait(1);
        EXPECT_GE(User().payMoney, 200);
        EXPECT_EQ(row->lbSpecNote->text(), left);
        QMessageBox::Hide();
        Wait(1);
    }
    EXPECT_EQ(row->lbPrice->text(), "SOLD OUT");
    User().payMoney = 0;
    // A sold-out row still takes the click but answers with a message and no gold.
    row->OnClick();
    EXPECT_EQ(TakeMessage(), "You have bought all of these packs.");
    Wait(1);
    EXPECT_EQ(User().payMoney, 0);
}

TEST_F(OlderBanks, cashIsPaidWithGoldAfterAQuestion) {
    const auto row = Row(Pack(kCash, 50'000, 20, PriceType::PriceTypePay));
    User().payMoney = 30;
    const std::int64_t before = User().GameMoney();
    // The click alone takes nothing, as it opens a question. After the yes 30 becomes 10, which is
    // less than the 20 of the next try, and then neither balance moves.
    row->OnClick();
    EXPECT_EQ(User().payMoney, 30);
    SayYes();
    EXPECT_EQ(User().payMoney, 10);
    EXPECT_EQ(User().GameMoney(), before + 50'000);
    row->OnClick();
    SayYes();  // too little is left: the game offers gold instead
    EXPECT_EQ(User().payMoney, 10);
    EXPECT_EQ(User().GameMoney(), before + 50'000);
}

TEST_F(OlderBanks, whatTheGameNoLongerHasIsNotForSale) {
    const auto isForSale = [](const Shared<PackConfig>& pack) { return GuiPaymentItem::IsForSale(*pack); };
    // One case at a time: an item that is no longer sold, a product that isn't listed, then a
    // plain pack for gold that passes.
    EXPECT_FALSE(isForSale(Pack(11, 1, 2000, PriceType::PriceTypePay)));
    EXPECT_FALSE(isForSale(Pack(kGold, 1, 1, PriceType::PriceIAP, 999)));
    EXPECT_TRUE(isForSale(Pack(kCash, 1, 1, PriceType::PriceTypePay)));
}

TEST_F(OlderBanks, whatIsCountedWaitsForTheStore) {
    ServicesProfile closed;
    closed.purchases = ServiceOutcome::Unavailable;
    const auto pack = Pack(kCash, 1, 1, PriceType::PriceTypePay);
    // The open store comes first because the closed one stays in place once it is set. Type 0 has
    // no count to keep and is for sale either way; 1 and 2 need the store.
    for (const bool isOpen : {true, false}) {
        if (!isOpen) services().purchases = makeLocalPurchases(closed);
        for (const int paymentType : {0, 1, 2}) {
            pack->paymentType = std::int16_t(paymentType);
            EXPECT_EQ(GuiPaymentItem::IsForSale(*pack), isOpen || paymentType == 0) << paymentType;
        }
    }
}

// --- Visits -----------------------------------------------------------------------------------------------

struct Preparation {
    List<std::string> asked;
    void Hear(const BattlePreparationUIActionEvent& event) { asked.add(event.QueryStr); }
};

TEST_F(OlderBanks, aVisitIsReportedOnceAndHandsOverTheBoost) {
    BankVisit visit;
    Preparation preparation;
    // The handler is held by the address of a local object, so it must be removed, as at the end,
    // before that object goes.
    GameDirector::Events().AddEventHandler<&Preparation::Hear>(&preparation);
    const auto reports = [](const char* name) {
        return Calls(std::string("attribution.event ") + name).size();
    };
    // The third visit is reported and the fourth adds nothing: the count goes 0, 0, 1, 1.
    for (int i = 1; i <= 4; ++i) {
        visit.Begin();
        visit.End();
        EXPECT_EQ(reports("af_shop_open"), i >= 3 ? 1 : 0);
    }
    EXPECT_EQ(Game().subMapState(), SubMapState::MAP_STATE_NONE);
    visit.Begin();
    visit.idItemBuy = 12;
    Wait(31);
    visit.End();
    // The second End has no visit to close, so neither the time nor the boost is reported again.
    visit.End();
    EXPECT_EQ(reports("af_time_in_shop"), 1);
    EXPECT_EQ(preparation.asked, List<std::string>{"AutoUseBoost?id=12"});
    GameDirector::Events().RemoveEventHandler<&Preparation::Hear>(&preparation);
}

TEST_F(OlderBanks, theyOpenOnThePageThatWasAskedFor) {
    const auto older = Put<GuiPayment>("Older/Shop/Bank");
    // Two pages serve several tabs: Item leads to Cash and Pack to Gold.
    const std::pair<BankShopTab, TabIndex> pages[] = {{BankShopTab::PayMoney, TabIndex::Gold},
                                                      {BankShopTab::Item, TabIndex::Cash},
                                                      {BankShopTab::Pack, TabIndex::Gold}};
    for (const auto& [asked, shown] : pages) {
        older->ShowPayment(asked);
        EXPECT_EQ(older->GetCurrentTabIndex(), shown);
    }
    // The value 5, like 7 below, leaves the bank on the page it shows, here Gold and in the newer
    // bank Cash.
    older->ReadyShowPayment(BankShopTab(5));
    EXPECT_EQ(older->GetCurrentTabIndex(), TabIndex::Gold);
    older->OnCloseClick();

    GUIManager::ShowView("Screen_PaymentView", With());
    Wait(1);
    const auto newer = GUIManager::GetCurrentView().as<PaymentView>();
    newer->ReadyShowPayment(BankShopTab::GameMoney);
    newer->ReadyShowPayment(BankShopTab(5));
    newer->ReadyShowPayment(BankShopTab(7));
    EXPECT_EQ(newer->GetCurrentTabIndex(), TabIndex::Cash);
}

TEST_F(OlderBanks, recommendedPacksAreListedForWhomTheyAre) {
    const auto count = [](int kind) {
        return RecommendedPacks::PacksOf(RecommendPackMng::TYPE(kind), 1).size();
    };
    constexpr int kChallenge = 10, kPiggyBank = 23, kUnlisted = 38;
    EXPECT_EQ(count(kChallenge), 1);
    EXPECT_EQ(count(kUnlisted), 0);
    User().piggyBank_CurStep = 0;
    EXPECT_EQ(count(kPiggyBank), 0) << "it isn't full enough";
    GUIManager::ShowView("Screen_PaymentView", With());
    Wait(1);
    const auto bank = GUIManager::GetCurrentView().as<PaymentView>();
    bank->recommended->InitPack(RecommendPackMng::TYPE(kChallenge), 1);
    EXPECT_EQ(bank->recommended->packs->childCount(), 1);
}

TEST_F(OlderBanks, developersGoThroughTheKindsOfPacks) {
    // Set before the view opens, so that the browser for developers is there to be found.
    Game().state.isUseCheat = true;
    GUIManager::ShowView("Screen_PaymentView", With());
    Wait(1);
    const auto bank = GUIManager::GetCurrentView().as<PaymentView>();
    const auto browser = bank->object().componentBelow<PackTypeBrowser>();
    ASSERT_TRUE(browser);
    for (int i = 0; i < 5; ++i) browser->CheatShowPacksNext();
    EXPECT_EQ(browser->lbShowPacksCheat->text(), "permanent packs");
    EXPECT_EQ(bank->recommended->packs->childCount(), 3);
    // Six back after five forward ends one place before the start.
    for (int i = 0; i < 6; ++i) browser->CheatShowPacksPre();
    EXPECT_EQ(browser->lbShowPacksCheat->text(), "tech offer");
}

TEST_F(OlderBanks, theOldestBankNotesWhichShopsWereVisited) {
    const auto bank = Put<GuiPayment>("Older/Shop/Bank");
    // Leaves no skin reduced, so the label has no sale to tell of and reads New.
    for (const auto& skin : Tables().configSkinForSale()->records) skin->pricesaleoff = skin->price;
    bank->ShowPayment(BankShopTab::Pack);
    EXPECT_EQ(bank->lbNewSkinShop->text(), "New");
    bank->TagSkinClick();
    bank->TagDroneClick();
    EXPECT_EQ(bank->lbNewSkinShop->text(), "");
    EXPECT_EQ(bank->GetCurrentTabIndex(), TabIndex::Gold);
    KillAndRestart();
    EXPECT_TRUE(User().VisitDroneShop);
}

// --- Skins ------------------------------------------------------------------------------------------------

TEST_F(OlderBanks, aReducedSkinTellsWhatIsSaved) {
    const struct {
        // 50 of 200 is 25 percent; 1 of 3 is 33.3 and the fraction is cut. Without a reduction the
        // text is still written, but saleoff and the old price are inactive.
        int price, reduced;
        const char* percent;
    } cases[] = {{200, 150, "25% OFF"}, {3, 2, "33% OFF"}, {100, 100, "0% OFF"}};
    for (const auto& each : cases) {
        const auto card = Card(each.price, each.reduced);
        EXPECT_EQ(card->price->text(), std::to_string(each.reduced));
        EXPECT_EQ(card->saleoff_percent->text(), each.percent);
        EXPECT_EQ(card->saleoff->isActive(), each.reduced < each.price);
        EXPECT_EQ(card->oldprice->object().isActive(), each.reduced < each.price);
    }
}

TEST_F(OlderBanks, aSkinIsPaidOnceAndNeedsItsGun) {
    const auto card = Card(200, 150);
    // Without the gun the message box uses its caption for buying a gun, and the plain one stays
    // empty.
    User().Inventory().remove(kRifle);
    card->OnItemClick();
    EXPECT_EQ(QMessageBox::instance()->txtCaption->text(), "");
    EXPECT_EQ(QMessageBox::instance()->buyGunCaption->text(), "A skin needs its gun. Get it now?");
    QMessageBox::Hide();

    Game().guns.InventoryUpdate(kRifle, 1, true);
    // 100 is below the reduced price of 150, so the yes gives no skin and takes no gold.
    User().payMoney = 100;
    card->OnItemClick();
    SayYes();
    EXPECT_FALSE(Game().skins.HaveSkin("AK47", 2));
    EXPECT_EQ(User().payMoney, 100);

    // From 400 the reduced 150 is taken, not the full 200. The next click finds the skin owned and
    // takes nothing.
    User().payMoney = 400;
    card->OnItemClick();
    SayYes();
    EXPECT_TRUE(Game().skins.HaveSkin("AK47", 2));
    EXPECT_EQ(User().payMoney, 250);
    EXPECT_EQ(card->status->text(), "YOU OWNED");
    card->OnItemClick();
    EXPECT_EQ(TakeMessage(), "You owned this skin");
    EXPECT_EQ(User().payMoney, 250);
}

TEST_F(OlderBanks, theSkinShopShowsWhatGoldBuysAndKeepsTheCardsOfEachGun) {
    const auto shop = Put<BankSkinUI>("Older/Shop/BankSkins");
    shop->Init();
    const int guns = shop->listgun->childCount();
    ASSERT_GT(guns, 2);
    // Running Init again must not add the guns a second time.
    shop->Init();
    EXPECT_EQ(shop->listgun->childCount(), guns);
    const auto item = [&](int place) { return shop->listgun->child(place)->component<BankSkinItem>(); };
    // Kept to prove that going to another gun hides this card and coming back shows the very same
    // one, not a copy. Hidden cards stay in the container and count as its children.
    const Handle<SceneObject> first = shop->container->child(0);
    item(1)->OnItemClick();
    EXPECT_FALSE(first->isActive());
    item(0)->OnItemClick();
    EXPECT_TRUE(first->isActive());
    EXPECT_EQ(shop->container->childCount(), 2);
    // Hidden cards are looked at too; a price of 0 would be a skin that gold can't buy.
    for (const auto& card : shop->container->componentsBelow<BankSkinSellPack>(Include::Inactive))
        EXPECT_NE(card->price->text(), "0");
}

}  // namespace

}  // namespace QProject
