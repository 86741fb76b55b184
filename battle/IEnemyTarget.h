#pragma once

#include <cstdint>

#include "core/Game.h"

namespace engine {
class Camera;
class SceneObject;
}  // namespace engine

namespace QProject {

class RovivuBase;
enum class RovivuModel : std::int32_t;

/// What zombies attack: players, beacons, victims, objects of some skills. Always a component.
class IEnemyTarget {
public:
    virtual ~IEnemyTarget() = default;

    virtual int Priority() const = 0;    ///< the highest is attacked first
    virtual bool IsMain() const = 0;     ///< the player on this device
    virtual float minimumX() const = 0;  ///< limits of its view to the sides, in degrees
    virtual float maximumX() const = 0;
    virtual Handle<SceneObject> gameObject() const = 0;
    /// The point that attackers aim for.
    virtual Handle<SceneObject> GetTransform() const = 0;
    virtual Handle<Camera> GetMainCamera() const = 0;
    virtual float behitRadius() const = 0;
    virtual bool isDead() const = 0;

    virtual void BeHit(double dame, RovivuModel myModel, const Handle<RovivuBase>& attacker,
                       bool isIgnoreArmor) = 0;
};

}  // namespace QProject
