#pragma once

#include <array>

namespace QProject {

/// The game's fixed definitions.
struct QDefine {
    static constexpr std::array<int, 0> NewGunRelease{};  ///< guns that the weapon shop marks as new
};

}  // namespace QProject
