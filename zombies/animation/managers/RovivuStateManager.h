#pragma once

#include "core/Game.h"
#include "zombies/RovivuTypes.h"
#include "zombies/body/RovivuPart.h"

namespace QProject {

class RovivuBase;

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
    All = 127
};
}

/// Turns what a zombie wants to do into animations, for the kinds that are driven by animation tables. The
/// second generation has an animator of its own and no manager.
class RovivuStateManager {
public:
    virtual ~RovivuStateManager() = default;

    RovivuState prevState = RovivuState::None;
    RovivuState currentState = RovivuState::None;  ///< of the animation that plays
    RovivuState nextState = RovivuState::None;     ///< requested
    AnimAttackType attackType = AnimAttackType::None;
    int curLock = AnimLock::None;
    bool BeHitByFire = false;  ///< the animation of a burning hit plays

    virtual bool IsWalking() const { return false; }    ///< the zombie walks on its legs
    virtual bool AlwaysFalls() const { return false; }  ///< any skill that kills it throws its body
    virtual void SetHandler(const Handle<RovivuBase>& zombie) = 0;    ///< a new manager, to its zombie
    virtual void ReuseHandler(const Handle<RovivuBase>& zombie) = 0;  ///< the same one, for another life
    virtual void Deactive() = 0;

    // A request that a family doesn't know is ignored.
    virtual void Idle() = 0;
    virtual void Move() = 0;
    virtual void Jump() {}
    virtual void Attack(AnimAttackType atType) = 0;
    virtual void Throw(AnimAttackType /*atType*/) {}
    virtual void Buff(AnimAttackType /*atType*/) {}
    virtual void Appear(AnimAppearType apType) = 0;
    virtual void BeHit(RovivuPart beHitPart, AnimSkill beHitSkill, bool isExplode) = 0;
    virtual void Dead(RovivuPart beDeadPart, AnimSkill beHitSkill, AnimStrength beHitStrength) = 0;
    virtual void LieDown() {}
    virtual void StandUp() {}
    virtual void SetMoveSpeed(float speed) = 0;
    virtual void SetAnimationSpeed(float animSp) = 0;

    void SetLock(int mLock) { curLock |= mLock; }
    void LockAll() { curLock = AnimLock::All; }
    void UnLock(int mLock) { curLock &= ~mLock & AnimLock::All; }
    void UnLockAll() { curLock = AnimLock::None; }
    bool IsLock(int mLock) const { return (curLock & mLock) != 0; }
    /// What a kind of this family strikes with; see RovivuBase::AttackByArms.
    virtual AnimAttackType ChooseAttack(const RovivuBase& /*zombie*/) { return AnimAttackType::LeftHandDown; }
    virtual bool IsLock() = 0;  ///< any; an idle zombie loses locks that it has held too long
};

}  // namespace QProject
