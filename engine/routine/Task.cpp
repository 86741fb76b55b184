/*
 * Sees to it that a task's error reaches either whoever asks for the result or the log.
 */
#include "engine/routine/Task.h"

namespace engine {

TaskState::~TaskState() {
    if (!error_ || isErrorSeen_) return;
    try {
        std::rethrow_exception(error_);
    } catch (...) {
        log::caught("task");
    }
}

void TaskState::requireResult() {
    // Set before the throw, so the destructor doesn't log what the caller receives.
    isErrorSeen_ = true;
    if (error_) std::rethrow_exception(error_);
    if (!isDone_) throw TaskStopped("the task was stopped before it had a result");
}

Task<> all(std::vector<Task<>> tasks) {
    struct StopTogether {
        const std::vector<Task<>>& tasks;
        ~StopTogether() {
            for (const Task<>& task : tasks) task.stop();
        }
    };
    // Declared before the loop, so leaving it by an error or a stop ends the remaining tasks.
    const StopTogether together{tasks};
    for (const Task<>& task : tasks) co_await task;
}

Task<> waitFor(Wait wait) {
    co_await wait;
}

}  // namespace engine
