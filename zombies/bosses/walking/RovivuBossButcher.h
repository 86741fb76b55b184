#pragma once

#include "zombies/bosses/walking/Missiles.h"
#include "zombies/bosses/walking/StuckWatch.h"
#include "zombies/kinds/giants/ArmouredWalker.h"

namespace QProject {

/// Jumps out of a hole, swings his knife or throws poison, and jumps into a hole again, where his armour
/// grows back. He howls for new servants when all are dead. His states follow those of his animator.
class RovivuBossButcher : public ArmouredWalker {
public:
    static constexpr int NUMBER_OF_POISON = 3;

    // Authored; times in seconds.
    Handle<SceneObject> leftHand;
    Handle<SceneObject> Knife;  ///< that he leaves behind
    Handle<SceneObject> heldKnife;
    float HideTimeMin = 3, HideTimeMax = 5;
    float AppearTime = 0.6f;             ///< share of his first clip in which he glides in
    float WeakPointMultiplier = 5;       ///< of his head, while he swings the knife
    float SlowTime = 0.4f, SlowDur = 3;  ///< until that swing is slow, and until it speeds up again
    float distanceDrop = 3.6f;           ///< so near to a hole he falls in
    float dropSpeed = 15;

    Missiles goPoisons;
    AnimAttackType curAttackType = AnimAttackType::Gun1;  ///< None: he has not chosen yet

    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::Butcher; }
    float AGENT_HEIGHT() const override { return 2.8f; }
    float AGENT_RADIUS() const override { return 0.8f; }
    int AGENT_PRIORITY() const override { return 0; }

    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    void frame() override;
    void DoDespawn() override;
    void destroyed() override;

    void Trigger(RovivuState state);  ///< only tells the animator
    bool IsBossHiding() const { return object().position().y < -0.1f; }
    static float FarAttackThreshole();
    bool FindTargetPlayer() override { return FindRandomTargetPlayer(); }
    void ChooseDestination() override;
    bool RotateTowardsPlayer(float deltaTime, bool useRigidbody) override;
    void AttackDone() override;
    AnimAttackType GetAttackType() override { return curAttackType; }
    std::optional<List<Handle<SceneObject>>> MissilesToAimAt() const override { return goPoisons.things; }
    List<Handle<FastCollider>> GetWeakPointColliers() override;
    void OnEnterRovivu(const Handle<RovivuBase>& zombie);  ///< he walks over it
    bool CanKillRovivuCreep(const Handle<RovivuBase>& zombie) const;

    bool isImmune() const override {
        return IsIn(RovivuState::Appear) || (_butcherImmune && !IsBossHiding());
    }
    bool CheckStuck() override { return false; }  ///< he is often where he was
    bool CanPushBack() override;
    void SetSlowMotion(float animSp) override;
    void ResumeSlowMotion() override;
    void FreezeRovivu(const std::string& from, const Handle<SceneObject>& stuneeff) override {
        FreezeBySlowing(from, stuneeff);
    }
    void UnfreezeRovivu(const std::string& reason) override { ThawFromSlowing(reason); }

private:
    void BeginLife() override;
    void InitStateMachine() override;
    void OnDied() override { Trigger(RovivuState::Dead); }
    void FollowAnimator();
    void CheckIfDrop();
    void BossDrop(float delta);

    void StateAppear(Phase phase);
    void StateIdle(Phase phase);
    void DecideInIdle();
    void TriggerAttack();
    void StateAttack(Phase phase);
    void SwingSlowly(float delta);
    void StateJump(Phase phase);
    void BeginJump();
    void Fly(float share);
    void StateMove(Phase phase);
    void StateBeHit(Phase phase);
    void StateHowl(Phase phase);
    void StateDead(Phase phase);
    Routine DropKnife();
    Routine LandAfter(float delay);

    float moveDelay = 0;          ///< until he leaves his rest
    bool _butcherImmune = false;  ///< from a stagger to his next jump
    bool beHit = false;           ///< he has staggered for this break of his armour
    Vector3 appearFrom, appearTo;
    float countHidingTime = 0;  ///< left
    bool jumpTrigged = false;   ///< in this rest
    Vector3 jump_to;
    float jump_height = 0;
    bool jump_landing = false;
    float CountSlowTime = 0, CountReturnSlowTime = 0;
    bool canBeDrop = false, bossDropping = false;
    Vector3 bossDropTargetPos;
    StuckWatch watch;
};

}  // namespace QProject
