/*
 * Maps one row layout and registers two tables that share it, boosts and consumables, so a changed
 * field affects both.
 */
#include "config/shop/ConfigShopBankBattleItem.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigShopBankBattleItemRecord) {
    FIELDS(type, nameId, desId, quantity, cost, icon);
}
static const RegisterTable<ConfigShopBankBoostItem> kBoost("ConfigShopBankBoostItem");
static const RegisterTable<ConfigShopBankConsumableItem> kConsumable("ConfigShopBankConsumableItem");

}  // namespace QProject
