/*
 * Enables itself for free users alone, then looks each frame whether the ticket holder has a child
 * and, once it has, switches its own object off.
 */
#include "services/platform/ZendeskLimitFreeUserController.h"

#include "core/system/QSystem.h"
#include "data/Segments.h"
#include "engine/object/Describe.h"

namespace QProject {

void ZendeskLimitFreeUserController::started() {
    setEnabled(QSystem::instance()->segments.IsFreeUser());
}

void ZendeskLimitFreeUserController::frame() {
    if (_ticketholder && _ticketholder->childCount() > 0) object().setActive(false);
}

DESCRIBE(ZendeskLimitFreeUserController, Component) {
    FIELDS(_ticketholder);
}

}  // namespace QProject
