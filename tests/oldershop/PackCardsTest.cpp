/*
 * Checks how cards of the older shop turn config rows into texts, prices and goods. A test builds
 * a pack and its items in memory, puts a card or an item cell from a prefab on the screen and
 * hands the rows to InitInfo, then reads the labels or presses the buy button. The rows are shared
 * and not copied by the tests: InitInfo writes its choices into them, and several tests read the
 * result from the row itself. Purchases end in the player's gold, cash and guns.
 */
#include "config/ConfigManager.h"
#include "config/offers/ConfigRecommend.h"
#include "config/weapons/ConfigUpgradeWeapon.h"
#include "config/weapons/ConfigWeapon.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/definitions/CountryUseLanguages.h"
#include "core/util/QUtil.h"
#include "data/weapons/GunOrder.h"
#include "data/weapons/OwnedGuns.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "meta/offers/OlderServerOffers.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/older/cards/PackCard.h"
#include "meta/older/cards/PromoPackItem.h"
#include "meta/older/cards/PromoPackObject.h"
#include "meta/older/events/DiamondDealerEventMng.h"
#include "tests/oldershop/OlderShopGame.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

class PackCards : public OlderShopGame {
protected:
    using Items = PackCard::Items;
    using TYPE = PackCard::TYPE;
    static constexpr auto kAnyKind = TYPE::PERMANENT;

    // The caller keeps the same row that the card or cell gets, and can therefore see what
    // InitInfo has changed in it.
    static Shared<RecommendPackItemRecord> Item(const char* type, const char* item, const char* icon,
                                                int amount) {
        const auto row = Shared<RecommendPackItemRecord>::make();
        row->type = type;
        row->item = item;
        row->icon = icon;
        row->amount = amount;
        row->isShow = true;
        row->size1 = 45;
        row->scale = 1;
        return row;
    }
    // The usual price is a text and may carry a currency sign or no number at all. The word
    // "saved" in label2 asks for the saving in the card's second extra line.
    static Shared<RecommendPackRecord> Pack(int product, float price, const char* usual = "") {
        const auto row = Shared<RecommendPackRecord>::make();
        row->name = "Pack";
        row->purchaseId = std::int16_t(product);
        row->price = price;
        row->fakePrice = usual;
        row->label2 = "saved";
        return row;
    }
    // Each call puts up a new card on its own sheet, and earlier ones stay. InitInfo comes last
    // because it fills the labels of the card just made.
    Handle<PackCard> Card(const Shared<RecommendPackRecord>& pack, const Items& items = {},
                          const PackCard::Offer& offer = {}, const char* look = "BankCard",
                          TYPE type = kAnyKind) {
        const auto card = Put<PackCard>(std::string("Older/Cards/") + look);
        card->InitInfo(pack, items, type, offer);
        return card;
    }
    // A hidden label counts as empty, since its old text may still be in it.
    static std::string TextOf(const Handle<Label>& label) {
        return label->object().isActive() ? label->text() : "";
    }
};

// --- Texts ------------------------------------------------------------------------------------------------

TEST_F(PackCards, aCardTellsWhatIsSaved) {
    // 4.99 instead of 9.99 saves 50%, and 3 instead of 8 saves 62.5%, shown as 62. Equal prices
    // save nothing and "cheap" can't be read as a number, so neither has a line.
    const struct {
        float price;
        const char* usual;
        const char* line;  ///< empty: there is none
    } cases[] = {{4.99f, "$9.99", "50% OFF"}, {3, "8", "62% OFF"}, {5, "5", ""}, {5, "cheap", ""}};
    for (const char* look : {"BankCard", "DialogCard", "ListCard"}) {
        for (const auto& each : cases) {
            const auto card = Card(Pack(1, each.price, each.usual), {}, {}, look);
            EXPECT_EQ(TextOf(card->extraText2), each.line) << look << each.usual;
            // The usual price is shown only together with a saving; without one it would say
            // nothing or mislead.
            EXPECT_EQ(card->promoPackFakePrice->object().isActive(), *each.line != 0) << each.usual;
        }
    }
}

