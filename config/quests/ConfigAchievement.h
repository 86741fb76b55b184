#pragma once

#include <functional>

#include "config/GConfigDataTable.h"
#include "engine/base/OrderedSet.h"

namespace QProject {

struct AchievementV2ItemData;

// --- The older achievements -------------------------------------------------------------------------------

struct AchievementRecord {
    int achievementId = 0;
    std::uint16_t nameId = 0, descId = 0;  ///< text numbers
    std::uint8_t objectiveType = 0;
    int _counter = 0, _counterIOS = 0, counterIOS = 0;
    std::uint8_t IdObject = 0;
    int IdObjectName = 0;
    std::string IdGoogleAchi;
    std::uint8_t rewardGold = 0;
    std::string iconName;
    std::uint8_t skull = 0;
    bool isFeedFB = false;
    int feedFBPayMoney = 0;
    int loop = 0;
};

class ConfigAchievement : public KeyedTable<AchievementRecord, int> {
public:
    ConfigAchievement() : KeyedTable("ConfigAchievement", "achievementId") {}
    Shared<AchievementRecord> GetAchievement(int achievementId) const { return FindByKey(achievementId); }

    // Nothing follows from these achievements any more.
    Shared<AchievementRecord> GetNextAchievementById(int /*achievementId*/) const { return nullptr; }
    Shared<AchievementRecord> GetFirsttAchievementByType(int /*type*/) const { return nullptr; }
    int CountAchievementByType(int /*type*/) const { return 0; }
    List<int> ListOfAchievementType() const { return {}; }
};

// --- Achievements in tiers --------------------------------------------------------------------------------

enum class Achievement2Type : std::int32_t {
    None = 0,
    KillZomie = 1,
    KillBoss = 2,
    OwnGun = 3,
    UpgradeGun = 4,
    VisitMap = 5,
    WinMap = 6,
    VisitRB = 7,
    WinRaidRB = 8,
    HeadShot = 9,
    CollectArm = 10,
    CollectLeg = 11,
    Win = 12,
    ShotBullet = 13,
    ReachRank = 14,
    Reload = 15,
    Rage = 16,
    PyloNoDam = 17,
    RemoveHat = 18,
    RemoveShield = 19,
    WinBonus = 20,
    EggAutoHatched = 21,
    EggBroken = 22,
    OwnDrone = 23,
    UpgradeDrone = 24,
    ActivateDrone = 25,
    VisitEndless = 26,
    ReachEndlessWave = 27,
    PlayEndlessWave = 28,
    RageEndless = 29,
    VisitBP = 30,
    ReachTierBP = 31,
    UseGrenade = 32,
    UseAidKit = 33,
    UseBoost = 34,
    OpenEndlessReward = 35,
    EnjoyBP = 36,
    WinHeadShot = 37,
    WinHealth = 38,
    WinGrenade = 39,
    WinAidKit = 40,
    WinRevive = 41
};

/// One tier. The tiers of a group share the name and stand next to each other, with ascending ids.
struct AchievementV2Record {
    int achievementId = 0;
    int nameId = 0;              ///< text number, and the group
    std::uint8_t nameIndex = 0;  ///< number of the tier, shown behind the name; 0: not shown
    std::uint8_t groupId = 0;
    int descId = 0;
    std::uint8_t objectiveType = 0;  ///< an Achievement2Type
    int counter = 0;
    std::uint8_t rewardValue = 0;
    std::uint8_t rewardType = 0;  ///< 0 is gold
    std::uint8_t tier = 0;
    std::uint8_t hidden = 0;
    std::int16_t extraInfo = 0;
    float globalStat = 0;
    std::uint8_t unlockType = 0;  ///< 0: open from the start
    std::int16_t unlockValue = 0;

    bool IsHidden() const { return hidden == 1; }
    bool IsGold() const { return rewardType == 0; }
    std::uint8_t GetUnlockType() const { return unlockType; }
    bool HasUnlockCond() const { return unlockType != 0; }
    std::string GetName() const;
};

class ConfigAchievementV2 : public KeyedTable<AchievementV2Record, int> {
public:
    using Action = std::function<void(const Shared<AchievementV2Record>&)>;

    ConfigAchievementV2() : KeyedTable("ConfigAchievementV2", "achievementId") {}

    Shared<Row> GetAchievement(int achievementId) const { return FindByKey(achievementId); }
    Shared<Row> GetNextAchievement(const Shared<Row>& current) const;  ///< none after the last tier
    Shared<Row> GetStartAchievement(int nameId) const { return FirstWith(&Row::nameId, nameId); }

    /// The first tier of every group.
    void DoActionOnStartAchievements(const Action& action) const;
    /// The tier that each group is at: the first one not claimed yet, or the last one of a completed group.
    /// `data` holds the player's progress by group.
    void DoActionOnFirstAchievementsOfType(const OrderedMap<int, AchievementV2ItemData>& data,
                                           const std::function<bool(const Shared<Row>&)>& checkType,
                                           const Action& action, int& totalOfSameTypes) const;
};

struct AchievementGroupV2Record {
    int id = 0;
    int nameId = 0;
    std::uint8_t rewardValue = 0;
    std::uint8_t rewardType = 0;  ///< 0 is gold

    OrderedSet<Achievement2Type> types;  ///< left to the users of the table
    bool IsGold() const { return rewardType == 0; }
};

class ConfigAchievementGroupV2 : public GConfigDataTable<AchievementGroupV2Record> {
public:
    ConfigAchievementGroupV2() : GConfigDataTable("ConfigAchievementGroupV2") {}
};

}  // namespace QProject
