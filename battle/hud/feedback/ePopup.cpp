/*
 * Describes the values of ePopup to the engine by name, as the DESCRIBE blocks do for the fields
 * of ShotWord and ShotPopup, whose authored words are each tied to one of these values.
 */
#include "battle/hud/feedback/ePopup.h"

#include "engine/object/Describe.h"

namespace QProject {

// The names must match the enumerators letter for letter, odd spellings included. A rename has to
// be made here and wherever the value is used, as with HeadShort10 in ShotPopup::CreateShotEffect.
// None is what a ShotWord holds until a kind is set.
DESCRIBE_ENUM(ePopup, HeadShort10, HeadShort20, Fatal, MultiKill, MegaKill, SubMoney, ShotOffHat,
              ShotOffShield, ArmShot, LegShot, BodyShot, ForcedDead, SubGold, HeadKill, HeadKillWorldOps,
              MultiKillWorldOps, AddMoney, AddGold, ShotPVP, HeadShotPVP, KillPVP, HeadKillPVP, Excellent,
              Burning, PoseidonRage, FlameDamage, Howl, Survival, Decimator, Mortis, Cybernetik, Virus,
              Commemoration, Aristocrat, PAW, Mystic, Hades, SNSkill, Zeus, Firework, Beer, Boat, BabyPumpkin,
              Ghost, SunShine, Trapper, Christmas, NewYear, Spartan, Bomb, Lava, DeathRose, CylopDrone,
              HunterDrone, Octopus, ChainLink, Exterminatus, Hologram, SummonShadow, Bus, Crystal, Whirlpool,
              Megadolon, Incendiary, Ascended, RisingPhoenix, PhoenixExplose, BlasterExplode,
              CaterpillarDrone, Heatwave, BouncingBetty, RainingArrow, God, NavalMine, TrickTreat, VoidCall,
              ExterminatusPre, TornadoStrike, SnowMan, LuniSolar, Shuriken, RoyalFlush, HeartDrop,
              WhirlingSaw, Spear, HellBeckon, BoucingBubble, WindWall, BloodSeeker, UAVFireScout, Fruit,
              Prism, BrutalBeast, MeteorRain, RockStar, SwordMaster, TempestWrath, ExplosiveTouch,
              AncientCurses, SpaceControl, PlasmaFlare, SweetEmbrace, Sandstorm, HolySanctuary, PoisonIvy,
              Necromancer, PulseCannon, FrostNova, ApolloDescent, AncestorSpirit, GravitonSurge,
              FinalJudgement, PlagueChain, BeerRushRework, Muertos, AtomicStrike, None);

}  // namespace QProject
