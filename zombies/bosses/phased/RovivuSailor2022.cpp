/*
 * Runs one boss fight as a state machine: Trigger tells the animator and _sm of an action
 * together, and the handlers registered in InitStateMachine do the work of each. Idle rests and
 * then asks GetNextAction for a queued or scripted action; clips report back through events such
 * as OnBackToIdle, StartSwing and ThrowPrepareStone. Actions that need him to face a point may
 * first give way to a turn. Attacks open a window on his weak parts, and breaking armour while it
 * charges cancels blow, leap and barrels and stuns him. _lastAttack links an attack to the damage
 * that LandBlow deals later.
 */
#include "zombies/bosses/phased/RovivuSailor2022.h"

#include <algorithm>
#include <cmath>

#include "battle/effects/SC_EF_LoadEF_01.h"
#include "battle/player/CameraAnim.h"
#include "battle/player/PlayerController.h"
#include "engine/base/Log.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/physics/Physics.h"
#include "services/platform/AutoDetectCountry.h"
#include "zombies/RovivuUtils.h"
#include "zombies/body/Protector.h"
#include "zombies/bosses/BossWin.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

// Listed in the order of the enum's values, from None at 0 to SpawnRovivus at 30, so a new action
// belongs in both places.
DESCRIBE_ENUM(SailorAction, None, Idle, Appear, RoarAppear, AttackRangedFront, AttackRangedLeft,
              AttackRangedRight, AttackRangedTopdown, RoarUtil, JumpToPlayer, AttackMeleeTopdown,
              AttackMeleeLeft, AttackMeleeRight, JumpBack, BeHit, Stun, Dead, JumpPoint, TurnLeft, TurnRight,
              AttackMeleeFront, AtackRangedThrowBarrel, AttackMeleeFrontAdvanced, Swing, Arming, BeginLoop,
              EndPhase, AttackMeleeFrontLeft, AttackMeleeFrontRight, AppearWithAnchor, SpawnRovivus);

namespace {

/// One of his blows with anchor or fist.
struct SailorBlow {
    // The key by which BlowOf finds the row, so an action may stand in the table only once to have
    // any effect.
    SailorAction action;
    List<RovivuPart> weakParts;  ///< none: it is not announced
    const char* view = nullptr;  ///< the camera's clip when it hurts
    const char* sound = nullptr;
    const char* miniSound = nullptr;
    bool hasTrail = false;
    bool landsByItself = false;  ///< as its window ends; else its clip says when
    float later = 0;             ///< seconds by which its window opens later
};

const List<SailorBlow>& SailorBlows() {
    using enum SailorAction;
    constexpr RovivuPart kLeft = RovivuPart::LeftArmBelow, kRight = RovivuPart::RightArmBelow;
    constexpr const char *kAnchor = "Attack_Anchor", *kHand = "Attack_Hand";
    // Rows follow the field order of SailorBlow. AttackRangedLeft, for example, has a null sound
    // and a miniSound, so only its light blow is heard from LandBlow, and a null view leaves the
    // camera still.
    static const List<SailorBlow> blows = {
        {AttackRangedFront, {RovivuPart::Shield}, "Center", kAnchor, nullptr, true, true},
        {AttackRangedLeft, {kLeft}, "Left", nullptr, kAnchor, true},
        {AttackRangedRight, {RovivuPart::RightLegBelow}, "Right", nullptr, kAnchor, true},
        {AttackRangedTopdown, {kLeft}, "Center", kAnchor, nullptr, true, true, 0.75f},
        {AttackMeleeTopdown, {}, "Center", kHand},
        {AttackMeleeLeft, {kLeft}, "Left", kHand, nullptr, true, true},
        {AttackMeleeRight, {kRight}, "Right", kHand, nullptr, false, true},
        {AttackMeleeFront, {kRight, kLeft}, nullptr, kHand},
        {AttackMeleeFrontLeft, {kLeft}, "Left", kHand},
        {AttackMeleeFrontRight, {kRight}, "Right", kHand},
        {AttackMeleeFrontAdvanced, {kRight, kLeft}, nullptr, kHand}};
    return blows;
}

// The pointer stays valid because the table is static and constant. Actions that are no blow, such
// as AtackRangedThrowBarrel, give null, which LandBlow checks for.
const SailorBlow* BlowOf(SailorAction action) {
    const int index =
        SailorBlows().findIndex([action](const SailorBlow& blow) { return blow.action == action; });
    return index < 0 ? nullptr : &SailorBlows()[index];
}

/// None for the actions that the animator knows by their number.
const char* TriggerOf(SailorAction action) {
    switch (action) {
        case SailorAction::RoarAppear:
            return "Roar";
        case SailorAction::BeHit:
            return "BeHit";
        case SailorAction::Stun:
            return "Stun";
        case SailorAction::Dead:
            return "Dead";
        case SailorAction::TurnLeft:
            return "TurnLeft";
        case SailorAction::TurnRight:
            return "TurnRight";
        default:
            return nullptr;
    }
}

// Goes depth first, each child before its own children, and leaves the parent itself out. This
// order decides which mark FindAppearPoint meets first and in which order he visits the jump
// points.
void AddDescendants(const SceneObject& parent, List<Handle<SceneObject>>& found) {
    for (const Handle<SceneObject>& child : parent.children()) {
        found.add(child);
        AddDescendants(*child, found);
    }
}

}  // namespace

