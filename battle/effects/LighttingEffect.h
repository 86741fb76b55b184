#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

/// A jagged bolt between two points.
class LighttingEffect : public Component {
public:
    /// Starts the bolt that a pooled effect carries.
    static void StartAction(const SceneObject& /*effect*/, const Vector3& /*start*/, const Vector3& /*end*/,
                            bool /*isMain*/) {
        UNBUILT("LighttingEffect.StartAction");
    }
};

}  // namespace QProject
