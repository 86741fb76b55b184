/*
 * Checks how a player who is short of money is offered packs, and what happens to balance, goods
 * and callbacks afterwards. The first test feeds plain amounts to the choice of packs. The others
 * open the real popups through GUIManager with parameters given by position, answer the message
 * box or press a card, and let frames pass before they look. An empty handle from the topmost
 * layer means that the popup has closed.
 */
#include "battle/items/BattleItemManager.h"
#include "config/rewards/RewardTypes.h"
#include "config/shop/ConfigShopBank.h"
#include "core/definitions/BoostType.h"
#include "data/UserData.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"
#include "meta/shop/cells/ShopBankItemCashGold.h"
#include "tests/screens/GameScreens.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/shells/QuickBuyShells.h"

namespace {

using namespace QProject;
using Action = std::function<void()>;
using ResourcePopup = Popup_QuickBuyResourceView;

TEST(QuickBuy, offersWhatCoversTheGap) {
    struct Case {
        std::vector<int> amounts;
        int balance, price;
        std::vector<int> offered;
    };
    // Out of order on purpose, as the offer has to come out ascending.
    const std::vector<int> packs = {500, 100, 2500, 1200};
    // Row 1 lacks 400: 500 is the smallest pack that covers it, 1200 the next that covers the
    // whole price of 800, and 2500 the largest. Row 4 lacks 100; after that pack only 2500 covers
    // the price of 2000, so 500 and 1200 are left out. When nothing covers a gap of 3000, the
    // largest stands alone.
    for (const Case& wanted : {Case{packs, 400, 800, {500, 1200, 2500}},
                               {packs, 0, 800, {1200, 2500}},
                               {packs, 0, 3000, {2500}},
                               {packs, 1900, 2000, {100, 2500}},
                               {packs, 0, 50, {100, 500, 2500}},
                               {packs, 0, 2500, {2500}},
                               {{100, 100, 500}, 0, 50, {100, 500}},  // none twice
                               {{}, 0, 50, {}}}) {
        List<ResourcePopup::Candidate> candidates;
        for (const int amount : wanted.amounts) {
            // Each amount gets a pack object of its own, so equal amounts have to be recognised by
            // value and not by identity.
            const auto pack = ResourcePopup::Pack::make();
            pack->itemValue = amount;
            candidates.add({pack, amount});
        }
        std::vector<int> offered;
        for (const auto& pack : ResourcePopup::ChoosePacks(candidates, wanted.balance, wanted.price)) {
            offered.push_back(pack->itemValue);
        }
        EXPECT_EQ(offered, wanted.offered) << wanted.price;
    }
}

class QuickBuyPopups : public GameScreens {
protected:
    // A reference into the running game, so a balance written here is what the popups see.
    UserData& player = game->userData;

