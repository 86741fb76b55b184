#pragma once

#include "core/Game.h"
#include "core/system/SystemTheme.h"

namespace QProject {

struct ItemConfig;
struct UpgradeWeaponRecord;

namespace theme {

/// Parts of skins, gift codes, boxes, and the guns that every player has.
class Items : public SystemTheme {
public:
    using SystemTheme::SystemTheme;

    void AddSkinPart(int gunid, int skinid, int number, bool invi = true);
    void AddSkinPartVisual(int gunid, int skinid, int number);  ///< the floating text only

    void AddUsedGiftCode(const std::string& value);
    bool CheckUsedGiftCode(const std::string& value) const;

    int GetRedempBoxAmount(int boxid) const;
    void AddRedempBox(int boxid, int value);
    void UpdateRedempBox(int boxid, int value, bool invi = true);  ///< adds, and announces it

    Shared<ItemConfig> GetDefaultGun(int slot) const;   ///< every player has it
    Shared<UpgradeWeaponRecord> GetDefaultGun() const;  ///< the first one, at level 1
    void FixedWrongEquipWeapon();  ///< slots with guns that the player doesn't own get the default ones
    void SetupEquipment() { FixedWrongEquipWeapon(); }
    /// The present level of the gun in a slot; none without a gun that the player owns.
    Shared<UpgradeWeaponRecord> GetCurEquipedGun(int indexEquip);
    Shared<UpgradeWeaponRecord> GetCurEquipedGunBattle(int indexEquip) {
        return GetCurEquipedGun(indexEquip);
    }
    std::string GetLogDetail_Weapons();  ///< "M1911:3,empty:0"
    // The same of kinds that are no longer carried.
    static std::string GetLogDetail_EquipmentItems() { return {}; }
    static std::string GetLogDetail_BoostItems() { return {}; }
    static std::string GetLogDetail_ConsumeItems() { return {}; }

    // Parts of guns are no longer kept.
    static constexpr bool HaveAnyFragments() { return false; }
    static constexpr int GetFragments(int /*gunid*/) { return 0; }
    static constexpr bool SubFragment(int /*gunid*/, int amount) { return amount < 1; }
};

}  // namespace theme
}  // namespace QProject
