/*
 * Hands the names of the Skill_Type values to the engine's description, in the order of the enum
 * from None to CryoCapsule.
 */
#include "core/definitions/Skill_Type.h"

#include "engine/object/Describe.h"

namespace QProject {

// A kind that is added to the enum needs its name here too.
DESCRIBE_ENUM(Skill_Type, None, Fire, Ice, Lightning, FireEnvir, FireMiniGrenade, FireSpecal, OnFire1,
              OnFire2, OnFire3, Toxic, FireRocketLauncher, FireRocketLauncherMini, WildLotus,
              WildLotusExplode, DecimatorExplode, VirusExplode, DroneExplode, Hades, Zeus, ZeusChain,
              Firework, BeerRush, Boat, SunShine, Trapper, Bomb, Lava, DeathRose, FireRaidboss, CrystalFire,
              CrystalElectric, CrystalFreeze, BoneCorpse, ToxicBoost, ExplosiveBoost, FragGrenade,
              CryoCapsule);

}  // namespace QProject
