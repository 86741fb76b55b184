#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace engine {
class CanvasGroup;
}

namespace QProject {

/// What is special about a gun, as a row of cubes that pop up one after the other; the whole pulses.
class GunInfoCtrl : public Component {
public:
    void ShowInfo();

    List<Handle<SceneObject>> _cubes;  ///< set in the template

    void created() override;

private:
    void Pulse();

    Handle<engine::CanvasGroup> group;
    Tween pulse;
};

}  // namespace QProject
