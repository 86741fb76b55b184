#pragma once

#include <cstdint>

namespace QProject {

/// How a zombie enters the battle.
enum class AppearanceType : std::int32_t {
    Normal = 0,
    ClimbUp = 1,
    Falldown = 2,
    Jump = 3,
    CreepOut = 4,
    Jump_Window_1 = 5,
    Jump_Window_2 = 6,
    Jump_Window_3 = 7,
    Jump_Window_4 = 8,
    Angry = 9,
    Jump_Tube = 10,
    Jump_Container = 11,
    Jump_Lancan = 12,
    JumpUp = 13,
    FallDown_Ragdoll = 14,
    Jump_Any_Height = 15,
    Broken_Ceiling = 16
};

/// The animation for it.
enum class AnimAppearType : std::int32_t {
    None = 0,
    ClimbUp = 1,
    CreepOut = 2,
    FallDown = 3,
    JumpLeft = 4,
    JumpRight = 5,
    Jump_Window1 = 6,
    Jump_Window2 = 7,
    Jump_Window3 = 8,
    Jump_Window4 = 9,
    Jump = 10,
    Angry = 11,
    Jump_Tube = 12,
    Jump_Container = 13,
    Jump_Lancan = 14,
    JumpUp = 15,
    FallDown_Ragdoll = 16,
    JumpAnyHeight = 17,
    FallDownNew = 18
};

enum class RovivuLivingState : std::int32_t {
    ROVIVU_DESPAWNED = 0,
    ROVIVU_INITIALIZING = 1,
    ROVIVU_INIT_PENDING = 2,
    ROVIVU_INITIALIZED = 3,
    ROVIVU_LIVING = 4,
    ROVIVU_DYING = 5
};

/// A zombie gets ready over several frames, one step each.
enum class InitState : std::int32_t {
    INIT_NONE = 0,
    INIT_STEP_BASE_1 = 1,
    INIT_STEP_BASE_2 = 2,
    INIT_STEP_BASE_3 = 3,
    INIT_STEP_BASE_4 = 4,
    INIT_STEP_SUB_1 = 5,  ///< SUB: steps of the kind
    INIT_STEP_SUB_2 = 6,
    INIT_STEP_SUB_3 = 7,
    INIT_END = 8
};

/// What caused the animation of a hit or a death.
enum class AnimSkill : std::int32_t {
    None = 0,
    Fire = 1,
    Ice = 2,
    Lightning = 3,
    SpecState = 4,
    FireMiniGrenade = 5,
    FireSpecal = 6,
    OnFire1 = 7,
    OnFire2 = 8,
    OnFire3 = 9,
    Butcher1 = 10,
    Butcher2 = 11,
    RunOutAmor = 12,
    Toxic = 13,
    WildLotusExplode = 14,
    Electric = 15,
    Venom = 16,
    ToxicBoost = 17,
    CryoCapsule = 18
};

enum class AnimStrength : std::int32_t { Normal = 0, NormalExplode = 1, Strong = 2, StrongExplode = 3 };

/// With what a zombie strikes.
enum class AnimAttackType : std::int32_t {
    None = 0,
    LeftHandDown = 1,
    LeftHandUp = 2,
    RightHandDown = 3,
    RightHandUp = 4,
    Head = 5,
    Knife1 = 6,
    Knife2 = 7,
    Gun1 = 8,
    Gun2 = 9,
    Throw_Poison = 10,
    RightHandStick = 11,
    ThrowStone = 12,
    RushAttack = 13,
    Lighting = 14,
    L_Knife = 15,
    R_Knife = 16,
    Piranhas = 17,
    Deer = 18,
    Gun = 19,
    Drill = 20,
    Crocodile = 21
};

/// Whose hit points a bar shows.
enum class ShowHPType : std::int32_t {
    Total = 0,
    Hat = 1,
    Shield = 2,
    Victim = 3,
    Toxic = 4,
    EnergyShield = 5
};

/// One update of a zombie's bar.
struct PosShowHP {
    float value = 0;  ///< filled part, 0 to 1
    ShowHPType hpType = ShowHPType::Total;
    bool operator==(const PosShowHP&) const = default;
};

/// What a shouting zombie gives to those around it.
enum class BuffType : std::int32_t { None = 0, Atk = 1, Speed = 2 };

/// What a scripted zombie does.
enum class RovivuBehavior : std::int32_t { None = 0, Stand = 1, Move = 2, Attack = 3, Teleport = 4 };

/// What ends a scripted behaviour.
enum class TriggerBehavior : std::int32_t {
    Time = 1,
    Behit = 2,
    ReachTarget = 3,
    HPRovivu = 4,
    HPTarget = 5,
    PlayerShot = 6
};

enum class EndAction : std::int32_t { None = 0, Escape = 1, Disappear = 2 };

/// The skeletons that ragdolls are built for.
enum class RagdollBoneType : std::int32_t {
    HumanBone = 0,
    FlyHead = 1,
    Dog = 2,
    Desmodus = 3,
    Bat = 4,
    Deer = 5,
    Crocodile = 6,
    Hedgehog = 7,
    None = 8
};

/// The deaths that may throw the body; a set of flags.
enum class RagdollState : std::int32_t {
    None = 0,
    DeadNormally = 1,
    DeadByShortGun = 2,
    DeadSpecialState = 4,
    DeadBySkill = 8,
    All = 15
};

/// Which parts a body mesh lacks.
enum class ModelStatus : std::int32_t {
    Full = 0,
    RightLeg = 1,
    LeftLeg = 2,
    Legs = 3,
    RightHand = 4,
    RightLeg_RightHand = 5,
    LeftLeg_RightHand = 6,
    Legs_RightHand = 7,
    RightLeg_LeftHand = 8,
    LeftLeg_LeftHand = 9,
    Legs_LeftHand = 10,
    LeftHand = 11,
    RightLeg_Hands = 12,
    LeftLeg_Hands = 13,
    Head = 14,
    RightLeg_Head = 15,
    LeftLeg_Head = 16,
    Legs_Head = 17,
    RightHand_Head = 18,
    RightLeg_RightHand_Head = 19,
    LeftLeg_RightHand_Head = 20,
    LeftHand_Head = 21,
    RightLeg_LeftHand_Head = 22,
    LeftLeg_LeftHand_Head = 23,
    Hands_Head = 24,
    Hands = 25,
    Uppper_Body = 26,
    Lower_Body = 27,
    Only_Body = 28,
    End = 29
};

/// Pieces of the older equipment by where they are worn.
enum class EquipType : std::int32_t { Hat = 0, Shield = 1, Pumpkin = 2, EnergyShield = 3 };

enum class ShieldAnimation : std::int32_t {
    AnimIdle = 0,
    AnimMove = 1,
    AnimAttack = 2,
    AnimBehit = 3,
    AnimDead = 4
};

}  // namespace QProject
