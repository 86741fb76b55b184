/*
 * Runs a boss fight as a state machine that is driven from two sides: state handlers called on
 * entering, updating and leaving an action, and events that fire from his animation clips.
 * `Trigger` moves the animator and the state machine together, `StateIdle` picks the next action
 * once he has rested, and `BackToIdle` brings him back unless a minimum duration or a run still
 * holds him. Entering a throw or a charged blow stores that action in `_lastActionDoDmg`, and
 * later clip events read its row for damage and stone health. A stun does not switch the state; it
 * works through `_lastActionDoDmg`, the strike window and `_stunned`, which those events check.
 */
#include "zombies/bosses/phased/RovivuRocky2022.h"

#include <cmath>

#include "battle/BattleEvent.h"
#include "battle/effects/vines/HitMarkDemo.h"
#include "battle/player/CameraAnim.h"
#include "battle/player/PlayerController.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/DamageType.h"
#include "core/definitions/QDefine.h"
#include "data/PlayerPrefs.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/navigation/Navigation.h"
#include "engine/object/Describe.h"
#include "engine/physics/Physics.h"
#include "services/platform/AutoDetectCountry.h"
#include "zombies/body/Protector.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/body/WeakPoints.h"
#include "zombies/effects/RockyUltimate.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

namespace {

constexpr NameId kConditionAwait = "ConditionAwait";  // ends a clip that loops
constexpr int kEyeLayer = 1;
constexpr float kShortestBlow = 1;  // seconds

}  // namespace

// --- His life ---------------------------------------------------------------------------------------------

RovivuRocky2022::RovivuRocky2022() {
    using enum RockyAction;
    ImmuneAction = {RockyAction::Appear, RoarAppear, Showoff1, Knockback, ShoulderCharge};
    _mustDoState = {ShoulderCharge, Knockback};
    // Breaking the eye while he holds it open does not stun him: `OnBreakWeakPoint` consults this
    // list before it calls `DoStun`.
    _cannotCancelStune = {EyeOpen};
    window.bossName = "Rocky";
    // Keeps the camera clip at the same speed as his animator, so that the two stay in step. The
    // player and the camera animation may both be absent, hence the two tests.
    window.onSpeed = [this] {
        if (_player && _player->cameraAnim) _player->cameraAnim->UpdateSpeed(_animator->speed);
    };
}

void RovivuRocky2022::InitStateMachine() {
    using A = RockyAction;
    using Self = RovivuRocky2022;
    MakeStateMachine();
    RegisterEmpty({A::None, A::RoarAppear, A::MiniStun});
    Register({A::Idle}, &Self::StateIdle);
    Register({A::Appear}, &Self::StateAppear);
    Register({A::ThrowStone, A::ThrowMultiStoneRight, A::ThrowMultiStoneLeft}, &Self::StateThrow);
    Register({A::SpawnRovivus}, &Self::StateSpawnRovivus);
    Register({A::Showoff1}, &Self::StateShowoff1);
    Register({A::ShoulderCharge}, &Self::StateShoulderCharge);
    Register({A::MeleeLeftHand, A::MeleeRightHand}, &Self::StateMelee);
    Register({A::MeleeTwoHands}, &Self::StateMeleeTwoHands);
    Register({A::Knockback}, &Self::StateKnockback);
    Register({A::EyeOpen}, &Self::StateEyeOpen);
    Register({A::Ultimate}, &Self::StateUltimate);

    // Clears what an earlier fight may have left behind. `_finishAction` has to start as true,
    // since `BackToIdle` refuses while it is false and only a run sets it again.
    _minDurationCount = _timer = _randomRangeDes = 0;
    _manualImmune = _showoff1Done = _openEye = _stunned = false;
    _finishAction = true;
    _lastActionDoDmg = A::None;
}

bool RovivuRocky2022::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                                  float rovivuRotate) {
    // When the base refuses to start, nothing below may run: no effects, no stones and no
    // entrance.
    if (!PhasedBoss::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate)) return false;
    SetupEffects();
    SetupStone();
    Trigger(ActionState::Appear);
    // The stored value stays 0 until `ShowFirstEncounter` has run, which happens at his first
    // two-handed blow and not at his entrance. A fight that ends before that blow leaves the next
    // one counting as the first too.
    _firstTime = PlayerPrefs::GetInt(PrefEncounterString()) == 0;
    _bracerGo->setActive(!_firstTime);
    HideControls(true, bodyPart->object());
    return true;
}

