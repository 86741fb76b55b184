/*
 * Shows the price of a gun sold for real money and reports a touch on it. Init stores the gun id
 * and the lock state, which OnClick uses later; the sale record is looked up anew each time.
 */
#include "meta/weapons/ShopIAPButtonCtrl.h"

#include "battle/hud/Shown.h"
#include "config/ConfigManager.h"
#include "config/weapons/ConfigWeaponSaleIAP.h"
#include "core/definitions/PriceType.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/shop/PaymentController.h"
#include "services/analytics/TrackingManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"

namespace QProject {

void ShopIAPButtonCtrl::Init(int gunId, bool isUnlocked) {
    this->gunId = gunId;
    this->isUnlocked = isUnlocked;
    SetShown(_locked, !isUnlocked);
    _button->interactable = isUnlocked;
    if (_background) _background->setSprite(GUIManager::GetSpriteBase(isUnlocked ? "btn_green" : "btn_gray"));

    const auto sale = ConfigManager::instance().configWeaponSaleIAP()->GetWeaponIAPSale(gunId);
    SetShown(_saleHolder, sale && sale->isSaleOff);
    // Without a record the price is blank. With one but no sale, just the current price is set;
    // the regular price is filled in only during a sale, when its holder is visible.
    if (!sale) return _saleOffPrice->setText({});
    _saleOffPrice->setText(PaymentController::GetLocalizedPrice(sale->packid, toText(sale->price)));
    if (!sale->isSaleOff) return;
    _price->setText(PaymentController::GetLocalizedPrice(sale->orginalpackid, toText(sale->OrginalPrice)));
}

void ShopIAPButtonCtrl::OnClick() {
    if (!isUnlocked) return GUIManager::UIState()->UpdatePopupUnlockGunData(gunId, "GUN LOCKED!");
    const auto sale = ConfigManager::instance().configWeaponSaleIAP()->GetWeaponIAPSale(gunId);
    if (!sale) return;
    // The cast cuts off the fraction, so 0.01 is added first: a price stored as 2.9999 is reported
    // as 3 and not as 2.
    TrackingManager::StartBuyWeapon(TrackingManager::WeaponAction::UNLOCK, gunId, 1, int(sale->price + 0.01f),
                                    PriceType::PriceIAP, false);
}

DESCRIBE(ShopIAPButtonCtrl, Component) {
    FIELDS(_price, _saleOffPrice, _saleHolder, _locked, _button, _background);
    OPERATIONS(OnClick);
}

}  // namespace QProject
