/*
 * Fires pellets that strike at once, together with a bee that is sent after them. The bee waits in
 * the hand, spawned ahead by `InitDone` or by the shot before. `FireDone` casts the pellets, which
 * gather the zombies they hit in `onSightRovivus` and leave the last hit point; the bee gets both,
 * and the next one is spawned. `Init` has to run before `InitDone`, because it gives back a bee
 * still in the hand. The trails and flash of ordinary guns stay hidden while this gun is enabled.
 */
#include "battle/weapons/special/bee/BeeGun.h"

#include <algorithm>

#include "battle/effects/Eff_BulletTrail.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/aim/BeegunCrosshair.h"
#include "battle/player/CameraController.h"
#include "battle/player/PlayerController.h"
#include "battle/shots/FastCollider.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/special/bee/BeeGunBeeBullet.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/definitions/EffectID.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/assets/Assets.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/sound/SoundClip.h"
#include "flow/battle/ControlResult.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuDeadEvent.h"
#include "zombies/RovivuUtils.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {

// --- Made ready -------------------------------------------------------------------------------------------

void BeeGun::Init(const Handle<PlayerController>& player, float fireRate, int gunId) {
    GunBase::Init(player, fireRate, gunId);
    TakeOverShots(posFire, audioClips, mixerGroup);
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    // Other players' guns keep a null crosshair, and `OnAimTarget` then does nothing.
    if (IsOfMainPlayer() && hud && hud->beeBulletCrosshair) {
        crosshair = hud->beeBulletCrosshair->component<BeegunCrosshair>();
        if (crosshair) crosshair->Init();
    }
    // Covers a repeated `Init`: the old bee goes back to the gun's pool, and the member is cleared
    // before that call.
    if (curBeeBullet && gun) gun->Despawn(std::exchange(curBeeBullet, nullptr)->object(), true);
}

void BeeGun::InitDone() {
    if (!gun) return;
    SpawnBullet(true);
    ShowPlainShots(false);
}

/// The trails and the flash of ordinary guns.
void BeeGun::ShowPlainShots(bool shown) const {
    // Reads `gun` unchecked, so callers have to test it first.
    for (const Handle<Eff_BulletTrail>& trail : {gun->cacheBulletTrail, gun->cacheBulletTrailL}) {
        if (trail) trail->object().setActive(shown);
    }
    const Handle<SceneObject> flash = gun->obFire ? gun->obFire->find("ZB_EF_Shoot_0001") : nullptr;
    if (flash) flash->setActive(shown);
}

void BeeGun::SpawnBullet(bool first) {
    constexpr float kSmall = 0.7f, kSlides = 0.5f;
    const Handle<SceneObject> bee = gun->PoolSpawn(loadFrom<SceneObject>("Bee", baseBeeBullet), {});
    curBeeBullet = bee ? bee->component<BeeGunBeeBullet>() : nullptr;
    if (!curBeeBullet) return;
    bee->setParent(beeBulletPos);
    // Set after the parent, because the place is relative to `beeBulletPos`; a bee from the pool
    // may bring along another one.
    bee->setLocalPlace({}, Quaternion::identity(), Vector3::one());
    if (!first) {
        // A follow-up bee slides over from the reserve position and grows from 0.7 to full size
        // within half a second. The first one is simply there.
        tweenLocalPosition(bee, {}, kSlides).from(beeBulletPosReserve->localPosition());
        tweenScale(bee, 1, kSlides).from(Vector3::one() * kSmall);
    }
    // Captures a handle instead of `this`, as a bee may still report a target when its gun is
    // gone.
    const auto onAim = [self = Handle<BeeGun>(this)](const auto& zombie, const auto& collider) {
        if (self) self->OnAimTarget(zombie, collider);
    };
    curBeeBullet->Init(gun, first, &OnBeeBulletHit, onAim, mixerGroup);
}

void BeeGun::enabled() {
    GunBase::enabled();
    // The gun may be enabled before `gun` is set; `InitDone` hides the plain shots in that case.
    if (gun) ShowPlainShots(false);
}

void BeeGun::frame() {
    // In a pause only the view is looked after; whether shooting has ended is checked once the
    // game goes on.
    if (QSystem::instance()->state.isGamePaused) return ResetViewInPause(camTargetFov);
    if (HasLeftShooting()) StopFire();
}

