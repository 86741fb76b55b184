#pragma once

#include <any>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <variant>

namespace Wrenkit::UI::Action {

/// What a script computes with; empty is a value that isn't there.
using ScriptValue = std::variant<std::monostate, std::string, int, bool>;

/// What a text in a script stands for.
enum class ConstValueType : std::int32_t { String = 0, Number = 1, Boolean = 2 };
ConstValueType ValueTypeNamed(std::string_view name);  ///< all but "Number" and "Boolean" are texts

/// The value that the text stands for: 0 or false when it is no number or flag.
ScriptValue Cast(std::string text, ConstValueType type);
/// The same for a text that may be missing, which stays missing.
ScriptValue Cast(std::optional<std::string> text, ConstValueType type);

std::string TextOf(const ScriptValue& value);
/// Of a value that screens hand to each other; missing when it is no text, number or flag.
std::optional<std::string> TextOf(const std::any& value);

/// Arguments can't hold the signs that divide a line. Authoring tools write "$Semicolon" and the like.
std::string EncodeString(std::string_view text);
std::string DecodeString(std::string_view text);

}  // namespace Wrenkit::UI::Action
