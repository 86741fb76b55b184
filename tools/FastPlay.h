#pragma once

#include "engine/session/Session.h"

namespace QProject {

/// Switches of the developer console that other parts ask for.
class FastPlay {
public:
    /// Tables come from the shipped files only, whatever bundles hold.
    static bool& localConfig() { return engine::sessionState<Switches>().localConfig; }

    static int& misID() { return engine::sessionState<Switches>().misID; }  ///< battle to play; 0: no choice

    // In developer mode only: how skills of skins come, and shots without thickness.
    static bool& IsCheatSkin() { return engine::sessionState<Switches>().cheatSkin; }
    static float& CheatSkinPercent() { return engine::sessionState<Switches>().cheatSkinPercent; }
    static bool& IsCheatSkillDelay() { return engine::sessionState<Switches>().cheatSkillDelay; }
    static float& CheatSkillDelay() { return engine::sessionState<Switches>().skillDelay; }
    static bool& IsCheatRaycast() { return engine::sessionState<Switches>().cheatRaycast; }
    static bool& UnhideSkin() { return engine::sessionState<Switches>().unhideSkin; }  ///< in the gun shop

private:
    struct Switches {
        bool unhideSkin = false;
        bool localConfig = false;
        int misID = 0;
        bool cheatSkin = false;
        float cheatSkinPercent = 100;
        bool cheatSkillDelay = false;
        float skillDelay = 2;
        bool cheatRaycast = false;
    };
};

}  // namespace QProject
