#pragma once

#include <cstdint>

namespace QProject {

/// What analytics call the things that players earn and spend.
enum class VirtualCurrency : std::int32_t {
    GOLD,
    CASH,
    DIAMOND,
    CONSUMABLE_ITEM,
    BOOST_TOXIC,
    BOOST_EXPLOSIVE,
    BOOST_PENETRATING,
    CONSUMABLE_FRAG,
    CONSUMABLE_PAINKILLER,
    CONSUMABLE_CRYO,
    OTHER
};

}  // namespace QProject
