#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

/// A bullet hole on a screen.
class HoleBulletEff : public Component {
public:
    /// Somewhere on a circle around the place, for so many seconds.
    void ShowMe(const Vector3& pos, float r, float destroyTime);
};

}  // namespace QProject
