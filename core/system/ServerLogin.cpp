#include "core/system/QSystem.h"
#include "engine/base/Log.h"

namespace QProject {

void QSystem::AskServerAtBeginning() {
    UNBUILT("QSystem.AskServerAtBeginning");
}

void QSystem::GetServerTimeOnly() {
    UNBUILT("QSystem.GetServerTimeOnly");
}

void QSystem::QuickCheckNetworkShell() {
    UNBUILT("QSystem.QuickCheckNetworkShell");
}

void QSystem::CheckInternetConnection() {
    UNBUILT("QSystem.CheckInternetConnection");
}

}  // namespace QProject
