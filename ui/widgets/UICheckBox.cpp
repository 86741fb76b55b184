/*
 * Keeps the flag and the mark in step, since both starting and clicking go through Check, which
 * sets the two together.
 */
#include "ui/widgets/UICheckBox.h"

#include "engine/object/Describe.h"

namespace QProject {

void UICheckBox::Check(bool checked) {
    isChecked = checked;
    if (CheckSprite) CheckSprite->object().setActive(checked);
}

DESCRIBE(UICheckBox, Component) {
    FIELDS(isChecked, CheckSprite);
    OPERATIONS(Check, OnClick);
}

}  // namespace QProject
