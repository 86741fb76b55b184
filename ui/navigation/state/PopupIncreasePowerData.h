#pragma once

#include "core/Game.h"

namespace QProject {

/// A mission for which the player is too weak.
struct PopupIncreasePowerData {
    std::string Message;
    double PowerPlayer = 0;
    double PowerRequire = 0;
};

}  // namespace QProject
