/*
 * Describes drones and their skins as rows that also serve the general item and skin interfaces,
 * so code written for those can take a drone. Drones are found by number or picture name. Skins
 * need the picture name and an index together, since the skins of a drone share its name.
 */
#pragma once

#include "config/GConfigDataTable.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/skins/SkinSkills.h"
#include "config/weapons/IItemConfig.h"

namespace QProject {

struct DroneConfig : IItemConfig {
    int idItem = 0;
    // 16 bits wide, so these text numbers end at 65535, unlike idDes.
    std::uint16_t idName = 0, idNameSub = 0;  ///< text numbers
    std::string subNameColorHex;
    int idDes = 0;  ///< text number
    std::string picName;
    std::uint16_t shotType = 0;
    int price = 0;
    std::uint8_t priceType = 0;
    std::uint16_t priceSale = 0;
    std::uint16_t priceUnlock = 0;
    std::uint8_t priceTypeUnlock = 0;
    int normalPart = 0;
    int specialType = 0, specialPart = 0;

    // The getters widen the narrow columns to the types that IItemConfig asks for.
    int IdItem() const override { return idItem; }
    int IdName() const override { return idName; }
    std::string PicName() const override { return picName; }
};

class ConfigDrone : public KeyedTable<DroneConfig, int> {
public:
    ConfigDrone() : KeyedTable("ConfigDrone", "idItem") {}
    Shared<DroneConfig> GetConfigByID(int idItem) const { return FindByKey(idItem); }
    // None if no drone has the name; GetIdByPicname turns that into -1.
    Shared<DroneConfig> GetConfigByPicname(std::string_view picName) const {
        return FirstWith(&Row::picName, picName);
    }
    int GetIdByPicname(std::string_view picName) const;  ///< -1 without the drone
    // A reference to the table's own list, not a copy, so it must not be kept longer than the
    // table.
    const RowList& GetAllConfig() const { return records; }
};

/// A skin of a drone; 0 is its plain look.
struct DroneSkinRecord : ISkinRecord, SkinSkills {
    std::string picName;  ///< of the drone
    // Unique only within one drone; together with picName it names a skin.
    int index = 0;
    std::uint16_t indexInShop = 0;
    int nameID = 0, hintID = 0;  ///< text numbers
    std::string detailID;
    std::string skill;  ///< as in ConfigWeaponSkinExtend

    // Splits skill and hands each entry to ReadSkill along with this record. Until it has run, the
    // skills are there only as text.
    void ParseData();
    std::uint16_t IndexInShop() const override { return indexInShop; }
    int Index() const override { return index; }
    int NameID() const override { return nameID; }
    std::string PicName() const override { return picName; }
    int HintID() const override { return hintID; }
    std::string DetailID() const override { return detailID; }
    std::uint16_t NumOfPart() const override { return 1; }
};

class ConfigDroneSkin : public KeyedTable<DroneSkinRecord, std::string> {
public:
    // The key field is picName, which doesn't tell the skins of a drone apart; the lookups below
    // therefore filter by index as well.
    ConfigDroneSkin() : KeyedTable("ConfigDroneSkin", "picName") {}
    /// By index, without the plain drone.
    OrderedMap<int, Shared<DroneSkinRecord>> GetSkinRecords(std::string_view picName) const;
    // Unlike GetSkinRecords it doesn't leave out index 0, so it can return the row of the plain
    // look.
    Shared<DroneSkinRecord> GetSkinRecord(std::string_view picName, int index) const {
        return FirstWhere([&](const Row& row) { return row.picName == picName && row.index == index; });
    }
    int GetSkinNameResourceId(std::string_view picName, int index) const;  ///< -1 without the skin
};

}  // namespace QProject
