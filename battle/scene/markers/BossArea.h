#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// A circle on which a boss finds places to go.
class BossArea : public Component {
public:
    float radius = 0;            ///< authored
    Handle<SceneObject> target;  ///< authored; marks the place that was found last
    Handle<SceneObject> _tf;     ///< the centre; none: this object

    Handle<SceneObject> getTarget();  ///< the mark, at another place
};

}  // namespace QProject
