/*
 * Runs a walker that fights only at range. While it can throw, the wait state either drips until
 * the timer runs out or starts a throw, and StateThrow goes on from there with one throw after
 * another. ThrowDone sends off a single reused ball, and AttackPlayer deals the damage when the
 * flight ends. These steps share nextTimeVommit, which ResetVomit refills.
 */
#include "zombies/kinds/walkers/RovivuSpitter.h"

#include "battle/IEnemyTarget.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/util/MathfEx.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"

namespace QProject {

// --- Its states -------------------------------------------------------------------------------------------

void RovivuSpitter::RovivuUpdate(float deltaTime, bool useRigidbody) {
    // Counted before the base update, so the states it runs see the new value. A locked one keeps
    // its remaining wait.
    if (!beLocked) nextTimeVommit -= deltaTime;
    RovivuWalk::RovivuUpdate(deltaTime, useRigidbody);
}

void RovivuSpitter::StandOrGo(float deltaTime) {
    // Coming straight from walking, it need not wait for its first spit.
    if (_stateManager->prevState == RovivuState::Move) nextTimeVommit = 0;
    if (!IsSafeToChangeState() || IsVomitting || !CanThrow()) return WaitAndGo(deltaTime);
    if (nextTimeVommit > 0) return Drip();
    Throw();
    UpdateNavigation(true, deltaTime, true);
    PauseNavigation();
}

void RovivuSpitter::StateThrow(float deltaTime) {
    RotateTowardsPlayer(deltaTime, true);
    explorer->setRotation(object().rotation());  // the next spit begins from there
    StopNavigation();
    if (nextTimeVommit > 0) return Drip();
    _stateManager->UnLock(AnimLock::Attacking);
    // The timer is refilled before the throw, so the next frames drip here and do not start
    // another one.
    ResetVomit();
    Throw();
}

void RovivuSpitter::StateBeHit() {
    ResetVomit();
    RovivuWalk::StateBeHit();
}

void RovivuSpitter::ResetAfterPushing() {
    RovivuWalk::ResetAfterPushing();
    ResetVomit();
}

bool RovivuSpitter::RotateTowardsPlayer(float deltaTime, bool useRigidbody) {
    constexpr float kTolerance = 2.5f;
    return TurnToTarget(kTolerance, deltaTime, useRigidbody);
}

void RovivuSpitter::Drip() {
    if (_poisonEff && !_poisonEff->isPlaying()) _poisonEff->play();
}

// --- The spit ---------------------------------------------------------------------------------------------

bool RovivuSpitter::CanThrow() {
    return targetPlayer && !beLocked && misspart == RovivuPart::None &&
           GFramework::MathfEx::Approx(object().position(), targetPlayer->gameObject()->position(),
                                       distance) &&
           !IsTargetHidden();
}

void RovivuSpitter::ThrowDone() {
    constexpr float kFlightSeconds = 1;
    if (IsVomitting || !targetPlayer) return;
    IsVomitting = true;
    if (!_ballInstance) _ballInstance = world().copy(_ball);
    if (_ballInstance) {
        const Handle<Camera> eye = targetPlayer->IsMain() ? targetPlayer->GetMainCamera() : nullptr;
        const Vector3 aim = eye ? eye->object().position() : GetTargetPosition();
        // There is one ball, so its earlier flight must end before it is put back at the mouth.
        flight.finish();
        _ballInstance->setPosition((_mouth ? *_mouth : object()).position());
        _ballInstance->lookAt(aim);
        _ballInstance->setActive(true);
        // The aim is fixed at launch and the flight takes one second at any distance. The hit
        // follows from its end, not from a collision.
        flight = tweenPosition(_ballInstance, aim, kFlightSeconds).onComplete([this] { AttackPlayer(); });
    }
    ResetVomit();
}

void RovivuSpitter::ResetVomit() {
    IsVomitting = false;
    // A speed of 2000 gives a wait of 2 seconds.
    nextTimeVommit = AttackSpeed() / 1000;
}

void RovivuSpitter::AttackPlayer() {
    if (_ballInstance) _ballInstance->setActive(false);
    if (targetPlayer) targetPlayer->BeHit(damage, RovivuModel(rovivuConfig->rovivuType), this, false);
}

void RovivuSpitter::disabled() {
    flight.stop();
    nextTimeVommit = 0;
    if (_ballInstance) _ballInstance->setActive(false);
}

void RovivuSpitter::destroyed() {
    destroy(_ballInstance);
    RovivuWalk::destroyed();
}

DESCRIBE(RovivuSpitter, RovivuWalk) {
    FIELDS(_poisonEff, _ball, _mouth, distance);
}

}  // namespace QProject
