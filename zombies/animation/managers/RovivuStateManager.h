#pragma once

#include <memory>
#include <utility>

#include "core/Game.h"
#include "zombies/RovivuTypes.h"
#include "zombies/animation/tables/AnimationInfo.h"
#include "zombies/body/RovivuPart.h"

namespace QProject {

class AnimationManager;
class RovivuBase;
enum class AnimGlobalState : std::int32_t;
struct StateFamily;

/// What a zombie of the first generation is doing.
enum class RovivuState : std::int32_t {
    None = 0,
    Idle = 1,
    Move = 2,
    Attack = 3,
    BeHit = 4,
    Dead = 5,
    ChangeState = 6,
    Appear = 7,
    ClimbUp = 8,
    ClimbDown = 9,
    Jump = 10,
    Throw = 11,
    Buff = 12,
    Howl = 13,
    Run = 14,
    Increase = 15,
    PowHit = 16,
    MoveBack = 17,
    PowFail = 18,
    HowlBack = 19,
    WaitingToAttack = 20,
    Stand = 21,
    Landing = 22,
    StepUpFenceAndJump = 23,
    JumpEnd = 24,
    DropItem = 25,
    PickUpItem = 26,
    LieDown = 27,
    StandUp = 28,
    StopRush = 29
};

/// What keeps a zombie from changing its state; bits of a set.
namespace AnimLock {
enum : int {
    None = 0,
    BeHitting = 1,
    BeingDead = 2,
    Attacking = 4,
    ChangingState = 8,
    Disappear = 16,
    Appear = 32,
    Jumping = 64,
    Howl = Appear | Jumping,
    HowlBack = Disappear | Appear | Jumping,
    All = 127
};
}

/// The families of state managers, as the tables tell them apart.
enum class StateManagerID : std::int32_t {
    None = 0,
    Normal = 1,
    Crawl = 2,
    BringShield = 3,
    Fly = 4,
    CrawlCeiling = 5,
    Boss = 6,
    Dog = 7,
    Desmodus = 8,
    Boomer = 9,
    Troll = 10,
    Toad = 11,
    Butcher = 12,
    Scientist = 13,
    Chief = 14,
    Queen = 14,
    Athlete = 15
};

/// The gaits.
enum class AnimMoveType : std::int32_t {
    None = 0,
    MoveWalk1 = 1,
    MoveWalk2 = 2,
    MoveWalk3 = 3,
    MoveWalkFast1 = 4,
    MoveWalkFast2 = 5,
    MoveWalkFast3 = 6,
    MoveRun1 = 7,
    MoveRun2 = 8,
    MoveRun3 = 9,
    MoveRunAttack = 10,
    MoveRushAttack = 11
};

/// The variants of a death.
enum class AnimDeadType : std::int32_t {
    None = 0,
    DeadHeadType1 = 1,
    DeadHeadType2 = 2,
    DeadHeadType3 = 3,
    DeadBodyUpperType1 = 4,
    DeadBodyUpperType2 = 5,
    DeadBodyUpperType3 = 6,
    DeadExplosion = 7
};

/// How a walker gets over an obstacle.
enum class JumpType : std::int32_t { None = 0, JumpNow = 1, ClimbAndJump = 2, StepUp = 3 };

/// Turns what a zombie wants to do into animations, for the kinds that are driven by animation tables. The
/// second generation has an animator of its own and no manager.
///
/// A request is refused while a lock forbids it, and otherwise written into the variables of the zombie's
/// `AnimationManager`. `currentState` follows a frame later, when the tables have changed the state. This
/// class holds the forms that the families share; each names its states in a `StateFamily` and overrides what
/// differs.
class RovivuStateManager : public std::enable_shared_from_this<RovivuStateManager> {
public:
    static constexpr float MAX_LOCK_TIME_ON_IDLE = 5;  ///< seconds

    virtual ~RovivuStateManager();

    Handle<RovivuBase> rovivu;
    Shared<AnimationManager> animManager;  ///< the zombie's; may be none
    bool BeHitByFire = false;              ///< the animation of a burning hit plays
    StateManagerID currentStateManager = StateManagerID::None;
    StateManagerID nextStateManager = StateManagerID::None;  ///< asked for by a change of state
    RovivuState prevState = RovivuState::None;
    RovivuState currentState = RovivuState::None;  ///< of the animation that plays
    RovivuState nextState = RovivuState::None;     ///< None, but during a request
    // What the last requests said.
    AnimAttackType attackType = AnimAttackType::None;
    AnimAppearType appearType = AnimAppearType::None;
    AnimMoveType moveType = AnimMoveType::None;
    AnimDeadType deadType = AnimDeadType::None;
    RovivuPart actionPart = RovivuPart::None;
    AnimSkill actionSkill = AnimSkill::None;
    AnimStrength actionStrength = AnimStrength::Normal;
    AnimationInfo currentAnimationInfo;  ///< the state entered last
    int curLock = AnimLock::None;
    float countLockOnIdle = 0;  ///< seconds

    // --- Its zombie ---------------------------------------------------------------------------------------

