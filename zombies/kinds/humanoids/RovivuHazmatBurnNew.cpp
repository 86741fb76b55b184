/*
 * Runs a zombie that walks until its health falls to a set share, then burns and runs, and
 * explodes when it dies. Both kinds of hit go through the base class first and then through
 * ChangeMoveSuperType, which sets it alight at most once in a life, judged by the health that the
 * hit has left. Dead only starts the death animation; OnHazmatBurnDead, a state of the animator,
 * then sets off BoomExplore on entry and calls DeadDone shortly after.
 */
#include "zombies/kinds/humanoids/RovivuHazmatBurnNew.h"

#include "config/zombies/ConfigRovivu.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/QAnimParam.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/animation/Animator.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/navigation/NavAgent.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "skills/EffectPoolManager.h"
#include "zombies/animation/ZombieState.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/effects/RovivuSbApEffControl.h"
#include "zombies/walker/Burst.h"

namespace QProject {

void RovivuHazmatBurnNew::Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) {
    InitWalker(zombieid, biasHealth, egg, wave, RagdollState::None);
    isActive = false;
}

bool RovivuHazmatBurnNew::StartAction(int zombieId, AppearanceType appType, const Vector3& pos,
                                      int spawnPoint, float rovivuRotate) {
    // The gait is set before the base class starts the zombie, and puts one that ran in an earlier
    // life back to a walk.
    moveSuperType = MoveSuperType::Walk;
    return RovivuNormalNew::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate);
}

/// Its gait follows its fire, not its speed.
void RovivuHazmatBurnNew::ApplyMoveSpeed() {
    SetAgentSpeed();
    PickIdleType();
}

void RovivuHazmatBurnNew::SetAgentSpeed() {
    animator->setFloat(QAnimParam::MoveSuperType, float(moveSuperType));
    // Root motion is off, so the agent's speed moves the zombie and not the clip.
    animator->rootMotion = false;
    NewAgent->speed = moveSpeed;
}

// --- Catching fire ----------------------------------------------------------------------------------------

void RovivuHazmatBurnNew::BeHit(const BulletDamage& hit) {
    RovivuNormalNew::BeHit(hit);
    if (!checkEffectOnZb) BulletHitRovivu(hit);
    ChangeMoveSuperType();
}

void RovivuHazmatBurnNew::BeHitSkill(const SkillDamage& hit) {
    RovivuNormalNew::BeHitSkill(hit);
    ChangeMoveSuperType();
}

// A dead zombie does not count, so a killing hit sets nothing alight. With activeHPPercent 0.5 and
// 200 hit points, it holds from 100 downwards, 100 included.
bool RovivuHazmatBurnNew::IsBadlyHurt() {
    return !isDead() && curTotalHP() / totalHP <= activeHPPercent;
}

void RovivuHazmatBurnNew::ChangeMoveSuperType() {
    if (moveSuperType != MoveSuperType::Walk || isActive || !IsBadlyHurt()) return;
    // Both values are set before the burn is dealt, so a call of this method during that hit would
    // return at once.
    isActive = true;
    moveSuperType = MoveSuperType::Run;
    if (EffSmallExplosion) EffSmallExplosion->play();

    BulletDamage burn;
    burn.player = QSystem::instance()->state.player;
    burn.damage = damage;
    burn.beHitPart = RovivuPart::BodyBelow;
    burn.pointHit = bodyPart->object().position();
    burn.byFlameThrower = true;
    // Calls the base version by name, since its own BeHit would come back to this method.
    RovivuNormalNew::BeHit(burn);
    if (rovivuSbApEffControl->SkillType() != Skill_Type::WildLotus) SetMoveSpeed(activeSpeed);
}

void RovivuHazmatBurnNew::CheckRushAttack() {
    if (!IsBadlyHurt()) return;
    isActive = true;
    SetMoveSpeed(activeSpeed);
}

// --- The blast --------------------------------------------------------------------------------------------

void RovivuHazmatBurnNew::Dead(RovivuPart part, AnimSkill skill, AnimStrength strength,
                               Skill_Type skillType) {
    if (!isDeadAlready) DieAnimated(part, skill, strength, skillType);
}

void RovivuHazmatBurnNew::BoomExplore() {
    if (colliderZb) colliderZb->setEnabled(false);
    Burst::Show(*this, boomExplore, boomExploreScale);
    // A spawned copy plays the explosion at the place and world scale of the authored one, which
    // is itself left alone; without an authored one this step is skipped.
    if (const auto copy =
            EffDeadExplosion ? EffectPoolManager::SpawnEff(EffDeadExplosion->object()) : nullptr) {
        copy->setPosition(EffDeadExplosion->object().position());
        copy->setLocalScale(EffDeadExplosion->object().worldScale());
        playParticles(copy);
    }
    SoundManager::PlayAudio2D(EffectID::Gas_Explosion);
    Burst::HurtTarget(*this, rangeExplore);
    // With biashealth 2, damageCoefficient 0.5 and a configured totalHP of 100, the damage passed
    // on is 100.
    Burst::HurtZombies(*this, rangeExplore, biashealth * damageCoefficient * rovivuConfig->totalHP);
}

void RovivuHazmatBurnNew::DeadDone() {
    isActive = false;
    Despawn(true);
}

DESCRIBE(RovivuHazmatBurnNew, RovivuNormalNew) {
    FIELDS(activeHPPercent, activeSpeed, rangeExplore, damageCoefficient, boomExplore, boomExploreScale,
           EffDeadExplosion, EffSmallExplosion);
}

/// Blows up, and is gone a moment later.
class OnHazmatBurnDead : public ZombieState {
    void Enter(Animator&, const StateInfo&, int) override { zombie.as<RovivuHazmatBurnNew>()->BoomExplore(); }
    void Update(Animator&, const StateInfo& state, int) override {
        constexpr float kGoneAt = 0.05f;
        if (state.time >= kGoneAt) zombie.as<RovivuHazmatBurnNew>()->DeadDone();
    }
};
DESCRIBE(OnHazmatBurnDead, ZombieState) {}

}  // namespace QProject
