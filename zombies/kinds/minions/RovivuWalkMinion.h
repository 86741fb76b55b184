#pragma once

#include "zombies/body/RagdollHelper.h"
#include "zombies/walker/StateWalker.h"

namespace QProject {

/// Base of the walkers that tell their animator what to do by triggers: it appears, walks to its target,
/// strikes, flinches, and stands up again when it was thrown down.
class RovivuWalkMinion : public StateWalker {
public:
    static constexpr float RunSpeedThreshold = 1.4f;  ///< above, it runs
    static constexpr float BeHitMinTime = 1;          ///< seconds

    bool isUpdateColliderWhenAppear = false;  ///< authored: box and shadow go to its feet
    Handle<SceneObject> hpObject;             ///< authored: where its bar hangs

    float moveDelay = 0;   ///< seconds until it walks on
    bool isBehit = false;  ///< it flinches; further hits don't begin that anew
    float beHitTimer = 0;
    float transitionCounter = 0;  ///< seconds in which it decides nothing
    bool HaveShoutBuff = true;    ///< a shout has reached it

    int navmeshAgentTypeId = 0;  ///< of the agent in its template
    bool isTempAgent = false;    ///< it walks on the default mesh, for want of a way on its own
    float navmeshTimer = 0;      ///< seconds until it tries its own again

    // --- Its life (RovivuWalkMinion.cpp) ------------------------------------------------------------------

    void frame() override;
    void late() override;
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    virtual void StartAnim(AnimAppearType animType);
    Routine Falldown();  ///< for kinds that drop in from above
    virtual void CheckDead();
    virtual bool CanRagdoll() const { return !deadByToxic && !deadbyexplosion; }
    bool CheckRagdoll() override { return !IsIn(RovivuState::LieDown) && !IsIn(RovivuState::Appear); }
    void LieDown() override;

    Handle<SceneObject> GetHpObject() override { return hpObject; }
    std::string GetRightHandPath() const override;
    Vector3 GetExtimatePositionByTime(float time) override;
    virtual void SetShoutBuff(bool /*isActive*/) { HaveShoutBuff = true; }

    // --- States and animator (RovivuWalkMinion.cpp) -------------------------------------------------------

    /// `anim`: the animator is told first, even when the state stays the same.
    void Trigger(RovivuState state, bool anim = true);
    virtual void TriggerAnimator(RovivuState state);
    virtual void TriggerDead();
    virtual void TriggerBehit();
    virtual void TriggerJump();
    virtual void TriggerIdle();
    virtual void TriggerMove();
    virtual bool CheckAnimState(RovivuState state) const;  ///< the animator shows it
    float GetAnimClipTime(std::string_view clipName) const;
    bool InTransition() const { return transitionCounter > 0; }
    void SetupTransition() { transitionCounter = 2; }

    // --- Fighting and walking (RovivuWalkMinion.cpp) ------------------------------------------------------

    void Idle() override { Trigger(RovivuState::Idle); }
    void Attack(const Handle<SceneObject>&, RovivuModel) override { Trigger(RovivuState::Attack); }
    void AttackDone() override;
    virtual bool CanAttackPlayer();
    virtual void OnAttackPlayer() { AttackPlayerIn(RovivuState::Attack); }
    void PlayAnimBehit(RovivuPart, AnimSkill) override;
    void OnBeHit(RovivuPart part, const Vector3& hitPos, double damage) override;
    void ObstacleDown() override;

    void ChooseDestination() override;
    void JumpDown(const Handle<SceneObject>& wp) override;
    virtual void UpdateNavigationSpeed(float speed) { SetNavigationMaxSpeed(speed); }
    virtual void WaitOtherRovivus();

protected:
    void BeginLife() override;
    virtual void BuildUpdateInit();
    void InitStateMachine() override;
    void OnDied() override;
    bool IsDeathDue();  ///< it is dead, and doesn't show it yet
    float WayToTarget();
    void SetOut();  ///< towards its destination
    void AttackPlayerIn(RovivuState state);

    // For the kinds to fill.
    virtual void RovivuUpdate() {}
    virtual void OnStateChangeHandler(StateMachine&) {}
    virtual bool OnOtherIdleState() { return false; }  ///< true: it stays
    virtual void OnOtherMoveState() {}
    virtual bool RestsInIdle() { return false; }  ///< it decides nothing in this frame
    virtual bool TurnsAtWayPoints() const { return true; }

    // --- The states (MinionStates.cpp) --------------------------------------------------------------------

    virtual void StateAppear(Phase phase);
    virtual void StateIdle(Phase phase);
    virtual void StateMove(Phase phase);
    virtual void StateJump(Phase phase);
    virtual void StateBeHit(Phase phase);
    virtual void StateAttack(Phase phase);
    virtual void StateDead(Phase phase);
    virtual void StateLieDown(Phase phase);

private:
    void CheckNavmesh();
    void DecideInIdle();
    void Walk(float delta);
    Routine FallIfThrown();
    Routine StandUpFromRagdoll();

    std::optional<RagdollHelper> ragdollHelper;  ///< made when it first stands up
};

}  // namespace QProject
