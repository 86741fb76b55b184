/*
 * Plays the event screens by touch: lucky wheels, purchase steps and the wheel of fortune. SetUp
 * plants four running events and 5000 gold; a test then prepares an event's record, opens its
 * screen with Open, and compares gold, tickets and collected prizes. Direct calls to click
 * handlers stand for second touches that get past the buttons. Tests with a kill restart the game
 * in mid-action and read the record again, because what was paid must be delivered exactly once.
 */
#include <cmath>
#include <numeric>

#include "core/definitions/EffectID.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/input/Input.h"
#include "engine/services/LocalServices.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "meta/boxes/OwedBoxes.h"
#include "meta/liveops/ELOWheelOfFortuneController.h"
#include "meta/liveops/EventLiveOpsContent.h"
#include "meta/liveops/EventLiveOpsIconController.h"
#include "meta/liveops/EventLiveOpsView.h"
#include "meta/liveops/steps/ELO_StepUpPurchaseContent.h"
#include "meta/liveops/steps/ELO_StepUpPurchaseView.h"
#include "meta/liveops/wheels/ELO_LuckyWheelContent.h"
#include "meta/liveops/wheels/ELO_LuckyWheelRewardView.h"
#include "meta/liveops/wheels/ELO_LuckyWheelTab.h"
#include "meta/liveops/wheels/ELO_LuckyWheelView.h"
#include "meta/liveops/wheels/ELO_WheelOfFortuneQuestComponent.h"
#include "meta/liveops/wheels/ELO_WheelOfFortuneQuestView.h"
#include "meta/liveops/wheels/ELO_WheelOfFortuneSlot.h"
#include "meta/liveops/wheels/ELO_WheelOfFortuneView.h"
#include "meta/weapons/skins/PopupReceiveWeapon.h"
#include "net/RealTimeController.h"
#include "services/StandInScreens.h"
#include "tests/liveops/LiveGame.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

/// Two lucky wheels, steps that open by the day, and a wheel of fortune. All have begun some hours ago.
class LiveWheels : public LiveGame {
protected:
    void SetUp() override {
        Start();
        Live::Events events;
        // Two wheels of the same kind are needed for the tabs that lead from one to the other.
        for (const auto& [kind, name] : {std::pair{EventID::EVENT_LUCKY_WHEEL, "LuckyWheel_1"},
                                         {EventID::EVENT_LUCKY_WHEEL, "LuckyWheel_2"},
                                         {EventID::EVENT_STEP_UP_PURCHASE, "StepUpPurchase_2"},
                                         {EventID::EVENT_WHEEL_OF_FORTUNE, "WheelOfFortune_1"}}) {
            ConfigEventLiveOpsRecord event;
            event.EventName = name;
            event.EventLiveOpsType = kind;
            // A start 10000 seconds ago, not quite three hours, makes the events run at once while
            // their first day still lasts. They end 20 days after that start.
            event.EventStartTimeStamp = RealTimeController::Instance()->RealTimestampSec() - 10000;
            event.EventEndTimeStamp = event.EventStartTimeStamp + 20 * kDay;
            event.BundleConfigName = std::string("ELO_") + name + ".qvobj";
            event.BundleIntro = "ELO_LuckyWheelIntro_1.qvobj";
            event.IsLocal = true;
            events.add(Live::Event::make(event));
        }
        // The events are planted before the map visit, which is where they are taken up.
        Live::LocalEventNewUser.Set(events);
        ComeFar(40);
        VisitMap();
        ClearTheMap();
        // A round sum, set once the map is ready, from which the tests work out the expected gold.
        User().payMoney = 5000;
    }
    void Open(const char* event, std::string_view screen) {
        // The screen shows the current event, so the name is set before the view is opened.
        Live::CurEventName() = event;
        GUIManager::ShowView(screen);
        Wait(0.5f);
    }
    template <class Data>
    static Data& Standing(const char* event) {
        // The reference stays good because the events keep the record after this handle is gone.
        // Ask for it again after a Restart, which loads the records anew.
        const auto data = Live::GetEventLiveOpsSingleData(event).as<Data>();
        return *data;
    }
    void Restart() {
        KillAndRestart();
        // Loads the records without a map visit, so that a test can read them straight after the
        // restart.
        Live::LoadData();
    }
    /// Gold is spent without a question from now on.
    static void DontAsk(const char* event) { Live::GetEventLiveOpsSingleData(event)->IsRemind = true; }
    // These three need their screen to be open, as the instance is used without a check.
    static ELO_LuckyWheelView& Wheel() { return *ELO_LuckyWheelView::Instance(); }
    static ELO_WheelOfFortuneView& Fortune() { return *ELO_WheelOfFortuneView::Instance(); }
    static ELO_StepUpPurchaseContent& Step(int step) {
        return *ELO_StepUpPurchaseView::Instance()->ListELO_StepUpPurchaseContent[step];
    }

