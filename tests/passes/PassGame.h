#pragma once

#include "config/ConfigManager.h"
#include "engine/base/Date.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassSystem.h"
#include "net/commands/ServerCommands.h"
#include "tests/outside/Outside.h"

namespace QProject {

/// The game on its map, online, with a player for whom all passes run.
class PassGame : public Outside {
protected:
    static constexpr int kMissionsWon = 33;

    void SetUp() override {
        Start();
        Game().isShowFirstPlay = false;
        WinUpTo(kMissionsWon);
    }
    static void WinUpTo(int mission) {
        User().battleCompleted.Init({1, mission});
        User().HighestMissionWonId() = mission;
    }
    static std::int64_t Now() { return ServerConfigManager::Now().ticks(); }
    /// What the server tells of the raid pass, which began so many days ago.
    static QueryEventResponse RaidPassSince(double days, float length = 7, float pause = 3) {
        QueryEventResponse reply;
        reply.startTime = ServerConfigManager::Now().addDays(-days).write("yyyy/MM/dd HH:mm:ss");
        reply.durationDays = length;
        reply.intervalDays = pause;
        return reply;
    }
    static UserRaidPassData& Raid() { return PassSystem::RaidPassData(); }
};

}  // namespace QProject