void BeeGun::disabled() {
    GunBase::disabled();
    if (View()) View()->StopShaking();
    if (gun && gun->handModel) tweensOf(gun->handModel).stop();
    OnAimTarget(nullptr, nullptr);  // it no longer hears of deaths
    if (gun) ShowPlainShots(true);  // the next gun needs them
}

void BeeGun::OnHandsChange(TwoHandStatus status) {
    // There may be no bee in the hand, for instance when spawning failed, so each state change
    // goes through this check.
    const auto show = [this](BeeState state) {
        if (curBeeBullet) curBeeBullet->SetBeeState(state);
    };
    switch (status) {
        case TwoHandStatus::ShootStart:
            return show(BeeState::Shoot);
        case TwoHandStatus::Reloading:
            show(BeeState::Reload);
            PlayAtCamera("Reload", {.priority = 0});
            StopFire();
            // Brings back the magazine that `MagazineDrop` hid.
            if (magazineObj) magazineObj->setActive(true);
            return;
        case TwoHandStatus::TakeGunDownThrowGrenades:
        case TwoHandStatus::TakeGunDownChangeGun:
        case TwoHandStatus::TakeGunDownThrowCapsule:
        case TwoHandStatus::TakeGunDownUsePainkiller:
            // For the bee it makes no difference why the gun is lowered.
            return show(BeeState::Tookdown);
        default:
            return;
    }
}

void BeeGun::MagazineDrop() {
    if (magazineObj) magazineObj->setActive(false);
}

// --- A shot -----------------------------------------------------------------------------------------------

void BeeGun::Fire(Shot& shot) {
    _isFiring = true;
    if (_player) _player->lastAct = LastAction::Bee;
    if (muzzelFx) muzzelFx->play();
    // The flag, the last act and the muzzle effect come first and don't depend on `gun`; pellets
    // and bee need both it and the player.
    if (_player && gun) FireDone(shot);
}

void BeeGun::FireDone(const Shot& shot) {
    // The list holds the zombies of one shot only, so it is emptied before the first pellet.
    onSightRovivus->clear();
    // Has to come before the muzzle's world position is read below, or the pellets would start
    // from a shifted point.
    posFire->setLocalPosition({});
    Shot pellet = shot;
    pellet.fromPoint = BehindMuzzle(posFire->position(), shot.toPoint);
    // The bee's goal if no pellet meets a zombie: the point aimed at.
    lastHitPosition = shot.toPoint;
    // The counter runs on across shots, so this shot's hits are the difference: 100 before and 106
    // after make 6.
    const int hitsBefore = ControlResult::hitBulletCount();
    for (int i = 0; i < gunConfig->bulletCount; ++i) FirePellet(pellet);
    const int hits = ControlResult::hitBulletCount() - hitsBefore;
    // Sorted after the last pellet, since the pellets add zombies in the order they strike them.
    RovivuUtils::SortRovivuByDistance(*onSightRovivus, _player->object(), false);

    // Sets the sound's pitch by the ratio of configured to present rate: 100 against 125 gives
    // 0.8. The lower bound of 1 avoids a division by zero.
    const float pitch = float(gunConfig->fireRate) / float(std::max(gun->fireRate, 1));
    PlayAtCamera("Shoot", {.pitch = pitch, .priority = 0});
    if (View()) {
        View()->StartShakeCameraV2({shakeAmplitudePosition, shakeAmplitudeRotation, shakeFrequency,
                                    shakeDuration, loop, shakeAmplitudeCurve});
    }
    // With 8 pellets and 6 hits, 2 are missed; the bound of 0 covers a counter that rose by more
    // than the pellet count. This has to precede `HandleFireBeeBullet`, which puts the next bee
    // into `curBeeBullet`.
    if (curBeeBullet) curBeeBullet->pelletsMissed = std::max(int(gunConfig->bulletCount) - hits, 0);
    HandleFireBeeBullet();
}

