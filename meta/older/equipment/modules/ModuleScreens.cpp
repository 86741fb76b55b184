/*
 * Shows the modules a player owns and lets them be traded: bought with tokens, turned into tokens,
 * or looked for elsewhere when an upgrade lacks some. Each popup takes its subject from
 * GUIManager::UIState(), where it must have been put beforehand, and then works on its own
 * members. Modules are counted per gun, so the gun's id runs through the whole path: it picks the
 * picture, the price row and the fragments that are added or removed. The popup about missing
 * modules hands that id on to the popup that sells them.
 */
#include "meta/older/equipment/modules/ModuleScreens.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/weapons/ConfigPromoteWeapon.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/economy/Items.h"
#include "data/weapons/OwnedGuns.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/older/equipment/modules/ModuleCells.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/state/PopupConvertModuleData.h"
#include "ui/navigation/state/PromoteSystemShopData.h"
#include "ui/widgets/ShowCopies.h"

namespace QProject {

// An id without an item row leaves the image as it was.
static void ShowGunOfModule(const Handle<Image>& image, int id) {
    if (const Shared<ItemConfig> gun = Tables().configItem()->GetConfigByID(id))
        GUIManager::LoadSpriteGunOrSkin(image, gun->picName);
}

// --- The inventory ----------------------------------------------------------------------------------------

void ModuleInventoryView::PreRender() {
    ShowModules(ModuleCell::OfGuns(), &theme::Items::GetFragments);
}

// The count comes in through `amountOf`, so the same cells can show numbers from another source;
// PreRender passes the real stock.
void ModuleInventoryView::ShowModules(const List<Shared<ModuleConvertPriceRecord>>& modules,
                                      const std::function<int(int gun)>& amountOf) {
    // Has to run before the loop, which indexes the cells by the module's position and so needs at
    // least that many.
    ShowCopies(items, modules.size());
    for (int i = 0; i < modules.size(); ++i) {
        items[i]->Init(modules[i]);
        items[i]->SetAmount(amountOf(modules[i]->itemid));
    }
}

// --- For tokens -------------------------------------------------------------------------------------------

void PopupExchangeModule::TakeData() {
    // A copy, so later changes to the shared UI state do not alter this popup's gun or amount.
    _data = *GUIManager::UIState()->popupExchangeModuleData;
    const auto row = Tables().configModuleResources()->GetRecordById(_data.itemId);
    _price = row ? row->price : 0;
    _max = kMost;
    // Brings the wished amount into 1 to kMost: a request for 0 becomes 1, and one above kMost
    // becomes kMost.
    _amount = std::clamp(_data.amount, 1, _max);
}

void PopupExchangeModule::UpdateIcon() {
    ShowGunOfModule(_picGun, _data.itemId);
}
// The sum goes in negated, so that adding tokens becomes paying; the caller gets the result of
// that call.
bool PopupExchangeModule::Pay(int tokens) {
    return QSystem::AddGunModuleTokens(-tokens);
}
void PopupExchangeModule::Give() {
    QSystem::AddFragments(_data.itemId, _amount);
}

std::string PopupExchangeModule::FailureText() const {
    constexpr int kTextTooFew = 10447;
    return QUtil::GetString(kTextTooFew);
}

// --- Into tokens ------------------------------------------------------------------------------------------

void PopupConvertModule::PreRender() {
    itemId = GUIManager::UIState()->popupConvertModuleData->itemId;
    // Starts with everything selected: 12 modules at 5 tokens each show 60 tokens and 12/12.
    _amount = _onwned = theme::Items::GetFragments(itemId);
    const auto row = Tables().configModuleResources()->GetRecordById(itemId);
    _price = row ? row->convert : 0;
    ShowGunOfModule(_picGun, itemId);
    UpdateAmount();
}

void PopupConvertModule::UpdateAmount() {
    _lbAmountToken->setText(QUtil::GetStringFormatNum(_amount * _price));
    _lbAmountConvert->setText(format("{0}/{1}", QUtil::GetStringFormatNum(_amount), _onwned));
}

void PopupConvertModule::SetAmount(int amount) {
    _amount = amount;
    UpdateAmount();
}
void PopupConvertModule::Next1() {
    SetAmount(std::min(_onwned, _amount + 1));
}
void PopupConvertModule::Pre1() {
    SetAmount(std::max(1, _amount - 1));
}

/// Without modules the buttons can still count to 1.
void PopupConvertModule::Convert() {
    // With no modules, Pre1 sets `_amount` to 1; the smaller of 1 and 0 is 0, so nothing is
    // converted and the popup only closes.
    const int amount = std::min(_amount, _onwned);
    if (amount > 0) {
        // Both stocks change before the one save below, so the saved game never holds the tokens
        // without the modules being taken.
        QSystem::AddGunModuleTokens(amount * _price);
        QSystem::AddFragments(itemId, -amount);
        QSystem::instance()->state.isGameResourceChanged = true;
        QSystem::instance()->SaveGame();
    }
    Close();
}

void PopupConvertModule::Close() {
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

// --- Too few ----------------------------------------------------------------------------------------------

void PopupNotEnoughModule::started() {
    constexpr int kTextTooFew = 10445, kTextWhere = 10446;
    _lbMessage->setText(QUtil::GetString(kTextTooFew) + "\n" + QUtil::GetString(kTextWhere));
}

void PopupNotEnoughModule::PreRender() {
    _data = *GUIManager::UIState()->popupNotEnoughModuleData;
    _btnEndless->setActive(QSystem::IsEndlessUnlock());
}

void PopupNotEnoughModule::GoToMission() {
    // Closes the popup and has the gun's equipment checked before play starts.
    GoToEndless();
    ControlMapHelper::QuickPlay();
}

void PopupNotEnoughModule::GoToEndless() {
    Close();
    QSystem::instance()->guns.CheckEquipIfNeed(_data.itemId);
}

void PopupNotEnoughModule::GoToModuleBoxs() {
    Close();
    GUIManager::UIState()->UpdatePromoteSystemShopData(int(PromoteSystemShopData::Tab::MODULE_BOX));
}

void PopupNotEnoughModule::GoToModuleShop() {
    // Closing comes first because BackHandle is told only a layer, not a popup: run later, it
    // could act on what the next calls have opened.
    Close();
    GUIManager::UIState()->UpdatePromoteSystemShopData(int(PromoteSystemShopData::Tab::MODULE_SHOP));
    // Passes on the gun and the number still missing, which TakeData then clamps: 7 missing
    // modules preselect 7, as long as kMost allows it.
    GUIManager::UIState()->UpdatePopupExchangeModuleData(_data.itemId, _data.needMoreFragment);
}

void PopupNotEnoughModule::Close() {
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

DESCRIBE(ModuleInventoryView, View) {
    FIELDS(items);
}
DESCRIBE(PopupExchangeModule, ExchangePopup) {
    FIELDS(_picGun);
}
DESCRIBE(PopupConvertModule, View) {
    FIELDS(_picGun, _lbAmountToken, _lbAmountConvert);
    OPERATIONS(Next1, Next10, Pre1, Pre10, Convert, Close);
}
DESCRIBE(PopupNotEnoughModule, View) {
    FIELDS(_btnEndless, _lbMessage);
    OPERATIONS(GoToMission, GoToEndless, GoToModuleBoxs, GoToModuleShop, Close);
}

}  // namespace QProject
