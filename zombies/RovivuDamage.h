#pragma once

#include <string>

#include "core/Game.h"
#include "core/definitions/DamageType.h"
#include "core/definitions/Skill_Type.h"
#include "engine/math/Vector3.h"
#include "zombies/RovivuTypes.h"
#include "zombies/body/RovivuPart.h"

namespace QProject {

class Arrow;
class Blaster;
class Flame;
class IDealDamage;
class PlayerController;
class ShockWave;
class SpAb;
enum class SpecialMissionType : std::int32_t;

/// A bullet's hit on a zombie, as the body part hands it on.
struct BulletDamage {
    Handle<PlayerController> player;  ///< whom it is credited to
    double damage = 0;
    RovivuPart beHitPart = RovivuPart::None;
    Vector3 pointHit;
    Vector3 dir;
    DamageType damageType = DamageType::Normal;
    double headFactor = 1;      ///< of the gun, for what it does to a head
    bool isForcedDead = false;  ///< kills whatever is left
    bool byFlameThrower = false;
    bool freezeBySkin = false;
    std::string extraeffect;
    bool gunDmg = false;  ///< from a gun, not from a drone
    SpecialMissionType specialMissionType{};
    Handle<IDealDamage> lastDamDealer;
    float skillRagdollForce = 0;
    bool powerFirstBullet = false;
    bool forceBehitAnim = false;
};

/// The fire that a hit leaves on a zombie.
struct Afterburn {
    float rate = 0;  ///< its first tick, as a share of the hit
    float time = 0;  ///< seconds; 0: none
};

/// Damage of a skill, an explosion or an effect.
struct SkillDamage {
    Handle<PlayerController> player;     ///< none for damage of the scene
    RovivuPart part = RovivuPart::None;  ///< None for an area
    AnimSkill skill = AnimSkill::None;
    double damage = 0;
    Vector3 pointHit;
    Vector3 dir;
    Skill_Type skillType = Skill_Type::None;
    Afterburn burns;
    bool isRagdoll = false;  ///< a kill throws the body
    // The projectile that did it, for its own count of kills.
    Handle<ShockWave> shockWave;
    Handle<Flame> flame;
    Handle<Arrow> arrow;
    bool freezeBySkin = false;
    bool fromSpab = false;  ///< from a special ability or boost
    bool gunDmg = false;    ///< counts as the gun's own
    SpAb* spab = nullptr;   ///< only for the time of the call
    SpecialMissionType specialMissionType{};
    Handle<Blaster> blaster;
    bool powerFirstBullet = false;
    DamageType damageType = DamageType::Normal;
};

}  // namespace QProject