void RovivuRocky2022::frame() {
    PhasedBoss::frame();
    // Counts down outside the state handlers, so a minimum duration set on entering one action
    // goes on running if he changes to another. It may end slightly below zero, which is why
    // `BackToIdle` tests for `<= 0`.
    if (_minDurationCount > 0) _minDurationCount -= TimeScaleManager::ScaleDeltaTime();
}

void RovivuRocky2022::DoDespawn() {
    DestroyAllStones();
    ScriptedBoss::DoDespawn();
}

void RovivuRocky2022::destroyed() {
    stones.Discard();
    PhasedBoss::destroyed();
}

void RovivuRocky2022::OnBattleEvent(const BattleEvent& evt) {
    ScriptedBoss::OnBattleEvent(evt);
    // Stones are objects of their own, so the end of the battle has to remove them explicitly.
    if (evt.BattleStateEvt == BattleEvent::BattleState::End) DestroyAllStones();
}

// --- From one action to the next --------------------------------------------------------------------------

void RovivuRocky2022::Trigger(ActionState state) {
    // Once he is dead no clip event or handler can move him to another action, so nothing replaces
    // his death.
    if (isDeadAlready) return;
    _animator->setInt("State", int(state));
    // An animator trigger stays set until a transition consumes it. One left over from the last
    // action would end the next looping clip at once. It is cleared before the switch, so that a
    // trigger set by the new state's own handler is not lost.
    _animator->resetTrigger(kConditionAwait);
    _sm->SwitchState(state);
}

void RovivuRocky2022::OnStateChange() {
    // Takes the rest from the row of the action he has just entered. An action without a row
    // leaves the former value standing, so a rest in Idle can still follow the length given by the
    // blow before it.
    if (const auto row = RowOf(CurrentAction())) _idleTime = row->IdleTime;
}

RockyAction RovivuRocky2022::GetNextAction() {
    // The show-off leads straight into the shoulder charge. This test comes before the queue, so a
    // queued action is not taken here and stays for a later call.
    if (IsIn(ActionState::Showoff1)) {
        script.Skip();
        return ActionState::ShoulderCharge;
    }
    if (const ActionState queued = TakeQueuedAction(); queued != ActionState::None) return queued;
    // The script advances only from Idle or from the entrance. A call from any other action yields
    // None and leaves the script where it was.
    return IsIn(ActionState::Idle) || IsIn(ActionState::Appear) ? ActionState(script.Next())
                                                                : ActionState::None;
}

void RovivuRocky2022::BackToIdle() {
    // Clip events ask for this, and may ask too early. The request is dropped, not postponed,
    // while the minimum duration runs or a run is unfinished, so a later event has to ask again.
    if (_sm && _minDurationCount <= 0 && _finishAction) Trigger(ActionState::Idle);
}

void RovivuRocky2022::LeaveStuckAction() {
    // Undoes by hand what the skipped clip events and the end of the run would have undone: the
    // movement and its effect, the flag that blocks `BackToIdle`, the immunity and the hidden
    // controls.
    ShoulderChargeBackEndMove();
    _finishAction = true;
    _manualImmune = false;
    HideControls(false);
    ScriptedBoss::LeaveStuckAction();
}

void RovivuRocky2022::StateIdle(Phase phase) {
    if (phase == Phase::Enter) BeginRest();
    if (phase == Phase::Update && HasRested() && ShowsIdleClip()) Trigger(GetNextAction());
}

void RovivuRocky2022::StateShowoff1(Phase phase) {
    if (phase != Phase::Enter) return;
    PlayCamAnim("BossCenter");
    SetWarningMat(true);
    // Leaving this state does not clear the flag, so he stays immune across the change to the
    // shoulder charge, whose exit clears it.
    _manualImmune = true;  // until his charge has ended
    _showoff1Done = false;
}

void RovivuRocky2022::Showoff1Done() {
    // The exchange lets only the first event of each show-off through; a repeated one would call
    // `GetNextAction` from the wrong state. Entering the show-off arms it again.
    if (!std::exchange(_showoff1Done, true)) Trigger(GetNextAction());
}

// --- His entrance -----------------------------------------------------------------------------------------

