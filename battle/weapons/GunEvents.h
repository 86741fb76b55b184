#pragma once

#include "battle/weapons/SetStatusEvent.h"
#include "core/EventManager.h"
#include "engine/math/Vector3.h"

namespace QProject {

class GunController;

// They travel on the bus of QSystem.

/// The hands of a player are asked for something; they haven't done it yet.
struct OnGunStatusChangeEvent : IEvent {
    OnGunStatusChangeEvent(const SetStatusEvent& status, const Handle<GunController>& gun)
        : Status(status), Gun(gun) {}
    const SetStatusEvent& Status;
    Handle<GunController> Gun;
};

/// The main player has the other gun in the hands.
struct OnGunChangeInCombatEvent : IEvent {};

/// A gun is ready, with all its numbers.
struct OnGunInitCompleteEvent : IEvent {};

/// A bullet hit something there.
struct BulletHitEvent : IEvent {
    explicit BulletHitEvent(const Vector3& point) : posHit(point) {}
    Vector3 posHit;
};

}  // namespace QProject
