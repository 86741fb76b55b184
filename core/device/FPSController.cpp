/*
 * Counts frames and keeps the slowest one until the interval has run out, then writes both rates
 * to the labels and starts again. The two Change methods step through their lists in a circle, and
 * created calls both once to apply the first choice.
 */
#include "core/device/FPSController.h"

#include <cmath>

#include "core/TimeScaleManager.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/drawing/Pictures.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"

namespace QProject {

void FPSController::created() {
    ChangeInterval();
    ChangeTargetFrameRate();
}

void FPSController::ChangeInterval() {
    // The index moves before it is used, so the call from created turns 0 into 1. The list must
    // not be empty, or the remainder would divide by zero.
    chosen = (chosen + 1) % intervals.size();
    if (interval) interval->setText(format("{0:F1}", intervals[chosen]));
}

void FPSController::ChangeTargetFrameRate() {
    chosenTarget = (chosenTarget + 1) % targetFrameRates.size();
    pictures().rate = targetFrameRates[chosenTarget];
    if (target) target->setText(toText(pictures().rate));
}

void FPSController::frame() {
    const float passed = TimeScaleManager::UnScaleDeltaTime();
    // Frames without elapsed time are left out, which also keeps 1 / passed finite.
    if (passed <= 0) return;
    timeLeft -= passed;
    ++frames;
    // As the value starts at kFull, the lowest rate shown is never above 60.
    lowestRate = std::min(lowestRate, 1 / passed);
    if (timeLeft > 0) return;

    Show(lowest, lowestRate);
    Show(average, float(frames) / intervals[chosen]);
    frames = 0;
    lowestRate = kFull;
    // Adding keeps the overshoot: at -0.02 with an interval of 5 the next one lasts 4.98 seconds.
    timeLeft += intervals[chosen];
}

void FPSController::Show(const Handle<Label>& label, float rate) const {
    if (!label) return;
    label->setText(toText(toInt(std::round(rate))));
    // 30 frames in a second take the colour at 0.5.
    label->color = colors.evaluate(rate / kFull);
}

DESCRIBE(FPSController, Component) {
    FIELDS(intervals, targetFrameRates, colors, lowest, average, interval, target);
    OPERATIONS(ChangeInterval, ChangeTargetFrameRate);
}

}  // namespace QProject
