/*
 * Follows the event from its opening through its end to the next one, with the player's progress,
 * the clock and the schedule as what moves it. The tests shift time with StandIn::MoveClock and
 * read the outcome from CurMyState. Some change the event stored under EST_event_name and restart,
 * so that the game wakes with another schedule than the server's. The end has two ways: a player
 * with something to collect passes through CollectReward, and one who has done nothing goes
 * straight to waiting.
 */
#include "core/system/ChangeEvents.h"
#include "core/util/QUtil.h"
#include "data/economy/Money.h"
#include "data/economy/Tickets.h"
#include "engine/base/Format.h"
#include "engine/ui/Control.h"
#include "flow/battle/MissionInfoView.h"
#include "meta/cards/CardSystemController.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/shorttime/EventShortTimeEnergyController.h"
#include "meta/wheels/WheelPrize.h"
#include "net/bundles/DownloadManager.h"
#include "net/standin/StandIn.h"
#include "tests/net/downloads/ContentServer.h"
#include "tests/shorttime/EventGame.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

TEST_F(EventGame, opensWithTheCampaign) {
    StartInEvent(7);
    // Seven wins are enough for the icon to be there, but entering takes 30. So 7 and 29 get the
    // message and stay at home, and 30 gets in.
    for (const int won : {7, 29}) {
        User().battleCompleted.Init({1, won});
        TheEvent().OnEventIconClick();
        EXPECT_EQ(TakeMessage(), format(QUtil::GetString(101917), "<color=#F9B229>30+</color>"));
        EXPECT_EQ(TheEvent().CurMyState, MyState::InNormalSpaceEvent);
    }
    User().battleCompleted.Init({1, 30});
    Enter();
}

TEST_F(EventGame, isNotHeardOfBefore) {
    profile.startDate = kInTheEvent;
    Start();
    User().battleCompleted.Init({1, 6});
    // Nothing is expected to happen, so this runs through its full 20 seconds.
    EXPECT_FALSE(Reaches(MyState::InNormalSpaceEvent));
    EXPECT_EQ(TheEvent().CurMyState, MyState::None);
}

TEST_F(EventGame, whoHasDoneNothingWaitsForTheNextOne) {
    StartInEvent();
    // Noon of 9 January plus nine days is 18 January, after the end and before the next start on
    // the 21st. Five more days lead to the 23rd, inside the next event.
    StandIn::MoveClock(Span::fromDays(9));
    ASSERT_TRUE(Reaches(MyState::WatingToNextEvent));
    EXPECT_EQ(TheEvent().CurEvent.EventStartTimeStamp, Date(2026, 1, 21));
    StandIn::MoveClock(Span::fromDays(5));
    EXPECT_TRUE(Reaches(MyState::InNormalSpaceEvent));
}

/// What the player has in the special space.
std::string Possessions() {
    const EventShortTimeEnergyController& energy = *EventShortTimeEnergyController::Instance();
    // All is put into one text, so that a single comparison covers the whole state. It is taken in
    // the special space, where GameMoney() and BattleCompletedVal() give the event's values and
    // not home's.
    return format(
        "{0} cash, {1} guns of level {2}, {3} cards, mission {4}, {5} tokens, {6} coins, energy {7}, boxes "
        "{8}",
        User().GameMoney(), User().Inventory().size(), User().GunLevel(),
        CardSystemController::DicActiveCard().size(), User().BattleCompletedVal().Max(),
        User().EST_totalToken, User().EST_coin, energy.GetEnergyString(), BoxGachaManager::CurrentFreeBox());
}

TEST_F(EventGame, endsAfterTheBattleAndTheNextOneBeginsAnew) {
    StartInEvent();
    Enter();
    const std::string atFirst = Possessions();
    TouchPoint("Battle");
    Touch(world().first<MissionInfoView>()->startButton->object(), 0);
    WaitForBattle();
    // The event's time runs out in the middle of the battle. The battle must still be finished and
    // paid in the special space, and the player is sent home only once he is back on the map.
    StandIn::MoveClock(Span::fromDays(9));
    LetBotWin();
    EXPECT_TRUE(EventShortTimeController::IsInSpecialSpace());
    CloseResult();
    // Without a change here, the comparison with atFirst at the end of the test would prove
    // nothing.
    EXPECT_NE(Possessions(), atFirst);
    WaitForMap();
    EXPECT_EQ(TakeMessage(), QUtil::GetString(10697));
    ASSERT_TRUE(Reaches(MyState::CollectReward));
    ClearTheMap();
    TheEvent().OnEventIconClick();
    Wait(1);
    EXPECT_TRUE(GUIManager::IsCurrentView("Screen_EventRankView"));

    // Collecting the rewards is the step that leads on from CollectReward; after it the state is
    // that of waiting for the next event.
    TheEvent().OnEndCollectRewards();
    ASSERT_TRUE(Reaches(MyState::WatingToNextEvent));
    GUIManager::CloseAllHistory();
    StandIn::MoveClock(Span::fromDays(5));
    ASSERT_TRUE(Reaches(MyState::InNormalSpaceEvent));
    Enter();
    EXPECT_EQ(Possessions(), atFirst);
}