// Takes the shot by value because it moves the end point: each pellet spreads around the aimed
// point, not around the pellet before.
void BeeGun::FirePellet(Shot pellet) {
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    // The HUD supplies the spread, so without one no pellet is cast.
    if (!hud) return;
    pellet.toPoint = hud->RandomPoint(pellet.fromPoint, pellet.toPoint, gunConfig->angle);
    for (const BulletHit& hit : Cast(pellet.fromPoint, pellet.toPoint, false)) {
        if (const auto part = hit.hitObject ? hit.hitObject->component<RovivuPartDetectOnHit>() : nullptr) {
            const Handle<RovivuBase> zombie = part->rovivuBase;
            // Overwritten by each further hit on a zombie, so the bee flies to the last one
            // struck.
            lastHitPosition = hit.hitPosition;
            HitPart(pellet, part, hit.hitPosition);
            // Several pellets may strike the same zombie, but the bee's list names it once.
            if (zombie && !onSightRovivus->contains(zombie)) onSightRovivus->add(zombie);
        } else {
            BulletHitEnvr(pellet, hit, gunConfig->trailSize, 0);
        }
        // Runs for hits on zombies and on surroundings alike.
        CheckHitSkillItem(hit.hitObject, gunConfig->damage, pellet.powerFirstBullet);
    }
}

void BeeGun::HandleFireBeeBullet() {
    // Keeps hold of the launched bee, since `SpawnBullet` replaces `curBeeBullet`.
    fireBullet = curBeeBullet;
    if (fireBullet) {
        // A shot within half a second of the last finds the bee still sliding in. Ending the
        // tweens first puts it in place at full size and keeps them from pulling at it in flight.
        tweensOf(&fireBullet->object()).finish();
        fireBullet->Fire(lastHitPosition, onSightRovivus);
    }
    SpawnBullet(false);
}

// --- Hits -------------------------------------------------------------------------------------------------

void BeeGun::BulletHitEnvr(const Shot& shot, const BulletHit& hit, float trailSize, int order) {
    GunBase::BulletHitEnvr(shot, hit, trailSize, order);
    if (const auto hud = MainUIEvent::instance())
        hud->DrawBullet(shot.player, hit.hitPosition, trailSize, order);
}

void BeeGun::DoFxBehitOnRovivu(const Vector3& position) {
    SpawnEffect(EffectID::BeeBehit, "Bee", position);
}

void BeeGun::OnBeeBulletHit(const Vector3& position) {
    SpawnEffect(EffectID::BeeMissleBeHit, "Bee", position);
}

void BeeGun::OnAimTarget(const Handle<RovivuBase>& zombie, const Handle<FastCollider>& collider) {
    if (!crosshair) return;
    // A missing collider means there is no target. A bee may also report one after the gun was put
    // away, and the crosshair has to stay hidden then.
    const bool isShown = collider && isActiveAndEnabled();
    aimedzb = isShown ? zombie : nullptr;
    isShown ? crosshair->SetTarget(collider, 0) : crosshair->Invisible();
}

void BeeGun::OnRovivuDead(RovivuDeadEvent& event) {
    // Deaths by a skill are skipped altogether, the base class's handling included.
    if (event.SkillType != Skill_Type::None) return;
    GunBase::OnRovivuDead(event);
    // Hides the crosshair if the dead zombie is the one it marks; deaths of others leave it alone.
    if (aimedzb && event.RovivuBase == aimedzb) OnAimTarget(nullptr, nullptr);
}

/// It falls over backwards.
void BeeGun::ApplyEffectOnDeadRovivu(const Handle<RovivuBase>& zombie,
                                     const Handle<IDealDamage>& lastDamageDealer) {
    constexpr float kUpwards = 45, kForce = 3;
    if (!zombie || !IsKilledByGun(*zombie, lastDamageDealer)) return;
    const SceneObject& body = zombie->object();
    // Turns the level backward direction up by 45 degrees about the body's right side, so an
    // upright zombie is pushed back and up in equal parts.
    const Vector3 ragdollDir = Quaternion::angleAxis(kUpwards, body.right()) * -body.forward().withY(0);
    // A configured force of 10 is applied as 30.
    ApplyDragDollForceToDeadRovivu(*zombie, ragdollDir, body.position(), 1, gunConfig->ragdollForce * kForce,
                                   false);
}

DESCRIBE(BeeGun, GunBase) {
    FIELDS(posFire, muzzelFx, magazineObj, baseBeeBullet, beeBulletPos, beeBulletPosReserve, mixerGroup,
           audioClips, camTargetFov, shakeAmplitudeCurve, shakeAmplitudePosition, shakeAmplitudeRotation,
           shakeFrequency, shakeDuration, loop);
    OPERATIONS(MagazineDrop);
}

}  // namespace QProject