void RovivuRocky2022::StateAppear(Phase phase) {
    if (phase == Phase::Update) return;
    // True on entering and false on leaving, since Update has already returned above.
    _manualImmune = phase == Phase::Enter;
    if (phase == Phase::Exit) return EndEntrance();
    object().setPosition(rovivuStartPos);
    FaceTowards(_player->object().position());
    // Starts with the eye layer without influence, so the eye is shut until `TwoHandOpenEye` fades
    // the layer in.
    _animator->setLayerWeight(kEyeLayer, 0);
    Sound("incoming");
    Sound("Throwbigrock");
    SetWarningMat(true);
}

void RovivuRocky2022::AppearBegin() {
    PlayCamAnim("Appear", true);
    ShowEffect(_bossAppearGroundFx);
}

void RovivuRocky2022::AppearLanding() {
    constexpr float kTurns = 0.5f;
    _player->CameraBossDead();
    ShowEffect(_appearLandingFx);
    ActiveShadow(true);
    tweenLookAt(object(), _player->object().position(), kTurns, true);
}

// --- Stones -----------------------------------------------------------------------------------------------

void RovivuRocky2022::SetupStone() {
    constexpr int kUsualVolley = 3;
    // The row of the right-handed volley also sets the stone template and the count for
    // left-handed ones. Without rows the fight still works: template index 0 and three small
    // stones to a volley.
    const auto single = RowOf(ActionState::ThrowStone), volley = RowOf(ActionState::ThrowMultiStoneRight);
    if (!single || !volley) CDebug::LogR(format("Boss Rocky: no rows for the stones of {0}", _subBossId));
    _bigStone = BossStones::TemplateAt(_baseBigStone, single ? single->StoneIndex : 0);
    _smallStone = BossStones::TemplateAt(_baseSmallStone, volley ? volley->StoneIndex : 0);
    _numSmallStone = volley ? volley->Quantity : kUsualVolley;
    // One big stone is enough because a throw uses a single one, while a volley needs its whole
    // count at the same time.
    stones.Stock(_bigStone, 1);
    stones.Stock(_smallStone, _numSmallStone);
}

void RovivuRocky2022::StateThrow(Phase phase) {
    if (phase != Phase::Enter) return;
    _lastActionDoDmg = CurrentAction();
    const auto row = RowOf(_lastActionDoDmg);
    // The single stone is thrown without spread, so only a volley updates the range. A volley
    // without a row keeps the range that was set before.
    if (row && !IsIn(ActionState::ThrowStone)) _randomRangeDes = row->StoneRandomRange;
    _manualImmune = false;
    DoShieldMat(0);
}

void RovivuRocky2022::BeginPickUp(int type) {
    constexpr float kSeconds = 1, kStrength = 0.05f, kRandomness = 45;
    constexpr int kVibrations = 5;
    ShowEffect(type == 0 ? _pickUpBig : _pickUpSmall);
    shakePosition(_player->mainCamera->object(), Vector3::one() * kStrength, kSeconds, kVibrations,
                  kRandomness);
}

void RovivuRocky2022::ThrowPrepareMultiStone() {
    for (int i = 0; i < _numSmallStone; ++i) TakeStone(true);
}

void RovivuRocky2022::TakeStone(bool isSmall) {
    if (isDeadAlready) return;
    // Picking up a stone ends the effect of an earlier stun on throwing. Only a stun that comes
    // between this moment and the throw makes `ThrowStones` destroy what he holds.
    _stunned = false;
    const double hp = WeakpointHp(RowOf(_lastActionDoDmg), isSmall ? SmallStoneHp : BigStoneHp);
    // The stored action chooses the hand: right for the right-handed volley, left for the
    // left-handed volley and for the big stone.
    const bool isRight = _lastActionDoDmg == ActionState::ThrowMultiStoneRight;
    OBThrowByRovivu& stone =
        *stones.Prepare(isSmall ? _smallStone : _bigStone, isRight ? _rHand : _lHand, hp);
    stone.SetDestroyFx(isSmall ? _stoneSmallDestroyFx : Handle<SceneObject>(stoneExploFx->object()));
    // The callback runs later, when the stone breaks, so it holds a handle to him and tests it
    // before use. Fragments of a small stone just appear at the point of the break and do not need
    // him.
    stone.OnDestroyFxShow = [self = Handle(this), isSmall](const Handle<SceneObject>& effect,
                                                           const Vector3& point) {
        if (isSmall) {
            effect->setPosition(point);
        } else if (self) {
            self->PlaceRubble(effect, point);
        }
    };
}

