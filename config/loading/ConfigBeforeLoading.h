#pragma once

#include "config/GConfigDataTable.h"
#include "engine/math/Vector3.h"

namespace QProject {

/// The screen while a battle loads: a zombie with up to six marked points.
struct ConfigBeforeLoadingRecord {
    int BattleInfoID = 0;
    int UseConfigAfterLoading = 0;  ///< not 0: the after-battle screen of this number is shown instead
    int RovivuID = 0;
    std::string Position, Rotation, Scale;  ///< x|y|z
    // Side, bone and text number, as in 1|Head|5002; empty without a mark.
    std::string StrongPoint1, WeakPoint1, StrongPoint2, WeakPoint2, StrongPoint3, WeakPoint3;

    /// Zero for a text that has not three parts; throws when a part is no number.
    static Vector3 Parse(std::string_view input);
    Vector3 VecPosition() const { return Parse(Position); }
    Vector3 VecRotation() const { return Parse(Rotation); }
    Vector3 VecScale() const { return Parse(Scale); }

    // The parts of a mark; 0 or empty when it has not three of them.
    static int GetLeftOrRight(std::string_view input);
    static std::string GetRovivuBoneName(std::string_view input);
    static int GetKeyResourceString(std::string_view input);

    // By the number of the mark, from 0 to 5 in the order above; beyond them there is none.
    bool IndexAvaliable(int index) const { return !Point(index).empty(); }
    int GetLeftOrRightByIndex(int index) const { return GetLeftOrRight(Point(index)); }
    std::string GetRovivuBoneNameByIndex(int index) const { return GetRovivuBoneName(Point(index)); }
    int GetKeyResourceStringByIndex(int index) const { return GetKeyResourceString(Point(index)); }

private:
    std::string_view Point(int index) const;
};

class ConfigBeforeLoading : public KeyedTable<ConfigBeforeLoadingRecord, int> {
public:
    ConfigBeforeLoading() : KeyedTable("ConfigBeforeLoading", "BattleInfoID") {}
    Shared<ConfigBeforeLoadingRecord> GetConfigBeforeLoadingByID(int ID) const { return FindByKey(ID); }
    /// A zombie without a row is shown by the first one.
    Shared<ConfigBeforeLoadingRecord> GetConfigBeforeLoadingByRovivuIDID(int rovivuID) const;
};

enum class LoadOutBattleType : std::int32_t {
    Control = 0,
    Sensitive = 1,
    LeftRight = 2,
    Gun = 3,
    GunSkin = 4,
    GunSkinGold = 5,
    ShowText = 6,
    ShowDailyQuest = 7,
    ShowBank = 8,
    ShowBuyGun = 9,
    Show3Mission = 10,
    ControlNoChangeGun = 11,
    Card = 12,
    Rada = 13,
    ControlNoChangeGunAndReload = 14,
    ControlNoConsumable = 15,
    RemoveIVAfterPurchase = 16
};

/// The screen after a battle: a hint, a gun or skin on offer, or a reminder of a feature.
struct ConfigAfterLoadingRecord {
    int BattleInfoID = 0;
    int LoadOutBattleType = 0;
    int KeyResourceString = 0;  ///< 0: no text
    std::string PicName;        ///< of a gun, of a skin (gun_index) or of the whole screen
    std::uint8_t IsRandom = 0;
    std::uint8_t IsForce = 0;  ///< offers also what the player owns
};

class ConfigAfterLoading : public KeyedTable<ConfigAfterLoadingRecord, int> {
public:
    ConfigAfterLoading() : KeyedTable("ConfigAfterLoading", "BattleInfoID") {}
    Shared<ConfigAfterLoadingRecord> GetConfigAfterLoadingByID(int ID) const { return FindByKey(ID); }
};

/// The screen before a boss battle.
struct ConfigBossLoadingRecord {
    int battleInfoId = 0;
    int description = 0;  ///< text number
    std::string skillNumbers;

    List<int> SkillNumbers;
    void ParseData();
};

class ConfigBossLoading : public KeyedTable<ConfigBossLoadingRecord, int> {
public:
    ConfigBossLoading() : KeyedTable("ConfigBossLoading", "battleInfoId") {}
    Shared<ConfigBossLoadingRecord> GetConfigByBattleInfoId(int id) const { return FindByKey(id); }
};

struct ConfigBossLoadingSkillRecord {
    int id = 0;
    int bossId = 0;
    int skillNumber = 0;
    std::string skillSprite;
    int skillName = 0;  ///< text number
};

class ConfigBossLoadingSkill : public KeyedTable<ConfigBossLoadingSkillRecord, int> {
public:
    ConfigBossLoadingSkill() : KeyedTable("ConfigBossLoadingSkill", "id") {}
    RowList GetConfigsByBoss(int bossId) const { return AllWith(&Row::bossId, bossId); }
    Shared<Row> GetConfigByBossAndSkillNumber(int bossId, int skillNumber) const;
};

}  // namespace QProject
