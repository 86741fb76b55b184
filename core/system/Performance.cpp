#include "core/system/QSystem.h"
#include "engine/base/Log.h"

namespace QProject {

void QSystem::UpdateBuffer() {
    UNBUILT("QSystem.UpdateBuffer");
}

void QSystem::ClearColliderMapCache() {
    UNBUILT("QSystem.ClearColliderMapCache");
}

}  // namespace QProject
