#include "battle/items/BattleItemManager.h"
#include "config/ConfigManager.h"
#include "config/passes/ConfigEventDefine.h"
#include "config/passes/ConfigSeasonPass.h"
#include "core/util/QUtil.h"
#include "engine/base/Files.h"
#include "engine/device/Device.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Label.h"
#include "flow/battle/EventScores.h"
#include "flow/map/ControlMapView.h"
#include "meta/gifts/DailyBonusManager.h"
#include "meta/offers/GrowthFundSystem.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/PopupSeasonPass.h"
#include "meta/passes/TimedEvent.h"
#include "meta/passes/TimedEventIcon.h"
#include "meta/passes/competition/Competitions.h"
#include "net/standin/StandIn.h"
#include "tests/outside/Outside.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/older/PopupController.h"

namespace {

using namespace QProject;

constexpr const char* kPopup = "Popup_SeasonPassView";

/// One of the timed events alone, as a player meets it who has won enough missions.
class Season : public Outside, public testing::WithParamInterface<EventID> {
protected:
    static constexpr int kMissionsWon = 40;

    void SetUp() override {
        // Has to be assigned before Start(), so that the first run already meets the content with
        // one event in it.
        beforeEveryRun = SwitchOnOnlyThis;
        Start();
        Wait(4);  // the intro leaves
        Game().isShowFirstPlay = false;
        GrowthFundSystem::isShowPopUp_GrowthFund = true;
        GrowthFundSystem::growthFund_ExpireTime = 1;
        User().battleCompleted.Init({1, kMissionsWon});
        User().HighestMissionWonId() = kMissionsWon;
        Game().SaveGameLocal();
        VisitMap();
    }
    static void SwitchOnOnlyThis() {
        Json content = Json::parse(readText(Session::current().profile().contentFolder + "/standin.json"));
        Json status;
        status.set("EventName", enumName(GetParam())).set("ForceVersion", "1.0.0").set("Enable", true);
        // Replaces the whole `switches` value with an array of one entry, so other switches in the
        // file drop out while the rest of its content is kept.
        content.set("switches", Json::array().add(status));
        StandIn::Install(std::move(content));
    }

    static const TimedEvent& Event() { return TimedEvent::Of(GetParam()); }
    static SeasonData& Data() { return Event().Data(); }
    // True for the three competitions of the suite and false for the two passes, for which
    // waitsForThePlayer has nothing to check.
    static bool HasToBeJoined() {
        return GetParam() != EventID::BATTLEPASS_SEASONPASS &&
               GetParam() != EventID::BATTLEPASS_HEADSHOT_MASTER;
    }
    static bool IsIconShown() { return TimedEventIcon::Of(GetParam())->object().isActive(); }

