#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/math/Vector3.h"

namespace QProject {

struct BattleConfig;

/// The beacons that a mission defends.
class BeaconManager {
public:
    static void Init(const Shared<BattleConfig>& /*battle*/) { UNBUILT("BeaconManager.Init"); }
    static void StartCharging() { UNBUILT("BeaconManager.StartCharging"); }
    /// The bare model, for pictures of it.
    static Handle<SceneObject> SpawnSimpleBeacon(const Handle<SceneObject>& /*parent*/,
                                                 const Vector3& /*position*/) {
        UNBUILT("BeaconManager.SpawnSimpleBeacon");
        return nullptr;
    }
};

}  // namespace QProject
