/*
 * Shows a growing piece of a text in a label. StartTyper resets the count and the clock, and frame
 * adds at most one character per call until the text is complete.
 */
#include "battle/scene/TextTyper.h"

#include "core/TimeScaleManager.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"

namespace QProject {

void TextTyper::StartTyper(const std::string& toType, float charactersPerSecond) {
    const Handle<Label> label = object().component<Label>();
    if (!label || toType.empty()) return;
    label->setText("");
    text = toType;
    typed = 0;
    lastTimeUpdate = TimeScaleManager::ScaledTime();
    deltaUpdateTime = 1 / charactersPerSecond;
}

void TextTyper::frame() {
    const float now = TimeScaleManager::ScaledTime();
    if (typed >= characterCount(text) || now < lastTimeUpdate) return;
    // Moves on by one step, not to now, so that late frames are caught up: at 20 characters a
    // second the step is 0.05 s.
    lastTimeUpdate += deltaUpdateTime;
    object().component<Label>()->setText(subText(text, 0, ++typed));
}

DESCRIBE(TextTyper, Component) {}

}  // namespace QProject
