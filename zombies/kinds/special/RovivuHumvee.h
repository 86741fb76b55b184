#pragma once

#include "zombies/RovivuBase.h"

namespace engine {
class MeshRenderer;
class ParticleSystem;
}  // namespace engine

namespace QProject {

class Eff_MoneyBurst;
class HumveeComponent;

/// The target of the farm: a parked armoured car that throws out cash while it is shot to pieces. Its end
/// wins the battle, and it stays as a wreck.
class RovivuHumvee : public RovivuBase {
public:
    static Handle<RovivuHumvee>& HumveeOnMap();  ///< that of this battle

    // Authored.
    Handle<SoundSource> audSource_CashEff;
    Handle<SoundClip> audClip_CashEnd;
    List<Handle<HumveeComponent>> lst_HumveeComponents;
    Handle<ParticleSystem> _psTarget;     ///< the mark above it
    List<Handle<Collider>> wh_Colliders;  ///< its wheels
    List<Handle<MeshRenderer>> mr;        ///< what flashes at a hit
    Handle<Eff_MoneyBurst> effMoneyBurst;

    double nextHp_UpdateCash = 0;  ///< at which the cash is shown anew
    float current_KeyEvent = 0;    ///< the last mark of its health that it has passed

    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::Humvee_1; }
    RagdollBoneType GetRagDollBoneType() const override { return RagdollBoneType::None; }
    void InitMeshes() override {}
    void UpdateInit() override {}
    void CacheStateManager() override {}
    void ListDetectExplosion() override { listDetectExplosion.add(object()); }

    void Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) override;
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    void frame() override;  ///< only fire and poison
    void BeHit(const BulletDamage& hit) override;
    void BeHitSkill(const SkillDamage& hit) override;
    void TakeDamage(double amount);

    using RovivuBase::BeHit;

private:
    void CheckHPThreshold_Event();
    void PlanCashUpdate();
    void ToggleEmission();
    void WinBattle();
    void SetExplosion();
    void BurnOn();
    void CorrodeOn();
    bool IsDue(float& timeLeft, float& delay, float interval) const;
    void Finish(const Handle<PlayerController>& player, AnimSkill skill, double lastDamage);

    std::size_t marksPassed = 0;
};

}  // namespace QProject
