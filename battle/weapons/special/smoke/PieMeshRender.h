#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

/// A flat fan of rays before a gun. Its object is shown only while the gun sprays.
class PieMeshRender : public Component {
public:
    // Authored.
    int _resolution = 5;        ///< gaps between its rays
    int _radius = 100;          ///< their length
    float _maxRangeAngle = 65;  ///< its opening, in degrees
    Handle<SceneObject> _firePos;

    int RayCount() const { return _resolution + 1; }
    const List<Vector3>& HitTargets() const { return _hitTargets; }  ///< where each ray ends
    Vector3 FirePos() const;                                         ///< where all start
    void StartShoot();
    void StopShoot();
    void GenerateCircleMesh();  ///< the ends, for how it stands now

private:
    float _rangeAngle = 0;  ///< its opening now
    List<Vector3> _hitTargets;
};

}  // namespace QProject
