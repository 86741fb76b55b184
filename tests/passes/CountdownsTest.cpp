/*
 * Tests two promises about things that run out: their countdowns go on while the game is away, and
 * a player who pays just after the end either gets the goods or loses nothing. Both parts are
 * driven by tables whose rows hold functions to begin an offer, to read the ticks left and, in the
 * second part, to buy and to check ownership. The first part begins all its rows together in one
 * game and compares readings before and after an absence. The second runs each row as a test of
 * its own and moves the clock by exactly the time that was left.
 */
#include <numeric>

#include "battle/items/BattleItemManager.h"
#include "core/definitions/BoostType.h"
#include "core/definitions/PriceType.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/services/Purchases.h"
#include "engine/time/TimeAway.h"
#include "meta/events/fortune/GoldenFortuneManager.h"
#include "meta/events/fortune/GoldenFortuneView.h"
#include "meta/liveops/exchange/ELOExchangeSpinController.h"
#include "meta/liveops/exchange/ELO_ExchangeSpinView.h"
#include "meta/liveops/wheels/ELO_LuckyWheelView.h"
#include "meta/offers/BasicPacksPromotionSystem.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/passes/SeasonEnd.h"
#include "meta/passes/TimedEvent.h"
#include "meta/shop/PaymentController.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "net/commands/ServerCommands.h"
#include "tests/liveops/LiveGame.h"
#include "tests/passes/PassGame.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"

namespace {

using namespace QProject;

/// What the player sees running out, and how much is left of it, in ticks.
struct Countdown {
    // Also the key under which the earlier reading is kept, so no two rows may share a name.
    const char* name;
    std::function<void()> begin;
    std::function<std::int64_t()> left;
};

// The event is captured by value because both functions outlive this call. The flag is set by hand
// to mark the event's data as checked, since no reply is fetched for these seasons.
Countdown Season(const char* name, EventID event) {
    const auto begin = [event] {
        PassSystem::Run(event).done_CheckDataEvent = true;
        TimedEvent::Of(event).BeginSeason();
    };
    return {name, begin, [event] { return PassSystem::RemainTime(event); }};
}

// The raid pass is begun through a reply like the server's: started yesterday and lasting 7 days,
// it has 6 days left, far more than the test takes away.
void BeginRaidPass() {
    QueryEventResponse reply;
    reply.startTime = ServerConfigManager::Now().addDays(-1).write("yyyy/MM/dd HH:mm:ss");
    reply.durationDays = 7;
    PassSystem::RaidPassData().CheckDataEvent(reply);
}

/// On a day on which the festival and a live event run.
class Countdowns : public PassGame {
protected:
    // The date is set in the constructor so that it stands before SetUp() runs.
    Countdowns() { profile.startDate = Date(2026, 1, 8, 9, 0, 0); }

    void BeginLiveEvents() {
        constexpr int kSeconds = 60;
        EventLiveOpsController::FetchEvent();
        // The fetch finishes over later frames, so the loop gives it up to 60 seconds and leaves
        // as soon as the check is over.
        for (int i = 0; i < kSeconds && EventLiveOpsController::IsChecking(); ++i) Wait(1);
    }

