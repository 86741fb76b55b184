/*
 * Runs a shot from its departure to its return: Leave detaches it from its parent, frame()
 * advances the flight and calls Arrive at its end, and Recall puts it back. Leave starts in Move,
 * so delay only counts if Waiting is set after it.
 */
#include "zombies/kinds/animals/AnimalShot.h"

#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "zombies/RovivuBase.h"

namespace QProject {

void AnimalShot::Leave(RovivuBase& shooter, const Vector3& from) {
    // A shot that is already out has no home to note: its parent is null or whatever it stuck to.
    if (!IsPlaying()) {
        cacheParent = object().parent();
        cacheLocalPos = object().localPosition();
        cacheLocalScale = object().localScale();
    }
    owner = &shooter;
    life = shooter.uuid;
    object().setParent(nullptr);
    object().setPosition(from);
    object().setActive(true);
    counter = 0;
    myState = MyState::Move;
}

void AnimalShot::Recall() {
    if (!IsPlaying()) return;
    myState = MyState::None;
    if (!cacheParent) return destroy(&object());
    object().setActive(false);
    object().setParent(cacheParent);
    object().setLocalPlace(cacheLocalPos, {}, cacheLocalScale);
}

void AnimalShot::frame() {
    // A new uuid means that the same object already lives another life.
    if (!owner || owner->isDespawned || owner->uuid != life) return Recall();
    const float delta = clock().deltaTime();
    counter += delta;
    if (myState == MyState::Waiting) {
        if (counter >= delay) myState = MyState::Move;
    } else if (myState == MyState::Move) {
        object().setPosition(flight.Advance(delta));
        if (!flight.IsOver()) return;
        myState = MyState::Delay;
        counter = 0;
        if (desTransform) object().setParent(desTransform);
        Arrive();
    } else if (counter >= stays) {
        Recall();
    }
}

DESCRIBE(AnimalShot, Component) {}

}  // namespace QProject
