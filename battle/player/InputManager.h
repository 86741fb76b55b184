#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

class PlayerController;

/// Mouse and keyboard in a battle: the mouse turns the view and fires, keys stand for the buttons of the
/// screen. Fingers press those buttons themselves.
class InputManager : public Component {
public:
    Handle<PlayerController> playerController;

    static void SetPlayer(const Handle<PlayerController>& player);

    void frame() override;
    void disabled() override;

private:
    bool IsPlaying() const;
    void PressTrigger(bool isPressed);

    bool _isTriggerPressed = false;
};

}  // namespace QProject
