/*
 * Carries a zombie's requests to its animation tables and takes their reports back. A request
 * checks the locks, notes its details in the fields and goes through Request to UpdateState, which
 * writes the variables. When the tables enter a state, OnStateChanged looks it up in the family's
 * lists, records it and clears what would start it again; the idle after a clip frees the lock or
 * starts the pause that goes with it. SetHandler or ReuseHandler has to come first, since they
 * connect the zombie and reset the fields.
 */
#include "zombies/animation/managers/RovivuStateManager.h"

#include <bit>

#include "core/CDebug.h"
#include "core/TimeScaleManager.h"
#include "engine/base/Random.h"
#include "zombies/RovivuBase.h"
#include "zombies/animation/managers/StateFamily.h"
#include "zombies/animation/tables/AnimationManager.h"
#include "zombies/equipment/RovivuEquipment.h"

namespace QProject {

// --- Its zombie -------------------------------------------------------------------------------------------

RovivuStateManager::~RovivuStateManager() {
    // The subscribed lambda holds a bare pointer to this manager, so it must not outlive it. After
    // Deactive() the handle is null and the subscription already gone.
    if (animManager) animManager->OnStateChanged.remove(subscription_);
}

AnimGlobalState RovivuStateManager::DataSet() const {
    return Family().dataSet;
}

void RovivuStateManager::SetHandler(const Handle<RovivuBase>& _rovivu) {
    rovivu = _rovivu;
    // Needs the finished object: DataSet() reaches the pure virtual Family(), so this can't move
    // into the constructor. The tables must exist before the subscription and before
    // ResetRequests, which writes to them.
    rovivu->animManager = Shared<AnimationManager>::make(DataSet(), rovivu->object());
    subscription_ = rovivu->animManager->OnStateChanged.add(
        [this](const AnimationInfo& previous, const AnimationInfo& current) {
            const auto alive = weak_from_this().lock();  // it may hand over to another family
            OnStateChanged(previous, current);
        });
    ResetRequests();
}

void RovivuStateManager::ReuseHandler(const Handle<RovivuBase>& _rovivu) {
    rovivu = _rovivu;
    // The tables are reset rather than replaced, and no handler is added; a second one would run
    // OnStateChanged twice for each change.
    if (rovivu->animManager) rovivu->animManager->Reset(DataSet(), rovivu->object());
    ResetRequests();
}

void RovivuStateManager::ResetRequests() {
    // Comes first, because InitCurrentLayer at the end writes through this handle.
    animManager = rovivu->animManager;
    curLock = AnimLock::None;
    actionSkill = AnimSkill::None;
    actionStrength = AnimStrength::Normal;
    prevState = nextState = RovivuState::None;
    currentState = RovivuState::Idle;
    attackType = AnimAttackType::None;
    appearType = AnimAppearType::None;
    // Draws from 1 to 9, MoveWalk1 to MoveRun3; the end of the range is excluded, hence the added
    // one. The two attack gaits, 10 and 11, are left out.
    moveType =
        AnimMoveType(gameRandom().range(int(AnimMoveType::MoveWalk1), int(AnimMoveType::MoveRun3) + 1));
    deadType = AnimDeadType::None;
    InitCurrentLayer();
}

void RovivuStateManager::Deactive() {
    if (!rovivu || !rovivu->animManager) return;
    // Unsubscribes while the tables are still reachable. With both handles null, later writes do
    // nothing and a second call returns at the top.
    rovivu->animManager->OnStateChanged.remove(subscription_);
    rovivu->animManager->Deactive();
    rovivu->animManager = animManager = nullptr;
}

void RovivuStateManager::InitCurrentLayer() {
    currentStateManager = Family().id;
    nextStateManager = StateManagerID::None;
    Write("CurrentStatus", currentState);
    WriteCause();
    Write("CurrentState", currentStateManager);
    Write("NextState", nextStateManager);
    Write("AppearType", appearType);
    Write("MoveType", moveType);
    // Goes through the virtual method, so that a family's own scaling applies to the first value
    // too.
    SetMoveSpeed(rovivu->moveSpeed);
}

// --- Requests ---------------------------------------------------------------------------------------------

void RovivuStateManager::Request(RovivuState state) {
    // Holds the state just for the length of UpdateState, which takes it out again.
    nextState = state;
    UpdateState();
}

void RovivuStateManager::RequestAtRest(RovivuState state, int lock) {
    if (IsLock() || nextState != RovivuState::None) return;
    SetLock(lock);
    Request(state);
}

void RovivuStateManager::RequestStrike(RovivuState state, AnimAttackType atType) {
    if (IsLock()) return;
    // Set before the request, as UpdateState writes it. The lock taken next refuses a second
    // strike while this one lasts.
    attackType = atType;
    SetLock(AnimLock::Attacking);
    Request(state);
}

bool RovivuStateManager::NamesCause(RovivuPart part, AnimSkill skill) {
    // A hit on the bare shield without a skill names no cause, and BeHit then ignores it.
    return IsRovivuPart(part) || skill != AnimSkill::None;
}

void RovivuStateManager::BeHit(RovivuPart beHitPart, AnimSkill beHitSkill, bool /*isExplode*/) {
    // kUnmoved is 8 + 16 + 32 + 1 + 2 = 59. A zombie that is attacking (4) can therefore still be
    // hit, while one already flinching (1) can't.
    if (NamesCause(beHitPart, beHitSkill) && !IsLock(kUnmoved)) RequestHit(beHitPart, beHitSkill);
}

void RovivuStateManager::RequestHit(RovivuPart part, AnimSkill skill) {
    actionPart = part;
    actionSkill = skill;
    UnLock(AnimLock::Attacking);
    SetLock(AnimLock::BeHitting);
    Request(RovivuState::BeHit);
}

void RovivuStateManager::Dead(RovivuPart beDeadPart, AnimSkill beHitSkill, AnimStrength beHitStrength) {
    // The mask here is 50 and kUnderWay is 56. A zombie that is already dying (2) meets the first
    // and not the second, so a repeated death is ignored. One that is appearing (32) fails here
    // but takes the second way. A change of state (8) blocks neither, so a named cause gets its
    // ordinary death.
    if (NamesCause(beDeadPart, beHitSkill) &&
        !IsLock(AnimLock::BeingDead | AnimLock::Disappear | AnimLock::Appear)) {
        RequestDeath(beDeadPart, beHitSkill, beHitStrength);
    } else if (IsLock(kUnderWay)) {
        RequestDeathUnderWay(beHitStrength);
    }
}

void RovivuStateManager::RequestDeath(RovivuPart part, AnimSkill skill, AnimStrength strength) {
    actionPart = part;
    actionSkill = skill;
    actionStrength = strength;
    UnLock(AnimLock::Attacking | AnimLock::BeHitting);
    SetLock(AnimLock::BeingDead);
    Request(RovivuState::Dead);
}

void RovivuStateManager::RequestDeathUnderWay(AnimStrength strength) {
    actionPart = RovivuPart::None;
    // The body is in the middle of a change or an appearance, so the part hit is dropped and
    // SpecState stands for the cause. The locks of that movement are released, as death cuts it
    // short.
    actionSkill = AnimSkill::SpecState;
    actionStrength = strength;
    UnLock(kUnderWay);
    SetLock(AnimLock::BeingDead);
    Request(RovivuState::Dead);
}

void RovivuStateManager::RequestChange(StateManagerID family) {
    // Must be set before the request, which writes it as NextState.
    nextStateManager = family;
    UnLock(AnimLock::Attacking);
    SetLock(AnimLock::ChangingState);
    Request(RovivuState::ChangeState);
}

void RovivuStateManager::Appear(AnimAppearType apType) {
    // Waiting for an appearance that the tables don't play would never end.
    const bool isAppearing =
        animManager ? animManager->InitAppearState(apType) : apType != AnimAppearType::None;
    if (!isAppearing || !Family().waitsForAppearance) return;
    // Set at once instead of waiting for the tables. AutoUnlock counts only in Idle, so it can't
    // take away the lock while the appearance is awaited.
    currentState = RovivuState::Appear;
    SetLock(AnimLock::Appear);
}

void RovivuStateManager::SetAnimationSpeed(float animSp) {
    if (animManager) animManager->SetAnimationSpeed(animSp);
}

void RovivuStateManager::UpdateState() {
    using State = RovivuState;
    // Emptied before any return below, since a state left here would make RequestAtRest refuse
    // from then on.
    const State state = std::exchange(nextState, State::None);
    switch (state) {
        // A request for one of these ends here without writing anything.
        case State::None:
        case State::Stand:
        case State::StepUpFenceAndJump:
        case State::JumpEnd:
        case State::DropItem:
        case State::PickUpItem:
        case State::StopRush:
            return;
        case State::Idle:
        case State::Move:
        case State::Jump:
            Write("MoveType", moveType);
            break;
        case State::Attack:
        case State::Throw:
        case State::Buff:
        case State::Howl:
            Write("AttackType", attackType);
            break;
        case State::BeHit:
            // A hit doesn't break into getting over an obstacle, lying down or standing up;
            // neither the cause nor the status is written then.
            for (const State busy :
                 {State::StepUpFenceAndJump, State::JumpEnd, State::LieDown, State::StandUp}) {
                if (currentState == busy) return;
            }
            WriteCause();
            break;
        case State::Dead:
            WriteCause();
            Write("DeadType", deadType);
            break;
        case State::ChangeState:
            Write("NextState", nextStateManager);
            break;
        case State::Appear:
            Write("AppearType", appearType);
            break;
        case State::LieDown:
            Write("LieStep", 1);
            break;
        case State::StandUp:
            Write("LieStep", 2);
            break;
        default:
            break;
    }
    // Comes last, so that the variables belonging to the state are in place when the status
    // changes.
    Write("CurrentStatus", state);
}

void RovivuStateManager::WriteCause() {
    Write("ActionPart", GetPartNum(actionPart));
    Write("ActionSkill", actionSkill);
    // The cast picks the overload that calls SetFloat; as an enum the strength would be written as
    // an integer.
    Write("ActionStrength", float(actionStrength));
}

void RovivuStateManager::Write(std::string_view name, int value) {
    if (animManager) animManager->SetInteger(name, value);
}

void RovivuStateManager::Write(std::string_view name, float value) {
    if (animManager) animManager->SetFloat(name, value);
}

bool RovivuStateManager::IsRovivuPart(RovivuPart mPart) {
    // Masks out the shield's bit: None and the shield alone give false, the shield together with
    // another part gives true.
    return (int(mPart) & ~int(RovivuPart::Shield)) != 0;
}

int RovivuStateManager::GetPartNum(RovivuPart inPart) {
    if (int(inPart) < 1) return 0;
    // Turns a part's bit into its position, so 1 gives 1 and 8 gives 4; of several bits the
    // highest counts. Values above RightLegBelow give 1, the same as the head, and None has given
    // 0 above.
    return inPart > RovivuPart::RightLegBelow ? 1 : int(std::bit_width(unsigned(inPart)));
}

// --- What the tables report -------------------------------------------------------------------------------

void RovivuStateManager::OnStateChanged(const AnimationInfo& previous, const AnimationInfo& current) {
    const StateFamily& names = Family();
    const auto beginStrike = [this](RovivuState state) {
        Record(state);
        Write("AttackType", 0);  // or the request would start it again
    };
    currentAnimationInfo = current;
    // The first list that has the name decides, so a name standing in two lists is handled by the
    // earlier branch. A state in none of them changes no more than currentAnimationInfo.
    if (names.idle.Has(current)) {
        Record(RovivuState::Idle);
        OnIdle(previous);
    } else if (names.move.Has(current)) {
        Record(RovivuState::Move);
    } else if (names.attack.Has(current)) {
        beginStrike(RovivuState::Attack);
    } else if (names.throwing.Has(current)) {
        beginStrike(RovivuState::Throw);
    } else if (names.buff.Has(current)) {
        beginStrike(RovivuState::Buff);
    } else if (names.hit.Has(current)) {
        OnHit();
    } else if (names.death.Has(current)) {
        OnDeath();
    } else if (names.appear.Has(current)) {
        Record(RovivuState::Appear);
        // The appearance has begun, so its request is withdrawn from field and variable alike.
        appearType = AnimAppearType::None;
        Write("AppearType", appearType);
    } else if (names.obstacleJump.Has(current)) {
        CDebug::LogG("2. Walk to jump");
        Record(RovivuState::StepUpFenceAndJump);
        Write("JumpType", JumpType::None);
    } else if (const auto* other =
                   names.others.find([&](const auto& one) { return current.IsName(one.first); })) {
        Record(other->second);
    }
}

void RovivuStateManager::OnIdle(const AnimationInfo& previous) {
    const StateFamily& names = Family();
    // Decided by the state just left, because the current one is already recorded as Idle.
    if (names.obstacleJump.Has(previous)) {
        EndObstacleJump();
    } else if (names.attack.Has(previous) || names.throwing.Has(previous) || names.buff.Has(previous)) {
        WaitZbForAttackDone();
    } else if (names.hit.Has(previous)) {
        UnLock(AnimLock::BeHitting);
    } else if (names.appeared.Has(previous)) {
        UnLock(AnimLock::Appear);
    }
}

void RovivuStateManager::EndObstacleJump() {
    CDebug::LogG("3. End jump animation");
    rovivu->JumpEndTransform();
    // Replaces the Idle recorded a moment ago. JumpEnd is among the states in which UpdateState
    // turns a hit down, until the next state is recorded.
    currentState = RovivuState::JumpEnd;
    UnLock(AnimLock::Disappear);
}

void RovivuStateManager::OnHit() {
    Record(RovivuState::BeHit);
    actionSkill = AnimSkill::None;
    if (!IsLock(AnimLock::BeingDead)) ClearCause();  // else it is that of the death, which is still to come
}

void RovivuStateManager::OnDeath() {
    Record(RovivuState::Dead);
    ClearCause();
    if (Family().keepsEquipment) return;
    // Goes by HatEquip and its type, whereas TakeOff goes by the hasHat flag. A family with
    // keepsEquipment has returned before this.
    const Handle<RovivuEquipment> worn = rovivu->rovivuEquipment;
    if (Family().losesParasite && worn && worn->HatEquip &&
        worn->HatEquip->equipmentType == EquipmentType::Parasite) {
        worn->Remove(rovivu->LastShotPlayer, EquipType::Hat);
    }
    TakeOff(EquipType::Hat);
    TakeOff(EquipType::Shield);
}

void RovivuStateManager::ClearCause() {
    actionPart = RovivuPart::None;
    actionSkill = AnimSkill::None;
    // The variables are cleared along with the fields, so the tables no longer see a cause that
    // has been played.
    Write("ActionPart", 0);
    Write("ActionSkill", 0);
}

void RovivuStateManager::TakeOff(EquipType slot) {
    const Handle<RovivuEquipment> worn = rovivu->rovivuEquipment;
    if (worn && (slot == EquipType::Hat ? worn->hasHat : worn->hasShield)) {
        worn->Remove(rovivu->LastShotPlayer, slot);
    }
}

void RovivuStateManager::WaitZbForAttackDone() {
    constexpr float kMilliseconds = 1000;
    // AttackSpeed() is in milliseconds and the timer in seconds: 1500 gives 1.5.
    rovivu->attackTimer = rovivu->AttackSpeed() / kMilliseconds;
}

// --- Locks ------------------------------------------------------------------------------------------------

bool RovivuStateManager::IsLock() {
    AutoUnlock();
    return curLock != AnimLock::None;
}

void RovivuStateManager::AutoUnlock() {
    if (currentState != RovivuState::Idle) return;
    countLockOnIdle += TimeScaleManager::ScaleDeltaTime();
    // At exactly five seconds the locks still hold; beyond that they are dropped together,
    // whichever they are, and the count starts again from zero.
    if (countLockOnIdle <= MAX_LOCK_TIME_ON_IDLE || curLock == AnimLock::None) return;
    UnLockAll();
    countLockOnIdle = 0;
}

}  // namespace QProject
