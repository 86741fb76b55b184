#pragma once

#include <coroutine>
#include <exception>
#include <utility>

namespace Wrenkit::UI::Action {

/// A line of a script that is being carried out, in as many steps as it takes. Written as a function:
///
///     Execution CmdCall(CmdBase& line) {
///         Procedure called = line.proc->CreateProcedure("Call", line.Number("address"));
///         while (called.GoesOn()) co_await kNextStep;
///     }
///
/// Nothing runs before the first step. What the function throws fails the script.
class Execution {
public:
    struct promise_type {
        std::exception_ptr error;

        Execution get_return_object() { return Execution(Frame::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() noexcept { error = std::current_exception(); }
    };

    Execution() = default;
    Execution(Execution&& other) noexcept : frame(std::exchange(other.frame, nullptr)) {}
    Execution& operator=(Execution&& other) noexcept {
        std::swap(frame, other.frame);
        return *this;
    }
    ~Execution() {
        if (frame) frame.destroy();
    }

    explicit operator bool() const { return bool(frame); }  ///< whether there is anything to carry out

    /// Takes a step; true when it was the last one. Not to be called again after that.
    bool Execute() {
        frame.resume();
        if (frame.promise().error) std::rethrow_exception(frame.promise().error);
        return frame.done();
    }

private:
    using Frame = std::coroutine_handle<promise_type>;
    explicit Execution(Frame started) : frame(started) {}
    Frame frame;
};

inline constexpr std::suspend_always kNextStep;

}  // namespace Wrenkit::UI::Action
