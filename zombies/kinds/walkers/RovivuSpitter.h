#pragma once

#include "engine/tween/Tween.h"
#include "zombies/walker/RovivuWalk.h"

namespace engine {
class ParticleSystem;
}

namespace QProject {

/// Never strikes: it walks until it sees the player from near enough, and spits poison from there.
class RovivuSpitter : public RovivuFingered {
public:
    Handle<ParticleSystem> _poisonEff;  ///< authored; drips while it waits for its next spit
    Handle<SceneObject> _ball, _mouth;  ///< authored
    float distance = 6;                 ///< from which it spits
    Handle<SceneObject> _ballInstance;  ///< its one ball, made at the first spit
    bool IsVomitting = false;           ///< the ball is leaving
    float nextTimeVommit = 0;           ///< seconds to the next spit

    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::Spitter; }
    void InitMeshes() override {}
    void disabled() override;
    void destroyed() override;
    void RovivuUpdate(float deltaTime, bool useRigidbody) override;
    bool RotateTowardsPlayer(float deltaTime, bool useRigidbody) override;
    void ResetAfterPushing() override;

    bool CanThrow() override;
    void ThrowDone() override;
    void ResetVomit();    ///< the next spit is a whole period away
    void AttackPlayer();  ///< the ball arrives

private:
    void StandOrGo(float deltaTime) override;
    bool StrikeIfThere(float /*deltaTime*/) override { return false; }
    bool WantsToRest(float deltaTime) override { return IsStopable(deltaTime) || CanThrow(); }
    void StateBeHit() override;
    void StateThrow(float deltaTime) override;
    void Drip();

    Tween flight;  ///< of the ball
};

}  // namespace QProject
