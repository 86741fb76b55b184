/*
 * Runs a boss who fires volleys or grasps with long hands, by the share of hit points he has left.
 * The inherited machine moves his body, while _sm2024, ticked in late, carries out the single
 * actions of a grasp. BuildUpdateInit picks the script of the fight, TakeUpPhase changes
 * phaseAttackType between attacks, and SetupForAttack takes the script one step further for each
 * grasp. In the grasping phase, events from his animation open and close the time in which he has
 * no shield.
 */
#include "zombies/bosses/rippers/giants/RovivuRipperBoss2023.h"

#include <algorithm>

#include "battle/Gameplay.h"
#include "battle/effects/vines/MyBranch2.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/player/PlayerController.h"
#include "config/ConfigManager.h"
#include "config/zombies/ConfigBossAction.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/QAnimParam.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/MissionList.h"
#include "engine/animation/Animator.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/drawing/Renderer.h"
#include "engine/object/Describe.h"
#include "services/platform/AutoDetectCountry.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/body/WeakPoints.h"
#include "zombies/bosses/AnimationEventHandler.h"
#include "zombies/bosses/BossString.h"
#include "zombies/bosses/BossWin.h"

namespace QProject {

// --- What the battle and the tables say -------------------------------------------------------------------

int RovivuRipperBoss2023::BossStringValue(BossStr eStr) const {
    return BossStringField(ROVIVU_TYPE(), int(eStr));
}

Shared<BossActionRecord> RovivuRipperBoss2023::GetActionConfig(ActionState state) {
    // A missing row is remembered as null, so the table is asked once for each action.
    // BuildUpdateInit empties the store, because the rows depend on subBossId.
    if (const Shared<BossActionRecord>* known = _dicActionConf.find(state)) return *known;
    return _dicActionConf.set(
        state, Tables().ConfigBossAction()->GetRecord(int(ROVIVU_TYPE()), subBossId, int(state)));
}

BossActionRecord RovivuRipperBoss2023::RowOrDefaults(ActionState state) {
    if (const Shared<BossActionRecord> row = GetActionConfig(state)) return *row;
    log::warning(format("The ripper of level {0} has no row for action {1}", subBossId, int(state)));
    // Lets the fight go on without a row; the fields not named here keep their defaults.
    return {.WeakpointHp = 0.1f, .Speed = 0.3f};
}

void RovivuRipperBoss2023::GetActionPhase() {
    constexpr int kAny = -1;
    const auto& scripts = actionDatas->Actions;
    const int id = BossStringValue(BossStr::ActionId);
    // An id outside the list falls back to the first script: with three scripts, both 5 and -2
    // give script 0. The list must not be empty.
    actionPhase = id == kAny ? gameRandom().pick(scripts) : scripts[id >= 0 && id < scripts.size() ? id : 0];
}

RovivuRipperBoss2023::PhaseAttackType RovivuRipperBoss2023::GetPhaseAttack() const {
    const double left = curTotalHP() / totalHP;
    // The first threshold reached wins, so the list must run from high to low. With 0.7, 0.3 and 0
    // and half of his hit points left, 0.7 fails and 0.3 is taken. If none is reached, the first
    // entry serves.
    const PhaseHP* reached =
        actionPhase.PhaseHp.find([&](const PhaseHP& one) { return one.HpThreshold <= left; });
    return PhaseAttackType((reached ? *reached : actionPhase.PhaseHp.first()).Phase);
}

List<Handle<SceneObject>> RovivuRipperBoss2023::GetAvailableFireTrans() const {
    if (HeadSplited()) return fireTFs;
    // The buds start at index 2, after the two eyes of the head, which fire only when it is split.
    if (bossLevel == BossLevel::Level2) return {fireTFs[2], fireTFs[3], fireTFs[4], fireTFs[5]};
    return {fireTFs[2], fireTFs[3]};
}

double RovivuRipperBoss2023::ChargeHp(double /*eyeHp*/) {
    // The eye's own hit points do not count here, and there is no lower limit: a rate of 2 with
    // the default row gives about 0.2.
    return QSystem::instance()->missions.GetBossWeapointHpRate() *
           RowOrDefaults(ActionState::FlowerHit).WeakpointHp;
}

// --- A new life -------------------------------------------------------------------------------------------

void RovivuRipperBoss2023::BuildUpdateInit() {
    subBossId = BossStringValue(BossStr::SubBossId);
    // Only the level is clamped. A subBossId of 7 plays as Max, but the table is still asked for
    // 7. Both are set before the base call, since overrides such as GetAvailableFireTrans and
    // ChargeHp depend on them.
    bossLevel = BossLevel(std::clamp(subBossId, 0, int(BossLevel::Max)));
    _dicActionConf.clear();
    for (int bud = 2; bud < fireTFs.size(); ++bud)
        fireTFs[bud]->parent()->setActive(false);  // but for his eyes
    GiantRipper::BuildUpdateInit();

    if (const Handle<AnimationEventHandler> window = animator->handler<AnimationEventHandler>()) {
        // This runs again for each life, so the old handlers are taken off first; otherwise one
        // event could call them twice.
        window->Entered.remove(this, &RovivuRipperBoss2023::OnEnter);
        window->Exit.remove(this, &RovivuRipperBoss2023::OnExit);
        window->Entered.add(this, &RovivuRipperBoss2023::OnEnter);
        window->Exit.add(this, &RovivuRipperBoss2023::OnExit);
    }
    // The tips must be found before the loop below, which hides them.
    hands[kLeft].tip = lskillWeapoint->component<RovivuPartDetectOnHit>();
    hands[kRight].tip = rskillWeapoint->component<RovivuPartDetectOnHit>();
    for (const Hand& hand : hands) {
        RegisterWeakPoint(hand.part)->WeakpointBreakHandler = [this](RovivuPart part) {
            OnBreakWeakpoint(part);
        };
        hand.tip->object().setActive(false);
    }
    actionIndex = weakpointBrokenCount = 0;
    skillIndex = kNoHand;
    lastAttackAction = ActionState::None;
    behitFromAnim = moveWeakpoint = weakpointAttackSuccess = false;
    GetActionPhase();
    // Reads the script that GetActionPhase has just chosen, so the two calls cannot change places.
    phaseAttackType = GetPhaseAttack();
    animator->setLayerWeight(1, bossLevel == BossLevel::Level0 ? 1 : 0);
    animator->setFloat(BossLevelParam, HeadSplited() ? 1 : 0);
}

void RovivuRipperBoss2023::InitStateMachine() {
    using enum ActionState;
    GiantRipper::InitStateMachine();
    SetDefaultMat();
    _sm2024.emplace(this);
    _sm2024->RegisterState(Idle, [this](Phase phase) { StateBossIdle(phase); });
    _sm2024->RegisterState(SpawnRovivus, [this](Phase phase) { StateSpawnRovivus(phase); });
    // The six attacks share one handler, and each registration captures its own action to tell
    // them apart.
    for (const ActionState action :
         {LeftHandLongAttack, RightHandLongAttack, TwoHandLongAttack, LeftHandLongAttack_SplitHead,
          RightHandLongAttack_SplitHead, TwoHandLongAttack_SplitHead})
        _sm2024->RegisterState(action, [this, action](Phase phase) { StateLongAttack(action, phase); });
}

bool RovivuRipperBoss2023::StartAction(int zombieId, AppearanceType appType, const Vector3& pos,
                                       int spawnPoint, float rovivuRotate) {
    if (!GiantRipper::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate)) return false;
    // Clears away hands from an earlier life before InstantiateSkill makes new ones.
    RemoveHands();
    targetPlayerPos = PlayerController::GetPlayerPostion();
    InstantiateSkill(kLeft);
    InstantiateSkill(kRight);
    // Taken back when StateAppear ends, or by Despawn if he goes while still appearing.
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance()) hud->ToggleDead(true, true, nullptr);
    return true;
}