// --- His life ---------------------------------------------------------------------------------------------

RovivuSailor2022::RovivuSailor2022() {
    _mustDoState = {SailorAction::JumpToPlayer, SailorAction::JumpBack, SailorAction::JumpPoint};
    window._chargingSkillDelay = 0.01f;
    window._chargingSkillBeginDur = 0.1f;
    window._chargingSkillDur = 5;
    // Ends the sound that ThrowDone starts for a barrel in flight.
    stones.onStoneGone = [this] { StopSound("Flying"); };
}

// Ties each action to its handler and sets the state of the fight back to its start, so that the
// anchor, a half-finished turn or paused tweens of an earlier fight do not carry over.
void RovivuSailor2022::InitStateMachine() {
    using A = SailorAction;
    using Self = RovivuSailor2022;
    MakeStateMachine();
    // The roars need no code of their own; they last until something else triggers the next state.
    RegisterEmpty({A::RoarAppear, A::RoarUtil});
    Register({A::Idle}, &Self::StateIdle);
    Register({A::Appear, A::AppearWithAnchor}, &Self::StateAppear);
    // The table decides which actions are attacks. StateAttack relies on this, since it
    // dereferences BlowOf without a check.
    for (const SailorBlow& blow : SailorBlows()) Register({blow.action}, &Self::StateAttack);
    Register({A::AtackRangedThrowBarrel}, &Self::StateThrowBarrel);
    Register({A::JumpToPlayer}, &Self::StateJumpToPlayer);
    Register({A::JumpBack}, &Self::StateJumpBack);
    Register({A::JumpPoint, A::Swing}, &Self::StateJumpPoint);
    Register({A::Arming}, &Self::StateArming);
    Register({A::TurnLeft, A::TurnRight}, &Self::StateTurn);
    Register({A::BeHit, A::Stun}, &Self::StateHurt);
    Register({A::SpawnRovivus}, &Self::StateSpawnRovivus);
    Register({A::Dead}, &Self::StateDead);

    _jumpIndex = 0;
    _getJumpPoint = _needtoTurn = _anchorIsActive = false;
    _lastAttack = A::None;
    _pauseTween.clear();
    for (const auto& effect : {_effectRage, _effectAnchorTrail, _effectJump, _effectAppear})
        effect->setActive(false);
}

