/*
 * Moves a zombie in hops behind an agent that runs ahead of it. In OnToadReleaseAgent the body
 * sits while the agent heads for the goal; OnToadJump then stops the agent and brings the body to
 * it in an arc. For this the agent hangs beside the body in the scene and not below it, and has to
 * be taken back before the body is despawned. Bursts() splits the behaviour: one sort explodes on
 * reaching its target, the other halts its agent once within attack range.
 */
#include "zombies/kinds/humanoids/RovivuToadNew.h"

#include "battle/scene/objects/ObstacleBase.h"
#include "core/definitions/QAnimParam.h"
#include "core/definitions/QDefine.h"
#include "engine/animation/Animator.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/drawing/Texture.h"
#include "engine/navigation/NavAgent.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/physics/Collider.h"
#include "engine/routine/Timers.h"
#include "services/platform/AutoDetectCountry.h"
#include "zombies/animation/ZombieState.h"
#include "zombies/effects/AlwaysLookPlayer.h"
#include "zombies/walker/Burst.h"

namespace QProject {

// --- Life -------------------------------------------------------------------------------------------------

void RovivuToadNew::created() {
    RovivuNormalNew::created();
    Burst::Prepare(boomExplore);
}

void RovivuToadNew::Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) {
    constexpr float kAcceleration = 1010;  // it has only the moment between two hops
    if (!InitWalker(zombieid, biasHealth, egg, wave)) return;
    animator->rootMotion = false;
    NewAgent->acceleration = kAcceleration;
    ShowLevel();
    tongueScript = object().componentBelow<AlwaysLookPlayer>(Include::Inactive);
    if (tongueScript) tongueScript->setEnabled(false);
}

bool RovivuToadNew::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                                float rovivuRotate) {
    const bool hasStarted = RovivuNormalNew::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate);
    LetAgentGo();
    animator->setFloat(QAnimParam::LevelState, float(zbLevel));
    ShowLevel();
    return hasStarted;
}

void RovivuToadNew::ShowLevel() {
    constexpr float kTongue = 3;  // metres
    alphaDistance = Bursts() ? 0 : kTongue;
    // The texture goes on this toad's own materials, so that others with the same model keep
    // theirs.
    for (const Handle<Material>& material : skinnedMeshRenderer->ownMaterials()) {
        material->set("_MainTex", Bursts() ? textureLv2 : textureLv1);
    }
}

void RovivuToadNew::destroyed() {
    RovivuNormalNew::destroyed();
    // Once let go, the agent no longer goes down with the body's object tree, so it is destroyed
    // here.
    if (NewAgent && !NewAgent->object().isChildOf(object())) destroy(&NewAgent->object());
}

// --- Hopping ----------------------------------------------------------------------------------------------

void RovivuToadNew::LetAgentGo() {
    // Beside the body, the agent keeps its place while the body moves; as a child it would be
    // carried along.
    NewAgent->object().setParent(object().parent());
    NewAgent->object().setPosition(object().position());
}

void RovivuToadNew::TakeAgentBack() {
    for (const Handle<NavAgent>& agent : {Agent, NewAgent}) {
        if (agent) agent->object().setParent(object());
    }
}

void RovivuToadNew::DetectPositionAvailable() {
    if (detectPositionAvailable && !WayPointPath && CheckAgent) SendCheckAgent();
    LetAgentGo();
    NewAgent->setEnabled(true);
}

void RovivuToadNew::OnJump(const Vector3& from, float normalizedTime) {
    constexpr float kFullHopFrom = 2;  // metres
    constexpr float kTurnedAt = 0.2f;  // share of the hop
    // Read anew at each call, so the hop ends where the agent is now.
    const Vector3 to = NewAgent->object().position();
    const Vector3 way = (to - from).withY(0);
    // A hop of 1 metre rises to half the curve's height, one of 2 metres or more to all of it.
    const float height = clamp01(way.length() / kFullHopFrom) * curve.evaluate(normalizedTime);
    object().setPosition(lerp(from, to, clamp01(normalizedTime)) + Vector3::up() * height);
    // Turning is done in the first fifth: at 0.1 of the hop the share is 0.5, and from 0.2 on it
    // faces fully along the way.
    const Vector3 facing = lerp(object().forward(), way, clamp01(normalizedTime / kTurnedAt));
    if (facing != Vector3()) desRot = Quaternion::lookRotation(facing);
    CheckRangeAttack();
}

