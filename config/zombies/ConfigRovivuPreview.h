#pragma once

#include <utility>

#include "config/GConfigDataTable.h"

namespace QProject {

/// A zombie, or a piece that zombies wear, as the gallery shows it.
struct RovivuPreviewRecord {
    int id = 0;
    std::uint16_t rovivuType = 0;
    std::string name;
    int species = 0;
    std::string desciption;
    std::string notes;             ///< 1:Fast|2:Armoured
    std::string rovivuTargetPart;  ///< parts to aim at, between vertical bars

    using Note = std::pair<int, std::string>;  ///< its kind and text
    List<Note> ListNotes() const;
    List<std::string> ListTargetPart() const;
};

class ConfigRovivuPreview : public KeyedTable<RovivuPreviewRecord, int> {
public:
    static constexpr int NORMAL_EQUIP_ID = 18;
    static constexpr int NON_PENANTRATE_EQUIP_ID = 19;
    static constexpr int ENERGY_SHIELD_EQUIP_ID = 21;
    static constexpr int PARASITE_EQUIP_ID = 31;
    static constexpr int BEACON_ID = -1;

    ConfigRovivuPreview() : KeyedTable("ConfigRovivu", "id") {}

    Shared<Row> GetRecordId(int id) const { return FindByKey(id); }
    Shared<Row> GetRecordRovivuType(int rovivuType) const { return FirstWith(&Row::rovivuType, rovivuType); }
    Shared<Row> GetBeaconId() const { return FindByKey(BEACON_ID); }
    Shared<Row> GetNormalEquip() const { return FindByKey(NORMAL_EQUIP_ID); }
    Shared<Row> GetEnergyShieldEquip() const { return FindByKey(ENERGY_SHIELD_EQUIP_ID); }
    Shared<Row> GetNonPenantrateEquip() const { return FindByKey(NON_PENANTRATE_EQUIP_ID); }
    Shared<Row> GetParasiteEquip() const { return FindByKey(PARASITE_EQUIP_ID); }
};

/// Descriptions of zombies by kind and by what they wear.
struct InfoZBConfig {
    std::uint8_t TypeRovivu = 0;
    std::uint8_t HaveHat = 0;  ///< 1 or 0
    std::uint8_t HaveShield = 0;
    std::int16_t IdString = 0;  ///< text number
    std::string des;

    /// The three numbers in a row: 1210 for kind 12 with a hat and no shield.
    std::string keyFind() const;
};

class ConfigInfoZB : public GConfigDataTable<InfoZBConfig> {
public:
    ConfigInfoZB() : GConfigDataTable("ConfigInfoZB") {}
    Shared<Row> GetConfigByKeyFind(std::string_view keyFind) const {
        return FirstWhere([&](const Row& row) { return row.keyFind() == keyFind; });
    }
};

}  // namespace QProject
