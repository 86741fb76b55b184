#pragma once

#include "meta/shop/cells/ShopBankItemCashGold.h"

namespace QProject {

/// The header over the packs of cash or gold while an offer runs; it counts a promotion down.
class ShopBankCashGoldPromotion : public Component {
public:
    using OfferType = ShopBankItemCashGold::OfferType;

    // Set in the template.
    Handle<Label> _txtTitle, _txtRemainingTime;
    Handle<SceneObject> _objClock;

    void Init(PriceType currency, OfferType offer);
    void SetActive(bool isActive);

    void enabled() override;
    void frame() override;

private:
    PriceType priceType = PriceType::PriceTypePay;
    OfferType offerType = OfferType::FirtPurchase;
};

}  // namespace QProject
