/*
 * Two small components that work in every pass: one copies a widget's width and height into an
 * emitter's shape, the other turns its object by a drawn angle.
 */
#include "meta/inventory/Decorations.h"

#include "engine/base/Random.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Component.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Box.h"

namespace QProject {

void MatchParticleEmitterShapeToRectTransform::late() {
    p->shapeScale = {r->width(), r->height(), 0};
}

void RandomRotation::frame() {
    // Seeded with the object's id in every frame, so one object keeps drawing the same step, say
    // 90 degrees a frame.
    Random own(Handle<SceneObject>(object()).id());  // the game's chances stay untouched
    object().turn({0, 0, float(own.below(360))});
}

DESCRIBE(MatchParticleEmitterShapeToRectTransform, Component) {
    FIELDS(p, r);
}
DESCRIBE(RandomRotation, Component) {}

}  // namespace QProject