    template <class Popup>
    Handle<Popup> Open(std::string_view name, Wrenkit::UI::Parameters parameters) {
        GUIManager::ShowView(name, std::move(parameters));
        // A view that cannot sell anything closes itself within these frames, and the result is
        // then empty.
        session.frames(3);
        return Shown<Popup>();
    }
    template <class Popup>
    static Handle<Popup> Shown() {
        const auto top = Wrenkit::UI::ViewManager::GetInstance()->GetCurrentView(ViewLayerType::Topmost);
        // Also empty if the top view is of another kind, so asking for BaseView tests whether
        // anything is open.
        return top ? top->object().component<Popup>() : nullptr;
    }
    void Answer() {
        // Presses Yes without a touch; the question must already be on the screen.
        QMessageBox::instance()->OnBtnYes();
        session.frames(30);
    }
    static int Grenades() { return BattleItemManager::GetConsumableQuantity(ConsumableType::FragGrenade); }
};

TEST_F(QuickBuyPopups, goodsComeOnlyForGold) {
    int uses = 0;
    const Action useIt = [&] { ++uses; };
    player.payMoney = 12;
    const auto popup = Open<Popup_QuickBuyConsumableView>("Popup_QuickBuyConsumableView", With(0, useIt));
    ASSERT_TRUE(popup);
    EXPECT_EQ(popup->num->text(), "+3");
    popup->OnBuyClick();
    // One less than the price of 12. The balance is checked again on the answer, so nothing is
    // sold or taken, and the popup for missing gold opens instead.
    player.payMoney = 11;  // spent elsewhere while the question was open
    Answer();
    EXPECT_EQ(Grenades(), 0);
    EXPECT_EQ(player.payMoney, 11);
    const auto missing = Shown<ResourcePopup>();
    ASSERT_TRUE(missing);

    // The gold is added by hand, since BuyDone only reports the purchase. 11 + 100 - 12 leaves the
    // 99 expected below.
    player.payMoney += 100;
    missing->BuyDone("com.tessaline.002paymoney", "", 100);  // the question comes again
    session.frames(30);
    Answer();
    EXPECT_EQ(Grenades(), 3);
    EXPECT_EQ(player.payMoney, 99);
    // The callback ran for the sale alone, not for the answer that failed.
    EXPECT_EQ(uses, 1);
    EXPECT_FALSE(Shown<BaseView>());
}

TEST_F(QuickBuyPopups, packsAreLaidOutAnewEachTime) {
    const auto popup =
        Open<ResourcePopup>("Popup_QuickBuyResourceView", With(std::string("BuyGun"), ItemType::GOLD, 400));
    ASSERT_TRUE(popup);
    const Handle<Box> panel = popup->packContainer->object().parent()->box();
    // The width with three cards is the measure for the narrower and the restored panel.
    const float width = panel->width();
    const auto cards = [&] { return popup->packContainer->object().childCount(); };
    EXPECT_EQ(cards(), 3);
    for (int i = 0; i < 3; ++i) {
        const auto card = popup->packContainer->object().child(i)->component<ShopBankItemCashGold>();
        EXPECT_EQ(card->go_Banner->isActiveSelf(), i == 2) << "the largest gives the most for its price";
    }
    // Opened twice because the narrowing must start from the full width each time: 0.85 of it, not
    // 0.85 * 0.85. No pack covers 9'000, so one card is left.
    for (int i = 0; i < 2; ++i) {
        Open<ResourcePopup>("Popup_QuickBuyResourceView", With(std::string("BuyGun"), ItemType::GOLD, 9'000));
        EXPECT_EQ(cards(), 1);
        EXPECT_FLOAT_EQ(panel->width(), width * 0.85f);
    }
    Open<ResourcePopup>("Popup_QuickBuyResourceView", With(std::string("BuyGun"), ItemType::GOLD, 400));
    EXPECT_EQ(cards(), 3);
    EXPECT_FLOAT_EQ(panel->width(), width);
}

TEST_F(QuickBuyPopups, whatCannotBeSoldCloses) {
    int cancelled = 0;
    const Action cancel = [&] { ++cancelled; };
    // Cancel is the fifth parameter, so an empty action fills the place of the one for success.
    // Cards are not sold here, and cancel runs once without any press.
    EXPECT_FALSE(Open<BaseView>("Popup_QuickBuyResourceView",
                                With(std::string("BuyGun"), ItemType::CARD, 5, Action(), cancel)));
    EXPECT_EQ(cancelled, 1);
    // This boost has no offer either, so its popup does not stay open.
    EXPECT_FALSE(Open<BaseView>("Popup_QuickBuyBoostView", With(int(BoostType::X2Point))));
}

TEST_F(QuickBuyPopups, missingCashIsBoughtInTheStore) {
    // With nothing in hand, the whole price of 120'000 is missing.
    player.GameMoney() = 0;
    int done = 0;
    const Action next = [&] { ++done; };
    const auto popup = Open<ResourcePopup>("Popup_QuickBuyResourceView",
                                           With(std::string("BuyGun"), ItemType::CASH, 120'000, next));
    ASSERT_TRUE(popup);
    popup->packContainer->object().child(0)->component<ShopBankItemCashGold>()->OnClickBuy();
    session.frames(120);
    // The full pack is there: the popup does not take the price of the gun, but leaves that to the
    // action it calls once.
    EXPECT_EQ(player.GameMoney(), 700'000);
    EXPECT_EQ(done, 1);
    EXPECT_FALSE(Shown<BaseView>());
}

}  // namespace
