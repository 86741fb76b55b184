/*
 * Turns pointer events into scale tweens of the object, provided that it has a button and this is
 * interactable.
 */
#include "ui/widgets/effects/ButtonClickScale.h"

#include "engine/object/Describe.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Control.h"

namespace QProject {

void ButtonClickScale::ScaleTo(const Vector3& scale) {
    const Handle<Button> main_Button = object().component<Button>();
    if (!main_Button || !main_Button->interactable) return;
    // Otherwise a quick release would leave two tweens working on the same scale.
    scaling.stop();
    scaling = tweenScale(&object(), scale, scaleTime);
}

DESCRIBE(ButtonClickScale, Component) {
    FIELDS(scaleTime, scaleValue, originalValue);
}

}  // namespace QProject
