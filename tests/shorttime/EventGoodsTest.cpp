// What battles of the event cost and bring, and what is bought for it.

#include "battle/BattleEvent.h"
#include "config/ConfigManager.h"
#include "config/cards/ConfigCard.h"
#include "config/offers/ConfigPromotionPacks.h"
#include "config/rewards/ConfigGiftReward.h"
#include "core/util/QUtil.h"
#include "engine/services/LocalServices.h"
#include "engine/services/Purchases.h"
#include "engine/services/Services.h"
#include "engine/ui/Control.h"
#include "flow/battle/MissionInfoView.h"
#include "meta/cards/CardSystemController.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/quests/DailyQuestManager.h"
#include "meta/quests/screen/DailyQuestPanel.h"
#include "meta/shop/PaymentController.h"
#include "meta/shorttime/EventShortTimeBattleController.h"
#include "meta/shorttime/EventShortTimeEnergyController.h"
#include "meta/shorttime/map/EventShortTimeHiddenObject.h"
#include "net/standin/StandIn.h"
#include "services/ads/AdsCallbacks.h"
#include "tests/shorttime/EventGame.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

using BattleState = BattleEvent::BattleState;

// Each test here starts in the special space, with the introduction behind it and the map cleared.
// Energy() and Battle() reach the event's controllers, and Tell() stands in for a real battle.
class EventGoods : public EventGame {
protected:
    void SetUp() override {
        StartInEvent();
        Enter();
    }
    static EventShortTimeEnergyController& Energy() { return *EventShortTimeEnergyController::Instance(); }
    static EventShortTimeBattleController& Battle() { return EventShortTimeBattleController::Instance(); }
    void Tell(BattleState state) {
        // The event goes straight to its handlers, so no battle scene is needed. The three frames
        // let work that was put off to a later frame finish.
        QSystem::Events().HandleEvent(BattleEvent(state));
        session->frames(3);
    }
};

TEST_F(EventGoods, energyComesBackAndCanBeBought) {
    EXPECT_EQ(Energy().GetEnergyString(), "10/10");
    for (int battle = 0; battle < 5; ++battle) EXPECT_TRUE(Energy().StartBattle());
    // Five of the ten are spent. Three and a half intervals bring back three whole ones, 5 + 3 =
    // 8, and the half gives nothing yet.
    StandIn::MoveClock(Span::fromSeconds(3.5 * Energy().Countdown()));
    Wait(3);
    EXPECT_EQ(Energy().GetEnergyString(), "8/10");
    StandIn::MoveClock(Span::fromHours(-6));  // it was ahead, and is set right
    Wait(3);
    // After the clock was set back, recharging must go on from the new time and not stand still
    // for the six hours. One and a half intervals bring one more, 8 + 1 = 9.
    StandIn::MoveClock(Span::fromSeconds(1.5 * Energy().Countdown()));
    Wait(3);
    EXPECT_EQ(Energy().GetEnergyString(), "9/10");

    User().payMoney = 1000;
    // The price rises by 50 with each refill: 50 + 100 + 150 = 300, which leaves 700 of the 1000.
    // The three refills add 30 to the 9, so bought energy may go beyond the limit of 10.
    for (const int price : {50, 100, 150}) {
        EXPECT_EQ(Energy().GetGoldRefill(), price);
        Energy().OnGoldRefill();
    }
    EXPECT_EQ(User().payMoney, 700);
    EXPECT_EQ(Energy().GetEnergyString(), "39/10");
    // At 39/10 there is nothing to wait for, so a fixed text is expected in place of a time.
    EXPECT_EQ(Energy().GetCountdownString(), QUtil::GetString(101737));

    // Read before the boost, which takes a fifth off: an interval of 600 would become 480.
    const int interval = Energy().Countdown();
    Energy().OnBoostSuccess();
    EXPECT_EQ(Energy().Countdown(), interval * 4 / 5);
}

TEST_F(EventGoods, noCardPromisesWhatTheCityNeverPays) {
    const auto isThere = [](CardStat stat) { return bool(Tables().ConfigCard()->GetCardByStat(stat)); };
    EXPECT_TRUE(isThere(CardStat::CashInMainMission));
    EXPECT_FALSE(isThere(CardStat::CashInTower) || isThere(CardStat::CashInBoss));
    // The pay is read before the player gets one of each card. The last check then holds both
    // ways: if a card for quest gold exists, the pay must have grown, and if there is none, it
    // must not have.
    const int pay = DailyQuestManager::GOLD_FINISH_ALL_QUEST();
    for (const auto& card : Tables().ConfigCard()->records) CardSystemController::GetNewCard(card->ID, 1);
    EXPECT_EQ(isThere(CardStat::GoldInQuest), DailyQuestManager::GOLD_FINISH_ALL_QUEST() > pay);
}

