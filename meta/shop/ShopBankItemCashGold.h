#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "meta/shop/ShopBankItemData.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace QProject {

/// A pack of cash or gold on sale. Cash can be had for gold; the rest is sold by the store.
class ShopBankItemCashGold : public Component {
public:
    // Set in the template.
    Handle<Label> txt_ItemValue, txt_Price, txt_Banner_Value;
    Handle<Image> img_IconItem, img_PriceIcon;
    Handle<SceneObject> go_Banner;
    Handle<Button> btnBuy_Primary;

    void Init(const ShopBankItemData& itemData);
    void SetupBanner();
    void OnClickBuy();

    void created() override;

private:
    int ShownValue() const;
    void AskExchange();
    void Exchange();

    ShopBankItemData data;
};

}  // namespace QProject
