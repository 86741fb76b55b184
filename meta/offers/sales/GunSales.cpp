/*
 * Offers the player a reduced gun they don't own yet, with at least three days between offers.
 * Check only queues a popup for the world map; Offer runs when its turn comes and tests again,
 * since the player may have got the gun meanwhile. The time is stored at that point, so a popup
 * that was dropped doesn't start the wait.
 */
#include "meta/offers/sales/GunSales.h"

#include "config/ConfigManager.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/PriceType.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/Stored.h"
#include "data/UserData.h"
#include "data/weapons/OwnedGuns.h"
#include "engine/base/Date.h"
#include "engine/time/Clock.h"
#include "flow/map/MapGreetings.h"
#include "meta/offers/sales/SaleUI.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "tutorial/QuickTutorial.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/PopupController.h"

namespace QProject {

namespace {

constexpr Stored<std::int64_t> kLastSale{"gun_sale_last_time"};
constexpr int kFirstMission = 8;  ///< won; by then the player has bought a gun or two
constexpr int kDaysBetween = 3;

/// In the order of the armoury.
Shared<ItemConfig> NextGun() {
    for (const Shared<ItemConfig>& gun : Tables().configItem()->GetAllConfig()) {
        // A sale price of 0 means no sale, and one that isn't below the full price is no
        // reduction.
        const bool isReduced = gun->priceTypeUnlock == int(PriceType::PriceTypePay) && gun->priceSale > 0 &&
                               gun->priceSale < gun->priceUnlock;
        if (isReduced && !QSystem::instance()->guns.CheckHaveGun(gun->idItem)) return gun;
    }
    return nullptr;
}

void Offer(int gun) {
    PopupController& popups = *PopupController::Instance();
    // Popping hands the turn on, since no window opens that could do so later.
    if (!QuickTutorial::currentStream().empty() || QSystem::instance()->guns.CheckHaveGun(gun))
        return popups.Pop();
    kLastSale = clock().now().ticks();
    GuiManager::Show(SaleUIController::Instance(), With(gun, false));
}

}  // namespace

void GunSales::Check() {
    QSystem::instance()->guns.IsGunSale(User().idGunSale);  // ends the last one when its hour is over
    const bool isTime = clock().now().ticks() - kLastSale >= kDaysBetween * Span::kPerDay;
    if (!isTime || User().battleCompleted.Max() < kFirstMission ||
        EventShortTimeController::IsInSpecialSpace() ||
        PopupController::Instance()->HavePopup(POPUP_NAME::SALEOFFGUN))
        return;
    const Shared<ItemConfig> gun = NextGun();
    // Take is asked last, so it isn't called when there is no gun to offer.
    if (!gun || !MapGreetings::Take()) return;
    // Keeps just the gun's id, which Offer checks again.
    PopupController::Instance()->Push([id = gun->idItem] { Offer(id); }, POPUP_NAME::SALEOFFGUN,
                                      PopupController::POPUP_TYPE::CONTROLLER,
                                      PopupController::DISPLAY_TYPE::WORLDMAP);
}

}  // namespace QProject
