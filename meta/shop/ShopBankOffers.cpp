/*
 * Fills the offer row with one card per promotion pack, brings the cards in one after another and
 * slides the row to a wanted pack. CheckShowPromotionPacks has to run before ShowSections, because
 * HasGoods judges the offers by the active children of this row. ScrollToPack is called at the end
 * of a jump to the offers and looks only at the cards that the last fill left active.
 */
#include "config/offers/ConfigPromotionPacks.h"
#include "engine/base/Log.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/ui/Box.h"
#include "engine/ui/UiTweens.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/offers/packs/PromotionPacksContentItem.h"
#include "meta/shop/ShopBankView.h"
#include "meta/shop/layout/ShopBankColumn.h"
#include "meta/shop/layout/ShopBankRow.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/BaseView.h"
#include "ui/shells/Shells.h"

namespace QProject {

/// The cards stand directly in the first row, which scrolls sideways.
void ShopBankView::CheckShowPromotionPacks() {
    constexpr float kCardScale = 0.7f;
    Section& offers = SectionOf(Category::OFFER);
    if (offers.rows.empty()) return;
    ShopBankRow& row = *offers.rows.first();
    if (!offers.columns.empty()) offers.columns.first()->object().setActive(false);
    const PromotionSystem::Packs packs = PromotionSystem::GetListPromoInShop();
    // Cards are never removed, only added. With 5 cards from an earlier fill and 3 packs now,
    // nothing is copied and the loop below switches off cards 3 and 4.
    while (lst_PromotionItem.size() < packs.size()) {
        const Handle<SceneObject> card =
            row.lst_GoChildren.add(world().copy(promoPacksContentItem, row.object()));
        card->setLocalScale(Vector3::one() * kCardScale);
        lst_PromotionItem.add(card->component<PromotionPacksContentItem>());
    }
    for (int i = 0; i < lst_PromotionItem.size(); ++i) {
        lst_PromotionItem[i]->isInit = false;
        lst_PromotionItem[i]->object().setActive(i < packs.size());
        if (i < packs.size()) lst_PromotionItem[i]->Init(packs[i]->sku);
    }
    if (std::exchange(CanPlayIntroAnim, false)) SlidePacksIn();
    row.SetupScrollRect(rect_Content, row.object().box());
}

/// Only when the shop was opened from the map.
void ShopBankView::SlidePacksIn() {
    constexpr float kFirstDelay = 0.2f, kBetween = 0.1f;
    const Handle<BaseView> shell = object().componentUpwards<BaseView>();
    const auto below =
        Wrenkit::UI::ViewManager::GetInstance()->GetNearestViewAs<BaseView>(*shell, ViewLayerType::Main);
    if (!below || below->TypeName() != "Screen_WorldMapView") return;
    int shown = 0;
    for (const Handle<PromotionPacksContentItem>& card : lst_PromotionItem) {
        // Only active cards are counted, so hidden ones leave no pause: the delays are 0.2, 0.3,
        // 0.4 seconds and so on.
        if (card->object().isActiveSelf()) card->PlayAppearAnim(kFirstDelay + kBetween * float(shown++));
    }
}

void ShopBankView::ScrollToPack(std::string_view sku) {
    constexpr float kPlaceInView = 900, kSeconds = 0.25f;
    List<Handle<PromotionPacksContentItem>> shown = lst_PromotionItem;
    shown.removeWhere([](const auto& card) { return !card->object().isActiveSelf(); });
    const int place = shown.findIndex([sku](const auto& card) { return card->Current_SKU() == sku; });
    // Minus one means that no active card has this pack; for the first card the row stays where it
    // is.
    if (place <= 0) return;
    const Handle<Box> row = SectionOf(Category::OFFER).rows.first()->object().box();
    // A card at x 1500 moves the row to 900 - 1500 = -600; its height is kept.
    tweenAnchored(row, {kPlaceInView - shown[place]->object().localPosition().x, kSame}, kSeconds);
}

}  // namespace QProject
