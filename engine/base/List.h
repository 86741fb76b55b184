#pragma once

#include <algorithm>
#include <compare>
#include <cstddef>
#include <initializer_list>
#include <iterator>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/ChangeCount.h"

namespace engine {

[[noreturn]] void throwIndexError(int index, int size);

/// A growing array whose every access is checked: a wrong index throws IndexError and never reads beyond the
/// end. Sizes and indexes are plain ints, so that `list[list.size() - 1]` of an empty list is an error too.
/// Don't add or remove while walking a list: walk a copy, or go from the last index to the first.
template <class T>
class List {
    template <class Owner, class Element>
    class Walk;
    /// Keeps flags as real bools, which a std::vector<bool> wouldn't.
    struct Flag {
        Flag(bool flag = false) : value(flag) {}
        operator bool&() { return value; }
        operator const bool&() const { return value; }
        bool value;
    };

public:
    using value_type = T;
    using iterator = Walk<List, T>;
    using const_iterator = Walk<const List, const T>;

    List() = default;
    List(std::initializer_list<T> values) : items_(values.begin(), values.end()) {}
    template <std::input_iterator Iterator>
    List(Iterator first, Iterator last) : items_(first, last) {}
    static List filled(int count, const T& value = T()) {
        List list;
        list.items_.assign(static_cast<std::size_t>(std::max(count, 0)), value);
        return list;
    }

    int size() const { return static_cast<int>(items_.size()); }
    bool empty() const { return items_.empty(); }

    T& operator[](int index) { return items_[checked(index)]; }
    const T& operator[](int index) const { return items_[checked(index)]; }
    T& first() { return (*this)[0]; }
    const T& first() const { return (*this)[0]; }
    T& last() { return (*this)[size() - 1]; }
    const T& last() const { return (*this)[size() - 1]; }

    iterator begin() { return {this, 0}; }
    iterator end() { return {this, size()}; }
    const_iterator begin() const { return {this, 0}; }
    const_iterator end() const { return {this, size()}; }

    void reserve(int count) { items_.reserve(static_cast<std::size_t>(std::max(count, 0))); }

    /// Appends and answers the new element.
    T& add(T value) {
        changes_.add();
        return items_.emplace_back(std::move(value));
    }
    template <class Range>
    void addRange(const Range& values) {
        changes_.add();
        if constexpr (std::is_same_v<Range, List>) {
            const std::size_t count = values.items_.size();  // may be this very list
            items_.reserve(items_.size() + count);
            for (std::size_t i = 0; i < count; ++i) items_.push_back(values.items_[i]);
        } else {
            items_.insert(items_.end(), std::begin(values), std::end(values));
        }
    }
    /// Puts the value before the element at `index`; `size()` appends.
    void insert(int index, T value) {
        if (index != size()) checked(index);
        changes_.add();
        items_.insert(items_.begin() + index, std::move(value));
    }

    void clear() { removeRange(0, size()); }
    void removeAt(int index) {
        checked(index);
        removeRange(index, 1);
    }
    void removeRange(int index, int count) {
        if (index < 0 || count < 0 || count > size() - index) throwIndexError(index, size());
        changes_.add();
        items_.erase(items_.begin() + index, items_.begin() + index + count);
    }
    /// Removes the first equal element; false when there is none.
    bool remove(const T& value) {
        const int index = indexOf(value);
        if (index >= 0) removeAt(index);
        return index >= 0;
    }
    /// Removes every element the test holds for, and answers how many.
    template <class Test>
    int removeWhere(Test test) {
        changes_.add();
        return static_cast<int>(std::erase_if(items_, [&](const T& item) { return test(item); }));
    }

