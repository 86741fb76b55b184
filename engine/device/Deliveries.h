#pragma once

#include <condition_variable>
#include <cstdint>
#include <functional>
#include <mutex>
#include <vector>

#include "engine/object/Handle.h"

namespace engine {

/// Hands finished outside work to the game: at the start of a frame, on the game's own thread, in the order
/// in which it was asked for. An answer thus never arrives inside the call that asked for it.
///
/// An answer whose owner was destroyed is dropped; without an owner it always runs. A headless run waits at
/// the start of each frame until all work of other threads is done, so it goes the same way every time.
class Deliveries {
public:
    using Answer = std::function<void()>;
    using Work = std::uint64_t;  ///< names one piece of work of another thread; never given twice

    Deliveries();
    Deliveries(const Deliveries&) = delete;

    /// Runs the answer in the next frame, or in the first one after so many seconds, whatever the time scale.
    void answer(Handle<Object> owner, Answer answer, float seconds = 0);

    /// Opens a piece of work for another thread and gives its answer the place in the order.
    Work begin(Handle<Object> owner = nullptr);
    /// Hands the answer in, from any thread. Every piece of work must end with one, failed or not.
    void finish(Work work, Answer answer);
    /// Nobody wants the answer any more; a later `finish` is ignored.
    void abandon(Work work);

    /// Called by the session at the start of each frame.
    void deliver();

private:
    struct Asked {
        Work number;
        Handle<Object> owner;
        std::int64_t due = 0;  ///< in the clock's real ticks
        Answer answer;         ///< empty while another thread works on it
    };
    struct Finished {
        Work number;
        Answer answer;
    };
    void takeFinished();
    void takeDue();

    const bool waitsForWork_;  ///< in headless runs
    Work lastNumber_ = 0;
    std::vector<Asked> asked_;  ///< in the order of their numbers
    std::vector<Asked> due_;    ///< being delivered

    std::mutex mutex_;  ///< guards what follows
    std::condition_variable anyFinished_;
    std::vector<Work> open_;  ///< not yet handed in
    std::vector<Finished> finished_;
};

Deliveries& deliveries();

}  // namespace engine
