/*
 * Describes and registers the achievement tables and walks the tiers of the newer ones. A group is
 * known by its shared nameId, and the walks go through the rows in table order, so that order
 * decides which tier of a group is met first. The player's progress is passed in and only read.
 */
#include "config/quests/ConfigAchievement.h"

#include "config/TableClass.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "meta/quests/AchievementV2ItemData.h"

namespace QProject {

DESCRIBE(AchievementRecord) {
    FIELDS(achievementId, nameId, descId, objectiveType, _counter, _counterIOS, counterIOS, IdObject,
           IdObjectName, IdGoogleAchi, rewardGold, iconName, skull, isFeedFB, feedFBPayMoney, loop);
    whenEmpty("0", {"IdObject", "IdObjectName", "isFeedFB", "feedFBPayMoney", "loop"});
}
DESCRIBE(AchievementV2Record) {
    FIELDS(achievementId, nameId, nameIndex, groupId, descId, objectiveType, counter, rewardValue, rewardType,
           tier, hidden, extraInfo, globalStat, unlockType, unlockValue);
}
DESCRIBE(AchievementGroupV2Record) {
    FIELDS(id, nameId, rewardValue, rewardType);
}
static const RegisterTable<ConfigAchievement> kConfigAchievement("ConfigAchievement");
static const RegisterTable<ConfigAchievementV2> kConfigAchievementV2("ConfigAchievementV2");
static const RegisterTable<ConfigAchievementGroupV2> kConfigAchievementGroupV2("ConfigAchievementGroupV2");

std::string AchievementV2Record::GetName() const {
    const std::string name = QUtil::GetString(nameId);
    // A tier with nameIndex 3 and the text Hunter reads "Hunter 3".
    return nameIndex == 0 ? name : name + " " + std::to_string(nameIndex);
}

Shared<AchievementV2Record> ConfigAchievementV2::GetNextAchievement(const Shared<Row>& current) const {
    // Tiers of a group need ids without gaps: after 12 only 13 is tried, and a different nameId
    // there means that 12 was the last.
    const Shared<Row> next = GetAchievement(current->achievementId + 1);
    return next && next->nameId == current->nameId ? next : nullptr;
}

void ConfigAchievementV2::DoActionOnStartAchievements(const Action& action) const {
    OrderedSet<int> seen;
    for (const Shared<Row>& tier : records) {
        // The add succeeds just for a nameId not met before, which lets one tier of each group
        // through.
        if (seen.add(tier->nameId) && action) action(tier);
    }
}

void ConfigAchievementV2::DoActionOnFirstAchievementsOfType(
    const OrderedMap<int, AchievementV2ItemData>& data,
    const std::function<bool(const Shared<Row>&)>& checkType, const Action& action,
    int& totalOfSameTypes) const {
    // `place` counts from 0 within the group. A group without progress is at the first tier asked
    // about.
    const auto isCurrent = [&](const Row& tier, int place) {
        const AchievementV2ItemData* progress = data.find(tier.nameId);
        if (!progress) return true;
        // With claimCount 2 the places 2, 3 and on all pass; `done` below keeps just the first of
        // them, the third tier.
        if (progress->completedTime == 0) return progress->claimCount <= place;
        // A completed group stays at the tier claimed last: claimCount 3 matches place 2.
        return progress->completedTime > 0 && progress->claimCount == place + 1;
    };
    totalOfSameTypes = 0;
    OrderedSet<int> done;
    Shared<Row> first = records.first();
    for (const Shared<Row>& tier : records) {
        if (!checkType(tier)) continue;
        // Counts each accepted tier, also those of groups already dealt with, so the total is of
        // tiers and not of groups.
        ++totalOfSameTypes;
        // Needs the tiers of a group side by side, since `first` moves on with each change of
        // nameId. The place is the distance in nameIndex: 3 - 1 = 2 for the third tier.
        if (first->nameId != tier->nameId) first = tier;
        if (done.contains(tier->nameId) || !isCurrent(*tier, tier->nameIndex - first->nameIndex)) continue;
        action(tier);
        done.add(tier->nameId);
    }
}

}  // namespace QProject
