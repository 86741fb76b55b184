#pragma once

#include <array>

#include "zombies/bosses/phased/BossActionData.h"
#include "zombies/bosses/rippers/giants/GiantRipper.h"

namespace engine {
class Path;
}

namespace QProject {

class MyBranch2;
class Ripper2023RootBase;
struct BossActionRecord;

/// The ripper as he came back. By the hit points that he has left, he either fires volleys, or reaches for
/// the player with hands that creep like vines, and is then open to harm only for a while after each grasp.
class RovivuRipperBoss2023 : public GiantRipper {
public:
    /// How many eyes he has: two buds, two, four, and all six with a split head.
    enum class BossLevel : std::int32_t { Level0 = 0, Level1 = 1, Level2 = 2, Max = 3 };
    /// The numbers by which his animator knows the buds.
    enum class FlowerAttackParam : std::int32_t { RU = 2, LU = 3, LD = 4, RD = 5 };
    /// The fields of a battle's `bossStr`.
    enum class BossStr : std::int32_t { PositionId = 0, ActionId = 1, SubBossId = 2, SkillMoveLine = 3 };
    enum class PhaseAttackType : std::int32_t { Ranged = 0, REMOVED_Crit = 1, Melee = 2 };
    enum class ActionState : std::int32_t {
        None = 0,
        Idle = 1,
        RoarAppear = 2,
        BeginLoop = 3,
        Wander = 4,
        LeftHandLongAttack = 5,
        RightHandLongAttack = 6,
        TwoHandLongAttack = 7,
        LeftHandLongAttack_SplitHead = 8,
        RightHandLongAttack_SplitHead = 9,
        TwoHandLongAttack_SplitHead = 10,
        EndPhase = 11,
        FlowerHit = 12,
        Stun = 13,
        SpawnRovivus = 14
    };

    static constexpr float StartAttackRange = 50;           ///< metres that his hands reach
    static constexpr float WeakpointMoveSpeed = 20;         ///< that extra branches are made with
    static constexpr double AccumulateWeakpointRate = 0.1;  ///< of his hit points, for each attack foiled
    static constexpr NameId MeleeAttackTrigger = "MeleeAttackTrigger", MeleeAttackHand = "MeleeAttackHand",
                            BossPhaseType = "BossPhaseType", BossLevelParam = "BossLevel";

    // Authored.
    Handle<SceneObject> baseSkill, baseSubSkill;  ///< a hand's vine, and one that may go with it
    bool useSubSkill = false;
    Handle<RipperBoss2023ActionData> actionDatas;
    List<Handle<SceneObject>> handTrans;                 ///< left, right
    Handle<SceneObject> lskillWeapoint, rskillWeapoint;  ///< ride on the tips of the vines
    Handle<Renderer> bodyRender;
    Handle<Material> shieldMat, defaultBodyMat;

    PhaseAttackType phaseAttackType = PhaseAttackType::Ranged;
    bool behitFromAnim = false;  ///< he is open to harm between two grasps

    // --- His life (RovivuRipperBoss2023.cpp) --------------------------------------------------------------

    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::RipperBoss2023; }
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    void late() override;
    void Despawn(bool force) override;
    void destroyed() override;
    bool CanAttackPlayer() override;
    bool RotateTowardsPlayer(float deltaTime, bool useRigidbody) override;
    List<Handle<SceneObject>> GetAvailableFireTrans() const override;
    std::string_view PlayerBehitEffect() const override;

    int BossStringValue(BossStr eStr) const;
    Shared<BossActionRecord> GetActionConfig(ActionState state);
    PhaseAttackType GetPhaseAttack() const;  ///< that his hit points ask for
    ActionState CurrentAction() const { return _sm2024 ? _sm2024->CurrentState : ActionState::None; }
    ActionState LastAttackAction() const { return lastAttackAction; }

    // Events of his clips.
    void DoTriggerShieldMat(int isTrigger) { DoShieldMat(isTrigger); }
    void TriggerPrepairDone(bool value) { SetPrepareDone(value); }
    void ShowDeadFX() override;

    // --- His hands (RipperHands.cpp) ----------------------------------------------------------------------

    void BeginSkill(int index);  ///< an event of his clips: left, right, both
    double skillWeakpointHp();

    // --- Hits (Ripper2023Hits.cpp) ------------------------------------------------------------------------

