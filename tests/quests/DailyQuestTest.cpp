/*
 * Plays the daily quests as a player would, on the fixture QuestGame: quests are drawn or given,
 * progress comes in through DailyQuestManager::Counter or a real battle, and buttons on the quest
 * screen claim the rewards. A quest goes from NEW to DONE and then to CLAIMED or CLAIMED_X2, and
 * the tests read this status together with the player's money. User() and Game() hold the state
 * that the manager and the screens share, so tests set it directly where playing up to it would
 * take too long.
 */
#include <algorithm>
#include <cstdint>
#include <set>
#include <utility>

#include "battle/bot/PlayerAutoPlay.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/quests/ConfigDailyQuest.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/NewDayController.h"
#include "core/definitions/GameState.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/SaveForms.h"
#include "data/UserData.h"
#include "data/quests/QuestTypes.h"
#include "data/weapons/GunSystem.h"
#include "engine/object/ClassInfo.h"
#include "flow/battle/BattleRecords.h"
#include "flow/battle/MissionInfoView.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/quests/DailyQuestManager.h"
#include "tests/quests/QuestGame.h"
#include "tests/support/Allocations.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/badges/NotificationDot.h"

namespace QProject {

namespace {

using DailyQuests = QuestGame;
using Kind = DailyQuestType;
using Status = DailyQuestStatus;

TEST_F(DailyQuests, oneIsDoneInABattleAndClaimedOnce) {
    ASSERT_EQ(User().dailyQuestData().size(), 8);
    const auto quest =
        *User().dailyQuestData().find([](const auto& one) { return one->questId == "daily_1"; });
    EXPECT_FALSE(QuestPoint()->notifier->IsShowing());
    OpenQuests();
    Touch(Panel().RowOf(quest)->btnGo);
    ASSERT_TRUE(GUIManager::IsCurrentView("Screen_MissionInfoView"));
    const auto& bot = PlayerAutoPlay::ofMainPlayer();
    bot->isAutoPlayBattle = true;
    Touch(MissionInfoView::instance()->startButton);
    bot->isAutoProcessMission = true;  // past the loading screen and the result
    // Both parts are needed: the quest is done before the game has returned to the map.
    const auto isBack = [&] {
        return quest->status == Status::DONE && Game().gameCurState() == GameState::GAME_STATE_MAP;
    };
    // The limit makes a battle that never ends fail at the assertion below instead of hanging.
    for (int frames = 0; frames < 30'000 && !isBack(); ++frames) session->frame();
    // Switched off before the assertion, which leaves the test on failure and would leave the bot
    // playing.
    bot->isAutoPlayBattle = bot->isAutoProcessMission = false;
    ASSERT_TRUE(isBack());
    Wait(6);
    GUIManager::BackHandle(ViewLayerType::Main);  // the first win leads to the armoury
    Wait(2);
    EXPECT_TRUE(QuestPoint()->notifier->IsShowing());
    // The same battle also moves another quest, which shows that progress is not tied to the quest
    // whose button started it.
    const auto kills =
        *User().dailyQuestData().find([](const auto& one) { return one->questType == Kind::KillRovivus; });
    EXPECT_GT(kills->curCounter, 10);

    OpenQuests();
    // Read after the battle, so what the battle itself earned is not taken for the reward.
    const std::int64_t cash = User().GameMoney();
    Touch(Panel().RowOf(quest)->btnClaim);
    EXPECT_EQ(User().GameMoney(), cash + 5000);
    EXPECT_EQ(quest->status, Status::CLAIMED);
}

TEST_F(DailyQuests, aDoubleTapPaysOnceAndPayAndMarkAreSavedTogether) {
    User().BattleCompletedVal().Init({1, 2});  // before these nothing is saved
    Game().isShowFirstPlay = false;
    const auto quest = Give({{Kind::PlayMission, 1}, {Kind::KillRovivus, 60}}).first();
    DailyQuestManager::Counter(Kind::PlayMission);
    OpenQuests();
    const std::int64_t cash = User().GameMoney();
    // Remembered before the first tap, because claiming changes what lies at this place.
    const Vector2 place = PlaceOf(Row(0).btnClaim->object());
    tapAt(*session, place);
    // Clicks the same button again with no wait in between, so the claim has to be barred at once
    // and not when the screen is next drawn.
    Panel().RowOf(quest)->btnClaim->click();
    EXPECT_EQ(User().GameMoney(), cash + 1000);
    Wait(0.3f);
    tapAt(*session, place);  // by now the way to the next quest lies there
    Wait(1);
    EXPECT_TRUE(GUIManager::IsCurrentView("Screen_DailyQuestView"));

    // Clears money and quests in memory, so both values below can come from nothing but the save.
    // Pay without the mark, or the mark without pay, would show here.
    User().GameMoney() = 0;
    User().dailyQuestData().clear();
    Game().LoadGameLocal();
    EXPECT_EQ(User().GameMoney(), cash + 1000);
    EXPECT_EQ(User().dailyQuestData().first()->status, Status::CLAIMED);
}

TEST_F(DailyQuests, eachKindCountsByItsRule) {
    // Each goal is 100. Kills add up and stop at the goal: 60 + 60 gives 100. A winning streak
    // takes the latest value: 60, then 1, gives 1. Casino gold ends one below the amount: 100
    // leaves the quest at 99 and 101 finishes it.
    const struct {
        Kind kind;
        int first, second, progress;
    } cases[] = {{Kind::KillRovivus, 30, 40, 70},        {Kind::KillRovivus, 60, 60, 100},
                 {Kind::ContinuousWin, 60, 1, 1},        {Kind::MultiHeadshot, 100, 0, 100},
                 {Kind::MakeGoldFromCasino, 0, 100, 99}, {Kind::MakeGoldFromCasino, 0, 101, 100}};
    for (const auto& one : cases) {
        // The second quest is of another kind and must stay at 0.
        const auto quests = Give({{one.kind, 100}, {Kind::Spin, 1}});
        DailyQuestManager::Counter(one.kind, one.first);
        DailyQuestManager::Counter(one.kind, one.second);
        EXPECT_EQ(quests[0]->curCounter, one.progress);
        EXPECT_EQ(quests[0]->status, one.progress == 100 ? Status::DONE : Status::NEW);
        EXPECT_EQ(quests[1]->curCounter, 0);
    }
    // With no money to collect, a finished quest skips DONE and is CLAIMED right away.
    const auto unpaid = Give({{Kind::Spin, 1}}).first();
    unpaid->rewardMoney = 0;
    DailyQuestManager::Counter(Kind::Spin);
    EXPECT_EQ(unpaid->status, Status::CLAIMED);
}

TEST_F(DailyQuests, winsInARowOutlastARestart) {
    constexpr int kBattle = 5;
    const auto end = [](bool isWon) {
        const Shared<BattleConfig> battle = Game().GetConfigByID(kBattle);
        BattleRecords::Write(*battle, isWon);
    };
    // This win comes before the quest exists and before the restart, yet it counts: the next win
    // brings the new quest to 2. The streak is therefore kept outside the quest and saved.
    end(true);
    KillAndRestart();
    const auto quest = Give({{Kind::ContinuousWin, 3}}).first();
    end(true);
    EXPECT_EQ(quest->curCounter, 2);
    // A loss breaks the streak, so the win after it counts as 1 and not 3.
    end(false);
    end(true);
    EXPECT_EQ(quest->curCounter, 1);
}

TEST_F(DailyQuests, everyRowOfTheTableCanBeDoneAndIsFoundAgainAfterASave) {
    for (const auto& row : Tables().configDailyQuest()->records) {
        EXPECT_EQ(std::ranges::count(kNeverDone, row->questType), 0)
            << "ConfigDailyQuest.txt: nobody can do " << row->questId << ", for " << enumName(row->questType)
            << " is one of kNeverDone in data/quests/QuestTypes.h";
        // Kind and counter together must name one row. If two rows shared them, the lookup could
        // return just one, and the check would fail for the other.
        EXPECT_EQ(Tables().configDailyQuest()->GetQuestByTypeAndCounter(int(row->questType), row->counter),
                  row);
    }
}

TEST_F(DailyQuests, theAdPaysItsOwnQuestEvenWhenItSortsTheListAnew) {
    // The second quest asks for a video, so the ad that doubles the first reward finishes it and
    // changes the order of the list in the middle of the claim. The reward must stay with the
    // quest that was touched.
    const auto quests = Give({{Kind::KillRovivus, 1}, {Kind::PlayVideo, 1}});
    DailyQuestManager::Counter(Kind::KillRovivus);
    OpenQuests();
    const std::int64_t cash = User().GameMoney();
    DailyQuestUI::ReclaimAds() = true;
    Touch(Row(0).btnClaimX2);
    EXPECT_EQ(quests[0]->status, Status::CLAIMED_X2);
    EXPECT_EQ(quests[1]->status, Status::DONE);
    // Twice the 1000 of the first quest; the second is done but not yet paid.
    EXPECT_EQ(User().GameMoney(), cash + 2000);
    EXPECT_FALSE(DailyQuestUI::ReclaimAds());
}

TEST_F(DailyQuests, theBigRewardIsPaidOnceAndOnceMoreForAnAd) {
    User().BattleCompletedVal().Init({1, 2, 3, 4});
    OpenQuests();
    const std::int64_t gold = User().payMoney;
    // At 0 of 5 the button must pay nothing. The gold is compared with the amount read before this
    // touch.
    Touch(Panel().btnClaimAll);
    EXPECT_EQ(Panel().txtProgress->text(), "0/5");
    FinishAll();
    Wait(0.1f);
    Touch(Panel().btnClaimAll);
    // A second click without a wait: the sum below allows for one payment of 10.
    Panel().btnClaimAll->click();
    EXPECT_EQ(User().payMoney, gold + 10);
    EXPECT_EQ(TakeMessage(), "Come back tomorrow for new quests.");
    Wait(1);

    Touch(Panel().btnReclaim, 30);  // the ad plays
    EXPECT_EQ(User().payMoney, gold + 20);
    EXPECT_EQ(TakeMessage(), "Come Back Tomorrow For New Quests.");
    EXPECT_FALSE(Panel().btnReclaim->object().isActive());
    // Goes past the hidden button to the manager, which has to refuse a second doubling by itself.
    DailyQuestManager::ClaimBigRewardX2();
    EXPECT_EQ(User().payMoney, gold + 20);
}

TEST_F(DailyQuests, midnightBringsNewOnesAlsoOnTheOpenScreen) {
    FinishAll();
    DailyQuestManager::ClaimBigReward();
    const Date tomorrow = ServerConfigManager::Now().date().addDays(1);
    // Four seconds before midnight, so the day changes during the wait below while the screen
    // stays open.
    ServerConfigManager::SetServerTime(tomorrow.addSeconds(-4));
    OpenQuests();
    EXPECT_EQ(Row(0).data->status, Status::DONE);
    Wait(4);
    EXPECT_EQ(DailyQuestManager::CountFinishedQuest(), 0);
    EXPECT_FALSE(User().dailyQuestClaimedBigReward());
    EXPECT_EQ(Row(0).data->status, Status::NEW);
    EXPECT_EQ(Panel().txtProgress->text(), "0/5");

    Game().StoreGame();
    Game().LoadGameLocal();
    EXPECT_EQ(NewDayController::LastPlay().date(), tomorrow);  // or a restart would draw again
}

TEST_F(DailyQuests, onlyWhatThePlayerCanDoIsAskedForAndAllOfItAtTimes) {
    // Kinds that must not be drawn after 4 wins and must all turn up after 24.
    const std::set<Kind> later = {Kind::Spin,       Kind::UseBoost,    Kind::PlayRaidboss,
                                  Kind::PlayHijack, Kind::OpenFreeBox, Kind::FreezeRovivu,
                                  Kind::KillBoss,   Kind::WinHard,     Kind::BurstRovivu};
    constexpr int kOpensAll = 24, kDays = 100;
    for (const int won : {4, kOpensAll}) {
        User().HighestMissionWonId() = won;
        User().BattleCompletedVal().Init({1, won});
        User().DicMission().clear();  // as when the game starts, which is when most days begin
        std::set<Kind> drawn;
        // Drawing is random, so one day proves little. Over 100 days a kind that is allowed is
        // almost sure to appear, and one that is not has 100 chances to show the error.
        for (int day = 0; day < kDays; ++day) {
            DailyQuestManager::Init(true);
            ASSERT_EQ(User().dailyQuestData().size(), 8);
            for (const auto& quest : User().dailyQuestData()) drawn.insert(quest->questType);
        }
        for (const Kind kind : later) EXPECT_EQ(drawn.contains(kind), won == kOpensAll) << int(kind);
    }
}

TEST_F(DailyQuests, aGunLevelIsAskedForWhileADayCanPayIt) {
    constexpr int kDays = 60, kLate = 220;
    // The number of upgrades for all guns together; at this level none is left to buy.
    const int last =
        Tables().configItem()->count() * GunSystem::Instance()->NumberGunUpgradeAvailablePerGun();
    // Owns every gun, so a missing gun cannot be why the quest is not drawn.
    for (const auto& gun : Tables().configItem()->GetAllConfig()) User().Inventory().set(gun->idItem, 1);
    const struct {
        int level;
        std::int64_t cash;
        bool isAsked;
    } cases[] = {{2, 0, true}, {kLate, 0, false}, {kLate, 100'000'000, true}, {last, 100'000'000, false}};
    for (const auto& [level, cash, isAsked] : cases) {
        User().GunLevel() = level;
        User().GameMoney() = cash;
        bool isDrawn = false;
        for (int day = 0; day < kDays; ++day) {
            DailyQuestManager::Init(true);
            // Collects over all days, so one draw is enough to count as asked.
            for (const auto& quest : User().dailyQuestData()) isDrawn |= quest->questType == Kind::UpgradeGun;
        }
        EXPECT_EQ(isDrawn, isAsked) << "level " << level << ", " << cash << " cash";
    }
}

TEST_F(DailyQuests, goLeadsToWhereTheQuestCanBeDone) {
    const std::pair<Kind, const char*> cases[] = {
        {Kind::KillRovivuLeg, "Screen_WorldMapView"}, {Kind::UpgradeGun, "Screen_WeaponShopView"},
        {Kind::Headshot, "Screen_MissionInfoView"},   {Kind::OpenFreeBox, "Screen_ShopBankView"},
        {Kind::Spin, "Screen_LuckySpinnerView"},      {Kind::PlayRaidboss, "Screen_RaidBossView"},
        {Kind::PlayHijack, "Screen_MissionInfoView"}};
    for (const auto& [kind, screen] : cases) {
        // The two companions have no place to lead to, so the asked kind should be the one row
        // with a go button.
        Give({{kind, 5}, {Kind::KillBoss, 1}, {Kind::PlayGame, 99}});
        OpenQuests();
        for (int i = 0; i < 3; ++i)
            EXPECT_EQ(Row(i).btnGo->object().isActive(), Row(i).data->questType == kind);
        // Looks the row up by kind, because the order on screen need not be the order given.
        Touch(Panel()
                  .RowOf(*User().dailyQuestData().find(
                      [asked = kind](const auto& one) { return one->questType == asked; }))
                  ->btnGo);
        EXPECT_TRUE(GUIManager::IsCurrentView(screen)) << screen;
        // Two steps back, each with a second to play out, before the next case opens the quests
        // again.
        for (int i = 0; i < 2; ++i) {
            GUIManager::BackHandle(ViewLayerType::Main);
            Wait(1);
        }
    }
}

TEST_F(DailyQuests, countingAndTheRedDotAllocateNothing) {
    // Nothing but the three calls may stand between the two readings, since any other allocation,
    // even one by a test macro, would be counted.
    const long before = allocations();
    DailyQuestManager::Counter(Kind::PlayGame, 1);
    DailyQuestManager::Counter(Kind::KillRovivus);
    DailyQuestManager::CanClaimBigReward();
    EXPECT_EQ(allocations(), before);
}

}  // namespace

}  // namespace QProject
