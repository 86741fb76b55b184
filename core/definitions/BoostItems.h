#pragma once

#include <cstdint>

namespace QProject {

/// The boosts of earlier versions. Tables and the console still name them; nobody keeps any.
enum class BoostItems : std::int32_t {
    None = -1,
    NoLimitBullet,
    NeverReload,
    IncreaseDamage50,
    IncreaseFireSpeed30,
    DoubleGold,
    GunToken,
    DoubleFatalRate,
    NeverRepair,
    DoubleXP,
    ExpCapsule,
    Count
};

}  // namespace QProject
