#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/drawing/Camera.h"
#include "engine/object/Component.h"

namespace QProject {

/// A player in a battle.
class PlayerController : public Component {
public:
    virtual void Init() { UNBUILT("PlayerController.Init"); }
    void PlayEffectShieldUp() { UNBUILT("PlayerController.PlayEffectShieldUp"); }

    bool IsMain() const;  ///< the one on this device

    int playerId = 0;
    Handle<Camera> mainCamera;
};

}  // namespace QProject
