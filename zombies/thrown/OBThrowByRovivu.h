#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/math/Vector3.h"
#include "engine/session/Session.h"
#include "zombies/HittableObject.h"

namespace QProject {

class FastCollider;
class IEnemyTarget;
class RovivuBase;
enum class DamageType : std::int32_t;

/// Something that a zombie throws: a stone, a flask. Shots can break it in its flight.
class OBThrowByRovivu : public HittableObject {
public:
    double damage = 0;  ///< to the target that it reaches
    Handle<SceneObject> obThrow;
    Handle<FastCollider> fast;
    Handle<SceneObject> baseDestroyFx;
    bool isDead = false;
    bool HasThrown = false;  ///< it flies

    /// All that are in a hand or in the air.
    static List<Handle<OBThrowByRovivu>>& obthrows() { return sessionState<List<Handle<OBThrowByRovivu>>>(); }

    void BeHit() override { UNBUILT("OBThrowByRovivu.BeHit"); }
    void Behit(const Vector3& /*point*/, double /*damage*/, DamageType /*kind*/, bool /*powerFirstBullet*/) {
        UNBUILT("OBThrowByRovivu.Behit");
    }
    bool Destroyed() const { return isDead; }
    void Create(const Handle<RovivuBase>& /*src*/, double /*hp*/, bool /*isImmortal*/) {
        UNBUILT("OBThrowByRovivu.Create");
    }
    void RovivuThrow(const Handle<IEnemyTarget>& /*target*/, const Vector3& /*from*/, const Vector3& /*to*/) {
        UNBUILT("OBThrowByRovivu.RovivuThrow");
    }
    void SlowMotion(float /*speed*/) { UNBUILT("OBThrowByRovivu.SlowMotion"); }
};

}  // namespace QProject
