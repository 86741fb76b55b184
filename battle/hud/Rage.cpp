/*
 * Runs the howl, a skill that charges over time and then makes the gun rage for ten seconds.
 * UpdateHowlBar starts the charge, UpdateHowlSkill counts it up, and a full bar unlocks the
 * button. BtnHowlOnClick starts the rage, and StopHowlSkill ends it and clears everything, so the
 * next UpdateHowlBar starts a new charge. _howlCooldownStart, _activeHowlState and _howlStart mark
 * the stages: charging, ready and burning.
 */
#include <algorithm>

#include "battle/hud/MainUIEvent.h"
#include "battle/hud/Shown.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "core/util/NumberExtensions.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace QProject {

namespace {
constexpr float HowlTimeCoolDown = 40;  // seconds
constexpr float HowlTimeDuration = 10;
}  // namespace

// --- It charges -------------------------------------------------------------------------------------------

void MainUIEvent::ActiveHowlSkillGroup(bool active) {
    ShowControl(howlGroup, active);
}

void MainUIEvent::ActiveHowlSkillGroup() {
    ActiveHowlSkillGroup(hasHowlDamage && !blockHowl);
}

// A rate of 0.25 on the gun's skin turns 40 seconds into 30; without a gun the time stays whole.
float MainUIEvent::CalcReducedHowlTime(float time) const {
    return time - time * (playerCtrl && playerCtrl->gun ? playerCtrl->gun->skin.howlReduceRate : 0);
}

// With no cooldown set this counts as full, which also avoids a division by zero.
float MainUIEvent::HowlCooldownPercentage() const {
    return _affectedCooldown > 0 ? std::clamp(_howlCooldown / _affectedCooldown, 0.0f, 1.0f) : 1;
}

// Keeps the share that is already charged: 20 of 40 seconds become 15 of 30.
float MainUIEvent::ReCalcCooldownTime(float newCooldown) const {
    return HowlCooldownPercentage() * newCooldown;
}

void MainUIEvent::StartCooldownHowl() {
    if (!hasHowlDamage) return;
    _howlCooldownStart = true;
    _howlCooldown = 0;
    _affectedCooldown = CalcReducedHowlTime(HowlTimeCoolDown);
    if (HowlButton) HowlButton->interactable = false;
}

void MainUIEvent::ResetHowlSkill() {
    _howlCooldownStart = false;
    _howlCooldown = 0;
}

void MainUIEvent::RenewHowl() {
    if (!hasHowlDamage) return ResetHowlSkill();
    if (!_howlCooldownStart) return StartCooldownHowl();
    const float needed = CalcReducedHowlTime(HowlTimeCoolDown);
    // Has to come before _affectedCooldown changes, because the share is still measured against
    // the old one.
    _howlCooldown = ReCalcCooldownTime(needed);
    _affectedCooldown = needed;
}

void MainUIEvent::UpdateHowlBar() {
    if (hasHowlDamage && !_howlCooldownStart) StartCooldownHowl();
    const bool isGunRaging = playerCtrl && playerCtrl->gun && playerCtrl->gun->IsHowl();
    // The gun can stop raging by itself, and then the screen has to follow.
    if (_howlStart && !isGunRaging) StopHowlSkill();
}

void MainUIEvent::UpdateHowlSkill() {
    UpdateCooldownHowlSkill();
    UpdateCooldownHowlActiveSkill();
}

void MainUIEvent::UpdateCooldownHowlSkill() {
    // A full bar stops counting until ResetHowlEffect clears the state.
    if (!_howlCooldownStart || _activeHowlState) return;
    _howlCooldown += TimeScaleManager::ScaleDeltaTime();
    const float share = HowlCooldownPercentage();
    if (HowlProgressBar) HowlProgressBar->setFillAmount(share);
    if (share >= 1) ActiveHowlState();
}

