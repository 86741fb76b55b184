#pragma once

#include "battle/scene/objects/ObstacleBase.h"

namespace QProject {

/// A fence that rattles under strikes and then falls over.
class ObstacleFence : public ObstacleBase {
public:
    Handle<SceneObject> ForcePoint;  ///< where it is pushed, and in which direction

    void GetAttackEffect() override;
    void Down() override;
};

}  // namespace QProject
