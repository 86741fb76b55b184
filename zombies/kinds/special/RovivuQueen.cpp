/*
 * Runs a flying boss as a loop between her animator and her state machine. Trigger asks the
 * animator for a clip, UpdateState turns the clip that plays into a state, and that state's
 * handler leads on to the next deed, mostly through DecideNextAction. The phases in fight give a
 * deed its meaning: _curPhase steers the choice and the howl, while prevPhase tells AttackDone
 * which strike to make and DazedState what was interrupted. Broken armour, broken weak points or
 * enough damage during a howl cut into this loop and ask for the hit reaction.
 */
#include "zombies/kinds/special/RovivuQueen.h"

#include <cmath>

#include "battle/Gameplay.h"
#include "battle/effects/LighttingEffect.h"
#include "battle/effects/SC_EF_LoadEF_01.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/player/PlayerController.h"
#include "battle/player/RaidbossPlayerInfo.h"
#include "battle/shots/FastCollider.h"
#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/GameState.h"
#include "core/definitions/QDefine.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/animation/Animator.h"
#include "engine/assets/Assets.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/physics/Physics.h"
#include "flow/battle/RaidBossManager_QV2.h"
#include "skills/EffectPoolManager.h"
#include "zombies/RovivuUtils.h"
#include "zombies/body/Protector.h"
#include "zombies/body/RovivuModelData.h"
#include "zombies/body/WeakPoints.h"
#include "zombies/body/WeakpointUI.h"
#include "zombies/kinds/special/QueenRootBase.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

namespace {

constexpr float kQueenRests = 1;  // seconds after each deed

bool IsQueensRaid() {
    return QSystem::instance()->missiontype() == MissionType::RaidBoss_QV2;
}

void ShowQueensEffect(const Handle<SceneObject>& effect, bool isShown) {
    if (effect) effect->setActive(isShown);
}

}  // namespace

// --- Life -------------------------------------------------------------------------------------------------

bool RovivuQueen::IsBoss() {
    // The question also stores its answer: each call sets the boss flag anew from the type of
    // mission.
    SetIsBossType(IsQueensRaid());
    return IsBossType();
}

void RovivuQueen::ListDetectExplosion() {
    for (const char* name :
         {"Bip001 Head", "Bip001 Spine", "Bip001 Footsteps", "Bone020", "Bone046", "Bone008", "Bone029"}) {
        // A bone that this model lacks is passed over, so the list holds no null handles.
        if (const Handle<SceneObject> bone = object().findDeep(name)) listDetectExplosion.add(bone);
    }
}

void RovivuQueen::BeginLife() {
    constexpr float kMarkerScale = 1.3f;
    // Clears phases, counters and flags together, among them playedAnimDead, without which a
    // second life would have no death scene.
    fight = {};
    animator = object().component<Animator>();
    animator->speed = 1;
    // Removed before it is added, so that a queen who lives again hears of her death once and not
    // once for each life.
    OnRovivuDie.remove(this, &RovivuQueen::OnDie);
    OnRovivuDie.add(this, &RovivuQueen::OnDie);
    OnSpeedChanged.add(this, &RovivuQueen::OnSpeedChange);  // its list ends with each life
    _weakpoint = Shared<WeakPointsV2>::make(this, _baseUIWeakpoint, kMarkerScale);
    _weakpoint->AllWeakpointBreakHandler = [this] { OnBreakWeakPoint(); };
    RovivuModelData::ActivateModel(ModelStatus::Full, this);
    ShowShield(false);

    Register(RovivuState::Appear, &RovivuQueen::AppearState);
    Register(RovivuState::Idle, &RovivuQueen::IdleState);
    Register(RovivuState::Move, &RovivuQueen::MoveState);
    Register(RovivuState::Attack, &RovivuQueen::AttackState);
    Register(RovivuState::HowlBack, &RovivuQueen::HowlBackState);
    Register(RovivuState::BeHit, &RovivuQueen::BeHitState);
    Register(RovivuState::WaitingToAttack, &RovivuQueen::DazedState);
    Register(RovivuState::Dead, &RovivuQueen::DeadState);
}

