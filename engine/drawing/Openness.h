#pragma once

#include "engine/drawing/Mesh.h"

namespace engine {

/// Works out for each corner of a mesh how much light from around reaches it, so that folds, corners and the
/// feet of things are darker. `standsOnGround` counts the plane at height 0 too.
void findOpenness(MeshShape& shape, bool standsOnGround);

}  // namespace engine
