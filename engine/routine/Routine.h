#pragma once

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

/// What a routine waits for. Holds no progress, so one value may serve many routines.
struct Wait {
    enum class For : std::uint8_t {
        Frames,       ///< the routine turn of the n-th next frame; 0 goes on at once
        Seconds,      ///< scaled time; 0 means the next frame
        RealSeconds,  ///< the length of the frames, whatever the time scale
        Condition,    ///< tested once per frame, first in the next one
        EndOfFrame,   ///< after layout and drawing
        NextStep,     ///< after the movement and contacts of a whole physics step
        Routine,      ///< however it ends: done, failed, stopped, or its owner gone
    };
    For what;
    double amount = 0;
    std::function<bool()> condition = {};
    RoutineHandle routine = {};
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
    using Frame = std::coroutine_handle<promise_type>;

    Routine() = default;
    explicit Routine(Frame frame) : frame_(frame) {}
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
    friend struct promise_type;
    Frame frame_;
};

struct Routine::promise_type {
    RoutineRun* run = nullptr;  ///< the started routine that this frame is part of
    Frame outer;                ///< the frame that awaits this one directly

    Routine get_return_object() { return Routine(Frame::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    void return_void() {}
    /// Logged; ends this routine only, an outer one goes on.
    void unhandled_exception() noexcept;

    /// Goes on with the outer frame, or tells the scheduler that the routine has ended.
    struct Final {
        bool await_ready() noexcept { return false; }
        std::coroutine_handle<> await_suspend(Frame ended) noexcept;
        void await_resume() noexcept {}
    };
    Final final_suspend() noexcept { return {}; }

    struct Waiting {
        Wait wait;
        bool await_ready() const { return wait.what == Wait::For::Frames && wait.amount <= 0; }
        void await_suspend(Frame frame);
        void await_resume() {}
    };
    Waiting await_transform(Wait wait) { return {std::move(wait)}; }
    Waiting await_transform(const RoutineHandle& other) { return {{Wait::For::Routine, 0, {}, other}}; }

    struct Inner {
        Routine routine;
        bool await_ready() const;  ///< an empty routine has ended
        std::coroutine_handle<> await_suspend(Frame outer);
        void await_resume() {}
    };
    Inner await_transform(Routine inner) { return {std::move(inner)}; }
};

}  // namespace engine
