#pragma once

#include "zombies/walker/RovivuManagedWalker.h"

namespace QProject {

/// Keeps its distance and throws flasks of poison, two in turn. It blows up soon after its death.
class RovivuScientist : public RovivuManagedWalker {
public:
    static constexpr int NUMBER_OF_POISON = 2;
    static constexpr float MOVE_DELAY_PERIOD = 1;

    // Authored.
    float distance = 8;  ///< from which it throws
    Handle<SceneObject> leftHand;
    Vector3 poisonPos = {-0.14f, 0.139f, 0};  ///< of a flask in that hand
    std::string boomExplore, poisonExplore;   ///< effects: of its death, of a flask
    Handle<SceneObject> FullModel, HalfModel;

    List<Handle<OBThrowByRovivu>> goPoisons;  ///< its own, for all its lives
    int indexPoison = 0;                      ///< the one in use
    bool hasPoison = false;                   ///< that is armed in the hand
    int attackStep = 0;                       ///< 1 between taking and letting go
    bool firstTimeAttack = false;
    bool isSeePlayer = false;
    float lastTimeCheckSeePlayer = 0;  ///< scaled time until which that holds
    bool isExploded = false;

    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::Scientist; }
    float AGENT_HEIGHT() const override { return 2; }
    float AGENT_RADIUS() const override { return 0.6f; }
    int AGENT_PRIORITY() const override { return 25; }
    const char* PoisonExplosionPath() const override { return "Effects/Ef_PoisonExplosion_Red_01"; }

    // --- Its life (RovivuScientist.cpp) -------------------------------------------------------------------

    void created() override;
    void CacheStateManager() override;
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    void InitNavigation() override;
    void SetMoveSpeed(float newSpeed) override;
    bool RotateTowardsPlayer(float deltaTime, bool useRigidbody) override;
    void OnPlayerReached(float deltaTime, bool useRigidbody) override;
    void CheckSeePlayer();                                             ///< at most four times in a second
    bool CanBeDragged() const override { return !attackAfterAppear; }  ///< else it throws from where it is
    using RovivuBase::isBehindWall;
    bool isBehindWall(float radius);
    bool CanPushBack() override;
    bool CanPushBackV2() override { return CanPushBack(); }
    void CallOnMissPartChange() override;
    void Explose(bool despawn);
    void OnHitAnimation() override { DropPoison(); }
    void OnDeathAnimation() override { Explose(false); }

    // --- Its flasks (ScientistFlasks.cpp) -----------------------------------------------------------------

    void destroyed() override;
    bool CanThrow() override;
    void ThrowPoison();
    void AttackDone() override;  ///< twice in a throw: the hand takes the flask, and lets go
    void DropPoison();
    void HideAllPoisions();
    void MoveRovivuDown(float height) override;
    void SetSlowMotion(float speed) override;
    void ResumeSlowMotion() override;

private:
    void StateIdle(float deltaTime) override;
    void StateMove(float deltaTime) override;
    void StateAttack(float deltaTime) override;
    void StateThrow(float deltaTime) override;
    void StateBeHit() override;
    void StateDead() override;
    void StateChange() override;
    void StateAppear() override;
    bool IsAtTarget() override;
    void ResumeWalk();  ///< unless it throws from where it came
    Routine JumpUp();
    Routine BlowUpSoon(bool despawn);

    void MakePoisons();
    void PreparePoison();
    void ShootPoison();
    Routine StrengthenPoison(Handle<SceneObject> norm, Handle<SceneObject> special);
};

}  // namespace QProject
