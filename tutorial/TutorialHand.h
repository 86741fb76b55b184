#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// The hand that points at what the player shall touch.
class TutorialHand : public Component {
public:
    void PlayAnimY(const Handle<SceneObject>& target);  ///< moves up and down beside it
};

}  // namespace QProject
