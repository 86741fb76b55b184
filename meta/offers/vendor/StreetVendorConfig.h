#pragma once

#include <string>

#include "core/Game.h"
#include "meta/offers/CampaignLTVRule.h"

namespace QProject {

/// A pack of the vendor, and who may see it.
struct StreetVendorConfigItem {
    int iId = 0;
    int iOldPurchaseId = 0;                           ///< number of the pack's usual product
    std::string sNewSku;                              ///< product id under which the vendor sells it
    int iPackType = 0;                                ///< a RecommendPackMng::TYPE
    int iMinMissionId = 0;                            ///< highest mission that the player must have reached
    int iInstallDay = 0;                              ///< days since the first start
    std::string sLtvType;                             ///< "all", or names of spending classes
    std::string sCurrentPrice, sFakePrice, sSaleTag;  ///< "4.99$"

    bool IsValidCondition(int userinstallday, int usermaxmission, std::string_view ltvtype) const;
    float ConvertCurrentPriceToNumber() const;  ///< 0 when it isn't written as "4.99$"
};

/// One event of the vendor.
class StreetVendorConfig {
public:
    StreetVendorConfig() = default;
    explicit StreetVendorConfig(std::string_view rawConfig) { ReloadConfig(rawConfig); }
    void ReloadConfig(std::string_view rawConfig);  ///< a text that isn't JSON changes nothing

    int iEventCode = 0;
    std::string sEvenTitle, sFlashSaleTag;
    int iIntervalMission = 0;  ///< battles from one visit to the next
    int iLogBundleShowed = 0;  ///< every so many visits are reported
    List<StreetVendorConfigItem> aAllItems;

    bool IsValidEventCode(int serverCodeNumber) const { return serverCodeNumber == iEventCode; }
    List<int> GetAllValidPacks(int userinstallday, int usermaxmission, std::string_view ltvtype) const;
    List<int> GetAllValidPacksTesting(int userinstallday, int usermaxmission, std::string_view ltvtype) const;
    const StreetVendorConfigItem* GetItemDetail(int id) const;
    const StreetVendorConfigItem* GetItemDetail(int purchaseid, std::string_view sku) const;
    List<IAPReplace> GetListNewIap() const;
};

}  // namespace QProject
