/*
 * Computes a card's value at a level from a formula chosen by name and its parameters, with the
 * level limited first and the result rounded last.
 */
#include "config/cards/CardFormula.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Numbers.h"

namespace QProject {

namespace {

// An unknown name gives 0. With p1 = 10 and p2 = 4, level 3 gives 18 by the linear formula and 22
// by the progression.
double Raw(const CardFormula& f, float level) {
    if (f.name == CardFormula::LINEAR_FORMULA) return f.p1 + f.p2 * (level - 1);
    if (f.name == CardFormula::PROGRESSION_FORMULA) return f.p1 + level * (f.p2 * (level - 1)) * 0.5f;
    if (f.name == CardFormula::CEILINGPOWER_FORMULA) {
        // At level p3 the base is 1, so the result is p4 whatever the exponent.
        return f.p4 * engine::power(level / f.p3, 1 / (f.p1 + f.p2 * level / f.p3));
    }
    if (f.name == CardFormula::SIGMOIDLOGISTIC_FORMULA) {
        // At level p3 this is half of p1, which it approaches for high levels if p2 is positive.
        return f.p1 / (std::exp(-double(f.p2) * (double(level) - f.p3)) + 1);
    }
    return 0;
}

}  // namespace

float CardFormula::At(int level, int decimals) const {
    // Levels below 0 count as 0 and those above maxLevel as maxLevel.
    const float capped = level < 0 ? 0 : std::min(maxLevel, float(level));
    return float(engine::roundEven(Raw(*this, capped), decimals));
}

}  // namespace QProject