void RovivuToadNew::CheckRangeAttack() {
    if (Bursts()) {
        if (IsTargetReached(false)) BoomExplore();
    } else if (distance(GetTargetPosition(), NewAgent->object().position()) < GetAttackRange()) {
        // The range is measured from the agent and not the body, since the body will hop to where
        // the agent stops.
        SetAgentIsStopped(true);
    }
}

void RovivuToadNew::triggerEntered(Collider& other) {
    if (other.object().tag() != QDefine::FenceTag) return;
    const auto obstacle = other.object().component<ObstacleBase>();
    if (obstacle && targetPlayer && isBehindWall(GetTargetPosition())) AttackObstacle(obstacle);
}

// --- Its end ----------------------------------------------------------------------------------------------

void RovivuToadNew::OnPlayerReached() {
    if (Bursts() && IsSafeToChangeState()) BoomExplore();
}

void RovivuToadNew::BoomExplore() {
    // The hop and the sitting state both check the range at each update, so this can be called
    // again after the blast.
    if (isDeadAlready) return;
    // The damage is dealt here, not by the burst that Dead shows, so a death that does not come
    // through this method skips this call.
    Burst::HurtTarget(*this, rangeExplore);
    if (colliderZb) colliderZb->setEnabled(false);
    livingState = RovivuLivingState::ROVIVU_DYING;
    Dead(RovivuPart::BodyBelow, AnimSkill::None, AnimStrength::Normal, Skill_Type::None);
}

void RovivuToadNew::Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) {
    if (isDeadAlready) return;
    // With the animator off, its states no longer hop or move the agent.
    animator->setEnabled(false);
    DieOnTheSpot(part, skill, strength, skillType);
    if (!AutoDetectCountry::IsKR()) {
        const Handle<SceneObject> burst = Burst::Show(*this, boomExplore);
        if (burst && Pelvis) burst->setPosition(Pelvis->position());
    }
    if (EffBeginDead) EffBeginDead->play();
    // Waits a frame, so that the rest of this method, TakeAgentBack included, runs before the body
    // is despawned.
    after(this, nextFrame(), [this] { Despawn(false); });
    HandleDead(part);
    if (boxCollider) boxCollider->setEnabled(false);
    if (tongueScript) tongueScript->setEnabled(false);
    TakeAgentBack();
}

void RovivuToadNew::DoDespawn() {
    TakeAgentBack();
    RovivuNormalNew::DoDespawn();
}

DESCRIBE(RovivuToadNew, RovivuNormalNew) {
    FIELDS(skinnedMeshRenderer, textureLv1, textureLv2, rangeExplore, boomExplore, EffBeginDead, curve);
    OPERATIONS(OnPlayerReached);
}

// --- The states of its animator ---------------------------------------------------------------------------

/// Sits while its agent runs ahead.
class OnToadReleaseAgent : public ZombieState {
    void Enter(Animator& animator, const StateInfo&, int) override {
        zombie->Agent->object().setPosition(animator.object().position());
        zombie->SetAgentEnable(true);
        zombie->SetAgentIsStopped(false);
    }
    void Update(Animator& animator, const StateInfo&, int layer) override {
        if (animator.isInTransition(layer)) return;
        zombie->SetAgentSpeed();
        zombie->UpdateDestination();
        zombie->CheckRangeAttack();
    }
    void Leave(Animator&, const StateInfo&, int) override { zombie->SetAgentIsStopped(true); }
};
DESCRIBE(OnToadReleaseAgent, ZombieState) {}

/// Hops to its agent.
class OnToadJump : public ZombieState {
    Vector3 from;

    void Enter(Animator& animator, const StateInfo&, int) override {
        zombie->SetAgentIsStopped(true);
        // The start is kept because OnJump places the body by its share of the whole way; measured
        // from the moving body, the shares would add up.
        from = animator.object().position();
    }
    void Update(Animator& animator, const StateInfo& state, int) override {
        animator.setFloat(QAnimParam::AnimMoveMultiplier, zombie->animSpeed);
        zombie.as<RovivuToadNew>()->OnJump(from, state.time);
    }
    // Finishes the hop even when the state is left early, so the body ends at its agent.
    void Leave(Animator&, const StateInfo&, int) override { zombie.as<RovivuToadNew>()->OnJump(from, 1); }
};
DESCRIBE(OnToadJump, ZombieState) {}

}  // namespace QProject
