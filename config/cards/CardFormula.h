#pragma once

#include <string_view>

namespace QProject {

/// How a card's value grows with its level: a formula by name, and its four parameters.
struct CardFormula {
    static constexpr std::string_view LINEAR_FORMULA = "Linear";
    static constexpr std::string_view PROGRESSION_FORMULA = "Progression";
    static constexpr std::string_view CEILINGPOWER_FORMULA = "CeilingPower";
    static constexpr std::string_view SIGMOIDLOGISTIC_FORMULA = "SigmoidLogistic";

    std::string_view name;
    float p1 = 0, p2 = 0, p3 = 0, p4 = 0;
    float maxLevel = 0;  ///< higher levels count as this one

    /// 0 for an unknown name.
    float At(int level, int decimals) const;
};

}  // namespace QProject
