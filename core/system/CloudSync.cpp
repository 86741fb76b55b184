#include "core/system/QSystem.h"
#include "engine/base/Log.h"

namespace QProject {

void QSystem::AskSyncDataAtTutorial() {
    UNBUILT("QSystem.AskSyncDataAtTutorial");
}

}  // namespace QProject