void RovivuRocky2022::ThrowStones(bool areSmall) {
    constexpr float kOverHead = 1.2f, kBelowEyes = 0.2f;
    constexpr float kSoundsFade = 0.2f;
    // A stun since the pick-up turns the throw into the destruction of the stones, so no stone
    // leaves his hand after he was interrupted.
    if (_stunned) return DestroyAllStones();
    const Handle<SceneObject> hand = IsIn(ActionState::ThrowMultiStoneLeft) ? _lHand : _rHand;
    for (const Handle<OBThrowByRovivu>& stone : stones.LetGo(DamageOf(RowOf(_lastActionDoDmg)))) {
        // Small stones all start from the throwing hand. The big one starts 1.2 above its own
        // position.
        const Vector3 from =
            areSmall ? hand->position() : stone->object().position() + Vector3::up() * kOverHead;
        Vector3 target = _player->object().position() - Vector3::up() * kBelowEyes;
        // Each small stone gets its own random offset inside a sphere of radius `_randomRangeDes`.
        // With a range of 0.5, every stone of the volley is aimed at most 0.5 from the common
        // target.
        if (areSmall) target -= gameRandom().insideUnitSphere() * _randomRangeDes;
        stone->RovivuThrow(targetPlayer, from, target);
    }
    StopSound("pickupRock", kSoundsFade);
    StopSound("Throwbigrock", kSoundsFade);
}

/// The pieces of a big stone fall to the ground below it, lie there, and sink into it.
void RovivuRocky2022::PlaceRubble(const Handle<SceneObject>& rubble, const Vector3& point) const {
    constexpr float kLooksDown = 10, kFallInClip = 2.9f, kSinks = 5;  // metres
    constexpr float kLies = 3, kSinksFor = 3;                         // seconds
    // If no ground lies within 10 metres below the break, the rubble is not placed at all.
    const auto ground = physics().ray(point, Vector3::down(), kLooksDown, QDefine::WallLayerMask);
    if (!ground) return;
    // The clip itself lets the pieces fall, so the effect is set lower and told how far the ground
    // is from there. For a break at height 4 over ground at 0, it is placed at 1.1 with an offset
    // of -1.1.
    const Vector3 place = point - Vector3::up() * kFallInClip;
    rubble->setPosition(place);
    rubble->component<RemapExplosionPosition>()->heightOffset = ground->point.y - place.y;
    rubble->lookAt(_player->object().position().withY(place.y));
    // Stops a sinking tween that may still run on this effect from an earlier stone; otherwise it
    // would drag the new rubble down and then hide it.
    tweensOf(rubble).stop();
    tweenLocalPosition(rubble, {kSame, ground->point.y - kSinks, kSame}, kSinksFor)
        .delay(kLies)
        .onComplete([rubble] { rubble->setActive(false); });
}

List<Handle<FastCollider>> RovivuRocky2022::GetWeakPointColliers() {
    List<Handle<FastCollider>> colliders = RovivuBase::GetWeakPointColliers();
    // Adds the stones to his own weak points, so that callers looking for something to hit find
    // them too.
    colliders.addRange(stones.StoneColliders);
    return colliders;
}

void RovivuRocky2022::SetSlowMotion(float speed) {
    RovivuBase::SetSlowMotion(speed);
    // The stones move independently of his body, so the slowdown has to be passed on to them, and
    // lifted again in `ResumeSlowMotion`.
    stones.SetSlowMotion(speed);
}

void RovivuRocky2022::ResumeSlowMotion() {
    RovivuBase::ResumeSlowMotion();
    stones.SetSlowMotion(1);
}

// --- Blows ------------------------------------------------------------------------------------------------

RovivuPart RovivuRocky2022::GetWeakpartRamdom(const List<RovivuPart>& parts) {
    // Picking needs at least one entry, so an empty list falls back to the upper body.
    return parts.empty() ? RovivuPart::BodyUpper : gameRandom().pick(parts);
}

