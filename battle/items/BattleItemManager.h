#pragma once

#include "core/definitions/BoostType.h"
#include "engine/base/Log.h"

namespace QProject {

/// The boosts and consumables of a battle.
class BattleItemManager {
public:
    /// Stores at once what the player has of them. A complete save does it too, and the load reads it.
    static void SaveData();

    static bool IsBoostActive(BoostType /*type*/) {
        UNBUILT("BattleItemManager.IsBoostActive");
        return false;
    }
    /// Part of the damage that comes on top after lost battles.
    static float GetAngerBoostPowerBuff() {
        UNBUILT("BattleItemManager.GetAngerBoostPowerBuff");
        return 0;
    }
    static void ClearActiveBoostsUI() { UNBUILT("BattleItemManager.ClearActiveBoostsUI"); }
    static void ResetPierceCount() { UNBUILT("BattleItemManager.ResetPierceCount"); }
};

}  // namespace QProject
