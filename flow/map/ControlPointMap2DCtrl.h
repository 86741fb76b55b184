#pragma once

#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
}

namespace QProject {

/// A point of the world map: a mission, or the way to a feature.
class ControlPointMap2DCtrl : public Component {
public:
    std::string funcName;   ///< what it opens: "Shop", "Quest" ...
    int MissionInfoId = 0;  ///< the battle, for missions
    Handle<Image> pic;
};

}  // namespace QProject
