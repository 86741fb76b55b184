/*
 * Drives a baton-wielding boss through a state machine fed by a script of actions. `Trigger`
 * passes each change to the animator and then to the machine, whose handlers act on entering,
 * updating and leaving a state. Idle is the hub: after a rest, the next action comes from the
 * queue or else from the script. One tween, `_moveAnimTween`, does the walking, and its arrival
 * callback picks the next state. Broken armour or a broken weak point leads to a stun; a dropped
 * baton adds a walk to fetch it. Once the state is Dead, `Trigger` ignores further requests.
 */
#include "zombies/bosses/phased/RovivuChief2023.h"

#include <cmath>

#include "battle/effects/LighttingEffect.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/markers/RovivuDestinationLimit.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/physics/Physics.h"
#include "services/platform/AutoDetectCountry.h"
#include "skills/EffectPoolManager.h"
#include "zombies/body/Protector.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/body/WeakPoints.h"

namespace QProject {

DESCRIBE_ENUM(ChiefAction, None, Idle, Move, Appear, RoarAppear, BeginLoop, HeadWeakPoint, BellyWeakPoint,
              KneeWeakPoint, MeleeAttackLeft, MeleeAttackRight, RangedAttack, PickUpBaton, EndPhase, Stun,
              ShieldUp, MeleeAttackLeftAdvanced, MeleeAttackRightAdvanced, Dead, MoveToBaton,
              AppearWithShield, MeleeAttackLeftDropBaton, MeleeAttackRightDropBaton, SpawnRovivus);

namespace {

// Walks on which a weak point may open. `DoStun` also uses this to note that a stun cut such a
// walk short.
bool IsApproach(ChiefAction action) {
    using enum ChiefAction;
    return action == HeadWeakPoint || action == BellyWeakPoint || action == KneeWeakPoint;
}

bool DropsBaton(ChiefAction action) {
    return action == ChiefAction::MeleeAttackLeftDropBaton ||
           action == ChiefAction::MeleeAttackRightDropBaton;
}

bool IsBatonBlow(ChiefAction action) {
    return action == ChiefAction::MeleeAttackLeft || action == ChiefAction::MeleeAttackRight ||
           DropsBaton(action);
}

// States that keep the shield in his hand. `ShieldUp` is only the walk behind it, so `IsAttack`
// leaves that one out.
bool UsesShield(ChiefAction action) {
    using enum ChiefAction;
    return action == ShieldUp || action == MeleeAttackLeftAdvanced || action == MeleeAttackRightAdvanced;
}

bool IsAttack(ChiefAction action) {
    return IsBatonBlow(action) || action == ChiefAction::RangedAttack ||
           (UsesShield(action) && action != ChiefAction::ShieldUp);
}

void ShowBolt(const Vector3& from, const Vector3& to) {
    const Handle<SceneObject> bolt = EffectPoolManager::SpawnEff("Effects/EF_LightingEffectBossQueen");
    // Without a pooled effect the bolt is simply not shown; the blow itself doesn't depend on it.
    if (!bolt) return;
    bolt->setPosition(from);
    LighttingEffect::StartAction(*bolt, from, to, true);
}

}  // namespace

// --- His life ---------------------------------------------------------------------------------------------

RovivuChief2023::RovivuChief2023() {
    using A = ChiefAction;
    _immuneAction = {A::Appear, A::AppearWithShield, A::RoarAppear};
    // `DoStun` does nothing in these states, so a stun can't restart itself or cut off the
    // fetching of the baton.
    _mustDoState = {A::Stun, A::MoveToBaton, A::PickUpBaton};
    window.bossName = "Chief2023";
}

void RovivuChief2023::InitStateMachine() {
    using A = ChiefAction;
    using Self = RovivuChief2023;
    // Must come first, because `Register` and `RegisterEmpty` write into the `_sm` made here.
    MakeStateMachine();
    RegisterEmpty({A::None, A::RoarAppear});
    Register({A::Idle}, &Self::StateIdle);
    Register({A::Appear, A::AppearWithShield}, &Self::StateAppear);
    Register({A::Move}, &Self::StateMove);
    // States that share a handler are told apart inside it by `CurrentAction()`.
    Register({A::HeadWeakPoint, A::BellyWeakPoint, A::KneeWeakPoint}, &Self::StateApproach);
    Register(
        {A::MeleeAttackLeft, A::MeleeAttackRight, A::MeleeAttackLeftDropBaton, A::MeleeAttackRightDropBaton},
        &Self::StateMelee);
    Register({A::MeleeAttackLeftAdvanced, A::MeleeAttackRightAdvanced}, &Self::StateAdvancedMelee);
    Register({A::RangedAttack}, &Self::StateRangedAttack);
    Register({A::ShieldUp}, &Self::StateShieldUp);
    Register({A::MoveToBaton}, &Self::StateMoveToBaton);
    Register({A::PickUpBaton}, &Self::StatePickUpBaton);
    Register({A::Stun}, &Self::StateStun);
    Register({A::SpawnRovivus}, &Self::StateSpawnRovivus);
    Register({A::Dead}, &Self::StateDead);

    // The boss can live again, so whatever the last life left behind is reset here, including a
    // baton hidden by `DropBaton`.
    _lastAttackAction = _lastStunAction = A::None;
    _shieldIsActive = _weakPointBreakBefore = _isTriggerDropBaton = _isStunning = false;
    _baton->setActive(true);
}

bool RovivuChief2023::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                                  float rovivuRotate) {
    if (!PhasedBoss::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate)) return false;
    _animator->setFloat("WalkToBatonSpeed", _walkToBatonSpeed);
    object().setPosition(rovivuStartPos);
    FaceTowards(GetTargetPosition());
    // The script decides the entrance: without a plain `Appear` in it, he comes with his shield.
    Trigger(script.Contains(int(ActionState::Appear)) ? ActionState::Appear : ActionState::AppearWithShield);
    _batonLightRoot->setActive(script.Contains(int(ActionState::RangedAttack)));
    // Undone when `StateAppear` exits, so an entrance that never ended would leave the controls
    // hidden.
    HideControls(true);
    return true;
}