// Common course of the charged blows. Entering remembers the action and schedules the window,
// Update opens it once when it falls due, and leaving closes it. A negative `delay` opens the
// window sooner than the usual charging delay.
void RovivuRocky2022::ChargingSkill(Phase phase, RovivuPart weakPart, float delay) {
    if (phase == Phase::Exit) return window.Leave();
    if (phase == Phase::Enter) {
        _lastActionDoDmg = CurrentAction();
        _minDurationCount = kShortestBlow;
        _weakpart = GetWeakpartRamdom({weakPart});
        return window.Prepare(window._chargingSkillDelay + delay);
    }
    if (!window.IsDue(_sm->deltaTime)) return;
    // A blow without a weak part, such as the ultimate, still opens its window, but with nothing
    // to break and with the controls left as they are.
    if (_weakpart == RovivuPart::None) return window.Open({}, 0, 0);
    HideControls(false);
    // Rounds the health down to a whole number, so 120.7 becomes 120.
    window.Open({_weakpart}, std::floor(WeakpointHp(RowOf(CurrentAction()))), 0);
}

void RovivuRocky2022::StateMelee(Phase phase) {
    constexpr float kLeftEarlier = 0.25f, kRightEarlier = 0.5f;
    if (IsIn(ActionState::MeleeLeftHand))
        return ChargingSkill(phase, RovivuPart::LeftArmBelow, -kLeftEarlier);
    ChargingSkill(phase, RovivuPart::RightArmBelow, -kRightEarlier);
}

void RovivuRocky2022::StateMeleeTwoHands(Phase phase) {
    constexpr float kEarlier = 0.3f, kUsualHold = 3, kFirstEncounter = 1.5f;  // seconds
    // Must be read before `ShowFirstEncounter` clears `_firstTime`. At the first encounter the
    // window opens 1.2 seconds later than the usual delay (1.5 - 0.3) and the hold grows by 1.5,
    // which leaves time for the camera. With no row the hold is then 3 + 1.5 = 4.5 seconds.
    const float longer = _firstTime ? kFirstEncounter : 0;
    ChargingSkill(phase, RovivuPart::Special, longer - kEarlier);
    if (phase == Phase::Update) CountDownHold();
    if (phase != Phase::Enter) return;
    const auto row = RowOf(ActionState::MeleeTwoHands);
    _timer = (row ? row->AnimTime : kUsualHold) + longer;
    if (_firstTime) ShowFirstEncounter();
}

void RovivuRocky2022::CountDownHold() {
    // Fires once, in the update in which the timer reaches zero; after that the first test fails.
    // A timer of 0 therefore means that no hold is running.
    if (_timer > 0 && (_timer -= _sm->deltaTime) <= 0) _animator->setTrigger(kConditionAwait);
}

/// The view closes in on the eye in his chest.
void RovivuRocky2022::ShowFirstEncounter() {
    constexpr Dolly kCloser = {.beginFov = 5,
                               .beginTime = 1.5f,
                               .beginHold = 2,
                               .forwardMoveDistance = 1,
                               .forwardMoveTime = 1,
                               .upMoveDistance = 0.1f,
                               .upMoveTime = 1};
    constexpr float kTurns = 2;
    const auto toggle = [](bool isHidden) {
        if (const Handle<MainUIEvent> hud = MainUIEvent::instance())
            hud->ToggleDead(isHidden, false, nullptr);
    };
    // The interface is hidden while the camera moves and shown again afterwards. It is looked up
    // anew each time, since it may not exist at either moment.
    DoDollyCamFx(
        kCloser, [toggle] { toggle(true); }, [toggle] { toggle(false); });
    PlayerCamFollowBoss(bodyPart->object().position(), kTurns);
    // The stored value makes later fights skip this scene, and the flag does the same for later
    // two-handed blows in this fight.
    PlayerPrefs::SetInt(PrefEncounterString(), 1);
    _firstTime = false;
}

void RovivuRocky2022::PlayerCamFollowBoss(const Vector3& point, float duration) {
    tweenLookAt(_player->object(), point, duration).onComplete([player = _player, point] {
        player->object().lookAt(point);
        // Gives the controller the rotation that the tween has reached, so that it does not turn
        // the view back to its old target once the camera is unlocked.
        player->destinationRot = player->object().rotation();
        player->LockMoveCam = false;
    });
}

void RovivuRocky2022::TwoHandOpenEyeBegin() {
    if (!_openEye) _eyeOpenFx->setActive(true);
}

