#pragma once

#include "core/Game.h"

namespace QProject {

/// From how many ads on a reward is multiplied: "3,5,8;2" doubles it from one of the three numbers on.
struct AdsRule {
    explicit AdsRule(std::string_view rules);  ///< throws when a piece is no number
    void Init();

    List<int> times;
    int COEFFICIENT = 1;
};

}  // namespace QProject
