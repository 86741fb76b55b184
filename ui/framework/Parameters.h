#pragma once

#include <any>
#include <optional>
#include <utility>

#include "engine/base/List.h"

namespace Wrenkit::UI {

/// What a screen is opened with: values of any type, an empty list, or nothing at all.
using Parameters = std::optional<engine::List<std::any>>;

/// `With(3, std::string("AK47"))`
template <class... Values>
Parameters With(Values&&... values) {
    Parameters parameters(std::in_place);
    (parameters->add(std::any(std::forward<Values>(values))), ...);
    return parameters;
}

/// The parameter as exactly that type; null when there is none, or one of another type.
template <class T>
const T* ParameterAs(const Parameters& parameters, int index) {
    if (!parameters || index < 0 || index >= parameters->size()) return nullptr;
    return std::any_cast<T>(&(*parameters)[index]);
}

}  // namespace Wrenkit::UI
