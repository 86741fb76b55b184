#pragma once

#include "core/Game.h"
#include "engine/object/SceneObject.h"

namespace engine {
class ParticleSystem;
}

namespace QProject {

class BaseDrone;
class RovivuBase;

/// The turning gun of a drone, with its one target. A second base of the kinds that carry one.
class DroneGun {
public:
    // Authored.
    Handle<SceneObject> gun;    ///< turns up and down
    Handle<SceneObject> gunOb;  ///< its muzzle
    Handle<ParticleSystem> flash;

    Handle<RovivuBase> target;

protected:
    /// When it fires.
    struct Reach {
        float cone;           ///< degrees that the muzzle may be off
        bool bossesFromAfar;  ///< its range doesn't hold for them
    };

    /// Keeps a living target, unless forced or it is a boss.
    void Search(const BaseDrone& drone, bool force);
    bool IsTargetDead() const;
    void DropHiddenTarget(const BaseDrone& drone);
    /// One frame of aiming. True when a shot at the target is due.
    bool Aim(BaseDrone& drone, float delta, const Reach& reach);
    void Shoot(BaseDrone& drone, const Vector3& point);
    Vector3 TargetHead() const;

private:
    void TurnGun(const SceneObject& body, const Vector3& aim, float delta);

    float lasttimecheck = 0;  ///< scaled time of the next look for walls
};

}  // namespace QProject
