/*
 * Lets an image find its sprite by name in an atlas, and lets a button swap that name to match its
 * state. The button writes into the spriteName of its target image, which looks the name up when
 * it is asked for its sprite. The colour is chosen apart from that, from the set state, and the
 * base class decides it for Normal.
 */
#include "engine/ui/AtlasImage.h"

#include <cmath>

#include "engine/object/Describe.h"

namespace engine {

DESCRIBE(AtlasImage, Image) {
    FIELDS(atlas, spriteName);
}

DESCRIBE_ENUM(ButtonState, Normal, Hover, Pressed, Disabled);
DESCRIBE(StateButton, Button) {
    FIELDS(normalSprite, pressedSprite, disabledSprite);
}

int AtlasImage::width() const {
    return int(std::lround(box().width()));
}
int AtlasImage::height() const {
    return int(std::lround(box().height()));
}

Handle<Sprite> AtlasImage::shownSprite() const {
    return atlas && !spriteName.empty() ? atlas->sprite(spriteName) : Image::shownSprite();
}

bool AtlasImage::wantsSprite() const {
    return !spriteName.empty() || Image::wantsSprite();
}

// --- Buttons ----------------------------------------------------------------------------------------------

void StateButton::setState(ButtonState state) {
    state_ = state;
    showSprite();
}

void StateButton::showSprite() {
    const Handle<AtlasImage> image = target().as<AtlasImage>();
    // Without a normal sprite there is nothing to fall back on, so the image keeps the name it
    // has.
    if (!image || normalSprite.empty()) return;
    const std::string* sprite = &normalSprite;
    // Disabled wins over a press. A press shows the pressed sprite even while the set state is
    // Normal or Hover; Hover has no sprite of its own.
    if (state_ == ButtonState::Disabled) {
        sprite = &disabledSprite;
    } else if (state_ == ButtonState::Pressed || isPressed()) {
        sprite = &pressedSprite;
    }
    image->spriteName = sprite->empty() ? normalSprite : *sprite;
}

Color StateButton::stateColor() const {
    switch (state_) {
        case ButtonState::Disabled:
            return colors.disabled;
        case ButtonState::Pressed:
            return colors.pressed;
        case ButtonState::Hover:
            return colors.highlighted;
        default:
            return Button::stateColor();
    }
}

void StateButton::pointerDown(const PointerEvent& event) {
    // The base handles the event first, because showSprite() then asks isPressed().
    Button::pointerDown(event);
    showSprite();
}
void StateButton::pointerUp(const PointerEvent& event) {
    Button::pointerUp(event);
    showSprite();
}
void StateButton::pointerExit(const PointerEvent& event) {
    Button::pointerExit(event);
    showSprite();
}

}  // namespace engine
