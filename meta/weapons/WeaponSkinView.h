#pragma once

#include <string_view>

#include "core/Game.h"
#include "engine/base/Log.h"
#include "ui/navigation/View.h"

namespace QProject {

struct WeaponSkinRecord;

/// The skins of a gun, beside the gun in the weapon shop.
class WeaponSkinView : public View {
public:
    static Handle<WeaponSkinView> Instance() { return nullptr; }  ///< none: the shop shows guns only

    /// Shows the skins of the gun that `UIState::WeaponSkinData` names.
    void ShowSkins() { UNBUILT("WeaponSkinView.ShowSkins"); }
    int SkinIndex() const { return 0; }                              ///< the one that is looked at
    Shared<WeaponSkinRecord> SkinRecord() const { return nullptr; }  ///< its row; none for the plain gun
    /// It has buttons of its own, which stand in the place of the shop's.
    void ShowButtons(bool /*isShown*/, bool /*canEquip*/) { UNBUILT("WeaponSkinView.ShowButtons"); }

    static void ResetWeaponSkinClicked() { UNBUILT("WeaponSkinView.ResetWeaponSkinClicked"); }
    /// The player looks at a skin: a free one isn't news any more.
    static void ClickOnWeaponSkin(std::string_view /*picName*/, int /*skin*/) {
        UNBUILT("WeaponSkinView.ClickOnWeaponSkin");
    }
    /// The player has looked at that free skin.
    static bool IsClickedWeaponSkin(std::string_view /*picName*/, int /*skin*/) {
        UNBUILT("WeaponSkinView.IsClickedWeaponSkin");
        return false;
    }
};

}  // namespace QProject