void RovivuRocky2022::TwoHandOpenEye() {
    constexpr float kOpens = 1;
    // The eye opens only once in a fight. Later blows raise the same clip event, but the layer
    // already has its full weight.
    if (std::exchange(_openEye, true)) return;
    tweenBetween(_animator, 0.0f, 1, kOpens, [this](float weight) {
        _animator->setLayerWeight(kEyeLayer, weight);
    }).ease(Easing::Linear);
}

void RovivuRocky2022::StateEyeOpen(Phase phase) {
    if (phase == Phase::Update) return CountDownHold();
    // Reached on entering and on leaving. The hold starts only with `EyeOpenBegin`, so until then
    // hits are not critical and no countdown runs.
    _timer = 0;
    if (phase == Phase::Enter) _minDurationCount = kShortestBlow;
    if (phase == Phase::Exit) _weakpoint->Deactive(false);  // or no later blow could show its own
}

void RovivuRocky2022::EyeOpenBegin() {
    // The clip event can still arrive after he has left the action or died; showing the eye then
    // would leave a weak point that no exit takes away.
    if (!IsIn(ActionState::EyeOpen) || isDeadAlready) return;
    _timer = EyeOpenLoopDur;
    const double hp = WeakpointHp(RowOf(ActionState::EyeOpen), 1);
    CDebug::Log(format("EyeOpenBegin {0}", hp));
    _weakpoint->SetWeakPoints(hp, {RovivuPart::Special});
}

void RovivuRocky2022::StateUltimate(Phase phase) {
    ChargingSkill(phase, RovivuPart::None, 0);
}

void RovivuRocky2022::UltimateDone() {
    if (isDeadAlready || !targetPlayer) return;
    const Vector3 from = object().position();
    // Passes half of the player's maximum health, so this attack scales with the player and not
    // with a row of the boss.
    SpawnFromPool(_ultimateFxBase->object(), from)
        ->component<RockyUltimate>()
        ->Init(targetPlayer, this, _player->maxHP() / 2, from, GetTargetPosition());
}

void RovivuRocky2022::LandBlow(bool isFull) {
    const double amount = DamageOf(RowOf(_lastActionDoDmg));
    // `DoStun` sets the action to None when it cancels a charging blow, so the blow's clip event
    // may still come but does no harm.
    if (amount <= 0 || _lastActionDoDmg == ActionState::None) return;
    HurtTarget(amount);
    if (isFull) DoStompFx();
}

// --- Hits -------------------------------------------------------------------------------------------------

bool RovivuRocky2022::isImmune() const {
    // Once the player is dead he takes no more damage, whatever he is doing.
    if (_player && _player->isDead()) return true;
    return _sm && !isDeadAlready && (ImmuneAction.contains(CurrentAction()) || _manualImmune);
}

DamageType RovivuRocky2022::GetCustomDmgType(DamageType input) {
    // While the eye is held open every hit counts as critical, wherever it lands. The overload
    // below is narrower: during the two-handed blow only hits on the Special part do.
    return IsIn(ActionState::EyeOpen) && _timer > 0 ? DamageType::Critical : input;
}

DamageType RovivuRocky2022::GetCustomDmgType(DamageType input, RovivuPart part) {
    return IsIn(ActionState::MeleeTwoHands) && part == RovivuPart::Special ? DamageType::Critical : input;
}

void RovivuRocky2022::OnBreakWeakPoint() {
    if (!isDeadAlready && !_cannotCancelStune.contains(CurrentAction())) DoStun();
}

/// He stays in his action until the clip of the stun ends it.
void RovivuRocky2022::DoStun() {
    CDebug::LogWarning("Boss Rocky: Stun");
    // Only a blow that is still charging is cancelled. Clearing `_lastActionDoDmg` takes the
    // damage out of it, and the interrupted action is noted before the window is cancelled.
    if (window.IsCharging()) {
        _lastActionDoDmg = ActionState::None;
        _canceledState = CurrentAction();
        window.Cancel();
    }
    _animator->setTrigger("Stun");
    stones.CancelThrowStones();
    PlayCamAnim("Idle");
    // Read by `ThrowStones`, in case the throw event still comes after the stun.
    _stunned = true;
}

// --- Runs -------------------------------------------------------------------------------------------------

