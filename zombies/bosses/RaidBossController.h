#pragma once

#include <optional>

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/math/Vector3.h"

namespace QProject {

class PlayerController;
class RovivuBase;
class RovivuEquipment;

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
    /// The same for equipment that the player destroyed.
    static void CalKill(const Handle<PlayerController>& /*player*/, const Handle<RovivuEquipment>& /*worn*/) {
        UNBUILT("RaidbossPlayerInfo.CalKill");
    }
    /// Where the boss lands; none without a raid.
    static std::optional<Vector3> appearPosEnd() {
        UNBUILT("RaidBossController.appearPosEnd");
        return {};
    }
    static void SetupPlayers() { UNBUILT("RaidBossController.SetupPlayers"); }
    static void StartCountTime() { UNBUILT("RaidBossController.StartCountTime"); }  ///< of the fight
    /// The device was locked, and the raid went on without the player.
    static bool isDisconnectedDueToLock() {
        UNBUILT("RaidBossController.isDisconnectedDueToLock");
        return false;
    }
    static void Surrender() { UNBUILT("RaidBossController.Surrender"); }
    static void Update() { UNBUILT("RaidBossController.Update"); }
};

}  // namespace QProject
