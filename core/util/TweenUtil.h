#pragma once

#include "core/Game.h"
#include "engine/tween/Tween.h"

namespace engine {
class Label;
}

namespace QProject {

/// Labels whose text comes step by step.
class TweenUtil {
public:
    static Tween TweenText(Handle<Label> label, const std::string& str, float charPerSec);
    /// Counts up or down, in the short form of amounts. `pattern` says what stands around it: "x{0}".
    static Tween TweenNum(Handle<Label> label, const std::string& pattern, int numFrom, int numTo, float t);
    static Tween TweenNum(Handle<Label> label, int numFrom, int numTo, float t) {
        return TweenNum(label, "{0}", numFrom, numTo, t);
    }
};

}  // namespace QProject
