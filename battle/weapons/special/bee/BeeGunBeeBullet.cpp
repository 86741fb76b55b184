#include "battle/weapons/special/bee/BeeGunBeeBullet.h"

#include <algorithm>
#include <utility>

#include "battle/player/CameraController.h"
#include "battle/player/PlayerController.h"
#include "battle/shots/FastCollider.h"
#include "battle/weapons/GunController.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/TimeScaleManager.h"
#include "core/components/Forwarders.h"
#include "core/sound/SoundState.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/animation/Animator.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/physics/Physics.h"
#include "engine/pool/Pool.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "engine/time/Clock.h"
#include "flow/battle/ControlResult.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuUtils.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/body/WeakPoints.h"
#include "zombies/pool/RovivuPoolManager.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

namespace {

void ShowAll(const List<Handle<SceneObject>>& things, bool shown) {
    for (const Handle<SceneObject>& thing : things) thing->setActive(shown);
}

void ClearTrailOf(const SceneObject& thing) {
    if (const auto trail = thing.component<TrailRenderer>()) trail->clear();
}

}  // namespace

// --- On the gun -------------------------------------------------------------------------------------------

void BeeGunBeeBullet::Init(const Handle<GunController>& owner, bool firstBringUp, HitHandler onHitTarget,
                           AimHandler onAimTarget, const std::string& mixerGroup) {
    gun = owner;
    isFire = hasDoDmg = false;
    bulletDesTrans = nullptr;
    targetZb = oldTarget = nullptr;  // of its last flight
    nullTimer = 0;
    anim->rebind();
    anim->playNamed(firstBringUp ? "RaiseUp" : "StartShoot");
    trail->setActive(false);
    bullet->setLocalPosition({});
    ClearTrailOf(*bullet);
    ShowFlight(false);
    mesh->setActive(true);
    ShowAll(eyeFlares, true);
    OnHitTargetHandler = std::move(onHitTarget);
    OnAimTargetHandler = std::move(onAimTarget);
    childCollider->TriggerEnter = [this](Collider& other) { OnBodyContact(other); };
    childColliderRada->TriggerEnter = [this](Collider& other) { OnRadarContact(other); };
    for (const auto& source : {audioSrc1, audioSrc2, audioExplosion}) source->group = mixerGroup;
    playerPos = gun->object().position();
    accelerate = beeAccelerationSpeed;
}

void BeeGunBeeBullet::SetBeeState(BeeState state) {
    constexpr const char* kNames[] = {"Idle", "Shoot", "Reload", "Tookdown", "RaiseUp"};
    log::info(format(" BEE SetBeeState {0}", kNames[int(state)]));
    if (state != BeeState::RaiseUp)
        anim->setTriggerNamed(state == BeeState::Tookdown ? "TookDown" : kNames[int(state)]);
}

// --- The launch -------------------------------------------------------------------------------------------

void BeeGunBeeBullet::Fire(const Vector3& aimDes, const Shared<List<Handle<RovivuBase>>>& onsight) {
    constexpr double kOfAllPellets = 2;
    onsightRovivu = onsight;
    object().setParent(gun->spawnPool->object());
    startTime = TimeScaleManager::ScaledTime();
    targetZbPart = nullptr;
    bulletDes = cacheDes = aimDes;
    StartShot();
    damage = gun->damage * gun->DamageRate * gun->gunConfig->bulletCount * kOfAllPellets;
    isFire = true;
    trail->setActive(true);
    ShowAll(eyeFlares, false);
    ShowFlight(true);
    UpdateSound();
    FollowTimeScale();
}

void BeeGunBeeBullet::StartShot() {
    SceneObject& self = object();
    currentTargetPoint = self.position() + (self.forward() + self.up()).normalized() * firstPhaseDistance;
    beeSpeed = beeIdleSpeed;
    SelectTarget();
    self.lookAt(bulletDes);
    bullet->setLocalPosition({});
}

/// Only in flight does it feel anything.
void BeeGunBeeBullet::ShowFlight(bool shown) {
    ShowAll(flares, shown);
    childCollider->object().setActive(shown);
    childColliderRada->object().setActive(shown);
    if (const auto streak = bullet->component<TrailRenderer>()) streak->emits = shown;
    for (const Handle<ParticleSystem>& effect : trailFxs) shown ? effect->play() : effect->stop();
    const bool isHeard = shown && IsSoundEffectOn();
    for (const auto& source : {audioSrc1, audioSrc2}) {
        source->loops = true;
        isHeard ? source->play() : source->stop();
    }
}

// --- Its target -------------------------------------------------------------------------------------------

void BeeGunBeeBullet::SelectTarget() {
    Handle<RovivuBase> zombie = onsightRovivu->empty() ? FindAhead() : onsightRovivu->first();
    SetTargetDes(zombie ? zombie : FindAnywhere());
}

