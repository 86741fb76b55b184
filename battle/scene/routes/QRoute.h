#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Path;
}

namespace QProject {

/// A way that zombies, cameras and gifts travel along: a path, measured once so that asking is cheap.
class QRoute : public Component {
public:
    Handle<Path> spline;   ///< without one, that of its object
    int numSegments = 32;  ///< by which it is measured
    // At both ends of each segment.
    List<Vector3> positions;
    List<Quaternion> orientations;

    bool isValid() const { return !positions.empty(); }  ///< ask for no places before
    void CalculateSegments();

    // By the fraction of the way, 0 to 1; beyond that its ends.
    Vector3 GetPositionOnRoute(float t) const;
    Quaternion GetOrientationOnRoute(float t) const;
    float GetLength() const;

    void created() override;
};

}  // namespace QProject
