#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The skins of a gun in the weapon shop.
class WeaponSkinView {
public:
    static void ResetWeaponSkinClicked() { UNBUILT("WeaponSkinView.ResetWeaponSkinClicked"); }
};

}  // namespace QProject