bool RovivuQueen::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                              float rovivuRotate) {
    if (!StateMachineBoss::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate)) return false;
    Trigger(RovivuState::Appear);
    // The third argument is the time a full regeneration takes: armour 500 at a speed of 25 gives
    // 20 s. A speed of 0 or less gives 0 instead of a division by zero.
    protector =
        Shared<Protector>::make(this, armor, speedRegenArmor > 0 ? float(armor / speedRegenArmor) : 0, false);
    protector->sm.OnStateChanged.add(this, &RovivuQueen::OnProtectorStateChanged);
    MakePoisons();
    if (const auto hud = MainUIEvent::instance()) hud->ToggleDead(true, true, object());
    return true;
}

void RovivuQueen::MakePoisons() {
    constexpr int kHands = 2;
    // Flasks that still exist are kept and only the gaps are filled: with one left, the loop below
    // makes one copy. The check for the component on the original keeps null handles out of the
    // list.
    listPoison.removeWhere([](const Handle<OBThrowByRovivu>& poison) { return !poison; });
    const Handle<SceneObject> original = load<SceneObject>("Prefab/ObjectThrow/Z_BossQueenThrow");
    while (original && original->component<OBThrowByRovivu>() && listPoison.size() < kHands) {
        listPoison.add(world().copyInactive(original, object())->component<OBThrowByRovivu>());
    }
}

void RovivuQueen::frame() {
    if (!GoOnPreparing()) return;
    // The animator is read before the machine runs, so the handlers work in the state whose clip
    // is playing now. The charge moves her outside the machine and therefore has its own test for
    // pause and frost.
    UpdateState();
    sm->Update(TimeScaleManager::ScaleDeltaTime());
    RovivuBase::frame();
    if (fight.moveUtimate && !QSystem::instance()->state.isGamePaused && !beingFrozen) Charge();
    TurnToTarget();
}

void RovivuQueen::TurnToTarget() {
    constexpr float kLeastAngle = 1;  // degrees
    const Vector3 way = GetTargetPosition() - object().position();
    // On the very spot of the target there is no direction to face, so she keeps her own.
    // Deviations of up to one degree are left alone.
    if (way != Vector3() && angle(way, object().forward()) > kLeastAngle) object().setForward(way);
}

// --- Her animator -----------------------------------------------------------------------------------------

void RovivuQueen::OnSpeedChange() {
    // Clips and flight slow down alike: 1 of an original 2 plays both at half speed. An original
    // speed of 0 can't be divided by and leaves the animator as it is.
    if (originalSpeed > 0) animator->speed = moveSpeed / originalSpeed;
    tweenMove.speed(animator->speed);  // frozen, she hangs in the air
}

void RovivuQueen::UpdateState() {
    using enum RovivuState;
    // Both attack clips lead to the same state. Howl and HowlLoop are kept apart, because the
    // handler for howling belongs to the loop alone.
    static constexpr std::pair<NameId, RovivuState> kStates[] = {{"Appear", Appear},
                                                                 {"Idle", Idle},
                                                                 {"Move", Move},
                                                                 {"Howl", Howl},
                                                                 {"HowlLoop", HowlBack},
                                                                 {"Behit_Start", BeHit},
                                                                 {"Dizzy", WaitingToAttack},
                                                                 {"Attack", Attack},
                                                                 {"Attack1", Attack},
                                                                 {"Dead", Dead}};
    const StateInfo playing = animator->state();
    for (const auto& [name, state] : kStates) {
        if (playing.is(name)) return SwitchTo(state);
    }
    // These clips change no state, so the hit or death state stays current and goes on calling
    // DoFalling. They only tell it how far the fall has come: 1 while falling, 2 once down.
    if (playing.is("Behit_Falling") || playing.is("DeadIdle")) fight.fallingStep = 1;
    if (playing.is("Behit_End") || playing.is("DeadEnd")) fight.fallingStep = 2;
}

