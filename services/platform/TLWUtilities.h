#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// What only the device itself can do.
class TLWUtilities {
public:
    static void Init() { UNBUILT("TLWUtilities.Init"); }
};

}  // namespace QProject
