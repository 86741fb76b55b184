#pragma once

#include "skills/frame/SpawnedTools.h"

namespace QProject {

class AncestorSpiritItem;

struct AncestorSpiritSkillSet {
    float AreaDamageMultiplier = 0;  ///< of a zone, each second
    float AreaLifetime = 0, AreaSlowMultiplier = 0;
    float DeerAttackDamageMultiplier = 0;
    int DeerAttackCount = 0;
    float IceStoneDropRate = 0;  ///< each second
    float IceStoneDamageMultiplier = 0, IceStoneFreezeTime = 0;
};

/// Sends spirit deer, whose leaps raise freezing zones, or raises the zones at once. One run at a time.
class AncestorSpiritSkill : public SkillWithRows<AncestorSpiritSkillSet> {
public:
    Handle<AncestorSpiritItem> _skillItem;  ///< authored: a child, active during a run

    QProject::DamageType DamageType() const override { return QProject::DamageType::AncestorSpirit; }
    Handle<BaseSkill> CreateSkill(SkillManager& skillManager, const RovivuBehitEvent& evt) override;

    /// The lowest ground below, or the walkable ground near it.
    static Vector3 GetSkillPos(const Vector3& place);
    void OnBehitRovivu(const Handle<RovivuBase>& zombie, float multiplier, Spawned::Shown shown = {}) const;
    void Freeze(const Handle<RovivuBase>& zombie, float time);  ///< no boss; it outlasts the zone

private:
    void ActiveSkill(SkillManager&, const RovivuBehitEvent& evt, int row) override;
    List<double> DescribedValues(const AncestorSpiritSkillSet& first) const override;
    void Thaw(const Handle<RovivuBase>& zombie);
    void OnRovivuDead(const Handle<RovivuBase>& zombie) override;
    void OnDespawn() override;

    RovivuList frozen;  ///< once for each stone that has hit it
};

}  // namespace QProject
