/*
 * Turns a beacon's charge, hits and shield into animation, material values and particles. The
 * owner calls Init and then UpdateTime each frame, which keeps the previous status so that
 * HandleState can tell entering a state from staying in it. The shield's fade and the reuse of
 * impact effects run in this component's own frame. Switching the shield only starts a countdown,
 * which HandleShield turns into the dissolve value.
 */
#include "battle/scene/beacons/BeaconFXController.h"

#include <utility>

#include "core/TimeScaleManager.h"
#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/math/Math.h"
#include "engine/object/Describe.h"

namespace QProject {

namespace {

// Inactive impacts are the free ones. If all are still playing, the hit goes without a new one.
void PlayFreeImpact(const List<Handle<ParticleSystem>>& impacts, const Vector3& position) {
    const auto* free = impacts.find([](const auto& impact) { return !impact->object().isActiveSelf(); });
    if (!free) return;
    (*free)->object().setPosition(position);
    (*free)->object().setActive(true);
    (*free)->play();
}

// Makes finished impacts available to PlayFreeImpact again. Without this each would play just
// once.
void FreeSpentImpacts(const List<Handle<ParticleSystem>>& impacts) {
    for (const Handle<ParticleSystem>& impact : impacts) {
        if (!impact->isAlive()) impact->object().setActive(false);
    }
}

}  // namespace

void BeaconFXController::created() {
    shield = shieldObj->component<Renderer>()->ownMaterial();
    chargingBar = chargingBarObj->component<Renderer>()->ownMaterials();
    smokeVolume = smokeVolumeObj->component<Renderer>()->ownMaterial();
}

void BeaconFXController::Init(float totalTime) {
    isShieldActive = true;
    // Stretches the first phase over the whole charge: a phase of 5 s and a charge of 20 s give a
    // speed of 0.25.
    animSpeedRatio = totalTime > 0 ? AnimDurationPhase1 / totalTime : 1;
    // Starts the fade, so the shield appears gradually in the first frames.
    countShieldTime = shieldTime;
    // The animation stands at its start until HandleState sees the charge begin.
    anim->speed = 0;
    anim->play(AnimStateName);
}

void BeaconFXController::frame() {
    HandleShield();
    FreeSpentImpacts(behitShieldImpact);
    FreeSpentImpacts(behitPointImpact);
}

// --- Its charge -------------------------------------------------------------------------------------------

void BeaconFXController::UpdateTime(float chargeRatio, BEACON_ANIM_STATUS status) {
    ratio = chargeRatio;
    oldState = std::exchange(state, status);
    HandleState();
}

void BeaconFXController::HandleState() {
    using enum BEACON_STATUS;
    switch (state) {
        case Charging:
            // Speed and light are set on entry, while the bar and the smoke below follow the ratio
            // each frame: at 0.25 they get 0.75 and 0.25.
            if (oldState == None || oldState == Behit) {
                anim->speed = animSpeedRatio;
                chargingLight->setActive(true);
            }
            SetCharginBarValue(1 - ratio);
            SetSmokeVolume(ratio);
            break;
        case None:
        case Behit:
            // The animation is halted, not reset, so it goes on from the same place when charging
            // resumes.
            if (oldState != Charging) break;
            anim->speed = 0;
            chargingLight->setActive(false);
            break;
        case Full:
            // The count is reset on entry; Pump then runs for as long as the status stays Full.
            if (oldState == Charging) StartFullFx();
            Pump();
            break;
        case Dead:
            // Reported again each frame, but the break-down must start only once.
            if (oldState == Dead) break;
            anim->speed = 0;
            brokeDown->object().setActive(true);
            ActiveShield(false);
            break;
    }
}

void BeaconFXController::StartFullFx() {
    countPumpTime = 0;
    pumpVolume = 1;
}

void BeaconFXController::Pump() {
    countPumpTime += TimeScaleManager::UnScaleDeltaTime();
    const bool isOver = countPumpTime >= pumpTime;
    // Goes on from the 1 that a full charge reached, up to 2: halfway through pumpTime it is 1.5.
    // The check before it also keeps a pumpTime of zero out of the division.
    pumpVolume = isOver ? 2 : 1 + countPumpTime / pumpTime;
    SetSmokeVolume(pumpVolume);
    if (!isOver) return;
    smokeBlowout->object().setActive(true);
    smokeArea->object().setActive(true);
}

void BeaconFXController::SetCharginBarValue(float value) {
    for (const Handle<Material>& material : chargingBar) material->set("_Control", value);
}

void BeaconFXController::SetSmokeVolume(float value) {
    smokeVolume->set("_Control", value);
}

// --- Its shield -------------------------------------------------------------------------------------------

void BeaconFXController::ActiveShield(bool active) {
    // A repeated call must not restart a fade that is running or done.
    if (active == isShieldActive) return;
    // Switched on even when the shield goes down, since its dissolving has to be seen;
    // HandleShield switches it off at the end.
    shieldObj->setActive(true);
    countShieldTime = shieldTime;
    SetShieldValue(active ? 0 : 1);
    isShieldActive = active;
}

void BeaconFXController::HandleShield() {
    if (countShieldTime <= 0) return;
    countShieldTime -= TimeScaleManager::ScaleDeltaTime();
    // Falls from 1 to 0. With a quarter of the time left, a rising shield stands at 0.75 and a
    // falling one at 0.25.
    const float left = clamp01(countShieldTime / shieldTime);
    SetShieldValue(isShieldActive ? 1 - left : left);
    if (countShieldTime <= 0) shieldObj->setActive(isShieldActive);
}

void BeaconFXController::SetShieldValue(float value) {
    shield->set("_DissolveControl", value);
}

void BeaconFXController::PlayImpact() {
    // A point around one unit above the origin. The shield's impact adds it in world directions,
    // while the other one converts it from the beacon's own space, so it turns with the beacon.
    const Vector3 offset = Vector3::up() + sharedRandom().insideUnitSphere() * randomRangeBehit;
    if (isShieldActive) PlayFreeImpact(behitShieldImpact, object().position() + offset);
    PlayFreeImpact(behitPointImpact, object().toWorld(offset));
}

DESCRIBE(BeaconFXController, Component) {
    FIELDS(AnimStateName, AnimDurationPhase1, randomRangeBehit, pumpTime, shieldTime, anim, chargingBarObj,
           chargingLight, smokeVolumeObj, shieldObj, smokeBlowout, smokeArea, brokeDown, behitShieldImpact,
           behitPointImpact);
}

}  // namespace QProject