bool RovivuSailor2022::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                                   float rovivuRotate) {
    // When the base refuses the start, nothing below may run: no entrance, no barrel in stock, no
    // hidden controls.
    if (!PhasedBoss::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate)) return false;
    // A script that holds plain Appear wins over the anchor entrance, even if it holds both.
    Trigger(script.Contains(int(ActionState::Appear)) ? ActionState::Appear : ActionState::AppearWithAnchor);
    SetupStone();
    ActiveAnchor(true);
    // StateAppear shows the controls again as he leaves the entrance.
    HideControls(true);
    return true;
}

void RovivuSailor2022::DoDespawn() {
    DestroyAllStones();
    ScriptedBoss::DoDespawn();
}

void RovivuSailor2022::destroyed() {
    stones.Discard();
    PhasedBoss::destroyed();
}

// --- From one action to the next --------------------------------------------------------------------------

void RovivuSailor2022::Trigger(ActionState state) {
    if (IsIn(ActionState::Dead)) return;
    if (const char* trigger = TriggerOf(state)) {
        // Actions named in TriggerOf go by trigger; the integer "State" then keeps its former
        // value.
        _animator->setTrigger(NameId(trigger));
    } else {
        // The enum's number is what the animator receives, 13 for JumpBack for instance, so
        // renumbering SailorAction would play other clips.
        _animator->setInt("State", int(state));
    }
    _sm->SwitchState(state);
}

void RovivuSailor2022::OnStateChange() {
    // From these actions on he owns the anchor for the rest of the fight; ActiveAnchor shows
    // nothing before that.
    if (IsIn(ActionState::AppearWithAnchor) || IsIn(ActionState::Swing) || IsIn(ActionState::Arming))
        _anchorIsActive = true;
    if (!IsIn(ActionState::Idle)) GetActionConfig(int(CurrentAction()));  // for the rest that follows
}

SailorAction RovivuSailor2022::GetNextAction() {
    // A queued action goes first and leaves the script where it is. Without one, Idle leads to the
    // next scripted action and any other action leads to Idle, so scripted actions are parted by a
    // rest.
    if (const ActionState queued = TakeQueuedAction(); queued != ActionState::None) return queued;
    return IsIn(ActionState::Idle) ? ActionState(script.Next()) : ActionState::Idle;
}

void RovivuSailor2022::OnBackToIdle() {
    // A clip may send this event while there is no state machine yet.
    if (_sm) Trigger(ActionState::Idle);
}

bool RovivuSailor2022::CheckAnimState(ActionState state) const {
    // Only Idle and BeHit can be recognised; every other state gives false. The clip is spelled
    // "Behit", unlike the trigger "BeHit".
    return state == ActionState::Idle ? ShowsIdleClip()
                                      : state == ActionState::BeHit && _animator->state().is("Behit");
}

void RovivuSailor2022::StateIdle(Phase phase) {
    // Attacks and leaps switch the trail on and leave it to Idle to switch it off.
    _effectAnchorTrail->setActive(false);
    if (phase == Phase::Enter) {
        BeginRest();
        // Leap and Swing hide the shadow, and landing does not bring it back; this does.
        ActiveShadow(true);
    } else if (phase == Phase::Update && HasRested()) {
        const ActionState next = GetNextAction();
        CDebug::Log(format("current {0} nexxt:{1}", CurrentAction(), next));
        Trigger(next);
    }
}

// --- His entrance -----------------------------------------------------------------------------------------

void RovivuSailor2022::FindAppearPoint() {
    _jumpPoints.clear();
    _appearPosition = world().find("SailorAppear");
    if (!_appearPosition) {
        log::error("The scene has no \"SailorAppear\"", this);
        _appearPosition = create("SailorAppear");
        _appearPosition->setPosition(rovivuStartPos);
    }
    List<Handle<SceneObject>> marks;
    AddDescendants(*_appearPosition, marks);
    const std::string wanted = format("id_{0}", BossStringValue(BossStr::PositionId));
    // With a PositionId of 3, the first mark whose name contains "id_3" is taken.
    const int found =
        marks.findIndex([&](const auto& mark) { return mark->name().find(wanted) != wanted.npos; });
    // Without a match the root itself remains his place, and all marks below it become jump
    // points; with one, only those below the match do.
    if (found >= 0) _appearPosition = marks[found];
    AddDescendants(*_appearPosition, _jumpPoints);
}

