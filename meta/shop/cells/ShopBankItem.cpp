/*
 * Holds what the shop's cells have in common: the data row, the binding of the buy buttons, and
 * helpers for price, size and purchase. A derived cell calls this Init first and then reads
 * itemData to fill its own widgets. Clicks on either buy button arrive at the virtual OnClickBuy,
 * whose base version only plays the sound.
 */
#include "meta/shop/cells/ShopBankItem.h"

#include <algorithm>
#include <utility>

#include "config/ConfigManager.h"
#include "config/offers/ConfigSKU.h"
#include "config/shop/ConfigShopBank.h"
#include "core/GameDirector.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/object/Describe.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "meta/shop/PaymentController.h"
#include "meta/shop/ShopBankView.h"
#include "meta/shop/cells/ShopBankItemData.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void ShopBankItem::Init(const std::optional<ShopBankItemData>& data) {
    if (!data) return;
    itemData = *data;
    if (Tables().configSKU()->HasSKU(itemData.sku)) item_SKU = itemData.sku;
    // The exchange sets the flag and returns its old value, so only the first Init with data goes
    // on to bind. Without it, each further Init would add the handler again and one click would
    // buy several times.
    if (std::exchange(areButtonsBound, true)) return;
    for (const Handle<Button>& button : {btnBuy_Primary, btnBuy_Secondary}) {
        if (button) button->clicked.add(this, &ShopBankItem::OnClickBuy);
    }
}

void ShopBankItem::OnClickBuy() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
}

/// By its exact name.
ShopBankPriceUnit ShopBankItem::PriceUnit() const {
    // The names must stand in the order of the enum, because the position becomes the value:
    // "GOLD" is at 2, which is GOLD. An unknown name is raised to 0, NONE.
    const int unit = List<std::string>{"NONE", "IAP", "GOLD", "CASH", "ADS"}.indexOf(itemData.priceUnit);
    return ShopBankPriceUnit(std::max(unit, 0));
}

std::string ShopBankItem::StorePrice() const {
    return PaymentController::GetLocalizedPricing(item_SKU, itemData.price);
}

void ShopBankItem::TakeFormatSize() {
    const auto size = Tables().configShopBankFormatItem()->GetRecordById(itemData.itemFormatId);
    layoutElement->setPreferredSize({size->width, size->height});
}

void ShopBankItem::SetButtonSprite(std::string_view name) {
    img_ButtonBuy->setSprite(GUIManager::GetSpriteBase(name));
}

void ShopBankItem::BuyAndRefreshShop() const {
    // The callback captures nothing, so it does not matter whether this cell still exists when the
    // purchase ends.
    PaymentController::Buy(item_SKU, [] {
        GameDirector::Events().HandleEvent(ShopBankActionUIEvent(ShopBankUIAction::RefreshView));
    });
}

DESCRIBE(ShopBankItem, Component) {
    FIELDS(img_BackGround, img_IconItem, img_PriceIcon, img_ButtonBuy, layoutElement, txt_Title,
           txt_ItemValue, txt_Desc);
    FIELDS(txt_Price, txt_Banner_Value, txt_SpecialDesc, btnBuy_Primary, btnBuy_Secondary, go_Banner,
           go_SpecialDesc, contentScrollRect);
}

}  // namespace QProject
