#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Where the beacons of a scene can stand.
class BeaconSpawnPoint : public Component {
public:
    List<Handle<SceneObject>> SpawnPoint;

    Vector3 PositionOf(int id) const;  ///< the origin for an unknown one
};

/// Where crates could stand; a note for those who lay out a scene.
class CrateSpawnPoint : public Component {
public:
    List<Handle<SceneObject>> SpawnPoint;
};

}  // namespace QProject
