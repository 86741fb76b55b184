/*
 * Edits a text at a caret from the keys it polls in each frame, and mirrors it in a label. Typing
 * counts only between open() and close(); losing the selection or being disabled also closes the
 * field. Edits store text and caret, then call show(), then raise the event. Events carry a copy
 * of the text, because a handler may set another one.
 */
#include "engine/ui/TextField.h"

#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Label.h"

namespace engine {

DESCRIBE(TextField, Control) {
    FIELDS(label, placeholder, longest, hasLines, changed, ended, submitted);
    property("text", &Self::text, &Self::presetText);
}

void TextField::enabled() {
    Control::enabled();
    show();
}

void TextField::disabled() {
    Control::disabled();
    close();
}

void TextField::setText(std::string text) {
    if (text_ == text) return;
    setTextSilently(std::move(text));
    const std::string now = text_;  // a handler may set another one
    changed.raise(now);
}

void TextField::setTextSilently(std::string text) {
    text_ = std::move(text);
    caret_ = characterCount(text_);
    show();
}

void TextField::show() {
    if (label) {
        // Typed marks must appear as they are, so markup is off. The caret is a sign in the label
        // only and never enters text_: "abc" with the caret at 1 shows as "a|bc".
        label->setHasMarkup(false);
        label->setText(isOpen_ ? subText(text_, 0, caret_) + "|" + subText(text_, caret_) : text_);
    }
    if (placeholder) placeholder->setActive(text_.empty() && !isOpen_);
}

void TextField::open() {
    if (isOpen_ || !isInteractable()) return;
    canvases().select(&object());
    isOpen_ = true;
    input().expectText(true);
    caret_ = characterCount(text_);
    // A key that is already down when the field opens doesn't repeat; it has to go down again
    // first.
    heldKey_ = Key::Unknown;
    show();
}

void TextField::close() {
    if (!isOpen_) return;
    // Cleared before the event, so a handler that calls close() again returns at once and `ended`
    // is raised once for each opening.
    isOpen_ = false;
    input().expectText(false);
    show();
    const std::string now = text_;
    ended.raise(now);
}

void TextField::pointerClick(const PointerEvent&) {
    open();
}

void TextField::deselected(Handle<SceneObject> next) {
    Control::deselected(next);
    close();
}

/// Puts text in at the caret, as far as the limit allows; whole characters only.
void TextField::type(std::string_view typed) {
    std::string text = subText(text_, 0, caret_);
    const std::string rest = subText(text_, caret_);
    int length = utf16Length(text_);
    int count = 0;
    for (const char32_t character : toCharacters(typed)) {
        const std::string sign = fromCharacter(character);
        if (character < ' ' && character != '\n') continue;
        length += utf16Length(sign);
        // The limit counts the whole text, not just the part before the caret. With a limit of 5
        // and "abcd" present, typing "xy" adds only the x. The first sign that doesn't fit ends
        // the input, even if a shorter one follows.
        if (longest > 0 && length > longest) break;
        text += sign;
        ++count;
    }
    edit(text + rest, caret_ + count);
}

void TextField::edit(std::string text, int caret) {
    // Moving the caret also comes through here, with the same text; then the label is redrawn but
    // no event is raised.
    const bool isChange = text != text_;
    text_ = std::move(text);
    caret_ = caret;
    show();
    const std::string now = text_;
    if (isChange) changed.raise(now);
}

/// When it goes down, and again and again while it is held.
bool TextField::acts(Key key) {
    constexpr float kUntilSecond = 0.4f, kUntilNext = 0.04f;
    const float now = clock().realTime();
    const bool wentDown = input().wentDown(key);
    if (!wentDown && (key != heldKey_ || !input().isDown(key) || now < nextTime_)) return false;
    heldKey_ = key;
    // A key pressed at 10.0 s acts at 10.0, 10.4, 10.44 and so on. The next time is counted from
    // the last due time, not from now, so a late frame doesn't shift the rhythm.
    nextTime_ = wentDown ? now + kUntilSecond : nextTime_ + kUntilNext;
    return true;
}

void TextField::frame() {
    if (!isOpen_) return;
    const Input& keys = input();
    if (!keys.typedText().empty()) type(keys.typedText());

    const int length = characterCount(text_);
    const auto without = [&](int place) { return subText(text_, 0, place) + subText(text_, place + 1); };
    if (acts(Key::Backspace) && caret_ > 0) edit(without(caret_ - 1), caret_ - 1);
    if (acts(Key::Delete) && caret_ < length) edit(without(caret_), caret_);
    if (acts(Key::Left) && caret_ > 0) edit(text_, caret_ - 1);
    if (acts(Key::Right) && caret_ < length) edit(text_, caret_ + 1);
    if (keys.wentDown(Key::Home)) edit(text_, 0);
    if (keys.wentDown(Key::End)) edit(text_, length);

    if (!keys.wentDown(Key::Enter) && !keys.wentDown(Key::KeypadEnter)) return;
    // Going through type() makes the new line count towards the limit.
    if (hasLines) return type("\n");
    // `submitted` comes while the field is still open; close() then raises `ended`.
    const std::string now = text_;
    submitted.raise(now);
    close();
}

}  // namespace engine