void RovivuRipperBoss2023::StateAppear(Phase phase) {
    GiantRipper::StateAppear(phase);
    if (phase == Phase::Enter) {
        DoShieldMat(1);
        bodyRender->values.set("_IsUseMask", 0);
    } else if (const Handle<MainUIEvent> hud = MainUIEvent::instance(); hud && phase == Phase::Exit) {
        hud->ToggleDead(false, false, nullptr);
    }
}

void RovivuRipperBoss2023::late() {
    GiantRipper::late();
    if (!IsActing()) return;
    UpdateDeadEyes();
    // Needs InitStateMachine to have run, since _sm2024 is empty until then. It is ticked only
    // while he is acting.
    _sm2024->Update(TimeScaleManager::ScaleDeltaTime());
    for (Hand& hand : hands) {
        // Repeated each frame after his death for as long as the branch is moving.
        if (isDead() && hand.branch && hand.branch->IsMoving()) PullBack(hand);
    }
    if (moveWeakpoint && !QSystem::instance()->state.isGameEnded) FollowHands();
}

// --- Between his attacks ----------------------------------------------------------------------------------

bool RovivuRipperBoss2023::RotateTowardsPlayer(float deltaTime, bool useRigidbody) {
    constexpr float kTolerance = 3;  // degrees
    return TurnToTarget(kTolerance, deltaTime, useRigidbody);
}

