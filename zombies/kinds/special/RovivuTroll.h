#pragma once

#include "zombies/kinds/special/RovivuOnRoute.h"

namespace engine {
class ParticleSystem;
}

namespace QProject {

class SC_EF_LoadEF_01;
class WeakpointUI;

/// A giant that fights in rounds, on two routes in turn: it walks up, howls for its servants, runs, strikes,
/// and gathers strength for a power hit, which breaking its two weak points foils. Then it backs away.
/// Nothing hurts it on its way in, and it brings whole armour to each round. Its death wins the battle.
class RovivuTroll : public RovivuOnRoute {
public:
    enum class eBossState : std::int32_t { HaveArmor = 0, NoneArmor = 1, RegenArmor = 2, None = 3 };

    // Authored.
    Handle<WeakpointUI> _baseUIWeakpoint;
    List<RovivuPart> weakPointParts = {RovivuPart::RightArmBelow, RovivuPart::Head};
    Handle<SceneObject> positionBossTrollAttack;  ///< where its blows land
    Handle<SC_EF_LoadEF_01> animDead;
    Handle<ParticleSystem> effectIncrease, effectIncreaseEnd;
    Handle<SceneObject> armourPlates;  ///< seen while it has armour
    float TimeBoom = 3.5f;             ///< seconds from its death to the win

    int currentRoute = 0;
    eBossState currentBossState = eBossState::HaveArmor;
    double currentArmor = 0;
    double reducedamage = 0;  ///< taken, and not yet drained from the armour
    bool playedAnimDead = false, beBoom = false;
    float currentTimeBoom = 0;
    bool howlBack = false;  ///< it has howled on this way back
    float timeResetRoute = 0,
          timeIncrease = 0;             ///< seconds at the start of its route, and of gathering strength
    Handle<SoundSource> trollIncrease;  ///< the sound of that
    bool playSoundIncrease = false, doneSoundIncrease = false, playEffectIncrease = false;

    // --- Its round (RovivuTroll.cpp) ----------------------------------------------------------------------

    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::Troll; }
    std::optional<Vector3> FireOffsetOnBody() const override { return Vector3(0, -1.2f, 0); }
    void CacheStateManager() override;
    void UpdateInit() override;
    bool FindTargetPlayer() override { return FindRandomTargetPlayer(); }
    void SetRoute(int number) override;
    void ResetRoute();  ///< for the next round
    void AttackDone() override;
    void PowHitDone() override;
    void OnBreakWeakPoint();
    void PlayEffectIncrease();
    void StopEffectIncrease();
    void RotateTowardsPlayer(float deltaTime, bool useRigidbody);
    void LockRovivuInDuration(float timeSecond, std::function<void(const Handle<RovivuBase>&)> atTheEnd,
                              bool withStunFx, const Handle<SceneObject>& stunFX) override;
    void UnlockRovivu() override;
    void DeadDone(float /*timeLength*/) override {}  ///< it lies until the battle has been won
    void DoDespawn() override;

    // --- Armour and hits (TrollHits.cpp) ------------------------------------------------------------------

    bool IsProtected() const;
    bool isImmune() const override { return IsProtected(); }
    float GetCurrentArmorByPercent() const override { return armor > 0 ? float(currentArmor / armor) : 0; }
    double ReduceDamage(double hitDamage);  ///< what the armour absorbs of it
    using RovivuBase::BeHit;
    void BeHit(const BulletDamage& hit) override;
    void BeHitSkill(const SkillDamage& hit) override;
    void BeHitDelay(const Vector3& pointHit, const Vector3& dir, ShowHPType showHpType,
                    List<RovivuPart>& beHitPart) override;

protected:
    void BeginLife() override;
    void SetOff() override;
    void Act(RovivuState state) override;

private:
    static constexpr float kHowlPlace = 0.4f;  ///< on its route
    static constexpr float kRunning = 3;       ///< times its speed
    static constexpr float kChargeTime = 4;    ///< seconds

    void BeginRound();
    void WalkUp();
    void HowlForServants();
    void Charge();
    void SoundCharge();
    void EndChargeSound();
    void BackAway();
    void Die();
    void CountDownToWin();
    void ShowBlow(bool isPowerHit);

    void DrainArmour();
    double BehindArmour(double hitDamage);
    void DieOfShot(const BulletDamage& hit, bool showsTotal);
    void SufferShot(const BulletDamage& hit, double hitDamage);
    void DieOfSkill(const SkillDamage& hit);
    void SufferSkill(const SkillDamage& hit);

    bool hasHowled_ = false;  ///< on this way in
};

}  // namespace QProject
