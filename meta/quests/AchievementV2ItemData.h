#pragma once

#include <cstdint>

namespace QProject {

/// The player's progress in one group of achievements.
struct AchievementV2ItemData {
    int objectiveCount = 0;
    int claimCount = 0;              ///< tiers claimed
    std::int64_t completedTime = 0;  ///< a file time; 0 until the whole group is done
};

}  // namespace QProject
