/*
 * Drives a walker that charges the player and dies by bursting. OnPlayerReached leads through
 * BoomExplore to BlowUp, which hurts the target and starts the death. DeadDone then schedules
 * AutoDestroy, and the explosion effect appears at the end, in Despawn.
 */
#include "zombies/kinds/walkers/RovivuBoomer.h"

#include "battle/effects/ParticleEffects.h"
#include "engine/object/Describe.h"
#include "zombies/animation/managers/CreatureStateManagers.h"

namespace QProject {

void RovivuBoomer::CacheStateManager() {
    SetStateManager<RovivuBoomerStateManager>();
}

bool RovivuBoomer::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                               float rovivuRotate) {
    // Starts from RovivuBase rather than the direct parent, so appearance, navigation and living
    // are set up here, in that order.
    if (!RovivuBase::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate)) return false;
    selfExplore = false;
    moveDelay = 0;
    Appear(AnimAppearType::None);
    InitNavigation();
    BeginLiving();
    return true;
}

void RovivuBoomer::StateIdle(float deltaTime) {
    if (IsFreeToCharge()) ChargeFromIdle(deltaTime);
}

void RovivuBoomer::StateMove(float deltaTime) {
    if (!IsFreeToCharge()) return;
    KeepPace();
    ChargeOn(deltaTime);
}

void RovivuBoomer::OnPlayerReached(float deltaTime, bool useRigidbody) {
    if (FaceTarget(deltaTime, useRigidbody)) BoomExplore(true);
}

void RovivuBoomer::BoomExplore(bool self) {
    // With self the range is the largest float, so distance cannot spare the target. selfExplore
    // changes only if BlowUp succeeded, and so not on one already dead.
    if (BlowUp(self ? std::numeric_limits<float>::max() : rangeExplore)) selfExplore = self;
}

void RovivuBoomer::DeadDone(float timeLength) {
    if (livingState != RovivuLivingState::ROVIVU_DYING) return;
    timeDestroying = timeLength;
    start(AutoDestroy(timeLength + SlowMotionLeft()));
}

void RovivuBoomer::Despawn(bool force) {
    constexpr Vector3 kBelly = {0, 0.5f, 0};
    if (const Handle<ParticleEffects> effects = ParticleEffects::instance(); effects && IsActing()) {
        ParticleEffects::DoExplode(effects->effBommerExplode, object().position() + kBelly);
    }
    RovivuBurster::Despawn(force);
}

DESCRIBE(RovivuBoomer, RovivuBurster) {}

}  // namespace QProject
