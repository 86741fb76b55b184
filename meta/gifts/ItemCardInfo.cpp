/*
 * Fills one entry of a box's contents: the rarity picks the picture, and the amount is written
 * behind an x, so 5 gives "x5".
 */
#include "meta/gifts/ItemCardInfo.h"

#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/cards/CardSystemController.h"

namespace QProject {

void ItemCardInfo::Init(CardRarity rarity, int amount) {
    icon->setSprite(CardSystemController::GetSpriteRGBA(QUtil::GetCardInfoImage(rarity)));
    txtAmount->setText("x" + std::to_string(amount));
}

DESCRIBE(ItemCardInfo, Component) {
    FIELDS(icon, txtAmount);
}

}  // namespace QProject
