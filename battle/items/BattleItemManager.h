#pragma once

#include "core/definitions/BoostType.h"
#include "engine/base/Log.h"

namespace QProject {

/// The boosts and consumables of a battle.
class BattleItemManager {
public:
    // What the player has of them, in the store.
    static void LoadData() { UNBUILT("BattleItemManager.LoadData"); }
    static void SaveData() { UNBUILT("BattleItemManager.SaveData"); }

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
