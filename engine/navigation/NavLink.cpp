/*
 * Adds the link to the navigation when it is switched on and removes it when switched off.
 */
#include "engine/navigation/NavLink.h"

#include "engine/navigation/Navigation.h"
#include "engine/object/Describe.h"

namespace engine {

DESCRIBE(NavLink, Component) {
    FIELDS(start, end, agentType, area, isTwoWay);
}

void NavLink::enabled() {
    navigation().add(*this);
}

void NavLink::disabled() {
    navigation().remove(*this);
}

}  // namespace engine
