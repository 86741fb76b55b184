#pragma once

#include <concepts>
#include <coroutine>
#include <cstdint>
#include <exception>
#include <functional>
#include <utility>

namespace engine {

class Routines;
struct RoutineRun;

/// Answers for a started routine after its end, too; copies mean the same routine. An empty one has ended.
class RoutineHandle {
public:
    RoutineHandle() = default;
    bool isRunning() const;
    /// Releases the routine's local objects; no further statement runs. Harmless when it has ended.
    void stop() const;

private:
    friend class Routines;
    explicit RoutineHandle(std::uint64_t number) : number_(number) {}
    std::uint64_t number_ = 0;  ///< of the start; never given twice
};

/// What a routine or timer waits for. Holds no progress, so one value may serve many.
struct Wait {
    enum class For : std::uint8_t {
        Frames,       ///< the routine turn of the n-th next frame; 0 goes on at once
        Seconds,      ///< scaled time; 0 means the next frame
        RealSeconds,  ///< the length of the frames, whatever the time scale
        Condition,    ///< tested once per frame, first in the next one
        Ending,       ///< the same, but goes on in the very frame in which something else has ended
        EndOfFrame,   ///< after layout and drawing
        NextStep,     ///< after the movement and contacts of a whole physics step
    };
    For what;
    double amount = 0;
    std::function<bool()> condition = {};
};

inline Wait nextFrame() {
    return {Wait::For::Frames, 1};
}
inline Wait frames(int count) {
    return {Wait::For::Frames, double(count)};
}
inline Wait seconds(float time) {
    return {Wait::For::Seconds, time};
}
inline Wait realSeconds(float time) {
    return {Wait::For::RealSeconds, time};
}
inline Wait milliseconds(int time) {  ///< of real time
    return {Wait::For::RealSeconds, time / 1000.0};
}
inline Wait until(std::function<bool()> holds) {
    return {Wait::For::Condition, 0, std::move(holds)};
}
inline Wait whileHolds(std::function<bool()> holds) {
    return {Wait::For::Condition, 0, [holds = std::move(holds)] { return !holds(); }};
}
inline Wait endOfFrame() {
    return {Wait::For::EndOfFrame};
}
inline Wait nextStep() {
    return {Wait::For::NextStep};
}

/// A load, a request, a tween, a task: its end can be awaited, and gives its result if it has one.
template <class Work>
concept HasEnd = requires(const Work& work) {
    { work.isOver() } -> std::convertible_to<bool>;
};

/// A resumable operation. Written as a function with `co_await`:
///
///     Routine Door::Open() {
///         co_await seconds(2);
///         object().setActive(false);
///     }
///
/// and started with `start(Open())` on the component that shall own it. Awaited directly by another routine
/// it belongs to that one and stops with it. Parameters are kept by value; take no references.
class Routine {
public:
    struct promise_type;

    Routine() = default;
    Routine(Routine&& other) noexcept : frame_(std::exchange(other.frame_, nullptr)) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(frame_, other.frame_);
        return *this;
    }
    ~Routine() {
        if (frame_) frame_.destroy();
    }

private:
    friend class Routines;
    friend class CoroutinePromise;
    using Frame = std::coroutine_handle<promise_type>;
    explicit Routine(Frame frame) : frame_(frame) {}
    Frame frame_;
};

/// What the layer's coroutines have in common: where they belong, and what they can await.
class CoroutinePromise {
public:
    /// Goes on with the outer frame, or tells the scheduler that the run has ended.
    struct Final {
        bool await_ready() noexcept { return false; }
        template <class Promise>
        std::coroutine_handle<> await_suspend(std::coroutine_handle<Promise> ended) noexcept {
            return ended.promise().leave();
        }
        void await_resume() noexcept {}
    };
    Final final_suspend() noexcept { return {}; }

    struct Waiting {
        Wait wait;
        bool await_ready() const { return wait.what == Wait::For::Frames && wait.amount <= 0; }
        template <class Promise>
        void await_suspend(std::coroutine_handle<Promise> frame) {
            frame.promise().suspend(std::move(wait));
        }
        void await_resume() {}
    };
    Waiting await_transform(Wait wait) { return {std::move(wait)}; }
    Waiting await_transform(RoutineHandle other) {
        return {{Wait::For::Ending, 0, [other] { return !other.isRunning(); }}};
    }

    struct Inner {
        Routine routine;
        bool await_ready() const { return !routine.frame_; }  ///< an empty routine has ended
        template <class Promise>
        std::coroutine_handle<> await_suspend(std::coroutine_handle<Promise> outer) {
            return outer.promise().enter(routine, outer);
        }
        void await_resume() {}
    };
    Inner await_transform(Routine inner) { return {std::move(inner)}; }

    template <class Work>
    struct End {
        Work work;
        bool await_ready() const { return work.isOver(); }
        template <class Promise>
        void await_suspend(std::coroutine_handle<Promise> frame) {
            frame.promise().suspend({Wait::For::Ending, 0, [this] { return work.isOver(); }});
        }
        auto await_resume() {
            if constexpr (requires { work.result(); }) return work.result();
        }
    };
    template <HasEnd Work>
    End<Work> await_transform(Work work) {
        return {std::move(work)};
    }

protected:
    friend class Routines;
    RoutineRun* run_ = nullptr;      ///< the started routine or task that this frame is part of
    std::coroutine_handle<> outer_;  ///< the frame that awaits this one directly

private:
    void suspend(Wait wait);
    std::coroutine_handle<> enter(Routine& inner, std::coroutine_handle<> self);
    std::coroutine_handle<> leave() noexcept;
};

struct Routine::promise_type : CoroutinePromise {
    Routine get_return_object() { return Routine(Frame::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    void return_void() {}
    /// Logged; ends this routine only, an outer one goes on.
    void unhandled_exception() noexcept;
};

}  // namespace engine
