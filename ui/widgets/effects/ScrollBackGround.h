#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Moves a background sideways without end.
class ScrollBackGround : public Component {
public:
    Handle<SceneObject> item;
    int length = 0;   ///< after so many units it jumps back; 0: it stands still
    float speed = 0;  ///< units per second, to the right

    void started() override { initPos = item->localPosition(); }
    void frame() override;

private:
    Vector3 initPos;
};

}  // namespace QProject
