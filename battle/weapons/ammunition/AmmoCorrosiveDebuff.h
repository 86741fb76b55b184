#pragma once

#include "battle/weapons/ammunition/AmmoDebuff.h"
#include "zombies/RovivuTypes.h"

namespace QProject {

class Equipment;

/// The acid on one zombie.
struct CorrosiveEffectData : AmmoEffectData {
    Handle<SceneObject> PuddlePrefab;
};

/// Corroded zombies lose health, hats and shields. Caustic ones hurt their neighbours too; melted ones also
/// burst and leave a puddle when a piece breaks.
class AmmoCorrosiveDebuff : public AmmoDebuffWith<CorrosiveEffectData> {
public:
    QProject::DamageType DamageType() const override { return QProject::DamageType::AmmoCorrosiveDebuff; }
    void AddRovivu(const Handle<RovivuBase>& rovivu, DebuffType debuffType,
                   const Handle<SceneObject>& fxPrefab, const Handle<SceneObject>& explosionPrefab,
                   const Handle<SceneObject>& puddlePrefab, const Handle<Material>& zbSkinMat, float endTime,
                   float dmgMultiflier, bool isPassive);

    /// Hurts all who stand in it, once a second.
    struct PoisonPuddle {
        Handle<SceneObject> Fx;
        Vector3 Pos;
        double Dmg = 0;
        float time = 10, damCounter = 0;  ///< seconds left, and to the next tick

        void Update(float deltaTime) { time -= deltaTime; }
        bool HasDone() const { return time <= 0; }
        bool CanCauseDmg(float deltaTime) { return IsDueAfter(deltaTime, damCounter, 1); }
    };
    List<PoisonPuddle> puddles;  ///< the oldest first

    void destroyed() override;

private:
    static constexpr float kRadius = 3;  ///< of splashes and puddles

    void CheckRovivus() override;
    void CheckOthers() override { CheckPuddles(); }
    void CheckPuddles();
    void Tick(const Handle<RovivuBase>& zombie, const EffectData& record);
    void CreatePuddle(Handle<SceneObject> piece);  ///< it has broken
    static void BehitEquipment(RovivuBase& zb, Handle<Equipment> equipment, double damage,
                               EquipType equipType, ShowHPType showHPType);

    OrderedMap<HandleKey<SceneObject>, Handle<RovivuBase>>
        armorMap;  ///< who wears the pieces that it listens to
};

}  // namespace QProject
