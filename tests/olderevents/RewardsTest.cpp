/*
 * Tests reward dialogs and event lists: a ladder of paid steps, a wave bonus with its reel,
 * medals, pooled achievement rows and the boss challenge. Most tests open a dialog through the
 * fixture, call its methods or touch its buttons, and then read widgets, the user's money or the
 * game's sub map state. The waits between these steps let animations and scrolling finish, so
 * their order matters. The last two tests check plain calculations and need no running game.
 */
#include "battle/Gameplay.h"
#include "config/ConfigManager.h"
#include "config/offers/ConfigLegacyCollection.h"
#include "config/rewards/ConfigEndlessReward.h"
#include "config/rewards/ConfigGiftReward.h"
#include "engine/pool/Pool.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Control.h"
#include "engine/ui/ScrollView.h"
#include "meta/older/events/boss/BossChallengeEventV2.h"
#include "meta/older/events/boss/BossChallengeNewUserEventController.h"
#include "meta/older/events/rewards/AchievementItem.h"
#include "meta/older/events/rewards/GuiAchievementEvent.h"
#include "meta/older/events/rewards/SponsorTVGui.h"
#include "meta/older/events/rewards/WaveBonusDialog.h"
#include "tests/olderevents/OlderEvents.h"
#include "ui/widgets/QImage.h"

