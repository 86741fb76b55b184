#include <cmath>

#include "battle/items/BattleItemManager.h"
#include "config/ConfigManager.h"
#include "config/events/ShortTimeEventTables.h"
#include "core/system/QSystem.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Box.h"
#include "engine/ui/Control.h"
#include "meta/boxes/OwedBoxes.h"
#include "meta/boxes/PopUpBoxGacha.h"
#include "meta/cards/CardSystemController.h"
#include "meta/events/fortune/FortunePrize.h"
#include "meta/events/fortune/GoldenFortuneManager.h"
#include "meta/events/fortune/GoldenFortuneView.h"
#include "meta/offers/packs/PromotionIconController.h"
#include "meta/offers/packs/PromotionIconUI.h"
#include "net/standin/StandIn.h"
#include "tests/outside/Outside.h"
#include "ui/dialogs/PopupController.h"
#include "ui/framework/View.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"

namespace {

using namespace QProject;

// Must be at least the number of missions that unlocks the fortune.
constexpr int kMissions = 40;

/// A player whom the golden fortune is open to, on the world map.
class Fortune : public Outside {
protected:
    void SetUp() override {
        Start();
        Wait(4);  // the intro leaves
        Game().isShowFirstPlay = false;
        // Progress has to be set before the icons are refreshed, since it decides whether the
        // fortune is offered. Saving comes last, so that a killed game finds all of this again.
        User().BattleCompletedVal().Init({1, kMissions});
        User().HighestMissionWonId() = kMissions;
        PromotionIconController::RefreshShown();
        ClearTheMap();
        Game().SaveGameLocal();
    }
    static GoldenFortuneData& Now() { return GoldenFortuneManager::CurrentData(); }
    static Handle<GoldenFortuneView> Board() { return GoldenFortuneView::Instance(); }
    // Only the clock moves; no frame runs until the test waits.
    static void Pass(double minutes) { StandIn::MoveClock(Span::fromMinutes(minutes)); }

