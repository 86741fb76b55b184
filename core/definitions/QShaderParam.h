#pragma once

#include "engine/animation/NameId.h"

namespace QProject {

/// Values of materials that game code writes.
class QShaderParam {
public:
    static constexpr engine::NameId Fill = "_Fill";  ///< share of a gauge that is shown
};

}  // namespace QProject
