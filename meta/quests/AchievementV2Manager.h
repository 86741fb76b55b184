#pragma once

#include <limits>

#include "config/quests/ConfigAchievement.h"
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
class AchievementV2Manager {
public:
    static constexpr int kNoExtra = std::numeric_limits<int>::min();

    static constexpr bool IsOn() { return QSystem::IsFirebaseABTesting_AchievementV2(); }
    static void Counter(Achievement2Type /*type*/, int /*extra*/ = kNoExtra) {}
    static void UpdateCounter(Achievement2Type /*type*/, int /*value*/, int /*extra*/ = kNoExtra,
                              bool /*checkNewData*/ = false, Achievement2Type /*pairedType*/ = {},
                              bool /*checkGreater*/ = false) {}
    static void CheckUnlock(Achievement2UnlockCond /*condition*/, int /*value*/, int /*compareValue*/) {}
    static void ReachEndlessWave(int /*wave*/) {}
};

}  // namespace QProject