Handle<RovivuBase> BeeGunBeeBullet::FindAhead() const {
    constexpr float kAhead = 30;
    return QSystem::instance()->RovivuPool()->GetFarestRovivu(gun->object().position(), kAhead);
}

Handle<RovivuBase> BeeGunBeeBullet::FindAnywhere() const {
    constexpr float kAllRound = 360, kPatience = 5;
    const Handle<RovivuPoolManager> pool = QSystem::instance()->RovivuPool();
    const Handle<RovivuBase> seen = pool->GetFarestRovivu(object().position(), kAllRound);
    return seen || nullTimer <= kPatience ? seen : pool->FindRovivuNearThisPos(object().position(), nullptr);
}

void BeeGunBeeBullet::SetTargetDes(const Handle<RovivuBase>& zombie) {
    if (!zombie || zombie->GetLivingState() != RovivuLivingState::ROVIVU_LIVING) return;
    targetZb = zombie;
    Handle<RovivuPartDetectOnHit> special = zombie->GetGunHitInfo(*gun);
    if (zombie->weakpoints && zombie->weakpoints->HasWeakPoint() && zombie->weakpoints->GetWeakHitPart())
        special = zombie->weakpoints->GetWeakHitPart();
    targetZbPart = special ? special : zombie->headPart;
    zombie->OnDead = [self = Handle<BeeGunBeeBullet>(this), zombie] {
        if (self && self->IsFlying() && self->gun && self->targetZb == zombie) self->SelectTarget();
    };
    if (targetZbPart) cacheDes = targetZbPart->object().position();
    bulletDes = cacheDes;
    const bool hasOwn = special && special->fastCollider;
    OnAimTargetHandler(zombie, hasOwn ? special->fastCollider : RovivuUtils::GetAimCollider(zombie));
}

void BeeGunBeeBullet::SetTargetDes(const Handle<SceneObject>& thrown) {
    targetZb = nullptr;
    targetZbPart = nullptr;
    bulletDesTrans = thrown;
    if (thrown) bulletDes = cacheDes = thrown->position();
}

void BeeGunBeeBullet::UpdateFindTarget() {
    const float delta = TimeScaleManager::ScaleDeltaTime();
    if (bulletDesTrans && !bulletDesTrans->isActive()) bulletDesTrans = nullptr;  // it was broken
    if (HasTarget()) {
        beeSpeed *= 1 + accelerate * accelerate * accelerate * delta;
        bulletDesTrans ? SetTargetDes(bulletDesTrans) : SetTargetDes(targetZb);
    } else if (const Handle<RovivuBase> ahead = FindAhead()) {
        SetTargetDes(ahead);
    } else {
        targetZb = FindAnywhere();
    }
    if (std::exchange(oldTarget, targetZb) != targetZb) beeSpeed = beeIdleSpeed;
    nullTimer = targetZb ? 0 : nullTimer + delta;
}

// --- Flight -----------------------------------------------------------------------------------------------

void BeeGunBeeBullet::frame() {
    constexpr float kLongestFlight = 10;
    if (!IsFlying() || !gun) return;
    if (clock().timeScale() != lastTimeScale) FollowTimeScale();
    if (TimeScaleManager::ScaleDeltaTime() <= 0) return;  // it moves by frames, and would fly on in a pause
    if (distance(object().position(), bulletDes) < hitTargetDistance) return DoDmg();
    UpdateFindTarget();
    if (!HasTarget() && TimeScaleManager::ScaledTime() - startTime > kLongestFlight) return DoDmg();
    Move();
    UpdateSound();
}

void BeeGunBeeBullet::Move() {
    constexpr float kSkyUp = 20, kSkyAhead = 100, kSkyAside = 50;
    constexpr float kLooksUp = 10, kBelowCeiling = 0.5f;
    SceneObject& self = object();
    const Handle<Camera> camera = gun->playerController->mainCamera;
    const SceneObject& eye = camera ? camera->object() : gun->object();
    const int identity = int(id());
    const float far = distance(eye.position(), self.position());
    if (!HasTarget()) {
        const Vector3 aside =
            scaled(Random(std::uint64_t(identity)).insideUnitSphere(), eye.right() * kSkyAside);
        bulletDes = eye.position() + eye.up() * kSkyUp + eye.forward() * kSkyAhead + aside;
    }
    // On the hunt it wobbles five times as fast and twice as wide.
    const Vector3 wobble = HasTarget() ? QUtil::RandomPosition(identity, 5, 0.01f * far)
                                       : QUtil::RandomPosition(identity, 1, 0.005f * far);
    currentTargetPoint = moveTowards(currentTargetPoint, bulletDes, beeSpeed) + wobble;
    Vector3 newPosition = moveTowards(self.position(), currentTargetPoint, beeSpeed);
    self.lookAt(newPosition);
    if (const auto ceiling = physics().ray(newPosition, self.up(), kLooksUp, maskOf({kLayerGround})))
        newPosition.y = std::min(newPosition.y, ceiling->point.y - kBelowCeiling);
    self.setPosition(newPosition);
}

