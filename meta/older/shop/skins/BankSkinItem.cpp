/*
 * Shows one gun of the strip with its sale and lock marks. The click only asks BankSkinUI, which
 * takes the mark off the gun chosen before and calls SetSeclect here.
 */
#include "meta/older/shop/skins/BankSkinItem.h"

#include "battle/hud/Shown.h"
#include "config/ConfigManager.h"
#include "config/skins/ConfigSkinForSale.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/system/QSystem.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/older/shop/skins/BankSkinUI.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void BankSkinItem::Init(const std::string& gun, const Handle<BankSkinUI>& ui) {
    picname = gun;
    bankskinui = ui;
    GUIManager::LoadSpriteGunOrSkin(gunicon, picname);
    SetSeclect(false);
    Refresh();
}

void BankSkinItem::SetSeclect(bool isSelected) {
    isselect = isSelected;
    select->setActive(isSelected);
}

void BankSkinItem::Refresh() {
    const Shared<ItemConfig> gun = Tables().configItem()->GetConfigByName(picname);
    const bool isUnlocked = QSystem::IsGunUnlockV2(gun);
    select->setActive(isselect);
    saleoff->setActive(isUnlocked && Tables().configSkinForSale()->HasSaleOff(picname));
    SetShown(locked, !isUnlocked);
    // The newer template has no marks for locked guns, so the label may be missing.
    if (lockedinfo) lockedinfo->setText(format("MISSION {0}", gun->unlockByMission));
}

void BankSkinItem::OnItemClick() {
    // Choosing the same gun again would throw its list of skins back to the start.
    if (!isselect) bankskinui->ChangeGunSelect(this);
}

DESCRIBE(BankSkinItem, Component) {
    FIELDS(gunicon, select, saleoff, locked, lockedinfo);
    OPERATIONS(OnItemClick);
}

}  // namespace QProject