    using GiantRipper::isImmune;
    bool isImmune(RovivuPart part, const Vector3& pos);  ///< a stone loses a hit point by the question
    bool IsImmuneAt(RovivuPart part, const Vector3& point) const override;
    bool CanCauseDamageOn(RovivuPart part, const Vector3& hitPos, double dmg) override;
    void BeHitSkill(const SkillDamage& hit) override;
    bool BeHitWithoutAnim(const Handle<PlayerController>& player, double dmg, float ragdollForce) override;
    using GiantRipper::CheckAimablePart;
    bool CheckAimablePart(const Handle<RovivuPartDetectOnHit>& part) override;
    List<Handle<FastCollider>> GetWeakPointColliers() override;

protected:
    double ChargeHp(double eyeHp) override;
    int AttackNumber() const override { return int(phaseAttackType); }
    bool FiresVolleys() const override { return phaseAttackType == PhaseAttackType::Ranged; }
    void SetupForAttack() override;
    void EndAttack() override { CancelCharging(); }
    float EyeBlendValue(const EyeControl& eye) const override;
    RovivuState StateAfterFlinch() const override {
        return FiresVolleys() ? RovivuState::Move : RovivuState::Idle;
    }
    void TakeHit(RovivuPart part, const Vector3& hitPos, double damage) override;
    List<Handle<RovivuPartDetectOnHit>> PartsInLineOfFire() override;

    void BuildUpdateInit() override;
    void InitStateMachine() override;
    void StateAppear(Phase phase) override;
    void StateIdle(Phase phase) override;
    void StateWander(Phase phase) override;
    void StateAttack(Phase phase) override;
    void StateDead(Phase phase) override;

private:
    static constexpr int kNoHand = -1, kLeft = 0, kRight = 1, kBoth = 2;
    static constexpr RovivuPart kHands = RovivuPart::LeftWing | RovivuPart::RightWing;

    /// One of his long hands.
    struct Hand {
        RovivuPart part;
        Handle<RovivuPartDetectOnHit> tip = nullptr;  ///< its weak point
        Handle<MyBranch2> branch = nullptr, subSkill = nullptr;
    };

    bool IsMelee() const { return phaseAttackType == PhaseAttackType::Melee; }
    bool HeadSplited() const { return bossLevel == BossLevel::Max; }
    BossActionRecord RowOrDefaults(ActionState state);
    void GetActionPhase();
    ActionState GetNextAction();
    void TakeUpPhase();
    void DecideInIdle();
    void UpdateGrasp();
    void UpdateVolley();
    void StopAttacking();
    void CancelCharging();
    void StateBossIdle(Phase phase);
    void StateSpawnRovivus(Phase phase);
    void OnEnter();
    void OnExit();
    void DoShieldMat(int isTrigger);
    void SetDefaultMat() { DoShieldMat(0); }

    Handle<Ripper2023RootBase> GetRootNodeObj();
    Handle<Path> RouteOf(int index);
    Handle<MyBranch2> MakeBranch(const Handle<SceneObject>& original);
    void InstantiateSkill(int index);
    void RemoveHands();
    void StateLongAttack(ActionState action, Phase phase);
    void MoveHand(int index, float speed);
    void FollowHands();
    void PullBack(Hand& hand);
    void OnBreakWeakpoint(RovivuPart part);
    void OnSkillFinishMove(int index);
    void SkillDoDmg();
    void DoTriggerPrepairDone();
    bool IsOpen(RovivuPart hand) const;    ///< its weak point
    bool IsIntact(RovivuPart hand) const;  ///< open, and not broken

    HitType HitTypeOf(RovivuPart part, const Vector3& hitPos) const;
    void SpreadHit(const SkillDamage& hit);
    bool ReachesPart(SkillDamage& hit) const;

    BossLevel bossLevel = BossLevel::Level0;
    int subBossId = 0;  ///< the level, as the table of actions knows it
    OrderedMap<ActionState, Shared<BossActionRecord>> _dicActionConf;
    RipperBoss2023ActionPhaseItem actionPhase;  ///< the script of this fight
    int actionIndex = 0;
    std::optional<GenericStateMachine<ActionState>> _sm2024;
    float countAttackDuration = 0;  ///< seconds that a grasp has taken
    float countInLoopAttack = 0;    ///< until a pose that outlasts its volley is ended
    bool checkLoopAttack = false;   ///< that has been done

    std::array<Hand, 2> hands = {Hand{RovivuPart::LeftWing}, Hand{RovivuPart::RightWing}};
    Handle<Ripper2023RootBase> rootNode;
    Vector3 targetPlayerPos;  ///< where the player stood as he came
    ActionState lastAttackAction = ActionState::None;
    int skillIndex = kNoHand;             ///< the hands that are on their way
    int countFinishSkill = 0;             ///< those that have arrived
    bool moveWeakpoint = false;           ///< their weak points follow them
    bool weakpointAttackSuccess = false;  ///< one has ever reached the player
    int weakpointBrokenCount = 0;
};

}  // namespace QProject
