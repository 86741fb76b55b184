// What the wheel of fortune sells, and what becomes of tickets that are paid for too late.

#include <numeric>

#include "meta/liveops/ELOWheelOfFortuneController.h"
#include "meta/liveops/panels/LiveReward.h"
#include "meta/liveops/wheels/ELO_WheelOfFortuneShopTicketView.h"
#include "meta/liveops/wheels/ELO_WheelOfFortuneTicketPack.h"
#include "meta/shop/PaymentController.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "tests/liveops/LiveGame.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

class Tickets : public LiveGame {
protected:
    // The sum of the capacities in the wheel's table; LeavePrizes counts back from it.
    static constexpr int kPrizes = 59;

    void SetUp() override {
        LiveGame::SetUp();
        localStoreSheet() = [](const std::string&, std::function<void(bool)> answer) { answer(true); };
        RunWheelOfFortune();
    }
    static Shared<EventLiveOpsWheelOfFortuneData> Wheel() {
        return Live::CurData<EventLiveOpsWheelOfFortuneData>();
    }
    /// So many are won, from the first slot on.
    static void LeavePrizes(int left) {
        const auto& slots =
            Live::CurConfig<ELOConfigWheelOfFortune>()->ConfigELOWheelOfFortuneDetail->records;
        // Fills the slots in order. With 20 to be left, 39 are to be won: the first five slots
        // take 1, 12, 6, 12 and 3, the sixth takes the last 5, and the others are set to 0, which
        // also wipes what an earlier call left.
        int toWin = kPrizes - left;
        for (int i = 0; i < slots.size(); ++i) {
            Wheel()->SpinHistory[i] = std::min(slots[i]->Capacity, toWin);
            toWin -= Wheel()->SpinHistory[i];
        }
        // Fails when the table holds fewer prizes than were to be won.
        ASSERT_EQ(toWin, 0);
    }
    /// The packs that can be bought, as their tickets.
    static std::string OnSale() {
        std::string packs;
        for (const auto& card : Shop().packs) {
            // Each entry ends in a space, and so do the expected texts.
            if (card->btnBuy->isEnabled()) packs += card->txtValue->text() + " ";
        }
        return packs;
    }
    static ELO_WheelOfFortuneShopTicketView& Shop() {
        // The shop must be open, as the view found is used without a check.
        return *world().first<ELO_WheelOfFortuneShopTicketView>();
    }
};

TEST_F(Tickets, areSoldWhileThereArePrizesForThem) {
    // A pack is on sale when its tickets fit the prizes that the tickets in hand don't cover. With
    // 59 prizes and 5 tickets 54 are uncovered, so the pack of 55 goes. The pack of 5 is the
    // exception: one uncovered prize is enough for it.
    constexpr struct {
        int prizes, inHand;
        const char* onSale;
    } kCases[] = {{59, 0, "5 18 55 "}, {59, 5, "5 18 "}, {18, 0, "5 18 "}, {17, 0, "5 "},
                  {20, 3, "5 "},       {1, 0, "5 "},     {1, 1, ""},       {0, 0, ""}};
    for (const auto& one : kCases) {
        LeavePrizes(one.prizes);
        Wheel()->RemainTicket = one.inHand;
        GUIManager::ShowView("Popup_ELO_WheelOfFortuneShopTicketView");
        Wait(1);
        EXPECT_EQ(OnSale(), one.onSale) << one.prizes << " prizes, " << one.inHand << " tickets";
        // The shop is closed so that the next case opens it with its own numbers.
        GUIManager::BackHandle(ViewLayerType::Topmost);
        Wait(1);
    }
}

TEST_F(Tickets, areNotSoldTwiceForTheSamePrizes) {
    LeavePrizes(20);
    GUIManager::ShowView("Popup_ELO_WheelOfFortuneShopTicketView");
    Wait(1);
    ASSERT_TRUE(canvases().tap(Shop().packs[1]->btnBuy->object()));
    Wait(1);
    EXPECT_EQ(Wheel()->RemainTicket, 18);
    QMessageBox::Hide();
    // The 18 tickets leave 2 of the 20 prizes uncovered, so just the smallest pack stays.
    EXPECT_EQ(OnSale(), "5 ");
    // Calls the handler past the disabled button, so the handler must check the prizes again
    // itself.
    Shop().packs[1]->OnButtonBuy();  // by a touch that came before
    Wait(1);
    EXPECT_EQ(Wheel()->RemainTicket, 18);
}

class TicketsInTheFestival : public Tickets {
protected:
    // Set in the constructor, which runs before SetUp starts the event.
    TicketsInTheFestival() { profile.startDate = Date(2026, 1, 9, 12, 0, 0); }
};

/// The city's cash stays in the city.
TEST_F(TicketsInTheFestival, bringTheirPrizesAtHomeWhenTheirWheelIsOver) {
    using Festival = EventShortTimeController;
    const auto& slots = Live::CurConfig<ELOConfigWheelOfFortune>()->ConfigELOWheelOfFortuneDetail->records;
    // Each slot that doesn't hold cash is emptied, so whatever the tickets win is cash and can be
    // seen in the player's money.
    for (int i = 0; i < slots.size(); ++i)
        Wheel()->SpinHistory[i] = slots[i]->Type == ItemType::CASH ? 0 : slots[i]->Capacity;
    const std::int64_t atHome = User().gameMoney;
    Festival::Instance()->SetMyState(Festival::MyState::InSpecialSpaceEvent);
    Wait(1);
    ASSERT_TRUE(Festival::IsInSpecialSpace());
    const std::int64_t inCity = User().EST_gameMoney;
    // Puts the end in the past before the purchase, so the tickets arrive when the wheel is over.
    Live::GetCurConfigEventLiveOpsRecord()->EventEndTimeStamp = 0;
    PaymentController::Buy("com.tessaline.elo.tickets.small");
    Wait(1);
    // The tickets aren't kept: they are turned into prizes, which the player finds after the
    // return from the city.
    EXPECT_EQ(Wheel()->RemainTicket, 0);
    Festival::Instance()->SetMyState(Festival::MyState::InNormalSpaceEvent);
    Wait(1);
    EXPECT_EQ(User().EST_gameMoney, inCity);
    EXPECT_GT(User().gameMoney, atHome);
}

}  // namespace

}  // namespace QProject
