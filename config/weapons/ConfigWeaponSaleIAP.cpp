/*
 * Finds what a gun costs this player in real money. GetWeaponIAPSale starts from the gun's default
 * row and lays the first offer over it whose condition the player meets. PassCondition splits a
 * condition into tests, and each goes to the check for payment or for owned guns.
 */
#include "config/weapons/ConfigWeaponSaleIAP.h"

#include "config/ConfigManager.h"
#include "config/TableClass.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/system/QSystem.h"
#include "core/system/ServiceHooks.h"
#include "data/weapons/OwnedGuns.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(WeaponSaleIAPRecord) {
    FIELDS(idItem, picName, price, packid, condition);
}
static const RegisterTable<ConfigWeaponSaleIAP> kConfigWeaponSaleIAP("ConfigWeaponSaleIAP");

static constexpr std::string_view kBaseRow = "default";

Shared<WeaponSaleIAPRecord> ConfigWeaponSaleIAP::GetRecordById(int id, std::string_view condition) const {
    return FirstWhere([&](const Row& row) { return row.idItem == id && row.condition == condition; });
}

std::optional<WeaponSaleIAP> ConfigWeaponSaleIAP::GetWeaponIAPSale(int id) const {
    const Shared<Row> base = GetRecordById(id, kBaseRow);
    if (!base) return std::nullopt;
    WeaponSaleIAP sale(*base);
    // The first match in table order wins, so a narrower offer has to stand above a wider one.
    // OrginalPrice and orginalpackid keep the base row's values.
    const Shared<Row> offer =
        FirstWhere([&](const Row& row) { return row.idItem == id && PassCondition(row.condition); });
    if (offer) {
        sale.packid = offer->packid;
        sale.price = offer->price;
        sale.isSaleOff = true;
    }
    return sale;
}

// --- Whom a row is for ------------------------------------------------------------------------------------

bool ConfigWeaponSaleIAP::PassCondition(std::string_view condition) {
    // The base row must not count as an offer, or each gun would seem to be on sale.
    if (condition == kBaseRow) return false;
    // "&" is looked for first, so a condition uses one kind of joint and not both.
    if (contains(condition, "&")) return std::ranges::all_of(split(condition, '&'), PassSingleCondition);
    return std::ranges::any_of(split(condition, '|'), PassSingleCondition);
}

bool ConfigWeaponSaleIAP::PassSingleCondition(std::string_view condition) {
    if (contains(condition, "paid")) return PassConditionPayingUser(condition);
    if (contains(condition, "havegunormore")) return PassConditionWeapon(condition);
    return false;
}

bool ConfigWeaponSaleIAP::PassConditionPayingUser(std::string_view condition) {
    const bool hasPaid = QSystem::instance()->services.isPaidUser();
    const bool holds = contains(condition, hasPaid ? "true" : "false");
    // For "!paid:true" and a player who hasn't paid, "false" is not found, so holds is false; the
    // "!" turns that into a pass.
    return holds != contains(condition, "!");
}

bool ConfigWeaponSaleIAP::PassConditionWeapon(std::string_view condition) {
    const List<std::string> parts = split(condition, ':');
    bool reached = false, owned = false;
    for (const Shared<ItemConfig>& gun : ConfigManager::instance().configItem()->GetAllGunAvailable(false)) {
        // Relies on the open guns standing from weakest to strongest: from the named gun on, any
        // owned one will do. Crossbows and guns that unlock later are not in this list and don't
        // count.
        reached = reached || (parts.size() > 1 && gun->picName == parts[1]);
        owned = owned || (reached && QSystem::instance()->guns.CheckHaveGun(gun->idItem));
    }
    return owned != contains(condition, "!");
}

}  // namespace QProject
