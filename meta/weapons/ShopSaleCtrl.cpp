/*
 * Fades a sale badge in and out and keeps its countdown running. ShowSale fills the labels and
 * starts a routine that rewrites the time about once a second. When the sale is over, that routine
 * fades the badge out through HideSale and raises an event for the shop. ShowSale and HideSale
 * both stop the running fade and routines first, so a repeated call replaces the old countdown
 * instead of adding a second one.
 */
#include "meta/weapons/ShopSaleCtrl.h"

#include "core/GameDirector.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/UserData.h"
#include "engine/base/Date.h"
#include "engine/object/Describe.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "meta/weapons/ShopButtonCtrl.h"
#include "meta/weapons/WeaponShopUIActionEvent.h"

namespace QProject {

void ShopSaleCtrl::ShowSale(const std::string& iconName, float percent, int regularPrice, int saleEndTime) {
    constexpr float kFade = 0.25f, kDelay = 0.2f;
    object().setActive(true);
    tweensOf(_group).stop();
    tweenAlpha(_group, 1, kFade).delay(kDelay).ease(Easing::InSine);
    if (_icon && !iconName.empty()) _icon->setSprite(ShopButtonCtrl::Icon(iconName));
    // The cast cuts the fraction off: 29.9 shows as 29%.
    _salePercent->setText(format("SALE <size=25><b>{0}%</b></size>", int(percent)));
    _regularPrice->setText(QUtil::FormatNumberWithComma(regularPrice));
    stopRoutines();
    start(StartCountDown(saleEndTime));
}

Routine ShopSaleCtrl::StartCountDown(int saleEndTime) {
    const auto remaining = [&] { return saleEndTime - QUtil::GetNumberOfSecondsFromMilestone(); };
    // Clearing idGunSale ends the countdown early, at the next tick. A remaining time of 0 is
    // still shown.
    while (QSystem::instance()->userData.idGunSale != 0 && remaining() >= 0) {
        _countDown->setText("Remaining Time " + QUtil::TimeToString(remaining() * Span::kPerSecond));
        co_await seconds(1);
    }
    HideSale();
    using enum WeaponShopUIAction;
    GameDirector::Events().HandleEvent(WeaponShopUIActionEvent(RefreshWeaponInfo));
}

void ShopSaleCtrl::HideSale() {
    constexpr float kFade = 0.15f;
    stopRoutines();
    tweensOf(_group).stop();
    // The object stays active at alpha 0; ShowSale fades the same group back to 1.
    tweenAlpha(_group, 0, kFade).ease(Easing::InSine);
}

DESCRIBE(ShopSaleCtrl, Component) {
    FIELDS(_icon, _regularPrice, _salePercent, _countDown, _group);
}

}  // namespace QProject
