/*
 * Adds a blow at close range to the laser attack of the small rippers. CanAttackPlayer chooses
 * between them and stores the choice in `attackType`, which TriggerAnimator and StateAttack then
 * follow, so it has to be asked before an attack is triggered.
 */
#include "zombies/bosses/rippers/RovivuRipperElite.h"

#include "battle/player/PlayerController.h"
#include "core/definitions/QAnimParam.h"
#include "engine/animation/Animator.h"
#include "engine/object/Describe.h"
#include "engine/sound/SoundClip.h"

namespace QProject {

void RovivuRipperElite::BuildUpdateInit() {
    RovivuRipperMinion::BuildUpdateInit();
    attackType = AttackType::Far;
    SetAllActive(stoneFxs, false);
}

void RovivuRipperElite::StateAppear(Phase phase) {
    RovivuRipperMinion::StateAppear(phase);
    if (phase == Phase::Exit) SetAllActive(stoneFxs, true);
}

bool RovivuRipperElite::CanAttackPlayer() {
    // A blow needs neither the player's aim nor a clear view. At 4 from its foe it strikes; at 6
    // it needs both, for its lasers.
    const bool strikes = attackTimer <= 0 && !IsIn(RovivuState::Appear) && IsOnNearRange();
    attackType = strikes ? AttackType::Near : AttackType::Far;
    return strikes || RovivuRipperMinion::CanAttackPlayer();
}

void RovivuRipperElite::TriggerAnimator(RovivuState state) {
    if (state == RovivuState::Attack) animator->setInt(QAnimParam::AttackTypeParam, int(attackType));
    RovivuRipperMinion::TriggerAnimator(state);
}

void RovivuRipperElite::StateAttack(Phase phase) {
    RovivuRipperMinion::StateAttack(phase);
    if (phase == Phase::Enter) {
        BeginAttack();
        if (IsLaserAttack()) {
            PlayChargeSound();
            // Charging for 4 s and firing for 1.2 s leaves about 2.8 s of the 8 s interval.
            ChargeLasers(LaserDelayTime());
        } else {
            PlayClip(rageSound);
        }
    } else if (phase == Phase::Exit) {
        start(ForgetDisabledFxs());
        if (!IsLaserAttack()) SetIsInAttack(false);  // also when its blow never came
    } else if (!IsLaserAttack()) {
        LookAt(Foe()->GetTransform()->position());
    }
}

void RovivuRipperElite::DoNearAttackPlayer() {
    if (!isDead()) HitFoe(damage);
    start(EndNearAttack());
}

Routine RovivuRipperElite::EndNearAttack() {
    // Until the flag falls, hits still don't make it flinch.
    co_await seconds(1);
    SetIsInAttack(false);
}

void RovivuRipperElite::StateBeHit(Phase phase) {
    if (phase != Phase::Update) return;
    LeaveFlinch(RovivuState::Move, CheckAnimState(RovivuState::Move) || CheckAnimState(RovivuState::Idle));
}

DESCRIBE(RovivuRipperElite, RovivuRipperMinion) {
    FIELDS(stoneFxs, rageSound);
    OPERATIONS(DoNearAttackPlayer);
}

}  // namespace QProject
