#pragma once

#include <algorithm>

#include "engine/base/Numbers.h"

namespace QProject {

/// The boosts for more cash and more points.
class BoostX2UIController {
public:
    /// Points that a boost adds to a score; at least 1.
    static int GetBoostBonus(int score, float rate) {
        return std::max(int(engine::roundEven(rate * float(score))), 1);
    }
};

}  // namespace QProject
