#pragma once

#include <cstddef>
#include <cstdint>
#include <iterator>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/List.h"

namespace engine {

[[noreturn]] void throwMissingKey(std::string_view key);
[[noreturn]] void throwKeyExists(std::string_view key);

/// A map that is walked in the order of adding. A replaced value keeps its place; an entry added after
/// removals takes the place that was freed last. Saved texts and many rules depend on this order.
///
/// References to entries stay valid until the entry itself is removed. Don't add or remove while walking:
/// walk `keys()` instead. Keys need `==` and std::hash; text keys are looked up without making a std::string.
template <class Key, class Value>
class OrderedMap {
    template <class Owner, class Seen>
    class Walk;
    static constexpr bool kTextKeys = std::is_same_v<Key, std::string>;

public:
    /// One entry; `for (auto& [key, value] : map)` walks them.
    struct Entry {
        const Key key;
        Value value;
    };
    /// What a key is looked up by.
    using KeyView = std::conditional_t<kTextKeys, std::string_view, const Key&>;
    using value_type = Entry;
    using iterator = Walk<OrderedMap, Entry>;
    using const_iterator = Walk<const OrderedMap, const Entry>;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<std::pair<Key, Value>> entries) {
        for (const auto& [key, value] : entries) set(key, value);
    }
    OrderedMap(const OrderedMap& other);
    OrderedMap(OrderedMap&& other) noexcept = default;
    OrderedMap& operator=(OrderedMap other) noexcept;

    int size() const { return static_cast<int>(places_.size() - freed_.size()); }
    bool empty() const { return size() == 0; }

    /// Adds an entry; throws ArgumentError when the key is there already.
    Value& add(Key key, Value value);
    /// Adds the entry or replaces its value.
    Value& set(Key key, Value value);

    bool contains(KeyView key) const { return placeOf(key) >= 0; }
    /// The value; throws MissingKey when absent.
    Value& at(KeyView key) { return const_cast<Value&>(std::as_const(*this).at(key)); }
    const Value& at(KeyView key) const;
    /// The value, or null when absent.
    Value* find(KeyView key) { return const_cast<Value*>(std::as_const(*this).find(key)); }
    const Value* find(KeyView key) const;
    /// A copy of the value, or the fallback when absent.
    Value get(KeyView key, Value fallback = Value()) const;

    /// The entry that a walk meets after `position` others; throws IndexError.
    Entry& entryAt(int position) { return const_cast<Entry&>(std::as_const(*this).entryAt(position)); }
    const Entry& entryAt(int position) const;

    /// False when there was no such key.
    bool remove(KeyView key);
    /// Empties the map and forgets all freed places.
    void clear() { *this = OrderedMap(); }

    iterator begin() { return {this, 0}; }
    iterator end() { return {this, kEnd}; }
    const_iterator begin() const { return {this, 0}; }
    const_iterator end() const { return {this, kEnd}; }

    /// Copies in the order of the walk.
    List<Key> keys() const;
    List<Value> values() const;

    /// Equal keys with equal values, in whatever order.
    friend bool operator==(const OrderedMap& a, const OrderedMap& b) {
        if (a.size() != b.size()) return false;
        for (const auto& [key, value] : a) {
            const Value* other = b.find(key);
            if (!other || !(*other == value)) return false;
        }
        return true;
    }

private:
    static constexpr int kEnd = -1;  ///< stands for "no place" everywhere

    /// An entry in its place, chained to others of the same bucket.
    struct Place : Entry {
        std::size_t hash;
        int next;
    };

    static std::size_t hashOf(KeyView key) {
        const std::size_t hash = std::hash<std::conditional_t<kTextKeys, std::string_view, Key>>()(key);
        return (hash * 0x9E3779B97F4A7C15u) >> 32;  // spreads keys that differ in their high bits only
    }
    int& bucketOf(std::size_t hash) { return buckets_[hash & (buckets_.size() - 1)]; }
    int placeOf(KeyView key) const;
    int nextUsed(int place) const;
    void growBuckets();
    static std::string describe(KeyView key);

    std::vector<std::unique_ptr<Place>> places_;  ///< in the order of the walk; null where freed
    std::vector<int> freed_;                      ///< the next new entry takes the last one
    std::vector<int> buckets_;                    ///< first place of each chain; a power of two of them
    ChangeCount changes_;
};

// ---- How it works

template <class Key, class Value>
OrderedMap<Key, Value>::OrderedMap(const OrderedMap& other) : freed_(other.freed_), buckets_(other.buckets_) {
    places_.reserve(other.places_.size());
    for (const auto& place : other.places_)
        places_.push_back(place ? std::make_unique<Place>(*place) : nullptr);
}

template <class Key, class Value>
OrderedMap<Key, Value>& OrderedMap<Key, Value>::operator=(OrderedMap other) noexcept {
    places_.swap(other.places_);
    freed_.swap(other.freed_);
    buckets_.swap(other.buckets_);
    changes_.add();
    return *this;
}

