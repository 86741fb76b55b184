#pragma once

#include <cstdint>

#include "config/GConfigDataTable.h"

namespace QProject {

// Techs are perks that a gun carries in its slots. One tech exists in several rarities.

struct TechTypeRecord {
    int id = 0;
    int slot = 0;  ///< of the gun, from 1
    std::string name;
    int nameid = 0;  ///< text number
    std::string icon;
};

class ConfigTechType : public GConfigDataTable<TechTypeRecord> {
public:
    ConfigTechType() : GConfigDataTable("ConfigTech") {}
    Shared<Row> GetRecordById(int id) const { return FirstWith(&Row::id, id); }
    Shared<Row> GetRecordByIcon(std::string_view icon) const { return FirstWith(&Row::icon, icon); }
    RowList GetRecordsBySlot(int slot) const { return AllWith(&Row::slot, slot); }
    /// A tech for that slot, or for any up to it; 0 counts as the first slot.
    int RandomTechInMaxSlot(int maxSlot, bool isAnySlot) const;
};

struct TechShopRecord {
    int id = 0;
    int rare = 0;
    int priceintoken = 0;
};

class ConfigTechShop : public GConfigDataTable<TechShopRecord> {
public:
    ConfigTechShop() : GConfigDataTable("ConfigTechShop") {}
    Shared<Row> GetRecordById(int id, int rare) const {
        return FirstWhere([&](const Row& row) { return row.id == id && row.rare == rare; });
    }
};

/// What it costs to make one tech of two.
struct TechFusionRecord {
    int rare = 0;
    int star = 0;
    int pricegold = 0;
};

class ConfigTechFusion : public GConfigDataTable<TechFusionRecord> {
public:
    ConfigTechFusion() : GConfigDataTable("ConfigTechFusion") {}
    Shared<Row> GetRecordById(int rare, int star) const {
        return FirstWhere([&](const Row& row) { return row.rare == rare && row.star == star; });
    }
};

/// What a tech does. A parameter is a number, nothing, "NONE", or "BASE_ON_STAR" for the table below.
struct TechEffectRecord {
    int techid = 0;
    int rare = 0;
    std::string effType;
    int effStrId = 0;  ///< text number
    std::string color;
    std::string firstParam, secondParam, thirdParam;
};

class ConfigTechEffect : public GConfigDataTable<TechEffectRecord> {
public:
    ConfigTechEffect() : GConfigDataTable("ConfigTechEffect") {}
    RowList GetRecordById(int techid, int rare) const {
        return AllWhere([&](const Row& row) { return row.techid == techid && row.rare == rare; });
    }
};

struct TechEffectBaseOnStarRecord {
    std::string effType;
    int rare = 0;
    int star = 0;
    float value = 0;
};

class ConfigTechEffectBaseOnStar : public GConfigDataTable<TechEffectBaseOnStarRecord> {
public:
    ConfigTechEffectBaseOnStar() : GConfigDataTable("ConfigTechEffectBaseOnStar") {}
    Shared<Row> GetRecordById(std::string_view effType, int rare, int star) const {
        return FirstWhere(
            [&](const Row& row) { return row.effType == effType && row.rare == rare && row.star == star; });
    }
};

}  // namespace QProject
