/*
 * Adds a blast and a late rush to the classic walker. Hits and skills are taken in first, then
 * ActiveRushAttack compares the hit points left with the threshold. Reaching the player only kills
 * it; the blast comes from DeadDone or from the end of the battle, both through Explode. isActive
 * marks the rush and explored the spent blast, and Init clears both for a new life.
 */
#include "zombies/kinds/walkers/RovivuHazmatBurn.h"

#include "battle/BattleEvent.h"
#include "battle/player/PlayerController.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/effects/RovivuSbApEffControl.h"
#include "zombies/walker/Burst.h"
#include "zombies/walker/PlainWalkers.h"

namespace QProject {

void RovivuHazmatBurn::created() {
    Burst::Prepare(boomExplore);
    ListDetectExplosion();
    QSystem::Events().AddEventHandler<&RovivuHazmatBurn::OnBattleEvent>(this);
}

void RovivuHazmatBurn::destroyed() {
    // The handler was registered with this pointer, so it must go before the object does.
    QSystem::Events().RemoveEventHandler<&RovivuHazmatBurn::OnBattleEvent>(this);
    RovivuWalk::destroyed();
}

void RovivuHazmatBurn::Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) {
    RovivuWalk::Init(zombieid, biasHealth, egg, wave);
    isActive = explored = false;
}

// --- Its states -------------------------------------------------------------------------------------------

/// Its own rules, then the classic walker's, which alone count the waiting times down.
void RovivuHazmatBurn::RovivuUpdate(float deltaTime, bool useRigidbody) {
    const RovivuState state = State();
    if (!isDeadAlready && !isInRagdoll && (state == RovivuState::Idle || state == RovivuState::Move)) {
        // When it may not charge, the whole update ends here, the classic one included.
        if (!IsFreeToCharge()) return;
        if (state == RovivuState::Idle) {
            // Zero time, since the classic update below takes deltaTime off the waits; passing it
            // here as well would count it twice.
            ChargeFromIdle(0);
        } else {
            KeepPace();
            ChargeOn(0);
        }
    }
    RovivuWalk::RovivuUpdate(deltaTime, useRigidbody);
}

void RovivuHazmatBurn::OnPlayerReached(float deltaTime, bool useRigidbody) {
    if (isDeadAlready || !FaceTarget(deltaTime, useRigidbody)) return;
    // This sets off the death alone; harm to others waits for DeadDone.
    Burst::CountAsDead(*this);
    _stateManager->Dead(RovivuPart::BodyBelow, AnimSkill::None, AnimStrength::Normal);
}

void RovivuHazmatBurn::StateDead() {
    LieStill();
    HandleDead();
}

// --- The blast --------------------------------------------------------------------------------------------

void RovivuHazmatBurn::DeadDone(float /*timeLength*/) {
    if (livingState != RovivuLivingState::ROVIVU_DYING) return;
    // These four kinds of death go to HandleDead without a blast.
    if (isDeadByIceExplosion || isDeadImmediate || deadByToxic || deadbyexplosion) return HandleDead();
    timeDestroying = 0;
    isActive = false;
    isDestroying = true;
    start(Explode(SlowMotionLeft()));
}

void RovivuHazmatBurn::OnBattleEvent(const BattleEvent& event) {
    if (event.BattleStateEvt != BattleEvent::BattleState::End) return;
    // Still acting when the battle ends, it blasts with no wait before the despawn, unless the
    // battle is being left.
    if (IsActing() && !QSystem::instance()->state.IsExitBattle) start(Explode(0));
}

Routine RovivuHazmatBurn::Explode(float wait) {
    // Despawn lies behind this check too, so a second call neither blasts nor despawns.
    if (std::exchange(explored, true)) co_return;
    BoomExplore();
    co_await seconds(wait);
    Despawn(false);
}

void RovivuHazmatBurn::BoomExplore() {
    if (colliderZb) colliderZb->setEnabled(false);
    Burst::Show(*this, boomExplore, boomExploreScale);
    if (EffDeadExplosion) EffDeadExplosion->play();
    SoundManager::PlayAudio2D(EffectID::Gas_Explosion);
    Burst::HurtTarget(*this, rangeExplore);
    // With biashealth 2, damageCoefficient 0.5 and a configured totalHP of 300, the blow is 300.
    Burst::HurtZombies(*this, rangeExplore, biashealth * damageCoefficient * rovivuConfig->totalHP);
}

// --- The rush ---------------------------------------------------------------------------------------------

void RovivuHazmatBurn::CheckRushAttack() {
    // With activeHPPercent 0.25 and totalHP 200 the rush begins at 50 hit points or fewer, but not
    // once it is dead.
    if (!IsBadlyHurt()) return;
    isActive = true;
    SetMoveSpeed(activeSpeed);
}

void RovivuHazmatBurn::ActiveRushAttack() {
    if (isActive || !IsBadlyHurt()) return;
    isActive = true;
    if (EffSmallExplosion) EffSmallExplosion->play();
    // Under WildLotus the rush begins without the change of speed.
    if (!rovivuSbApEffControl || rovivuSbApEffControl->SkillType() != Skill_Type::WildLotus) {
        SetMoveSpeed(activeSpeed);
    }
    BulletDamage burn;
    burn.player = QSystem::instance()->state.player;
    burn.damage = damage;
    burn.beHitPart = RovivuPart::BodyBelow;
    burn.pointHit = (bodyPart ? bodyPart->object() : object()).position();
    burn.byFlameThrower = true;
    // Goes straight to the base version, since the override here would lead back into
    // ActiveRushAttack.
    RovivuBase::BeHit(burn);
}

// --- Harm -------------------------------------------------------------------------------------------------

void RovivuHazmatBurn::BeHit(const BulletDamage& hit) {
    RovivuHazmat::BeHitWithEffects(*this, hit);
    // Comes after the hit, so that the threshold sees the reduced hit points.
    ActiveRushAttack();
}

void RovivuHazmatBurn::BeHitSkill(const SkillDamage& hit) {
    kIntake.BeHitSkill(*this, hit);
    if (livingState == RovivuLivingState::ROVIVU_LIVING) ActiveRushAttack();
}

void RovivuHazmatBurn::ReduceHPBySkill(AnimSkill skill, double hitDamage) {
    PlainIntake::ReduceHPBySkill(*this, skill, hitDamage);
}

void RovivuHazmatBurn::BeHitDelay(const Vector3& /*pointHit*/, const Vector3& /*dir*/, ShowHPType showHpType,
                                  List<RovivuPart>& beHitPart) {
    kIntake.BeHitDelay(*this, showHpType, beHitPart);
}

DESCRIBE(RovivuHazmatBurn, RovivuWalk) {
    FIELDS(damageCoefficient, activeHPPercent, activeSpeed, alphaDistance, rangeExplore, boomExploreScale,
           boomExplore, EffDeadExplosion, EffSmallExplosion);
}

}  // namespace QProject
