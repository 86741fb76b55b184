#pragma once

#include <limits>

#include "config/quests/ConfigAchievement.h"
#include "core/EmptyOperations.h"
#include "core/system/QSystem.h"

namespace QProject {

enum class Achievement2UnlockCond : std::int32_t {
    None,
    WorldMap,
    Rank,
    MissionTypeOnWM,
    SeeHat,
    SeeShield,
    IconBP,
    PermanentBoost
};

/// Where battles, the map and the profile report what counts for the achievements in tiers. These are
/// switched off: nothing is counted.
class AchievementV2Manager : public empty::OfAchievementV2Manager {
public:
    static constexpr int kNoExtra = std::numeric_limits<int>::min();

    static constexpr bool IsOn() { return QSystem::IsFirebaseABTesting_AchievementV2(); }
};

}  // namespace QProject
