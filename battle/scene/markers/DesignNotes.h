#pragma once

// What those who lay out a scene leave in it. The game reads none of it.

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// A set of places.
class MarkedPlaces : public Component {
public:
    List<Handle<SceneObject>> SpawnPoint;
};
class BarrelSpawnPoint : public MarkedPlaces {};
class playerMovingPoint : public MarkedPlaces {};
class sailorJumpPoint : public MarkedPlaces {};

/// How far two things are apart, through the air and on foot.
class NavMeshDistance : public Component {
public:
    Handle<SceneObject> source, target;
    float directDistance = 0, groundDistance = 0;
};

class GetPositionInfo : public Component {};
class GetPositionInfoRoute : public Component {};

/// One step of the player's way. It switches its object off.
class GetStepInfo : public Component {
public:
    std::string logStep;
    int stepIndex = 0;
    float positionX = 0, positionY = 0, positionZ = 0;
    float orientationY = 0, orientationOffsetY = 0;
    float rotationLimitX = 0, rotationLimitY = 0;
    float quickTurnL = 0, quickTurnM = 0, quickTurnR = 0;
    Vector3 playerPos, playerDir;

    void created() override { object().setActive(false); }
};

}  // namespace QProject
