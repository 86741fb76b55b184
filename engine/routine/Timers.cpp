/*
 * Keeps timed actions in lists by moment, with a separate one for destructions, and fires what is
 * due. Adding appends a timer under a new, higher number, so each list stays sorted and can be
 * searched by number. Ending one only sets a flag. A run collects and sorts what is due, fires it,
 * and takes ended timers out last, which lets actions add and end timers while it goes on.
 */
#include "engine/routine/Timers.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "engine/routine/Deadline.h"
#include "engine/session/Session.h"

namespace engine {

/// One waiting action.
struct Timer {
    /// Whose turn comes first at the same moment.
    enum class Kind : std::uint8_t { Call, Timer, Stream, Destruction };

    Kind kind = Kind::Timer;
    Owner owner = kNoOwner;
    Wait wait{Wait::For::Frames};  ///< its condition is tested when the time has come
    std::function<void()> action;
    double period = -1;                    ///< amount of every further wait; below 0: there is none
    const Operation* operation = nullptr;  ///< of a delayed call

    std::uint64_t number = 0;
    Deadline deadline;
    bool isOver = false;

    bool goesOn() const { return !isOver && !owner.isGone(); }
};

// Defaulted here because destroying a `unique_ptr` to `Timer` needs the complete type.
Timers::Timers() = default;
Timers::~Timers() = default;

Subscription Timers::add(Timer timer) {
    const Wait::For what = timer.wait.what;
    return add(std::move(timer), what == Wait::For::EndOfFrame ? Moment::EndOfFrame
                                 : what == Wait::For::NextStep ? Moment::Step
                                                               : Moment::Frame);
}

Subscription Timers::add(Timer timer, Moment moment) {
    if (timer.owner.isGone()) return {};
    timer.number = ++lastNumber_;
    timer.deadline = Deadline(timer.wait);
    // Timers are reused: the list takes over a spare object, which `forgetEnded` hands back after
    // the end.
    if (spare_.empty()) spare_.push_back(std::make_unique<Timer>());
    // A destruction goes to its own list, whatever moment was asked for.
    List& list = lists_[timer.kind == Timer::Kind::Destruction ? kDestructions : std::size_t(moment)];
    list.push_back(std::move(spare_.back()));
    spare_.pop_back();
    *list.back() = std::move(timer);
    // Holds the number instead of a pointer, since the object may serve another timer by then.
    // Numbers aren't given twice, so a late dispose finds nothing.
    return Subscription([number = lastNumber_] {
        if (Session::exists()) timers().end(number);
    });
}

void Timers::end(std::uint64_t number) {
    for (const List& list : lists_) {
        const auto found =
            std::ranges::lower_bound(list, number, {}, [](const auto& timer) { return timer->number; });
        // The timer stays in its list, as a run in progress may still point to it from `due_`.
        if (found != list.end() && (*found)->number == number) (*found)->isOver = true;
    }
}

void Timers::endLifeOf(const SceneObject& root) {
    for (const List& list : lists_) {
        for (const auto& timer : list) {
            // Streams are passed over here; they end once their owner is gone.
            if (timer->kind != Timer::Kind::Stream && timer->owner.isBelow(root)) timer->isOver = true;
        }
    }
}

void Timers::runEndOfFrame() {
    run(Moment::EndOfFrame);
    run(lists_[kDestructions]);  // also what the former have just sent there
}

void Timers::run(List& list) {
    due_.clear();
    // Plain pointers suffice, because the timers stay in place when an action makes the list grow.
    // What is added meanwhile isn't in `due_` and waits for a later run.
    for (const auto& timer : list) {
        if (!timer->goesOn()) continue;
        const Ticks overdue = timer->deadline.overdue();
        if (overdue >= 0) due_.push_back({timer.get(), overdue});
    }
    // Kind decides first, then the longest overdue, then the lower number: a `Call` overdue by 0
    // ticks precedes a `Timer` overdue by 5, which precedes one overdue by 2.
    std::ranges::sort(due_, [](const Due& a, const Due& b) {
        if (a.timer->kind != b.timer->kind) return a.timer->kind < b.timer->kind;
        return a.overdue != b.overdue ? a.overdue > b.overdue : a.timer->number < b.timer->number;
    });
    for (const Due& due : due_) {
        // Asked again, since an action fired earlier in this loop may have ended this timer or its
        // owner.
        if (due.timer->goesOn()) guarded("timer", [&] { fire(*due.timer); });
    }
    forgetEnded(list);
}

void Timers::fire(Timer& timer) {
    // The deadline stays as it is, so the condition is tested again in the next run.
    if (timer.wait.condition && !timer.wait.condition()) return;
    if (!timer.goesOn()) return;  // the condition has ended it
    // Renewed or ended before the action runs: one that throws then can't leave a single timer to
    // fire again, and one that ends its own repetition has the last word.
    if (timer.period >= 0) {
        timer.wait.amount = timer.period;
        timer.deadline.repeat(timer.wait);
    } else {
        timer.isOver = true;
    }
    timer.action();
}

void Timers::forgetEnded(List& list) {
    std::size_t kept = 0;
    for (auto& timer : list) {
        // Keeps the order by number that `end` searches by: 1, 2 (ended), 3 becomes 1, 3, 2, and
        // the tail from index 2 is cut off.
        if (timer->goesOn()) std::swap(list[kept++], timer);
    }
    ended_.insert(ended_.end(), std::make_move_iterator(list.begin() + std::ptrdiff_t(kept)),
                  std::make_move_iterator(list.end()));
    list.resize(kept);
    // The list is already in order when the first action is released, and each timer leaves
    // `ended_` before its reset, so timers added by a destructor disturb neither.
    while (!ended_.empty()) {
        std::unique_ptr<Timer> timer = std::move(ended_.back());
        ended_.pop_back();
        *timer = Timer();  // releases what the action holds, which may add timers
        spare_.push_back(std::move(timer));
    }
}

// --- Delayed calls ----------------------------------------------------------------------------------------

void Timers::call(Component& component, std::string_view name, float delay, float repeat) {
    const Operation* operation = component.info().operation(name);
    if (!operation) {
        log::warning(component.info().name + " has no operation " + std::string(name) + " to be called later",
                     &component);
        return;
    }
    Timer timer;
    timer.kind = Timer::Kind::Call;
    timer.owner = &component;
    timer.wait = seconds(delay);
    // The bare pointer is used only after `goesOn` has found the owner still there.
    timer.action = [operation, self = &component] { operation->call(*operation, self, {}); };
    // A period of 0 would repeat in every run, so 0 and less become -1, a single call.
    timer.period = repeat > 0 ? repeat : -1;
    timer.operation = operation;
    add(std::move(timer));
}

// Visits the live delayed calls of one component; an empty name matches all its operations. Other
// timers have no `operation` and are skipped.
template <class Use>
void Timers::eachCall(const Component& component, std::string_view operation, Use use) const {
    for (const auto& timer : lists_[std::size_t(Moment::Frame)]) {
        if (timer->operation && timer->goesOn() && timer->owner.thing().id() == component.id() &&
            (operation.empty() || operation == timer->operation->name)) {
            use(*timer);
        }
    }
}

void Timers::cancelCalls(const Component& component, std::string_view operation) {
    eachCall(component, operation, [](Timer& timer) { timer.isOver = true; });
}

bool Timers::hasCalls(const Component& component, std::string_view operation) const {
    bool any = false;
    eachCall(component, operation, [&](Timer&) { any = true; });
    return any;
}

// --- The everyday calls -----------------------------------------------------------------------------------

Subscription after(const Owner& owner, Wait wait, std::function<void()> action) {
    Timer timer;
    timer.owner = owner;
    timer.wait = std::move(wait);
    timer.action = std::move(action);
    return timers().add(std::move(timer));
}

Subscription every(const Owner& owner, Wait wait, std::function<void()> action) {
    Timer timer;
    timer.owner = owner;
    // Later waits are as long as the first; a negative amount would make it fire once.
    timer.period = wait.amount;
    timer.wait = std::move(wait);
    timer.action = std::move(action);
    return timers().add(std::move(timer));
}

Subscription once(const Owner& owner, Moment moment, std::function<bool()> holds,
                  std::function<void()> action) {
    Timer timer;
    timer.owner = owner;
    // The period stays negative, so the action runs once, in the first run where the condition
    // holds.
    timer.wait.condition = std::move(holds);
    timer.action = std::move(action);
    return timers().add(std::move(timer), moment);
}

Subscription each(const Owner& owner, Moment moment, std::function<void()> action) {
    Timer timer;
    timer.kind = Timer::Kind::Stream;
    timer.owner = owner;
    timer.action = std::move(action);
    // Due again in every run, unlike the default of -1.
    timer.period = 0;
    return timers().add(std::move(timer), moment);
}

void destroyAfter(Handle<SceneObject> object, float delay, bool realTime) {
    Timer timer;
    timer.kind = Timer::Kind::Destruction;
    // The object owns its own timer, so the destruction lapses if something else destroys it
    // first.
    timer.owner = object;
    if (delay > 0) timer.wait = realTime ? realSeconds(delay) : seconds(delay);
    timer.action = [object] { destroy(object); };
    timers().add(std::move(timer), Moment::EndOfFrame);
}

}  // namespace engine
