#include "meta/offers/packs/IconOfferPromotionPacks.h"

#include "config/offers/ConfigPromotionPacks.h"
#include "core/Game.h"
#include "core/definitions/QDefine.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/Component.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/offers/packs/OptionalWidgets.h"
#include "meta/offers/packs/PromotionPacksContentFormat.h"
#include "meta/offers/packs/PromotionPacksContentItem.h"
#include "meta/passes/PassSystem.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void IconOfferPromotionPacks::SetIcon(Handle<PromotionPacksContentItem> item) {
    using enum PromotionPackFormat;
    const PromotionSystem::Pack pack = item ? PromotionSystem::PackOf(item->Current_SKU()) : nullptr;
    object().setActive(bool(pack));
    if (!pack) return;
    // Everything is hidden first, because the icon can be given one item after another and would
    // otherwise keep the former layout's group.
    SetShown(baseIcon, false);
    for (const auto& group : {iconGunDeal, iconSkinDeal, iconDestructionPack, iconExclusiveSkinDeal})
        group->setActive(false);
    ContentItem = item;
    switch (pack->packFormat) {
        case FORMAT_1:
        case FORMAT_3:
            return Mirror(iconGunDeal, imgGunDeal, 2);
        case FORMAT_2:
            return Mirror(iconDestructionPack, imgDestructionPack, 4);
        case FORMAT_6:
            return Mirror(iconSkinDeal, imgSkinDeal, 2);
        case FORMAT_10:
            // This shares its group with FORMAT_6 but mirrors three images instead of two. With
            // FORMAT_6 the third stays hidden, as Mirror hides the whole list.
            return Mirror(iconSkinDeal, imgSkinDeal, 3);
        case FORMAT_16:
            return Mirror(iconExclusiveSkinDeal, {imgExclusiveSkinDeal}, 1);
        default:
            ContentItem = nullptr;
            SetShown(baseIcon, true);
            baseIcon->setSprite(PictureOf(pack->packFormat));
    }
}

Handle<Sprite> IconOfferPromotionPacks::PictureOf(PromotionPackFormat layout) {
    using enum PromotionPackFormat;
    static constexpr FixedTexts<PromotionPackFormat, 10> kPictures = {
        {{FORMAT_4, "icon_offer_no_ads"},
         {FORMAT_5, "img_gold_cash_offer"},
         {FORMAT_7, "icon_offer_the_vault"},
         {FORMAT_8, "icon_offer_card_box_deal"},
         {FORMAT_9, "restore"},
         {FORMAT_11, "wheel_ticket_01"},
         {FORMAT_12, "icon_offer_card_box_deal"},
         {FORMAT_13, "icon_gpgs_download"},
         {FORMAT_14, "img_gold_offer"},
         {FORMAT_15, "img_gold_cash_offer"}}};
    // This picture comes from PassSystem, so it bypasses the table. A layout found in neither
    // place gives a null sprite.
    if (layout == FORMAT_18) return PassSystem::GetSeasonPassSprite("Pack_Icon");
    const char* name = kPictures.find(layout);
    return name ? GUIManager::GetSpriteRGBA(name) : nullptr;
}

void IconOfferPromotionPacks::Mirror(const Handle<SceneObject>& group, const List<Handle<Image>>& images,
                                     int count) {
    group->setActive(true);
    for (const Handle<Image>& image : images) SetShown(image, false);
    // The list must hold at least count images, since the range is taken without a check.
    mirrors = {images.begin(), images.begin() + count};
}

void IconOfferPromotionPacks::frame() {
    if (!ContentItem || !ContentItem->currentFormat) return;
    for (int slot = 0; slot < mirrors.size(); ++slot) {
        // The card may have fewer guns than there are mirrors. With three mirrors and two gun
        // images, slot 2 yields null and its mirror is hidden.
        const Handle<Image> gun = InSlot(ContentItem->currentFormat->imgGuns, slot);
        const bool isFilled = gun && gun->object().isActive();
        SetShown(mirrors[slot], isFilled);
        if (isFilled) mirrors[slot]->setSprite(gun->sprite());
    }
}

DESCRIBE(IconOfferPromotionPacks, Component) {
    FIELDS(baseIcon, iconGunDeal, imgGunDeal, iconSkinDeal, imgSkinDeal, iconDestructionPack,
           imgDestructionPack, iconExclusiveSkinDeal, imgExclusiveSkinDeal);
}

}  // namespace QProject
