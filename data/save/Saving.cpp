#include "core/system/QSystem.h"
#include "engine/base/Log.h"

namespace QProject {

void QSystem::SaveGameLocal() {
    UNBUILT("QSystem.SaveGameLocal");
}

void QSystem::SaveGame() {
    UNBUILT("QSystem.SaveGame");
}

}  // namespace QProject
