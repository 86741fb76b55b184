/*
 * Alternates walking with curling up, in a loop between a clock and the animator. frame counts the
 * seconds and flips InBlockStep, the animator's states answer by calling SetMyState, and that
 * starts the count again. In Def a hit isn't passed on to the base class; it sets off a volley of
 * spikes instead. A spike that was given no wait reports back through ReflectDone on arrival, and
 * that deals the harm.
 */
#include "zombies/kinds/animals/RovivuHedgehog.h"

#include <cmath>
#include <utility>

#include "core/definitions/QAnimParam.h"
#include "engine/base/Random.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/navigation/NavAgent.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/kinds/animals/AnimalStates.h"

namespace QProject {

void HedgehogSpike::Play(RovivuHedgehog& hedgehog, const Handle<SceneObject>& target, float wait) {
    constexpr float kTrailStays = 0.5f;
    const Vector3 from = hedgehog.bodyPart->object().position();
    Leave(hedgehog, from);
    myState = MyState::Waiting;
    desTransform = target;
    delay = wait;
    const Vector3 des = target->position() + RandomOffset((target->position() - from).normalized());
    object().lookAt(des);
    // The flight lasts as long as the distance needs: 20 units at a Speed of 100 take 0.2 seconds.
    flight = {from, des, {}, distance(from, des) / Speed};
    for (const Handle<ParticleSystem>& trail : particleSystems) {
        // A trail has to outlive the wait and the flight: with a wait of 0.1 and a flight of 0.2
        // seconds it gets 0.8.
        trail->lifetime = flight.seconds + delay + kTrailStays;
    }
}

/// Across the flight.
Vector3 HedgehogSpike::RandomOffset(const Vector3& direction) const {
    // Close to the vertical, the cross product with up shrinks to nothing and gives no direction,
    // so the right axis takes over there.
    constexpr float kSteep = 0.9f;
    const Vector3 right =
        cross(std::abs(direction.y) < kSteep ? Vector3::up() : Vector3::right(), direction).normalized();
    const float aside = gameRandom().range(-1.0f, 1.0f), above = gameRandom().range(-1.0f, 1.0f);
    // Normalized before it is scaled, so a spike misses by the whole subDistance, on a ring around
    // the target and not somewhere within it.
    return (right * aside + cross(direction, right) * above).normalized() * subDistance;
}

void HedgehogSpike::Arrive() {
    // With a positive delay only the first spike of a volley has no wait, so a volley hurts once
    // however many spikes fly.
    if (delay <= 0) owner.as<RovivuHedgehog>()->ReflectDone();
}

DESCRIBE(HedgehogSpike, AnimalShot) {
    FIELDS(Speed, subDistance, particleSystems);
}

// --- The hedgehog -----------------------------------------------------------------------------------------

bool RovivuHedgehog::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                                 float rovivuRotate) {
    RovivuSpecialNew::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate);
    SetAgentEnable(true);
    // SetMyState ignores a state that is already set. Without this reset, one that ended its last
    // life in Move would not be set going again.
    myState = MyState::None;
    SetMyState(MyState::Move);
    return true;
}

void RovivuHedgehog::SetMyState(MyState state) {
    if (state == myState) return;
    myState = state;
    SetAgentIsStopped(state != MyState::Move);
    // Leaves the counters and the curl flag as they are; only the agent stops.
    if (state == MyState::TargetReached) return;
    counter = counterReflect = 0;
    animator->setBool(QAnimParam::InBlockStep, state == MyState::Def);
    // While it is frozen, neither the animator's speed nor the destination is touched.
    if (state != MyState::Move || beingFrozen) return;
    animator->speed = 1;
    HeadFor(*NewAgent, GetDestination());
}

void RovivuHedgehog::frame() {
    RovivuSpecialNew::frame();
    const float delta = OwnDeltaTime();
    if (delta <= 0) return;  // curled up, nothing could free it again
    counter += delta;
    counterReflect -= delta;
    // Only asks for the change. myState follows when the animator enters the matching state, and
    // until then the same value is simply set again in each frame.
    if (myState == MyState::Move && counter >= TimeMove) animator->setBool(QAnimParam::InBlockStep, true);
    if (myState == MyState::Def && counter >= TimeDef) animator->setBool(QAnimParam::InBlockStep, false);
}