    bool contains(const T& value) const { return indexOf(value) >= 0; }
    /// Index of the first equal element, or -1.
    int indexOf(const T& value) const {
        return findIndex([&](const T& item) { return item == value; });
    }
    /// Index of the first element the test holds for, or -1.
    template <class Test>
    int findIndex(Test test) const {
        for (int i = 0; i < size(); ++i) {
            if (test((*this)[i])) return i;
        }
        return -1;
    }
    /// The first element the test holds for, or null.
    template <class Test>
    T* find(Test test) {
        const int index = findIndex(test);
        return index < 0 ? nullptr : &(*this)[index];
    }
    template <class Test>
    const T* find(Test test) const {
        return const_cast<List*>(this)->find(test);
    }

    /// Looks a value up in an ascending list. `place` becomes the number of elements below the value, which
    /// is where it stands or would have to be inserted.
    bool search(const T& value, int& place) const {
        const auto found = std::lower_bound(items_.begin(), items_.end(), value,
                                            [](const T& a, const T& b) { return a < b; });
        place = static_cast<int>(found - items_.begin());
        return place < size() && !(value < (*this)[place]);
    }

    /// Ascending; equal elements keep their order.
    void sort() {
        sort([](const T& a, const T& b) { return a < b; });
    }
    /// `before` says whether its first argument must come before the second; false for equals.
    template <class Before>
    void sort(Before before) {
        changes_.add();
        std::stable_sort(items_.begin(), items_.end(), [&](const T& a, const T& b) { return before(a, b); });
    }
    void reverse() {
        changes_.add();
        std::reverse(items_.begin(), items_.end());
    }

    friend bool operator==(const List& a, const List& b) {
        return std::equal(a.items_.begin(), a.items_.end(), b.items_.begin(), b.items_.end(),
                          [](const T& one, const T& other) { return one == other; });
    }

private:
    std::size_t checked(int index) const {
        if (index < 0 || index >= size()) throwIndexError(index, size());
        return static_cast<std::size_t>(index);
    }

    /// Walks by index, so that a list that changes meanwhile is never read beyond its end.
    template <class Owner, class Element>
    class Walk {
    public:
        using value_type = T;
        using difference_type = std::ptrdiff_t;
        using reference = Element&;
        using pointer = Element*;
        using iterator_category = std::random_access_iterator_tag;

        Walk() = default;
        Walk(Owner* list, int index) : list_(list), index_(index), changes_(list->changes_.now()) {}

        Element& operator*() const { return (*list_)[index_]; }
        Element* operator->() const { return &**this; }
        Element& operator[](difference_type steps) const { return *(*this + steps); }
        Walk& operator+=(difference_type steps) {
            list_->changes_.requireSame(changes_);
            index_ += static_cast<int>(steps);
            return *this;
        }
        Walk& operator-=(difference_type steps) { return *this += -steps; }
        Walk& operator++() { return *this += 1; }
        Walk& operator--() { return *this += -1; }
        Walk operator++(int) { return std::exchange(*this, *this + 1); }
        Walk operator--(int) { return std::exchange(*this, *this - 1); }
        friend Walk operator+(Walk walk, difference_type steps) { return walk += steps; }
        friend Walk operator+(difference_type steps, Walk walk) { return walk += steps; }
        friend Walk operator-(Walk walk, difference_type steps) { return walk -= steps; }
        friend difference_type operator-(const Walk& a, const Walk& b) { return a.index_ - b.index_; }
        friend bool operator==(const Walk& a, const Walk& b) {
            return a.index_ == b.index_ || (a.isBehindLast() && b.isBehindLast());
        }
        friend auto operator<=>(const Walk& a, const Walk& b) { return a.index_ <=> b.index_; }

    private:
        /// Asked anew at each step: a list that got shorter ends the walk earlier.
        bool isBehindLast() const { return index_ >= list_->size(); }

        Owner* list_ = nullptr;
        int index_ = 0;
        unsigned changes_ = 0;
    };

    std::vector<std::conditional_t<std::is_same_v<T, bool>, Flag, T>> items_;
    ChangeCount changes_;
};

}  // namespace engine
