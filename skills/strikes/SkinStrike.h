#pragma once

#include <optional>
#include <string_view>

#include "skills/frame/SkillObject.h"
#include "skills/frame/SkinSkill.h"

namespace QProject {

/// Zombies that a skill has met, each for the life in which it was met: one that has gone back to its pool is
/// no longer listed, and counts as new when it comes again.
class MetRovivus {
public:
    bool Add(const Handle<RovivuBase>& zombie);  ///< false when it is listed already
    bool Remove(const Handle<RovivuBase>& zombie);
    RovivuList Present() const;  ///< in order; the dead too, while they lie there
    RovivuList Alive() const;
    void Clear() { lives.clear(); }

private:
    struct Life {
        Handle<RovivuBase> zombie;
        int uuid = 0;
        bool operator==(const Life&) const = default;
    };
    List<Life> lives;
};

/// An object that a gun's hit puts on the field, to hold and hurt the zombies there. However it ends, it lets
/// go of all that it has locked and takes its effects off them.
class SkinStrike : public SkillObject {
public:
    float lifeTime = 0;  ///< authored: seconds until it goes back; 0: it has an end of its own

protected:
    void Start(GunController& gun, double dmg);  ///< with no zombie met yet
    void OnDespawn() override;

    Vector3 Place() const { return object().position(); }
    Vector3 ToPlayer() const;  ///< over the ground, of length 1

    /// On the upper body, away from that point.
    BulletDamage HitFrom(const Vector3& from, const RovivuBase& zombie, double dmg, DamageType type) const;
    void Hurt(RovivuBase& zombie, double dmg, DamageType type) const;  ///< from here, with its number
    /// From here on the upper or the lower body; the number may be of another type.
    void HurtAnyHalf(RovivuBase& zombie, DamageType type, DamageType shown) const;
    SkillDamage FieryHitOn(const RovivuBase& zombie) const;  ///< from here, on no part

    void Lock(const Handle<RovivuBase>& zombie, bool withStunFx, const Handle<SceneObject>& stunFX = nullptr);
    void LockNewOnesAround(float range);  ///< they are stunned, and join `zombies`
    void Unlock(const Handle<RovivuBase>& zombie);
    void UnlockRovivus();
    virtual void OnUnlocked(RovivuBase& /*zombie*/) {}
    static void EndPull(RovivuBase& zombie);  ///< a walker goes on from where it is

    /// A copy of the effect that stays on the zombie until `TakeOff`.
    Handle<SceneObject> PutOn(const Handle<RovivuBase>& zombie, const Handle<SceneObject>& effect,
                              bool scaled);
    void TakeOff(const Handle<SceneObject>& effect);

    static void PlayRumble();
    static void PlayBlast();

    MetRovivus zombies;

private:
    MetRovivus locked;
    List<Handle<SceneObject>> worn;
};

/// What the starts of these skills share.
namespace strikes {

RovivuList SpawnedAlive();                  ///< also those that are still rising
Vector3 TrunkOf(const RovivuBase& zombie);  ///< its own place when it has none
bool IsRocky(const RovivuBase& zombie);
bool IsHidden(const SkinTrigger& hit);  ///< no target, or one behind a wall
std::optional<Vector3> MeshPoint(const SkinTrigger& hit,
                                 float within = 10);  ///< walkable ground at the target
std::optional<Vector3> GroundPoint(const RovivuBase& zombie);
Vector3 Above(const RovivuBase& zombie, float height);  ///< nearly as far below one that hangs or flies
Vector3 FirePoint(const GunController& gun);

Handle<SceneObject> SpawnEffect(const SkinTrigger& hit, std::string_view path, const Vector3& place);
/// The skill on a copy that was just spawned; none without one.
template <class Skill>
Handle<Skill> As(const Handle<SceneObject>& copy) {
    return copy ? copy->component<Skill>() : nullptr;
}

}  // namespace strikes

}  // namespace QProject