void RovivuChief2023::StateAppear(Phase phase) {
    constexpr float kFirstShout = 3.5f, kSecondShout = 5.2f;  // seconds
    if (phase == Phase::Enter) {
        SetWarningMat(true);
        Sound("Appear", kFirstShout);
        Sound("Appear", kSecondShout);
    } else if (phase == Phase::Exit) {
        EndEntrance();
        HideControls(false);
    }
}

void RovivuChief2023::DoDespawn() {
    // The clone is a separate object made by `DropBaton` and kept for reuse, so it has to be
    // destroyed explicitly.
    destroy(_batonClone);
    ScriptedBoss::DoDespawn();
}

void RovivuChief2023::destroyed() {
    destroy(_batonClone);
    PhasedBoss::destroyed();
}

// --- From one action to the next --------------------------------------------------------------------------

void RovivuChief2023::Trigger(ActionState state) {
    CDebug::Log(format(" Chief2023 trigger  {0}  cur:{1} prev:{2}", state, CurrentAction(), _sm->PrevState));
    if (IsIn(ActionState::Dead)) return;
    if (state == ActionState::Dead) {
        // A trigger that is still set could pull the animator out of the death clip. The list
        // matches every name `StunTrigger` can return; a new stun clip belongs in both places.
        for (const char* stun : {"Stun", "Stun Head", "Stun Belly", "Stun Knee", "Stun Baton", "Stun Shield"})
            _animator->resetTrigger(NameId(stun));
        _animator->setTrigger("Dead");
    }
    // `StunTrigger` reads `_lastStunAction`, so `DoStun` has to set that before it calls here.
    if (state == ActionState::Stun) _animator->setTrigger(StunTrigger());
    if (state == ActionState::Idle) _animator->setTrigger("Idle");
    // Set before the switch, because entering a state can call `Trigger` again, as `StateMelee`
    // does when the player is too far away. Set afterwards, the outer value would overwrite the
    // inner one and the animator would show the wrong state.
    _animator->setInt("State", int(state));
    _sm->SwitchState(state);
}

void RovivuChief2023::OnStateChange() {
    const ActionState state = CurrentAction();
    CDebug::Log(format(" Chief2023 OnStateChange trigger  {0} prev:{1}", state, _sm->PrevState));
    // Idle's own row is passed over, so the rest lasts as long as the action before it asked for.
    if (const auto row = RowOf(state); row && state != ActionState::Idle) _idleTime = row->IdleTime;
    // Kept after the attack state is left, since `LandBlow` takes its damage from here and not
    // from the current state.
    if (IsAttack(state)) _lastAttackAction = state;
    ShowShield();
}

