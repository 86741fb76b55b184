#pragma once

#include <numbers>

#include "engine/tween/Tween.h"
#include "zombies/kinds/special/StateMachineBoss.h"

namespace engine {
class Animator;
}

namespace QProject {

class RovivuQueenMovePoint;
class WeakpointUI;

/// The older queen. She floats from point to point, and at each throws poison or howls up a lightning. When
/// her armour breaks she falls, and comes back with a charge that only breaking her weak points stops.
///
/// She asks her animator for things by triggers; her state follows what that plays.
class RovivuQueen : public StateMachineBoss {
public:
    enum class QueenPhase : std::int32_t { Appear = 0, BasicAtt = 1, AvdAtt = 2, KnowOut = 3, Utimate = 4 };

    // Her damage times these.
    static constexpr double UTIMATE_DMG_RATE = 2, BASIC_DMG_RATE = 0.5, AVD_DMG_RATE = 1;
    // Shares of her hit points that stop the charge, and the lightning.
    static constexpr double WEAPOINT_UTIMATE_THRESHOLE_BREAK = 1, WEAPOINT_ADV_THRESHOLE_BREAK = 0.2;

    // Authored; times in seconds.
    Handle<SceneObject> lHand, rHand;
    Handle<SceneObject> _goFxDestroyed;  ///< of her flasks
    Handle<WeakpointUI> _baseUIWeakpoint;
    Handle<SceneObject> howlEff, ShieldObj;
    List<Handle<SceneObject>> EnergyObjs;  ///< announce the lightning
    std::string AttackEffStr;              ///< one bolt of it
    int ATTACK_EFFECT_NUM = 3;
    float normalMoveDuration = 1;
    Easing normalMoveEase = Easing::OutQuad;
    float HOWL_DURATION_BASE = 5, HOWL_DURATION_SHOWOFF = 1;  ///< the first howl lasts both
    float STUN_DURATION = 3;
    float utimateMoveSpeed = 2;  ///< metres a second
    /// The charge's sway: where its wave begins, its top speed, and its radians a second.
    float utimateMoveOffset = std::numbers::pi_v<float> / 2, utimateMoveAmpSpeed = 1,
          utimateMoveFreqSpeed = 2;

    QueenPhase curPhase() const { return fight._curPhase; }
    const List<Handle<OBThrowByRovivu>>& GetPosion() const { return listPoison; }

    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::Queen; }
    RagdollBoneType GetRagDollBoneType() const override { return RagdollBoneType::None; }
    bool IsBoss() override;  ///< only in the raid, where no boss can die
    bool isImmune() const override { return IsIn(RovivuState::Appear) || fight.appearing; }
    AnimAttackType GetAttackType() override { return fight.lastAttackType; }
    List<Handle<FastCollider>> GetWeakPointColliers() override;
    bool FindTargetPlayer() override { return FindRandomTargetPlayer(); }
    void Move() override { Trigger(RovivuState::Move); }

    void frame() override;
    void ListDetectExplosion() override;
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    void AttackDone() override;
    void BeHitSkill(const SkillDamage& hit) override;
    void ReceiveDmg(double dmg) override;
    void Dead(RovivuPart part, AnimSkill skill, AnimStrength strength) override;
    using RovivuBase::Dead;

private:
    /// All that one life leaves behind.
    struct Fight {
        QueenPhase _curPhase = QueenPhase::Appear, prevPhase = QueenPhase::Appear;
        int attackCount = 0;          ///< since the last lightning
        bool appearing = false;       ///< until the end of the first howl
        bool doAttack = false;        ///< she has begun to fight
        bool _triggerCalled = false;  ///< the present state has asked for the next
        bool startMove = false;
        bool moveUtimate = false, utimateCanceled = false;
        bool cancelChanneling = false;  ///< this howl was broken off
        bool behitDown = false;         ///< the hit makes her fall
        bool playedAnimDead = false;
        float delayAfterAction = 0, mov_time = 0, howlTime = 0, countMoveUtimate = 0;
        Vector3 moveBegin, moveEnd;  ///< of her fall
        int fallingStep = 0;         ///< before, during and after it
        Vector3 cacheUtilmateDir, cacheUtilmateDirLeft;
        int attackPointIndex = 0;  ///< where her last way ended
        double tmpReceiveDmg = 0;  ///< taken until the last lightning
        AnimAttackType lastAttackType = AnimAttackType::None;
    };

    void BeginLife() override;
    void MakePoisons();
    void UpdateState();
    void Trigger(RovivuState state);
    void SetPhase(QueenPhase phase);
    void DecideNextAction();
    void OnSpeedChange();
    void TurnToTarget();

    void AppearState(Phase phase);
    void IdleState(Phase phase);
    void MoveState(Phase phase);
    void AttackState(Phase phase);
    void HowlBackState(Phase phase);
    void BeHitState(Phase phase);
    void DazedState(Phase phase);
    void DeadState(Phase phase);

    List<Vector3> GetMoveNextPoints();
    void MoveThrouPoint(float duration, const List<Vector3>& path);
    void MoveComplete();
    void BeginCharge();
    void Charge();
    void BeginHowl();
    void Howl();
    void ThrowPoison();
    void StrikeWithLightning();
    void Hurt(double rate, AnimAttackType type);

    void OnProtectorStateChanged(StateMachine& armour);
    void OnBreakWeakPoint();
    void CancelChanneling();
    void WeakPointsOff();
    void ShowShield(bool isShown);
    void PlanFall();
    void DoFalling();
    void OnDie() { Trigger(RovivuState::Dead); }
    void PlayDeath();
    Routine BossEffGold(float delay, Handle<SceneObject> trans) override;

    Fight fight;
    Handle<Animator> animator;
    List<Handle<RovivuQueenMovePoint>> movePoints;
    List<Handle<OBThrowByRovivu>> listPoison;  ///< for the left hand and the right
    Tween tweenMove;
};

}  // namespace QProject
