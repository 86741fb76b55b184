#pragma once

#include "core/StateMachine.h"
#include "engine/math/Color.h"
#include "engine/math/Vector2.h"
#include "engine/physics/Body.h"

namespace engine {
class Renderer;
}

namespace QProject {

class PlayerController;
class RovivuBase;

/// A flying sword, driven by forces. It slashes whatever it touches, flies on, turns and comes again; with
/// nobody left, or when it is told to, it flies home and hovers there.
class SwordItem : public Component {
public:
    enum class ExterState { Start = 0, GoToTarget = 1, HitTarget = 2, Idle = 4 };

    // Authored.
    Handle<SceneObject> _impactFx;
    float _ccDmgRate = 1.2f;                            ///< against zombies that are held or slowed
    float _forceStrenght = 0, _strenghtIncreMul = 100;  ///< thrust, and how fast it grows
    float _maxAnglePerFame = 15;                        ///< degrees of turn in a step
    float _backToTargetTime = 0.2f;                     ///< seconds that it flies on after a slash
    float _torqueForce = 10;                            ///< of the spin when it turns back
    float _colliForceReducerate = 0.5f;                 ///< thrust that a slash leaves
    Push _forceMode = Push::Force;                      ///< of every thrust and spin
    Handle<Body> _rb;
    float _rbMass = 1, _rbDrag = 0, _rbAgularDrag = 0;
    Handle<Renderer> ren;
    List<Color> DebugColor;  ///< by state; may be empty

    /// `firstTime`: it appears at its place; otherwise it starts from where it is.
    void Init(const Handle<PlayerController>& player, const Vector3& startPos,
              const Handle<RovivuBase>& target, double damage, bool firstTime);
    void Idle() { SwitchTo(ExterState::Idle); }

    void step() override;
    void triggerEntered(Collider& other) override;

private:
    using Enter = void (SwordItem::*)();
    using Step = void (SwordItem::*)(float);
    void Register(ExterState state, Enter enter, Step update);
    void SwitchTo(ExterState state) { _sm->SwitchState(int(state)); }

    void Launch();
    void BeginChase();
    void Chase(float step);
    void BeginOvershoot();
    void Overshoot(float step);
    void BeginIdle() { _timer = 0; }
    void FlyHome(float step);

    void SteerTo(const Vector3& point, float step);
    void Thrust(float more);
    float GrowingThrust() const;
    void Spin();
    void ShowState();
    void OnTargetDead();
    void DoDmgToZb(const Handle<RovivuBase>& zombie);

    Handle<PlayerController> playerController;
    Shared<StateMachine> _sm;
    Handle<RovivuBase> _currentTarget, _cacheTarget;  ///< the second one is come back to after a pass
    Vector3 _beginPos;
    Vector2 _torque;
    double dmg = 0;
    float _cacheStrenght = 0;  ///< the present thrust
    // Seconds: of steering, of this chase, left of the overshoot, and of the overshoot or way home.
    float _timerA = 0, _timerForceBack = 0, _timerBackToTarget = 0, _timer = 0;
};

}  // namespace QProject
