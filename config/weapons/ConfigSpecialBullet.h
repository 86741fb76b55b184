#pragma once

#include "config/GConfigDataTable.h"
#include "engine/base/OrderedSet.h"

namespace QProject {

struct AmmoCrateRecord {
    std::uint16_t id = 0;
    std::uint16_t type = 0;
    std::string name;
    std::uint16_t level = 0;
    float time = 0;
};

class ConfigAmmoCrate : public KeyedTable<AmmoCrateRecord, std::uint16_t> {
public:
    ConfigAmmoCrate() : KeyedTable("ConfigAmmoCrate", "id") {}
    Shared<Row> Get(int id) const { return FirstWith(&Row::id, id); }
};

/// What special ammunition does to health, armour and shields, and the harm that stays.
struct SpecialBulletRecord {
    std::uint16_t id = 0;
    std::uint16_t type = 0;
    std::uint16_t level = 0;
    float healthDmgRate = 0, armorDmgRate = 0, energyShieldDmgRate = 0;
    std::uint16_t debuffType = 0;
    float duration = 0;
    float dotMultiflier = 0;  ///< of the damage over time
};

class ConfigSpecialBullet : public KeyedTable<SpecialBulletRecord, std::uint16_t> {
public:
    ConfigSpecialBullet() : KeyedTable("ConfigSpecialBullet", "id") {}
    Shared<Row> Get(std::uint16_t type, std::uint16_t lv) const {
        return FirstWhere([&](const Row& row) { return row.type == type && row.level == lv; });
    }
};

/// The skill sets of guns; no skill belongs to one any more.
struct SkillSetRecord {
    std::string skillType;
    std::string name;
    std::string desc;
};

class ConfigSkillSet : public GConfigDataTable<SkillSetRecord> {
public:
    ConfigSkillSet() : GConfigDataTable("ConfigSkillSet") {}

    OrderedSet<std::string> skills;  ///< all types that the table names

    bool Has(std::string_view /*skill*/) const { return false; }
    Shared<Row> Get(std::string_view /*skill*/) const { return nullptr; }

protected:
    void OnDataLoaded() override;
};

}  // namespace QProject
