#pragma once

#include <memory>
#include <string_view>

#include "engine/routine/Routine.h"

namespace engine {

class Component;
class Owner;
class SceneObject;

/// Runs all started routines and tasks. Those due together resume by due time, then in the order in which
/// they began to wait.
class Routines {
public:
    Routines();
    ~Routines();

    RoutineHandle start(Component& owner, Routine routine, std::string_view name);
    void stop(const Component& owner, std::string_view name);
    void stopAll(const Component& owner);
    bool isRunning(std::uint64_t number) const;
    void stop(std::uint64_t number);

    /// Takes in a task whose first statements are about to run; see Task.h.
    RoutineHandle beginTask(CoroutinePromise& promise, std::coroutine_handle<> frame);
    void bind(RoutineHandle task, const Owner& owner);

    void runDue();     ///< next-frame, time and condition waits
    void beginStep();  ///< before a physics step's movement
    void runStep();    ///< those that have waited for a whole step
    void runEndOfFrame();

    int stepNumber() const;  ///< physics steps whose movement has begun

private:
    friend class CoroutinePromise;
    friend struct Routine::promise_type;
    struct State;
    std::unique_ptr<State> state_;
};

Routines& routines();

/// Those of all components of an object.
void stopRoutines(const SceneObject& object);

}  // namespace engine
