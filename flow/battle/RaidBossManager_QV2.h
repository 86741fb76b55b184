#pragma once

#include <optional>

#include "config/raidboss/ConfigRaidboss.h"
#include "core/Game.h"
#include "core/definitions/GameState.h"
#include "engine/base/Event.h"
#include "engine/base/Log.h"
#include "engine/session/Session.h"

namespace QProject {

class RovivuBase;

/// The raid-boss mode.
class RaidBossManager_QV2 {
public:
    static int bossMilestone_inBattle() {  ///< that the boss has reached in this battle
        UNBUILT("RaidBossManager_QV2.bossMilestone_inBattle");
        return 0;
    }
    static int GetMileStoneCurrentBoss() {
        UNBUILT("RaidBossManager_QV2.GetMileStoneCurrentBoss");
        return 0;
    }
    static Shared<ConfigRewardScaleRaidBossRecord> GetRaidBossRewardScale() {
        UNBUILT("RaidBossManager_QV2.GetRaidBossRewardScale");
        return Shared<ConfigRewardScaleRaidBossRecord>::make();
    }
    /// The boss has taken all the damage that this step asks for. Told to its bar, which begins anew.
    static Event<>& action_ResetBossHP() { return engine::sessionState<Milestone>().reached; }
    static void SetUpMileStone(double /*damage*/, const Handle<RovivuBase>& /*boss*/) {
        UNBUILT("RaidBossManager_QV2.SetUpMileStone");
    }
    static double damage_PerMilestone() {  ///< so far
        UNBUILT("RaidBossManager_QV2.damage_PerMilestone");
        return 0;
    }
    static double current_Damage_MileStone() {  ///< that is asked for
        UNBUILT("RaidBossManager_QV2.current_Damage_MileStone");
        return 0;
    }
    static int CalculateCashReward() {
        UNBUILT("RaidBossManager_QV2.CalculateCashReward");
        return 0;
    }
    static void SaveHighestDamage() { UNBUILT("RaidBossManager_QV2.SaveHighestDamage"); }  ///< of this battle
    static void CountDamage(double /*damage*/) {
        UNBUILT("RaidBossManager_QV2.CountDamage");
    }  ///< to the boss
    static void OnShowPopUpSweep() { UNBUILT("RaidBossManager_QV2.OnShowPopUpSweep"); }
    static void IncreaseRaidPassEXP() { UNBUILT("RaidBossManager_QV2.IncreaseRaidPassEXP"); }
    static List<std::string> GetListBundleNames() {  ///< that the mode needs
        UNBUILT("RaidBossManager_QV2.GetListBundleNames");
        return {};
    }
    static std::optional<SceneID> CurrentScene() {
        UNBUILT("RaidBossManager_QV2.CurrentScene");
        return {};
    }
    static bool CanCheckNextPhaseBoss() {
        UNBUILT("RaidBossManager_QV2.CanCheckNextPhaseBoss");
        return false;
    }
    static float RaidbossRatio() {  ///< share of the battle's time that is left
        UNBUILT("RaidBossManager_QV2.RaidbossRatio");
        return 1;
    }
    static bool& startCountDown() { return Running().hasStarted; }  ///< the battle's time runs
    static float& raidBoss_TimeCountDown() { return Running().secondsLeft; }

private:
    struct Milestone {
        Event<> reached;
    };
    struct CountDown {
        bool hasStarted = false;
        float secondsLeft = 0;
    };
    static CountDown& Running() { return engine::sessionState<CountDown>(); }
};

}  // namespace QProject