ChiefAction RovivuChief2023::GetNextAction() {
    CDebug::Log(format("Get next action cur:{0}", CurrentAction()));
    if (const ActionState queued = TakeQueuedAction(); queued != ActionState::None) return queued;
    // The script advances only from Idle; from any other state the answer is Idle, unless
    // something is queued.
    return IsIn(ActionState::Idle) ? ActionState(script.Next()) : ActionState::Idle;
}

void RovivuChief2023::BackToIdle() {
    _moveAnimTween.stop();
    if (!_sm || IsIn(ActionState::Dead)) return;
    CDebug::Log(format(" Chief2023 OnBackToIdle  cur:{0} prev:{1}", CurrentAction(), _sm->PrevState));
    // No second trigger while already in Idle, which would begin the rest anew.
    if (!IsIn(ActionState::Idle)) Trigger(ActionState::Idle);
}

void RovivuChief2023::LeaveStuckAction() {
    _moveAnimTween.stop();
    // The event that puts the baton back in his hand may be the one that was lost, so it is
    // restored here.
    PickBaton();
    ScriptedBoss::LeaveStuckAction();
}

void RovivuChief2023::StateIdle(Phase phase) {
    if (phase == Phase::Enter) BeginRest();
    if (phase == Phase::Update && HasRested() && ShowsIdleClip()) Trigger(GetNextAction());
    // Cleared only now, so that a shield in hand when he was stunned stays there through the stun
    // and the rest after it; see `ShowShield`.
    if (phase == Phase::Exit) _lastStunAction = ActionState::None;
}

/// His first phase ends only as he picks up his baton.
void RovivuChief2023::CheckPhaseHp() {
    // While `_curMainPhase` is 0, calls from other states are dropped; `StatePickUpBaton` makes
    // the call that counts.
    if (_curMainPhase > 0 || IsIn(ActionState::PickUpBaton)) ScriptedBoss::CheckPhaseHp();
}

// --- Walking ----------------------------------------------------------------------------------------------

float RovivuChief2023::DistanceToPlayer() const {
    return (_player->object().position() - object().position()).withY(0).length();
}

bool RovivuChief2023::CanShowWeakPoint() const {
    // After a stun on an approach, the next weak point opens only from farther off. With a
    // `_weakPointDistance` of 4 and a radius of 2, he must be more than 6 metres from the player.
    return !_weakPointBreakBefore || DistanceToPlayer() > _weakPointDistance + GetRadius();
}

void RovivuChief2023::MoveToTarget(const Vector3& target, float reach, std::function<void()> endAction) {
    // The target's height is ignored, so he stays on his own level and the reach is measured flat.
    const Vector3 goal = target.withY(object().position().y);
    // Both factors scale the pace: 12 metres at 2 times 1.5 take 4 seconds.
    const float duration = distance(object().position(), goal) / (_walkSpeed * _walkToBatonSpeed);
    // Only one walk may move him at a time; the old one ends without its callback.
    _moveAnimTween.stop();
    _moveAnimTween = tweenPosition(object(), goal, duration).onStep([this, goal, reach, endAction] {
        if (distance(object().position(), goal) > reach) return;
        const std::function<void()> atTheEnd = endAction;  // this function ends with its tween
        // Stopped before the callback runs, because that may start a new walk in the same
        // `_moveAnimTween`, which a later stop would kill.
        _moveAnimTween.stop();
        atTheEnd();
    });
}

void RovivuChief2023::WalkToPlayer(std::function<void()> endAction) {
    // The goal is where the player stands now; he doesn't follow a player who moves on during the
    // walk.
    MoveToTarget(_player->object().position(), GetRadius(), std::move(endAction));
}

void RovivuChief2023::StateMove(Phase phase) {
    if (phase == Phase::Enter) WalkToPlayer([this] { BackToIdle(); });
}

