#include "battle/weapons/GunSkinManager.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/base/Log.h"

namespace QProject {

namespace {

Shared<ItemConfig> GunOf(int gunid) {
    return ConfigManager::instance().configItem()->GetConfigByID(gunid);
}

/// None for a gun that wears no skin.
Shared<WeaponSkinRecord> WornSkin(int gunid) {
    const int skin = GunSkinManager::GetCurSkinIndex(gunid);
    if (skin == 0) return nullptr;
    return ConfigManager::instance().configItemSkin()->GetSkinRecord(GunOf(gunid)->picName, skin);
}

/// The skin that tells a gun's name and picture; none when the gun itself does.
Shared<WeaponSkinRecord> ShownSkin(const ItemConfig& gun, int skin) {
    const SkinData* skins = QSystem::instance()->userData.GunSkinData().find(gun.picName);
    if (!skins || (skin <= 0 && skins->CurrentIndex <= 0)) return nullptr;
    constexpr int kWorn = -1;
    return ConfigManager::instance().configItemSkin()->GetSkinRecord(
        gun.picName, skin == kWorn ? skins->CurrentIndex : skin);
}

}  // namespace

int GunSkinManager::GetCurSkinIndex(int gunid) {
    const Shared<ItemConfig> gun = GunOf(gunid);
    const SkinData* skins = gun ? QSystem::instance()->userData.GunSkinData().find(gun->picName) : nullptr;
    return skins ? std::max(skins->CurrentIndex, 0) : 0;
}

float GunSkinManager::GetFreezeTime(int gunid) {
    const Shared<WeaponSkinRecord> skin = WornSkin(gunid);
    return skin ? skin->freezeTime : 0;
}

int GunSkinManager::GetBuffStarLevel(int gunid) {
    const Shared<WeaponSkinRecord> skin = WornSkin(gunid);
    return skin ? skin->buffStarLevel : 0;
}

int GunSkinManager::GetNameID(int gunid, int skin) {
    const Shared<ItemConfig> gun = GunOf(gunid);
    if (!gun) return 0;
    const Shared<WeaponSkinRecord> shown = ShownSkin(*gun, skin);
    return shown ? shown->nameID : gun->idName;
}

std::string GunSkinManager::GetSpriteName(int gunid, int skin) {
    const Shared<ItemConfig> gun = GunOf(gunid);
    if (!gun) return {};
    const Shared<WeaponSkinRecord> shown = ShownSkin(*gun, skin);
    const bool isOwned = QSystem::instance()->userData.Inventory().contains(gunid);
    return shown && isOwned ? SkinKey(shown->picName, shown->index) : gun->picName;
}

std::string GunSkinManager::GetSkinDetailUGUI(std::string_view /*picName*/, int /*skin*/) {
    UNBUILT("GunSkinManager.GetSkinDetailUGUI");
    return {};
}

}  // namespace QProject
