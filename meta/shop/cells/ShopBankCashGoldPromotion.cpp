/*
 * Shows the header of an offer: a title, with either a running countdown or a fixed line under it.
 * Init stores the currency and the offer and makes the header visible, enabled writes the texts
 * that stay the same, and frame keeps rewriting the time left of a promotion.
 */
#include "meta/shop/cells/ShopBankCashGoldPromotion.h"

#include "core/definitions/PriceType.h"
#include "core/util/QUtil.h"
#include "engine/base/Date.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "meta/offers/BasicPacksPromotionSystem.h"

namespace QProject {

// Both fields must be set before the object is activated and enabled is called, since the title,
// the clock and the countdown all depend on them.
void ShopBankCashGoldPromotion::Init(PriceType currency, OfferType offer) {
    priceType = currency;
    offerType = offer;
    SetActive(true);
    enabled();
}

void ShopBankCashGoldPromotion::SetActive(bool isActive) {
    object().setActive(isActive);
}

void ShopBankCashGoldPromotion::enabled() {
    constexpr int kTextPromotion = 102343, kTextFirstPurchase = 102513, kTextOnlyOnce = 102514;
    const bool isPromotion = offerType == OfferType::Promotion;
    _txtTitle->setText(QUtil::GetString(isPromotion ? kTextPromotion : kTextFirstPurchase));
    if (!isPromotion) _txtRemainingTime->setText(QUtil::GetString(kTextOnlyOnce));
    _objClock->setActive(isPromotion);
}

// A first purchase offer keeps the line that enabled wrote. When a promotion's data is gone, the
// last text stays.
void ShopBankCashGoldPromotion::frame() {
    constexpr int kTextEndsIn = 102344;
    if (offerType != OfferType::Promotion || !BasicPacksPromotionSystem::GetBasicPackPromotionData(priceType))
        return;
    // The raw string keeps the backslashes, which mark the next character as plain text: 3 hours,
    // 5 minutes and 9 seconds read "03h 05m 09s".
    const std::string left =
        Span(BasicPacksPromotionSystem::RemainingTime(priceType)).write(R"(hh\h\ mm\m\ ss\s)");
    _txtRemainingTime->setText(format("{0} <color=#b1fe27>{1}</color>", QUtil::GetString(kTextEndsIn), left));
}

DESCRIBE(ShopBankCashGoldPromotion, Component) {
    FIELDS(_txtTitle, _txtRemainingTime, _objClock);
}

}  // namespace QProject
