#include <algorithm>
#include <cmath>

#include "battle/hud/MainUIEvent.h"
#include "battle/player/CameraController.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/special/smoke/SmokeHorizonGun.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/sound/SoundClip.h"
#include "engine/time/Clock.h"
#include "ui/widgets/effects/RotateIcon.h"
#include "zombies/RovivuBase.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

// --- The finger -------------------------------------------------------------------------------------------

void SmokeHorizonGun::AnalogHandler(const Vector2& drag, bool isCounterClockwise) {
    constexpr float DeltaDegreeToMoment = 30, HoldAngleThreshold = 1;
    constexpr float kDecay = 33.333f;  // steps a second, under a finger that holds still
    if (!_isFiring) return;
    const float degrees =
        repeat(signedAngle(Vector3::right(), {1 - drag.x, -drag.y, 0}, Vector3::forward()), 360);
    if (std::abs(degrees - _lastAngleForMoment) > DeltaDegreeToMoment) {
        _lastAngleForMoment = degrees;
        CountStep(isCounterClockwise);
    }
    if (std::abs(degrees - _lastAngle) < HoldAngleThreshold && !_isSonicModeOn)
        _rotateCount = moveTowards(_rotateCount, 0, kDecay * TimeScaleManager::ScaleDeltaTime());
    _lastAngle = degrees;
    RotateMesh(degrees);
}

/// A step the other way round begins a new spin.
void SmokeHorizonGun::CountStep(bool isCounterClockwise) {
    constexpr float MaxrotateCount = 100, kHeadStart = 0.5f;
    const float step = isCounterClockwise ? -1 : 1;
    if (_rotateCount * step <= 0) {
        _isMomentumStarted = false;
        _sonicTriggerTime = clock().timeSinceSceneLoad() + kHeadStart;
        _rotateCount = 0;
    }
    _rotateCount = std::clamp(_rotateCount + step, -MaxrotateCount, MaxrotateCount);
}

void SmokeHorizonGun::SwipeHandler(const Vector2& swipe) {
    if (_isFiring) RotateMesh(angle(Vector3(swipe.x, swipe.y, 0), Vector3::right()));
}

void SmokeHorizonGun::RotateMesh(float degrees) {
    _angleAroundLeft = Quaternion::angleAxis(degrees, Vector3::left());
    _angleAroundForward = Quaternion::angleAxis(degrees, Vector3::forward());
}

bool SmokeHorizonGun::IsMomentumActive() {
    constexpr float kFullTurn = 12, kWindow = 1;
    if (std::abs(_rotateCount) <= kFullTurn) return false;
    _isMomentumStarted |= clock().timeSinceSceneLoad() - _sonicTriggerTime < kWindow;
    if (!_isMomentumStarted) _rotateCount = 0;
    return _isMomentumStarted;
}

// --- The barrel -------------------------------------------------------------------------------------------

void SmokeHorizonGun::late() {
    // It spins by frames, and would go on in a pause.
    if (!IsOfMainPlayer() || !_gunTube || TimeScaleManager::ScaleDeltaTime() <= 0) return;
    RotatePieMeshByAnalogAngle();
    OnRotate();
    RotateMeshByMomentum();
}

void SmokeHorizonGun::RotatePieMeshByAnalogAngle() {
    constexpr float kStill = 0.1f, DeltaDegreeToSound = 0.2f, kBelowSonic = 0.9f;
    const Quaternion before = _gunTube->localRotation();
    if (IsMomentumActive() || std::abs(_dragAmount) >= kStill || before == _angleAroundLeft) return;
    const float delta = TimeScaleManager::ScaleDeltaTime(), share = delta * _baseSpd;
    const Quaternion turned = slerp(before, _angleAroundLeft, share);
    const float degrees = angle(turned, before);
    _tubeSpeed = degrees / delta;
    if (degrees > DeltaDegreeToSound && CanPlayDragSound())
        RotateSound(std::min(degrees * delta, kBelowSonic));
    _gunTube->setLocalRotation(turned);
    if (_crosshair)
        _crosshair->setLocalRotation(slerp(_crosshair->localRotation(), _angleAroundForward, share));
}

/// The spin begins with a kick from the finger, and grows evenly from there.
void SmokeHorizonGun::OnRotate() {
    constexpr float Speed = 2, TimeNeedToReachSoniModeSeconds = 3, kKickFrom = 30;
    if (!IsMomentumActive()) {
        _dragAmount = 0;
        return;
    }
    const float growth = _baseSpd * Speed;  // each second
    float step = (_rotateCount >= 0 ? -growth : growth) * TimeScaleManager::ScaleDeltaTime();
    if (_dragAmount == 0) {
        if (_tubeSpeed > 0) step *= _tubeSpeed / kKickFrom;  // without any kick it would never start
        _sonicDragAmountTrigger = growth * TimeNeedToReachSoniModeSeconds + std::abs(step);
    }
    _dragAmount += step;
}

void SmokeHorizonGun::RotateMeshByMomentum() {
    constexpr float SonicMomentumThreshold = 0.5f;
    if (std::abs(_dragAmount) < SonicMomentumThreshold) return;
    _gunTube->turn(Vector3::left() * _dragAmount);
    if (_crosshair) _crosshair->turn(Vector3::forward() * _dragAmount);
    if (CanPlayDragSound()) RotateSound(clamp01(std::abs(_dragAmount) / _sonicDragAmountTrigger));
}