/// In place of any that her animator hasn't followed yet.
void RovivuQueen::Trigger(RovivuState state) {
    using enum RovivuState;
    static constexpr std::pair<RovivuState, NameId> kTriggers[] = {
        {Idle, "Idle"}, {Move, "Move"},     {Attack, "Attack"}, {BeHit, "Behit"},
        {Dead, "Dead"}, {Appear, "Appear"}, {Howl, "Howl"},     {LieDown, "Fall"}};
    // A further hit while she reels, or in the state right after it, would start the reaction over
    // again.
    if (state == BeHit && (IsIn(BeHit) || sm->prev_state == int(BeHit))) return;
    // Once she is dead, only the clips of her death may be asked for; a late decision or hit must
    // not raise her.
    if (isDeadAlready && state != Dead && state != LieDown) return;
    // The attack that ends a charge has a trigger of its own. It is told by the phase, so Trigger
    // has to be called before AttackState changes that phase.
    const bool endsCharge = state == Attack && fight._curPhase == QueenPhase::Utimate;
    animator->resetTrigger("Attack1");
    for (const auto& [asked, trigger] : kTriggers) {
        // An animator's trigger waits until a transition uses it up. Clearing the others means
        // that an older wish can't fire after this one.
        animator->resetTrigger(trigger);
        if (asked == state) animator->setTrigger(endsCharge ? NameId("Attack1") : trigger);
    }
}

// --- What she does next -----------------------------------------------------------------------------------

void RovivuQueen::SetPhase(QueenPhase phase) {
    fight.prevPhase = fight._curPhase;
    fight._curPhase = phase;
}

void RovivuQueen::DecideNextAction() {
    constexpr int kLightningEvery = 2;  // attacks
    const auto go = [this](QueenPhase phase, RovivuState state) {
        SetPhase(phase);
        Trigger(state);
    };
    // The usual round, with a count from 0: the first decision makes it 1 and throws poison, the
    // second makes it 2 and howls, and the end of that howl sets it to 0 and strikes with
    // lightning. Armour found broken, or a finished daze, leads to the howl before the charge
    // instead.
    const bool isBeaten = fight._curPhase == QueenPhase::BasicAtt && protector->IsBroken();
    if (isBeaten || fight._curPhase == QueenPhase::KnowOut) {
        fight.utimateCanceled = false;
        go(QueenPhase::Utimate, RovivuState::Howl);
    } else if (fight._curPhase == QueenPhase::AvdAtt) {
        fight.tmpReceiveDmg = totalReceiveDmg;
        fight.attackCount = 0;
        // Going from AvdAtt to BasicAtt leaves AvdAtt in prevPhase, and by that AttackDone knows
        // that lightning is due.
        go(QueenPhase::BasicAtt, RovivuState::Attack);
    } else if (fight._curPhase != QueenPhase::Utimate) {
        fight.doAttack = true;
        const bool howls = ++fight.attackCount >= kLightningEvery && fight._curPhase == QueenPhase::BasicAtt;
        howls ? go(QueenPhase::AvdAtt, RovivuState::Howl) : go(QueenPhase::BasicAtt, RovivuState::Attack);
    } else if (fight.utimateCanceled) {
        fight.attackCount = 0;
        fight.delayAfterAction = kQueenRests;
        go(QueenPhase::BasicAtt, RovivuState::Idle);
    } else {
        Trigger(RovivuState::Move);  // the charge
    }
}

void RovivuQueen::AppearState(Phase phase) {
    if (phase != Phase::Enter) return;
    const Handle<QueenRootBase> root = QueenRootBase::OfBattle();
    // Without a root the points are emptied too, so GetMoveNextPoints finds no way and she fights
    // from where she stands.
    movePoints = root ? root->movePoints : decltype(movePoints)();
    if (root) object().setPosition(root->object().position());
    object().lookAt(GetTargetPosition());
    fight.appearing = true;
    SetPhase(QueenPhase::Appear);
}

