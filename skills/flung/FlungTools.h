#pragma once

#include "skills/frame/SkillTools.h"

// What the skills share that are cast at the zombie that was hit.

namespace QProject {

struct SkinTrigger;

/// How far above a zombie the search for its ground begins; below it, for those that hang from the ceiling.
float GroundRayStart(const RovivuBase& zombie);
std::optional<Vector3> CastGround(const Vector3& place, float above);  ///< at most 15 metres down
Vector3 LevelWayToTarget(const SkinTrigger& hit);                      ///< from the player
Vector3 ViewOf(const PlayerController& player);                        ///< the forward of its camera

/// A skill's hit that drives the zombie away from a place.
BulletDamage HitAwayFrom(const Vector3& place, const RovivuBase& zombie,
                         const Handle<PlayerController>& player, double damage, DamageType type,
                         float ragdollForce = 0);
/// Throws the body of a dead zombie that is no boss: that way, turned by 45 degrees about the world's right.
void ThrowBodyAlong(RovivuBase& zombie, const Vector3& way, float force);
RovivuList AllLivingRovivus();

}  // namespace QProject
