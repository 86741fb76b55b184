#pragma once

#include "config/GConfigDataTable.h"
#include "config/passes/RaidPassReward.h"

namespace QProject {

enum class EventID : std::int32_t;
enum class PassPremiumType : std::int32_t;

/// From where on a pass shows itself, and after how many battles it is advertised.
struct ConfigBattlePassIntroRecord {
    int ID = 0;
    std::string strEventID;
    int MissionAppear = 0;
    std::string strPacingMission;  ///< "3|10|25"
    std::string strResetBannerNewSession;

    QProject::EventID EventID{};
    List<int> PacingMission;
    bool ResetBannerNewSession = false;
    void ParseData();
};

class ConfigBattlePassIntro : public KeyedTable<ConfigBattlePassIntroRecord, int> {
public:
    ConfigBattlePassIntro() : KeyedTable("ConfigBattlePassIntro", "ID") {}
    Shared<Row> GetConfigByEventID(EventID event) const { return FirstWith(&Row::EventID, event); }
};

/// What buying a pass brings. Lists are separated by ";".
struct ConfigPassBenefitsRecord {
    int id = 0;
    std::string Description;
    std::string Reward;
    std::string Value;  ///< amounts or items, one for each reward
    int eventId = 0;
    std::string passType;

    PassPremiumType PassType{};
    void ParseData();
};

class ConfigPassBenefits : public KeyedTable<ConfigPassBenefitsRecord, int> {
public:
    ConfigPassBenefits() : KeyedTable("ConfigPassBenefits", "id") {}
    RowList GetConfigByEventId(int eventId, PassPremiumType passType) const;
    // Of the first such row; empty without one.
    List<std::string> GetBenefitsByEventId_PassType(int eventId, PassPremiumType passType) const;
    List<std::string> GetRewardByEventId_PassType(int eventId, PassPremiumType passType) const;
    List<std::string> GetRewardValueByEventId_PassType(int eventId, PassPremiumType passType) const;
};

struct ConfigPassRuleRecord {
    int Id = 0;
    std::string Rule;  ///< its lines, separated by ";"
    int eventId = 0;
};

class ConfigPassRule : public KeyedTable<ConfigPassRuleRecord, int> {
public:
    ConfigPassRule() : KeyedTable("ConfigPassRule", "Id") {}
    List<std::string> GetRuleByEventId(int eventId) const;
};

// --- Skins of the daily pass ------------------------------------------------------------------------------

struct QuestPassGunSkinRecord {
    int id = 0;
    int season = 0;
    int rewardId = 0;     ///< ID of the tier
    int rewardIndex = 0;  ///< 1: its free reward, 2: the premium one
    std::string picName;  ///< a skin key
};

class ConfigQuestPassGunSkin : public KeyedTable<QuestPassGunSkinRecord, int> {
public:
    ConfigQuestPassGunSkin() : KeyedTable("ConfigQuestPassGunSkin", "id") {}
    Shared<Row> GetConfigById(int id) const { return FindByKey(id); }
    Shared<Row> GetConfig(int season, int rewardId, int rewardIndex) const;
    List<std::string> GetAllSkins() const;
    List<std::string> GetAllSkins(int season) const;  ///< the premium ones
    int GetMaxSeasonBeforeLoop() const;               ///< 0 in an empty table
};

/// Gold in place of a skin, when there is none left.
struct QuestPassLoopGoldConvertRecord {
    int slot = 0;  ///< which of the season's skins, from 1
    int gold = 0;
};

class ConfigQuestPassLoopGoldConvert : public KeyedTable<QuestPassLoopGoldConvertRecord, int> {
public:
    ConfigQuestPassLoopGoldConvert() : KeyedTable("ConfigQuestPassLoopGoldConvert", "slot") {}
    Shared<Row> GetConfig(int slot) const { return FindByKey(slot); }
};

// --- Timed events -----------------------------------------------------------------------------------------

/// A gift for who joins an event for the first time. An event may have several.
struct EventStartRewardRecord {
    int id = 0;
    std::string eventname;
    std::string reward;
    int value = 0;
    std::string item_id;
};

class ConfigEventStartReward : public GConfigDataTable<EventStartRewardRecord> {
public:
    ConfigEventStartReward() : GConfigDataTable("ConfigEventStartReward") {}
    List<RaidPassReward> GetRewardsStartEvent(std::string_view name) const;
};

/// Which table of tiers a player gets, by the highest mission.
struct ConfigSeasonPassByMaxMissionRecord {
    int from = 0;
    int to = 0;  ///< -1: no end
    std::string configName;
};

class ConfigSeasonPassByMaxMission : public GConfigDataTable<ConfigSeasonPassByMaxMissionRecord> {
public:
    ConfigSeasonPassByMaxMission() : GConfigDataTable("ConfigSeasonPassByMaxMission") {}
    std::string GetConfigNameByMaxMission(int maxmission) const;
};

}  // namespace QProject
