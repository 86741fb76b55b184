/*
 * Gives a walker a rush for its first approach. StartAction may raise rushAttack, OnPlayerReached
 * turns the first contact into one doubled blow, and RushHitTarget ends the rush two seconds
 * later. Until then the base reactions to a hit and to reaching the player are held back.
 */
#include "zombies/kinds/walkers/RovivuAthlete.h"

#include "engine/object/Describe.h"
#include "zombies/animation/managers/WalkerStateManagers.h"

namespace QProject {

void RovivuAthlete::CacheStateManager() {
    SetStateManager<RovivuAthleteStateManager>();
}

bool RovivuAthlete::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                                float rovivuRotate) {
    // The value that later changes of damage start from: with 10 here, damage is 20 for the rush
    // blow and 10 for the blows after it.
    baseDamage = damage;
    hasRushHit = false;
    rushAttack = IsInitialized();
    shouldUpdateMoveType = appType == AppearanceType::FallDown_Ragdoll;
    return RovivuManagedWalker::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate);
}

void RovivuAthlete::StateMove(float deltaTime) {
    RovivuManagedWalker::StateMove(deltaTime);
    // The exchange stands last, so the flag is used up only when it moves outside a ragdoll.
    if (State() == RovivuState::Move && !isInRagdoll && std::exchange(shouldUpdateMoveType, false)) {
        SetMoveSpeed(originalSpeed);
    }
}

void RovivuAthlete::StateBeHit() {
    if (!rushAttack) RovivuManagedWalker::StateBeHit();
}

void RovivuAthlete::OnPlayerReached(float deltaTime, bool useRigidbody) {
    StopNavigation();
    if (!rushAttack) {
        damage = baseDamage;
        RovivuManagedWalker::OnPlayerReached(deltaTime, useRigidbody);
    } else if (!std::exchange(hasRushHit, true)) {
        damage = 2 * baseDamage;
        start(RushHitTarget());
    }
}

Routine RovivuAthlete::RushHitTarget() {
    constexpr float kRecovers = 2;
    PauseNavigation();
    AttackTarget();
    co_await seconds(kRecovers);
    rushAttack = false;
    // Restored ahead of the death check, since StartAction copies damage into baseDamage for the
    // next life.
    damage = baseDamage;
    if (isDeadAlready) co_return;
    _stateManager->UnLockAll();
    _stateManager->nextState = RovivuState::None;
    _stateManager->SetMoveSpeed(originalSpeed);
    Idle();
}

DESCRIBE(RovivuAthlete, RovivuManagedWalker) {}

}  // namespace QProject
