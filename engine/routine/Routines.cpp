#include "engine/routine/Routines.h"

#include <algorithm>
#include <string>
#include <vector>

#include "engine/base/Log.h"
#include "engine/object/Component.h"
#include "engine/routine/Deadline.h"
#include "engine/routine/Owner.h"
#include "engine/session/Session.h"

namespace engine {

/// One started routine or task with all frames that it awaits directly.
struct RoutineRun {
    std::uint64_t number;
    Component* component = nullptr;  ///< of a routine; lives at least as long as the run
    Owner owner = kNoOwner;          ///< of a task
    std::string name;

    std::coroutine_handle<> outermost;  ///< released with the run
    std::coroutine_handle<> innermost;  ///< resumed next

    Wait wait{Wait::For::Frames};
    Deadline deadline;
    std::uint64_t since = 0;  ///< counts the waits of all runs

    bool isExecuting = false;
    bool hasEnded = false;
    bool mustStop = false;  ///< ends at its next wait

    /// Neither at its end nor about to be released.
    bool goesOn() const { return !hasEnded && !mustStop && !owner.isGone(); }
    std::string title() const {
        if (!name.empty()) return "routine " + name;
        return component ? component->info().name + " routine" : "task";
    }
};

struct Routines::State {
    /// In the order of their start, so by number.
    std::vector<std::unique_ptr<RoutineRun>> runs;
    std::uint64_t lastNumber = 0;
    std::uint64_t lastWait = 0;
    int stepNumber = 0;

    struct Turn {
        Ticks overdue;
        std::uint64_t since;
        std::uint64_t number;
    };
    std::vector<Turn> turns;  ///< kept between frames for its memory

    RoutineRun& add() {
        RoutineRun& run = *runs.emplace_back(std::make_unique<RoutineRun>());
        run.number = ++lastNumber;
        return run;
    }

    RoutineRun* find(std::uint64_t number) {
        const auto found =
            std::ranges::lower_bound(runs, number, {}, [](const auto& run) { return run->number; });
        return found != runs.end() && (*found)->number == number && (*found)->goesOn() ? found->get()
                                                                                       : nullptr;
    }

    void beginWait(RoutineRun& run, Wait wait) {
        run.deadline = Deadline(wait);
        run.wait = std::move(wait);
        run.since = ++lastWait;
        run.isExecuting = false;
    }

    void resume(RoutineRun& run) {
        run.isExecuting = true;
        run.innermost.resume();
        run.isExecuting = false;
        if (!run.goesOn()) end(run);
    }

    /// Releases the local objects of all its frames, innermost first. They may stop and start others.
    void end(RoutineRun& run) {
        run.hasEnded = true;
        run.wait = Wait{Wait::For::Frames};
        if (const auto frame = std::exchange(run.outermost, nullptr)) frame.destroy();
    }

    void stop(RoutineRun& run) {
        if (run.isExecuting) {
            run.mustStop = true;
        } else {
            end(run);
        }
    }

