#include "engine/tween/TweenRun.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/base/Log.h"

namespace engine {

namespace {
constexpr double kRounding = 0.5;  // of times that are sums, in ticks
}

// --- Life -------------------------------------------------------------------------------------------------

bool TweenRun::goesOn() {
    if (!isOver_ && (target.isGone() || owner.isGone())) close();
    return !isOver_;
}

void TweenRun::close() {
    isOver_ = true;
    for (const Part& part : parts_) {
        part.run->isOver_ = true;
        part.run->sequence_ = nullptr;
    }
    parts_.clear();
}

void TweenRun::end() {
    if (!isPart()) close();  // a part can be played again by the next pass
    tell(End);
}

/// Makes a call. False when the tween must not go on from where it was: it is over, or at another time.
bool TweenRun::tell(Callback which) {
    if (!callbacks[which]) return true;
    const int jumps = jumps_;
    // Out of its place meanwhile, so that nothing it does can call it again or replace it under its feet.
    std::function<void()> call = std::exchange(callbacks[which], nullptr);
    guarded("tween callback", call);
    if (!callbacks[which]) callbacks[which] = std::move(call);
    return goesOn() && jumps_ == jumps;
}

double TweenRun::fullLength() const {
    return passes < 0 ? std::numeric_limits<double>::infinity() : delay + length * passes;
}

// --- Time -------------------------------------------------------------------------------------------------

Ticks TweenRun::now() const {
    return isReal_ ? clock().realTicks() : clock().scaledTicks();
}

void TweenRun::startClock(bool isReal) {
    isReal_ = isReal;
    seen_ = now();
}

void TweenRun::countTime() {
    const Ticks before = std::exchange(seen_, now());
    if (!isPaused_) time_ += double(seen_ - before) * speed;
}

void TweenRun::advance() {
    countTime();
    if (!isPaused_) play();
}

void TweenRun::play() {
    const double time = time_ - delay;
    if (time < 0 || (!hasBegun_ && !(begin() && tell(Start)))) return;
    if (isSequence) {
        playSequence(time);
    } else {
        playValue(time);
    }
}

bool TweenRun::begin() {
    hasBegun_ = true;
    try {
        motion.begin(length / kTicksPerSecond);
    } catch (...) {
        log::caught("start of a tween");
        close();
    }
    return !isOver_;
}

bool TweenRun::complete() {
    if (hasCompleted_) return true;
    hasCompleted_ = isCompleting_ = true;
    const bool stays = tell(Complete);
    isCompleting_ = false;
    return stays;
}

// --- Commands ---------------------------------------------------------------------------------------------

void TweenRun::stop() {
    ++jumps_;
    close();
    tell(End);
}

void TweenRun::finish() {
    if (isCompleting_ || std::isinf(fullLength())) return;
    ++jumps_;
    seen_ = now();
    time_ = fullLength();
    if (hasBegun_ || begin()) play();
}

void TweenRun::finishOrStop() {
    finish();
    if (goesOn() && !isCompleting_) stop();
}

void TweenRun::pause() {
    countTime();
    isPaused_ = true;
}

void TweenRun::resume() {
    countTime();
    isPaused_ = false;
}

void TweenRun::rewind() {
    ++jumps_;
    seen_ = now();
    isPaused_ = true;
    rewindParts(true);
    backToStart(true);
}

void TweenRun::backToStart(bool writesValue) {
    if (writesValue && hasBegun_) write(0);
    time_ = passStart_ = 0;
    passesDone_ = 0;
    hasBegun_ = hasCompleted_ = false;
}

// --- One value --------------------------------------------------------------------------------------------

void TweenRun::playValue(double time) {
    // Without a length a pass takes no time, but an endless tween makes only one in each frame.
    const double endless = passesDone_ + 1;
    const double reached = length > 0   ? std::floor((time + kRounding) / length)
                           : passes < 0 ? endless
                                        : passes;
    const bool isAtEnd = passes >= 0 && reached >= passes;
    write(isAtEnd ? length * passes : time);
    if (!goesOn() || !tell(Step)) return;
    while (passesDone_ < (isAtEnd ? passes : reached)) {
        ++passesDone_;
        if (!tell(Pass)) return;
    }
    if (isAtEnd && complete()) end();
}

/// The value at a time after the delay.
void TweenRun::write(double time) {
    double pass = passes < 0 ? passesDone_ : passes - 1;
    double part = 1;
    if (length > 0 && (passes < 0 || time < length * passes)) {
        pass = std::floor(time / length);
        part = time / length - pass;
    }
    const bool isBack = loop == Loop::BackAndForth && std::fmod(pass, 2) == 1;
    try {
        motion.write(isBack ? 1 - part : part, loop == Loop::Add ? pass : 0);
    } catch (...) {
        log::caught("value of a tween");
        close();
    }
}

// --- Sequences --------------------------------------------------------------------------------------------

void TweenRun::addPart(TweenRun& part, double at) {
    part.sequence_ = this;
    part.backToStart(false);
    const auto place = std::ranges::upper_bound(parts_, at, {}, &Part::at);
    parts_.insert(place, {at, &part});
    length = std::max(length, at + part.fullLength());
}

void TweenRun::playSequence(double time) {
    // What the calls on the way add plays from the next frame on, so it cannot hang this one.
    for (Part& part : parts_) part.isNew = false;
    const std::size_t known = parts_.size();
    while (true) {
        const double whole = length;
        const bool isPassOver = time - passStart_ >= whole - kRounding;
        const double inside = isPassOver ? whole : time - passStart_;
        const bool isBack = loop == Loop::BackAndForth && passesDone_ % 2 == 1;
        if (!(isBack ? playPartsBack(whole - inside) : playParts(inside))) return;
        if (!isPassOver || parts_.size() > known) {
            tell(Step);
            return;
        }
        if (passes >= 0 && passesDone_ + 1 >= passes) {
            if (!tell(Step) || (!hasCompleted_ && !tell(Pass)) || !complete()) return;
            if (parts_.size() == known) end();  // else the completion has added some
            return;
        }
        ++passesDone_;
        passStart_ += whole;
        if (!tell(Pass)) return;
        if (loop != Loop::BackAndForth) rewindParts(loop == Loop::Restart);
        if (whole <= 0) return;  // takes one frame, or it would never leave this one
    }
}

/// Brings each part to its time, one after the other. False when the sequence must not go on.
bool TweenRun::playParts(double time) {
    const int jumps = jumps_;
    for (std::size_t i = 0; i < parts_.size() && parts_[i].at <= time + kRounding; ++i) {
        const Part part = parts_[i];
        if (part.isNew || part.run->hasCompleted_ || !part.run->goesOn()) continue;
        part.run->time_ = std::max(time - part.at, 0.0);
        part.run->play();
        if (!goesOn() || jumps_ != jumps) return false;
    }
    return true;
}

bool TweenRun::playPartsBack(double time) {
    const int jumps = jumps_;
    for (std::size_t i = parts_.size(); i-- > 0;) {
        const Part part = parts_[i];
        const double inside = time - part.at;
        if (!part.run->hasBegun_ || !part.run->goesOn()) continue;
        if (time > 0 && inside >= part.run->fullLength()) continue;
        part.run->write(std::max(inside - part.run->delay, 0.0));
        // Plain calls are made on the way back, too.
        if (!part.run->motion.set && std::exchange(part.run->hasCompleted_, false)) part.run->tell(Complete);
        if (!goesOn() || jumps_ != jumps) return false;
        if (inside <= 0) part.run->backToStart(false);
    }
    return true;
}

void TweenRun::rewindParts(bool writesValues) {
    for (std::size_t i = parts_.size(); i-- > 0;) {
        if (parts_[i].run->goesOn()) parts_[i].run->backToStart(writesValues);
    }
}

}  // namespace engine
