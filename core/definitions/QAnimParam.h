/*
 * Holds the names by which code drives the zombies' animators and recognises their states.
 * Parameters are NameId constants, while states and transitions are plain C strings. An earlier
 * and a later set of parameters stand side by side, and some constants of the two carry the same
 * text, so a renamed parameter may have to be changed in both sets.
 */
#pragma once

#include "engine/animation/NameId.h"

namespace QProject {

/// Parameters, states and transitions of the zombies' animators by name.
class QAnimParam {
    using Id = engine::NameId;

public:
    // Parameters of the first zombies. Some name the same parameter as a later constant.
    static constexpr Id StartTrigger = "Start";
    // Shares its text with Appear in the later set, so both constants address one parameter. The
    // same holds for JumpTrigger and Jump, AttackTypeParam and AttackType, AppearTypeParam and
    // AppearType, DeadParam and IsDead.
    static constexpr Id AppearTrigger = "Appear";
    static constexpr Id WalkTrigger = "Walk";
    static constexpr Id RunTrigger = "Run";
    static constexpr Id JumpTrigger = "Jump";
    // The text is also that of the state Dead below, but this one is a parameter. DeadParam is a
    // different parameter again, "IsDead".
    static constexpr Id DeadTrigger = "Dead";
    static constexpr Id IdleTrigger = "Idle";
    static constexpr Id BehitTrigger = "Behit";
    static constexpr Id AngryTrigger = "Angry";
    static constexpr Id HowlTrigger = "Howl";
    static constexpr Id Attack = "Attack";
    static constexpr Id AttackTypeParam = "AttackType";
    static constexpr Id AppearTypeParam = "AppearType";
    // The text is "HitType", so this is not the parameter of the later BehitType, in spite of the
    // similar constant names.
    static constexpr Id BeHitTypeParam = "HitType";
    static constexpr Id DeadTypeParam = "DeadType";
    // This is the parameter "Move", whereas the constant called Move further down is the state
    // "Walk".
    static constexpr Id MoveParam = "Move";
    static constexpr Id StandParam = "Stand";
    static constexpr Id SpeedParam = "Speed";
    static constexpr Id DeadParam = "IsDead";
    static constexpr Id WanderParam = "Wander";
    static constexpr Id CancelTrigger = "Cancel";
    static constexpr Id RecoveryDoneTrigger = "RecoveryDone";
    static constexpr Id StunDoneTrigger = "StunDone";
    static constexpr Id PrepareDoneTrigger = "PrepareDone";
    static constexpr Id BubbleTrigger = "Bubble";

    // Parameters of the second generation, each by its own name.
    static constexpr Id IsImmediateStart = "IsImmediateStart";
    static constexpr Id Appear = "Appear";
    static constexpr Id AppearType = "AppearType";
    static constexpr Id EquipmentState = "EquipmentState";
    static constexpr Id BodyState = "BodyState";
    static constexpr Id LevelState = "LevelState";
    static constexpr Id IdleType = "IdleType";
    static constexpr Id MoveSuperType = "MoveSuperType";
    static constexpr Id MoveType = "MoveType";
    static constexpr Id AnimMoveMultiplier = "AnimMoveMultiplier";
    static constexpr Id AttackType = "AttackType";
    static constexpr Id BehitSkillType = "BehitSkillType";
    static constexpr Id BehitSpeed = "BehitSpeed";
    static constexpr Id BehitOffset = "BehitOffset";
    static constexpr Id BehitType = "BehitType";
    static constexpr Id IsCanMove = "IsCanMove";
    static constexpr Id IsDead = "IsDead";
    static constexpr Id LostLeg = "LostLeg";
    // Skill hits have a set of names parallel to that of plain hits: IsBehitSkill,
    // IsLockBehitSkill and BehitSkillType against IsBehit, IsLockBehit and BehitType. All have the
    // same type, so the compiler does not notice when one is taken for the other.
    static constexpr Id IsBehitSkill = "IsBehitSkill";
    static constexpr Id IsLockBehitSkill = "IsLockBehitSkill";
    static constexpr Id IsBehit = "IsBehit";
    static constexpr Id IsLockBehit = "IsLockBehit";
    static constexpr Id IsTargetReached = "IsTargetReached";
    static constexpr Id IsCanAttack = "IsCanAttack";
    static constexpr Id AttackObjectInteraction = "AttackObjectInteraction";
    static constexpr Id AnimFallingSpeed = "AnimFallingSpeed";
    static constexpr Id Jump = "Jump";
    static constexpr Id WallJump = "WallJump";
    static constexpr Id WallJumpType = "WallJumpType";
    static constexpr Id InBlockStep = "InBlockStep";
    static constexpr Id IsLock = "IsLock";
    static constexpr Id LoadingType = "LoadingType";
    static constexpr Id IsOnNavMesh = "IsOnNavMesh";
    static constexpr Id CheckNavMesh = "CheckNavMesh";
    static constexpr Id IsInSpecialAttack = "IsInSpecialAttack";
    static constexpr Id HaveSpecialAttack = "HaveSpecialAttack";
    static constexpr Id IsDropEquipment = "IsDropEquipment";
    static constexpr Id DropType = "DropType";
    static constexpr Id FirstAttack = "FirstAttack";
    static constexpr Id IsAiming = "IsAiming";
    static constexpr Id AnimAimingMultiplier = "AnimAimingMultiplier";
    static constexpr Id IsAttackLoop = "IsAttackLoop";
    static constexpr Id IsAttacking = "IsAttacking";
    static constexpr Id HaveWayPoint = "HaveWayPoint";
    static constexpr Id JumpSpeed = "JumpSpeed";
    static constexpr Id AttackAgainSpeed = "AttackAgainSpeed";
    static constexpr Id IsMoveToArea = "IsMoveToArea";
    static constexpr Id AlreadyLockatTarget = "AlreadyLockatTarget";
    static constexpr Id RotateType = "RotateType";
    // A parameter apart from the "Angry" of AngryTrigger, as is HaveAngry.
    static constexpr Id InAngry = "InAngry";
    static constexpr Id HaveAngry = "HaveAngry";
    static constexpr Id ReadyForAppear = "ReadyForAppear";
    static constexpr Id AnimAttackMultiplier = "AnimAttackMultiplier";
    static constexpr Id BrokenCeilingType = "BrokenCeilingType";
    static constexpr Id IsSaw = "IsSaw";
    static constexpr Id IsDrink = "IsDrink";
    static constexpr Id IsHanging = "IsHanging";

    // States and transitions.
    static constexpr const char* Shoot = "Shoot";
    // These constants are char pointers, so == between two of them compares addresses; compare the
    // text instead.
    static constexpr const char* Idle = "Idle";
    // The walking state is called "Walk", so the constant's own name must not be used as the
    // state's name.
    static constexpr const char* Move = "Walk";
    static constexpr const char* Dead = "Dead";
    static constexpr const char* Behit = "Behit";
    static constexpr const char* Wander = "Wander";
    // The name of a transition is the state it leaves, an arrow with a space on each side, and the
    // state it enters. It is written out rather than built from Idle and Move, so a renamed state
    // has to be changed here too.
    static constexpr const char* IdleToWalk = "Idle -> Walk";
    static constexpr const char* WalkToAttackFar = "Walk -> AttackFar";
    static constexpr const char* IdleToAttackFar = "Idle -> AttackFar";
};

}  // namespace QProject
