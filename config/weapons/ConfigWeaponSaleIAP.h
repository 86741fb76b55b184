#pragma once

#include <optional>

#include "config/GConfigDataTable.h"

namespace QProject {

/// A gun for real money. Beside its base row a gun can have others, for some players only.
struct WeaponSaleIAPRecord {
    int idItem = 0;
    std::string picName;
    float price = 0;
    int packid = 0;         ///< the store's pack
    std::string condition;  ///< default, or whom the row is for; see PassCondition
};

/// What the gun costs this player now.
struct WeaponSaleIAP {
    int idItem = 0;
    std::string picName;
    float price = 0;
    float OrginalPrice = 0;
    bool isSaleOff = false;
    int packid = 0;
    int orginalpackid = 0;

    explicit WeaponSaleIAP(const WeaponSaleIAPRecord& base)
        : idItem(base.idItem),
          picName(base.picName),
          price(base.price),
          OrginalPrice(base.price),
          packid(base.packid),
          orginalpackid(base.packid) {}
};

class ConfigWeaponSaleIAP : public GConfigDataTable<WeaponSaleIAPRecord> {
public:
    ConfigWeaponSaleIAP() : GConfigDataTable("ConfigWeaponSaleIAP") {}

    bool IsGunSaleByDollars(std::string_view gunName) const {
        return bool(FirstWith(&Row::picName, gunName));
    }
    Shared<Row> GetRecordById(int id, std::string_view condition) const;
    /// None for a gun without a base row.
    std::optional<WeaponSaleIAP> GetWeaponIAPSale(int id) const;

    /// Tests joined by "&", of which all must hold, or by "|": "paid:true", "paid:false" and
    /// "havegunormore:AK47", which asks for that gun or a stronger one. A "!" turns a test round.
    static bool PassCondition(std::string_view condition);
    static bool PassSingleCondition(std::string_view condition);
    static bool PassConditionPayingUser(std::string_view condition);
    static bool PassConditionWeapon(std::string_view condition);
};

}  // namespace QProject
