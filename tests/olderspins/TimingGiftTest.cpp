/*
 * Checks the three reels that can be turned for free, for gold or for an ad, and the bonuses for
 * the number of spins. A spin fixes its target at the start and comes to rest there, and the prize
 * must match that item. The day's data in TimingGiftDay holds waits and spin counts apart from the
 * screen, so a test can set them before opening it or read them after a restart. The last tests
 * check tables and texts without a game.
 */
#include <limits>

#include "battle/items/BattleItemManager.h"
#include "config/rewards/ConfigTimingGift.h"
#include "core/definitions/ConsumableType.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Control.h"
#include "meta/older/achievements/AchievementTypeUI.h"
#include "meta/older/spins/casino/ControlTimingGift.h"
#include "meta/older/spins/casino/TimingGiftBonus.h"
#include "meta/older/spins/casino/TimingGiftDay.h"
#include "meta/older/spins/casino/TimingGiftReels.h"
#include "meta/quests/AchievementV2ItemData.h"
#include "services/ads/AdsCallbacks.h"
#include "services/ads/AdsController.h"
#include "tests/bank/BankGame.h"
#include "ui/dialogs/GuiManager.h"

namespace QProject {

namespace {

class TimingGift : public BankGame {
protected:
    static constexpr int kCashReel = 0, kGoldReel = 1, kConsumablesReel = 2;
    // Longer than a reel turns, so after this wait it stands still.
    static constexpr float kSpinSeconds = 9;

