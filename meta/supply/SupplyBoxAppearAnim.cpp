/*
 * Whenever the object is enabled, moves each cell 500 down and lets it rise to its place, 0.1
 * seconds after the one before; three cells are home after 0.3 + 0.5 = 0.8 seconds.
 */
#include "meta/supply/SupplyBoxAppearAnim.h"

#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/tween/Tween.h"

namespace QProject {

void SupplyBoxAppearAnim::enabled() {
    constexpr float kBelow = -500, kSeconds = 0.5f, kBetween = 0.1f;
    float delay = 0;
    for (const Handle<SceneObject>& cell : boosterRoot->children()) {
        tweensOf(cell).finish();  // of an opening that was cut short
        const Vector3 home = cell->localPosition();
        cell->setLocalPosition({home.x, home.y + kBelow, home.z});
        tweenLocalPosition(cell, home, kSeconds).ease(Easing::OutQuad).delay(delay += kBetween);
    }
}

DESCRIBE(SupplyBoxAppearAnim, Component) {
    FIELDS(boosterRoot);
}

}  // namespace QProject
