#pragma once

#include <cstdint>
#include <functional>

#include "engine/math/Curve.h"

namespace Wrenkit::UI {

enum class Ease : std::int32_t {
    EaseInQuad = 0,
    EaseOutQuad = 1,
    EaseInOutQuad = 2,
    EaseInCubic = 3,
    EaseOutCubic = 4,
    EaseInOutCubic = 5,
    EaseInQuart = 6,
    EaseOutQuart = 7,
    EaseInOutQuart = 8,
    EaseInQuint = 9,
    EaseOutQuint = 10,
    EaseInOutQuint = 11,
    EaseInSine = 12,
    EaseOutSine = 13,
    EaseInOutSine = 14,
    EaseInExpo = 15,
    EaseOutExpo = 16,
    EaseInOutExpo = 17,
    EaseInCirc = 18,
    EaseOutCirc = 19,
    EaseInOutCirc = 20,
    Linear = 21,
    Spring = 22,
    EaseInBounce = 23,
    EaseOutBounce = 24,
    EaseInOutBounce = 25,
    EaseInBack = 26,
    EaseOutBack = 27,
    EaseInOutBack = 28,
    EaseInElastic = 29,
    EaseOutElastic = 30,
    EaseInOutElastic = 31
};

/// The value after a part `t` of the time, from 0 to 1.
using FunctionAnimation = std::function<float(float start, float end, float t)>;

/// How a change runs from its start to its end.
class EasingFunction {
public:
    using Ease = UI::Ease;

    /// The part of the way that is covered after a part `t` of the time.
    static float Progress(Ease ease, float t);
    /// None for a number that no ease has.
    static FunctionAnimation GetEasingFunction(Ease ease);
};

FunctionAnimation EasingFunctionAnimation(EasingFunction::Ease ease);
FunctionAnimation CurveFunctionAnimation(engine::Curve curve);
FunctionAnimation SinFunctionAnimation();  ///< out to the end and back again

}  // namespace Wrenkit::UI
