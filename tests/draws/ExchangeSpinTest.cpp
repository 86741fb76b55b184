/*
 * Plays the spin event through its screen and its controller: paying, claiming, kills in between,
 * chances, milestones, the crystal shop and settlement after the end. Tests begin with the screen
 * open and 2000 gold. Fix narrows what can be won, Spin presses a button without the question
 * about payment, and Claim waits for the board and takes the rewards. Some tests call the click
 * handlers directly, to show that a disabled or finished button is not the only guard.
 */
#include <cmath>

#include "config/events/LiveOpsTables.h"
#include "data/weapons/OwnedSkins.h"
#include "meta/liveops/exchange/ELOExchangeSpinController.h"
#include "meta/liveops/exchange/ELO_ExchangeSpinExchangeItem.h"
#include "meta/liveops/exchange/ELO_ExchangeSpinExchangePanel.h"
#include "meta/liveops/exchange/ELO_ExchangeSpinExchangeView.h"
#include "meta/liveops/exchange/ELO_ExchangeSpinMilestoneItem.h"
#include "meta/liveops/exchange/ELO_ExchangeSpinMilestones.h"
#include "meta/liveops/exchange/ELO_ExchangeSpinRewardPanel.h"
#include "meta/liveops/exchange/ELO_ExchangeSpinRewardRatePanel.h"
#include "meta/liveops/exchange/ELO_ExchangeSpinView.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/RaidPassLeftovers.h"
#include "tests/draws/EventDraws.h"

namespace QProject {

using Spins = ELOExchangeSpinController;

class ExchangeSpin : public EventDraws {
protected:
    void SetUp() override {
        EventDraws::SetUp();
        Open();
    }
    void Open() { OpenEvent(EventID::EVENT_EXCHANGE_SPIN); }
    static Handle<ELO_ExchangeSpinView> Screen() {
        // Inactive objects are included, so the screen is also found while it is not shown.
        return world().first<ELO_ExchangeSpinView>(Include::Inactive);
    }
    static Handle<ELO_ExchangeSpinRewardPanel> Won() { return Screen()->_rewardPanel; }
    static Shared<ConfigELOExchangeSpinRewards> Rows() {
        return Spins::Config()->ConfigELOExchangeSpinRewards;
    }