    Handle<TimingGiftReels> Open() {
        GuiManager::Show(OlderController<ControlTimingGiftController>(), With());
        Wait(0.5f);
        return OlderController<ControlTimingGiftController>()->dialog->reels;
    }
};

TEST_F(TimingGift, aReelStopsOnWhatWasPaidFor) {
    const Handle<TimingGiftReels> reels = Open();
    TimingGiftDay::Today().SetFreeSpin(kCashReel);
    Wait(0.2f);
    // Exactly the price of a spin, so the purse is empty afterwards; with 2 gold nothing turns.
    User().payMoney = 3;
    const std::int64_t cash = User().gameMoney;
    Touch(reels->btnGoldSpin[kCashReel]->object(), 0.5f);
    EXPECT_EQ(User().payMoney, 0);
    EXPECT_TRUE(reels->isSpinning());
    // While the reel turns, another press and the exit are both ignored, and the screen stays
    // open.
    reels->GoldSpinClick(kCashReel);  // it turns already
    OlderController<ControlTimingGiftController>()->dialog->OnExitClick();
    EXPECT_TRUE(reels->object().isActive());
    Wait(kSpinSeconds);
    const SpinItem& reel = reels->curPinItem[kCashReel];
    EXPECT_FALSE(reel.isActive);
    // The prize is read from the item under the pointer, so what the player sees and what is paid
    // have to agree.
    EXPECT_EQ(reel.curItemID, reel.targetItemID);
    EXPECT_EQ(User().gameMoney, cash + reel.configItems[reel.curItemID]->amount);
}

TEST_F(TimingGift, withoutGoldNoReelTurns) {
    const Handle<TimingGiftReels> reels = Open();
    User().payMoney = 2;
    reels->GoldSpinClick(kGoldReel);
    Wait(0.5f);
    EXPECT_FALSE(reels->isSpinning());
    EXPECT_EQ(User().payMoney, 2);
}

TEST_F(TimingGift, aFreeSpinComesAgainAfterAWaitThatOutlastsTheGame) {
    Open()->FreeSpinClick(kGoldReel);
    EXPECT_EQ(TimingGiftDay::Today().SecondsToFreeSpin(kGoldReel), 120);
    KillAndRestart();
    // The bound is well below 120 because the clock may run on during the restart. The wait must
    // go on and neither begin anew nor vanish.
    EXPECT_GT(TimingGiftDay::Today().SecondsToFreeSpin(kGoldReel), 60);
    // The reel had no time to stop before the restart, yet its prize is there.
    EXPECT_GT(User().payMoney, 0) << "what was won";
    const Handle<TimingGiftReels> reels = Open();
    // The wait still holds, so a free press starts nothing.
    reels->FreeSpinClick(kGoldReel);
    EXPECT_FALSE(reels->isSpinning());
}

/// Who has bought the offer without ads is paid at once.
TEST_F(TimingGift, aSpinForAnAdGivesItsPrizeAndNeedsAPause) {
    WinUpTo(5);
    // An end time that is never reached keeps the offer running, and the button turns the reel
    // without an ad.
    User().subscriptionAdsOfferEndTime = std::numeric_limits<std::int64_t>::max();
    const Handle<TimingGiftReels> reels = Open();
    const std::int64_t cash = User().gameMoney;
    Touch(reels->btnVideoSpin[kCashReel]->object(), 0.5f);
    EXPECT_TRUE(reels->isSpinning());
    Wait(kSpinSeconds);
    EXPECT_FALSE(reels->isSpinning());
    EXPECT_GT(User().gameMoney, cash);
    // The pause belongs to one reel: the cash reel has to wait while the gold reel can still be
    // turned for an ad.
    EXPECT_FALSE(reels->btnVideoSpin[kCashReel]->interactable);
    EXPECT_TRUE(reels->btnVideoSpin[kGoldReel]->interactable);
}

TEST_F(TimingGift, anAdDuringWhichTheGameEndsPaysWhateverItWasWatchedFor) {
    WinUpTo(5);
    const Handle<TimingGiftReels> reels = Open();
    // The prize may be painkillers or grenades, so both are counted and only the sum is compared.
    const int painkillers = BattleItemManager::GetConsumableQuantity(ConsumableType::Painkiller);
    const int grenades = BattleItemManager::GetConsumableQuantity(ConsumableType::FragGrenade);
    reels->VideoSpinclick(kConsumablesReel);
    Wait(0.5f);
    // What the ad is watched for has to be noted before it ends. After the restart the reclaim has
    // nothing else to tell it which prize is due.
    ASSERT_EQ(AdsCallbacks::AdsPending(), SEGMENT_ID::SPIN_3);
    KillAndRestart();
    AdsController::OnReclaimWhenStartGame();
    Wait(1);
    TakeMessage();
    Wait(1);
    EXPECT_GT(BattleItemManager::GetConsumableQuantity(ConsumableType::Painkiller) +
                  BattleItemManager::GetConsumableQuantity(ConsumableType::FragGrenade),
              painkillers + grenades);
}

TEST_F(TimingGift, aBonusIsPaidOnce) {
    // The 8 spins reach the second milestone but not the third, which needs 15. Pressing twice
    // pays 5 gold once, and the claim for 15 adds nothing.
    TimingGiftDay::Today().spins = {8, 0, 0};
    Open();
    const auto bonuses =
        OlderController<ControlTimingGiftController>()->guiObject->componentBelow<TimingGiftBonus>();
    const std::int64_t gold = User().payMoney;
    for (int press = 0; press < 2; ++press) bonuses->milestones[1]->Claim();  // 5 gold for 8 spins
    bonuses->milestones[2]->Claim();                                          // for 15
    EXPECT_EQ(User().payMoney, gold + 5);
}

TEST(TimingGiftTables, answerByPlaceAndReel) {
    ConfigTimingGiftFreeTime waits;
    // The first line of a table is its heading, left empty here. Place 0 reads the first row;
    // place 7 lies beyond the end and gets the last row's 90.
    waits.LoadFromString("\n1\t60\n2\t90\n");
    EXPECT_EQ(waits.GetTimeToSpin(0), 60);
    EXPECT_EQ(waits.GetTimeToSpin(7), 90);
    ConfigTimingGiftBonusRule rules;
    rules.LoadFromString("\n10\t0\t5\ta\n20\t0\t5\ta\n");
    EXPECT_EQ(TimingGiftBonus::CalculateMilestonePosition(rules.GetAllConfig()), (List<float>{-80, 110}));
}

TEST(AchievementV2ItemData, isATextOfItsFields) {
    // A third field that is missing stays missing when the text is written again, so "12;1"
    // doesn't grow.
    for (const char* text : {"12;1;5", "12;1"})
        EXPECT_EQ(AchievementV2ItemData::Parse(text).ToString(), text);
    // An id of 0 makes the whole text empty, and a field that isn't a number is read as 0.
    EXPECT_EQ(AchievementV2ItemData::Parse("0;1;5").ToString(), "");
    EXPECT_EQ(AchievementV2ItemData::Parse("7;x").ToString(), "7;0");
    // Small progress is rounded up, so that a beginning doesn't look like nothing; only a true 0
    // shows 0%.
    EXPECT_EQ(AchievementTypeUI::PercentText(0.4f), "1%");
    EXPECT_EQ(AchievementTypeUI::PercentText(0), "0%");
}

}  // namespace

}  // namespace QProject
