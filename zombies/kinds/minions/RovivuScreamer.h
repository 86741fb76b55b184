#pragma once

#include "zombies/kinds/minions/ShoutingMinion.h"

namespace QProject {

/// Screams when it has lost a quarter of its hit points, and makes all around it faster.
class RovivuScreamer : public ShoutingMinion {
public:
    static constexpr float shoutTime = 5.5f;

    // Authored.
    float BUFF_RATE = 1;                           ///< share of their speed that they gain
    Handle<SceneObject> fxShout, fxShoutPosition;  ///< the scream, and where it rests

    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::Screamer; }
    std::string GetLeftHandPath() const override {
        return "Bip001 L Hand/Bip001 L Finger1/Bip001 L Finger11";
    }
    std::string GetRightHandPath() const override {
        return "Bip001 R Hand/Bip001 R Finger1/Bip001 R Finger11";
    }

    void OnBeHit(RovivuPart part, const Vector3& hitPos, double damage) override;
    void PlayAnimBehit(RovivuPart part, AnimSkill skill) override;
    void DoDespawn() override;

private:
    ShoutRule Rule() const override { return {shoutTime, BuffType::Speed, BUFF_RATE}; }
    Routine SoundAndEffect() override;
    void BuildUpdateInit() override;
    void StateShout(Phase phase) override;
    void TakeBackEffect();
};

}  // namespace QProject
