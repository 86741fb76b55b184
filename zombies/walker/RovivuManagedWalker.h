#pragma once

#include "zombies/walker/RovivuWalkingBase.h"

namespace QProject {

/// A walker that a state manager animates. Each physics step runs the rule of the state that the animation
/// reports; a kind replaces the rules in which it differs. As they stand, they are those of one who walks
/// upright to its target and strikes.
class RovivuManagedWalker : public RovivuWalkingBase {
public:
    static constexpr float kShortDelay = 0.2f;  ///< seconds that it stands after a hit or its appearance

    bool isUpdateColliderWhenAppear = false;        ///< box and shadow follow the feet meanwhile
    float moveDelay = 0;                            ///< seconds before it walks on
    RovivuState CURRENT_STATE = RovivuState::None;  ///< as of the last step

    void frame() override;
    void step() override;
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    virtual void RovivuUpdate(float deltaTime, bool useRigidbody);

    void ChooseDestination() override { HeadForDestination(); }
    void ChangeDestination() override { ChooseDestination(); }
    void Teleport(const Vector3& pos) override;
    void AttackDone() override;  ///< a target that has left is missed
    virtual void OnPlayerReached(float deltaTime, bool useRigidbody);

protected:
    // --- The rule of each state ---------------------------------------------------------------------------

    virtual void StateIdle(float deltaTime);
    virtual void StateMove(float deltaTime);
    virtual void StateAttack(float deltaTime);
    virtual void StateThrow(float /*deltaTime*/) {}
    virtual void StateBeHit();
    virtual void StateDead();
    virtual void StateChange();  ///< to another family of animations
    virtual void StateAppear();
    virtual void StateJumpEnd();

    // --- Choices within them ------------------------------------------------------------------------------

    virtual bool IsAtTarget() { return IsTargetReached(false); }
    virtual void StandOrGo(float deltaTime);      ///< idle, with neither obstacle nor victim
    virtual bool StrikeIfThere(float deltaTime);  ///< on the move; false when it isn't there
    virtual bool WantsToRest(float deltaTime);
    virtual bool IsReadyToStep() const { return bool(explorer); }

    // --- Steps that the rules share -----------------------------------------------------------------------

    RovivuState State() const { return _stateManager->currentState; }
    bool HasJustAppeared();  ///< true once, when it stands after its appearance
    void BeginLiving();
    void WaitAndGo(float deltaTime);
    void KeepPace();
    void Rest(float delay = MOVE_DELAY_PERIOD);
    /// Stops, and turns to its target with the explorer. False while it can't strike.
    bool FaceTarget(float deltaTime, bool useRigidbody);
    void LieStill();  ///< the part of the dead state that all share

    // --- For those who go straight for the player, past way points and scripts (ChargingRules.cpp) --------

    /// False when it has stopped the whole step: something holds it.
    bool IsFreeToCharge();
    void ChargeFromIdle(float deltaTime);
    void ChargeOn(float deltaTime);  ///< in the state Move
    virtual bool IsAtTargetInSight();
    virtual bool MaySetOff() { return !stopbyobstacle; }
    virtual void SetOff();
    bool IsTargetHidden();
    bool IsWithinReach(float slack);

private:
    void FollowScript();
    void StopFollowingFeet();
    void CenterBox(const Vector3& center);
    Handle<SceneObject> ShadowObject() const { return object().find("Shadow"); }
    Routine ShowShadowSoon();
};

}  // namespace QProject
