#include "engine/routine/Deadline.h"

#include <algorithm>
#include <cmath>

#include "engine/routine/Routines.h"

namespace engine {

Ticks waitLength(double seconds) {
    constexpr double kLongest = 1e9;  // thirty years stand for all that never ends
    const double length = (seconds > 0 ? std::min(seconds, kLongest) : 0) * kTicksPerSecond;
    const double floatError = length * 2e-7;  // a few roundings
    constexpr double kFinest = 1000;          // nobody writes less than a tenth of a millisecond
    const double written = std::round(length / kFinest) * kFinest;
    return static_cast<Ticks>(std::abs(written - length) <= floatError ? written : length - floatError);
}

Deadline::Deadline(const Wait& wait) : what_(wait.what), frame_(clock().frameNumber()) {
    switch (what_) {
        case Wait::For::Frames:
            frame_ += static_cast<int>(wait.amount);
            break;
        case Wait::For::Seconds:
        case Wait::For::RealSeconds:
            due_ = now() + waitLength(wait.amount);
            ++frame_;
            break;
        case Wait::For::Condition:
            ++frame_;
            break;
        case Wait::For::Ending:
            if (wait.condition()) ++frame_;
            break;
        case Wait::For::NextStep:
            step_ = routines().stepNumber() + 1;
            break;
        case Wait::For::EndOfFrame:
            break;
    }
}

Ticks Deadline::now() const {
    return what_ == Wait::For::RealSeconds ? clock().realTicks() : clock().scaledTicks();
}

Ticks Deadline::overdue() const {
    if (clock().frameNumber() < frame_ || routines().stepNumber() < step_) return -1;
    const bool isTimed = what_ == Wait::For::Seconds || what_ == Wait::For::RealSeconds;
    return isTimed ? now() - due_ : 0;
}

void Deadline::repeat(const Wait& wait) {
    const Ticks before = due_;
    *this = Deadline(wait);
    // Counted from when it was due, not from when its turn came, so that a clock doesn't run slow.
    due_ = std::max(before + waitLength(wait.amount), now());
}

}  // namespace engine
