#pragma once

#include <cstdint>

namespace QProject {

/// The special rule of a battle.
enum class SpecialMissionType : std::int32_t {
    NONE = 0,
    TELEPATHY_OF_PAIN = 1,
    PLEASURE_FROM_PAIN = 2,
    TIT_FOR_TAT = 3,
    THE_CURSED_BOND = 4,
    OVER_NURTURED = 5,
    ACCELERATED_BULLETS = 6,
    INTOXICATED = 7,
    WHY_WE_CARRY_2_GUNS = 8,
    COUNT = 9
};

/// The goal of a challenge.
enum class ChallengeType : std::int32_t {
    ClearTheMap = 1,
    Survive = 2,
    KillRovivuByType = 3,
    KillAnyRovivu = 4,
    FindAndKill = 5,
    Protect = 6,
    KillRovivuAsMostAsPossible = 7
};

enum class ChallengeFailedCondtion : std::int32_t { None = 0, RovivuEscape = 1, TimeExpired = 2 };

/// What the player did last; hits on zombies ask for it.
enum class LastAction : std::int32_t {
    None = 0,
    FireNormal = 1,
    FireShotGun = 2,
    FireMGL = 3,
    FireAIM = 4,
    Grenade = 5,
    Revive = 6,
    FireLighting = 7,
    FireRocketLauncher = 8,
    FireMultiRayLaser = 9,
    ChainSaw = 10,
    BrokenThor = 11,
    SmokingHorizon = 12,
    Bee = 13
};

}  // namespace QProject
