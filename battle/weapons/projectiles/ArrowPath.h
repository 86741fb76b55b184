#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/SceneObject.h"

namespace QProject {

/// The flight along one of a crossbow's aiming lines: one of its pieces in each frame.
class ArrowPath {
public:
    List<Vector3> pos;  ///< in the world
    int c = 0;          ///< the point that was reached

    void Begin(const Handle<SceneObject>& aimingLine, float lifeTime);  ///< without a line there is no way
    /// Moves the thing on, and answers how far.
    float Advance(SceneObject& thing);
    /// Counts the frame's time. False when the time or the way is at its end.
    bool GoesOn();

private:
    bool HasWayLeft() const { return c < pos.size() - 1; }

    float currentTime = 0;  ///< seconds left
};

}  // namespace QProject
