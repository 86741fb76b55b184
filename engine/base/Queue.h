#pragma once

#include <deque>
#include <utility>

#include "engine/base/Error.h"

namespace engine {

/// First in, first out.
template <class T>
class Queue {
public:
    int size() const { return static_cast<int>(items_.size()); }
    bool empty() const { return items_.empty(); }
    void add(T value) { items_.push_back(std::move(value)); }
    void clear() { items_.clear(); }

    /// Takes the oldest one out; throws MissingElement when the queue is empty.
    T take() {
        T value = std::move(next());
        items_.pop_front();
        return value;
    }
    /// The same, but an empty queue gives the fallback.
    T takeOr(T fallback) { return empty() ? std::move(fallback) : take(); }

    /// The oldest one, which stays.
    T& next() {
        if (empty()) throw MissingElement("The queue is empty.");
        return items_.front();
    }

    auto begin() const { return items_.begin(); }
    auto end() const { return items_.end(); }

private:
    std::deque<T> items_;
};

}  // namespace engine