TEST_F(PackCards, theFirstLineDependsOnTheLook) {
    const auto pack = Pack(1, 2, "5");
    // The saving is now asked for in the first line too: 2 instead of 5 is 60% off. The dim1 of
    // "0:0" gives that label the size of the card.
    pack->label1 = "saved";
    pack->dim1 = "0:0";
    // 9000 seconds are two and a half hours, which the card shows as 02 : 30 : 00.
    const auto full = Card(pack, {}, {.lifeTime = 9000 * Span::kPerSecond}, "DialogCard");
    EXPECT_EQ(TextOf(full->extraText1), "60% OFF");
    EXPECT_EQ(full->extraText1->box().size(), Vector2(415, 438)) << "as large as the card";
    EXPECT_EQ(full->lifeTimeText->text(), "02 : 30 : 00");

    // The same pack has no first line on a BankCard, although label1 still asks for one.
    EXPECT_EQ(TextOf(Card(pack)->extraText1), "");
    EXPECT_FALSE(Card(pack)->xvaluegroup->isActive()) << "the server doesn't want it";
    ServerConfigManager::Offers().IsEnablePopupRating = true;
    // With a price of 2 the ratios are 2.5, 3.5, 12 and 1.05. The badge isn't the plain ratio: 2.5
    // ends at 2 and 3.5 at 4, while 12 is held at 10 and 1.05 is raised to 2.
    const std::pair<const char*, const char*> worth[] = {
        {"5", "x2"}, {"7", "x4"}, {"24", "x10"}, {"2.1", "x2"}};
    for (const auto& [usual, badge] : worth) {
        pack->fakePrice = usual;
        EXPECT_EQ(TextOf(Card(pack)->xvalue), badge) << usual;
    }
    // Product 35 is limited per player, and what is left takes the first line even on a BankCard.
    // After two purchases one remains, so the limit is three.
    pack->purchaseId = 35;
    User().boughtLimitedPacks_c0143828.set(35, 2);
    EXPECT_EQ(TextOf(Card(pack)->extraText1), "1 left for you");
}

TEST_F(PackCards, aPriceInGoldHasItsCoin) {
    // The id -5 marks a price in gold: a bare number beside the coin. For -100 both stay away,
    // although the row has a price of 450.
    const auto inGold = Card(Pack(-5, 450));
    EXPECT_EQ(inGold->promoPackPrice->text(), "450");
    EXPECT_TRUE(inGold->promoPackPriceIcon->isActive());
    const auto without = Card(Pack(-100, 450));
    EXPECT_EQ(without->promoPackPrice->text(), "");
    EXPECT_FALSE(without->promoPackPriceIcon->isActive());
}

