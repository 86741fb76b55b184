#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

/// Tells how many boxes of one kind the player has to open.
class RedempBoxIconCtrl : public Component {
public:
    // Set in the template.
    int boxId = 0;
    Handle<SceneObject> btnNormalBox, btnNormalBoxDisable;
    Handle<Label> lbNomalBox;

    void Refresh();
};

}  // namespace QProject
