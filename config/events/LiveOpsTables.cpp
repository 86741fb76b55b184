/*
 * Binds the tables of the live events to their columns, registers them by name and derives the
 * enum fields of their rows from text. Searches by type compare these derived fields, so ParseData
 * has to run before them. The wheel of fortune also sets its rows against a player's spin history,
 * and the gacha box picks its odds by level.
 */
#include "config/events/LiveOpsTables.h"

#include "config/TableClass.h"
#include "core/Query.h"
#include "engine/object/Describe.h"
#include "meta/liveops/ELOGachaBoxController.h"

namespace QProject {

DESCRIBE_ENUM(ELO_SUPContainObjectStyle, Gray, Green, Blue, Orange, BigOrange);
DESCRIBE_ENUM(ELO_SUPItemType, Free, WatchAds, Gold, IAP);

DESCRIBE(ConfigELOLuckyWheelDetailRecord) {
    FIELDS(ID, strType, Val, Amount, strRarity, IconScale);
}
DESCRIBE(ConfigELOLuckyWheelPriceRecord) {
    FIELDS(ID, Price);
}
DESCRIBE(ConfigELOStepUpPurchaseItemsRecord) {
    FIELDS(ID, ItemDetail, str_ELO_SUPContainObjectStyle, str_ELO_SUPItemType, Val, Amount);
    // Steps that aren't paid in gold can leave the price empty; it then counts as 0.
    whenEmpty("0", {"Amount"});
}
DESCRIBE(ConfigELOStepUpPurchaseItemDetailRecord) {
    FIELDS(ID, str_Type, Val, Amount);
}
DESCRIBE(ConfigELOWheelOfFortuneDetailRecord) {
    FIELDS(ID, strType, Val, RewardAmount, Capacity, strRarity, IconScale);
}
DESCRIBE(ConfigELOGachaBoxRateRecord) {
    FIELDS(Level, LevelUpPoint, RateCommon, RateUncommon, RateRare, RateLegendary, RateMythic);
}
DESCRIBE(ConfigELOExchangeSpinRewardRecord) {
    FIELDS(ID, StrType, RewardID, SpriteName, IconScaleX, IconScaleY, RewardAmount, ReceiveTimes, Rate);
}
DESCRIBE(ConfigELOExchangeSpinMilestoneRecord) {
    FIELDS(ID, SpinRequire, RewardTypeStr, RewardID, RewardAmount);
}
DESCRIBE(ConfigELOExchangeSpinExchangeRewardRecord) {
    FIELDS(ID, StrType, RewardID, SpriteName, IconScaleX, IconScaleY, RewardAmount, ExchangeTimes,
           CrystalCost);
}
DESCRIBE(ConfigEventLiveOpsRecord) {
    FIELDS(EventName, EventNameDes, strEventType, EventStartTimeStamp, EventEndTimeStamp, BundleConfigName,
           BundleIntro);
    // Both fields are described but have no column in the table, so their values have to come from
    // elsewhere.
    field("EventLiveOpsType", &Self::EventLiveOpsType).noColumn();
    field("IsLocal", &Self::IsLocal).noColumn();
    whenEmpty("0", {"EventNameDes"});
}
static const RegisterTable<ConfigELOLuckyWheelDetail> kWheelDetail("ConfigELOLuckyWheelDetail");
static const RegisterTable<ConfigELOLuckyWheelPrice> kWheelPrice("ConfigELOLuckyWheelPrice");
static const RegisterTable<ConfigELOStepUpPurchaseItems> kSteps("ConfigELOStepUpPurchaseItems");
static const RegisterTable<ConfigELOStepUpPurchaseItemDetail> kStepDetail(
    "ConfigELOStepUpPurchaseItemDetail");
static const RegisterTable<ConfigELOWheelOfFortuneDetail> kWheelOfFortuneDetail(
    "ConfigELOWheelOfFortuneDetail");
static const RegisterTable<ConfigELOGachaBoxRate> kGachaBoxRate("ConfigELOGachaBoxRate");
static const RegisterTable<ConfigELOExchangeSpinRewards> kSpinRewards("ConfigELOExchangeSpinRewards");
static const RegisterTable<ConfigELOExchangeSpinMilestones> kMilestones("ConfigELOExchangeSpinMilestones");
static const RegisterTable<ConfigELOExchangeSpinExchangeRewards> kExchange(
    "ConfigELOExchangeSpinExchangeRewards");

// Rarity is written with its namespace because the member of the same name hides the enum here.
void ConfigELOLuckyWheelDetailRecord::ParseData() {
    Type = Query::ToEnum<ItemType>(strType);
    Rarity = Query::ToEnum<QProject::Rarity>(strRarity);
}

// Reads the parsed Type, so it needs ParseData first. A skin that fills two slots is listed twice.
List<std::string> ConfigELOLuckyWheelDetail::GetListSkins() const {
    List<std::string> skins;
    for (const Shared<Row>& slot : AllWith(&Row::Type, ItemType::WEAPON_SKIN)) skins.add(slot->Val);
    return skins;
}

// Both members bear the names of their enums and hide them inside the struct, hence the full
// qualification.
void ConfigELOStepUpPurchaseItemsRecord::ParseData() {
    ELO_SUPContainObjectStyle =
        Query::ToEnum<QProject::ELO_SUPContainObjectStyle>(str_ELO_SUPContainObjectStyle);
    ELO_SUPItemType = Query::ToEnum<QProject::ELO_SUPItemType>(str_ELO_SUPItemType);
}
void ConfigELOStepUpPurchaseItemDetailRecord::ParseData() {
    Type = Query::ToEnum<ItemType>(str_Type);
}

void ConfigELOWheelOfFortuneDetailRecord::ParseData() {
    Type = Query::ToEnum<ItemType>(strType);
    Rarity = Query::ToEnum<QProject::Rarity>(strRarity);
}

// Matches history to rows by position, not by ID, so reordering the table changes what old
// histories mean. With capacities 1, 3, 2 and the history 1, 1 only the second row is left: the
// first is used up and the third has no entry yet. The shorter of the two lists ends the loop.
ConfigELOWheelOfFortuneDetail::RowList ConfigELOWheelOfFortuneDetail::GetConfigRemainRewards(
    const List<int>& spinHistory) const {
    RowList rewards;
    for (int i = 0; i < std::min(spinHistory.size(), count()); ++i) {
        if (spinHistory[i] < records[i]->Capacity) rewards.add(records[i]);
    }
    return rewards;
}

// Pairs rows and history as GetConfigRemainRewards does, but adds up the wins left. Capacities 1
// and 3 with the history 1, 1 give 0 + 2 = 2. A row won more often than its capacity counts as 0,
// so it can't reduce the others.
int ConfigELOWheelOfFortuneDetail::CountRemainWins(const List<int>& spinHistory) const {
    int wins = 0;
    for (int i = 0; i < std::min(spinHistory.size(), count()); ++i)
        wins += std::max(records[i]->Capacity - spinHistory[i], 0);
    return wins;
}

// With 10 rows, level 12 takes the last row, which therefore has to be the highest level. Levels
// up to the row count are looked up by key.
Shared<ConfigELOGachaBoxRateRecord> ConfigELOGachaBoxRate::GetConfigByLevel(int level) const {
    const Shared<Row> rates = level > count() && !isEmpty() ? records.last() : FindByKey(level);
    if (rates && ELOGachaBoxController::IsCheatRate()) {
        // The five values stand in the order of the rarities, from common to mythic.
        const auto& own = ELOGachaBoxController::CheatRateGachaBox();
        rates->RateCommon = own[0];
        rates->RateUncommon = own[1];
        rates->RateRare = own[2];
        rates->RateLegendary = own[3];
        rates->RateMythic = own[4];
    }
    return rates;
}

// Compares all rows, so their order doesn't matter. The table must have at least one row, since
// the first one is the starting value.
int ConfigELOGachaBoxRate::GetMaxLevel() const {
    int highest = records.first()->Level;
    for (const Shared<Row>& rates : records) highest = std::max(highest, rates->Level);
    return highest;
}

// The milestone and exchange records below derive their item type in the same way, each from its
// own text column.
void ConfigELOExchangeSpinRewardRecord::ParseData() {
    Type = Query::ToEnum<ItemType>(StrType);
}
void ConfigELOExchangeSpinMilestoneRecord::ParseData() {
    RewardType = Query::ToEnum<ItemType>(RewardTypeStr);
}
void ConfigELOExchangeSpinExchangeRewardRecord::ParseData() {
    Type = Query::ToEnum<ItemType>(StrType);
}

}  // namespace QProject
