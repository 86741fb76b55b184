#pragma once

#include <memory>
#include <optional>
#include <type_traits>

#include "engine/base/Event.h"
#include "engine/routine/Timers.h"

namespace engine {

/// Sends each value to all listeners at once, in the order in which they began to listen.
template <class T>
class Broadcast {
public:
    using Handler = std::function<void(const T&)>;

    Broadcast() = default;
    /// Listeners belong to the sender, not to its value: a copied record starts without any.
    Broadcast(const Broadcast&) {}
    Broadcast& operator=(const Broadcast&) { return *this; }

    void send(const T& value) {
        if (const auto event = event_) event->raise(value);  // a listener may end the sender
    }

    /// Ends with the owner, which may be `kNoOwner`.
    Subscription listen(const Owner& owner, Handler handler) {
        if (owner.isGone()) return {};
        if (!event_) event_ = std::make_shared<Event<const T&>>();
        const EventToken token = owner.thing().id() ? event_->add(owner.thing(), std::move(handler))
                                                    : event_->add(std::move(handler));
        return Subscription([event = std::weak_ptr(event_), token] {
            if (const auto living = event.lock()) living->remove(token);
        });
    }

private:
    std::shared_ptr<Event<const T&>> event_;
};

/// A value that tells of its changes. Writing an equal value is no change.
template <class T>
class Observable {
public:
    Observable() = default;
    explicit Observable(T value) : value_(std::move(value)) {}

    const T& value() const { return value_; }
    void set(T value) {
        if (value == value_) return;
        value_ = std::move(value);
        tell();
    }
    /// Tells all listeners the value, changed or not.
    void tell() { changed_.send(T(value_)); }

    /// Calls the handler with the present value at once, then with each new one.
    Subscription onChange(const Owner& owner, typename Broadcast<T>::Handler handler) {
        if (owner.isGone()) return {};
        guarded("observer", [&] { handler(T(value_)); });
        return changed_.listen(owner, std::move(handler));
    }

private:
    T value_ = T();
    Broadcast<T> changed_;
};

/// Reads a value once per frame and hands on the first reading, then each that differs from the last.
template <class Read, class Handler>
Subscription watch(const Owner& owner, Read read, Handler handler) {
    using T = std::remove_cvref_t<std::invoke_result_t<Read&>>;
    return each(owner, Moment::Frame, [read, handler, last = std::optional<T>()]() mutable {
        T now = read();
        if (last && *last == now) return;
        last = now;
        handler(now);
    });
}

}  // namespace engine
