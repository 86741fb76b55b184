/*
 * Flies a bomb from its shot to a zombie or a thrown thing and explodes it there. Init resets it
 * at each launch, Fire picks a target and starts the flight, and frame then moves it until
 * hasDoDmg is set. In each step UpdateFindTarget refreshes the aim in bulletDes and StepOn moves
 * the body towards it; with nothing to chase, Hover sets stray aims instead. Arrival, contact or a
 * long hover leads to OnHitTarget, which shows the explosion and starts the timer that hides the
 * object. Init has to come before Fire, because it supplies the gun and clears the flags.
 */
#include "battle/drones/UAVExplosion.h"

#include <algorithm>

#include "battle/drones/UAVFireScout.h"
#include "battle/player/CameraController.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "core/components/Forwarders.h"
#include "core/sound/SoundState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/animation/Animator.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/physics/Physics.h"
#include "engine/sound/SoundSource.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuDamage.h"
#include "zombies/RovivuUtils.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/body/WeakPoints.h"
#include "zombies/pool/RovivuPoolManager.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

// --- Launch and shot --------------------------------------------------------------------------------------

void UAVExplosion::Init(const Handle<GunController>& owner) {
    gun = owner;
    bulletDesTrans = nullptr;
    isStarted = isFire = hasDoDmg = stop = false;
    nullTimer = moveMaxY = 0;
    // A relaunch may come while HideLater still waits; without this stop the old timer would
    // switch the object off in mid-flight.
    hiding.stop();
    if (anim) anim->rebind();
    trail->setActive(false);
    bullet->setLocalPosition({});
    childCollider->TriggerEnter = [this](Collider& other) { OnBodyContact(other); };
    childColliderRada->TriggerEnter = [this](Collider& other) { OnRadarContact(other); };
    if (!trailComp) trailComp = bullet->component<TrailRenderer>();
    if (trailComp) trailComp->clear();
    mesh->setActive(true);
    for (const Handle<SceneObject>& eye : eyeFlares) eye->setActive(true);
    playerPos = gun->object().position();
    // Restored at each launch, since OnRadarContact doubles it.
    accelerate = accelerationSpeed;
    lastTimeScale = TimeScaleManager::TimeScale();
    uavFireScout = object().component<UAVFireScout>();
    strays = Random(object().number());
}

void UAVExplosion::Fire(const Vector3& aimPoint, double strikeDamage, List<Handle<RovivuBase>> zombies) {
    onsightRovivu = std::move(zombies);
    startTime = TimeScaleManager::ScaledTime();
    targetZbPart = nullptr;
    // StartShot turns the body to this point if SelectTarget finds no zombie to replace it, so it
    // has to be set first. The same goes for the list above, whose first entry SelectTarget reads.
    bulletDes = cacheDes = aimPoint;
    StartShot();
    damage = strikeDamage;
    isFire = true;
    trail->setActive(true);
    for (const Handle<SceneObject>& eye : eyeFlares) eye->setActive(false);
    audioSrc1->setVolume(1);
    audioSrc2->setVolume(0);
    for (const Handle<SoundSource>& source : {audioSrc1, audioSrc2}) {
        source->loops = true;
        if (IsSoundEffectOn()) source->play();
    }
    // Comes after play(), because it sets the pitch of playing sources only: a shot at a time
    // scale of 0.5 then sounds at pitch 0.5 from the start.
    OnTimeScaleChange();
}

void UAVExplosion::StartShot() {
    const Vector3 rising = (object().forward() + object().up()).normalized();
    // Taken before lookAt turns the body, so it leads forward and up from the launch pose. At the
    // default distance of 0.2 the point lies about 0.14 ahead and 0.14 above.
    currentTargetPoint = object().position() + rising * firstPhaseDistance;
    curSpeed = idleSpeed;
    SelectTarget();
    isStarted = true;
    bulletBackTimeCount = 0;
    object().lookAt(bulletDes);
    bullet->setLocalPosition({});
    ResetTarget2(1);
}

void UAVExplosion::SetBeeState(BeeState state) {
    constexpr NameId kTriggers[] = {"Idle", "Shoot", "Reload", "TookDown"};
    // The state's number is the index, so the names must keep the enum's order. RaiseUp, number 4,
    // has no trigger and would read past the end of the four.
    if (anim && state != BeeState::RaiseUp) anim->setTrigger(kTriggers[int(state)]);
}

// --- Targets ----------------------------------------------------------------------------------------------

Handle<RovivuBase> UAVExplosion::FindInView() const {
    return QSystem::instance()->RovivuPool()->GetFarestRovivu(gun->object().position(), angleFindRovivu);
}

