/*
 * Plays the shop as a player would: ShopByTouch starts a game, wins some levels, opens the shop
 * from the map and taps its buttons. The tests then compare the selected category, the cells and
 * the player's balances in User(). Shop() and the helpers built on it need the shop to be open, so
 * a test first calls OpenShop or gets there through the top bar or the fund's popup. Taps, dialogs
 * and ads take game time, which is why nearly every step is followed by a Wait.
 */
#include <algorithm>

#include "battle/items/BattleItemManager.h"
#include "config/shop/ShopBankCategoryType.h"
#include "core/definitions/BoostType.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Date.h"
#include "engine/base/Format.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/ScrollView.h"
#include "flow/map/ControlMapView.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "meta/offers/GrowthFundSystem.h"
#include "meta/offers/PopupGrowthFund.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/offers/packs/PromotionPacksContentItem.h"
#include "meta/shop/ShopBankView.h"
#include "meta/shop/cells/ShopBankItem.h"
#include "meta/shop/cells/ShopBankItemBattle.h"
#include "meta/shop/cells/ShopBankItemCashGold.h"
#include "meta/shop/cells/ShopBankItemFund.h"
#include "meta/shop/cells/ShopBankItemFundContent.h"
#include "services/ads/native/NativeAdsDisplayObject.h"
#include "tests/bank/BankGame.h"
#include "tests/ui/Widgets.h"
#include "ui/dialogs/PopupController.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace {

using namespace QProject;
using Category = ShopBankCategoryType;

class ShopByTouch : public BankGame {
protected:
    void SetUp() override {
        Begin();
        User().countLastDayGift = QUtil::GetNumberOfDayFromMilestoneFMaster(ServerConfigManager::Now());
        Wait(4);  // the intro leaves
        WinUpTo(20);
    }
    // A missed tap ends only this helper, because ASSERT_TRUE returns from the function it stands
    // in. The calling test is marked as failed but runs on.
    void Touch(const Handle<SceneObject>& widget) {
        ASSERT_TRUE(canvases().tap(widget)) << widget->name();
        Wait(1);
    }
    // Looks for the map point whose funcName is "Payment" and taps the screen where it stands. The
    // result of the search is used unchecked, so the map must be showing and must hold such a
    // point.
    void OpenShop() {
        const auto points = ControlMapView::instance()->MapPoints();
        const SceneObject& point =
            (*points.find([](const auto& one) { return one->funcName == "Payment"; }))->object();
        tapAt(*session, canvases().toScreen({point.position().x, point.position().y}));
        Wait(2);
        ASSERT_TRUE(GUIManager::IsCurrentView("Screen_ShopBankView"));
    }
    static ShopBankView& Shop() { return *ShopBankView::Instance(); }
    // Builds the button's name from the category, such as Button_GOLD. The handle can be empty
    // when a category is hidden, so tests of hidden categories check it before asking whether it
    // is active.
    static Handle<SceneObject> ButtonOf(Category category) {
        return Shop().group_ButtonShopBankCategory->find(format("Button_{0}", enumName(category)));
    }
    /// Goes to its category first.
    template <class Cell = ShopBankItemCashGold>
    Handle<Cell> GoTo(Category category, int place) {
        Touch(ButtonOf(category));
        return Shop().CellsOf(category)[place].template as<Cell>();
    }
    // Answers the open question by calling its handler, not by a tap. The caller must have brought
    // the question up first.
    void Confirm() {
        ASSERT_TRUE(QMessageBox::isMessageBoxShowing());
        QMessageBox::instance()->OnBtnYes();
        Wait(1);
    }
};

TEST_F(ShopByTouch, everyCategoryComesIntoView) {
    OpenShop();
    EXPECT_TRUE(ButtonOf(Category::BOX)->isActive());  // the cards have come
    for (const Category category : {Category::CONSUMABLE, Category::GOLD, Category::BOOST, Category::CASH,
                                    Category::GROWTH, Category::EXCHANGE}) {
        const SceneObject& cell = GoTo<ShopBankItem>(category, 0)->object();
        EXPECT_EQ(Shop().SelectedCategory(), category);
        // The cell's position is turned into the scroll view's own coordinates, so that it can be
        // compared with the visible rectangle.
        const Vector3 place = Shop().rect_ScrollView->object().toLocal(cell.position());
        EXPECT_TRUE(Shop().rect_ScrollView->object().box()->rect().contains({place.x, place.y}))
            << cell.name();
    }
    // The selection also follows the scroll position: with EXCHANGE selected last, moving the
    // content by 400 without a tap makes GOLD the selected category.
    Shop().rect_Content->setAnchoredY(Shop().rect_Content->anchoredPosition().y - 400);
    Wait(0.2f);
    EXPECT_EQ(Shop().SelectedCategory(), Category::GOLD);
}

