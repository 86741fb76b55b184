/*
 * Finds drones and their skins by picture name, and breaks a skin's skill text into single skills
 * when the row is parsed. The ID lookups build on the record lookups and turn a missing record
 * into -1.
 */
#include "config/drones/ConfigDrone.h"

#include "config/TableClass.h"
#include "config/skins/ConfigWeaponSkinExtend.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(DroneConfig) {
    FIELDS(idItem, idName, idNameSub, subNameColorHex, idDes, picName, shotType, price, priceType, priceSale,
           priceUnlock, priceTypeUnlock, normalPart, specialType, specialPart);
}
DESCRIBE(DroneSkinRecord) {
    FIELDS(picName, index, indexInShop, nameID, hintID, detailID, skill);
}
static const RegisterTable<ConfigDrone> kConfigDrone("ConfigDrone");
static const RegisterTable<ConfigDroneSkin> kConfigDroneSkin("ConfigDroneSkin");

int ConfigDrone::GetIdByPicname(std::string_view picName) const {
    const Shared<Row> drone = GetConfigByPicname(picName);
    return drone ? drone->idItem : -1;
}

void DroneSkinRecord::ParseData() {
    // Bars part the entries and colons the parts of one: "a:1|b:2" gives two entries of two parts.
    // A bar at the end adds no entry.
    for (const std::string& entry : split(skill, '|', EmptyPieces::Drop)) {
        // An entry that ReadSkill refuses is logged and passed over, so the ones after it are
        // still read.
        if (!ReadSkill(*this, split(entry, ':')))
            log::error(format("{0} has an unknown skill: {1}", picName, entry));
    }
}

OrderedMap<int, Shared<DroneSkinRecord>> ConfigDroneSkin::GetSkinRecords(std::string_view picName) const {
    OrderedMap<int, Shared<Row>> skins;
    for (const Shared<Row>& skin : AllWith(&Row::picName, picName)) {
        // Index 0, the plain look, and negative ones stay out.
        if (skin->index >= 1) skins.set(skin->index, skin);
    }
    return skins;
}

int ConfigDroneSkin::GetSkinNameResourceId(std::string_view picName, int index) const {
    const Shared<Row> skin = GetSkinRecord(picName, index);
    return skin ? skin->nameID : -1;
}

}  // namespace QProject
