/*
 * Sends an enemy to and fro between two points, untouchable on the way, and has it spit poison
 * when it is up. StartAction picks the ends and sets targetPoint, which stands in for the usual
 * target while IsMoveToTargetPoint is true. The animator's states drive the round: hiding swaps
 * the ends and turns the collider off, travelling raises that flag, and appearing lowers it and
 * turns the collider on. Harm taken since it appeared is measured against its health at that
 * moment and can send it down early.
 */
#include "zombies/kinds/animals/RovivuWorm.h"

#include "battle/player/PlayerController.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/QAnimParam.h"
#include "engine/base/Random.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/physics/Collider.h"
#include "engine/time/Clock.h"
#include "skills/EffectPoolManager.h"
#include "zombies/kinds/animals/AnimalStates.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

void RovivuWorm::created() {
    RovivuNormalNew::created();
    PoisonsObj = {poison};
    PoisonPos = headTop->parent();
}

void RovivuWorm::destroyed() {
    RovivuNormalNew::destroyed();
    // The worm made this object itself in StartAction, so it has to remove it too.
    destroy(targetPoint);
}

void RovivuWorm::Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) {
    if (InitWalker(zombieid, biasHealth, egg, wave)) animator->rootMotion = false;
}

bool RovivuWorm::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                             float rovivuRotate) {
    constexpr float kAngle = 60;
    from = pos;
    // Without a waypoint the far end is picked from `from`, so that must be set first.
    to = _waypoint ? _waypoint->position() : GetRandomPointInFront(kAngle, float(gameRandom().range(4, 6)));
    IsMoveToTargetPoint = _isMoveFoward = true;
    // Made once and kept, so a further start moves the same object.
    if (!targetPoint) targetPoint = create(object().name() + " target point");
    ChangeTargetPosition();
    // The target point already stands at the far end here, so the base finds the right target if
    // it asks for one.
    const bool hasStarted = RovivuNormalNew::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate);
    // It begins below ground, with its collider off, until the appear state calls StartCheckHide.
    StartHiding();
    return hasStarted;
}

void RovivuWorm::Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) {
    if (isDeadAlready) return;
    DieAnimated(part, skill, strength, skillType);
    HandleDead(part);
    if (boxCollider) boxCollider->setEnabled(false);
}

// --- Its way ----------------------------------------------------------------------------------------------

Vector3 RovivuWorm::GetRandomPointInFront(float angle, float way) const {
    constexpr float kGroundWithin = 2.5f;
    const Vector3 ahead = (PlayerController::GetPlayerPostion() - from).normalized();
    // The way to the player is turned about the vertical by up to half the angle to either side,
    // so 60 gives at most 30 degrees left or right.
    const Vector3 point =
        from + Quaternion::euler(0, gameRandom().range(-angle / 2, angle / 2), 0) * ahead * way;
    // The point is moved to walkable ground within 2.5 of it; if there is none, it is used as it
    // is.
    return navigation().nearestPoint(point, kGroundWithin, areaNamed("Humanoid")).value_or(point);
}

void RovivuWorm::ChangeTargetPosition() {
    // reachPos is kept apart from the object because RandomNewPos scatters the worm around it
    // later.
    reachPos = _isMoveFoward ? to : from;
    targetPoint->setPosition(reachPos);
}

void RovivuWorm::ChangeTargetPoint() {
    _isMoveFoward = !_isMoveFoward;
    ChangeTargetPosition();
}

Handle<SceneObject> RovivuWorm::GetTarget() {
    return IsMoveToTargetPoint && targetPoint ? targetPoint : RovivuNormalNew::GetTarget();
}

float RovivuWorm::GetAttackRange() {
    constexpr float kArrived = 0.2f;
    // On its way it must come right up to the point, so the usual attack range, which would stop
    // it short, does not count.
    return IsMoveToTargetPoint ? kArrived : RovivuNormalNew::GetAttackRange();
}

void RovivuWorm::SetAgentSpeed() {
    NewAgent->speed = moveSpeed;
    animator->rootMotion = false;
}

/// On walkable ground: inside of a wall nobody could kill it.
void RovivuWorm::RandomNewPos() {
    constexpr float kGroundWithin = 5;
    const auto aside = float(gameRandom().range(-4, 4)), ahead = float(gameRandom().range(-2, 2));
    // The offsets follow the worm's own facing: 3 aside and -1 ahead give a place 3 to its right
    // and 1 behind reachPos.
    const Vector3 place = reachPos + object().forward() * ahead + object().right() * aside;
    object().setPosition(navigation().nearestPoint(place, kGroundWithin).value_or(place));
}

// --- Above and below --------------------------------------------------------------------------------------

void RovivuWorm::ThrowEarth(const SceneObject& place) {
    // One effect serves both coming up and diving, so it is moved before it plays.
    _appearEffect->object().setPosition(place.position());
    _appearEffect->play();
}

void RovivuWorm::StartCheckHide() {
    checkHide = true;
    // Loss is counted from here and not from full health, so a worm that comes up wounded can
    // again take a quarter before it dives.
    hpRateAtAppear = curTotalHP() / totalHP;
    colliderZb->setEnabled(true);
}

