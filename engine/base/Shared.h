#pragma once

#include <concepts>
#include <memory>
#include <typeinfo>
#include <utility>

namespace engine {

[[noreturn]] void throwMissingReference(const char* type);

/// A record that several holders share: table rows, player records, protocol messages. Using an absent one
/// throws MissingReference, so that one callback fails and not the game.
template <class Record>
class Shared {
public:
    Shared() = default;
    Shared(std::nullptr_t) {}
    Shared(std::shared_ptr<Record> record) : record_(std::move(record)) {}
    template <class Other>
    requires std::convertible_to<Other*, Record*> Shared(const Shared<Other>& other)
        : record_(other.record_) {}

    /// A new record, made from the arguments.
    template <class... Arguments>
    static Shared make(Arguments&&... arguments) {
        return std::make_shared<Record>(std::forward<Arguments>(arguments)...);
    }

    explicit operator bool() const { return record_ != nullptr; }
    Record* operator->() const {
        if (!record_) throwMissingReference(typeid(Record).name());
        return record_.get();
    }
    Record& operator*() const& { return *operator->(); }
    /// `for (... : *table.rows())` would walk a record that nobody holds any more: name it first.
    Record& operator*() const&& = delete;
    Record* get() const { return record_.get(); }
    const std::shared_ptr<Record>& shared() const { return record_; }

    /// The same record as a derived class; none when it isn't one.
    template <class Other>
    Shared<Other> as() const {
        return std::dynamic_pointer_cast<Other>(record_);
    }

    friend bool operator==(const Shared&, const Shared&) = default;

private:
    template <class>
    friend class Shared;
    std::shared_ptr<Record> record_;
};

}  // namespace engine
