/*
 * Handles one gun slot of the screen before a battle. Setup stores the gun's record and passes its
 * level and skin to the info control; the buttons later use that record to open the shop at the
 * same gun. Both ways to the shop set goForward on the owning view first, because its Hide reads
 * the flag to tell going on from going back.
 */
#include "flow/older/preparation/BattlePrepareWeaponCtrl.h"

#include <algorithm>

#include "battle/weapons/GunSkinManager.h"
#include "config/ConfigManager.h"
#include "config/skins/ConfigSkinForSale.h"
#include "config/weapons/ConfigWeapon.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "flow/older/preparation/BattlePreparationView.h"
#include "flow/older/preparation/WeaponInfoCtrl.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/navigation/GUIActionEvent.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"

namespace QProject {

void BattlePrepareWeaponCtrl::Setup(const Shared<UpgradeWeaponRecord>& gun) {
    const auto row = gun ? Tables().configItem()->GetConfigByID(gun->idItem) : nullptr;
    // No gun, or one without a config row, leaves both the record and the picture of the previous
    // gun in place.
    if (!row) return;
    record = gun;
    weaponInfoCtrl->SetWeapon(row->idItem, QUtil::GetGunLevel(row->idItem),
                              GunSkinManager::GetCurSkinIndex(row->idItem));
}

void BattlePrepareWeaponCtrl::ShowLockGun(bool isLock) {
    challengeLockObj->setActive(isLock);
}

/// An empty slot holds nobody up.
bool BattlePrepareWeaponCtrl::IsGunIconAvailable() const {
    return !record || weaponInfoCtrl->IsGunIconAvailable();
}

void BattlePrepareWeaponCtrl::OnWeaponShopClick() {
    GameDirector::PlayBtnSound();
    constexpr int kAnyGun = -1;
    // An empty slot passes -1 instead of an item, so the shop opens without a particular gun.
    GUIManager::UIState()->UpdateWeaponShopData(record ? record->idItem : kAnyGun, false);
    view->goForward = true;
    GUIManager::ShowView("Screen_WeaponShopView");
}

/// To the shop, and there to the first skin of the gun that can be had.
void BattlePrepareWeaponCtrl::OnBuySkinClick() {
    GameDirector::PlayBtnSound();
    const auto gun = record ? Tables().configItem()->GetConfigByID(record->idItem) : nullptr;
    if (!gun) return;
    view->goForward = true;
    // The shop is opened before the skins are searched, so it appears even if none is for sale.
    GuiManager::ShowWeaponShop(gun->idItem, false);
    const auto skins = Tables().configSkinForSale()->GetRecordsByPicName(gun->picName);
    const auto sold = std::ranges::find_if(
        skins, [](const auto& skin) { return skin->SellStatus() == GunSkinSaleStatus::Available; });
    // The search takes the first available skin in the order of the table. Without one, the shop
    // simply stays at the gun.
    if (sold == skins.end()) return;
    GameDirector::Events().HandleEvent(
        GUIActionEvent(Query::Create("OpenWeaponSkinView", {format("picname={0}", (*sold)->picName),
                                                            format("skinid={0}", (*sold)->skinIndex)})));
}

DESCRIBE(BattlePrepareWeaponCtrl, Component) {
    FIELDS(weaponInfoCtrl, challengeLockObj, view);
    OPERATIONS(OnWeaponShopClick, OnBuySkinClick);
}

}  // namespace QProject
