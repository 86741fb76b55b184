#pragma once

#include "battle/player/PlayerController.h"
#include "engine/base/Log.h"

namespace QProject {

/// Shows at the edge of the screen from where the player was hit.
class PlayerBehit {
public:
    static void CreateBehitEffect(ePlayerBehit /*behit*/, AnimAttackType /*animAttack*/) {
        UNBUILT("PlayerBehit.CreateBehitEffect");
    }
    static constexpr float duration = 1;  ///< of the last one
};

}  // namespace QProject
