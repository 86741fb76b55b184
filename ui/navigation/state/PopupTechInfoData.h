#pragma once

#include "core/Game.h"

namespace QProject {

/// One tech.
struct PopupTechInfoData {
    int techId = 0;
    int techRare = 0;
};

}  // namespace QProject
