/*
 * Moves a marker to a random point on a circle and returns it.
 */
#include "battle/scene/markers/BossArea.h"

#include "core/util/MathfEx.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"

namespace QProject {

Handle<SceneObject> BossArea::getTarget() {
    using GFramework::SinCosTable;
    const float angle = gameRandom().unit() * 360;
    const Vector3 way = {SinCosTable::Cos(angle), 0, SinCosTable::Sin(angle)};
    // With a radius of 5, an angle of 90 degrees puts it 5 along z from the centre, at the same
    // height.
    target->setPosition((_tf ? *_tf : object()).position() + way * radius);
    return target;
}

DESCRIBE(BossArea, Component) {
    FIELDS(radius, target, _tf);
}

}  // namespace QProject