void RovivuQueen::IdleState(Phase phase) {
    if (phase == Phase::Enter) {
        fight._triggerCalled = false;
        FindTargetPlayer();
    } else if (phase == Phase::Update) {
        // The rest is counted down in the machine's own time. _triggerCalled then lets Move be
        // asked for once, however long the animator takes to leave the idle clip.
        fight.delayAfterAction -= sm->deltaTime;
        if (fight.delayAfterAction > 0 || fight._triggerCalled) return;
        fight._triggerCalled = true;
        Move();
    }
}

// --- Floating ---------------------------------------------------------------------------------------------

void RovivuQueen::MoveState(Phase phase) {
    if (phase != Phase::Update) {
        fight.startMove = fight._triggerCalled = false;
    } else if (!fight.startMove) {
        // The way is started by the first update and not by each one, which would begin a new
        // tween every frame. Entering and leaving clear the mark for the next flight.
        fight.startMove = true;
        MoveThrouPoint(normalMoveDuration, GetMoveNextPoints());
    }
}

/// From where the last way ended to the next attack point; the first way, to the end of her appearance.
List<Vector3> RovivuQueen::GetMoveNextPoints() {
    using Type = RovivuQueenMovePoint::PointType;
    List<Vector3> path;
    for (int pass = 0; pass < movePoints.size(); ++pass) {
        // With the points Appear, AppearEnd, Attack, Move, Attack and an index of 0, the first way
        // is point 0 and ends at index 1. Then follow the ways 2, then 2-3-4, then 4-2, where the
        // number wraps round and the points of her appearance are skipped.
        const int number = (fight.attackPointIndex + pass) % movePoints.size();
        const Type type = movePoints[number]->pointType;
        const bool joins =
            fight.appearing ? type == Type::Appear : type == Type::Move || type == Type::Attack;
        if (joins) path.add(movePoints[number]->object().position());
        // The point she starts from is itself an attack point as a rule; without pass > 0 the way
        // would end where it began. AppearEnd closes the first way without being part of it.
        if ((pass > 0 && type == Type::Attack) || (fight.appearing && type == Type::AppearEnd)) {
            fight.attackPointIndex = number;
            return path;
        }
    }
    // No closing point was found: the points gathered so far are dropped and the index stays.
    return {};
}

/// Without a way she stays for that time, and fights on from where she is.
void RovivuQueen::MoveThrouPoint(float duration, const List<Vector3>& path) {
    if (fight._curPhase == QueenPhase::Utimate) return BeginCharge();
    // The tween to her own place moves nothing, but it still completes, and without that
    // completion no next deed would be chosen.
    tweenMove = path.empty() ? tweenPosition(object(), object().position(), duration)
                             : tweenPath(object(), path, duration);
    tweenMove.ease(normalMoveEase).speed(animator->speed).onComplete([this] { MoveComplete(); });
}

void RovivuQueen::MoveComplete() {
    fight.delayAfterAction = kQueenRests;
    // One decision for each flight; a second would raise attackCount again and spoil the order of
    // attacks.
    if (fight._triggerCalled) return;
    fight._triggerCalled = true;
    fight.appearing ? Trigger(RovivuState::Howl) : DecideNextAction();
}

void RovivuQueen::BeginCharge() {
    const Vector3 target = targetPlayer ? targetPlayer->GetTransform()->position() : GetTargetPosition();
    fight.moveUtimate = true;
    fight.countMoveUtimate = 0;
    // The direction is fixed here for the whole charge, which is why a player can step out of its
    // way. The second vector is level and at right angles to it, and carries the sway.
    fight.cacheUtilmateDir = (target - object().position()).normalized();
    fight.cacheUtilmateDirLeft = cross(fight.cacheUtilmateDir, Vector3::up()).normalized();
    object().lookAt(target);
}

