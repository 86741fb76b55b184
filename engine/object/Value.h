#pragma once

#include <cstdint>
#include <string>
#include <variant>

#include "engine/math/Vector2.h"
#include "engine/object/Handle.h"

namespace engine {

/// The one argument that a named operation can take: nothing, a flag, a whole number, a real, a text, a scene
/// object, component or asset, or the movement of a finger.
using Value = std::variant<std::monostate, bool, std::int64_t, double, std::string, Handle<Object>, Vector2>;

/// Reads a Value as a parameter type. Numbers, flags and texts convert into each other; what does not convert
/// gives the type's zero value.
template <class T>
T valueAs(const Value& value);

template <>
bool valueAs(const Value& value);
template <>
int valueAs(const Value& value);
template <>
std::int64_t valueAs(const Value& value);
template <>
float valueAs(const Value& value);
template <>
double valueAs(const Value& value);
template <>
std::string valueAs(const Value& value);
template <>
Vector2 valueAs(const Value& value);

template <class T>
T valueAs(const Value& value) {
    if constexpr (std::is_same_v<T, Value>) {
        return value;
    } else if constexpr (std::is_enum_v<T>) {
        return static_cast<T>(valueAs<std::int64_t>(value));
    } else {
        static_assert(
            requires(T handle) { handle.id(); }, "operations take numbers, flags, texts or handles");
        const Handle<Object>* thing = std::get_if<Handle<Object>>(&value);
        return thing ? thing->as<typename T::Kind>() : T();
    }
}

}  // namespace engine
