#pragma once

#include "engine/routine/Routine.h"
#include "engine/time/Clock.h"

namespace engine {

/// A stretch of time as waits, timers and tweens count it: as it was written, though few decimals have an
/// exact float. One that lies a hair above must not cost a frame more.
Ticks waitLength(double seconds);

/// The end of a wait that begins now.
class Deadline {
public:
    Deadline() = default;
    explicit Deadline(const Wait& wait);

    /// By how much the wait is over, on its own clock; below 0 when it isn't. Says nothing about conditions.
    Ticks overdue() const;

    /// The same wait once more. One that is shorter than the frames falls due in each of them.
    void repeat(const Wait& wait);

private:
    Ticks now() const;

    Wait::For what_ = Wait::For::Frames;
    Ticks due_ = 0;  ///< of timed waits
    int frame_ = 0;  ///< not over before this one
    int step_ = 0;   ///< nor before this physics step
};

}  // namespace engine
