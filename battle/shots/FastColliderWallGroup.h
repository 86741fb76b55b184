#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The walls that stop shots.
class FastColliderWallGroup {
public:
    static void InitMe() { UNBUILT("FastColliderWallGroup.InitMe"); }
};

}  // namespace QProject
