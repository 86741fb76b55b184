#pragma once

#include "core/util/QUtil.h"
#include "engine/base/Date.h"
#include "engine/base/Format.h"
#include "engine/ui/Label.h"

namespace QProject {

/// The time that an older event has left: green, and red in its last days.
inline void ShowEventTimeLeft(Label& label, Span left, std::string_view whenOver = "Ended",
                              const std::string& wording = "{0}", int lastDays = 3) {
    const bool isShort = left.ticks() < lastDays * Span::kPerDay + Span::kPerSecond;
    label.color = isShort ? Color::red() : Color::green();
    label.setText(left.ticks() < 0 ? std::string(whenOver)
                                   : format(wording, QUtil::TimeToStringFull(left.ticks())));
}

}  // namespace QProject
