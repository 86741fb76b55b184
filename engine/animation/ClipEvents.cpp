/*
 * Finds the clip events that a step of playback has passed and sends them to an object. Progress
 * counts time in passes and remembers where the step began, so advance has to run before gather,
 * which takes the events between the two. What several gathers find lies in one list, ordered by
 * place in the step, until deliver sends it.
 */
#include "engine/animation/ClipEvents.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/base/Log.h"
#include "engine/math/Math.h"
#include "engine/object/SceneObject.h"

namespace engine {

namespace {

constexpr double kMostPasses = 100;  // in one step, however fast something is made
constexpr double kLatestStart = 1e6;

}  // namespace

void Progress::start(double from) {
    time = before = from > 0 ? std::min(from, kLatestStart) : 0;
    begun = ended = false;
}

void Progress::advance(double passes) {
    before = time;
    // A time that is no number leaves an empty step, for which gather adds nothing.
    if (!std::isnan(passes)) time = std::max(time + std::clamp(passes, -kMostPasses, kMostPasses), 0.0);
}

float Progress::share(bool loops) const {
    return static_cast<float>(loops ? time - std::floor(time) : std::min(time, 1.0));
}

bool ends(const ClipEvent& event, const ClipEvent& ending) {
    return event.operation == ending.operation &&
           (ending.argument == Value() || event.argument == ending.argument);
}

void ClipEvents::gather(Progress& played, bool loops, const AnimationClip* clip,
                        const AnimationClip::Events& others, const std::shared_ptr<const ClipEvent>& ending) {
    // A step that stands still or runs backwards leaves `begun` alone, so events at the start can
    // still come.
    if (played.time <= played.before) return;
    if (clip) gather(played, loops, clip->events(), clip->length(), ending.get());
    gather(played, loops, others, 1, ending.get());
    played.begun = true;
    if (!ending || played.ended || played.time < 1) return;
    played.ended = true;
    insert({ending, 1, true});
}

void ClipEvents::gather(Progress& played, bool loops, const AnimationClip::Events& events, float length,
                        const ClipEvent* ending) {
    if (events.empty()) return;
    const double lastPass = loops ? std::floor(played.time) : 0;
    for (double pass = loops ? std::floor(played.before) : 0; pass <= lastPass; ++pass) {
        for (const auto& event : events) {
            // In the third pass (2) of a looping 1.2 s clip, an event at 0.3 s has the moment
            // 2.25.
            const double moment = pass + (length > 0 ? clamp01(double(event->time) / length) : 0);
            // An event right where the step began belonged to the step before, unless nothing was
            // played yet.
            const bool isNew = moment > played.before || (!played.begun && moment == played.before);
            if (!isNew || moment > played.time) continue;
            insert({event, (moment - played.before) / (played.time - played.before), false});
            if (ending && ends(*event, *ending)) played.ended = true;
        }
    }
}

void ClipEvents::insert(Due due) {
    // Behind those of the same moment, which keeps the order of gathering.
    const auto later = std::ranges::upper_bound(due_, due.moment, {}, &Due::moment);
    due_.insert(later, std::move(due));
}

void ClipEvents::deliver(SceneObject& object) {
    if (due_.empty()) return;
    isDropped_ = false;
    // Taken out first, since a receiver may gather or drop while this loop runs.
    std::vector<Due> due = std::exchange(due_, {});
    for (const Due& one : due) {
        if (isDropped_) break;
        if (one.isMissed) {
            log::error(object.name() + ": a clip ran out without its event " + one.event->operation, &object);
        }
        object.send(one.event->operation, one.event->argument);
    }
    due.clear();
    if (due_.empty()) due_ = std::move(due);  // keeps its memory for the next time
}

void ClipEvents::drop() {
    due_.clear();
    isDropped_ = true;
}

}  // namespace engine
