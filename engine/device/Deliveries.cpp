/*
 * Carries answers from the call that asks for them to a later frame. Each request gets a rising
 * number in asked_; finish leaves its answer in finished_ under that number, and deliver pairs the
 * two, moves what is due to due_ and runs it. The mutex covers only open_ and finished_, so
 * everything except finish belongs on the game's thread.
 */
#include "engine/device/Deliveries.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"

namespace engine {

Deliveries::Deliveries() : waitsForWork_(Session::current().profile().headless) {}

void Deliveries::answer(Handle<Object> owner, Answer answer, float seconds) {
    const std::int64_t wait = seconds > 0 ? std::llround(double(seconds) * kTicksPerSecond) : 0;
    asked_.push_back({++lastNumber_, owner, clock().realTicks() + wait, std::move(answer)});
}

Deliveries::Work Deliveries::begin(Handle<Object> owner) {
    asked_.push_back({++lastNumber_, owner, 0, nullptr});
    const std::lock_guard lock(mutex_);
    open_.push_back(lastNumber_);
    return lastNumber_;
}

void Deliveries::finish(Work work, Answer answer) {
    const std::lock_guard lock(mutex_);
    if (std::erase(open_, work) == 0) return;
    // An empty answer becomes one that does nothing, since an empty one in asked_ means that work
    // still goes on.
    finished_.push_back({work, answer ? std::move(answer) : [] {}});
    anyFinished_.notify_one();
}

void Deliveries::abandon(Work work) {
    std::erase_if(asked_, [&](const Asked& asked) { return asked.number == work; });
    // During delivery the entry is emptied, not erased, because deliver is walking due_ by index.
    for (Asked& due : due_) {
        if (due.number == work) due.answer = nullptr;
    }
    const std::lock_guard lock(mutex_);
    std::erase(open_, work);
    std::erase_if(finished_, [&](const Finished& finished) { return finished.number == work; });
}

void Deliveries::takeFinished() {
    std::unique_lock lock(mutex_);
    if (waitsForWork_) anyFinished_.wait(lock, [&] { return open_.empty(); });
    for (Finished& finished : finished_) {
        // Numbers only rise, so asked_ is sorted for the binary search.
        const auto asked = std::ranges::lower_bound(asked_, finished.number, {}, &Asked::number);
        asked->answer = std::move(finished.answer);
    }
    finished_.clear();
}

void Deliveries::takeDue() {
    const std::int64_t now = clock().realTicks();
    std::size_t kept = 0;
    for (Asked& asked : asked_) {
        if (asked.answer && asked.due <= now) {
            due_.push_back(std::move(asked));
        } else {
            // Entries that stay move forward in their old order; resize then cuts off the
            // moved-out rest.
            std::swap(asked_[kept++], asked);
        }
    }
    asked_.resize(kept);
}

void Deliveries::deliver() {
    takeFinished();
    takeDue();
    // Answers may ask for more, and may abandon a later one.
    for (std::size_t i = 0; i < due_.size(); ++i) {
        // Moved out first, so an answer that abandons its own work doesn't destroy itself while
        // running.
        const Answer answer = std::move(due_[i].answer);
        const bool wanted = due_[i].owner.id() == 0 || due_[i].owner;
        if (answer && wanted) guarded("answer", answer);
    }
    due_.clear();
}

}  // namespace engine
