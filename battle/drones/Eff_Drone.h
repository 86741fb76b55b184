#pragma once

#include "core/Game.h"
#include "core/definitions/DamageType.h"
#include "engine/math/Curve.h"
#include "engine/object/Component.h"

namespace engine {
class TrailRenderer;
}

namespace QProject {

class GunController;
class RovivuBase;

/// The tiny drone of a gun's skin: it flies in an arc to where a zombie's head was, and explodes. Comes from
/// the gun's pool.
class Eff_Drone : public Component {
public:
    // Authored.
    float speedDrone = 50;
    Handle<SceneObject> root;  ///< what is seen of it
    Handle<TrailRenderer> trail;
    Curve curve, curveY;  ///< share of its speed and of its height, over the flight
    float heightY = 3;

    DamageType dmgType = DamageType::Normal;
    Vector3 dir;  ///< to the target, at the start

    void StartFly(const Handle<GunController>& gun, const Handle<RovivuBase>& target, double damage,
                  DamageType damageType);

    void frame() override;
    void disabled() override;

private:
    void Arrive();

    Handle<GunController> gunController;
    Handle<RovivuBase> targetZb;
    Vector3 targetPos;
    double dmg = 0;
    bool isMoving = false;
    float movingDuration = 0, movedTime = 0;  ///< seconds
};

}  // namespace QProject
