#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Keeps pairs of bones at their distances, whatever the animation does.
class RovivuFixBone : public Component {
public:
    List<Handle<SceneObject>> bone1, bone2;  ///< the second of each pair is moved
    List<float> distance;

    void late() override;
};

}  // namespace QProject