Vector3 RovivuRocky2022::GetPosOnNavInFrontOfPlayerDistance(float distance) const {
    constexpr float kGroundWithin = 10;
    const Vector3 player = _player->object().position();
    // Lies on the line from the player to him, measured over the ground. With the player at the
    // origin and him 10 metres away along x, a distance of 3.7 gives x = 3.7. If he is nearer than
    // the distance, the point lies behind him, which is how the knockback's 15 metres make him
    // retreat.
    const Vector3 point = player + (object().position() - player).withY(0).normalized() * distance;
    // Without navigable ground within 10 of the point, the point itself is used.
    return navigation().nearestPoint(point, kGroundWithin).value_or(point);
}

/// His clip says when he sets off.
void RovivuRocky2022::BeginRun(float distance, float speed) {
    SetupMove(GetPosOnNavInFrontOfPlayerDistance(distance), speed);
    // Arriving ends the looping run clip.
    _moveEndAct = [this] { _animator->setTrigger(kConditionAwait); };
    // Blocks `BackToIdle` until the Update of the run reports the arrival, or `LeaveStuckAction`
    // gives up on it.
    _finishAction = false;
    SetWarningMat(true);
}

void RovivuRocky2022::StateShoulderCharge(Phase phase) {
    if (phase == Phase::Enter) BeginRun(BaseShoulderChargeDistance, BaseShoulderChargeMoveSpeed);
    if (phase == Phase::Update && UpdateMovePos()) _finishAction = true;
    if (phase != Phase::Exit) return;
    SetWarningMat(false);
    // Ends the immunity that began with the show-off.
    _manualImmune = false;
}

void RovivuRocky2022::StateKnockback(Phase phase) {
    if (phase == Phase::Enter) {
        protector->StopRegen();
        BeginRun(BaseKnockbackDistance, BaseKnockbackRangeMoveSpeed);
    }
    if (phase == Phase::Update && UpdateMovePos()) _finishAction = true;
    if (phase == Phase::Exit) SetWarningMat(false);
}

void RovivuRocky2022::BeginShoulderCharge() {
    if (_player->cameraAnim) _player->cameraAnim->PlayCamAnim("MeleeTwoHands", _animator->state().time);
}

void RovivuRocky2022::ShoulderChargeBeginMove() {
    BeginMove();
    _appearFlyingFx->setRotation(Quaternion::fromTo(Vector3::right(), -object().forward()));
    ShowEffect(_appearFlyingFx);
}

void RovivuRocky2022::ShoulderChargeEndMoveMove() {
    // Second leg of the charge: he takes up his striking distance from where the player stands
    // now, at twice the speed of the first leg.
    SetupMove(GetPosOnNavInFrontOfPlayerDistance(BaseMeleeAttackDistance), BaseBackToMeleePosSpeed);
    _appearFlyingFx->setActive(false);
    BeginMove();
}

void RovivuRocky2022::ShoulderChargeBackEndMove() {
    EndMove();
    stopParticles(_appearFlyingFx);
    FaceTowards(_player->object().position());
}

// --- Looks ------------------------------------------------------------------------------------------------

void RovivuRocky2022::SetupEffects() {
    for (const auto& effect : {_appearGateFx, _appearFlyingFx, _appearLandingFx, _bossAppearGroundFx,
                               _pickUpBig, _pickUpSmall, _eyeOpenFx, _fxroar, _fxStomp, _fxUltimatePunch,
                               _fireOnLHandFx, _fireOnRHandFx, _fxSparkleOnLArm, _fxSparkleOnRArm})
        effect->setActive(false);
    // `BeginSpakleOnArm` sinks this effect by 2 each time. The authored place is remembered on the
    // first start and restored on each later one, or the effect would begin lower from fight to
    // fight.
    if (!_groundFxRest) _groundFxRest = _bossAppearGroundFx->localPosition();
    _bossAppearGroundFx->setLocalPosition(*_groundFxRest);
    // `Explode` switches off his body, bracer and eye, so they have to be shown again when he is
    // used for another fight.
    _bodyMat->setEnabled(true);
    SpecialPart->object().setActive(true);
    _bracerMat->setEnabled(true);
}

void RovivuRocky2022::ShowEffect(const Handle<SceneObject>& effect) {
    effect->setActive(true);
    playParticles(effect);
}