    static constexpr const char *kWheel = "LuckyWheel_1", *kSteps = "StepUpPurchase_2",
                                *kFortune = "WheelOfFortune_1";
};

TEST_F(LiveWheels, theMapsIconLeadsToTheScreensOfTheEvents) {
    Touch(Live::EventIcon()->object(), 2);
    const auto cards = world().first<EventLiveOpsView>()->ListELOContent;  // sorted by kind
    // The cards at 0 and 1 are the two lucky wheels, which share a screen, so one of them is
    // enough.
    for (const auto& [card, screen] : {std::pair{0, ELO_LuckyWheelView::kShell},
                                       {2, std::string_view("Screen_ELO_StepUpPurchaseView")},
                                       {3, ELO_WheelOfFortuneView::kShell}}) {
        Touch(cards[card]->object());
        EXPECT_TRUE(GUIManager::IsCurrentView(screen)) << screen;
        GUIManager::BackHandle(ViewLayerType::Main);
        Wait(1);
    }
}

// --- Lucky wheel ------------------------------------------------------------------------------------------

TEST_F(LiveWheels, aLuckyWheelGivesEachPrizeOnce) {
    Open(kWheel, ELO_LuckyWheelView::kShell);
    Touch(Wheel().BtnSpin->object());
    // The first touch merely asks, so no gold is gone yet, and the No that follows must not start
    // a spin either.
    EXPECT_EQ(User().payMoney, 5000);
    QMessageBox::instance()->OnBtnNo();
    DontAsk(kWheel);
    // The price climbs with each prize taken. The twelve add up to 865, well within the 5000 gold.
    const List<int> prices = {10, 15, 20, 30, 40, 50, 65, 80, 100, 125, 150, 180};
    for (int spin = 0; spin < prices.size(); ++spin) {
        const std::int64_t gold = User().payMoney;
        EXPECT_EQ(Wheel().Price->text(), std::to_string(prices[spin]));
        Touch(Wheel().BtnSpin->object(), 0.1f);
        // Must not be charged: the gold checked next is down by one price, taken as the spin
        // begins.
        Wheel().BtnSpin->click();  // a second touch that gets through
        EXPECT_EQ(User().payMoney, gold - prices[spin]);
        // Tries to leave in the middle of the spin. The lines below still work on the wheel's
        // screen, so it has to stay.
        GUIManager::BackHandle(ViewLayerType::Main);
        Wait(7);
        const auto prize = Wheel().GetCurConfigELOLuckyWheelDetailRecord();
        if (prize->Type == ItemType::WEAPON_SKIN) {
            EXPECT_TRUE(Game().skins.isOwnedGunSkin(prize->Val)) << prize->Val;
            GUIManager::BackHandle(ViewLayerType::Main);  // from the new skin
        } else {
            // Up to here just the price has moved the gold. A gold prize is added when the popup
            // is dismissed.
            EXPECT_EQ(User().payMoney, gold - prices[spin]);
            const auto popup = world().first<ELO_LuckyWheelRewardView>();
            popup->OnBtnSkipClick();
            // The handle turns false once the popup is gone, so the second skip is sent just when
            // the first left it open.
            if (popup) popup->OnBtnSkipClick();
        }
        // For example, 5000 gold at a price of 180 with a prize of 60 gold ends at 4880.
        EXPECT_EQ(User().payMoney, gold - prices[spin] + (prize->Type == ItemType::GOLD ? prize->Amount : 0));
        Wait(1);
        // Boxes that were won open one after another and block the way back, so the block is
        // lifted for each until none is left.
        while (GUIManager::IsLastestView("Popup_BoxGachaView")) {
            GUIManager::BlockBack() = false;
            GUIManager::BackHandle(ViewLayerType::Topmost);
            Wait(1);
        }
    }
    EXPECT_EQ(Standing<EventLiveOpsLuckyWheelData>(kWheel).ListIDCollected.size(), 12);
    EXPECT_TRUE(Wheel().AllRewardObtained->isActive());
    const std::int64_t gold = User().payMoney;
    // With no prize left, a touch must not take gold.
    Touch(Wheel().BtnSpin->object());
    EXPECT_EQ(User().payMoney, gold);
}

