#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// Which campaign the player came from.
class UAConversionDataMng {
public:
    /// Unless it is known.
    static void CheckingAppsflyerConversionDataByInternalServer() {
        UNBUILT("UAConversionDataMng.CheckingAppsflyerConversionDataByInternalServer");
    }
};

}  // namespace QProject
