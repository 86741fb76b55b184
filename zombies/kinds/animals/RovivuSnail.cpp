/*
 * Runs a slow walker whose hide flag decides whether bullets and skills reach the base class at
 * all. Init starts it crawling with its shell pinned, and MakeRagdoll later frees that shell and
 * pushes it. Dying plays an animation and a splatter, then switches off the box collider.
 */
#include "zombies/kinds/animals/RovivuSnail.h"

#include "engine/animation/Animator.h"
#include "engine/navigation/NavAgent.h"
#include "engine/object/Describe.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "zombies/kinds/animals/AnimalStates.h"

namespace QProject {

void RovivuSnail::Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) {
    if (!InitWalker(zombieid, biasHealth, egg, wave)) return;
    // The hide flag is cleared here as well, since a snail left hidden would go on ignoring hits.
    animator->rootMotion = _isHide = false;
    SetShellLoose(false);
}

bool RovivuSnail::IsTargetReached(bool /*raycast*/) {
    constexpr float kNeck = 0.3f;
    // With an attack range of 1 it has arrived at any distance below 1.3.
    return curDistanceToTarget < GetAttackRange() + kNeck;
}

void RovivuSnail::SetAgentSpeed() {
    NewAgent->speed = moveSpeed;
    animator->rootMotion = false;
}

void RovivuSnail::BeHit(const BulletDamage& hit) {
    if (!_isHide) RovivuBase::BeHit(hit);
}

void RovivuSnail::BeHitSkill(const SkillDamage& hit) {
    if (!_isHide) RovivuNormalNew::BeHitSkill(hit);
}

void RovivuSnail::Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) {
    if (isDeadAlready) return;
    DieAnimated(part, skill, strength, skillType);
    ShowSplatter(object().position());
    HandleDead(part);
    if (boxCollider) boxCollider->setEnabled(false);
}

void RovivuSnail::MakeRagdoll(const Vector3& force, const Vector3& pointHit) {
    // Must come before the push, because a kinematic body does not answer to forces.
    SetShellLoose(true);
    rigidbody->pushAt(force, pointHit);
}

void RovivuSnail::SetShellLoose(bool isLoose) {
    sphereCollider->setEnabled(isLoose);
    rigidbody->setKinematic(!isLoose);
    rigidbody->usesGravity = isLoose;
}

DESCRIBE(RovivuSnail, RovivuNormalNew) {
    FIELDS(sphereCollider);
}

}  // namespace QProject
