#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

/// A bullet hole on a screen.
class HoleBulletEff : public Component {
public:
    bool autoShow = false;                   ///< once it is there, another one comes beside it
    float delay = 0, alive = 1, radius = 0;  ///< of that one

    /// Somewhere on a circle around the place, for so many seconds.
    void ShowMe(const Vector3& pos, float r, float destroyTime);
    static void ShowMeAuto(const Vector3& pos, float r, float destroyTime);  ///< a new one

    void enabled() override;
};

}  // namespace QProject
