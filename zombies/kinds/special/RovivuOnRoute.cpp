/*
 * Moves zombies along a fixed route of the scene and settles how they die. A frame first deals
 * with a pending start and the stepwise preparation, then runs the base class, hands the state
 * manager's current state to Act and updates the animation last. The place of the body follows
 * from routeFactor, which Travel advances. The second class adds obstacles and the fall: a new
 * obstacle, the fall and the despawn all go through LeaveObstacle, which takes the zombie off the
 * old obstacle's stuck list.
 */
#include "zombies/kinds/special/RovivuOnRoute.h"

#include "battle/effects/ParticleEffects.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/objects/ObjTube.h"
#include "battle/scene/objects/ObjWindow.h"
#include "battle/scene/objects/ObstacleBase.h"
#include "battle/scene/routes/QRoute.h"
#include "battle/weapons/GunController.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/TimeScaleManager.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "skills/EffectPoolManager.h"
#include "zombies/animation/tables/AnimationManager.h"
#include "zombies/body/RagdollEffect.h"
#include "zombies/body/RovivuModelData.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/effects/RovivuEffect.h"
#include "zombies/effects/RovivuSbApEffControl.h"

namespace QProject {

// --- All who follow a route -------------------------------------------------------------------------------

void RovivuOnRoute::frame() {
    if (willStartAction) StartAction(rovivuID, rovivuAppType, rovivuStartPos, index, rovivuRotateY);
    if (livingState == RovivuLivingState::ROVIVU_DESPAWNED ||
        livingState == RovivuLivingState::ROVIVU_INIT_PENDING) {
        return;
    }
    if (!IsInitialized()) return UpdateInit();
    if (!isStartedAction) return;
    RovivuBase::frame();
    // isDespawned is asked again before Act and before the animation, since the base's frame or
    // Act may have despawned the zombie by then. Without a valid route Act is skipped, yet the
    // animation goes on.
    if (!isDespawned && route && route->isValid()) Act(_stateManager->currentState);
    if (!isDespawned) animManager->Update();
}

void RovivuOnRoute::UpdateInit() {
    // Read before the base runs, so that the work below and EndOwnInitStep belong to the step this
    // call began with, even if the base moves initRovivuState on.
    const InitState step = initRovivuState;
    RovivuBase::UpdateInit();
    if (step == InitState::INIT_STEP_SUB_1) {
        targetReached = isAnimPause = false;
        routeFactor = 0;
        myRagdollState = RagdollState::All;
        BeginLife();
    }
    if (step == InitState::INIT_STEP_SUB_2) CacheStateManager();
    if (step == InitState::INIT_STEP_SUB_3) RovivuModelData::ActivateModel(ModelStatus::Full, this);
    EndOwnInitStep(step);
}

bool RovivuOnRoute::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                                float rovivuRotate) {
    // When the base refuses, willStartAction keeps its value, so frame tries again with the stored
    // arguments as long as it is set.
    if (!RovivuBase::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate)) return false;
    willStartAction = false;
    livingState = RovivuLivingState::ROVIVU_LIVING;
    if (!route || !route->isValid()) {
        // It would hold its wave for ever, out of everybody's reach.
        log::error("This scene has no route for " + object().name(), this);
        DeadImmediately();
        return true;
    }
    // Adds no way and only puts the body where routeFactor points, so that SetOff finds it
    // standing on the route.
    Travel(0);
    SetOff();
    Move();
    SetMoveSpeed(originalSpeed);
    return true;
}

void RovivuOnRoute::Travel(float times) {
    const float length = route->GetLength();
    const float way = times * TimeScaleManager::ScaleDeltaTime() * moveSpeed;
    // At speed 2, a frame of 0.05 s and a length of 20, Travel(1) covers 0.1 and adds 0.005;
    // Travel(-1) takes as much away, and the clamp stops it at either end. A length of 0 can't be
    // divided by, so there the bare times is added and Travel(1) is at the end at once.
    routeFactor = clamp01(routeFactor + (length > 0 ? way / length : times));
    object().place(route->GetPositionOnRoute(routeFactor), route->GetOrientationOnRoute(routeFactor));
}

