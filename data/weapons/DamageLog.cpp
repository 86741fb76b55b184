#include "core/system/QSystem.h"
#include "engine/base/Log.h"

namespace QProject {

void QSystem::ClearLogDmg() {
    UNBUILT("QSystem.ClearLogDmg");
}

}  // namespace QProject