/// In the end also one behind a wall.
Handle<RovivuBase> UAVExplosion::FindAnywhere() const {
    constexpr float kPatience = 5;  // seconds
    const Handle<RovivuPoolManager> pool = QSystem::instance()->RovivuPool();
    const Handle<RovivuBase> seen = pool->GetFarestRovivu(object().position(), 360);
    // Up to 5 seconds in nullTimer an empty search stays empty; at 5.1 the pool's other search
    // gets its turn.
    return seen || nullTimer <= kPatience ? seen : pool->FindRovivuNearThisPos(object().position(), nullptr);
}

// Tries the first of the list given to Fire, then the gun's view, then the surroundings of the
// body. If all fail, SetTargetDes returns at once and the aim stays where it was.
void UAVExplosion::SelectTarget() {
    targetZb = onsightRovivu.empty() ? FindInView() : onsightRovivu.first();
    if (!targetZb) targetZb = FindAnywhere();
    SetTargetDes(targetZb);
}

// Runs again in each frame while a zombie is chased, so that the aim follows the moving part. A
// null zombie, or one no longer living, leaves the last aim as it is. The head is the default
// part, and a weak point takes its place where there is one; without either, cacheDes keeps the
// old point.
void UAVExplosion::SetTargetDes(const Handle<RovivuBase>& zombie) {
    if (!zombie || zombie->GetLivingState() != RovivuLivingState::ROVIVU_LIVING) return;
    targetZb = zombie;
    targetZbPart = zombie->headPart;
    const Shared<WeakPoints>& weak = zombie->weakpoints;
    if (weak && weak->HasWeakPoint() && weak->GetWeakHitPart()) targetZbPart = weak->GetWeakHitPart();
    // The handle and isStarted are checked only when the zombie dies, because the bomb may be gone
    // or have exploded by then.
    zombie->OnDead = [uav = Handle<UAVExplosion>(this)] {
        if (uav && uav->isStarted) uav->OnTargetDead();
    };
    if (targetZbPart) cacheDes = targetZbPart->object().position();
    bulletDes = cacheDes;
    if (OnAimTargetHandler) OnAimTargetHandler(zombie, RovivuUtils::GetAimCollider(zombie));
}

// Drops the zombie, so that UpdateFindTarget follows the thrown thing through bulletDesTrans from
// now on.
void UAVExplosion::SetTargetDes(const Handle<SceneObject>& thrown) {
    targetZbPart = nullptr;
    targetZb = nullptr;
    bulletDesTrans = thrown;
    bulletDes = cacheDes = thrown->position();
}

// Reached through the zombie's OnDead. With the defaults tmpSpeed becomes 5 * 0.5 = 2.5, and the
// path is bent only if there is another target.
void UAVExplosion::OnTargetDead() {
    tmpSpeed = startBulletSpeed * targetDeadReduceSpeedRate;
    SelectTarget();
    if (!targetZb) return;
    ResetTarget2(1);
    AppendMoveToTarget();
}

// The handle alone is not enough: a thrown thing that has been switched off no longer counts.
bool UAVExplosion::ChasesThrown() const {
    return bulletDesTrans && bulletDesTrans->isActive();
}

void UAVExplosion::UpdateFindTarget(float delta) {
    if (!targetZb && !targetZbPart && !bulletDesTrans) {
        if (const Handle<RovivuBase> ahead = FindInView()) {
            SetTargetDes(ahead);
            ResetTarget2(0.8f);
        } else {
            targetZb = FindAnywhere();
        }
    } else {
        // The growth compounds frame by frame and goes with the cube of accelerate: at 2 and a
        // delta of 0.02 the way grows by 8 * 0.02 = 16 percent in one frame. Doubling accelerate
        // makes the growth eight times as strong.
        curSpeed *= 1 + accelerate * accelerate * accelerate * delta;
        ChasesThrown() ? SetTargetDes(bulletDesTrans) : SetTargetDes(targetZb);
    }
    // The exchange stores the present target and hands back the last frame's, so a change is
    // noticed once, and the speed gained on the old target is given up.
    if (std::exchange(oldTarget, targetZb) != targetZb) curSpeed = idleSpeed;
    nullTimer = targetZb ? 0 : nullTimer + delta;
}

// --- Flight -----------------------------------------------------------------------------------------------

void UAVExplosion::frame() {
    if (!gun) return;
    const SystemState& state = QSystem::instance()->state;
    if (state.endBattle || state.isGameEnded) return Despawn();
    // Its steps count by the frame, so a pause has to stop them.
    if (isFire && isStarted && !hasDoDmg && TimeScaleManager::TimeScale() > 0) UpdateFlight();
    if (lastTimeScale != TimeScaleManager::TimeScale()) OnTimeScaleChange();
}

