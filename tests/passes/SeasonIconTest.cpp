/*
 * Lets a season with two seconds left run out while its icon stands on the map, and checks that
 * ShowEnd is off before the end and on after it.
 */
#include "engine/object/SceneObject.h"
#include "flow/map/MapGreetings.h"
#include "meta/passes/TimedEvent.h"
#include "meta/passes/TimedEventIcon.h"
#include "meta/passes/TimedPasses.h"
#include "tests/passes/PassGame.h"

namespace QProject {

class SeasonIcon : public PassGame {};

TEST_F(SeasonIcon, announcesAnEndThatComesWhileThePlayerLooksAtTheMap) {
    constexpr EventID kSeason = EventID::BATTLEPASS_SEASONPASS;
    constexpr int kSecond = 60;  // in frames
    PassSystem::SeasonPassData().configName = "SeasonPassEarly";
    TimedEvent::Of(kSeason).BeginSeason();
    PassSystem::SetRemainTime(kSeason, 2 * Span::kPerSecond);
    TimedEvent::Of(kSeason).ShowIcon();
    MapGreetings::TakeOutsideEvent();  // this visit has had its greeting

    session->frames(kSecond);
    EXPECT_FALSE(PassSystem::Run(kSeason).ShowEnd);
    // Three seconds have passed in all by now, one more than the two that were set.
    session->frames(2 * kSecond);
    EXPECT_TRUE(PassSystem::Run(kSeason).ShowEnd);
}

}  // namespace QProject
