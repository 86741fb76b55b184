#pragma once

#include "config/shop/ConfigShopBank.h"

namespace engine {
class SceneObject;
}

namespace QProject {

enum class ShopBankItemStatus : std::int32_t { NONE = 0, NORMAL = 1, LOCK = 2, DEACTIVE = 3 };

/// What a card of the shop shows: a row of one of its tables, and where it stands.
struct ShopBankItemData : ConfigShopBankItemRecord {
    ShopBankItemData() = default;
    ShopBankItemData(const ConfigShopBankItemRecord& row, ShopBankCategoryType category)
        : ConfigShopBankItemRecord(row), categoryType(category) {}

    ShopBankCategoryType categoryType = ShopBankCategoryType::NONE;
    ShopBankItemStatus itemStatus = ShopBankItemStatus::NONE;
    bool showOfferHeader = false;      ///< it carries the header of a running offer ...
    Handle<SceneObject> offerParrent;  ///< ... which is moved there
};

}  // namespace QProject
