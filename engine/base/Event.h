#pragma once

#include <cstdint>
#include <cstring>
#include <functional>
#include <memory>
#include <vector>

#include "engine/base/Log.h"
#include "engine/object/Handle.h"

namespace engine {

/// Names one registration, for its removal. An empty token is harmless.
using EventToken = std::uint64_t;

/// A list of handlers, run in the order added whenever the event is raised.
///
/// The list is fixed when a raise begins; changes count from the next one. Each handler is guarded. One whose
/// owner was destroyed is skipped and dropped; an inactive owner's is called. A handler added twice runs
/// twice; removing takes away the one added last.
template <class... Arguments>
class Event {
public:
    using Function = std::function<void(Arguments...)>;

    Event() = default;
    /// Handlers belong to the listener, not to the value: a copied record starts without any.
    Event(const Event&) {}
    Event& operator=(const Event&) { return *this; }

    /// A member function of a scene object's component, or of a plain object that removes itself before its
    /// end.
    template <class Owner, class Base, class Result>
    EventToken add(Owner* owner, Result (Base::*member)(Arguments...)) {
        Entry entry;
        entry.call = [owner, member](Arguments... arguments) { (owner->*member)(arguments...); };
        identify(entry, owner, member);
        return insert(std::move(entry));
    }
    template <class Owner, class Base, class Result>
    bool remove(Owner* owner, Result (Base::*member)(Arguments...)) {  ///< false when there was none
        Entry wanted;
        identify(wanted, owner, member);
        return removeLast([&](const Entry& entry) { return entry.sameHandler(wanted); });
    }

    EventToken add(Function function) {
        Entry entry;
        entry.call = std::move(function);
        return insert(std::move(entry));
    }
    /// Ends with the owner.
    EventToken add(Handle<Object> owner, Function function) {
        Entry entry;
        entry.call = std::move(function);
        entry.owner = owner;
        entry.hasOwner = true;
        return insert(std::move(entry));
    }
    void remove(EventToken token) {
        removeLast([&](const Entry& entry) { return entry.token == token; });
    }

    void clear() { entries_.reset(); }
    bool hasHandlers() const {
        if (!entries_) return false;
        for (const auto& entry : *entries_) {
            if (entry->listens()) return true;
        }
        return false;
    }

    void raise(Arguments... arguments) {
        if (!entries_) return;
        const std::shared_ptr<Entries> now = entries_;  // changes during the raise go to a new list
        bool anyGone = false;
        for (const auto& entry : *now) {
            if (entry->listens()) {
                guarded("event handler", [&] { entry->call(arguments...); });
            } else {
                anyGone = true;
            }
        }
        if (anyGone && entries_) {
            std::erase_if(ownEntries(), [](const auto& entry) { return !entry->listens(); });
        }
    }

private:
    struct Entry {
        Function call;
        Handle<Object> owner;
        const void* object = nullptr;  ///< with `member`: what `remove` looks for
        unsigned char member[16] = {};
        EventToken token = 0;
        bool hasOwner = false;

        bool listens() const { return !hasOwner || owner; }
        bool sameHandler(const Entry& other) const {
            return object && object == other.object && std::memcmp(member, other.member, sizeof(member)) == 0;
        }
    };

    template <class Owner, class Member>
    static void identify(Entry& entry, Owner* owner, Member member) {
        static_assert(sizeof(member) <= sizeof(entry.member));
        entry.object = owner;
        std::memcpy(entry.member, &member, sizeof(member));
        if constexpr (std::is_base_of_v<Object, Owner>) {
            entry.owner = Handle<Object>(owner);
            entry.hasOwner = true;
        }
    }
    using Entries = std::vector<std::shared_ptr<Entry>>;

    /// The list to change: a new one while a raise walks the old.
    Entries& ownEntries() {
        if (!entries_) {
            entries_ = std::make_shared<Entries>();
        } else if (entries_.use_count() > 1) {
            entries_ = std::make_shared<Entries>(*entries_);
        }
        return *entries_;
    }
    EventToken insert(Entry entry) {
        entry.token = ++lastToken_;
        ownEntries().push_back(std::make_shared<Entry>(std::move(entry)));
        return lastToken_;
    }
    template <class Test>
    bool removeLast(Test&& test) {
        if (!entries_) return false;
        for (std::size_t i = entries_->size(); i-- > 0;) {
            if (!test(*(*entries_)[i])) continue;
            Entries& own = ownEntries();
            own.erase(own.begin() + std::ptrdiff_t(i));
            return true;
        }
        return false;
    }

    std::shared_ptr<Entries> entries_;
    EventToken lastToken_ = 0;
};

}  // namespace engine
