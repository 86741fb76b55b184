#pragma once

#include "engine/object/World.h"

namespace engine {

/// The class's active component in the loaded scenes, also one whose `created` is still running; else a new
/// one on an object "[@<class>]", ready at once. None while a scene is torn down or the program ends. Whether
/// it lives with the scene or across scenes stands in the class's description.
template <class Kind>
Handle<Kind> single() {
    const Handle<Kind> present = world().first<Kind>();
    return present ? present : static_cast<Kind*>(world().makeSingle(classOf<Kind>()));
}

/// Never creates.
template <class Kind>
bool singleExists() {
    return bool(world().first<Kind>());
}

}  // namespace engine
