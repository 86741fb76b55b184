#include "engine/routine/Routines.h"

#include <algorithm>
#include <string>

#include "engine/base/Log.h"
#include "engine/object/Component.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"

namespace engine {

/// One started routine with all frames that it awaits directly.
struct RoutineRun {
    std::uint64_t number;
    Component* owner;  ///< lives at least as long as the run
    std::string name;
    Routine routine;
    Routine::Frame innermost;  ///< resumed next

    Wait wait{Wait::For::Frames};
    Ticks due = 0;            ///< of timed waits, on their own clock
    int dueFrame = 0;         ///< never resumed before this one
    std::uint64_t since = 0;  ///< counts the waits of all routines

    bool isExecuting = false;
    bool hasEnded = false;
    bool mustStop = false;  ///< ends at its next wait
};

struct Routines::State {
    /// In the order of their start, so by number.
    std::vector<std::unique_ptr<RoutineRun>> runs;
    std::uint64_t lastNumber = 0;
    std::uint64_t lastWait = 0;
    std::uint64_t waitsBeforeStep = 0;

    struct Turn {
        Ticks due;
        std::uint64_t since;
        std::uint64_t number;
    };
    std::vector<Turn> turns;  ///< kept between frames for its memory

    RoutineRun* find(std::uint64_t number) {
        const auto found =
            std::ranges::lower_bound(runs, number, {}, [](const auto& run) { return run->number; });
        return found != runs.end() && (*found)->number == number && !(*found)->hasEnded ? found->get()
                                                                                        : nullptr;
    }
    bool isRunning(std::uint64_t number) {
        const RoutineRun* run = find(number);
        return run && !run->mustStop;
    }

    void beginWait(RoutineRun& run, Wait wait) {
        const int now = clock().frameNumber();
        run.wait = std::move(wait);
        run.since = ++lastWait;
        run.dueFrame = now + 1;
        const Ticks length = static_cast<Ticks>(run.wait.amount * kTicksPerSecond);
        switch (run.wait.what) {
            case Wait::For::Frames:
                run.dueFrame = now + static_cast<int>(run.wait.amount);
                break;
            case Wait::For::Seconds:
                run.due = clock().scaledTicks() + length;
                break;
            case Wait::For::RealSeconds:
                run.due = clock().realTicks() + length;
                break;
            case Wait::For::Routine:
                if (run.wait.routine.isRunning()) run.dueFrame = now;
                break;
            default:
                break;
        }
    }

    /// By how much a wait is over, on the scaled clock's scale; below 0 when it isn't.
    Ticks overdue(const RoutineRun& run) const {
        if (clock().frameNumber() < run.dueFrame) return -1;
        switch (run.wait.what) {
            case Wait::For::Frames:
            case Wait::For::Condition:
                return 0;
            case Wait::For::Seconds:
                return clock().scaledTicks() - run.due;
            case Wait::For::RealSeconds:
                return clock().realTicks() - run.due;
            case Wait::For::Routine:
                return run.wait.routine.isRunning() ? -1 : 0;
            default:
                return -1;
        }
    }

    void resume(RoutineRun& run) {
        run.isExecuting = true;
        run.innermost.resume();
        run.isExecuting = false;
        if (run.hasEnded || run.mustStop) end(run);
    }

    /// Releases the local objects of all its frames, innermost first. They may stop and start others.
    void end(RoutineRun& run) {
        run.hasEnded = true;
        run.wait = Wait{Wait::For::Frames};
        const Routine released = std::move(run.routine);
    }

    void stop(RoutineRun& run) {
        if (run.isExecuting) {
            run.mustStop = true;
        } else {
            end(run);
        }
    }

    /// Resumes what is due now in one fixed list; what begins to wait meanwhile waits for a later call.
    template <class OverdueBy>
    bool resumeDue(OverdueBy overdueBy) {
        std::vector<Turn> due = std::exchange(turns, {});
        due.clear();
        for (const auto& run : runs) {
            if (run->hasEnded || run->isExecuting) continue;
            if (const Ticks late = overdueBy(*run); late >= 0)
                due.push_back({-late, run->since, run->number});
        }
        std::ranges::sort(due, [](const Turn& a, const Turn& b) {
            return a.due != b.due ? a.due < b.due : a.since < b.since;
        });
        for (const Turn& turn : due) {
            RoutineRun* run = find(turn.number);
            if (!run || run->since != turn.since) continue;
            if (run->wait.what == Wait::For::Condition && !holds(*run)) continue;
            resume(*run);
        }
        const bool any = !due.empty();
        turns = std::move(due);
        return any;
    }

