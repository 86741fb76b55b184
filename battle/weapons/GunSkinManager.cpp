#include "battle/weapons/GunSkinManager.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"

namespace QProject {

int GunSkinManager::GetCurSkinIndex(int gunid) {
    const Shared<ItemConfig> gun = ConfigManager::instance().configItem()->GetConfigByID(gunid);
    const SkinData* skins = gun ? QSystem::instance()->userData.GunSkinData().find(gun->picName) : nullptr;
    return skins ? std::max(skins->CurrentIndex, 0) : 0;
}

}  // namespace QProject