void MainUIEvent::ActiveHowlState() {
    _activeHowlState = true;
    if (HowlButton) HowlButton->interactable = true;
    SetShown(HowlButton, true);
    SetShown(HowlEffect, true);
}

// --- It burns ---------------------------------------------------------------------------------------------

void MainUIEvent::BtnHowlOnClick() {
    const Handle<GunController> gun = playerCtrl ? playerCtrl->gun : nullptr;
    // One full bar gives one howl, and none starts while guns are being changed.
    if (!gun || !_activeHowlState || _howlStart || !_changeGunDone) return;
    StartHowlActive();
    gun->GunHowl();
    gun->PlayGunHowlEffect();
    BeginDisableFireEffect();
    SetShown(HowlButton, false);
}

void MainUIEvent::StartHowlActive() {
    _howlStart = true;
    _howlActiveCurrentTime = 0;
    SetChangeGunButtonAlphaDisable(true);
    SetShown(txt_HowlTime, true);
    UpdateCooldownHowlActiveSkill();
}

void MainUIEvent::UpdateCooldownHowlActiveSkill() {
    if (!_howlStart) return;
    // Taken before this frame's time is added, so the first text shows the full 10 seconds and the
    // howl ends one call after the sum has reached them.
    const float left = std::max(HowlTimeDuration - _howlActiveCurrentTime, 0.0f);
    if (txt_HowlTime) txt_HowlTime->setText(FloatExtensions::ConvertSecAndMiliSec(left));
    _howlActiveCurrentTime += TimeScaleManager::ScaleDeltaTime();
    if (left <= 0) StopHowlSkill();
}

void MainUIEvent::SetChangeGunButtonAlphaDisable(bool disable) {
    const Handle<Button> button = btnChangeGun ? btnChangeGun->component<Button>() : nullptr;
    if (button) button->interactable = !disable;
}

void MainUIEvent::BeginDisableFireEffect() {
    constexpr float kSeconds = 0.5f, kGone = 0.0001f;
    tweenerScale3.finish();
    tweenerScale4.finish();
    if (HowlProgressBar)
        tweenerScale3 = tweenScale(&HowlProgressBar->object(), kGone, kSeconds).ease(Easing::OutQuad);
    if (!HowlEffect) return;
    tweenerScale4 = tweenScale(HowlEffect, kGone, kSeconds).ease(Easing::OutQuad).onComplete([this] {
        DisableFireEffect();
    });
}

// Restores the scale while the effect is hidden, or it would come back shrunk to almost nothing.
void MainUIEvent::DisableFireEffect() {
    SetShown(HowlEffect, false);
    if (HowlEffect) HowlEffect->setLocalScale(Vector3::one());
}

// --- It ends ----------------------------------------------------------------------------------------------

void MainUIEvent::StopHowlSkill() {
    // StopHowl also comes here at a change of guns, so only a howl that is running is ended on the
    // gun.
    if (_howlStart && playerCtrl && playerCtrl->gun) playerCtrl->gun->GunUnHowl();
    _howlStart = false;
    _howlActiveCurrentTime = 0;
    SetShown(txt_HowlTime, false);
    DisableHowlEffect();
    ResetHowlEffect();
}

// The button is visible again but stays locked until ActiveHowlState.
void MainUIEvent::DisableHowlEffect() {
    tweenerScale4.stop();
    DisableFireEffect();
    SetShown(HowlButton, true);
    if (HowlButton) HowlButton->interactable = false;
}

void MainUIEvent::ResetHowlEffect() {
    // A shrinking that still ran would go on after the scale is set back below.
    tweenerScale3.stop();
    if (HowlProgressBar) {
        HowlProgressBar->setFillAmount(0);
        HowlProgressBar->object().setLocalScale(Vector3::one());
    }
    _activeHowlState = false;
    ResetHowlSkill();
    SetChangeGunButtonAlphaDisable(false);
}

void MainUIEvent::StopHowl() {
    StopHowlSkill();
    ActiveHowlSkillGroup(false);
}

}  // namespace QProject
