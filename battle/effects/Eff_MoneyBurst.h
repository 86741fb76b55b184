#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class Body;
class Pool;
}  // namespace engine

namespace QProject {

/// One bundle of bills in its flight.
class MoneyBurstCash : public Component {
public:
    Handle<Body> Rigidbody;  ///< authored
    std::function<void(const Handle<SceneObject>&)> onTouchNotVisibleZone;

    void triggerEntered(Collider& other) override;
};

/// The bills that fly out of the armoured vehicle.
class Eff_MoneyBurst : public Component {
public:
    // Authored.
    Handle<MoneyBurstCash> _moneyModelPrefab;
    float coneAngle = 0;     ///< degrees around its up
    Handle<Pool> spawnPool;  ///< none: that of the guns' effects
    float minForce = 0, maxForce = 0, minTorque = 0, maxTorque = 0;
    int limit = 2;                       ///< fewer are ever out
    int explodeLimit = 0;                ///< out after the last burst, as far as the limit allows
    Handle<SceneObject> notVisibleZone;  ///< a trigger that takes back what touches it

    List<Handle<SceneObject>> spawnedMoney;  ///< the oldest first
    Vector3 shootDir;                        ///< of the last one

    void Emit(int customSeed);  ///< one; -1: any
    void OnHumveeExplode();     ///< the same burst every time

    void destroyed() override;

private:
    int MostAlive() const;
    void despawnCash(Handle<SceneObject> cash);
};

}  // namespace QProject
