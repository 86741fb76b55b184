#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

enum class EffectID : std::int32_t;

/// Gold and sound from a number of kills in a row on.
struct ConfigComboRecord {
    std::uint8_t ID = 0;
    std::uint8_t from = 0;
    std::string Description;
    std::uint16_t gold = 0;
    std::uint16_t sound = 0;

    EffectID eSound() const { return EffectID(sound); }
};

/// Steps in ascending order.
class ConfigCombo : public KeyedTable<ConfigComboRecord, std::uint8_t> {
public:
    ConfigCombo() : KeyedTable("ConfigCombo", "ID") {}
    /// A copy of the step that the combo has reached, or none.
    Shared<Row> GetGoldAtCombo(std::uint8_t combo) const;
    Shared<Row> GetGoldAtComboMax() const { return GetGoldAtCombo(records.last()->from); }
    const RowList& GetAll() const { return records; }
};

/// Gold for a head shot from a player level on.
struct ConfigMoneyHeadShotRecord {
    std::uint8_t ID = 0;
    std::uint8_t fromRank = 0;
    std::uint8_t gold = 0;
};

/// Steps in ascending order.
class ConfigMoneyHeadShot : public KeyedTable<ConfigMoneyHeadShotRecord, std::uint8_t> {
public:
    ConfigMoneyHeadShot() : KeyedTable("ConfigMoneyHeadShot", "ID") {}
    std::uint8_t GetGoldAtCombo(int rank) const;  ///< 1 below the first step
};

}  // namespace QProject
