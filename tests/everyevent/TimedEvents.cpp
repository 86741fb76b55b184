// Season pass, head-shot master, bullet rush, survival cup and ultimate streak.

#include "config/ConfigManager.h"
#include "config/passes/ConfigEventDefine.h"
#include "config/passes/ConfigSeasonPass.h"
#include "config/passes/PassTables.h"
#include "engine/services/Notifications.h"
#include "engine/services/Services.h"
#include "engine/time/Clock.h"
#include "engine/ui/Control.h"
#include "flow/battle/EventScores.h"
#include "flow/map/ControlMapView.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/passes/PopupSeasonPass.h"
#include "meta/passes/RewardPassElement.h"
#include "meta/passes/SeasonEnd.h"
#include "meta/passes/TimedEvent.h"
#include "meta/passes/TimedEventIcon.h"
#include "meta/passes/competition/Competitions.h"
#include "meta/passes/screens/PassPopups.h"
#include "meta/passes/screens/PassRewardUI.h"
#include "meta/passes/screens/PassTrack.h"
#include "meta/passes/screens/SeasonPassView.h"
#include "net/standin/StandIn.h"
#include "services/platform/NotificationManager.h"
#include "tests/everyevent/EveryEvent.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

// One popup serves all the events here, for invitations, explanations and ends alike. Seeing it
// doesn't tell which event it speaks of, so a test must know that from what it has switched on.
constexpr const char* kSeasonPopup = "Popup_SeasonPassView";

Handle<SceneObject> IconOf(EventID event) {
    return PassSystem::GetEventIcon(event);
}

/// The main button of the page that is shown.
Handle<SceneObject> GoButton() {
    // The popup must be up, since it is used without a check. The first button whose object is
    // named "Go" is taken, and finding none throws, so a test stops here and not at a later touch.
    for (const auto& button : world().first<PopupSeasonPass>()->object().componentsBelow<engine::Button>()) {
        if (button->object().name() == "Go") return button->object();
    }
    throw Error("the page has no main button");
}

Wealth StartGifts(const TimedEvent& event) {
    // The flags change once the gifts are taken, so this has to be asked before the invitation is
    // accepted. Bullet rush has a flag of its own; any other event goes by that of the survival
    // cup.
    const bool isTaken = event.id == EventID::BULLET_RUSH ? User().haveStartBulletRushReward
                                                          : User().haveStartSurvivalCupReward;
    if (isTaken) return {};
    return WealthOf(Tables().configEventStartRewards()->GetRewardsStartEvent(event.name));
}

// Builds what the timed events have in common; the callers add score and win, and claim where
// there is one. The functions keep a reference to the TimedEvent and no copy, so it must outlive
// the row.
EventRow TimedRow(EventID id) {
    const TimedEvent& event = TimedEvent::Of(id);
    EventRow row;
    row.name = event.name;
    row.switches = enumName(id);
    row.isOnMap = [id] { return IconOf(id)->isActive(); };
    row.season = [&event] { return event.Data().seasonId; };
    row.begin = [&event](EventLife& game) {
        const Wealth gifts = StartGifts(event);
        const bool isJoined = event.Data().startTimeInTick > 0;
        // There are three ways in. A popup that greets the player is accepted by its button.
        // Without one, an event that already runs needs nothing more. An event that doesn't run
        // yet was declined earlier, and its icon has to bring the popup back.
        if (!game.IsGreetedBy(kSeasonPopup)) {
            if (isJoined) return gifts;
            game.TouchIcon(IconOf(event.id));  // the invitation was left
            EXPECT_TRUE(game.IsGreetedBy(kSeasonPopup));
        }
        game.TouchToPay(GoButton());
        return gifts;
    };
    // Makes a function out of a column of the event's definition, which is read only when the
    // function is called. The extra minute carries the clock past the edge: a duration of 1440
    // minutes gives 1441.
    const auto minutes = [&event](int SeasonPassDefineRecord::*column) {
        return [&event, column] {
            const auto define = event.Define();
            return Span::fromMinutes((*define).*column + 1);
        };
    };
    row.length = minutes(&SeasonPassDefineRecord::duration);
    row.pause = minutes(&SeasonPassDefineRecord::waitingWin);
    row.settle = [id](EventLife& game) {
        // The prizes must be read before any button is touched, because accepting the end closes
        // the season they are worked out from.
        const Wealth prizes = WealthOf(SeasonEnd::Prizes(id));
        // The popup is first left by the back key and must return on the next visit to the map.
        // Then its button is touched until no popup greets the player any more, so several pages
        // in a row are all passed.
        if (game.IsGreetedBy(kSeasonPopup)) {
            GUIManager::BackHandle(ViewLayerType::Topmost);  // it waits for the next visit
            game.VisitMap();
        }
        while (game.IsGreetedBy(kSeasonPopup)) game.TouchToPay(GoButton());
        return prizes;
    };
    return row;
}

