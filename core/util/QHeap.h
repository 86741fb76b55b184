#pragma once

#include <algorithm>
#include <vector>

#include "engine/base/Error.h"

namespace QProject {

/// Hands out its items highest priority first; items of equal priority come in any order.
template <class T>
class QHeap {
public:
    int Count() const { return static_cast<int>(items.size()); }

    void Add(T item, int priority) {
        items.push_back({std::move(item), priority});
        std::push_heap(items.begin(), items.end(), Below);
    }
    /// The heap must not be empty.
    T Pop() {
        int priority;
        return Pop(priority);
    }
    T Pop(int& priority) {
        if (items.empty()) throw engine::IndexError("Pop of an empty heap");
        std::pop_heap(items.begin(), items.end(), Below);
        Entry top = std::move(items.back());
        items.pop_back();
        priority = top.priority;
        return std::move(top.item);
    }

private:
    struct Entry {
        T item;
        int priority;
    };
    static bool Below(const Entry& a, const Entry& b) { return a.priority < b.priority; }
    std::vector<Entry> items;
};

}  // namespace QProject