void RovivuQueen::Charge() {
    constexpr float kStrikesFrom = 5;  // metres
    const float delta = TimeScaleManager::ScaleDeltaTime();
    // The sine swings between -1 and 1, so with utimateMoveAmpSpeed 3 she drifts sideways at up to
    // 3 metres a second, while utimateMoveSpeed carries her ahead unchanged.
    const float sway = std::sin(utimateMoveOffset + utimateMoveFreqSpeed * fight.countMoveUtimate);
    fight.countMoveUtimate += delta;
    const Vector3 velocity =
        fight.cacheUtilmateDirLeft * (utimateMoveAmpSpeed * sway) + fight.cacheUtilmateDir * utimateMoveSpeed;
    object().move(velocity * delta, Axes::World);

    const Vector3 way =
        (targetPlayer ? targetPlayer->GetTransform()->position() : GetTargetPosition()) - object().position();
    // A target 8 metres to the side never comes within 5. As soon as she is level with it and
    // beyond, the product turns negative and she strikes all the same, instead of flying on for
    // ever.
    const bool hasPassed = dot(way, fight.cacheUtilmateDir) < 0;  // a target that has moved aside
    if (way.length() > kStrikesFrom && !hasPassed) return;
    fight.moveUtimate = false;
    fight.doAttack = true;
    Trigger(RovivuState::Attack);
}

// --- Howling ----------------------------------------------------------------------------------------------

void RovivuQueen::HowlBackState(Phase phase) {
    if (phase == Phase::Enter) return BeginHowl();
    if (phase == Phase::Update) return Howl();
    ShowQueensEffect(howlEff, false);
    for (const Handle<SceneObject>& energy : EnergyObjs) ShowQueensEffect(energy, false);
    if (IsQueensRaid()) ShowShield(false);
}

void RovivuQueen::BeginHowl() {
    SoundManager::PlayAudio2D(EffectID::QueenHowl);
    fight.howlTime = 0;
    // A new howl can be broken off again: cancelChanneling has blocked ReceiveDmg and
    // OnBreakWeakPoint since the last interruption.
    fight._triggerCalled = fight.cancelChanneling = false;
    if (fight.appearing) {
        ShowQueensEffect(howlEff, true);
        ShowShield(true);
    }
    if (fight._curPhase == QueenPhase::Utimate) {
        protector->StartRegen();
        // Before a charge the armour begins to regenerate and three parts become weak points.
        // Their limit is a share of her health: 1000 at a share of 0.05 gives 50. The other howls
        // have no weak points.
        _weakpoint->SetWeakPoints(std::floor(totalHP * WEAPOINT_UTIMATE_THRESHOLE_BREAK),
                                  {RovivuPart::Head, RovivuPart::LeftWing, RovivuPart::RightWing});
        return;
    }
    for (const Handle<SceneObject>& energy : EnergyObjs) ShowQueensEffect(energy, fight.doAttack);
    WeakPointsOff();
}

void RovivuQueen::Howl() {
    fight.howlTime += sm->deltaTime;
    if (fight.howlTime < HOWL_DURATION_BASE) return;
    if (fight.appearing) {
        if (IsQueensRaid()) RaidBossManager_QV2::startCountDown() = true;
        // With a base of 3 s and a show-off of 2 s, the raid's countdown is switched on from
        // second 3 and she goes to idle at second 5.
        if (fight.howlTime < HOWL_DURATION_BASE + HOWL_DURATION_SHOWOFF) return;
        Trigger(RovivuState::Idle);
        fight.appearing = false;
        // Marks this howl as answered. While the loop still plays, later frames get past the
        // branch for her appearance and would otherwise choose an attack at once.
        fight._triggerCalled = true;
        if (const auto hud = MainUIEvent::instance()) hud->ToggleDead(false, false, nullptr);
        return;
    }
    if (!fight._triggerCalled) {
        fight._triggerCalled = true;
        DecideNextAction();
    }
    // With a base of 3 s the decision falls at second 3. If the loop still plays at second 6, the
    // mark is cleared and DecideNextAction is asked again in each following frame.
    if (fight.howlTime >= 2 * HOWL_DURATION_BASE) fight._triggerCalled = false;  // her animator didn't follow
}

