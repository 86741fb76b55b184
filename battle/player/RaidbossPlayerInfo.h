#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"

namespace QProject {

/// A team-mate against a raid boss, as the server describes them.
struct RaidbossPlayerInfo {
    int mainGunId = 0, gundLv = 0;
    int subGunId = 0, subGundLv = 0;  ///< in the hands of their hologram
    int skinId = 0;
    int droneId = -1, droneLevel = 0;  ///< -1: they bring none
    int dead = 0;                      ///< how often they have died
    bool killBoss = false;             ///< theirs was the last shot

    void CalcDam(double /*damage*/, bool /*isBoss*/) { UNBUILT("RaidbossPlayerInfo.CalcDam"); }
    static Shared<RaidbossPlayerInfo> Of(int /*playerId*/) {
        UNBUILT("QSystem.raidbossPlayerInfos");
        return nullptr;
    }
};

}  // namespace QProject
