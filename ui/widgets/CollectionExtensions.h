#pragma once

#include <algorithm>
#include <unordered_set>
#include <vector>

#include "engine/base/List.h"
#include "engine/base/OrderedMap.h"

namespace QProject {
using namespace engine;

/// What lists and maps don't do by themselves.
class CollectionExtensions {
public:
    /// Sets a part of the list back to empty values; without a length all from the start index on.
    template <class T>
    static void Clear(List<T>& list, int startIndex, int length = kToTheEnd) {
        const int end = length == kToTheEnd ? list.size() : startIndex + length;
        for (int i = startIndex; i < end; ++i) list[i] = T();
    }

    /// Copies over what is there, and makes the destination longer when it must. The rest can be emptied.
    template <class T, class U>
    static void Copy(const List<U>& source, List<T>& destination, int sourceIndex = 0,
                     int destinationIndex = 0, int length = kToTheEnd, bool eraseRemainder = false) {
        const int count = length == kToTheEnd ? source.size() - sourceIndex : length;
        while (destination.size() < destinationIndex + count) destination.add(T());
        for (int i = 0; i < count; ++i) destination[destinationIndex + i] = source[sourceIndex + i];
        if (eraseRemainder) Clear(destination, destinationIndex + count);
    }

    /// The value of a key; a key that isn't there gets the default value first.
    template <class Key, class Value>
    static Value& GetDefault(OrderedMap<Key, Value>& map, const Key& key, Value defaultValue = Value()) {
        Value* present = map.find(key);
        return present ? *present : map.add(key, std::move(defaultValue));
    }

    /// The first key with that value, else an empty one.
    template <class Key, class Value>
    static Key KeyByValue(const OrderedMap<Key, Value>& map, const Value& value) {
        for (const auto& [key, present] : map) {
            if (present == value) return key;
        }
        return Key();
    }

    /// The items whose id did not occur before.
    template <class Item, class GetId>
    static List<Item> Distinct(const List<Item>& source, GetId getId) {
        std::unordered_set<std::decay_t<decltype(getId(source[0]))>> seen;
        List<Item> distinct;
        for (const Item& item : source) {
            if (seen.insert(getId(item)).second) distinct.add(item);
        }
        return distinct;
    }

private:
    static constexpr int kToTheEnd = -1;
};

}  // namespace QProject
