#pragma once

// The families of the zombies with a human body: upright, behind a shield, or crawling.

#include "zombies/animation/managers/RovivuStateManager.h"

namespace QProject {

/// What all who walk upright can do: climb, jump, throw, lie down, burn, and die in several ways.
class UprightStateManager : public RovivuStateManager {
public:
    void InitCurrentLayer() override;
    void SetMoveType() override;  ///< one of the two gaits of a charge
    void Jump() override { RequestAtRest(RovivuState::Jump); }
    void ClimbUp() override { RequestAtRest(RovivuState::ClimbUp, AnimLock::Disappear); }
    void ClimbDown() override { RequestAtRest(RovivuState::ClimbDown, AnimLock::Disappear); }
    void Throw(AnimAttackType atType) override { RequestStrike(RovivuState::Throw, atType); }
    void Buff(AnimAttackType atType) override { RequestStrike(RovivuState::Buff, atType); }
    void LieDown() override;
    void StandUp() override;
    void Dead(RovivuPart beDeadPart, AnimSkill beHitSkill, AnimStrength beHitStrength) override;

protected:
    virtual RovivuPart PartToDieBy(RovivuPart hit) const;
    void OnIdle(const AnimationInfo& previous) override;
    void OnHit() override;
    void OnDeath() override;
};

/// An upright walker that becomes a crawler when a leg is blown off.
class MaimableStateManager : public UprightStateManager {
public:
    void BeHit(RovivuPart beHitPart, AnimSkill beHitSkill, bool isExplode) override;
    void OnStateChanged(const AnimationInfo& previous, const AnimationInfo& current) override;

protected:
    virtual void StateBehit(RovivuPart part, AnimSkill skill) = 0;  ///< no lock forbids the hit
    void OnIdle(const AnimationInfo& previous) override;
};

/// The plain walker and its variants.
class RovivuWalkStateManager : public MaimableStateManager {
public:
    bool IsWalking() const override { return true; }
    AnimAttackType ChooseAttack(const RovivuBase& zombie) override;
    void SetMoveSpeed(float speed) override;  ///< picks a gait for it, and asks for idle

protected:
    const StateFamily& Family() const override;
    AnimGlobalState DataSet() const override;
    void StateBehit(RovivuPart part, AnimSkill skill) override;
};

/// A runner whose rush only lightning stops.
class RovivuAthleteStateManager : public MaimableStateManager {
public:
    AnimAttackType ChooseAttack(const RovivuBase& zombie) override;
    void SetMoveSpeed(float speed) override;  ///< also sets the zombie's own speed, and asks for idle

protected:
    const StateFamily& Family() const override;
    void StateBehit(RovivuPart part, AnimSkill skill) override;
};

/// Throws poison, drops it when hit, and bursts when he dies.
class RovivuScientistStateManager : public UprightStateManager {
public:
    AnimAttackType ChooseAttack(const RovivuBase& zombie) override;
    void SetMoveSpeed(float speed) override;
    void Throw(AnimAttackType atType) override { Attack(atType); }

protected:
    const StateFamily& Family() const override;
    RovivuPart PartToDieBy(RovivuPart /*hit*/) const override { return RovivuPart::Head; }
    void OnHit() override;
    void OnDeath() override;
};

/// A walker behind a shield, which plays its own clips along with the body's.
class RovivuShieldStateManager : public RovivuStateManager {
public:
    void BeHit(RovivuPart beHitPart, AnimSkill beHitSkill, bool isExplode) override;
    void OnStateChanged(const AnimationInfo& previous, const AnimationInfo& current) override;

protected:
    const StateFamily& Family() const override;
};

/// A walker that has lost a leg; there is no way back.
class RovivuCrawlStateManager : public RovivuStateManager {
public:
    AnimAttackType ChooseAttack(const RovivuBase& zombie) override;

protected:
    const StateFamily& Family() const override;
};

}  // namespace QProject
