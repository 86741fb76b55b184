#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "meta/older/OlderController.h"

namespace engine {
class TweenComponent;
}

namespace QProject {

enum class BoostItems : std::int32_t;

/// Older boosts at a reduced price. The boosts are gone, and so is what this showed of them.
class BoostSaleUI : public Component {
public:
    static constexpr int SALE_OFF_PRICE_NORELOAD = 1400, SALE_OFF_PRICE_INFIBULLET = 400;
    static constexpr int SALE_OFF_PRICE_DOUBLECASH = 700, SALE_OFF_PRICE_NEVERREPAIR = 500;

    // Of a boost; 0 for those without.
    static int GetPriceSaleOffBoost(BoostItems boost);
    static int GetIdItemByBoostID(BoostItems boost);  ///< its number in the shop

    void ShowSale(BoostItems /*boost*/) {}
    void BtnCloseClick() {}
    void BtnShopClick() {}
};

class BoostSaleUIController : public GuiController {
public:
    Handle<BoostSaleUI> saleUI;

    BoostSaleUIController() { PrefabName = "Older/Offers/BoostSale"; }
    Handle<SceneObject> Init() override;
    void CorrectPosition();  ///< to the middle of the screen
};

// Rewards and keys that grow into view when their screen asks for it.

class RecieveRewardEff : public Component {
public:
    Handle<TweenComponent> AppearTween;  ///< set in the template
    void ActiveAppearTween();
};

class RewardKeyUnlockEff : public RecieveRewardEff {};

}  // namespace QProject