void RovivuChief2023::StateApproach(Phase phase) {
    // Closes the weak point however the walk ends: by arrival, stun or death.
    if (phase == Phase::Exit) _weakpoint->Deactive(false);
    if (phase != Phase::Enter) return;
    WalkToPlayer([this] { DecideNextStateAfterReachPlayer(); });
    // The walk has already begun and goes on either way; only the weak point is withheld when he
    // is near enough or may not show one.
    if (!NeedMoveToPlayer() || !CanShowWeakPoint()) return;
    // Both lower legs are the choice for `KneeWeakPoint`; the two other approaches replace them.
    List<RovivuPart> parts = {RovivuPart::LeftLegBelow, RovivuPart::RightLegBelow};
    if (IsIn(ActionState::HeadWeakPoint)) parts = {RovivuPart::Head};
    if (IsIn(ActionState::BellyWeakPoint)) parts = {RovivuPart::BodyUpper};
    _weakpoint->SetWeakPoints(WeakpointHp(RowOf(CurrentAction())), parts);
}

void RovivuChief2023::StateShieldUp(Phase phase) {
    if (phase == Phase::Exit) _weakpoint->Deactive(false);
    if (phase != Phase::Enter) return;
    WalkToPlayer([this] { BackToIdle(); });
    // Unlike on an approach, the head opens here without asking `CanShowWeakPoint`.
    _weakpoint->SetWeakPoints(WeakpointHp(RowOf(ActionState::ShieldUp)), {RovivuPart::Head});
}

/// Passes over actions until such a one comes; false after a whole round without one.
bool RovivuChief2023::SeekInScript(bool (*isWanted)(ActionState)) {
    // `GetNextAction` moves the script on only from Idle. Going to `_sm` directly leaves the
    // animator alone until the caller has chosen and calls `Trigger`.
    _sm->SwitchState(ActionState::Idle);
    // One look more than the script has actions: with 5 actions, up to 6 looks.
    for (int steps = 0; steps <= script.size(); ++steps) {
        // A queued action can match without being the script's current one. Callers go on to use
        // the script's position, so that is what decides the result.
        if (isWanted(GetNextAction())) return isWanted(ActionState(script.Current()));
    }
    return false;
}

void RovivuChief2023::DecideNextStateAfterReachPlayer() {
    if (IsIn(ActionState::Dead)) return;
    // The search stopped on the attack itself. One step back lets him rest in Idle first, after
    // which `script.Next()` gives that same attack.
    if (SeekInScript(IsAttack)) script.StepBack();
    Trigger(ActionState::Idle);
}

void RovivuChief2023::DecideNextStateIfNotReachPlayer() {
    if (IsIn(ActionState::Dead)) return;
    // Here the approach starts at once, without a rest in between.
    Trigger(SeekInScript(IsApproach) ? ActionState(script.Current()) : ActionState::Idle);
}

Vector3 RovivuChief2023::GetExtimatePositionByTime(float time) {
    constexpr float kShareOfRange = 0.75f;  // at which he halts
    const Vector3 place = object().position();
    const Handle<RovivuDestinationLimit> limit = RovivuDestinationLimit::instance();
    // When he isn't walking, or there is no marker to walk to, he is expected to stay where he is.
    if (!_moveAnimTween.isPlaying() || !limit) return place;
    const Vector3 goal = limit->object().position(), way = (goal - place).normalized();
    const float walked = moveSpeed * time, halt = kShareOfRange * GetAttackRange();
    // At 10 metres from the goal, with speed 2 and range 4, he halts 3 metres short. After 2
    // seconds he has walked 4, and 10 > 4 + 3, so he is 4 metres along; after 4 seconds 10 > 8 + 3
    // fails, so the halting place is returned.
    return distance(place, goal) > walked + halt ? place + way * walked : goal - way * halt;
}

// --- Blows ------------------------------------------------------------------------------------------------

void RovivuChief2023::ChargingSkill(Phase phase, RovivuPart weakPart) {
    if (phase == Phase::Exit) return window.Leave();
    if (phase == Phase::Update && !window.IsDue(_sm->deltaTime)) return;
    const auto row = RowOf(CurrentAction());
    // The row's delay counts only when it is above 0; otherwise the window's own default applies.
    if (phase == Phase::Enter)
        return window.Prepare(row && row->SlowMotionDelay > 0 ? row->SlowMotionDelay
                                                              : window._chargingSkillDelay);
    // Reached only from an update once the delay is over. Hit points are cut to a whole number, so
    // 149.7 becomes 149; without a row the slow motion lasts 0.
    window.Open({weakPart}, std::floor(WeakpointHp(row)), row ? row->SlowMotionTime : 0);
}

