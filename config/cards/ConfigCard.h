/*
 * Holds the rows of cards, awakening steps, card videos, upgrades and boxes, with tables that find
 * them by key or by field. A card or awakening row arrives with its enums as text, and ParseData
 * turns them into the enum fields that lookups such as GetCardByStat compare. A card works out its
 * X, Y and Z from its own parameters, but hands power and upgrade counts on to its rarity's
 * record, which ParseData links to it.
 */
#pragma once

#include "config/GConfigDataTable.h"
#include "config/cards/ConfigCardRarity.h"

namespace QProject {

// Tables give these enumerators by name, so renaming one also means changing the text in the
// tables.
enum class CardType : std::int32_t { Buff = 0, Power = 1, Mastery = 2 };

/// When a card takes effect.
enum class CardActiveTime : std::int32_t {
    Always = 0,
    ActiveAfterReload = 1,
    ActiveBeforeGetHit = 2,
    ActiveAfterGetHit = 3,
    ActiveAfterHeadShoot = 4,
    FirstTimeShoot = 5,
    ActiveAfterDie = 6,
    ActiveAfterShootRovivu = 7
};

/// What a card does.
enum class CardStat : std::int32_t {
    FireRate = 0,
    Power = 1,
    ClipSize = 2,
    CritRate = 3,
    CashInMainMission = 4,
    CashInTower = 5,
    CashInBoss = 6,
    GoldInQuest = 7,
    Dodged = 8,
    GravityField = 9,
    BodyShield = 10,
    ShieldUp = 11,
    HealHP = 12,
    DoubleClipSize = 13,
    DoubleDamageInClipSize = 14,
    PushNearByRovivuAway = 15,
    StrikeRandomRovivu = 16,
    PowerFirstBullet = 17,
    ReflectRovivu = 18,
    ExplosiveHead = 19,
    ElectricShot = 20,
    DoubleCritChangeInClipSize = 21,
    FireWall = 22,
    SlowTime = 23,
    IncreaseDamageGun1 = 24,
    IncreaseDamageGun2 = 25,
    IncreaseDamageGun3 = 26,
    IncreaseDamageGun4 = 27,
    AddCritDamageInClipSize = 28,
    Revival = 29,
    UltraRocket = 30,
    IceBullet = 31
};

/// One card. Its description names up to three values, X, Y and Z, that grow with its level; see CardFormula.
struct ConfigCardRecord {
    int ID = 0;
    std::string Name;
    std::string Image;
    std::string strCardType, strCardRarity, strCardActiveTime, strCardStat;
    int DescriptionID = 0;
    // calculationX is a formula name as in CardFormula, and paramX1 to paramX4 are its p1 to p4. Y
    // and Z work the same way.
    std::string DescriptionX, calculationX;
    float paramX1 = 0, paramX2 = 0, paramX3 = 0, paramX4 = 0;
    // GetDesc passes on bare numbers and doesn't read the units.
    std::string UnitX;
    int RoundX = 0;  ///< decimals
    // A cap on the level, not on the value: it goes to CardFormula as maxLevel. With 20 here,
    // level 25 gives the value of level 20.
    float MaxValueX = 0;
    std::string DescriptionY, calculationY;
    float paramY1 = 0, paramY2 = 0, paramY3 = 0, paramY4 = 0;
    std::string UnitY;
    int RoundY = 0;
    float MaxValueY = 0;
    std::string DescriptionZ, calculationZ;
    float paramZ1 = 0, paramZ2 = 0, paramZ3 = 0, paramZ4 = 0;
    std::string UnitZ;
    int RoundZ = 0;
    float MaxValueZ = 0;
    // The card counts as open in the random draw once the highest mission won has this ID or a
    // higher one.
    int MissionUnlock = 0;
    float Cooldown = 0;

    // Derived by ParseData; until then these hold their defaults, which look like real values.
    QProject::CardType CardType = QProject::CardType::Buff;
    QProject::CardRarity CardRarity = QProject::CardRarity::Common;
    QProject::CardActiveTime CardActiveTime = QProject::CardActiveTime::Always;
    QProject::CardStat CardStat = QProject::CardStat::FireRate;
    // The power and upgrade getters below read through this without a check, so they need a
    // ParseData that found the rarity's row.
    Shared<ConfigCardRarityRecord> configRarity;
    void ParseData();

    // 0 for an unknown formula and for the sigmoid, which in a description hides this value and
    // those after it.
    float GetValueX(int level) const;
    float GetValueY(int level) const;
    float GetValueZ(int level) const;

