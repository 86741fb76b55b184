/*
 * Carries a walker through one life and ties its borrowed explorer to it. `Init` clears what the
 * last life left, then `PrepareStep` advances the initialisation by one step per call and lets a
 * kind's own step follow only once that is complete and the action has started. `Dead` switches
 * the explorer off but keeps hold of it, and `Despawn` gives it back. The overrides wrap their
 * `RovivuBase` counterparts, so what stands before or after those calls matters.
 */
#include "zombies/walker/RovivuWalkingBase.h"

#include "battle/Gameplay.h"
#include "battle/effects/ParticleEffects.h"
#include "battle/player/PlayerController.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "engine/navigation/NavAgent.h"
#include "engine/object/Describe.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/pool/Pool.h"
#include "skills/EffectPoolManager.h"
#include "zombies/body/RovivuModelData.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/effects/RovivuEffect.h"

namespace QProject {

// --- A new life -------------------------------------------------------------------------------------------

void RovivuWalkingBase::created() {
    rigidbody();
    FindBoxCollider();
    ListDetectExplosion();
}

void RovivuWalkingBase::Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) {
    // An explorer still held from an earlier life goes back first, which also clears `navAgent`
    // and `isNavMoving`; the new life starts without any of them.
    ReturnExplorer();
    RovivuBase::Init(zombieid, biasHealth, egg, wave);
    if (!bipTransform) bipTransform = object().find("Bip001");
    FindBoxCollider();
    // The call fills `_rigidbody`, so the field can be used directly after it.
    if (rigidbody()) _rigidbody->usesGravity = false;
    curWayPoint = nullptr;
    stopDelay = kNoStopTimer;
    fallDownPos = CurTargetPos = {};
    curTargetPosRadius = 0;
    justjumped = prepareJump = startJump = stopPhysicsWhenBeingSlow = isFear = false;
    isPreparingForStandingUp = stopbyobstacle = isAnimPause = _isThrowUp = rushAttack = false;
    // Nothing has been measured yet, so the target counts as out of reach.
    curDistanceToTarget = std::numeric_limits<float>::max();
}

void RovivuWalkingBase::UpdateInit() {
    // Kept from before the base call, which may move `initRovivuState` on; the tests below must
    // see the step that was just run.
    const InitState step = initRovivuState;
    RovivuBase::UpdateInit();
    if (step == InitState::INIT_STEP_SUB_1) moveSpeed = 1;
    if (step == InitState::INIT_STEP_SUB_2) CacheStateManager();
    if (step == InitState::INIT_STEP_SUB_3) RovivuModelData::ActivateModel(ModelStatus::Full, this);
    EndOwnInitStep(step);
}

bool RovivuWalkingBase::IsActing() const {
    return livingState != RovivuLivingState::ROVIVU_DESPAWNED &&
           livingState != RovivuLivingState::ROVIVU_INIT_PENDING && IsInitialized() && isStartedAction;
}

bool RovivuWalkingBase::PrepareStep() {
    // A waiting start is run first, and the same call then goes on with the checks below. The call
    // that finishes the initialisation still returns false, so the kind's own step begins with the
    // next one at the earliest.
    if (willStartAction) StartAction(rovivuID, rovivuAppType, rovivuStartPos, index, rovivuRotateY);
    if (livingState == RovivuLivingState::ROVIVU_DESPAWNED ||
        livingState == RovivuLivingState::ROVIVU_INIT_PENDING) {
        return false;
    }
    if (IsInitialized()) return isStartedAction;
    UpdateInit();
    return false;
}

// --- Its end ----------------------------------------------------------------------------------------------

void RovivuWalkingBase::Dead(RovivuPart part, AnimSkill skill, AnimStrength strength) {
    // A second death changes nothing, neither the explorer nor the base's handling.
    if (isDeadAlready) return;
    if (explorer) explorer->setActive(false);
    RovivuBase::Dead(part, skill, strength);
}

void RovivuWalkingBase::Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) {
    if (isDeadAlready) return;
    if (explorer) explorer->setActive(false);
    RovivuBase::Dead(part, skill, strength, skillType);
}

void RovivuWalkingBase::HandleDead() {
    // The causes are tested in order and the first one wins: with both `isDeadImmediate` and
    // `deadByToxic` set, it bursts without a poison cloud and ends in `Despawn(false)`. Ice leaves
    // at once, without the sound below.
    if (isDeadByIceExplosion) return Despawn(false);
    if (isDeadImmediate) {
        RovivuEffect::PlayEffectExplosionRovivu(posEffexplore, LastShotPlayer);
    } else if (deadByToxic) {
        if (const Handle<SceneObject> cloud = EffectPoolManager::SpawnEff(PoisonExplosionPath())) {
            cloud->setPosition(object().position());
        }
    } else if (!deadbyexplosion) {
        // Any other death stays undespawned here.
        return;
    } else if (const Handle<ParticleEffects> effects = ParticleEffects::instance()) {
        // Without a `ParticleEffects` instance only the particles are missing; the sound and the
        // despawn still follow.
        ParticleEffects::EmitAt(effects->EffRovivuExplosion(),
                                (bodyPart ? bodyPart->object() : object()).position());
    }
    SoundManager::RovivuExplosivePart(partDead);
    Despawn(!isDeadImmediate);
}

void RovivuWalkingBase::Despawn(bool force) {
    // Obstacle and explorer are let go before the base despawns the body.
    LeaveObstacle();
    ReturnExplorer();
    startJump = false;
    RovivuBase::Despawn(force);
}

void RovivuWalkingBase::destroyed() {
    ReturnExplorer();
}

void RovivuWalkingBase::ReturnExplorer() {
    // Repeated calls are harmless, as the explorer is null after the first. Without a `QSystem` or
    // its pool it is not given back, but it is still moved to the hidden place and forgotten.
    // `navAgent` belongs to the explorer, so the two must be cleared together.
    const Handle<QSystem> system = explorer ? QSystem::instance() : nullptr;
    if (system && system->explorerPool) system->explorerPool->giveBack(explorer);
    if (explorer) explorer->setPosition(Gameplay::ROVIVU_HIDDEN_PLACE);
    explorer = nullptr;
    navAgent = nullptr;
    isNavMoving = false;
}

Routine RovivuWalkingBase::CreateGift(Handle<PlayerController> /*player*/) {
    co_return;
}

// --- Its body ---------------------------------------------------------------------------------------------

Handle<Body> RovivuWalkingBase::rigidbody() {
    // Looked up on first use and kept; while none is found, each call searches again and returns
    // null.
    if (!_rigidbody) _rigidbody = object().component<Body>();
    return _rigidbody;
}

void RovivuWalkingBase::FindBoxCollider() {
    if (!boxCollider) boxCollider = object().component<BoxCollider>();
}

void RovivuWalkingBase::TriggerBoxCollider(bool isOn) {
    FindBoxCollider();
    if (boxCollider) boxCollider->setTrigger(isOn);
}

void RovivuWalkingBase::SetBoxSize(const Vector3& size) {
    if (boxCollider && boxCollider->size() != size) boxCollider->setSize(size);
}

Vector3 RovivuWalkingBase::FeetPosition() const {
    // Falls back to the object's own position when the skeleton has no such bone.
    const Handle<SceneObject> feet = object().find(kFeet);
    return feet ? feet->position() : object().position();
}

DESCRIBE(RovivuWalkingBase, RovivuBase) {
    FIELDS(fallDownHeight);
    OPERATIONS(ResetAfterPushing);
}

}  // namespace QProject
