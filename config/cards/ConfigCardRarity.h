#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

enum class CardRarity : std::int32_t {
    Common = 0,
    Uncommon = 1,
    Rare = 2,
    Legendary = 3,
    Undefined = 4,
    Count = 5
};

/// What cards of a rarity add to the player's power, and how many copies an upgrade takes.
struct ConfigCardRarityRecord {
    std::string strCardRarity;
    std::string calculationPower;
    float paramPower1 = 0, paramPower2 = 0, paramPower3 = 0, paramPower4 = 0;
    float MaxLevelPower = 0;
    std::string calculationCardUpgrade;
    float paramCardUpgrade1 = 0, paramCardUpgrade2 = 0, paramCardUpgrade3 = 0, paramCardUpgrade4 = 0;
    float MaxLevelCardUpgrade = 0;

    QProject::CardRarity CardRarity = QProject::CardRarity::Common;
    void ParseData();
    float GetPowerIncrease(int level) const;  ///< 0 below level 1
    int GetCardUpgrade(int level) const;      ///< copies from this level to the next
};

class ConfigCardRarity : public GConfigDataTable<ConfigCardRarityRecord> {
public:
    ConfigCardRarity() : GConfigDataTable("ConfigCardRarity") {}
    Shared<Row> GetConfig(CardRarity rarity) const { return FirstWith(&Row::CardRarity, rarity); }
};

/// How many more cards a box of some level holds.
struct CardByProgressionGachaBoxRecord {
    int id = 0;
    int boxLevel = 0;  ///< first level of the row
    float cardMultiplier = 0;
};

class ConfigCardByProgressionGachaBox : public KeyedTable<CardByProgressionGachaBoxRecord, int> {
public:
    ConfigCardByProgressionGachaBox() : KeyedTable("ConfigCardByProgressionGachaBox", "id") {}
    Shared<Row> GetConfigByBoxLevel(int boxLevel) const;
};

}  // namespace QProject
