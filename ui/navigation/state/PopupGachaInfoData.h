#pragma once

#include "core/Game.h"

namespace QProject {

/// What a box can hold.
struct PopupGachaInfoData {
    std::string boxname;
};

}  // namespace QProject