bool RovivuOnRoute::MayAttack() {
    return !_stateManager->IsLock() && IsReadyForAttack() && IsSafeToChangeState();
}

void RovivuOnRoute::AttackTarget(RovivuModel sound) {
    if (targetPlayer) Attack(targetPlayer->gameObject(), sound);
}

void RovivuOnRoute::OnPlayerReached() {
    if (MayAttack()) AttackTarget();
}

std::optional<Vector3> RovivuOnRoute::ShotgunPush(const Handle<PlayerController>& shooter,
                                                  const Vector3& dir) const {
    constexpr float kInSlowMotion = 0.01f;
    // A missing shooter, gun or gunConfig ends as a null record here, and so as no push.
    const UpgradeWeaponRecord* const gun = shooter && shooter->gun ? shooter->gun->gunConfig.get() : nullptr;
    if (!gun || !FallsAt(RagdollState::DeadByShortGun) || GunType(gun->gunType) != GunType::ShotGun ||
        distance(shooter->object().position(), object().position()) > float(gun->ragdollDistance)) {
        return {};
    }
    // The direction is brought to length 1, so only ragdollForce sets the strength. While
    // beingSlow holds, a force of 5000 acts as 50.
    return dir.normalized() * (gun->ragdollForce * (beingSlow ? kInSlowMotion : 1));
}

void RovivuOnRoute::PreparePush(const Vector3& force, const Vector3& point) {
    myRagdollEff = Shared<RagdollEffect>::make();
    myRagdollEff->SetForceEffect(force, point);
}

void RovivuOnRoute::DieOfHits(const Vector3& pointHit, const Vector3& dir, ShowHPType showHpType,
                              List<RovivuPart>& beHitPart, float leverage) {
    constexpr float kPlainPush = 6000, kSlowedPush = 600, kInSpecialState = 0.01f;
    if (rovivuSbApEffControl) rovivuSbApEffControl->DeActiveEffect();
    const Handle<GunController> gun = LastShotPlayer ? LastShotPlayer->gun : nullptr;
    const Vector3 ahead = dir.normalized();
    // The first case that fits decides: special state, then shotgun, then plain push. Without a
    // LastShotPlayer the first two fall away and only the plain push can be left.
    if (FallsAt(RagdollState::DeadSpecialState) && isSpecicalState() && gun && gun->gunConfig) {
        PreparePush(ahead * (gun->gunConfig->ragdollForce * kInSpecialState), pointHit);
    } else if (const std::optional<Vector3> blast = ShotgunPush(LastShotPlayer, dir)) {
        PreparePush(*blast, pointHit);
    } else if (FallsAt(RagdollState::DeadNormally)) {
        // The push acts before the hit, against the shot's direction: a hit at z = 10 from a shot
        // along +z, with a leverage of 2, is pushed at z = 8.
        PreparePush(ahead * (beingSlow ? kSlowedPush : kPlainPush), pointHit - ahead * leverage);
    }
    if (showHpType == ShowHPType::Total && !isDeadAlready) AddFinalBehit();
    // The last part has to be read before the list is cleared. Dead comes at the very end, when
    // the push is already prepared.
    const RovivuPart last = beHitPart.empty() ? RovivuPart::None : beHitPart.last();
    beHitPart.clear();
    Dead(last, AnimSkill::None, AnimStrength::Normal);
}

DESCRIBE(RovivuOnRoute, RovivuBase) {}

// --- The crawler and the bat ------------------------------------------------------------------------------

void RovivuRouteRaider::PickTarget() {
    if (!FindTargetPlayer()) targetPlayer = QSystem::instance()->state.player;
}

/// They never go for the pylon.
bool RovivuRouteRaider::FindBeacon() {
    // In a Pylon mission the base's search is skipped, and the answer is merely whether there is a
    // player.
    const SystemState& game = QSystem::instance()->state;
    return game.SubMissionType == SubMissionType::Pylon ? bool(game.player) : RovivuBase::FindBeacon();
}

