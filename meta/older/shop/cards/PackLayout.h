#pragma once

#include "engine/object/SceneObject.h"

namespace QProject {

/// Where a row of a pack's tables wants a part of the card. One that says nothing leaves it where the
/// template has it.
inline void PlaceByRow(SceneObject& part, float x, float y) {
    if (x != 0 || y != 0) part.setLocalPosition({x, y, 0});
}

}  // namespace QProject
