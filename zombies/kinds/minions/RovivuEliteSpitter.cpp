/*
 * Drives a minion that rages once and then breathes fire. OnAttackPlayer sends it to Howl until a
 * rage has run its full time, and to Attack after that. There its clip calls StartAttack, which
 * lights the flame and starts the routine that deals the hits. Damage adds up in receivedDamage
 * and decides whether a hit may break off the flame, and OnStateChangeHandler puts out smoke and
 * flame in any state but their own.
 */
#include "zombies/kinds/minions/RovivuEliteSpitter.h"

#include "battle/effects/SoundPalette.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/definitions/QAnimParam.h"
#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "zombies/effects/RovivuSoundPalette.h"

namespace QProject {

namespace {

enum SpitterHitType { kHitOnHead = 0, kHitOnBody = 1, kHitBySkill = 2 };

// Finds the skill for what a hit looks like; one without an entry gives None, which LookOf shows
// as Normal. Electric, for example, becomes CrystalElectric and so shows as Lightning.
Skill_Type SkillBehind(AnimSkill skill) {
    constexpr std::pair<AnimSkill, Skill_Type> kSkills[] = {
        {AnimSkill::Fire, Skill_Type::Fire},
        {AnimSkill::Ice, Skill_Type::Ice},
        {AnimSkill::Lightning, Skill_Type::Lightning},
        {AnimSkill::FireMiniGrenade, Skill_Type::FireMiniGrenade},
        {AnimSkill::FireSpecal, Skill_Type::FireSpecal},
        {AnimSkill::OnFire1, Skill_Type::OnFire1},
        {AnimSkill::OnFire2, Skill_Type::OnFire2},
        {AnimSkill::OnFire3, Skill_Type::OnFire3},
        {AnimSkill::Toxic, Skill_Type::Toxic},
        {AnimSkill::WildLotusExplode, Skill_Type::WildLotusExplode},
        {AnimSkill::ToxicBoost, Skill_Type::ToxicBoost},
        {AnimSkill::CryoCapsule, Skill_Type::CryoCapsule},
        {AnimSkill::Electric, Skill_Type::CrystalElectric}};
    for (const auto& [shown, type] : kSkills) {
        if (shown == skill) return type;
    }
    return Skill_Type::None;
}

// FireEnvir, Zeus and ZeusChain have no entry in SkillBehind, so they get here only when
// SetAnimBehitSkill is called directly.
RovivuEliteSpitter::BehitSkillType LookOf(Skill_Type skill) {
    switch (skill) {
        case Skill_Type::FireEnvir:
        case Skill_Type::OnFire1:
        case Skill_Type::OnFire2:
        case Skill_Type::OnFire3:
            return RovivuEliteSpitter::BehitSkillType::Fire;
        case Skill_Type::Lightning:
        case Skill_Type::Zeus:
        case Skill_Type::ZeusChain:
        case Skill_Type::CrystalElectric:
            return RovivuEliteSpitter::BehitSkillType::Lightning;
        default:
            return RovivuEliteSpitter::BehitSkillType::Normal;
    }
}

/// On the state that shows a skill's hit: brings the spitter back to its senses.
class OnEliteSpitterBehitSkill : public StateHandler {
public:
    // Share of the clip after which it recovers; 0 means on the first update.
    float normalizedTime = 0;

