#pragma once

#include "core/Game.h"

namespace QProject {

/// A gun that can be had now.
struct PopupUnlockGunData {
    std::string title;
    int gunid = 0;
};

}  // namespace QProject
