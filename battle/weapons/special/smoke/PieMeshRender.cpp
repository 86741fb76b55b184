#include "battle/weapons/special/smoke/PieMeshRender.h"

#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"

namespace QProject {

Vector3 PieMeshRender::FirePos() const {
    return _firePos->position();
}

void PieMeshRender::StartShoot() {
    _rangeAngle = _maxRangeAngle;
    object().setActive(true);
    GenerateCircleMesh();
}

void PieMeshRender::StopShoot() {
    if (!object().isActiveSelf()) return;
    for (Vector3& target : _hitTargets) target = {};
    object().setActive(false);
}

/// One ray always runs straight ahead, so with an even number the fan is wider on one side.
void PieMeshRender::GenerateCircleMesh() {
    const int rays = RayCount();
    _hitTargets.clear();
    for (int i = 0; i < rays; ++i) {
        const float degrees = _rangeAngle / float(rays) * float(i - rays / 2);
        _hitTargets.add(object().toWorld(Quaternion::euler(0, -degrees, 0) * Vector3(0, 0, float(_radius))));
    }
}

DESCRIBE(PieMeshRender, Component) {
    FIELDS(_resolution, _radius, _maxRangeAngle, _firePos);
}

}  // namespace QProject
