#pragma once

#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"
#include "engine/ui/BoundEvent.h"
#include "engine/ui/Pointer.h"

namespace engine {
class Image;
}

namespace QProject {

/// Tells when a widget is pressed and let go, and as a press when a mouse comes to rest over it: for what
/// explains itself. Switched off, it tells nothing.
class DetectHolding : public Component, public PointerDownHandler, public PointerUpHandler {
public:
    Handle<Image> icon;  ///< changes its colour while it is held; may be none
    Color normalColor = Color::white();
    Color clickColor = Color::white();
    BoundEvent<const PointerEvent&> onPointerDown, onPointerUp;

    void pointerDown(const PointerEvent& event) override;
    void pointerUp(const PointerEvent& event) override;
    void frame() override;
};

}  // namespace QProject
