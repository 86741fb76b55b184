/*
 * Turns every kind of step into a function that makes a task, and plays a copy of that list in one
 * coroutine, which starts each task when the former is over.
 */
#include "engine/routine/Steps.h"

namespace engine {

Steps& Steps::run(std::function<Task<>()> begin) {
    steps_.push_back(std::move(begin));
    return *this;
}

Steps& Steps::call(std::function<void()> action) {
    return run([action = std::move(action)]() -> Task<> {
        action();
        co_return;
    });
}

Steps& Steps::wait(Wait wait) {
    return run([wait = std::move(wait)] { return waitFor(wait); });
}

namespace {
Task<> runInside(Routine routine) {
    co_await std::move(routine);
}
}  // namespace

Steps& Steps::run(const Owner& owner, std::function<Routine()> begin) {
    return run([owner, begin = std::move(begin)] {
        if (owner.isGone()) throw MissingReference("the owner of a step is gone");
        return runInside(begin()).boundTo(owner);
    });
}

Steps& Steps::add(const Steps& more) {
    return run([more] { return more.play(); });
}

Steps& Steps::endWhen(std::function<bool()> holds) {
    endsWhen_ = std::move(holds);
    return *this;
}

Task<> Steps::play() const {
    return playAll(*this);
}

// Takes the steps by value, so the coroutine's frame owns them and the original may change or
// vanish meanwhile.
Task<> Steps::playAll(Steps steps) {
    const auto endsEarly = [&] { return steps.endsWhen_ && steps.endsWhen_(); };
    for (const auto& begin : steps.steps_) {
        if (endsEarly()) co_return;
        const OwnTask<void> step(begin());
        const auto isOver = [&] { return step->isOver() || endsEarly(); };
        if (!step->isOver()) co_await Wait{Wait::For::Ending, 0, isOver};
        // Still unfinished here means that `endsWhen_` held: the whole completes, and `OwnTask`
        // stops the step on the way out.
        if (!step->isOver()) co_return;
        // Throws also when the step was stopped, so no later step begins.
        step->result();
    }
}

}  // namespace engine
