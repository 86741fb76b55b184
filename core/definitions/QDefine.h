#pragma once

#include <array>

namespace QProject {

/// The game's fixed definitions.
struct QDefine {
    static constexpr std::array<int, 0> NewGunRelease{};  ///< guns that the weapon shop marks as new
    static constexpr std::array s_skipPacksByPurchaseId{71};  ///< products whose packs are never listed

    static bool IsCDNMap(int sceneID);  ///< the scene is downloaded
};

}  // namespace QProject
