#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// Battles whose scenes, zombies and guns are downloaded together.
struct ConfigDownloadRecord {
    int BattleIDStart = 0;
    int BattleIDEnd = 0;  ///< belongs to them
};

class ConfigDownload : public KeyedTable<ConfigDownloadRecord, int> {
public:
    ConfigDownload() : KeyedTable("ConfigDownload", "BattleIDStart") {}
    /// The first range with the battle in it.
    Shared<Row> GetConfigDownloadByID(int ID) const;
};

/// A bundle that comes with the game.
struct ConfigStreamingAssetsBundlesRecord {
    std::string Name;  ///< of its file, with the ending
    std::string strHighPriority;

    bool HighPriority = false;  ///< never downloaded
};

class ConfigStreamingAssetsBundles : public KeyedTable<ConfigStreamingAssetsBundlesRecord, std::string> {
public:
    ConfigStreamingAssetsBundles() : KeyedTable("ConfigStreamingAssetsBundles", "Name") {}
    Shared<Row> GetConfigById(std::string_view id) const { return FindByKey(id); }

protected:
    void OnDataLoaded() override;
};

}  // namespace QProject
