#include "core/system/QSystem.h"
#include "engine/base/Log.h"

namespace QProject {

void QSystem::SetLanguage(Language /*forceLang*/) {
    UNBUILT("QSystem.SetLanguage");
}

void QSystem::LangClick() {
    UNBUILT("QSystem.LangClick");
}

}  // namespace QProject
