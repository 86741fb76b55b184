#pragma once

#include "zombies/kinds/giants/ArmouredWalker.h"

namespace QProject {

/// Base of the bosses that several players fight. It drops in from above, attacks in series from near or far,
/// is stunned whenever its armour breaks, and loses the battle when it dies.
class RovivuWalkRaidboss : public ArmouredWalker {
public:
    static constexpr float StateWaitTime = 1.5f;  ///< seconds before it looks what its animator shows
    static constexpr float StunMaxTime = 3;
    static constexpr int kEndlessSeries = std::numeric_limits<int>::max();

    // Authored.
    float farAttackThreshold = 4.25f;  ///< metres within which it strikes by hand
    float timeWaitAttack = -1;         ///< seconds between attacks
    float AppearTime = 0.6f;           ///< share of its clip at which it lands
    Handle<SceneObject> FxAppear;

    int attackCount = 0;  ///< left in this series
    AnimAttackType curAttackType = AnimAttackType::Gun1;
    bool isInitAttack = false;  ///< it has just appeared, and attacks at once
    bool beHit = false;         ///< it was stunned for this break of its armour
    // Seconds left.
    float stateWait = 0, attackWait = 0, currentStunTime = 0, moveDelay = 0;

    float AGENT_HEIGHT() const override { return 3.3f; }
    float AGENT_RADIUS() const override { return 2.5f; }
    int AGENT_PRIORITY() const override { return 0; }

    void frame() override;
    void Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) override;
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    bool isImmune() const override { return IsIn(RovivuState::Appear); }
    void FreezeRovivu(const std::string& from, const Handle<SceneObject>& stuneeff) override;
    void UnfreezeRovivu(const std::string& reason) override { ThawFromSlowing(reason); }

    void Trigger(RovivuState state);
    void TriggerAttack();
    void TriggerMove() { SwitchTo(RovivuState::Move); }
    /// False while it waits; afterwards it follows its animator into that state.
    bool CheckAnimState(RovivuState state);
    bool CheckBeingHit();
    void ResetWaitTime() { stateWait = StateWaitTime; }

    bool FindTargetPlayer() override;  ///< who has died least; of those the nearest
    void ChooseDestination() override;
    bool RotateTowardsPlayer(float deltaTime, bool useRigidbody) override;
    bool CheckTargetReached();
    void ConsiderAttack();
    void InitAttackCount(bool near);
    bool CanAttack() const { return attackWait <= 0; }
    void OnPlayerReached();
    void OnTargetHit() override;
    virtual AnimAttackType FindCurrentAttackType(bool isMelee) const;

protected:
    virtual void BuildStartAction() {}
    void BeginLife() override;
    void InitStateMachine() override;
    void OnDied() override;
    bool AttacksFromAfar() const;
    /// The second form of each attack while its armour grows back.
    AnimAttackType AttackByArmour(bool isMelee) const;
    void TurnUntilIdle();  ///< every frame of an attack

    void StateAppear(Phase phase);
    virtual void StateIdle(Phase phase);
    virtual void StateMove(Phase phase);
    virtual void StateBeHit(Phase phase);
    virtual void StateAttack(Phase phase);
    virtual void StateDead(Phase phase);
    virtual Routine DoWin();

private:
    void BeginDrop();
    void Drop();
    void DecideInIdle();
    void Walk();
    bool Faces() { return RotateTowardsPlayer(sm->deltaTime, true); }
    Routine AppearCamEffect(float time);

    Vector3 appearFrom, appearTo;
    float appearWaitTime = 0;
    bool showFxAppear = false;  ///< it has landed
    bool isNavMesh = false;     ///< it has an explorer
};

}  // namespace QProject
