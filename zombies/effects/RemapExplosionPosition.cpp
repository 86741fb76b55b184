/*
 * Lifts each listed piece from wherever it stands by heightOffset times time: 2 and 0.5 raise it
 * by 1.
 */
#include "zombies/effects/RemapExplosionPosition.h"

#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"

namespace QProject {

void RemapExplosionPosition::late() {
    for (const Handle<SceneObject>& piece : animObjs)
        piece->setPosition(piece->position() + Vector3::up() * (heightOffset * time));
}

DESCRIBE(RemapExplosionPosition, Component) {
    FIELDS(animObjs, heightOffset, time);
}

}  // namespace QProject
