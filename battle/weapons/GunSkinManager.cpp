#include "battle/weapons/GunSkinManager.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/base/Log.h"

namespace QProject {

int GunSkinManager::GetCurSkinIndex(int gunid) {
    const Shared<ItemConfig> gun = ConfigManager::instance().configItem()->GetConfigByID(gunid);
    const SkinData* skins = gun ? QSystem::instance()->userData.GunSkinData().find(gun->picName) : nullptr;
    return skins ? std::max(skins->CurrentIndex, 0) : 0;
}

float GunSkinManager::GetFreezeTime(int gunid) {
    const Shared<ItemConfig> gun = ConfigManager::instance().configItem()->GetConfigByID(gunid);
    const int skin = GetCurSkinIndex(gunid);
    if (!gun || skin == 0) return 0;
    const auto row = ConfigManager::instance().configItemSkin()->GetSkinRecord(gun->picName, skin);
    return row ? row->freezeTime : 0;
}

std::string GunSkinManager::GetSkinDetailUGUI(std::string_view /*picName*/, int /*skin*/) {
    UNBUILT("GunSkinManager.GetSkinDetailUGUI");
    return {};
}

}  // namespace QProject
