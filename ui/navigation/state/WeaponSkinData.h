#pragma once

#include "core/Game.h"

namespace QProject {

/// A gun's skin.
struct WeaponSkinData {
    std::string PicName;  ///< of the gun
    int SkinId = 0;
};

}  // namespace QProject
