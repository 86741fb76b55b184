#include "engine/base/Log.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Box.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/shop/ShopBankView.h"
#include "meta/shop/layout/ShopBankColumn.h"
#include "meta/shop/layout/ShopBankRow.h"

namespace QProject {

/// The cards stand directly in the first row, which scrolls sideways.
void ShopBankView::CheckShowPromotionPacks() {
    Section& offers = SectionOf(Category::OFFER);
    if (offers.rows.empty()) return;
    ShopBankRow& row = *offers.rows.first();
    if (!offers.columns.empty()) offers.columns.first()->object().setActive(false);
    if (!PromotionSystem::GetListPromoInShop().empty()) UNBUILT("PromotionPacksContentItem.Init");
    row.SetupScrollRect(rect_Content, row.object().box());
}

void ShopBankView::ScrollToPack(std::string_view /*sku*/) {
    UNBUILT("PromotionPacksContentItem.Current_SKU");
}

}  // namespace QProject
