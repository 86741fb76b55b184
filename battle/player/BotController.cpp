/*
 * Drives a player that needs no input. The normal state hands control to the autoplay brain, and
 * hits leave health readings in a list that the frame step shows one at a time. Init empties that
 * list together with its index and ties the drone's readiness to its activation. The pose comes
 * from the gun: HoldGun sets spine and left hand, a late step copies rotation and position between
 * the parts, and death or respawn straightens the spine again.
 */
#include "battle/player/BotController.h"

#include "battle/bot/PlayerAutoPlay.h"
#include "battle/drones/BaseDrone.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/SetStatusEvent.h"
#include "config/weapons/ConfigWeaponAnim.h"
#include "core/CDebug.h"
#include "engine/animation/Animator.h"
#include "engine/animation/TwoBoneReach.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "skills/EffectPoolManager.h"
#include "tutorial/QTutorialManager.h"

namespace QProject {

void BotController::StartStep() {
    PlayerController::StartStep();
    autoPlay = std::make_shared<PlayerAutoPlay>(this);
    // The main player's autoplay must exist by now, since the bot takes its profile from there.
    autoPlay->profile = PlayerAutoPlay::ofMainPlayer()->profile;
}

void BotController::Init() {
    lightningShow = nullptr;
    PlayerController::Init();
    // The index counts into this list, so both go back together. An index left at 5 would keep the
    // first five readings of the new list from being shown.
    listHpShow.clear();
    indexShowHPBar = 0;
    if (drone) {
        // The callback tests its handle first, so it does nothing once the bot is gone.
        drone->OnDroneCanActivate = [self = Handle<BotController>(this)] {
            if (self) self->OnDroneCanActivateHandler();
        };
    }
    SetActiveShieldFx(false);
}

void BotController::SetActiveShieldFx(bool active) {
    if (ShieldFx) ShieldFx->setActive(active);
    if (RecainFx) RecainFx->setActive(active);
}

void BotController::OnDroneCanActivateHandler() {
    CDebug::Log("can be active");
    if (!drone) return;
    CDebug::Log("->can be active");
    drone->ActivateDrone();
}

// --- Every frame ------------------------------------------------------------------------------------------

void BotController::FrameStep() {
    if (isPaused) return;
    PlayerController::FrameStep();
    // Nothing is removed here; only the index moves. Three hits in one frame are shown in the next
    // three steps, and then this returns until another hit adds a reading.
    if (indexShowHPBar >= listHpShow.size()) return;
    const PosShowHP bar = listHpShow[indexShowHPBar++];
    if (hpObject) EffectPoolManager::ShowHPBarZB(hpObject, bar.value, bar.hpType);
}

void BotController::PlayerStateNormal() {
    if (autoPlay && gun && gun->gunConfig && !QTutorialManager::isSlowMotion())
        autoPlay->UpdateAutoInBattle();
}

void BotController::late() {
    if (AlreadyDead()) return;
    if (RotateTarget && SpineCopy) RotateTarget->setRotation(SpineCopy->rotation());
    // While there is a gun model, this replaces the local position that HoldGun gave the spine.
    if (RotateSpine && gun && gun->gunModel) RotateSpine->setPosition(gun->gunModel->position());
}

// --- Hits and death ---------------------------------------------------------------------------------------

void BotController::BeHit(double dame, RovivuModel myModel, const Handle<RovivuBase>& attacker,
                          bool /*isIgnoreArmor*/) {
    // Asked before the base class takes the health away: the hit that kills still adds its
    // reading, but hits on a body already dead add none.
    const bool wasDead = isDead();
    PlayerController::BeHit(dame, myModel, attacker, false);
    if (!wasDead) listHpShow.add({float(CurrentHpRate()), ShowHPType::Total});
}

void BotController::PlayerDead() {
    PlayerController::PlayerDead();
    Straighten();
    if (gun) gun->SetStatusAndPlayAni({TwoHandStatus::PlayerDead});
}

void BotController::Respawn(bool shield) {
    PlayerController::Respawn(shield);
    firingData.SetEnd();
    Straighten();
    // Rebinding puts the animator back to its start, so it comes before the idle status is set.
    if (gun && gun->mcAnimator) gun->mcAnimator->rebind();
    if (gun) gun->SetStatusAndPlayAni({TwoHandStatus::Idle});
    // Without a shield the effects are left as they are, not switched off.
    if (shield) SetActiveShieldFx(true);
}

// --- The body ---------------------------------------------------------------------------------------------

void BotController::Straighten() {
    if (RotateSpine) RotateSpine->setLocalRotation(Quaternion::identity());
}

void BotController::RotateObjectToAimDir(SceneObject& thing) const {
    // Dropping the height keeps the thing upright: an aim of (0.6, -0.8, 0) becomes (0.6, 0, 0), a
    // point at the thing's own height.
    const Vector3 aim = RotateSpine ? RotateSpine->forward() : object().forward();
    thing.lookAt(thing.position() + aim.withY(0));
}

void BotController::HoldGun(const GunFullModelAnimationRecord& pose, const Handle<SceneObject>& leftHand) {
    if (RotateSpine) {
        RotateSpine->setLocalPosition(pose.spineLocalPos);
        RotateSpine->setLocalRotation(pose.spineLocalRotation);
    }
    if (SpineCopy) SpineCopy->setLocalRotation(pose.spineCopyLocalRotation);
    // This only names the target. How strongly the hand is drawn to it is the weight that
    // KeepLeftHandOnGun sets.
    if (leftHandControl) leftHandControl->target = leftHand;
}

void BotController::KeepLeftHandOnGun(bool onGun) {
    if (leftHandControl) leftHandControl->weight = onGun ? 1 : 0;
}

DESCRIBE(BotController, PlayerController) {
    FIELDS(RotateSpine, SpineCopy, RotateTarget, leftHandControl, ShieldFx, RecainFx, hpObject);
    FIELDS(playerId, mainCamera);  // a camera that is switched off: its brain looks from there
}

}  // namespace QProject
