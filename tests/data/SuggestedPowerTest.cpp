/*
 * Checks that the verdict and the percentage of a power comparison follow the rounded numbers a
 * player reads.
 */
#include "data/SuggestedPower.h"

#include <gtest/gtest.h>

namespace QProject {
namespace {

TEST(PowerMatch, adviceAndPercentageAgreeWithWhatTheNumbersRead) {
    // 996 of 999 is 99.7 percent but must read 99, and an asked power of 0 counts as met with 100.
    const struct {
        PowerMatch power;
        bool isEnough;
        int percent;
    } cases[] = {
        {{.owned = 133.6, .asked = 134.4}, true, 100},  // "134 of 134"
        {{.owned = 996, .asked = 999}, false, 99},
        {{.owned = 150, .asked = 100}, true, 150},
        {{.owned = 100, .asked = 0}, true, 100},
    };
    for (const auto& [power, isEnough, percent] : cases) {
        EXPECT_EQ(power.IsEnough(), isEnough) << power.Owned() << " of " << power.Asked();
        EXPECT_EQ(power.Percent(), percent) << power.Owned() << " of " << power.Asked();
    }
}

}  // namespace
}  // namespace QProject
