/*
 * Plays a timeline that shows objects, poses them with clips and sends them calls. Each advance
 * moves the time on, then sets the switches, then the clips, then makes the calls that fell due.
 * These steps can run game code that stops or restarts the sequence or edits its lists, so the
 * lists are bound again and the play is checked between steps. Tracks lie at the index of their
 * clip.
 */
#include "engine/animation/SequencePlayer.h"

#include <algorithm>

#include "engine/object/Describe.h"

namespace engine {

DESCRIBE(SequenceSwitch) {
    FIELDS(object, from, to);
}
DESCRIBE(SequenceClip) {
    FIELDS(object, clip, from, length, clipStart, speed);
}
DESCRIBE(SequenceCall) {
    FIELDS(object, operation, argument, time);
}
DESCRIBE(SequencePlayer, AnimationPlayer) {
    order(1);  // its clips win over those of animators on the same objects
    FIELDS(switches, clips, calls, length, playsOnCreation, speed);
    OPERATIONS(play, stop, restore);
}

namespace {

/// When a clip of the sequence ends.
float endOf(const SequenceClip& clip) {
    // A given length wins. Otherwise the rest of the clip counts, divided by its speed: from 3,
    // with a clip of 2 seconds begun at 0.5 and speed 1.5, it ends at 4.
    if (clip.length > 0 || !clip.clip) return clip.from + clip.length;
    const float left = std::max(clip.clip->length() - clip.clipStart, 0.0f);
    return clip.from + (clip.speed > 0 ? left / clip.speed : 0);
}

}  // namespace

float SequencePlayer::duration() const {
    float end = length;
    for (const SequenceSwitch& one : switches) end = std::max(end, one.to);
    for (const SequenceClip& one : clips) end = std::max(end, endOf(one));
    for (const SequenceCall& one : calls) end = std::max(end, one.time);
    return end;
}

/// Follows the lists, which may change at any time. What is known already keeps its progress and its rest.
void SequencePlayer::bind() {
    tracks_.resize(std::size_t(clips.size()));
    for (int i = 0; i < clips.size(); ++i) {
        const SequenceClip& one = clips[i];
        std::shared_ptr<Track>& track = tracks_[std::size_t(i)];
        if (track && track->object == one.object && track->clip == one.clip) continue;
        track = std::make_shared<Track>();
        track->object = one.object;
        track->clip = one.clip;
        // The track stays without a plan, and advancing skips it.
        if (!one.object || !one.clip) continue;
        auto plan = std::make_shared<RigPlan>();
        plan->add(one.clip->motion());
        track->rig.bind(*one.object, std::move(plan));
    }
    for (const SequenceSwitch& one : switches) {
        // An object is noted once, at first sight; later its state may be the sequence's own work.
        const auto isIt = [&](const Switched& known) { return known.object == one.object; };
        if (one.object && std::ranges::none_of(switched_, isIt))
            switched_.push_back({one.object, one.object->isActiveSelf()});
    }
}

void SequencePlayer::play() {
    bind();
    time_ = 0;
    hasBegun_ = false;
    isPlaying_ = true;
    // Tells an advance that is still running that its play has been replaced.
    ++plays_;
    for (const auto& track : tracks_) track->progress.start(0);
    showObjects();
    began.raise(*this);
}

void SequencePlayer::stop() {
    if (!isPlaying_) return;
    // Cleared before the event, so a listener may start a new play, and a second stop raises
    // nothing.
    isPlaying_ = false;
    stopped.raise(*this);
}

void SequencePlayer::rebuild() {
    time_ = 0;
    speed = 1;
    hasBegun_ = false;
    bind();
    for (const auto& track : tracks_) {
        track->rig.refresh();
        track->progress.start(0);
    }
}

void SequencePlayer::restore() {
    stop();
    time_ = 0;
    for (const auto& track : tracks_) track->rig.writeRest();
    for (const Switched& one : std::vector(switched_)) {  // showing runs callbacks
        if (one.object) one.object->setActive(one.wasActive);
    }
}

void SequencePlayer::started() {
    // A play that code has already begun isn't started over.
    if (playsOnCreation && !isPlaying_) play();
}

void SequencePlayer::advance(float seconds) {
    // Written as a negation so that a step that isn't a number is refused too, along with zero and
    // backward ones.
    if (!isPlaying_ || !(seconds * speed > 0)) return;
    const int play = plays_;
    const auto goesOn = [&] { return isPlaying_ && plays_ == play && isAlive(); };

    bind();
    const float before = time_;
    const float end = duration();
    // Held at the end, so the last step poses clips and makes calls at exactly that time.
    time_ = std::min(time_ + seconds * speed, end);
    showObjects();
    for (int i = 0; goesOn() && i < clips.size(); ++i) advanceClip(i, before);
    if (goesOn()) makeCalls(before);
    // After a restart from a callback, setting the flag below would lose the new play's calls at
    // time 0.
    if (!goesOn()) return;
    hasBegun_ = true;
    if (time_ >= end) stop();
}

void SequencePlayer::showObjects() {
    for (int i = 0; i < switches.size(); ++i) {
        const SequenceSwitch one = switches[i];  // showing runs callbacks
        if (one.object) one.object->setActive(one.from <= time_ && time_ <= one.to);
    }
}

void SequencePlayer::advanceClip(int number, float before) {
    bind();  // the events of an earlier clip may have changed the list
    const SequenceClip one = clips[number];
    const float end = endOf(one);
    // Compares the time before the step with the end: the step that crosses the end still runs and
    // leaves the clip in its last pose.
    if (!one.object || !one.clip || time_ < one.from || (hasBegun_ && before >= end)) return;
    const std::shared_ptr<Track> held = tracks_[std::size_t(number)];  // callbacks may make the tracks anew
    Track& track = *held;
    if (!track.rig.plan()) return;
    const AnimationClip& clip = *one.clip;
    const bool loops = clip.wrap() == WrapMode::Loop;
    // Keeps the divisions below from a zero length.
    const float length = std::max(clip.length(), 1.0f / 60);
    if (!track.progress.begun) track.progress.start(one.clipStart / length);
    // Worked out from the sequence's time rather than summed up: from 2, clip start 0.5 and speed
    // 2 give 2.5 seconds at time 3.
    const float played = one.clipStart + (std::min(time_, end) - one.from) * one.speed;
    track.progress.advance(played / length - track.progress.time);
    track.events.gather(track.progress, loops, &clip, {}, clip.ending());

    clip.motion().seek(track.progress.share(loops) * clip.length(), track.places);
    // Each track's plan holds one clip, hence route 0. Full weights make the clip cover what
    // stands there.
    const PosePart part{&clip.motion(), &track.rig.plan()->routes[0], &track.places, 1, 0, 1};
    SceneObject& object = *one.object;
    track.rig.write({&part, 1}, Rig::Ground::Present);
    // Delivered after the pose is written, so receivers find the objects in place.
    track.events.deliver(object);
}

void SequencePlayer::makeCalls(float before) {
    const int play = plays_;
    std::vector<SequenceCall> due;
    for (const SequenceCall& one : calls) {
        // A step from 1.0 to 1.1 makes the call at 1.1 but not the one at 1.0, which the step
        // before has made.
        if (one.time <= time_ && (one.time > before || !hasBegun_)) due.push_back(one);
    }
    // Stable, so calls at the same time keep the order of the list.
    std::ranges::stable_sort(due, {}, &SequenceCall::time);
    for (const SequenceCall& one : due) {
        if (!isPlaying_ || plays_ != play) return;
        if (one.object) one.object->send(one.operation, one.argument);
    }
}

}  // namespace engine