void RovivuHedgehog::SetIsTargetReached(bool val) {
    RovivuSpecialNew::SetIsTargetReached(val);
    if (val) SetMyState(MyState::TargetReached);
}

Vector2 RovivuHedgehog::SetAnimAttack() {
    SetAgentIsStopped(true);
    return {0.38f, 0};
}

void RovivuHedgehog::BeHit(const BulletDamage& hit) {
    myState == MyState::Def ? Reflect() : RovivuBase::BeHit(hit);
}

void RovivuHedgehog::BeHitSkill(const SkillDamage& hit) {
    myState == MyState::Def ? Reflect() : RovivuBase::BeHitSkill(hit);
}

void RovivuHedgehog::Reflect() {
    // Hits that come too soon after a volley are swallowed without an answer. With 0.2 seconds
    // between them, that makes about five volleys a second under steady fire.
    if (counterReflect > 0 || isDeadAlready) return;
    counterReflect = TimeReflectCountdown;
    ActiveEffectAttackDone();
}

void RovivuHedgehog::ActiveEffectAttackDone() {
    // With number 3 and delay 0.1 the waits are 0, 0.1 and 0.2 seconds.
    for (int i = 0; i < number; ++i) FreeSpike().Play(*this, GetTarget(), delay * float(i));
}

HedgehogSpike& RovivuHedgehog::FreeSpike() {
    for (const Handle<HedgehogSpike>& spike : hedgehogSpikes) {
        if (spike && !spike->IsPlaying()) return *spike;
    }
    // The first spike is the pattern, so the list needs at least one authored entry. Copies stay
    // in the list for later volleys, which lets it grow to the largest number in flight at once.
    const Handle<SceneObject> copy = world().copyInactive(hedgehogSpikes.first()->object(), object());
    hedgehogSpikes.add(copy->component<HedgehogSpike>());
    return *hedgehogSpikes.last();
}

void RovivuHedgehog::ReflectDone() {
    // AttackDone works with the damage field, so the field is swapped for the length of the call
    // and then put back for ordinary attacks.
    const double usual = std::exchange(damage, DamageReflect);
    AttackDone(true);
    damage = usual;
}

DESCRIBE(RovivuHedgehog, RovivuSpecialNew) {
    FIELDS(TimeMove, TimeDef, hedgehogSpikes, number, delay, TimeReflectCountdown, DamageReflect);
    OPERATIONS(ActiveEffectAttackDone);
}

// --- Its states -------------------------------------------------------------------------------------------

class OnHedgehogMove : public AnimalMoveState {
public:
    OnHedgehogMove() : AnimalMoveState(2) {}
};
DESCRIBE(OnHedgehogMove, ZombieState) {}

class OnHedgehogBeginDef : public StateOf<RovivuHedgehog> {
    void Enter(Animator& animator, const StateInfo&, int) override {
        // These locks stay on through the whole curl, until OnHedgehogEndDef is left.
        SetFlags(animator, {QAnimParam::IsLockBehit, QAnimParam::IsLockBehitSkill}, true);
        Own().SetMyState(RovivuHedgehog::MyState::Def);
    }
};
DESCRIBE(OnHedgehogBeginDef, ZombieState) {}

class OnHedgehogEndDef : public StateOf<RovivuHedgehog> {
    void Leave(Animator& animator, const StateInfo&, int) override {
        // Done on leaving and not on entering, so it stays in Def and keeps answering hits until
        // the state has played out.
        Own().SetMyState(RovivuHedgehog::MyState::Move);
        SetFlags(animator, {QAnimParam::IsLockBehit, QAnimParam::IsLockBehitSkill}, false);
    }
};
DESCRIBE(OnHedgehogEndDef, ZombieState) {}

}  // namespace QProject
