#pragma once

namespace engine {

/// How a change runs: In starts slowly, Out ends slowly, InOut does both.
enum class Easing {
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,  ///< what a tween takes when none is named
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InQuint,
    OutQuint,
    InOutQuint,
    InExpo,
    OutExpo,
    InOutExpo,
    InCirc,
    OutCirc,
    InOutCirc,
    InBack,
    OutBack,
    InOutBack,
    InBounce,
    OutBounce,
    InOutBounce,
};

/// How far the change has come when a part `t` of its time is over: exactly 0 at 0 and 1 at 1. `overshoot`
/// is how strongly the Back kinds swing past their ends.
float ease(Easing easing, float t, float overshoot = 1.70158f);

}  // namespace engine
