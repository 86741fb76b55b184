#pragma once

#include "core/Game.h"

namespace QProject {

/// Every few days the next gun that the player lacks costs a quarter less gold, for an hour. Told on the map,
/// and seen on the armoury's tile and in the armoury.
class GunSales {
public:
    static void Check();  ///< offers one if it is time, as one of the map's greetings
};

}  // namespace QProject
