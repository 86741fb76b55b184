/*
 * Checks how the event's ranking pays out after the end and what its board shows while the event
 * runs. The fixture saves a player with rewards waiting, EndTheEvent brings the state to
 * collecting, and OpenRewards and Claim then lead through the payout. Restarts between these steps
 * show which part has been stored and which is offered again.
 */
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/web/Web.h"
#include "meta/boxes/OwedBoxes.h"
#include "meta/shorttime/rank/EventRankView.h"
#include "meta/shorttime/rank/LeaderboardPanel.h"
#include "meta/shorttime/rank/RankUI.h"
#include "tests/eventmap/CityGame.h"
#include "ui/dialogs/QMessageBoxRewardList.h"

namespace {

using namespace QProject;

/// The player has won thirty missions of the event, and tokens for four milestones: cash, 5 gold, 10 cards
/// and a raid ticket. The place at its end brings 15 gold and cash.
class EventRank : public CityGame {
protected:
    void SetUp() override {
        CityGame::SetUp();
        User().EST_battleCompleted.Init({1, 30});
        User().EST_totalToken = 200;
        // Saved, because Restart would otherwise lose the progress set here.
        Game().SaveGameLocal();
    }
    // With something to collect, the event stops at CollectReward instead of waiting for the next
    // one.
    void EndTheEvent() {
        StandIn::MoveClock(Span::fromDays(9));
        ASSERT_TRUE(Reaches(MyState::CollectReward));
        ClearTheMap();
    }
    void OpenRewards() {
        Touch(Icon(), 1);
        ASSERT_TRUE(GUIManager::IsCurrentView("Screen_EventRankView"));
    }
    void Claim(float seconds = 2) { Touch(Screen()->BtnClaim->object(), seconds); }
    void TakePlace() { Touch(QMessageBoxRewardList::instance()->btnOk->object(), 0.5f); }
    static bool IsPlaceShown() { return QMessageBoxRewardList::instance()->object().isActive(); }
    static Handle<EventRankView> Screen() { return EventRankView::Instance(); }
    static int Gold() { return User().payMoney; }
};

TEST_F(EventRank, theEndPaysThePlaceAndTheMilestonesOnce) {
    const int gold = Gold(), tickets = User().raidBossTicket;
    const std::int64_t cash = User().gameMoney;
    EndTheEvent();
    OpenRewards();
    Claim();
    ASSERT_TRUE(IsPlaceShown());
    // Killed while the place is shown but not confirmed: nothing is paid yet, and the next claim
    // offers it again.
    Restart();
    EXPECT_EQ(Gold(), gold);
    OpenRewards();
    Claim();
    TakePlace();
    Restart();
    EXPECT_EQ(Gold(), gold + 15);
    const std::int64_t cashOfPlace = User().gameMoney - cash;
    EXPECT_GT(cashOfPlace, 0);

    OpenRewards();
    // One second is enough for the first milestone, the cash, but not for the next. The restart
    // must neither lose it nor pay it again.
    Claim(1);
    EXPECT_FALSE(IsPlaceShown());
    EXPECT_EQ(TheEvent().EventCollected(), 1);
    Restart();
    const std::int64_t cashOfMilestone = User().gameMoney - cash - cashOfPlace;
    EXPECT_GT(cashOfMilestone, 0);
    OpenRewards();
    Claim();
    // A second click during collecting must not pay twice.
    Screen()->OnClaimRewardsClick();  // while it collects
    Wait(3);
    EXPECT_EQ(Gold(), gold + 15 + 5);
    // Three of four are collected, because the box with the cards is open. The raid ticket follows
    // once it has been closed.
    EXPECT_EQ(TheEvent().EventCollected(), 3);
    EXPECT_TRUE(GUIManager::IsLastestView("Popup_BoxGachaView"));
    ClearTheMap();
    Wait(3);
    EXPECT_EQ(User().raidBossTicket, tickets + 1);
    EXPECT_TRUE(GUIManager::IsCurrentView("Screen_WorldMapView"));
    EXPECT_NE(TheEvent().CurMyState, MyState::CollectReward);
    EXPECT_EQ(Gold(), gold + 15 + 5);
    EXPECT_EQ(User().gameMoney, cash + cashOfPlace + cashOfMilestone);
}

TEST_F(EventRank, aSilentServerLeavesTheRewardsForLater) {
    EndTheEvent();
    // The server's answers are replaced by an empty reply, so the claim fails with a message and
    // the button stays for another try.
    web().setStandIn(std::string(StandIn::kDomain), [](const WebRequest&) { return LocalReply(); });
    OpenRewards();
    Claim();
    EXPECT_FALSE(IsPlaceShown());
    EXPECT_FALSE(TakeMessage().empty());
    EXPECT_TRUE(Screen()->BtnClaim->object().isActive());
    EXPECT_EQ(TheEvent().EventCollected(), 0);
    Restart();
    OpenRewards();
    Claim();
    EXPECT_TRUE(IsPlaceShown());
}

TEST_F(EventRank, theBoardShowsTheBestAndTheOwnPlace) {
    // Two hundred missions instead of thirty lift the player to the first row, whose border marks
    // it as the own one.
    User().EST_battleCompleted.Init({1, 200});
    EnterCity();
    GUIManager::ShowView("Screen_EventRankView");
    Wait(1);
    Touch(Screen()->btnTabLeaderBoard->object(), 2);
    const Handle<LeaderboardPanel> board = Screen()->leaderboardGroup;
    ASSERT_EQ(board->top10.size(), 10);
    EXPECT_EQ(board->top10[0]->txtUserScore->text(), "200");
    EXPECT_TRUE(board->top10[0]->border->isEnabled());
    EXPECT_EQ(board->top10[1]->txtUsername->text(), "Ashgrove");
    EXPECT_EQ(board->ranges[0]->txtTop->text(), "Up to 50");
    EXPECT_EQ(board->ranges[3]->txtTop->text(), "All");
}

}  // namespace
