#pragma once

#include <functional>
#include <utility>
#include <vector>

namespace engine {

/// Ends early what a call began: a timer, a handler, a piece of work. Disposing twice, or after the thing has
/// ended by itself, is harmless. Dropping the subscription ends nothing.
class Subscription {
public:
    Subscription() = default;
    explicit Subscription(std::function<void()> end) : end_(std::move(end)) {}

    void dispose() {
        if (const auto end = std::exchange(end_, nullptr)) end();
    }

private:
    std::function<void()> end_;
};

/// Ends many at once: on `dispose`, after which it can be filled again, and at its own end.
class SubscriptionGroup {
public:
    SubscriptionGroup() = default;
    SubscriptionGroup(const SubscriptionGroup&) = delete;
    SubscriptionGroup& operator=(const SubscriptionGroup&) = delete;
    ~SubscriptionGroup() { dispose(); }

    void add(Subscription subscription) { members_.push_back(std::move(subscription)); }
    void dispose() {
        std::vector<Subscription> members = std::exchange(members_, {});
        for (Subscription& member : members) member.dispose();
    }

private:
    std::vector<Subscription> members_;
};

}  // namespace engine
