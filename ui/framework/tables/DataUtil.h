#pragma once

#include <string>
#include <string_view>

#include "engine/base/List.h"
#include "engine/base/OrderedMap.h"
#include "engine/object/Value.h"
#include "engine/object/ValueType.h"

/// Values from the cells of the framework's table files. Lists and records have their parts between "|" or
/// ";". A number or flag that doesn't fit becomes 0, anything else keeps its starting value. For types other
/// than numbers and texts the caller includes "engine/object/ValueTypes.h".
namespace Wrenkit::DataUtil {

/// False when something didn't fit.
bool Read(void* value, const engine::ValueType& type, std::string_view cell);

template <class T>
T ObjectGet(std::string_view cell) {
    T value{};
    Read(&value, engine::valueTypeOf<T>(), cell);
    return value;
}
template <class T>
engine::List<T> ArrayGet(std::string_view cell) {
    return ObjectGet<engine::List<T>>(cell);
}

engine::OrderedMap<std::string, std::string> ConvertObjectToStringDictionary(
    const engine::OrderedMap<std::string, engine::Value>& values);

}  // namespace Wrenkit::DataUtil
