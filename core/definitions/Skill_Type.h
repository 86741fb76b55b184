/*
 * Numbers the kinds from 0 to 37 without a gap, each written out so that its place in the list
 * doesn't decide its value.
 */
#pragma once

#include <cstdint>

namespace QProject {

/// Kinds of abilities and status effects. Tables hold these numbers.
enum class Skill_Type : std::int32_t {
    None = 0,
    Fire = 1,
    Ice = 2,
    Lightning = 3,
    FireEnvir = 4,
    FireMiniGrenade = 5,
    FireSpecal = 6,
    OnFire1 = 7,
    OnFire2 = 8,
    OnFire3 = 9,
    Toxic = 10,
    FireRocketLauncher = 11,
    FireRocketLauncherMini = 12,
    WildLotus = 13,
    WildLotusExplode = 14,
    DecimatorExplode = 15,
    VirusExplode = 16,
    DroneExplode = 17,
    Hades = 18,
    Zeus = 19,
    ZeusChain = 20,
    Firework = 21,
    BeerRush = 22,
    Boat = 23,
    SunShine = 24,
    Trapper = 25,
    Bomb = 26,
    Lava = 27,
    DeathRose = 28,
    FireRaidboss = 29,
    CrystalFire = 30,
    CrystalElectric = 31,
    CrystalFreeze = 32,
    BoneCorpse = 33,
    ToxicBoost = 34,
    ExplosiveBoost = 35,
    FragGrenade = 36,
    // A new kind takes the next free number, 38. Renumbering an old one would give the rows of
    // existing tables another meaning.
    CryoCapsule = 37
};

}  // namespace QProject
