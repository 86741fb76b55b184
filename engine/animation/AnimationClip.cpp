/*
 * Builds clips around a motion that copies share, and keeps their events in order of time. A copy
 * has its own list but points to the same unchanging event records. problemsOf checks that the
 * awaited ending is among the events.
 */
#include "engine/animation/AnimationClip.h"

#include <algorithm>

#include "engine/animation/ClipEvents.h"
#include "engine/object/Describe.h"

namespace engine {

DESCRIBE_ENUM(WrapMode, Default, Once, Loop);

AnimationClip::AnimationClip(std::string name, float length, std::shared_ptr<const ClipMotion> motion)
    : length_(length), motion_(std::move(motion)) {
    setName(std::move(name));
}

std::unique_ptr<AnimationClip> AnimationClip::copy() const {
    auto copy = std::make_unique<AnimationClip>(name(), length_, motion_);
    copy->wrap_ = wrap_;
    copy->events_ = events_;
    copy->ending_ = ending_;
    return copy;
}

void AnimationClip::addEvent(float time, std::string operation, Value argument) {
    // Searching for the first later event puts a new one behind those of equal time, so they keep
    // the order of adding.
    const auto later =
        std::ranges::upper_bound(events_, time, {}, [](const auto& event) { return event->time; });
    events_.insert(later,
                   std::make_shared<ClipEvent>(ClipEvent{time, std::move(operation), std::move(argument)}));
}

void AnimationClip::setEnding(std::string operation, Value argument) {
    // Kept apart from the events, with the clip's length as its time.
    ending_ = std::make_shared<ClipEvent>(ClipEvent{length_, std::move(operation), std::move(argument)});
}

Vector3 AnimationClip::averageSpeed() const {
    // Also guards the division: a way of 3 in 2 seconds gives 1.5.
    if (!motion_->travel || length_ <= 0) return Vector3::zero();
    std::vector<KeyPlace> places;
    motion_->seek(0, places);
    const Vector3 start = motion_->vector(motion_->travel, places);
    motion_->seek(length_, places);
    return (motion_->vector(motion_->travel, places) - start) / length_;
}

std::vector<std::string> problemsOf(const AnimationClip& clip) {
    std::vector<std::string> problems;
    const auto& ending = clip.ending();
    if (ending &&
        std::ranges::none_of(clip.events(), [&](const auto& event) { return ends(*event, *ending); })) {
        problems.push_back("the clip " + clip.name() + " has no event " + ending->operation +
                           ", by which its action ends");
    }
    return problems;
}

}  // namespace engine