void RovivuSailor2022::StateAppear(Phase phase) {
    constexpr float kLeaps = 1, kRoars = 0.5f, kRoarsWithAnchor = 1.5f;  // seconds
    if (phase == Phase::Update) {
        // The entrance ends when the animator shows the idle clip, not when the leap lands.
        if (CheckAnimState(ActionState::Idle)) Trigger(ActionState::Idle);
    } else if (phase == Phase::Exit) {
        EndEntrance();
        HideControls(false);
    } else {
        FindAppearPoint();
        const Vector3 point = _appearPosition->position();
        const Vector3 towardsPlayer = (GetTargetPosition() - point).withY(0).normalized();
        _appearPosition->setForward(towardsPlayer);
        // He starts behind the point as seen from the player and leaps forward onto it. With the
        // point at (0, 0, 0), the player at (0, 0, 10) and the default distance of 3, he starts at
        // (0, 0, -3).
        object().place(point - towardsPlayer * _apearBackDistance, _appearPosition->rotation());
        Leap(point, _apearJumpHeight, _jumpBackCurve, kLeaps, 0, [this] {
            Sound(_anchorIsActive ? "Attack_Anchor" : "Jump");
            Sound("Roar", _anchorIsActive ? kRoarsWithAnchor : kRoars);
            DoBigShakeCam();
            DoStompFx();
        });
        Sound("Appear");
        DoShieldMat(1);
    }
}

// --- Turns and leaps --------------------------------------------------------------------------------------

/// True when he has to turn first; the present action then comes again.
bool RovivuSailor2022::CheckAndTriggerTurnIfNeed(const Vector3& point) {
    constexpr float kNearEnough = 5;  // degrees
    // Stored even when no turn is needed, because the leap in StateJumpPoint and StartSwing use it
    // as their target.
    _targetLookPoint = point;
    // Height is dropped from the direction, so a target above or below him does not count as a
    // turn.
    const float angle =
        signedAngle(object().forward(), (point - object().position()).withY(0), Vector3::up());
    if (std::abs(angle) <= kNearEnough) return false;
    _conditionAction = CurrentAction();
    // An angle of -30 degrees gives TurnLeft and 30 gives TurnRight, while 4 has already returned
    // false above.
    Trigger(angle < 0 ? ActionState::TurnLeft : ActionState::TurnRight);
    return true;
}

void RovivuSailor2022::StateTurn(Phase phase) {
    if (phase == Phase::Enter) _timer = 0;
    if (phase != Phase::Update) return;
    _timer += _sm->deltaTime;
    const Quaternion _targetTurn =
        Quaternion::lookRotation((_targetLookPoint - object().position()).withY(0));
    // Holds still for _delayRotate, then grows, and jumps to 1 at _rotateTime so the turn surely
    // completes. With the defaults of 0.5 and 0.15, the share is 0 at 0.1 s, 0.3 at 0.3 s and 1 at
    // 0.5 s.
    const float share = _timer >= _rotateTime ? 1 : clamp01((_timer - _delayRotate) / _rotateTime);
    // Starts from the present rotation at each update, not from the first one, so the shares add
    // up and he turns faster than the share alone suggests.
    object().setRotation(slerp(object().rotation(), _targetTurn, share));
}

void RovivuSailor2022::Leap(const Vector3& target, float height, const Curve& curve, float duration,
                            float delay, std::function<void()> onLanding) {
    // Kept in _jumpTween so that OnSpeed can halt the leap and a stun or death can stop it. The
    // lambda copies target and onLanding, since it runs long after this call has returned.
    _jumpTween = RovivuUtils::JumpToPoint(object(), target, height, curve, duration, delay, [=, this] {
        // Puts him exactly on the target before onLanding raises dust at his position.
        object().setPosition(target);
        onLanding();
    });
    ActiveShadow(false);
}

