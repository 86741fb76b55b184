/*
 * Holds the death and damage handling shared by walkers that burst. BlowUp ends the life and hurts
 * the target at once, StateDead catches a death that holds no lock, and AutoDestroy waits before
 * it despawns the body. Harm taken is handed to PlainIntake.
 */
#include "zombies/kinds/walkers/RovivuBurster.h"

#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "zombies/walker/Burst.h"

namespace QProject {

void RovivuBurster::created() {
    Burst::Prepare(boomExplore);
    ListDetectExplosion();
}

void RovivuBurster::ChooseDestination() {
    curWayPoint = nullptr;
    HeadForDestination();
}

void RovivuBurster::ReduceHPBySkill(AnimSkill skill, double hitDamage) {
    PlainIntake::ReduceHPBySkill(*this, skill, hitDamage);
}

void RovivuBurster::BeHitDelay(const Vector3& /*pointHit*/, const Vector3& /*dir*/, ShowHPType showHpType,
                               List<RovivuPart>& beHitPart) {
    intake.BeHitDelay(*this, showHpType, beHitPart);
}

bool RovivuBurster::BlowUp(float range) {
    // A second burst, or one after it was shot dead, does nothing and tells the caller so.
    if (isDeadAlready) return false;
    Burst::CountAsDead(*this);
    Burst::HurtTarget(*this, range);
    _stateManager->Dead(RovivuPart::BodyBelow, AnimSkill::None, AnimStrength::Normal);
    return true;
}

void RovivuBurster::StateDead() {
    LieStill();
    HandleDead();
    // Killed in a way for which it has no clip, it would stand there until the core loses patience.
    if (!isDestroying && !_stateManager->IsLock(AnimLock::BeingDead)) DeadDone(0);
}

Routine RovivuBurster::AutoDestroy(float time) {
    // Raised before the wait, so that StateDead stops asking for DeadDone while the time runs.
    isDestroying = true;
    if (EffBeginDead) EffBeginDead->play();
    co_await seconds(time);
    Despawn(false);
}

DESCRIBE(RovivuBurster, RovivuManagedWalker) {
    FIELDS(alphaDistance, rangeExplore, boomExplore, EffBeginDead);
}

}  // namespace QProject
