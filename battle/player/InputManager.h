#pragma once

#include <string_view>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

class PlayerController;
enum class SmoothType : std::int32_t;

/// Mouse and keyboard in a battle: the mouse turns the view and fires, keys stand for the buttons of the
/// screen. Fingers press those buttons themselves.
class InputManager : public Component {
public:
    Handle<SceneObject> player;
    Handle<PlayerController> playerController;
    SmoothType smoothType{};  ///< of the aim
    float dpi = 0;            ///< of the screen
    Vector3 SecondPoint;      ///< of the finger that is followed

    void ResetIdFinger() { SecondPoint = {}; }
    void ChooseSmoothing(SmoothType type);  ///< also for later battles
    void started() override;

    static void SetPlayer(const Handle<PlayerController>& player);
    /// False from a finger's touch in a battle until mouse or keys are used again.
    static bool UsesMouse();
    /// As its key does: not while it is hidden or doesn't work. `path`: the last parts of the button's.
    static bool PressHudButton(std::string_view path);

    void frame() override;
    void disabled() override;

private:
    bool IsPlaying() const;
    static void NoteDevice();
    void PressTrigger(bool isPressed);
    void FollowWheel();

    bool _wasPlaying = false;
    bool _isTriggerPressed = false;
    bool _isZoomPressed = false;
    float _wheelRestsAt = 0;  ///< after it has changed the gun, in real time
};

}  // namespace QProject
