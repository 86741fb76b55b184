#pragma once

#include <string_view>

#include "engine/base/Log.h"

namespace QProject {

/// The skins of a gun in the weapon shop.
class WeaponSkinView {
public:
    static void ResetWeaponSkinClicked() { UNBUILT("WeaponSkinView.ResetWeaponSkinClicked"); }
    /// The player has looked at that free skin.
    static bool IsClickedWeaponSkin(std::string_view /*picName*/, int /*skin*/) {
        UNBUILT("WeaponSkinView.IsClickedWeaponSkin");
        return false;
    }
};

}  // namespace QProject