// --- The passes -------------------------------------------------------------------------------------------

std::int64_t Progress(const UserTimedPassData& pass) {
    // Score holds points that are not yet counted into EXP. Adding them shows progress as soon as
    // a battle has paid: tier 1 with 20 EXP and 150 waiting points gives 1,000,170. The 64-bit
    // constant also keeps the product from overflowing an int.
    constexpr std::int64_t kMoreThanATier = 1'000'000;
    return pass.passTier * kMoreThanATier + pass.currentEXP + pass.Score;
}

/// The pass is bought, and pays both rewards of its first tier.
Wealth ClaimFirstTier(EventLife& game) {
    const auto tier = Tables().configSeasonPass()->records.first();
    // Returns the pass screen, going through the icon only when another view is current. It is
    // called before each step, since buying and claiming can leave something else on top.
    const auto open = [&game]() -> SeasonPassView& {
        if (!GUIManager::IsCurrentView("Screen_SeasonPassView"))
            game.TouchIcon(IconOf(EventID::BATTLEPASS_SEASONPASS));
        return *SeasonPassView::Instance();
    };
    // A pass that was bought earlier is kept, so this can run again in the same season.
    if (!PassSystem::SeasonPassData().HasPass()) {
        open().OnClick_OpenPurchasePassView();
        game.Wait(1);
        game.TouchToPay(world().first<PopupBuySeasonPass>()->object().findDeep("Buy"));
    }
    // The two cells of the first tier are its two rewards. The element is fetched anew for each,
    // and one that can't be claimed any more is skipped.
    for (const int cell : {0, 1}) {
        const Handle<RewardPassElement> reward = open().track->rewards.first()->rewards[cell];
        if (reward->CanClaim()) game.TouchToPay(reward->BtnClaim->object());
    }
    return WealthOf(tier->AllRewards());
}

/// So many points of battles, which wait for the map.
std::function<void()> Score(EventID event, int points) {
    // Nothing is scored yet: the returned function does that when the row is run. It therefore
    // captures by value, as the arguments are gone by then.
    return [=] { EventScore::Add({{event, points}}); };
}

EventRow SeasonPass() {
    EventRow row = TimedRow(EventID::BATTLEPASS_SEASONPASS);
    // The points go through EventScore, as those of a battle would, and so pass through Score
    // before they become EXP.
    row.win = Score(EventID::BATTLEPASS_SEASONPASS, 2000);
    row.score = [] { return Progress(PassSystem::SeasonPassData()); };
    row.claim = ClaimFirstTier;
    return row;
}

