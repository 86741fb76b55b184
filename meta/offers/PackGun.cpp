/*
 * Splits the picture name that a pack gives into a gun and, if it has one, a skin number, then
 * answers table lookups and questions of ownership from those two parts.
 */
#include "meta/offers/PackGun.h"

#include "config/ConfigManager.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/Game.h"
#include "core/system/QSystem.h"
#include "data/weapons/OwnedGuns.h"
#include "data/weapons/OwnedSkins.h"

namespace QProject {

PackGun::PackGun(std::string_view gunPic) {
    const SkinKeyParts key(gunPic);
    picName = key.gun;
    skin = key.skin;
}

Shared<ItemConfig> PackGun::GunRow() const {
    return Tables().configItem()->GetConfigByName(picName);
}

Shared<WeaponSkinRecord> PackGun::SkinRow() const {
    return skin ? Tables().configItemSkin()->GetSkinRecord(picName, *skin) : nullptr;
}

// Ownership goes by the item id, so a gun without a table row counts as not had.
bool PackGun::HasGun() const {
    const Shared<ItemConfig> gun = GunRow();
    return gun && QSystem::instance()->guns.CheckHaveGun(gun->idItem);
}

bool PackGun::HasSkin() const {
    return skin && QSystem::instance()->skins.isOwnedGunSkin(picName, *skin);
}

}  // namespace QProject
