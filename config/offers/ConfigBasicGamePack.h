/*
 * Holds the packs of the older bank, the items of the first purchase offer and a list of store
 * products. Packs are found by index, typeA or paymentIdx through indexes that exist once
 * OnDataLoaded has run. The lookup by store product and the smallest pack compare a field of the
 * rows instead.
 */
#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// A pack of the older bank, with amounts and prices for each store.
struct PackConfig {
    std::uint8_t index = 0;
    int value = 0, oldValue = 0;  ///< amounts
    std::string fakePrice;
    std::uint8_t typeA = 0;  ///< the item that it holds
    float Price = 0, newPrice = 0;
    std::uint8_t priceType = 0;
    std::int16_t paymentType = 0;
    int paymentParam = 0;
    // Its index is built for this 16-bit type, so the type, the index and the cast in
    // GetConfigByPaymentIdx must change together.
    std::int16_t paymentIdx = 0;
    std::int16_t bonus = 0;
    std::string bonusText;
    std::string icon;
    std::uint8_t tagIndex = 0;
    int idText = 0;
    // In the amounts and prices of the stores, 0 can also mean that the cell was left empty.
    int iOSValue = 0;
    float iOSPrice = 0, iOSNewPrice = 0;
    std::int16_t iOSBonus = 0;
    int wp8Value = 0;
    float wp8Price = 0, wp8NewPrice = 0;
    std::int16_t wp8Bonus = 0;
    std::string nIAID;  ///< store product
    int nIAValue = 0, nIAPrice = 0, nIANewPrice = 0;
    std::int16_t nIABonus = 0;
};

class ConfigBasicGamePack : public GConfigDataTable<PackConfig> {
public:
    ConfigBasicGamePack() : GConfigDataTable("ConfigBasicGamePack") {}

    Shared<Row> GetConfigByIndex(std::uint8_t index) const { return FindRecordByIndex("index", index); }
    // Several packs can hold the same item, and this returns just one of them; use
    // GetMinConfigByID where the amount matters.
    Shared<Row> GetConfigByTypeA(std::uint8_t itemID) const { return FindRecordByIndex("typeA", itemID); }
    Shared<Row> GetConfigByPaymentIdx(int pmIdx) const {
        // The number must fit into 16 bits, from -32768 to 32767, to keep its value as a key.
        return FindRecordByIndex("paymentIdx", static_cast<std::int16_t>(pmIdx));
    }
    Shared<Row> GetMinConfigByID(std::uint8_t id) const;  ///< the smallest pack of an item
    Shared<Row> GetConfigByNIAID(std::string_view value) const { return FirstWith(&Row::nIAID, value); }

protected:
    void OnDataLoaded() override;
};

/// An item of the offer for a first purchase.
struct FirstPurchaseItemRecord {
    std::uint8_t index = 0;
    std::string item;
    std::string type;
    std::string icon;
    int amount = 0;
    float scale = 0;
};

class ConfigFirstPurchaseItem : public KeyedTable<FirstPurchaseItemRecord, std::uint8_t> {
public:
    ConfigFirstPurchaseItem() : KeyedTable("ConfigFirstPurchaseItem", "index") {}
    Shared<Row> GetConfigByIndex(std::uint8_t index) const { return FindByKey(index); }
    // Hands out the table's own list, not a copy, so the reference must not outlive the table.
    const RowList& GetListItem() const { return records; }
};

/// A store product of doubled price.
struct X2PricingRecord {
    std::string Sku;
};

class ConfigX2Pricing : public KeyedTable<X2PricingRecord, std::string> {
public:
    ConfigX2Pricing() : KeyedTable("ConfigX2Pricing", "Sku") {}
    // Only tells whether a row exists; a null result turns into false.
    bool IsContainSku(std::string_view sku) const { return bool(FirstWith(&Row::Sku, sku)); }
};

}  // namespace QProject