// --- Attacks ----------------------------------------------------------------------------------------------

void RovivuQueen::AttackState(Phase phase) {
    // The charge is over when its attack clip begins. SetPhase moves Utimate into prevPhase, where
    // AttackDone looks for it.
    if (phase == Phase::Enter && fight._curPhase == QueenPhase::Utimate) SetPhase(QueenPhase::BasicAtt);
}

void RovivuQueen::AttackDone() {
    if (!targetPlayer || isDeadAlready) return;
    if (fight.prevPhase == QueenPhase::AvdAtt) return StrikeWithLightning();
    if (fight.prevPhase != QueenPhase::Utimate) return ThrowPoison();
    Hurt(UTIMATE_DMG_RATE, AnimAttackType::RightHandDown);
    WeakPointsOff();
    fight.attackCount = 0;
    // The same phase once more, but now prevPhase is BasicAtt too, so the next plain attack throws
    // poison and doesn't repeat the heavy blow.
    SetPhase(QueenPhase::BasicAtt);
}

void RovivuQueen::Hurt(double rate, AnimAttackType type) {
    fight.lastAttackType = type;
    // Fractions are cut off, not rounded: 15 at a rate of 1.5 is 22.
    targetPlayer->BeHit(std::trunc(damage * rate), RovivuModel::Queen, this, false);
}

void RovivuQueen::ThrowPoison() {
    constexpr double kFlasksToHerLife = 10;
    // A flask gets a tenth of her health, in whole numbers: 12345.6 becomes 12345 and then 1234.
    const double throwHp = std::trunc(std::trunc(totalHP) / kFlasksToHerLife);
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    const Handle<SceneObject> aim =
        player && player->gun ? Handle<SceneObject>(player->gun->object()) : GetTarget();
    fight.lastAttackType = AnimAttackType::None;
    if (!listPoison.empty()) listPoison.first()->useXLeft = false;
    // Left hand and flask 0, right hand and flask 1. The number rises only in the second call, so
    // a flask is prepared and thrown under the same one.
    for (int flask = 0; const Handle<SceneObject>& hand : {lHand, rHand}) {
        RovivuUtils::PreparePoison(listPoison, flask, hand, this, throwHp, _goFxDestroyed);
        RovivuUtils::ShootPoison(listPoison, flask++, aim, targetPlayer, std::trunc(damage * BASIC_DMG_RATE));
    }
}

/// Scenery that can break takes it in the player's place.
void RovivuQueen::StrikeWithLightning() {
    const Vector3 from = headCollider->object().position(), target = GetTargetPosition();
    const auto cover = physics().line(from, target, maskOf({kLayerDynamic}));
    for (int bolt = 0; bolt < ATTACK_EFFECT_NUM; ++bolt) {
        if (const Handle<SceneObject> effect = EffectPoolManager::SpawnEff(AttackEffStr)) {
            effect->setPosition(from);
            LighttingEffect::StartAction(*effect, from, cover ? cover->point : target, true);
        }
        // With cover in the way a single bolt ends at the point of impact, and the return skips
        // both the other bolts and the damage.
        if (cover) return;
    }
    Hurt(AVD_DMG_RATE, AnimAttackType::None);
}

// --- Hits, armour and weak points -------------------------------------------------------------------------

void RovivuQueen::BeHitSkill(const SkillDamage& hit) {
    // Works on a copy, so the caller's hit keeps its type and its first-bullet bonus while she
    // takes it as plain damage.
    SkillDamage plain = hit;
    plain.powerFirstBullet = false;
    plain.damageType = DamageType::Normal;
    RovivuBase::BeHitSkill(plain);
    if (hit.gunDmg && weakpoints && weakpoints->HasWeak(RovivuPart::Head)) {
        // Skill damage from a gun also counts towards the head as a weak point, multiplied: 30 at
        // a factor of 2 is recorded as 60.
        _weakpoint->RecordDmg(RovivuPart::Head, hit.damage * weakpoints->weakPointMulti);
    }
}

