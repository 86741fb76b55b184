#pragma once

#include "battle/weapons/ammunition/AmmoDebuff.h"

namespace QProject {

/// Burned zombies lose health. Ignited ones burn their neighbours too; scorched ones also burst as they die.
class AmmoIncendiaryDebuff : public AmmoDebuffWith<AmmoEffectData> {
public:
    QProject::DamageType DamageType() const override { return QProject::DamageType::AmmoIncendiaryDebuff; }
    void AddRovivu(const Handle<RovivuBase>& rovivu, DebuffType debuffType,
                   const Handle<SceneObject>& fxPrefab, const Handle<SceneObject>& explosionPrefab,
                   const Handle<Material>& zbSkinMat, float endTime, float dmgMultiflier, bool isPassive);

private:
    void CheckRovivus() override;
    void Tick(const Handle<RovivuBase>& zombie, const EffectData& record);
};

}  // namespace QProject
