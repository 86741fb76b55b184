/*
 * Ties the pack, first purchase and price tables to their columns, builds the indexes for finding
 * packs and picks the smallest pack of an item.
 */
#include "config/offers/ConfigBasicGamePack.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(PackConfig) {
    FIELDS(index, value, oldValue, fakePrice, typeA, Price, newPrice, priceType, paymentType, paymentParam,
           paymentIdx, bonus, bonusText, icon, tagIndex, idText, iOSValue, iOSPrice, iOSNewPrice, iOSBonus,
           wp8Value, wp8Price, wp8NewPrice, wp8Bonus, nIAID, nIAValue, nIAPrice, nIANewPrice, nIABonus);
    whenEmpty("0", {"oldValue", "paymentParam", "idText", "iOSValue", "iOSPrice", "iOSNewPrice", "iOSBonus",
                    "wp8Value", "wp8Price", "wp8NewPrice", "wp8Bonus", "nIAValue", "nIAPrice", "nIANewPrice",
                    "nIABonus"});
}
DESCRIBE(FirstPurchaseItemRecord) {
    FIELDS(index, item, type, icon, amount, scale);
}
DESCRIBE(X2PricingRecord) {
    FIELDS(Sku);
}
static const RegisterTable<ConfigBasicGamePack> kConfigBasicGamePack("ConfigBasicGamePack");
static const RegisterTable<ConfigFirstPurchaseItem> kConfigFirstPurchaseItem("ConfigFirstPurchaseItem");
static const RegisterTable<ConfigX2Pricing> kConfigX2Pricing("ConfigX2Pricing");

void ConfigBasicGamePack::OnDataLoaded() {
    // The getters in the header ask for these indexes by name, so a name or key type changed here
    // must change there too.
    RebuildIndexField<std::uint8_t>("index");
    RebuildIndexField<std::uint8_t>("typeA");
    RebuildIndexField<std::int16_t>("paymentIdx");
}

Shared<PackConfig> ConfigBasicGamePack::GetMinConfigByID(std::uint8_t id) const {
    // The list is a separate one, so sorting it leaves the table's order alone. Packs are compared
    // by the general value, not by the amounts of single stores, and an item without packs gives
    // null.
    RowList packs = AllWith(&Row::typeA, id);
    packs.sort([](const auto& a, const auto& b) { return a->value < b->value; });
    return packs.empty() ? nullptr : packs.first();
}

}  // namespace QProject
