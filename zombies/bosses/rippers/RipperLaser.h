#pragma once

#include <functional>
#include <span>

#include "core/Game.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/SceneObject.h"
#include "engine/physics/Collider.h"

namespace QProject {

class RovivuRipperBase;

/// The beam of one of a ripper's eyes.
class RipperLaser {
public:
    /// What happens around one shot. All of them may be left out.
    struct Shot {
        std::function<void()> hitAction = nullptr;     ///< the beam has reached the player
        std::function<void()> finishAction = nullptr;  ///< it is over, whether it has or not
        std::function<bool()> readyCheck = nullptr;    ///< when it begins; else after a fixed time
    };

    /// Of `go`, child 1 is the effect at the end of a shot and child 2 the beam.
    RipperLaser(RovivuRipperBase& owner, const Handle<SceneObject>& go,
                const Handle<ParticleSystem>& disabledFx, const Handle<SceneObject>& anchor, bool isLeft);

    bool isEyeHit = false;  ///< its eye is put out, until the ripper clears this

    Vector3 position() const { return anchor->position(); }
    bool IsShown() const { return go->isActive(); }
    bool CanCauseDmg(const Handle<Collider>& collider);  ///< once between two times that it is hidden

    void ShowLaser() { go->setActive(true); }
    void Show(bool showChargingImmediately, Shot shot);
    /// Turns it to the point. With a buffer it also looks for zombies in its way, and answers how many.
    int Update(const Vector3& aimPos, std::span<RayHit> raycastHits = {});
    void Hide();  ///< also ends a shot
    void PlayDisableFx() { disabledFx->play(); }
    void RemoveDisabledFx() { disabledFx->stop(); }

private:
    Routine Fire(Shot shot);
    void Orient(const Vector3& dir, float length);

    RovivuRipperBase& owner;
    Handle<SceneObject> go, anchor;  ///< the laser, and the eye where it begins
    Handle<SceneObject> endParticle, laserParticle;
    Handle<ParticleSystem> disabledFx;
    bool isLeft;
    float angle = 0;            ///< degrees by which the beam of an eye that was hit strays
    float colliderCounter = 0;  ///< seconds until it looks for zombies again
    List<Handle<Collider>> damagedZbs;
    RoutineHandle firing;
};

}  // namespace QProject
