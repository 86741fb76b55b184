#pragma once

#include <functional>
#include <vector>

#include "engine/device/RunProfile.h"
#include "engine/object/Handle.h"

namespace engine {

/// Something outside the game that it can ask for favours: a shop, adverts, an account. All answers come in a
/// later frame, exactly one for each request; those for an owner that was destroyed are dropped.
class Service : public Object {
public:
    template <class... Values>
    using Answer = std::function<void(Values...)>;

    bool isReady() const { return state_ == State::Ready; }
    /// Answers once: true when the service works, also when it did before; false when it never will.
    void whenReady(Handle<Object> owner, Answer<bool> answer);

    virtual void applicationPaused(bool /*paused*/) {}

protected:
    void started(bool isAvailable);
    /// Does it now, or as soon as the service is ready.
    void carryOut(std::function<void()> call);

private:
    enum class State { Starting, Ready, Unavailable };
    struct Waiting {
        Handle<Object> owner;
        Answer<bool> answer;
    };
    State state_ = State::Starting;
    std::vector<Waiting> waiting_;
    std::vector<std::function<void()>> kept_;
};

}  // namespace engine
