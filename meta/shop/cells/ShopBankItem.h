#pragma once

#include <optional>

#include "core/Game.h"
#include "engine/object/Component.h"
#include "meta/shop/cells/ShopBankItemData.h"

namespace engine {
class Box;
class Button;
class Image;
class Label;
class LayoutElement;
}  // namespace engine

namespace QProject {

/// What a cell's price is paid in.
enum class ShopBankPriceUnit : std::int32_t { NONE, IAP, GOLD, CASH, ADS };

/// Base of the shop's cells. Both buy buttons lead to `OnClickBuy`.
class ShopBankItem : public Component {
public:
    // Set in the template, as far as the kind of cell uses them.
    Handle<Image> img_BackGround, img_IconItem, img_PriceIcon, img_ButtonBuy;
    Handle<LayoutElement> layoutElement;
    Handle<Label> txt_Title, txt_ItemValue, txt_Desc, txt_Price, txt_Banner_Value, txt_SpecialDesc;
    Handle<Button> btnBuy_Primary, btnBuy_Secondary;  ///< the whole cell, and its price
    Handle<SceneObject> go_Banner, go_SpecialDesc;
    Handle<Box> contentScrollRect;  ///< what its row scrolls sideways; none when it fits

    ShopBankItemData itemData;
    std::string item_SKU;  ///< empty when the store sells no such product

    /// Without data it keeps what it has.
    virtual void Init(const std::optional<ShopBankItemData>& data);
    virtual void SetupBanner() {}
    virtual void CheckItemOwned() {}
    virtual void CheckItemBox() {}
    virtual void OnSetItemStatus(ShopBankItemStatus /*status*/) {}
    virtual void OnClickBuy();

    Handle<Button> FreeButton() const { return btnBuy_Secondary; }
    Handle<Box> GetContentScrollRect() const { return contentScrollRect; }

protected:
    ShopBankPriceUnit PriceUnit() const;
    std::string StorePrice() const;
    void TakeFormatSize();
    void SetButtonSprite(std::string_view name);
    void BuyAndRefreshShop() const;

private:
    bool areButtonsBound = false;
};

}  // namespace QProject