TEST_F(LiveWheels, aKillDuringASpinLosesAndDoublesNothing) {
    // Prize 8 alone is left, so the result of the draw is certain: 60 gold, at the twelfth price
    // of 180.
    Standing<EventLiveOpsLuckyWheelData>(kWheel).ListIDCollected = {1, 2, 3, 4, 5, 6, 7, 9, 10, 11, 12};
    DontAsk(kWheel);
    Open(kWheel, ELO_LuckyWheelView::kShell);
    // The wait is long enough for the price to be taken but ends before the wheel stops.
    Touch(Wheel().BtnSpin->object(), 0.3f);
    EXPECT_EQ(User().payMoney, 5000 - 180);
    // The first restart has to deliver the prize that was cut off. The second shows that it isn't
    // delivered again.
    for (int run = 0; run < 2; ++run) {
        Restart();
        EXPECT_EQ(User().payMoney, 5000 - 180 + 60);
        EXPECT_EQ(Standing<EventLiveOpsLuckyWheelData>(kWheel).ListIDCollected.size(), 12);
    }
}

TEST_F(LiveWheels, bothWheelsDrawByTheChancesThatTheyShow) {
    constexpr int kDraws = 20000;
    const auto expectShares = [](const OrderedMap<Rarity, float>& shown, auto draw) {
        OrderedMap<Rarity, int> drawn;
        for (int i = 0; i < kDraws; ++i) {
            const Rarity rarity = draw();
            drawn.set(rarity, drawn.get(rarity, 0) + 1);
        }
        for (const auto& [rarity, rate] : shown) {
            const double chance = rate / 100;
            // The band is four standard deviations of a binomial count. A rate of 50 percent
            // expects 10000 draws, give or take 283. At a rate of 0 the band has no width, so a
            // single draw of that rarity fails.
            EXPECT_NEAR(drawn.get(rarity, 0), kDraws * chance, 4 * std::sqrt(kDraws * chance * (1 - chance)))
                << int(rarity);
        }
    };
    // Set before the screen opens, so that the shown rates are worked out without these three
    // prizes.
    Standing<EventLiveOpsLuckyWheelData>(kWheel).ListIDCollected = {1, 2, 3};
    Open(kWheel, ELO_LuckyWheelView::kShell);
    expectShares(Wheel().rewardRate, [] {
        const int id = Wheel().GetIDNextReward();
        return Wheel().AvailableRewards.find([id](const auto& prize) { return prize.ID == id; })->Rarity;
    });
    EXPECT_EQ(Wheel().rewardRate.at(Rarity::Mythical), 0);

    // Slots 0 and 3 are used up and slot 1 is partly used, so the shares differ from those of a
    // full wheel.
    Standing<EventLiveOpsWheelOfFortuneData>(kFortune).SpinHistory = {1, 3, 0, 12, 0, 0, 0, 0, 0, 0};
    Open(kFortune, ELO_WheelOfFortuneView::kShell);
    const auto table = Live::CurConfig<ELOConfigWheelOfFortune>()->ConfigELOWheelOfFortuneDetail;
    expectShares(ELOWheelOfFortuneController::RewardRate(), [&table] {
        return table->GetConfigByID(ELOWheelOfFortuneController::GetIDNextReward())->Rarity;
    });
}

