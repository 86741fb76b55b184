#pragma once

#include "engine/object/Component.h"

namespace engine {

/// A box that cuts the walkable meshes where it stands: an open door, a fallen prop.
class NavObstacle : public Component {
public:
    Vector3 center;  ///< in the axes of the object, as is the size
    Vector3 size = Vector3::one();
    bool cuts = true;  ///< else it changes nothing

    void enabled() override;
    void disabled() override;
};

}  // namespace engine
