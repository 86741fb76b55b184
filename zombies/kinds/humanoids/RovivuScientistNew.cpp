/*
 * Runs a zombie that throws flasks and explodes at the end of its death animation.
 * OnScientistAttack times each throw: at one moment of the clip it calls CreateObj to put a flask
 * in hand, at another ThrowObj. attackType links the two classes, since StartAction sets Throw for
 * the first attack and CreateObj changes it to ThrowSlow for the rest. A hit drops the flask; Dead
 * hides them all, and OnScientistDead later calls DeadDone for the burst.
 */
#include "zombies/kinds/humanoids/RovivuScientistNew.h"

#include "core/definitions/QAnimParam.h"
#include "engine/navigation/NavAgent.h"
#include "engine/object/Describe.h"
#include "services/platform/AutoDetectCountry.h"
#include "skills/EffectPoolManager.h"
#include "zombies/animation/ZombieState.h"
#include "zombies/base/Measures.h"
#include "zombies/thrown/OBThrowByRovivu.h"
#include "zombies/walker/Burst.h"

namespace QProject {

void RovivuScientistNew::created() {
    Burst::Prepare(BoomEffect);
    RovivuNormalNew::created();
}

void RovivuScientistNew::Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) {
    InitWalker(zombieid, biasHealth, egg, wave, RagdollState::None);
}

bool RovivuScientistNew::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                                     float rovivuRotate) {
    attackType = AttackType::Throw;
    return RovivuNormalNew::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate);
}

void RovivuScientistNew::SetAgentSpeed() {
    NewAgent->speed = moveSpeed;
}

void RovivuScientistNew::UpdateIsTargetReached() {
    // With no way point left it counts as arrived, wherever the player is. On reaching one it only
    // forgets the path, so the flag is set at the next call.
    if (!WayPointPath) return animator->setBool(QAnimParam::IsTargetReached, true);
    if (IsTargetReached(false)) WayPointPath = nullptr;
}

// --- Its flasks -------------------------------------------------------------------------------------------

void RovivuScientistNew::CreateObj() {
    HoldPoison(*this);
    // Changed only once a flask is taken, so an attack cut short before that leaves the first
    // timing in place for the next one.
    attackType = AttackType::ThrowSlow;
}

void RovivuScientistNew::ThrowObj() {
    constexpr float kLift = 0.3f;
    ThrowPoison(*this, kLift);
}

void RovivuScientistNew::BeHit(const BulletDamage& hit) {
    DropPoison();
    RovivuNormalNew::BeHit(hit);
}

void RovivuScientistNew::BeHitSkill(const SkillDamage& hit) {
    DropPoison();
    RovivuNormalNew::BeHitSkill(hit);
}

// --- Its end ----------------------------------------------------------------------------------------------

void RovivuScientistNew::Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) {
    if (isDeadAlready) return;
    DieAnimated(part, skill, strength, skillType);
    HideAllPoisions();
}

void RovivuScientistNew::DeadDone() {
    // Where IsKR() holds no burst is shown, but the body still disappears.
    if (const auto burst = AutoDetectCountry::IsKR() ? nullptr : EffectPoolManager::SpawnEff(BoomEffect)) {
        burst->setLocalScale(EffectScaleOf(object()));
        // Raises the burst by half the body's scale: at a scale of 1.5 it sits 0.75 above the
        // object's position.
        burst->setPosition(object().position() + Vector3::up() * (object().worldScale().x / 2));
    }
    object().setActive(false);
    Despawn(true);
}

DESCRIBE(RovivuScientistNew, RovivuNormalNew) {
    FIELDS(NormalizedTimeAttackMap, PoisonPos, PoisonsObj);
}

// --- The states of its animator ---------------------------------------------------------------------------

class OnScientistAttack : public ZombieState {
public:
    int index = 0;  ///< of the attack: 0 the first, 1 the slower ones after it

private:
    Moment take, release;

    RovivuScientistNew& Scientist() const { return *zombie.as<RovivuScientistNew>(); }

    void Enter(Animator& animator, const StateInfo&, int) override {
        if (zombie->attackType == AttackType::Throw) index = 0;
        if (zombie->attackType == AttackType::ThrowSlow) index = 1;
        animator.setFloat(QAnimParam::AttackType, float(index));
        // NormalizedTimeAttackMap must hold at least two entries, as index picks 0 or 1 here.
        take.Reset(Scientist().NormalizedTimeAttackMap[index].x);
        release.Reset(Scientist().NormalizedTimeAttackMap[index].y);
    }
    void Update(Animator& animator, const StateInfo& state, int layer) override {
        if (animator.isInTransition(layer)) return;
        // Returning here puts the throw in a later update, so the flask is in hand for at least
        // one frame, even when both moments have passed at once.
        if (take.Comes(state)) return Scientist().CreateObj();
        if (release.Comes(state)) Scientist().ThrowObj();
    }
};
DESCRIBE(OnScientistAttack, ZombieState) {
    FIELDS(index);
}

class OnScientistDead : public ZombieState {
public:
    float normalizedTime = 0;  ///< at which it explodes

private:
    void Update(Animator&, const StateInfo& state, int) override {
        if (state.time >= normalizedTime) zombie.as<RovivuScientistNew>()->DeadDone();
    }
};
DESCRIBE(OnScientistDead, ZombieState) {
    FIELDS(normalizedTime);
}

}  // namespace QProject
