/*
 * Declares three tables that form a tree through their ids. From a medal's id GetTiers gives its
 * tiers by medalId, and from a tier's id GetFeats gives its feats by tierId. The rows hold ids and
 * no pointers, so each step down is a new search.
 */
#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

enum class MedalBuff : std::int32_t { NONE, FIRE_POWER, HEALTH, CASH_REWARD, RAGE_POWER };

// A medal has tiers; a tier is reached by feats.

struct MedalRecord {
    std::int16_t id = 0;
    std::string icon;
    std::string name;
    std::string buffSTR;  ///< names the buff
    std::string featIcon;

    // Not read from the file: it stays NONE until ParseData has run, and doesn't follow later
    // changes of buffSTR.
    MedalBuff buff = MedalBuff::NONE;
    void ParseData();
};

class ConfigMedal : public KeyedTable<MedalRecord, std::int16_t> {
public:
    ConfigMedal() : KeyedTable("ConfigMedal", "id") {}
};

struct TierRecord {
    std::int16_t id = 0;
    std::int16_t medalId = 0;
    float buffValue = 0;
};

class ConfigTier : public GConfigDataTable<TierRecord> {
public:
    ConfigTier() : GConfigDataTable("ConfigTier") {}
    RowList GetTiers(int medalid) const { return AllWith(&Row::medalId, medalid); }
    // This table has no key, so the search takes the first row with that id.
    Shared<TierRecord> GetTier(int tierid) const { return FirstWith(&Row::id, tierid); }
};

struct FeatRecord {
    std::int16_t id = 0;
    std::int16_t tierId = 0;
    std::int16_t goldReward = 0;
    std::int16_t questType = 0;
    int descriptionId = 0;
    std::int16_t objectId = 0;
    int objectNameId = 0;
    std::int16_t counter = 0;
};

class ConfigFeat : public KeyedTable<FeatRecord, std::int16_t> {
public:
    ConfigFeat() : KeyedTable("ConfigFeat", "id") {}
    RowList GetFeats(int tierid) const { return AllWith(&Row::tierId, tierid); }
    Shared<FeatRecord> GetFeat(std::int16_t featid) const { return FindByKey(featid); }
};

}  // namespace QProject
