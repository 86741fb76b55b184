#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

/// Turns its object to a point within a time, upright. It is switched on only meanwhile.
class RotateToTarget : public Component {
public:
    void Play(const Vector3& point, float seconds);
    void frame() override;

private:
    Vector3 cacheForward, desForward;
    float timeRotate = 0, counter = 0;
};

}  // namespace QProject
