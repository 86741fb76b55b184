#pragma once

#include "zombies/bosses/phased/RovivuBossBase.h"
#include "zombies/bosses/queen/HidingFog.h"
#include "zombies/bosses/queen/QueenScript.h"

namespace engine {
class ParticleSystem;
}

namespace QProject {

class QueenRootBase;
class RovivuQueenMovePoint;
struct SoundChangeEvent;

/// The bat queen. She flies from point to point, dives, sucks blood, throws a ball of it, hides in fog, and
/// doubles herself once. Breaking the weak points of a dive or of the sucking ends that attack.
///
/// Two machines lead her: `sm` flies, rests and falls, `_sm` plays the actions of her script. The second is
/// stepped twice in a frame, so each of its seconds lasts half of one.
class RovivuQueen2024 : public RovivuBossBase<QueenAction> {
public:
    /// Her fields of a battle's `bossStr`.
    enum class BossStr : std::int32_t { PositionId, ActionId, SubBossId, RouteFly, WeakpointShowType };
    enum class WeakpointShowType : std::int32_t { Head = 0, Wings = 1, Both = 2 };  ///< in a dive
    enum class AudioName : std::int32_t { Entrance = 0, Bloodsucking = 1, Skill = 2 };
    struct AudioData {
        AudioName Name = AudioName::Entrance;
        Handle<SoundClip> Clip;
    };

    static constexpr float MOVE_THROU_POINT_TIME = 1, BLOOKSUCKING_DMG_INTERVAL = 1, BeHitMinTime = 1;

    // --- Authored -----------------------------------------------------------------------------------------

    Handle<BatQueen2024ActionData> actionDatas;
    Handle<Renderer> bodyRender;
    Handle<Material> shieldMat, defaultBodyMat;  ///< the first during her entrance
    Handle<SceneObject> debugText;
    List<Handle<SceneObject>> bsFxs, bsPlayersFxs;  ///< the beams of blood, and their ends at the player
    Handle<OBThrowByRovivu> baseBBFx;               ///< template of the ball
    Handle<SceneObject> BBStartAnchor;
    Handle<SceneObject> bbFxExplode;   ///< template: the ball is shot down
    Handle<ParticleSystem> behitBBUI;  ///< it hits; the parent of this goes before the player's eyes
    List<Handle<SceneObject>> EyeFxs;  ///< glow in the fog
    Color FogColor;
    Handle<ParticleSystem> replicaShowFx;
    List<AudioData> audioDatas;

    // --- This life ----------------------------------------------------------------------------------------

    Shared<StateMachine> sm;  ///< by `RovivuState`
    QueenScript script;
    ActionState nextAction = ActionState::None;  ///< chosen last
    WeakpointShowType weakpointShowType = WeakpointShowType::Head;
    HidingFog fog;
    Handle<OBThrowByRovivu> bbfx;  ///< her ball
    bool activeBs = false;         ///< the beams are on
    int lastestAttackIndex = -1;   ///< the point of her route that she took last

    Handle<RovivuQueen2024> Replica, Master;
    bool IsReplica = false;
    bool ReplicaReady = false;  ///< it has been shown, and acts

    // --- Her life and her flight (RovivuQueen2024.cpp) ----------------------------------------------------

    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::Queen2024; }
    bool CCImmune() override { return true; }
    bool CheckStuck() override { return false; }
    bool IsBoss() override { return !IsReplica; }
    bool IsBossType() const override { return !IsReplica; }
    void Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) override;
    void UpdateInit() override;
    /// Always true: what is left of getting ready is done at once.
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    void late() override;
    void enabled() override;
    void disabled() override;
    void DoDespawn() override;
    void destroyed() override;

    using PhasedBoss::BossStringValue;
    int BossStringValue(QProject::BossStr eStr) const override;  ///< of the campaign's battle, but in a raid
    int BossStringValue(BossStr eStr) const { return BossStringValue(QProject::BossStr(eStr)); }

    bool IsInState(RovivuState state) const { return sm && sm->IsCurrentState(int(state)); }
    void Trigger(RovivuState state, bool anim = true);
    virtual void TriggerAnimator(RovivuState state);
    virtual bool CheckAnimState(RovivuState state, bool checkTransition) const;

    // Events of her clips.
    void AnimEvent_Appear() { PlayClip(AudioName::Entrance); }
    void DoTriggerShieldMat(int isTrigger) { DoShieldMat(isTrigger); }
    void AttackDone() override;
    void AnimEvent_ActiveFxBs(int active);
    void AnimEvent_ShowReplica();

    // --- Attacks and her double (QueenActions.cpp) --------------------------------------------------------

    bool AttackBothHand() const override { return IsIn(ActionState::BloodSucking); }
    bool isImmune() const override { return IsReplica && !ReplicaReady; }
    double ReplicaHp() const;
    std::optional<double> OwnHP() const override {
        return IsReplica ? std::optional(ReplicaHp()) : std::nullopt;
    }

    // --- Weak points, falls and death (QueenFalls.cpp) ----------------------------------------------------

    List<Handle<FastCollider>> GetWeakPointColliers() override;
    List<Handle<FastCollider>> GetWeakpointCollider(ActionState act);
    bool BeHitWithoutAnim(const Handle<PlayerController>& player, double dmg, float ragdollForce) override;

