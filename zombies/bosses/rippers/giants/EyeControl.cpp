/*
 * Runs one eye of the boss on three timers. Setup loads them and Update counts them down: the
 * charge begins, Fire shows the laser, and Track sweeps it until the shot is over. Fire asks the
 * boss for a pose, SetReady reports that it is reached, and hasDoneAction marks the end of the
 * shot, for which the next eye in the prev/next chain may be waiting. BeHit can break into this:
 * damage during the delay also drains beHitHp, and an eye that runs out of it is disabled and
 * unlinked.
 */
#include "zombies/bosses/rippers/giants/EyeControl.h"

#include <algorithm>

#include "battle/shots/FastCollider.h"
#include "skills/EffectPoolManager.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/body/WeakPoints.h"
#include "zombies/bosses/rippers/giants/GiantRipper.h"

namespace QProject {

EyeControl::EyeControl(GiantRipper& rovivu, HitType hitType, const Handle<SceneObject>& gameObject,
                       const Shared<RipperLaser>& laser, const Handle<SceneObject>& deathFx,
                       const Handle<ParticleSystem>& chargeFx)
    : hitType(hitType),
      gameObject(gameObject),
      Laser(laser),
      Part(gameObject->parent()->component<RovivuPartDetectOnHit>()),
      FastCollider(gameObject->parent()->component<QProject::FastCollider>()),
      rovivu(rovivu),
      deathFx(deathFx),
      chargeFx(chargeFx) {}

void EyeControl::Init(double fullHp) {
    hp = maxHp = fullHp;
    Setup(0, 0, 0, true);
    // BuildUpdateInit has to work out laserBehitHp for this life before it calls Init.
    beHitHp = rovivu.laserBehitHp;
    Laser->isEyeHit = false;
    HideDeathFx();
    // Undoes Disappear, which shrinks a bud to nothing and switches it off.
    Part->object().setLocalScale(Vector3::one());
    Part->object().setActive(true);
}

// --- Its turn in a volley ---------------------------------------------------------------------------------

void EyeControl::Setup(float delay, float duration, float untilCharge, bool alone) {
    firingDelay = delay;
    firingTimer = duration;
    chargingTimer = untilCharge;
    triggerAnim = alone;
    hasDoneAction = isFiringAnimReady = false;
}

void EyeControl::Update(float deltaTime) {
    constexpr float kWaitsAt = 0.1f;  // seconds before its shot
    // The charge begins as the timer crosses zero, so a Setup with untilCharge 0 starts none.
    if (chargingTimer > 0) {
        chargingTimer -= deltaTime;
        if (chargingTimer <= 0 && !IsDead()) BeginCharging();
    }
    if (firingDelay > 0) {
        // Holds the countdown just above 0.1 seconds while the eye before has its turn. With 0.12
        // left and steps of 0.016 it drops to 0.104; the next step would give 0.088, so it stays
        // there until MustWait() says no.
        if (firingDelay - deltaTime > kWaitsAt || !MustWait()) firingDelay -= deltaTime;
        if (firingDelay <= 0) Fire();
    }
    if (firingDelay <= 0 && firingTimer > 0) Track(deltaTime);
}

void EyeControl::BeginCharging() {
    chargeFx->play();
    audioChannel = rovivu.PlayClip(rovivu.chargingSound,
                                   {.loop = true, .fadeDuration = 0.2f, .volume = 0.5f, .forcePlay = true});
    rovivu._weakpoints.at(Part->part)->SetWeakPoints(rovivu.laserBehitHp, {Part->part});
}

bool EyeControl::MustWait() const {
    return triggerAnim && prev && !prev->IsDisabled() && !prev->hasDoneAction;
}

void EyeControl::Fire() {
    rovivu.PoseForShot(*this, triggerAnim);
    const auto hit = [this] {
        // The eye may have been put out after the beam was shown; its hit then does no harm.
        if (Laser->isEyeHit) return;
        rovivu.playerHitType2 = hitType;
        rovivu.HitFoe(rovivu.damage);
        CloseWeakPoint();
    };
    Laser->Show(false, {hit, [this] { hasDoneAction = true; }, [this] { return isFiringAnimReady; }});
}

void EyeControl::SetReady() {
    isFiringAnimReady = true;
    StopCharging();
    rovivu.PlayClip(rovivu.attackSound);
}

/// The beam follows the player until its shot is over, however long that takes.
void EyeControl::Track(float deltaTime) {
    // The last step is withheld until the shot reports its end: with 0.01 left and a step of 0.016
    // the timer stays at 0.01, and only after hasDoneAction does it fall below zero and close the
    // beam.
    if (firingTimer > deltaTime || hasDoneAction) firingTimer -= deltaTime;
    if (firingTimer > 0 && !rovivu.isDead()) return rovivu.SweepLaser(*Laser, 0);
    firingTimer = 0;
    Laser->Hide();
    beHitHp = rovivu.laserBehitHp;
    CloseWeakPoint();
}

void EyeControl::StopCharging() {
    constexpr float kFades = 0.1f;  // seconds
    rovivu.StopChannel(audioChannel, kFades);
    chargeFx->stop();
    CloseWeakPoint();
}

void EyeControl::Cease() {
    StopCharging();
    Laser->Hide();
}

void EyeControl::CloseWeakPoint() {
    if (const Shared<WeakPointsV2> point = rovivu._weakpoints.get(Part->part)) point->Deactive(false);
}

// --- Hits -------------------------------------------------------------------------------------------------

EyeControl::Wound EyeControl::BeHit(double dmg, bool behittable) {
    const bool isCharging = firingDelay > 0;
    if (isCharging && behittable) beHitHp -= dmg;
    Wound wound;
    // Only what the eye still had counts as lost: 50 damage on 30 hit points gives 30, and hp
    // lands on exactly 0.
    wound.outDmg = std::min(dmg, hp);
    hp -= wound.outDmg;
    GiantRipper::HideHPBar(gameObject);
    if (IsDead()) {
        deathFx->setActive(true);
        rovivu.PlayClip(rovivu.eyeDeadSound);
        Laser->RemoveDisabledFx();
        StopCharging();
        // Makes a dead eye pass the test below, so that it is disabled and unlinked as well.
        beHitHp = 0;
    } else {
        wound.hpObj = gameObject;
        EffectPoolManager::ShowHPBarZB(gameObject, float(hp / maxHp), ShowHPType::Total);
    }
    if (Laser->isEyeHit || beHitHp > 0) return wound;
    Disable();
    wound.stopsCharge = isCharging;
    return wound;
}

void EyeControl::Disable() {
    Laser->PlayDisableFx();
    Laser->isEyeHit = true;
    beHitHp = rovivu.laserBehitHp;
    Cease();
    Setup(0, 0, 0, true);
    // Must come after Setup, which clears the flag.
    hasDoneAction = true;
    // Joins the neighbours: when B drops out of A, B, C, then C waits for A.
    if (prev) prev->next = next;
    if (next) next->prev = prev;
    prev = next = nullptr;
}

void EyeControl::Disappear() {
    Laser->Hide();
    if (!IsBud()) return;
    Part->object().setLocalScale({});
    Part->object().setActive(false);
}

}  // namespace QProject
