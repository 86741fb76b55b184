#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/session/Session.h"

namespace QProject {

struct BattleConfig;

/// The farm mode.
class FarmModeManager {
public:
    static constexpr float FARMMODE_ROVIVUHP_SCALE = 1;  ///< of the hit points by the suggested gun
    static float FARMMODE_REWARD_MULTIPLY() {            ///< of the battle's cash
        UNBUILT("FarmModeManager.FARMMODE_REWARD_MULTIPLY");
        return 1;
    }
    static void DoneMission(bool /*isWon*/) { UNBUILT("FarmModeManager.DoneMission"); }
    static void OnClickStartBattleByAds() { UNBUILT("FarmModeManager.OnClickStartBattleByAds"); }
    /// More or fewer battles for today: those for an ad, or the free ones.
    static void CheatAddLimitPerDay(int /*limit*/, bool /*adLimit*/) {
        UNBUILT("FarmModeManager.CheatAddLimitPerDay");
    }
    static List<std::string> GetSceneToDownload() {  ///< the bundles of its scenes and guns
        UNBUILT("FarmModeManager.GetSceneToDownload");
        return {};
    }
    static void SetPlayerStarted() { UNBUILT("FarmModeManager.SetPlayerStarted"); }
    static Shared<BattleConfig> GetCurBattleConfig() {  ///< of the level that the player has reached
        UNBUILT("FarmModeManager.GetCurBattleConfig");
        return {};
    }
    static bool& startCountDown() { return Running().hasStarted; }  ///< the battle's time runs
    static float& farmMode_CountDownTime() { return Running().secondsLeft; }

private:
    struct CountDown {
        bool hasStarted = false;
        float secondsLeft = 0;
    };
    static CountDown& Running() { return engine::sessionState<CountDown>(); }
};

}  // namespace QProject
