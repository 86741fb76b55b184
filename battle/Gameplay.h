#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/math/Vector3.h"

namespace QProject {

/// The battle controller.
class Gameplay {
public:
    static constexpr int kRovivuModels = 71;  ///< zombie models, numbered from 1

    static void SetInstantiateNewGamePlay(bool /*value*/) { UNBUILT("Gameplay.SetInstantiateNewGamePlay"); }
    static void InitBattleData() { UNBUILT("Gameplay.InitBattleData"); }
    static void InitRovivuWaves() { UNBUILT("Gameplay.InitRovivuWaves"); }
    static void StartInitBattle() { UNBUILT("Gameplay.StartInitBattle"); }
    /// Zombies, their spawning and all players stand still.
    static void FreezeBattle() { UNBUILT("Gameplay.FreezeBattle"); }
    static void DestroySomeObject() { UNBUILT("Gameplay.DestroySomeObject"); }
    static int MaxRovivuSpawnInBattle(int /*model*/) {
        UNBUILT("Gameplay.MaxRovivuSpawnInBattle");
        return 0;
    }
    static Vector3 GetSpawnPosition(int /*index*/) {
        UNBUILT("Gameplay.GetSpawnPosition");
        return {};
    }
};

}  // namespace QProject