bool SmokeHorizonGun::CanPlayDragSound() const {
    return clock().timeSinceSceneLoad() >= _nextDragSoundTime;
}

void SmokeHorizonGun::RotateSound(float speed) {
    constexpr float kShareOfClip = 0.2f, MinDragSoundFrequency = 0.01f, kSoftest = 0.2f, kLeavesSonic = 4.5f;
    _pitch = std::max(speed * MaxPitch, MinPitch);
    const float length = _rotateSound ? _rotateSound->length() : 0;
    _nextDragSoundTime =
        clock().timeSinceSceneLoad() + std::max(length / _pitch * kShareOfClip, MinDragSoundFrequency);
    if (_pitch <= MaxPitch) {
        Play("Smoking Horizon - 07. Rotating Angle", object().position(),
             {.pitch = _pitch, .volume = mix(kSoftest, 1.0f, inverseLerp(MinPitch, MaxPitch, _pitch))});
    }
    if (_pitch < kLeavesSonic) TurnOffSonicMode();
    if (_pitch >= MaxPitch && !_isSonicModeOn) TurnOnSonicMode();
}

// --- Sonic mode -------------------------------------------------------------------------------------------

void SmokeHorizonGun::TurnOnSonicMode() {
    Play(kSpinLoop, object().position(), {.loop = true, .fadeDuration = kFade});
    StopAnotherLoopSound();
    PlaySoniBoomFx();
    ShakeView(0.1f, true);
    _isSonicModeOn = true;  // first: a burst that ends the battle ends the mode as well
    ChangeGlobalSound(true);
    SonicActiveBurnRovivus();
}

void SmokeHorizonGun::TurnOffSonicMode() {
    if (!std::exchange(_isSonicModeOn, false)) return;
    PlaySoniBoomFx();
    if (View()) View()->StopShaking();
    ShakeView(0.15f, false);
    SonicActiveBurnRovivus();
    StopSound(kSpinLoop, kFade);
    ChangeGlobalSound(false);
}

void SmokeHorizonGun::PlaySoniBoomFx() {
    if (!_soniBoomFx) return;
    Play("Smoking Horizon - 09. Sonic Boom", _soniBoomFx->object().position());
    _soniBoomFx->object().setActive(true);
    _soniBoomFx->play();
}

void SmokeHorizonGun::SonicActiveBurnRovivus() {
    const double damage = gun->gunConfig->damage * gun->DamageRate * SonicActiveBurstDmgMultiplier;
    for (const Handle<RovivuBase>& zombie : QSystem::instance()->RovivuPool()->GetLivingRovivu())
        Hurt(*zombie, damage, RovivuPart::BodyUpper, DamageType::Normal, {});
}

// --- View and arrows --------------------------------------------------------------------------------------

void SmokeHorizonGun::ShakeView(float amplitude, bool loop) {
    constexpr float kFrequency = 30;
    if (View())
        View()->StartShakeCamera(kFrequency, amplitude, 1, _shakeCurveFrequencyBoom, _shakeCurveAmplitudeBoom,
                                 loop);
}

/// The view widens with the spin, and narrows in sonic mode.
void SmokeHorizonGun::CameraAnim(float dir) {
    constexpr float Speed = 2, kStep = 0.02f;
    constexpr float TargetFOV = 50, kWiderByPitch = 10, TargetCameraZ = -0.1f, kDeeperByPitch = 0.05f;
    constexpr float TargetFOVOnSonic = 35;
    constexpr Vector3 TargetCameraOnSonic = {0, 0.1f, 0};
    if (!IsOfMainPlayer() || !View()) return;
    _fovShiftValue = clamp01(_fovShiftValue + TimeScaleManager::ScaleDeltaTime() * dir * Speed);
    if (_isSonicModeOn)
        return View()->UpdateFovShift(_fovShiftValue, TargetFOVOnSonic, TargetCameraOnSonic, kStep);
    const float spin = _pitch - MinPitch;
    View()->UpdateFovShift(_fovShiftValue, TargetFOV + spin * kWiderByPitch,
                           View()->DefaultCameraLocalPos().withZ(TargetCameraZ - spin * kDeeperByPitch),
                           kStep);
}

void SmokeHorizonGun::StartShootingCameraAnim() {
    CameraAnim(1);
    ExpandTargetUI();
}

void SmokeHorizonGun::StopShootingCameraAnim() {
    CameraAnim(-1);
    CloseTargetUI();
}

void SmokeHorizonGun::ResizeArrows(float dir) {
    constexpr float kStep = 0.05f, kSmallest = 0.9f, kLargest = 1.05f;
    if (!_targetUIShootingIcon) return;
    expandAmp = std::clamp(expandAmp + dir * kStep, kSmallest, kLargest);
    _targetUIShootingIcon->setLocalScale(Vector3::one() * expandAmp);
}

void SmokeHorizonGun::ShowSmokingHorizonArrow(bool show) {
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    if (!hud || !hud->smokingHorizonArrows || !IsOfMainPlayer()) return;
    _targetUIShootingIcon = hud->smokingHorizonArrows;
    _targetUIShootingIcon->setActive(show);
    _rotateGunUI = _targetUIShootingIcon->component<RotateIcon>();
}

void SmokeHorizonGun::ShowBrokenthorArrow(bool show) {
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    if (hud && hud->brokenThorArrows && IsOfMainPlayer()) hud->brokenThorArrows->setActive(show);
}

}  // namespace QProject
