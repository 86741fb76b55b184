#pragma once

#include "engine/routine/Task.h"

namespace engine {

/// Something that happens once. Who asks later sees it as happened. Copies are the same signal.
class Signal {
public:
    void complete() const { *hasHappened_ = true; }  ///< again: no effect
    bool isOver() const { return *hasHappened_; }

private:
    std::shared_ptr<bool> hasHappened_ = std::make_shared<bool>(false);
};

/// Work in steps that follow one another, as tutorials are made of. Building it does nothing yet; once
/// played, each step begins when the former has completed:
///
///     Steps tour;
///     tour.wait(seconds(0.2f)).call([this] { ShowArrow(); }).wait(tapped).add(NextTour());
///     tour.play().then(this, [this] { HideArrow(); });
///
/// A step that fails ends the whole with its error.
class Steps {
public:
    Steps& call(std::function<void()> action);
    Steps& wait(Wait wait);
    template <HasEnd Work>
    Steps& wait(Work work) {
        return run([work] { return waitFor(work); });
    }
    /// Begins a task; over when that is. Kept until then, so it may be a coroutine that uses its captures.
    Steps& run(std::function<Task<>()> begin);
    /// Begins a routine that ends with its owner, which counts as a failure.
    Steps& run(const Owner& owner, std::function<Routine()> begin);
    Steps& add(const Steps& more);

    /// Ends the whole, as completed, in the first frame in which this holds.
    Steps& endWhen(std::function<bool()> holds);

    /// Begins the first step. May be played again.
    Task<> play() const;

private:
    static Task<> playAll(Steps steps);

    std::vector<std::function<Task<>()>> steps_;
    std::function<bool()> endsWhen_;
};

}  // namespace engine
