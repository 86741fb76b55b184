#pragma once

#include "core/Game.h"
#include "services/ads/AdTypes.h"

namespace QProject {

enum class SaleOffType : std::int32_t { Undefined = -1, BattlePassFirst = 0 };

/// Whom a sale is for; or a player, whom one may be for.
class SaleOffOfferSegment {
public:
    SaleOffType Type = SaleOffType::Undefined;
    USER_TYPE UserType = USER_TYPE::all;
    int InstallDayMin = 0;  ///< days since the first start

    SaleOffOfferSegment() = default;
    SaleOffOfferSegment(SaleOffType type, USER_TYPE userType, int installDayMin)
        : Type(type), UserType(userType), InstallDayMin(installDayMin) {}
    bool IsValidOffer(const SaleOffOfferSegment& otherSegment) const;  ///< that player may see it
};

/// The rules of the sales.
class SaleOffOfferManager {
public:
    SaleOffOfferManager() { LoadConfig(); }
    static SaleOffOfferManager& Instance();

    void LoadConfig();
    /// By a player's segment; see `RecommendPackMng::GetUserSegment`.
    bool IsValidOffer(const SaleOffOfferSegment& userSegment) const;

    OrderedMap<SaleOffType, SaleOffOfferSegment> saleOffOfferSegmentDic;
};

/// The sales that the player has bought in.
class SaleOffOfferData {
public:
    static constexpr std::string_view KEY_SALEOFF_PURCHASE = "SaleOffPurchase";  ///< in the store

    bool IsPurchasedSaleOff(SaleOffType saleOffType) const { return purchaseDic.get(saleOffType); }
    void PurchaseSaleOff(SaleOffType saleOffType) { purchaseDic.set(saleOffType, true); }
    void LoadData();
    void LoadDataFromString(const std::string& text);
    void WriteData() const;
    std::string GetRawData() const;  ///< "0:1;"

private:
    OrderedMap<SaleOffType, bool> purchaseDic;
};

}  // namespace QProject