void RovivuQueen::ReceiveDmg(double dmg) {
    RovivuBase::ReceiveDmg(dmg);
    // Only the howl before the lightning can be broken off by sheer damage. With 1000 health and a
    // share of 0.1, it takes 100 beyond the mark in tmpReceiveDmg.
    if (fight._curPhase != QueenPhase::AvdAtt || fight.cancelChanneling) return;
    if (totalReceiveDmg - fight.tmpReceiveDmg >= std::trunc(totalHP * WEAPOINT_ADV_THRESHOLE_BREAK))
        CancelChanneling();
}

void RovivuQueen::OnBreakWeakPoint() {
    WeakPointsOff();
    if (fight.cancelChanneling) return;
    // This reaction is without a fall: the trigger is taken back here, and behitDown keeps
    // BeHitState from lowering her.
    animator->resetTrigger("Fall");
    fight.utimateCanceled = true;
    fight.behitDown = false;
    CancelChanneling();
}

void RovivuQueen::CancelChanneling() {
    Trigger(RovivuState::BeHit);
    // Puts the interrupted phase into prevPhase, which DazedState reads later: after a broken
    // lightning howl she prepares a charge, after a broken charge she doesn't start another.
    SetPhase(QueenPhase::BasicAtt);
    fight.attackCount = 0;
    fight.delayAfterAction = kQueenRests;
    fight.moveUtimate = false;
    fight.cancelChanneling = true;
    WeakPointsOff();
}

void RovivuQueen::OnProtectorStateChanged(StateMachine& armour) {
    if (armour.IsCurrentState(Protector::STATE_PROTECT)) ShowShield(true);
    if (!armour.IsCurrentState(Protector::STATE_BROKEN)) return;
    Trigger(RovivuState::BeHit);
    // Has to follow Trigger, which clears Fall along with the other triggers. It is also set when
    // Trigger returns early because she is already reeling.
    animator->setTrigger("Fall");
    fight.behitDown = true;
    fight.moveUtimate = false;
    ShowShield(false);
    WeakPointsOff();
}

void RovivuQueen::WeakPointsOff() {
    _weakpoint->Deactive(false);
}

void RovivuQueen::ShowShield(bool isShown) {
    ShowQueensEffect(ShieldObj, isShown && !IsQueensRaid());
}

// --- Falling ----------------------------------------------------------------------------------------------

void RovivuQueen::PlanFall() {
    constexpr float kDeepest = 1000;
    // The flight has to stop first, or the tween would go on setting the position against the
    // fall.
    tweenMove.stop();
    fight.fallingStep = 0;
    fight.moveBegin = object().position();
    // The ray starts a metre above her, so that ground right at her feet is still met. Where it
    // meets none, she falls to height 0.
    const auto ground =
        physics().ray(fight.moveBegin + Vector3::up(), Vector3::down(), kDeepest, QDefine::WallLayerMask);
    fight.moveEnd = fight.moveBegin.withY(ground ? ground->point.y : 0);
}

void RovivuQueen::DoFalling() {
    // From height 12 to ground at 2: she hangs at 12 in step 0, is at 7 when the eased time gives
    // 0.5, and lies at 2 in step 2.
    const float fallen = fight.fallingStep == 1 ? clamp01(QUtil::easeInExpo(animator->state().time, 0, 1, 1))
                                                : float(fight.fallingStep == 2);
    object().setPosition(lerp(fight.moveBegin, fight.moveEnd, fallen));
}

void RovivuQueen::BeHitState(Phase phase) {
    if (phase == Phase::Update && fight.behitDown) DoFalling();
    if (phase != Phase::Enter) return;
    PlanFall();
    for (const Handle<OBThrowByRovivu>& poison : listPoison) {
        if (poison && poison->object().isActive()) poison->Drop();
    }
    fight.delayAfterAction = kQueenRests;
    // An attack asked for just before the hit would otherwise still be waiting and start after the
    // daze.
    animator->resetTrigger("Attack");
    animator->resetTrigger("Attack1");
}

