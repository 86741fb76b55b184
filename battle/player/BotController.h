#pragma once

#include "battle/player/PlayerController.h"
#include "engine/base/Log.h"

namespace QProject {

struct GunFullModelAnimationRecord;

/// A player that fights by itself: team-mates and holograms. Seen with the whole body.
class BotController : public PlayerController {
public:
    Handle<SceneObject> RotateSpine;  ///< the bone that turns to a target

    /// Bends the spine as the gun needs it and puts the left hand on it.
    void HoldGun(const GunFullModelAnimationRecord& /*pose*/, const Handle<SceneObject>& /*leftHand*/) {
        UNBUILT("BotController.HoldGun");
    }
    /// The left hand stays on the gun, or goes with the clip.
    void KeepLeftHandOnGun(bool /*onGun*/) { UNBUILT("BotController.KeepLeftHandOnGun"); }
};

}  // namespace QProject
