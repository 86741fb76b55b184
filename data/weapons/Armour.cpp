#include "core/system/QSystem.h"
#include "engine/base/Log.h"

namespace QProject {

void QSystem::RemoveSpecialBullet(int /*gunId*/, int /*amount*/) {
    UNBUILT("QSystem.RemoveSpecialBullet");
}

}  // namespace QProject
