/*
 * Holds the rows and tables for boxes of cards: contents and rates, growth, the level curve and
 * guaranteed cards. Box details and first-open guarantees carry their type twice, as text from the
 * table and as the enum value that ParseData makes of it, and lookups by type use the latter.
 * Where several rows match, box details give the last one, while both guarantee tables give the
 * first.
 */
#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

// The numbers are written out, so that a type added in between does not shift the others. NONE is
// also what a row holds before ParseData.
enum class BoxType : std::int32_t {
    NONE = 0,
    LOOT = 1,
    UPPER = 2,
    RARE = 3,
    SUPER_RARE = 4,
    PREMIUM = 5,
    MEGA = 6,
    ULTRA = 7,
    LEGENDARY = 8,
    RAID_BOX_BASIC = 9,
    CARD_TYPE = 10,
    EVENT_BOX_BASIC = 11,
    IAP = 12,
    EVENT_COMMON = 13,
    EVENT_RARE = 14,
    EVENT_ULTRA = 15
};

/// A box of cards.
struct ConfigBoxDetailRecord {
    int id = 0;
    int baseNumber = 0;
    std::string boxType;
    std::string boxName;
    std::string backGroundImage, boxImage;
    float totalRatio = 0;
    int totalCard = 0;
    int remainBase = 0;
    int uncommonBase = 0, rareBase = 0, legendaryBase = 0;  ///< certain ones
    float commonRate = 0, uncommonRate = 0, rareRate = 0, legendaryRate = 0;
    int commonMax = 0, uncommonMax = 0, rareMax = 0, legendaryMax = 0;
    float realPrice = 0;

    // Made from boxType by ParseData. The type is qualified because the member has the same name
    // as the enum.
    QProject::BoxType BoxType = QProject::BoxType::NONE;
    void ParseData();
};

// Keyed by id, yet both lookups search for the last match instead of using the key.
class ConfigBoxDetail : public KeyedTable<ConfigBoxDetailRecord, int> {
public:
    ConfigBoxDetail() : KeyedTable("ConfigBoxDetail", "id") {}
    // Later rows replace earlier ones.
    Shared<Row> GetRecordById(int id) const { return LastWith(&Row::id, id); }
    // If rows 1 and 5 are both MEGA, this gives row 5.
    Shared<Row> GetRecordByBoxType(BoxType boxType) const { return LastWith(&Row::BoxType, boxType); }
};

/// How boxes grow with each loop; one row.
struct ConfigBoxBaseStatsRecord {
    int startAmount = 0;
    int totalIncreaseLoop = 0;
    int uncommonIncreaseLoop = 0, rareIncreaseLoop = 0, legendaryIncreaseLoop = 0;
};

class ConfigBoxBaseStats : public GConfigDataTable<ConfigBoxBaseStatsRecord> {
public:
    ConfigBoxBaseStats() : GConfigDataTable("ConfigBoxBaseStats") {}
    // Further rows are ignored; what an empty table gives is up to records.first().
    Shared<Row> GetFirstRecord() const { return records.first(); }
};

/// The curve of box levels; one row.
struct ConfigBoxLevelRecord {
    int id = 0;
    float ceiling = 0;
    float baseNumer = 0;
    float multiply = 0;
    float curve = 0;
};

class ConfigBoxLevel : public GConfigDataTable<ConfigBoxLevelRecord> {
public:
    ConfigBoxLevel() : GConfigDataTable("ConfigBoxLevel") {}
    Shared<Row> GetFirstConfig() const { return records.first(); }
};

/// The card of each rarity that is certain once the player has got so many cards.
struct ConfigBoxGachaGuaranteeRecord {
    int id = 0;
    int cardCount = 0;
    int commonCardId = 0, unCommonCardId = 0, rareCardId = 0, legendaryCardId = 0;
};

class ConfigBoxGachaGuarantee : public GConfigDataTable<ConfigBoxGachaGuaranteeRecord> {
public:
    ConfigBoxGachaGuarantee() : GConfigDataTable("ConfigBoxGachaGuarantee") {}
    // The count must match exactly: with rows for 10 and 20 cards, 15 finds neither. A caller that
    // skips a count therefore misses its row.
    Shared<Row> GetRecordByCardCount(int cardCount) const { return FirstWith(&Row::cardCount, cardCount); }
};

/// More certain cards in the first boxes of a type.
struct BoxGuaranteeCardFirstOpenTimesRecord {
    int id = 0;
    std::string boxType;
    int uncommonGuarantee = 0, rareGuarantee = 0, legendaryGuarantee = 0;
    int time = 0;  ///< boxes for which it holds

    // Stays NONE until ParseData has read boxType.
    QProject::BoxType BoxType = QProject::BoxType::NONE;
    void ParseData();
};

class ConfigBoxGuaranteeCardFirstOpenTimes : public KeyedTable<BoxGuaranteeCardFirstOpenTimesRecord, int> {
public:
    ConfigBoxGuaranteeCardFirstOpenTimes() : KeyedTable("ConfigBoxGuaranteeCardFirstOpenTimes", "id") {}
    Shared<Row> GetRecordById(int id) const { return FirstWith(&Row::id, id); }
    // The first match counts here, so a second row for the same type has no effect, unlike in
    // ConfigBoxDetail.
    Shared<Row> GetRecordByBoxType(BoxType boxType) const { return FirstWith(&Row::BoxType, boxType); }
};

}  // namespace QProject
