/*
 * Builds the card of a pack from its record: texts and price first, then a picture for each name
 * in itemImage and a reward cell for each name in itemReward. OnSetItemStatus keeps the state in
 * itemData, and OnClickBuy reads it there to decide whether a purchase may start.
 */
#include "meta/shop/cells/ShopBankItemOffer.h"

#include "core/util/QUtil.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/shop/cells/ShopBankItem.h"
#include "meta/shop/cells/ShopBankItemData.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/rewards/ItemReward.h"

namespace QProject {

void ShopBankIconOffer::Init(std::string_view imageName) {
    img_IconOffer->setSprite(GUIManager::GetSpriteRGBA(imageName));
}

void ShopBankItemOffer::Init(const std::optional<ShopBankItemData>& data) {
    ShopBankItem::Init(data);
    img_BackGround->setSprite(GUIManager::GetSpriteBase(itemData.backGroundImage));
    SetButtonSprite("btn_yellow");
    TakeFormatSize();
    txt_ItemValue->setText(QUtil::FormatNumberWithComma(itemData.itemValue));
    txt_Title->setText(itemData.title);
    txt_Price->setText(StorePrice());
    txt_Desc->setText(itemData.desc);

    // The copies of an earlier Init have to go, or a card filled twice would show both sets. The
    // loop relies on destroy taking the child out of its group at once.
    for (const Handle<SceneObject>& group : {group_IconOfferImage, group_ItemReward}) {
        while (group->childCount() > 0) destroy(group->child(0));
    }
    for (const std::string& image : split(itemData.itemImage, ';')) {
        if (!isBlank(image))
            world().copy(iconOffer, group_IconOfferImage)->component<ShopBankIconOffer>()->Init(image);
    }
    // Names and amounts are matched by position: "a;b" with "5;20" gives 5 of a and 20 of b. A
    // blank name is skipped together with its amount, and each other name needs an amount at its
    // own place.
    const List<std::string> images = split(itemData.itemReward, ';'),
                            amounts = split(itemData.itemRewardAmount, ';');
    for (int i = 0; i < images.size(); ++i) {
        if (isBlank(images[i])) continue;
        world()
            .copy(itemReward, group_ItemReward)
            ->component<ItemReward>()
            ->Init({"", images[i], parse<int>(amounts[i]), {}, RewardType::Cash});
    }
    SetupBanner();
}

void ShopBankItemOffer::OnSetItemStatus(ShopBankItemStatus status) {
    itemData.itemStatus = status;
    if (status != ShopBankItemStatus::LOCK) return;
    btnBuy_Primary->object().setActive(false);
    SetButtonSprite("btn_gray");
}

void ShopBankItemOffer::OnClickBuy() {
    ShopBankItem::OnClickBuy();
    // DEACTIVE changes nothing on the card in OnSetItemStatus, so its clicks still arrive and are
    // stopped here.
    if (itemData.itemStatus != ShopBankItemStatus::LOCK &&
        itemData.itemStatus != ShopBankItemStatus::DEACTIVE)
        BuyAndRefreshShop();
}

DESCRIBE(ShopBankIconOffer, Component) {
    FIELDS(img_IconOffer);
}
DESCRIBE(ShopBankItemOffer, ShopBankItem) {
    FIELDS(iconOffer, group_IconOfferImage, itemReward, group_ItemReward);
}

}  // namespace QProject
