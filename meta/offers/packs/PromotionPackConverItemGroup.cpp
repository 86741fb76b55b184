/*
 * Finds the item of a pack by its gunPic, and shows the gold it is converted to with a text for an
 * owned gun or skin.
 */
#include "meta/offers/packs/PromotionPackConverItemGroup.h"

#include "config/offers/ConfigPromotionPacks.h"
#include "config/rewards/RewardTypes.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "meta/offers/PackGun.h"
#include "meta/offers/PromotionSystem.h"

namespace QProject {

void PromotionPackConverItemGroup::Setup(const std::string& sku, const std::string& gunPic,
                                         ItemType itemType) {
    constexpr int kTextOwnedSkin = 101763, kTextOwnedGun = 101764;
    const PromotionSystem::Items items = PromotionSystem::GetListPackItems(sku);
    const auto* row = items.find([&](const auto& item) { return item->gunPic == gunPic; });
    // Without a matching item the error is logged, and both labels keep the text they had.
    if (!row)
        return log::error(format("Cannot find converted gold value for sku {0} & gunPic {1}", sku, gunPic));
    txt_GoldValue->setText(format("+{0}", (*row)->convertGold));
    // A WEAPON gets the gun text, and whatever else IsGunOrSkin accepts gets the skin text. For
    // other types the label is left as it was.
    if (IsGunOrSkin(itemType))
        txt_OwnedItem->setText(
            QUtil::GetString(itemType == ItemType::WEAPON ? kTextOwnedGun : kTextOwnedSkin));
}

DESCRIBE(PromotionPackConverItemGroup, Component) {
    FIELDS(txt_GoldValue, txt_OwnedItem);
}

}  // namespace QProject
