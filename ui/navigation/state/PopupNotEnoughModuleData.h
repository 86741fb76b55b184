#pragma once

#include "core/Game.h"

namespace QProject {

/// A module for which fragments are missing.
struct PopupNotEnoughModuleData {
    int itemId = 0;
    int needMoreFragment = 0;
};

}  // namespace QProject
