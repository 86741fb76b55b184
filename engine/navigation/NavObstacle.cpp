/*
 * Lists the box with the navigation while it is enabled; the cutting itself waits for
 * Navigation::cutMeshes().
 */
#include "engine/navigation/NavObstacle.h"

#include "engine/navigation/Navigation.h"
#include "engine/object/Describe.h"

namespace engine {

DESCRIBE(NavObstacle, Component) {
    FIELDS(center, size, cuts);
}

void NavObstacle::enabled() {
    navigation().add(*this);
}

void NavObstacle::disabled() {
    navigation().remove(*this);
}

}  // namespace engine
