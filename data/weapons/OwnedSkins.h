#pragma once

#include "core/Game.h"
#include "core/system/SystemTheme.h"

namespace QProject {

namespace theme {

/// The player's skins of guns.
class OwnedSkins : public SystemTheme {
public:
    using SystemTheme::SystemTheme;

    bool isOwnedGunSkin(std::string_view picName, int skin) const;  ///< or a part of it
    bool isOwnedGunSkin(std::string_view skinName) const;           ///< by its key, as in AK47_3
    bool HaveSkin(std::string_view picname, int skinindex) const;   ///< all its parts
    int GoldInsteadOf(std::string_view skinName) const;  ///< what it is worth to who has it; 0 for others
    void UnlockGunSkinOnly(const std::string& picName, int skin, bool autoEquip);
    /// A gun, or a skin with what it needs; a gun that isn't owned is not given along with a skin.
    void UnlockGunByEvent(int idGun, int skin, bool equip);
    void UnlockGunByEvent(std::string_view picName, int skin);
    void DeleteSkin(std::string_view picname, int skinindex);
    float GetCashBuffBySkin() const;  ///< factor of a battle's cash
    int TotalSkins() const;
    bool ShowInGunShop(std::string_view gunPic) const;  ///< a skin by its key
    std::string GetGloveName(int glovesId) const;
    void UnlockAllGunSkins();  ///< for the developer console

private:
    void GiveSkin(const std::string& picName, int skin, int partsWithoutRow, bool equip);
};

}  // namespace theme
}  // namespace QProject
