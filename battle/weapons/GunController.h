#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

class GunLoader;
class PlayerController;
struct UpgradeWeaponRecord;

/// A gun in a player's hands.
class GunController : public Component {
public:
    Shared<GunLoader> gunLoader;
    Handle<PlayerController> playerController;  ///< who holds it
    int gunID = 0;
    Shared<UpgradeWeaponRecord> gunConfig;  ///< none while no gun is loaded

    bool IsBlasterGun() const {
        UNBUILT("GunController.IsBlasterGun");
        return false;
    }
    /// The blaster's next shots do extra damage.
    bool BlasterXdmgStatus() const {
        UNBUILT("GunController.BlasterXdmgStatus");
        return false;
    }
    /// A copy from the gun's own pool of effects.
    Handle<SceneObject> PoolSpawn(const Handle<SceneObject>& /*effect*/, const Vector3& /*position*/) {
        UNBUILT("GunController.PoolSpawn");
        return nullptr;
    }
};

}  // namespace QProject
