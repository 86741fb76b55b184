#include "battle/items/BattleItemManager.h"

#include <algorithm>

#include "core/system/QSystem.h"
#include "data/save/SavedValues.h"

namespace QProject {

void BattleItemManager::SaveData() {
    constexpr std::string_view kKeys[] = {"boostTime",
                                          "boostItems",
                                          "consumableItems",
                                          "unlockedBoostItems",
                                          "angerTriggerLossCount",
                                          "unlockedConsumableItems"};
    for (const SavedValue& value : SavedValues()) {
        if (std::ranges::find(kKeys, value.key) != std::end(kKeys)) {
            value.write(value.key, *QSystem::instance());
        }
    }
}

}  // namespace QProject
