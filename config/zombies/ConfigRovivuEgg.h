#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// The zombies that hatch from an egg.
struct RovivuEggRecord {
    std::uint16_t id = 0;
    std::uint32_t eggId = 0;
    int rovivuId = 0;
    std::int16_t amount = 0;
    float speed = 0;
};

class ConfigRovivuEgg : public KeyedTable<RovivuEggRecord, std::uint16_t> {
public:
    ConfigRovivuEgg() : KeyedTable("ConfigRovivuEgg", "id") {}
    RowList Get(std::uint32_t eggId) const { return AllWith(&Row::eggId, eggId); }
};

/// How strong an egg is. Waves count from 0, levels from 1.
struct RovivuEggLevelRecord {
    std::uint16_t level = 0;
    float hp = 0;
    std::int16_t damage = 0;
    float armor = 0;
    float energyShield = 0;
};

class ConfigRovivuEggLevel : public GConfigDataTable<RovivuEggLevelRecord> {
public:
    ConfigRovivuEggLevel() : GConfigDataTable("ConfigRovivuEggLevel") {}
    Shared<Row> Get(int wave) const { return FirstWith(&Row::level, wave + 1); }
};

}  // namespace QProject
