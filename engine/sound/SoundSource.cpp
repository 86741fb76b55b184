/*
 * Keeps where a source stands in its clip and whether it is on. Starting puts it in the shared
 * list of playing sources and stopping takes it out; in between, Sounds calls advance, which moves
 * the time on and answers false when the entry is to go. Starts and jumps draw a new voice number,
 * by which a device knows to begin anew.
 */
#include "engine/sound/SoundSource.h"

#include <algorithm>
#include <cmath>

#include "engine/object/Describe.h"
#include "engine/sound/Sounds.h"
#include "engine/time/Clock.h"

namespace engine {

DESCRIBE(SoundSource, Component) {
    property("clip", &Self::clip, &Self::setClip);
    property("volume", &Self::volume, &Self::setVolume);
    property("pitch", &Self::pitch, &Self::setPitch);
    FIELDS(loops, isMuted, isSpatial, nearDistance, farDistance, group, playsAtStart);
    OPERATIONS(play, stop);
}
DESCRIBE(SoundListener, Component) {}

void SoundSource::setClip(Handle<SoundClip> clip) {
    if (clip == clip_) return;
    stop();
    clip_ = clip;
}

void SoundSource::setVolume(float volume) {
    // NaN fails the comparison and so gives 0 as well.
    volume_ = volume > 0 ? std::min(volume, 1.0f) : 0;
}

void SoundSource::setPitch(float pitch) {
    pitch_ = pitch > 0 && std::isfinite(pitch) ? pitch : 0;
}

void SoundSource::play() {
    if (isOn_ && isPaused_) {
        resume();
    } else {
        begin(0, 0);
    }
}

void SoundSource::playFrom(float time) {
    begin(time, 0);
}

void SoundSource::playAfter(float seconds) {
    begin(0, seconds);
}

void SoundSource::begin(float time, float delay) {
    if (!isActiveAndEnabled() || !clip_ || clip_->length() <= 0) return;
    // A source that is on is listed already; a second entry would move its time twice in a frame.
    if (!isOn_) sounds().playing_.push_back(this);
    isOn_ = true;
    isPaused_ = false;
    isNew_ = true;
    delay_ = delay > 0 ? std::llround(double(delay) * kTicksPerSecond) : 0;
    setTime(time);
}

void SoundSource::setTime(float time) {
    const float length = clip_ ? clip_->length() : 0;
    time_ = time > 0 && std::isfinite(time) && length > 0 ? std::fmod(time, length) : 0;
    voice_ = ++sounds().lastVoice_;
}

void SoundSource::playOnce(Handle<SoundClip> clip, float volume) {
    if (!isActiveAndEnabled()) return;
    // The start adds the offset to 1, so a pitch of 1.5 is passed on as 0.5.
    const Handle<SoundSource> over = sounds().start(clip, object(), {volume_ * volume, 0, pitch_ - 1});
    if (!over) return;
    over->isMuted = isMuted;
    over->isSpatial = isSpatial;
    over->nearDistance = nearDistance;
    over->farDistance = farDistance;
    over->group = group;
}

void SoundSource::pause() {
    isPaused_ = isOn_;
}

void SoundSource::resume() {
    isPaused_ = false;
}

void SoundSource::stop() {
    if (isOn_) std::erase(sounds().playing_, this);
    isOn_ = isPaused_ = false;
    time_ = 0;
}

void SoundSource::enabled() {
    if (playsAtStart) play();
}

void SoundSource::disabled() {
    stop();
}

bool SoundSource::advance(std::int64_t ticks) {
    // The first call after a start counts nothing, as its ticks began before the sound did. While
    // paused the mark isn't touched, so it still holds after resuming.
    if (isPaused_ || std::exchange(isNew_, false)) return true;
    // With 30 ticks to wait and 50 gone by, delay_ falls to -20 and 20 are played; without a delay
    // all 50 are.
    delay_ -= ticks;
    if (delay_ > 0) return true;
    // Of the frame in which the waiting ends only the rest has played.
    const std::int64_t played = -std::exchange(delay_, 0);
    time_ += float(double(played) / kTicksPerSecond) * pitch_;
    const float length = clip_ ? clip_->length() : 0;
    // A clip that is gone has length 0 and ends even a loop, which also keeps fmod from a length
    // of 0, where it would give NaN.
    isOn_ = time_ < length || (loops && length > 0);
    time_ = isOn_ ? std::fmod(time_, length) : 0;
    return isOn_;
}

void SoundListener::enabled() {
    sounds().listeners_.push_back(this);
}

void SoundListener::disabled() {
    std::erase(sounds().listeners_, this);
}

}  // namespace engine
