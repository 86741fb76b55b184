#pragma once

#include <type_traits>

#include "core/Game.h"
#include "engine/object/ValueType.h"

namespace QProject {

/// One value that a feature keeps in the store, under a key of its own. It is read and written there
/// directly, so it is never out of date, not even after a cloud save was restored:
///
///     static constexpr Stored<bool> FirstShow{"first_time_unlock_spinner", true};
///
///     if (SpinnerFlow::FirstShow) SpinnerFlow::FirstShow = false;
///
/// Flags are stored as 1 and 0, 64-bit numbers as decimal texts.
template <class T>
class Stored {
    using Fallback = std::conditional_t<std::is_same_v<T, std::string>, std::string_view, T>;

public:
    constexpr explicit Stored(std::string_view key, Fallback fallback = {}) : key(key), fallback(fallback) {}

    T Get() const;  ///< the fallback when nothing is stored
    void Set(const T& value) const;

    operator T() const { return Get(); }
    const Stored& operator=(const T& value) const {
        Set(value);
        return *this;
    }

    const std::string_view key;
    const Fallback fallback;
};
extern template class Stored<bool>;
extern template class Stored<int>;
extern template class Stored<std::int64_t>;
extern template class Stored<float>;
extern template class Stored<std::string>;

/// What StoredRecord does for records of any type.
class StoredRecordBase {
public:
    constexpr explicit StoredRecordBase(std::string_view key) : key(key) {}
    bool IsStored() const;
    void Forget() const;  ///< in memory and in the store: it is a fresh one from now on
    /// All records are read again when they are next used; for when the whole store has changed.
    static void ForgetAll();

    const std::string_view key;

protected:
    void* Find(const ValueType& type, std::shared_ptr<void> (*make)()) const;
    void Read(const ValueType& type, void* record) const;
    void Save(const ValueType& type, const void* record) const;
};

/// A record, list or map that a feature keeps in the store as JSON. It is read on first use and then held in
/// memory; who changes it calls Save. A restored cloud save replaces it: hold no reference across frames.
///
///     static constexpr StoredRecord<OrderedMap<int, CardInfo>> DicActiveCard{"dic_active_card"};
template <class T>
class StoredRecord : public StoredRecordBase {
public:
    using StoredRecordBase::StoredRecordBase;

    /// A fresh T when nothing is stored. What doesn't read in a stored text is logged and left out.
    T& Get() const {
        return *static_cast<T*>(
            Find(valueTypeOf<T>(), []() -> std::shared_ptr<void> { return std::make_shared<T>(); }));
    }
    T& operator*() const { return Get(); }
    T* operator->() const { return &Get(); }

    /// What is stored, read anew.
    T Load() const {
        T record{};
        Read(valueTypeOf<T>(), &record);
        return record;
    }

    void Save() const { StoredRecordBase::Save(valueTypeOf<T>(), &Get()); }
    void Set(T value) const {
        Get() = std::move(value);
        Save();
    }
};

}  // namespace QProject
