#pragma once

#include <memory>
#include <type_traits>

#include "engine/base/Event.h"
#include "engine/base/List.h"
#include "engine/object/SceneObject.h"

namespace engine {

/// A call that a template binds to an event: `{"object": "Door", "call": "Open", "argument": 3}`.
struct BoundCall {
    Handle<SceneObject> object;
    std::string call;  ///< a named operation; unknown names are skipped
    Value argument;    ///< none: the event's own value
    bool isOn = true;
};

void callBound(const List<BoundCall>& calls, const Value& value);

/// The handlers of a control: first those that its template binds, then those that code has added, each group
/// in its own order. A declared field; in files it is the list of bound calls.
///
/// A call works on a snapshot of the list, and each handler is guarded: it may change the list, hide or
/// destroy its own screen, or call the same control again. Equal handlers (same object, same operation) run
/// as often as they were added, and are removed together.
template <class... Arguments>
class BoundEvent {
public:
    using Function = typename Event<Arguments...>::Function;

    List<BoundCall> bound;
    bool holdsOnce = false;  ///< of equal handlers only the last one added stays

    template <class Owner, class Base, class Result>
    EventToken add(Owner* owner, Result (Base::*member)(Arguments...)) {
        if (holdsOnce) remove(owner, member);
        return added_.add(owner, member);
    }
    EventToken add(Function function) { return added_.add(std::move(function)); }
    /// Ends with the owner.
    EventToken add(Handle<Object> owner, Function function) { return added_.add(owner, std::move(function)); }

    template <class Owner, class Base, class Result>
    void remove(Owner* owner, Result (Base::*member)(Arguments...)) {
        while (added_.remove(owner, member)) {
        }
    }
    void remove(EventToken token) { added_.remove(token); }

    /// Those of the template stay.
    void removeAll() { added_.clear(); }
    void switchBound(bool on) {
        for (BoundCall& call : bound) call.isOn = on;
    }
    bool hasHandlers() const { return !bound.empty() || added_.hasHandlers(); }

    void raise(Arguments... arguments) {
        if (!bound.empty()) {
            if constexpr (sizeof...(Arguments) == 1) {
                callBound(bound, asValue(arguments...));
            } else {
                callBound(bound, {});
            }
        }
        added_.raise(arguments...);
    }

private:
    template <class T>
    static Value asValue(const T& argument) {
        if constexpr (std::is_same_v<T, bool>) return argument;
        if constexpr (std::is_integral_v<T>) return std::int64_t(argument);
        if constexpr (std::is_floating_point_v<T>) return double(argument);
        if constexpr (std::is_convertible_v<T, std::string>) return std::string(argument);
        if constexpr (std::is_convertible_v<T, Handle<Object>>) return Handle<Object>(argument);
        return {};
    }

    Event<Arguments...> added_;
};

// --- As a declared field ----------------------------------------------------------------------------------

class ValueType;
std::unique_ptr<ValueType> makeBoundType(List<BoundCall>& (*bound)(void* event),
                                         void (*copy)(void* to, const void* from));
namespace detail {
template <class T>
struct TypeMaker;
template <class... Arguments>
struct TypeMaker<BoundEvent<Arguments...>> {
    using Bound = BoundEvent<Arguments...>;
    static std::unique_ptr<ValueType> make() {
        return makeBoundType(
            [](void* event) -> List<BoundCall>& { return static_cast<Bound*>(event)->bound; },
            [](void* to, const void* from) { *static_cast<Bound*>(to) = *static_cast<const Bound*>(from); });
    }
};
}  // namespace detail

}  // namespace engine