void RovivuRocky2022::BeginSpakleOnArm(int dir) {
    constexpr float kSinks = 2, kSeconds = 2;
    ShowEffect(dir == 1 ? _fxSparkleOnLArm : _fxSparkleOnRArm);
    tweenLocalPosition(_bossAppearGroundFx, Vector3::down() * kSinks, kSeconds).relative();
}

void RovivuRocky2022::WearMaterial(const Handle<Material>& material) {
    _bodyMat->setMaterial(material);
    _bracerMat->setMaterial(material);
}

void RovivuRocky2022::PlayCamAnim(NameId clip, bool playComplete) {
    if (_player->cameraAnim) _player->cameraAnim->PlayCamAnim(clip, false, playComplete);
}

// --- His end ----------------------------------------------------------------------------------------------

void RovivuRocky2022::OnDeadHandler() {
    window.Cancel();
    // A stun trigger still waiting in the animator could otherwise play over his death.
    _animator->resetTrigger("Stun");
    _animator->setTrigger("Dead");
    DestroyAllStones();
}

void RovivuRocky2022::BeginDead() {
    Sound("Dead");
    DoDead();
}

void RovivuRocky2022::PlayDeath() {
    constexpr float kBursts = 0.1f, kGone = 5, kGoneAtOnce = 0.25f;  // seconds
    BeginDeath();
    SetDefaultMat();
    _weakpoint->Deactive(true);
    for (const auto& effect : {_fireOnLHandFx, _fireOnRHandFx, _eyeOpenFx}) effect->setActive(false);
    start(Explode(kBursts));
    start(PlayBoomEffect(0));
    EffGold(0);
    // Where the explosion is not shown he vanishes after 0.25 seconds; elsewhere he stays for 5,
    // although his body is hidden after 0.1, so that the effects can finish.
    start(DestroyedMe(AutoDetectCountry::IsKR() ? kGoneAtOnce : kGone));
}

Routine RovivuRocky2022::Explode(float delay) {
    // Kept before the wait, so that the explosion appears where he died.
    const Vector3 _deadPos = object().position();
    const bool isShown = !AutoDetectCountry::IsKR();
    if (isShown) SpawnFromPool(_deadLightFx, _deadPos);
    co_await seconds(delay);
    _bracerMat->setEnabled(false);
    // The bracer disappears in both cases, but without the explosion his body and eye stay visible
    // until he is removed.
    if (!isShown) co_return;
    SpawnFromPool(_deadExplodeFx, _deadPos);
    _bodyMat->setEnabled(false);
    SpecialPart->object().setActive(false);  // his eye
}

DESCRIBE(RovivuRocky2022, PhasedBoss) {
    FIELDS(_actions, _bodyMat, _bracerMat, _bracerGo, _defaultBodyMat, _dangerBodyMat, _baseBigStone,
           _baseSmallStone, _rHand, _lHand, _stoneSmallDestroyFx, stoneExploFx, _ultimateFxBase, _deadLightFx,
           _deadExplodeFx);
    FIELDS(_appearGateFx, _appearFlyingFx, _appearLandingFx, _bossAppearGroundFx, _pickUpBig, _pickUpSmall,
           _eyeOpenFx, _fxroar, _fxStomp, _fxUltimatePunch, _fireOnLHandFx, _fireOnRHandFx, _fxSparkleOnLArm,
           _fxSparkleOnRArm);
    OPERATIONS(BackToIdle, AppearBegin, AppearSlam1, AppearSlam2, AppearUION, AppearLanding, AppearDone,
               Showoff1Done, PlaySoundFormAnimation, DoTriggerShieldMat, MiniAttackDone, BeginDead);
    OPERATIONS(BeginPickUp, ThrowPrepareStone, PrepareStone, ThrowPrepareMultiStone, ThrowMultiDone,
               TwoHandOpenEyeBegin, TwoHandOpenEye, EyeOpenBegin, BeginUtilmate, DoAttackUltimateFX,
               UltimateDone);
    OPERATIONS(BeginShoulderCharge, ShoulderChargeBeginMove, ShoulderChargeEndMoveMove,
               ShoulderChargeBackEndMove, KnockbackBeginMove, BeginRoar, DoStompFx, BeginFireOnArm,
               BeginSpakleOnArm, StopSpakleOnArm);
}

}  // namespace QProject
