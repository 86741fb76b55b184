#pragma once

#include "core/Game.h"

namespace QProject {

struct InfoArmor;

/// What the player takes into the next battle. The maps are the player's own.
struct BattlePreparationData {
    OrderedMap<int, int>* equipedItems = nullptr;
    OrderedMap<int, int>* inventoryBoostItem = nullptr;
    OrderedMap<int, InfoArmor>* armor = nullptr;
    int curArmor = 0;
    int curHandSkin = 0;
    int equippedDrone = 0;
};

}  // namespace QProject
