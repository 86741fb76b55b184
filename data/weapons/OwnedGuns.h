#pragma once

#include "core/Game.h"
#include "core/system/SystemTheme.h"

namespace QProject {

struct UpgradeWeaponRecord;

namespace theme {

/// Guns that the player owns and carries.
class OwnedGuns : public SystemTheme {
public:
    using SystemTheme::SystemTheme;

    void EquipedItems(int slot, int itemId);
    void EquipGun(const Shared<UpgradeWeaponRecord>& gunRecord);  ///< as the first gun
    void SwitchItemsEquiped();
    void CheckEquipIfNeed(int gunid);  ///< makes it the first gun, in place of the weaker one
    bool HaveEquipGun(int gunid);
    void UndoGunToken();  ///< the gun on loan goes back

    bool CheckHaveGun(int idGun) const;
    bool IsGunUnlock(int idGun) const { return CheckHaveGun(idGun); }
    bool isOwnedGun(std::string_view gunName) const;
    /// Sets the level of all guns. `unlock`: the player gets this one.
    void InventoryUpdate(int itemID, int level, bool unlock);
    void UnlockItem(int idGun);  ///< it can be had from now on
    void RemoveGun(int idGun);
    void DeleteGun(int gunid);  ///< it can be had again
    bool IsGunSale(int id);
    void UnlockAllGuns();  ///< for the developer console
};

}  // namespace theme
}  // namespace QProject
