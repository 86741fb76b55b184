#pragma once

#include "core/system/QSystem.h"

namespace QProject {

/// The data of the one who plays; short for `QSystem::instance()->userData`.
inline UserData& User() {
    return QSystem::instance()->userData;
}

}  // namespace QProject