/// Its icon pays each tier as soon as the points are there.
Wealth ReachFifthTier(EventLife& game) {
    constexpr int kFifth = 5;
    const UserHeadShotMasterData& pass = PassSystem::HeadShotMasterData();
    List<RaidPassReward> rewards;
    // Begins below zero by what the player already has, then grows by the cost of each tier above
    // his own. At tier 3 with 10 EXP and 5 waiting points, and with costs of 100 and 120 for the
    // next two, 205 are missing.
    int missing = -pass.currentEXP - pass.Score;
    for (const auto& tier : Tables().configHeadShotMaster()->GetTotalConfigsUpToTier(kFifth)) {
        // Tiers already reached have paid, so they add neither rewards nor points.
        if (tier->level <= pass.passTier) continue;
        rewards.addRange(tier->listFreeRewards);
        missing += tier->exp;
    }
    // When the waiting points are enough for the fifth tier, nothing is added, yet its rewards are
    // still expected, because counting those points pays them.
    if (pass.passTier < kFifth && missing > 0) {
        EventScore::Add({{EventID::BATTLEPASS_HEADSHOT_MASTER, missing}});
        game.Paid();
    }
    // The wait is needed on either path, since the icon may still be counting points and paying
    // tiers.
    game.Wait(12);
    return WealthOf(rewards);
}

EventRow HeadShotMaster() {
    EventRow row = TimedRow(EventID::BATTLEPASS_HEADSHOT_MASTER);
    row.win = Score(EventID::BATTLEPASS_HEADSHOT_MASTER, 150);
    row.score = [] { return Progress(PassSystem::HeadShotMasterData()); };
    row.claim = ReachFifthTier;
    return row;
}

// --- The competitions -------------------------------------------------------------------------------------