// The packs are unlocked before the shop opens, so that the offer row has one to measure. Showing
// the ad pushes the first pack 312 to the right, and hiding it must bring the pack back to exactly
// where it was.
TEST_F(ShopByTouch, anAdHeadsTheOffersWhileThereIsOne) {
    constexpr float kAdWithGap = 312;
    PromotionSystem::CheckUnlockPromotionPacks();
    OpenShop();
    const Handle<SceneObject> row = Shop().nativeAdsContainer->parent();
    ASSERT_EQ(row->name(), "Row_OFFER_0");
    const SceneObject& firstPack = row->componentBelow<PromotionPacksContentItem>()->object();
    const float before = firstPack.localPosition().x;
    for (const bool hasAd : {true, false}) {
        Shop().NativeAdsDisplay->IsInvisible.set(!hasAd);
        Wait(0.1f);
        EXPECT_EQ(firstPack.localPosition().x - before, hasAd ? kAdWithGap : 0);
        EXPECT_EQ(Shop().NativeAdsDisplay->_canvasGroup->alpha, hasAd);
    }
}

TEST_F(ShopByTouch, theTopBarOpensItAtTheGoldAndTheServerHidesCategories) {
    // The names are separated by a bar, and the list is set before the shop is opened.
    ShopBankView::SetHideCategories("EXCHANGE|BOOST|OFFER");
    TopPersistentHUD::Instance()->AddMoreClickGold();
    Wait(2);
    EXPECT_EQ(Shop().SelectedCategory(), Category::GOLD);
    EXPECT_FALSE(ButtonOf(Category::EXCHANGE) && ButtonOf(Category::EXCHANGE)->isActive());
    EXPECT_FALSE(Shop().NativeAdsDisplay->object().isActive()) << "an ad without offers has no place";
}