    // Updates go on every frame while the state lasts, so this flag keeps it to one trigger per
    // stay.
    void entered(Animator&, const StateInfo&, int) override { isDone = false; }
    void updated(Animator& animator, const StateInfo& state, int) override {
        const auto spitter = animator.object().component<RovivuEliteSpitter>();
        if (isDone || !spitter || state.time < normalizedTime) return;
        isDone = true;
        spitter->Trigger(RovivuState::Idle, true);
    }

private:
    bool isDone = false;
};
DESCRIBE(OnEliteSpitterBehitSkill, StateHandler) {
    FIELDS(normalizedTime);
}

}  // namespace

void RovivuEliteSpitter::BeginLife() {
    RovivuWalkMinion::BeginLife();
    SoundCtrl = object().component<RovivuSoundPalette>();
    // The first attack of a new life goes through the rage again.
    wasAngry = false;
    receivedDamage = 0;
    delayAttackTime = 0;
}

void RovivuEliteSpitter::InitStateMachine() {
    RovivuWalkMinion::InitStateMachine();
    Register(RovivuState::Howl, &RovivuEliteSpitter::StateAngry);
}

bool RovivuEliteSpitter::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                                     float rovivuRotate) {
    // Fixed at the start, so later losses do not lower it. With 500 hit points and a share of 0.1,
    // about 50 damage breaks off the flame.
    cancelAttackHP = curTotalHP() * cancelAttackHPPercent;
    return RovivuWalkMinion::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate);
}

void RovivuEliteSpitter::DoDespawn() {
    StopAngry();
    StopAttack();
    RovivuWalkMinion::DoDespawn();
}

// This is what puts out the flame when an attack is left, since StateAttack does not do so on
// exit. Both stops can run when nothing is burning.
void RovivuEliteSpitter::OnStateChangeHandler(StateMachine&) {
    if (!IsIn(RovivuState::Howl)) StopAngry();
    if (!IsIn(RovivuState::Attack)) StopAttack();
}

// Each call takes one frame off the rest, so it must be asked once a frame. With 0.03 seconds left
// and frames of 0.02, it rests for two frames and is free in the third.
bool RovivuEliteSpitter::RestsInIdle() {
    if (delayAttackTime <= 0) return false;
    delayAttackTime -= sm->deltaTime;
    return true;
}

// --- Anger and flame --------------------------------------------------------------------------------------

void RovivuEliteSpitter::StateAngry(Phase phase) {
    if (phase == Phase::Enter) {
        angryTime = angryDuration;
        StartAngry();
    } else if (phase == Phase::Exit) {
        StopAngry();
    } else if (angryTime > 0) {
        angryTime -= sm->deltaTime;
    } else {
        // Set only once the full time has run. A flinch in the middle of the rage leaves it false,
        // and the next attack starts with a new rage.
        wasAngry = true;
        Trigger(RovivuState::Attack);
    }
}

void RovivuEliteSpitter::StartAngry() {
    smokeL->play();
    smokeR->play();
    PlaySound("StartAngry", {.loop = true});
}

void RovivuEliteSpitter::StopAngry() {
    smokeL->stop();
    smokeR->stop();
    StopSound("StartAngry");
}

void RovivuEliteSpitter::StateAttack(Phase phase) {
    RovivuWalkMinion::StateAttack(phase);
    if (phase == Phase::Enter) {
        // Only permits the flame; the clip lights it later through StartAttack. Until then
        // attackTime is 0, so the countdown below does not run.
        canAttack = true;
        // Aims at its own height, so it turns without tilting up or down.
        object().lookAt(GetTargetPosition().withY(object().position().y));
        PlaySound("StartAttack", {});
    } else if (phase == Phase::Update && attackTime > 0) {
        attackTime -= sm->deltaTime;
        if (attackTime <= 0) Trigger(RovivuState::Idle);
    }
}

void RovivuEliteSpitter::StartAttack() {
    // A late call from the clip, after the attack has been broken off, lights nothing.
    if (!canAttack) return;
    attackTime = attackDuration;
    flameFire->play();
    PlaySound("LoopAttack", {.loop = true});
    // A second call within one attack must not leave two routines dealing hits side by side.
    scorching.stop();
    scorching = start(Scorch());
}

// Strikes at once and then every second: a flame of 3.5 seconds strikes at 0, 1, 2 and 3.
Routine RovivuEliteSpitter::Scorch() {
    while (canAttack) {
        OnAttack();
        co_await seconds(1);
    }
}

void RovivuEliteSpitter::StopAttack() {
    canAttack = false;
    attackTime = 0;
    flameFire->stop();
    StopSound("LoopAttack");
    scorching.stop();
}