void UAVExplosion::UpdateFlight() {
    constexpr float kArrived = 0.2f, kOnTheSpot = 0.05f;
    if (distance(object().position(), bulletDes) <= kArrived) {
        // Arrival means an explosion only in a chase. While it hovers, the point is just a stray
        // one, and the next is drawn within rangeRotation of stopPoint.
        if (!stop) return DoDmg();
        bulletDes = stopPoint + strays.insideUnitSphere() * rangeRotation;
    }
    UpdateFindTarget(TimeScaleManager::ScaleDeltaTime());
    if (targetZb || targetZbPart || ChasesThrown()) {
        stop = false;
        StepOn(5, 0.01f);
    } else {
        Hover();
    }
    UpdateSound();
    // It circles only where it waits: on its target it is about to explode.
    if (!stop || distance(object().position(), bulletDes) > kOnTheSpot) return;
    bulletDes = object().position() + strays.onUnitSphere() * rangeRotation;
    bulletDes.x += strays.range(-1.0f, 1.0f);
    bulletDes.z += strays.range(-2.0f, 2.0f);
}

void UAVExplosion::Hover() {
    constexpr float kLongest = 3.5f;  // seconds from the shot
    // Only the first frame of a hover fixes its middle; later ones find stop already set.
    // UpdateFlight clears it when a target turns up.
    if (!std::exchange(stop, true)) {
        stopPoint = object().position();
        bulletDes = stopPoint + strays.insideUnitSphere() * rangeRotation;
    }
    StepOn(1, 0.005f);
    // Counted from the shot, not from the hover: one that begins to hover 4 seconds after Fire
    // explodes in that very frame.
    if (TimeScaleManager::ScaledTime() > startTime + kLongest) DoDmg();
}

/// The wobble grows with the distance from the viewer, so that it always looks the same.
void UAVExplosion::StepOn(float wobbleFrequency, float wobbleByDistance) {
    constexpr float kCeilingSeenFrom = 10, kBelowCeiling = 0.5f;
    const Vector3 place = object().position();
    const float away = distance(gun->playerController->mainCamera->object().position(), place);
    // The leading point goes towards the aim by at most curSpeed, with the wobble added, and the
    // body then follows it by at most curSpeed. With 0.01 for wobbleByDistance and the camera 20
    // units away, the last argument is 0.2.
    currentTargetPoint =
        moveTowards(currentTargetPoint, bulletDes, curSpeed) +
        QUtil::RandomPosition(int(object().number()), wobbleFrequency, wobbleByDistance * away);
    Vector3 newPosition = moveTowards(place, currentTargetPoint, curSpeed);
    object().lookAt(newPosition);
    // Keeps it half a unit under a ceiling: with one hit at height 4, a step to 3.8 is lowered to
    // 3.5. Without a hit within 10 units the height stays.
    if (const auto ceiling =
            physics().ray(newPosition, object().up(), kCeilingSeenFrom, maskOf({kLayerGround})))
        newPosition.y = std::min(newPosition.y, ceiling->point.y - kBelowCeiling);
    object().setPosition(newPosition);
}

void UAVExplosion::UpdateSound() {
    constexpr float MaxSoundFarDistance = 20;
    // The two volumes add up to 1: at 5 units from the gun the near sound has 0.75 and the far one
    // 0.25, and from 20 units on only the far one is left.
    const float far = clamp01(distance(gun->object().position(), object().position()) / MaxSoundFarDistance);
    audioSrc1->setVolume(1 - far);
    audioSrc2->setVolume(far);
}

void UAVExplosion::OnTimeScaleChange() {
    lastTimeScale = TimeScaleManager::TimeScale();
    for (const Handle<SoundSource>& source : {audioSrc1, audioSrc2, audioExplosion}) {
        if (source->isPlaying()) source->setPitch(GetPitchByTimeScale(lastTimeScale, 1));
    }
}

// --- Contacts ---------------------------------------------------------------------------------------------

void UAVExplosion::OnBodyContact(Collider& other) {
    constexpr int kPassedLayer = 24;
    if (other.object().layer() == kPassedLayer || hasDoDmg) return;
    // Deals with the zombies around; a thrown thing gets its own hit below, since DoDamage goes
    // through zombies only.
    DoDmg();
    const Handle<OBThrowByRovivu> thrown = other.object().componentUpwards<OBThrowByRovivu>();
    if (!thrown) return;
    if (OnAimTargetHandler) OnAimTargetHandler(nullptr, nullptr);
    Strike(*thrown, other);
}

