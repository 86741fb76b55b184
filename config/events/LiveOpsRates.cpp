/*
 * Binds the odds and ticket tables of live events to their columns, registers them, and turns
 * their text cells into enums. The searches by rarity compare the parsed Rarity, so ParseData must
 * have run on the rows first.
 */
#include "config/events/LiveOpsRates.h"

#include "config/TableClass.h"
#include "core/Query.h"
#include "engine/object/Describe.h"

namespace QProject {

// These fields are inherited from ConfigELORateRecord, which both wheels share.
DESCRIBE(ConfigELOLuckyWheelRateRecord) {
    FIELDS(ID, strRarity, InitRate);
}
DESCRIBE(ConfigELOWheelOfFortuneRateRecord) {
    FIELDS(ID, strRarity, InitRate);
}
DESCRIBE(ConfigELOEventTicketPackRecord) {
    FIELDS(SKU, PackName, Price, Value);
}
DESCRIBE(ConfigELOGachaBoxDetailRecord) {
    FIELDS(ID, strRarity, strRewardType, RewardAmount, RewardID, ImageScale);
}
DESCRIBE(ConfigELOGachaBoxRateSkinRecord) {
    FIELDS(ID, picName, Rate);
}
static const RegisterTable<ConfigELOLuckyWheelRate> kLuckyWheelRate("ConfigELOLuckyWheelRate");
static const RegisterTable<ConfigELOWheelOfFortuneRate> kWheelOfFortuneRate("ConfigELOWheelOfFortuneRate");
static const RegisterTable<ConfigELOEventTicketPack> kTicketPack("ConfigELOEventTicketPack");
static const RegisterTable<ConfigELOGachaBoxDetail> kGachaBoxDetail("ConfigELOGachaBoxDetail");
static const RegisterTable<ConfigELOGachaBoxRateSkin> kGachaBoxRateSkin("ConfigELOGachaBoxRateSkin");

// Serves the records of both wheels. The enum is qualified because the member Rarity hides its
// name inside the struct.
void ConfigELORateRecord::ParseData() {
    Rarity = Query::ToEnum<QProject::Rarity>(strRarity);
}

// Fills the Rarity that GetConfigByRarity filters on.
void ConfigELOGachaBoxDetailRecord::ParseData() {
    Rarity = Query::ToEnum<QProject::Rarity>(strRarity);
    RewardType = Query::ToEnum<ItemType>(strRewardType);
}

}  // namespace QProject
