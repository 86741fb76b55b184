#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// Shows the frame rate.
class HUDFPS {
public:
    static void ResetInfo() { UNBUILT("HUDFPS.ResetInfo"); }
};

}  // namespace QProject