void RovivuSailor2022::Land() {
    Sound("Jump");
    DoBigShakeCam();
    if (!IsIn(ActionState::JumpToPlayer)) DoLandingFx();
}

void RovivuSailor2022::StateJumpToPlayer(Phase phase) {
    constexpr float kLooksDown = 35;
    _effectAnchorTrail->setActive(true);
    if (phase != Phase::Enter || CheckAndTriggerTurnIfNeed(GetTargetPosition())) return;
    const Vector3 player = GetTargetPosition();
    // A point on the line from the player to him, 2 m from the player by default. The direction
    // keeps its height, so the point may hang in the air when he stands higher; the ray below
    // brings it down to the ground.
    const Vector3 point =
        player + (object().position() - player).normalized() * _jumpPointFrontOfPlayerDistance;
    const auto ground = physics().ray(point, Vector3::down(), kLooksDown, maskOf({kLayerGround}));
    // Where the ray meets no ground, he leaps to the unprojected point.
    Leap(ground ? ground->point : point, _jumpToPlayerHeight, _jumpCurve, _jumpToPlayerDur,
         _jumpToPlayerDelay, [this] { Land(); });
}

void RovivuSailor2022::StateJumpBack(Phase phase) {
    constexpr float kThere = 1;
    if (phase != Phase::Enter) return;
    // Back home the round starts anew, so the next jump goes to index 1 if there are several
    // points.
    _jumpIndex = 0;
    const Vector3 home = _appearPosition->position();
    // Already there, he skips the leap and goes straight to Idle.
    if (distance(object().position(), home) <= kThere) return Trigger(ActionState::Idle);
    Sound("Appear");
    Leap(home, _apearJumpHeight, _jumpBackCurve, _jumpToPlayerDur, _jumpBackDelay, [this] { Land(); });
}

/// By a leap, or on the anchor's chain.
void RovivuSailor2022::StateJumpPoint(Phase phase) {
    constexpr float kHeight = 10, kFlies = 0.75f, kCrouches = 0.4f;
    if (phase != Phase::Enter) return;
    // Also keeps the modulo below from dividing by zero.
    if (_jumpPoints.empty()) return Trigger(ActionState::Idle);
    // Moves on only if no point is waiting. With three points the index goes 0, 1, 2, 0; when the
    // action comes back after a turn, _getJumpPoint is still true and the same point is kept.
    if (!_getJumpPoint) _jumpIndex = (_jumpIndex + 1) % _jumpPoints.size();
    _getJumpPoint = CheckAndTriggerTurnIfNeed(_jumpPoints[_jumpIndex]->position());
    CDebug::Log(format(" StateJump {0}", _getJumpPoint));
    if (_getJumpPoint) return;
    if (IsIn(ActionState::JumpPoint))
        return Leap(_targetLookPoint, kHeight, _jumpBackCurve, kFlies, kCrouches, [this] { Land(); });
    // A swing does not move him yet; StartSwing does that when the clip calls for it.
    Sound("Attack_Anchor");
    ActiveShadow(false);
}

void RovivuSailor2022::StartSwing() {
    constexpr float kSwings = 0.66f;
    // The check keeps an event that arrives after he has left the swing, through a stun for
    // example, from moving him.
    if (IsIn(ActionState::Swing)) _jumpTween = tweenPosition(object(), _targetLookPoint, kSwings);
}

void RovivuSailor2022::StateArming(Phase phase) {
    constexpr float kLifts = 1;
    if (phase == Phase::Enter && !CheckAndTriggerTurnIfNeed(GetTargetPosition()))
        Sound("Attack_Anchor", kLifts);
}

