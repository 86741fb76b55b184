/*
 * Destroys its object on creation unless cheats are switched on and the build's flavour is
 * something other than "live".
 */
#include "tools/debug/DestroyCheat.h"

#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "net/bundles/BuildInfo.h"

namespace QProject {

bool DestroyCheat::IsAllowed(std::string_view buildFlavour) {
    const Handle<QSystem> system = QSystem::instance();
    // Without a system the answer is no, so an object created before QSystem exists is removed as
    // well.
    return system && system->state.isUseCheat && buildFlavour != "live";
}

void DestroyCheat::created() {
    if (!IsAllowed(BuildInfo::BuildFlavor)) destroy(Handle<SceneObject>(object()));
}

DESCRIBE(DestroyCheat, Component) {}

}  // namespace QProject
