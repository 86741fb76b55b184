/*
 * Checks the boards on which each reward can be won once and the price rises with the number
 * already won. Tests set up the board's data, open the older or the newer screen, touch its button
 * and compare gold, cash and the list of won ids. Winning and showing are separate steps: the
 * reward is booked while the wheel still turns, and the message follows later. The draw's weights
 * and the stock of the KillTrak are also checked by plain calls, without a touch.
 */
#include "engine/object/SceneObject.h"
#include "engine/ui/Control.h"
#include "meta/events/EventStatics.h"
#include "meta/offers/OlderServerOffers.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/older/spins/mystery/KillTrak.h"
#include "meta/older/spins/mystery/MysteryBoard.h"
#include "meta/older/spins/mystery/MysteryEvent.h"
#include "meta/older/spins/mystery/MysteryEventController.h"
#include "meta/older/spins/mystery/SpinView.h"
#include "tests/bank/BankGame.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

// Lets every reward take part in the draw, so that the weights depend on the board alone.
bool AlwaysOpen(const ConfigMysteryRewardRecord&, int) {
    return true;
}

class MysterySpins : public BankGame {
protected:
    static constexpr int kCashRow = 4, kCash = 60'000, kLastPrice = 160, kRows = 10;

    /// The board with one reward left.
    static void WinAllBut(int row) {
        // The reference leads into the controller's own data, so the board is changed in place.
        // The rank must equal the number of won rewards, here 9, because the price is looked up by
        // it. Save carries the board over to the player's data.
        MysteryEventData& board = MysteryEventController::Instance().DataOf(0);
        board = {.id = 0};
        for (int id = 0; id < kRows; ++id) {
            if (id != row) board.ReceivedMysteryRewards.add(id);
        }
        board.MysteryReceivedRank = board.ReceivedMysteryRewards.size();
        MysteryEventController::Instance().Save();
    }
    // The handle is read only after the wait, when the screen has had time to open.
    Handle<MysteryEvent> OpenBoard() {
        GuiManager::Show(OlderController<MysteryEventScreenController>(), With());
        Wait(0.5f);
        return OlderController<MysteryEventScreenController>()->dialog;
    }
};

TEST_F(MysterySpins, theLastRewardIsPaidForWonAndShown) {
    WinAllBut(kCashRow);
    User().payMoney = 200;
    const std::int64_t cash = User().gameMoney;
    const Handle<MysteryEvent> screen = OpenBoard();
    Touch(screen->PurchaseBtn->object(), 0.5f);
    // 200 less 160 leaves 40. Gold and cash have changed half a second after the touch, well
    // before the message is read.
    EXPECT_EQ(User().payMoney, 200 - kLastPrice);
    EXPECT_EQ(User().gameMoney, cash + kCash);
    Wait(2);
    EXPECT_EQ(TakeMessage(), "You have won 60,000 cash.");
    // With the tenth reward gone there is nothing left to draw, so the button goes dead.
    EXPECT_FALSE(screen->PurchaseBtn->interactable);
    EXPECT_FALSE(screen->draw.CanSpin());
}

