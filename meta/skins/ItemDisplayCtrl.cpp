/*
 * Gives reward cells their common start: a tooltip button on the icon where the template has none,
 * a background that can be switched, and an icon reset to fill the cell.
 */
#include "meta/skins/ItemDisplayCtrl.h"

#include <string>

#include "engine/object/Describe.h"

namespace QProject {

void ItemDisplayCtrl::started() {
    ObjectToPool::started();
    if (tooltipBtn || !_icon) return;
    tooltipBtn = _icon->object().add<engine::Button>();
    StateColors& colors = tooltipBtn->colors;
    // One colour for these states, so the added button doesn't tint the icon when it is pressed or
    // disabled.
    colors.highlighted = colors.pressed = colors.disabled = Color::white();
}

void ItemDisplayCtrl::SetItem(int /*itemid*/, int /*itemvalue*/, int /*amount*/, const std::string& /*name*/,
                              bool bgvisible) {
    if (_bg) _bg->setActive(bgvisible);
}

void ItemDisplayCtrl::SetupIcon() {
    Box& box = _icon->box();
    box.setAnchoredPosition({});
    box.setUpperRightOffset({});
    box.setLowerLeftOffset({});
}

DESCRIBE(ItemDisplayCtrl, ObjectToPool) {
    FIELDS(_bg, _icon, tooltipBtn);
}

}  // namespace QProject