void RovivuRouteRaider::CallOnMissPartChange() {
    RovivuBase::CallOnMissPartChange();
    if (_stateManager) _stateManager->SetMoveSpeed(moveSpeed);
}

void RovivuRouteRaider::triggerEntered(Collider& other) {
    constexpr float kTubeDelay = 0.5f;  // seconds
    if (livingState != RovivuLivingState::ROVIVU_LIVING || !isStartedAction) return;
    const SceneObject& thing = other.object();
    if (thing.tag() == "fence") {
        const Handle<ObstacleBase> fence = thing.component<ObstacleBase>();
        const Handle<SceneObject> eye = Onlooker();
        // A fence counts only while it hides the zombie from the onlooker; with no onlooker it is
        // passed by.
        if (fence && eye && isBehindWall(eye->position())) AttackObstacle(fence);
    } else if (thing.tag() == "window") {
        if (const Handle<ObjWindow> window = thing.component<ObjWindow>()) return window->Broken(object());
        if (const Handle<ObjTube> tube = thing.component<ObjTube>()) tube->Broken(object(), kTubeDelay);
    }
}

void RovivuRouteRaider::AttackObstacle(const Handle<ObstacleBase>& obstacle) {
    if (obstacle->State == ObstacleState::Down) return;
    // Leaves the former obstacle first, so that the zombie doesn't stay on the stuck list of one
    // it no longer attacks.
    LeaveObstacle();
    curObs = obstacle;
    obstacle->AddToStuckList(this);
    AttackTarget();
}

bool RovivuRouteRaider::IsHeldByObstacle() const {
    return curObs && curObs->State != ObstacleState::Down;
}

bool RovivuRouteRaider::ForgetObstacle() {
    if (!_stateManager || isDeadAlready) return false;
    // During an attack the obstacle is kept, as the blows may still be meant for it. The locks are
    // released in either case.
    if (_stateManager->currentState != RovivuState::Attack) curObs = nullptr;
    _stateManager->UnLockAll();
    return true;
}

void RovivuRouteRaider::LeaveObstacle() {
    if (curObs) curObs->RemoveFromStuckList(this);
    curObs = nullptr;
}

void RovivuRouteRaider::Fall() {
    // Fall runs in every frame of the death, so the exchange lets this block through once: off the
    // obstacle, then the ragdoll, unless poison or an explosion destroys the body anyway.
    if (!std::exchange(hasFallen_, true)) {
        LeaveObstacle();
        if (!deadByToxic && !deadbyexplosion) ApplyRagdoll(GetRagDollBoneType(), true);
        _stateManager->prevState = RovivuState::Dead;
    }
    // Tested anew each frame until Despawn sets hasLeft_. A plain death stops here and leaves the
    // body lying; death by ice goes on to despawn, but without the burst.
    if (hasLeft_ || !(isDeadByIceExplosion || isDeadImmediate || deadByToxic || deadbyexplosion)) return;
    if (!isDeadByIceExplosion) Burst();
    Despawn(false);
}

void RovivuRouteRaider::Burst() {
    constexpr const char* kPoisonCloud = "Effects/Ef_PoisonExplosion_01";
    if (isDeadImmediate) {
        RovivuEffect::PlayEffectExplosionRovivu(posEffexplore, LastShotPlayer);
    } else if (deadByToxic) {
        if (const auto cloud = EffectPoolManager::SpawnEff(kPoisonCloud))
            cloud->setPosition(object().position());
    } else {
        // Given the test in Fall, only an explosion gets this far.
        deadbyexplosion = false;
        if (const Handle<ParticleEffects> effects = ParticleEffects::instance()) {
            ParticleEffects::EmitAt(effects->EffRovivuExplosion(),
                                    (bodyPart ? bodyPart->object() : object()).position());
        }
    }
    SoundManager::RovivuExplosivePart(partDead);
}

void RovivuRouteRaider::Despawn(bool force) {
    // Set before anything else, so that Fall won't burst and despawn the same body twice.
    hasLeft_ = true;
    LeaveObstacle();
    RovivuBase::Despawn(force);
}

DESCRIBE(RovivuRouteRaider, RovivuOnRoute) {}

}  // namespace QProject
