#pragma once

#include "zombies/bosses/rippers/RovivuRipperMinion.h"

namespace QProject {

/// A ripper with two more eyes, in buds on its shoulders. It charges for long, and strikes when it is near.
class RovivuRipperElite : public RovivuRipperMinion {
public:
    enum class AttackType : std::int32_t { Far = 0, Near = 1 };

    List<Handle<SceneObject>> stoneFxs;  ///< authored: shown once it has appeared
    Handle<SoundClip> rageSound;         ///< authored

    AttackType attackType = AttackType::Far;

    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::RipperElite; }
    bool CanAttackPlayer() override;
    void TriggerAnimator(RovivuState state) override;
    void DoNearAttackPlayer();  ///< an event of its clip

protected:
    float LaserDelayTime() const override { return 4; }
    float GetAttackInterval() const override { return 8; }
    float WanderDistance() const override { return 4.5f; }
    bool IsLaserAttack() const override { return attackType == AttackType::Far; }

    void BuildUpdateInit() override;
    void StateAppear(Phase phase) override;
    void StateBeHit(Phase phase) override;
    void StateAttack(Phase phase) override;

private:
    Routine EndNearAttack();
};

}  // namespace QProject
