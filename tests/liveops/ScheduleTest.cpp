/*
 * Checks when live events begin and end, how a server's plan is filtered, and how the local
 * calendar and the event names are looked up. The schedule tests move the clock with Pass or the
 * player with ComeFar, and most then visit the map, where the list of running events is brought up
 * to date. The last two tests need no scene and call the lookups directly.
 */
#include "config/ConfigLoader.h"
#include "config/events/ConfigEventLiveOpsLocal.h"
#include "data/PlayerPrefs.h"
#include "engine/device/Device.h"
#include "meta/liveops/EventLiveOpsIconController.h"
#include "tests/liveops/LiveGame.h"
#include "tests/support/Allocations.h"

namespace QProject {

namespace {

using LiveSchedule = LiveGame;

constexpr const char* kEndlessBox = "Default_GachaBox_Gun_New_User_1";

TEST_F(LiveSchedule, theFirstEventsBeginWithTheThirtySecondMission) {
    // One mission short of the threshold, so the pair of visits pins the exact mission at which
    // events begin.
    ComeFar(kWon - 1);
    VisitMap();
    EXPECT_EQ(Live::CurMyState(), Live::MyState::CheckingEvent);
    EXPECT_FALSE(Live::EventIcon()->icon->isActive());

    ComeFar(kWon);
    VisitMap();
    EXPECT_TRUE(Live::IsActivated());
    EXPECT_TRUE(Live::EventIcon()->icon->isActive());
    EXPECT_EQ(NamesOf(Live::ListEventLiveOpsActivated()),
              (List<std::string>{"New_LuckyWheel_1", kEndlessBox}));
    for (const auto& event : Live::ListEventLiveOpsActivated()) {
        EXPECT_TRUE(Live::GetELOConfig(event->EventName)) << event->EventName;
        EXPECT_TRUE(Live::GetEventLiveOpsSingleData(event->EventName)) << event->EventName;
    }
    // The icon counts down to the wheel's end: the box has none.
    EXPECT_NEAR(double(Live::Remainingtime()), 7 * kDay, 10);
}

/// For a new player and later, when only the server plans.
TEST_F(LiveSchedule, somethingAlwaysRunsAndEachKindComesWithinFiveWeeks) {
    constexpr int kDays = 120, kStep = 3, kFiveWeeks = 35;
    constexpr int kKinds = 4;  // the box runs for ever
    OrderedMap<EventID, int> lastSeen;
    for (int day = 0; day < kDays; day += kStep) {
        VisitMap();
        SCOPED_TRACE(day);
        for (const auto& event : Live::ListEventLiveOpsActivated()) {
            // The endless box would hide a gap in the plan, so it doesn't count as something that
            // runs.
            if (event->EventName != kEndlessBox) lastSeen.set(event->EventLiveOpsType, day);
        }
        const auto seen = lastSeen.values();
        // The current day is among the values just when an event other than the box was seen on
        // this visit.
        EXPECT_TRUE(seen.contains(day)) << "nothing runs";
        // The days are sampled in steps of three. A kind last seen on day 30 still passes on day
        // 63, after 33 days, and fails on day 66, after 36.
        for (const auto& [kind, last] : lastSeen) EXPECT_LE(day - last, kFiveWeeks) << int(kind);
        // A kind that has never come has no entry, so the loop above can't miss it. The count
        // does, from day 36 on, the first sampled day past the limit.
        if (day >= kFiveWeeks) {
            EXPECT_EQ(lastSeen.size(), kKinds);
        }
        Pass(kStep);
    }
}

TEST_F(LiveSchedule, anEndedEventLeavesAtOnceAndItsSkinsBecomeExclusive) {
    Run(EventID::EVENT_LUCKY_WHEEL, "ELO_LuckyWheel_1.qvobj");
    using enum Live::LuckyWheelRewardState;
    EXPECT_EQ(Live::GetLuckyWheelRewardState("AK47_5"), CurLuckyWheel);
    EXPECT_EQ(Live::GetLuckyWheelRewardState("AK47_6"), NextLuckyWheel);
    // No map visit follows: the events have to notice the end by themselves as time goes by.
    Pass(6.5);
    EXPECT_FALSE(Live::IsActivated());
    EXPECT_TRUE(Live::ListEventLiveOpsActivated().empty());
    EXPECT_EQ(Live::GetLuckyWheelRewardState("AK47_5"), PassedLuckyWheel);
    EXPECT_FALSE(Live::EventIcon()->icon->isActive());
}

TEST_F(LiveSchedule, theServersEventsAreReadWithCare) {
    // The running session is dropped first, because the server's answer must be in place before
    // the next scene starts.
    session.reset();
    beforeScene = [] {
        // Two of the five events survive. The first has no name, the second excludes the running
        // version in a list parted by "|", and the fourth repeats the name "Wheel", which the
        // third already holds.
        StandIn::Install(Json::parse(R"({"events": [
            {"type": "EVENT_LUCKY_WHEEL", "name": "", "start": "2020/01/01 00:00:00", "end": "2100/01/01 00:00:00"},
            {"type": "EVENT_LUCKY_WHEEL", "name": "Old", "start": "2020/01/01 00:00:00", "end": "2100/01/01 00:00:00",
             "bundle": "ELO_LuckyWheel_2.qvobj", "excludeVersion": "0.1.0|)" +
                                     device().application().version + R"("},
            {"type": "EVENT_LUCKY_WHEEL", "name": "Wheel", "start": "2020/01/01 00:00:00", "end": "2100/01/01 00:00:00",
             "bundle": "ELO_LuckyWheel_2.qvobj"},
            {"type": "EVENT_WHEEL_OF_FORTUNE", "name": "Wheel", "start": "2020/01/01 00:00:00", "end": "2100/01/01 00:00:00",
             "bundle": "ELO_WheelOfFortune_1.qvobj"},
            {"type": "EVENT_EXCHANGE_SPIN", "name": "Spin", "start": "2020/01/01 00:00:00", "end": "2100/01/01 00:00:00",
             "bundle": "ELO_ExchangeSpin_1.qvobj|ELO_LuckyWheelIntro_2.qvobj"}]})"));
    };
    Start();
    ComeFar();
    // Without the local events, the list below can come from the server's plan alone.
    Live::SetHasLocalEvent(false);
    VisitMap();
    const Live::Events known = Live::ListEventLiveOpsActivated();
    EXPECT_EQ(NamesOf(known), (List<std::string>{"Wheel", "Spin"}));
    // The wheel's bundle names no intro, so it gets the general one. The spin's bundle has a
    // second part after "|", which becomes its intro.
    EXPECT_EQ(known[0]->BundleIntro, "ELO_LuckyWheelIntro_General.qvobj");
    EXPECT_EQ(known[1]->BundleIntro, "ELO_LuckyWheelIntro_2.qvobj");
}

TEST_F(LiveSchedule, anIdleMapWritesNothingAndCostsNothing) {
    // The waits before and after the visit let loading and first-time work finish, so that they
    // don't count as the cost of an idle map.
    Wait(3);
    VisitMap();
    Wait(10);
    const Handle<Live> events = Live::Instance();
    const std::string stored = PlayerPrefs::GetString("ELO_Data");
    // The handle and the copy of the stored text are made before the counter is read, since making
    // them could allocate. For the same reason the record is read again only after the count is
    // compared.
    const long before = allocations();
    for (int i = 0; i < 100; ++i) events->frame();
    EXPECT_EQ(allocations(), before);
    EXPECT_EQ(PlayerPrefs::GetString("ELO_Data"), stored);
}

TEST(LiveEventNames, followFromTheBundle) {
    const struct {
        const char* bundle;
        int text;
    } cases[] = {{"ELO_LuckyWheel_1.qvobj", 102605},     {"ELO_LuckyWheel_5.qvobj", 102609},
                 {"ELO_LuckyWheel_6.qvobj", 102615},     {"ELO_LuckyWheel_18.qvobj", 102627},
                 {"ELO_LuckyWheel_19.qvobj", 102483},    {"ELO_StepUpPurchase_7.qvobj", 102521},
                 {"ELO_WheelOfFortune_2.qvobj", 102395}, {"ELO_ExchangeSpin_1.qvobj", 102648}};
    for (const auto& one : cases)
        EXPECT_EQ(EventLiveOpsController::GetEventNameDesc(one.bundle), one.text) << one.bundle;
}

TEST(LiveEventCalendar, findsTheRowOfADay) {
    constexpr EventID kWheel = EventID::EVENT_LUCKY_WHEEL, kSteps = EventID::EVENT_STEP_UP_PURCHASE;
    Session session;
    ConfigEventLiveOpsLocal calendar;
    // B stands before A although it starts later, and its type is in lower case. First and final
    // must therefore go by the days and not by the order of rows, and types must be read without
    // regard to case.
    calendar.LoadFromString(
        "EventName\tEventNameDes\tstrEventType\tDaysStart\tDaysEnd\tBundleTemplate\tBundleIntro\tstrReplaceSk"
        "in\n"
        "B\t1\tevent_lucky_wheel\t7\t14\tb\ti\t\n"
        "A\t1\tEVENT_LUCKY_WHEEL\t0\t7\tb\ti\tAK47_1|P90_2\n"
        "S\t1\tEVENT_STEP_UP_PURCHASE\t2\t3.5\tb\ti\t\n");
    EXPECT_EQ(calendar.GetEventIDs(), (List<EventID>{kWheel, kSteps}));
    EXPECT_EQ(calendar.GetConfigFirstEvent(kWheel)->EventName, "A");
    EXPECT_EQ(calendar.GetConfigFinalEvent(kWheel)->EventName, "B");
    // Day 7.1 lies within B's span of 7 to 14, while day 7 is the end of A and the start of B and
    // finds neither.
    EXPECT_EQ(calendar.GetConfigCurEvent(kWheel, 7.1)->EventName, "B");
    EXPECT_FALSE(calendar.GetConfigCurEvent(kWheel, 7));  // neither of the bounds belongs to it
    EXPECT_FALSE(calendar.GetConfigCurEvent(kSteps, 1));
    const auto first = calendar.GetConfigByEventName("A");
    // S begins on day 2, between the two, but is passed over because the next event has to be of
    // the same kind.
    EXPECT_EQ(calendar.GetConfigNextEvent(*first)->EventName, "B");
    EXPECT_EQ(first->RewardSkins, (List<std::string>{"AK47_1", "P90_2"}));
    // An empty column gives an empty list, not a list with one empty name.
    EXPECT_TRUE(calendar.GetConfigByEventName("B")->RewardSkins.empty());
}

}  // namespace

}  // namespace QProject
