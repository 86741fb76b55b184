/*
 * Shows a share on sprites in one of two ways: through the colour of the target, or, without one,
 * through the horizontal scale of the foreground. The thumb follows in both cases, in local units
 * from 0 to 1.
 */
#include "ui/widgets/MyProgressBar.h"

#include <algorithm>

#include "engine/math/Math.h"
#include "engine/object/Describe.h"

namespace QProject {

void MyProgressBar::created() {
    if (!target) return;
    if (behit) behit->color = Color::white();
    if (UseCustomOrder) SetOrder(1, 0, -2);
}

void MyProgressBar::SetOrder(int behitOrder, int foreOrder, int backOrder) {
    if (target) target->sortingOrder = behitOrder;
    if (back) back->sortingOrder = backOrder;
    if (fore) fore->sortingOrder = foreOrder;
}

void MyProgressBar::SetValue(float value) {
    Value = clamp01(value);
    if (target) {
        fillTarget = {value, 0, 1, fillTarget.a};
        if (bonus) {
            bonus->color = fillTarget;
            // With a value of 0.8 and a fix_value of 0.5 the bonus gets a red of 0.8 and the
            // target one of 0.5.
            fillTarget.r = std::min(value, fix_value);
        }
        target->color = fillTarget;
    } else if (fore) {
        fore->object().setLocalScale({Value, 1, 1});
    }
    if (thumb) thumb->object().setLocalPosition({Value, 0, 0});
}

DESCRIBE(MyProgressBar, Component) {
    FIELDS(UseCustomOrder, back, fore, behit, thumb, fillTarget, target, bonus, fix_value);
    OPERATIONS(Begin);
}

}  // namespace QProject