void RovivuWorm::StartHiding() {
    checkHide = false;
    colliderZb->setEnabled(false);
}

void RovivuWorm::HideHPBar() {
    EffectPoolManager::HideHPBarZB(GetHpObject(), true);
}

bool RovivuWorm::CanAffect() const {
    // The collider doubles as the mark of being above ground: StartHiding turns it off, and from
    // then on both hit handlers return early.
    return object().isActive() && colliderZb && colliderZb->isEnabled();
}

void RovivuWorm::BeHit(const BulletDamage& hit) {
    if (!CanAffect()) return;
    RovivuBase::BeHit(hit);
    // Follows the base's handling, so that the health compared is what this hit has left.
    DiveIfHurt();
}

void RovivuWorm::BeHitSkill(const SkillDamage& hit) {
    if (!CanAffect()) return;
    RovivuNormalNew::BeHitSkill(hit);
    DiveIfHurt();
}

void RovivuWorm::DiveIfHurt() {
    // Having come up at 0.8 of its health, it stays at 0.6, a loss of 0.2, and dives at 0.5, a
    // loss of 0.3. A loss of exactly a quarter is not enough.
    if (!checkHide || hpRateAtAppear - curTotalHP() / totalHP <= HP_Rate_Lost_Will_Hide) return;
    // Cleared so that further hits during the same stay do not set the trigger again.
    checkHide = false;
    animator->setTrigger("Behit");
}

void RovivuWorm::CreateObj() {
    HoldPoison(*this);
    attackType = AttackType::ThrowSlow;
}

void RovivuWorm::ThrowObj() {
    constexpr float kSize = 3, kLift = 0.3f;
    // The size is set before the throw and only on poison still held, so a shot already on its way
    // does not change.
    if (poison && poison->IsHeld()) poison->object().setLocalScale(Vector3::one() * kSize);
    ThrowPoison(*this, kLift);
}

DESCRIBE(RovivuWorm, RovivuNormalNew) {
    FIELDS(poison, _appearEffect, appearPos, hidePos);
}

// --- Its states -------------------------------------------------------------------------------------------

class OnWormAppear : public StateOf<RovivuWorm> {
    void Enter(Animator&, const StateInfo&, int) override {
        // From here GetTarget and GetAttackRange give the usual target and range again, so that it
        // can attack.
        Own().IsMoveToTargetPoint = false;
        Own().PlayAppearEff();
        Own().StartCheckHide();
    }
};
DESCRIBE(OnWormAppear, ZombieState) {}

class OnWormHide : public StateOf<RovivuWorm> {
    Moment sinks;

    void Enter(Animator&, const StateInfo&, int) override {
        sinks.Reset(0.35f);
        // The ends are swapped at the start of the dive, so that reachPos already names the next
        // place when RandomNewPos uses it.
        Own().ChangeTargetPoint();
        Own().StartHiding();
    }
    void Update(Animator&, const StateInfo& state, int) override {
        // The earth and the health bar wait for this moment of the clip, though the collider has
        // been off since the state began.
        if (!sinks.Comes(state)) return;
        Own().PlayHideEff();
        Own().HideHPBar();
    }
    // Repeated on leaving, so the bar is hidden even if the state ends before its moment comes.
    void Leave(Animator&, const StateInfo&, int) override { Own().HideHPBar(); }
};
DESCRIBE(OnWormHide, ZombieState) {}

/// It travels for a time.
class OnWormMoveEffect : public StateOf<RovivuWorm> {
public:
    bool HideState = false;  ///< out of sight
    float HideTime = 3;

private:
    float timeEndMove = 0;

    void Enter(Animator& animator, const StateInfo&, int) override {
        // Entered at 10 with a HideTime of 3, the journey lasts until the clock has passed 13.
        // Time ends it, whether or not the worm has reached its point.
        timeEndMove = clock().time() + HideTime;
        Own().StartMoveEffect();
        zombie->PlaySound3D(EffectID::blizzard_shot, RovivuNormalNew::RandomPitch(-0.5f, 1));
        // Lowered first, since a true left from the last journey could end this one at once.
        animator.setBool(QAnimParam::ReadyForAppear, false);
    }
    void Update(Animator& animator, const StateInfo&, int) override {
        if (clock().time() > timeEndMove) animator.setBool(QAnimParam::ReadyForAppear, true);
    }
    void Leave(Animator&, const StateInfo&, int) override {
        if (HideState) Own().HideHPBar();
    }
};
DESCRIBE(OnWormMoveEffect, ZombieState) {
    FIELDS(HideState, HideTime);
}

class OnWormAttack : public StateOf<RovivuWorm> {
    Moment spits;

    void Enter(Animator&, const StateInfo&, int) override { spits.Reset(0.09f); }
    void Update(Animator&, const StateInfo& state, int) override {
        // Until the moment comes nothing happens; then the poison leaves and the sound starts
        // together.
        if (!spits.Comes(state)) return;
        Own().ThrowObj();
        zombie->PlaySound3D(EffectID::wormAttack);
    }
};
DESCRIBE(OnWormAttack, ZombieState) {}

}  // namespace QProject
