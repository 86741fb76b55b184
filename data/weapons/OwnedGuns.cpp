#include "config/weapons/ConfigUpgradeWeapon.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"

namespace QProject {

void QSystem::EquipedItems(int /*slot*/, int /*itemId*/) {
    UNBUILT("QSystem.EquipedItems");
}

Shared<UpgradeWeaponRecord> QSystem::GetStrongestGunInventory() {
    UNBUILT("QSystem.GetStrongestGunInventory");
    return nullptr;
}

int QSystem::GetIndexInshopFromId(int /*gunId*/) {
    UNBUILT("QSystem.GetIndexInshopFromId");
    return 0;
}

Shared<UpgradeWeaponRecord> QSystem::GetStrongerGunCMv2() {
    UNBUILT("QSystem.GetStrongerGunCMv2");
    return nullptr;
}

Shared<UpgradeWeaponRecord> QSystem::GetStrongerGun() {
    UNBUILT("QSystem.GetStrongerGun");
    return nullptr;
}

bool QSystem::CheckHaveGun(int idGun) const {
    return userData.Inventory().contains(idGun);
}

bool QSystem::isOwnedGun(std::string_view gunName) const {
    return !gunName.empty() && CheckHaveGun(GetGunID(gunName));
}

bool QSystem::isOwnedGunSkin(std::string_view skinName) const {
    const List<std::string> parts = split(skinName, '_');
    if (parts.size() != 2) return false;
    const SkinData* skins = userData.GunSkinData().find(parts[0]);
    return skins && skins->isOwnSkin(parse<int>(parts[1]));
}

}  // namespace QProject