    // By the rarity.
    float GetPowerIncrease(int level) const { return configRarity->GetPowerIncrease(level); }
    // What the step up to this level adds: with 4 at level 2 and 6.5 at level 3, level 3 gives
    // 2.5. At level 1 it is the whole power, since level 0 counts as 0.
    float GetPowerIncreaseBy(int level) const {
        return GetPowerIncrease(level) - GetPowerIncrease(level - 1);
    }
    int GetCardUpgrade(int level) const { return configRarity->GetCardUpgrade(level); }
};

class ConfigCard : public KeyedTable<ConfigCardRecord, int> {
public:
    ConfigCard() : KeyedTable("ConfigCard", "ID") {}

    Shared<Row> GetConfigById(int id) const { return FindByKey(id); }
    // Static, so it reads the table held by ConfigManager and not the one it might be called on.
    static std::string GetDesc(int cardID, int cardLevel);  ///< of the space that the player is in
    RowList GetAllUnlockedCard() const;
    // Exact match: cards that an earlier mission unlocked aren't in the list.
    RowList GetCardsUnlockAtMission(int battleInfoID) const {
        return AllWith(&Row::MissionUnlock, battleInfoID);
    }
    // If several cards share the stat, the first in table order wins.
    Shared<Row> GetCardByStat(CardStat c) const { return FirstWith(&Row::CardStat, c); }
    /// A card of the rarity that the player's missions have unlocked, or any card of the list.
    static Shared<Row> GetRandomCardRecordByRarity(CardRarity cardRarity, const RowList& lstCf);
};

/// A step of a card's awakening.
struct ConfigCardAwakenRecord {
    int IdCard = 0;
    int LvRequire = 0;  ///< level of the card
    std::string StrCardStat;
    // Below 1 the step has no text.
    int DescriptionID = 0;
    int Desc1 = 0;
    // Values have to be filled from the first on without a gap, because Description stops at the
    // first one that isn't above 0.
    float Value1 = 0;
    std::string UnitValue1;
    int Desc2 = 0;
    float Value2 = 0;
    std::string UnitValue2;
    int Desc3 = 0;
    float Value3 = 0;
    std::string UnitValue3;
    int Desc4 = 0;
    float Value4 = 0;
    std::string UnitValue4;

    QProject::CardStat CardStat = QProject::CardStat::FireRate;
    void ParseData();
    std::string Description() const;
};

// Has no key field, since a card with several steps has several rows with the same IdCard.
class ConfigCardAwaken : public GConfigDataTable<ConfigCardAwakenRecord> {
public:
    ConfigCardAwaken() : GConfigDataTable("ConfigCardAwaken") {}

    // None for a card that never awakens.
    Shared<Row> GetFirstConfigByCardID(int cardID) const;
    // None also while the card is below its first step.
    Shared<Row> GetCurrentConfigByCardIDAndLevel(int cardID, int level) const;
    // None once the last step is reached, so it can't tell a finished card from one without steps.
    Shared<Row> GetNextConfigByCardIDAndLevel(int cardID, int level) const;
    /// Steps reached; -1 for a card that never awakens.
    int GetLevelAwakenByCardIDAndLevel(int cardID, int level) const;
};

struct ConfigCardVideoRecord {
    int ID = 0;
    std::string Bundle;
};

class ConfigCardVideo : public KeyedTable<ConfigCardVideoRecord, int> {
public:
    ConfigCardVideo() : KeyedTable("ConfigCardVideo", "ID") {}
    Shared<ConfigCardVideoRecord> GetConfigById(int id) const { return FindByKey(id); }
};

// --- Early forms that no file serves ----------------------------------------------------------------------

struct ConfigCardUpgradeRecord {
    int ID = 0;
    int IDCard = 0;
    int Level = 0;
    float ValueX = 0, ValueY = 0, ValueZ = 0;
    int CardNeed = 0;
    int Cash = 0;
};

class ConfigCardUpgrade : public KeyedTable<ConfigCardUpgradeRecord, int> {
public:
    ConfigCardUpgrade() : KeyedTable("ConfigCardUpgrade", "ID") {}
    Shared<ConfigCardUpgradeRecord> GetConfigByID(int id) const { return FindByKey(id); }
    // ID marks one row, so all levels of a card are gathered by IDCard.
    RowList GetConfigByCardID(int cardID) const { return AllWith(&Row::IDCard, cardID); }
};

struct ConfigBoxRecord {
    int ID = 0;
    std::string Name;
    std::string Image;
    int Quantity = 0;
    // One count and one rate for each rarity from Common to Legendary; Undefined and Count have
    // none.
    int GuaranteeCommon = 0, GuaranteeUncommon = 0, GuaranteeRare = 0, GuaranteeLegendary = 0;
    float RateCommon = 0, RateUncommon = 0, RateRare = 0, RateLegendary = 0;
};

class ConfigBox : public KeyedTable<ConfigBoxRecord, int> {
public:
    ConfigBox() : KeyedTable("ConfigBox", "ID") {}
    Shared<ConfigBoxRecord> GetConfigById(int id) const { return FindByKey(id); }
};

}  // namespace QProject
