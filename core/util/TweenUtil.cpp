/*
 * Drives a label from a tween, spelling out a text or counting between two numbers.
 */
#include "core/util/TweenUtil.h"

#include "core/util/QUtil.h"
#include "engine/ui/Label.h"

namespace QProject {

Tween TweenUtil::TweenText(Handle<Label> label, const std::string& str, float charPerSec) {
    // Empties the label at once, so the old text doesn't stay until the tween's first step.
    label->setText("");
    return tweenText(label, str, typingTime(str, charPerSec),
                     [label](const std::string& text) { label->setText(text); });
}

Tween TweenUtil::TweenNum(Handle<Label> label, const std::string& pattern, int numFrom, int numTo, float t) {
    return tweenBetween(label, numFrom, numTo, t, [label, pattern](int number) {
        label->setText(format(pattern, QUtil::GetStringFormatNum(number)));
    });
}

}  // namespace QProject
