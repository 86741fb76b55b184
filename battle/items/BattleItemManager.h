#pragma once

#include "core/definitions/BoostType.h"
#include "engine/base/Log.h"

namespace QProject {

/// The boosts and consumables of a battle.
class BattleItemManager {
public:
    static bool IsBoostActive(BoostType /*type*/) {
        UNBUILT("BattleItemManager.IsBoostActive");
        return false;
    }
    static void ResetPierceCount() { UNBUILT("BattleItemManager.ResetPierceCount"); }
};

}  // namespace QProject