TEST_F(LiveWheels, tabsLeadToTheOtherWheelUntilItEnds) {
    Open(kWheel, ELO_LuckyWheelView::kShell);
    ASSERT_TRUE(Wheel().SwitchTabGroup->isActive());
    Touch(Wheel().Tabs[1]->object());
    // A tab changes the current event as well as the picture, so what is spent next goes to the
    // second wheel.
    EXPECT_EQ(Live::CurEventName(), "LuckyWheel_2");
    EXPECT_EQ(Wheel().ListContent[0]->configELOLuckyWheelDetailRecord->Val, "M249_5");
    // The events last 20 days, so after 21 both wheels are over while the screen is still open.
    Pass(21);
    EXPECT_FALSE(Wheel().SwitchTabGroup->isActive());
    EXPECT_TRUE(TakeMessage().starts_with("This event is over."));
    Wait(1);
    // Once the message is dealt with, the screen closes by itself.
    EXPECT_FALSE(GUIManager::IsCurrentView(ELO_LuckyWheelView::kShell));
}

// --- Steps ------------------------------------------------------------------------------------------------

TEST_F(LiveWheels, stepsArePaidInTurnAndOneADay) {
    localStoreSheet() = [](const std::string&, std::function<void(bool)> answer) { answer(true); };
    using enum ELO_StepUpPurchaseContent::MyState;
    const auto& taken = [] {
        return Standing<EventLiveOpsStepUpPurchaseData>(kSteps).ListIDCollected.size();
    };
    Open(kSteps, "Screen_ELO_StepUpPurchaseView");
    Touch(Step(0).Collects[0]);
    // The step was collected by the touch before, so this call must add nothing: 10 gold are paid
    // once.
    Step(0).OnFreeCollectClick();
    EXPECT_EQ(User().payMoney, 5010);
    EXPECT_EQ(taken(), 1);
    EXPECT_EQ(Step(0).myState, Collected);
    EXPECT_EQ(Step(1).myState, Lock);
    EXPECT_TRUE(Step(1).TimeAvailable->object().isActive());
    // Calls the handler of a step that is still locked until the next day, and nothing may be
    // taken.
    Step(1).OnWatchAdsCollectClick();
    EXPECT_EQ(taken(), 1);

    Pass(1);
    EXPECT_EQ(Step(1).myState, Avaliable);
    const std::int64_t cash = User().GameMoney();
    // The button's index follows the kind of payment: 0 is free, 1 an advert, 2 gold.
    Touch(Step(1).Collects[1]);
    // Waits for the advert to end, but gives up after 60 rounds so that a stuck advert fails the
    // checks instead of hanging the run.
    for (int i = 0; i < 60 && world().first<StandInScreens>()->advertPanel->isActive(); ++i) Wait(1);
    EXPECT_GT(User().GameMoney(), cash);
    EXPECT_EQ(taken(), 2);

    Pass(1);
    Touch(Step(2).Collects[2]);
    // Gold is asked about first; the 40 go after the Yes, and the repeated call below must not
    // take them again.
    EXPECT_EQ(User().payMoney, 5010);
    QMessageBox::instance()->OnBtnYes();
    Step(2).OnGoldCollectClick();
    EXPECT_EQ(User().payMoney, 5010 - 40);
    EXPECT_EQ(OwedBoxes::Count(), 2);  // cards and a box

    Pass(1);
    EXPECT_EQ(taken(), 3);
    Step(3).OnIAPCollectClick();
    Wait(2);
    EXPECT_EQ(taken(), 4);
    EXPECT_TRUE(Game().skins.isOwnedGunSkin("P90_4"));
    // The step that is bought with money brings 80 gold along with the skin.
    EXPECT_EQ(User().payMoney, 5010 - 40 + 80);
}

TEST_F(LiveWheels, aKillAfterAStepsPaymentLosesNothing) {
    // Steps count from 0, so with these two taken the third is next, and two days must pass before
    // it opens.
    Standing<EventLiveOpsStepUpPurchaseData>(kSteps).ListIDCollected = {0, 1};
    DontAsk(kSteps);
    Open(kSteps, "Screen_ELO_StepUpPurchaseView");
    Pass(2);
    Step(2).OnGoldCollectClick();
    // The restart follows the payment with no wait between, so the step and its boxes must already
    // be in the record by then.
    Restart();
    EXPECT_EQ(User().payMoney, 5000 - 40);
    EXPECT_EQ(Standing<EventLiveOpsStepUpPurchaseData>(kSteps).ListIDCollected.size(), 3);
    EXPECT_GE(OwedBoxes::Count(), 1);  // the first may be open already
}

