#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Pointer.h"

namespace engine {
struct PointerEvent;
}  // namespace engine

namespace QProject {

/// Makes the button on its object shrink or grow while it is pressed.
class ButtonClickScale : public Component,
                         public PointerDownHandler,
                         public PointerUpHandler,
                         public PointerExitHandler {
public:
    // Set in the template.
    float scaleTime = 0.25f;  ///< seconds
    float scaleValue = 1;     ///< while pressed
    Vector3 originalValue = Vector3::one();

    void pointerDown(const PointerEvent&) override { ScaleTo(Vector3::one() * scaleValue); }
    void pointerUp(const PointerEvent&) override { ScaleTo(originalValue); }
    void pointerExit(const PointerEvent&) override { ScaleTo(originalValue); }

private:
    void ScaleTo(const Vector3& scale);

    Tween scaling;
};

}  // namespace QProject
