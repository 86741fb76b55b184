/*
 * Fills the cells for gun modules, in the inventory and in the shop, and the boxes that modules
 * come in. The two list controllers build their cells from the config once, behind an isInit flag,
 * so a screen may call them at each refresh. Cells do not trade themselves: Convert and Buy hand
 * the item id to UIState for a popup. Box hints follow the player's fragments through
 * WeaponShopUIActionEvent.
 */
#include "meta/older/equipment/modules/ModuleCells.h"

#include <utility>

#include "config/ConfigManager.h"
#include "config/weapons/ConfigPromoteWeapon.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/GameDirector.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Items.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/weapons/WeaponShopUIActionEvent.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/state/WeaponShopData.h"
#include "ui/widgets/ShowCopies.h"

namespace QProject {

// --- Modules of guns --------------------------------------------------------------------------------------

List<Shared<ModuleConvertPriceRecord>> ModuleCell::OfGuns() {
    List<Shared<ModuleConvertPriceRecord>> modules;
    // Keeps the config's order and leaves out items without the promote system. The module record
    // is looked up by the gun's own item id.
    for (const Shared<ItemConfig>& gun : Tables().configItem()->GetAllConfig()) {
        if (QSystem::IsGunHavePromoteSystem(gun->idItem))
            modules.add(Tables().configModuleResources()->GetRecordById(gun->idItem));
    }
    return modules;
}

void ModuleCell::started() {
    button->clicked.add(this, &ModuleCell::OnPressed);
}

void ModuleCell::Init(const Shared<ModuleConvertPriceRecord>& row) {
    // Price, conversion and popups all read _record, so Init must run before SetAmount, Convert or
    // Buy.
    _record = row;
    GUIManager::LoadSpriteGunOrSkin(_picWeapon, row->picname);
}

void ModuleInventoryItem::SetAmount(int amount) {
    // An amount of 0 hides the whole cell, so the inventory shows only modules the player owns.
    object().setActive(amount >= 1);
    _lbAmount->setText(std::to_string(amount));
    // The total for the whole stack: 3 modules at a convert value of 20 read GET 60.
    _lbConvertToken->setText("GET " + QUtil::GetStringFormatNum(amount * _record->convert));
}

void ModuleInventoryItem::Convert() {
    GUIManager::UIState()->UpdatePopupConvertModuleData(_record->itemid);
}

void ModuleShopItem::Init(const Shared<ModuleConvertPriceRecord>& row) {
    // The base sets the record and the picture; this class adds just the price.
    ModuleCell::Init(row);
    _lbPrice->setText(QUtil::GetStringFormatNum(row->price));
}

void ModuleShopItem::Buy() {
    // The popup starts with an amount of one.
    GUIManager::UIState()->UpdatePopupExchangeModuleData(_record->itemid, 1);
}

void ModuleShopCtrl::InitItems() {
    // The exchange sets the flag and returns its old value, so the first call builds the list and
    // later calls return without touching it.
    if (!std::exchange(isInit, true)) ShowModules(ModuleCell::OfGuns());
}

void ModuleShopCtrl::ShowModules(const List<Shared<ModuleConvertPriceRecord>>& modules) {
    ShowCopies(items, modules.size());
    for (int i = 0; i < modules.size(); ++i) items[i]->Init(modules[i]);
}

// --- Boxes ------------------------------------------------------------------------------------------------

void ModuleBoxItem::started() {
    // Paired with the removal in destroyed; each box listens for itself.
    GameDirector::Events().AddEventHandler<&ModuleBoxItem::DispatchModule>(this);
}
void ModuleBoxItem::destroyed() {
    GameDirector::Events().RemoveEventHandler<&ModuleBoxItem::DispatchModule>(this);
}

void ModuleBoxItem::Init(const ModuleBoxRecord& box) {
    constexpr int kMany = 10;
    _lbName->setText(toUpper(box.boxname));
    // The picture is found by name, so box 3 needs a sprite called box_module_3.
    _boxIcon->setSprite(GUIManager::GetSpriteRGBA(format("box_module_{0}", box.id)));
    _lbPrice1->setText(QUtil::GetStringFormatNum(box.price));
    // Ten boxes cost exactly ten times one, with no discount: a price of 250 is shown as 250 and
    // 2500 before number formatting.
    _lbPrice10->setText(QUtil::GetStringFormatNum(box.price * kMany));
    ShowHint();
}

void ModuleBoxItem::DispatchModule(const WeaponShopUIActionEvent& event) {
    // A hidden hint is not updated. Init fills it whether it is visible or not.
    if (event.ActionType == WeaponShopUIAction::RefreshFragment && _goHint->isActive()) ShowHint();
}

// Shows how many fragments the player has of the gun selected in the weapon shop, against the
// number needed for promotion. WeaponShopData must therefore be set before a box is filled.
void ModuleBoxItem::ShowHint() {
    const auto promotions = Tables().configPromoteWeapon();
    // Looks upward from the current level, which itself counts: at level 7, with the next
    // promotion at 10, the loop stops at 10, and at level 10 it stops at once.
    int level = User().GunLevel();
    while (!promotions->WillPromoteAtLevel(level)) ++level;
    const int id = GUIManager::UIState()->WeaponShopData->SelectedWpId;
    // If the id has no config the old picture stays, while the amounts below are still written.
    if (const Shared<ItemConfig> gun = Tables().configItem()->GetConfigByID(id))
        GUIManager::LoadSpriteGunOrSkin(_hintGun, gun->picName);
    // The format groups thousands, so 1250 of 2000 reads 1,250 / 2,000.
    _hintGunAmout->setText(format("{0:##,0} / {1:##,0}", theme::Items::GetFragments(id),
                                  promotions->GetPromoteFragmentByLevel(level)));
}

void ModuleBoxCtrl::InitBoxs() {
    // Later visits keep the boxes as built, so their hints change only through DispatchModule.
    if (std::exchange(isInit, true)) return;
    const auto rows = Tables().configModuleBox()->records;
    // Makes one cell per config row first, so that the loop can index boxs by row.
    ShowCopies(boxs, rows.size());
    for (int i = 0; i < rows.size(); ++i) boxs[i]->Init(*rows[i]);
}

DESCRIBE(ModuleCell, Component) {
    FIELDS(_picWeapon, button);
}
DESCRIBE(ModuleInventoryItem, ModuleCell) {
    FIELDS(_lbAmount, _lbConvertToken);
}
DESCRIBE(ModuleShopItem, ModuleCell) {
    FIELDS(_lbPrice);
}
DESCRIBE(ModuleShopCtrl, Component) {
    FIELDS(items);
}
DESCRIBE(ModuleBoxItem, Component) {
    FIELDS(_lbName, _lbPrice1, _lbPrice10, _boxIcon, _goHint, _hintGun, _hintGunAmout);
}
DESCRIBE(ModuleBoxCtrl, Component) {
    FIELDS(boxs);
}

}  // namespace QProject
