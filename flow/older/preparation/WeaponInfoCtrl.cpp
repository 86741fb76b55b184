/*
 * Fills a gun's card with its name and its level as a star count, on top of what GunStarItem
 * shows.
 */
#include "flow/older/preparation/WeaponInfoCtrl.h"

#include "battle/weapons/GunSkinManager.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"

namespace QProject {

void WeaponInfoCtrl::SetWeapon(int gunid, int level, int skinindex) {
    constexpr float kFailedScale = 0.5f;
    GunStarItem::SetWeapon(gunid, level, skinindex, kFailedScale);
    const int name = GunSkinManager::GetNameID(gunid, GunSkinManager::kWorn);
    // A name id of 0 or less clears the label, so a reused card doesn't keep the old name.
    nameLbl->setText(name > 0 ? QUtil::GetString(name) : std::string());
    numOfStarLbl->setText(format("x{0}", level));
}

DESCRIBE(WeaponInfoCtrl, GunStarItem) {}

}  // namespace QProject
