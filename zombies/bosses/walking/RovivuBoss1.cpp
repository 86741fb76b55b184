/*
 * Drives a walking boss from his spawn to the blast after his death. Each step first runs the
 * blast timer and the armour, then settles the current state and hands it to Act, which calls the
 * method for that state. Those methods share moveDelay, the wait before he walks on, and the
 * stagger's direction and speed, which are set in one state and used in another. Animation
 * callbacks such as ThrowDone come in between and finish what a state began. Death is a state like
 * the others: it starts the timer that ends in the blast and, in the last wave, in victory.
 */
#include "zombies/bosses/walking/RovivuBoss1.h"

#include <cmath>

#include "battle/Gameplay.h"
#include "battle/IEnemyTarget.h"
#include "battle/effects/SC_EF_LoadEF_01.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/items/GrenadesController.h"
#include "battle/player/PlayerController.h"
#include "config/ConfigManager.h"
#include "config/settings/ConfigParam.h"
#include "core/definitions/QDefine.h"
#include "core/device/DeviceInfo.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Random.h"
#include "engine/navigation/NavAgent.h"
#include "engine/object/Describe.h"
#include "engine/object/Layers.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/time/Clock.h"
#include "zombies/animation/managers/BossStateManagers.h"
#include "zombies/animation/tables/AnimationManager.h"
#include "zombies/bosses/BossWin.h"

namespace QProject {

RovivuBoss1Param RovivuBoss1Param::LoadParam() {
    const Shared<ConfigParam> table = Tables().configRovivuBoss1();
    if (!table) return {};
    // The first value goes to MOVING_TIME and the second to IDLE_TIME. Without a table both are 0.
    return {table->GetValue(1), table->GetValue(2)};
}

// --- His life ---------------------------------------------------------------------------------------------

bool RovivuBoss1::IsInRaid() {
    return QSystem::instance()->missiontype() == MissionType::RaidBoss;
}

void RovivuBoss1::Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int /*wave*/) {
    giftDropEnabled = false;
    RovivuWalkingBase::Init(zombieid, biasHealth, egg, 0);
}

void RovivuBoss1::CacheStateManager() {
    SetStateManager<RovivuBossStateManager>();
}

void RovivuBoss1::UpdateInit() {
    // Read before the base call, so that the test below sees the step this call began with, even
    // if the base moves on to another.
    const InitState step = initRovivuState;
    RovivuWalkingBase::UpdateInit();
    if (step != InitState::INIT_STEP_SUB_2) return;
    currentBossState = eBossState::HaveArmor;
    currentArmor = armor;
    reducedamage = 0;
    isThrow = playedAnimDead = beBoom = enterCollider = hasThrown = false;
    currentTimeBoom = moveDelay = 0;
    currentAttackCount = 0;
    myRagdollState = RagdollState::None;
    List<Handle<RovivuBase>>& bosses = QSystem::instance()->state.listBosses;
    // The check keeps him from being listed twice. DoDespawn takes him off again.
    if (!bosses.contains(this)) bosses.add(this);
}

bool RovivuBoss1::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                              float rovivuRotate) {
    if (!RovivuBase::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate)) return false;
    rHand = object().find(
        "Bip001/Bip001 Pelvis/Bip001 Spine/Bip001 Spine1/Bip001 Spine2/Bip001 Neck/Bip001 R Clavicle/"
        "Bip001 R UpperArm/Bip001 R Forearm/Bip001 R Hand");
    // Two stones let him take up the next one while the last is still in flight. Make destroys any
    // that an earlier start left behind.
    stones.Make("Prefab/ObjectThrow/Rovivu@Z_Boss_0001_Attack_ThowStone_0001", 2);
    Appear(IsInRaid() ? AnimAppearType::FallDown : AnimAppearType::None);
    FindTargetPlayer();
    InitNavigation();
    SetMoveSpeed(originalSpeed);
    willStartAction = false;
    // Set near the end, since BeHit and BeHitSkill ignore everything until he is living.
    livingState = RovivuLivingState::ROVIVU_LIVING;
    return true;
}

void RovivuBoss1::frame() {
    if (!IsActing()) return;
    RovivuBase::frame();
    if (animManager) animManager->Update();
}

