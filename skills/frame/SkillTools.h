#pragma once

#include <optional>
#include <string>

#include "core/Game.h"
#include "engine/math/Curve.h"
#include "zombies/RovivuDamage.h"

namespace engine {
class SceneObject;
}

// The few things that all skills do: find their objects, ground and zombies, hit, throw, and shake the view.

namespace QProject {

class RovivuBase;
using RovivuList = List<Handle<RovivuBase>>;

/// From that bundle when it is there, else the one that ships as "Skills/<name>".
Handle<SceneObject> LoadSkillObject(const std::string& bundle, const std::string& name);

// --- Places -----------------------------------------------------------------------------------------------

/// Where a ray from so far above the point meets ground or wall.
std::optional<Vector3> GroundBelow(const Vector3& point, float above, float length);
/// The ground below a zombie, or the walkable ground near it if that is lower or nearer.
Vector3 GroundSpawnPoint(const Vector3& place);
/// The walkable ground at the place, or below it.
Vector3 GetNavMeshPosition(const Vector3& place);

// --- Zombies; the lists are copies, so hits may remove zombies from the field ------------------------------

RovivuList RovivusAround(const Vector3& place,
                         float range);  ///< over the ground; a head or body in range counts
RovivuList RovivusWithin(const Vector3& place, float range,
                         std::optional<float> heightLimit = {});  ///< in space
bool IsAlive(const Handle<RovivuBase>& zombie);                   ///< and on the field
Vector3 HeadOf(const RovivuBase& zombie);                         ///< its own place when it has none
/// Where areas look for it: walkers step away from their own object.
Vector3 FeetOf(const Handle<RovivuBase>& zombie);

// --- Hits -------------------------------------------------------------------------------------------------

/// On the upper body, with the zombie's place as point and direction. A skill changes what it does otherwise.
BulletDamage SkillHitOn(const RovivuBase& zombie, const Handle<PlayerController>& player, double damage,
                        DamageType type);
/// Hits, and shows the number at its head.
void DealSkillHit(RovivuBase& zombie, const BulletDamage& hit);
/// Throws the body of a dead zombie that is no boss: along its place, turned by 45 degrees about the axis.
void ThrowIfDead(RovivuBase& zombie, const Vector3& axis = Vector3::right(), float force = 10000);

// --- The view ---------------------------------------------------------------------------------------------

struct ShakeCameraData {
    Curve shakeAmplitudeCurve = Curve::constant(1);
    Vector3 shakeAmplitudePosition, shakeAmplitudeRotation;
    float shakeFrequency = 1, shakeDuration = 1;
    bool loop = false;
};
void ShakeCameraOf(const Handle<PlayerController>& player, const ShakeCameraData& data);  ///< ends any other

}  // namespace QProject