void RovivuChief2023::StateMelee(Phase phase) {
    if (phase == Phase::Enter && DropsBaton(CurrentAction())) {
        // Raised even if he turns out to be too far away for the blow, and lowered only when a
        // stun ends or a new life begins.
        _isTriggerDropBaton = true;
        _weakPointBreakBefore = false;
    }
    if (!NeedMoveToPlayer()) return ChargingSkill(phase, RovivuPart::RightArmBelow);
    // Out of reach, the blow is given up on entering and the script is searched for an approach
    // instead.
    if (phase == Phase::Enter) DecideNextStateIfNotReachPlayer();
}

void RovivuChief2023::StateAdvancedMelee(Phase phase) {
    if (!NeedMoveToPlayer()) return ChargingSkill(phase, RovivuPart::Head);
    if (phase != Phase::Enter) return;
    // Noted before the trigger, after which `CurrentAction()` would no longer be this blow.
    _conditionAction = CurrentAction();
    Trigger(ActionState::ShieldUp);
}

void RovivuChief2023::StateRangedAttack(Phase phase) {
    // This attack works from any distance, so a walk still under way is cut off rather than
    // finished.
    if (phase == Phase::Enter) _moveAnimTween.stop();
    ChargingSkill(phase, RovivuPart::RightArmBelow);
}

void RovivuChief2023::LandBlow(bool isFull) {
    // Fractions are dropped: 12.9 hurts for 12, and 0.6 becomes 0 and does nothing.
    const double amount = std::trunc(DamageOf(GetActionConfig(int(_lastAttackAction))));
    // `DoStun` sets the last attack to None when it cancels a charge, so a blow that lands late
    // does no harm.
    if (amount <= 0 || _lastAttackAction == ActionState::None) return;
    HurtTarget(amount);
    if (!isFull) return;
    _lastAttackAction == ActionState::RangedAttack ? StrikeWithLightning() : Sound("Attack_Baton");
}

void RovivuChief2023::StrikeWithLightning() {
    constexpr int kBolts = 3;
    const Vector3 head = headPart->object().position(), player = _player->object().position();
    // Something on the dynamic layer between them takes a single, silent bolt at the point it was
    // hit. This decides only what is seen, as `LandBlow` has already called `HurtTarget`.
    if (const auto cover = physics().line(head, player, maskOf({kLayerDynamic})))
        return ShowBolt(head, cover->point);
    for (int i = 0; i < kBolts; ++i) ShowBolt(head, player);
    Sound("Attack_Lighting");
}

void RovivuChief2023::StorageEnergy() {
    if (_isStunning) return;
    CancelBursts();
    float delay = 0;
    // The delay adds up over the queue: with 0.5 seconds and a queue of 1, 2, 3, single, double
    // and triple bursts come at 0.5, 1 and 1.5 seconds.
    for (const int bolts : _batonLightQueue) _coroutines.add(start(Burst(delay += _batonLightDelay, bolts)));
}

Routine RovivuChief2023::Burst(float delay, int bolts) {
    constexpr float kSkyHeight = 40;
    // The upper end is fixed before the wait, while the baton's position is read when the bolts
    // appear.
    const Vector3 sky = object().position() + Vector3::up() * kSkyHeight;
    co_await seconds(delay);
    for (int i = 0; i < bolts; ++i) ShowBolt(_batonLightRoot->position(), sky);
    Sound("Attack_Lighting");
}

void RovivuChief2023::CancelBursts() {
    for (RoutineHandle& burst : _coroutines) burst.stop();
    _coroutines.clear();
}

// --- Stuns ------------------------------------------------------------------------------------------------

bool RovivuChief2023::isImmune() const {
    // Both pointers are checked because the question can come before he has a player or a machine.
    return (_player && _player->isDead()) || (_sm && _immuneAction.contains(CurrentAction()));
}

void RovivuChief2023::OnProtectorChangeState(StateMachine& armour) {
    if (armour.IsCurrentState(Protector::STATE_BROKEN)) DoStun();
}

