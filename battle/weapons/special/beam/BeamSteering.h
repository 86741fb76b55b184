#pragma once

#include "core/Game.h"
#include "engine/math/Vector2.h"
#include "engine/math/Vector3.h"

namespace engine {
class SceneObject;
struct Touch;
}  // namespace engine

namespace QProject {

/// A finger that drags on the aiming half of the screen bends the beam.
class BeamSteering {
public:
    BeamSteering();

    Vector2 dragAmount;  ///< -1 to 1 on each axis

    bool IsStraight() const { return !isModified; }
    void UpdateInput();  ///< every frame
    /// The arc from the muzzle, whose last step runs far on.
    void CalculateSlidePath(const SceneObject& player, const Vector3& muzzle, List<Vector3>& path) const;

private:
    void Drag(const Touch& touch);
    void Reset();

    float dpi;
    bool isHold = false;      ///< a finger steers
    bool isModified = false;  ///< and it has moved
    Vector2 firstTouchPos;    ///< the drag counts from here, in pixels
    int dragIdx = 0;          ///< that finger
};

}  // namespace QProject
