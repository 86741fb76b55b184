#pragma once

#include "config/GConfigDataTable.h"
#include "engine/base/Date.h"

namespace QProject {

enum class GunSkinSaleStatus : std::int32_t {
    Available = 0,
    Comingsoon = 1,
    InEvent = 2,
    NextEvent = 3,
    None = 4,  ///< there is no such skin
    WaitingForAvailable = 5,
    NA = 6,  ///< not worked out yet
    UserOwned = 7
};

/// When and for how much the shop sells a skin.
struct SkinForSaleRecord {
    std::string picName;
    int skinIndex = 0;
    int price = 0;
    int pricesaleoff = 0;
    std::string group;  ///< rule of the sale: A, SURVIVALCUP, SEASONPASS, C or E
    std::string strtimestart, strtimeend, strtimeforavailable;  ///< as in 24/7/2024 08:00
    int pricetype = 0;                                          ///< a PriceType

    Date datestart, dateend, dateforavailable;
    GunSkinSaleStatus status = GunSkinSaleStatus::NA;  ///< see SellStatus
    bool AutoSaleOff = false;                          ///< reduced some months after its event
    int AutoSaleOffPrice = 0;

    void ParseData();
    void InitStatus();
    GunSkinSaleStatus SellStatus();
    int SaleOffPrice() const { return AutoSaleOff ? AutoSaleOffPrice : pricesaleoff; }
    /// Ticks until the status changes; below 0 it has just been worked out anew.
    std::int64_t GetRemainTime();

    bool IsOwned() const;
    bool CanBeBought() const;     ///< for gold, and the player hasn't
    bool IsSeasonReward() const;  ///< of the season pass that runs
};

/// Hidden skins that the player doesn't own leave the table when it is first asked for one.
class ConfigSkinForSale : public GConfigDataTable<SkinForSaleRecord> {
public:
    ConfigSkinForSale() : GConfigDataTable("ConfigSkinForSale") {}

    void RemoveUnusedRecord();
    void InitStatusAll();
    /// None while the pass or cup that the skin belongs to doesn't show it.
    Shared<SkinForSaleRecord> GetRecordByPicName(std::string_view picname, int skinindex);
    RowList GetRecordsByPicName(std::string_view picname);
    bool HasSaleOff(std::string_view picname);
    bool HasSaleOff();
};

}  // namespace QProject
