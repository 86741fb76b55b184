#pragma once

namespace QProject {

/// How a gun moves, flashes and sounds in the player's hands.
struct GunConfigRecord {
    // EffectIDs; -1 for none.
    int soundShootStart = -1;
    int soundShoot = -1;
    int soundShootEnd = -1;
    int soundReload = -1;
    int soundLoad = -1;
};

}  // namespace QProject