/// Its rewards come first, even when the server has another event by now.
TEST_F(EventGame, anotherScheduleEndsTheStoredEvent) {
    StartInEvent();
    // One battle won in the event means that there is something to collect, so its end can't be
    // passed over.
    User().EST_battleCompleted.Init({1, 1});
    Game().SaveGameLocal();
    std::string stored = PlayerPrefs::GetString("EST_event_name");
    // The date must be there before it is replaced: replace() throws when it is given npos as its
    // position.
    ASSERT_NE(stored.find("2026-01-17"), std::string::npos) << stored;
    PlayerPrefs::SetString("EST_event_name", stored.replace(stored.find("2026-01-17"), 10, "2026-01-18"));
    KillAndRestart();
    ASSERT_TRUE(Reaches(MyState::CollectReward));
    TheEvent().OnEndCollectRewards();
    // The server's own event is still running, so the player gets to it without a wait once the
    // old rewards are collected.
    EXPECT_TRUE(Reaches(MyState::InNormalSpaceEvent));
}

/// A backup may be older than what the server still has.
TEST_F(EventGame, rewardsWhoseFilesAreGoneDontHoldTheNextEvent) {
    StartInEvent();
    Game().SaveGameLocal();
    // This event ended on 3 January, and its bundle can't be had from the server. The game must
    // give it up and take the running one, instead of staying with rewards it can't show.
    PlayerPrefs::SetString("EST_event_name",
                           R"({"EventName": "Old", "EventForm": 1, "BundleConfigName": "Gone.qvobj",
        "EventStartTimeStamp": "2026-01-01T00:00:00Z", "EventEndTimeStamp": "2026-01-03T00:00:00Z"})");
    KillAndRestart();
    EXPECT_TRUE(Reaches(MyState::InNormalSpaceEvent));
    EXPECT_NE(TheEvent().CurEvent.EventName, "Old");
}

TEST_F(EventGame, tellsWhatItTakesAtItsEnd) {
    StartInEvent();
    std::map<std::string_view, std::int64_t> told;
    // Changes are added up by name, from zero. What is given counts up and what the end takes
    // counts down, so 70 cash must be followed by -70 and each sum must come back to 0.
    Game().changes.Counted.add([&](std::string_view name, std::int64_t change) { told[name] += change; });
    Game().money.AddSpecialSpaceGameMoney(70);
    Game().tickets.AddESTToken(5, true);
    Game().tickets.AddESTCoin(4, true);
    Game().tickets.AddWheelTicket(3, true);
    EXPECT_EQ(told.size(), 4);
    const std::int64_t idleSince = User().EST_afkStartTime = 1234;
    User().EST_afkRewardStored = {{1, 600}};
    TheEvent().ClearDataEvent();
    for (const auto& [name, balance] : told) EXPECT_EQ(balance, 0) << name;
    EXPECT_EQ(User().EST_afkStartTime, idleSince) << "the salvage isn't the event's";
    EXPECT_EQ(User().EST_afkRewardStored.get(1), 600);
}

/// A spin may be paid for and not shown any more.
TEST_F(EventGame, itsEndPaysTheGoldThatItsWheelsOwe) {
    StartInEvent();
    Enter();
    // Owe() only notes the prize, so the balances read below don't contain it yet.
    WheelPrize{SpinnerRewardType::Gold1, 40}.Owe();
    WheelPrize{SpinnerRewardType::Cash1, 9000}.Owe();
    const std::int64_t gold = User().payMoney, cash = User().gameMoney;
    TheEvent().SetMyState(MyState::InNormalSpaceEvent);
    TheEvent().ClearDataEvent();
    // The second call must find nothing owed any more: the gold grows by 40, not by 80.
    TheEvent().ClearDataEvent();
    EXPECT_EQ(User().payMoney, gold + 40);
    EXPECT_EQ(User().gameMoney, cash);  // the event's cash ends with it
}

/// Its bundle comes from the server, and the game has no copy of its own.
TEST_F(EventGame, isNotEnteredWithBrokenTables) {
    ContentServer server;
    // The second line of the weapon table has no valid id, which is the error expected below.
    server.Publish("EST_New", {{"ConfigWeapon.txt", "GUNID\nno gun"}});
    profile = ContentServer::Online();
    profile.startDate = kInTheEvent;
    beforeScene = [&] {
        server.Connect();
        PlayerPrefs::SetString("local_est_new_user",
                               R"([{"EventName": "New", "EventForm": 3, "BundleConfigName": "EST_New.qvobj",
            "EventStartTimeStamp": "2026-01-08T00:00:00Z", "EventEndTimeStamp": "2026-01-12T00:00:00Z"}])");
    };
    errors.expect("Assert config EST: load config error: line 2");
    // The server answers in real time, so running frames alone is not enough. Each round sleeps a
    // millisecond, and after 3000 rounds the wait gives up.
    const auto reaches = [&](const std::function<bool()>& holds) {  // replies take their time
        for (int i = 0; i < 3000 && !holds(); ++i) {
            session->frame();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return holds();
    };
    Start();
    // The bundle has to have arrived before the player's progress opens the event; otherwise
    // entering could fail for lack of files and not for the broken table.
    ASSERT_TRUE(reaches([] { return DownloadManager::IsBundleValid("EST_New"); }));
    ComeFar();
    ASSERT_TRUE(reaches([] { return TheEvent().CurMyState == MyState::InNormalSpaceEvent; }));
    TheEvent().OnEventIconClick();
    TheEvent().OnBtnExploreClick();
    // The explore button must leave the player at home when the tables can't be read.
    EXPECT_EQ(TheEvent().CurMyState, MyState::InNormalSpaceEvent);
}

}  // namespace QProject
