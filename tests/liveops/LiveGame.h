#pragma once

#include "config/events/LiveOpsTables.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "meta/cards/CardSystemController.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/liveops/LiveOpsConfig.h"
#include "net/standin/StandIn.h"
#include "tests/outside/Outside.h"

namespace QProject {

/// The game on its map, with live events open to the player.
class LiveGame : public Outside {
protected:
    using Live = EventLiveOpsController;

    void SetUp() override {
        Start();
        MeetEvents();
    }
    /// As for a player who has won so many missions, and comes to the map.
    void MeetEvents(int won = 32) {
        User().battleCompleted.Init({1, won});
        User().HighestMissionWonId() = won;
        Live::FetchEvent();
        Wait(4);
    }
    void Pass(double days) {
        StandIn::MoveClock(Span::fromDays(days));
        Wait(4);
    }
};

}  // namespace QProject
