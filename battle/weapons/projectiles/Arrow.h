#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class Material;
}

namespace QProject {

class GunController;
class RovivuBase;

/// An arrow of a crossbow.
class Arrow : public Component {
public:
    Handle<Material> mythMaterial;  ///< of special arrows

    /// Leaves a copy of the arrow in what it hit.
    static void CreateArrowInEnv(const Handle<GunController>& /*gun*/, const Handle<SceneObject>& /*arrow*/,
                                 const Vector3& /*hitPoint*/, const Handle<SceneObject>& /*parent*/,
                                 const Vector3& /*scale*/, const Handle<RovivuBase>& /*zombie*/,
                                 const Handle<Material>& /*mythMat*/) {
        UNBUILT("Arrow.CreateArrowInEnv");
    }
    /// Takes back all arrows that stick below an object.
    static void RemoveAllArrowInEnv(const Handle<SceneObject>& /*root*/) {
        UNBUILT("Arrow.RemoveAllArrowInEnv");
    }
};

}  // namespace QProject
