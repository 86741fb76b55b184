/*
 * Describes and registers the tables for boxes of cards, and turns the box type of a row from text
 * into its enum value. ParseData has to run before a lookup by type can find the row, because the
 * member is NONE until then.
 */
#include "config/boxes/ConfigBoxDetail.h"

#include "config/TableClass.h"
#include "core/Query.h"
#include "engine/object/Describe.h"

namespace QProject {

// Repeats the enum of the header name by name; a type added there needs its entry here too.
DESCRIBE_ENUM(BoxType, NONE, LOOT, UPPER, RARE, SUPER_RARE, PREMIUM, MEGA, ULTRA, LEGENDARY, RAID_BOX_BASIC,
              CARD_TYPE, EVENT_BOX_BASIC, IAP, EVENT_COMMON, EVENT_RARE, EVENT_ULTRA);
DESCRIBE(ConfigBoxDetailRecord) {
    FIELDS(id, baseNumber, boxType, boxName, backGroundImage, boxImage, totalRatio, totalCard, remainBase,
           uncommonBase, rareBase, legendaryBase, commonRate, uncommonRate, rareRate, legendaryRate,
           commonMax, uncommonMax, rareMax, legendaryMax, realPrice);
}
DESCRIBE(ConfigBoxBaseStatsRecord) {
    FIELDS(startAmount, totalIncreaseLoop, uncommonIncreaseLoop, rareIncreaseLoop, legendaryIncreaseLoop);
}
DESCRIBE(ConfigBoxLevelRecord) {
    FIELDS(id, ceiling, baseNumer, multiply, curve);
}
DESCRIBE(ConfigBoxGachaGuaranteeRecord) {
    FIELDS(id, cardCount, commonCardId, unCommonCardId, rareCardId, legendaryCardId);
}
DESCRIBE(BoxGuaranteeCardFirstOpenTimesRecord) {
    FIELDS(id, boxType, uncommonGuarantee, rareGuarantee, legendaryGuarantee, time);
}
static const RegisterTable<ConfigBoxDetail> kDetail("ConfigBoxDetail");
static const RegisterTable<ConfigBoxBaseStats> kBaseStats("ConfigBoxBaseStats");
static const RegisterTable<ConfigBoxLevel> kLevel("ConfigBoxLevel");
static const RegisterTable<ConfigBoxGachaGuarantee> kGuarantee("ConfigBoxGachaGuarantee");
static const RegisterTable<ConfigBoxGuaranteeCardFirstOpenTimes> kFirstOpenTimes(
    "ConfigBoxGuaranteeCardFirstOpenTimes");

// Inside the struct the member BoxType hides the enum of that name, hence the QProject:: in front.
// The text "MEGA" becomes BoxType::MEGA.
void ConfigBoxDetailRecord::ParseData() {
    BoxType = Query::ToEnum<QProject::BoxType>(boxType);
}
// GetRecordByBoxType compares this value and not the text.
void BoxGuaranteeCardFirstOpenTimesRecord::ParseData() {
    BoxType = Query::ToEnum<QProject::BoxType>(boxType);
}

}  // namespace QProject
