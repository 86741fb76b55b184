/*
 * Fills one line of a box's odds with the icon, the localized name and the rate of a rarity.
 */
#include "meta/boxes/ItemCardPercent.h"

#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "meta/cards/CardSystemController.h"

namespace QProject {

void ItemCardPercent::Init(CardRarity rarity, float percent) {
    icon->setSprite(CardSystemController::GetSpriteRGBA(QUtil::GetCardInfoImage(rarity)));
    txtRarity->setText(CardSystemController::GetCardRarity_Localized(rarity));
    // The rate is already in percent and is not scaled: 0.5 means half a percent.
    txtPercent->setText(format("{0}%", percent));
}

DESCRIBE(ItemCardPercent, Component) {
    FIELDS(icon, txtRarity, txtPercent);
}

}  // namespace QProject