void UAVExplosion::OnRadarContact(Collider& other) {
    constexpr float kBreaksWithin = 3;
    const Handle<SceneObject> parent = other.object().parent();
    const Handle<OBThrowByRovivu> thrown = parent ? parent->componentUpwards<OBThrowByRovivu>() : nullptr;
    if (!thrown || hasDoDmg) return;
    SetTargetDes(thrown->obThrow);
    if (OnAimTargetHandler) OnAimTargetHandler(nullptr, thrown->GetThrowCollider());
    accelerate = 2 * accelerationSpeed;
    // Within 3 units it is struck without waiting for the body's contact. This way leads to
    // OnHitTarget but not to DoDamage, so the blast hurts no zombies.
    if (distance(bullet->position(), thrown->object().position()) <= kBreaksWithin) Strike(*thrown, other);
}

void UAVExplosion::Strike(OBThrowByRovivu& thrown, const Collider& collider) {
    thrown.Behit(collider.closestPoint(object().position()), damage, DamageType::Normal, nullptr, false);
    OnHitTarget();
}

// --- Its end ----------------------------------------------------------------------------------------------

void UAVExplosion::DoDmg() {
    // Arrival, contact and a long hover can each ask for the explosion, and only the first gets
    // it.
    if (hasDoDmg) return;
    if (const Shared<CameraController>& camera = gun->CameraController) {
        camera->StopShaking();
        camera->StartShakeCameraV2({shakeAmplitudePosition, shakeAmplitudeRotation, shakeFrequency,
                                    shakeDuration, loop, shakeAmplitudeCurve});
    }
    OnHitTarget();
    DoDamage();
}

void UAVExplosion::OnHitTarget() {
    if (!explosionClips.empty() && IsSoundEffectOn()) {
        audioExplosion->setClip(explosionClips[strays.below(explosionClips.size())]);
        audioExplosion->setPitch(strays.range(0.75f, 1.25f));
        audioExplosion->play();
    }
    explFx->play();
    // The object stays active for delayDespawn, which gives the sound and the effect time to play;
    // the mesh goes at once.
    Despawn();
    hasDoDmg = true;
    mesh->setActive(false);
    audioSrc1->stop();
    audioSrc2->stop();
}

void UAVExplosion::DoDamage() {
    isStarted = false;  // those that die now give it no new target
    for (const Handle<RovivuBase>& zombie : QSystem::instance()->RovivuPool()->GetLivingRovivu()) {
        const Vector3 place = zombie->object().position();
        // There is no falloff: with the default radius of 2.5, a zombie at 2.4 takes the full
        // damage and one at 2.6 none.
        if (zombie->isDead() || distance(place, object().position()) > aoeOfExplosion) continue;
        BulletDamage hit;
        hit.player = gun->playerController;
        hit.damage = damage;
        hit.beHitPart = RovivuPart::Head;
        hit.damageType = DamageType::Critical;
        hit.pointHit = place;
        hit.dir = (place - originPos).normalized();
        hit.lastDamDealer = gun;
        zombie->BeHit(hit);
        GuiManager::ShowDamage(damage, DamageType::UAVFireScout,
                               RovivuUtils::GetTranformOnRovivu(zombie)->position(), false, false, zombie,
                               hit.player->IsRelatingToMain());
    }
}

void UAVExplosion::Despawn() {
    if (uavFireScout) uavFireScout->setEnabled(false);
    if (trailComp) trailComp->clear();
    // After the battle's end frame calls this again and again; a timer begun anew each time would
    // never run out.
    if (!hiding.isRunning()) hiding = start(HideLater());
}

Routine UAVExplosion::HideLater() {
    co_await seconds(delayDespawn);
    audioExplosion->stop();
    object().setActive(false);
}

DESCRIBE(UAVExplosion, Component) {
    FIELDS(anim, bullet, trail, mesh, eyeFlares, childCollider, childColliderRada, aoeOfExplosion, idleSpeed,
           accelerationSpeed, rangeRotation, firstPhaseDistance, delayDespawn, audioSrc1, audioSrc2,
           audioExplosion, explosionClips, explFx);
    FIELDS(shakeAmplitudeCurve, shakeAmplitudePosition, shakeAmplitudeRotation, shakeFrequency, shakeDuration,
           loop);
    FIELDS(curveOffsetY, offsetYMul, startBulletSpeed, targetDeadReduceSpeedRate, attackDistance);
}

}  // namespace QProject
