/*
 * Checks that the special space and home stay apart, though both run on the same systems. The
 * tests do something in one space, cross over with Enter, Leave or SetMyState, and look at what
 * the other has kept. User().gameMoney is home's cash wherever the player is, while
 * User().GameMoney() follows the space he is in. What belongs to home, such as gifts, passes,
 * offers and salvage gold, has to wait for the return and then arrive in full.
 */
#include <algorithm>

#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/passes/ConfigSeasonPass.h"
#include "core/definitions/GameState.h"
#include "core/definitions/TradeFeature.h"
#include "data/economy/Money.h"
#include "data/weapons/Armour.h"
#include "data/weapons/GunSystem.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/base/Format.h"
#include "engine/ui/Control.h"
#include "flow/battle/EventScores.h"
#include "flow/battle/MissionInfoView.h"
#include "flow/map/ControlMapView.h"
#include "flow/map/MapGreetings.h"
#include "meta/boxes/OwedBoxes.h"
#include "meta/cards/CardSystemController.h"
#include "meta/events/fortune/GoldenFortuneManager.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/lobby/PopupAFKRewards.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/offers/packs/PromotionIconController.h"
#include "meta/offers/packs/PromotionIconUI.h"
#include "meta/passes/PassSystem.h"
#include "net/standin/StandIn.h"
#include "tests/shorttime/EventGame.h"
#include "ui/dialogs/PopupController.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {
namespace {

/// Differences that a visit may leave.
bool MayChange(const std::string& key) {
    // Each entry is the start of a key, and letter case counts: "inters" does not cover
    // "IntersTimelifeCounter". A short entry frees every key that begins with it, so entries
    // should be as long as they can be.
    constexpr std::string_view kFree[] = {
        "EST_",
        "start_est_",
        // What counts the player's deeds in both spaces.
        "GunKillZb",
        "GunPlayedTime",
        "mqlist",
        "playBatleTime",
        "playingTimeInMin",
        "totalCashEarn",
        "curMissionSelectCached",
        "showGunInShop",
        "player_total_",
        "pref_ftuePreventDeadCount",
        "TimeDetectUserViewAds",
        "cash_multiplier_begin_event",
        "unlockedBoostItems",
        // The ad after a battle.
        "IntersTimelifeCounter",
        "inters",
        "adIntervalTimes",
        "adWatchCounterTimes",
        // Another session.
        "LastLoadingTip",
        "SessionId",
        "Session_PerDay",
        "SupplyBox_Count_PerDay",
        "entergameCounter",
        "playingSession",
        "trk_totalSessionPerDay",
        "lastLocalTimePlaying",
        "lastTimePlayed",
    };
    return std::ranges::any_of(kFree, [&](std::string_view start) { return key.starts_with(start); });
}

/// What is bought, spent and won there belongs to the event.
void TradeInEvent() {
    constexpr int kGun = 1, kCard = 1;
    QSystem& game = *QSystem::instance();
    // These are the same calls that trade at home. The space the player is in decides whose goods
    // they change, so this must run after Enter.
    game.money.AddGameMoneyInvi(70'000, TradeFeature::CashMission);
    User().GunLevel() += 3;
    game.skins.UnlockGunByEvent(kGun, 0, true);
    game.armour.AddBulletGun(kGun, 500);
    game.skins.UnlockGunSkinOnly("P90", 2, true);
    CardSystemController::GetNewCard(kCard, 5);
    game.SaveGameLocal();
}

}  // namespace

TEST_F(EventGame, aVisitLeavesTheNormalSaveAsItWas) {
    StartInEvent();
    CardSystemController::GetNewCard(2, 3);
    Game().SaveGameLocal();
    // The restart comes before the snapshot, so that what a first start writes is already part of
    // it.
    KillAndRestart();  // whatever begins for such a player has begun
    ASSERT_TRUE(Reaches(MyState::InNormalSpaceEvent));
    MapGreetings::BeginVisit();
    PromotionIconController::RefreshShown();  // an invitation that had to wait
    PopupController::Instance()->ClearPopup();
    GoldenFortuneManager::CurrentData().IsShowed = true;  // or it would come again
    GoldenFortuneManager::Save();
    User().piggyBank_CurStep = 1;  // one that may come at any time
    Game().SaveGameLocal();
    // The snapshot is taken after the last save. Everything above that could still come up by
    // itself has been shown or marked by now, and would otherwise look like a trace of the visit.
    const auto before = AllStored();
    const auto expectUntouched = [&] {
        // A fresh copy is read at each call. It is not const because now[key] adds an empty text
        // for a key that has gone, which then differs from a stored value.
        auto now = AllStored();
        for (const auto& [key, value] : before) {
            if (!MayChange(key)) {
                EXPECT_EQ(now[key], value) << key;
            }
        }
    };
    Enter();
    TradeInEvent();
    TouchPoint("Battle");
    Touch(world().first<MissionInfoView>()->startButton->object(), 0);
    WaitForBattle();
    expectUntouched();  // a game that ends now leaves this
    LetBotWin();
    CloseResult();
    WaitForMap();
    EXPECT_TRUE(EventShortTimeController::IsInSpecialSpace());
    EXPECT_TRUE(GUIManager::IsCurrentView("Screen_WorldMapView"))
        << "the armoury follows the first victory at home";
    // Noted before the game is killed, to be compared when the player enters again.
    const auto money = User().GameMoney();
    const int tokens = User().EST_totalToken;
    EXPECT_GT(tokens, 0);

    KillAndRestart();
    // The game was killed in the special space, but the player wakes at home, and home's save must
    // be as before.
    EXPECT_TRUE(Reaches(MyState::InNormalSpaceEvent)) << toText(TheEvent().CurMyState);
    Game().SaveGameLocal();
    expectUntouched();

    TheEvent().SetMyState(MyState::InSpecialSpaceEvent);
    Wait(1);
    EXPECT_EQ(User().GameMoney(), money);
    EXPECT_EQ(User().EST_totalToken, tokens);
    // This is the one battle won in the event; at home the player has 33.
    EXPECT_EQ(User().BattleCompletedVal().Max(), 1);
    Leave();
    Game().SaveGameLocal();
    expectUntouched();
}

/// Its cash would go into the event's purse.
TEST_F(EventGame, theGiftOfANewDayWaitsAtHome) {
    StartInEvent();
    Enter();
    User().HighestMissionWonId() = 10;  // there
    StandIn::MoveClock(Span::fromDays(1));
    const auto isWaiting = [] { return PopupController::Instance()->HavePopup(POPUP_NAME::DAILYREWARD); };
    // The popup must stay away for the whole ten seconds, though a new day has begun. After the
    // return it has to come within the same time.
    EXPECT_FALSE(WaitUntil(isWaiting, 10));
    Leave();
    ClearTheMap();  // other greetings
    EXPECT_TRUE(WaitUntil(isWaiting, 10));
}

/// The player has left for the city before the popup's turn came.
TEST_F(EventGame, aSeasonOfHomeIsExplainedAtHome) {
    const auto visitMap = [] {
        Game().state.ShowWorldMap = true;
        ControlMapView::instance()->Show();
    };
    const auto isExplained = [] { return GUIManager::IsLastestView("Popup_SeasonPassView"); };
    StartInEvent();
    visitMap();
    Enter();
    // Without a season that has begun there would be nothing to explain, and the check that no
    // popup comes would pass for nothing.
    ASSERT_GT(PassSystem::HeadShotMasterData().startTimeInTick, 0);
    visitMap();
    EXPECT_FALSE(WaitUntil(isExplained, 5));
    Leave();
    ClearTheMap();  // other greetings
    visitMap();
    EXPECT_TRUE(WaitUntil(isExplained, 5));
}

/// The player has left for the city while the icon of home still counted his last battle.
TEST_F(EventGame, tiersOfHomePayAtHome) {
    constexpr EventID kMaster = EventID::BATTLEPASS_HEADSHOT_MASTER;
    StartInEvent();
    // Called for what it does and not for its answer: the season's start time is checked right
    // after it.
    PassSystem::HasPassEvent(kMaster);
    ASSERT_GT(PassSystem::HeadShotMasterData().startTimeInTick, 0);
    Wait(1);
    ClearTheMap();
    const std::int64_t cash = User().gameMoney;
    const auto tier = Tables().configHeadShotMaster()->GetConfigByTier(1);
    ASSERT_EQ(tier->listFreeRewards.first().reward, "Cash");
    // The points are just enough for the first tier. The player enters at once, before the tier is
    // paid, and so carries the open payment across.
    EventScore::Add({{kMaster, tier->exp}});
    Enter();
    Leave();
    Wait(4);
    EXPECT_EQ(PassSystem::HeadShotMasterData().passTier, 1);
    // The cash is read from home's field and must have grown by the first reward once, neither
    // lost nor paid into the event's purse.
    EXPECT_EQ(User().gameMoney, cash + tier->listFreeRewards.first().value);
}

/// So does what the raid pass's last season has left to its owner.
TEST_F(EventGame, theRaidPassEndsAtHome) {
    constexpr EventID kRaid = EventID::BATTLEPASS_RAIDBOSS;
    StartInEvent();
    const int season = PassSystem::RaidPassData().seasonId;
    PassSystem::BuyPass(PassPremiumType::Premium_Plus, kRaid);
    // With the season number one lower, the pass that was just bought looks like one left from the
    // season before, which the next HasPassEvent at home has to close.
    PassSystem::RaidPassData().seasonId -= 1;
    const std::int64_t cash = User().gameMoney;
    Enter();
    const std::int64_t cashHere = User().GameMoney();
    PassSystem::HasPassEvent(kRaid);
    Wait(1);
    // Asked in the event, the same call must leave the pass and the cash there as they are.
    EXPECT_TRUE(PassSystem::RaidPassData().HasPass());
    EXPECT_EQ(User().GameMoney(), cashHere);
    Leave();
    EXPECT_EQ(User().gameMoney, cash);
    PassSystem::HasPassEvent(kRaid);
    Wait(1);
    // At home the pass moves on to the current season, and what the old one still owed, 150,000
    // cash, is paid.
    EXPECT_EQ(PassSystem::RaidPassData().seasonId, season);
    EXPECT_EQ(User().gameMoney, cash + 150'000);
}

TEST_F(EventGame, theOffersOfHomeAreThereAfterAVisit) {
    StartInEvent();
    const auto shown = [] {
        return std::ranges::count_if(PromotionIconController::Instance()->iconList,
                                     [](const auto& icon) { return icon->object().isActive(); });
    };
    Enter();
    Leave();
    // Counted after a first visit, so that what the introduction changes is not taken for an
    // effect of the second. The count must be above zero, or the comparison at the end would say
    // nothing.
    const auto before = shown();
    EXPECT_GT(before, 0);
    TheEvent().SetMyState(MyState::InSpecialSpaceEvent);
    Wait(1);
    EXPECT_EQ(shown(), 0);
    Leave();
    EXPECT_EQ(shown(), before);
}

/// Both spaces share its clock, but only home pays gold.
TEST_F(EventGame, salvageThatIsClaimedThereLeavesHomeItsGold) {
    constexpr int kHours = 5;
    StartInEvent();
    // The clock is set five hours back, for which home offers 2 gold.
    User().SetAFKStartTime(ServerConfigManager::lServerTime() - kHours * Span::kPerHour);
    const auto gold = [] {
        // The list is kept in a variable because find() gives a pointer into it, which is null
        // when there is no gold.
        const List<GameItem> rewards = PopupAFKRewards::GetCurrentRewards();
        const auto* found =
            rewards.find([](const GameItem& item) { return item.ItemType == SpinnerRewardType::Gold1; });
        return found ? found->Amount : 0;
    };
    ASSERT_EQ(gold(), 2);
    Enter();
    EXPECT_EQ(gold(), 0);
    // Claiming in the event resets the time that both spaces share. The 2 gold that were not
    // offered there must still be waiting at home.
    PopupAFKRewards::ResetTime();
    Leave();
    EXPECT_EQ(gold(), 2);
}

/// The player has gone back to the city before he was told.
TEST_F(EventGame, whatTheRaidPassHasLeftIsShownOnTheReturn) {
    constexpr EventID kRaid = EventID::BATTLEPASS_RAIDBOSS;
    StartInEvent();
    Enter();
    Leave();
    ClearTheMap();
    PassSystem::BuyPass(PassPremiumType::Premium_Plus, kRaid);
    PassSystem::RaidPassData().seasonId -= 1;
    PassSystem::HasPassEvent(kRaid);
    // Waits only until the box is owed and then leaves at once, so that the message about it has
    // not been shown yet.
    ASSERT_TRUE(WaitUntil([] { return OwedBoxes::Count() > 0; }, 3));
    TheEvent().SetMyState(MyState::InSpecialSpaceEvent);
    Wait(3);
    EXPECT_FALSE(QMessageBox::isMessageBoxShowing());
    Leave();
    const auto isTold = [] { return QMessageBox::isMessageBoxShowing(); };
    const auto isBoxThere = [] { return GUIManager::IsLastestView(BoxGachaManager::kScreen); };
    ASSERT_TRUE(WaitUntil(isTold, 10));
    // The message comes first, and the box opens only after it has been taken away.
    EXPECT_FALSE(isBoxThere());
    TakeMessage();
    EXPECT_TRUE(WaitUntil(isBoxThere, 10));
}

TEST_F(EventGame, itsBattlesGoOnAsItsGunLevelsDo) {
    // Missions 61 and 91 are 30 apart. The quotient shows growth without regard to the starting
    // size: from 200 to 500 it is 2.5.
    const auto growth = [](auto of) { return of(91) / of(61); };  // the same battle, a round later
    const auto battles = [&] {
        return growth([](int number) {
            return Tables().configBattle()->GetConfigByID(number, MissionType::Normal)->PowerAsked();
        });
    };
    StartInEvent();
    const double atHome = battles();
    Enter();
    // Gun power is measured over the same numbers, used as levels, so both growths can be
    // compared. For a growth of 4 the battles may lie between 3.8 and 4.2.
    const double levels = growth([](int level) { return GunSystem::Instance()->GetGunPower(level); });
    EXPECT_NEAR(battles(), levels, 0.05 * levels);
    Leave();
    // The tables of home must be back after the visit, to the exact value. There the battles grow
    // less than half as fast as the event's guns.
    EXPECT_EQ(battles(), atHome);
    EXPECT_LT(atHome, levels / 2);
}

}  // namespace QProject
