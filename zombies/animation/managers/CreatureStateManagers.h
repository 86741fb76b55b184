#pragma once

// The families of the zombies without a human body. Each stays with its zombie for life.

#include "zombies/animation/managers/RovivuStateManager.h"

namespace QProject {

/// The toad reacts to hits by itself.
class RovivuToadStateManager : public RovivuStateManager {
public:
    AnimAttackType ChooseAttack(const RovivuBase& /*zombie*/) override { return AnimAttackType::Head; }
    void BeHit(RovivuPart /*beHitPart*/, AnimSkill /*beHitSkill*/, bool /*isExplode*/) override {}

protected:
    const StateFamily& Family() const override;
};

/// The troll's round: it howls, runs up, gathers strength, strikes or fails, and goes back.
class RovivuTrollStateManager : public RovivuStateManager {
public:
    void SetMoveSpeed(float speed) override;
    void Howl() override { RequestIfFree(RovivuState::Howl); }
    void WaitingToAttack() override { RequestIfFree(RovivuState::WaitingToAttack); }
    void HowlBack() override { Request(RovivuState::HowlBack); }
    void Run() override { RequestIfFree(RovivuState::Run); }
    void Increase() override { RequestIfFree(RovivuState::Increase); }
    void PowHit() override { RequestIfFree(RovivuState::PowHit); }
    void MoveBack() override { RequestIfFree(RovivuState::MoveBack); }
    void ResetRoute() override { RequestIfFree(RovivuState::Move); }
    void PowFail() override { RequestIfFree(RovivuState::PowFail); }
    void OnStateChanged(const AnimationInfo& previous, const AnimationInfo& current) override;

protected:
    const StateFamily& Family() const override;

private:
    void RequestIfFree(RovivuState state);
};

class RovivuBoomerStateManager : public RovivuStateManager {
public:
    AnimAttackType ChooseAttack(const RovivuBase& /*zombie*/) override { return AnimAttackType::Head; }

protected:
    const StateFamily& Family() const override;
};

/// The dog may come creeping out.
class RovivuDogStateManager : public RovivuStateManager {
public:
    bool AlwaysFalls() const override { return true; }
    AnimAttackType ChooseAttack(const RovivuBase& /*zombie*/) override { return AnimAttackType::Head; }
    void OnStateChanged(const AnimationInfo& previous, const AnimationInfo& current) override;

protected:
    const StateFamily& Family() const override;
    void OnIdle(const AnimationInfo& previous) override;
};

/// The bat.
class RovivuDesmodusStateManager : public RovivuStateManager {
public:
    bool AlwaysFalls() const override { return true; }

protected:
    const StateFamily& Family() const override;
};

/// The crawler on the ceiling.
class RovivuCeilingStateManager : public RovivuStateManager {
public:
    bool AlwaysFalls() const override { return true; }

protected:
    const StateFamily& Family() const override;
};

}  // namespace QProject
