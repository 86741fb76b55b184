#pragma once

#include <any>
#include <optional>
#include <string>
#include <string_view>
#include <variant>

namespace Wrenkit::UI::Action {

/// What a script computes with; empty is a value that isn't there.
using ScriptValue = std::variant<std::monostate, std::string, int, bool>;

/// The text as "Number" or "Boolean", 0 and false when it is none; for any other kind it stays a text.
ScriptValue Cast(std::string text, std::string_view kind);
/// The same for a text that may be missing, which stays missing.
ScriptValue Cast(std::optional<std::string> text, std::string_view kind);

std::string TextOf(const ScriptValue& value);
/// Of a value that screens hand to each other; missing when it is no text, number or flag.
std::optional<std::string> TextOf(const std::any& value);

/// Arguments can't hold the signs that divide a line. Authoring tools write "$Semicolon" and the like.
std::string EncodeString(std::string_view text);
std::string DecodeString(std::string_view text);

}  // namespace Wrenkit::UI::Action
