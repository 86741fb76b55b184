/*
 * Holds questions and calls back while a service is starting, and settles them once `started` is
 * told the outcome.
 */
#include "engine/services/Service.h"

#include <utility>

#include "engine/base/Log.h"
#include "engine/device/Deliveries.h"

namespace engine {

void Service::whenReady(Handle<Object> owner, Answer<bool> answer) {
    if (!answer) return;
    if (state_ == State::Starting) {
        waiting_.push_back({owner, std::move(answer)});
    } else {
        deliveries().answer(owner, [answer = std::move(answer), ready = isReady()] { answer(ready); });
    }
}

void Service::started(bool isAvailable) {
    // Set before the lists are emptied: `whenReady` would otherwise queue each waiting question
    // again instead of answering it.
    state_ = isAvailable ? State::Ready : State::Unavailable;
    for (const std::function<void()>& call : std::exchange(kept_, {})) {
        if (isAvailable) guarded("kept call of a service", call);
    }
    for (Waiting& waiting : std::exchange(waiting_, {})) whenReady(waiting.owner, std::move(waiting.answer));
}

// A call for an unavailable service is dropped without a word.
void Service::carryOut(std::function<void()> call) {
    if (state_ == State::Ready) {
        call();
    } else if (state_ == State::Starting) {
        kept_.push_back(std::move(call));
    }
}

}  // namespace engine
