#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// The emblem of a rank, made of sprites.
struct RankIconConfig {
    std::uint8_t ID = 0;  ///< ranks run from 1
    std::string back1, back2;
    std::string icon1, icon2, icon3, icon4, icon5;
    std::uint8_t obIndexNeo = 0;  ///< which decoration it shows
    float adjustY = 0;            ///< moves the icon up
};

class ConfigRankIcon : public KeyedTable<RankIconConfig, std::uint8_t> {
public:
    ConfigRankIcon() : KeyedTable("ConfigRankIcon", "ID") {}
    /// Past the last rank that one's.
    Shared<RankIconConfig> GetConfigByLevel(std::uint8_t id) const;
};

/// What each variant of the rank test switches on.
struct ABTestRankSystemRecord {
    std::string Type;
    int EndlessRank = 0;
    int ChallengeRank = 0;
    int DailyQuestRank = 0;
    int MaxGunLevel = 0;
    bool UpgradeGunPopup = false;
};

class ConfigABTestRankSystem : public KeyedTable<ABTestRankSystemRecord, std::string> {
public:
    ConfigABTestRankSystem() : KeyedTable("ConfigABTestRankSystem", "Type") {}
    Shared<Row> GetABTestRankSystemRecord(std::string_view type) const { return FindByKey(type); }
};

struct PlayerAvatarLevelRecord {
    int avatarId = 0;
    int level = 0;
    int descId = 0;
    int upgradeId = 0;
};

class ConfigPlayerAvatarLevel : public GConfigDataTable<PlayerAvatarLevelRecord> {
public:
    ConfigPlayerAvatarLevel() : GConfigDataTable("ConfigPlayerAvatarLevel") {}
    Shared<Row> Get(int avatarId, int level) const {
        return FirstWhere([&](const Row& row) { return row.avatarId == avatarId && row.level == level; });
    }
    RowList Get(int avatarId) const {  ///< without its level 0
        return AllWhere([&](const Row& row) { return row.avatarId == avatarId && row.level > 0; });
    }
};

}  // namespace QProject