    /// Only these rows can be won.
    void Fix(const List<int>& ids) {
        // The rates are changed in the shared table, so they hold for later spins of the test as
        // well. The rows that stay keep their own rates.
        for (const auto& row : Rows()->records) {
            if (!ids.contains(row->ID)) row->Rate = 0;
        }
    }
    void Spin(const Handle<Button>& button) {
        // Without this flag the first touch merely asks whether to pay, as the first test shows.
        Spins::Data()->IsRemind = true;
        Touch(button->object());
    }
    /// The board comes to rest, and the player may take what was won.
    void WaitForClaim() {
        // Waits up to 30 seconds of game time.
        for (int i = 0; i < 60 && !Won()->_btnClaim->isActive(); ++i) Wait(0.5f);
        ASSERT_TRUE(Won()->_btnClaim->isActive());
    }
    void Claim() {
        WaitForClaim();
        Touch(Won()->_btnClaim, 2);
        // Claimed cards and skins may open boxes or screens of their own. These are taken in each
        // round before the close button is tried, until the panel is gone.
        for (int i = 0; i < 100 && Won()->object().isActive(); ++i) {
            TakeEverything();
            if (Won()->_btnClose->isActive()) Touch(Won()->_btnClose);
            Wait(0.5f);
        }
        EXPECT_FALSE(Won()->object().isActive());
        Wait(2);
    }
};

TEST_F(ExchangeSpin, oneSpinIsPaidOnceAndItsRewardTaken) {
    Fix({13});  // 15 gold
    Touch(Screen()->_spinBtn->object());
    EXPECT_EQ(User().payMoney, 2000);
    // The touch alone has cost nothing; saying yes takes 9 gold, from 2000 to 1991. The second
    // call below must not pay again, and the 15 gold won then make 2006.
    QMessageBox::instance()->OnBtnYes();
    Spins::Data()->IsRemind = true;
    Screen()->OnClickSpin();  // a second touch that gets through
    EXPECT_EQ(User().payMoney, 1991);
    EXPECT_FALSE(Screen()->_spinBtn->isInteractable());
    // Going back is refused as long as the reward has not been taken.
    GUIManager::BackHandle(ViewLayerType::Main);
    Wait(1);
    EXPECT_TRUE(GUIManager::IsCurrentView(ELO_ExchangeSpinView::kScreen));
    Claim();
    EXPECT_EQ(User().payMoney, 2006);
    EXPECT_EQ(Spins::Data()->SpinCount, 1);
    GUIManager::BackHandle(ViewLayerType::Main);
    Wait(1);
    EXPECT_FALSE(GUIManager::IsCurrentView(ELO_ExchangeSpinView::kScreen));
}

/// A season of the raid pass has ended meanwhile, and what it left is told on the map.
TEST_F(ExchangeSpin, itsCardsComeUpWhileAMessageWaitsForTheMap) {
    Fix({2});  // 12 cards
    PassSystem::RaidPassData().untoldRewards.add({"gold", 10, "", {}});
    // The message is waiting before the spin starts, and the cards won must not get stuck behind
    // it.
    RaidPassLeftovers::Tell();
    Spin(Screen()->_spinBtn);
    Claim();
    EXPECT_EQ(OwedBoxes::Count(), 0);
}

TEST_F(ExchangeSpin, tenSpinsGiveTheSameWhereverTheGameIsKilled) {
    // Plays ten spins with a chosen outcome and returns what the player gained, in crystals and in
    // goods. One run claims at once, the other is killed again and again in the middle of
    // claiming; both must end with the same gain.
    const auto play = [&](bool kills) {
        const Goods before = Owned();
        const int crystals = Spins::Data()->Crystal;
        // Both runs belong to one player, so the counts of limited rewards are reset for the
        // second one.
        Spins::Data()->RewardReceivedCount.clear();
        Spins::Spin(10, 89);
        int place = 0;
        // The drawn outcome is replaced by ten chosen rows, and nothing owed from the draw may
        // remain. The state is then saved and the screen opened anew, so that it starts from the
        // replaced rows.
        Spins::Data()->LastSpinOwed.clear();
        for (const int row : {kills ? 0 : 14, 2, 2, 4, 10, 1, 3, 8, 8, 13})
            Spins::Data()->LastSpinRewards.set(place++, row);
        EventLiveOpsController::Save();
        GUIManager::BackHandle(ViewLayerType::Main);
        Wait(1);
        Open();
        for (int i = 1; kills && Spins::HasUnclaimedRewards() && i < 20; ++i) {
            WaitForClaim();
            // The wait before the kill grows from 0.2 s by 0.2 s a round, so that the kills strike
            // at different stages of the handover.
            Touch(Won()->_btnClaim, 0.2f * float(i));
            KillAndRestart();
            Open();
        }
        if (!kills) Claim();
        TakeEverything();
        const Goods after = Owned();
        return std::pair(
            Spins::Data()->Crystal - crystals,
            Goods{after.gold - before.gold, after.cash - before.cash, after.cards - before.cards,
                  after.boxes - before.boxes, after.skins - before.skins, after.tickets - before.tickets});
    };
    const auto whole = play(false);
    EXPECT_EQ(whole.first, 10);
    EXPECT_EQ(whole.second.gold, 5 + 15 - 89);
    EXPECT_EQ(whole.second.skins, 1);
    EXPECT_EQ(whole.second.boxes, 0);
    // Row 2 alone gives 12 cards and comes up twice, which makes 24; other rows must add to that.
    EXPECT_GT(whole.second.cards, 24);
    EXPECT_EQ(play(true), whole);
}

TEST_F(ExchangeSpin, whatCanBeWonOnceComesOnceAndAnEmptyBoardTakesNoGold) {
    Fix({4, 12});  // three times each
    // Two rows with three wins each leave six spins, too few for ten. Six single spins then use up
    // both rows exactly, in whatever order they fall.
    EXPECT_FALSE(Spins::CanSpin(10));
    Screen()->Refresh();
    EXPECT_FALSE(Screen()->_spin10TimesBtn->isInteractable());
    for (int i = 0; i < 6; ++i) Spins::Spin(1, 9);
    EXPECT_EQ(Spins::Data()->RewardReceivedCount.get(4), 3);
    EXPECT_EQ(Spins::Data()->RewardReceivedCount.get(12), 3);
    EXPECT_FALSE(Spins::CanSpin(1));
    const std::int64_t gold = User().payMoney;
    // With no unclaimed rewards left, the empty board itself must be what refuses the spin.
    Spins::Data()->LastSpinRewards.clear();
    Spins::Data()->IsRemind = true;
    Screen()->OnClickSpin();
    EXPECT_EQ(User().payMoney, gold);
}

TEST_F(ExchangeSpin, theBoardMatchesTheChancesThatAreShown) {
    constexpr int kSpins = 10'000;
    Touch(Screen()->object().find("Controls/Chances"));
    // Zero lifts the limits, or rows would run out during 10,000 spins and shift the shares of the
    // others.
    for (const auto& row : Rows()->records) row->ReceiveTimes = 0;
    float sum = 0;
    for (const auto& row : Rows()->records) sum += row->Rate;
    std::map<int, int> drawn;
    for (int i = 0; i < kSpins / 10; ++i) {
        Spins::Spin(10, 0);
        for (const auto& [place, id] : Spins::Data()->LastSpinRewards) ++drawn[id];
    }
    // The index serves as place in the table, place in the panel and row ID at once, so the IDs
    // must count up from 0 in table order.
    for (int i = 0; i < Rows()->count(); ++i) {
        const double chance = double(Rows()->records[i]->Rate / sum);
        EXPECT_EQ(Screen()->_rewardRatePanel->_rewards[i]->_rate->text(), format("{0:F3}%", chance * 100));
        // The tolerance is 4.5 standard deviations of the expected count. A chance of 0.1 expects
        // 1000 hits and allows 135 either way, since the deviation is 30.
        EXPECT_NEAR(drawn[i], kSpins * chance, 4.5 * std::sqrt(kSpins * chance * (1 - chance))) << i;
    }
}

TEST_F(ExchangeSpin, milestonesPayCrystalsOnce) {
    // The milestones share the progress bar evenly, with a quarter for each of the four gaps. 30
    // spins are a fifth of the way from 25 to 50, so 0.25 + 0.05 = 0.3; 150 spins are halfway from
    // 100 to 200, so 0.75 + 0.125 = 0.875.
    const auto milestones = Spins::Config()->ConfigELOExchangeSpinMilestones;
    Spins::Data()->SpinCount = 25;
    Screen()->Refresh();
    Wait(1);
    const Handle<SceneObject> second = Screen()->_milestones->_items[1]->object();
    Touch(second->find("Take"));
    EXPECT_EQ(Spins::Data()->Crystal, 20);
    EXPECT_EQ(Screen()->_currentCrystal->text(), "20");
    EXPECT_FALSE(second->find("Take")->isActive());
    // A repeated claim goes straight to the handler, past the hidden button, and must pay nothing.
    // The third milestone needs 50 spins and so offers no button yet.
    Screen()->_milestones->_items[1]->OnClickClaim();
    EXPECT_EQ(Spins::Data()->Crystal, 20);
    EXPECT_FALSE(Screen()->_milestones->_items[2]->object().find("Take")->isActive());

    // At 10, 25, 50, 100 and 200 spins.
    for (const auto& [spins, progress] :
         {std::pair{0, 0.0f}, {10, 0.0f}, {25, 0.25f}, {30, 0.3f}, {150, 0.875f}, {500, 1.0f}})
        EXPECT_FLOAT_EQ(ELO_ExchangeSpinMilestones::ProgressOf(*milestones, spins), progress) << spins;
}

TEST_F(ExchangeSpin, theShopSellsForCrystalsWithinItsLimits) {
    constexpr int kSkin = 0, kPremium = 2, kGold = 6;  // for 160, 40 and 10 crystals
    // Enough for two gold offers at 10, but not for the premium one at 40.
    Spins::Data()->Crystal = 25;
    Touch(Screen()->object().find("Controls/Shop"), 2);
    const auto shop = world().first<ELO_ExchangeSpinExchangeView>();
    const auto buy = [&](int offer) { Touch(shop->_items[offer]->object().find("Buy")); };
    const Handle<ELO_ExchangeSpinExchangePanel> panel = shop->_exchangePanel;
    EXPECT_EQ(shop->_currentCrystal->text(), "25");

    buy(kPremium);
    EXPECT_FALSE(panel->object().isActive());
    EXPECT_EQ(TakeMessage(), "Spin the board to earn more crystals.");
    QMessageBox::Hide();
    Wait(1);

    buy(kGold);
    // The panel starts with one exchange. The first step makes two for 20 crystals, and the second
    // is refused because 30 would exceed the 25 there are.
    panel->OnClickAdd();
    panel->OnClickAdd();  // there are crystals for two
    EXPECT_EQ(panel->_totalCost->text(), "20");
    EXPECT_EQ(panel->_totalReceived->text(), "30");
    const std::int64_t gold = User().payMoney;
    // No time passes between the two confirmations, and the sale must still happen once: 30 gold
    // more and 25 - 20 = 5 crystals left.
    Touch(panel->object().find("Panel/Confirm"), 0);
    panel->OnClickConfirm();
    EXPECT_EQ(User().payMoney, gold + 30);
    EXPECT_EQ(Spins::Data()->Crystal, 5);
    Wait(3);

    Spins::Data()->Crystal = 400;
    shop->Refresh();
    buy(kSkin);
    // The skin can be bought just once, so the choice of a number is hidden.
    EXPECT_FALSE(panel->_exchangeTimesGroup->isActive());
    Touch(panel->object().find("Panel/Confirm"), 3);
    EXPECT_TRUE(GUIManager::IsCurrentView("Screen_ReceiveWeaponView"));
    EXPECT_TRUE(Game().skins.isOwnedGunSkin("Crossbow001_4"));
    TakeEverything();
    Wait(2);
    EXPECT_TRUE(shop->_items[kSkin]->_received->isActive());
    // A direct click on the sold skin must neither open the panel nor cost anything: 400 - 160 =
    // 240 remain.
    shop->OnClickExchange(kSkin);
    EXPECT_FALSE(panel->object().isActive());
    EXPECT_EQ(Spins::Data()->Crystal, 240);

    // The 240 crystals would pay for six exchanges at 40, but the limit of five leaves one.
    Spins::Data()->RewardExchangeCount.set(kPremium, 4);  // of five
    EXPECT_EQ(
        Spins::MostExchanges(Spins::Config()->ConfigELOExchangeSpinExchangeRewards->GetConfigById(kPremium)),
        1);
}

TEST_F(ExchangeSpin, whatAnEndedEventStillOwesIsGiven) {
    Fix({13});
    Spins::Spin(10, 89);
    const auto data = Spins::Data();
    // Under another name the stored data no longer belongs to the running event and counts as
    // ended. Settling twice must pay the ten rewards of 15 gold once.
    data->EventName = "over";
    Spins::SettleEndedEvents();
    Spins::SettleEndedEvents();
    EXPECT_EQ(User().payMoney, 2000 - 89 + 150);
}

}  // namespace QProject