// --- Hits -------------------------------------------------------------------------------------------------

void RovivuEliteSpitter::OnBeHit(RovivuPart part, const Vector3&, double hitDamage) {
    // Added before the checks, so hits that cause no flinch count as well. If 50 is needed, a
    // first hit of 30 in the flame is only stored, and a second makes 60, which causes the flinch
    // and starts again from 0. Outside the attack a single hit is enough.
    receivedDamage += hitDamage;
    if (isBehit || IsIn(RovivuState::LieDown) || !CanCancelAttack()) return;
    behitPart = part;
    isBehit = true;
    receivedDamage = 0;
    Trigger(RovivuState::BeHit);
}

void RovivuEliteSpitter::StateBeHit(Phase phase) {
    constexpr float kMilliseconds = 1000;
    RovivuWalkMinion::StateBeHit(phase);
    if (phase != Phase::Exit) return;
    // The configured value is in milliseconds, so 1500 gives a rest of 1.5 seconds. Without a
    // finished rage, or with the target out of reach, it does not rest at all.
    delayAttackTime = wasAngry && CanAttackPlayer() ? float(rovivuConfig->attackSpeed) / kMilliseconds : 0;
}

void RovivuEliteSpitter::PlayAnimBehitNoneCutStateBehit(RovivuPart, AnimSkill skill) {
    if (!IsIn(RovivuState::Dead)) SetAnimBehitSkill(SkillBehind(skill));
}

void RovivuEliteSpitter::SetAnimBehitSkill(Skill_Type skill) {
    constexpr int kWaysToBurn = 3;
    animator->setTrigger(QAnimParam::BehitTrigger);
    animator->setInt(QAnimParam::BeHitTypeParam, kHitBySkill);
    behitSkillType = LookOf(skill);
    if (behitSkillType == BehitSkillType::Fire) {
        // Picks one of the burning clips at random; the other looks leave this parameter as it
        // was.
        animator->setFloat(QAnimParam::BehitType, float(gameRandom().below(kWaysToBurn)));
    }
    animator->setFloat(QAnimParam::BehitSkillType, float(behitSkillType));
}

void RovivuEliteSpitter::LockRovivuInDuration(float timeSecond,
                                              std::function<void(const Handle<RovivuBase>&)> atTheEnd,
                                              bool withStunFx, const Handle<SceneObject>& stunFX) {
    // Going to idle first ends a rage or flame, and idle then does nothing for as long as the lock
    // holds.
    Trigger(RovivuState::Idle);
    RovivuWalkMinion::LockRovivuInDuration(timeSecond, std::move(atTheEnd), withStunFx, stunFX);
}

// --- Its animator -----------------------------------------------------------------------------------------

void RovivuEliteSpitter::TriggerAnimator(RovivuState state) {
    // A trigger that no transition has used stays set and would fire later, so all are cleared
    // before the new state sets its own.
    for (const AnimatorParameter& parameter : animator->parameters()) {
        if (parameter.type == ParameterType::Trigger) animator->resetTrigger(NameId(parameter.name));
    }
    if (state == RovivuState::Howl) animator->setTrigger(QAnimParam::AngryTrigger);
    RovivuWalkMinion::TriggerAnimator(state);
}

void RovivuEliteSpitter::TriggerMove() {
    animator->setTrigger(QAnimParam::WalkTrigger);
}

void RovivuEliteSpitter::TriggerBehit() {
    animator->setTrigger(QAnimParam::BehitTrigger);
    // Anything but the head counts as the body, None included.
    animator->setInt(QAnimParam::BeHitTypeParam, behitPart == RovivuPart::Head ? kHitOnHead : kHitOnBody);
}

DESCRIBE(RovivuEliteSpitter, RovivuWalkMinion) {
    FIELDS(attackRange, angryDuration, attackDuration, cancelAttackHPPercent, smokeL, smokeR, flameFire);
    OPERATIONS(StartAttack);
}

}  // namespace QProject
