#include "core/system/QSystem.h"
#include "engine/base/Log.h"

namespace QProject {

bool QSystem::isNetworkAvailable() const {
    UNBUILT("QSystem.isNetworkAvailable");
    return false;
}

}  // namespace QProject
