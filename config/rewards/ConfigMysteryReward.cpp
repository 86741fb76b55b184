/*
 * Maps the columns of the mystery spin tables to their rows, registers both tables and prepares
 * the rows for lookup. On loading, the number of each slot is split into spin and slot, and the
 * rows are grouped in dicRecords, from which GetRecordsBySpinId answers. Cash that follows the
 * player's progress is worked out on request, since the gun and its level change during play.
 */
#include "config/rewards/ConfigMysteryReward.h"

#include "config/ConfigManager.h"
#include "config/TableClass.h"
#include "config/weapons/ConfigUpgradeWeapon.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "data/weapons/GunOrder.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigMysteryRewardRecord) {
    FIELDS(id, type, picName, subId, slotId, name, price, num, gold, priceUs, weight, typeWeight, rarity,
           availableAfterTurn);
    whenEmpty("0", {"subId", "slotId", "gold", "availableAfterTurn"});
    whenEmpty("1", {"num"});
}
DESCRIBE(ConfigSpinRecord) {
    FIELDS(id, name, killtrak, btnsprite, textcolor, textcolordis, extend);
}
static const RegisterTable<ConfigMysteryReward> kConfigMysteryReward("ConfigMysteryReward");
static const RegisterTable<ConfigSpin> kConfigSpin("ConfigSpin");

int ConfigMysteryRewardRecord::GetMoneyByUpgradeGunCash() const {
    if (subId == 0) return num;
    const Handle<QSystem> system = QSystem::instance();
    const Shared<UpgradeWeaponRecord> gun = system->gunOrder.GetStrongerGun();
    if (!gun) return num;
    const auto upgrades = ConfigManager::instance().configUpgradeItem();
    const auto next = upgrades->GetConfigByIdLevel(gun->idItem, system->userData.GunLevel() + 1);
    // A price of 2000 with subId 50 gives 1000. The product is taken in 64 bits because price
    // times percent can exceed an int. Without a next level the plain num is paid.
    return next ? toInt(float(std::int64_t(next->price) * subId) / 100) : num;
}

void ConfigMysteryReward::OnDataLoaded() {
    constexpr int kSlotsOfSpin = 100;
    // Goes first, while id is still the number in the file, by which GetConfigById searches.
    KeyedTable::OnDataLoaded();
    dicRecords.clear();
    for (const Shared<Row>& slot : records) {
        // 1203 becomes spin 12, slot 3, so a spin has room for slots 0 to 99. Repeating this on
        // the same rows would put them all under spin 0.
        const int spin = slot->id / kSlotsOfSpin;
        slot->id %= kSlotsOfSpin;
        RowList* slots = dicRecords.find(spin);
        (slots ? *slots : dicRecords.add(spin, {})).add(slot);
    }
}

void ConfigSpinRecord::ParseData() {
    for (const std::string& entry : split(extend, '|')) {
        const List<std::string> parts = split(entry, ':');
        // From "mission:12|other:5" only 12 is taken. Entries without a colon are skipped, and a
        // later mission replaces an earlier one.
        if (parts.size() > 1 && parts[0] == "mission") unlockmission = parse<int>(parts[1]);
    }
}

}  // namespace QProject
