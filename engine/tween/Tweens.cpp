/*
 * Owns the running tweens, moves them on once per advance() and keeps finished records for reuse.
 * make() appends a run under a rising number, and record() relies on that order for its binary
 * search. Callbacks may make tweens at nearly any point, so loops that set them off go by index up
 * to a count taken beforehand. Parts of a sequence are moved by the sequence, not from here.
 */
#include "engine/tween/Tweens.h"

#include <algorithm>
#include <iterator>

#include "engine/object/Component.h"
#include "engine/routine/Deadline.h"
#include "engine/session/Session.h"
#include "engine/tween/TweenRun.h"

namespace engine {

Tweens::Tweens() : shakes_(Session::current().profile().seed) {}
Tweens::~Tweens() = default;

void Tweens::advance() {
    const std::size_t count = runs_.size();
    for (std::size_t i = 0; i < count; ++i) {
        TweenRun& run = *runs_[i];
        if (!run.isPart() && run.goesOn()) run.advance();
    }
    forgetEnded();
}

void Tweens::forgetEnded() {
    std::size_t kept = 0;
    for (auto& run : runs_) {
        // Swapping keeps the order of those that stay: 4, 5, 6, 7 with 5 over becomes 4, 6, 7, 5.
        // An ended part stays too, since its sequence still points to it.
        if (run->isPart() || run->goesOn()) std::swap(runs_[kept++], run);
    }
    const auto firstEnded = runs_.begin() + std::ptrdiff_t(kept);
    ended_.insert(ended_.end(), std::move_iterator(firstEnded), std::move_iterator(runs_.end()));
    runs_.resize(kept);
    while (!ended_.empty()) {
        // Taken out of the list and not yet among the spare ones, so a tween made during the
        // clearing cannot get this record.
        std::unique_ptr<TweenRun> run = std::move(ended_.back());
        ended_.pop_back();
        *run = TweenRun();  // releases what its calls hold, which may make tweens
        spare_.push_back(std::move(run));
    }
}

TweenRun& Tweens::make(const Owner& target, float seconds) {
    if (spare_.empty()) spare_.push_back(std::make_unique<TweenRun>());
    TweenRun& run = *runs_.emplace_back(std::move(spare_.back()));
    spare_.pop_back();
    run.number = ++lastNumber_;
    run.target = target;
    run.length = double(waitLength(seconds));
    run.startClock(false);
    return run;
}

TweenRun* Tweens::record(std::uint64_t number) const {
    const auto found =
        std::ranges::lower_bound(runs_, number, {}, [](const auto& run) { return run->number; });
    return found != runs_.end() && (*found)->number == number ? found->get() : nullptr;
}

// Also answers null for a run that is over but not yet cleared away.
TweenRun* Tweens::find(std::uint64_t number) const {
    TweenRun* run = record(number);
    return run && run->goesOn() ? run : nullptr;
}

namespace {

bool isOf(const TweenRun& run, const Object& target) {
    const auto* object = dynamic_cast<const SceneObject*>(&target);
    return object ? run.target.isOn(*object) : run.target.thing().id() == target.id();
}

}  // namespace

void Tweens::command(const Object* target, void (TweenRun::*command)()) const {
    const std::size_t count = runs_.size();  // what the callbacks make is left alone
    for (std::size_t i = 0; i < count; ++i) {
        TweenRun& run = *runs_[i];
        if (!run.isPart() && run.goesOn() && (!target || isOf(run, *target))) (run.*command)();
    }
}

// Paused tweens count as well.
bool Tweens::any(const Object& target) const {
    return std::ranges::any_of(
        runs_, [&](const auto& run) { return !run->isPart() && run->goesOn() && isOf(*run, target); });
}

// Stops parts too, whose sequence then plays on without them. It has to come before the objects
// are destroyed: goesOn() closes a run with a lost target without calling End.
void Tweens::endLifeOf(const SceneObject& root) {
    const std::size_t count = runs_.size();
    for (std::size_t i = 0; i < count; ++i) {
        if (runs_[i]->goesOn() && runs_[i]->target.isBelow(root)) runs_[i]->stop();
    }
}

}  // namespace engine
