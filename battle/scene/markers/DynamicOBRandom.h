#pragma once

#include <string>

#include "battle/weapons/ammunition/HandleKey.h"
#include "core/Game.h"
#include "engine/math/Bounds.h"
#include "engine/object/Component.h"

namespace QProject {

/// Says where the things of a scene come from that stand at random places. It does nothing itself.
class DynamicOBRandom : public Component {
public:
    std::string preFlix = "Pos";  ///< the names of the places begin so
    std::string path = "Prefab/ObjectDynamicOnScene";
    int count = 0;
    Bounds lastBounds;
};

}  // namespace QProject
