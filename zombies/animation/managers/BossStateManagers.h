#pragma once

// The families of the older bosses.

#include "zombies/animation/managers/RovivuStateManager.h"

namespace QProject {

/// The first boss, who strikes with either hand and throws stones.
class RovivuBossStateManager : public RovivuStateManager {
public:
    AnimAttackType ChooseAttack(const RovivuBase& zombie) override;
    void Throw(AnimAttackType atType) override { RequestStrike(RovivuState::Throw, atType); }

protected:
    const StateFamily& Family() const override;
};

/// A boss that comes in with a jump, howls, and flinches for one cause only. It needs no pause after an
/// attack.
class LeapingBossStateManager : public RovivuStateManager {
public:
    void InitCurrentLayer() override;
    void BeHit(RovivuPart beHitPart, AnimSkill beHitSkill, bool isExplode) override;
    void Howl() override;

protected:
    virtual bool FlinchesAt(AnimSkill skill) const { return skill == AnimSkill::RunOutAmor; }
    void OnIdle(const AnimationInfo& previous) override;
};

class RovivuButcherStateManager : public LeapingBossStateManager {
public:
    AnimAttackType ChooseAttack(const RovivuBase& zombie) override;
    void Idle() override;
    void Move() override;
    void OnStateChanged(const AnimationInfo& previous, const AnimationInfo& current) override;

protected:
    const StateFamily& Family() const override;
    bool FlinchesAt(AnimSkill skill) const override;
    void OnIdle(const AnimationInfo& previous) override;
};

/// Tells its zombie of every change of state.
class RovivuChiefStateManager : public LeapingBossStateManager {
public:
    void OnStateChanged(const AnimationInfo& previous, const AnimationInfo& current) override;

protected:
    const StateFamily& Family() const override;
};

/// As the chief, with states for her howl.
class RovivuQueenStateManager : public RovivuChiefStateManager {
public:
    void Howl() override;
    void OnStateChanged(const AnimationInfo& previous, const AnimationInfo& current) override;

protected:
    const StateFamily& Family() const override;
};

}  // namespace QProject
