/*
 * Keeps the pressed, selected and on-off state of controls and turns it into colours, marks and
 * events. Pointer messages set flags that `stateColor` reads when the linked graphic works out its
 * colour. A click reaches `Button::click` or `Toggle::setOn` only while the control is
 * interactable. Toggles of one group share its `on_` handle, which `Toggle::set` updates before
 * `show` changes a mark or raises an event.
 */
#include "engine/ui/Control.h"

#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"

namespace engine {

DESCRIBE(StateColors) {
    FIELDS(normal, highlighted, pressed, selected, disabled);
}

DESCRIBE(Control, Component) {
    FIELDS(interactable, colors);
    property("target", &Self::target, &Self::presetTarget);
}

DESCRIBE(Button, Control) {
    FIELDS(clicked);
    OPERATIONS(click);
}

DESCRIBE(Toggle, Control) {
    FIELDS(mark, group, changed);
    // Loading only stores the flag; `enabled` then enters it in the group and sets the mark,
    // without raising `changed`.
    property("isOn", &Self::isOn, &Self::presetOn);
    operation("setOn", &Self::setOn);
}

DESCRIBE(ToggleGroup, Component) {}

// --- Control ----------------------------------------------------------------------------------------------

bool Control::isInteractable() const {
    return interactable && engine::isInteractable(object());
}

Color Control::stateColor() const {
    // The order decides: disabled hides pressed, and pressed hides selected.
    if (!isInteractable()) return colors.disabled;
    if (isPressed_) return colors.pressed;
    return isSelected_ ? colors.selected : colors.normal;
}

void Control::setTarget(Handle<Graphic> target) {
    // The former graphic is let go first, or it would keep taking its colour from this control.
    if (target_) target_->setControl(nullptr);
    target_ = target;
    if (target_) target_->setControl(this);
}

void Control::enabled() {
    setTarget(target_ ? target_ : object().component<Graphic>());
}

void Control::disabled() {
    isPressed_ = false;
}

void Control::pointerDown(const PointerEvent&) {
    isPressed_ = true;
}
void Control::pointerUp(const PointerEvent&) {
    isPressed_ = false;
}
void Control::pointerExit(const PointerEvent&) {
    isPressed_ = false;
}

// --- Button -----------------------------------------------------------------------------------------------

void Button::click() {
    clicked.raise();
}

void Button::pointerClick(const PointerEvent&) {
    if (isInteractable()) click();
}

// --- Toggle -----------------------------------------------------------------------------------------------

void Toggle::enabled() {
    Control::enabled();
    if (isOn_) set(true, false);
    show(isOn_, false);
}

void Toggle::pointerClick(const PointerEvent&) {
    if (isInteractable()) setOn(!isOn_);
}

void Toggle::set(bool on, bool tell) {
    if (ToggleGroup* shared = group.get()) {
        const Handle<Toggle> former = shared->on_;
        if (!on && former == Handle<Toggle>(this)) return;  // one is always on
        if (on) {
            shared->on_ = this;
            // With A on and B clicked, `on_` is already B when A goes off and its handlers run; B
            // itself goes on last.
            if (former && !(former == Handle<Toggle>(this))) former->show(false, tell);
        }
    }
    show(on, tell);
}

void Toggle::show(bool on, bool tell) {
    const bool isChange = isOn_ != on;
    isOn_ = on;
    if (mark) mark->setActive(on);
    // Setting the same value again refreshes the mark but raises nothing.
    if (isChange && tell) changed.raise(on);
}

void ToggleGroup::started() {
    if (on_) return;
    for (const Handle<Toggle>& toggle : world().all<Toggle>()) {
        // Through `set` the toggle also enters itself in `on_`.
        if (toggle->group == Handle<ToggleGroup>(this)) return toggle->setOnSilently(true);
    }
}

}  // namespace engine
