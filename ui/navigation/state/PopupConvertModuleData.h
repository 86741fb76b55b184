#pragma once

#include "core/Game.h"

namespace QProject {

/// A module to be converted.
struct PopupConvertModuleData {
    int itemId = 0;
};

}  // namespace QProject