bool RovivuRipperBoss2023::CanAttackPlayer() {
    // The limit itself is out of reach: he grasps at 49.9 metres but not at 50.
    if (IsMelee()) return distance(object().position(), player()->object().position()) < StartAttackRange;
    if (IsVolleyDue()) return true;
    if (FiresVolleys()) OnOtherIdleState();
    return false;
}

void RovivuRipperBoss2023::StateIdle(Phase phase) {
    if (phase != Phase::Update) return GiantRipper::StateIdle(phase);
    if (beLocked) return;
    if (isInRagdoll) return Trigger(RovivuState::LieDown);
    if (InTransition()) return;
    // Comes before the decision, so that a change of phase already counts for the attack chosen in
    // this frame.
    if (CheckAnimState(RovivuState::Idle)) TakeUpPhase();
    DecideInIdle();
}

void RovivuRipperBoss2023::DecideInIdle() {
    // With curObs set he attacks at once, without turning or asking CanAttackPlayer.
    if (curObs && !isBehit) return Trigger(RovivuState::Attack);
    const bool faces = RotateTowardsPlayer(sm->deltaTime, true);
    const bool isTargetAlive = targetPlayer && !targetPlayer->isDead();
    if (isTargetAlive && CanAttackPlayer()) return OnAttackPlayer();
    // If he faces the player and is not flinching, OnOtherIdleState decides whether he stays.
    // Otherwise he stays only when there is no living target.
    const bool stays = faces && !isBehit ? OnOtherIdleState() : !isTargetAlive;
    // Only in the volley phase does he walk off from here; when grasping he waits in place.
    if (stays || !FiresVolleys()) return;
    isNavMoving = false;
    ResumeNavigation();
    Trigger(RovivuState::Move);
}

/// Near the player he is never idle, so this is where he rests between two grasps, and changes his phase.
void RovivuRipperBoss2023::StateWander(Phase phase) {
    if (phase == Phase::Update) {
        // Holds back the base update as well until one of these two clips is playing. Enter and
        // Exit are passed on regardless.
        if (!CheckAnimState(RovivuState::Idle) && !IsPlaying(QAnimParam::Wander)) return;
        TakeUpPhase();
    }
    GiantRipper::StateWander(phase);
}

void RovivuRipperBoss2023::TakeUpPhase() {
    // The phase must not change during an attack, because IsMelee and FiresVolleys choose the
    // branches of StateAttack from start to end.
    if (IsCharging() || IsInAttack()) return;
    if (const PhaseAttackType due = GetPhaseAttack(); due != phaseAttackType) {
        phaseAttackType = due;
        DoShieldMat(1);
        bodyRender->values.set("_IsUseMask", 1);
    }
    // Both flags are cleared even if the phase stays the same, so that nothing from the last
    // attack reaches the next.
    TriggerPrepairDone(false);
    isBehit = false;
}

void RovivuRipperBoss2023::StateBossIdle(Phase) {
    if (!IsMelee() || !CheckAnimState(RovivuState::Idle)) return;
    TriggerPrepairDone(false);
    isBehit = false;
}

