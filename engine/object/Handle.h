#pragma once

#include <concepts>
#include <type_traits>
#include <typeinfo>

#include "engine/object/Object.h"

namespace engine {

[[noreturn]] void throwMissingReference(const char* type);

/// The only way to keep a reference to a scene object, component or asset. Nobody is told of a death: test
/// before use. `Kind` may be an interface, and may be incomplete where a handle is only held. Maps are keyed
/// by `id()`, never by the handle itself.
template <class Thing>
class Handle {
public:
    using Kind = Thing;

    Handle() = default;
    Handle(std::nullptr_t) {}
    Handle(Kind* thing) : thing_(thing), id_(thing ? idOf(*thing) : 0) {}
    Handle(Kind& thing) : thing_(&thing), id_(idOf(thing)) {}
    template <class Other>
    requires(!std::same_as<Other, Kind> && std::convertible_to<Other*, Kind*>)
        Handle(const Handle<Other>& other)
        : thing_(other.thing_), id_(other.id_) {}

    /// False when empty or when the thing was destroyed or unloaded.
    explicit operator bool() const { return LifeTable::of(id_) == Life::Alive; }

    Kind* operator->() const { return &**this; }

    /// Throws MissingReference. A thing destroyed in this very frame can still be used.
    Kind& operator*() const {
        if (LifeTable::of(id_) == Life::Gone) throwMissingReference(typeid(Kind).name());
        return *thing_;
    }

    /// The thing, or null when missing.
    Kind* get() const { return *this ? thing_ : nullptr; }

    /// Identity number, also after the thing's death; 0 when empty.
    ObjectId id() const { return id_; }

    /// The same thing as another class or interface; none when it isn't one.
    template <class Other>
    Handle<Other> as() const {
        return Handle<Other>(dynamic_cast<Other*>(get()));
    }

    /// A missing handle equals none.
    friend bool operator==(const Handle& a, const Handle& b) {
        return (a ? a.id_ : ObjectId(0)) == (b ? b.id_ : ObjectId(0));
    }

private:
    template <class>
    friend class Handle;

    static ObjectId idOf(const Kind& thing) {
        if constexpr (std::is_base_of_v<Object, Kind>) {
            return thing.id();
        } else {
            return dynamic_cast<const Object&>(thing).id();
        }
    }

    Kind* thing_ = nullptr;
    ObjectId id_ = 0;
};

}  // namespace engine
