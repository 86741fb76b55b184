#pragma once

#include "core/Game.h"

namespace QProject {

struct ItemConfig;

/// The guns carried, one of which another shall replace.
struct PopupEquippedData {
    List<Shared<ItemConfig>> ItemConfigs;  ///< none for an item that is no gun
    int ItemIdToChange = 0;
};

}  // namespace QProject