void RovivuChief2023::OnBreakWeakPoint() {
    protector->BreakImmediate();
    // Armour that breaks in the line above is answered by `OnProtectorChangeState`; this call
    // covers armour that did not end up broken.
    if (!protector->IsBroken()) DoStun();
}

void RovivuChief2023::DoStun() {
    const ActionState state = CurrentAction();
    if (_mustDoState.contains(state) || state == ActionState::Dead) return;
    // Remembers only the latest stun: one outside an approach clears the flag, so the next weak
    // point may open at any distance.
    _weakPointBreakBefore = IsApproach(state);
    if (window.IsCharging()) {
        _canceledState = state;
        _lastAttackAction = ActionState::None;
        window.Cancel();
    }
    _isStunning = true;
    // Must precede the trigger, which picks the stun clip by it and, through `ShowShield`, where
    // the shield is.
    _lastStunAction = state;
    CancelBursts();
    Trigger(ActionState::Stun);
}

NameId RovivuChief2023::StunTrigger() const {
    if (_lastStunAction == ActionState::HeadWeakPoint) return "Stun Head";
    if (_lastStunAction == ActionState::BellyWeakPoint) return "Stun Belly";
    if (_lastStunAction == ActionState::KneeWeakPoint) return "Stun Knee";
    // A baton blow alone isn't enough; without the flag from a dropping blow he gets the plain
    // stun.
    if (IsBatonBlow(_lastStunAction) && _isTriggerDropBaton) return "Stun Baton";
    if (UsesShield(_lastStunAction)) return "Stun Shield";
    return "Stun";
}

void RovivuChief2023::StateStun(Phase phase) {
    if (phase == Phase::Enter) {
        _moveAnimTween.stop();
        Sound("Stun");
    } else if (phase == Phase::Exit) {
        // Having lost his baton, he doesn't carry on with the current block of the script. The
        // flag is read before the next line clears it.
        if (_isTriggerDropBaton) script.SkipRestOfBlock();
        _isTriggerDropBaton = _isStunning = false;
    }
}

// --- Baton and shield -------------------------------------------------------------------------------------

void RovivuChief2023::DropBaton() {
    constexpr float kFlies = 1, kTurns = 1;       // seconds
    constexpr float kHeight = 5, kStrays = 0.5f;  // metres
    constexpr float kSpin = 2700;                 // degrees
    // A hidden baton has already been dropped, so a repeated call doesn't throw a second one.
    if (!_sm || IsIn(ActionState::Dead) || !_baton->isActiveSelf()) return;
    if (!_batonClone) _batonClone = world().copy(_baton);
    _batonClone->place(_baton->position(), _baton->rotation());
    // The clone doesn't hang on his hand, so it takes the baton's world scale as its own.
    _batonClone->setLocalScale(_baton->worldScale());
    _batonClone->setActive(true);
    _baton->setActive(false);

    // Points from the player towards his starting place, flattened so that the baton lands at his
    // own height.
    const Vector3 away = (rovivuStartPos - _player->object().position()).normalized().withY(0);
    const Vector3 landing = object().position() + away * _batonDropDistance +
                            Vector3::forward() * gameRandom().range(0.0f, kStrays);
    // 2700 degrees in one second make seven and a half turns, which `FullTurns` keeps from
    // shrinking to the shortest rotation.
    tweenRotation(_batonClone, {kSpin, 0, 0}, kFlies, Turning::FullTurns);
    tweenPosition(_batonClone, landing, kFlies).jump(kHeight).endsWith(this).onComplete([this, landing] {
        // He turns towards the baton only after it lands, so he sets out about 2 seconds after the
        // drop.
        tweenLookAt(object(), landing, kTurns, true).onComplete([this] {
            Trigger(ActionState::MoveToBaton);
        });
    });
}

void RovivuChief2023::StateMoveToBaton(Phase phase) {
    constexpr float kReach = 1;
    if (phase != Phase::Enter) return;
    // Without a clone the goal is his own position, so he arrives at the first step and goes
    // straight on to picking up.
    MoveToTarget((_batonClone ? *_batonClone : object()).position(), kReach,
                 [this] { Trigger(ActionState::PickUpBaton); });
}

