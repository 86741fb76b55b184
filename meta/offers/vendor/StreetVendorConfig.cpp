/*
 * Turns the JSON text of one vendor event into a list of packs and answers questions about them.
 * ReloadConfig fills the list; the other methods walk through it in the order of the text.
 * GetItemDetail returns pointers into that list, so they must not be kept across a reload, which
 * clears it.
 */
#include "meta/offers/vendor/StreetVendorConfig.h"

#include "core/util/QUtil.h"
#include "engine/base/Json.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"

namespace QProject {

bool StreetVendorConfigItem::IsValidCondition(int userinstallday, int usermaxmission,
                                              std::string_view ltvtype) const {
    // All three conditions must hold, and both limits are inclusive: a pack with install day 3 is
    // open from day 3 on.
    return (toLower(sLtvType) == "all" || contains(sLtvType, ltvtype)) && userinstallday >= iInstallDay &&
           usermaxmission >= iMinMissionId;
}

float StreetVendorConfigItem::ConvertCurrentPriceToNumber() const {
    // The sign must come last: "4.99$" and "4.99 $" give 4.99, while "$4.99" gives 0.
    if (!sCurrentPrice.ends_with('$')) return 0;
    return parseOr(trimmed(std::string_view(sCurrentPrice).substr(0, sCurrentPrice.size() - 1)), 0.f);
}

void StreetVendorConfig::ReloadConfig(std::string_view rawConfig) {
    const Json event = Json::tryParse(rawConfig);
    // Leaving before the first assignment keeps the previous event whole when the text can't be
    // read.
    if (event.isAbsent()) return;
    const auto number = [](const Json& node, std::string_view key) { return toInt(node[key].asNumber()); };
    const auto text = [](const Json& node, std::string_view key) { return QUtil::ToStringJNode(node[key]); };
    iEventCode = number(event, "eventCode");
    sEvenTitle = text(event, "eventTitle");
    iIntervalMission = number(event, "intervalMission");
    sFlashSaleTag = event["flashsaleTag"].asText();
    iLogBundleShowed = number(event, "logBundleShowed");
    aAllItems.clear();
    for (const Json& pack : event["packinfos"].elements()) {
        // The values are matched to the members of StreetVendorConfigItem by position. Changing
        // the order in one place only would compile and mix up the fields.
        aAllItems.add({number(pack, "id"), number(pack, "oldpurchaseid"), text(pack, "newsku"),
                       number(pack, "packtype"), number(pack, "minmission"), number(pack, "installday"),
                       text(pack, "typeltv"), text(pack, "crtprice"), text(pack, "fakeprice"),
                       text(pack, "saleofftag")});
    }
}

List<int> StreetVendorConfig::GetAllValidPacks(int userinstallday, int usermaxmission,
                                               std::string_view ltvtype) const {
    List<int> ids;
    for (const StreetVendorConfigItem& item : aAllItems) {
        if (item.IsValidCondition(userinstallday, usermaxmission, ltvtype)) ids.add(item.iId);
    }
    return ids;
}

// Ignores its arguments and returns each pack's id, whatever its conditions.
List<int> StreetVendorConfig::GetAllValidPacksTesting(int, int, std::string_view) const {
    List<int> ids;
    for (const StreetVendorConfigItem& item : aAllItems) ids.add(item.iId);
    return ids;
}

const StreetVendorConfigItem* StreetVendorConfig::GetItemDetail(int id) const {
    for (const StreetVendorConfigItem& item : aAllItems) {
        // If an id occurs twice, the first pack wins.
        if (item.iId == id) return &item;
    }
    return nullptr;
}

const StreetVendorConfigItem* StreetVendorConfig::GetItemDetail(int purchaseid, std::string_view sku) const {
    for (const StreetVendorConfigItem& item : aAllItems) {
        // Both have to match, since packs may share a usual product and differ in the new one.
        if (item.iOldPurchaseId == purchaseid && item.sNewSku == sku) return &item;
    }
    return nullptr;
}

List<IAPReplace> StreetVendorConfig::GetListNewIap() const {
    List<IAPReplace> products;
    // The price stays 0 and repeated products are kept, unlike in the list that
    // StreetVendorMng::Replace builds.
    for (const StreetVendorConfigItem& item : aAllItems) products.add({item.iOldPurchaseId, item.sNewSku, 0});
    return products;
}

}  // namespace QProject
