#pragma once

#include <exception>
#include <functional>
#include <utility>

#include "engine/base/Event.h"

namespace Wrenkit {

/// Who takes the values of a stream, and hears how it ends. Each part may be empty.
template <class T>
struct StreamObserver {
    std::function<void(const T& value)> OnNext;
    std::function<void(std::exception_ptr error)> OnError;
    std::function<void()> OnCompleted;
};

/// A stage between two streams: takes values of one kind and gives others.
template <class T, class U>
class IProcessor {
public:
    virtual ~IProcessor() = default;

    virtual void OnNext(const T& value) = 0;
    virtual void OnError(std::exception_ptr error) = 0;
    virtual void OnCompleted() = 0;
    virtual engine::EventToken Subscribe(StreamObserver<U> observer) = 0;
};

/// The usual stage: `OnNext` of a derived class calls `Push`. After its end,
/// with or without an error, a stream is silent; who subscribes then hears of the end at once.
template <class T, class U>
class AbstractProcessor : public IProcessor<T, U> {
public:
    void OnError(std::exception_ptr error) override { End(error); }
    void OnCompleted() override { End(nullptr); }

    engine::EventToken Subscribe(StreamObserver<U> observer) override {
        if (hasEnded) return TellEnd(observer), engine::EventToken();
        return subject.add([this, observer = std::move(observer)](const U* value) {
            if (!value) return TellEnd(observer);
            if (observer.OnNext) observer.OnNext(*value);
        });
    }
    void Unsubscribe(engine::EventToken token) { subject.remove(token); }

protected:
    void Push(const U& value) {
        if (!hasEnded) subject.raise(&value);
    }

private:
    void End(std::exception_ptr why) {
        if (std::exchange(hasEnded, true)) return;
        error = why;
        subject.raise(nullptr);
        subject.clear();
    }
    void TellEnd(const StreamObserver<U>& observer) const {
        if (error && observer.OnError) observer.OnError(error);
        if (!error && observer.OnCompleted) observer.OnCompleted();
    }

    engine::Event<const U*> subject;  ///< null: the end
    std::exception_ptr error;
    bool hasEnded = false;
};

}  // namespace Wrenkit