/// Slowed by much, he hangs in the air and his window stays open.
void RovivuSailor2022::OnSpeed() {
    constexpr float kHaltsBelow = 0.5f;
    PhasedBoss::OnSpeed();
    CDebug::Log(format("_anim speed {0}", _animSpeed));
    if (_animSpeed < kHaltsBelow) {
        for (const Tween& tween : {window.RunningTween(), _jumpTween}) {
            // Only playing tweens are noted, so a second slowdown does not add one that is already
            // halted.
            if (tween.isPlaying()) _pauseTween.add(tween.pause());
        }
    } else {
        // The list is emptied as it is taken, so each tween is resumed once.
        for (const Tween& tween : std::exchange(_pauseTween, {})) tween.resume();
    }
}

// --- Blows ------------------------------------------------------------------------------------------------

void RovivuSailor2022::StateAttack(Phase phase) {
    const SailorBlow& blow = *BlowOf(CurrentAction());
    if (blow.hasTrail) _effectAnchorTrail->setActive(true);
    if (phase == Phase::Enter) {
        _lastAttack = blow.action;
        // Kept in a field because the later phases of this same attack must also know that it gave
        // way to a turn.
        _needtoTurn = CheckAndTriggerTurnIfNeed(GetTargetPosition());
    }
    // No window was prepared in either case, so there is none to open or leave.
    if (_needtoTurn || blow.weakParts.empty()) return;
    if (phase == Phase::Exit) return window.Leave();
    if (phase == Phase::Enter) {
        // For AttackRangedTopdown this makes 0.01 + 0.75 = 0.76 s; the other blows wait 0.01 s.
        window.Prepare(window._chargingSkillDelay + blow.later);
        return Sound("Charging");
    }
    if (!window.IsDue(_sm->deltaTime)) return;
    const auto row = GetActionConfig(int(blow.action));
    std::function<void()> _chargingAct;
    // Left empty for the other blows, whose clip gives the moment of impact.
    if (blow.landsByItself) _chargingAct = [this] { AttackDone(); };
    window.Open(blow.weakParts, WeakpointHp(row), row ? row->SlowMotionTime : 0, _chargingAct);
}

void RovivuSailor2022::LandBlow(bool isFull) {
    constexpr float kLightShare = 0.33333334f;
    // OnBreakWeakPoint sets None, so a clip event that still arrives from a cancelled blow does no
    // harm.
    if (_lastAttack == ActionState::None) return;
    const float amount = std::trunc(float(DamageOf(GetActionConfig(int(_lastAttack)))));
    // Damage is cut to a whole number before the share is taken: 90.6 becomes 90, and a light blow
    // deals about 30.
    if (amount > 0) HurtTarget(isFull ? amount : amount * kLightShare);
    const SailorBlow* blow = BlowOf(_lastAttack);
    if (!blow) return;
    if (amount > 0 && blow->view && _player->cameraAnim)
        _player->cameraAnim->PlayCamAnim(NameId(blow->view), false, false);
    if (const char* sound = isFull ? blow->sound : blow->miniSound) Sound(sound);
}

bool RovivuSailor2022::isImmune() const {
    return IsIn(ActionState::Appear) || IsIn(ActionState::RoarUtil) || IsIn(ActionState::AppearWithAnchor);
}

void RovivuSailor2022::OnProtectorChangeState(StateMachine& armour) {
    // Other changes of the armour's state are ignored.
    if (armour.IsCurrentState(Protector::STATE_BROKEN)) OnBreakWeakPoint();
}

void RovivuSailor2022::OnBreakWeakPoint() {
    // Armour that breaks outside a charging window neither stuns him nor cancels anything.
    if (!window.IsCharging()) return;
    _lastAttack = ActionState::None;
    // This and the choice of sound read the present action, so both must come before the switch to
    // Stun.
    _canceledState = CurrentAction();
    Sound(IsIn(ActionState::AttackRangedFront) ? "Attack_Anchor" : "Appear");
    window.Cancel();
    _jumpTween.stop();
    Trigger(ActionState::Stun);
    stones.CancelThrowStones();
}

void RovivuSailor2022::StateHurt(Phase phase) {
    if (phase != Phase::Enter) return;
    window.Leave();
    if (IsIn(ActionState::Stun)) _effectAnchorTrail->setActive(false);
}

