/*
 * Converts script values from and to text, and hides the signs that would divide a script line.
 * Text becomes a value through `Cast`, with the type that `ValueTypeNamed` finds, and `TextOf`
 * leads back. Both coding functions walk the same table, one in each direction.
 */
#include "ui/framework/script/ScriptValue.h"

#include <cstdint>

#include "engine/base/Format.h"
#include "engine/base/Text.h"

namespace Wrenkit::UI::Action {

namespace {

struct Escape {
    std::string_view sign, word;
};
// No word contains one of the signs or begins another word, so the order of the entries doesn't
// matter.
constexpr Escape kEscapes[] = {{"|", "$VerticalBar"}, {"{", "$LBrace"}, {"}", "$RBrace"},
                               {";", "$Semicolon"},   {",", "$Comma"},  {"=", "$Equal"}};

// A `std::any` holds one exact type, so at most one of the casts succeeds; a type outside the
// list, such as unsigned, leaves the text missing.
template <class... Kinds>
std::optional<std::string> TextOfOneOf(const std::any& value) {
    std::optional<std::string> text;
    const auto take = [&](const auto* held) {
        if (held) text = engine::format("{0}", *held);
    };
    (take(std::any_cast<Kinds>(&value)), ...);
    return text;
}

}  // namespace

// The match is exact: "number" gives String.
ConstValueType ValueTypeNamed(std::string_view name) {
    if (name == "Number") return ConstValueType::Number;
    return name == "Boolean" ? ConstValueType::Boolean : ConstValueType::String;
}

ScriptValue Cast(std::string text, ConstValueType type) {
    if (type == ConstValueType::Number) return engine::parseOr(text, 0);
    if (type == ConstValueType::Boolean) return engine::parseOr(text, false);
    return text;
}

ScriptValue Cast(std::optional<std::string> text, ConstValueType type) {
    // Only a text can stay missing; a missing number or flag is parsed from "" and becomes 0 or
    // false.
    if (!text && type == ConstValueType::String) return {};
    return Cast(text.value_or(std::string()), type);
}

std::string TextOf(const ScriptValue& value) {
    if (const int* number = std::get_if<int>(&value)) return engine::format("{0}", *number);
    if (const bool* flag = std::get_if<bool>(&value)) return engine::format("{0}", *flag);
    const std::string* text = std::get_if<std::string>(&value);
    // A missing value and an empty text both give "".
    return text ? *text : std::string();
}

std::optional<std::string> TextOf(const std::any& value) {
    return TextOfOneOf<std::string, const char*, bool, int, std::int64_t, float, double>(value);
}

// For example, "a=1;b" becomes "a$Equal1$Semicolonb".
std::string EncodeString(std::string_view text) {
    std::string encoded(text);
    for (const Escape& escape : kEscapes) encoded = engine::replaceAll(encoded, escape.sign, escape.word);
    return encoded;
}

std::string DecodeString(std::string_view text) {
    std::string decoded(text);
    for (const Escape& escape : kEscapes) decoded = engine::replaceAll(decoded, escape.word, escape.sign);
    return decoded;
}

}  // namespace Wrenkit::UI::Action