    /// As after a battle.
    void VisitMap() {
        TakeDailyGift();
        Game().state.ShowWorldMap = true;
        ControlMapView::instance()->Show();
        Wait(4);
        // Gives up after eight tries without failing, so the tests themselves have to check
        // whether the season popup is on top.
        for (int i = 0; i < 8 && !GUIManager::IsLastestView(kPopup); ++i) CloseOtherPopup();
    }
    // Sets the last gift day to the current one. It is repeated on every visit and every closing,
    // as Pass() can move the clock into another day.
    static void TakeDailyGift() {
        User().countLastDayGift =
            QUtil::GetNumberOfDayFromMilestoneFMaster(DailyBonusManager::Instance().realDateTime);
    }
    void CloseOtherPopup() {
        TakeDailyGift();
        // With no popup waiting, a call only lets a second go by, which gives the season popup
        // time to appear.
        if (PopupController::Instance()->HaveAnyPopup()) {
            GUIManager::BackHandle(ViewLayerType::Topmost);
            PopupController::Instance()->Pop();
        }
        Wait(1);
    }
    /// The servers' clock has gone on.
    void KillAndVisitMap() {
        KillAndRestart();
        // A restart needs the whole sum again, where Pass() moves a running game only by the new
        // minutes: after Pass(10) and Pass(5) this moves 15 at once.
        StandIn::MoveClock(passed);
        Wait(2);
        VisitMap();
    }
    void Pass(int minutes) {
        passed += Span::fromMinutes(minutes);
        StandIn::MoveClock(Span::fromMinutes(minutes));
        Wait(2);
        VisitMap();
    }
    /// Touches the main button of the page that is shown.
    void Go() {
        // A failed ASSERT leaves only this helper; the test that called it runs on.
        ASSERT_TRUE(GUIManager::IsLastestView(kPopup));
        List<Handle<SceneObject>> buttons;
        for (const auto& button :
             world().first<PopupSeasonPass>()->object().componentsBelow<engine::Button>())
            if (button->object().name() == "Go") buttons.add(button->object());
        // With several buttons of that name it would be open which page gets the touch.
        ASSERT_EQ(buttons.size(), 1);
        ASSERT_TRUE(canvases().tap(buttons[0]));
        canvases().tap(buttons[0]);  // twice is once
        Wait(1.5f);
    }
    // Starts the event from its first page and backs out of the view that opens. A start time
    // above 0 marks a running event, and settling sets it back to 0.
    void Begin() {
        Go();
        if (GetParam() != EventID::BATTLEPASS_SEASONPASS)
            EXPECT_TRUE(GUIManager::IsLastestView(Event().view));
        EXPECT_GT(Data().startTimeInTick, 0);
        GUIManager::BackHandle(ViewLayerType::Topmost);
        Wait(1);
    }
    /// The player is first, or has come to the top.
    void Win() {
        // Both boards get the points whichever event is under test, so no case has to be told
        // apart here.
        for (BoardData* board : {static_cast<BoardData*>(&PassSystem::bulletRushData()),
                                 static_cast<BoardData*>(&PassSystem::survivalCupData())})
            board->BoardDataChange(0, "score", 100'000, false);
        // The loop asks for a start time first, so it is skipped when no streak has begun and
        // cannot wait for a count that stands still.
        UserUltimateData& streak = PassSystem::ultimateStreakData();
        while (streak.startTimeInTick > 0 && streak.RemainingStreak() > 0) streak.IncreaseStreak(true, 1, 41);
        UserUltimateData::IsStreakChange() = false;
        for (const EventID pass : {EventID::BATTLEPASS_SEASONPASS, EventID::BATTLEPASS_HEADSHOT_MASTER})
            if (pass == GetParam()) EventScore::Add({{pass, 100}});
        Wait(12);  // it turns into tiers
    }
    // Packs three possessions into one number for comparing: 3 skins, 2 of payMoney and 500 of
    // game money make 3,002,000,500. The parts run into each other once game money reaches a
    // million.
    static std::int64_t Wealth() {
        return User().payMoney * 1'000'000 + User().GameMoney() + Game().TotalSkins() * 1'000'000'000;
    }

    // Sum of all minutes given to Pass() in this test; a restart does not reset it.
    Span passed;
};

// The last argument names each case after its event, so a failure shows which one broke.
INSTANTIATE_TEST_SUITE_P(Of, Season,
                         testing::Values(EventID::BATTLEPASS_SEASONPASS, EventID::BATTLEPASS_HEADSHOT_MASTER,
                                         EventID::BULLET_RUSH, EventID::SURVIVAL_CUP,
                                         EventID::ULTIMATE_STREAK),
                         [](const auto& test) { return enumName(test.param); });

// Backing out of the final popup must leave the reward pending, over another visit and over a
// restart. Only Go settles it, and a further restart must not pay again.
TEST_P(Season, beginsIsWonPaysOnceAndComesAgain) {
    Begin();
    EXPECT_TRUE(IsIconShown());
    const int season = Data().seasonId;
    Win();

    const auto define = Event().Define();
    // One minute beyond the end, so the event is over and not just at its limit.
    Pass(define->duration + 1);
    ASSERT_TRUE(GUIManager::IsLastestView(kPopup));
    GUIManager::BackHandle(ViewLayerType::Topmost);  // not by its own buttons
    Wait(1);
    VisitMap();
    ASSERT_TRUE(GUIManager::IsLastestView(kPopup));
    const std::int64_t before = Wealth();
    KillAndVisitMap();  // nothing was settled yet
    EXPECT_EQ(Wealth(), before);
    while (GUIManager::IsLastestView(kPopup) && Data().startTimeInTick > 0) Go();
    // Measured after the loop has touched Go on as many pages as settling takes.
    const std::int64_t paid = Wealth();
    // The headshot pass adds nothing here, since it gives its rewards when points turn into tiers,
    // which Win() has already waited for.
    EXPECT_EQ(paid > before, GetParam() != EventID::BATTLEPASS_HEADSHOT_MASTER);
    EXPECT_EQ(Data().startTimeInTick, 0);
    EXPECT_EQ(Data().lastSeasonId, season);

    KillAndVisitMap();
    EXPECT_EQ(Wealth(), paid);
    EXPECT_FALSE(GUIManager::IsLastestView(kPopup));
    EXPECT_FALSE(IsIconShown());
    // The next season is offered only after the waiting time, and its id follows the one noted at
    // the start.
    Pass(define->waitingWin + 1);
    Begin();
    EXPECT_EQ(Data().seasonId, season + 1);
}

/// Who doesn't join at once is led to the icon, which offers it again.
TEST_P(Season, waitsForThePlayer) {
    if (!HasToBeJoined()) return;
    world().first<PopupSeasonPass>()->OnExitBtnClick();
    Wait(1);
    EXPECT_TRUE(Data().joinwaiting);
    EXPECT_EQ(TimedEventIcon::Of(GetParam())->txt_remaining_time->text(), "JOIN");
    VisitMap();
    // After a refusal the popup no longer comes by itself; the test reaches it by tapping the
    // icon.
    EXPECT_FALSE(GUIManager::IsLastestView(kPopup));
    ASSERT_TRUE(canvases().tap(TimedEventIcon::Of(GetParam())->object()));
    Wait(1.5f);
    Begin();
    EXPECT_FALSE(Data().joinwaiting);
}

/// What battles have scored counts at once when the player leaves the map before he has seen it.
TEST_P(Season, turnsPointsIntoTiersOnceAndGivesTheirRewards) {
    if (GetParam() != EventID::BATTLEPASS_HEADSHOT_MASTER) return;
    Begin();
    UserHeadShotMasterData& pass = PassSystem::HeadShotMasterData();
    const auto first = Tables().configHeadShotMaster()->GetConfigByTier(1);
    const auto second = Tables().configHeadShotMaster()->GetConfigByTier(2);
    const std::int64_t before = User().GameMoney();
    // Enough for exactly two tiers with 3 points left over, which must turn up as currentEXP.
    EventScore::Add({{GetParam(), first->exp + second->exp + 3}});
    session->frames(3);
    EXPECT_EQ(pass.passTier, 0);
    SceneObject& map = ControlMapView::instance()->object();
    // Hiding the map is what triggers the conversion; the three frames before it left the tier at
    // 0.
    map.setActive(false);
    EXPECT_EQ(pass.passTier, 2);
    EXPECT_EQ(pass.currentEXP, 3);
    EXPECT_EQ(pass.Score, 0);
    EXPECT_TRUE(pass.IsClaimReward(1) && pass.IsClaimReward(2) && !pass.IsClaimReward(3));
    ASSERT_EQ(first->listFreeRewards[0].reward, "Cash");
    EXPECT_EQ(User().GameMoney() - before, first->listFreeRewards[0].value);
    map.setActive(true);
    Wait(4);
    // Showing the map again must not give the cash a second time.
    EXPECT_EQ(User().GameMoney() - before, first->listFreeRewards[0].value);
}

}  // namespace
