#pragma once

#include <functional>

#include "battle/weapons/GunController.h"
#include "zombies/HittableObject.h"

namespace engine {
class Material;
class Renderer;
}  // namespace engine

namespace QProject {

/// A crystal that floats in the battle. Shot, it lays the effect of its colour on the zombies around it.
class CrystalItem : public HittableObject {
public:
    using Kind = GunController::CrystalSkillType;
    static constexpr float EFFECT_RADIUS = 4.5f;

    // Authored; the lists go by colour.
    List<Handle<Material>> Mats;
    Handle<engine::Renderer> Renderer;
    List<Handle<SceneObject>> Cores, AOE;  ///< there may be fewer of the second
    Handle<SceneObject> baseExplosion, yellowItem, baseAppearFx;

    /// `onCrystalDisable` is told `slot` when it is gone.
    void Init(double baseDmg, float affectedTime, float damageRate, float existDuration,
              const Handle<PlayerController>& owner, int slot, Kind kind,
              std::function<void(int)> onCrystalDisable);
    void BeHit() override;
    void Despawn();
    void frame() override;

private:
    void DoDamage();
    void Affect(RovivuBase& zombie, Kind colour);
    void DoYellowEffect();
    void SpawnExplosion() const;
    Handle<SceneObject> Spawn(const Handle<SceneObject>& effect) const;
    double DamageOfASecond() const;

    Handle<PlayerController> player;
    Kind skillType = Kind::Red;
    int index = 0;
    Vector3 place;       ///< also after it has gone back
    float duration = 0;  ///< scaled time of its end
    double dmg = 0;
    float crystalAffectedTime = 0, crystalXDamageRate = 0;
    std::function<void(int)> OnCrystalDisable;
    bool beHitAable = false;
};

}  // namespace QProject