EventRow Competition(EventID id, BoardData& (*board)()) {
    // The board comes as a function and not as a reference, so each call asks for the current
    // data, also after a restart has loaded it again.
    EventRow row = TimedRow(id);
    row.score = [board] { return board().boardData.at(0).score; };
    // Entry 0 of the board is the one that score reads, so the win must be written to the same
    // place.
    row.win = [board] { board().BoardDataChange(0, "score", 100'000, false); };
    return row;
}

EventRow UltimateStreak() {
    EventRow row = TimedRow(EventID::ULTIMATE_STREAK);
    row.score = [] { return PassSystem::ultimateStreakData().GetPlayerStreak(); };
    row.win = [] {
        UserUltimateData& streak = PassSystem::ultimateStreakData();
        while (streak.RemainingStreak() > 0) streak.IncreaseStreak(true, 1, 41);
        // The flag is shared by the whole class. Clearing it after the loop keeps the steps just
        // taken from being reported as a change.
        UserUltimateData::IsStreakChange() = false;
    };
    return row;
}

// The lambdas name BoardData& as their result because Competition takes one plain function type
// for both boards. For the same reason they must not capture anything.
EVERY_EVENT(Timed, SeasonPass(), HeadShotMaster(),
            Competition(EventID::BULLET_RUSH, []() -> BoardData& { return PassSystem::bulletRushData(); }),
            Competition(EventID::SURVIVAL_CUP, []() -> BoardData& { return PassSystem::survivalCupData(); }),
            UltimateStreak());

// --- On the way -------------------------------------------------------------------------------------------

class TimedEvents : public EventLife {
protected:
    // With a single event switched on, the shared popup can only be about that one.
    void StartAlone(EventID event) { StartWith(enumName(event), "", 40); }
};

/// Who doesn't join at once is led to the icon, which offers it again.
TEST_F(TimedEvents, waitForThePlayer) {
    // The invitation is declined, the icon must say so, and a new visit must not ask again. The
    // second half puts the next start a day ahead and checks that the icon still offers the event.
    StartAlone(EventID::SURVIVAL_CUP);
    ASSERT_TRUE(IsGreetedBy(kSeasonPopup));
    world().first<PopupSeasonPass>()->OnExitBtnClick();
    Wait(1);
    EXPECT_EQ(TimedEventIcon::Of(EventID::SURVIVAL_CUP)->txt_remaining_time->text(), "JOIN");
    VisitMap();
    EXPECT_FALSE(IsGreetedBy(kSeasonPopup));
    // The clock was ahead when he was invited, and is right now.
    PassSystem::survivalCupData().nextStartInTick = ServerConfigManager::Now().addDays(1).ticks();
    // Without saving, the restart would load the old start time and the check would prove nothing.
    PassSystem::SaveData(EventID::SURVIVAL_CUP);
    Restart();
    TouchIcon(IconOf(EventID::SURVIVAL_CUP));
    EXPECT_TRUE(GUIManager::IsLastestView(kSeasonPopup));
}

/// A player who comes back after a long time would see five.
TEST_F(TimedEvents, greetThePlayerWithOnePopupAtMost) {
    StartWith("BATTLEPASS_SEASONPASS BATTLEPASS_HEADSHOT_MASTER BULLET_RUSH SURVIVAL_CUP ULTIMATE_STREAK", "",
              40);
    // One number for each visit: five events take five visits with one popup each, and the sixth
    // visit must be quiet.
    for (const int expected : {1, 1, 1, 1, 1, 0}) {
        int shown = 0;
        // Counts the popups of a single visit by leaving each one and looking for another, so a
        // second popup in a row shows as 2.
        for (; IsGreetedBy(kSeasonPopup); ++shown) {
            world().first<PopupSeasonPass>()->OnExitBtnClick();
            Wait(1);
        }
        EXPECT_EQ(shown, expected);
        VisitMap();
    }
}

/// A battle that begins at once drops the popup that explains the first season.
TEST_F(TimedEvents, areExplainedOnceHoweverTheirPopupIsLeft) {
    StartAlone(EventID::BATTLEPASS_HEADSHOT_MASTER);
    // The season runs before the popup was touched, so what follows is an explanation and no
    // invitation.
    ASSERT_TRUE(TimedEvent::Of(EventID::BATTLEPASS_HEADSHOT_MASTER).Data().startTimeInTick != 0);
    // The kill comes before the popup is dealt with, so it must appear again. Leaving it by the
    // back key does count as seen, and the next visit shows none.
    KillAndRestart();
    ASSERT_TRUE(IsGreetedBy(kSeasonPopup));
    PressBackKey();
    EXPECT_FALSE(GUIManager::IsLastestView(kSeasonPopup));
    VisitMap();
    EXPECT_FALSE(IsGreetedBy(kSeasonPopup));
}

TEST_F(TimedEvents, remindOfTheirLastDayInTimeHoweverLateTheyAreExplained) {
    constexpr EventID kMaster = EventID::BATTLEPASS_HEADSHOT_MASTER;
    StartAlone(kMaster);
    // The season goes on for two days while its explanation is still waiting. The reminder must be
    // reckoned from the season's end and not from the moment of the explanation.
    StandIn::MoveClock(Span::fromDays(2));
    profile.startDate = StandIn::Now();
    KillAndRestart();
    ASSERT_TRUE(IsGreetedBy(kSeasonPopup));
    world().first<PopupSeasonPass>()->OnExitBtnClick();
    const auto planned = services().notifications->planned();
    const auto* last = planned.find([](const auto& notice) {
        return notice.id == int(NotificationID::NOTIFICATION_HEADSHOT_MASTER_LAST_DAY);
    });
    // The notice is dereferenced next, so a missing one has to end the test here.
    ASSERT_TRUE(last);
    const std::int64_t left = (last->when - clock().now()).ticks();
    // Remaining time minus the time until the notice is how long before the end it comes. With
    // five days left and the notice due in four, that is one day, give or take a minute.
    EXPECT_NEAR(double(PassSystem::RemainTime(kMaster) - left), double(Span::kPerDay),
                double(Span::kPerMinute));
}

TEST_F(TimedEvents, tellOfAllEndsInOnePopup) {
    constexpr int kMonths = 3, kDaysOfMonth = 30;
    StartWith("BATTLEPASS_SEASONPASS BULLET_RUSH ULTIMATE_STREAK", "", 40);
    // Each visit shows one invitation, so joining three events takes three visits.
    for (int visit = 0; visit < 3; ++visit) {
        ASSERT_TRUE(IsGreetedBy(kSeasonPopup));
        TouchToPay(GoButton());
        VisitMap();
    }
    // Ninety days, long enough for all three seasons to be over when the map is next seen.
    Pass(Span::fromDays(kMonths * kDaysOfMonth));
    ASSERT_TRUE(IsGreetedBy(kSeasonPopup));
    // A start time other than zero marks an event as open; reading the page of its end sets it
    // back to zero.
    const auto countOpen = [] {
        return std::ranges::count_if(
            TimedEvent::All(), [](const TimedEvent& event) { return event.Data().startTimeInTick != 0; });
    };
    EXPECT_EQ(countOpen(), 3);
    while (GUIManager::IsLastestView(kSeasonPopup)) {
        const auto before = countOpen();
        // The second touch follows while the page is still changing and must be ignored. If it
        // were taken, two events would close in one round and the difference would be 2.
        Touch(GoButton(), 0.1f);
        Touch(GoButton(), 1);  // the finger was too quick
        EXPECT_LE(before - countOpen(), 1) << "a page was left unread";
    }
    EXPECT_EQ(countOpen(), 0);
    EXPECT_FALSE(IsGreetedBy(kSeasonPopup));
}

TEST_F(TimedEvents, showWhatWasWonAlsoToQuickFingers) {
    StartAlone(EventID::BULLET_RUSH);
    ASSERT_TRUE(IsGreetedBy(kSeasonPopup));
    TouchToPay(GoButton());
    // A high score, so that there is a prize to be shown at the end.
    PassSystem::bulletRushData().BoardDataChange(0, "score", 100'000, false);
    Pass(Span::fromDays(3));
    ASSERT_TRUE(IsGreetedBy(kSeasonPopup));
    // The first touch ends the season, and the second comes too early to count. The popup must
    // therefore still be up, now with its rewards, and only the third touch closes it.
    Touch(GoButton(), 0.1f);
    Touch(GoButton(), 1);
    EXPECT_EQ(PassSystem::bulletRushData().startTimeInTick, 0);
    ASSERT_TRUE(GUIManager::IsLastestView(kSeasonPopup));
    EXPECT_TRUE(world().first<PopupSeasonPass>()->_goRewards->isActive());
    Touch(GoButton(), 1);
    EXPECT_FALSE(GUIManager::IsLastestView(kSeasonPopup));
}

/// What battles have scored counts at once when the player leaves the map before he has seen it.
TEST_F(TimedEvents, countPointsThatThePlayerDoesNotWaitFor) {
    StartAlone(EventID::BATTLEPASS_HEADSHOT_MASTER);
    BackToMap();
    const UserHeadShotMasterData& pass = PassSystem::HeadShotMasterData();
    const auto first = Tables().configHeadShotMaster()->GetConfigByTier(1);
    const auto second = Tables().configHeadShotMaster()->GetConfigByTier(2);
    const std::int64_t before = User().GameMoney();
    // Enough for two tiers and three points over, so that the remainder can be told from a plain
    // reset to zero.
    EventScore::Add({{EventID::BATTLEPASS_HEADSHOT_MASTER, first->exp + second->exp + 3}});
    session->frames(3);
    // After a few frames the points still wait in Score, as the icon has not counted them yet.
    // This makes sure that the next step, and not the icon, does the counting.
    EXPECT_EQ(pass.passTier, 0);
    SceneObject& map = ControlMapView::instance()->object();
    // Hiding the map stands for leaving it. All waiting points must be counted within this call,
    // since the checks follow without another frame.
    map.setActive(false);
    EXPECT_EQ(pass.passTier, 2);
    EXPECT_EQ(pass.currentEXP, 3);
    EXPECT_EQ(pass.Score, 0);
    EXPECT_TRUE(pass.IsClaimReward(1) && pass.IsClaimReward(2) && !pass.IsClaimReward(3));
    map.setActive(true);
    Wait(4);
    // The money may grow by the first tier's reward only, once. This relies on the table giving
    // something other than money in the second tier.
    EXPECT_EQ(User().GameMoney() - before, first->listFreeRewards[0].value);
}

}  // namespace

}  // namespace QProject
