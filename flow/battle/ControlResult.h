#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/session/Session.h"

namespace QProject {

/// The result of a battle.
class ControlResult {
public:
    static int& rovivuKilled() { return sessionState<Kills>().rovivuKilled; }  ///< in this battle
    static int& headshotCount() { return sessionState<Hits>().heads; }
    static int& headShotContinuously() { return sessionState<Hits>().headsInARow; }
    static int& hitBulletCount() { return sessionState<Hits>().bullets; }
    static int& shotCount() { return sessionState<Shots>().count; }
    static int& shotBulletCount() { return sessionState<Shots>().bullets; }
    static float& timedealdamage() { return sessionState<Shots>().seconds; }  ///< of steady fire
    /// Shots of the main player, by gun.
    static OrderedMap<int, int>& dicBulShtCo() { return sessionState<Shots>().byGun; }
    static int& changeGunCount() { return sessionState<Shots>().gunChanges; }
    static void OnClickSpeedUp() { UNBUILT("ControlResult.OnClickSpeedUp"); }  ///< no waiting for the result
    static void ClearBulletShots() { UNBUILT("ControlResult.ClearBulletShots"); }

private:
    struct Kills {
        int rovivuKilled = 0;
    };
    struct Hits {
        int heads = 0, headsInARow = 0, bullets = 0;
    };
    struct Shots {
        OrderedMap<int, int> byGun;
        int count = 0, bullets = 0;
        float seconds = 0;
        int gunChanges = 0;
    };
};

}  // namespace QProject
