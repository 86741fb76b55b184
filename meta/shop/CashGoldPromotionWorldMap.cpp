/*
 * Polls the cash and gold promotions in every frame, shows or hides the badge accordingly and
 * rewrites its countdown, so a promotion that starts or ends needs no notification.
 */
#include "meta/shop/CashGoldPromotionWorldMap.h"

#include "core/definitions/PriceType.h"
#include "engine/base/Date.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "meta/offers/BasicPacksPromotionSystem.h"
#include "meta/shorttime/EventShortTimeController.h"

namespace QProject {

/// On the short-time event's map only gold counts.
void CashGoldPromotionWorldMap::frame() {
    const bool isCash = BasicPacksPromotionSystem::CashPackPromotionData().IsActive();
    const bool isGold = BasicPacksPromotionSystem::GoldPackPromotionData().IsActive();
    // A cash promotion alone shows the badge on the normal map but not on the event's; a gold
    // promotion shows it on both.
    const bool isShown = isGold || (isCash && !EventShortTimeController::IsInSpecialSpace());
    _content->setActive(isShown);
    if (!isShown) return;
    const Span left(BasicPacksPromotionSystem::RemainingTime(isCash ? PriceType::PriceTypeGame
                                                                    : PriceType::PriceTypePay));
    _txtRemainingTime->setText(left.write(R"(hh\:mm\:ss)"));
}

DESCRIBE(CashGoldPromotionWorldMap, Component) {
    FIELDS(_content, _txtRemainingTime);
}

}  // namespace QProject