TEST_F(EventGoods, withoutEnergyABattleLeadsToIt) {
    // StartBattle takes energy until it answers false, so the loop empties the store whatever its
    // size.
    while (Energy().StartBattle()) {
    }
    TouchPoint("Battle");
    Touch(world().first<MissionInfoView>()->startButton->object());
    // The start button must open the energy popup and leave the game on the map.
    EXPECT_TRUE(GUIManager::IsCurrentView("Popup_EST_EnergyView"));
    EXPECT_EQ(Game().gameCurState(), GameState::GAME_STATE_MAP);
}

TEST_F(EventGoods, aBattlePaysItsTokensOnceWithBothBonuses) {
    User().EST_activeTokenBoost = true;
    Tell(BattleState::Start);
    Battle().TotalTokenDropInBattle = 10;
    Battle().DestroyHiddenObject();
    Tell(BattleState::End);
    // The sum is 17.5, and the half token is dropped.
    EXPECT_EQ(User().EST_totalToken, 17);  // 10 + 2.5 + 5
    Battle().TotalTokenDropInBattle = 12;  // the player was revived
    // The same battle ends a second time with a higher count. Only the difference is paid, 21 - 17
    // = 4, and not the whole 21 again.
    Tell(BattleState::End);
    EXPECT_EQ(User().EST_totalToken, 21);  // 12 + 3 + 6

    Tell(BattleState::Start);
    Battle().TotalTokenDropInBattle = 10;
    // A battle that the player walks out of pays nothing, though ten tokens had dropped.
    Game().state.IsExitBattle = true;
    Tell(BattleState::End);
    EXPECT_EQ(User().EST_totalToken, 21);
}

/// As its table has it.
TEST_F(EventGoods, everySecondNewMissionHidesSomething) {
    // Missions 1 and 2 come twice in a row: an object that was not found is there again on the
    // next try, and a mission without one does not get one by being repeated.
    const struct {
        int battle;
        bool hides;
    } battles[] = {{1, true}, {1, true}, {2, false}, {2, false}, {3, true}};
    for (const auto& [battle, hides] : battles) {
        Game().state.curBattleIDSelect = battle;
        Tell(BattleState::Start);
        EXPECT_EQ(bool(world().first<EventShortTimeHiddenObject>()), hides) << battle;
        Tell(BattleState::End);
    }
    // Mission 3 is still selected. This time its object is found before the end, so the following
    // start must not hide it again.
    Tell(BattleState::Start);
    Battle().DestroyHiddenObject();
    Tell(BattleState::End);
    Tell(BattleState::Start);
    EXPECT_FALSE(world().first<EventShortTimeHiddenObject>()) << "it was found already";
}

TEST_F(EventGoods, midnightBringsNewQuestsAtHomeAndLeavesTheEventsOwn) {
    UserData& user = User();
    // Home's quests are all marked as claimed, and so is the big reward, so that a reset shows in
    // each of them.
    for (const auto& quest : user.dailyQuestDataMain) quest->status = DailyQuestStatus::CLAIMED;
    user.dailyQuestClaimedBigRewardMain = true;
    const Shared<DailyQuestData> ofEvent = user.EST_dailyQuestData.first();
    // This is one second before the next midnight, so the wait that follows crosses it while the
    // player is in the event.
    ServerConfigManager::SetServerTime(ServerConfigManager::Now().date().addDays(1).addSeconds(-1));
    Wait(3);
    EXPECT_EQ(user.EST_dailyQuestData.first(), ofEvent);
    EXPECT_FALSE(user.dailyQuestClaimedBigRewardMain);
    EXPECT_EQ(user.dailyQuestDataMain.size(), 8);
    for (const auto& quest : user.dailyQuestDataMain) {
        EXPECT_EQ(quest->status, DailyQuestStatus::NEW);
        EXPECT_TRUE(quest->questId.starts_with("daily_")) << quest->questId;
    }
    // Had the work of midnight left home's table in use, the event's first quest could now have an
    // id that starts with "daily_".
    DailyQuestManager::Init(true);
    EXPECT_FALSE(user.EST_dailyQuestData.first()->questId.starts_with("daily_"))
        << "the event's table is back";
}

