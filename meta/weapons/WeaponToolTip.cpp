/*
 * Fills one or two pairs of label and value, and switches the tooltip together with its close
 * button, which has an active state of its own.
 */
#include "meta/weapons/WeaponToolTip.h"

#include "engine/object/Describe.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"

namespace QProject {

void WeaponToolTip::created() {
    _closeBtn->clicked.add(this, &WeaponToolTip::Hide);
}

void WeaponToolTip::Show(const List<std::string>& labels, const List<std::string>& values) {
    SetContent(labels, values);
    object().setActive(true);
    _closeBtn->object().setActive(true);
}

// Both lists need at least one entry, and a second label needs a second value. With one label,
// `_content2` and `_contentValue2` aren't touched.
void WeaponToolTip::SetContent(const List<std::string>& labels, const List<std::string>& values) {
    _content->setText(labels[0]);
    _contentValue->setText(values[0]);
    if (labels.size() < 2) return;
    _content2->setText(labels[1]);
    _contentValue2->setText(values[1]);
}

void WeaponToolTip::Hide() {
    object().setActive(false);
    _closeBtn->object().setActive(false);
}

DESCRIBE(WeaponToolTip, Component) {
    FIELDS(_content, _content2, _contentValue, _contentValue2, _closeBtn);
}

}  // namespace QProject