    bool holds(RoutineRun& run) {
        try {
            return run.wait.condition();
        } catch (...) {
            log::caught("condition of routine " + run.name, run.owner);
            end(run);
            return false;
        }
    }

    void forgetEnded() {
        std::erase_if(runs, [](const auto& run) { return run->hasEnded && !run->isExecuting; });
    }
};

Routines::Routines() : state_(std::make_unique<State>()) {}

Routines::~Routines() {
    for (const auto& run : state_->runs) {
        if (!run->hasEnded) state_->end(*run);
    }
}

RoutineHandle Routines::start(Component& owner, Routine routine, std::string_view name) {
    if (!routine.frame_) return {};
    if (!owner.object().isActive()) {
        log::debug(
            owner.object().name() + " is not active: a routine of " + owner.info().name + " did not start",
            &owner);
        return {};
    }
    auto& run = *state_->runs.emplace_back(std::make_unique<RoutineRun>());
    run.number = ++state_->lastNumber;
    run.owner = &owner;
    run.name = name;
    run.innermost = routine.frame_;
    run.innermost.promise().run = &run;
    run.routine = std::move(routine);
    owner.hasRoutines_ = true;
    const RoutineHandle handle(run.number);
    state_->resume(run);
    return handle;
}

void Routines::stop(const Component& owner, std::string_view name) {
    for (std::size_t i = 0; i < state_->runs.size(); ++i) {  // ending one may start others
        RoutineRun& run = *state_->runs[i];
        if (run.owner == &owner && run.name == name && !run.hasEnded) state_->stop(run);
    }
}

void Routines::stopAll(const Component& owner) {
    const std::uint64_t last = state_->lastNumber;
    for (std::size_t i = 0; i < state_->runs.size(); ++i) {
        RoutineRun& run = *state_->runs[i];
        if (run.owner == &owner && run.number <= last && !run.hasEnded) state_->stop(run);
    }
}

void Routines::stop(std::uint64_t number) {
    if (RoutineRun* run = state_->find(number)) state_->stop(*run);
}

bool Routines::isRunning(std::uint64_t number) const {
    return state_->isRunning(number);
}

void Routines::runDue() {
    state_->resumeDue([this](const RoutineRun& run) { return state_->overdue(run); });
    // Whoever waits for a routine that has just ended goes on in the same frame.
    const auto afterOther = [this](const RoutineRun& run) {
        return run.wait.what == Wait::For::Routine ? state_->overdue(run) : -1;
    };
    while (state_->resumeDue(afterOther)) {
    }
    state_->forgetEnded();
}

void Routines::beginStep() {
    state_->waitsBeforeStep = state_->lastWait;
}

void Routines::runStep() {
    state_->resumeDue([this](const RoutineRun& run) -> Ticks {
        return run.wait.what == Wait::For::NextStep && run.since <= state_->waitsBeforeStep ? 0 : -1;
    });
}

void Routines::runEndOfFrame() {
    state_->resumeDue(
        [](const RoutineRun& run) -> Ticks { return run.wait.what == Wait::For::EndOfFrame ? 0 : -1; });
}

// --- Handles and awaiting ---------------------------------------------------------------------------------

bool RoutineHandle::isRunning() const {
    return number_ && Session::exists() && routines().isRunning(number_);
}

void RoutineHandle::stop() const {
    if (number_ && Session::exists()) routines().stop(number_);
}

void Routine::promise_type::unhandled_exception() noexcept {
    log::caught(run->name.empty() ? run->owner->info().name + " routine" : "routine " + run->name,
                run->owner);
}

std::coroutine_handle<> Routine::promise_type::Final::await_suspend(Frame ended) noexcept {
    promise_type& promise = ended.promise();
    if (promise.outer) {
        promise.run->innermost = promise.outer;
        return promise.outer;
    }
    promise.run->hasEnded = true;
    return std::noop_coroutine();
}

void Routine::promise_type::Waiting::await_suspend(Frame frame) {
    routines().state_->beginWait(*frame.promise().run, std::move(wait));
}

bool Routine::promise_type::Inner::await_ready() const {
    return !routine.frame_;
}

std::coroutine_handle<> Routine::promise_type::Inner::await_suspend(Frame outer) {
    promise_type& promise = routine.frame_.promise();
    promise.run = outer.promise().run;
    promise.outer = outer;
    promise.run->innermost = routine.frame_;
    return routine.frame_;
}

}  // namespace engine
