#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

enum class BoostType : std::int32_t;
enum class ConsumableType : std::int32_t;

/// A pack of one kind of boost or consumable, sold where the player runs out of it.
struct ConfigShopBankBattleItemRecord {
    int type = 0;  ///< a BoostType or a ConsumableType
    int nameId = 0, desId = 0;
    int quantity = 0;
    int cost = 0;  ///< in gold
    std::string icon;
};

class ConfigShopBankBoostItem : public GConfigDataTable<ConfigShopBankBattleItemRecord> {
public:
    ConfigShopBankBoostItem() : GConfigDataTable("ConfigShopBankBoostItem") {}
    Shared<Row> GetConfigByType(BoostType type) const { return FirstWith(&Row::type, int(type)); }
};

class ConfigShopBankConsumableItem : public GConfigDataTable<ConfigShopBankBattleItemRecord> {
public:
    ConfigShopBankConsumableItem() : GConfigDataTable("ConfigShopBankConsumableItem") {}
    Shared<Row> GetConfigByType(ConsumableType type) const { return FirstWith(&Row::type, int(type)); }
};

}  // namespace QProject
