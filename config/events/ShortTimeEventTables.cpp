/*
 * Binds the tables of the short-time event, the golden fortune and the lucky spinner to their
 * columns, and turns their text cells into enums. Golden fortune rows can also change into gold
 * when the player already owns the prize, which depends on the player's guns and skins. The
 * spinner draws slots by weight, using a total summed on load, or follows scripted spins.
 * ParseData must come before searches by type and before CheckOwner.
 */
#include "config/events/ShortTimeEventTables.h"

#include "config/TableClass.h"
#include "core/Query.h"
#include "core/system/QSystem.h"
#include "data/weapons/OwnedGuns.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "meta/events/fortune/GoldenFortuneManager.h"

namespace QProject {

DESCRIBE(ConfigESTLeaderboardRecord) {
    FIELDS(Top, strRewardType1, RewardID1, AmountReward1, strRewardType2, RewardID2, AmountReward2,
           strRewardType3, RewardID3, AmountReward3);
}
DESCRIBE(ConfigEventShortTimeMilestoneRecord) {
    FIELDS(MissionFinished, strRewardType, RewardID, Amount);
}
DESCRIBE(ConfigEventGoldenFortuneRecord) {
    FIELDS(ID, Duration, Waiting);
}
DESCRIBE(ConfigGoldenFortuneDetailRecord) {
    FIELDS(ID, OrderID, strType, Val, Amount, strRarity, IconScale, Weight, UnlockTurn, GoldCompensation);
    // Without a compensation the value is 0, and CheckOwner then leaves the row as it is.
    whenEmpty("0", {"UnlockTurn", "GoldCompensation"});
}
DESCRIBE(ConfigGoldenFortunePriceRecord) {
    FIELDS(ID, Price);
}
DESCRIBE(ConfigGoldenFortuneRateRecord) {
    FIELDS(ID, strRarity, InitRate);
}
DESCRIBE(ConfigLuckySpinnerRewardRecord) {
    FIELDS(ID, Slot, strRewardType, Amount, IsHighlight, Weight);
}
DESCRIBE(LuckySpinnerScriptRecord) {
    FIELDS(spinType, spinTime, id);
}
DESCRIBE(ConfigLuckySpinRecord) {
    FIELDS(SpinIndex, goldSlot, cashSlot);
}
static const RegisterTable<ConfigESTLeaderboard> kLeaderboard("ConfigESTLeaderboard");
static const RegisterTable<ConfigEventShortTimeMilestone> kMilestone("ConfigEventShortTimeMilestone");
static const RegisterTable<ConfigEventGoldenFortune> kGoldenFortune("ConfigEventGoldenFortune");
static const RegisterTable<ConfigGoldenFortuneDetail> kFortuneDetail("ConfigGoldenFortuneDetail");
static const RegisterTable<ConfigGoldenFortunePrice> kFortunePrice("ConfigGoldenFortunePrice");
static const RegisterTable<ConfigGoldenFortuneRate> kFortuneRate("ConfigGoldenFortuneRate");
static const RegisterTable<ConfigLuckySpinnerReward> kSpinnerReward("ConfigLuckySpinnerReward");
static const RegisterTable<ConfigLuckySpinnerScript> kSpinnerScript("ConfigLuckySpinnerScript");
static const RegisterTable<ConfigLuckySpin> kLuckySpin("ConfigLuckySpin");

// --- Short-time event -------------------------------------------------------------------------------------

void ConfigESTLeaderboardRecord::ParseData() {
    RewardType1 = Query::ToEnum<EventShortTimeRewardType>(strRewardType1);
    RewardType2 = Query::ToEnum<EventShortTimeRewardType>(strRewardType2);
    RewardType3 = Query::ToEnum<EventShortTimeRewardType>(strRewardType3);
}

// Keeps the table's order; the marks aren't sorted here.
List<int> ConfigESTLeaderboard::GetListRankMarks() const {
    List<int> marks;
    for (const Shared<Row>& tier : records) marks.add(tier->Top);
    return marks;
}

void ConfigEventShortTimeMilestoneRecord::ParseData() {
    RewardType = Query::ToEnum<EventShortTimeRewardType>(strRewardType);
}

// --- Golden fortune ---------------------------------------------------------------------------------------

void ConfigGoldenFortuneDetailRecord::ParseData() {
    Type = Query::ToEnum<ItemType>(strType);
    Rarity = Query::ToEnum<QProject::Rarity>(strRarity);
}

// Only gun skins and guns can count as owned; for other types the answer is false.
bool ConfigGoldenFortuneDetailRecord::IsOwned() const {
    const Handle<QSystem> system = QSystem::instance();
    return (Type == ItemType::WEAPON_SKIN && system->skins.isOwnedGunSkin(Val)) ||
           (Type == ItemType::WEAPON && system->guns.isOwnedGun(Val));
}

// Turns an owned prize into gold in the row itself: a skin with a compensation of 500 becomes 500
// gold. Needs the parsed Type, and parsing again would bring the old type back. A second call does
// nothing, because gold is never owned.
void ConfigGoldenFortuneDetailRecord::CheckOwner() {
    if (GoldCompensation < 1 || !IsOwned()) return;
    Type = ItemType::GOLD;
    IconScale = 0.8f;
    Amount = GoldCompensation;
    Val = "Icon_Gold3";
    // Remembers the replaced row in the event's data, once per ID.
    List<int>& owned = GoldenFortuneManager::CurrentData().ListIDOwned;
    if (!owned.contains(ID)) owned.add(ID);
}

// Rows that CheckOwner has turned into gold no longer have the skin type and are left out.
List<std::string> ConfigGoldenFortuneDetail::GetListSkins() const {
    List<std::string> skins;
    for (const Shared<Row>& slot : AllWith(&Row::Type, ItemType::WEAPON_SKIN)) skins.add(slot->Val);
    return skins;
}

void ConfigGoldenFortuneRateRecord::ParseData() {
    Rarity = Query::ToEnum<QProject::Rarity>(strRarity);
}

// --- Lucky spinner ----------------------------------------------------------------------------------------

void ConfigLuckySpinnerRewardRecord::ParseData() {
    // Gold1 is the fallback handed to the reader of the text.
    RewardType = readEnum(strRewardType, SpinnerRewardType::Gold1);
}

void ConfigLuckySpinnerReward::OnDataLoaded() {
    KeyedTable::OnDataLoaded();
    // Starts from 0 so that loading again doesn't add to the former total.
    TotalWeight = 0;
    for (const Shared<Row>& slot : records) TotalWeight += slot->Weight;
}

// Translates a slot number into the ID of the first row that has it, or 0 without one.
int ConfigLuckySpinnerReward::GetSlotByOther(int other) const {
    const Shared<Row> slot = FirstWith(&Row::Slot, other);
    return slot ? slot->ID : 0;
}

// Needs the TotalWeight from OnDataLoaded. Weights 10, 30 and 60 make 100; a draw of 35 passes the
// first sum, 10, and stops at the second, 40. The comparison is strict, so a row of weight 0 is
// never drawn.
int ConfigLuckySpinnerReward::RandomSlot() const {
    const int drawn = sharedRandom().below(TotalWeight);
    int sum = 0;
    // The running sum grows inside the test, so this relies on the rows being visited in order, up
    // to the first match.
    const Shared<Row> slot = FirstWhere([&](const Row& row) { return drawn < (sum += row.Weight); });
    return slot ? slot->ID : 0;
}

// Both the type and the spin's number must match; -1 means that the script has no such spin.
int ConfigLuckySpinnerScript::GetIdBySpinTime(std::string_view spintype, int spintime) const {
    const Shared<Row> spin =
        FirstWhere([&](const Row& row) { return row.spinType == spintype && row.spinTime == spintime; });
    return spin ? spin->id : -1;
}

void ConfigLuckySpinRecord::ParseData() {
    using enum SpinnerRewardType;
    // Slots 2 to 4 are the better rewards; any other number is the least one.
    constexpr SpinnerRewardType kCash[] = {Cash2, Cash3, CashJackpot};
    // Both arrays start at slot 2, hence the - 2 below: slot 3 reads index 1, Cash3 or Gold3.
    constexpr SpinnerRewardType kGold[] = {Gold2, Gold3, GoldJackpot};
    // Without any slot both rewards become the same random one, from the values before
    // Consumable_Combo. It is drawn while parsing, so reading the row again doesn't draw anew.
    if (cashSlot <= 0 && goldSlot <= 0) {
        RewardID1 = RewardID2 = SpinnerRewardType(sharedRandom().below(int(Consumable_Combo)));
        return;
    }
    // Must be set before RewardID1, which copies it when there is no gold slot. Cash 3 with gold 0
    // gives Cash3 twice; gold 4 with cash 0 gives GoldJackpot and Cash1.
    RewardID2 = cashSlot >= 2 && cashSlot <= 4 ? kCash[cashSlot - 2] : Cash1;
    RewardID1 = goldSlot >= 2 && goldSlot <= 4 ? kGold[goldSlot - 2] : goldSlot > 0 ? Gold1 : RewardID2;
}

// Repeats the table endlessly and expects SpinIndex to run from 1 to the row count. With 20 rows,
// spin 21 reads row 1, and spin 40 has the remainder 0, which stands for row 20.
Shared<ConfigLuckySpinRecord> ConfigLuckySpin::GetConfigBySpinIndex(int index) const {
    const int spin = engine::remainder(index, count());
    return FirstWith(&Row::SpinIndex, spin == 0 ? count() : spin);
}

}  // namespace QProject