// --- Wheel of fortune -------------------------------------------------------------------------------------

TEST_F(LiveWheels, questsBringTheTicketsForTheWheelOfFortune) {
    Open(kFortune, ELO_WheelOfFortuneView::kShell);
    const auto& data = Standing<EventLiveOpsWheelOfFortuneData>(kFortune);
    Touch(Fortune().btnSpin->object());
    // There are no tickets yet, so the touch must not start the wheel.
    EXPECT_FALSE(Fortune().IsSpinning());
    Touch(Fortune().btnQuest->object());
    const auto quests = world().first<ELO_WheelOfFortuneQuestView>()->quests;
    Touch(quests[0]->btnClaim->object());
    // The quest was claimed by the touch before, so this second call must bring no more than the 2
    // tickets already given.
    quests[0]->OnButtonClaimReward();
    EXPECT_EQ(data.RemainTicket, 2);
    // After the claim the quest moves on to its next goal: one login of two.
    EXPECT_EQ(quests[0]->txtProgress->text(), "1/<color=#7ACCE6>2</color>");
    // Stands for a login on another day. It completes the goal of two, and the next claim raises
    // the tickets from 2 to 4.
    ELOWheelOfFortuneController::Counter(DailyQuestType::Login);
    quests[0]->OnButtonClaimReward();
    EXPECT_EQ(data.RemainTicket, 4);
    GUIManager::BackHandle(ViewLayerType::Topmost);
    Wait(1);
    EXPECT_TRUE(Fortune().btnSpin->isEnabled());
}

TEST_F(LiveWheels, theWheelOfFortuneStopsAtWhatItGives) {
    auto& data = Standing<EventLiveOpsWheelOfFortuneData>(kFortune);
    data.SpinHistory = {0, 12, 6, 12, 3, 6, 1, 6, 4, 8};  // the skin is left
    data.RemainTicket = 3;
    Open(kFortune, ELO_WheelOfFortuneView::kShell);
    Touch(Fortune().btnSpin->object(), 1);
    // The wheel is still turning, so this call must not cost a second ticket: 3 become 2, not 1.
    Fortune().OnButtonSpin();
    EXPECT_EQ(data.RemainTicket, 2);
    Wait(5);
    EXPECT_TRUE(Game().skins.isOwnedGunSkin("AK47_4"));
    const auto height = [](const auto& slot) { return slot->imgFrame->object().position().y; };
    // The wheel has to stop with the slot it gives at the top, so no frame may stand higher than
    // that of slot 0.
    for (const auto& slot : Fortune().slots) EXPECT_LE(height(slot), height(Fortune().slots[0]));
    EXPECT_EQ(Fortune().groupFinish->alpha, 1);

    data.SpinHistory[0] = 0;  // once more, and the player has it now
    Fortune().Init();
    // Without the animation the prize is given within the call, so the gold can be checked with no
    // wait.
    Fortune().toggleSkipAnim->setOn(true);
    Fortune().OnButtonSpin();
    // The skin is owned by now, so 100 gold are paid in its place.
    EXPECT_EQ(User().payMoney, 5100);
}

TEST_F(LiveWheels, aKillWhileTheWheelOfFortuneTurnsLosesNothing) {
    auto& data = Standing<EventLiveOpsWheelOfFortuneData>(kFortune);
    // With one prize left in slot 6 the draw is certain, and the gold shows whether it was paid
    // once.
    data.SpinHistory = {1, 12, 6, 12, 3, 6, 0, 6, 4, 8};  // 100 gold are left
    data.RemainTicket = 3;
    Open(kFortune, ELO_WheelOfFortuneView::kShell);
    Touch(Fortune().btnSpin->object(), 0.5f);
    for (int run = 0; run < 2; ++run) {
        // The ticket is spent when the spin starts. The first restart must complete the win, and
        // the second must leave gold, tickets and history as they are.
        Restart();
        EXPECT_EQ(User().payMoney, 5100);
        EXPECT_EQ(Standing<EventLiveOpsWheelOfFortuneData>(kFortune).RemainTicket, 2);
        EXPECT_EQ(Standing<EventLiveOpsWheelOfFortuneData>(kFortune).SpinHistory[6], 1);
    }
}

}  // namespace

}  // namespace QProject