// Follows one balance through several purchases, so the order of the steps matters: 0, then 200
// from the gold pack, 180 after an exchange for 20 and 165 after a boost for 15.
TEST_F(ShopByTouch, cellsGiveWhatTheyShow) {
    OpenShop();
    User().payMoney = User().GameMoney() = 0;
    // With no gold the exchange asks nothing and leads to the gold packs instead. That moves the
    // list, so the exchange cell has to be fetched again below.
    Touch(GoTo(Category::EXCHANGE, 0)->btnBuy_Secondary->object());
    EXPECT_FALSE(QMessageBox::isMessageBoxShowing());
    EXPECT_EQ(Shop().SelectedCategory(), Category::GOLD);
    Touch(Shop().CellsOf(Category::GOLD)[0]->btnBuy_Secondary->object());
    EXPECT_EQ(User().payMoney, 200);

    const auto trade = GoTo(Category::EXCHANGE, 0);
    EXPECT_EQ(trade->txt_ItemValue->text(), "75,000");
    Touch(trade->btnBuy_Secondary->object());
    Confirm();
    EXPECT_EQ(User().GameMoney(), 75'000);
    EXPECT_EQ(User().payMoney, 180);

    const auto boost = GoTo<ShopBankItemBattle>(Category::BOOST, 1);
    const int owned = BattleItemManager::GetBoostQuantity(BoostType::Explosive);
    Touch(boost->btnBuy_Secondary->object());
    Confirm();
    EXPECT_EQ(User().payMoney, 165);
    Touch(boost->btnBuy_Secondary->object());
    // 14 is one short of the boost's price of 15. The balance must be checked again on confirming,
    // so the second purchase adds nothing and the count stays at the 3 from the first.
    User().payMoney = 14;  // spent elsewhere while the question was open
    Confirm();
    EXPECT_EQ(BattleItemManager::GetBoostQuantity(BoostType::Explosive), owned + 3);
}

// Works out the best cell on its own, as value per unit of price, and expects the banner on that
// cell alone. 75,000 for 20 would score 3,750. Cells without a price score 0, which avoids a
// division by zero and keeps free ones from winning.
TEST_F(ShopByTouch, bestValueIsTheBestValue) {
    OpenShop();
    for (const Category category : {Category::CASH, Category::GOLD, Category::EXCHANGE}) {
        const auto& cells = Shop().CellsOf(category);
        const auto best = std::ranges::max(cells, {}, [](const auto& cell) {
            return cell->itemData.price > 0 ? float(cell->itemData.itemValue) / cell->itemData.price : 0;
        });
        for (const auto& cell : cells) EXPECT_EQ(cell->go_Banner->isActiveSelf(), cell == best);
    }
}

TEST_F(ShopByTouch, cashIsFreeOnceADayAndThenForAds) {
    OpenShop();
    User().GameMoney() = 0;
    const auto cell = GoTo(Category::CASH, 0);
    cell->btnGetFree->click();
    cell->OnClickWatchAds();  // the second half of a double click: the ad's button has come under it
    cell->OnClickGetFree();
    // About as long as the ad below gets to pay out, so an ad or a second gift wrongly started
    // here would show in the sum. Only one gift of 15,000 may arrive.
    Wait(8);
    EXPECT_EQ(User().GameMoney(), 15'000);
    Touch(cell->btnWatchAds->object());
    Wait(8);
    EXPECT_EQ(User().GameMoney(), 30'000);
    EXPECT_EQ(cell->txtWatchAds->text(), "Free (4/5)");
}

TEST_F(ShopByTouch, theFundLeadsFromItsPopupToItsGold) {
    // Clears the flag first, so that the check below can bring the popup up.
    GrowthFundSystem::isShowPopUp_GrowthFund = false;
    GrowthFundSystem::CheckShowPopUp_GrowthFund();
    Wait(2);
    Touch(world().first<PopupGrowthFund>()->txt_GoNow->object().parent());
    Wait(1);
    EXPECT_FALSE(PopupController::Instance()->HavePopup(POPUP_NAME::GROWTH_FUND));
    ASSERT_EQ(Shop().SelectedCategory(), Category::GROWTH);
    const auto fund = Shop().CellsOf(Category::GROWTH)[0].as<ShopBankItemFund>();
    const auto rewards = fund->lst_ShopBankItemFundContent;
    GrowthFundSystem::ForceCanClaimReward(5);
    // Being allowed to claim is not enough: until the fund is bought, a claim is refused.
    EXPECT_FALSE(GrowthFundSystem::OnClaimReward(1));
    Touch(fund->btnBuy_Primary->object());
    EXPECT_FALSE(TakeMessage().empty());
    Wait(1);
    // Noted after the purchase, so that only the claims count. Of the three that follow just the
    // first pays, 200: the second repeats it, and rewards[5] is still locked.
    const std::int64_t gold = User().payMoney;
    Touch(rewards[0]->go_Btn_Claim);
    rewards[0]->OnClaimReward();
    rewards[5]->OnClaimReward();
    EXPECT_EQ(User().payMoney, gold + 200);
    EXPECT_TRUE(rewards[0]->go_Btn_Claimed->isActive() && rewards[5]->go_Btn_Lock->isActive());
}

TEST_F(ShopByTouch, aFundThatIsNotBoughtRunsOut) {
    WinUpTo(22);
    GrowthFundSystem::CheckShowPopUp_GrowthFund();
    // Read before any Wait, while the full three days are still left.
    EXPECT_EQ(GrowthFundSystem::TicksLeft(), 3 * Span::kPerDay);
    Wait(2);
    ASSERT_TRUE(GUIManager::IsLastestView("Popup_GrowthFundView"));
    // Moves the end to the present moment. The open popup must then close by itself, and the shop
    // opened afterwards must not offer the fund.
    GrowthFundSystem::growthFund_ExpireTime = ServerConfigManager::Now().ticks();
    Wait(2);
    EXPECT_FALSE(GUIManager::IsLastestView("Popup_GrowthFundView"));
    OpenShop();
    EXPECT_FALSE(ButtonOf(Category::GROWTH) && ButtonOf(Category::GROWTH)->isActive());
}

}  // namespace
