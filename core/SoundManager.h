/*
 * Static entry points for the game's sounds, callable without an instance and holding no state;
 * each body does nothing but pass its own qualified name to UNBUILT.
 */
#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// Plays the game's sounds.
class SoundManager {
public:
    static void InitAllResource() { UNBUILT("SoundManager.InitAllResource"); }
    static void PauseSoundBack() { UNBUILT("SoundManager.PauseSoundBack"); }
    static void PauseAllRovivuMoveSound() { UNBUILT("SoundManager.PauseAllRovivuMoveSound"); }
    static void PauseAllToxicSound() { UNBUILT("SoundManager.PauseAllToxicSound"); }
    static void DelaySetEnableSoundBG() { UNBUILT("SoundManager.DelaySetEnableSoundBG"); }
};

}  // namespace QProject
