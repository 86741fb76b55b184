#pragma once

#include <array>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/routine/Owner.h"
#include "engine/routine/Routine.h"
#include "engine/routine/Subscription.h"

namespace engine {

class Component;
struct Timer;

/// The points of a frame at which timers and subscriptions run.
enum class Moment : std::uint8_t {
    Step,  ///< after the movement and contacts of each physics step
    Frame,
    Late,  ///< after animation
    EndOfFrame,
};

// Their owner may be an object, a component or `kNoOwner`. They run while it is hidden, too, and end when it
// is destroyed. Those that end by themselves also end when the owner returns to its pool. Without an owner
// they outlive every scene: the action then tests what it uses.

/// Once, when the wait is over: `after(this, seconds(2), [this] { Hide(); })`.
Subscription after(const Owner& owner, Wait wait, std::function<void()> action);
/// Again and again, at most once per frame.
Subscription every(const Owner& owner, Wait wait, std::function<void()> action);
/// The first time that the condition holds at that moment.
Subscription once(const Owner& owner, Moment moment, std::function<bool()> holds,
                  std::function<void()> action);
/// Every time that moment comes. Survives the owner's stay in a pool.
Subscription each(const Owner& owner, Moment moment, std::function<void()> action);

/// Timers, delayed calls and per-frame subscriptions. Those due together run by due time, then by age.
class Timers {
public:
    Timers();
    ~Timers();

    // Delayed calls; see Component::callLater.
    void call(Component& component, std::string_view operation, float seconds, float repeat);
    void cancelCalls(const Component& component, std::string_view operation);  ///< no name: all
    bool hasCalls(const Component& component, std::string_view operation) const;

    Subscription add(Timer timer);  ///< at the moment that fits its wait
    Subscription add(Timer timer, Moment moment);
    void end(std::uint64_t number);
    /// A pool has taken the object back: its next life gets no call from this one.
    void endLifeOf(const SceneObject& root);

    void runFrame() { run(Moment::Frame); }
    void runLate() { run(Moment::Late); }
    void runStep() { run(Moment::Step); }
    void runEndOfFrame();

private:
    using List = std::vector<std::unique_ptr<Timer>>;  ///< in the order of creation
    struct Due {
        Timer* timer;
        std::int64_t overdue;
    };
    static constexpr std::size_t kDestructions = 4;  ///< list behind those of the moments

    void run(Moment moment) { run(lists_[std::size_t(moment)]); }
    void run(List& list);
    void fire(Timer& timer);
    void forgetEnded(List& list);
    template <class Use>
    void eachCall(const Component& component, std::string_view operation, Use use) const;

    std::array<List, 5> lists_;
    std::uint64_t lastNumber_ = 0;
    std::vector<Due> due_;  ///< kept for their memory, as are the next two
    List ended_;
    List spare_;
};

Timers& timers();

}  // namespace engine
