/*
 * Describes gloves as table rows and finds them by handID or picName. The main table uses the
 * keyed search for its bonus getters and goes through the rows for the lookups that may match
 * several gloves. Two smaller tables hold further values of a glove and carry the same handID and
 * picName fields.
 */
#pragma once

#include "config/GConfigDataTable.h"
#include "config/skins/SkinSkills.h"

namespace QProject {

// The gloves. No file serves these tables, so the game has none.

/// One glove, with what it adds to the gun.
struct HandSkinRecord {
    int handID = 0;
    std::string picName;
    std::string matName;
    // Key of the maps that ConfigHandSkin::IndexOf builds.
    int index = 0;
    std::uint16_t indexInShop = 0;
    int nameID = 0, hintID = 0;  ///< text numbers
    std::string detailID;        ///< see GetDetailString
    std::uint16_t numOfPart = 0;
    std::uint8_t inChallengeMode = 0;
    std::uint16_t clipSizeExt = 0;
    // A fraction, like the fire rate, accuracy, ice bullet and damage bonuses below: 0.05 is shown
    // as 5%.
    float criticalRateBonus = 0;
    // Already in percent, unlike the fractions around it: 5 is shown as 5%.
    std::uint8_t headShotRate = 0;
    std::string flashEffectColor, bulletTrailColor;
    float fireRateBonus = 0;
    float accuracyRateBonus = 0;
    float iceBulletRate = 0;
    // Shown in seconds.
    std::uint8_t freezeTime = 0;
    int headshotCashBonus = 0;
    // Shown times 100, so 2 reads as 200%.
    std::uint8_t buffStarLevel = 0;
    std::uint8_t penetrateBonus = 0;
    double damageBonus = 0;

    /// A line for each part of detailID, as in FF0000:101:HR - a colour, a text and what it says.
    std::string GetDetailString() const;

private:
    // Gives the amount for a two-letter code, such as headShotRate for HR, and an empty text for
    // an unknown code.
    std::string DetailOf(std::string_view code) const;
};

// The lookups that return a single row can give null, while the bonus getters read straight
// through the row they find.
class ConfigHandSkin : public KeyedTable<HandSkinRecord, int> {
public:
    using ByIndex = OrderedMap<int, Shared<HandSkinRecord>>;

    ConfigHandSkin() : KeyedTable("ConfigHandSkin", "handID") {}

    Shared<Row> GetIDSkinRecords(int handID) const { return FindByKey(handID); }
    // Collects by field instead of using the keyed search, so rows that share the handID but
    // differ in index can all appear.
    ByIndex GetIDDicSkinRecords(int handID) const { return IndexOf(AllWith(&Row::handID, handID)); }
    ByIndex GetSkinRecords(std::string_view picName) const {
        return IndexOf(AllWith(&Row::picName, picName));
    }
    Shared<Row> GetConfigByName(std::string_view picName) const { return FirstWith(&Row::picName, picName); }
    Shared<Row> GetConfigById(int id) const { return FirstWith(&Row::handID, id); }
    int GetGlovesNameResourceId(int handID) const;      ///< -1 without the glove
    std::string GetHandSkinNameById(int handID) const;  ///< empty without the glove
    const RowList& GetAllGloves() const { return records; }
    const RowList& GetHandSkinRecord() const { return records; }
    // Gives null on each call, so a caller must be ready for no glove.
    Shared<Row> GetRandomForSale() const { return nullptr; }

    // What a glove gives; it must be there.
    double GetDamage(int handID, double damage) const { return GetDamageBonus(handID) * damage; }
    // The row is used without a null test, here and in the getters below. Test GetConfigById first
    // when the handID may be unknown.
    double GetDamageBonus(int handID) const { return FindByKey(handID)->damageBonus; }
    int GetClipSize(int handID) const { return FindByKey(handID)->clipSizeExt; }
    // The bonus times the given rate, without the rate itself, narrowed to one byte.
    std::uint8_t GetCriticalRate(int handID, std::uint8_t criticalRate) const;
    float GetCriticalBonus(int handID) const { return FindByKey(handID)->criticalRateBonus; }
    std::uint16_t GetFireRate(int handID, std::uint16_t fireRate) const;
    float GetFireRateBonus(int handID) const { return FindByKey(handID)->fireRateBonus; }
    float GetIceBulletPercent(int handID) const { return FindByKey(handID)->iceBulletRate; }
    float GetAccuracyRateBonus(int handID) const { return FindByKey(handID)->accuracyRateBonus; }
    int GetPenetrateBonus(int handID) const { return FindByKey(handID)->penetrateBonus; }
    // A whole percent, where GetCriticalBonus gives a fraction.
    int GetHeadshotRateBonus(int handID) const { return FindByKey(handID)->headShotRate; }
    int GetFreezeTimeBonus(int handID) const { return FindByKey(handID)->freezeTime; }
    int GetHeadshotCashBonus(int handID) const { return FindByKey(handID)->headshotCashBonus; }

private:
    static ByIndex IndexOf(const RowList& gloves);
};

/// The skills of a glove. Nothing reads them from the text.
struct HandSkinExtendRecord : SkinSkills {
    int handID = 0;
    std::string picName;
    std::string extend;
};

// Keyed by handID, though both lookups take the first row whose field matches.
class ConfigHandSkinExtend : public KeyedTable<HandSkinExtendRecord, int> {
public:
    ConfigHandSkinExtend() : KeyedTable("ConfigHandSkinExtend", "handID") {}
    Shared<Row> GetIDSkinRecords(int handID) const { return FirstWith(&Row::handID, handID); }
    Shared<Row> GetConfigByName(std::string_view picName) const { return FirstWith(&Row::picName, picName); }
};

struct HandSkinToxicRecord {
    int handID = 0;
    std::string picName;
    float damageRate = 0;
    float damageTime = 0;
};

// Has no key, unlike the two tables above, so both lookups compare fields and the first match
// counts.
class ConfigHandSkinToxic : public GConfigDataTable<HandSkinToxicRecord> {
public:
    ConfigHandSkinToxic() : GConfigDataTable("ConfigHandSkinToxic") {}
    Shared<Row> GetIDSkinRecords(int handID) const { return FirstWith(&Row::handID, handID); }
    Shared<Row> GetConfigByName(std::string_view picName) const { return FirstWith(&Row::picName, picName); }
};

}  // namespace QProject
