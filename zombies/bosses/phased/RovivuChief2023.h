#pragma once

#include "zombies/bosses/phased/BossActionData.h"
#include "zombies/bosses/phased/ScriptedBoss.h"

namespace QProject {

enum class ChiefAction : std::int32_t {
    None = 0,
    Idle = 1,
    Move = 2,
    Appear = 3,
    RoarAppear = 4,
    BeginLoop = 5,
    HeadWeakPoint = 6,
    BellyWeakPoint = 7,
    KneeWeakPoint = 8,
    MeleeAttackLeft = 9,
    MeleeAttackRight = 10,
    RangedAttack = 11,
    PickUpBaton = 12,
    EndPhase = 13,
    Stun = 14,
    ShieldUp = 15,
    MeleeAttackLeftAdvanced = 16,
    MeleeAttackRightAdvanced = 17,
    Dead = 18,
    MoveToBaton = 19,
    AppearWithShield = 20,
    MeleeAttackLeftDropBaton = 21,
    MeleeAttackRightDropBaton = 22,
    SpawnRovivus = 23
};

/// The chief with baton and shield: he walks up showing a weak point, strikes, loses his baton and fetches
/// it, and calls down lightning.
class RovivuChief2023 : public ScriptedBoss<ChiefAction> {
public:
    RovivuChief2023();

    // --- Authored -----------------------------------------------------------------------------------------

    Handle<Chief2023ActionData> _actions;
    float _walkSpeed = 1, _walkToBatonSpeed = 1;  ///< he walks at their product
    float _weakPointDistance = 0;  ///< so near to his reach, a weak point that was broken stays closed
    Handle<SceneObject> _shieldOnHand, _shieldOnBack;
    Handle<SceneObject> _baton, _batonLightRoot;
    float _batonDropDistance = 0;
    List<int> _batonLightQueue;                        ///< bolts in each burst that charges the baton
    float _batonLightDelay = 0;                        ///< seconds between the bursts
    Handle<SceneObject> _deadLightFx, _deadExplodeFx;  ///< templates

    List<ActionState> _immuneAction;

    // --- As a zombie --------------------------------------------------------------------------------------

    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::Chief2023; }
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    void DoDespawn() override;
    void destroyed() override;
    bool isImmune() const override;
    bool IsCallingLightning() const override { return IsIn(ActionState::RangedAttack); }
    Vector3 GetExtimatePositionByTime(float time) override;

    void Trigger(ActionState state) override;
    ActionState GetNextAction() override;
    ActionState LastAttack() const { return _lastAttackAction; }
    bool NeedMoveToPlayer() const { return DistanceToPlayer() > GetRadius(); }
    bool CanShowWeakPoint() const;

    // --- Events of his clips ------------------------------------------------------------------------------

    void BackToIdle();
    void DropBaton();
    void PickBaton();
    void StorageEnergy();
    void DoShieldMat(int isTrigger) override;

protected:
    void InitStateMachine() override;
    void GetActionPhase() override { ChooseScript(*_actions, {.countsBlocks = true}); }
    void OnStateChange() override;
    void LeaveStuckAction() override;
    void CheckPhaseHp() override;
    void OnProtectorChangeState(StateMachine& armour) override;
    void OnBreakWeakPoint() override;
    void OnDeadHandler() override;
    void PlayDeath() override;
    void LandBlow(bool isFull) override;

private:
    void StateIdle(Phase phase);
    void StateAppear(Phase phase);
    void StateMove(Phase phase);
    void StateApproach(Phase phase);
    void StateMelee(Phase phase);
    void StateAdvancedMelee(Phase phase);
    void StateRangedAttack(Phase phase);
    void StateShieldUp(Phase phase);
    void StateMoveToBaton(Phase phase);
    void StatePickUpBaton(Phase phase);
    void StateStun(Phase phase);
    void StateDead(Phase phase);

    float DistanceToPlayer() const;  ///< over the ground
    void MoveToTarget(const Vector3& target, float reach, std::function<void()> endAction);
    void WalkToPlayer(std::function<void()> endAction);
    bool SeekInScript(bool (*isWanted)(ActionState));
    void DecideNextStateAfterReachPlayer();
    void DecideNextStateIfNotReachPlayer();

    void ChargingSkill(Phase phase, RovivuPart weakPart);
    void StrikeWithLightning();
    Routine Burst(float delay, int bolts);
    void CancelBursts();
    void DoStun();
    NameId StunTrigger() const;
    void ShowShield();
    Routine Explode(float delay);

    ActionState _lastAttackAction = ActionState::None;
    ActionState _lastStunAction = ActionState::None;  ///< that the stun cut short; until his rest is over
    bool _shieldIsActive = false;                     ///< he has taken it up in this fight
    bool _weakPointBreakBefore = false;               ///< his last stun came as he walked up
    bool _isTriggerDropBaton = false;
    bool _isStunning = false;
    Tween _moveAnimTween;
    Handle<SceneObject> _batonClone;  ///< lies on the ground
    List<RoutineHandle> _coroutines;  ///< bursts that are yet to come
};

}  // namespace QProject
