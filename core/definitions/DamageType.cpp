/*
 * Lists the kinds of damage by name for the engine's descriptions, from plain hits and criticals
 * to the effects of single guns and skills, so that the names sit in one place.
 */
#include "core/definitions/DamageType.h"

#include "engine/object/Describe.h"

namespace QProject {

// Each name has to be spelled just as its enumerator is, PhoenixExploes and BoucingBubble
// included. A new kind of damage needs an entry here as well as in the enum, placed before Count,
// which closes the list and is no damage itself.
DESCRIBE_ENUM(DamageType, Normal, Critical, Excellent, Fire, Lightning, Howl, WildLotus, Survival, Decimator,
              Mortis, Cybernetik, Virus, Aristocrat, Commemoration, PAW, Mystic, Hades, SNSkill, Zeus,
              Firework, BeerRush, Boat, BabyPumpkin, Ghost, SunShine, Trapper, Deer, DeathTimer, Spartan,
              Bomb, Lava, DeathRose, DeathRoseSaw, Octopus, OctopusExplode, ChainLink, ChainLinkExplode,
              Exterminatus, SummonShadow, Bus1, Bus2, Headshot, CritHeadshot, Skill, Heal, Crystal, WhirlPool,
              Megadolon, Ascended, Incendiary, BlasterExplode, RisingPhoenix, PhoenixExploes, SmokeHorizon,
              HeatWave, ShoutBonus, BouncingBetty, RainingArrow, God, NavalMine, TrickTreat, VoidCall,
              ExterminatusPre, TornadoStrike, SnowMan, LuniSolar, Shuriken, RoyalFlush, HeartDrop,
              WhirlingSaw, AmmoIncendiaryDebuff, AmmoCryoDebuff, AmmoCorrosiveDebuff, AmmoElectricDebuff,
              Spear, HellBeckon, BoucingBubble, WindWall, BloodSeeker, UAVFireScout, Fruit, Prism,
              BrutalBeast, MeteorRain, RockStar, SwordMaster, TempestWrath, ExplosiveTouch, AncientCurses,
              SpaceControl, PlasmaFlare, SweetEmbrace, Block, Sandstorm, HolySanctuary, PoisonIvy,
              Necromancer, PulseCannon, FrostNova, ApolloDescent, AncestorSpirit, GravitonSurge,
              FinalJudgement, PlagueChain, BeerRushRework, Muertos, AtomicStrike, Count);

}  // namespace QProject