TEST_F(MysterySpins, aRewardOutlastsTheEndOfTheGameInTheMiddleOfTheSpin) {
    User().payMoney = 0;
    const std::int64_t cash = User().gameMoney;
    const Handle<MysteryEvent> screen = OpenBoard();
    Touch(screen->PurchaseBtn->object(), 1);  // the first one is free
    ASSERT_TRUE(screen->board->IsSpinning());
    // The reward is in the player's list while the wheel still turns. That is what lets it survive
    // a restart at this point.
    const List<int> won = User().ReceivedMysteryRewards;
    ASSERT_EQ(won.size(), 1);
    KillAndRestart();
    EXPECT_EQ(User().ReceivedMysteryRewards, won);
    EXPECT_EQ(MysteryEventController::Instance().DataOf(0).MysteryReceivedRank, 1);
    // The draw is random, so only two outcomes are checked by amount: row 0 brings 20,000 cash and
    // row 1 brings 10 gold to an empty purse. Exact sums also show that the restart doesn't pay
    // twice.
    if (won[0] == 0) {
        EXPECT_EQ(User().gameMoney, cash + 20'000);
    }
    if (won[0] == 1) {
        EXPECT_EQ(User().payMoney, 10);
    }
}

TEST_F(MysterySpins, withTooLittleGoldNothingIsDrawn) {
    WinAllBut(kCashRow);
    User().payMoney = kLastPrice - 1;
    const Handle<MysteryEvent> screen = OpenBoard();
    Touch(screen->PurchaseBtn->object());
    EXPECT_EQ(User().payMoney, kLastPrice - 1);
    // The list still has the nine rewards set up before, and the player is led to buy gold
    // instead.
    EXPECT_EQ(User().ReceivedMysteryRewards.size(), kRows - 1);
    EXPECT_TRUE(GUIManager::IsCurrentView("Popup_QuickBuyResourceView"));
}

TEST_F(MysterySpins, whatWasWonLeavesItsWeightToItsRarity) {
    const MysteryDraw draw(0, AlwaysOpen);
    EXPECT_EQ(draw.GetPrice(), 0);
    EXPECT_EQ(draw.GetTypeWeightBonus("ssr"), 0);
    MysteryEventData& board = MysteryEventController::Instance().DataOf(0);
    // The draw was made before this change and still sees it, as it reads the board anew. One
    // "ssr" is left and inherits the whole 8; three "r" are left and share 60, which makes 20
    // each.
    board.ReceivedMysteryRewards = {8, 0};  // weights 8 of two "ssr", 60 of four "r"
    board.MysteryReceivedRank = 2;
    EXPECT_EQ(draw.GetPrice(), 12);
    EXPECT_EQ(draw.GetTypeWeightBonus("ssr"), 8);
    EXPECT_EQ(draw.GetTypeWeightBonus("r"), 20);
    EXPECT_EQ(draw.GetAvailableListRewards().size(), kRows - 2);
    board.MysteryReceivedRank = kRows;
    EXPECT_FALSE(draw.GetPrice());
}

TEST_F(MysterySpins, theNewerScreenAsksFirstAndKeepsItsBigRewardsForLater) {
    ServerConfigManager::Offers().isMysteryEventValid = true;
    EventStatics::Current().ActiveMysteryEvent = true;
    User().payMoney = 100;
    GuiManager::Show(OlderController<SpinViewController>(), With());
    Wait(0.5f);
    const Handle<SpinView> screen = OlderController<SpinViewController>()->dialog;
    Touch(screen->purchaseBtn->object());
    // The touch alone draws nothing. The reward comes only after the question has been taken.
    EXPECT_TRUE(User().ReceivedMysteryRewards.empty());
    EXPECT_EQ(TakeMessage(), "Spin for 0 gold?");
    Wait(1);
    ASSERT_EQ(User().ReceivedMysteryRewards.size(), 1);
    // Ids 8 and 9 are held back from the first spin.
    EXPECT_LT(User().ReceivedMysteryRewards[0], 8);
    // Closing is refused until the spin has ended and its message is out; the same call works
    // afterwards.
    screen->OnClickHide();
    EXPECT_TRUE(screen->object().isActive());
    Wait(6);
    EXPECT_TRUE(TakeMessage().starts_with("You have won"));
    screen->OnClickHide();
    EXPECT_FALSE(screen->object().isActive());
}

TEST_F(MysterySpins, nothingIsLeftToSellBeforeTheEventBegins) {
    const Handle<KillTrak> stock = OpenBoard()->killTrak;
    // An event that began yesterday shows its stock; one that begins in two days hides it.
    stock->InitKillTrakData(clock().now().addDays(-1));
    EXPECT_TRUE(stock->_killTrakHolder->isActive());
    stock->InitKillTrakData(clock().now().addDays(2));
    EXPECT_FALSE(stock->_killTrakHolder->isActive());
}

TEST(KillTrak, sellsOutInElevenHalfDays) {
    // The stock falls with the index, from 10,000 to half at 2 and a last 10 at 10. Indexes
    // outside that range, before the start or after the end, give 0 and not an error.
    EXPECT_EQ(KillTrak::GetTotalRemainByIndexOfDay(0), 10'000);
    EXPECT_EQ(KillTrak::GetTotalRemainByIndexOfDay(2), 5'000);
    EXPECT_EQ(KillTrak::GetTotalRemainByIndexOfDay(10), 10);
    EXPECT_EQ(KillTrak::GetTotalRemainByIndexOfDay(11), 0);
    EXPECT_EQ(KillTrak::GetTotalRemainByIndexOfDay(-1), 0);
}

}  // namespace

}  // namespace QProject
