/*
 * Converts cells into typed values, with a second attempt for numbers that the type's own cell
 * reader refuses, and turns maps of values into maps of texts.
 */
#include "ui/framework/tables/DataUtil.h"

#include "engine/base/Error.h"
#include "engine/base/Json.h"

namespace Wrenkit {

bool DataUtil::Read(void* value, const engine::ValueType& type, std::string_view cell) {
    try {
        type.readCell(value, cell);
        return true;
    } catch (const engine::FormatError&) {
        // The layer's cells know no exponents, these do.
        const engine::Json number = engine::Json::tryParse(cell);
        // "1.5e3" goes on from here as the number 1500, while a text like "abc" ends with false.
        if (!number.isNumber()) return false;
        try {
            type.readJson(value, number, nullptr);
            return true;
        } catch (const engine::FormatError&) {
            return false;
        }
    }
}

engine::OrderedMap<std::string, std::string> DataUtil::ConvertObjectToStringDictionary(
    const engine::OrderedMap<std::string, engine::Value>& values) {
    engine::OrderedMap<std::string, std::string> texts;
    for (const auto& [key, value] : values) texts.add(key, engine::valueAs<std::string>(value));
    return texts;
}

}  // namespace Wrenkit