// --- Barrels ----------------------------------------------------------------------------------------------

void RovivuSailor2022::SetupStone() {
    const auto row = GetActionConfig(int(ActionState::AtackRangedThrowBarrel));
    // Chosen once per fight; ThrowPrepareStone uses this template for every barrel. Without a row,
    // index 0 is taken.
    _bigStone = BossStones::TemplateAt(_baseBigStone, row ? row->StoneIndex : 0);
    stones.Stock(_bigStone, 1);
}

void RovivuSailor2022::StateThrowBarrel(Phase phase) {
    constexpr float kLifts = 1, kThrows = 3;  // seconds
    if (phase == Phase::Exit) ActiveAnchor(true);
    if (phase != Phase::Enter) return;
    // Put away before the turn check; if he does give way to a turn, the Exit phase brings the
    // anchor back.
    ActiveAnchor(false);
    _lastAttack = ActionState::AtackRangedThrowBarrel;
    if (CheckAndTriggerTurnIfNeed(GetTargetPosition())) return;
    Sound("Charging", kLifts);
    Sound("Attack_Barrel", kThrows);
}

void RovivuSailor2022::ThrowPrepareStone() {
    // The clip can still send this event after his death, and no barrel may appear then.
    if (isDeadAlready) return;
    const auto row = GetActionConfig(int(ActionState::AtackRangedThrowBarrel));
    stones.Prepare(_bigStone, _barrelRoot, row ? WeakpointHp(row) : _baseStoneHp)
        ->SetDestroyFx(BARREL_EXPLODE_STR);
}

void RovivuSailor2022::ThrowDone() {
    constexpr float kScatter = 1.3f;
    const auto row = GetActionConfig(int(ActionState::AtackRangedThrowBarrel));
    for (const Handle<OBThrowByRovivu>& barrel : stones.LetGo(DamageOf(row))) {
        // Each barrel starts from a random spot within 1.3 of its place, so barrels thrown
        // together do not share one path.
        const Vector3 from = barrel->object().position() + gameRandom().insideUnitSphere() * kScatter;
        barrel->RovivuThrow(targetPlayer, from, GetTargetPosition());
        Sound("Flying");
    }
}

List<Handle<FastCollider>> RovivuSailor2022::GetWeakPointColliers() {
    List<Handle<FastCollider>> colliders = RovivuBase::GetWeakPointColliers();
    // Adds the barrels' colliders, so they count as weak points beside those of his body.
    colliders.addRange(stones.StoneColliders);
    return colliders;
}

void RovivuSailor2022::SetSlowMotion(float speed) {
    RovivuBase::SetSlowMotion(speed);
    stones.SetSlowMotion(speed);
}

void RovivuSailor2022::ResumeSlowMotion() {
    RovivuBase::ResumeSlowMotion();
    // Full speed for the barrels, in step with the base.
    stones.SetSlowMotion(1);
}

// --- Looks ------------------------------------------------------------------------------------------------

void RovivuSailor2022::ActiveAnchor(bool isActive) {
    // Both conditions must hold: asking for the anchor before he owns it keeps it hidden.
    _anchorRoot->setActive(isActive && _anchorIsActive);
    _anchorMesh->setActive(isActive && _anchorIsActive);
}

void RovivuSailor2022::SetDefaultMat() {
    ScriptedBoss::SetDefaultMat();
    for (const Handle<Renderer>& renderer : _anchorRens) renderer->setMaterial(_defaultAnchorMat);
}

void RovivuSailor2022::WearMaterial(const Handle<Material>& material) {
    _bodyMat->setMaterial(material);
    for (const Handle<Renderer>& renderer : _anchorRens) renderer->setMaterial(material);
}

void RovivuSailor2022::DoShakeCam(int dir) {
    if (_player->cameraAnim) _player->cameraAnim->PlayCamAnim(CameraAnim::PosCamAnim::Center);
    // Any dir other than 0 or 1 passes no fist, and the dust rises at his feet.
    RaiseDust(_effectAppear, dir == 1 ? _rFist : dir == 0 ? _lFist : nullptr);
}

