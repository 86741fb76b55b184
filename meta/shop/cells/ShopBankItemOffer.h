#pragma once

#include "meta/shop/cells/ShopBankItem.h"

namespace QProject {

/// One of the pictures of an offer.
class ShopBankIconOffer : public Component {
public:
    Handle<Image> img_IconOffer;  ///< set in the template

    void Init(std::string_view imageName);
};

/// A pack for real money, with its pictures and what is in it.
class ShopBankItemOffer : public ShopBankItem {
public:
    // Set in the template: two templates, each with the parent of its copies.
    Handle<SceneObject> iconOffer, group_IconOfferImage, itemReward, group_ItemReward;

    void Init(const std::optional<ShopBankItemData>& data) override;
    void OnSetItemStatus(ShopBankItemStatus status) override;
    void OnClickBuy() override;
};

}  // namespace QProject
