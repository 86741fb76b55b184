#pragma once

#include "core/Game.h"

namespace QProject {

/// A module to be exchanged.
struct PopupExchangeModuleData {
    int itemId = 0;
    int amount = 0;
};

}  // namespace QProject
