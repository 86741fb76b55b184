#pragma once

#include <memory>
#include <string_view>

#include "engine/routine/Routine.h"

namespace engine {

class Component;

/// Runs all started routines. Those due together resume by due time, then in the order in which they began to
/// wait.
class Routines {
public:
    Routines();
    ~Routines();

    RoutineHandle start(Component& owner, Routine routine, std::string_view name);
    void stop(const Component& owner, std::string_view name);
    void stopAll(const Component& owner);
    bool isRunning(std::uint64_t number) const;
    void stop(std::uint64_t number);

    void runDue();     ///< next-frame, time and condition waits
    void beginStep();  ///< before a physics step's movement
    void runStep();    ///< those that have waited for a whole step
    void runEndOfFrame();

private:
    friend struct Routine::promise_type;
    struct State;
    std::unique_ptr<State> state_;
};

Routines& routines();

}  // namespace engine
