#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/ui/Pointer.h"

namespace engine {
class Image;
}

namespace QProject {

class MainUIEvent;

/// The trigger on the screen.
class FireBtnEvent : public Component, public PointerDownHandler, public PointerUpHandler {
public:
    static Handle<FireBtnEvent> Instance();

    Handle<MainUIEvent> target;  ///< gets what is pressed
    Handle<Image> imgFire;       ///< darker while it is held

    void OnPress(bool isPressed);

    void pointerDown(const PointerEvent&) override { OnPress(true); }
    void pointerUp(const PointerEvent&) override { OnPress(false); }
};

}  // namespace QProject