void RovivuBoss1::step() {
    using enum RovivuState;
    if (!PrepareStep()) return;
    const float delta = clock().stepLength();
    CountDownToBlast(delta);
    UpdateArmour(delta);
    RovivuStateManager& states = *_stateManager;
    // Forced at each step, so no animation or stagger can bring him out of death.
    if (isDead()) states.currentState = Dead;
    const RovivuState state = states.currentState;
    const bool standsStill = state == Idle || state == BeHit || state == Dead || state == Appear;
    // Two things send him back to Idle: being locked in a state that should move or act, and being
    // stuck. Time during which he can't change state counts as 0 for the watch.
    if ((beLocked && !standsStill) || watch.IsStuck(*this, state, IsSafeToChangeState() ? delta : 0)) {
        states.UnLockAll();
        states.Idle();
    }
    // state is a copy from before the reset above, so a forced Idle is acted on from the next
    // step. A boss who is locked while idle skips the base step as well.
    if (beLocked && state == Idle) return;
    Act(state, delta);
    RovivuBase::step();
}

void RovivuBoss1::CountDownToBlast(float delta) {
    // The time is added only once beBoom is set. At 3.5 seconds and steps of 0.02 the blast comes
    // after about 175 steps.
    if (!beBoom || (currentTimeBoom += delta) < TimeBoom) return;
    QSystem& system = *QSystem::instance();
    // If no shot or skill has named a player, the blast and the kill go to the main one.
    if (!LastShotPlayer) LastShotPlayer = system.state.player;
    if (LastShotPlayer) LastShotPlayer->UseFireSpecial(object().position().withY(0));
    currentTimeBoom = 0;
    // Cleared before the battle is asked anything, so the blast happens once even when one of the
    // returns below is taken.
    beBoom = false;
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance()) hud->RemoveBossHp(this);
    const Handle<Gameplay> battle = Gameplay::instance();
    if (!battle) return;
    if (battle->IsWaveBasedBossMission()) battle->SkipAllUnspawnedRovivusCurrentWave();
    // Only the last wave can be won here, and a battle that is already decided keeps its outcome.
    if (!battle->IsLastWave() || battle->HasOutcome()) return;
    CreditRaidKill(LastShotPlayer);
    system.SetIsWin(true);
    IsInRaid() ? battle->DoWin() : WinBattleAfter(0);
}

void RovivuBoss1::DoDespawn() {
    stones.Destroy();
    QSystem::instance()->state.listBosses.remove(this);
    RovivuWalkingBase::DoDespawn();
}

void RovivuBoss1::destroyed() {
    stones.Destroy();
    RovivuWalkingBase::destroyed();
}

// --- His states -------------------------------------------------------------------------------------------

void RovivuBoss1::Act(RovivuState state, float delta) {
    constexpr float kAfterAppearing = 0.6f;  // seconds
    if (state != RovivuState::Throw) {
        // Any state but Throw breaks a stone still in his hand, which is how a stagger spoils a
        // throw. Clearing hasThrown allows a new stone in the next throw.
        stones.BreakHeld();
        hasThrown = false;
    }
    switch (state) {
        case RovivuState::Idle:
            return StateIdle(delta);
        case RovivuState::Move:
            return StateMove(delta);
        case RovivuState::Attack:
            cacheAttackType = AnimAttackType::None;
            RotateTowardsPlayer(delta, true);
            return;
        case RovivuState::BeHit:
            return StateBeHit(delta);
        case RovivuState::Dead:
            return StateDead();
        case RovivuState::Appear:
            // Set again at each step of the state, so the 0.6 seconds begin to run only when he
            // turns idle.
            moveDelay = kAfterAppearing;
            return PauseNavigation();
        case RovivuState::Throw:
            return StateThrow(delta);
        default:
            return;
    }
}

bool RovivuBoss1::IsWithinReach() {
    // The radius counts because the distance is measured from his centre: with a range of 3 he
    // strikes at up to 5.5 metres.
    return distance(object().position(), GetTargetPosition()) < GetAttackRange() + AGENT_RADIUS();
}

void RovivuBoss1::StateIdle(float delta) {
    // Each return to Idle restores the full push for the next stagger, after StateBeHit has worn
    // it down.
    deltaDrewBack = kFirstPush;
    // A reference, so that writing Idle below marks the throw or appearance as dealt with and this
    // branch runs once for it.
    RovivuState& before = _stateManager->prevState;
    if (before == RovivuState::Throw || before == RovivuState::Appear) {
        if (IsSafeToChangeState()) ResumeNavigation();
        before = RovivuState::Idle;
    }
    // Reach comes before the wait, so moveDelay holds up his walking but never a blow.
    if (IsWithinReach()) return OnPlayerReached();
    if (moveDelay > 0) {
        moveDelay -= delta;
        RotateTowardsPlayer(delta, true);
    } else if (IsSafeToChangeState()) {
        ResumeNavigation();
        if (IsMovable()) Move();
    }
}