TEST_F(EventGoods, finishedQuestsArePaidBeforeNewOnesTakeTheirPlace) {
    // What is due is the reward for finishing all quests plus the gold of each unfinished one.
    // Counter then gets the full objective, which finishes the quest.
    int due = DailyQuestManager::GOLD_FINISH_ALL_QUEST();
    for (const auto& quest : DailyQuestManager::GetIncompleteQuest()) {
        due += quest->rewardGold;
        DailyQuestManager::Counter(quest->questType, quest->counterObjective);
    }
    const int coins = User().EST_coin;
    // With the reset time set to now, the finished quests are due to be replaced as soon as the
    // screen opens. If they were replaced first, their rewards would be lost.
    User().EST_dailyQuestResetTime = ServerConfigManager::lServerTime();
    GUIManager::ShowView("Screen_DailyQuestView");
    Wait(2);
    EXPECT_EQ(User().EST_coin, coins + due);
    EXPECT_EQ(DailyQuestManager::CountFinishedQuest(), 0);
    EXPECT_FALSE(DailyQuestPanel::Instance()->EndOfDay->isActive()) << "home's day is not their time";
}

TEST_F(EventGoods, theShopHasItsPacks) {
    const PromotionSystem::Packs packs = PromotionSystem::GetListPromoInShop();
    EXPECT_EQ(packs.size(), 3);
    for (const auto& pack : packs) EXPECT_EQ(PromotionSystem::GetListPackItems(pack).size(), 1) << pack->sku;
}

TEST_F(EventGoods, whatWasPaidForArrivesAtTheNextVisit) {
    // The store's question is answered with yes at once, so that each purchase goes through.
    localStoreSheet() = [](const std::string&, std::function<void(bool)> answer) { answer(true); };
    Leave();
    const int coins = User().EST_coin;
    for (const char* product : {"refillenergy", "tokenbooster", "coins"}) {
        services().purchases->buy(format("com.tessaline.{0}.est", product), nullptr, nullptr);
        session->frames(3);
    }
    PaymentController::GrantOpenReceipts();  // as at the next start
    // At home the receipts are looked at but stay open, as the goods belong to the event. A
    // receipt that was closed here would lose what was paid for.
    EXPECT_EQ(services().purchases->openReceipts().size(), 3);
    // Entering the special space hands out all three purchases, and only then are the receipts
    // closed.
    TheEvent().SetMyState(MyState::InSpecialSpaceEvent);
    Wait(1);
    EXPECT_TRUE(Energy().EnergyData()->Boosted);
    EXPECT_TRUE(User().EST_activeTokenBoost);
    EXPECT_EQ(User().EST_coin, coins + 60);
    EXPECT_TRUE(services().purchases->openReceipts().empty());
}

TEST_F(EventGoods, whatIsPaidForAfterTheEndArrivesInTheNextEvent) {
    localStoreSheet() = [](const std::string&, std::function<void(bool)> answer) { answer(true); };
    // Moving the clock by the time that remains ends the event while the player is inside.
    StandIn::MoveClock(Span::fromSeconds(double(TheEvent().Remainingtime)));
    ASSERT_TRUE(Reaches(MyState::WatingToNextEvent));  // he was sent home
    PaymentController::Buy("com.tessaline.refillenergy.est");
    Wait(1);
    // No event is running, so the receipt has to stay open until the next one is entered, five
    // days later.
    EXPECT_EQ(services().purchases->openReceipts().size(), 1);
    StandIn::MoveClock(Span::fromDays(5));
    ASSERT_TRUE(Reaches(MyState::InNormalSpaceEvent));
    ClearTheMap();
    Enter();
    Wait(1);
    EXPECT_TRUE(Energy().EnergyData()->Boosted);
    EXPECT_TRUE(services().purchases->openReceipts().empty());
}

TEST_F(EventGoods, anAdsRewardWaitsForTheNextVisit) {
    Leave();
    // The reward and its pending mark are set by hand, as if an ad had been watched in the event
    // and the game had ended before paying.
    AdsCallbacks::CacheReward({eTypeLuckyGift::ESTEnergy});
    AdsCallbacks::SetAdsPending(SEGMENT_ID::est_energy_refill);
    AdsController::OnReclaimWhenStartGame();
    Wait(1);
    EXPECT_FALSE(QMessageBox::isMessageBoxShowing());
    TheEvent().SetMyState(MyState::InSpecialSpaceEvent);
    Wait(1);
    EXPECT_EQ(TakeMessage(), QUtil::GetString(102466));
    // Two are added to a full store of ten, so the reward is not cut at the limit. The pending
    // mark goes once it is paid.
    EXPECT_EQ(Energy().GetEnergyString(), "12/10");
    EXPECT_FALSE(AdsCallbacks::AdsPending());
}

}  // namespace QProject
