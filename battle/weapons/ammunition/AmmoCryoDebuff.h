#pragma once

#include <limits>

#include "battle/weapons/ammunition/AmmoDebuff.h"

namespace QProject {

/// The cold on one zombie. It outlasts its effect until the zombie may be frozen again.
struct CryoEffectData : AmmoEffectData {
    static constexpr float FrozenInterval = 20;  ///< seconds between two freezes, at least

    float SlowRate = 0;  ///< the share of its speed that it loses
    float Duration = 0;  ///< seconds, of the first hit
    bool IsFrozen = false;
    float EndFrozenTime = 0, lastFrozen = std::numeric_limits<float>::lowest();  ///< scaled time
    bool hasEndSlowdown = false;

    float NextTimeFrozen() const { return lastFrozen + FrozenInterval; }
    void Refresh(float endTime, float dmgMultiflier);  ///< it is never passive afterwards
    bool CheckFrozen(float now, float freezeTime);     ///< true when it freezes now
};

/// Chilled zombies are slow and lose health. Frozen ones first stand still; frostbitten ones burst as they
/// thaw.
class AmmoCryoDebuff : public AmmoDebuffWith<CryoEffectData> {
public:
    QProject::DamageType DamageType() const override { return QProject::DamageType::AmmoCryoDebuff; }
    void AddRovivu(const Handle<RovivuBase>& rovivu, DebuffType debuffType,
                   const Handle<SceneObject>& fxPrefab, const Handle<SceneObject>& explosionPrefab,
                   const Handle<Material>& zbSkinMat, float duration, float dmgMultiflier, bool isPassive);

private:
    void CheckRovivus() override;
    void Check(const Handle<RovivuBase>& zombie, EffectData& record);
    void MeltDown(const Handle<RovivuBase>& zombie, EffectData& record);
    static void Freeze(RovivuBase& zombie, float seconds);
};

}  // namespace QProject
