/*
 * Checks that event progress, purchases and watched adverts come through restarts, a damaged save
 * and a change of event, and that the wheel of fortune draws by its shown rates. A test starts an
 * event with a fixture helper, acts on it, often restarts the game, and visits the map before it
 * reads the result. Event data is reached through the current event's name, so tests put that name
 * back before they call CurData or build a Held.
 */
#include "core/system/ChangeEvents.h"
#include "data/PlayerPrefs.h"
#include "data/quests/QuestTypes.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/services/Purchases.h"
#include "meta/liveops/ELOWheelOfFortuneController.h"
#include "meta/shop/PaymentController.h"
#include "services/ads/AdsCallbacks.h"
#include "services/ads/AdsController.h"
#include "tests/liveops/LiveGame.h"

namespace QProject {

namespace {

using LiveRecords = KeptLiveGame;
using Wheel = ELOWheelOfFortuneController;

TEST_F(LiveRecords, questCountsOutlastTheWayBackToTheMapAndTheGame) {
    RunWheelOfFortune();
    const auto counted = [](DailyQuestType type) {
        // The default of -1 tells a quest that was never counted from one whose count stands at
        // zero.
        return Live::CurData<EventLiveOpsWheelOfFortuneData>()->QuestProgress.get(int(type), -1);
    };
    for (int i = 0; i < 4; ++i) Wheel::Counter(DailyQuestType::KillRovivus);
    Wheel::Counter(DailyQuestType::Spin);  // no quest of wheels counts it
    Wheel::CountLogin();
    VisitMap();
    EXPECT_EQ(counted(DailyQuestType::KillRovivus), 3);  // the first one only begins the count
    EXPECT_EQ(counted(DailyQuestType::Login), 1);
    EXPECT_EQ(counted(DailyQuestType::Spin), -1);
    Restart();
    VisitMap();
    Live::CurEventName() = "Event";
    EXPECT_EQ(counted(DailyQuestType::KillRovivus), 3);
}

// One login is counted while the event runs and one after a restart, before the events are loaded.
// The total of 2 shows that the second was remembered and added to the stored count instead of
// replacing it.
TEST_F(LiveRecords, aLoginBeforeTheEventsAreLoadedIsCountedLater) {
    RunWheelOfFortune();
    Wheel::CountLogin();
    Restart();
    // This is a precondition: had the events been loaded already, the next call would be an
    // ordinary login and the test would prove nothing.
    EXPECT_FALSE(Live::initData());
    Wheel::CountLogin();
    VisitMap();
    Live::CurEventName() = "Event";
    EXPECT_EQ(Live::CurData<EventLiveOpsWheelOfFortuneData>()->QuestProgress.at(int(DailyQuestType::Login)),
              2);
}

TEST_F(LiveRecords, whatCannotBeReadIsKeptApartAndTheRestGoesOn) {
    errors.expect("Error load data");
    errors.expect("Data: ");
    RunSteps();
    // The outer list is valid JSON, and Item2 holds JSON text of its own. That text is cut off in
    // the first entry, and the second has an Item1 of 99. Just the third comes back, with its
    // Crystal of 70.
    const std::string broken =
        R"([{"Item1":7,"Item2":"{broken"},{"Item1":99,"Item2":"{}"},{"Item1":9,"Item2":"{\"EventName\":\"Spin\",\"Crystal\":70}"}])";
    PlayerPrefs::SetString("ELO_Data", broken);
    // The signal makes the events read their record again, so the broken text has to be stored
    // before it is raised.
    Game().changes.DataRestored.raise();
    EXPECT_EQ(Live::eventLiveOpsData().size(), 2);  // the spin, and a new one for the event that runs
    const auto spin = Live::GetEventLiveOpsSingleData("Spin").as<EventLiveOpsExchangeSpinData>();
    ASSERT_TRUE(spin);
    EXPECT_EQ(spin->Crystal, 70);
    // The whole text is kept, with the good entry in it, and not merely the entries that failed.
    EXPECT_EQ(PlayerPrefs::GetString("ELO_Data_unreadable"), broken);
}

// --- What is paid -----------------------------------------------------------------------------------------

/// The player's gold and cash, and the steps taken.
struct Held {
    // The initialisers read the player when a Held is built, so each new object is a snapshot of
    // that moment and two of them can be compared later.
    std::int64_t gold = User().payMoney, cash = User().GameMoney();
    // This reads the current event, which must be one with steps when a Held is built.
    List<int> steps = EventLiveOpsController::CurData<EventLiveOpsStepUpPurchaseData>()->ListIDCollected;
    bool operator==(const Held&) const = default;
};

constexpr const char* kSmallStep = "com.tessaline.elo.stepup1.small";  // step 3: a skin, gold and cash
constexpr int kSmallStepGold = 80, kSmallStepCash = 450'000;

// What happens between the payment and the next map visit. With Nothing the purchase takes its
// normal way; in the other cases its answer is lost and the receipt has to be granted later.
enum class Between { Nothing, Kill, EndOfEvent, OtherEvent, OlderSave };
class BoughtStep : public KeptLiveGame, public testing::WithParamInterface<Between> {};

TEST_P(BoughtStep, arrivesOnceWhateverHappensInBetween) {
    localStoreSheet() = [](const std::string&, std::function<void(bool)> answer) { answer(true); };
    RunSteps();
    // The snapshot is taken before the purchase and raised by one payment. A second grant would
    // show as 160 more gold instead of 80, and a lost one as no change.
    Held wanted;
    wanted.gold += kSmallStepGold;
    wanted.cash += kSmallStepCash;
    wanted.steps = {3};
    // Notes which event the purchase is for. It comes before the purchase, because the current
    // name may have changed by the time the receipt is granted.
    Live::SetPendingPurchase("Event");
    if (GetParam() == Between::Nothing) {
        PaymentController::Buy(kSmallStep);
    } else {
        services().purchases->buy(kSmallStep, nullptr, nullptr);  // the game never hears the answer
    }
    Wait(0.5f);
    if (GetParam() == Between::OtherEvent) {
        // The receipt is granted while another event is the current one, yet step 3 must be found
        // under "Event" afterwards.
        Live::CurEventName() = "Another";
        PaymentController::GrantOpenReceipts();
    }
    if (GetParam() == Between::OlderSave) {  // which knows nothing of the visit
        Live::SetPendingPurchase("");
        Live::CurEventName() = "";
        PaymentController::GrantOpenReceipts();
    }
    if (GetParam() == Between::Kill) Restart();
    // After this restart the event no longer runs, as the check of IsActivated shows, but what was
    // paid for is still owed.
    if (GetParam() == Between::EndOfEvent) Restart(9);
    VisitMap();
    EXPECT_EQ(Live::IsActivated(), GetParam() != Between::EndOfEvent);
    // Held reads the steps of the current event, so the name must be set before the comparison.
    Live::CurEventName() = "Event";
    EXPECT_EQ(Held(), wanted);
    EXPECT_TRUE(Game().skins.isOwnedGunSkin("M1911_5"));
    // A receipt left open would be there for a later GrantOpenReceipts to find.
    EXPECT_TRUE(services().purchases->openReceipts().empty());
}
// A new value of Between must be listed here as well, or it is never run.
INSTANTIATE_TEST_SUITE_P(Store, BoughtStep,
                         testing::Values(Between::Nothing, Between::Kill, Between::EndOfEvent,
                                         Between::OtherEvent, Between::OlderSave));

TEST_F(LiveRecords, boughtTicketsGoToTheirWheel) {
    localStoreSheet() = [](const std::string&, std::function<void(bool)> answer) { answer(true); };
    RunWheelOfFortune();
    Live::SetPendingPurchase("Event");
    PaymentController::Buy("com.tessaline.elo.tickets.medium");
    Wait(0.5f);
    EXPECT_EQ(Live::CurData<EventLiveOpsWheelOfFortuneData>()->RemainTicket, 18);
}

TEST_F(LiveRecords, aWatchedStepIsPaidOnceItsEventIsLoaded) {
    RunSteps();
    // Step 1 is noted as the advert starts, and the restart cuts it off before its end is
    // reported.
    Live::OnStartWatchAds(1);
    Restart();
    Live::ReclaimWatchAds();  // by the message that greets the player
    VisitMap();
    Live::CurEventName() = "Event";
    EXPECT_EQ(Held().steps, (List<int>{1}));
    // Taken after the payment. Neither a further map visit nor a late end of the advert may change
    // it.
    const Held paid;
    VisitMap();
    Live::OnEndWatchAds();
    EXPECT_EQ(Held(), paid);
}

// --- The wheel's draw -------------------------------------------------------------------------------------

TEST_F(LiveRecords, theWheelDrawsWithTheChancesThatItShows) {
    RunWheelOfFortune();
    const auto wheel = Live::CurData<EventLiveOpsWheelOfFortuneData>();
    // Left: a common win (10), two uncommon ones (8 each), a rare one (6).
    wheel->SpinHistory = {1, 12, 4, 11, 3, 6, 1, 6, 3, 8};
    // SpinHistory is written directly here, so the rates have to be worked out anew by hand.
    Wheel::UpdateRewardRate();
    // A prize's chance is its weight over the weight of what is left: 10 + 2 * 8 + 6 = 32. Common
    // gets 10 / 32, or 31.25 percent, and the two uncommon prizes together get 50 percent.
    EXPECT_FLOAT_EQ(Wheel::RewardRate().at(Rarity::Common), 1000.0f / 32);
    EXPECT_FLOAT_EQ(Wheel::RewardRate().at(Rarity::Uncommon), 1600.0f / 32);
    EXPECT_FLOAT_EQ(Wheel::RewardRate().at(Rarity::Rare), 600.0f / 32);
    EXPECT_FLOAT_EQ(Wheel::RewardRate().at(Rarity::Legendary), 0);
    OrderedMap<int, int> won;
    constexpr int kDraws = 4000;
    for (int i = 0; i < kDraws; ++i) {
        // Drawing picks a slot without recording a win, so 4000 draws can be made from four
        // prizes.
        const int slot = Wheel::GetIDNextReward();
        won.set(slot, won.get(slot) + 1);
    }
    EXPECT_EQ(won.size(), 3);
    // With 4000 draws the standard deviation of a share is at most 0.008, so 0.03 leaves almost
    // four of them.
    EXPECT_NEAR(won.get(3) / double(kDraws), 10.0 / 32, 0.03);
    EXPECT_NEAR(won.get(2) / double(kDraws), 16.0 / 32, 0.03);
    EXPECT_NEAR(won.get(8) / double(kDraws), 6.0 / 32, 0.03);

    // Each slot is now at its capacity, 59 prizes in total, and the draw answers -1 for nothing
    // left.
    wheel->SpinHistory = {1, 12, 6, 12, 3, 6, 1, 6, 4, 8};
    Wheel::UpdateRewardRate();
    EXPECT_EQ(Wheel::GetIDNextReward(), -1);
}

}  // namespace

}  // namespace QProject
