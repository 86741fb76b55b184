#pragma once

#include "zombies/kinds/minions/RovivuWalkMinion.h"

namespace engine {
class ParticleSystem;
}

namespace QProject {

/// Works itself up once, then breathes fire on its target. Only enough damage makes it stop.
class RovivuEliteSpitter : public RovivuWalkMinion {
public:
    enum class BehitSkillType : std::int32_t { Normal = 0, Fire = 1, Lightning = 2 };

    // Authored.
    float attackRange = 5;                        ///< of the flame
    float angryDuration = 5, attackDuration = 5;  ///< seconds
    float cancelAttackHPPercent = 0.1f;           ///< share of its hit points that ends the flame
    Handle<ParticleSystem> smokeL, smokeR, flameFire;

    RovivuPart behitPart = RovivuPart::None;  ///< that made it flinch
    BehitSkillType behitSkillType = BehitSkillType::Normal;
    double cancelAttackHP = 0;
    double receivedDamage = 0;            ///< since it last flinched
    float delayAttackTime = 0;            ///< seconds of rest after that
    float angryTime = 0, attackTime = 0;  ///< seconds left
    bool wasAngry = false;                ///< once in a life is enough
    bool canAttack = false;               ///< the flame may start

    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::EliteSpitter; }
    float BASE_OFFSET() const override { return 0.075f; }
    float AGENT_HEIGHT() const override { return 2; }
    float AGENT_RADIUS() const override { return 0.5f; }
    int AGENT_PRIORITY() const override { return 25; }

    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    void DoDespawn() override;
    bool CanRagdoll() const override { return false; }

    bool CanAttackPlayer() override { return WayToTarget() <= attackRange; }
    void OnAttackPlayer() override { AttackPlayerIn(wasAngry ? RovivuState::Attack : RovivuState::Howl); }
    void StartAttack();  ///< its clip lights the flame
    void OnAttack() { AttackDone(); }
    void StopAttack();
    void StartAngry();
    void StopAngry();

    bool CanCancelAttack() const override {
        return !IsIn(RovivuState::Attack) || receivedDamage >= cancelAttackHP;
    }
    void OnBeHit(RovivuPart part, const Vector3& hitPos, double damage) override;
    void PlayAnimBehitNoneCutStateBehit(RovivuPart part, AnimSkill skill) override;
    void SetAnimBehitSkill(Skill_Type skill);
    void LockRovivuInDuration(float timeSecond, std::function<void(const Handle<RovivuBase>&)> atTheEnd,
                              bool withStunFx, const Handle<SceneObject>& stunFX) override;

    void TriggerAnimator(RovivuState state) override;
    void TriggerBehit() override;
    void TriggerMove() override;

private:
    void BeginLife() override;
    void InitStateMachine() override;
    void OnStateChangeHandler(StateMachine& machine) override;
    bool RestsInIdle() override;
    bool TurnsAtWayPoints() const override { return false; }
    void StateAngry(Phase phase);
    void StateAttack(Phase phase) override;
    void StateBeHit(Phase phase) override;
    Routine Scorch();

    RoutineHandle scorching;
};

}  // namespace QProject
