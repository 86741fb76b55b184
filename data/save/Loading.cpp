#include "core/system/QSystem.h"
#include "engine/base/Log.h"

namespace QProject {

bool QSystem::LoadGameLocal() {
    UNBUILT("QSystem.LoadGameLocal");
    return false;
}

}  // namespace QProject