void RovivuBoss1::StateMove(float delta) {
    constexpr float kRest = 1;                      // seconds
    constexpr float kOtherFloor = 3, kTooNear = 8;  // metres
    if (IsSafeToChangeState()) ResumeNavigation();
    SetNavigationMaxSpeed(isAnimPause ? 0 : moveSpeed);
    const Vector3 way = GetTargetPosition() - object().position();
    if (IsSafeToChangeState() && IsStopable(delta)) {
        Idle();
        PauseNavigation();
        moveDelay = kRest;
        // The stop timer is cleared so that the stop just taken doesn't count for his next walk.
        stopDelay = kNoStopTimer;
    } else if (IsInRaid() && std::abs(way.y) > kOtherFloor && way.withY(0).length() < kTooNear) {
        Stagger({});
    } else if (IsWithinReach()) {
        OnPlayerReached();
    } else {
        UpdateNavigation(false, delta, true);
    }
}

void RovivuBoss1::StateBeHit(float delta) {
    constexpr float kSlowsBy = 1.0f / 7, kRest = 0.2f, kFarthestGround = 100;
    if (!enterCollider && explorer) {
        // The push starts at 2 metres a second and loses a seventh of a metre a second in each
        // second, so after one second it is about 1.86. It never turns negative, which would pull
        // him forward.
        deltaDrewBack = std::max(deltaDrewBack - kSlowsBy * delta, 0.0f);
        const Vector3 place = explorer->position() + drewBack * (deltaDrewBack * delta);
        // The ray starts a metre above the new place, so that ground which rises a little is still
        // found. If it meets nothing, he is put at height 0.
        const auto ground =
            physics().ray(place + Vector3::up(), Vector3::down(), kFarthestGround, QDefine::WallLayerMask);
        explorer->setPosition(place.withY(ground ? ground->point.y : 0));
        UpdateNavigation(true, delta, true);
    }
    PauseNavigation();
    moveDelay = kRest;
}

void RovivuBoss1::StateThrow(float delta) {
    // hasThrown matters here: once the stone has left his hand the clip plays on in this state,
    // and without the flag he would take up the next one at once.
    if (!stones.isInHand && !hasThrown) {
        stones.TakeInHand(*this, rHand,
                          IsInRaid() ? std::trunc(rightAimBoss) : Gameplay::instance()->GetHealthStone());
    }
    cacheAttackType = AnimAttackType::ThrowStone;
    RotateTowardsPlayer(delta, true);
    PauseNavigation();
}

void RovivuBoss1::StateDead() {
    constexpr float kLies = 8;  // seconds
    // The state is entered at each step, but the exchange lets the rest run once for each life.
    if (std::exchange(playedAnimDead, true)) return;
    const RovivuState before = std::exchange(_stateManager->prevState, RovivuState::Dead);
    StopNavigation();
    // Low-profile devices skip the ragdoll unless he died in a change of state, an appearance or a
    // special state.
    if (!DeviceInfo::IsLowProfile() || before == RovivuState::ChangeState || before == RovivuState::Appear ||
        isSpecicalState()) {
        ApplyRagdoll(RagdollBoneType::HumanBone, true);
    }
    _stateManager->Dead(RovivuPart::BodyUpper, AnimSkill::None,
                        AnimStrength::Normal);  // if nothing named a cause
    SetAnimationSpeed(1);
    if (const Handle<PlayerController> player = QSystem::instance()->state.player) player->CameraBossDead();
    SC_EF_LoadEF_01::BeginOn(object());
    beBoom = true;
    // The 8 seconds start together with the blast timer and outlast its default of 3.5, so he is
    // still there when it goes off.
    start(DestroyedMe(kLies));
}

// --- His target -------------------------------------------------------------------------------------------

bool RovivuBoss1::FindTargetPlayer() {
    constexpr int kFewestAttacks = 2, kMostAttacks = 4;
    // He stays with a living target while attacks are left for it. A death or a spent count brings
    // a new target and a new count of at least 2.
    if (targetPlayer && !targetPlayer->isDead() && currentAttackCount >= 1) return true;
    FindRandomTargetPlayer();
    currentAttackCount = gameRandom().range(kFewestAttacks, kMostAttacks + 1);
    return true;
}

