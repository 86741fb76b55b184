#pragma once

#include "config/ConfigManager.h"
#include "engine/base/Date.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassSystem.h"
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
};

}  // namespace QProject
