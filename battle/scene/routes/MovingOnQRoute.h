#pragma once

#include "battle/scene/routes/QRoute.h"
#include "engine/ui/BoundEvent.h"

namespace QProject {

/// Carries its object along a route, and switches itself off at the end.
class MovingOnQRoute : public Component {
public:
    Handle<QRoute> Route;
    float Speed = 0;  ///< metres a second
    BoundEvent<> OnFinishedQRoute;
    bool Rotate = true;      ///< it looks along the route
    bool AutoBrake = false;  ///< it gathers speed at the start and loses it near the end
    float MinSpeed = 0;      ///< to which it brakes
    float RouteFactor = 0;   ///< how far it has come, 0 to 1
    float Accelerate = 0;
    float curSpeed = 0;  ///< with the brake

    void frame() override;
};

}  // namespace QProject