template <class Key, class Value>
Value& OrderedMap<Key, Value>::add(Key key, Value value) {
    if (contains(key)) throwKeyExists(describe(key));
    if (freed_.empty()) {
        if (places_.size() >= buckets_.size()) growBuckets();
        places_.push_back(nullptr);
        freed_.push_back(static_cast<int>(places_.size()) - 1);
    }
    const int place = freed_.back();
    const std::size_t hash = hashOf(key);
    int& bucket = bucketOf(hash);
    places_[place].reset(new Place{{std::move(key), std::move(value)}, hash, bucket});
    bucket = place;
    freed_.pop_back();
    changes_.add();
    return places_[place]->value;
}

template <class Key, class Value>
Value& OrderedMap<Key, Value>::set(Key key, Value value) {
    if (Value* present = find(key)) return *present = std::move(value);
    return add(std::move(key), std::move(value));
}

template <class Key, class Value>
const Value& OrderedMap<Key, Value>::at(KeyView key) const {
    const Value* value = find(key);
    if (!value) throwMissingKey(describe(key));
    return *value;
}

template <class Key, class Value>
const Value* OrderedMap<Key, Value>::find(KeyView key) const {
    const int place = placeOf(key);
    return place == kEnd ? nullptr : &places_[place]->value;
}

template <class Key, class Value>
Value OrderedMap<Key, Value>::get(KeyView key, Value fallback) const {
    const Value* value = find(key);
    return value ? *value : std::move(fallback);
}

template <class Key, class Value>
auto OrderedMap<Key, Value>::entryAt(int position) const -> const Entry& {
    if (position < 0 || position >= size()) throwIndexError(position, size());
    if (freed_.empty()) return *places_[position];
    int place = nextUsed(0);
    while (position-- > 0) place = nextUsed(place + 1);
    return *places_[place];
}

template <class Key, class Value>
bool OrderedMap<Key, Value>::remove(KeyView key) {
    const int place = placeOf(key);
    if (place == kEnd) return false;
    freed_.push_back(place);
    int* link = &bucketOf(places_[place]->hash);
    while (*link != place) link = &places_[*link]->next;
    *link = places_[place]->next;
    changes_.add();
    const std::unique_ptr<Place> removed = std::move(places_[place]);  // its end may look at this map
    return true;
}

template <class Key, class Value>
List<Key> OrderedMap<Key, Value>::keys() const {
    List<Key> keys;
    for (const Entry& entry : *this) keys.add(entry.key);
    return keys;
}

template <class Key, class Value>
List<Value> OrderedMap<Key, Value>::values() const {
    List<Value> values;
    for (const Entry& entry : *this) values.add(entry.value);
    return values;
}

template <class Key, class Value>
int OrderedMap<Key, Value>::placeOf(KeyView key) const {
    if (buckets_.empty()) return kEnd;
    const std::size_t hash = hashOf(key);
    int place = buckets_[hash & (buckets_.size() - 1)];
    while (place != kEnd && !(places_[place]->hash == hash && places_[place]->key == key)) {
        place = places_[place]->next;
    }
    return place;
}

/// The first used place from `place` on.
template <class Key, class Value>
int OrderedMap<Key, Value>::nextUsed(int place) const {
    const int count = static_cast<int>(places_.size());
    while (place < count && !places_[place]) ++place;
    return place < count ? place : kEnd;
}

template <class Key, class Value>
void OrderedMap<Key, Value>::growBuckets() {
    constexpr std::size_t kFewest = 8;
    buckets_.assign(std::max(kFewest, buckets_.size() * 2), kEnd);
    for (int i = nextUsed(0); i != kEnd; i = nextUsed(i + 1)) {
        places_[i]->next = std::exchange(bucketOf(places_[i]->hash), i);
    }
}

/// The key as error texts show it.
template <class Key, class Value>
std::string OrderedMap<Key, Value>::describe(KeyView key) {
    if constexpr (kTextKeys) {
        return std::string(key);
    } else if constexpr (std::is_enum_v<Key>) {
        return std::to_string(static_cast<std::int64_t>(key));
    } else if constexpr (std::is_arithmetic_v<Key>) {
        return std::to_string(key);
    } else {
        return "(record)";
    }
}

template <class Key, class Value>
template <class Owner, class Seen>
class OrderedMap<Key, Value>::Walk {
public:
    using value_type = Entry;
    using difference_type = std::ptrdiff_t;
    using reference = Seen&;
    using pointer = Seen*;
    using iterator_category = std::forward_iterator_tag;

    Walk() = default;
    Walk(Owner* map, int place) : map_(map), place_(place), changes_(map->changes_.now()) {
        if (place != kEnd) place_ = map->nextUsed(place);
    }

    Seen& operator*() const { return *map_->places_[place_]; }
    Seen* operator->() const { return &**this; }
    Walk& operator++() {
        map_->changes_.requireSame(changes_);
        place_ = map_->nextUsed(place_ + 1);
        return *this;
    }
    Walk operator++(int) {
        Walk before = *this;
        ++*this;
        return before;
    }
    friend bool operator==(const Walk& a, const Walk& b) { return a.place_ == b.place_; }

private:
    Owner* map_ = nullptr;
    int place_ = kEnd;
    unsigned changes_ = 0;
};

}  // namespace engine
