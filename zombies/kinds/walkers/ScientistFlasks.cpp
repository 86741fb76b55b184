/*
 * Keeps a small set of flasks and throws them in turn. ThrowPoison chooses the kind of throw and
 * starts its animation, and AttackDone then comes twice: first PreparePoison arms the flask at
 * indexPoison in the hand, then ShootPoison lets it go and moves the index on. attackStep tells
 * the two calls apart, so whatever breaks off a throw must set it back to 0.
 */
#include "battle/IEnemyTarget.h"
#include "battle/scene/objects/ObstacleBase.h"
#include "core/TimeScaleManager.h"
#include "core/util/MathfEx.h"
#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/object/World.h"
#include "zombies/RovivuUtils.h"
#include "zombies/kinds/walkers/RovivuScientist.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

// --- The set ----------------------------------------------------------------------------------------------

void RovivuScientist::MakePoisons() {
    // If the prefab does not load the set stays empty, and AttackDone then does nothing.
    const Handle<SceneObject> original = load<SceneObject>("Prefab/ObjectThrow/Z_Scientist_Poison_Red");
    for (int i = 0; original && i < NUMBER_OF_POISON; ++i) {
        const Handle<SceneObject> flask = world().copy(original);
        flask->setLocalScale(object().localScale());
        flask->setActive(false);
        goPoisons.add(flask->component<OBThrowByRovivu>());
    }
}

void RovivuScientist::HideAllPoisions() {
    for (const Handle<OBThrowByRovivu>& flask : goPoisons) {
        if (!flask) continue;
        flask->object().setActive(false);
        flask->object().setParent(nullptr);  // in the hand it would count as a part of the next life's body
        flask->OBDead();
    }
    // Left at 1, the next AttackDone would shoot a flask that was never taken into the hand.
    attackStep = 0;
    hasPoison = false;
}

void RovivuScientist::MoveRovivuDown(float height) {
    RovivuManagedWalker::MoveRovivuDown(height);
    HideAllPoisions();
}

void RovivuScientist::destroyed() {
    for (const Handle<OBThrowByRovivu>& flask : goPoisons) {
        // A flask that has left the hand is no child of the body, so each is destroyed by itself.
        if (flask) destroy(Handle<SceneObject>(flask->object()));
    }
    RovivuManagedWalker::destroyed();
}

void RovivuScientist::SetSlowMotion(float speed) {
    RovivuBase::SetSlowMotion(speed);
    RovivuUtils::SetSlowMotion(goPoisons, indexPoison, speed);
}

void RovivuScientist::ResumeSlowMotion() {
    RovivuBase::ResumeSlowMotion();
    RovivuUtils::ResumeSlowMotion(goPoisons, indexPoison);
}

// --- A throw ----------------------------------------------------------------------------------------------

bool RovivuScientist::CanThrow() {
    if (!targetPlayer) return false;
    // One that attacks from where it appeared needs neither sight nor distance, only a target.
    return attackAfterAppear ||
           (isSeePlayer && GFramework::MathfEx::Approx(object().position(),
                                                       targetPlayer->gameObject()->position(), distance));
}

void RovivuScientist::ThrowPoison() {
    // The first throw is plain for certain, later ones in half of the cases. The choice reaches
    // PreparePoison as the attack type of the state manager.
    const bool isPlain = std::exchange(firstTimeAttack, false) || gameRandom().range(0.0f, 1.0f) < 0.5f;
    // Only the pause after a throw keeps it from throwing without end.
    if (IsReadyForAttack())
        _stateManager->Throw(isPlain ? AnimAttackType::Throw_Poison : AnimAttackType::Gun2);
}

void RovivuScientist::AttackDone() {
    log::debug("AttackDone", this);
    // An empty set must stop here, since ShootPoison divides by its size.
    if (goPoisons.empty() || isDeadAlready) return;
    attackStep == 0 ? PreparePoison() : ShootPoison();
    // Flips even when the flask is gone, so the second call still moves the index past it.
    attackStep = 1 - attackStep;
}

void RovivuScientist::PreparePoison() {
    const Handle<OBThrowByRovivu> flask = goPoisons[indexPoison];
    if (!flask) return;
    flask->object().setParent(leftHand);
    // The local scale is written anew, which undoes the swelling of an earlier throw.
    flask->object().setLocalPlace(poisonPos, Quaternion::identity(), object().localScale());
    flask->Create(this, 1, false);
    const Handle<SceneObject> body = flask->object().child(0), norm = body->child(0),
                              special = body->child(1);
    norm->setActive(true);
    special->setActive(false);
    // The routine looks up the flask in use on every frame, so an old one would swell this flask
    // too.
    stopRoutine("StrengthenPoison");
    if (_stateManager->attackType == AnimAttackType::Gun2)
        start(StrengthenPoison(norm, special), "StrengthenPoison");
    hasPoison = true;
}

Routine RovivuScientist::StrengthenPoison(Handle<SceneObject> norm, Handle<SceneObject> special) {
    constexpr float kSwollen = 1.35f;
    co_await seconds(1);
    // After a second it grows by 1 per scaled second, about 0.35 seconds in all. With steps of 0.1
    // it is set to 1, 1.1, 1.2 and 1.3; 1.4 ends the loop unused.
    for (float scale = 1; scale < kSwollen; scale += TimeScaleManager::ScaleDeltaTime()) {
        if (const Handle<OBThrowByRovivu> flask = goPoisons[indexPoison]) {
            flask->object().setLocalScale(object().localScale() * scale);
        }
        co_await nextFrame();
    }
    if (norm) norm->setActive(false);
    if (special) special->setActive(true);
}

void RovivuScientist::ShootPoison() {
    constexpr float kHigher = 0.5f;
    constexpr Vector3 kAboveAim = {0, 0.2f, 0};
    const Handle<OBThrowByRovivu> flask = goPoisons[indexPoison];
    if (flask && flask->IsHeld()) {  // it may have been shot in the hand
        flask->object().setParent(nullptr);
        // Done before the aim is chosen, because a current obstacle is preferred to the player.
        if (!IsObstacleUp()) LeaveObstacle();
        const float arc = flask->amountY;
        const Vector3 aim = curObs ? curObs->object().position() : GetTargetPosition();
        // From more than 0.5 above the target it throws without the arc: standing at 3 with the
        // target at 2, amountY is 0 for this throw.
        if (object().position().y - GetTargetPosition().y > kHigher) flask->amountY = 0;
        flask->damage = damage;
        flask->RovivuThrow(targetPlayer, flask->object().position(), aim + kAboveAim);
        flask->amountY = arc;  // the next throw may come from the ground
        if (!OBThrowByRovivu::CurActivated().contains(flask)) OBThrowByRovivu::CurActivated().add(flask);
    }
    // With two flasks the index goes 0, 1, 0. It moves on even if the flask was shot in the hand.
    indexPoison = (indexPoison + 1) % goPoisons.size();
    hasPoison = false;
}

void RovivuScientist::DropPoison() {
    // With nothing taken there is nothing to drop. The index stays, so the same flask serves the
    // next throw.
    if (std::exchange(attackStep, 0) == 0) return;
    hasPoison = false;
    if (const Handle<OBThrowByRovivu> flask = goPoisons[indexPoison]) flask->Drop();
}

}  // namespace QProject
