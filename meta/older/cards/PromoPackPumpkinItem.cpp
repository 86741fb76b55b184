/*
 * Fills an entry in a list of packs and passes a press on its button on to the older products.
 * UpdateInfo has to run first, because the button buys by the number stored there.
 */
#include "meta/older/cards/PromoPackPumpkinItem.h"

#include "config/ConfigManager.h"
#include "config/offers/ConfigRecommend.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/older/OlderProducts.h"

namespace QProject {

void PromoPackPumpkinItem::UpdateInfo(const RecommendPackRecord& pack) {
    const auto items = Tables().configRecommendPackItem_Event()->GetListItemByPackID(pack.index);
    purchaseIdOfBtn = pack.purchaseId;
    defaultPriceOfBtn = pack.price;
    packName->setText(pack.name);
    price->setText(OlderPrice(pack.purchaseId, pack.price));
    // Only the first item's amount is told; an empty pack leaves the label as it was.
    if (!items.empty()) number->setText(std::to_string(items.first()->amount));
}

void PromoPackPumpkinItem::BtnBuyPack() {
    BuyOlderProduct(purchaseIdOfBtn);
}

DESCRIBE(PromoPackPumpkinItem, Component) {
    FIELDS(packid, packName, price, number, icon);
    OPERATIONS(BtnBuyPack);
}

}  // namespace QProject
