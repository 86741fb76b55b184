/*
 * Turns an ease, a curve or a sine into a function that blends from a start to an end value.
 * Progress gives the covered part of the way, mostly from the engine's own easings by table, and
 * the makers here wrap that part in the same linear blend.
 */
#include "ui/framework/animation/EasingFunction.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

#include "engine/base/Easing.h"
#include "engine/object/Describe.h"

namespace Wrenkit::UI {

namespace {

using engine::Easing;

constexpr float kPi = std::numbers::pi_v<float>;

/// The layer's own curves, by the number of the ease; `Spring` and the elastic ones are made here.
constexpr std::array kKnown = {
    Easing::InQuad,      Easing::OutQuad,    Easing::InOutQuad, Easing::InCubic,    Easing::OutCubic,
    Easing::InOutCubic,  Easing::InQuart,    Easing::OutQuart,  Easing::InOutQuart, Easing::InQuint,
    Easing::OutQuint,    Easing::InOutQuint, Easing::InSine,    Easing::OutSine,    Easing::InOutSine,
    Easing::InExpo,      Easing::OutExpo,    Easing::InOutExpo, Easing::InCirc,     Easing::OutCirc,
    Easing::InOutCirc,   Easing::Linear,     Easing::Linear,    Easing::InBounce,   Easing::OutBounce,
    Easing::InOutBounce, Easing::InBack,     Easing::OutBack,   Easing::InOutBack};

float Spring(float t) {
    // The power below needs a base that isn't negative: past 1 it would give NaN.
    t = std::clamp(t, 0.0f, 1.0f);
    // The swing dies out towards the end, so the result starts at 0 and lands on 1 after
    // overshooting.
    const float swing = std::sin(t * kPi * (0.2f + 2.5f * t * t * t)) * std::pow(1 - t, 2.2f);
    return (swing + t) * (1 + 1.2f * (1 - t));
}

/// Swings of growing width; an elastic start ends with them, an elastic end is the same backwards.
float Elastic(float t) {
    constexpr float kPeriod = 0.3f;
    // A quarter period puts the sine at its peak when t is 1, so the formula ends on 1.
    constexpr float kPhase = kPeriod / 4;
    // Keeps the ends exact: at 0 the formula would give about -0.0005.
    if (t <= 0 || t >= 1) return t <= 0 ? 0.0f : 1.0f;
    return -std::exp2(10 * (t - 1)) * std::sin((t - 1 - kPhase) * 2 * kPi / kPeriod);
}

}  // namespace

float EasingFunction::Progress(Ease ease, float t) {
    switch (ease) {
        case Ease::Spring:
            return Spring(t);
        case Ease::EaseInElastic:
            return Elastic(t);
        case Ease::EaseOutElastic:
            return 1 - Elastic(1 - t);
        case Ease::EaseInOutElastic:
            // Two half-sized curves that meet in the middle: at t 0.5 the second gives 1 - 1 / 2 =
            // 0.5.
            return t < 0.5f ? Elastic(2 * t) / 2 : 1 - Elastic(2 - 2 * t) / 2;
        default:
            // The table is indexed by the enum's number, so its order must match. Slot 22,
            // Spring's, is only a filler that keeps the later ones in place; a number outside the
            // table throws.
            return engine::ease(kKnown.at(std::size_t(ease)), t);
    }
}

FunctionAnimation EasingFunction::GetEasingFunction(Ease ease) {
    // The empty function throws when called, so callers with unchecked numbers must test it.
    if (ease < Ease::EaseInQuad || ease > Ease::EaseInOutElastic) return nullptr;
    return [ease](float start, float end, float t) { return start + (end - start) * Progress(ease, t); };
}

FunctionAnimation EasingFunctionAnimation(Ease ease) {
    return EasingFunction::GetEasingFunction(ease);
}

FunctionAnimation CurveFunctionAnimation(engine::Curve curve) {
    // The function owns its curve and may outlive the caller's.
    return [curve = std::move(curve)](float start, float end, float t) {
        return start + (end - start) * curve.evaluate(t);
    };
}

FunctionAnimation SinFunctionAnimation() {
    // From 10 to 20 this gives 20 at t 0.5 and is back at 10 when t is 1.
    return [](float start, float end, float t) { return start + (end - start) * std::sin(t * kPi); };
}

DESCRIBE_ENUM(Ease, EaseInQuad, EaseOutQuad, EaseInOutQuad, EaseInCubic, EaseOutCubic, EaseInOutCubic,
              EaseInQuart, EaseOutQuart, EaseInOutQuart, EaseInQuint, EaseOutQuint, EaseInOutQuint,
              EaseInSine, EaseOutSine, EaseInOutSine, EaseInExpo, EaseOutExpo, EaseInOutExpo, EaseInCirc,
              EaseOutCirc, EaseInOutCirc, Linear, Spring, EaseInBounce, EaseOutBounce, EaseInOutBounce,
              EaseInBack, EaseOutBack, EaseInOutBack, EaseInElastic, EaseOutElastic, EaseInOutElastic);

}  // namespace Wrenkit::UI