// --- His attacks ------------------------------------------------------------------------------------------

void RovivuRipperBoss2023::StateAttack(Phase phase) {
    constexpr float kLongestPose = 10;  // seconds
    if (phase == Phase::Enter) {
        EnterAttack();
        checkLoopAttack = false;
        countInLoopAttack = kLongestPose;
        countAttackDuration = 0;
    } else if (phase == Phase::Exit) {
        ExitAttack();
        // A volley still under way keeps its triggers; a grasp has them cleared in any case.
        if (!IsMelee() && IsAttacking()) return;
        animator->resetTrigger(QAnimParam::Attack);
        animator->resetTrigger(MeleeAttackTrigger);
    } else if (FaceForAttack()) {
        IsMelee() ? UpdateGrasp() : UpdateVolley();
    }
}

void RovivuRipperBoss2023::SetupForAttack() {
    GiantRipper::SetupForAttack();
    if (!IsMelee()) return;
    SetIsInAttack(true);
    SetIsCharging(true);
    animator->setTrigger(MeleeAttackTrigger);
    // GetNextAction moves actionIndex before the switch, and StateSpawnRovivus relies on that when
    // it counts.
    _sm2024->SwitchState(GetNextAction());
}

/// The first entry is never carried out. What follows the loop's marker comes again and again.
RovivuRipperBoss2023::ActionState RovivuRipperBoss2023::GetNextAction() {
    const List<int>& script = actionPhase.ActionPhases;
    ++actionIndex;
    if (actionIndex >= script.size() || script[actionIndex] == int(ActionState::EndPhase))
        actionIndex = script.indexOf(int(ActionState::BeginLoop)) + 1;
    // A BeginLoop in last place leaves the index past the end, which gives None.
    return actionIndex < script.size() ? ActionState(script[actionIndex]) : ActionState::None;
}

void RovivuRipperBoss2023::StateSpawnRovivus(Phase phase) {
    if (phase != Phase::Enter) return;
    const auto begin = actionPhase.ActionPhases.begin();
    // Counts the summons up to and including the current entry. With summons at indices 2 and 4,
    // index 4 counts two and calls Summon(1). A loop that returns to an entry asks for the same
    // number again.
    const auto summons = std::count(begin, begin + actionIndex + 1, int(ActionState::SpawnRovivus));
    Gameplay::instance()->Summon(int(summons) - 1);
}

void RovivuRipperBoss2023::UpdateGrasp() {
    constexpr float kLongestGrasp = 15;  // seconds
    if (!IsAttacking()) {
        if (!OnOtherIdleState() && CheckAnimState(RovivuState::Idle)) Trigger(RovivuState::Idle, false);
        return;
    }
    countAttackDuration += sm->deltaTime;
    if (countAttackDuration < kLongestGrasp) return;
    // Ends a grasp that has taken 15 seconds. It goes through StopAttacking and not
    // CancelCharging, so weakpointBrokenCount does not rise.
    TriggerPrepairDone(true);
    StopAttacking();
    Trigger(RovivuState::Idle, false);
}

void RovivuRipperBoss2023::UpdateVolley() {
    // Runs down during the volley too, so the ten seconds are counted from the start of the
    // attack.
    countInLoopAttack -= sm->deltaTime;
    if (IsAttacking()) return;
    if (!OnOtherIdleState() && CheckAnimState(RovivuState::Move)) {
        Trigger(RovivuState::Move);
    } else if (CheckAnimState(RovivuState::Idle)) {
        Trigger(RovivuState::Idle);
    } else if (IsPlaying("ChargeLoop") && !checkLoopAttack && countInLoopAttack <= 0) {
        // Set before the flinch, so that it is forced at most once in an attack.
        checkLoopAttack = true;
        Flinch(float(HitType::BodyAttack) / float(HitType::RightHand));
    }
}

void RovivuRipperBoss2023::StopAttacking() {
    // Names the base class because this class's own EndAttack leads back here through
    // CancelCharging; a virtual call would never return.
    GiantRipper::EndAttack();
    _sm2024->SwitchState(ActionState::Idle);
}

