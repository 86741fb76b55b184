/*
 * Turns a count of frames into the times of a frame, and answers dates and running seconds from
 * the machine or, headless, from the same ticks plus the time away. The session calls beginFrame
 * first, then beginStep until it answers false, then endSteps. Sums are kept in whole ticks and
 * become floats only on the way out, so rounding does not pile up.
 */
#include "engine/time/Clock.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <ctime>

#include "engine/session/Session.h"
#include "engine/time/TimeAway.h"

namespace engine {

namespace {

constexpr double kSecondsPerTick = 1.0 / kTicksPerSecond;

float toSeconds(Ticks ticks) {
    return static_cast<float>(double(ticks) * kSecondsPerTick);
}

/// Other steady clocks stand still while the machine sleeps.
double machineSeconds() {
    constexpr double kSecondsPerNanosecond = 1e-9;
    std::timespec now{};
    clock_gettime(CLOCK_BOOTTIME, &now);
    return double(now.tv_sec) + double(now.tv_nsec) * kSecondsPerNanosecond;
}

}  // namespace

Clock::Clock(const RunProfile& profile)
    : start_(profile.startDate), followsMachine_(!profile.headless), machineStart_(machineSeconds()) {}

void Clock::beginFrame() {
    // Sixty frames make exactly one second, though a sixtieth has no whole number of ticks.
    const Ticks before = realTicks_;
    ++frameNumber_;
    // Derived from the frame number instead of added up: frames 1, 2 and 3 end at 166666, 333333
    // and 500000 ticks.
    realTicks_ = Ticks(frameNumber_) * kTicksPerSecond / kFramesPerSecond;
    const double exact = double(realTicks_ - before) * timeScale_ + scaledRest_;
    const Ticks scaled = static_cast<Ticks>(exact);
    scaledRest_ = exact - double(scaled);
    scaledTicks_ += scaled;
    stepTicks_ += scaled;
    realDelta_ = toSeconds(realTicks_ - before);
    delta_ = frameDelta_ = timeScale_ == 1 ? realDelta_ : toSeconds(scaled);
    time_ = toSeconds(scaledTicks_);
    realTime_ = toSeconds(realTicks_);
}

bool Clock::beginStep() {
    // Rounded, since 0.02f times the ticks is slightly below 200000. A length of zero would make
    // the caller's loop endless, so it gives no step.
    const Ticks step = static_cast<Ticks>(std::lround(double(stepLength_) * kTicksPerSecond));
    if (stepTicks_ < step || step <= 0) return false;
    stepTicks_ -= step;
    delta_ = stepLength_;
    return true;
}

void Clock::endSteps() {
    delta_ = frameDelta_;
}

void Clock::setTimeScale(float scale) {
    // Infinity and NaN leave the old scale; a negative one becomes 0, so scaled time cannot run
    // backwards.
    timeScale_ = std::isfinite(scale) ? std::max(scale, 0.0f) : timeScale_;
}

float Clock::timeSinceSceneLoad() const {
    return toSeconds(scaledTicks_ - sceneLoadedAt_);
}

double Clock::runningSeconds() const {
    if (followsMachine_) return machineSeconds() - machineStart_;
    return double(realTicks_ + sessionState<TimeAway>().ticks) * kSecondsPerTick;
}

Span Clock::zone() const {
    if (!followsMachine_) return Span();
    const std::time_t now = std::time(nullptr);
    std::tm local{};
    localtime_r(&now, &local);
    // Seconds east of UTC, daylight saving included: 3600 for one hour ahead.
    return Span(local.tm_gmtoff * Span::kPerSecond);
}

Date Clock::nowUtc() const {
    if (!followsMachine_) return start_.addTicks(realTicks_ + sessionState<TimeAway>().ticks);
    const auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
    const auto count =
        std::chrono::duration_cast<std::chrono::duration<Ticks, std::ratio<1, kTicksPerSecond>>>(sinceEpoch);
    return Date(1970, 1, 1, 0, 0, 0, DateKind::Utc).addTicks(count.count());
}

Date Clock::now() const {
    return nowUtc().toLocal(zone());
}

}  // namespace engine
