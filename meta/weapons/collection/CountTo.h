#pragma once

#include <string>
#include <utility>

#include "core/Game.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/tween/Tween.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Label.h"

namespace QProject {

/// Lets a label count from the whole number that it showed to a new one, which `shown` then holds. False when
/// they are the same: then it just shows that.
inline bool CountTo(const Handle<Label>& label, float& shown, float now, const std::string& unit) {
    constexpr float kSeconds = 1;
    const auto show = [label, unit](float value) {
        label->setText(format("{0:N0}{1}", roundEven(value), unit));
    };
    show(shown);
    if (roundEven(shown) == roundEven(now)) return false;
    tweenBetween(label, std::exchange(shown, now), now, kSeconds, show);
    return true;
}

}  // namespace QProject