protected:
    void InitStateMachine() override;
    void GetActionPhase() override;
    void SetDefaultMat() override;
    void OnBreakWeakPoint() override;
    void OnDeadHandler() override;
    void PlayDeath() override {}  ///< her state `Dead` does it all
    void LeaveStuckAction() override;

private:
    enum class FallStep { NotStarted, Falling, Landed };
    static constexpr int kLoopSlot = 0;  ///< of the endless sounds

    void ForgetLastLife();
    void InitMainStateMachine();
    void CleanUpScene();
    void StateNone(Phase phase);
    void StateAppear(Phase phase);
    void StateIdle(Phase phase);
    void StateMove(Phase phase);
    void StateAttack(Phase phase);
    float Ratio() const;  ///< of her hit points, or of a raid's time
    void CalcNExtAction();
    bool RotateTowardsPlayer();  ///< at once; true when she faced that way already
    Handle<QueenRootBase> FindRoute() const;
    Handle<RovivuQueenMovePoint> GetMoveAttackNextPoints2();
    void MoveThrouPoint(float moveTime);
    void MoveThrouPointComplete();
    void SetIsCharging(bool value);
    void TriggerPrepairDone(bool value);
    void ResetAttackTrigger();
    void DoShieldMat(int isTrigger);
    Handle<SoundClip> GetSound(AudioName name) const;
    void PlayClip(AudioName name) const;
    void OnGamePause();
    void OnGameResume();
    void OnSoundChange(const SoundChangeEvent& evt);

    void RegisterActions();
    BossActionRecord Row();  ///< of the present action; zeros when the table has none
    double SkillWeakpointHp();
    double GetBossAttackDmg();
    double GetBossHealHp() const { return totalHP * 0.001; }
    static bool RunsOut(float& timer);  ///< counts it down; true once
    void BeginAction();                 ///< tells the animator
    void EndAction();
    void BackToIdle();  ///< both machines
    void OpenWeakPoints();
    void ActScratch(Phase phase);
    void UpdateScratchMove();
    void ScratchMoveDone();
    void ActBloodSucking(Phase phase);
    void AimBeams();
    void SuckBlood();
    void ActiveFxBs(bool active);
    void InitBB();
    void PutSplashBack();
    void ActBloodBlind(Phase phase);
    void DoThrowBB();
    void ActHideBegin(Phase phase);
    void ActHideEnd(Phase phase);
    void RedEye(bool isActive);
    void ActSpawnRovivus(Phase phase);
    void InitReplica();
    Handle<RovivuQueen2024> Partner() const;  ///< her master, or her replica while that lives
    void ActReplica(Phase phase);
    void DoShowReplica();
    void Replica_ShowFx(const SceneObject& master);
    void Replica_SetActions();

    List<RovivuPart> WeakPartsOf(ActionState act) const;
    void StateBeHit(Phase phase);
    void StateDead(Phase phase);
    void DieAsMaster();
    void CheckDead();
    void DoFalling();
    void UpdateFallingState();

    Handle<Material> cacheBodyMat;
    float transitionCounter = 0;       ///< seconds in which a new state settles
    bool isCharging = false;           ///< her weak points are open
    bool doneSetup = false;            ///< the attack has begun
    List<ActionState> waitingActions;  ///< for the end of the flight

    Handle<QueenRootBase> rootBase;
    int attackPointIndex2 = 0;  ///< where the search for the next point begins
    Tween tweenMove;

    float attackTimerQueen = 0;  ///< what is left of the attack
    bool doneAttack = false;     ///< the dive has reached the player
    Vector3 cachescratchDir, cachescratchDirLeft;
    float countMovescratch = 0;  ///< seconds into the dive
    float bsInterval = 0;        ///< until the next draught of blood
    Vector3 targetHit[2];        ///< of the beams
    float bbTimer = 0;           ///< until the throw
    Tween bbThrowScaleTween;
    Handle<SceneObject> cacheBehitParent;  ///< where the splash belongs; none while it is there

    bool triggerReplica = false;  ///< she has called it
    bool showReplica = false, resetTriggerReplica = false;
    float replicaFxTimer = 0;

    bool isBehit = false, isFallingBehit = false;
    float beHitTimer = 0;
    FallStep fallingStep = FallStep::NotStarted;
    Vector3 cacheMovePos, fallEndPos;  ///< of a fall
};

}  // namespace QProject
