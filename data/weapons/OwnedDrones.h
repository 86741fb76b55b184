#pragma once

#include "core/Game.h"

namespace QProject {

struct DroneConfig;

/// The drones that the player has. Their looks are kept as those of guns are; whoever has the plain one has
/// the drone.
class OwnedDrones {
public:
    static bool IsShopOpen();  ///< so many missions are won
    static bool Has(const DroneConfig& drone);
    static void Add(const DroneConfig& drone);
    /// Into the next battle. The one that already comes along stays at home from then on.
    static void Carry(const DroneConfig& drone);
};

}  // namespace QProject
