/*
 * Numbers the ways a gun fires, the states of the hands and the animation clips, so that tables,
 * events and animation code can share them. The values are written out, so a new entry takes a
 * free number and the old ones stay as they are.
 */
#pragma once

#include <cstdint>
#include <string_view>

namespace QProject {

/// How a gun fires. Tables hold these numbers.
enum class GunType : std::int32_t {
    Unknown = 0,
    Normal = 1,
    ShotGun = 2,
    AutoAim = 3,
    MiniGun = 4,
    MiniGrenades = 5,
    Lightning = 6,
    ShockWave = 7,
    Flame = 8,
    Sniper = 9,
    Crossbow = 10,
    RocketLauncher = 11,
    MultiRayLaser = 12,
    ChainSaw = 13,
    BrokenThor = 14,
    Blaster = 15,
    SmokingHorizon = 16,
    Vulcan = 17,
    Bee = 18
};

/// What the hands are doing.
enum class TwoHandStatus : std::int32_t {
    // Also what a SetStatusEvent asks for until its stt is set.
    None = 0,
    BringGunUp = 1,
    Idle = 2,
    ShootStart = 3,
    ShootIdle = 4,
    ShootEnd = 5,
    Reloading = 6,
    TakeGunDownThrowGrenades = 7,
    ThrowGrenadesStart = 8,
    ThrowGrenadesIdle = 9,
    ThrowGrenadesEnd = 10,
    TakeGunDownChangeGun = 11,
    SniperLoad = 12,
    SniperZoomIn = 13,
    SniperZoomOut = 14,
    PlayerDead = 15,
    Revive = 16,
    TakeGunDownThrowCapsule = 17,
    ThrowCapsule = 18,
    TakeGunDownUsePainkiller = 19,
    UsePainkiller = 20,
    Summon = 21
};

/// The clips of hands, guns, thrown things and camera. Their names are the clips' names.
enum class GunAnimIdx : std::int32_t {
    HandIdle = 0,
    HandShootStart = 1,
    HandShootIdle = 2,
    HandShootEnd = 3,
    HandReload = 4,
    HandThrowGrenadeStart = 5,
    HandThrowGrenadeIdle = 6,
    HandThrowGrenadeEnd = 7,
    HandChangeGunUp = 8,
    HandChangeGunDown = 9,
    HandShootLeft = 10,
    HandShootRight = 11,
    // The small h belongs to the clip's name: ClipName returns the spelling as it stands here.
    handShootUltimate = 12,
    GunIdle = 13,
    GunShootStart = 14,
    GunShootIdle = 15,
    GunShootEnd = 16,
    GunReload = 17,
    GunChangeGunUp = 18,
    GunChangeGunDown = 19,
    GunShootLeft = 20,
    GunShootRight = 21,
    GunShootUltimate = 22,
    ThrowGrenadeStart = 23,
    ThrowGrenadeIdle = 24,
    ThrowGrenadeEnd = 25,
    // 26 is left out, so code that counts through the clips meets one number without a name.
    AnimCamShotStart = 27,
    AnimCamShot = 28,
    AnimCamShotEnd = 29,
    PlayerDead = 30,
    Revive = 31,
    HandThrowCapsule = 32,
    ThrowCapsule = 33,
    HandUsePainkiller = 34,
    UsePainkiller = 35,
    HandSummon = 36
};

// Searches the described entries one by one; empty for a number that is none of them.
std::string_view ClipName(GunAnimIdx clip);

}  // namespace QProject