namespace QProject {

namespace {

// --- The sponsor's ladder ---------------------------------------------------------------------------------

TEST_F(OlderEvents, theLadderShowsThePageOfItsNextStep) {
    const auto ladder = Open<SponsorTVController>();
    // Five steps share a page, and the bar shows the place within that page: 6 is the first place
    // of 6 to 10, so 1 / 5 = 0.2 with nothing ticked. The counter 11 lies past the last step and
    // keeps showing the full second page.
    const struct {
        int counter;
        const char *first, *last;
        float share;
        int taken;
    } cases[] = {
        {1, "1", "5+", 0.2f, 0}, {5, "1", "5+", 1, 4}, {6, "6", "10", 0.2f, 0}, {11, "6", "10", 1, 4}};
    for (const auto& [counter, first, last, share, taken] : cases) {
        SCOPED_TRACE(counter);
        ladder->RenderContents(counter);
        EXPECT_EQ(ladder->giftItems.first()->lbStt->text(), first);
        EXPECT_EQ(ladder->giftItems.last()->lbStt->text(), last);
        EXPECT_FLOAT_EQ(ladder->progress->value(), share);
        for (int i = 0; i < 5; ++i) EXPECT_EQ(ladder->giftItems[i]->objCheck->isActive(), i < taken);
    }
}

TEST_F(OlderEvents, aStepOfTheLadderPaysOnceAndIsStored) {
    User().watchSponsorTVCounter = 2;  // two gold
    const auto gold = Gold();
    const auto ladder = Open<SponsorTVController>();
    EXPECT_FALSE(ladder->buttonClaim->isInteractable()) << "the player shall look first";
    // The claim button opens locked, so a touch before this wait would test nothing.
    Wait(3);
    // The second touch comes a tenth of a second after the first. The gold must still rise by two
    // and not by four.
    Touch(ladder->buttonClaim->object(), 0.1f);
    Touch(ladder->buttonClaim->object(), 1);
    EXPECT_EQ(Gold(), gold + 2);
    EXPECT_FALSE(IsOpen<SponsorTVController>());
    EXPECT_EQ(Game().subMapState(), SubMapState::MAP_STATE_NONE);
    // Both values are read again after the restart, because a step stored without its gold, or
    // gold without its step, would let the player lose or repeat a reward.
    KillAndRestart();
    EXPECT_EQ(User().watchSponsorTVCounter, 3);
    EXPECT_EQ(Gold(), gold + 2);
}

TEST_F(OlderEvents, afterItsLastStepTheLadderPaysNothing) {
    const auto ladder = Open<SponsorTVController>();
    // The level changes after the dialog has opened, so the pay has to be worked out at the claim:
    // 7 * 500 = 3500.
    User().level = 7;
    const auto cash = Cash();
    EXPECT_TRUE(ladder->ClaimRewards(1));  // 500 for each level
    EXPECT_EQ(Cash(), cash + 3500);
    // Steps run from 1 to 10, and these values lie just outside that range at either end.
    for (const int missing : {-1, 0, 11}) EXPECT_FALSE(ladder->ClaimRewards(missing));
}

// --- Waves ------------------------------------------------------------------------------------------------

TEST_F(OlderEvents, aWaveBonusIsNotedForTheBattle) {
    // The dialog is never handed this battle. It has to find it, so the battle must exist before
    // the first bonus is shown.
    const auto battle = create("Battle")->add<Gameplay>();
    const auto dialog = Put<WaveBonusDialog>("WaveBonus");
    // Counting also empties the list, so each check starts from nothing. Look at an entry before
    // calling this.
    const auto counted = [&] {
        const int count = battle->totalReward.size();
        battle->totalReward.clear();
        return count;
    };
    dialog->ShowWaveBonus(1, true, 0, 200);
    EXPECT_FALSE(dialog->RewardFirstItems[0]->isActive());
    EXPECT_EQ(battle->GetRewardAmount(eTypeLuckyGift::GameMoney), 200);
    EXPECT_EQ(counted(), 1);

    // The noted number keeps 16 bits, so 70000 comes back as 70000 - 65536 = 4464. Type 8 turns
    // into a boost of value 1 and keeps its number.
    const struct {
        int type, number;
        eTypeLuckyGift kind;
        int value, noted;
    } cases[] = {{8, 3, eTypeLuckyGift::Boost, 1, 3}, {0, 70000, eTypeLuckyGift::GameMoney, 0, 4464}};
    for (const auto& reward : cases) {
        dialog->AddToResultReward(reward.type, reward.number);
        EXPECT_EQ(battle->totalReward.first()->typeGift, reward.kind);
        EXPECT_EQ(battle->totalReward.first()->value, reward.value);
        EXPECT_EQ(battle->totalReward.first()->number, reward.noted);
        EXPECT_EQ(counted(), 1);
    }
    // Type 5 adds no entry at all.
    dialog->AddToResultReward(5, 1);
    EXPECT_EQ(counted(), 0);
}

TEST_F(OlderEvents, theReelStopsOnTheDrawnReward) {
    const auto dialog = Put<WaveBonusDialog>("WaveBonus");
    dialog->ShowWaveBonus(2, false, 0, 0);
    const auto rewards = Tables().configEndlessRewardRandom()->GetRewardRandomByGunId(10);
    ASSERT_GT(rewards.size(), 1);
    dialog->RandomReward(rewards);
    // One second falls within the spin, and the three that follow must be enough for it to end.
    Wait(1);
    EXPECT_EQ(dialog->CurState, WaveBonusDialog::SlotState::Running);
    Wait(3);
    EXPECT_EQ(dialog->CurState, WaveBonusDialog::SlotState::Stop);
    // Reel items stand in the order of the rewards, so the index of the drawn reward finds its
    // item. That item has to rest within 5 units of the middle.
    const auto& drawn = dialog->RewardRandomItems[rewards.indexOf(dialog->curReward)];
    EXPECT_NEAR(drawn->localPosition().y, 0, 5);
}

// --- Lists ------------------------------------------------------------------------------------------------

TEST_F(OlderEvents, skullsMakeTheMedal) {
    const auto screen = Open<GuiAchievementEventController>();
    // The medal is one more than the whole steps in the skulls, held between 1 and 6: 24 / 10
    // gives 2 and so medal 3, 75 / 10 would give 8 and stops at 6, and -40 stops at 1. A step of 0
    // must not be divided by and gives medal 1.
    const struct {
        int step, skulls;
        const char* medal;
    } cases[] = {{0, 75, "KillRovivus1"},
                 {10, 75, "KillRovivus6"},
                 {10, 24, "KillRovivus3"},
                 {10, -40, "KillRovivus1"}};
    for (const auto& [step, skulls, medal] : cases) {
        screen->numMedalChange = step;
        screen->RefreshMedal(skulls);
        EXPECT_EQ(screen->spMedal->spriteName, medal);
    }
}

TEST_F(OlderEvents, achievementsOutOfViewAreSwitchedOff) {
    const auto screen = Open<GuiAchievementEventController>();
    constexpr int kRows = 20;
    // The rows are put into the grid before the screen is told that achievements have arrived, so
    // it finds them there.
    List<Handle<AchievementItem>> rows;
    for (int i = 0; i < kRows; ++i)
        rows.add(screen->poolAchi->take("Prefab/UI/Older/Events/Achievement", screen->gridContainer)
                     ->component<AchievementItem>());
    screen->OnReceivedAchievement(0);
    Wait(0.2f);
    EXPECT_TRUE(rows.first()->goGui->isActive());
    EXPECT_FALSE(rows.last()->goGui->isActive());
    // Position 0 is the end of the list, so the first and last rows change places in view.
    screen->draggablePanel->setVerticalPosition(0);
    Wait(0.2f);
    EXPECT_FALSE(rows.first()->goGui->isActive());
    EXPECT_TRUE(rows.last()->goGui->isActive());
    screen->Hide();
    EXPECT_EQ(screen->gridContainer->childCount(), 0);
    EXPECT_EQ(Game().subMapState(), SubMapState::MAP_STATE_NONE);
}

TEST_F(OlderEvents, theBossChallengeRollsToARow) {
    const auto panel = Open<BossChallengeController>();
    for (int i = 0; i < 12; ++i) world().copy(panel->RankTemplate, panel->rankGrid);
    panel->initRankReward = true;
    Wait(0.2f);
    panel->RollToIndex(8);
    Wait(2);
    // Row 8 comes to rest at five rows of 96 units, three fewer than its index. By the same count
    // row 3 rests at 0.
    EXPECT_FLOAT_EQ(panel->rankPanel->content->anchoredPosition().y, 5 * 96);
    panel->rankPanel->content->setAnchoredY(200);
    // An offset of 200 is a little over two rows of 96. Row 2 comes last in the answer, and the
    // comparison includes this order.
    EXPECT_EQ(panel->CurIndexItemDisplay(), (List<int>{3, 4, 5, 2}));
    panel->RollToIndex(3);
    Wait(2);
    EXPECT_FLOAT_EQ(panel->rankPanel->content->anchoredPosition().y, 0);

    EXPECT_TRUE(panel->goInfoNotify->isActive());
    // The rules are opened before the dialog is destroyed, and the fact that they were read has to
    // outlive it, because the next Open starts afresh.
    panel->ShowInfo();
    OlderController<BossChallengeController>()->DestroyThisUI();
    EXPECT_FALSE(Open<BossChallengeController>()->goInfoNotify->isActive()) << "the rules were read";
    EXPECT_TRUE(BossChallengeEventV2::isShowing());
    OlderController<BossChallengeController>()->dialog->Hide();
    EXPECT_FALSE(BossChallengeEventV2::isShowing());
}

TEST(BossChallengeNewUsers, lowTiersEarnMore) {
    using Coefficients = BossChallengeNewUserEventController;
    // The coefficient falls from 7 to 3 as the tier rises, and tiers 16 and 20 share the lowest
    // value.
    const struct {
        int tier;
        bool firstDay;
        int expected;
    } cases[] = {{0, true, 7}, {6, false, 6}, {7, true, 5}, {11, false, 4}, {16, false, 3}, {20, false, 3}};
    for (const auto& [tier, firstDay, expected] : cases)
        EXPECT_EQ(Coefficients::GetCoefficient(tier, firstDay), expected) << tier;
    // This overload takes two flags ahead of the number. With both set, 20 gives 5, where tier 20
    // gave 3 above.
    EXPECT_EQ(Coefficients::GetCoefficient(true, true, 20), 5);
}

TEST(LegacyCollectionTables, theLastQuestReachedCounts) {
    ConfigLegacyCollectionQuest quests;
    quests.LoadFromString("id\tcount\trewardid\trewardamount\n1\t5\t1\t1\n2\t10\t1\t1\n3\t20\t1\t1\n");
    // The answer is the id of the last quest whose count is reached: 12 wins pass the 10 of quest
    // 2 but not the 20 of quest 3. Fewer than 5 wins give 0, and 99 stays at the last quest.
    for (const auto& [won, id] : std::map<int, int>{{3, 0}, {5, 1}, {12, 2}, {99, 3}})
        EXPECT_EQ(quests.NumOfQuestPassed(won), id) << won;
}

}  // namespace

}  // namespace QProject