    /// Resumes what is due now in one fixed list; what begins to wait meanwhile waits for a later call.
    bool resumeDue(bool (*isTurnOf)(Wait::For)) {
        std::vector<Turn> due = std::exchange(turns, {});
        due.clear();
        for (std::size_t i = 0; i < runs.size(); ++i) {
            RoutineRun& run = *runs[i];
            if (run.isExecuting || !isTurnOf(run.wait.what) || !run.goesOn()) continue;
            const Ticks overdue = run.deadline.overdue();
            if (overdue < 0 || (run.wait.what == Wait::For::Ending && !holds(run))) continue;
            due.push_back({overdue, run.since, run.number});
        }
        std::ranges::sort(due, [](const Turn& a, const Turn& b) {
            return a.overdue != b.overdue ? a.overdue > b.overdue : a.since < b.since;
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
        run.isExecuting = true;  // the condition itself may stop the routine
        bool result = false;
        try {
            result = run.wait.condition();
        } catch (...) {
            log::caught("condition of " + run.title(), run.component);
            run.mustStop = true;
        }
        run.isExecuting = false;
        if (run.goesOn()) return result;
        end(run);
        return false;
    }

    void forgetEnded() {
        // A task that ended or was stopped within its first statements has its frame still; so has one whose
        // owner was destroyed.
        for (std::size_t i = 0; i < runs.size(); ++i) {
            if (!runs[i]->goesOn() && !runs[i]->isExecuting) end(*runs[i]);
        }
        std::erase_if(runs, [](const auto& run) { return run->hasEnded && !run->isExecuting; });
    }
};

Routines::Routines() : state_(std::make_unique<State>()) {}

Routines::~Routines() {
    for (std::size_t i = 0; i < state_->runs.size(); ++i) state_->end(*state_->runs[i]);
}

RoutineHandle Routines::start(Component& owner, Routine routine, std::string_view name) {
    if (!routine.frame_) return {};
    if (!owner.object().isActive() || owner.ending_) {
        if (log::theLog().takes(Log::Level::Debug, Log::Channel::Layer)) {  // some try in every frame
            log::debug(owner.object().name() + " is not active: a " + owner.info().name +
                       " routine did not start");
        }
        return {};
    }
    RoutineRun& run = state_->add();
    run.component = &owner;
    run.name = name;
    routine.frame_.promise().run_ = &run;
    run.outermost = run.innermost = std::exchange(routine.frame_, nullptr);
    owner.hasRoutines_ = true;
    const RoutineHandle handle(run.number);
    state_->resume(run);
    return handle;
}

void Routines::stop(const Component& owner, std::string_view name) {
    for (std::size_t i = 0; i < state_->runs.size(); ++i) {  // ending one may start others
        RoutineRun& run = *state_->runs[i];
        if (run.component == &owner && run.name == name && !run.hasEnded) state_->stop(run);
    }
}

void Routines::stopAll(const Component& owner) {
    const std::uint64_t last = state_->lastNumber;
    for (std::size_t i = 0; i < state_->runs.size(); ++i) {
        RoutineRun& run = *state_->runs[i];
        if (run.component == &owner && run.number <= last && !run.hasEnded) state_->stop(run);
    }
}

void Routines::stop(std::uint64_t number) {
    if (RoutineRun* run = state_->find(number)) state_->stop(*run);
}

bool Routines::isRunning(std::uint64_t number) const {
    return state_->find(number) != nullptr;
}

RoutineHandle Routines::beginTask(CoroutinePromise& promise, std::coroutine_handle<> frame) {
    RoutineRun& run = state_->add();
    run.outermost = run.innermost = frame;
    run.isExecuting = true;
    promise.run_ = &run;
    return RoutineHandle(run.number);
}

void Routines::bind(RoutineHandle task, const Owner& owner) {
    if (RoutineRun* run = state_->find(task.number_)) run->owner = owner;
}

namespace {
bool isDueInFrame(Wait::For what) {
    return what != Wait::For::NextStep && what != Wait::For::EndOfFrame;
}
}  // namespace

void Routines::runDue() {
    state_->resumeDue(isDueInFrame);
    // Whoever waits for something that has just ended goes on in the same frame.
    while (state_->resumeDue([](Wait::For what) { return what == Wait::For::Ending; })) {
    }
    state_->forgetEnded();
}

void Routines::beginStep() {
    ++state_->stepNumber;
}

void Routines::runStep() {
    state_->resumeDue([](Wait::For what) { return what == Wait::For::NextStep; });
}

void Routines::runEndOfFrame() {
    state_->resumeDue([](Wait::For what) { return what == Wait::For::EndOfFrame; });
}

int Routines::stepNumber() const {
    return state_->stepNumber;
}

void stopRoutines(const SceneObject& object) {
    const std::span<Component* const> present = object.componentPointers();
    const std::vector<Component*> components(present.begin(), present.end());  // what ends may remove some
    for (Component* component : components) component->stopRoutines();
}

// --- Handles and awaiting ---------------------------------------------------------------------------------

bool RoutineHandle::isRunning() const {
    return number_ && Session::exists() && routines().isRunning(number_);
}

void RoutineHandle::stop() const {
    if (number_ && Session::exists()) routines().stop(number_);
}

void CoroutinePromise::suspend(Wait wait) {
    routines().state_->beginWait(*run_, std::move(wait));
}

std::coroutine_handle<> CoroutinePromise::enter(Routine& inner, std::coroutine_handle<> self) {
    CoroutinePromise& promise = inner.frame_.promise();
    promise.run_ = run_;
    promise.outer_ = self;
    return run_->innermost = inner.frame_;
}

std::coroutine_handle<> CoroutinePromise::leave() noexcept {
    if (outer_) return run_->innermost = outer_;
    run_->hasEnded = true;
    run_->isExecuting = false;
    return std::noop_coroutine();
}

void Routine::promise_type::unhandled_exception() noexcept {
    log::caught(run_->title(), run_->component);
}

}  // namespace engine
