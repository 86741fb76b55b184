#include "meta/offers/PackGun.h"

#include "config/ConfigManager.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/Game.h"
#include "core/system/QSystem.h"
#include "engine/base/Text.h"

namespace QProject {

PackGun::PackGun(std::string_view gunPic) {
    const List<std::string> pieces = split(gunPic, '_');
    picName = pieces[0];
    if (int index; pieces.size() == 2 && tryParse(pieces[1], index)) skin = index;
}

Shared<ItemConfig> PackGun::GunRow() const {
    return Tables().configItem()->GetConfigByName(picName);
}

Shared<WeaponSkinRecord> PackGun::SkinRow() const {
    return skin ? Tables().configItemSkin()->GetSkinRecord(picName, *skin) : nullptr;
}

bool PackGun::HasGun() const {
    const Shared<ItemConfig> gun = GunRow();
    return gun && QSystem::instance()->CheckHaveGun(gun->idItem);
}

bool PackGun::HasSkin() const {
    return skin && QSystem::instance()->isOwnedGunSkin(picName, *skin);
}

}  // namespace QProject
