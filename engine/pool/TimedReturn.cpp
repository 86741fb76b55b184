/*
 * Starts the countdown to an effect's return or destruction whenever it is enabled.
 */
#include "engine/pool/TimedReturn.h"

#include "engine/object/Describe.h"
#include "engine/object/World.h"

namespace engine {

DESCRIBE(TimedReturn, Component) {
    FIELDS(lifetime, realTime);
}

void TimedReturn::enabled() {
    const Handle<SceneObject> effect = object();
    // A countdown left from an earlier enabling must not end this life.
    return_.dispose();
    if (pool_) {
        return_ = pool_->giveBackAfter(effect, lifetime, realTime);
    } else {
        destroyAfter(effect, lifetime, realTime);
    }
}

}  // namespace engine
