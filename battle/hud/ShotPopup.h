#pragma once

#include "battle/hud/ePopup.h"
#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/math/Vector3.h"

namespace QProject {

/// Shows the popups at hits.
class ShotPopup {
public:
    static void CreateShotEffect(ePopup /*popup*/, const Vector3& /*pos*/, int /*gold*/) {
        UNBUILT("ShotPopup.CreateShotEffect");
    }
};

}  // namespace QProject