void RovivuBoss1::ChooseDestination() {
    if (navAgent) navAgent->setDestination(IsInRaid() ? ShuffledDestination() : OriginalDestination());
}

void RovivuBoss1::OnPlayerReached() {
    PauseNavigation();  // also while he waits, or each blow would bring him nearer
    if (_stateManager->IsLock() || !IsReadyForAttack() || !IsSafeToChangeState()) return;
    const float delta = clock().stepLength();
    UpdateNavigation(true, delta, false);
    RotateTowardsPlayer(delta, false);
    // The explorer is turned as well, so that it faces the same way as his body when the blow
    // starts.
    if (explorer) explorer->setRotation(object().rotation());
    AttackTarget();
}

void RovivuBoss1::CountAttack() {
    // With a count of 2 the first attack leaves 1 and keeps the target. The second brings it to 0,
    // and a new target is sought.
    if (--currentAttackCount <= 0) FindTargetPlayer();
}

void RovivuBoss1::OnTargetHit() {
    RovivuBase::OnTargetHit();
    if (targetPlayer && !targetPlayer->isDead()) CountAttack();
}

void RovivuBoss1::ThrowDone() {
    if (!stones.isInHand) return;  // the clip that a stagger cuts short
    _stateManager->UnLockAll();
    // Comes before CountAttack, which may change the target: the stone has to fly at the player he
    // was aiming at.
    stones.Throw(*this);
    hasThrown = true;
    CountAttack();
}

std::optional<List<Handle<SceneObject>>> RovivuBoss1::MissilesToAimAt() const {
    const bool throws = _stateManager && _stateManager->currentState == RovivuState::Throw;
    // While he throws, the result is an empty list and not an empty optional, so callers can tell
    // the two apart.
    return throws ? List<Handle<SceneObject>>() : stones.things;
}

List<Handle<FastCollider>> RovivuBoss1::GetWeakPointColliers() {
    List<Handle<FastCollider>> colliders = RovivuWalkingBase::GetWeakPointColliers();
    stones.AddColliders(colliders);
    return colliders;
}

// --- What holds him ---------------------------------------------------------------------------------------

void RovivuBoss1::contactBegan(const Contact& contact) {
    const SceneObject& other = contact.other.object();
    const auto grenade = other.layer() == kLayerConsumable ? other.component<GrenadesController>() : nullptr;
    if (grenade) grenade->BumBum();
    TouchFence(contact, true);
}

void RovivuBoss1::contactEnded(const Contact& contact) {
    TouchFence(contact, false);
}

void RovivuBoss1::TouchFence(const Contact& contact, bool touches) {
    const Handle<RovivuBoss1> boss = QSystem::instance()->boss().as<RovivuBoss1>();
    // While the flag is set StateBeHit leaves the explorer where it is, so a stagger doesn't push
    // him through the fence.
    if (boss && contact.other.object().layer() == kLayerFence) boss->enterCollider = touches;
}

void RovivuBoss1::SetSlowMotion(float animSp) {
    RovivuWalkingBase::SetSlowMotion(animSp);
    // The stagger slows with the animation: at 0.01 a push of 2 metres a second becomes 0.02.
    drewBack = drewBack * animSp;
    stones.SetSpeed(animSp);
}

void RovivuBoss1::ResumeSlowMotion() {
    RovivuWalkingBase::ResumeSlowMotion();
    stones.SetSpeed(slowRateEffect);
}

void RovivuBoss1::FreezeRovivu(const std::string& from, const Handle<SceneObject>& stuneeff) {
    constexpr float kCreeps = 0.01f;
    if (CCImmune()) return;
    RovivuWalkingBase::FreezeRovivu(from, stuneeff);
    // Frozen means a hundredth of his speed, for his stones as well. UnfreezeRovivu undoes the two
    // steps in the opposite order.
    SetSlowMotion(kCreeps);
}

void RovivuBoss1::UnfreezeRovivu(const std::string& reason) {
    ResumeSlowMotion();
    RovivuWalkingBase::UnfreezeRovivu(reason);
}

DESCRIBE(RovivuBoss1, RovivuWalkingBase) {
    FIELDS(TimeBoom);
}

}  // namespace QProject
