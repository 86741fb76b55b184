#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

class PlayerController;
class RovivuBase;
struct Shot;

/// A gun with a way of firing of its own. Sits on the gun's model.
class GunBase : public Component {
public:
    virtual void Init(const Handle<PlayerController>& /*player*/, float /*fireRate*/, int /*gunId*/) {
        UNBUILT("GunBase.Init");
    }
    virtual void InitDone() {}  ///< the player's gun is ready
    /// Seconds in which a zombie there shows no other reaction to a hit.
    virtual float ImmuBehitDuration(const Vector3& /*place*/, const Handle<RovivuBase>& /*zombie*/) {
        return 0;
    }
    virtual double GetModifiedBaseDmg() { return 1; }  ///< factor of the gun's damage
    virtual void Fire(Shot& /*shot*/) { UNBUILT("GunBase.Fire"); }
    virtual void StopFire() = 0;  ///< the trigger was released
    bool IsMainWeapon() const {   ///< the player has it in the hands
        UNBUILT("GunBase.IsMainWeapon");
        return false;
    }
};

}  // namespace QProject
