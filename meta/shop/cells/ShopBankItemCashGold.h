#pragma once

#include "core/definitions/PriceType.h"
#include "engine/base/Date.h"
#include "meta/shop/cells/ShopBankItem.h"

namespace QProject {

class ShopBankCashGoldPromotion;

/// A pack of cash or gold: for real money, for gold, or for free a few times a day.
class ShopBankItemCashGold : public ShopBankItem {
public:
    enum class OfferType : std::int32_t { FirtPurchase, Promotion };

    // Set in the template.
    Handle<ShopBankCashGoldPromotion> _cashGoldPromotion;
    Handle<Label> _txtCashGoldPromotionAddtionalResource;
    Handle<SceneObject> _goBattleItem, _goBattleItem_Boost, _goBattleItem_Consum;
    Handle<Box> _goBattleItem_Footer;
    Handle<Label> _goBattleItem_Quantity;
    Handle<Button> btnGetFree, btnWatchAds;
    Handle<Label> txtGetFree, txtWatchAds, txtRefill;
    Handle<SceneObject> goWatchAdsDisable, goRefill;

    void Init(const std::optional<ShopBankItemData>& data) override;
    void SetupBanner() override;
    void OnClickBuy() override;
    void OnClickGetFree();
    void OnClickWatchAds();

    void enabled() override;
    void frame() override;

private:
    /// What a running offer adds to this pack.
    struct Bonus {
        OfferType offer;
        int amount;
    };
    int ShownValue() const;
    PriceType Currency() const;
    std::optional<Bonus> FindBonus() const;
    void ShowPrice();
    void ShowFreeCash();
    void ShowBonus();
    void ShowBattleItems();
    void AskExchange();
    void Exchange();

    Date refillDate;  ///< of the free claims
    float claimedAt = -1;
};

}  // namespace QProject
