#pragma once

#include "engine/base/OrderedMap.h"

namespace engine {

/// A set of different values that is walked in the order of adding, with the same rules for places as
/// OrderedMap. Don't add or remove while walking: walk `values()` instead.
template <class T>
class OrderedSet {
    struct Nothing {};
    using Map = OrderedMap<T, Nothing>;

public:
    using ValueView = typename Map::KeyView;
    using value_type = T;

    OrderedSet() = default;
    OrderedSet(std::initializer_list<T> values) { addRange(values); }

    int size() const { return map_.size(); }
    bool empty() const { return map_.empty(); }
    bool contains(ValueView value) const { return map_.contains(value); }

    /// False when the value is there already.
    bool add(T value) {
        if (map_.contains(value)) return false;
        map_.add(std::move(value), {});
        return true;
    }
    template <class Range>
    void addRange(const Range& values) {
        for (const T& value : values) add(value);
    }
    /// False when there was no such value.
    bool remove(ValueView value) { return map_.remove(value); }
    void clear() { map_.clear(); }

    /// The value that a walk meets after `position` others; throws IndexError.
    const T& operator[](int position) const { return map_.entryAt(position).key; }
    /// A copy in the order of the walk.
    List<T> values() const { return map_.keys(); }

    class const_iterator {
    public:
        using value_type = T;
        using difference_type = std::ptrdiff_t;
        using reference = const T&;
        using pointer = const T*;
        using iterator_category = std::forward_iterator_tag;

        const_iterator() = default;
        explicit const_iterator(typename Map::const_iterator entry) : entry_(entry) {}
        const T& operator*() const { return entry_->key; }
        const T* operator->() const { return &entry_->key; }
        const_iterator& operator++() { return ++entry_, *this; }
        const_iterator operator++(int) { return const_iterator(entry_++); }
        friend bool operator==(const const_iterator& a, const const_iterator& b) {
            return a.entry_ == b.entry_;
        }

    private:
        typename Map::const_iterator entry_;
    };
    using iterator = const_iterator;
    const_iterator begin() const { return const_iterator(map_.begin()); }
    const_iterator end() const { return const_iterator(map_.end()); }

    /// The same values, in whatever order.
    friend bool operator==(const OrderedSet& a, const OrderedSet& b) {
        if (a.size() != b.size()) return false;
        for (const T& value : a) {
            if (!b.contains(value)) return false;
        }
        return true;
    }

private:
    Map map_;
};

}  // namespace engine