void BeeGunBeeBullet::UpdateSound() {
    const float far = clamp01(distance(gun->object().position(), object().position()) / MaxSoundFarDistance);
    audioSrc1->setVolume(1 - far);
    audioSrc2->setVolume(far);
}

void BeeGunBeeBullet::FollowTimeScale() {
    lastTimeScale = clock().timeScale();
    for (const auto& source : {audioSrc1, audioSrc2}) source->setPitch(lastTimeScale);
}

// --- Its end ----------------------------------------------------------------------------------------------

void BeeGunBeeBullet::OnRadarContact(Collider& other) {
    constexpr float kStingsFrom = 3;
    const auto thrown = other.object().componentUpwards<OBThrowByRovivu>();
    if (!thrown || !IsFlying()) return;
    SetTargetDes(thrown->obThrow);
    OnAimTargetHandler(nullptr, thrown->GetThrowCollider());
    accelerate = beeAccelerationSpeed * 2;
    if (distance(bullet->position(), thrown->object().position()) > kStingsFrom) return;
    Break(*thrown, other);
    OnHit();
}

void BeeGunBeeBullet::OnBodyContact(Collider& other) {
    if (!IsFlying() || !gun) return;
    const auto thrown = other.object().componentUpwards<OBThrowByRovivu>();
    DoDmg();
    if (!thrown) return;
    Break(*thrown, other);
    OnHit();
}

void BeeGunBeeBullet::Break(OBThrowByRovivu& thrown, const Collider& touched) {
    thrown.Behit(touched.closestPoint(object().position()), damage, DamageType::Normal, nullptr, false);
    OnAimTargetHandler(nullptr, nullptr);
}

void BeeGunBeeBullet::DoDmg() {
    if (const Shared<CameraController> view = gun->CameraController) {
        view->StopShaking();
        view->StartShakeCameraV2({shakeAmplitudePosition, shakeAmplitudeRotation, shakeFrequency,
                                  shakeDuration, loop, shakeAmplitudeCurve});
    }
    OnHit();
    DoDamage();
}

void BeeGunBeeBullet::OnHit() {
    constexpr float kLowest = 0.75f, kHighest = 1.25f;
    hasDoDmg = true;
    audioExplosion->setClip(sharedRandom().pick(epxlosionClips));
    audioExplosion->setPitch(sharedRandom().range(kLowest, kHighest));
    if (IsSoundEffectOn()) audioExplosion->play();
    OnHitTargetHandler(bullet->position());
    DeSpawn();
    mesh->setActive(false);
    ShowFlight(false);
}

void BeeGunBeeBullet::DoDamage() {
    const Vector3 centre = object().position();
    for (const Handle<RovivuBase>& zombie : QSystem::instance()->RovivuPool()->GetLivingRovivu()) {
        const Vector3 place = zombie->object().position();
        if (zombie->isDead() || distance(place, centre) > aoeOfExplosion) continue;
        BulletDamage hit;
        hit.player = gun->playerController;
        hit.damage = damage;
        hit.beHitPart = RovivuPart::Head;
        hit.pointHit = place;
        hit.dir = place - playerPos;
        hit.damageType = DamageType::Critical;
        hit.lastDamDealer = gun;
        zombie->BeHit(hit);
        ControlResult::hitBulletCount() += std::exchange(pelletsMissed, 0);
        GuiManager::ShowDamage(damage, DamageType::CritHeadshot, place, false, false, zombie,
                               hit.player->IsMain());
    }
}

void BeeGunBeeBullet::DeSpawn() {
    log::info("bee despawn");
    ClearTrailOf(*bullet);
    start(ReturnToPool());
}

Routine BeeGunBeeBullet::ReturnToPool() {
    co_await seconds(delayDespawn);
    audioExplosion->stop();
    if (gun) gun->Despawn(object(), true);
}

void BeeGunShotgunBullet::ClearTrail() {
    if (trail) trail->clear();
}

DESCRIBE(BeeGunBeeBullet, Component) {
    FIELDS(anim, bullet, trail, mesh, flares, eyeFlares, trailFxs, childCollider, childColliderRada,
           audioSrc1, audioSrc2, audioExplosion, epxlosionClips);
    FIELDS(beeIdleSpeed, beeAccelerationSpeed, aoeOfExplosion, delayDespawn, hitTargetDistance,
           firstPhaseDistance, shakeAmplitudeCurve, shakeAmplitudePosition, shakeAmplitudeRotation,
           shakeFrequency, shakeDuration, loop);
}
DESCRIBE(BeeGunShotgunBullet, Component) {
    FIELDS(trail);
}

}  // namespace QProject
