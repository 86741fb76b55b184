#pragma once

#include <cstdint>

namespace QProject {

/// The pages of the shop.
enum class ShopBankCategoryType : std::int32_t {
    NONE = 0,
    OFFER = 1,
    BOX = 2,
    CASH = 3,
    GOLD = 4,
    OTHER = 5,
    EXCHANGE = 6,
    GROWTH = 7,
    BOOST = 8,
    CONSUMABLE = 9
};

}  // namespace QProject
