/*
 * Flags the entity alive or dead first and then raises one session-wide event, so listeners to
 * EntityChanged can tell the two cases apart by IsAlive.
 */
#include "ui/framework/entities/InjectEntity.h"

#include "engine/object/Describe.h"
#include "engine/session/Session.h"

namespace Wrenkit {

EntityMessages& EntityMessages::Instance() {
    return engine::sessionState<EntityMessages>();
}

void InjectEntity::enabled() {
    IsAlive = true;
    EntityMessages::Instance().EntityChanged.raise(*this);
}

void InjectEntity::disabled() {
    IsAlive = false;
    EntityMessages::Instance().EntityChanged.raise(*this);
}

DESCRIBE(InjectEntity, engine::Component) {}

}  // namespace Wrenkit
