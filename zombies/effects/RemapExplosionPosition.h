#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Lifts the pieces of an animated explosion more and more, so that they come to lie on a ground of any
/// height.
class RemapExplosionPosition : public Component {
public:
    List<Handle<SceneObject>> animObjs;  ///< authored; the clip places them anew in every frame
    float heightOffset = 0;              ///< of the ground, from where the clip has it
    float time = 0;                      ///< animated, from 0 to 1

    void late() override;
};

}  // namespace QProject
