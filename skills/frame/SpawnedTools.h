#pragma once

#include "engine/sound/SoundSource.h"
#include "skills/frame/Cooldown.h"
#include "skills/frame/SpawnedSkill.h"

// What several of the skills with level rows have in common. No hit here touches the dead.

namespace QProject::Spawned {

/// A hit that comes from a point, and throws the body of one that it kills away from there.
void HitFrom(const Vector3& origin, const SpawnedSkill& skill, const Handle<RovivuBase>& zombie, double dmg,
             bool forcesAnimation = true);

/// How a hit shows.
struct Shown {
    bool number = true, animation = true;
};
/// A hit that throws the body of one that it kills sideways, not upwards.
void HitAside(const SpawnedSkill& skill, const Handle<RovivuBase>& zombie, double dmg, Shown shown = {});

RovivuList Living();
RovivuList SeenBy(const PlayerController& player);
RovivuList NearestFirst(RovivuList zombies, const Vector3& place);
/// The first that wasn't chosen yet, else the first boss, else any. None of none.
Handle<RovivuBase> ChooseFresh(const RovivuList& zombies, const RovivuList& chosen);
Vector3 AimPointOf(const Handle<RovivuBase>& zombie);

/// Where things leave the player's gun.
Vector3 GunPlaceOf(const Handle<PlayerController>& player);

/// Restarts a timer that has run out; what it has counted too much counts towards the next wait.
void Repeat(Cooldown& timer, float seconds);

void PlayOnce(const Handle<SoundSource>& source);  ///< its clip, while sound effects are on

/// Zombies that are stunned each for a time of its own. Bosses are counted, but not held.
class StunTimers {
public:
    bool Has(const Handle<RovivuBase>& zombie) const;
    void Stun(const Handle<RovivuBase>& zombie);  ///< its time begins anew
    void Update(float deltaTime, float stunTime);
    void Release(const Handle<RovivuBase>& zombie);
    void ReleaseAll();

private:
    struct Timer {
        Handle<RovivuBase> zombie;
        float seconds = 0;
    };
    List<Timer> timers;
};

}  // namespace QProject::Spawned