/// Her animator ends the daze by itself.
void RovivuQueen::DazedState(Phase phase) {
    if (phase == Phase::Enter) {
        fight._triggerCalled = false;
        fight.mov_time = 0;
    } else if (phase == Phase::Update) {
        fight.mov_time += sm->deltaTime;
        if (fight.mov_time < STUN_DURATION || fight._triggerCalled) return;
        fight._triggerCalled = true;
        animator->resetTrigger("Behit");
        // KnowOut makes the next decision a howl before the charge. It is left out when a charge
        // was what got interrupted, so that she returns to her plain attacks.
        if (fight.prevPhase != QueenPhase::Utimate) SetPhase(QueenPhase::KnowOut);
    }
}

List<Handle<FastCollider>> RovivuQueen::GetWeakPointColliers() {
    List<Handle<FastCollider>> colliders = RovivuBase::GetWeakPointColliers();
    for (const Handle<OBThrowByRovivu>& poison : listPoison) {
        // Active flasks can be hit along with her own weak points; lost and inactive ones are left
        // out.
        if (poison && poison->object().isActive()) colliders.add(poison->fast);
    }
    return colliders;
}

// --- Death ------------------------------------------------------------------------------------------------

void RovivuQueen::Dead(RovivuPart part, AnimSkill skill, AnimStrength strength) {
    RovivuBase::Dead(part, skill, strength);
    // DeadState calls this as well. Whichever comes first plays the scene, and the exchange in
    // PlayDeath turns the other call away.
    PlayDeath();
}

void RovivuQueen::DeadState(Phase phase) {
    if (phase == Phase::Update) DoFalling();
    if (phase != Phase::Enter) return;
    PlayDeath();
    Trigger(RovivuState::LieDown);
}

void RovivuQueen::PlayDeath() {
    constexpr float kGoldAfter = 2.5f, kGoneAfter = 7;  // seconds
    if (std::exchange(fight.playedAnimDead, true)) return;
    QSystem& system = *QSystem::instance();
    const Handle<PlayerController> player = system.state.player;
    fight.moveUtimate = false;
    ShowShield(false);
    if (player && player->pow) player->PlayerUnPow();
    if (system.missiontype() == MissionType::RaidBoss && !system.state.isWin && LastShotPlayer) {
        if (const auto shooter = RaidbossPlayerInfo::Of(LastShotPlayer->playerId)) shooter->killBoss = true;
    }
    PlanFall();
    // A slowed or frozen queen would otherwise play her death, and with it the fall, at that
    // speed.
    SetAnimationSpeed(1);
    if (player) player->CameraBossDead();
    SC_EF_LoadEF_01::BeginOn(object());
    start(PlayBoomEffect(0));
    start(BossEffGold(kGoldAfter, object()));
    start(DestroyedMe(kGoneAfter));
}

Routine RovivuQueen::BossEffGold(float delay, Handle<SceneObject> /*trans*/) {
    constexpr float kWinAfter = 2.5f;
    co_await seconds(delay);
    const Handle<Gameplay> battle = Gameplay::instance();
    // Asked before the second wait: if this isn't the last wave, her death alone doesn't win.
    if (!battle || !battle->IsLastWave()) co_return;
    co_await seconds(kWinAfter);
    // Comes 5 s after the start of her death, 2.5 and 2.5. The battle may have ended during the
    // wait, so its handle is tested again.
    if (battle) battle->Win();
}

DESCRIBE(RovivuQueen, StateMachineBoss) {
    FIELDS(lHand, rHand, _goFxDestroyed, _baseUIWeakpoint, howlEff, ShieldObj, EnergyObjs, AttackEffStr,
           ATTACK_EFFECT_NUM, normalMoveDuration, normalMoveEase, HOWL_DURATION_BASE, HOWL_DURATION_SHOWOFF,
           STUN_DURATION, utimateMoveSpeed, utimateMoveOffset, utimateMoveAmpSpeed, utimateMoveFreqSpeed);
}

}  // namespace QProject
