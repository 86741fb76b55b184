#pragma once

#include "zombies/kinds/minions/FadingMinion.h"
#include "zombies/kinds/minions/ShoutingMinion.h"

namespace engine {
class ParticleSystem;
}

namespace QProject {

/// Strikes from afar. When she has company there, she first shouts, which makes all around her stronger. A
/// group gets it from one nurse alone: twice as much would kill the player at a stroke.
class RovivuNurse : public FadingMinion<ShoutingMinion> {
public:
    static constexpr float shoutTime = 7;
    static constexpr float kReach = 8;

    Handle<ParticleSystem> needles;  ///< authored: what she flings

    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::Nurse; }
    std::string GetLeftHandPath() const override {
        return "Bip001 L Hand/Bip001 L Finger1_delete/Bip001 L Finger11/Bip001 L Finger12";
    }

    bool CanAttackPlayer() override { return WayToTarget() < kReach; }
    void OnAttackPlayer() override;
    void FlingNeedles();  ///< by her clip, just before they hit
    void PlayAnimBehitNoneCutStateBehit(RovivuPart part, AnimSkill skill) override;

private:
    ShoutRule Rule() const override { return {shoutTime, BuffType::Atk, 20}; }
    Routine SoundAndEffect() override;
    bool IsNeeded();
};

}  // namespace QProject