void RovivuRipperBoss2023::CancelCharging() {
    StopAttacking();
    skillIndex = kNoHand;
    // EndAttack comes through here too, so each attack ended that way raises the count.
    ++weakpointBrokenCount;
}

float RovivuRipperBoss2023::EyeBlendValue(const EyeControl& eye) const {
    using enum FlowerAttackParam;
    if (HeadSplited()) return GiantRipper::EyeBlendValue(eye);
    // Gives 1.4 for RU, 1.6 for LU, 1.8 for LD and 2 for RD. Parts that are not buds get 0.
    const auto blendOf = [](FlowerAttackParam bud) { return 1 + float(bud) / float(RD); };
    switch (eye.Part->part) {
        case RovivuPart::RipperBossBud_RU:
            return blendOf(RU);
        case RovivuPart::RipperBossBud_LU:
            return blendOf(LU);
        case RovivuPart::RipperBossBud_LD:
            return blendOf(LD);
        case RovivuPart::RipperBossBud_RD:
            return blendOf(RD);
        default:
            return 0;
    }
}

std::string_view RovivuRipperBoss2023::PlayerBehitEffect() const {
    // The second effect needs both a long attack made in this life and a prefab set for it;
    // otherwise the first one serves.
    return lastAttackAction != ActionState::None && !playerBehitPrefab2.empty() ? playerBehitPrefab2
                                                                                : playerBehitPrefab;
}

// --- His shield -------------------------------------------------------------------------------------------

void RovivuRipperBoss2023::OnEnter() {
    if (!IsMelee()) return;
    // The flag and the material change together, so the player can see when he is open to harm.
    // OnExit reverses both.
    behitFromAnim = true;
    DoShieldMat(0);
}

void RovivuRipperBoss2023::OnExit() {
    if (!IsMelee()) return;
    behitFromAnim = false;
    DoShieldMat(1);
}

void RovivuRipperBoss2023::DoShieldMat(int isTrigger) {
    // Once he is dead he gets the default material whatever is asked, so a late OnExit cannot
    // bring the shield back.
    bodyRender->setMaterial(isTrigger == 1 && !isDead() ? shieldMat : defaultBodyMat);
}

// --- His end ----------------------------------------------------------------------------------------------

void RovivuRipperBoss2023::StateDead(Phase phase) {
    constexpr float kBlast = 1, kGone = 7, kGoneInKorea = 5;  // seconds
    if (phase != Phase::Enter) return;
    GiantRipper::StateDead(phase);
    start(PlayBoomEffect(kBlast));
    start(DestroyedMe(AutoDetectCountry::IsKR() ? kGoneInKorea : kGone));
}

void RovivuRipperBoss2023::ShowDeadFX() {
    GiantRipper::ShowDeadFX();
    // Follows the base call so that this setting has the last word. In Korea the effect stays off,
    // and he is removed after 5 seconds instead of 7.
    deadFx->setActive(!AutoDetectCountry::IsKR());
}

void RovivuRipperBoss2023::Despawn(bool force) {
    // This and the HUD test below read isDespawned before the base call, so a second Despawn
    // neither wins the battle again nor touches the HUD.
    if (isDeadAlready && !isDespawned) WinBattleAfter(0);
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    if (hud && !isDespawned && IsIn(RovivuState::Appear)) hud->ToggleDead(false, false, nullptr);
    RemoveHands();
    GiantRipper::Despawn(force);
}

void RovivuRipperBoss2023::destroyed() {
    // Repeated here so that no hands are left behind if he is destroyed without a Despawn.
    RemoveHands();
    GiantRipper::destroyed();
}

DESCRIBE(RovivuRipperBoss2023, GiantRipper) {
    // Only authored fields are listed; what changes during a life is set up again by
    // BuildUpdateInit.
    FIELDS(baseSkill, baseSubSkill, useSubSkill, actionDatas, handTrans, lskillWeapoint, rskillWeapoint,
           bodyRender, shieldMat, defaultBodyMat);
    OPERATIONS(DoTriggerShieldMat, TriggerPrepairDone, BeginSkill);
}

}  // namespace QProject
