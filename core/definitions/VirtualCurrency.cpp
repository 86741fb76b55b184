/*
 * Hands the names of the currencies to the engine's description, in the order that numbers them
 * from 0.
 */
#include "core/definitions/VirtualCurrency.h"

#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE_ENUM(VirtualCurrency, GOLD, CASH, DIAMOND, CONSUMABLE_ITEM, BOOST_TOXIC, BOOST_EXPLOSIVE,
              BOOST_PENETRATING, CONSUMABLE_FRAG, CONSUMABLE_PAINKILLER, CONSUMABLE_CRYO, OTHER);

}  // namespace QProject