    void SetHandler(const Handle<RovivuBase>& _rovivu);    ///< a new manager, to its zombie
    void ReuseHandler(const Handle<RovivuBase>& _rovivu);  ///< the same one, for another life
    void Deactive();
    virtual void InitCurrentLayer();  ///< writes the first values of the variables
    template <class Manager, class Zombie = RovivuBase>
    void ChangeStateManager() {
        Handle<Zombie>(rovivu)->template ChangeStateManager<Manager>();
    }
    virtual bool IsWalking() const { return false; }    ///< the zombie walks on its legs
    virtual bool AlwaysFalls() const { return false; }  ///< any skill that kills it throws its body
    /// What a kind of this family strikes with; see RovivuBase::AttackByArms.
    virtual AnimAttackType ChooseAttack(const RovivuBase& /*zombie*/) { return AnimAttackType::LeftHandDown; }

    // --- Requests -----------------------------------------------------------------------------------------

    virtual void Idle() { RequestAtRest(RovivuState::Idle); }
    virtual void Move() { RequestAtRest(RovivuState::Move); }
    virtual void Attack(AnimAttackType atType) { RequestStrike(RovivuState::Attack, atType); }
    virtual void BeHit(RovivuPart beHitPart, AnimSkill beHitSkill, bool isExplode);
    virtual void Dead(RovivuPart beDeadPart, AnimSkill beHitSkill, AnimStrength beHitStrength);
    virtual void Appear(AnimAppearType apType);
    virtual void SetMoveSpeed(float speed) { Write("Speed", speed); }
    void SetAnimationSpeed(float animSp);
    // A family that doesn't know one of these ignores it.
    virtual void Jump() {}
    virtual void Throw(AnimAttackType /*atType*/) {}
    virtual void Buff(AnimAttackType /*atType*/) {}
    virtual void LieDown() {}
    virtual void StandUp() {}
    virtual void ClimbUp() {}
    virtual void ClimbDown() {}
    virtual void SetMoveType() {}
    virtual void Howl() {}
    virtual void WaitingToAttack() {}
    virtual void HowlBack() {}
    virtual void Run() {}
    virtual void Increase() {}
    virtual void PowHit() {}
    virtual void MoveBack() {}
    virtual void ResetRoute() {}
    virtual void PowFail() {}

    virtual void UpdateState();  ///< writes `nextState` with what belongs to it
    /// The tables have entered a state.
    virtual void OnStateChanged(const AnimationInfo& previous, const AnimationInfo& current);

    // --- Locks --------------------------------------------------------------------------------------------

    void SetLock(int mLock) { curLock |= mLock; }
    void LockAll() { curLock = AnimLock::All; }
    void UnLock(int mLock) { curLock &= ~mLock & AnimLock::All; }
    void UnLockAll() { curLock = AnimLock::None; }
    bool IsLock(int mLock) const { return (curLock & mLock) != 0; }
    bool IsLock();  ///< any. Not only a question: an idle zombie loses locks that it has held too long

    static bool IsRovivuPart(RovivuPart mPart);  ///< anything but the shield
    static int GetPartNum(RovivuPart inPart);    ///< as the tables count: 1 for the head

protected:
    /// While one of these is held, the body is on its way somewhere and no clip may cut in.
    static constexpr int kUnderWay = AnimLock::ChangingState | AnimLock::Disappear | AnimLock::Appear;
    static constexpr int kUnmoved = kUnderWay | AnimLock::BeHitting | AnimLock::BeingDead;  ///< by hits

    virtual const StateFamily& Family() const = 0;
    virtual AnimGlobalState DataSet() const;  ///< the tables that animate its zombie

    void Request(RovivuState state);                                   ///< whatever the locks
    void RequestAtRest(RovivuState state, int lock = AnimLock::None);  ///< only without any
    void RequestStrike(RovivuState state, AnimAttackType atType);      ///< only without any
    void RequestHit(RovivuPart part, AnimSkill skill);                 ///< whatever the locks
    void RequestDeath(RovivuPart part, AnimSkill skill, AnimStrength strength);
    void RequestDeathUnderWay(AnimStrength strength);
    void RequestChange(StateManagerID family);
    static bool NamesCause(RovivuPart part, AnimSkill skill);

    void Record(RovivuState state) { prevState = std::exchange(currentState, state); }
    virtual void OnIdle(const AnimationInfo& previous);  ///< frees what that animation held
    virtual void OnHit();
    virtual void OnDeath();
    void ClearCause();
    void WaitZbForAttackDone();    ///< starts the pause between two attacks
    void TakeOff(EquipType slot);  ///< the hat or shield, if it has one

    // Into the variables; nothing without a machine.
    void Write(std::string_view name, int value);
    void Write(std::string_view name, float value);
    template <class Enum>
    void Write(std::string_view name, Enum value) {
        Write(name, int(value));
    }

private:
    void AutoUnlock();
    void ResetRequests();
    void WriteCause();
    void EndObstacleJump();

    std::uint64_t subscription_ = 0;
};

}  // namespace QProject
