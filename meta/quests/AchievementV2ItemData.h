#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace QProject {

/// The player's progress in one group of achievements.
struct AchievementV2ItemData {
    int objectiveCount = 0;
    int claimCount = 0;              ///< tiers claimed
    std::int64_t completedTime = 0;  ///< a file time; 0 until the whole group is done

    std::string ToString() const;                               ///< "12;1;5"; empty without progress
    static AchievementV2ItemData Parse(std::string_view text);  ///< what doesn't read stays 0
};

}  // namespace QProject
