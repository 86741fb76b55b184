/*
 * Converts the argument of a named operation into the type its parameter has. Numeric targets go
 * through asReal, except where a detour over double would lose something. Kinds that do not
 * convert end in zero, false or an empty result instead of an error.
 */
#include "engine/object/Value.h"

#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"

namespace engine {

namespace {

double asReal(const Value& value) {
    if (const bool* flag = std::get_if<bool>(&value)) return *flag ? 1 : 0;
    if (const std::int64_t* whole = std::get_if<std::int64_t>(&value)) return double(*whole);
    if (const double* real = std::get_if<double>(&value)) return *real;
    // Text that is no number counts as 0.
    if (const std::string* text = std::get_if<std::string>(&value)) return parseOr(*text, 0.0);
    return 0;
}

}  // namespace

template <>
double valueAs(const Value& value) {
    return asReal(value);
}
template <>
float valueAs(const Value& value) {
    return float(asReal(value));
}
template <>
std::int64_t valueAs(const Value& value) {
    // Read directly because a double holds whole numbers exactly only up to 2^53: 9007199254740993
    // would come back as 9007199254740992.
    if (const std::int64_t* whole = std::get_if<std::int64_t>(&value)) return *whole;
    return toLong(asReal(value));
}
template <>
int valueAs(const Value& value) {
    return int(valueAs<std::int64_t>(value));
}
template <>
bool valueAs(const Value& value) {
    // Through asReal a word would fail to parse and always read as false.
    if (const std::string* text = std::get_if<std::string>(&value)) return isTrue(*text);
    return asReal(value) != 0;
}
template <>
std::string valueAs(const Value& value) {
    if (const bool* flag = std::get_if<bool>(&value)) return toText(*flag);
    if (const std::int64_t* whole = std::get_if<std::int64_t>(&value)) return toText(*whole);
    if (const double* real = std::get_if<double>(&value)) return toText(*real);
    if (const std::string* text = std::get_if<std::string>(&value)) return *text;
    return {};
}
template <>
Vector2 valueAs(const Value& value) {
    const Vector2* way = std::get_if<Vector2>(&value);
    return way ? *way : Vector2();
}

}  // namespace engine
