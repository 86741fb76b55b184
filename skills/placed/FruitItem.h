#pragma once

#include <functional>

#include "battle/weapons/GunController.h"
#include "zombies/HittableObject.h"

namespace QProject {

class FruitItem4Phase;

/// A giant fruit on the ground. It bursts when it is shot, when a zombie touches it, or when its time is up.
class FruitItem : public HittableObject {
public:
    using Kind = GunController::FruitSkillType;
    static constexpr float EFFECT_RADIUS = 5;
    static constexpr float DELAY_DESPAWN = 2,
                           MIN_APPEAR = 1;  ///< seconds after its burst; before a touch counts

    // Authored.
    Handle<SceneObject> fearFx;
    List<Handle<FruitItem4Phase>> item4Phase;  ///< by kind

    /// `onFruitDisable` is told `slot` when it is gone.
    void Init(double baseDmg, float existDuration, const Handle<PlayerController>& owner, int slot, Kind kind,
              std::function<void(int)> onFruitDisable);
    void BeHit() override { DoDamage(); }
    void DoDamage();            ///< once
    void Despawn(float delay);  ///< the same

    void created() override;
    void frame() override;
    void triggerEntered(Collider& other) override;

private:
    void Affect(const Handle<RovivuBase>& zombie) const;
    void DoDespawn();

    Handle<Collider> col;
    Handle<PlayerController> player;
    Kind skillType = Kind::Grape_Fear_Red;
    int index = 0;
    double dmg = 0;
    float affectedTime = 0;                 ///< seconds that it freezes or stuns
    float duration = 0;                     ///< scaled time at which it bursts by itself
    float countAppear = 0, countDelay = 0;  ///< seconds left
    bool doExplode = false;                 ///< a zombie has touched it
    bool isDespawn = false;                 ///< its end has begun
    std::function<void(int)> OnFruitDisable;
};

}  // namespace QProject
