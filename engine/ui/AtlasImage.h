#pragma once

#include "engine/ui/Control.h"
#include "engine/ui/Image.h"

namespace engine {

/// An image that names its sprite in an atlas, as older screens do. Atlas and name are apart, and either may
/// be missing: an unknown name shows nothing, is kept, and appears as soon as the atlas has it.
class AtlasImage : public Image {
public:
    Handle<SpriteAtlas> atlas;
    std::string spriteName;

    int width() const;  ///< of the box, rounded
    int height() const;
    void setWidth(int width) { box().setWidth(float(width)); }
    void setHeight(int height) { box().setHeight(float(height)); }

protected:
    Handle<Sprite> shownSprite() const override;
    bool wantsSprite() const override;
};

/// Looks of an older button; the numbers are those that game code uses.
enum class ButtonState : std::int32_t { Normal, Hover, Pressed, Disabled };

/// A button that shows its state by a sprite and a colour. Equal handlers are held once.
class StateButton : public Button {
public:
    StateButton() { clicked.holdsOnce = true; }

    std::string normalSprite, pressedSprite, disabledSprite;  ///< empty: the state shows the normal one

    /// Changes the look alone; `interactable` and the touch area decide about clicks.
    void setState(ButtonState state);
    ButtonState state() const { return state_; }

    Color stateColor() const override;
    void pointerDown(const PointerEvent& event) override;
    void pointerUp(const PointerEvent& event) override;
    void pointerExit(const PointerEvent& event) override;

private:
    void showSprite();
    ButtonState state_ = ButtonState::Normal;
};

}  // namespace engine