    // Replaced when the golden fortune row begins. The row captures the fixture and not the data,
    // so it reads the new value.
    GoldenFortuneData fortune;
    const List<Countdown> all = {
        Season("season pass", EventID::BATTLEPASS_SEASONPASS),
        Season("head-shot master", EventID::BATTLEPASS_HEADSHOT_MASTER),
        Season("bullet rush", EventID::BULLET_RUSH),
        Season("survival cup", EventID::SURVIVAL_CUP),
        Season("ultimate streak", EventID::ULTIMATE_STREAK),
        {"raid pass", BeginRaidPass, PassSystem::RemainTime_RaidPass},
        {"golden fortune", [this] { fortune = GoldenFortuneData(1, 3000, 60, kMissionsWon); },
         [this] { return fortune.RemainingTimeInTick(); }},
        {"packs of cash", [] { BasicPacksPromotionSystem::CheckActivePack(PriceType::PriceTypeGame); },
         [] { return BasicPacksPromotionSystem::RemainingTime(PriceType::PriceTypeGame); }},
        {"free boost", [] { BattleItemManager::UpdateBoostTime(BoostType::Toxic, 20 * 3600); },
         [] { return BattleItemManager::GetBoostTimeInTick(BoostType::Toxic); }},
        {"festival", [] {},
         [] { return EventShortTimeController::Instance()->Remainingtime * Span::kPerSecond; }},
        {"live events", [this] { BeginLiveEvents(); },
         [] { return EventLiveOpsController::Remainingtime() * Span::kPerSecond; }},
    };
};

// Time is taken away twice, and each time more than 6 hours must be left beforehand, so a row
// needs over 12 hours to begin with. The free boost has 20: about 14 remain after the first
// absence.
TEST_F(Countdowns, goOnWhileTheGameIsMinimisedOrTheMachineSleeps) {
    constexpr std::int64_t kAway = 6 * Span::kPerHour, kFewSeconds = 5 * Span::kPerSecond;
    for (const Countdown& countdown : all) countdown.begin();
    Wait(1);
    // The two ways differ in what the game is told. Minimising is framed by pause calls, while a
    // sleeping machine gives no notice and the game has to find the gap by itself.
    for (const bool isMinimised : {true, false}) {
        std::map<std::string, std::int64_t> before;
        for (const Countdown& countdown : all) {
            // Read anew for each way, because the first absence has already used up six hours.
            before[countdown.name] = countdown.left();
            EXPECT_GT(countdown.left(), kAway) << countdown.name;
        }
        if (isMinimised) Game().applicationPaused(true);
        // The absence is added directly to the engine's own tally, in ticks. In the minimised case
        // this has to happen between the two pause calls.
        sessionState<TimeAway>().ticks += kAway;
        if (isMinimised) Game().applicationPaused(false);
        Wait(2);
        for (const Countdown& countdown : all) {
            const std::int64_t passed = before[countdown.name] - countdown.left();
            // The tolerance covers the two seconds waited and countdowns kept in whole seconds. It
            // is still narrow enough to catch an absence that was ignored, giving 2 seconds, or
            // counted twice, giving 12 hours.
            EXPECT_NEAR(double(passed), double(kAway), double(kFewSeconds))
                << countdown.name << (isMinimised ? ", minimised" : ", asleep");
        }
    }
}

// After a restart a purchase can be granted before the season's time has been worked out. It must
// not be taken for one made after the end, which would count for the next season as well.
TEST_F(Countdowns, aSeasonPassThatIsGrantedAfterARestartCountsForItsOwnSeasonAlone) {
    constexpr EventID kPass = EventID::BATTLEPASS_SEASONPASS;
    Season("season pass", kPass).begin();
    PassSystem::Run(kPass).done_CheckDataEvent = false;  // the event's time isn't reckoned yet
    PassSystem::RecalculateRemainingTime(kPass);
    PassSystem::BuyPass(PassPremiumType::Premium, kPass);
    EXPECT_FALSE(PassSystem::SeasonPassData().isBoughtForNextSeason);
}

// --- What is sold until the end ---------------------------------------------------------------------------

class LateBuyer;

/// Something that the player pays for right after the end of what sells it.
struct LateBuy {
    // Becomes part of the test's name, so it must be unique and hold only letters, digits and
    // underscores.
    std::string name;
    // A plain function pointer, so the lambdas in the table can't capture anything and get the
    // game as an argument.
    void (*begin)(LateBuyer& game);
    std::function<std::int64_t()> left;  ///< ticks
    void (*buy)(LateBuyer& game);
    // Must be false right after the end, or the later check would prove nothing.
    std::function<bool()> has;
};

// GoogleTest finds this by its name and uses it to print a row. Without it the parameter would
// appear as raw bytes.
void PrintTo(const LateBuy& row, std::ostream* out) {
    *out << row.name;
}

// The helpers are public because the functions that fill the table stand outside the class.
class LateBuyer : public LiveGame, public testing::WithParamInterface<LateBuy> {
public:
    using LiveGame::Run;

