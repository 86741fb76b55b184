#pragma once

#include "zombies/bosses/rippers/RovivuRipperBase.h"

namespace QProject {

/// Base of the small rippers. They fire at a player who aims at them; a hit on an eye puts its laser out.
class RovivuRipperMinion : public RovivuRipperBase {
public:
    static constexpr float LaserTime = 1.2f;  ///< seconds for which a fired beam follows the player

    Handle<Collider> aimCollider;  ///< authored: it feels an aim that meets this

    void PlayAnimBehit(RovivuPart part, AnimSkill skill) override;
    void OnBeHit(RovivuPart part, const Vector3& hitPos, double damage) override;
    bool CanAttackPlayer() override;
    void WaitOtherRovivus() override;
    void CheckAttackSpeed() override {}  ///< it counts `attackTimer` down itself
    Handle<IEnemyTarget> Foe() const override;

    // Events of its clips.
    void PlayChargeSound() { chargeChannel = PlayClip(chargingSound); }
    void PlayAttackSound() { attackChannel = PlayClip(attackSound); }
    void StopChargeSound() { StopChannel(chargeChannel); }
    void StopAttackSound() { StopChannel(attackChannel); }

protected:
    virtual float LaserDelayTime() const { return 2; }     ///< seconds for which it charges
    virtual float GetAttackInterval() const { return 4; }  ///< from the beginning of one to the next
    virtual float WanderDistance() const { return 8; }     ///< within which it is near
    virtual bool IsLaserAttack() const { return true; }
    virtual bool CanBehit() const { return true; }  ///< its eyes can be put out

    void BuildUpdateInit() override;
    void RovivuUpdate() override;
    void StateAppear(Phase phase) override;
    void StateMove(Phase phase) override;
    void StateDead(Phase phase) override;

    bool IsOnNearRange() const;
    bool CheckGunAim() const;
    void BeginAttack();
    void ChargeLasers(float delay);
    Routine ForgetDisabledFxs();
    /// Out of a flinch: into an attack at once, else into `next` when the clip has ended, if it `mayGoOn`.
    void LeaveFlinch(RovivuState next, bool mayGoOn);

private:
    void Charge(float delta);
    void Fire();
    void Track(float delta);
    void HideLasers();
    bool Works(const RipperLaser& laser) { return !laser.isEyeHit && !isDead(); }

    float firingDelay = 0, firingTimer = 0;           ///< seconds of charging and of firing that are left
    float behitCheckTimer = 0;                        ///< a hit counts as an aim for so long
    OrderedMap<HitType, Shared<RipperLaser>> hitMap;  ///< by the hit that puts each out
    Handle<SoundSource> attackChannel, chargeChannel;
};

}  // namespace QProject