    /// From the map, with that much gold.
    void Open(int gold) {
        // The gold is replaced and not added to, so earlier holdings don't matter. The fortune
        // must be the first icon of the column.
        User().payMoney = gold;
        Wait(1);  // the column has settled
        Touch(PromotionIconController::Instance()->iconList[0]->object(), 2);
        ASSERT_TRUE(GUIManager::IsCurrentView(GoldenFortuneView::kShell));
    }
    /// Everything but that slot is won.
    static void LeaveOnly(int slot) {
        Now().ListIDCollected.clear();
        for (const auto& row : Now().ConfigGoldenFortuneDetail()->records) {
            if (row->ID != slot) Now().ListIDCollected.add(row->ID);
        }
        // Spares the question before a spin, so that one touch of the button pays and draws.
        Now().IsRemind = true;
        GoldenFortuneManager::Save();
        PromotionIconController::RefreshShown();
    }
    void TakeWhatComesUp() {
        // After the spin, a weapon view, a reward popup or a box may come up, depending on the
        // prize. Each is handled only if it is there, so this serves every slot.
        Wait(6);
        if (GUIManager::IsCurrentView("Screen_ReceiveWeaponView")) {
            GUIManager::BackHandle(ViewLayerType::Main);
            Wait(1);
        }
        if (GUIManager::IsLastestView("Popup_GoldenFortuneRewardView"))
            Touch(Wrenkit::UI::ViewManager::GetInstance()
                      ->GetCurrentView(ViewLayerType::Topmost)
                      ->object()
                      .find("View/Panel/Take"),
                  3);
        for (int i = 0; i < 100 && PopUpBoxGacha::Instance(); ++i) {
            const auto box = PopUpBoxGacha::Instance();
            const bool isDone = box->openBoxGacha_CurrentState == OpenBoxGachaState::DONE_SHOW;
            Touch(isDone ? box->scrollAllCards->object() : box->btnMain, 3);
        }
    }
    static int Cards() {
        int cards = 0;
        // Adds up copies and not kinds of cards.
        for (const auto& [id, card] : CardSystemController::DicActiveCard()) cards += card.Quantity;
        return cards;
    }
};

TEST_F(Fortune, aWholeBoardIsWonByTouchesEachPrizeOnce) {
    EXPECT_TRUE(Now().IsShowed);
    const std::int64_t cash = User().GameMoney();
    const int items = BattleItemManager::GetConsumableQuantity(ConsumableType::Painkiller);
    Open(1095 + 100);  // all pulls, but for the gold that the board gives back
    const int pulls = Now().ConfigGoldenFortunePrice()->count();
    for (int pull = 0; pull < pulls; ++pull) {
        SCOPED_TRACE(pull);
        Touch(Board()->BtnSpin->object(), 0.5f);
        if (pull == 0) {
            // The question comes with the first pull only: its toggle is set before the answer, so
            // later pulls go straight through.
            QMessageBox::instance()->ToggleRemind->setOn(true);
            QMessageBox::instance()->OnBtnYes();
        }
        Board()->OnSpinClick();  // a second touch that gets through
        // The second touch must neither pay nor win, so each round adds exactly one slot.
        EXPECT_EQ(Now().ListIDCollected.size(), pull + 1);
        TakeWhatComesUp();
        ASSERT_EQ(Board()->myState, PrizeBoard::MyState::None);
        Wait(2);
        EXPECT_EQ(Board()->txtRate[3]->text(),
                  format("{0}%", float(roundEven(Board()->rewardRate.get(Rarity::Common, 0), 2))));
    }
    EXPECT_FALSE(GUIManager::BlockBack());
    // 1195 gold less 1095 for all pulls leaves 100, and one slot gives 60 back.
    EXPECT_EQ(User().payMoney, 100 + 60);
    EXPECT_EQ(User().GameMoney() - cash, 170'000 * 3 / 2);  // as much again by half from mission 11 on
    EXPECT_EQ(BattleItemManager::GetConsumableQuantity(ConsumableType::Painkiller), items + 3);
    EXPECT_EQ(User().luckySpinnerTicket, 3);
    EXPECT_EQ(Cards(), 22 + 55 + 5);
    EXPECT_TRUE(Game().skins.isOwnedGunSkin("AK47_8"));
    EXPECT_TRUE(Board()->AllRewardObtained->isActive());
    // With every slot won, a further touch must cost nothing.
    Touch(Board()->BtnSpin->object());
    EXPECT_EQ(User().payMoney, 100 + 60);
}

TEST_F(Fortune, aKillAfterThePaymentLosesAndDoublesNothing) {
    struct Case {
        int slot;
        float seconds;  ///< until the kill
        // A function, because each restart loads the data anew and the value must be read after
        // it.
        std::function<int()> owned;
        int won;
    };
    const Case cases[] = {
        {8, 0, [] { return int(User().payMoney); }, 60},
        {10, 6, [] { return User().luckySpinnerTicket; }, 3},  // before it is taken
        {6, 2, [] { return int(Game().skins.isOwnedGunSkin("M1911_8")); }, 1},
        {3, 6, &Fortune::Cards, 22},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.slot);
        LeaveOnly(each.slot);
        // Slot 8 pays gold, which Open overwrites, so counting starts from 0 there: the last pull
        // costs the whole 250 and the prize leaves 60.
        const int before = each.slot == 8 ? 0 : each.owned();
        Open(250);
        Board()->BtnSpin->click();
        Wait(each.seconds);
        // The first restart shows that the prize isn't lost, the second that it isn't given again.
        for (int run = 0; run < 2; ++run) {
            KillAndRestart();
            EXPECT_EQ(each.owned(), before + each.won);
            // Eleven slots were marked as won beforehand, and the paid one makes twelve.
            EXPECT_EQ(Now().ListIDCollected.size(), 12);
        }
        ClearTheMap();
    }
}

TEST_F(Fortune, withoutEnoughGoldOrASlotThatIsOpenNothingIsPaid) {
    Open(9);
    Touch(Board()->BtnSpin->object());
    EXPECT_TRUE(GUIManager::IsLastestView("Popup_QuickBuyResourceView"));
    EXPECT_EQ(User().payMoney, 9);
    ClearTheMap();

    User().payMoney = 1000;
    Now().IsRemind = true;
    // Nothing is won yet, so a slot that opens after one turn is still locked. With all of them
    // locked there is nothing to draw, and the 1000 gold must stay.
    for (const auto& row : Now().ConfigGoldenFortuneDetail()->records) row->UnlockTurn = 1;
    Touch(Board()->BtnSpin->object());
    EXPECT_EQ(User().payMoney, 1000);
    EXPECT_EQ(Board()->myState, PrizeBoard::MyState::None);
}

TEST_F(Fortune, theShownChancesAreThoseOfTheDraw) {
    Open(0);
    for (const auto& event : Tables().ConfigEventGoldenFortune()->records) {
        GoldenFortuneManager::SetCurrentData({event->ID, event->Duration, event->Waiting, kMissions});
        const auto rows = Now().ConfigGoldenFortuneDetail()->records;
        ASSERT_LE(rows.size(), Board()->ListContent.size());
        // An untouched board, one with three wins and one with eight, so that locked slots open
        // along the way.
        for (const auto& won : {List<int>{}, List<int>{1, 5, 9}, List<int>{2, 3, 4, 6, 7, 8, 10, 11}}) {
            Now().ListIDCollected = won;
            Board()->Refresh();
            std::map<Rarity, float> weights;
            float sum = 0;
            for (const auto& row : rows) {
                EXPECT_TRUE(FortunePrize::Of(*row).CanBeGiven()) << row->Val;
                // A won slot is out, and so is one that needs more wins than there are: with three
                // won, UnlockTurn 3 takes part and 4 does not.
                if (won.contains(row->ID) || row->UnlockTurn > won.size()) continue;
                weights[row->Rarity] += float(row->Weight);
                sum += float(row->Weight);
            }
            // Open weights of 30 and 10 for two rarities must show as 75 and 25 percent.
            for (const auto& [rarity, weight] : weights)
                EXPECT_FLOAT_EQ(Board()->rewardRate.get(rarity, 0), weight * 100 / sum);
        }
    }
}

TEST_F(Fortune, lockedSlotsAreNeverDrawnAndOthersByTheirWeights) {
    Open(0);
    for (const auto& row : Now().ConfigGoldenFortuneDetail()->records) row->Weight = row->ID <= 3 ? 5 : 0;
    // Of the three slots with a weight, the second is now locked, which leaves 1 and 3 with even
    // chances.
    Now().ConfigGoldenFortuneDetail()->records[1]->UnlockTurn = 1;
    constexpr int kDraws = 4000;
    std::map<int, int> drawn;
    for (int i = 0; i < kDraws; ++i) ++drawn[Board()->GetIDNextReward()];
    EXPECT_EQ(drawn.size(), 2);
    // Four standard deviations of an even draw: the root of 4000 halved is about 32, so slot 1 may
    // come some 126 times more or less than 2000.
    EXPECT_NEAR(drawn[1], kDraws / 2, 4 * std::sqrt(kDraws) / 2);
    EXPECT_EQ(drawn[1] + drawn[3], kDraws);
}

TEST_F(Fortune, aSkinThatThePlayerHasIsGold) {
    Game().skins.UnlockGunSkinOnly("AK47", 8, false);
    LeaveOnly(1);
    Open(250);
    Touch(Board()->BtnSpin->object());
    TakeWhatComesUp();
    // The pull takes all 250, so the 180 are what the skin is worth in gold.
    EXPECT_EQ(User().payMoney, 180);
    EXPECT_EQ(Now().ListIDOwned, List<int>{1});
}

TEST_F(Fortune, boardsEndPauseAndFollowEachOther) {
    Open(100);
    // One minute more than the day that the first board lasts.
    Pass(24 * 60 + 1);
    Wait(2);
    EXPECT_TRUE(Now().IsEnded());
    EXPECT_EQ(Board()->myState, PrizeBoard::MyState::End);
    EXPECT_FALSE(TakeMessage().empty());
    Wait(2);
    EXPECT_FALSE(GUIManager::IsCurrentView(GoldenFortuneView::kShell));
    for (const int next : {2, 3, 1}) {
        // The old board stays current during the pause. Three days then carry the clock past it
        // and into the running time of the next board, and after the third board the first
        // returns.
        EXPECT_NE(Now().ID, next);
        Pass(3 * 24 * 60);
        Wait(1);
        EXPECT_EQ(Now().ID, next);
        EXPECT_TRUE(Now().IsActive());
    }
}

TEST_F(Fortune, aPlayerWhoIsNotFarEnoughHasNone) {
    ASSERT_TRUE(Now().IsValid());
    // One mission short of the limit must already close the fortune.
    User().BattleCompletedVal().Init({1, GoldenFortuneManager::MissionUnlock() - 1});
    EXPECT_FALSE(Now().IsValid());
    User().BattleCompletedVal().Init({1, GoldenFortuneManager::MissionUnlock()});
    EXPECT_EQ(Now().MaxBattleCompleted, kMissions);  // the stored one again
}

}  // namespace