void RovivuSailor2022::DoBigShakeCam() {
    if (_player->cameraAnim) _player->cameraAnim->PlayCamAnim(CameraAnim::PosCamAnim::GrenadesExplosion);
}

/// At a fist, or else at his feet.
void RovivuSailor2022::RaiseDust(const Handle<SceneObject>& effect, const Handle<SceneObject>& fist) {
    constexpr float kOverFist = 0.2f, kOverFeet = 0.25f;
    const Vector3 place =
        (fist ? *fist : object()).position() + Vector3::up() * (fist ? kOverFist : kOverFeet);
    effect->place(place, Quaternion::identity());
    effect->setActive(true);
    playParticles(effect);
}

// --- His end ----------------------------------------------------------------------------------------------

void RovivuSailor2022::OnDeadHandler() {
    constexpr float kSecondCry = 0.75f;
    _effectRage->setActive(false);
    _effectAnchorTrail->setActive(false);
    window.Cancel();
    _jumpTween.stop();
    stones.CancelThrowStones();
    // Trigger refuses every change once he is in Dead, so whatever must be stopped is stopped
    // around this one switch.
    Trigger(ActionState::Dead);
    Sound("Dead");
    Sound("Dead2", kSecondCry);
}

void RovivuSailor2022::StateDead(Phase phase) {
    if (phase == Phase::Enter) DoDead();
}

void RovivuSailor2022::PlayDeath() {
    // Set before the base plays the death; where IsKR holds, the flag keeps the value it had.
    if (_fxDead && !AutoDetectCountry::IsKR()) _fxDead->batAanim = true;
    PhasedBoss::PlayDeath();
}

void RovivuSailor2022::EffGold(float delay) {
    const Handle<Gameplay> battle = Gameplay::instance();
    // Bound to the battle and capturing only its handle, so the win does not depend on this boss
    // still existing when the delay ends. Waves before the last do nothing here.
    callAfter(battle, delay, [battle] {
        if (battle->IsLastWave()) WinBattleAfter(kUntilWon);
    });
}

RovivuBase::BlowSide RovivuSailor2022::SideOfBlow() const {
    switch (CurrentAction()) {
        case ActionState::AttackRangedLeft:
        case ActionState::AttackMeleeLeft:
        case ActionState::AttackMeleeFrontLeft:
            return BlowSide::Left;
        case ActionState::AttackRangedRight:
        case ActionState::AttackMeleeRight:
        case ActionState::AttackMeleeFrontRight:
            return BlowSide::Right;
        // Frontal and topdown blows, and all actions that are no blow, count as Center.
        default:
            return BlowSide::Center;
    }
}

DESCRIBE(RovivuSailor2022, PhasedBoss) {
    FIELDS(_actions, _bodyMat, _defaultBodyMat, _dangerBodyMat, _apearJumpHeight, _apearBackDistance,
           _jumpPointFrontOfPlayerDistance, _jumpToPlayerHeight, _jumpToPlayerDelay, _jumpToPlayerDur,
           _jumpBackDelay, _jumpCurve, _jumpBackCurve, _rotateTime, _delayRotate);
    FIELDS(_baseBigStone, _baseStoneHp, _rFist, _lFist, _barrelRoot, _anchorRoot, _anchorMesh, _anchorRens,
           _defaultAnchorMat, _effectRage, _effectAnchorTrail, _effectJump, _effectAppear, _fxDead);
    // No state handler calls StartSwing or ThrowPrepareStone; his clips reach them as events,
    // which ties the act to the moment shown.
    OPERATIONS(OnBackToIdle, StartSwing, ThrowPrepareStone, ActiveArchon, DoShakeCam, DoStompFx, DoLandingFx,
               MiniAttackDone, PlaySoundFormAnimation);
}

}  // namespace QProject
