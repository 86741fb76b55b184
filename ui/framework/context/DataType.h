#pragma once

#include <any>
#include <concepts>
#include <string>
#include <type_traits>

#include "engine/base/Json.h"
#include "engine/object/ValueType.h"

namespace Wrenkit {

/// The type of a value that is held as std::any: what can be done with it by code that doesn't know the type.
/// An empty std::any is a value that isn't there.
struct DataType {
    const std::type_info& type;
    const std::type_info& named;  ///< the same, but for a handle the type that it points at
    std::any start;  ///< before the first write: zero for numbers and flags, nothing for all others
    bool (*equal)(const std::any& a, const std::any& b);  ///< both hold this type
    engine::Json (*write)(const std::any& value);
    std::any (*read)(const engine::Json& json);  ///< throws FormatError

    std::string FullName() const;  ///< "Wrenkit.ConfigProperty"
    /// Two values that aren't there are equal.
    bool IsEqual(const std::any& a, const std::any& b) const;
};

template <class T>
const std::type_info& NamedType() {
    if constexpr (requires { typename T::Kind; }) {
        return typeid(typename T::Kind);
    } else {
        return typeid(T);
    }
}

/// The one description of a type. For types other than numbers and texts the caller includes
/// "engine/object/ValueTypes.h".
template <class T>
const DataType& DataTypeOf() {
    static const DataType type{typeid(T),
                               NamedType<T>(),
                               std::is_arithmetic_v<T> || std::is_enum_v<T> ? std::any(T()) : std::any(),
                               [](const std::any& a, const std::any& b) {
                                   if constexpr (std::equality_comparable<T>) {
                                       return std::any_cast<const T&>(a) == std::any_cast<const T&>(b);
                                   } else {
                                       return false;  // a new record is a new value
                                   }
                               },
                               [](const std::any& value) {
                                   return engine::valueTypeOf<T>().writeJson(&std::any_cast<const T&>(value));
                               },
                               [](const engine::Json& json) {
                                   T value{};
                                   engine::valueTypeOf<T>().readJson(&value, json, nullptr);
                                   return std::any(std::move(value));
                               }};
    return type;
}

}  // namespace Wrenkit
