#pragma once

#include <utility>

#include "core/Game.h"

namespace QProject {

/// Guns and skins that have just arrived.
struct PopupReceiveWeaponData {
    List<std::pair<std::string, int>> WeaponInfos;  ///< gun and skin
    bool ShowAnim = false;
};

}  // namespace QProject
