#pragma once

#include "battle/weapons/ammunition/AmmoDebuff.h"

namespace QProject {

/// The charge on one zombie.
struct ElectricEffectData : AmmoEffectData {
    float stunInterval = 0, stunCounter = 0;  ///< seconds between two stuns, and to the next

    bool CanStun(float deltaTime) { return IsDueAfter(deltaTime, stunCounter, stunInterval); }
};

/// Paralyzed zombies are stunned again and again. Shocked ones pass each stun to a neighbour; conducted ones
/// to two, and they burst when their energy shield breaks.
class AmmoElectricDebuff : public AmmoDebuffWith<ElectricEffectData> {
public:
    QProject::DamageType DamageType() const override { return QProject::DamageType::AmmoElectricDebuff; }
    void AddRovivu(const Handle<RovivuBase>& rovivu, DebuffType debuffType,
                   const Handle<SceneObject>& fxPrefab, const Handle<SceneObject>& explosionPrefab,
                   const Handle<Material>& zbSkinMat, float endTime, float dmgMultiflier, bool isPassive);

private:
    void CheckRovivus() override;
    void SetupStunEffect(const Handle<RovivuBase>& zombie);
    void StunNearByRovivus(const Handle<RovivuBase>& rovivuBase, int amount);
    void CreateExplosion(Handle<SceneObject> piece);  ///< it has broken

    OrderedMap<HandleKey<SceneObject>, Handle<RovivuBase>>
        armorMap;                         ///< who wears the shields that it listens to
    Handle<SceneObject> ExplosionPrefab;  ///< of the last hit; shown at every stun
};

}  // namespace QProject
