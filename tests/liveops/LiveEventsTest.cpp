/*
 * Checks which events a player gets who has won 32 missions, straight from the fixture's start and
 * without Run.
 */
#include "tests/liveops/LiveGame.h"

namespace QProject {

namespace {

List<std::string> NamesOf(const EventLiveOpsController::Events& events) {
    List<std::string> names;
    for (const auto& event : events) names.add(event->EventName);
    return names;
}

TEST_F(LiveGame, theFirstEventsBeginWithTheThirtySecondMission) {
    EXPECT_TRUE(Live::IsActivated());
    // The order counts too, as whole lists are compared.
    EXPECT_EQ(NamesOf(Live::ListEventLiveOpsActivated()),
              (List<std::string>{"New_LuckyWheel_1", "Default_GachaBox_Gun_New_User_1"}));
    // An active event is of use only with both its configuration and its stored progress, so each
    // is looked up by name.
    for (const auto& event : Live::ListEventLiveOpsActivated()) {
        EXPECT_TRUE(Live::GetELOConfig(event->EventName)) << event->EventName;
        EXPECT_TRUE(Live::GetEventLiveOpsSingleData(event->EventName)) << event->EventName;
    }
}

}  // namespace

}  // namespace QProject
