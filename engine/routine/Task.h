#pragma once

#include <memory>
#include <optional>
#include <type_traits>
#include <variant>
#include <vector>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/routine/Deadline.h"
#include "engine/routine/Owner.h"
#include "engine/routine/Routines.h"
#include "engine/routine/Subscription.h"

namespace engine {

/// The result was asked for, but the task was stopped, or its owner destroyed, before it had one.
using TaskStopped = ErrorOf<struct TaskStoppedKind>;
using TimeOut = ErrorOf<struct TimeOutKind>;

/// What a task and its handles share.
class TaskState {
public:
    TaskState() = default;
    TaskState(const TaskState&) = delete;
    ~TaskState();  ///< logs an error that nobody has seen

    bool isOver() const { return isDone_ || !run_.isRunning(); }
    bool wasStopped() const { return isOver() && !isDone_; }
    void requireResult();  ///< throws the task's error, or TaskStopped

private:
    template <class T>
    friend class Task;
    template <class T>
    friend class TaskCoroutine;
    RoutineHandle run_;
    bool isDone_ = false;
    std::exception_ptr error_;
    bool isErrorSeen_ = false;
};

template <class T>
class TaskPromise;

/// An asynchronous operation with a result, written like a routine:
///
///     Task<Profile> Inbox::LoadProfile(std::string name) {
///         co_await until([this] { return isReady; });
///         co_return profiles.at(name);
///     }
///
/// Calling it begins it; without a wait it is over when the call returns. Work that shall begin only when
/// somebody wants it is handed on as the function that makes the task.
///
/// A task belongs to nobody and runs on when its handles are dropped, unless it is bound to an owner. Whoever
/// awaits it gets the result or the error; an error that nobody asks for is logged.
template <class T = void>
class Task {
public:
    using promise_type = TaskPromise<T>;

    /// Done, failed or stopped.
    bool isOver() const { return state_->isOver(); }
    /// Throws what the task has thrown, or TaskStopped when there is no result.
    T result() const;

    void stop() const { state_->run_.stop(); }
    /// Stops it at the owner's destruction.
    Task boundTo(const Owner& owner) const;

    /// Calls one of the two with what comes of the task, at once when that is known already. Disposing, and
    /// the end of the owner, stop the task and call neither. An error inside the first is no matter of the
    /// second.
    template <class OnResult>
    Subscription then(const Owner& owner, OnResult onResult,
                      std::function<void(const std::exception&)> onError = {}) const;

private:
    template <class Result>
    friend class TaskCoroutine;
    friend class TaskPromise<T>;
    struct State : TaskState {
        std::optional<std::conditional_t<std::is_void_v<T>, std::monostate, T>> value;
    };

    template <class OnResult>
    static Task<> deliver(Task task, OnResult onResult, std::function<void(const std::exception&)> onError);

    explicit Task(std::shared_ptr<State> state) : state_(std::move(state)) {}
    std::shared_ptr<State> state_;
};

/// Stops a task together with whoever needs it.
template <class T>
class OwnTask {
public:
    explicit OwnTask(Task<T> task) : task_(std::move(task)) {}
    OwnTask(const OwnTask&) = delete;
    ~OwnTask() { task_.stop(); }
    const Task<T>* operator->() const { return &task_; }

private:
    Task<T> task_;
};

/// What comes of the task, or the error TimeOut after so many scaled seconds; a later result is dropped.
template <class T>
Task<T> withTimeOut(Task<T> task, float limit);

/// Over when all are, or with the first error; then, and when it is stopped, the others stop too.
Task<> all(std::vector<Task<>> tasks);

/// A wait as a task, to be handed on.
Task<> waitFor(Wait wait);
template <HasEnd Work>
Task<> waitFor(Work work) {
    co_await work;
}

// --- How it works -----------------------------------------------------------------------------------------

/// The part of a task's coroutine that doesn't depend on what it returns.
template <class T>
class TaskCoroutine : public CoroutinePromise {
public:
    Task<T> get_return_object() {
        auto& promise = static_cast<TaskPromise<T>&>(*this);
        state_->run_ =
            routines().beginTask(*this, std::coroutine_handle<TaskPromise<T>>::from_promise(promise));
        return Task<T>(state_);
    }
    std::suspend_never initial_suspend() noexcept { return {}; }
    Final final_suspend() noexcept {
        state_->isDone_ = true;
        state_.reset();  // logs the error of a task that nobody holds any more
        return {};
    }
    void unhandled_exception() noexcept { state_->error_ = std::current_exception(); }

protected:
    std::shared_ptr<typename Task<T>::State> state_ = std::make_shared<typename Task<T>::State>();
};

template <class T>
class TaskPromise : public TaskCoroutine<T> {
public:
    void return_value(T value) { this->state_->value = std::move(value); }
};
template <>
class TaskPromise<void> : public TaskCoroutine<void> {
public:
    void return_void() {}
};

template <class T>
T Task<T>::result() const {
    state_->requireResult();
    if constexpr (!std::is_void_v<T>) return *state_->value;
}

template <class T>
Task<T> Task<T>::boundTo(const Owner& owner) const {
    routines().bind(state_->run_, owner);
    return *this;
}

template <class T>
template <class OnResult>
Subscription Task<T>::then(const Owner& owner, OnResult onResult,
                           std::function<void(const std::exception&)> onError) const {
    if (owner.isGone()) {
        stop();
        return {};
    }
    const Task<> delivery = deliver(*this, std::move(onResult), std::move(onError)).boundTo(owner);
    return Subscription([delivery] { delivery.stop(); });
}

template <class T>
template <class OnResult>
Task<> Task<T>::deliver(Task task, OnResult onResult, std::function<void(const std::exception&)> onError) {
    const OwnTask<T> own(task);
    if (!task.isOver()) co_await Wait{Wait::For::Ending, 0, [&] { return task.isOver(); }};
    if (task.state_->wasStopped()) co_return;
    bool hasResult = false;
    try {
        task.state_->requireResult();
        hasResult = true;
    } catch (const std::exception& error) {
        if (onError) {
            guarded("error handler", [&] { onError(error); });
        } else {
            log::caught("task");
        }
    }
    if (!hasResult) co_return;
    guarded("result handler", [&] {
        if constexpr (std::is_void_v<T>) {
            onResult();
        } else {
            onResult(*task.state_->value);
        }
    });
}

template <class T>
Task<T> withTimeOut(Task<T> task, float limit) {
    const OwnTask<T> own(task);
    const Deadline deadline(seconds(limit));
    const auto isDecided = [&] { return task.isOver() || deadline.overdue() >= 0; };
    if (!task.isOver()) co_await Wait{Wait::For::Ending, 0, isDecided};
    if (!task.isOver()) throw TimeOut("there was no answer in time");
    co_return task.result();
}

}  // namespace engine
