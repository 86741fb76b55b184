#pragma once

#include <cstdint>

namespace QProject {

/// The pieces that zombies of the first generation wear. The table of equipment holds these numbers.
enum class EquipmentType : std::int32_t {
    None = 0,
    NormalHat = 1,
    MetalHat = 2,
    MetalShield = 3,
    WoodenShield = 4,
    ImmortalHat = 5,
    ImmortalShied = 6,
    HandWeapon = 8,
    EventHalloweenPumpkin = 9,
    EventHat1 = 10,
    EventHat2 = 11,
    EventHandEquip1 = 12,
    EventHandEquip2 = 13,
    EventNoelHat = 14,
    EnergyShield = 15,
    Parasite = 16
};

}  // namespace QProject
