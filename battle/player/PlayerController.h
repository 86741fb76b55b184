#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/drawing/Camera.h"
#include "engine/object/Component.h"

namespace QProject {

class GunController;

/// A player in a battle.
class PlayerController : public Component {
public:
    virtual void Init() { UNBUILT("PlayerController.Init"); }
    void PlayEffectShieldUp() { UNBUILT("PlayerController.PlayEffectShieldUp"); }

    bool IsMain() const;  ///< the one on this device

    void SetupWindWallSkill() { UNBUILT("PlayerController.SetupWindWallSkill"); }

    int playerId = 0;
    bool isDead = false;
    bool EnablePlayerMove = false;    ///< walks between places in this battle
    std::uint16_t PlayerMovePos = 0;  ///< number of the present one
    Handle<Camera> mainCamera;
    Handle<GunController> gun;  ///< in the hands
};

}  // namespace QProject