void RovivuChief2023::PickBaton() {
    if (IsIn(ActionState::Dead)) return;
    _baton->setActive(true);
    // Hidden, not destroyed, so that the next drop can use it again.
    if (_batonClone) _batonClone->setActive(false);
}

void RovivuChief2023::StatePickUpBaton(Phase phase) {
    constexpr float kTurns = 1;
    // Everything happens on leaving: he turns back to his target and the first phase may end. A
    // dead boss does neither.
    if (phase != Phase::Exit || isDeadAlready) return;
    tweenLookAt(object(), GetTargetPosition(), kTurns, true);
    CheckPhaseHp();
}

void RovivuChief2023::ShowShield() {
    const ActionState state = CurrentAction();
    const bool isAlive = state != ActionState::Dead;
    // Stays set for the rest of the life: once he has used the shield, it is on his back whenever
    // it isn't in his hand.
    if (state == ActionState::AppearWithShield || UsesShield(state)) _shieldIsActive = true;
    // The previous state counts too. From `ShieldUp` to Idle the shield stays in hand; from Idle
    // to Move it goes to his back.
    const bool isInHand = UsesShield(state) || UsesShield(_sm->PrevState) || UsesShield(_lastStunAction);
    _shieldOnHand->setActive(isAlive && isInHand);
    _shieldOnBack->setActive(isAlive && _shieldIsActive && !isInHand);
}

void RovivuChief2023::DoShieldMat(int isTrigger) {
    CDebug::Log(format("DoTriggerShieldMat {0}", isTrigger));
    ScriptedBoss::DoShieldMat(isTrigger);
}

// --- His end ----------------------------------------------------------------------------------------------

void RovivuChief2023::OnDeadHandler() {
    window.Cancel();
    // His walk and turns, and the baton's flight, stop before the state changes, so that none of
    // their callbacks goes on after his death.
    tweensOf(object()).stop();
    if (_batonClone) tweensOf(_batonClone).stop();
    CancelBursts();
    Trigger(ActionState::Dead);
}

void RovivuChief2023::StateDead(Phase phase) {
    if (phase == Phase::Enter) DoDead();
}

// The blast, its sound and the win are all timed from `kBursts`. With `kUntilWon` the win comes at
// 2 + 2.5 = 4.5 seconds, just before he goes at 5; keep that order when changing either constant.
void RovivuChief2023::PlayDeath() {
    constexpr float kBursts = 2, kGone = 5;  // seconds
    BeginDeath();
    SetDefaultMat();
    _weakpoint->Deactive(true);
    if (_batonClone) _batonClone->setActive(false);
    start(Explode(kBursts));
    start(PlayBoomEffect(0));
    EffGold(kBursts);
    start(DestroyedMe(kGone));
    Sound("Dead", kBursts);
}

Routine RovivuChief2023::Explode(float delay) {
    constexpr float kBlastSize = 0.7f;
    // Where `IsKR` holds, neither the light nor the explosion is shown; the rest of the death goes
    // on as usual.
    if (AutoDetectCountry::IsKR()) co_return;
    // Read before the wait, so that both effects appear in the same place.
    const Vector3 _deadPos = object().position();
    SpawnFromPool(_deadLightFx, _deadPos);
    co_await seconds(delay);
    // Scaled from the prefab, not from the copy: a reused copy would otherwise shrink each time,
    // from 0.7 to 0.49 and so on.
    SpawnFromPool(_deadExplodeFx, _deadPos)->setLocalScale(_deadExplodeFx->localScale() * kBlastSize);
}

DESCRIBE(RovivuChief2023, PhasedBoss) {
    FIELDS(_actions, _bodyMat, _defaultBodyMat, _dangerBodyMat, _walkSpeed, _walkToBatonSpeed,
           _weakPointDistance, _shieldOnHand, _shieldOnBack, _baton, _batonLightRoot, _batonDropDistance,
           _batonLightQueue, _batonLightDelay, _deadLightFx, _deadExplodeFx);
    // The state handlers don't call `DropBaton` or `StorageEnergy`; they are offered by name here,
    // so a renamed method must be changed in this list too.
    OPERATIONS(BackToIdle, DropBaton, PickBaton, StorageEnergy, MiniAttackDone, PlaySoundFormAnimation,
               DoTriggerShieldMat);
}

}  // namespace QProject
