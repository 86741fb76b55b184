#pragma once

#include "battle/scene/objects/ObstacleBase.h"

namespace QProject {

/// A barred door that slides aside when it gives way.
class ObstaclePrisonDoor : public ObstacleBase {
public:
    Vector3 moveDir;     ///< how far it rattles
    Vector3 moveTarget;  ///< its place in the parent when it is open
    float TimeOpen = 0;  ///< seconds

    void GetAttackEffect() override;
    void Down() override;
};

}  // namespace QProject
