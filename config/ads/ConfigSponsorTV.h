#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// A reward of the sponsor screen.
struct ConfigSponsorTVItem {
    int id = 0;
    int type = 0;
    std::string icon;
    int value = 0;  ///< how much of it
};

class ConfigSponsorTV : public KeyedTable<ConfigSponsorTVItem, int> {
public:
    ConfigSponsorTV() : KeyedTable("ConfigSponsorTV", "id") {}
    Shared<Row> GetConfigById(int id) const { return FindByKey(id); }
    int GetTotalRecords() const { return count(); }
};

/// The boost that the mission screen gives for an ad.
struct ConfigFreeBoostMissionInfoRecord {
    bool Enable = false;
    int ItemValue = 0;
};

class ConfigFreeBoostMissionInfo : public GConfigDataTable<ConfigFreeBoostMissionInfoRecord> {
public:
    ConfigFreeBoostMissionInfo() : GConfigDataTable("ConfigFreeBoostMissionInfo") {}
    Shared<Row> GetRecord() const { return records.first(); }  ///< the only one
};

}  // namespace QProject
