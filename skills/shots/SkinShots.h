#pragma once

#include "skills/frame/SkillTools.h"
#include "skills/frame/SkinSkill.h"

namespace engine {
class Collider;
}

namespace QProject {

class RovivuPoolManager;
enum class RovivuModel : std::int32_t;

/// What the skills share that come with a shot.
namespace SkinShots {

/// True so often in a hundred, and never for 0. The developer's chance takes the place of any other.
bool Chance(float percent);
/// The roll of a skill whose chance the skin has as a fraction.
SkinSkill::Roll ByFraction(float SkinSkills::*rate);

float Now();                                            ///< scaled seconds
bool IsPlaying();                                       ///< the fight is on, or its menu is open
Vector3 LaunchPlaceOf(const PlayerController& player);  ///< of what flies off: above, and somewhere beside

RovivuPoolManager& Pool();
bool IsLiving(const Handle<RovivuBase>& zombie);
Handle<RovivuBase> ZombieOf(const Collider& collider);  ///< none for other things
Handle<RovivuBase> AnyZombieSeenBy(SceneObject& eye);   ///< may be none though some are seen
bool IsKind(const RovivuBase& zombie, std::initializer_list<RovivuModel> kinds);
bool IsSailor(const RovivuBase& zombie);
bool Hangs(const RovivuBase& zombie);  ///< from the ceiling

/// A hit that pushes away from the point, and upwards.
SkillDamage HitFrom(const Vector3& point, const RovivuBase& zombie, const Handle<PlayerController>& player,
                    double damage, Skill_Type skillType, AnimSkill reaction = AnimSkill::None);
/// A hit that sets on fire, and pushes straight away from the point.
SkillDamage BlastFrom(const Vector3& point, const RovivuBase& zombie, const Handle<PlayerController>& player,
                      double damage);

/// Of a firework or a tiny drone. These hit as small grenades do, but keep their own damage: a roll of the
/// gun's for each zombie would send off further ones without end.
bool IsOwnBlast(const SkillDamage& hit);

Handle<SceneObject> ShowAt(std::string_view path, const Vector3& place);  ///< from the pool of effects
void ShowChain(const Vector3& from, const Vector3& to);                   ///< of lightning
void ShowName(const Handle<PlayerController>& player, DamageType skill);  ///< not for other players' skills
void ShowName(DamageType skill);                                          ///< whoever's it is

}  // namespace SkinShots

}  // namespace QProject
