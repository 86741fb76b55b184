#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"

namespace QProject {

class PlayerController;
class RovivuBase;

/// The raid boss that several players fight.
class RaidBossController {
public:
    static int PlayerCount() {
        UNBUILT("RaidBossController.PlayerCount");
        return 1;
    }
    static double GetHPBossRaidBossMode() {
        UNBUILT("RaidBossController.GetHPBossRaidBossMode");
        return 100;
    }
    static double GetRovivuRaidBossHP(int /*zombieId*/, int /*wave*/) {
        UNBUILT("RaidBossController.GetRovivuRaidBossHP");
        return 100;
    }
    /// Notes the player's death; answers the seconds until it comes back.
    static float CountDeath(const Handle<PlayerController>& /*player*/) {
        UNBUILT("RaidbossPlayerInfo.dead");
        return 5;
    }
    static double GetGrenadeRaidBossDmg() {
        UNBUILT("RaidBossController.GetGrenadeRaidBossDmg");
        return 0;
    }
    /// Points for a zombie that the player killed.
    static void CalKill(const Handle<PlayerController>& /*player*/, const Handle<RovivuBase>& /*zombie*/) {
        UNBUILT("RaidbossPlayerInfo.CalKill");
    }
    static void Surrender() { UNBUILT("RaidBossController.Surrender"); }
    static void Update() { UNBUILT("RaidBossController.Update"); }
};

}  // namespace QProject
