#pragma once

#include "engine/object/Component.h"

namespace Wrenkit::UI {

/// Turns a canvas in the scene to the camera and keeps it as large to the eye, however far away it is. Like
/// every canvas it lies over whatever stands before it.
class WorldSpaceCanvas : public engine::Component {
public:
    float scale = 1;  ///< for each unit of distance

    void late() override;
};

}  // namespace Wrenkit::UI