    // The second of waiting lets the view come up before a row reaches for its instance.
    void Open(std::string_view screen) {
        GUIManager::ShowView(screen);
        Wait(1);
    }
    // The pending purchase is noted under the current event before the payment starts, so the note
    // is there when the payment is answered.
    static void Buy(const std::string& sku) {
        Live::SetPendingPurchase(Live::CurEventName());
        PaymentController::Buy(sku);
    }

protected:
    void SetUp() override {
        LiveGame::SetUp();
        // The store's sheet answers yes at once, so a purchase goes through without anyone
        // pressing a button.
        localStoreSheet() = [](const std::string&, std::function<void(bool)> answer) { answer(true); };
        User().payMoney = 1000;
    }
};

TEST_P(LateBuyer, hasWhatHePaidForAtTheNextVisit) {
    const LateBuy& row = GetParam();
    row.begin(*this);
    // Moves exactly to the end, and the wait after it gives the game time to notice.
    StandIn::MoveClock(Span(row.left()));
    Wait(2);
    ASSERT_FALSE(row.has());
    row.buy(*this);
    Wait(1);
    VisitMap();
    // Only the rows that began a season pass have a start time, so the others skip this step.
    if (PassSystem::SeasonPassData().startTimeInTick > 0)
        SeasonEnd::Settle(EventID::BATTLEPASS_SEASONPASS);  // by the popup that greets him
    // Payment shows either in the 1000 set at the start having shrunk or in a counted store
    // purchase. A sale that is refused after the end passes too, as long as nothing was taken.
    const bool isPaid = User().payMoney < 1000 || User().purchasedCount > 0;
    EXPECT_EQ(row.has(), isPaid);
    // A receipt left open would mean that a purchase was paid for but never finished.
    EXPECT_TRUE(services().purchases->openReceipts().empty());
}

constexpr int kSkinTier = 10;

// The season and the tier are set before the claimed rewards are cleared and the skin reward is
// set up, and the season itself begins last. The tier reached is also the number passed on for
// clearing.
void BeginSeasonPass(LateBuyer&) {
    UserSeasonPassData& season = PassSystem::SeasonPassData();
    season.configName = "SeasonPassEarly";
    season.seasonId = 1;
    season.passTier = kSkinTier;
    season.ClearClaimedRewards(kSkinTier);
    season.InitSkinReward();
    Tables().Empty("_configSeasonPass");
    TimedEvent::Of(EventID::BATTLEPASS_SEASONPASS).BeginSeason();
}

void BeginLuckyWheel(LateBuyer& game) {
    game.Run(EventID::EVENT_LUCKY_WHEEL, "ELO_LuckyWheel_1.qvobj");
    // With this set, a click on the spin button spins at once instead of asking first.
    EventLiveOpsController::GetCurEventLiveOpsSingleData()->IsRemind = true;
    game.Open(ELO_LuckyWheelView::kShell);
}

void BeginExchangeSpin(LateBuyer& game) {
    game.Run(EventID::EVENT_EXCHANGE_SPIN, "ELO_ExchangeSpin_1.qvobj");
    game.Open(ELO_ExchangeSpinView::kScreen);
}

void BeginGoldenFortune(LateBuyer& game) {
    constexpr int kMinutes = 60;
    GoldenFortuneManager::SetCurrentData({1, kMinutes, kMinutes, 32});
    GoldenFortuneManager::CurrentData().IsRemind = true;
    game.Open(GoldenFortuneView::kShell);
}

// Both times are in seconds and are turned into ticks. The result is negative after the end, and
// an event must be running for there to be a record.
std::int64_t LiveEventLeft() {
    const auto event = EventLiveOpsController::GetCurConfigEventLiveOpsRecord();
    return (event->EventEndTimeStamp - RealTimeController::Instance()->RealTimestampSec()) * Span::kPerSecond;
}

/// Its crystals buy something only until the end.
bool HasCrystalsOfUse() {
    // Once the event is over this is false whatever the count says, so the exchange rows pass only
    // if the late spin cost nothing.
    return LiveEventLeft() > 0 && ELOExchangeSpinController::Data()->SpinCount > 0;
}

// Keeps only the pointer, so the key must outlive the returned function, as a string literal does.
std::function<bool()> HasSkin(const char* key) {
    return [key] { return QSystem::instance()->skins.isOwnedGunSkin(key); };
}

// Adds up all the entries of the history. The tickets row never presses a spin button, so the 18
// it expects must be credited for the bought tickets by the next visit.
int SpinsOfFortune() {
    const auto wheel = EventLiveOpsController::CurData<EventLiveOpsWheelOfFortuneData>();
    return std::accumulate(wheel->SpinHistory.begin(), wheel->SpinHistory.end(), 0);
}

// The rows are built before main() runs, when there is no game yet. That is why they hold
// functions to call later and no values read from the game.
const LateBuy kLateBuys[] = {
    {"SeasonPass", BeginSeasonPass, PassSystem::RemainTime_SeasonPass,
     [](LateBuyer&) { LateBuyer::Buy("com.tessaline.event.seasonpass"); },
     [] { return PassSystem::SeasonPassData().HasPass() && HasSkin("M1911_8")(); }},  // and the next one
    {"SkinsOfTheSeason", BeginSeasonPass, PassSystem::RemainTime_SeasonPass,
     [](LateBuyer&) { LateBuyer::Buy(std::string(PromotionSystem::SEASON_PASS_SKIN_PACK)); },
     HasSkin("MP5_6")},
    {"GoldenFortune", BeginGoldenFortune,
     [] { return GoldenFortuneManager::CurrentData().RemainingTimeInTick(); },
     [](LateBuyer&) { GoldenFortuneView::Instance()->OnSpinClick(); },
     [] { return !GoldenFortuneManager::CurrentData().ListIDCollected.empty(); }},
    {"LuckyWheel", BeginLuckyWheel, LiveEventLeft,
     [](LateBuyer&) { ELO_LuckyWheelView::Instance()->OnSpinClick(); },
     [] { return !EventLiveOpsController::CurData<EventLiveOpsLuckyWheelData>()->ListIDCollected.empty(); }},
    {"ExchangeSpin",
     [](LateBuyer& game) {
         BeginExchangeSpin(game);
         ELOExchangeSpinController::Data()->IsRemind = true;
     },
     LiveEventLeft, [](LateBuyer&) { world().first<ELO_ExchangeSpinView>()->OnClickSpin(); },
     HasCrystalsOfUse},
    {"ExchangeSpinThatWasAskedFor",
     [](LateBuyer& game) {
         // IsRemind isn't set here, so the click before the end only brings up the question. The
         // player says yes after the end, which tests an answer that comes too late.
         BeginExchangeSpin(game);
         world().first<ELO_ExchangeSpinView>()->OnClickSpin();
     },
     LiveEventLeft, [](LateBuyer&) { QMessageBox::instance()->OnBtnYes(); }, HasCrystalsOfUse},
    {"Step", [](LateBuyer& game) { game.Run(EventID::EVENT_STEP_UP_PURCHASE, "ELO_StepUpPurchase_1.qvobj"); },
     LiveEventLeft, [](LateBuyer&) { LateBuyer::Buy("com.tessaline.elo.stepup1.small"); },
     HasSkin("M1911_5")},
    {"TicketsOfFortune",
     [](LateBuyer& game) { game.Run(EventID::EVENT_WHEEL_OF_FORTUNE, "ELO_WheelOfFortune_1.qvobj"); },
     LiveEventLeft, [](LateBuyer&) { LateBuyer::Buy("com.tessaline.elo.tickets.medium"); },
     [] { return SpinsOfFortune() == 18; }},
};
// The suite has no prefix, and the rows are named by their own names instead of by index, so a
// failure tells at once which offer it concerns.
INSTANTIATE_TEST_SUITE_P(, LateBuyer, testing::ValuesIn(kLateBuys),
                         [](const auto& row) { return row.param.name; });

}  // namespace