TEST_F(PackCards, skinsOfAnEventAreReducedNearItsEnd) {
    OlderServerOffers& server = ServerConfigManager::Offers();
    const auto pack = Pack(40, 5);
    // Without a sale there is no older price, which -1 stands for. A sale that starts now and
    // lasts 60,000 milliseconds names product 38 as the older price and gives the card one minute
    // to live.
    EXPECT_EQ(PackCard::OfferOf(*pack, TYPE::EVENT_SKIN).oldPriceProduct, -1);
    server.specEventSkinPackSaleOff = {clock().now(), 60'000};
    const PackCard::Offer offer = PackCard::OfferOf(*pack, TYPE::EVENT_SKIN);
    EXPECT_EQ(offer.oldPriceProduct, 38);
    EXPECT_EQ(offer.lifeTime, Span::kPerMinute);
}

// --- Buying -----------------------------------------------------------------------------------------------

TEST_F(PackCards, aPackForGoldIsAskedForPaidAndGivenWhole) {
    // The view has to be up before the first purchase, and the wait gives it time to appear;
    // SayYes then answers its question.
    GUIManager::ShowView("Screen_PaymentView", With());  // it asks the questions
    Wait(1);
    // The gun must be missing at first, because a pack whose gun the player owns isn't sold.
    Game().guns.RemoveGun(kRifle);
    const auto card =
        Card(Pack(-12, 450), {Item("GUN", "AK47", "AK47", 1), Item("CASH", "", "Icon_Money1", 700)});
    const std::int64_t cash = User().GameMoney();
    // One gold short: even after a yes neither the gun nor the cash is given, so a pack never
    // arrives in part.
    User().payMoney = 449;
    card->BtnBuyPack();
    SayYes();
    EXPECT_FALSE(Game().guns.CheckHaveGun(kRifle));
    EXPECT_EQ(User().GameMoney(), cash);
    // 500 less 450 leaves 50, and both items arrive.
    User().payMoney = 500;
    card->BtnBuyPack();
    SayYes();
    EXPECT_TRUE(Game().guns.CheckHaveGun(kRifle));
    EXPECT_EQ(User().GameMoney(), cash + 700);
    EXPECT_EQ(User().payMoney, 50);

    // There is gold enough now, so the refusal comes from the goods and not from the price. The
    // card with only the boost is refused in the same way, and the untouched 1000 shows that
    // neither press was charged.
    User().payMoney = 1000;
    card->BtnBuyPack();
    EXPECT_NE(TakeMessage().find("no longer sold"), std::string::npos) << "he has the gun";
    Card(Pack(-12, 50), {Item("BOOST", "NEVERRELOAD", "", 1)})->BtnBuyPack();
    EXPECT_NE(TakeMessage().find("no longer sold"), std::string::npos);
    EXPECT_EQ(User().payMoney, 1000);
}

TEST_F(PackCards, aCardEndsWithItsTime) {
    const auto card = Card(Pack(1, 2), {}, {.lifeTime = 2 * Span::kPerSecond});
    // The card lives for two seconds: it is still there after 1.5 and gone after 2.5.
    Wait(1.5f);
    EXPECT_TRUE(card->object().isActive());
    Wait(1);
    EXPECT_FALSE(card->object().isActive());
}

TEST_F(PackCards, aClosedCardOnlySaysSo) {
    const auto card = Put<PromoPackObject>("Older/Cards/PackCard");
    // An id of -1 closes the button. These fields are set directly, without InitInfo, and a press
    // then does nothing but show lockstr.
    card->purchaseIdOfBtn = -1;
    card->lockstr = "Not now";
    card->BtnBuyPack();
    Wait(1);
    EXPECT_EQ(TakeMessage(), "Not now");
    EXPECT_EQ(Game().features.freeOfferPackId, -1) << "no ad was shown";
}

// --- Items ------------------------------------------------------------------------------------------------

TEST_F(PackCards, anItemSaysHowWideItsTextIs) {
    // The icon's name carries the size of the text as resize_width_height. A height that is
    // missing or not a number becomes 70, and none_large_size stands for 780 by 70.
    const std::pair<const char*, Vector2> cases[] = {{"resize_320_50", {320, 50}},
                                                     {"resize_320", {320, 70}},
                                                     {"resize_320_x", {320, 70}},
                                                     {"none_large_size", {780, 70}}};
    for (const auto& [icon, size] : cases) {
        const auto cell = Put<PromoPackItem>("Older/Cards/PackItem");
        const auto row = Item("OTHER", "", icon, 3);
        row->label1 = "some";
        cell->InitInfo(*row, "");
        EXPECT_EQ(cell->promoItemLablel1->box().size(), size) << icon;
    }
    // The language is set before InitInfo, which picks the font size. The row has no label1, so
    // the first text comes from the boost itself. In label2 a backslash followed by an n becomes a
    // real line break, and a space is put in front.
    User().langUse = int(CountryUseLanguages::DE);
    const auto cell = Put<PromoPackItem>("Older/Cards/PackItem");
    const auto row = Item("BOOST", "NOLIMITBULLET", "", 1);
    row->label2 = "a\\nb";
    cell->InitInfo(*row, "");
    EXPECT_EQ(cell->promoItemLablel1->fontSize(), 36);
    EXPECT_EQ(cell->promoItemLablel1->text(), "INFINITE BULLETS");
    EXPECT_EQ(cell->promoItemLablel2->text(), " a\nb");
}

TEST_F(PackCards, theBestOfferIsChosenForThePlayerAndKept) {
    const auto cell = Put<PromoPackItem>("Older/Cards/PackItem");
    const auto cash = Item("CASH", "BestOffer", "Icon_Money1", 1);
    const auto strongest = Game().gunOrder.GetStrongestGunInventory();
    // The cost of the next level of the player's strongest gun is the unit in which the cash offer
    // is counted.
    const int price =
        Tables().configUpgradeItem()->GetConfigByIdLevel(strongest->idItem, strongest->level + 1)->price;
    cash->totalGold = 99;  // less than a whole share
    cell->InitInfo(*cash, "");
    EXPECT_EQ(cash->amount, 1);
    // InitInfo writes into the row, so the mark is set again before the second try. A totalGold of
    // 250 holds two whole shares, worth two upgrades; the rest is dropped.
    cash->item = "BestOffer";
    cash->totalGold = 250;
    cell->InitInfo(*cash, "");
    EXPECT_EQ(cash->amount, 2 * price);

    const auto skin = Item("SKIN", "BestOffer_SegmentLTV", "", 1);
    cell->InitInfo(*skin, "");
    // The mark in the row has been replaced by the name of a real item, and the icon's name begins
    // with it.
    EXPECT_TRUE(Tables().configItem()->IsValidPicName(skin->item));
    EXPECT_TRUE(skin->icon.starts_with(skin->item));
    // A fresh row with the same mark gets the same skin, so the choice is remembered outside the
    // row and doesn't change each time a card is drawn.
    const auto again = Item("SKIN", "BestOffer_SegmentLTV", "", 1);
    cell->InitInfo(*again, "");
    EXPECT_EQ(again->icon, skin->icon);

    const auto trial = Item("SKIN", "GunTrialOffer", "", 1);
    cell->InitInfo(*trial, "");
    EXPECT_EQ(trial->item, Tables().configItem()->GetConfigByID(Game().GetLastGunTrialId())->picName);
}

TEST_F(PackCards, theDealersGiftsGrowWithThePlayer) {
    User().level = 3;
    // The reset records the player's level, so it has to stand between the two assignments: 3 is
    // kept and the later 9 ignored.
    DiamondDealerEventMng::ResetDiamondDealerData();
    User().level = 9;  // what he had when the dealer came counts
    // 200,000 times level 3 is 600,000. 1,000 would give only 3,000 and is raised to the least
    // amount, 500,000.
    for (const auto& [amount, shown] : {std::pair{1000, 500'000}, std::pair{200'000, 600'000}}) {
        const auto gift = Item("GOLD", "", "Icon_Gold1", amount);
        gift->label1 = "1";
        Card(Pack(-2, 0), {gift}, {}, "BankCard", TYPE::FREE_DIAMOND_DEALER_PACK);
        EXPECT_EQ(gift->amount, shown);
    }
}

}  // namespace

}  // namespace QProject
