/*
 * Answers lookups on the small tables around the passes: when a pass is advertised, what buying it
 * brings, its rules and skins, the gifts for joining an event, and which table of tiers a player
 * gets. Columns are read as they stand, and ParseData then turns some texts into enums, numbers
 * and a flag. The lookups scan the rows and build their lists anew on each call, leaving the
 * tables unchanged.
 */
#include "config/passes/PassTables.h"

#include <algorithm>
#include <limits>

#include "config/TableClass.h"
#include "core/Query.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "meta/passes/EventID.h"
#include "meta/passes/UserPassData.h"

namespace QProject {

DESCRIBE_ENUM(PassPremiumType, None, Premium, Premium_Plus);
DESCRIBE(ConfigBattlePassIntroRecord) {
    FIELDS(ID, strEventID, MissionAppear, strPacingMission, strResetBannerNewSession);
}
DESCRIBE(ConfigPassBenefitsRecord) {
    FIELDS(id, Description, Reward, Value, eventId, passType);
}
DESCRIBE(ConfigPassRuleRecord) {
    FIELDS(Id, Rule, eventId);
}
DESCRIBE(QuestPassGunSkinRecord) {
    FIELDS(id, season, rewardId, rewardIndex, picName);
}
DESCRIBE(QuestPassLoopGoldConvertRecord) {
    FIELDS(slot, gold);
}
DESCRIBE(EventStartRewardRecord) {
    FIELDS(id, eventname, reward, value, item_id);
}
DESCRIBE(ConfigSeasonPassByMaxMissionRecord) {
    FIELDS(from, to, configName);
}
static const RegisterTable<ConfigBattlePassIntro> kIntro("ConfigBattlePassIntro");
static const RegisterTable<ConfigPassBenefits> kBenefits("ConfigPassBenefits");
static const RegisterTable<ConfigPassRule> kRule("ConfigPassRule");
static const RegisterTable<ConfigQuestPassGunSkin> kGunSkin("ConfigQuestPassGunSkin");
static const RegisterTable<ConfigQuestPassLoopGoldConvert> kGoldConvert("ConfigQuestPassLoopGoldConvert");
static const RegisterTable<ConfigEventStartReward> kStartReward("ConfigEventStartReward");
static const RegisterTable<ConfigSeasonPassByMaxMission> kByMaxMission("ConfigSeasonPassByMaxMission");

// --- Passes -----------------------------------------------------------------------------------------------

void ConfigBattlePassIntroRecord::ParseData() {
    // The type needs its namespace here, because the field of the same name hides it inside this
    // struct.
    EventID = Query::ToEnum<QProject::EventID>(strEventID);
    // Emptied first, so that parsing a row again does not double its counts. A part that is no
    // number is left out: "3|x|25" gives 3 and 25.
    PacingMission.clear();
    for (const std::string& text : split(strPacingMission, '|')) {
        int count = 0;
        if (tryParse(text, count)) PacingMission.add(count);
    }
    // Case does not matter, but any other text, such as "1" or "yes", counts as false.
    ResetBannerNewSession = equalsIgnoringCase(strResetBannerNewSession, "true");
}

// GetConfigByEventId compares the enum and not the text, so a row has to be parsed before it can
// be found.
void ConfigPassBenefitsRecord::ParseData() {
    PassType = Query::ToEnum<PassPremiumType>(passType);
}

ConfigPassBenefits::RowList ConfigPassBenefits::GetConfigByEventId(int eventId,
                                                                   PassPremiumType passType) const {
    return AllWhere([&](const Row& row) { return row.eventId == eventId && row.PassType == passType; });
}

List<std::string> ConfigPassBenefits::GetBenefitsByEventId_PassType(int eventId,
                                                                    PassPremiumType passType) const {
    const RowList rows = GetConfigByEventId(eventId, passType);
    return rows.empty() ? List<std::string>() : split(rows.first()->Description, ';');
}
List<std::string> ConfigPassBenefits::GetRewardByEventId_PassType(int eventId,
                                                                  PassPremiumType passType) const {
    const RowList rows = GetConfigByEventId(eventId, passType);
    return rows.empty() ? List<std::string>() : split(rows.first()->Reward, ';');
}
// Reads the same first row as GetRewardByEventId_PassType, so the two lists belong together by
// index: the second value goes with the second reward.
List<std::string> ConfigPassBenefits::GetRewardValueByEventId_PassType(int eventId,
                                                                       PassPremiumType passType) const {
    const RowList rows = GetConfigByEventId(eventId, passType);
    return rows.empty() ? List<std::string>() : split(rows.first()->Value, ';');
}

// Only the first row of an event counts; its other lines have to be in the same cell.
List<std::string> ConfigPassRule::GetRuleByEventId(int eventId) const {
    const Shared<Row> row = FirstWith(&Row::eventId, eventId);
    return row ? split(row->Rule, ';') : List<std::string>();
}

// --- Skins of the daily pass ------------------------------------------------------------------------------

Shared<QuestPassGunSkinRecord> ConfigQuestPassGunSkin::GetConfig(int season, int rewardId,
                                                                 int rewardIndex) const {
    // The season is compared as it is, without any loop: one beyond GetMaxSeasonBeforeLoop finds
    // nothing, so the caller has to map it back first.
    return FirstWhere([&](const Row& row) {
        return row.season == season && row.rewardId == rewardId && row.rewardIndex == rewardIndex;
    });
}

List<std::string> ConfigQuestPassGunSkin::GetAllSkins() const {
    List<std::string> skins;
    for (const Shared<Row>& row : records) skins.add(row->picName);
    return skins;
}

List<std::string> ConfigQuestPassGunSkin::GetAllSkins(int season) const {
    constexpr int kPremium = 2;
    List<std::string> skins;
    for (const Shared<Row>& row : records) {
        if (row->season == season && row->rewardIndex == kPremium) skins.add(row->picName);
    }
    return skins;
}

// Takes the largest number instead of the last row, so the rows may be in any order.
int ConfigQuestPassGunSkin::GetMaxSeasonBeforeLoop() const {
    int last = 0;
    for (const Shared<Row>& row : records) last = std::max(last, row->season);
    return last;
}

// --- Timed events -----------------------------------------------------------------------------------------

List<RaidPassReward> ConfigEventStartReward::GetRewardsStartEvent(std::string_view name) const {
    // Keeps the order of the table. The last member, the kind before a replacement, starts empty
    // because nothing has been replaced yet.
    List<RaidPassReward> rewards;
    for (const Shared<Row>& row : AllWith(&Row::eventname, name))
        rewards.add({row->reward, row->value, row->item_id, {}});
    return rewards;
}

// Both ends of a range count, and the first fitting row wins where ranges overlap. With rows 1 to
// 50 and 51 to -1, mission 50 gets the first table and mission 900 the second, as -1 becomes the
// largest int.
std::string ConfigSeasonPassByMaxMission::GetConfigNameByMaxMission(int maxmission) const {
    const Shared<Row> row = FirstWhere([&](const Row& row) {
        const int to = row.to == -1 ? std::numeric_limits<int>::max() : row.to;
        return row.from <= maxmission && maxmission <= to;
    });
    // A mission outside all ranges falls back to the ordinary table of the season pass.
    return row ? row->configName : "ConfigSeasonPass";
}

}  // namespace QProject
