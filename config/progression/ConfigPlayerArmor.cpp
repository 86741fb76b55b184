/*
 * Works out the strength, wear, repair price and upgrade check of the player's armour. The value
 * of a level comes from the upgrade table, which ConfigManager provides, and is added to the
 * armour's own value; wear and repair are both measured against that sum. The upgrade check reads
 * the player's balances from QSystem.
 */
#include "config/progression/ConfigPlayerArmor.h"

#include "config/ConfigManager.h"
#include "config/TableClass.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "engine/base/Numbers.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigUpgradeArmorRecord) {
    FIELDS(level, treeUpgrade, valueArmor, percentReduce, priceType, price);
}
DESCRIBE(ConfigPlayerArmorRecord) {
    FIELDS(ID, name, price, iTypePrice, armor, image, treeUpgrade);
}
static const RegisterTable<ConfigUpgradeArmor> kConfigUpgradeArmor("ConfigUpgradeArmor");
static const RegisterTable<ConfigPlayerArmor> kConfigPlayerArmor("ConfigPlayerArmor");

// Value and price grow by the same number of steps: a price of 900 with 100 in `loop` and `past` 4
// becomes 1300. The other columns of `row` stay as they are.
void ConfigUpgradeArmor::Grow(Row& row, const Row& loop, int past) const {
    row.valueArmor += loop.valueArmor * float(past);
    if (row.valueArmor < 0) row.valueArmor = std::numeric_limits<float>::max();
    row.price += past * loop.price;
    if (row.price < 0) row.price = std::numeric_limits<int>::max();  // it ran over
}

Shared<ConfigUpgradeArmorRecord> ConfigPlayerArmorRecord::GetInfoUpgradeArmor(int level) {
    return ConfigManager::instance().configUpgradeArmor()->GetConfig(level);
}

// Relies on a row for the level. An armour of 100 with a valueArmor of 30 gives 130.
double ConfigPlayerArmorRecord::GetTotalArmor(int level) const {
    return double(GetInfoUpgradeArmor(level)->valueArmor) + double(armor);
}

double ConfigPlayerArmorRecord::GetRemainDurability(double currentDurability, int level) const {
    const double total = GetTotalArmor(level);
    // A total of 0 counts as whole, which avoids dividing by zero. Otherwise 65 left of 130 gives
    // 0.5.
    return total == 0 ? 1 : currentDurability / total;
}

// The price follows the missing points, so armour at its full total costs 0.
int ConfigPlayerArmorRecord::GoldRepair(double currentDurability, int level) const {
    return toInt((GetTotalArmor(level) - currentDurability) * DataPlayerDefault::GOLD_REPAIR_ARMOR);
}

// True means only that the balance is enough: nothing is taken here, so paying is left to the
// caller. A priceType other than 0 or 1 gives false without an offer.
bool ConfigPlayerArmorRecord::CanUpgrade(int level) const {
    if (level == GetMaxLevelUpgrade()) return false;
    const Shared<ConfigUpgradeArmorRecord> upgrade = GetInfoUpgradeArmor(level);
    const Handle<QSystem> system = QSystem::instance();
    enum { kCash = 0, kGold = 1 };
    // Spending what the player doesn't have spends nothing and opens the offer.
    if (upgrade->priceType == kCash) {
        // A balance equal to the price is enough.
        if (system->userData.GameMoney() >= upgrade->price) return true;
        system->money.AddGameMoney(-upgrade->price, TradeFeature::UpgradeArmor);
    } else if (upgrade->priceType == kGold) {
        if (system->userData.payMoney >= upgrade->price) return true;
        system->money.AddPayMoney(-upgrade->price, TradeFeature::UpgradeArmor);
    }
    return false;
}

}  // namespace QProject
