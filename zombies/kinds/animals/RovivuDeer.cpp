/*
 * Handles an enemy whose navigation agent is a separate object beside it, so the two have to be
 * brought together explicitly. AgentUpdate() moves the agent to the deer, and
 * ForcedUpdateTransformToAgent() moves the deer to the agent. For the charge, GenZigZagPath() lays
 * points in a helper, which are then handed to the agent one by one. The end of a push, a throw or
 * a lock discards them. While a WayPointPath is set, arriving makes the deer graze first.
 */
#include "zombies/kinds/animals/RovivuDeer.h"

#include "battle/scene/motion/ZigZagPathHelper.h"
#include "battle/scene/routes/WayPointPath.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/definitions/QAnimParam.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/NavAgent.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"

namespace QProject {

void RovivuDeer::Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) {
    if (!InitWalker(zombieid, biasHealth, egg, wave)) return;
    animator->rootMotion = false;
    // As a sibling the agent can travel without being dragged along by the deer's own transform.
    // The price is that destroyed() has to remove it.
    NewAgent->object().setParent(object().parent());
    zigZagPathHelper->ClearPath();
    ShowLevel();
}

bool RovivuDeer::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                             float rovivuRotate) {
    const bool hasStarted = RovivuNormalNew::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate);
    ShowLevel();
    animator->setBool(QAnimParam::HaveSpecialAttack, true);
    if (WayPointPath && WayPointPath->myType == QProject::WayPointPath::MyType::AttackNow) {
        animator->setBool(QAnimParam::HaveWayPoint, true);
        NewAgent->speed = 1;
        NewAgent->acceleration = 0.5f;
    }
    EnableEyes(false);
    return hasStarted;
}

void RovivuDeer::destroyed() {
    RovivuNormalNew::destroyed();
    // An agent that is still a child goes with the deer; only a detached one would be left behind
    // in the scene.
    if (NewAgent && !NewAgent->object().isChildOf(object())) destroy(&NewAgent->object());
}

void RovivuDeer::ShowLevel() {
    goJuniorDeer->setActive(zbLevel == 1);
    goElderDeer->setActive(zbLevel == 2);
}

void RovivuDeer::EnableEyes(bool areLit) {
    for (const Handle<SceneObject>& eye : Eyes) eye->setActive(areLit);
}

bool RovivuDeer::IsTargetReached(bool /*raycast*/) {
    constexpr float kAntlers = 0.25f;
    // The antlers add to its reach: with an attack range of 2 it has arrived at anything under
    // 2.25.
    return curDistanceToTarget < GetAttackRange() + kAntlers;
}

void RovivuDeer::UpdateIsTargetReached() {
    if (!WayPointPath) return RovivuNormalNew::UpdateIsTargetReached();
    if (InBlockStep() || !IsTargetReached(false)) return;
    // Dropping the path makes this happen once; from the next call on, the general test for
    // reaching the player applies.
    WayPointPath = nullptr;
    animator->setTrigger("EatGrass");
}

void RovivuDeer::CheckRangeAttack() {
    if (!NewAgent->isEnabled()) return;
    if (distance(NewAgent->object().position(), GetTargetPosition()) >= GetAttackRange()) return;
    NewAgent->stop();
    // Stopping alone could leave it some speed, which would carry the agent further into the
    // target.
    NewAgent->velocity = {};
}

// --- Its agent --------------------------------------------------------------------------------------------

void RovivuDeer::SetWalkSpeed() {
    NewAgent->speed = Pace();
    NewAgent->acceleration = 240;
    NewAgent->angularSpeed = 100;
}

void RovivuDeer::AgentUpdate() {
    NewAgent->object().setPosition(object().position());
}

void RovivuDeer::ForcedUpdateTransformToAgent() {
    object().setPosition(NewAgent->object().position());
    // Only the position jumps to the agent; the rotation is set as a wish, for the deer to turn
    // to.
    desRot = NewAgent->object().rotation();
}

void RovivuDeer::ResetCheckPositionAvailable() {
    RovivuNormalNew::ResetCheckPositionAvailable();
    if (NewAgent) NewAgent->object().place(object().position(), object().rotation());
}

void RovivuDeer::DetectPositionAvailable() {
    // A deer on a WayPointPath skips the check, but its agent is detached and enabled either way.
    if (detectPositionAvailable && !WayPointPath) SendCheckAgent();
    NewAgent->object().setParent(object().parent());
    NewAgent->setEnabled(true);
}

// --- The charge -------------------------------------------------------------------------------------------

void RovivuDeer::GenZigZagPath() {
    // Its way has ended out of reach: another stands there, or the player has gone on.
    if (zigZagPathHelper->IsAtLastPoint()) zigZagPathHelper->ClearPath();
    // Level 1 swerves by half the angle of the other levels.
    zigZagPathHelper->zigZagAngle = rovivuConfig->level == 1 ? 7.5f : 15;
    zigZagPathHelper->GenWholeWay(ShuffledDestination());
}

Vector3 RovivuDeer::GetCurZigZagPointByIndex() const {
    return zigZagPathHelper->GetCurZigZagPointByIndex();
}

void RovivuDeer::ForcedUpdateGetNextZigZagPointDestination() {
    NewAgent->speed = 20;
    NewAgent->acceleration = NewAgent->angularSpeed = 1000;
    NewAgent->setDestination(zigZagPathHelper->GetNextZigZagPoint());
}

void RovivuDeer::StopPushBack() {
    // The points were laid from where it stood before the push, so they go before the base class
    // lets it move on.
    zigZagPathHelper->ClearPath();
    RovivuNormalNew::StopPushBack();
}

void RovivuDeer::StopThrowUp() {
    zigZagPathHelper->ClearPath();
    RovivuNormalNew::StopThrowUp();
}

void RovivuDeer::UnlockRovivu() {
    // Cleared here too, so that after a lock the charge is planned from its present place.
    zigZagPathHelper->ClearPath();
    RovivuNormalNew::UnlockRovivu();
}

DESCRIBE(RovivuDeer, RovivuNormalNew) {
    FIELDS(Eyes, goJuniorDeer, goElderDeer, zigZagPathHelper);
}

}  // namespace QProject
