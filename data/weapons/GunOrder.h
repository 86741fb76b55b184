#pragma once

#include "core/Game.h"
#include "core/system/SystemTheme.h"

namespace QProject {

struct UpgradeWeaponRecord;

namespace theme {

/// Guns by their strength. The shop shows the weakest first.
class GunOrder : public SystemTheme {
public:
    using SystemTheme::SystemTheme;

    int GetIndexInshopFromId(int gunId);     ///< place in the shop; 0 for a gun that it doesn't show
    int GetGunIdFromIndexInShop(int index);  ///< beyond the last place the last gun; never a crossbow

    // Of the two guns carried.
    Shared<UpgradeWeaponRecord> GetStrongerGun();
    Shared<UpgradeWeaponRecord> GetStrongerGunCMv2();  ///< a crossbow only beside nothing else
    int GetStrongerGun(int gun1, int gun2);
    // Of all that the player owns, crossbows aside.
    Shared<UpgradeWeaponRecord> GetStrongestGunInventory();
    int GetStrongestGunIdInStock(const List<int>& excluded) const;
    // The picture name and the level; an empty text and 0 without a gun.
    void QueryStrongestGun(std::string& gunName, int& gunLevel);
    void QueryStrongestGunInInventory(std::string& gunName, int& gunLevel);
    /// The strongest gun that an open mission suggests.
    Shared<UpgradeWeaponRecord> GetStrongestGunSuggestInMission();
    int GetBestGunForSale();
};

}  // namespace theme
}  // namespace QProject
