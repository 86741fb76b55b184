#pragma once

#include "engine/math/Vector3.h"

namespace QProject {

/// Something that keeps attacks from what stands behind it. Always a component.
class IRovivuObjectBlocker {
public:
    virtual ~IRovivuObjectBlocker() = default;
    virtual bool IsHit(const engine::Vector3& pos) = 0;  ///< an attacker there can't get through
};

}  // namespace QProject
