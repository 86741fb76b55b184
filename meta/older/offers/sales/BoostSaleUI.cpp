/*
 * Holds the reduced prices and shop numbers of boosts, finds the sale window's component when its
 * controller loads it, and starts the tween that brings rewards into view.
 */
#include "meta/older/offers/sales/BoostSaleUI.h"

#include "core/definitions/BoostItems.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/tween/TweenComponent.h"

namespace QProject {

int BoostSaleUI::GetPriceSaleOffBoost(BoostItems boost) {
    switch (boost) {
        case BoostItems::NoLimitBullet:
            return SALE_OFF_PRICE_INFIBULLET;
        case BoostItems::NeverReload:
            return SALE_OFF_PRICE_NORELOAD;
        case BoostItems::DoubleGold:
            return SALE_OFF_PRICE_DOUBLECASH;
        case BoostItems::NeverRepair:
            return SALE_OFF_PRICE_NEVERREPAIR;
        default:
            return 0;
    }
}

int BoostSaleUI::GetIdItemByBoostID(BoostItems boost) {
    // The boost's number is the position: 0 gives 10, 5 gives 0 and 8 gives 15. Numbers outside 0
    // to 8 give 0 too, so a result of 0 doesn't tell which of the two it was. A change in the
    // order of BoostItems has to be followed here.
    constexpr int kItems[] = {10, 11, 12, 13, 14, 0, 16, 17, 15};  // by the boost's number
    const int number = int(boost);
    return number >= 0 && number < int(std::size(kItems)) ? kItems[number] : 0;
}

DESCRIBE(BoostSaleUI, Component) {
    OPERATIONS(BtnCloseClick, BtnShopClick);
}

Handle<SceneObject> BoostSaleUIController::Init() {
    // Looked up only when the base class reports success; otherwise saleUI keeps its value.
    if (GuiController::Init()) saleUI = guiObject->component<BoostSaleUI>();
    return guiObject;
}

void BoostSaleUIController::CorrectPosition() {
    guiObject->setLocalPosition({});
}

DESCRIBE(BoostSaleUIController, GuiController) {}

void RecieveRewardEff::ActiveAppearTween() {
    AppearTween->playForward();
}

DESCRIBE(RecieveRewardEff, Component) {
    FIELDS(AppearTween);
    OPERATIONS(ActiveAppearTween);
}
DESCRIBE(RewardKeyUnlockEff, RecieveRewardEff) {}

}  // namespace QProject
